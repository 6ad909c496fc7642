/*
 * Keeps a map of paths to revisions in memory and mirrors it in a file made of consecutive
 * MessagePack maps. Reading replays them in order, so a later entry for a path replaces an earlier
 * one. The saved flag decides whether an addition may be appended or the whole file must be
 * rewritten.
 */
#include "framework/assetmanagement/LocalResourceList.h"

#include "engine/core/Log.h"
#include "engine/storage/Files.h"
#include "engine/wire/Compression.h"
#include "engine/wire/MessagePack.h"
#include "framework/extensions/CollectionExtensions.h"

#include <fstream>

namespace Zarodor::AssetManagement {

LocalResourceList::LocalResourceList(std::filesystem::path file) : _file(std::move(file)) {
    Clear();
    if (!exists(_file))
        return;
    try {
        Read();
        // Not reached when reading throws, so the next `Add` rewrites the file instead of
        // appending behind the damaged part.
        _isSaved = true;
    } catch (const Error& error) {
        Log::Error(_file.string() + " is damaged: " + error.what());
    }
}

void LocalResourceList::Read() {
    const std::string content = ReadFile(_file);
    MessagePackReader reader(content);
    do {
        const size_t start = reader.Offset();
        // Skipping finds where this message ends, so that it can be decompressed and parsed on its
        // own.
        reader.Skip();
        auto part = std::string_view(content).substr(start, reader.Offset() - start);
        for (auto& [path, revision] : FromMessagePack<Map>(DecompressMessage(part)))
            _items[path] = revision;
    } while (!reader.AtEnd());
}

int LocalResourceList::Find(const std::string& path, int orElse) const {
    return Extensions::GetOrDefault(_items, path, orElse);
}

void LocalResourceList::Add(const std::string& path, int revision) {
    _items[path] = revision;
    // The new item is already in the map, so the full save includes it.
    if (!_isSaved)
        return Save();
    std::ofstream file(_file, std::ios::binary | std::ios::app);
    file << ToMessagePack(Map{{path, revision}});
    // After a failed write the file may end in a partial entry. The flag is then false, and the
    // next `Add` replaces the file.
    _isSaved = bool(file.flush());
    if (!_isSaved)
        throw SystemError("cannot write " + _file.string());
}

void LocalResourceList::Remove(const std::string& path) {
    // An appended entry can only set a revision, so a removal needs a full rewrite.
    if (_items.erase(path))
        _isSaved = false;
}

void LocalResourceList::Clear() {
    _items = {{_file.filename(), 0}};
    _isSaved = false;
}

void LocalResourceList::Save() {
    WriteFileSafely(_file, CompressMessage(ToMessagePack(_items)));
    _isSaved = true;
}

} // namespace Zarodor::AssetManagement
