#include "framework/assetmanagement/AssetDecrypter.h"

#include "framework/Config.h"

#include <fstream>

namespace Zarodor::AssetManagement {

std::string AssetDecrypter::Decrypt(std::string_view data) {
    static const auto cryptoManager = Crypto::CryptoManager::FromText(Config::Instance().AssetCryptoKey,
                                                                      Config::Instance().DefaultCryptoOption, "assets");
    return cryptoManager.Decrypt(data);
}

void AssetDecrypter::Check(const std::filesystem::path& file) {
    // The last block holds the padding, and the one before it is all that deciphering it takes.
    std::string end(size_t(Config::Instance().DefaultCryptoOption.BlockBytes()) * 2, '\0');
    const uint64_t size = file_size(file);
    std::ifstream stream(file, std::ios::binary);
    stream.seekg(-std::streamoff(end.size()), std::ios::end);
    if (size % (end.size() / 2) || !stream.read(end.data(), std::streamsize(end.size())))
        throw Error(file.string() + " has not the length of an enciphered file");
    Decrypt(end);
}

} // namespace Zarodor::AssetManagement
