/*
 * Draws the values as a fan of triangles around a centre vertex. `AnimateAsync` changes `_values`
 * step by step and marks the graphic as changed, and `Fill` builds the mesh from them.
 */
#include "client/ui/controls/RadarChart.h"

#include <numbers>

COMPONENT(Zav::RadarChart)

namespace Zav {

Task<> RadarChart::AnimateAsync(std::vector<float> newValues, float time) {
    _animation.Stop();
    // Starts from the values as they are now, so a replaced animation continues from where it
    // stood.
    _animation = Tween::Progress(time, [this, start = _values, end = std::move(newValues)](float t) {
        for (size_t i = 0; i < std::min(start.size(), end.size()); ++i)
            _values[i] = std::lerp(start[i], end[i], t);
        MarkChanged();
    });
    return _animation.SetEase(Ease::Linear).TieTo(*this).Wait();
}

void RadarChart::Fill(Mesh& mesh) const {
    const Rect uv = Sprite() ? Sprite()->Uv() : Rect{0, 0, 1, 1};
    const Vector2 radius = rect().Size() / 2;
    const Color32 color = Color32::From(Color());
    const auto count = uint32_t(_values.size());
    mesh.vertices.push_back({{}, {uv.x + uv.width / 2, uv.y}, color});
    for (uint32_t i = 0; i < count; ++i) {
        const float angle = float(i) * 2 * std::numbers::pi_v<float> / float(count);
        mesh.vertices.push_back({{std::sin(angle) * radius.x * _values[i], std::cos(angle) * radius.y * _values[i]},
                                 {i % 2 == 0 ? uv.x : uv.x + uv.width, uv.y + uv.height},
                                 color});
        // Vertex 0 is the centre, so corner i is vertex i + 1. The modulo closes the shape: with
        // five values, the last triangle is 0, 5, 1.
        mesh.triangles.insert(mesh.triangles.end(), {0, i + 1, (i + 1) % count + 1});
    }
}

} // namespace Zav
