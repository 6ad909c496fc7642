#include "framework/popup/PopupAnimationBase.h"

#include "engine/core/GameObject.h"
#include "engine/scene/PartMaker.h"

COMPONENT(Zarodor::Popup::PopupAnimationBase)
COMPONENT(Zarodor::Popup::ScalePopupAnimation)
DEFAULT_PART(Zarodor::Popup::PopupAnimationBase, Zarodor::Popup::ScalePopupAnimation)

namespace Zarodor::Popup {

Task<> PopupAnimationBase::PlayPopupMotionAsync(bool isOpen) {
    _isPlaying = _isActive = true;
    if (_canvasGroup)
        _canvasGroup->SetInteractable(false);
    for (Transform* node = &transform(); node; node = node->Parent())
        node->gameObject().SetActive(true);

    std::exception_ptr error;
    try {
        co_await PlayMotionAsync(isOpen);
    } catch (...) { // a popup that failed to move must still be usable
        error = std::current_exception();
    }
    if (_canvasGroup)
        _canvasGroup->SetInteractable(true);
    _isPlaying = false;
    _isActive = isOpen;
    if (error)
        std::rethrow_exception(error);
}

Task<> ScalePopupAnimation::PlayMotionAsync(bool isOpen) {
    const PopupMotion& motion = isOpen ? _showMotion : _hideMotion;
    float start = isOpen ? smallScale : 1, end = isOpen ? 1 : smallScale;
    transform().SetLocalScale({start, start, 0});
    return ScaleTo(transform(), end, motion.Duration).SetEase(motion.TweenEaseType).SetRealTime().Wait();
}

} // namespace Zarodor::Popup
