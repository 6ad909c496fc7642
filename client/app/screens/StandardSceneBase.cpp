/*
 * Fades the screen in while its background is shown, and finishes when both are done.
 */
#include "client/app/screens/StandardSceneBase.h"

COMPONENT(Zav::StandardSceneBase)

namespace Zav {

Task<> StandardSceneBase::OpenAsync() {
    return WhenAll(FadeModuleBase::OpenAsync(),
                   _backgroundModule->ShowAsync(BackgroundMode(), BackgroundTexturePath()));
}

} // namespace Zav
