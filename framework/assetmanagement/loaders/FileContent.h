#pragma once
#include "engine/scene/AssetStore.h"
#include "framework/Namespace.h"

namespace Zarodor::AssetManagement {

/// Loads a texture, sprite or text from a URL. Reading, decryption and decoding run on a worker thread. Returns null
/// for other types and for a missing file; an undecodable image is logged and treated as missing. Exceptions from
/// `decrypt` propagate.
Task<std::shared_ptr<Asset>> LoadFileAsync(std::string address, AssetRequest request,
                                           std::function<std::string(std::string_view)> decrypt = {});

} // namespace Zarodor::AssetManagement
