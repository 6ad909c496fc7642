/*
 * Merges the parameter limits and the rewards of each character rank into one list, and shows it
 * in a popup scrolled to the player's current rank. CreateAll builds the models, each cell draws
 * one of them, and ShowAsync fills the view before the popup opens.
 */
#include "client/scenes/characters/chapters/CharacterRankDetailPopUp.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/extensions/TextElementExtensions.h"
#include "client/data/player/Player.h"
#include "client/scenes/characters/chapters/CharacterRankDetailView.h"
#include "shared/masters/CharacterRankRewardMaster.h"

COMPONENT(Zav::CharacterRankDetailCell)
COMPONENT(Zav::CharacterRankDetailView)
COMPONENT(Zav::CharacterRankDetailPopUp)

namespace Zav {

std::string CharacterRankDetailModel::EffectText() const {
    // _master is empty for a rank that has rewards but no parameter row.
    return _master ? Format(DefinedGameTextType::CharacterRankEffect, _master->EffectValue) : "-";
}

std::vector<CharacterRankDetailModel> CharacterRankDetailModel::CreateAll(const std::vector<int>& characterIdHistory) {
    // The reversed order puts the highest rank first, which the search in ShowAsync depends on.
    std::map<int, CharacterRankDetailModel, std::greater<>> models;
    const auto add = [&](int rank, auto data) {
        // Ranks below 1 are dropped. try_emplace reuses the model of a rank that is already
        // present, so a parameter row and two rewards for rank 10 end up in one model.
        if (rank >= 1)
            models.try_emplace(rank, characterIdHistory.front(), rank).first->second.SetData(std::move(data));
    };
    for (const auto& row : ParameterLevelMaster::GetList())
        add(row->NeedsCharacterRank, row);
    for (auto& [rank, reward] : CharacterRankRewardMaster::GetList(characterIdHistory, DateTimeHelper::Now()))
        add(rank, std::move(reward));
    std::vector<CharacterRankDetailModel> list;
    for (auto& [rank, model] : models)
        list.push_back(std::move(model));
    return list;
}

void CharacterRankDetailCell::UpdateData(const CharacterRankDetailModel& model) {
    SetInt(*_rank, model.Rank);
    _detail->SetText(model.EffectText());
    _rankLabel->SetText("Dig RANK");
    // Hiding the icons first clears what an earlier model may have left in this cell.
    for (const auto* icons : {&_rewardIcons, &_honorIcons})
        for (const auto& icon : *icons)
            icon->gameObject().SetActive(false);
    const CancellationToken token = _iconCanceller.Token();
    // The index counts both kinds of reward together: an honor followed by an item uses
    // _honorIcons[0] and _rewardIcons[1].
    for (size_t i = 0; i < model.Rewards.size(); ++i) {
        const Reward& reward = model.Rewards[i];
        const auto& icons = reward.Category == RewardCategory::Honor ? _honorIcons : _rewardIcons;
        if (i >= icons.size())
            break; // no more icons in this row
        icons[i]->SetIconAsync(reward, false, token).Forget();
        icons[i]->gameObject().SetActive(true);
    }
    _rank->SetColor(Player::GetCharacterRank(model.CharacterId) < model.Rank ? _color : _reachedColor);
}

Task<> CharacterRankDetailPopUp::ShowAsync(std::vector<int> characterIdHistory) {
    SetTitle(DefinedGameTextType::CharacterRankDetail);
    const auto models = CharacterRankDetailModel::CreateAll(characterIdHistory);
    const int rank = Player::GetCharacterRank(characterIdHistory.at(0));
    // The last row whose rank is not below the current one.
    const auto next = std::ranges::find_if(models, [rank](const auto& model) { return model.Rank < rank; });
    // With rows for 30, 20 and 10 and a current rank of 25, the first lower row is 20 at index 1,
    // so the focus is 0, the row for 30. At rank 40 the subtraction gives -1, which is raised to
    // 0.
    const int focus = std::max(int(next - models.begin()) - 1, 0);
    _view->Initialize();
    _view->SetList(models);
    _view->ScrollTo(focus, {.Mode = Zarodor::List::ScrollSnapMode::TopLeft});
    co_await AddCloseButtonAsync();
    co_await ZavPopupContentBase::ShowAsync();
}

} // namespace Zav
