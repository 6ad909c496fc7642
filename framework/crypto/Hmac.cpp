/*
 * Computes the hash with OpenSSL's one-shot HMAC call and throws if it fails.
 */
#include "framework/crypto/Hmac.h"

#include "engine/core/Error.h"

#include <openssl/evp.h>
#include <openssl/hmac.h>

namespace Zarodor::Crypto {

std::string HmacSha256(std::string_view key, std::string_view data) {
    std::string hash(EVP_MAX_MD_SIZE, '\0');
    unsigned length = 0;
    if (!HMAC(EVP_sha256(), key.data(), int(key.size()), reinterpret_cast<const unsigned char*>(data.data()),
              data.size(), reinterpret_cast<unsigned char*>(hash.data()), &length))
        throw Error("the hash of a message cannot be computed");
    // The buffer has room for OpenSSL's largest digest; SHA-256 fills 32 bytes of it.
    hash.resize(length);
    return hash;
}

} // namespace Zarodor::Crypto
