/*
 * Turns a PNG file in memory into a bitmap with premultiplied colours. After the signature check,
 * ReadContent walks the chunks, verifies their checksums and gathers the header, palette and
 * compressed pixels. ReadRows then inflates these, undoes the filter of each row and converts the
 * pixels. Anything unsupported or damaged leads to an empty result, so a caller can turn to
 * another decoder.
 */
#include "engine/draw/OrdinaryPng.h"

#include <array>
#include <libdeflate.h>
#include <memory>

namespace engine {
namespace {

constexpr uint32_t LargestSide = 16384;

enum ColorType : uint8_t { Rgb = 2, Palette = 3, Rgba = 6 };

// Big-endian, as PNG stores its numbers: the bytes 0, 0, 1, 2 give 258. Needs at least four bytes.
uint32_t ReadNumber(std::string_view bytes) {
    uint32_t number = 0;
    for (size_t i = 0; i < 4; ++i)
        number = number << 8 | uint8_t(bytes[i]);
    return number;
}

struct Chunk {
    std::string_view type, data;
};

/// Takes the next chunk from the file; empty when that is damaged.
std::optional<Chunk> TakeChunk(std::string_view& file) {
    constexpr size_t Frame = 12; // its length, type and checksum
    if (file.size() < Frame)
        return {};
    const size_t size = ReadNumber(file);
    // The file has at least 12 bytes here, so the subtraction can't wrap, whereas adding 12 to a
    // huge `size` could where size_t has 32 bits.
    if (size > file.size() - Frame)
        return {};
    // The checksum covers the type and data but not the length. With 13 bytes of data, that is 17
    // bytes from offset 4; the checksum is at 21 and the next chunk at 25.
    const std::string_view checked = file.substr(4, size + 4);
    if (libdeflate_crc32(0, checked.data(), checked.size()) != ReadNumber(file.substr(size + 8)))
        return {};
    file.remove_prefix(size + Frame);
    return Chunk{checked.substr(0, 4), checked.substr(4)};
}

/// What the chunks of a file say.
struct Content {
    uint32_t width = 0, height = 0;
    ColorType type = Rgb;
    std::array<Color32, 256> palette; ///< premultiplied
    size_t paletteSize = 0;
    std::string pixels; ///< compressed

    size_t PixelSize() const { return type == Rgba ? 4 : type == Rgb ? 3 : 1; }
    /// One byte names the filter.
    size_t RowSize() const { return width * PixelSize() + 1; }

    bool ReadHeader(std::string_view data) {
        constexpr std::string_view EightBits("\x08", 1), PlainMethods("\0\0\0", 3);
        // Byte 8 is the bit depth, byte 9 the colour type, and the last three are the compression,
        // filter and interlace methods, of which a 1 at the end would mean interlaced rows.
        if (data.size() != 13 || data.substr(8, 1) != EightBits || data.substr(10) != PlainMethods)
            return false;
        width = ReadNumber(data);
        height = ReadNumber(data.substr(4));
        type = ColorType(data[9]);
        return width > 0 && height > 0 && width <= LargestSide && height <= LargestSide &&
               (type == Rgb || type == Palette || type == Rgba);
    }

    bool ReadPalette(std::string_view data) {
        if (paletteSize > 0 || data.empty() || data.size() > palette.size() * 3 || data.size() % 3)
            return false;
        // Three bytes make a colour: byte 7 goes to colour 2, channel 1, its green. Alpha is left
        // alone.
        for (size_t i = 0; i < data.size(); ++i)
            (&palette[i / 3].r)[i % 3] = uint8_t(data[i]);
        paletteSize = data.size() / 3;
        return true;
    }

