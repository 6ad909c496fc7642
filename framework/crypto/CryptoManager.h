#pragma once
#include "engine/core/Enum.h"
#include "engine/core/Fields.h"
#include "framework/Namespace.h"

#include <string>
#include <string_view>

namespace Zarodor::Crypto {

ENUM(CryptoAlgorithm, RijndaelManaged, AesManaged, AesCryptoServiceProvider)
ENUM(EncryptIvOrigin, Begin, End)
ENUM(PaddingMode, None = 1, PKCS7, Zeros, ANSIX923, ISO10126)
ENUM(CipherMode, CBC = 1, ECB, OFB, CFB, CTS)

/// Cipher settings. The algorithms differ in name only: each is AES with 128-bit blocks, and larger blocks are not
/// supported.
struct CryptoOption {
    CryptoAlgorithm Algorithm = CryptoAlgorithm::RijndaelManaged;
    int KeySize = 128; ///< bits; the length of the key itself decides
    int BlockSize = 128;
    PaddingMode Padding = PaddingMode::PKCS7;
    CipherMode Mode = CipherMode::CBC;

    int KeyBytes() const { return KeySize / 8; }
    int BlockBytes() const { return BlockSize / 8; }
    bool IsAES() const { return BlockSize == 128 && (KeySize == 128 || KeySize == 192 || KeySize == 256); }

    FIELDS(Algorithm, KeySize, BlockSize, Padding, Mode)
};

class Encrypter {
  public:
    Encrypter(std::string key, CryptoOption option) : _key(std::move(key)), _option(option) {}

    /// Encrypts with a fresh IV, which is stored in front of the ciphertext or after it.
    std::string Encrypt(std::string_view data, EncryptIvOrigin origin) const;
    /// The ciphertext alone.
    std::string Encrypt(std::string_view data, std::string_view iv) const;

  private:
    std::string _key;
    CryptoOption _option;
};

class Decrypter {
  public:
    Decrypter(std::string key, CryptoOption option) : _key(std::move(key)), _option(option) {}

    std::string Decrypt(std::string_view data, std::string_view iv) const;

  private:
    std::string _key;
    CryptoOption _option;
};

/// The cipher for all encrypted data: a fresh random IV of one block, followed by the encrypted plaintext. A manager is
/// stateless and thread-safe.
class CryptoManager {
  public:
    /// The key is 16, 24 or 32 bytes; a wrong length fails at the first use.
    CryptoManager(std::string key, CryptoOption option);
    /// Creates a manager from a Base64 key. Errors name the key's purpose, never the key.
    static CryptoManager FromText(std::string_view key, CryptoOption option, std::string_view purpose);

    std::string Encrypt(std::string_view data) const { return _encrypter.Encrypt(data, EncryptIvOrigin::Begin); }
    std::string Decrypt(std::string_view data) const;

    const CryptoOption& Option() const { return _option; }

  private:
    CryptoOption _option;
    Encrypter _encrypter;
    Decrypter _decrypter;
};

/// Cryptographically secure random bytes.
std::string RandomBytes(size_t count);

} // namespace Zarodor::Crypto
