/*
 * Finds installed font files by family and weight, shapes text with HarfBuzz and rasterizes single
 * glyphs with FreeType. FontFace::Get turns a request into a table entry and loads the file on
 * first use. Both libraries read the same file data, so the glyph indices that Shape returns are
 * the ones that Draw takes. Shape and Draw are const but change the buffer, face and stroker
 * behind the handles, so two threads must not use one font at once.
 */
#include "engine/text/FontFace.h"

#include "engine/core/Error.h"

#include <filesystem>
#include <ft2build.h>
#include <hb-ot.h>

#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_OUTLINE_H
#include FT_STROKER_H

namespace engine {
namespace {

namespace fs = std::filesystem;

struct Weight {
    int weight;
    const char* name;
};
// The name is the middle of the file name: family "M PLUS 1" at 700 gives "Mplus1-Bold.otf".
constexpr Weight AllWeights[] = {{100, "Thin"},    {200, "ExtraLight"}, {300, "Light"},
                                 {400, "Regular"}, {500, "Medium"},     {600, "SemiBold"},
                                 {700, "Bold"},    {800, "ExtraBold"},  {900, "Black"}};
constexpr Weight OneWeight[] = {{400, "Regular"}};

struct Family {
    const char* name;
    const char* file; // the file name up to the weight
    const char* extension;
    const char* package;
    std::span<const Weight> weights;
};
constexpr Family Families[] = {{"M PLUS 1", "Mplus1-", ".otf", "fonts-mplus", AllWeights},
                               {"VL PGothic", "VL-PGothic-", ".ttf", "fonts-vlgothic", OneWeight}};

// Compares only the file name, at any depth, and the first match wins.
std::string FindFile(const Family& family, const std::string& file) {
    for (fs::path folder : {"/usr/share/fonts", "/usr/local/share/fonts"}) {
        // With an error code, a missing folder gives the end iterator instead of an exception, so
        // the search goes on with the next folder.
        std::error_code none;
        for (fs::recursive_directory_iterator entry(folder, fs::directory_options::skip_permission_denied, none);
             entry != fs::end(entry); entry.increment(none))
            if (entry->path().filename() == file)
                return entry->path();
    }
    throw Error("font " + std::string(family.name) + ": no " + file +
                " among the system's fonts; install the package " + family.package);
}

FT_Library GetLibrary() {
    // One library serves all fonts. If the initialization throws, the variable stays uninitialized
    // and the next call tries again.
    static FT_Library library = [] {
        FT_Library made;
        // FreeType returns 0 for success.
        if (FT_Init_FreeType(&made))
            throw Error("cannot draw text");
        return made;
    }();
    return library;
}

} // namespace

// The buffer is reused by each call of Shape.
struct FontFace::Handles {
    FT_Face face = nullptr;
    FT_Stroker stroker = nullptr;
    hb_font_t* font = nullptr;
    hb_buffer_t* buffer = hb_buffer_create();
};

const FontFace& FontFace::Get(std::string_view name, int weight) {
    // Never destroyed, because texts refer to them.
    static auto& faces = *new std::map<std::pair<const Family*, int>, std::unique_ptr<FontFace>>;
    const Family* family = std::ranges::find(Families, name, &Family::name);
    if (family == std::end(Families))
        throw Error("no font has the name " + std::string(name));
    // On a tie the first of the table wins, so 650 gives SemiBold. A family with one weight
    // answers each request with it.
    auto distance = [&](const Weight& w) { return std::abs(w.weight - weight); };
    const Weight& nearest = *std::ranges::min_element(family->weights, {}, distance);
    // The key holds the weight found, not the one asked for, so 690 and 700 share one font.
    auto& face = faces[{family, nearest.weight}];
    if (!face) {
        std::string path = FindFile(*family, std::string(family->file) + nearest.name + family->extension);
        // The subscript above has already added the empty slot, so the size counts it too: in an
        // empty map the first font gets 1.
        face.reset(new FontFace(int(faces.size()), path));
    }
    return *face;
}

FontFace::FontFace(int id, const std::string& path) : _id(id), _handles(std::make_unique<Handles>()) {
    // FreeType does not copy the data of a memory face, so the blob must live as long as the face
    // does. That is why it is not released here.
    hb_blob_t* blob = hb_blob_create_from_file_or_fail(path.c_str());
    unsigned size = 0;
    const char* data = blob ? hb_blob_get_data(blob, &size) : nullptr;
    if (!data ||
        FT_New_Memory_Face(GetLibrary(), reinterpret_cast<const FT_Byte*>(data), FT_Long(size), 0, &_handles->face))
        throw Error("font " + path + " cannot be read");
    FT_Stroker_New(GetLibrary(), &_handles->stroker);
    hb_face_t* face = hb_face_create(blob, 0);
    _handles->font = hb_font_create(face);
    // Drops only the local reference; the HarfBuzz font holds its own.
    hb_face_destroy(face);

    hb_font_extents_t extents;
    hb_font_get_h_extents(_handles->font, &extents);
    // The HarfBuzz font keeps its default scale, in which positions are font units. An ascender of
    // 880 at 1000 units per em becomes 0.88.
    _ascent = float(extents.ascender) / float(_handles->face->units_per_EM);
    // The descender is negative below the baseline, hence the sign.
    _descent = -float(extents.descender) / float(_handles->face->units_per_EM);
}

// Index 0 stands for a missing glyph and so converts to false.
bool FontFace::Has(char32_t character) const { return FT_Get_Char_Index(_handles->face, character); }

// Appends to `glyphs` without clearing it, so a caller can collect several runs in one list.
void FontFace::Shape(std::u32string_view text, int first, std::vector<Glyph>& glyphs) const {
    hb_buffer_t* buffer = _handles->buffer;
    // This also resets direction and script, so both are set again for each run.
    hb_buffer_clear_contents(buffer);
    hb_buffer_add_utf32(buffer, reinterpret_cast<const uint32_t*>(text.data()), int(text.size()), 0, int(text.size()));
    hb_buffer_set_direction(buffer, HB_DIRECTION_LTR);
    // Fills in only what is unset, such as the script, and keeps the direction from above.
    hb_buffer_guess_segment_properties(buffer);
    hb_shape(_handles->font, buffer, nullptr, 0);
    unsigned count;
    const hb_glyph_info_t* info = hb_buffer_get_glyph_infos(buffer, &count);
    const hb_glyph_position_t* place = hb_buffer_get_glyph_positions(buffer, &count);
    float unit = 1.f / float(_handles->face->units_per_EM);
    // The cluster is an index into this run: cluster 2 in a run with `first` 10 is character 12. A
    // ligature carries the index of its first character.
    for (unsigned i = 0; i < count; ++i)
        glyphs.push_back({info[i].codepoint, first + int(info[i].cluster), float(place[i].x_advance) * unit,
                          Vector2(float(place[i].x_offset), float(place[i].y_offset)) * unit});
}

// On a failure to load or render, the image stays empty, just as for a space.
FontFace::GlyphImage FontFace::Draw(uint32_t index, float size, float shift, float outline) const {
    FT_Face face = _handles->face;
    // FreeType counts in 64ths of a pixel, so a shift of 0.25 becomes 16.
    auto fixed = [](float pixels) { return FT_F26Dot6(std::lround(pixels * 64)); };
    GlyphImage image{};
    FT_Glyph glyph = nullptr;
    // At 72 dpi a point is a pixel, so the size is in pixels. Embedded bitmaps are refused because
    // the stroker needs an outline.
    if (FT_Set_Char_Size(face, 0, fixed(size), 72, 72) ||
        FT_Load_Glyph(face, index, FT_LOAD_TARGET_LIGHT | FT_LOAD_NO_BITMAP) || FT_Get_Glyph(face->glyph, &glyph))
        return image;
    if (outline > 0) {
        FT_Stroker_Set(_handles->stroker, fixed(outline), FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
        // Takes only the outer border, which gives a filled shape grown by the outline, not a
        // ring. The old glyph is freed and replaced.
        FT_Glyph_StrokeBorder(&glyph, _handles->stroker, false, true);
    }
    FT_Vector origin{fixed(shift), 0};
    // On success this frees the outline and puts the bitmap in `glyph`; on failure `glyph` is
    // still the outline. Either way, one FT_Done_Glyph below is right.
    if (!FT_Glyph_To_Bitmap(&glyph, FT_RENDER_MODE_NORMAL, &origin, true)) {
        auto drawn = reinterpret_cast<FT_BitmapGlyph>(glyph);
        const FT_Bitmap& gray = drawn->bitmap;
        // `top` is the height of the upper edge above the baseline: with a top of 12 and 15 rows,
        // the bottom is -3.
        image = {int(gray.width), int(gray.rows), {}, drawn->left, drawn->top - int(gray.rows)};
        image.coverage.reserve(size_t(image.width) * size_t(image.height));
        // FreeType stores the top row first, so the rows are copied in reverse. The pitch can
        // exceed the width, so each row is copied separately.
        for (int row = image.height - 1; row >= 0; --row) {
            const uint8_t* pixels = gray.buffer + row * gray.pitch;
            image.coverage.insert(image.coverage.end(), pixels, pixels + image.width);
        }
    }
    FT_Done_Glyph(glyph);
    return image;
}

} // namespace engine
