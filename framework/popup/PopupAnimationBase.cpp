/*
 * Plays the motions that open and close a popup. PlayPopupMotionAsync does what the motions share,
 * activating the objects and holding off interaction, and awaits the subclass's PlayMotionAsync,
 * which either scales the popup or fades it, with a sheet that slides in on opening.
 */
#include "framework/popup/PopupAnimationBase.h"

#include "engine/core/GameObject.h"
#include "engine/scene/PartMaker.h"

COMPONENT(Zarodor::Popup::PopupAnimationBase)
COMPONENT(Zarodor::Popup::RisePopupAnimation)
COMPONENT(Zarodor::Popup::ScalePopupAnimation)
DEFAULT_PART(Zarodor::Popup::PopupAnimationBase, Zarodor::Popup::ScalePopupAnimation)

namespace Zarodor::Popup {

Task<> PopupAnimationBase::PlayPopupMotionAsync(bool isOpen) {
    _isPlaying = _isActive = true;
    if (_canvasGroup)
        _canvasGroup->SetInteractable(false);
    for (Transform* node = &transform(); node; node = node->Parent())
        node->gameObject().SetActive(true);

    const Disposing end = Disposable([this, isOpen] { // a popup whose animation failed must still be usable
        if (_canvasGroup)
            _canvasGroup->SetInteractable(true);
        _isPlaying = false;
        _isActive = isOpen;
    });
    // Awaited rather than returned, so that the cleanup above runs when the motion is over and not
    // when it has merely started.
    co_await PlayMotionAsync(isOpen);
}

Task<> ScalePopupAnimation::PlayMotionAsync(bool isOpen) {
    const PopupMotion& motion = isOpen ? _showMotion : _hideMotion;
    float start = isOpen ? smallScale : 1, end = isOpen ? 1 : smallScale;
    transform().SetLocalScale({start, start, 0});
    return ScaleTo(transform(), end, motion.Duration).SetEase(motion.TweenEaseType).SetRealTime().Wait();
}

Task<> RisePopupAnimation::PlayMotionAsync(bool isOpen) {
    _canvasGroup->SetBlocksHits(isOpen);
    const float height = _sheet->AnchoredPosition().y;
    const float alpha = _canvasGroup->Alpha(); // 0 for a popup that is discarded before it was shown
    // The values are captured by copy because this function returns before the motion has run.
    // Opening with a height of 0 and a _distance of, say, 100 moves the sheet from -100 to 0.
    // Closing leaves the sheet in place and fades from the present alpha, so 0.8 has become 0.4 at
    // t = 0.5.
    return Tween::Progress(isOpen ? 0.24f : 0.16f,
                           [this, isOpen, height, alpha](float t) {
                               _canvasGroup->SetAlpha(isOpen ? t : alpha * (1 - t));
                               if (isOpen)
                                   _sheet->SetAnchoredPosition(
                                       {_sheet->AnchoredPosition().x, height - _distance * (1 - t)});
                           })
        .SetEase(isOpen ? Ease::OutCubic : Ease::InQuad)
        .SetRealTime()
        .TieTo(*this)
        .Wait();
}

} // namespace Zarodor::Popup
