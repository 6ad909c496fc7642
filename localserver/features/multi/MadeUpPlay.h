#pragma once
#include "localserver/game/Player.h"
#include "shared/live/MultiLiveHub.h"

namespace LocalServer {

/// How a made-up player plays a song: everything grows with the share of the song that has passed.
struct MadeUpPlay {
    int score = 0; ///< at the end
    int notes = 0;
    int greats = 0, goods = 0, misses = 0; ///< of the notes

    /// About what the room needs from each player for an A or more.
    static MadeUpPlay Make(const std::vector<int>& chartIds, float roomMultiplier, Dice& dice);
    ScoreData After(float share) const;
    MultiLiveResult Result() const;
};

/// A song that the player owns. Where `isFairUse` is set, it may be shown in streams.
int DrawSong(Player& player, bool isFairUse);
/// One chart for each song.
std::vector<int> DrawCharts(const std::vector<int>& musicIds, Dice& dice);

} // namespace LocalServer
