// The songs that a player has recorded for the battles, and what is known of the trends that they belong to.
#include "localserver/features/rave/Rave.h"
#include "localserver/game/Feature.h"
#include "shared/events/RaveRules.h"
#include "shared/services/IEventRaveService.h"

namespace LocalServer {
namespace {

/// The songs of the trends that the player has found, by trend group.
OrderedMap<int, std::vector<int>> FindKnownSongs(Player& player, const RaveState& state, int shiftId, int clubId) {
    OrderedMap<int, std::vector<int>> songs;
    for (const auto& [group, trend] : GetRaveTrends(player.world, shiftId, clubId).music)
        if (IsFound(state, trend))
            songs[group] = trend.FindSongs(player.data, player.now);
    return songs;
}

EventRaveMusicInfo GetMusicInfo(Player& player, int eventId, int clubId) {
    const auto event = RequireEvent(player, eventId, EventType::Rave);
    const auto shift = FindRaveShift(player.now);
    Require(shift && shift->EventId == eventId, ApiStatusCode::TermsNotValid);
    RequireClub(player, *event, clubId);
    const RaveState& state = GetRaveState(player, *event);
    const auto trends = GetRaveTrends(player.world, shift->Id, clubId);
    EventRaveMusicInfo info{.KnownMusicTrends = FindKnownSongs(player, state, shift->Id, clubId)};
    for (const auto& [id, recording] : state.recordings)
        info.RecordingLiveData.push_back({id, recording.score, recording.date, trends.FindGroups(id)});
    for (const auto& [group, songs] : info.KnownMusicTrends)
        for (const int id : songs)
            if (std::ranges::count(info.TrendMusicIds, id) == 0)
                info.TrendMusicIds.push_back(id);
    if (const auto next = EventRaveShiftMaster::GetOrDefault(shift->Id + 1); next && next->EventId == eventId)
        info.NextMusicTrends = FindKnownSongs(player, state, next->Id, clubId);
    return info;
}

} // namespace

FEATURE(RaveRecordings) { feature.Answer(&IEventRaveService::GetMusicInfoAsync, GetMusicInfo); }

} // namespace LocalServer
