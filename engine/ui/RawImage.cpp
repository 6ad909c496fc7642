/*
 * Draws one quad over the graphic's rectangle, with the chosen part of the texture tinted in the
 * graphic's colour.
 */
#include "engine/ui/RawImage.h"

COMPONENT(engine::RawImage)

namespace engine {

// A 200 by 100 texture of which half the width is visible prefers 100 by 100.
Vector2 RawImage::PreferredSize() const { return _texture ? _texture->Size() * _uvRect.Size() : Vector2(); }

void RawImage::Fill(Mesh& mesh) const {
    const Color32 color = Color32::From(Color());
    const Rect bounds = rect().Rect();
    const Vector2 low = bounds.Min(), high = bounds.Max(), uvLow = _uvRect.Min(), uvHigh = _uvRect.Max();
    mesh.AddQuad({{low, uvLow, color},
                  {{low.x, high.y}, {uvLow.x, uvHigh.y}, color},
                  {high, uvHigh, color},
                  {{high.x, low.y}, {uvHigh.x, uvLow.y}, color}});
}

} // namespace engine
