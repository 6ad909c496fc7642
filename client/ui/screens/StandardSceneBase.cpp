/*
 * Opens a screen by fading it in together with its background, and hands one card to the back
 * button, status header and menu.
 */
#include "client/ui/screens/StandardSceneBase.h"

#include "client/app/sound/SoundPlayer.h"
#include "client/data/player/FavoriteCardHelper.h"

COMPONENT(Zav::StandardSceneBase)

namespace Zav {

Task<> StandardSceneBase::OpenAsync() {
    // Both tasks run at once, and opening completes when the slower one has finished.
    return WhenAll(FadeModuleBase::OpenAsync(),
                   _backgroundModule->ShowAsync(BackgroundMode(), BackgroundTexturePath()));
}

Task<> StandardSceneBase::FinishOpenAsync() {
    SoundPlayer::BGM().Replay();
    return FadeModuleBase::FinishOpenAsync();
}

void StandardSceneBase::RenderNavigationUI() {
    RenderNavigationUI(FavoriteCardHelper::GetUiNavigationCardOrDefault().get());
}

// The overload without arguments ends up here too, so a subclass that overrides this one covers
// both.
void StandardSceneBase::RenderNavigationUI(const Card* card) {
    _backButtonModule->RenderNavigationUI(card);
    _statusHeaderModule->RenderNavigationUI(card);
    _menuButtonModule->RenderNavigationUI(card);
}

} // namespace Zav
