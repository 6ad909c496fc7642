#pragma once
#include "client/scenes/events/rewards/EventRewardInfoExtractor.h"
#include "client/ui/controls/PrerenderredCarousel.h"
#include "engine/ui/Label.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/masters/EventRewardMasters.h"
#include "shared/masters/RaidRewardMasters.h"

namespace Zav {

class LoopText;
class RewardIcon;
class Tab;

/// A row with the reward for a number of points, or for the audience of a rave.
class EventPointRewardsView : public Component {
  public:
    void SetData(EventPointRewardMaster::Row rewardMaster, EventType eventType);
    void SetReceivedActive(bool active) { _received->SetActive(active); }

    FIELDS(_label, _requiredPoints, _rewardIcon, _rewardName, _received)

  private:
    void RenderTextRelatedEvent();

    Ptr<Label> _label, _requiredPoints;
    Ptr<RewardIcon> _rewardIcon;
    Ptr<Label> _rewardName;
    Ptr<GameObject> _received;

    EventPointRewardMaster::Row _rewardMaster;
    EventType _eventType{};
};

/// A row with the reward for the points of all players together.
class EventAggregationPointRewardsView : public Component {
  public:
    /// A repeated reward counts from the last one that is not repeated.
    void SetData(EventAllPlayerRewardMaster::Row allPlayerRewardMaster, EventType eventType, int64_t lastRequiredPoint,
                 int64_t totalPoint);
    void SetReceivedActive(bool active) { _receivedObject->SetActive(active); }

    FIELDS(_requiredPoints, _rewardIcon, _rewardName, _rewardRepeatedName, _receivedObject)

  private:
    void RenderTextRelatedEvent(bool isRepeatedReward);

    Ptr<Label> _requiredPoints;
    Ptr<RewardIcon> _rewardIcon;
    Ptr<Label> _rewardName, _rewardRepeatedName;
    Ptr<GameObject> _receivedObject;

    EventAllPlayerRewardMaster::Row _allPlayerRewardMaster;
    EventType _eventType{};
};

/// A titled grid with the rewards for a range of ranks, or for a line of a raid boss's HP. It grows with its rewards.
class EventRankingRewardsView : public Component {
  public:
    static constexpr int GridRowCount = 8;    ///< icons in a row; an honor is as wide as two
    static constexpr float GridSize = 172.0f; ///< from one icon to the next

    /// The rewards of one range of ranks.
    void SetData(const std::vector<EventRankingRewardMaster::Row>& rewards);
    void SetTitle(const std::string& title);
    /// Each with whether it was received.
    void SetRewards(const std::vector<std::pair<Reward, bool>>& rewards);

    FIELDS(_topRankTitles, _rankTitle, _rank, _rewardIconContainer, copied(_rewardIcon), copied(_rewardIconHonor),
           copied(_receivedIcon))

  private:
    void SetTopRankTitle(int rank);

    std::vector<Ptr<GameObject>> _topRankTitles; ///< for the ranks from 1
    Ptr<GameObject> _rankTitle;
    Ptr<Label> _rank;
    Ptr<Transform> _rewardIconContainer;
    Ptr<RewardIcon> _rewardIcon, _rewardIconHonor;
    Ptr<GameObject> _receivedIcon;
};

/// A page of the rewards screen.
class EventRewardsInfoCarouselCellView : public PrerenderedCarouselCellView<EventRewardsInfo> {
  public:
    FIELDS(_rewardsTitle, _currentRank, _currentRankTitle, _currentRankUnit, _eventInfoCautionText,
           _eventPointCautionText, _rewardsParents, _rewardsContainers, _raidBossTabs, copied(_pointRewardViewBase),
           copied(_rankingRewardViewBase), copied(_aggregationPointRewardsViewBase))

  protected:
    void Render() override;

  private:
    using RankingRewards = std::vector<EventRankingRewardMaster::Row>;
    using IsReceived = std::function<bool(const RaidBossHpBonusMaster&)>;

    RectTransform& Container() const { return *_rewardsContainers.at(size_t(_data.Type)); }

    void SetPointRewards();
    void SetRavePointRewards();
    /// Those up to `receivedPoint` are marked as received.
    void ListPointRewards(const std::vector<EventPointRewardMaster::Row>& rewards, int receivedPoint);
    void SetAggregationPointRewards();
    void ShowMinContribution();

    void SetCommonRankingRewards();
    void SetRaveSplitRankingRewards();
    void SetRaveShiftRankingRewards();
    void RenderRankingRewards(const std::string& titleText, const RankingRewards& rewards);
    void SetRankingRewards(const RankingRewards& rewards, RectTransform& container);

    void SetRaidBossRewards();
    void SetSpecialRaidBossRewards();
    void SetHpBonusRewards(const RaidBossMaster& raidBoss, RectTransform& container,
                           const IsReceived& isReceived = nullptr);

    Ptr<LoopText> _rewardsTitle;
    Ptr<Label> _currentRank, _currentRankTitle;
    Ptr<GameObject> _currentRankUnit;
    Ptr<Label> _eventInfoCautionText, _eventPointCautionText;
    std::vector<Ptr<GameObject>> _rewardsParents;       ///< by `EventRewardsType`; several types share one
    std::vector<Ptr<RectTransform>> _rewardsContainers; ///< likewise
    Ptr<Tab> _raidBossTabs;
    Ptr<EventPointRewardsView> _pointRewardViewBase;
    Ptr<EventRankingRewardsView> _rankingRewardViewBase;
    Ptr<EventAggregationPointRewardsView> _aggregationPointRewardsViewBase;

    std::string _title;
    Zarodor::AutoCancellationTokenSource _rewardsTitleLoopTextCanceller{*this};
};

class EventRewardsInfoCarouselCell
    : public PrerenderedCarouselCell<EventRewardsInfoCarouselCellView, EventRewardsInfo> {};

class EventRewardsInfoCarousel : public PrerenderredCarousel<EventRewardsInfoCarouselCellView, EventRewardsInfo> {};

} // namespace Zav
