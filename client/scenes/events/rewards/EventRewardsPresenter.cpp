/*
 * Fills the carousel of the rewards screen with pages made from the tables and from the player's
 * progress on the server. Each initializer stores the event first, since FetchInfoAsync and
 * FinishOpenAsync read `_master`, then gathers its pages and hands them to the carousel in a
 * single call. `_info` is replaced only where the full event info is fetched; elsewhere it stays
 * the default object from the header, so FinishOpenAsync can dereference it on each path.
 */
#include "client/scenes/events/rewards/EventRewardsPresenter.h"

#include "client/api/ApiClient.h"
#include "client/app/EndedEvent.h"
#include "client/data/player/Player.h"
#include "client/scenes/events/rewards/EventRewardsViews.h"
#include "client/ui/popups/RecordPopups.h"
#include "shared/events/RaveSeason.h"
#include "shared/masters/RaidSpecialBossMaster.h"
#include "shared/services/IEventRaveService.h"
#include "shared/services/IEventService.h"

COMPONENT(Zav::EventRewardsPresenter)

namespace Zav {
namespace {

using Extractor = EventRewardInfoExtractor;

void Append(Extractor::Infos& infos, const Extractor::Infos& more) {
    std::ranges::copy(more, std::back_inserter(infos));
}

// Gives 0 both without a ranking and when the player is not among the listed ranks; the ranking
// pages show a rank below 1 as "-". Entries without a profile are skipped.
int FindOwnRank(const std::optional<EventRankingInfo>& ranking) {
    if (ranking)
        for (const EventRank& rank : ranking->AroundMeRankings)
            if (rank.UserProfile && rank.UserProfile->Id == Player::Data()->Profile->Id)
                return rank.Rank;
    return 0;
}

} // namespace

void EventRewardsPresenter::SetEvent(EventMaster::Row event) {
    _titleHeaderModule->UpdateData(DefinedGameTextType::Event, DefinedGameTextType::Rewards);
    _master = std::move(event);
}

Task<> EventRewardsPresenter::FetchInfoAsync() {
    _info = std::make_shared<EventInfo>(
        co_await OrLeaveEventAsync(ApiClient::Create<IEventService>().GetInfoAsync(_master->Id)));
}

Task<> EventRewardsPresenter::InitializeAsync(EventMaster::Row currentEvent) {
    SetEvent(currentEvent);
    AnyEventData own;
    if (currentEvent->IsAllScoreEvent) {
        co_await FetchInfoAsync(); // only this answer has the total of all players
        own = _info->EventData;
    } else
        own = co_await OrLeaveEventAsync(
            ApiClient::Create<IEventService>().GetDataForNavigationVoiceAsync(currentEvent->Id));
    const auto* data = BaseOf(own);
    // Without event data the ranks are default ones, and the pages are still built.
    const EventRanks ranks = data ? data->Ranks : EventRanks();
    const auto aggregations = Extractor::GetCurrentEventAggregations(*currentEvent);
    Extractor::Infos infos;
    // The order of the appends is the order handed to the carousel: aggregations, special raid
    // boss, then the rewards of all players.
    for (const auto& aggregation : aggregations)
        Append(infos, Extractor::GetInfoList(aggregation, ranks));
    Append(infos, co_await Extractor::GetSpecialRaidBossAsync(currentEvent));
    if (currentEvent->IsAllScoreEvent)
        for (const auto& aggregation : aggregations)
            Append(infos, Extractor::GetAggregationPointRewardInfos(aggregation, _info,
                                                                    currentEvent->AllScoreMinContribution));
    _rewardsInfoCarousel->SetData(infos);
}

Task<> EventRewardsPresenter::InitializeForRaveAsync(EventMaster::Row currentEvent) {
    SetEvent(currentEvent);
    co_await FetchInfoAsync();
    const EventRaveRanking ranking =
        co_await OrLeaveEventAsync(ApiClient::Create<IEventRaveService>().GetRankingAsync(currentEvent->Id));
    _rewardsInfoCarousel->SetData(Extractor::GetRaveRewardInfo(
        FindRaveSeasonAggregation(FindRaveSeason(currentEvent->Id)),
        Extractor::GetCurrentEventAggregations(*currentEvent), *_info, FindOwnRank(ranking.SplitRanking)));
}

Task<> EventRewardsPresenter::InitializeAsSpecialRaidBoss(RaidBossInfo specialRaidBossInfo) {
    SetEvent(RaidBossMaster::Get(specialRaidBossInfo.BossId)->Aggregation()->Event());
    // The boss passed in may have been followed by another of the same special, so the comparison
    // is by special and not by BossId. With no match the passed state is shown as it is.
    const auto special = RaidSpecialBossMaster::OfBoss(specialRaidBossInfo.BossId);
    for (const EventRewardsInfo& present : co_await Extractor::GetSpecialRaidBossAsync(_master))
        if (RaidSpecialBossMaster::OfBoss(present.SpecialRaidBossInfo->BossId) == special)
            specialRaidBossInfo = *present.SpecialRaidBossInfo;
    _rewardsInfoCarousel->SetData(
        Extractor::Infos{{.Type = EventRewardsType::SpecialRaidBoss, .SpecialRaidBossInfo = specialRaidBossInfo}});
}

Task<> EventRewardsPresenter::FinishOpenAsync() {
    co_await EventSceneBase::FinishOpenAsync();
    if (const auto* data = BaseOf(_info->EventData))
        co_await ShowPointRewardsAsync(_master, data->Ranks, _info->LastRewardRequiredPoints, DestroyToken());
}

} // namespace Zav
