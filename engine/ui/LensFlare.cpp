/*
 * The controller looks up its images once, then in each LateUpdate places them along the line from
 * the light to the centre and passes on the common scale and intensity. An image applies these two
 * only while it builds its mesh, so its own colour and size stay as they were set.
 */
#include "engine/ui/LensFlare.h"

#include "engine/core/Hue.h"

COMPONENT(engine::LensFlareImage)
COMPONENT(engine::LensFlareController)

namespace engine {

void LensFlareImage::Fill(Mesh& mesh) const {
    Image::Fill(mesh);
    const Vector2 center = rect().Rect().Center();
    const float light = Alpha() * std::max(_intensity, 0.f);
    // Alpha goes into the brightness because the image is added to what is behind it. For example,
    // the colour (1, 0.5, 0) at light 2 becomes (2, 1, 0), and the limit below turns that into (1,
    // 0.75, 0.5).
    engine::Color color{Color().r * light, Color().g * light, Color().b * light, 1};
    // Overexposed colours turn white instead of changing their hue.
    if (const float brightest = std::max({color.r, color.g, color.b}); brightest > 1)
        for (float* channel : {&color.r, &color.g, &color.b})
            *channel = Lerp(1.f, *channel / brightest, 1 / brightest);
    for (Vertex& vertex : mesh.vertices) {
        vertex.position = center + (vertex.position.XY() - center) * _scale;
        vertex.color = Color32::From(color, 1);
    }
}

void LensFlareController::Initialize() {
    if (_images.empty())
        _images = GetComponentsInChildren<LensFlareImage>(true);
}

void LensFlareController::SetColorHue(float hue) {
    Initialize();
    for (const auto& image : _images)
        if (image)
            image->SetColor(WithHue(image->Color(), hue));
}

void LensFlareController::SetColor(Color color) {
    Initialize();
    for (const auto& image : _images)
        if (image)
            image->SetColor(color.WithAlpha(image->Alpha()));
}

void LensFlareController::LateUpdate() {
    const Vector3 light = _position ? _position->Position() : transform().Position();
    const Vector3 center = _center ? _center->Position() : light;
    for (const auto& image : _images) {
        if (!image)
            continue;
        image->SetLight(_scale, _intensity);
        // With the light at x = 0 and the centre at x = 10, an offset of 1.5 gives x = 15, on the
        // far side of the centre.
        const Vector3 place = light + (center - light) * image->Offset();
        if (image->transform().Position() != place)
            image->transform().SetPosition(place);
    }
}

} // namespace engine
