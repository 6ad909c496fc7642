#include "client/app/screens/Shutter.h"

#include <numbers>

COMPONENT(Zav::Shutter)

namespace Zav {

void Shutter::Fill(Mesh& mesh) const {
    constexpr float Softness = 2; // of the edge, for anti-aliasing
    const Vector2 low = rect().Rect().Min(), high = rect().Rect().Max();
    const float lean = (high.y - low.y) * std::tan(Slant * std::numbers::pi_v<float> / 180);
    // `left` and `right` are positions at the lower edge; the strip's sides are slanted.
    auto addStrip = [&](float left, float right, float rightAlpha) {
        const Color32 first = Color32::From(Color()), last = Color32::From(Color().WithAlpha(rightAlpha));
        mesh.AddQuad({{{left, low.y}, {}, first},
                      {{left - lean, high.y}, {}, first},
                      {{right - lean, high.y}, {}, last},
                      {{right, low.y}, {}, last}});
    };
    const float start = low.x - Softness, edge = std::lerp(start, high.x + lean, _factor);
    addStrip(start, edge, Alpha());
    addStrip(edge, edge + Softness, 0);
}

} // namespace Zav
