#pragma once
#include "client/ui/rewards/RewardIcon.h"
#include "framework/list/ListManager.h"
#include "shared/masters/ParameterLevelMaster.h"

namespace Zav {

/// A character rank and its benefits.
class CharacterRankDetailModel {
  public:
    CharacterRankDetailModel(int characterId = 0, int rank = 0) : CharacterId(characterId), Rank(rank) {}

    int CharacterId, Rank;
    std::vector<Reward> Rewards;

    void SetData(ParameterLevelMaster::Row master) { _master = std::move(master); }
    void SetData(Reward reward) { Rewards.push_back(std::move(reward)); }
    /// The parameter limit at this rank; "-" if it does not change.
    std::string EffectText() const;

    /// One model for each rank with benefits, highest first.
    static std::vector<CharacterRankDetailModel> CreateAll(const std::vector<int>& characterIdHistory);

  private:
    ParameterLevelMaster::Row _master;
};

class CharacterRankDetailCell : public Zarodor::List::ListItemViewBase<CharacterRankDetailModel> {
  public:
    void UpdateData(const CharacterRankDetailModel& model) override;

    FIELDS(_rank, _detail, _rewardIcons, _honorIcons, _rankLabel, _reachedColor, _color)

  private:
    Ptr<Label> _rank, _detail, _rankLabel;
    /// By position of the reward; each position has an icon of both kinds.
    std::vector<Ptr<RewardIcon>> _rewardIcons, _honorIcons;
    Color _reachedColor = Color::White, _color = Color::White;
    Zarodor::AutoCancellationTokenSource _iconCanceller{*this};
};

class CharacterRankDetailView
    : public Zarodor::List::VerticalGridListManager<CharacterRankDetailCell, CharacterRankDetailModel> {};

} // namespace Zav
