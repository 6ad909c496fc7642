/*
 * Fills its rectangle with a blurred copy of what the target holds at the moment of painting, so
 * everything behind must be painted before it. Paint captures the copy once, or each time when
 * live, and Hides tells when the copy covers an area so fully that nothing behind would show.
 */
#include "engine/ui/BackdropBlur.h"

#include "engine/draw/Renderer.h"

COMPONENT(engine::BackdropBlur)

namespace engine {

bool BackdropBlur::Hides(const Rect& area, const Matrix& toTarget) const {
    constexpr float Tolerance = 0.5f; // in pixels
    const Vector3 low = toTarget.Point(rect().Rect().Min()), high = toTarget.Point(rect().Rect().Max());
    // A live one hides nothing, because it needs a fresh image behind it each time.
    return _picture && !_isLive && Alpha() >= 1 && !Material() && toTarget.m[0][1] == 0 && toTarget.m[1][0] == 0 &&
           low.x <= area.x + Tolerance && low.y <= area.y + Tolerance && high.x >= area.Max().x - Tolerance &&
           high.y >= area.Max().y - Tolerance;
}

void BackdropBlur::Paint(const Matrix& toTarget, float alpha) {
    const auto& behind = Renderer::Target();
    if (!_picture || _isLive) {
        // Turns the radius from units into target pixels: 8 at scale 1.5 blurs by 12.
        const float scale = toTarget.Direction({1, 0, 0}).Length();
        auto blurred = Renderer::Blur(behind, _radius * scale);
        if (!_picture || _picture->Size() != blurred->Size())
            _picture = std::make_shared<RenderTexture>(blurred->Width(), blurred->Height(), "backdrop");
        Renderer::Blit(blurred, _picture);
    }
    // Each corner samples the position behind it.
    const Rect area = rect().Rect();
    const Vector2 size = behind->Size();
    const Color32 color = Color32::From(Color().WithAlpha(Alpha() * alpha));
    Vertex* corner = Renderer::AddQuads(1, _picture, Material().get());
    for (Vector2 position : {area.Min(), {area.x, area.Max().y}, area.Max(), {area.Max().x, area.y}}) {
        // A corner at pixel 480 of a target 1920 wide samples at 0.25.
        const Vector3 pixel = toTarget.Point(position);
        *corner++ = {pixel, {pixel.x / pixel.z / size.x, pixel.y / pixel.z / size.y}, color};
    }
}

} // namespace engine
