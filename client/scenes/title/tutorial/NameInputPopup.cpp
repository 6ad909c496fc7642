/*
 * Suggests the current nickname, submits the typed one on each confirmation, and closes once it is
 * accepted.
 */
#include "client/scenes/title/tutorial/NameInputPopup.h"

#include "client/app/sound/SoundExtensions.h"
#include "client/data/tutorial/TutorialManager.h"
#include "client/ui/profile/ProfileHelper.h"

COMPONENT(Zav::NameInputPopup)

namespace Zav {

Task<> NameInputPopup::ShowAsync() {
    SetTitle("What should we call you?");
    SetOutSideInteractable(false);
    _inputField->SetSuggestion(Player::Data()->Profile->Nickname);
    auto confirm = co_await AddBottomButtonAsync(true);
    confirm->SetText(ToText(DefinedGameTextType::Confirm));
    AddSE(confirm->Button().OnClick()).Subscribe([this] { DecideAsync().Forget(); });
    co_await ZavPopupContentBase::ShowAsync();
    co_await WaitHideAsync();
}

Task<> NameInputPopup::DecideAsync() {
    const bool isAccepted = co_await ProfileHelper::EditNicknameAsync(_inputField->Text());
    // The phase is advanced before the check for a destroyed popup, so an accepted name counts
    // even if the popup is gone by then.
    if (isAccepted)
        TutorialManager::UpdatePhase(TutorialManager::IsTutorialV2() ? TutorialPhase::FinishNameInputVersion2
                                                                     : TutorialPhase::FinishNameInput);
    if (!IsAlive())
        co_return;
    // A refused name leaves the popup open and returns the focus to the field for another try.
    if (isAccepted)
        HideAsync().Forget();
    else
        _inputField->ActivateInputField();
}

} // namespace Zav
