#include "client/scenes/events/rewards/EventRewardsPresenter.h"

#include "client/api/ApiClient.h"
#include "client/app/EndedEvent.h"
#include "client/data/player/Player.h"
#include "client/scenes/events/rewards/EventRewardsViews.h"
#include "shared/events/RaveSeason.h"
#include "shared/services/IEventRaveService.h"
#include "shared/services/IEventService.h"

COMPONENT(Zav::EventRewardsPresenter)

namespace Zav {
namespace {

using Extractor = EventRewardInfoExtractor;

void Append(Extractor::Infos& infos, const Extractor::Infos& more) {
    std::ranges::copy(more, std::back_inserter(infos));
}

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

Task<> EventRewardsPresenter::InitializeAsync(EventMaster::Row currentEvent, EventRanks myRankings,
                                              EventInfo eventInfo) {
    SetEvent(currentEvent);
    const auto aggregations = Extractor::GetCurrentEventAggregations(*currentEvent);
    Extractor::Infos infos;
    for (const auto& aggregation : aggregations)
        Append(infos, Extractor::GetInfoList(aggregation, myRankings));
    Append(infos, co_await Extractor::GetSpecialRaidBossAsync(currentEvent));
    const auto information = std::make_shared<const EventInfo>(std::move(eventInfo));
    if (currentEvent->IsAllScoreEvent)
        for (const auto& aggregation : aggregations)
            Append(infos, Extractor::GetAggregationPointRewardInfos(aggregation, information,
                                                                    currentEvent->AllScoreMinContribution));
    _rewardsInfoCarousel->SetData(infos);
}

Task<> EventRewardsPresenter::InitializeForRaveAsync(EventMaster::Row currentEvent) {
    SetEvent(currentEvent);
    const EventInfo eventInfo =
        co_await OrLeaveEventAsync(ApiClient::Create<IEventService>().GetInfoAsync(currentEvent->Id));
    const EventRaveRanking ranking =
        co_await OrLeaveEventAsync(ApiClient::Create<IEventRaveService>().GetRankingAsync(currentEvent->Id));
    _rewardsInfoCarousel->SetData(Extractor::GetRaveRewardInfo(
        FindRaveSeasonAggregation(FindRaveSeason(currentEvent->Id)),
        Extractor::GetCurrentEventAggregations(*currentEvent), eventInfo, FindOwnRank(ranking.SplitRanking)));
}

void EventRewardsPresenter::InitializeAsSpecialRaidBoss(RaidBossInfo specialRaidBossInfo) {
    SetEvent(RaidBossMaster::Get(specialRaidBossInfo.BossId)->Aggregation()->Event());
    _rewardsInfoCarousel->SetData(Extractor::Infos{
        {.Type = EventRewardsType::SpecialRaidBoss, .SpecialRaidBossInfo = std::move(specialRaidBossInfo)}});
}

} // namespace Zav
