/*
 * Walks the server's resource list, hard-links each file whose path does not contain "ondemand"
 * into the target under its encrypted name, and writes the matching local list last. None of the
 * links may exist yet, since creating one over an existing file fails.
 */
#pragma once
#include "engine/storage/Files.h"
#include "engine/wire/MessagePack.h"
#include "framework/assetmanagement/LocalResourceList.h"
#include "framework/assetmanagement/ResourceList.h"

#include <set>

namespace Zav {

/// Installs what a player downloads at the first login, as links to the packed files.
inline void InstallDownloads(const Zarodor::AssetManagement::ResourceList& files, const std::filesystem::path& from,
                             const std::filesystem::path& to) {
    using namespace Zarodor::AssetManagement;
    LocalResourceList::Map installed;
    std::set<std::filesystem::path> folders;
    for (const auto& [path, item] : files) {
        if (ContainsIgnoringCase(path, "ondemand"))
            continue;
        installed[path] = item.Revision;
        if (path == ResourceListPath())
            continue;
        const std::string name = ToEncryptedPath(path);
        // The set yields true only for a folder not met before, so each is created once.
        if (const auto folder = (to / name).parent_path(); folders.insert(folder).second)
            create_directories(folder);
        create_hard_link(from / name, to / name);
    }
    WriteFileSafely(to / ResourceListPath(), ToMessagePack(installed), AtomicFile::Flush::Later);
}

} // namespace Zav
