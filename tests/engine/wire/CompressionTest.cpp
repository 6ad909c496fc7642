/*
 * Checks that compressed messages come back unchanged, that plain ones pass through, and that
 * malformed input ends in a WireError.
 */
#include "engine/wire/Compression.h"

#include "engine/wire/MessagePackWriter.h"
#include "engine/wire/WireError.h"
#include "tests/engine/wire/Hex.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

/// A message of one text.
std::string MakeMessage(size_t length) {
    std::string text;
    // Joined squares, "0149162536" and so on, give text that varies but can still be compressed.
    // The last number may overshoot, so resize cuts it.
    for (size_t i = 0; text.size() < length; ++i)
        text += std::to_string(i * i);
    text.resize(length);
    MessagePackWriter message;
    message.WriteText(text);
    return message.Take();
}

TEST(CompressionTest, MessagesOfEveryLengthComeBack) {
    // The lengths around 65,536 lie where MessagePack changes from a two-byte to a four-byte text
    // length.
    for (size_t length : {0, 10, 100, 65'000, 65'536, 65'537, 1'000'000}) {
        std::string message = MakeMessage(length), compressed = CompressMessage(message);
        EXPECT_EQ(DecompressMessage(compressed), message) << length;
        // Short messages may not shrink, so only longer ones have to lose a fifth of their size.
        if (length > 1000)
            EXPECT_LT(compressed.size(), message.size() * 4 / 5);
    }
}

TEST(CompressionTest, BothCompressedFormsAndPlainMessagesAreRead) {
    // All four inputs stand for the same message; the last is already plain.
    for (auto hex : {"93 d5 62 01 02 c4 02 10 92 c4 03 20 05 06", "c7 09 63 d2 00 00 00 03 30 92 05 06",
                     "c7 05 63 03 30 92 05 06", "92 05 06"})
        EXPECT_EQ(Hex(DecompressMessage(Bytes(hex))), "92 05 06") << hex;
    for (auto hex : {"90", "c0", "91 d6 ff 00 00 00 01", "d6 ff 00 00 00 01"}) // a date is an extension too
        EXPECT_EQ(Hex(DecompressMessage(Bytes(hex))), hex);
}

TEST(CompressionTest, AShortMessageCannotClaimMuchMemory) {
    for (auto hex : {"92 c7 05 62 ce 0f ff ff ff c4 02 10 05", "92 c7 05 62 ce ff ff ff ff c4 02 10 05",
                     "92 d4 62 ff c4 02 10 05", "c7 07 63 ce 0f ff ff ff 10 05", "93 d4 62 01 c4 02 10 05 c4 00",
                     "92 d5 62 01 01 c4 02 10 05", "92 d4 62 02 c4 02 10 05"})
        EXPECT_THROW(DecompressMessage(Bytes(hex)), WireError) << hex;
}

TEST(CompressionTest, DamageIsNoticed) {
    std::string compressed = CompressMessage(MakeMessage(3000));
    // Tries each shorter beginning, from nothing at all to all but the last byte. One byte too
    // many has to be refused as well.
    for (size_t length = 0; length < compressed.size(); ++length)
        EXPECT_THROW(DecompressMessage(std::string(compressed, 0, length)), WireError) << length;
    EXPECT_THROW(DecompressMessage(compressed + '\0'), WireError);
}

} // namespace
