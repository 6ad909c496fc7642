#include "engine/ui/RectMask.h"

COMPONENT(engine::RectMask)

namespace engine {

Rect RectMask::Area() const {
    Rect rect = static_cast<RectTransform&>(transform()).Rect();
    return {rect.x + _padding.left, rect.y + _padding.bottom,
            std::max(0.f, rect.width - _padding.left - _padding.right),
            std::max(0.f, rect.height - _padding.bottom - _padding.top)};
}

void RectMask::GetShape(Mesh& mesh) const {
    const Rect area = Area();
    const float x[] = {area.x, area.x + _softness.left, area.Max().x - _softness.right, area.Max().x};
    const float y[] = {area.y, area.y + _softness.bottom, area.Max().y - _softness.top, area.Max().y};
    auto isClear = [](int place, float before, float after) {
        return (place == 0 && before > 0) || (place == 3 && after > 0);
    };
    mesh.Clear();
    for (int row = 0; row < 4; ++row)
        for (int column = 0; column < 4; ++column)
            mesh.vertices.push_back(
                {{x[column], y[row]},
                 {},
                 isClear(column, _softness.left, _softness.right) || isClear(row, _softness.bottom, _softness.top)
                     ? Color32::Clear
                     : Color32::White});
    for (uint32_t row = 0; row < 3; ++row)
        for (uint32_t column = 0; column < 3; ++column)
            for (uint32_t corner : {0, 4, 5, 0, 5, 1})
                mesh.triangles.push_back(row * 4 + column + corner);
}

} // namespace engine
