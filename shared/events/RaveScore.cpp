/*
 * Turns the raw turns of a battle into points for both sides and compares them on song, members
 * and performance. `RaveScore` builds a `RaveUserScore` for each side of one turn, and
 * `CountRaveWins` repeats this turn by turn.
 */
#include "shared/events/RaveScore.h"

#include "shared/masters/EventRaveMasters.h"

#include <numeric>

namespace Shared {

RaveUserScore::RaveUserScore(const EventRavePlayTurn& playTurn) {
    if (playTurn.RecordingScore == EventRavePlayTurn::Unmeasurable)
        Initialize(EventRavePlayTurn::Unmeasurable);
    else
        Initialize(playTurn);
}

void RaveUserScore::Initialize(const EventRavePlayTurn& playTurn) {
    // The penalty is added as it is, so only a negative one lowers the score.
    MusicScore = RepeatPenalty = playTurn.RepeatPenalty;
    for (const auto& group : EventRaveMusicTrendGroupMaster::GetList()) {
        // Repeated ids count: three hits on a group worth 20 give 60. A group without hits is
        // still entered, with 0.
        const int hits = int(std::ranges::count(playTurn.MusicTrendGroupIds, group->Id));
        MusicScore += MusicTrendScoreDictionary[group->Id] = group->EffectValue * hits;
    }
    // Positions outside the party and unknown trends are skipped and add nothing.
    for (const auto& [position, trendIds] : playTurn.MemberTrendIds)
        if (position >= 0 && position < std::ssize(MemberScores))
            for (const int id : trendIds)
                if (const auto trend = EventRaveMemberTrendMaster::GetOrDefault(id))
                    MemberScores[size_t(position)] += trend->EffectValue;
    MemberScore = std::accumulate(MemberScores.begin(), MemberScores.end(), 0);
    RecordingScore = playTurn.RecordingScore;
    DeckPowerScore = playTurn.DeckPowerScore;
    PlayScore = RecordingScore + DeckPowerScore;
}

void RaveUserScore::Initialize(int score) {
    for (const auto& group : EventRaveMusicTrendGroupMaster::GetList())
        MusicTrendScoreDictionary[group->Id] = score;
    MemberScores.fill(score);
    // The totals are set, not summed, because adding up `Unmeasurable` would overflow.
    MusicScore = MemberScore = RecordingScore = DeckPowerScore = PlayScore = score;
}

// `at` throws if either side lacks that turn.
RaveScore::RaveScore(const EventRavePlayResult& result, int musicCount)
    : User(result.UserTurns.at(size_t(musicCount))), Npc(result.NPCTurns.at(size_t(musicCount))) {}

int RaveScore::ResultStatus() const {
    // A vote gives 1, 0 or -1, so one won, one lost and one tied make 0.
    const auto compare = [](int own, int other) { return int(own > other) - int(own < other); };
    return compare(User.MusicScore, Npc.MusicScore) + compare(User.MemberScore, Npc.MemberScore) +
           compare(User.PlayScore, Npc.PlayScore);
}

int RaveScore::CountWonThemes() const {
    // Ties count in full here: three of them give 3, while `ResultStatus` gives 0.
    return int(User.MusicScore >= Npc.MusicScore) + int(User.MemberScore >= Npc.MemberScore) +
           int(User.PlayScore >= Npc.PlayScore);
}

// A turn with a status of 0 counts as won. `turnCount` must not exceed the turns of either side.
int CountRaveWins(const EventRavePlayResult& result, int turnCount) {
    int wins = 0;
    for (int turn = 0; turn < turnCount; ++turn)
        wins += RaveScore(result, turn).ResultStatus() >= 0;
    return wins;
}

} // namespace Shared
