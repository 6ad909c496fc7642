// The songs that a player has recorded for the battles, and what is known of the trends that they belong to.
#include "localserver/features/live/SoloLive.h"
#include "localserver/features/missions/PlayerAction.h"
#include "localserver/features/rave/Rave.h"
#include "localserver/game/Feature.h"
#include "shared/events/RaveRules.h"
#include "shared/live/LiveFinish.h"
#include "shared/live/LiveResult.h"
#include "shared/live/LiveStart.h"
#include "shared/masters/ChartMaster.h"
#include "shared/player/Deck.h"
#include "shared/services/IEventRaveService.h"

#include <ranges>

namespace LocalServer {
namespace {

/// The songs of the trends that the player has found, by trend group.
OrderedMap<int, std::vector<int>> FindKnownSongs(Player& player, const RaveState& state, int shiftId, int clubId) {
    // Trends without a recorded song are left out altogether, not listed as empty, so the caller
    // can't tell from the result that they exist.
    OrderedMap<int, std::vector<int>> songs;
    for (const auto& [group, trend] : GetRaveTrends(player.world, shiftId, clubId).music)
        if (IsFound(state, trend))
            songs[group] = trend.FindSongs(player.data, player.now);
    return songs;
}

EventRaveMusicInfo GetMusicInfo(Player& player, int eventId, int clubId) {
    const auto event = RequireEvent(player, eventId, EventType::Rave);
    const auto shift = FindRaveShift(player.now);
    // The shift running now must belong to the event asked for. The lines below rely on it when
    // they read the shift's id.
    Require(shift && shift->EventId == eventId, ApiStatusCode::TermsNotValid);
    RequireClub(player, *event, clubId);
    const RaveState& state = GetRaveState(player, *event);
    const auto trends = GetRaveTrends(player.world, shift->Id, clubId);
    EventRaveMusicInfo info{.KnownMusicTrends = FindKnownSongs(player, state, shift->Id, clubId)};
    // Recordings from every club are listed. Only the trend groups added to them depend on the
    // club and the shift.
    for (const auto& [id, recording] : state.recordings)
        info.RecordingLiveData.push_back({id, recording.score, recording.date, trends.FindGroups(id)});
    // The set lists a song once even if several trends share it or it is a hint as well, and puts
    // the ids in ascending order.
    std::set<int> inTrend;
    for (const auto& [group, songs] : info.KnownMusicTrends)
        inTrend.insert(songs.begin(), songs.end());
    for (const auto& hint : DescribeMusicTrends(player, state, trends))
        inTrend.insert(hint.HintMusicId);
    info.TrendMusicIds.assign(inTrend.begin(), inTrend.end());
    // The next shift is looked up as the current id plus one. If there is none, or it belongs to
    // another event, the field keeps its default.
    if (const auto next = EventRaveShiftMaster::GetOrDefault(shift->Id + 1); next && next->EventId == eventId)
        info.NextMusicTrends = FindKnownSongs(player, state, next->Id, clubId);
    return info;
}

/// The live's score with the bonus of the members.
int GetRecordedScore(const LiveFinished& live) {
    // Only the main cards at the front of the result count for the bonus.
    std::vector<int> members;
    for (const auto& card : live.result.Cards | std::views::take(Deck::MainCardInDeckCount))
        members.push_back(card->Id);
    return EventRaveRecordingBonusCardMaster::GetRecordingBonusTotalEffectValue(live.finish.ScoreData.Score, members);
}

void Record(Player& player, const LiveFinished& live) {
    constexpr int LivesPerReward = 3;
    const auto shift = FindRaveShift(player.now);
    // Exactly one chart is needed, because the lines below take the first chart and the first
    // clear info as those of the recorded song.
    if (!live.finish.IsRaveRecording || !live.isCleared || !shift || live.start.ChartIds.size() != 1)
        return;
    RaveState& state = GetRaveState(player, *shift->Event());
    // A song without a recording gets an entry with score 0 here, so its first recording reports 0
    // as the previous score.
    RaveRecording& recording = state.recordings[ChartMaster::Get(live.start.ChartIds.front())->MusicPrimaryKey];
    // The stored record of the chart knows nothing of recordings.
    auto& record = live.result.ClearInfos.begin()->second;
    // The pointer is swapped for a copy before the write, so the previous score doesn't end up in
    // the shared record.
    record = std::make_shared<ClearInfo>(*record);
    // This must come before the update below, as `recording` refers to the stored entry. With a
    // best of 800 and a new 900, 800 is reported and 900 stored.
    record->EventRaveRecordingLivePrevScore = recording.score;
    // An equal score also replaces the entry, which renews its date.
    if (const int score = GetRecordedScore(live); score >= recording.score)
        recording = {score, player.now};
    player.Emit(PlayerAction{MissionCondition::RecordSongs});

    // Every recording counts here, even one that beats nothing. The counter goes up first, so the
    // rewards come with the 3rd, 6th and 9th.
    if (++state.recordingLives % LivesPerReward == 0)
        GiveLiveRewards(player, player.world.Settings<RaveSettings>().Recording, 1, live.result,
                        LiveDropRewardPlayType::Event);
}

} // namespace

FEATURE(RaveRecordings) {
    feature.Answer(&IEventRaveService::GetMusicInfoAsync, GetMusicInfo);
    feature.On<LiveFinished>(Record);
}

} // namespace LocalServer
