#pragma once
#include "localserver/features/events/EventFeature.h"
#include "localserver/features/rave/Trends.h"
#include "shared/events/RavePlay.h"

namespace LocalServer {

struct RaveRecording {
    int score = 0; ///< with the bonus of the members
    DateTime date;

    FIELDS(score, date)
};

struct RaveState {
    static constexpr std::string_view Key = "Rave";

    DateTime start;                               ///< of the event
    std::map<int, RaveRecording> recordings;      ///< the best of each song, for all clubs
    int recordingLives = 0;                       ///< how many lives were recordings
    OrderedMap<int, EventRaveDeckMusicSet> decks; ///< by club
    // Of the shift `shiftId`:
    int shiftId = 0;
    std::map<int, int> battles; ///< how many, by song
    bool hasWon = false;

    FIELDS(start, recordings, recordingLives, decks, shiftId, battles, hasWon)
};

RaveState& GetRaveState(Player& player, const EventMaster& event);

/// The current shift. Refuses any other, and an event that is no open rave.
EventRaveShiftMaster::Row RequireShift(const Player& player, int eventId, int shiftId);
/// Whether the player's tier opens the club.
bool IsOpen(Player& player, const EventMaster& event, const EventRaveClubMaster& club);
/// Refuses a club that is closed to the player.
EventRaveClubMaster::Row RequireClub(Player& player, const EventMaster& event, int clubId);

int GetAudience(Player& player, const EventMaster& event);
/// The rank that decides about the two highest tiers.
int GetTierRank(Player& player, const EventMaster& event);

/// A club's trends as the player knows them: a name only once a song of the trend was recorded.
std::vector<EventRaveMusicTrend> DescribeMusicTrends(Player& player, const RaveState& state, const RaveTrends& trends);
/// Whether the player has recorded a song of the trend.
bool IsFound(const RaveState& state, const MusicTrend& trend);

// ---- decks

/// What a party brings on stage in one turn.
EventRavePlayTurn MakeTurn(World& world, const UserResponse& owner, const RaveTrends& trends, int musicId,
                           std::span<const std::shared_ptr<Card>> cards, int recordingScore, int earlierBattles);
/// The turn of a party of the player's deck. Without a shift nothing is in trend.
EventRavePlayTurn MakeTurn(Player& player, const EventMaster& event, int clubId, int party);
/// What the turns of all parties of a club's deck are expected to reach.
std::vector<EventRaveTurnExpectationScore> GetExpectations(Player& player, const EventMaster& event, int clubId);
EventRaveTurnExpectationScore GetExpectation(const EventRavePlayTurn& turn);
/// The player's deck for the club, with all its slots.
EventRaveDeckMusicSet GetDeck(const RaveState& state, int clubId);
/// The best recorded songs, and the cards that bring most.
EventRaveDeckMusicSet Recommend(Player& player, const EventMaster& event, const EventRaveClubMaster& club);

} // namespace LocalServer