    /// Comes after the palette.
    bool ReadTransparency(std::string_view data) {
        if (type != Palette || data.size() > paletteSize)
            return false;
        // Scales all four channels, so an alpha that starts at 255 becomes the given one. Colours
        // past the end of the data stay opaque.
        for (size_t i = 0; i < data.size(); ++i)
            palette[i] = palette[i] * Color32{uint8_t(data[i]), uint8_t(data[i]), uint8_t(data[i]), uint8_t(data[i])};
        return true;
    }
};

std::optional<Content> ReadContent(std::string_view file) {
    Content content;
    // Pixels may name an index past the palette's end; they become opaque black.
    content.palette.fill({0, 0, 0, 255});
    file.remove_prefix(8); // the signature
    for (bool isFirst = true;; isFirst = false) {
        const auto chunk = TakeChunk(file);
        // The header must come first and only once; a file that starts with another chunk or
        // repeats the header is refused.
        if (!chunk || (chunk->type == "IHDR") != isFirst)
            return {};
        if (chunk->type == "IEND")
            return content.type != Palette || content.paletteSize > 0 ? std::optional(std::move(content))
                                                                      : std::nullopt;
        // Compressed data may be split anywhere between chunks, so it is joined before inflating.
        // Of the remaining kinds, three are skipped and an unknown one refuses the file.
        if (chunk->type == "IDAT")
            content.pixels += chunk->data;
        else if (!(chunk->type == "IHDR"   ? content.ReadHeader(chunk->data)
                   : chunk->type == "PLTE" ? content.ReadPalette(chunk->data)
                   : chunk->type == "tRNS" ? content.ReadTransparency(chunk->data)
                                           : chunk->type == "bKGD" || chunk->type == "pHYs" || chunk->type == "sRGB"))
            return {};
    }
}

/// The rows as they are stored, filtered; null when the data is damaged.
std::unique_ptr<uint8_t[]> Decompress(const Content& content) {
    const size_t size = content.RowSize() * content.height;
    auto rows = std::make_unique_for_overwrite<uint8_t[]>(size);
    const std::unique_ptr<libdeflate_decompressor, void (*)(libdeflate_decompressor*)> decompressor(
        libdeflate_alloc_decompressor(), libdeflate_free_decompressor);
    size_t written = 0;
    const auto result = libdeflate_zlib_decompress(decompressor.get(), content.pixels.data(), content.pixels.size(),
                                                   rows.get(), size, &written);
    // Too much output fails for lack of space, and too little shows in `written`; either way the
    // data doesn't fit the header.
    return result == LIBDEFLATE_SUCCESS && written == size ? std::move(rows) : nullptr;
}

/// The Paeth predictor: the neighbour that is closest to `left + above - corner`.
int Paeth(int left, int above, int corner) {
    // With left 10, above 20 and corner 12, the estimate is 18, at distances 8, 2 and 6, so above
    // wins. Ties go to left, then above.
    const int fromLeft = std::abs(above - corner), fromAbove = std::abs(left - corner),
              fromCorner = std::abs(left + above - 2 * corner);
    return fromLeft <= fromAbove && fromLeft <= fromCorner ? left : fromAbove <= fromCorner ? above : corner;
}

/// Restores the bytes of a row, from which its filter had subtracted a prediction. `above` is the row before, finished.
template <size_t PixelSize> bool Unfilter(uint8_t filter, uint8_t* row, const uint8_t* above, size_t size) {
    // Works in place from left to right, since predictions use bytes that are already restored.
    // Sums wrap at 256, as the encoder's differences did.
    switch (filter) {
    case 0:
        return true;
    case 1:
        // The first pixel has no left neighbour, which counts as 0.
        for (size_t i = PixelSize; i < size; ++i)
            row[i] = uint8_t(row[i] + row[i - PixelSize]);
        return true;
    case 2:
        for (size_t i = 0; i < size; ++i)
            row[i] = uint8_t(row[i] + above[i]);
        return true;
    case 3:
        for (size_t i = 0; i < PixelSize; ++i)
            row[i] = uint8_t(row[i] + above[i] / 2);
        for (size_t i = PixelSize; i < size; ++i)
            row[i] = uint8_t(row[i] + (row[i - PixelSize] + above[i]) / 2);
        return true;
    case 4: {
        std::array<int, PixelSize> left{}, corner{};
        for (size_t i = 0; i < size; i += PixelSize)
            for (size_t channel = 0; channel < PixelSize; ++channel) {
                uint8_t& value = row[i + channel];
                const int up = above[i + channel];
                value = uint8_t(value + Paeth(left[channel], up, corner[channel]));
                left[channel] = value;
                corner[channel] = up;
            }
        return true;
    }
    default:
        return false;
    }
}

template <size_t PixelSize, class F> std::optional<Bitmap> ReadRows(const Content& content, F toColor) {
    const auto rows = Decompress(content);
    if (!rows)
        return {};
    Bitmap bitmap(int(content.width), int(content.height));
    const size_t size = content.RowSize() - 1;
    // The first row has none above it; the filters take zeros there.
    const std::vector<uint8_t> nothing(size);
    const uint8_t* above = nothing.data();
    for (uint32_t y = 0; y < content.height; ++y) {
        uint8_t* row = &rows[y * content.RowSize()];
        const uint8_t filter = *row++;
        if (!Unfilter<PixelSize>(filter, row, above, size))
            return {};
        // The file starts with the top row, the bitmap with the bottom one: of 10 rows, row 0 goes
        // to y = 9.
        Color32* target = &bitmap.At(0, int(content.height - 1 - y));
        for (uint32_t x = 0; x < content.width; ++x)
            target[x] = toColor(&row[x * PixelSize]);
        above = row;
    }
    return bitmap;
}

} // namespace

std::optional<Bitmap> DecodeOrdinaryPng(std::string_view file) {
    if (!file.starts_with("\x89PNG\r\n\x1A\n"))
        return {};
    const auto content = ReadContent(file);
    if (!content)
        return {};
    switch (content->type) {
    case Rgb:
        return ReadRows<3>(*content, [](const uint8_t* c) { return Color32{c[0], c[1], c[2], 255}; });
    case Rgba:
        return ReadRows<4>(*content, [](const uint8_t* c) {
            // Alpha scales the colour only; its own factor of 255 keeps it as it is.
            return Color32{c[0], c[1], c[2], c[3]} * Color32{c[3], c[3], c[3], 255};
        });
    case Palette:
        return ReadRows<1>(*content, [&](const uint8_t* c) { return content->palette[*c]; });
    }
    return {};
}

} // namespace engine
