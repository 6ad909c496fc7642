/*
 * Changes the skin of a model that is shown on a canvas.
 */
#include "framework/skeletal/UISpineController.h"

COMPONENT(Zarodor::Spine::UISpineController)

namespace Zarodor::Spine {

void UISpineController::SetSkin(std::string_view skinName) {
    GetSkeleton().SetSkin(skinName);
    // Follows the skin change, so that the slots are reset with the new skin in place.
    GetSkeleton().ResetSlots();
    _skeletonGraphic->MarkChanged();
}

} // namespace Zarodor::Spine
