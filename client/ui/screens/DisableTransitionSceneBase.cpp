/*
 * Narrows a standard screen to one exit: setup switches off the menu, home and header buttons and
 * routes the back click into a coroutine that asks first if something has changed, then lets the
 * subclass drop its edits and goes back.
 */
#include "client/ui/screens/DisableTransitionSceneBase.h"

#include "client/app/popups/Popup.h"
#include "client/app/sound/SoundPlayer.h"

COMPONENT(Zav::DisableTransitionSceneBase)

namespace Zav {

Task<> DisableTransitionSceneBase::InitializeAsync() {
    _menuButtonModule->Disable();
    _menuButtonModule->DisableHome();
    _statusHeaderModule->DisableButtons();
    _backButtonModule->OnClickInScene().Subscribe([this] { LeaveAsync().Forget(); }).AddTo(*this);
    return StandardSceneBase::InitializeAsync();
}

Task<> DisableTransitionSceneBase::LeaveAsync() {
    const bool isChanged = IsChanged();
    SoundPlayer::SE().Play(isChanged ? OutgameSE::OK : OutgameSE::Cancel);
    if (isChanged &&
        !co_await Popup::ForDeletion().ShowOkCancelPopupAsync(DefinedGameTextType::ReturnWithoutSavingChangesConfirm))
        co_return;
    // Reached only when nothing has changed or the player has confirmed; cancelling returns above
    // with the edits untouched.
    ForgetChanges();
    BackButtonModule::CheckAndBack();
}

} // namespace Zav
