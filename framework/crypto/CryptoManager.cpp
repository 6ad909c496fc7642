/*
 * Encrypts and decrypts with AES through OpenSSL. Both directions meet in Run, which gets its
 * cipher from FindCipher and throws on any failure. Encrypter adds a fresh IV to its output, and
 * CryptoManager::Decrypt splits a leading IV off again.
 */
#include "framework/crypto/CryptoManager.h"

#include "engine/core/Base64.h"

#include <memory>
#include <openssl/evp.h>
#include <openssl/rand.h>

namespace Zarodor::Crypto {
namespace {

const EVP_CIPHER* FindCipher(const std::string& key, const CryptoOption& option) {
    using Make = const EVP_CIPHER* (*)();
    struct Row {
        CipherMode mode;
        Make byKeyLength[3];
    };
    static constexpr Row Rows[] = {
        {CipherMode::CBC, {EVP_aes_128_cbc, EVP_aes_192_cbc, EVP_aes_256_cbc}},
        {CipherMode::ECB, {EVP_aes_128_ecb, EVP_aes_192_ecb, EVP_aes_256_ecb}},
    };
    if (option.Algorithm < CryptoAlgorithm::RijndaelManaged ||
        option.Algorithm > CryptoAlgorithm::AesCryptoServiceProvider)
        throw Error("no such cipher: " + std::to_string(int(option.Algorithm)));
    if (option.BlockSize != 128)
        throw Error("the cipher has blocks of 128 bits, not of " + std::to_string(option.BlockSize));
    if (key.size() != 16 && key.size() != 24 && key.size() != 32)
        throw Error("a cipher key has 16, 24 or 32 bytes, not " + std::to_string(key.size()));
    // The key's byte count picks the column: 16 / 8 - 2 = 0 for AES-128, 24 gives 1 and 32 gives
    // 2. The length check above keeps the index in range.
    for (const Row& row : Rows)
        if (row.mode == option.Mode)
            return row.byKeyLength[key.size() / 8 - 2]();
    throw Error("the cipher does not know the mode " + ToText(option.Mode));
}

std::string Run(bool encrypts, std::string_view data, const std::string& key, std::string_view iv,
                const CryptoOption& option) {
    if (option.Padding != PaddingMode::PKCS7 && option.Padding != PaddingMode::None)
        throw Error("the cipher does not know the padding " + ToText(option.Padding));
    const EVP_CIPHER* cipher = FindCipher(key, option);
    // OpenSSL takes the IV as a bare pointer and would read past a shorter one. ECB has an IV
    // length of 0, so any IV passes.
    if (int(iv.size()) < EVP_CIPHER_get_iv_length(cipher))
        throw Error("the message is too short to be an encrypted one");
    auto bytes = [](std::string_view text) { return reinterpret_cast<const unsigned char*>(text.data()); };

    std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> context(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    // PKCS7 adds 1 to 16 bytes, so 16 bytes of plaintext become 32; the extra block makes room for
    // that.
    std::string result(data.size() + size_t(option.BlockBytes()), '\0');
    auto* output = reinterpret_cast<unsigned char*>(result.data());
    int length = 0, last = 0;
    // The order matters: padding is set on an initialised context, and the final call writes
    // behind the `length` bytes of the update. Without padding, the data must be a multiple of 16
    // bytes or the final call fails.
    bool isDone = context && EVP_CipherInit_ex(context.get(), cipher, nullptr, bytes(key), bytes(iv), encrypts) &&
                  EVP_CIPHER_CTX_set_padding(context.get(), option.Padding == PaddingMode::PKCS7) &&
                  EVP_CipherUpdate(context.get(), output, &length, bytes(data), int(data.size())) &&
                  EVP_CipherFinal_ex(context.get(), output + length, &last);
    if (!isDone)
        throw Error(encrypts ? "the data cannot be encrypted"
                             : "the data cannot be decrypted: it is damaged or has another key");
    result.resize(size_t(length + last));
    return result;
}

} // namespace

std::string RandomBytes(size_t count) {
    std::string bytes(count, '\0');
    // RAND_bytes can report failure as 0 or -1, so only 1 counts as success.
    if (RAND_bytes(reinterpret_cast<unsigned char*>(bytes.data()), int(count)) != 1)
        throw Error("the system provides no random bytes");
    return bytes;
}

std::string Encrypter::Encrypt(std::string_view data, EncryptIvOrigin origin) const {
    std::string iv = RandomBytes(size_t(_option.BlockBytes()));
    std::string ciphertext = Encrypt(data, iv);
    // CryptoManager::Decrypt understands only the layout with the IV at the beginning.
    return origin == EncryptIvOrigin::Begin ? iv + ciphertext : ciphertext + iv;
}

std::string Encrypter::Encrypt(std::string_view data, std::string_view iv) const {
    return Run(true, data, _key, iv, _option);
}

std::string Decrypter::Decrypt(std::string_view data, std::string_view iv) const {
    return Run(false, data, _key, iv, _option);
}

// The encrypter copies the key before the decrypter takes it. This relies on _encrypter being
// declared before _decrypter.
CryptoManager::CryptoManager(std::string key, CryptoOption option)
    : _option(option), _encrypter(key, option), _decrypter(std::move(key), option) {}

CryptoManager CryptoManager::FromText(std::string_view key, CryptoOption option, std::string_view purpose) {
    auto bytes = FromBase64(key);
    if (!bytes || bytes->empty())
        throw Error("the key for " + std::string(purpose) + (key.empty() ? " is not set" : " is not Base64"));
    return CryptoManager(std::move(*bytes), option);
}

// A 48-byte message splits into 16 bytes of IV and 32 of ciphertext. The size check also keeps
// substr from throwing its own exception type.
std::string CryptoManager::Decrypt(std::string_view data) const {
    size_t block = size_t(_option.BlockBytes());
    if (data.size() < block)
        throw Error("the message is too short to be an encrypted one");
    return _decrypter.Decrypt(data.substr(block), data.substr(0, block));
}

} // namespace Zarodor::Crypto
