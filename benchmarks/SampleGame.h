#pragma once
#include "client/app/ZavDebugStarter.h"
#include "client/boot/GlobalInitializer.h"
#include "client/data/account/LoginSaveData.h"
#include "engine/app/Application.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Renderer.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "engine/ui/Canvas.h"
#include "engine/wire/MessagePack.h"
#include "framework/assetmanagement/MasterLoader.h"
#include "localserver/host/Server.h"
#include "tests/framework/AssetEncryption.h"
#include "tools/pack/Content.h"

#include <benchmark/benchmark.h>

namespace Zav {

/// The game on the sample content, with everything downloaded and a veteran logged in.
class SampleGame : public benchmark::Fixture {
  public:
    void SetUp(benchmark::State&) override {
        application.emplace(options);
        const std::filesystem::path content = "build/content";
        Packing::PackContent("content", content);
        GlobalInitializer::Initialize();
        copy(content / "files", Folders::PersistentData(), std::filesystem::copy_options::recursive);
        server.emplace(
            LocalServer::Server::Options{.home = Folders::Home() / "server", .content = content, .veteran = true});
        if (!week.empty())
            server->GoToEvent(week);
        LoginSaveData::InitUrl = server->Url();
        Run(EnterGameAsync());
    }
    void TearDown(benchmark::State&) override {
        server.reset();
        application.reset();
        Zarodor::AssetManagement::MasterLoader::ClearCacheAll(); // the benchmark may have replaced tables
    }

    /// Runs frames until the task has ended, and returns its result.
    template <class T> T Run(Task<T> task) {
        while (!task.IsDone())
            application->RunFrame();
        return task.operator co_await().await_resume();
    }

    /// All of a frame but the work of the graphics card.
    void RunPaintedFrame() {
        application->RunFrame();
        Camera::RenderAll();
        Canvas::PaintAll();
        Renderer::Discard();
    }

    /// Replaces a table that the client has downloaded. Clear the tables' cache afterwards.
    template <class Key, class Row> static void WriteTable(const OrderedMap<Key, Row>& rows) {
        WriteFileSafely(Folders::PersistentData() / "Master" / (std::string(TypeName<Row>()) + ".msgpack.enc"),
                        EncryptAsset(ToMessagePack(rows)));
    }

    engine::Options options{.headless = true};
    std::string week; ///< the event in whose week the account begins
    std::optional<Application> application;
    std::optional<LocalServer::Server> server;
};

} // namespace Zav
