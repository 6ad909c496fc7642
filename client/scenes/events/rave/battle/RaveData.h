#pragma once
#include "client/Namespace.h"
#include "shared/events/RaveScore.h"
#include "shared/masters/EventRaveMasters.h"
#include "shared/masters/MusicMaster.h"

namespace Zav {

/// An opponent of the current shift, as the screens show them.
struct RaveOpponentModel {
    RaveOpponentModel(EventRavePlayTarget target, int eventId, int shiftId, int clubId,
                      EventRaveShiftClub shiftClubData);

    int64_t TargetId;
    int64_t NpcId; ///< 0 for a player
    std::string Name;
    RAVEClubTierType TierType;
    std::vector<MusicMaster::Row> MusicMasters;   ///< one for each turn; null for a song that does not exist
    std::vector<std::shared_ptr<Card>> CardDatas; ///< four for each turn
    std::shared_ptr<Card> LeaderCard;             ///< null for an opponent without cards
    std::vector<EventRaveTurnExpectationScore> TurnExpectationScores;
    std::vector<Reward> ChallengeRewards;
    int EventId, ShiftId, ClubId;
    EventRaveShiftClub ShiftClubData;

    bool IsNpc() const { return NpcId != 0; }
    /// Nobody can beat them, and their scores are not shown.
    bool IsHidden() const;
};

/// A battle whose outcome the server has decided. The battle's screens pass it on.
struct RaveData {
    int MusicCount = 0; ///< the turn that is shown
    EventRavePlayResult Result;
    std::shared_ptr<const RaveOpponentModel> Model;
    int PartyDeckCount = 0; ///< the number of turns

    static std::shared_ptr<RaveData> Create(EventRavePlayResult result, std::shared_ptr<const RaveOpponentModel> model,
                                            int partyDeckCount);

    void AddMusicCount() { ++MusicCount; }
    bool IsLastChart() const { return PartyDeckCount == MusicCount + 1; }
    bool IsWin() const { return IsRaveWon(CountRaveWins(Result, PartyDeckCount), PartyDeckCount); }
    int ClubId() const { return Model->ClubId; }
};

} // namespace Zav
