#pragma once
#include "engine/draw/Renderer.h"
#include "engine/text/TextLayout.h"

namespace engine {

/// How a text is painted. None of it needs a new layout.
struct TextPaint {
    Color color = Color::White;
    /// Of the first characters only, as when a text is being typed.
    int visibleCharacters = std::numeric_limits<int>::max();
    float outlineWidth = 0; ///< in units of the text
    Color outline = Color::Black;
    Vector2 shadowOffset;
    Color shadow = Color::Clear;
    const Material* material = nullptr;

    /// Moves and tints single characters; empty, or one for each.
    struct Change {
        Vector3 offset;
        Color tint = Color::White;
    };
    std::span<const Change> changes;
};

/// A text as it was last drawn. It is drawn with glyphs made for the size that it has on the screen, each on whole
/// pixels, so it is sharp at every scale. While it grows or shrinks it goes on with the glyphs that it has, and gets
/// its own when it comes to rest.
class TextPicture {
  public:
    /// The matrix leads from the layout's box to the renderer's target.
    void Draw(const TextLayout& text, const Matrix& toTarget, const TextPaint& paint);

  private:
    struct Quad {
        Rect place, uv;
        int page, character;
        std::optional<Color32> color; ///< otherwise that of the paint
    };
    /// What the quads were made for.
    struct Source {
        uint32_t textVersion = 0, atlasVersion = 0;
        float scale = 0; ///< pixels a unit
        float outlineWidth = 0;
        bool isOnPixels = false;    ///< the quads are measured in pixels, otherwise in units of the text
        int phaseX = 0, phaseY = 0; ///< quarters of a pixel at which the text begins
        bool operator==(const Source&) const = default;
    };

    void Build(const TextLayout& text);
    void Add(const TextLayout::Glyph& glyph, float outline, std::vector<Quad>& quads) const;
    /// `color` is that of the quads without their own, and of all when `isOne`.
    void DrawQuads(const std::vector<Quad>& quads, const Matrix& quadsToTarget, const Matrix& textToTarget,
                   Vector2 offset, const TextPaint& paint, Color color, bool isOne) const;

    Source _source;
    float _lastScale = 0;
    std::vector<Quad> _glyphs, _outlines;
};

} // namespace engine
