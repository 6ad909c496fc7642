/*
 * Names the server's list for each platform, decodes it, and maps listed paths to stored names.
 */
#include "framework/assetmanagement/ResourceList.h"

#include "engine/core/Text.h"
#include "engine/storage/Files.h"
#include "engine/wire/Compression.h"
#include "engine/wire/MessagePack.h"
#include "framework/ApplicationPathType.h"
#include "framework/assetmanagement/AssetDecrypter.h"

namespace Zarodor::AssetManagement {

const std::string& ResourceListPath() {
    static const std::string path = std::string(OperatingSystem::Name) + "ResourceList.msgpack";
    return path;
}

ResourceList ReadResourceList(const std::filesystem::path& file) {
    // The layers come off in this order: encryption, compression, MessagePack.
    return FromMessagePack<ResourceList>(DecompressMessage(AssetDecrypter::Decrypt(ReadFile(file))));
}

// Matches anywhere in the path, so a folder name counts too. "a/b.bin" becomes "a/b.bin.enc",
// while "Plain/b.bin" stays.
bool IsPlain(const std::string& path) { return ContainsIgnoringCase(path, "plain"); }
std::string ToEncryptedPath(const std::string& path) { return IsPlain(path) ? path : path + ".enc"; }

} // namespace Zarodor::AssetManagement
