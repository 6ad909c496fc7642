// What a live earns in the event that was open when it began.
#include "localserver/features/events/EventFeature.h"
#include "localserver/features/events/EventRecords.h"
#include "localserver/features/live/SoloLive.h"
#include "localserver/game/Feature.h"
#include "shared/DefinedGameTextType.h"
#include "shared/events/EventPoints.h"
#include "shared/masters/ChartMaster.h"
#include "shared/masters/EventCardBonusMasters.h"

namespace LocalServer {
namespace {

// The score is divided as a whole number, so 1'234'567 gives 1'234 points. The tickets are the
// amount before the boost multiplier.
constexpr int ScorePerPoint = 1'000, TicketsPerVoltage = 5;

// Remembers the event across the live, since it may have closed by the time that the live ends.
struct EventOfLive {
    static constexpr std::string_view Key = "EventOfLive";

    int eventId = 0; ///< the event that was open when the running live began, or 0

    FIELDS(eventId)
};

/// Null when the live does not count. Some kinds count their own lives.
EventMaster::Row FindEvent(Player& player, const LiveFinished& live) {
    const auto event = EventMaster::GetOrDefault(player.State<EventOfLive>().eventId);
    const bool isPaid = live.start.VoltageUseCount > 0 || live.start.BoostUseCount > 0;
    // A live counts only if it was cleared and paid for, and outside the tutorial. From the
    // announcement of the results on nothing may be added, because the rankings are settled then.
    if (!event || !live.isCleared || !isPaid || player.data.TutorialPhase != TutorialPhase::None ||
        event->ResultAnnouncementDate <= player.now)
        return nullptr;
    const auto own = EventAggregationBaseMaster::GetOrDefault(live.start.EventAggregationId);
    const bool isOfEvent = own && own->EventId == event->Id;
    // A raid also counts lives that were started for one of its own aggregations. An aggregation
    // of another event doesn't help.
    return CountsOrdinaryLives(event->Type) || (isOfEvent && event->Type == EventType::Raid) ? event : nullptr;
}

int GetMatchPoints(const EventMaster& event, const LiveResult& result, int scorePoints) {
    int percent = 0;
    // The percentages of the cards are added before they are applied once. Cards with 20 and 30
    // percent on 45 score points give 45 * 50 / 100 = 22, rounded down. Cards without a bonus row
    // add nothing.
    for (const auto& card : result.Cards)
        if (const auto bonus = EventCardBonusMaster::GetOrDefault({event.Id, card->Id}))
            percent += bonus->BonusValue;
    return int(int64_t(scorePoints) * percent / 100);
}

EventResponse DescribePoints(Player& player, const EventMaster& event, const LiveFinished& live) {
    using enum DefinedGameTextType;
    const ScoreData& play = live.finish.ScoreData;
    const int score = play.Score / ScorePerPoint;
    std::vector<ChartMaster::Row> charts;
    for (const int id : live.start.ChartIds)
        charts.push_back(ChartMaster::Get(id));
    const auto played = GetPlayedCharts(charts);
    const auto scoreRank = LiveCalculator::GetScoreRank(play.Score, LiveCalculator::GetTargetScore(played));
    const auto comboRank = LiveCalculator::GetComboRank(play.MaxCombo, played, live.finish.IsSimpleMode);

    EventResponse response{.EventId = event.Id, .TimeEfficiencyCoefficient = 1};
    response.PointDetails = {{ToText(NormalScore), score, int(scoreRank)},
                             {ToText(ComboBonusPointHeader), play.MaxCombo, int(comboRank)}};
    // A bonus of 0 gets no line in the details, so the list has two or three entries.
    if (const int match = GetMatchPoints(event, live.result, score); match > 0)
        response.PointDetails.push_back({ToText(LiveMemberBonus), match});
    response.ParameterBonusPoint =
        int(int64_t(score) * GetParameterBonusPercent(event.Id, live.result.Cards, player.data) / 100);
    return response;
}

/// In these events, ordinary lives earn the items that its own lives cost.
void GiveTickets(Player& player, const EventMaster& event, const LiveFinished& live) {
    const bool earnsTickets = event.Type == EventType::Bingo || event.Type == EventType::Medley;
    // A live with an aggregation belongs to the event itself and costs these items, so it doesn't
    // earn them. Without a stock id there is nothing to give.
    if (!earnsTickets || event.StockId == 0 || live.start.EventAggregationId != 0)
        return;
    GiveLiveRewards(player, {{RewardCategory::Stock, event.StockId, TicketsPerVoltage}}, live.result.BoostMultiplier,
                    live.result, LiveDropRewardPlayType::Event);
}

void CountLive(Player& player, const LiveFinished& live) {
    const auto event = FindEvent(player, live);
    if (!event)
        return;
    EventResponse response = DescribePoints(player, *event, live);
    response.EventData = CreateEventData(event->Type);
    EventPointFactors factors{.CardPercent = GetCardBonusPercent(event->Id, live.result.Cards),
                              .Multiplier = live.result.BoostMultiplier};
    // Sent before the points are counted, so that the handlers see the factors that are about to
    // be used.
    player.Emit(EventFactorsAsked{*event, factors});
    const int points = CountEventPoints(response.PointDetails, response.ParameterBonusPoint, factors).Total();
    // Adding to the main ranking also feeds the daily ones and those for a part of the event.
    if (const auto main = event->GetAggregationOrDefault(EventAggregationType::MainAddPoint))
        AddEventPoints(player, main->Id, points);
    const auto own = EventAggregationBaseMaster::GetOrDefault(live.start.EventAggregationId);
    // A medley's high score is the best single result, so it is compared and not added up. It uses
    // the raw score, not the event points.
    if (own && own->AggregationType == EventAggregationType::Highscore && event->Type == EventType::Medley)
        KeepBestEventPoints(player, own->Id, live.finish.ScoreData.Score);
    GiveTickets(player, *event, live);
    player.Emit(EventLiveCounted{*event, live, response, points});
    // Read after the points were added but before rewards are taken, so the client can tell which
    // thresholds this live has passed.
    response.LastRewardRequiredPoints = GetRewardedPoints(player, *event);
    // In a series that goes on, the rewards stay untaken in the record. The handler of
    // LiveSeriesEnded takes them all together at the end.
    if (!live.isContinued)
        AddChanges(*live.result.Inventory, player.GiveOrSend(TakePointRewards(player, *event), event->Name));
    // The ranks are worked out last, so they include the points of this live.
    AddEventRanks(player, *event, response.EventData);
    live.result.EventData.push_back(std::move(response));
}

} // namespace

FEATURE(EventLives) {
    feature.On<LiveStarted>([](Player& player, auto&) {
        const auto event = FindOpenEvent(player);
        // Also written when no event is open, as the id of an earlier live would otherwise remain
        // and this live would count for it.
        player.State<EventOfLive>().eventId = event ? event->Id : 0;
    });
    feature.On<LiveFinished>(CountLive);
}

} // namespace LocalServer
