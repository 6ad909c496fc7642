#pragma once
#include "engine/draw/Bitmap.h"

#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// One font file. Measures are shares of the type size, from the baseline up.
class FontFace {
  public:
    /// The installed font of a family with the weight closest to the wanted one (100 to 900). Raises an error that says
    /// what to install. Fonts stay loaded.
    static const FontFace& Get(std::string_view family, int weight);

    FontFace(const FontFace&) = delete;
    FontFace& operator=(const FontFace&) = delete;

    /// Counts the faces in the order in which they were asked for.
    int Id() const { return _id; }
    float Ascent() const { return _ascent; }
    float Descent() const { return _descent; } ///< positive

    bool Has(char32_t character) const;

    struct Glyph {
        uint32_t index;
        int character; ///< the first that it shows, counted from the beginning of the text
        float advance;
        Vector2 offset;
    };
    /// Chooses and places the glyphs of a text in one script, from left to right; `first` is the number of its first
    /// character.
    void Shape(std::u32string_view text, int first, std::vector<Glyph>& glyphs) const;

    struct Picture {
        Bitmap pixels;    ///< white; empty for a blank
        int left, bottom; ///< from the glyph's origin on the baseline
    };
    /// `size` is in pixels, and so is `shift`, a part of a pixel to the right, and `outline`, by which the glyph is
    /// grown.
    Picture Draw(uint32_t glyph, float size, float shift, float outline) const;

  private:
    struct Library;
    FontFace(int id, const std::string& path);

    int _id;
    float _ascent, _descent;
    struct Handles;
    std::unique_ptr<Handles> _handles;
};

} // namespace engine
