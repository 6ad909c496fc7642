#pragma once
#include "framework/Config.h"

/// Encrypts content as the server does for downloads.
inline std::string EncryptAsset(std::string_view content) {
    auto& config = Zarodor::Config::Instance();
    return Zarodor::Crypto::CryptoManager::FromText(config.AssetCryptoKey, config.DefaultCryptoOption, "tests")
        .Encrypt(content);
}
