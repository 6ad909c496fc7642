#include "localserver/Content.h"

#include "engine/core/DateTime.h"
#include "engine/core/Log.h"
#include "engine/core/OrderedMap.h"
#include "engine/core/Text.h"
#include "engine/storage/Files.h"
#include "engine/wire/Compression.h"
#include "engine/wire/MessagePack.h"
#include "framework/Config.h"
#include "localserver/Economy.h"

namespace LocalServer {
namespace {

namespace fs = std::filesystem;

struct ServerItem {
    int Revision = 0;
    int Size = 0;
    FIELDS(Revision, Size)
};
using List = OrderedMap<std::string, ServerItem>;

const std::string ListName = std::string(Zarodor::OperatingSystem::Name) + "ResourceList.msgpack";

bool IsPlain(const std::string& path) { return ContainsIgnoringCase(path, "plain"); }
std::string ToPublishedPath(const std::string& path) { return IsPlain(path) ? path : path + ".enc"; }

/// The files of a folder by their paths in it, in the same order on every machine.
std::set<std::string> FindFiles(const fs::path& folder) {
    std::set<std::string> files;
    for (const auto& entry : fs::recursive_directory_iterator(folder))
        if (entry.is_regular_file())
            files.insert(entry.path().lexically_relative(folder).generic_string());
    return files;
}

/// The list of the last time; an empty one when there is none, or when the key has changed since.
List ReadList(const fs::path& file, const Zarodor::Crypto::CryptoManager& cipher) {
    if (!exists(file))
        return {};
    try {
        return FromMessagePack<List>(DecompressMessage(cipher.Decrypt(ReadFile(file))));
    } catch (const Error& error) {
        Log::Warning("all content is enciphered again: " + std::string(error.what()));
        return {};
    }
}

/// Seconds since the start of 2026, so that clients notice the change even when somebody has deleted the server's
/// folder.
int MakeRevision(int last) {
    return std::max(last + 1, int((DateTime::UtcNow() - DateTime(2026, 1, 1)).TotalSeconds()));
}

} // namespace

uint32_t Content::Publish(const fs::path& source, const fs::path& published) {
    const auto& config = Zarodor::Config::Instance();
    const auto cipher =
        Zarodor::Crypto::CryptoManager::FromText(config.AssetCryptoKey, config.DefaultCryptoOption, "the content");
    const fs::path listFile = published / ToPublishedPath(ListName);
    const List old = ReadList(listFile, cipher);
    const int lastRevision = old.contains(ListName) ? old.at(ListName).Revision : 0;
    const int revision = MakeRevision(lastRevision);

    // A copy has the time of its original. It gets it last, so one that was cut short is made again.
    List list;
    std::set<std::string> copies{ToPublishedPath(ListName)};
    bool hasChanged = old.empty();
    for (const std::string& path : FindFiles(source)) {
        if (path == Economy::FileName)
            continue;
        const fs::path original = source / path, copy = published / ToPublishedPath(path);
        copies.insert(ToPublishedPath(path));
        const auto known = old.find(path);
        if (known != old.end() && exists(copy) && last_write_time(copy) == last_write_time(original)) {
            list[path] = known->second;
            continue;
        }
        const auto time = last_write_time(original);
        const std::string content = ReadFile(original);
        create_directories(copy.parent_path());
        WriteFileSafely(copy, IsPlain(path) ? content : cipher.Encrypt(content), AtomicFile::Flush::Later);
        last_write_time(copy, time);
        list[path] = {revision, int(file_size(copy))};
        hasChanged = true;
    }
    for (const std::string& file : FindFiles(published))
        if (!copies.contains(file))
            fs::remove(published / file);
    if (!hasChanged && old.size() == list.size() + 1)
        return uint32_t(lastRevision);

    list[ListName] = {revision, 0};
    WriteFileSafely(listFile, cipher.Encrypt(CompressMessage(ToMessagePack(list))));
    return uint32_t(revision);
}

} // namespace LocalServer
