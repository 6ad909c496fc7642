#include "engine/ui/Label.h"

COMPONENT(engine::Label)

namespace engine {

const TextLayout& Label::Layout() const {
    if (TakeChange())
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
    return {width, layout.PreferredSize(_wraps ? rect().Size().x : width).y};
}

std::string Label::LinkAt(Vector2 localPoint) const {
    const TextLayout::Link* link = Layout().LinkAt(localPoint - rect().Rect().Min());
    return link ? link->name : "";
}

void Label::Paint(const Matrix& toTarget, float alpha) {
    const Vector2 corner = rect().Rect().Min();
    const engine::Color color = Color() * Tint();
    TextPaint paint{.color = color.WithAlpha(color.a * alpha),
                    .outlineWidth = _outlineWidth,
                    .outline = _outlineColor,
                    .shadowOffset = _shadowOffset,
                    .shadow = _shadowColor,
                    .material = Material().get(),
                    .changes = _changes};
    if (_visibleCharacters >= 0)
        paint.visibleCharacters = _visibleCharacters;
    _picture.Draw(Layout(), toTarget * Matrix::FromPlace(corner, {}, {1, 1, 1}), paint);
}

} // namespace engine
