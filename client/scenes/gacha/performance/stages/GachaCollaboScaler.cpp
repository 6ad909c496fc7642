/*
 * Sizes an image to fit a rectangle and centres that rectangle on the screen, with an offset.
 */
#include "client/scenes/gacha/performance/stages/GachaCollaboScaler.h"

#include "engine/draw/Screen.h"
#include "engine/ui/Canvas.h"

COMPONENT(Zav::GachaCollaboScaler_Image)

namespace Zav {

void GachaCollaboScaler::SetSize(RawImage& image, RectTransform& rect, float posX, float posY, float pixelToUnits) {
    const auto& texture = image.Texture();
    if (!texture || texture->Size().x <= 0 || texture->Size().y <= 0)
        return;
    // The smaller factor wins, so nothing sticks out: an 800x400 texture in a 400x300 rectangle
    // gets 0.5 and becomes 400x200.
    const float scale = std::min(GetSize_Y(rect) / texture->Size().y, GetSize_X(rect) / texture->Size().x);
    const RectTransform& parent = image.gameObject().transform().Parent()->gameObject().rect();
    // A size delta is added to the area spanned by the anchors, so that part is subtracted first.
    const Vector2 stretched = (image.rect().AnchorMax() - image.rect().AnchorMin()) * parent.Size();
    image.rect().SetSizeDelta((texture->Size() * scale - stretched) * pixelToUnits);

    const Vector2 middle = Screen::Size() / 2 + Vector2(posX, posY);
    // Converts the position, because a canvas with a camera does not use screen coordinates.
    if (const auto place = Canvas::ToLocal(middle, rect))
        rect.SetPosition(rect.LocalToWorld().Point(*place));
}

} // namespace Zav
