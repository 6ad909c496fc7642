#pragma once
#include "client/Namespace.h"
#include "engine/ui/RawImage.h"

namespace Zav {

struct GachaCollaboScaler {
    /// Fits the image's texture into the rectangle, keeping its aspect ratio, and moves the rectangle to the centre of
    /// the screen plus an offset in pixels.
    static void SetSize(RawImage& image, RectTransform& rect, float posX, float posY, float pixelToUnits);

    static float GetSize_X(const RectTransform& rect) { return rect.SizeDelta().x; }
    static float GetSize_Y(const RectTransform& rect) { return rect.SizeDelta().y; }
};

/// Calls `SetSize` for its image once, before the first frame.
class GachaCollaboScaler_Image : public Component {
  public:
    Ptr<RawImage> rawImage;
    Ptr<RectTransform> Rect;
    float PosX = 0, PosY = 0; ///< pixels
    float PixelToUnits = 1;

    void Start() override { GachaCollaboScaler::SetSize(*rawImage, *Rect, PosX, PosY, PixelToUnits); }

    FIELDS(rawImage, Rect, PosX, PosY, PixelToUnits)
};

} // namespace Zav
