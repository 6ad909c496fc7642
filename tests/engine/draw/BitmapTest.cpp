/*
 * Checks reading and writing of images, above all that two PNG decoders agree. DecodeOrdinaryPng
 * handles common files and returns nothing for the rest, while Bitmap::Decode can also turn to
 * libpng. Helpers build PNG files from chunks, so that tests can make valid, odd and broken ones,
 * and an extra chunk forces the way through libpng for comparison. Other tests cover JPEG, error
 * messages and the halving of an image for mipmaps. Row 0 of a bitmap is the lowest.
 */
#include "engine/draw/Bitmap.h"

#include "engine/core/Error.h"
#include "engine/draw/Mipmap.h"
#include "engine/draw/OrdinaryPng.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <libdeflate.h>
#include <random>

using namespace engine;
using namespace std::string_literals;

namespace {

// 8 x 8 pixels, the upper half red, the lower half blue.
std::string Jpeg() {
    constexpr std::string_view Hex = "FFD8FFE000104A46494600010100000100010000FFDB0043000D090A0B0A080D0B0A0B0E0E0D0F132"
                                     "01513121213271C1E17202E2931302E"
                                     "292D2C333A4A3E333646372C2D405741464C4E525352323E5A615A50604A51524FFFDB0043010E0E0"
                                     "E131113261515264F352D354F4F4F4F"
                                     "4F4F4F4F4F4F4F4F4F4F4F4F4F4F4F4F4F4F4F4F4F4F4F4F4F4F4F4F4F4F4F4F4F4F4F4F4F4F4F4F4"
                                     "F4F4F4F4F4FFFC0001108000800080301"
                                     "2200021101031101FFC4001500010100000000000000000000000000000006FFC4001810010003010"
                                     "00000000000000000000000001563A2E1"
                                     "FFC4001501010100000000000000000000000000000406FFC4001B110000070100000000000000000"
                                     "00000000001041552A1D153FFDA000C03"
                                     "010002110311003F009A90AB5C0158C6839D9E843CAD9D160FFFD9";
    std::string bytes;
    // Two digits make one byte, hence the steps of 2.
    for (size_t i = 0; i < Hex.size(); i += 2)
        bytes += char(std::stoi(std::string(Hex.substr(i, 2)), nullptr, 16));
    return bytes;
}

// The four lowest bytes, highest first, as PNG stores its numbers: 300 becomes 0, 0, 1, 44.
std::string BigEndian(size_t number) {
    return {char(number >> 24), char(number >> 16), char(number >> 8), char(number)};
}

// The length counts the data alone, but the checksum covers the type as well. A decoder that
// verifies either would refuse the chunk otherwise.
std::string PngChunk(const std::string& type, const std::string& data) {
    const std::string checked = type + data;
    return BigEndian(data.size()) + checked + BigEndian(libdeflate_crc32(0, checked.data(), checked.size()));
}

std::string Compress(const std::string& data) {
    const std::unique_ptr<libdeflate_compressor, void (*)(libdeflate_compressor*)> compressor(
        libdeflate_alloc_compressor(1), libdeflate_free_compressor);
    // Takes the largest size the result can have, so that the compression cannot fail for lack of
    // room, and is then cut to the size really used.
    std::string result(libdeflate_zlib_compress_bound(compressor.get(), data.size()), '\0');
    result.resize(libdeflate_zlib_compress(compressor.get(), data.data(), data.size(), result.data(), result.size()));
    return result;
}

/// Decodes a PNG file with libpng, which alone accepts an unknown chunk.
Bitmap DecodeByLibrary(std::string file) {
    // The signature has 8 bytes and the header chunk 4 + 4 + 13 + 4 = 25, together 33. The small
    // first letter of the type marks a chunk that decoders may skip, so the pixels stay the same.
    file.insert(33, PngChunk("teSt", "")); // after the signature and the header
    EXPECT_FALSE(DecodeOrdinaryPng(file));
    return Bitmap::Decode(file, "test");
}

void ExpectSamePixels(const Bitmap& bitmap, const Bitmap& expected) {
    // Has to come first and leave the function on failure, since the comparison below reads as
    // many pixels as the expected bitmap has.
    ASSERT_EQ(std::pair(bitmap.Width(), bitmap.Height()), std::pair(expected.Width(), expected.Height()));
    EXPECT_TRUE(
        std::equal(expected.Pixels(), expected.Pixels() + expected.Width() * expected.Height(), bitmap.Pixels()));
}

TEST(Bitmap, PngKeepsColoursAndRowsFromBottomToTop) {
    Bitmap bitmap(3, 2);
    bitmap.At(0, 0) = Color32::From({1, 0, 0, 1});
    bitmap.At(2, 1) = Color32::From({0, 0.5f, 1, 0.5f});
    std::string file = bitmap.EncodePng();
    Bitmap read = Bitmap::Decode(file, "test");
    ASSERT_EQ(read.Width(), 3);
    ASSERT_EQ(read.Height(), 2);
    for (int y = 0; y < 2; ++y)
        for (int x = 0; x < 3; ++x)
            EXPECT_EQ(read.At(x, y), bitmap.At(x, y)) << x << ", " << y;
    // This pixel was never set, so it also shows that a new bitmap begins transparent.
    EXPECT_EQ(read.At(0, 1), Color32::Clear);
}

TEST(Bitmap, OrdinaryPngFilesDecodeAsByTheLibrary) {
    // With a palette, in colour, and with transparency; together they use every filter.
    for (const char* path : {"ui/profile/mileage/rank_1.png", "look/backgrounds/harbour_calm.png",
                             "look/shapes/glow.png", "scenes/shops/announcements/pictures/record.png"}) {
        SCOPED_TRACE(path);
        const std::string file = ReadFile(Folders::BuiltInAssets() / path);
        const auto bitmap = DecodeOrdinaryPng(file);
        ASSERT_TRUE(bitmap);
        ExpectSamePixels(*bitmap, DecodeByLibrary(file));

        std::string damaged = file;
        // One flipped bit or a missing half must give no bitmap at all, rather than one with wrong
        // pixels.
        damaged[damaged.size() / 2] ^= 1;
        EXPECT_FALSE(DecodeOrdinaryPng(damaged));
        EXPECT_FALSE(DecodeOrdinaryPng(file.substr(0, file.size() / 2)));
    }
}

TEST(Bitmap, AnyPngFileDecodesAsByTheLibraryOrIsLeftToIt) {
    // The fixed seed gives a build the same files at every run, so the number in a failure's trace
    // leads back to its file.
    std::mt19937 random(1);
    const auto from = [&](int least, int most) { return std::uniform_int_distribution(least, most)(random); };
    const auto rarely = [&] { return from(0, 9) == 0; };
    const auto bytes = [&](int count) {
        std::string result(size_t(count), '\0');
        std::ranges::generate(result, [&] { return char(from(0, 255)); });
        return result;
    };
    int decoded = 0;
    for (int number = 0; number < 3000; ++number) {
        SCOPED_TRACE(number);
        const int width = from(1, 9), height = from(1, 5), bits = rarely() ? 16 : 8, interlaced = rarely();
        // The second array is indexed by the PNG colour type: grey has 1 channel, colour 3,
        // palette 1, grey with alpha 2, colour with alpha 4. Types 1 and 5 do not exist and are
        // never drawn.
        const int type = std::array{0, 2, 3, 4, 6}[size_t(from(0, 4))],
                  channels = std::array{1, 0, 3, 1, 2, 0, 4}[size_t(type)];
        std::string rows;
        for (int y = 0; y < height; ++y)
            rows += char(from(0, rarely() ? 5 : 4)) + bytes(width * channels * bits / 8);
        if (rarely())
            rows.resize(rows.size() + size_t(from(0, 2)) - 1);

        const std::string header =
            BigEndian(size_t(width)) + BigEndian(size_t(height)) + char(bits) + char(type) + "\0\0"s + char(interlaced);
        std::string file = "\x89PNG\r\n\x1A\n" + PngChunk("IHDR", header);
        // About four in five palettes are full. A smaller or empty one leaves pixels that may
        // point past its end.
        const int colours = rarely() ? 0 : rarely() ? from(1, 256) : 256;
        const std::string palette = PngChunk("PLTE", bytes(colours * 3)),
                          transparency = PngChunk("tRNS", bytes(from(1, 256)));
        if (type == 3)
            file += rarely() ? transparency + palette : rarely() ? palette : palette + transparency;
        file += PngChunk("IDAT", Compress(rows)) + PngChunk("IEND", "");

        // Returning nothing is always allowed here. But what this decoder accepts, the library
        // must accept too, with the same pixels.
        if (const auto bitmap = DecodeOrdinaryPng(file)) {
            ExpectSamePixels(*bitmap, DecodeByLibrary(file));
            ++decoded;
        }
        // The length is at most one byte less than the whole, so even a file that lacks just its
        // last byte must be refused.
        EXPECT_FALSE(DecodeOrdinaryPng(std::string(file, 0, size_t(from(0, int(file.size()) - 1)))));
    }
    // Without this, a decoder that refused everything would pass.
    EXPECT_GT(decoded, 1000);
}

TEST(Bitmap, ReadsJpeg) {
    Bitmap read = Bitmap::Decode(Jpeg(), "test");
    ASSERT_EQ(read.Width(), 8);
    // Row 7 is at the top and red, row 0 at the bottom and blue. The limits are loose because JPEG
    // does not keep colours exactly.
    EXPECT_GT(read.At(4, 7).r, 200);
    EXPECT_LT(read.At(4, 7).b, 60);
    EXPECT_GT(read.At(4, 0).b, 200);
    EXPECT_EQ(read.At(4, 0).a, 255);
}

TEST(Bitmap, DamagedFilesGiveAnErrorThatNamesThem) {
    std::string png = Bitmap(40, 40, Color32::White).EncodePng(), wide = png;
    // Follows 8 bytes of signature, 4 of length and 4 of type. The width of 40 becomes 0x7F000028,
    // more than two thousand million pixels.
    wide[16] = 0x7F; // the first byte of the width
    std::string broken = Jpeg();
    broken.resize(100);
    for (const std::string& file :
         {std::string(), std::string("hello"), png.substr(0, 60), wide, broken, Jpeg().substr(0, 2)}) {
        try {
            Bitmap::Decode(file, "card/12.png");
            ADD_FAILURE() << "no error for " << file.size() << " bytes";
        } catch (const Error& error) {
            EXPECT_THAT(error.what(), testing::HasSubstr("card/12.png"));
        }
    }
}

} // namespace

