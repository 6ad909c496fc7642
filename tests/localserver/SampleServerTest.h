#pragma once
#include "tests/localserver/ServerTest.h"

/// A server with the packed sample content in place of the small tables. `Fill` has no effect on it.
class SampleServerTest : public ServerTest {
  protected:
    SampleServerTest() {
        using Zarodor::AssetManagement::MasterLoader;
        server.reset();
        options.content = engine::Folders::BuiltInAssets().parent_path() / "build/content";
        const auto tables = relative(options.content / "files/Master", engine::Folders::PersistentData());
        MasterLoader::SetUsePlain(false);
        MasterLoader::SetDirectoryName(tables.string() + '/');
        MasterLoader::ClearCacheAll();
        Start();
        server->GoToEvent("bingo"); // so that the tests pass on every day
    }
};
