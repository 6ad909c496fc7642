/*
 * Turns the server's answers into the records that the battle screens share. RaveOpponentModel
 * flattens a target into what is displayed, and RaveData joins it with the result and settles the
 * number of turns.
 */
#include "client/scenes/events/rave/battle/RaveData.h"

namespace Zav {

// The sign of the target's id decides the kind: -7 gives `NpcId` 7, and 7 gives 0, a player. The
// cards are moved out of `target` here, so the body has to read `CardDatas`.
RaveOpponentModel::RaveOpponentModel(EventRavePlayTarget target, int eventId, int shiftId, int clubId,
                                     EventRaveShiftClub shiftClubData)
    : TargetId(target.Id), NpcId(target.Id < 0 ? -target.Id : 0), TierType(target.Tier),
      CardDatas(std::move(target.DeckCards)), TurnExpectationScores(std::move(target.DeckPower)),
      ChallengeRewards(std::move(target.ChallengeRewards)), EventId(eventId), ShiftId(shiftId), ClubId(clubId),
      ShiftClubData(std::move(shiftClubData)) {
    if (IsNpc()) {
        const auto npc = EventRaveNPCMaster::GetOrDefault(int(NpcId));
        Name = npc ? npc->Name : "";
        LeaderCard = CardDatas.empty() ? nullptr : CardDatas.front();
    } else if (target.Profile) {
        Name = target.Profile->Nickname;
        LeaderCard = target.Profile->ProfileCard;
    }
    const auto club = EventRaveClubMaster::GetOrDefault(clubId);
    // Keeps at most one song for each party of the club: five songs and a `PartyCount` of 3 leave
    // three. An unknown club leaves none, and a negative count is raised to 0 before the cast,
    // which would make it huge.
    target.MusicIds.resize(std::min(target.MusicIds.size(), size_t(club ? std::max(club->PartyCount, 0) : 0)));
    // Unknown songs stay in the list as null, so that the index still equals the turn.
    for (const int id : target.MusicIds)
        MusicMasters.push_back(MusicMaster::GetOrDefault(id));
}

bool RaveOpponentModel::IsHidden() const {
    // The first turn speaks for all of them, and the check for an empty list protects `front`.
    return !TurnExpectationScores.empty() &&
           TurnExpectationScores.front().MusicScore == EventRaveTurnExpectationScore::HiddenOpponent;
}

std::shared_ptr<RaveData> RaveData::Create(EventRavePlayResult result, std::shared_ptr<const RaveOpponentModel> model,
                                           int partyDeckCount) {
    auto data = std::make_shared<RaveData>();
    // A battle has no more turns than both sides have played.
    data->PartyDeckCount = std::min({partyDeckCount, int(result.UserTurns.size()), int(result.NPCTurns.size())});
    // Moved only after the turns have been counted, since the count reads the sizes of both lists
    // in `result`.
    data->Result = std::move(result);
    data->Model = std::move(model);
    return data;
}

} // namespace Zav
