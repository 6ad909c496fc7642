/*
 * Opens an event's screen with its background and sets its music; both steps read `_master`, so an
 * initializer must have set it before.
 */
#include "client/scenes/events/EventSceneBase.h"

#include "client/app/EventRenewal.h"
#include "client/scenes/events/EventPieces.h"

COMPONENT(Zav::EventSceneBase)

namespace Zav {

Task<> EventSceneBase::OpenAsync() {
    RenewWithEvent(*this, _master);
    return WhenAll(_backgroundModule->ShowAsync(BackgroundMode(), BackgroundTexturePath()),
                   FadeModuleBase::OpenAsync());
}

Task<> EventSceneBase::FinishOpenAsync() {
    // Set before the base finishes the opening, so that the event's music is in place by then.
    _overrideBGMFilePath = GetMusicPath(_master->BGMPath);
    return FadeModuleBase::FinishOpenAsync();
}

} // namespace Zav
