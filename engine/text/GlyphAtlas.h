#pragma once
#include "engine/draw/Texture.h"
#include "engine/text/FontFace.h"

namespace engine {

class TextLayout;

/// A cache of rasterized glyphs in a few textures. When they are full, the least recently used texture is cleared.
class GlyphAtlas {
  public:
    struct Entry {
        int page; ///< -1 for a blank
        Rect uv;
        Rect place; ///< in pixels, from the glyph's origin
    };

    /// Glyphs are positioned at quarter pixels, so that small text is evenly spaced.
    static constexpr int Phases = 4;
    /// Larger text is scaled up from this size, and so needs no new glyphs while it grows.
    static constexpr float LargestSize = 192;

    /// `size` and `outline` are in pixels.
    static Entry Get(const FontFace& face, uint32_t glyph, float size, int phase = 0, float outline = 0);

    /// Rasterizes the glyphs of a text in advance, at a scale of so many pixels per unit.
    static void Prepare(const TextLayout& text, float scale);

    /// Reserves space for new glyphs, so that no frame has to create a page soon.
    static void ReserveSpace();

    /// Call it for every draw: that marks the page as recently used.
    static std::shared_ptr<Texture> Page(int page);

    /// Changes when previously returned entries become invalid.
    static uint32_t Version();
};

} // namespace engine
