/*
 * Checks encryption with a random IV in front of the message, the plain ciphers with a given IV,
 * and the errors for bad input. CryptoManager puts the IV into its messages and takes it from
 * there again, while Encrypter and Decrypter get it as an argument and leave it out of the
 * ciphertext.
 */
#include "framework/crypto/CryptoManager.h"

#include "engine/core/Base64.h"

#include <gtest/gtest.h>

using namespace engine;
using namespace Zarodor::Crypto;

namespace {

TEST(CryptoManagerTest, AMessageIsItsIvAndWholeBlocks) {
    CryptoManager crypto(std::string(16, 'k'), {});
    // A message has 16 bytes of IV and then padded blocks of 16. Padding is added even to whole
    // blocks: 15 bytes fill one block and give 16 + 16 = 32, but 16 bytes need two and give 16 +
    // 32 = 48.
    for (auto [length, enciphered] : {std::pair(0, 32), {15, 32}, {16, 48}, {100'000, 100'032}}) {
        std::string data(size_t(length), 'x');
        std::string message = crypto.Encrypt(data);
        EXPECT_EQ(int(message.size()), enciphered);
        EXPECT_NE(message, crypto.Encrypt(data)) << "each has an IV of its own";
        EXPECT_EQ(crypto.Decrypt(message), data);
    }
}

// Computed with `openssl enc`, so that files made elsewhere can be read.
TEST(CryptoManagerTest, TheLengthOfTheKeyChoosesTheCipher) {
    struct Case {
        int keyLength;
        const char* ciphertext;
    };
    for (auto& expected : {Case{16, "BZv8i8IKCr15SCE99YJBlw=="}, Case{24, "cE8XrLvM4Ep9Fqr0XMWHtA=="},
                           Case{32, "+1fnMEBQ6Mq7U9Bl69M5qg=="}}) {
        std::string key(size_t(expected.keyLength), 'k'), iv(16, 'i');
        EXPECT_EQ(ToBase64(Encrypter(key, {}).Encrypt("a note", iv)), expected.ciphertext);
        EXPECT_EQ(Decrypter(key, {}).Decrypt(*FromBase64(expected.ciphertext), iv), "a note");
    }
}

TEST(CryptoManagerTest, InvalidCiphertextIsAnError) {
    // A key of 20 bytes fits no cipher, which shows only at the first use and not here.
    CryptoManager crypto(std::string(16, 'k'), {}), other(std::string(20, 'k'), {});
    std::string message = crypto.Encrypt("something");
    EXPECT_THROW(crypto.Decrypt("short"), Error);
    // One byte less leaves 31, which is no longer a whole number of blocks.
    EXPECT_THROW(crypto.Decrypt(message.substr(0, message.size() - 1)), Error);
    EXPECT_THROW(other.Encrypt("x"), Error);
    EXPECT_THROW(CryptoManager::FromText("no base 64!", {}, "a test"), Error);
}

} // namespace
