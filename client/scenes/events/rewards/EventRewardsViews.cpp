/*
 * Draws the pages of the rewards carousel. Render picks the parent and container for the page's
 * type, clears the old rows and calls one setter, which sets the header texts and copies row
 * prototypes into the container. Ranks and raid bosses both end in EventRankingRewardsView, a grid
 * that grows from its current size, so each view is filled once, on a fresh copy. The setters only
 * store `_title`; Render displays it after them.
 */
#include "client/scenes/events/rewards/EventRewardsViews.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/extensions/ComponentExtensions.h"
#include "client/ui/controls/Marquee.h"
#include "client/ui/controls/Tab.h"
#include "client/ui/rewards/RewardIcon.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/events/RaveSeason.h"
#include "shared/masters/RaidSpecialBossMaster.h"

COMPONENT(Zav::EventPointRewardsView)
COMPONENT(Zav::EventAggregationPointRewardsView)
COMPONENT(Zav::EventRankingRewardsView)
COMPONENT(Zav::EventRewardsInfoCarouselCellView)
COMPONENT(Zav::EventRewardsInfoCarouselCell)
COMPONENT(Zav::EventRewardsInfoCarousel)

namespace Zav {
namespace {

using Text = DefinedGameTextType;

std::string Join(const std::string& subject, Text kind) { return subject + " " + ToText(kind); }

std::string WithCount(const std::string& name, int count) { return count > 1 ? name + Format("\nx{0}", count) : name; }

template <class T> T& AddRow(const Ptr<T>& prototype, RectTransform& container) {
    T& row = Copy(*prototype, &container);
    row.gameObject().SetActive(true);
    return row;
}

/// Scrolls so that a row is at the top, or as far as the list goes.
void ScrollToRow(RectTransform& container, const Component& row) {
    // The rows have just been added, so their positions cannot be relied on until the layout is
    // rebuilt.
    Layout::Rebuild(container);
    const RectTransform& rect = row.gameObject().rect();
    // Distance from the top edge of the container down to that of the row: 400 for edges at 0 and
    // -400. A container 1000 high in a window of 700 scrolls by 300 at most, so that row stays
    // below the top. The inner max keeps the upper bound at 0 for a list shorter than its window,
    // as std::clamp needs a range that is not reversed.
    const float top = container.Rect().Max().y - (rect.LocalPosition().y + rect.Rect().Max().y);
    const float window = container.Parent()->gameObject().rect().Size().y;
    container.SetAnchoredPosition(
        {container.AnchoredPosition().x, std::clamp(top, 0.f, std::max(0.f, container.Size().y - window))});
}

} // namespace

// ---- rows

void EventPointRewardsView::SetData(EventPointRewardMaster::Row rewardMaster, EventType eventType) {
    _rewardMaster = std::move(rewardMaster);
    _eventType = eventType;
    RenderTextRelatedEvent();
    const Reward reward = ToReward(*_rewardMaster);
    _rewardIcon->SetIconAsync(reward).Forget();
    _rewardName->SetText(WithCount(reward.Name(), reward.Num));
}

void EventPointRewardsView::RenderTextRelatedEvent() {
    const auto [label, unit] =
        _eventType == EventType::Growth ? std::pair(Text::EventRewardHighScore, Text::EventRewardHighScoreUnit)
        : _eventType == EventType::Rave ? std::pair(Text::EventRaveRewardAudience, Text::EventRaveAudiencePointUnit)
                                        : std::pair(Text::EventRewardTotalPoint, Text::EventRewardTotalPointUnit);
    _label->SetText(ToText(label));
    _requiredPoints->SetText(Format(unit, _rewardMaster->RequiredPoint));
}

void EventAggregationPointRewardsView::SetData(EventAllPlayerRewardMaster::Row allPlayerRewardMaster,
                                               EventType eventType, int64_t lastRequiredPoint, int64_t totalPoint) {
    _allPlayerRewardMaster = std::move(allPlayerRewardMaster);
    _eventType = eventType;
    const EventAllPlayerRewardMaster& row = *_allPlayerRewardMaster;
    RenderTextRelatedEvent(row.IsRepeatedReward);

    int count = row.Amount;
    if (row.IsRepeatedReward) { // how often it was reached
        const int64_t beyond = std::max<int64_t>(0, totalPoint - lastRequiredPoint);
        // Amount is ignored here. With a last threshold of 5000, a step of 2000 and a total of
        // 10000, the 5000 beyond the threshold give 2. The quotient is capped before it is
        // narrowed to int, and a step of 0 gives 0 in place of a division by zero.
        count = row.RequiredPoints > 0 ? int(std::min<int64_t>(beyond / row.RequiredPoints, INT_MAX)) : 0;
    }
    Reward reward = ToReward(row);
    reward.Num = count;
    _rewardIcon->SetIconAsync(reward).Forget();
    _rewardName->SetText(row.IsRepeatedReward ? reward.Name() : WithCount(reward.Name(), count));
    _rewardRepeatedName->SetText(row.IsRepeatedReward && count >= 2 ? Format(Text::AchievedCount, count) : "");
}

void EventAggregationPointRewardsView::RenderTextRelatedEvent(bool isRepeatedReward) {
    const std::string points = Format("{0:#,0}", _allPlayerRewardMaster->RequiredPoints);
    _requiredPoints->SetText(Format(isRepeatedReward                  ? Text::EventRepeatReward
                                    : _eventType == EventType::Growth ? Text::EventRewardHighScoreUnit
                                    : _eventType == EventType::Rave   ? Text::EventRaveAudiencePointUnit
                                                                      : Text::EventRewardTotalPointUnit,
                                    points));
}

// ---- ranges of ranks

void EventRankingRewardsView::SetData(const std::vector<EventRankingRewardMaster::Row>& rewards) {
    // An empty list leaves the view untouched; otherwise the range is read from the first row
    // alone, so all rows must share it.
    if (rewards.empty())
        return;
    const int best = rewards.front()->HighestRanking, last = rewards.front()->LowestRanking;
    // Only a single rank with a title object of its own uses that object. With three of them, rank
    // 2 shows the second, while rank 4 or a range from 1 to 3 gets the text.
    if (best == last && last <= int(_topRankTitles.size()))
        SetTopRankTitle(last);
    else
        SetTitle(Format(Text::EventRankNumber, best, last));
    std::vector<std::pair<Reward, bool>> shown;
    for (const auto& row : rewards)
        shown.emplace_back(ToReward(*row), false);
    SetRewards(shown);
}

void EventRankingRewardsView::SetTopRankTitle(int rank) {
    _rankTitle->SetActive(false);
    _topRankTitles.at(size_t(rank - 1))->SetActive(true);
}

void EventRankingRewardsView::SetTitle(const std::string& title) {
    _rankTitle->SetActive(true);
    _rank->SetText(title);
}

// `slot` counts grid cells, not rewards, as an honor takes two. Column and row are the remainder
// and the quotient by GridRowCount, so cell 9 is column 1 of the second row, at (172, -172); y
// falls downwards.
void EventRankingRewardsView::SetRewards(const std::vector<std::pair<Reward, bool>>& rewards) {
    int slot = 0;
    for (const auto& [reward, isReceived] : rewards) {
        const bool isHonor = reward.Category == RewardCategory::Honor;
        RewardIcon& icon = Copy(isHonor ? *_rewardIconHonor : *_rewardIcon, _rewardIconContainer.Get());
        icon.SetIconAsync(reward).Forget();
        icon.gameObject().SetActive(true);
        icon.gameObject().rect().SetAnchoredPosition(
            {float(slot % GridRowCount) * GridSize, -float(slot / GridRowCount) * GridSize});
        if (isReceived)
            _receivedIcon->Copy(&icon.transform()).SetActive(true);
        slot += isHonor ? 2 : 1;
    }
    RectTransform& rect = gameObject().rect();
    // Only rows after the first add height: 8 cells give 7 / 8 = 0, 9 cells give 1 and so 172
    // more. Without rewards, -1 / 8 truncates to 0 and the size stays. A second call on the same
    // view would add to the size again.
    rect.SetSize(rect.Size() + Vector2{0, float((slot - 1) / GridRowCount) * GridSize});
}

// ---- a page

void EventRewardsInfoCarouselCellView::Render() {
    // All parents are hidden before one is shown, because types can share a parent and hiding the
    // others afterwards could hide the one in use.
    for (const auto& parent : _rewardsParents)
        parent->SetActive(false);
    _rewardsParents.at(size_t(_data.Type))->SetActive(true);
    DestroyChildren(Container());
    using enum EventRewardsType;
    switch (_data.Type) {
    case Point:
        SetPointRewards();
        break;
    case Ranking:
        SetCommonRankingRewards();
        break;
    case RaidBoss:
        SetRaidBossRewards();
        break;
    case SpecialRaidBoss:
        SetSpecialRaidBossRewards();
        break;
    case RavePoint:
        SetRavePointRewards();
        break;
    case RaveSplitRanking:
        SetRaveSplitRankingRewards();
        break;
    case RaveShiftRanking:
        SetRaveShiftRankingRewards();
        break;
    case AggregationPoint:
        SetAggregationPointRewards();
        break;
    }
    PlayMarquee(*_rewardsTitle, _title, _rewardsTitleLoopTextCanceller.Token());
    _currentRank->gameObject().SetActive(_data.Type != RaidBoss);
}

// ---- rewards for points

void EventRewardsInfoCarouselCellView::SetPointRewards() {
    const bool isScore = _data.Aggregation->Event()->Type == EventType::Growth;
    _title = Join(_data.Aggregation->GetName(), Text::AchievedRewards);
    _currentRank->SetText(std::to_string(_data.CurrentRank));
    _currentRankTitle->SetText(ToText(isScore ? Text::EventRewardHighScore : Text::EventRewardTotalPoint));
    _currentRankUnit->SetActive(!isScore);
    ListPointRewards(_data.Aggregation->GetEventPointRewardMasters(), _data.CurrentRank);
}

void EventRewardsInfoCarouselCellView::SetRavePointRewards() {
    _title = Join(ToText(Text::EventRaveRewardAudience), Text::AchievedRewards);
    _currentRank->SetText(Format(Text::EventRaveAudiencePointUnit, _data.CurrentRank));
    _currentRankTitle->SetText(ToText(Text::EventRaveRewardTotalAudience));
    _currentRankUnit->SetActive(false);
    // The marks follow the last reward received, not the audience shown above, so a reward that
    // was reached but not yet received stays unmarked.
    ListPointRewards(_data.Aggregation->GetEventRavePointRewardMasters(), _data.LastRewardPoint);
}

void EventRewardsInfoCarouselCellView::ListPointRewards(const std::vector<EventPointRewardMaster::Row>& rewards,
                                                        int receivedPoint) {
    // Starts as the first row and moves on to each received one, so the list opens at the last
    // received. With rows at 100, 200 and 300 and 250 points, the first two are marked and the
    // list scrolls to 200.
    Ptr<EventPointRewardsView> target;
    for (const auto& row : rewards) {
        auto& view = AddRow(_pointRewardViewBase, Container());
        const bool isReceived = row->RequiredPoint <= receivedPoint;
        view.SetData(row, _data.Aggregation->Event()->Type);
        view.SetReceivedActive(isReceived);
        if (!target || isReceived)
            target = view;
    }
    if (target)
        ScrollToRow(Container(), *target);
}

void EventRewardsInfoCarouselCellView::SetAggregationPointRewards() {
    const int64_t total = _data.EventInformation->TotalPlayersScoreData.first;
    _title = ToText(Text::EventAggregationPointAchievedReward);
    _currentRank->SetText(Format("{0:N0}", total));
    _currentRankTitle->SetText(ToText(Text::EventRewardTotalPoint));
    int64_t last = 0;
    Ptr<EventAggregationPointRewardsView> target;
    for (const auto& row : _data.Aggregation->GetEventAllPlayerPointRewardMasters()) {
        auto& view = AddRow(_aggregationPointRewardsViewBase, Container());
        // A repeated reward can be reached again and so is never marked as received.
        const bool isReceived = !row->IsRepeatedReward && total >= row->RequiredPoints;
        view.SetData(row, _data.Aggregation->Event()->Type, last, total);
        view.SetReceivedActive(isReceived);
        // Updated only after SetData, so that a repeated row gets the threshold of the row before
        // it, not its own.
        last = row->RequiredPoints;
        // The first one-time row is the fallback and received rows replace it; a list with only
        // repeated rows does not scroll.
        if (isReceived || (!target && !row->IsRepeatedReward))
            target = view;
    }
    ShowMinContribution();
    if (target)
        ScrollToRow(Container(), *target);
}

void EventRewardsInfoCarouselCellView::ShowMinContribution() {
    const bool isRequired = _data.AllScoreMinContribution > 0;
    _eventPointCautionText->gameObject().SetActive(isRequired);
    if (!isRequired)
        return;
    _eventPointCautionText->SetText(Format(Text::EventPointCautionText, _data.AllScoreMinContribution));
    RectTransform& other = _eventInfoCautionText->gameObject().rect();
    // Puts the other caution at the mirrored height: 20 becomes -20. It is derived from the point
    // caution, which is not moved here, so repeated renders give the same place.
    other.SetAnchoredPosition(
        {other.AnchoredPosition().x, -_eventPointCautionText->gameObject().rect().AnchoredPosition().y});
}

// ---- rewards for ranks

void EventRewardsInfoCarouselCellView::SetCommonRankingRewards() {
    RenderRankingRewards(Join(_data.Aggregation->GetName(), Text::RankingRewards),
                         _data.Aggregation->GetEventRankingRewardMasters());
}

void EventRewardsInfoCarouselCellView::SetRaveSplitRankingRewards() {
    RenderRankingRewards(
        Join(ToText(Text::EventRaveSplitRankingReward), Text::RankingRewards),
        _data.Aggregation->GetEventRaveSplitRankingRewardMasters(FindRaveSeason(_data.Aggregation->EventId)));
}

void EventRewardsInfoCarouselCellView::SetRaveShiftRankingRewards() {
    RenderRankingRewards(Join(ToText(Text::EventRaveShiftRankingReward), Text::RankingRewards),
                         _data.Aggregation->GetEventRaveShiftRankingRewardMasters());
}

void EventRewardsInfoCarouselCellView::RenderRankingRewards(const std::string& titleText,
                                                            const RankingRewards& rewards) {
    _title = titleText;
    // No rank gives "-" even during the counting term; an existing rank is masked until that term
    // is over.
    _currentRank->SetText(_data.CurrentRank < 1 ? "-"
                          : _data.Aggregation->Event()->IsCountingTerm(DateTimeHelper::Now())
                              ? "??"
                              : std::to_string(_data.CurrentRank));
    SetRankingRewards(rewards, Container());
}

void EventRewardsInfoCarouselCellView::SetRankingRewards(const RankingRewards& rewards, RectTransform& container) {
    OrderedMap<int, RankingRewards> ranges;
    // Each reward of a range is a row of the table, so rows with the same lowest rank are gathered
    // into one view: two rows for 1 to 1 and one for 4 to 10 make two views.
    for (const auto& row : rewards)
        ranges[row->LowestRanking].push_back(row);
    for (const auto& range : ranges)
        AddRow(_rankingRewardViewBase, container).SetData(range.second);
}

// ---- raid bosses

void EventRewardsInfoCarouselCellView::SetRaidBossRewards() {
    _title = _data.RaidBoss->Name;
    _currentRankTitle->SetText(""); // each appearance of the boss has a ranking of its own
    // Both tabs fill the same container, so each selection clears it first. Only this handler adds
    // rows to the page.
    OnSelectChanged(_raidBossTabs->Create({ToText(Text::DamageRanking), ToText(Text::RaidHpBonus)}))
        .Subscribe([this](int tab) {
            DestroyChildren(Container());
            if (tab == 0)
                SetRankingRewards(_data.RaidBoss->Aggregation()->GetEventRankingRewardMasters(), Container());
            else
                SetHpBonusRewards(*_data.RaidBoss, Container());
        });
}

void EventRewardsInfoCarouselCellView::SetSpecialRaidBossRewards() {
    const RaidBossInfo& shown = *_data.SpecialRaidBossInfo;
    // `Number` counts from 1, so this is both the number of defeats shown and the index of the
    // present boss in BossIds: for 3 it is 2.
    const int current = shown.Number - 1;
    _title = Join(ToText(Text::RaidSpecialLive), Text::Rewards);
    _currentRank->SetText(std::to_string(current));
    _currentRankTitle->SetText(ToText(Text::BossTotalDefeatText));
    const auto special = RaidSpecialBossMaster::OfBoss(shown.BossId);
    if (!special)
        return;
    const int last = int(special->BossIds.size()) - 1;
    const bool canReceive = special->BossLoopType == RaidBossLoopType::FinalLoop;
    for (int i = 0; i <= last; ++i)
        SetHpBonusRewards(*RaidBossMaster::Get(special->BossIds[size_t(i)]), Container(),
                          [&](const RaidBossHpBonusMaster& bonus) {
                              // Lines of earlier bosses are all received, those of the present one
                              // once its HP has fallen to the line: with 400 left, lines at 500
                              // and 400 are marked and 300 is not. The last boss of the list is
                              // never marked. Capturing by reference works because
                              // SetHpBonusRewards calls this only while it runs.
                              return canReceive && i != last && (i < current || (i == current && shown.Hp <= bonus.Hp));
                          });
}

// Each bonus becomes one view, with its details as icons that share one mark. Without `isReceived`
// nothing is marked; calling an empty std::function would throw, hence the test before the call.
void EventRewardsInfoCarouselCellView::SetHpBonusRewards(const RaidBossMaster& raidBoss, RectTransform& container,
                                                         const IsReceived& isReceived) {
    for (const auto& bonus : RaidBossHpBonusMaster::GetList()) {
        if (bonus->AggregationId != raidBoss.Id)
            continue;
        std::vector<std::pair<Reward, bool>> rewards;
        for (const auto& detail : RaidBossHpBonusDetailMaster::GetList())
            if (detail->BonusId == bonus->Id)
                rewards.emplace_back(ToReward(*detail), isReceived && isReceived(*bonus));
        auto& view = AddRow(_rankingRewardViewBase, container);
        view.SetTitle(bonus->Name);
        view.SetRewards(rewards);
    }
}

} // namespace Zav
