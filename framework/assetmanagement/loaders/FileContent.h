#pragma once
#include "engine/scene/AssetStore.h"
#include "framework/Namespace.h"

namespace Zarodor::AssetManagement {

/// Makes a texture, a sprite or a text of the file at an address. Reading, deciphering and decoding run on a worker
/// thread. Null for other types, and when there is no such file; a picture that cannot be decoded is reported and
/// counts as missing. What `decipher` raises goes to the caller.
Task<std::shared_ptr<Asset>> LoadFileAsync(std::string address, AssetRequest request,
                                           std::function<std::string(std::string_view)> decipher = {});

} // namespace Zarodor::AssetManagement
