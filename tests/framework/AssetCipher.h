#pragma once
#include "framework/Config.h"

/// As the server encrypts what it hands out.
inline std::string Encipher(std::string_view content) {
    auto& config = Zarodor::Config::Instance();
    return Zarodor::Crypto::CryptoManager::FromText(config.AssetCryptoKey, config.DefaultCryptoOption, "tests")
        .Encrypt(content);
}
