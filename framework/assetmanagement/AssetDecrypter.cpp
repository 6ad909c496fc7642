/*
 * Decrypts data with a manager that is built from the configured key on first use and shared by
 * later calls. The file check sends just the end of a file through the same path, so its cost does
 * not grow with the file.
 */
#include "framework/assetmanagement/AssetDecrypter.h"

#include "framework/Config.h"

#include <fstream>
#include <mutex>

namespace Zarodor::AssetManagement {

std::string AssetDecrypter::Decrypt(std::string_view data) {
    // Called on any thread. Only tests change the key.
    static std::mutex mutex;
    static std::string key;
    static std::shared_ptr<const Crypto::CryptoManager> manager;
    std::shared_ptr<const Crypto::CryptoManager> current;
    {
        std::lock_guard lock(mutex);
        const Config& config = Config::Instance();
        // Only a different key leads to a new manager; a changed crypto option alone does not.
        if (!manager || key != config.AssetCryptoKey) {
            key = config.AssetCryptoKey;
            manager = std::make_shared<Crypto::CryptoManager>(
                Crypto::CryptoManager::FromText(key, config.DefaultCryptoOption, "assets"));
        }
        // This copy keeps the manager alive if another thread replaces it, so the decryption can
        // run outside the lock.
        current = manager;
    }
    return current->Decrypt(data);
}

void AssetDecrypter::Check(const std::filesystem::path& file) {
    // The last block contains the padding. Decrypting it requires only the block before it.
    std::string end(size_t(Config::Instance().DefaultCryptoOption.BlockBytes()) * 2, '\0');
    const uint64_t size = file_size(file);
    std::ifstream stream(file, std::ios::binary);
    stream.seekg(-std::streamoff(end.size()), std::ios::end);
    // With blocks of 16 bytes, 32 are read. A file of 40 bytes fails the remainder test; one of 16
    // passes it, but the seek goes before its start and the read fails.
    if (size % (end.size() / 2) || !stream.read(end.data(), std::streamsize(end.size())))
        throw Error(file.string() + " does not have the length of an encrypted file");
    Decrypt(end);
}

} // namespace Zarodor::AssetManagement
