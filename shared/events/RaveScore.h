#pragma once
#include "shared/events/RavePlay.h"

namespace Shared {

/// The points of one side of a battle in one turn. All of them are `EventRavePlayTurn::Unmeasurable` for an opponent
/// whom nobody can beat.
struct RaveUserScore {
    explicit RaveUserScore(const EventRavePlayTurn& playTurn);

    OrderedMap<int, int> MusicTrendScoreDictionary; ///< by trend group, for every group
    int RepeatPenalty = 0;
    int MusicScore = 0;
    std::array<int, EventRaveData::PartyDeckCount> MemberScores{}; ///< by position in the party
    int MemberScore = 0;
    int RecordingScore = 0;
    int DeckPowerScore = 0;
    int PlayScore = 0; ///< recording and deck power

  private:
    void Initialize(const EventRavePlayTurn& playTurn);
    void Initialize(int score);
};

/// Who won a turn, and by how much.
struct RaveScore {
    RaveScore(const EventRavePlayResult& result, int musicCount);

    RaveUserScore User;
    RaveUserScore Npc; ///< the opponent, also if it is a player

    /// From -3 to 3: the votes on song, members and performance that the player won, less those that were lost. The
    /// turn belongs to the player unless this is negative.
    int ResultStatus() const;
    /// How many of the three votes the player won or tied.
    int CountWonThemes() const;
};

/// How many of the first `turnCount` turns the player won.
int CountRaveWins(const EventRavePlayResult& result, int turnCount);
/// Whether that many wins are enough: half of the turns, rounded up.
inline bool IsRaveWon(int wins, int turnCount) { return (turnCount + 1) / 2 <= wins; }

} // namespace Shared
