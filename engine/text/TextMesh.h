#pragma once
#include "engine/draw/Renderer.h"
#include "engine/text/TextLayout.h"

namespace engine {

/// Paint parameters of a text; changing them needs no new layout.
struct TextPaint {
    Color color = Color::White;
    /// Limits drawing to the first characters, for a typewriter effect.
    int visibleCharacters = std::numeric_limits<int>::max();
    float outlineWidth = 0; ///< in units of the text
    Color outline = Color::Black;
    Vector2 shadowOffset;
    Color shadow = Color::Clear;
    const Material* material = nullptr;

    /// Four vertices per character, in the order of `Mesh::AddQuad`. They override the glyphs' positions and colours,
    /// and `color` only fades them. Empty for the normal layout.
    std::span<const Vertex> characters;
    Vector2 charactersOrigin; ///< the origin of the text's box in the coordinates of those vertices
};

/// The cached quads of a text. Glyphs are rasterized for the on-screen size and snapped to pixels, so text is sharp at
/// any scale. While the scale is animating the existing glyphs are reused; new ones are made once it settles.
class TextMesh {
  public:
    /// The matrix transforms the layout's box to the render target.
    void Draw(const TextLayout& text, const Matrix& toTarget, const TextPaint& paint);

  private:
    struct Quad {
        Rect place, uv;
        int page, character;
        std::optional<Color32> color; ///< empty for the paint's colour
    };
    /// The inputs that the quads were built for.
    struct Source {
        uint32_t textVersion = 0, atlasVersion = 0;
        float scale = 0; ///< pixels per unit
        float outlineWidth = 0;
        bool isOnPixels = false;    ///< the quads are measured in pixels, otherwise in units of the text
        int phaseX = 0, phaseY = 0; ///< quarters of a pixel at which the text begins
        bool operator==(const Source&) const = default;
    };

    void Build(const TextLayout& text);
    void Add(const TextLayout::Glyph& glyph, float outline, std::vector<Quad>& quads) const;
    /// `color` applies to the quads without a colour of their own, and to all if `isOne`.
    void DrawQuads(const TextLayout& text, const std::vector<Quad>& quads, const Matrix& quadsToTarget,
                   const Matrix& textToTarget, Vector2 offset, const TextPaint& paint, Color color, bool isOne) const;

    Source _source;
    float _lastScale = 0;
    std::vector<Quad> _glyphs, _outlines;
};

} // namespace engine
