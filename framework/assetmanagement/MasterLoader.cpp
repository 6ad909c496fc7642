/*
 * Maps the name of a row type to its table file, reads and if necessary decrypts that file, and
 * reports it when it is damaged. It holds no tables itself: whoever caches one registers a
 * handler, and clearing calls the handlers.
 */
#include "framework/assetmanagement/MasterLoader.h"

#include "engine/storage/Files.h"
#include "framework/ApplicationPathType.h"
#include "framework/assetmanagement/AssetDecrypter.h"
#include "framework/assetmanagement/DamagedFiles.h"

#include <map>
#include <mutex>

namespace Zarodor::AssetManagement {
namespace {

// Ids increase and are not reused, so handlers run in the order of their registration.
struct Handlers {
    std::mutex mutex;
    std::map<int, std::function<void()>> byId;
    int nextId = 0;
};
// Created on the first call, so handlers can be registered even while other static objects are
// being initialized.
Handlers& GetHandlers() {
    static Handlers handlers;
    return handlers;
}

} // namespace

std::string MasterLoader::FileOf(std::string_view type) {
    // With the folder `master/`, the type `CardMaster` gives `master/CardMaster.msgpack.enc` below
    // the persistent data path.
    std::string file = Extensions::ToPath(ApplicationPathType::PersistentData) + '/' + directoryName;
    (file += type) += usePlain ? ".msgpack" : ".msgpack.enc";
    return file;
}

void MasterLoader::ThrowDamaged(std::string_view type, const std::string& reason) {
    ReportDamagedFile(FileOf(type));
    throw DamagedFileError(FileOf(type), reason);
}

std::optional<std::string> MasterLoader::LoadBytes(std::string_view type) {
    const std::string file = FileOf(type);
    if (!std::filesystem::exists(file))
        return std::nullopt;
    std::string bytes = ReadFile(file);
    return usePlain ? bytes : AssetDecrypter::Decrypt(bytes);
}

void MasterLoader::ClearCacheAll() {
    std::map<int, std::function<void()>> handlers;
    {
        std::lock_guard lock(GetHandlers().mutex);
        // Works on a copy, so a handler can still be called once after its registration was
        // disposed of by another thread or an earlier handler.
        handlers = GetHandlers().byId;
    }
    // Outside the lock: a handler may wait for a table that is loading, which may use other tables.
    for (auto& [id, handler] : handlers)
        handler();
}

Disposable MasterLoader::OnClearCacheAll(std::function<void()> handler) {
    auto& [mutex, byId, nextId] = GetHandlers();
    std::lock_guard lock(mutex);
    const int id = nextId++;
    byId.emplace(id, std::move(handler));
    // Takes the lock again when disposed of, which a handler may do because none is held while it
    // runs.
    return Disposable([id] {
        std::lock_guard lock(GetHandlers().mutex);
        GetHandlers().byId.erase(id);
    });
}

} // namespace Zarodor::AssetManagement
