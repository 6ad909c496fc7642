/*
 * Tells the player what unlocks a button and plays the animation that removes the lock. The text
 * and the animation share _isPlaying, which makes taps do nothing until the running one has ended.
 */
#include "client/app/tutorial/TutorialButtonLockLayer.h"

#include "engine/ui/GraphicTweens.h"
#include "framework/extensions/PlaybackExtensions.h"

COMPONENT(Zav::TutorialButtonLockLayer)

namespace Zav {

// Other block types leave the label as it is.
void TutorialButtonLockLayer::SetLockText(const TutorialButtonMaster& row) {
    if (row.BlockType == TutorialButtonBlockType::Rank)
        _lockText->SetText(Format(DefinedGameTextType::UnlockAfterRankUp, row.Value));
    else if (row.BlockType == TutorialButtonBlockType::MissionProgress)
        _lockText->SetText(ToText(DefinedGameTextType::UnlockAfterBeginnerMission));
}

Task<> TutorialButtonLockLayer::PlayUnlockAnimationAsync() {
    _isPlaying = true;
    co_await Zarodor::Extensions::PlayAndWaitFinishedAsync(*_unlockAnimation);
    gameObject().SetActive(false);
    _isPlaying = false;
}

void TutorialButtonLockLayer::OnPointerClick(const PointerEvent&) {
    if (!_isPlaying)
        ShowTextAndFadeOutAsync().Forget();
}

Task<> TutorialButtonLockLayer::ShowTextAndFadeOutAsync() {
    _isPlaying = true;
    co_await FadeTo(*_lockTextCanvasGroup, 1, FadeDurationSecond).SetEase(Ease::OutQuad).Wait();
    // Delay takes seconds, so 1000 becomes 1.0. The divisor is a double because an integer
    // division would cut 500 down to 0.
    co_await Delay(TextShowDurationMillisecond / 1000.0);
    co_await FadeTo(*_lockTextCanvasGroup, 0, FadeDurationSecond).SetEase(Ease::OutQuad).Wait();
    _isPlaying = false;
}

} // namespace Zav
