/*
 * Lists the opponents with the rewards each one offers, and keeps one of them selected. CreateList
 * clones a cell for each model and marks the first, and a tap then goes through Select, which
 * updates the cells before it tells the subscribers. SetBoost travels from the grid through the
 * cells to the rewards, which work out their amounts anew from the number and club stored by
 * SetReward.
 */
#include "client/scenes/events/rave/deck/RaveOpponentGrid.h"

#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/ui/events/rave/RaveWidgets.h"
#include "client/ui/rewards/RewardIcon.h"
#include "shared/events/RaveRules.h"

COMPONENT(Zav::RaveChallengeReward)
COMPONENT(Zav::RaveOpponentGridCell)
COMPONENT(Zav::RaveOpponentSelectGridView)

namespace Zav {

// ---- a reward

void RaveChallengeReward::SetReward(const Reward& reward, EventRaveClubMaster::Row club) {
    _club = std::move(club);
    _rewardNum = reward.Num;
    // Visibility is judged by the amount without a flyer, so a reward that comes to 0 stays hidden
    // even when a boost is set later.
    const bool isShown = GetRaveRewardAmount(_rewardNum, *_club, false) > 0;
    const auto stock = reward.Category == RewardCategory::Stock ? StockMaster::GetOrDefault(reward.Id) : nullptr;
    gameObject().SetActive(isShown);
    _framelessIcon->gameObject().SetActive(stock != nullptr);
    _rewardIcon->gameObject().SetActive(!stock);
    if (!isShown)
        return;
    if (stock)
        BindFramelessIconAsync(*stock, *_framelessIcon).Forget();
    else
        _rewardIcon->SetIconAsync(reward, false, {}, true).Forget();
    SetBoost(false);
}

void RaveChallengeReward::SetBoost(bool hasFlyer) {
    // A cell with fewer rewards than places has some that never received a club, yet SetBoost
    // reaches them too. Without this check the null row would be dereferenced.
    if (!_club)
        return;
    for (const auto& text : {_multiplication, _rewardValue})
        text->SetColor(hasFlyer ? _boostTextColor : _normalTextColor);
    _rewardValue->SetText(
        Format(DefinedGameTextType::OpponentChallengeRewardNum, GetRaveRewardAmount(_rewardNum, *_club, hasFlyer)));
}

// ---- an opponent

void RaveOpponentGridCell::UpdateData(std::shared_ptr<const RaveOpponentModel> model) {
    Model = std::move(model);
    _sdCharacter->SetCharacterIconData(Model->LeaderCard, "", Card::SDPose::Normal, false);
    _nameText->SetText(Model->Name);
    _tierIcon->SetData(Model->TierType);
    const auto club = EventRaveClubMaster::Get(Model->ClubId);
    for (size_t i = 0; i < _challengeRewards.size(); ++i) {
        // Each place is hidden first and SetReward shows it again if needed. With one reward for
        // two places, the second stays hidden, and rewards beyond the places are ignored.
        _challengeRewards[i]->gameObject().SetActive(false);
        if (i < Model->ChallengeRewards.size())
            _challengeRewards[i]->SetReward(Model->ChallengeRewards[i], club);
    }
}

void RaveOpponentGridCell::SetSelect(bool isSelect) {
    _selectBase->SetActive(isSelect);
    _unselectBase->SetActive(!isSelect);
}

void RaveOpponentGridCell::SetBoost(bool hasFlyer) {
    for (const auto& reward : _challengeRewards)
        reward->SetBoost(hasFlyer);
}

// ---- all of them

Ptr<RaveOpponentGridCell>
RaveOpponentSelectGridView::CreateList(const std::vector<std::shared_ptr<const RaveOpponentModel>>& dataList) {
    for (const auto& model : dataList) {
        auto& cell = Clone(*_listItem);
        cell.gameObject().SetActive(true);
        cell.UpdateData(model);
        // The list is still empty only for the first cell, so just that one starts selected. The
        // cell must therefore be added after this line.
        cell.SetSelect(_cellList.empty());
        // The reference is to the cloned cell itself, not to an element of _cellList, so it stays
        // valid when the vector grows.
        AddSE(cell.OnSelected()).Subscribe([this, &cell] { Select(cell); });
        _cellList.emplace_back(cell);
    }
    return _cellList.empty() ? nullptr : _cellList.front();
}

void RaveOpponentSelectGridView::Select(RaveOpponentGridCell& chosen) {
    for (const auto& cell : _cellList)
        cell->SetSelect(cell == &chosen);
    // Published after the marks have changed, so subscribers see the new selection. Tapping the
    // cell that is already selected publishes again.
    _onSelected.Publish(chosen);
}

void RaveOpponentSelectGridView::SetBoost(bool hasFlyer) {
    for (const auto& cell : _cellList)
        cell->SetBoost(hasFlyer);
}

} // namespace Zav
