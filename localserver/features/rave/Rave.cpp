// The rave: clubs with trends that change with each shift, in which players battle for an audience.
#include "localserver/features/rave/Rave.h"

#include "localserver/features/events/EventRecords.h"
#include "localserver/game/Feature.h"
#include "shared/events/RaveRules.h"
#include "shared/events/RaveSeason.h"
#include "shared/masters/ChartMaster.h"
#include "shared/services/IEventRaveService.h"

namespace LocalServer {
namespace {

// PrepareVeteran chooses the open clubs by this value and adds it to the season, and the
// VeteranPointsAsked handler gives it as the event's points. One constant keeps decks and audience
// in step.
constexpr int VeteranAudience = 1'500;

/// Stays when the event returns.
struct RaveTutorial {
    static constexpr std::string_view Key = "RaveTutorial";

    RaveTutorialPhase phase = RaveTutorialPhase::Start;

    FIELDS(phase)
};

EventMaster::Row RequireRave(const Player& player, int eventId) {
    return RequireEvent(player, eventId, EventType::Rave);
}

// Describes the trends of a club in one shift, together with those of the shift after it. What the
// player has recorded decides which trend names are shown.
EventRaveShiftClub DescribeClub(Player& player, const RaveState& state, const EventRaveShiftMaster& shift, int clubId) {
    const auto current = GetRaveTrends(player.world, shift.Id, clubId);
    EventRaveShiftClub club{.CurrentMemberTrendIds = current.memberIds,
                            .CurrentMusicTrends = DescribeMusicTrends(player, state, current)};
    // The next shift is the one with the following id. The check of its event leaves the preview
    // empty in the last shift of a rave.
    if (const auto next = EventRaveShiftMaster::GetOrDefault(shift.Id + 1); next && next->EventId == shift.EventId) {
        const auto trends = GetRaveTrends(player.world, next->Id, clubId);
        club.NextMemberTrendIds = trends.memberIds;
        club.NextMusicTrends = DescribeMusicTrends(player, state, trends);
    }
    return club;
}

EventRaveCurrentStatus GetMap(Player& player, int eventId) {
    const auto event = RequireRave(player, eventId);
    const RaveState& state = GetRaveState(player, *event);
    EventRaveCurrentStatus map{GetAudience(player, *event), GetTierRank(player, *event)};
    // Between shifts the map has audience and rank but no clubs. Clubs that are not yet open to
    // the player are described too.
    if (const auto shift = FindRaveShift(player.now))
        for (const auto& club : EventRaveClubMaster::GetList())
            map.CurrentClubs[{club->Id, shift->Id}] = DescribeClub(player, state, *shift, club->Id);
    return map;
}

EventRaveShiftClub GetShiftInfo(Player& player, int eventId, int shiftId, int clubId) {
    // Accepts the running shift alone; shifts that are over go through GetPreviousShifts.
    const auto shift = RequireShift(player, eventId, shiftId);
    const auto event = shift->Event();
    RequireClub(player, *event, clubId);
    return DescribeClub(player, GetRaveState(player, *event), *shift, clubId);
}

EventRavePastShiftClub GetPreviousShifts(Player& player, int eventId, int clubId, int shiftId) {
    const auto event = RequireRave(player, eventId);
    const RaveState& state = GetRaveState(player, *event);
    // Looks the club up but, unlike GetShiftInfo, does not ask whether it is open to the player.
    EventRaveClubMaster::Get(clubId);
    EventRavePastShiftClub past;
    // `shiftId` itself is excluded, and so are shifts that have not ended.
    for (const auto& shift : EventRaveShiftMaster::GetList())
        if (shift->EventId == eventId && shift->Id < shiftId && shift->EndDate < player.now) {
            const auto trends = GetRaveTrends(player.world, shift->Id, clubId);
            // Hints, names and song counts follow the player's present state and the songs
            // available now, not those at the time of the shift.
            past.MusicTrends[shift->Id] = DescribeMusicTrends(player, state, trends);
            past.MemberTrendIds[shift->Id] = trends.memberIds;
        }
    return past;
}

void DescribePlayer(Player& player, const EventInfoAsked& asked) {
    // Infos of other event types hold another alternative and are left alone.
    auto* data = std::get_if<EventRaveData>(&asked.info.EventData);
    if (!data)
        return;
    data->TutorialPhase = player.State<RaveTutorial>().phase;
    data->AudienceCount = GetAudience(player, asked.event);
    data->TierRank = GetTierRank(player, asked.event);
    // GetExpectations fetches the same state again during this loop. That may clear battles after
    // a shift change, but it does not touch `decks`, so the iteration stays valid.
    for (const auto& [clubId, deck] : GetRaveState(player, asked.event).decks)
        data->DeckWithPowers[clubId] = {deck, GetExpectations(player, asked.event, clubId)};
}

/// A season ends with its last rave. The one before it stays in view. The event's own rankings are hidden while they
/// are counted.
EventRaveRanking GetRankings(Player& player, int eventId) {
    using enum EventPhase;
    const auto event = RequireEvent(player, eventId, EventType::Rave, {Open, Counting, Results});
    EventRaveRanking rankings;
    // An empty set while counting, so the loop below fills neither the event's ranking nor those
    // of its shifts. The season rankings further down are still filled.
    const EventRankings own = event->IsCountingTerm(player.now) ? EventRankings() : GetEventRankings(player, *event);
    // The first part of the key is the aggregation's id. The event has one main ranking, while
    // shift rankings are collected under their full keys.
    for (const auto& [key, ranking] : own) {
        const auto aggregation = EventAggregationBaseMaster::Get(key.first);
        if (aggregation->AggregationType == EventAggregationType::MainAddPoint)
            rankings.EventRanking = {key.first, ranking};
        else if (aggregation->AggregationType == EventAggregationType::RaveShiftPoint)
            rankings.ShiftRanking[key] = ranking;
    }
    const int season = FindRaveSeason(eventId);
    if (const auto current = FindRaveSeasonAggregation(season))
        rankings.SplitRanking = GetEventRanking(player, current->Id);
    // If the number before has no aggregation, as before a first season, the former ranking stays
    // empty.
    if (const auto former = FindRaveSeasonAggregation(season - 1))
        rankings.BeforeSplitRanking = {season - 1, GetEventRanking(player, former->Id)};
    return rankings;
}

/// Recordings of the songs that they have played, and a deck for every club that is open to them.
void PrepareVeteran(Player& player) {
    player.State<RaveTutorial>().phase = RaveTutorialPhase::Completed;
    // Covers each rave that has not ended, including those that have not started.
    for (const auto& event : EventMaster::GetList())
        if (event->Type == EventType::Rave && player.now < event->EndDate) {
            RaveState& state = GetRaveState(player, *event);
            for (const auto& [chartId, record] : player.data.ChartClearInfos)
                if (const auto chart = ChartMaster::GetOrDefault(chartId);
                    chart && !chart->IsVanticLesson() && record->SoloScore > 0) {
                    // A song has several charts, and the best solo score wins: 610'000 on one and
                    // 745'000 on another leave 745'000. Dated to the start of the event.
                    RaveRecording& recording = state.recordings[chart->MusicPrimaryKey];
                    recording = {std::max(recording.score, record->SoloScore), event->StartDate};
                }
            // Uses the constant instead of the player's audience, so it does not depend on whether
            // the event's points have been given yet.
            const auto tier = EventRaveClubTierMaster::GetCurrentClubTier(0, VeteranAudience, 0);
            // Runs after the recordings are filled in, because Recommend ranks recorded songs;
            // earlier it would find none of these. Without a tier no decks are made.
            for (const auto& club : EventRaveClubMaster::GetList())
                if (tier && club->TierType <= tier->Type)
                    state.decks[club->Id] = Recommend(player, *event, *club);
            // The event's own points are not added here; the VeteranPointsAsked handler names
            // them.
            if (const auto season = FindRaveSeasonAggregation(FindRaveSeason(event->Id)))
                AddEventPoints(player, season->Id, VeteranAudience);
        }
}

} // namespace

// Reading the state also brings it up to date, so callers should come through here instead of
// GetEventState. Otherwise they could see penalties and the first win of a former shift.
RaveState& GetRaveState(Player& player, const EventMaster& event) {
    RaveState& state = GetEventState<RaveState>(player, event);
    const auto shift = FindRaveShift(player.now);
    // The exchange stores the new shift and returns the old one. If they differ, battle counts and
    // the first win start again, while recordings and decks stay. Between shifts nothing is
    // changed.
    if (shift && std::exchange(state.shiftId, shift->Id) != shift->Id)
        state.battles = {}, state.hasWon = false;
    return state;
}

// The shift must be the one running now, and id and event must both match. A client that still
// shows a former shift is refused with TermsNotValid.
EventRaveShiftMaster::Row RequireShift(const Player& player, int eventId, int shiftId) {
    RequireRave(player, eventId);
    const auto shift = FindRaveShift(player.now);
    Require(shift && shift->Id == shiftId && shift->EventId == eventId, ApiStatusCode::TermsNotValid);
    return shift;
}

bool IsOpen(Player& player, const EventMaster& event, const EventRaveClubMaster& club) {
    const auto tier = EventRaveClubTierMaster::GetCurrentClubTier(0, GetAudience(player, event), 0);
    // A club is open from its own tier upwards, so the order of the enum's values matters. A
    // player without a tier counts as Rookie.
    return club.TierType <= (tier ? tier->Type : RAVEClubTierType::Rookie);
}

EventRaveClubMaster::Row RequireClub(Player& player, const EventMaster& event, int clubId) {
    const auto club = EventRaveClubMaster::Get(clubId);
    Require(IsOpen(player, event, *club));
    return club;
}

int GetAudience(Player& player, const EventMaster& event) {
    const auto main = GetMainAggregation(event);
    // An event without a main aggregation counts as an audience of 0, which also decides the open
    // clubs. GetTierRank does the same with the rank.
    return main ? GetEventPoints(player, main->Id) : 0;
}

int GetTierRank(Player& player, const EventMaster& event) {
    const auto main = GetMainAggregation(event);
    return main ? GetEventRank(player, main->Id).Rank : 0;
}

// One recorded song that fits is enough to find a trend. Recordings whose song is not in the
// masters are passed over.
bool IsFound(const RaveState& state, const MusicTrend& trend) {
    return std::ranges::any_of(state.recordings, [&](auto& recording) {
        const auto music = MusicMaster::GetOrDefault(recording.first);
        return music && trend.Fits(*music);
    });
}

std::vector<EventRaveMusicTrend> DescribeMusicTrends(Player& player, const RaveState& state, const RaveTrends& trends) {
    std::vector<EventRaveMusicTrend> described;
    for (const auto& [group, trend] : trends.music) {
        // Trends without any available song are skipped, which also means that `min_element` below
        // has an element to return.
        const auto songs = trend.FindSongs(player.data, player.now);
        if (songs.empty())
            continue;
        // A song that the player can record, and that is no hint for another trend, if there is one.
        const auto rate = [&](int id) {
            // Being a hint already weighs more than not being owned: a new owned song rates 0, a
            // new one that is not owned 1, an owned one used once 2. `described` grows with the
            // loop, so each trend sees the hints before it. Repeats happen when nothing else fits.
            return 2 * std::ranges::count(described, id, &EventRaveMusicTrend::HintMusicId) +
                   !MusicMaster::Get(id)->IsOwnedBy(player.data, player.now);
        };
        // The name stays empty until the player has found the trend; hint and number of songs are
        // given regardless.
        described.push_back({.TrendGroupId = group,
                             .HintMusicId = *std::ranges::min_element(songs, {}, rate),
                             .TrendName = IsFound(state, trend) ? trend.Name : "",
                             .TrendNum = int(songs.size())});
    }
    return described;
}

FEATURE(Rave) {
    feature.Answer(&IEventRaveService::GetCurrentRaveMapAsync, GetMap);
    feature.Answer(&IEventRaveService::GetShiftInfoAsync, GetShiftInfo);
    feature.Answer(&IEventRaveService::GetPreviousShiftInfosAsync, GetPreviousShifts);
    feature.Answer(&IEventRaveService::GetRankingAsync, GetRankings);
    feature.Answer(&IEventRaveService::GetTutorialPhaseAsync,
                   [](Player& player) { return player.State<RaveTutorial>().phase; });
    feature.Answer(&IEventRaveService::UpdateTutorialPhaseAsync,
                   [](Player& player, RaveTutorialPhase phase) { player.State<RaveTutorial>().phase = phase; });
    feature.On<EventInfoAsked>(DescribePlayer);
    feature.On<VeteranPrepared>([](Player& player, auto&) { PrepareVeteran(player); });
    // Other event types are left as they are, for their own features to answer.
    feature.On<VeteranPointsAsked>([](Player&, const VeteranPointsAsked& asked) {
        if (asked.event.Type == EventType::Rave)
            asked.points = VeteranAudience;
    });
    feature.On<RivalPointsAsked>([](Player&, const RivalPointsAsked& asked) {
        if (asked.aggregation.Event()->Type != EventType::Rave)
            return;
        // Rivals get from 20 to 1'200 points in a shift's ranking, and from 100 to 6'000 in the
        // other rankings of a rave, which are not limited to one shift.
        const bool isOfShift = asked.aggregation.AggregationType == EventAggregationType::RaveShiftPoint;
        asked.least = isOfShift ? 20 : 100, asked.most = isOfShift ? 1'200 : 6'000;
    });
}

} // namespace LocalServer
