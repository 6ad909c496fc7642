/*
 * Fills the card view first and then opens the popup around it. Both public variants differ only
 * in what they render, and share OpenAsync for the title and the buttons.
 */
#include "client/ui/cards/CardDetailPopup.h"

#include "client/app/extensions/UIEventExtensions.h"
#include "client/data/tutorial/TutorialManager.h"
#include "client/ui/rewards/RewardAcquisitionPopup.h"
#include "shared/masters/CardMaster.h"

COMPONENT(Zav::CardDetailPopup)

namespace Zav {

Task<> CardDetailPopup::ShowAsync(std::shared_ptr<Card> card) {
    _view->Render(card);
    return OpenAsync(card->Master());
}

Task<> CardDetailPopup::ShowAsync(std::shared_ptr<Card> card, std::vector<int> parameters,
                                  std::optional<int> overwriteSkillId) {
    _view->Render(card, parameters, overwriteSkillId);
    return OpenAsync(card->Master());
}

Task<> CardDetailPopup::OpenAsync(CardMaster::Row master) {
    SetTitle(master->GetCardAndCharacterName());
    co_await AddCloseButtonAsync();
    // During the tutorial, or where the screen may not be left, the button is not added, so the
    // player cannot wander off.
    if (MayLeaveScreen() && !TutorialManager::IsTutorialInProgress()) {
        const auto howToGet = co_await AddCloseButtonAsync(DefinedGameTextType::HowToGet, true);
        const Reward reward{.Category = RewardCategory::Card, .Id = master->Id};
        // The handler copies the reward, because it runs after this function has ended.
        SetShowPopup<RewardAcquisitionPopup>(
            howToGet->Button().OnClick(), [reward](RewardAcquisitionPopup& popup) { return popup.ShowAsync(reward); });
    }
    co_await ShowAsync();
}

} // namespace Zav
