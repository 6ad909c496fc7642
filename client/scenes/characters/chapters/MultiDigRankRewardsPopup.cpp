/*
 * Lists the rank changes of several characters in one popup, with a cell for each that shows the
 * old and new rank, the first name and the face.
 */
#include "client/scenes/characters/chapters/MultiDigRankRewardsPopup.h"

#include "client/scenes/characters/chapters/DigRankRewardPopup.h"
#include "client/ui/lists/FittedList.h"

COMPONENT(Zav::MultiDigRankRewardsListCell)
COMPONENT(Zav::MultiDigRankRewardsListView)
COMPONENT(Zav::MultiDigRankRewardsPopup)

namespace Zav {

void MultiDigRankRewardsListCell::UpdateData(const MultiDigRankRewardsListCellModel& model) {
    // A model without a character hides its cell. The flag is set both ways, so a cell that was
    // hidden before appears again.
    gameObject().SetActive(model.Character != nullptr);
    if (!model.Character)
        return;
    _rank->SetText(GetRankTransitionText(model.BeforeDigRank, model.AfterDigRank));
    _characterName->SetText(model.Character->FirstName);
    BindCharacterFaceAsync(model.Character->CharacterId(), *_faceImage).Forget();
}

Task<> MultiDigRankRewardsPopup::ShowAsync(std::vector<MultiDigRankRewardsListCellModel> models) {
    constexpr int RowsForMessage = 2; // the height of the message for an empty list
    // One model still gets a frame of two rows, while five get five. The count is taken here
    // because the models are moved into the list below.
    _listFrame->Fit(std::max(int(models.size()), RowsForMessage));
    _listView->Initialize();
    _listView->SetList(std::move(models));
    SetTitle(DefinedGameTextType::AchievedRewards);
    _headline->SetText(ToText(DefinedGameTextType::RisingMultiDigRank));
    co_await AddCloseButtonAsync();
    co_await ZavPopupContentBase::ShowAsync();
}

} // namespace Zav
