#pragma once
#include "engine/core/Fields.h"
#include "engine/core/OrderedMap.h"
#include "framework/Namespace.h"

#include <filesystem>
#include <string>

// What the game downloads, as those who pack it, hand it out and fetch it agree on it.

namespace Zarodor::AssetManagement {

/// A file as the server lists it.
struct ServerItem {
    int Revision = 0;
    int Size = 0; ///< bytes
    FIELDS(Revision, Size)
};

/// All files of the server by their paths. The list itself is among them, with the revision of the whole.
using ResourceList = OrderedMap<std::string, ServerItem>;

/// The path of the list.
const std::string& ResourceListPath();
ResourceList ReadResourceList(const std::filesystem::path& file);

/// Whether a file is as it is, and not enciphered.
bool IsPlain(const std::string& path);
/// Under which name the server and this device have a file.
std::string ToEncryptedPath(const std::string& path);

} // namespace Zarodor::AssetManagement
