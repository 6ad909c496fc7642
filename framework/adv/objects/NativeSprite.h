#pragma once
#include "engine/ui/Image.h"
#include "framework/Namespace.h"

#include <memory>

namespace Zarodor::ADV {

/// Shows a sprite at its own size. Without one the image is hidden, as it would draw a plain rectangle.
inline void ShowNativeSprite(Image& image, std::shared_ptr<Sprite> sprite) {
    image.SetEnabled(sprite != nullptr);
    image.SetSprite(std::move(sprite));
    image.SetNativeSize();
}

} // namespace Zarodor::ADV
