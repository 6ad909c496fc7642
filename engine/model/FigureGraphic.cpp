/*
 * Moves the figure once per frame and paints it on a canvas. An opaque figure is drawn straight to
 * the target. A fading one is first drawn opaque into a temporary texture as large as the covered
 * pixels, and that texture is then drawn with the alpha.
 */
#include "engine/model/FigureGraphic.h"

#include "engine/draw/Renderer.h"

COMPONENT(engine::FigureGraphic)

namespace engine {

void FigureGraphic::LateUpdate() {
    Move();
    MarkChanged();
}

std::shared_ptr<Texture> FigureGraphic::MainTexture() const { return Material() ? Material()->MainTexture() : nullptr; }

void FigureGraphic::Paint(const Matrix& toTarget, float alpha) {
    alpha *= Color().a;
    if (alpha >= 1)
        return Graphic::Paint(toTarget, 1);
    const Rect place = CoveredPixels(toTarget);
    if (alpha <= 0 || place.width <= 0 || place.height <= 0)
        return;
    const auto whole = RenderTexture::Temporary(int(place.width), int(place.height));
    {
        const Renderer::TargetScope into(whole);
        Renderer::Clear(engine::Color::Clear);
        // The division by z comes later, so the shift sits in the z column: (x - place.x * z) / z
        // gives x / z - place.x.
        const Matrix toWhole{{{1, 0, -place.x, 0}, {0, 1, -place.y, 0}, {0, 0, 1, 0}}};
        Graphic::Paint(toWhole * toTarget, 1);
    }
    Renderer::Draw(place, {0, 0, 1, 1}, Renderer::Flat(), whole, nullptr,
                   Color32::From(engine::Color::White.WithAlpha(alpha)));
}

Rect FigureGraphic::CoveredPixels(const Matrix& toTarget) {
    constexpr float Step = 64;
    const Vector2 target = Renderer::Target()->Size();
    // For an empty mesh these inverted bounds remain and give a size that is not above 0, which
    // Paint skips.
    Vector2 low = target, high;
    Make();
    for (const Vertex& vertex : MadeMesh().vertices) {
        const Vector3 place = toTarget.Point(vertex.position);
        if (place.z <= 0) // a part is behind the viewer
            return {0, 0, target.x, target.y};
        const Vector2 pixel = place.XY() / place.z;
        low = {std::min(low.x, pixel.x), std::min(low.y, pixel.y)};
        high = {std::max(high.x, pixel.x), std::max(high.y, pixel.y)};
    }
    low = {std::floor(std::max(low.x, 0.f)), std::floor(std::max(low.y, 0.f))};
    high = {std::min(high.x, target.x), std::min(high.y, target.y)};
    // A span from 10 to 150 is 140 / 64 = 2.19 steps, rounded up to 3, or 192 pixels.
    const Vector2 steps = (high - low) / Step;
    return {low.x, low.y, std::ceil(steps.x) * Step, std::ceil(steps.y) * Step};
}

} // namespace engine
