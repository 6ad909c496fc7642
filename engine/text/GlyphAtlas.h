#pragma once
#include "engine/draw/Texture.h"
#include "engine/text/FontFace.h"

namespace engine {

/// Pictures of glyphs at the sizes in which they are drawn, kept together in a few textures. When these are full, the
/// one that was not used for longest starts afresh.
class GlyphAtlas {
  public:
    struct Entry {
        int page; ///< -1 for a blank
        Rect uv;
        Rect place; ///< in pixels, from the glyph's origin
    };

    /// Glyphs begin at quarters of a pixel, so that small type is evenly spaced.
    static constexpr int Phases = 4;
    /// Larger type is drawn from this size.
    static constexpr float LargestSize = 400;

    /// `size` and `outline` are in pixels.
    static Entry Get(const FontFace& face, uint32_t glyph, float size, int phase = 0, float outline = 0);

    /// To be asked for whenever it is drawn with: that counts as use.
    static const std::shared_ptr<Texture>& Page(int page);

    /// Changes when entries that were given out have become wrong.
    static uint32_t Version();
};

} // namespace engine
