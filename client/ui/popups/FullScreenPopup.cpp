/*
 * Carries a popup's frame through its one life: content goes in, the frame fades in, and the first
 * hide fades it out, tells the listeners and destroys the object. The content must be set before
 * it is shown, because it forwards its own show and hide calls to this frame. Both fades use the
 * same tween, so hiding can interrupt the fade-in.
 */
#include "client/ui/popups/FullScreenPopup.h"

#include "client/app/AndroidBackKey.h"
#include "client/app/extensions/CanvasScalerExtensions.h"
#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/ui/popups/FullScreenPopupContentBase.h"
#include "framework/extensions/TransformExtensions.h"
#include "framework/input/InputBlockController.h"
#include "framework/popup/Popup.h"

COMPONENT(Zav::FullScreenPopup)

namespace Zav {

using Zarodor::Popup::PopupObserver;

void FullScreenPopup::Awake() {
    AddSE(OnClose(), OutgameSE::Cancel).Subscribe([this] { HideAsync().Forget(); });
}

void FullScreenPopup::SetTitleActive(bool active) { SetActiveFromParent(*_title, active); }

void FullScreenPopup::SetContent(FullScreenPopupContentBase& content, bool ignoreSafe) {
    content.transform().SetParent(ignoreSafe ? &transform() : _contentContainer.Get(), Keep::Local);
    content.Initialize(*this);
}

void FullScreenPopup::RenderNavigationUI(const Card* card) { _navigationUIConfigData.SetSpriteAsync(card).Forget(); }

Task<> FullScreenPopup::ShowAsync(bool withCloseButton, std::optional<float> lineShrinkLength) {
    SwapScreenResolution(*_canvasScaler);
    _closeButton->gameObject().SetActive(withCloseButton);
    // An explicit length wins over the button's default, even when it is 0.
    const float shrink = lineShrinkLength.value_or(withCloseButton ? ShrinkWithCloseButton : 0);
    Zarodor::Extensions::AddSizeDeltaX(*_line, -shrink);
    // Shrinking moves both edges towards the pivot, so this shift puts the left edge back. With a
    // shrink of 105 and a pivot of 0.5 the left edge would move right by 52.5; moving the line
    // left by 52.5 leaves the whole 105 at the right. Both changes are relative, so a second show
    // would shorten the line again.
    Zarodor::Extensions::AddAnchoredPositionX(*_line, -shrink * _line->Pivot().x);
    AndroidBackKey::RegisterPopup(*this);
    PopupObserver::Instance().ShowPopupObserver().Publish(this);
    _canvasGroup->SetBlocksHits(true);
    FadeTo(1);
    return Done();
}

Task<> FullScreenPopup::HideAsync() {
    // Only the first call gets past this line; later ones wait until the object is gone and
    // publish nothing.
    if (std::exchange(_isHiding, true))
        co_return co_await Until([self = Ptr<Component>(this)] { return !self; });
    // Even if a listener fails, because the invisible frame would block the screen.
    const Disposing destruction = Disposable([self = Ptr<Component>(this)] {
        if (self)
            self->gameObject().Destroy();
    });
    {
        // The block ends with this inner scope, so input is free again when the `OnHide` listeners
        // run. The destruction belongs to the outer scope and comes after them.
        const auto block = Zarodor::Input::InputBlockController::BlockForPopup();
        co_await FadeTo(0).Wait();
        // The popup may have been destroyed during the fade, and then its members must not be
        // touched.
        if (!IsAlive())
            co_return;
        PopupObserver::Instance().HidePopupObserver().Publish(this);
    }
    _onHide.Publish();
}

bool FullScreenPopup::PressBackKey() { return AndroidBackKey::TryClick(*_closeButton); }

Tween FullScreenPopup::FadeTo(float alpha) {
    constexpr float Seconds = 0.3f;
    // Two running fades would both write the alpha. The new one starts from the current value:
    // hiding at 0.4 goes from 0.4 to 0, without a jump to 1.
    _fade.Stop();
    return _fade = Tween::Between<float>(_canvasGroup->Alpha(), alpha, Seconds,
                                         [this](float value) { _canvasGroup->SetAlpha(value); })
                       .SetRealTime()
                       .TieTo(*this);
}

} // namespace Zav
