#pragma once
#include "engine/core/Fields.h"
#include "engine/core/OrderedMap.h"
#include "framework/Namespace.h"

#include <filesystem>
#include <string>

// The download format shared by the packer, the server and the client.

namespace Zarodor::AssetManagement {

/// A file as the server lists it.
struct ServerItem {
    int Revision = 0;
    int Size = 0; ///< bytes
    FIELDS(Revision, Size)
};

/// All files of the server by path. The list itself is an entry, holding the overall revision.
using ResourceList = OrderedMap<std::string, ServerItem>;

/// The path of the list.
const std::string& ResourceListPath();
ResourceList ReadResourceList(const std::filesystem::path& file);

/// Whether a file is stored unencrypted.
bool IsPlain(const std::string& path);
/// The name under which the server and this device store a file.
std::string ToEncryptedPath(const std::string& path);

} // namespace Zarodor::AssetManagement