TEST(Bitmap, AMipmapDoesNotShiftTheImage) {
    for (int width : {1, 2, 7, 8, 33}) {
        // Red grows evenly from edge to edge, so it shows where a pixel's centre is.
        auto at = [](int x, int of) { return 255.f * (float(x) + 0.5f) / float(of); };
        Bitmap ramp(width, 2);
        for (int x = 0; x < width; ++x)
            for (int y = 0; y < 2; ++y)
                ramp.At(x, y) = {uint8_t(std::lround(at(x, width))), uint8_t(200 * y), 255, 255};
        const Bitmap half = NextMipmap(ramp);
        ASSERT_EQ(half.Width(), std::max(width / 2, 1));
        ASSERT_EQ(half.Height(), 1);
        for (int x = 0; x < half.Width(); ++x) {
            // For a width of 8, the first two reds are 16 and 48 with the mean 32, and the centre
            // of the first of 4 pixels should have 31.9. The tolerance covers the rounding. Odd
            // widths are the hard case, as 7 pixels must spread evenly over 3.
            EXPECT_NEAR(half.At(x, 0).r, at(x, half.Width()), 1.1) << width;
            EXPECT_EQ(half.At(x, 0), (Color32{half.At(x, 0).r, 100, 255, 255}));
        }
    }
}
