/*
 * Makes and converts pictures in memory and returns them as encoded files. Placeholders are drawn
 * into a bitmap with a centred label, tinting multiplies each pixel by a colour, and JPEG
 * conversion passes the decoded rows to libjpeg. Line breaking runs the same text layout, but
 * returns strings with positions instead of pixels. The code that lays out or draws text holds one
 * shared mutex; decoding and encoding run outside it, so threads can do that work side by side.
 */
#include "tools/pack/Pictures.h"

#include "engine/core/Text.h"
#include "engine/draw/Bitmap.h"
#include "engine/storage/Files.h"

#include <cstdio>
#include <jpeglib.h>
#include <mutex>

namespace Packing {
namespace {

std::mutex fonts; // the font library serves only one thread at a time

/// A muted colour that is derived from the label.
Color ColorOf(const std::string& label) {
    // FNV-1a, so a label gets the same colour in every run.
    uint32_t hash = 2166136261;
    for (char c : label)
        hash = (hash ^ uint8_t(c)) * 16777619;
    // Maps a byte to 0.16 to 0.40. The border is 1.6 times as bright, at most 0.64, so no channel
    // is clipped.
    auto channel = [&](int shift) { return 0.16f + 0.24f * float(hash >> shift & 0xff) / 255; };
    return {channel(0), channel(8), channel(16), 1};
}

/// Draws a white glyph over the picture.
void Paint(Bitmap& picture, const FontFace::GlyphImage& glyph, int left, int bottom) {
    // Both loops skip what lies outside the picture: with `bottom` at -3 they start at row 3 of
    // the glyph.
    for (int y = std::max(0, -bottom); y < glyph.height && bottom + y < picture.Height(); ++y)
        for (int x = std::max(0, -left); x < glyph.width && left + x < picture.Width(); ++x) {
            Color32& below = picture.At(left + x, bottom + y);
            const int coverage = glyph.coverage[size_t(y) * size_t(glyph.width) + size_t(x)];
            // Coverage 255 gives white and 0 keeps the pixel. Coverage 128 over 100 gives 128 + 49
            // = 177; the sum cannot exceed 255.
            auto mix = [&](uint8_t b) { return uint8_t(coverage + b * (255 - coverage) / 255); };
            below = {mix(below.r), mix(below.g), mix(below.b), mix(below.a)};
        }
}

} // namespace

std::string MakeLabelledPicture(int width, int height, const std::string& label) {
    const Color color = ColorOf(label);
    Bitmap picture(width, height, Color32::From({color.r * 1.6f, color.g * 1.6f, color.b * 1.6f, 1}));
    const int edge = std::max(2, std::min(width, height) / 40);
    for (int y = edge; y < height - edge; ++y)
        std::fill_n(&picture.At(edge, y), std::max(0, width - 2 * edge), Color32::From(color));
    {
        std::lock_guard lock(fonts);
        TextLayout text;
        const Vector2 box{float(width - 4 * edge), float(height - 4 * edge)};
        // A picture of 640 x 360 starts with size 64, which `Fit` may reduce.
        text.Set(label, {.size = float(std::min(width, 2 * height)) / 10,
                         .horizontal = HorizontalAlignment::Center,
                         .vertical = VerticalAlignment::Middle,
                         .hasTags = false,
                         .smallestSize = 8});
        text.Fit(box);
        for (const TextLayout::Glyph& glyph : text.Glyphs()) {
            const auto drawn = glyph.face->Draw(glyph.index, glyph.size, 0, 0);
            Paint(picture, drawn, 2 * edge + int(glyph.place.x) + drawn.left,
                  2 * edge + int(glyph.place.y) + drawn.bottom);
        }
    }
    return picture.EncodePng();
}

std::string TintPicture(const std::filesystem::path& file, Color color) {
    Bitmap picture = Bitmap::Decode(ReadFile(file), file.string());
    const Color32 tint = Color32::From(color);
    for (int i = 0; i < picture.Width() * picture.Height(); ++i)
        picture.Pixels()[i] = picture.Pixels()[i] * tint;
    return picture.EncodePng();
}

std::string ToJpeg(std::string_view png) {
    Bitmap picture = Bitmap::Decode(png, "a rendered template");
    jpeg_error_mgr errors{};
    jpeg_compress_struct jpeg{.err = jpeg_std_error(&errors)};
    jpeg_create_compress(&jpeg);
    unsigned char* bytes = nullptr;
    unsigned long size = 0;
    // As `bytes` is null, the library allocates the buffer itself. It belongs to this function,
    // which copies and then frees it.
    jpeg_mem_dest(&jpeg, &bytes, &size);
    jpeg.image_width = JDIMENSION(picture.Width());
    jpeg.image_height = JDIMENSION(picture.Height());
    jpeg.input_components = 4;
    jpeg.in_color_space = JCS_EXT_RGBX;
    // Needs the colour space from above, and overwrites quality and sampling, so those must be set
    // afterwards.
    jpeg_set_defaults(&jpeg);
    jpeg_set_quality(&jpeg, 88, true);
    jpeg.comp_info[0].h_samp_factor = jpeg.comp_info[0].v_samp_factor = 1; // keeps coloured text sharp
    jpeg_start_compress(&jpeg, true);
    // Row 0 of a bitmap is its bottom, but a JPEG starts at the top.
    for (int y = picture.Height() - 1; y >= 0; --y) {
        auto* row = reinterpret_cast<JSAMPLE*>(&picture.At(0, y));
        jpeg_write_scanlines(&jpeg, &row, 1);
    }
    jpeg_finish_compress(&jpeg);
    jpeg_destroy_compress(&jpeg);
    std::string file(reinterpret_cast<const char*>(bytes), size);
    std::free(bytes);
    return file;
}

std::vector<TextLine> BreakIntoLines(std::string_view text, const TextStyle& style, Vector2 box) {
    std::lock_guard lock(fonts);
    TextLayout layout;
    layout.Set(text, style);
    layout.Fit(box);
    std::vector<TextLine> lines;
    // Below, the size is read from the first glyph, so there must be one.
    if (layout.Glyphs().empty())
        return lines;
    for (const TextLayout::Line& line : layout.Lines()) {
        std::string content;
        for (const auto& character : std::span(layout.Characters()).subspan(size_t(line.first), size_t(line.count)))
            AppendCharacter(content, character.code);
        // If the line is blank, the search returns npos, and npos + 1 is 0, so everything is
        // erased.
        content.erase(content.find_last_not_of(" \n") + 1);
        // The layout measures upwards from the bottom: in a box 100 high, a baseline at 80 becomes
        // 20.
        lines.push_back({std::move(content), layout.Glyphs().front().size, box.y - line.baseline});
    }
    return lines;
}

} // namespace Packing
