/*
 * Chooses one of two previews and forwards loading and playback to it. `_previewAnimation` decides
 * which one `Current` returns, so it must be set before anything is forwarded.
 */
#include "client/scenes/gacha/performance/stages/preview/PreviewGachaAnimation.h"

#include "client/app/sound/SoundPlayer.h"
#include "client/scenes/gacha/performance/stages/preview/PreviewAnniversaryGachaAnimation.h"
#include "client/scenes/gacha/performance/stages/preview/PreviewNavigationGachaAnimation.h"

COMPONENT(Zav::PreviewGachaAnimation)
COMPONENT(Zav::PreviewGachaAnimationDebugStarter)

namespace Zav {

GachaAnimationPreviewBase& PreviewGachaAnimation::Current() const {
    switch (_previewAnimation) {
    case AnimationType::Anniversary:
        return *_anniversaryAnimation;
    case AnimationType::Navigation:
        return *_navigationAnimation;
    }
    // Reached when the field holds a value outside the enumeration.
    throw Error("there is no preview " + ToText(_previewAnimation));
}

Task<> PreviewGachaAnimation::InitializeAsync() {
    // Both are switched off first, so that only the chosen preview is active whatever the template
    // had enabled.
    _anniversaryAnimation->gameObject().SetActive(false);
    _navigationAnimation->gameObject().SetActive(false);
    Current().gameObject().SetActive(true);
    return Current().InitializeAsync();
}

Task<> PreviewGachaAnimation::InitializeAsync(AnimationType previewAnimation, int cardId) {
    _previewAnimation = previewAnimation;
    // Comes after the type is stored, because `Current` would otherwise give the card to the
    // preview selected before.
    if (cardId != 0)
        Current().SetCard(cardId);
    return InitializeAsync();
}

Task<> PreviewGachaAnimation::FinishOpenAsync() {
    // The music and the first round wait until the base class has finished opening.
    co_await FadeModuleBase::FinishOpenAsync();
    auto& music = SoundPlayer::BGM();
    music.Play(music.CurrentCue().SheetName, 1, 0, 0);
    co_await Current().FinishOpenAsync(); // completes when the screen closes
}

} // namespace Zav
