/*
 * Lays out and paints text. The layout is computed on demand, so sizes and links are right before
 * any paint. The inherited mesh stays empty unless a mesh effect or a caller needs quads per
 * character; painting then passes them to the text renderer, and otherwise passes only a colour.
 */
#include "engine/ui/Label.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/GraphicEffects.h"

COMPONENT(engine::Label)

namespace engine {

void Label::SetText(const std::string& value) {
    // `SetContent` takes its argument by value, so it would copy the text even if nothing changed.
    if (_text == value)
        return;
    _text = value;
    MarkContentChanged();
}

const TextLayout& Label::Layout() const {
    // Passes on the text and style only after a change, but fits on every call, since the
    // rectangle can be resized without marking the label.
    if (std::exchange(_laidOutChange, Changes()) != Changes())
        _layout.Set(_text, {.family = _type.family,
                            .weight = _type.weight,
                            .size = _type.size,
                            .lineHeight = _type.lineHeight,
                            .horizontal = _horizontal,
                            .vertical = _vertical,
                            .wraps = _wraps,
                            .hasTags = _hasTags,
                            .endsWithDots = _endsWithDots,
                            .smallestSize = _smallestSize});
    _layout.Fit(rect().Size());
    return _layout;
}

Vector2 Label::PreferredSize() const {
    const TextLayout& layout = Layout();
    const float width = layout.PreferredSize().x;
    // Without wrapping, the height is measured at the text's own width, so that the rectangle
    // cannot add lines.
    return {width, layout.PreferredSize(_wraps ? rect().Size().x : width).y};
}

std::string Label::LinkAt(Vector2 localPoint) const {
    const TextLayout::Link* link = Layout().LinkAt(localPoint - rect().Rect().Min());
    return link ? link->name : "";
}

std::span<Vertex> Label::CharacterCorners() {
    // The mesh made so far may have no quads, so the first call forces a rebuild. Any later
    // rebuild, even for a new colour, discards the caller's modifications.
    if (!std::exchange(_usesCorners, true))
        MarkChanged();
    Make();
    return MadeMesh().vertices;
}

void Label::Fill(Mesh& mesh) const {
    if (!_usesCorners && !GetComponent<MeshEffect>())
        return;
    const TextLayout& layout = Layout();
    const Vector2 corner = rect().Rect().Min();
    for (int i = 0; i < layout.CharacterCount(); ++i) {
        const Rect bounds = layout.BoundsOf(i);
        const Vector2 low = corner + bounds.Min(), high = corner + bounds.Max();
        const Color32 color = Color32::From(layout.ColorOf(i, Color()));
        mesh.AddQuad({{low, {}, color}, {{low.x, high.y}, {}, color}, {high, {}, color}, {{high.x, low.y}, {}, color}});
    }
}

void Label::Prepare() {
    const Ptr<Canvas> canvas = GetCanvas();
    if (!canvas)
        return;
    // Paints into a tiny temporary target, so that the glyphs are made without showing anything.
    const Renderer::TargetScope unseen(RenderTexture::Temporary(1, 1));
    Paint(canvas->WorldToTarget() * transform().LocalToWorld(), 1);
}

void Label::Paint(const Matrix& toTarget, float alpha) {
    Make();
    const Vector2 corner = rect().Rect().Min();
    const engine::Color color = Color() * Tint();
    TextPaint paint{.color = color.WithAlpha(color.a * alpha),
                    .outlineWidth = _outlineWidth,
                    .outline = _outlineColor,
                    .shadowOffset = _shadowOffset,
                    .shadow = _shadowColor,
                    .material = MadeMaterial()};
    if (_visibleCharacters >= 0)
        paint.visibleCharacters = _visibleCharacters;
    if (!MadeMesh().vertices.empty()) {
        // The quads already contain the label's colour, so only the tint is passed; otherwise the
        // colour would apply twice.
        paint.color = Tint().WithAlpha(Tint().a * alpha);
        paint.characters = MadeMesh().vertices;
        paint.charactersOrigin = corner;
    }
    // The layout starts at the rectangle's lower left corner, while `toTarget` expects positions
    // relative to the pivot.
    _picture.Draw(Layout(), toTarget * Matrix::FromTransform(corner, {}, {1, 1, 1}), paint);
}

} // namespace engine
