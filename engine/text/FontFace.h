#pragma once
#include "engine/core/Math.h"

#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// One font file. Metrics are fractions of the font size, measured up from the baseline.
class FontFace {
  public:
    /// The installed font of a family with the closest weight (100 to 900). Throws an error that names the package to
    /// install. Fonts stay loaded.
    static const FontFace& Get(std::string_view family, int weight);

    FontFace(const FontFace&) = delete;
    FontFace& operator=(const FontFace&) = delete;

    /// A sequence number, in order of first use.
    int Id() const { return _id; }
    float Ascent() const { return _ascent; }
    float Descent() const { return _descent; } ///< positive

    bool Has(char32_t character) const;

    struct Glyph {
        uint32_t index;
        int character; ///< the index of its first character in the text
        float advance;
        Vector2 offset;
    };
    /// Shapes a left-to-right run in one script; `first` is the index of its first character.
    void Shape(std::u32string_view text, int first, std::vector<Glyph>& glyphs) const;

    struct GlyphImage {
        int width, height;
        std::vector<uint8_t> coverage; ///< of each pixel, in rows from bottom to top; empty for a blank
        int left, bottom;              ///< from the glyph's origin on the baseline
    };
    /// Rasterizes a glyph. `size`, the subpixel offset `shift` and the `outline` thickness are in pixels.
    GlyphImage Draw(uint32_t glyph, float size, float shift, float outline) const;

  private:
    FontFace(int id, const std::string& path);

    int _id;
    float _ascent, _descent;
    struct Handles;
    std::unique_ptr<Handles> _handles;
};

} // namespace engine
