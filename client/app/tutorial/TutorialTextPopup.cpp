/*
 * Builds a popup with one button whose instruction depends on the tutorial button type, and waits
 * until it is hidden again. The text is looked up first; then the popup is created, filled, given
 * its button and shown. The same type value picks the text and is set on the button, so the two
 * cannot disagree.
 */
#include "client/app/tutorial/TutorialTextPopup.h"

#include "client/app/popups/PopupButtonElements.h"
#include "client/app/popups/SimplePopup.h"
#include "client/app/tutorial/BeginnerMissionNavigationDisplayManager.h"

namespace Zav {

Task<> TutorialTextPopup::ShowAsync(TutorialButtonType tutorialButtonType) {
    const GameText instruction = GetPopupContent(tutorialButtonType); // throws for a wrong type, before a popup exists
    const auto popup = co_await PopupCreator::CreateAsync<SimplePopup>();
    popup->SetTitle(DefinedGameTextType::BeginnersMissionGenericPopupTitle);
    co_await popup->AddTextAsync(instruction);

    const auto ok = co_await popup->AddBottomTutorialButtonAsync(true);
    popup->MakeCloseButton(*ok, DefinedGameTextType::OK, true);
    TutorialButton& button = ok->TutorialButton();
    button.SetButtonType(tutorialButtonType);
    button.InitializePopup(popup->transform());
    // By now the button carries its type and the popup's transform, so the manager receives it
    // with both set.
    BeginnerMissionNavigationDisplayManager::CheckAndAddButton(button);
    button.SetLock();
    co_await button.RenderAfterSceneOpenFinishedAsync();

    co_await popup->ShowAsync();
    // The popup can be gone after the wait above, so the pointer is tested again. In that case
    // there is nothing left to wait for, and the task simply completes.
    if (popup)
        co_await popup->WaitHideAsync();
}

GameText TutorialTextPopup::GetPopupContent(TutorialButtonType tutorialButtonType) {
    using Text = DefinedGameTextType;
    // A named text becomes the displayed string through GameText's converting constructor. A type
    // without a case here makes ShowAsync fail before it creates anything.
    switch (tutorialButtonType) {
    case TutorialButtonType::Popup_Start_Beginner_Mission:
        return Text::BeginnersMissionFirstViewPopupContent;
    case TutorialButtonType::Popup_Select_Training_Member:
        return Text::BeginnersMissionTrainingPopupContent;
    case TutorialButtonType::Popup_Select_LimitBreak_Member:
        return Text::BeginnersMissionLimitBreakPopupContent;
    case TutorialButtonType::Popup_Select_SkillUpgrade_Member:
        return Text::BeginnersMissionSkillUpgradePopupContent;
    case TutorialButtonType::Popup_Select_ClubItem_Upgrade:
        return Text::BeginnersMissionClubUpgradePopupContent;
    case TutorialButtonType::Popup_Select_Profile_Member:
        return Text::BeginnersMissionProfilePopupContent;
    case TutorialButtonType::Popup_Select_Quest:
        return Text::BeginnersMissionQuestPopupContent;
    default:
        throw Error("TutorialTextPopup.GetPopupContent: Invalid tutorial button type: " + ToText(tutorialButtonType));
    }
}

} // namespace Zav
