#include "framework/assetmanagement/AssetDecrypter.h"

#include "framework/Config.h"

namespace Zarodor::AssetManagement {

std::string AssetDecrypter::Decrypt(std::string_view data) {
    static const auto cryptoManager = Crypto::CryptoManager::FromText(Config::Instance().AssetCryptoKey,
                                                                      Config::Instance().DefaultCryptoOption, "assets");
    return cryptoManager.Decrypt(data);
}

} // namespace Zarodor::AssetManagement
