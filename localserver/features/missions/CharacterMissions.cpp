/*
 * Keeps the progress of missions that belong to single characters and pays their rewards, among
 * them points for the character's rank. Count advances entries from PlayerAction events that name
 * characters, and Receive completes one entry and notes the rank before and after. The requests
 * for one mission, a character or a unit all go through Receive, the last two by way of ReceiveAll
 * with a different filter.
 */
#include "framework/extensions/CollectionExtensions.h"
#include "localserver/features/characters/Rank.h"
#include "localserver/features/missions/Missions.h"
#include "localserver/game/Feature.h"
#include "shared/masters/CharacterMaster.h"
#include "shared/services/IMissionService.h"

namespace LocalServer {
namespace {

using Zarodor::Extensions::GetOrDefault;

struct CharacterMissionLog {
    static constexpr std::string_view Key = "CharacterMissions";

    OrderedMap<int, MissionEntry> missions;

    FIELDS(missions)
};

// A mission that was not counted yet gives a default entry.
MissionEntry GetEntry(Player& player, int missionId) {
    return GetOrDefault(player.State<CharacterMissionLog>().missions, missionId);
}

void Count(Player& player, const PlayerAction& action) {
    if (action.characterIds.empty())
        return;
    // The tests run from left to right, so an entry is created and counted only for a mission that
    // matches the action and whose character took part. The id becomes news when that count
    // reaches the goal.
    for (const auto& mission : CharacterMissionMaster::GetList())
        if (Matches(*mission, action) && std::ranges::count(action.characterIds, mission->CharacterId) > 0 &&
            player.State<CharacterMissionLog>().missions[mission->Id].Count(action, mission->ConditionValue()))
            player.State<MissionNews>().characterMissions.push_back(mission->Id);
}

OrderedMap<int, CharacterMissionStatus> GetStatus(Player& player, int characterId) {
    OrderedMap<int, CharacterMissionStatus> status;
    for (const auto& mission : CharacterMissionMaster::GetList())
        if (mission->CharacterId == characterId) {
            const MissionEntry entry = GetEntry(player, mission->Id);
            status[mission->Id] = {entry.state, entry.value};
        }
    return status;
}

// Characters without a waiting reward get no key, rather than a zero.
OrderedMap<int, int> GetBadges(Player& player) {
    OrderedMap<int, int> badges;
    for (const auto& mission : CharacterMissionMaster::GetList())
        if (GetEntry(player, mission->Id).state == AchieveState::JustComplete)
            ++badges[mission->CharacterId];
    return badges;
}

/// Increases the character's rank. The player is only shown the new rank, so what it brings goes to the present box.
void Receive(Player& player, const CharacterMissionMaster& mission, CharacterMissionRewardResponse& response) {
    auto& entry = player.State<CharacterMissionLog>().missions[mission.Id];
    Require(entry.state == AchieveState::JustComplete);
    entry.state = AchieveState::Completed;
    response.CurrentValues[mission.Id] = entry.value; // now, because a card among the rewards adds other entries

    // Must be read before the rank points are given below, because GetRankRewards needs the old
    // rank to find what the new one brings.
    const int before = player.data.GetCharacterRank(mission.CharacterId);
    const auto give = [&](const std::vector<Reward>& rewards) {
        AddChanges(response.Inventory, player.GiveOrSend(rewards, mission.Title));
    };
    // The points for the rank are given as a reward like the others, and come first.
    give({{RewardCategory::DigRankLevel, mission.CharacterId, mission.RewardPoint}});
    give(ToRewards(mission.RewardIds));
    const auto character = CharacterMaster::Get(mission.CharacterId);
    if (const auto rewards = GetRankRewards(player, *character, before); !rewards.empty())
        player.Emit(PresentSent{rewards, Format("For the new Dig Rank of {0}", character->FirstName)});

    response.ReceivedIds.push_back(mission.Id);
    // ReceiveAll passes one response through several calls. Two missions that raise a character
    // from 3 to 4 and from 4 to 5 leave 3 as the rank before and 5 as the rank after.
    if (!response.BeforeDigRanks.contains(mission.CharacterId))
        response.BeforeDigRanks[mission.CharacterId] = before;
    response.AfterDigRanks[mission.CharacterId] = player.data.GetCharacterRank(mission.CharacterId);
}

// The state is read again for each mission just before it is received, and the request fails if
// none was waiting.
template <class F> CharacterMissionRewardResponse ReceiveAll(Player& player, F isWanted) {
    CharacterMissionRewardResponse response;
    for (const auto& mission : CharacterMissionMaster::GetList())
        if (isWanted(*mission) && GetEntry(player, mission->Id).state == AchieveState::JustComplete)
            Receive(player, *mission, response);
    Require(!response.ReceivedIds.empty());
    return response;
}

/// For veterans, the first mission of each character can be collected, and the others are half done.
void PrepareVeteran(Player& player, const VeteranPrepared&) {
    std::set<int> seen;
    for (const auto& mission : CharacterMissionMaster::GetList()) {
        // insert().second is true for the first mission of a character in table order. The others
        // get half the goal, rounded down: 2 of 5, or 0 of 1.
        const bool isReached = seen.insert(mission->CharacterId).second;
        const int goal = mission->ConditionValue();
        player.State<CharacterMissionLog>().missions[mission->Id] = {
            .value = isReached ? goal : goal / 2, .state = isReached ? AchieveState::JustComplete : AchieveState::None};
    }
}

} // namespace

FEATURE(CharacterMissions) {
    feature.Answer(&IMissionService::GetCharacterMissionStatusAsync, GetStatus);
    feature.Answer(&IMissionService::GetCharacterMissionNotRewardBadgesAsync, GetBadges);
    feature.Answer(&IMissionService::ReceiveCharacterMissionRewardAsync, [](Player& player, int missionId) {
        // The caller gets only the inventory; the ranks and values in the response are dropped.
        CharacterMissionRewardResponse response;
        Receive(player, *CharacterMissionMaster::Get(missionId), response);
        return response.Inventory;
    });
    feature.Answer(&IMissionService::ReceiveAllCharacterMissionRewardAsync, [](Player& player, int characterId) {
        return ReceiveAll(player, [=](auto& mission) { return mission.CharacterId == characterId; });
    });
    feature.Answer(&IMissionService::ReceiveAllCharacterMissionRewardPerUnitAsync, [](Player& player, int unitId) {
        return ReceiveAll(player, [=](auto& mission) {
            // A character's unit is taken from its latest version, as the mission row itself names
            // only the character.
            return CharacterMaster::Get(mission.CharacterId)->LatestCharacter()->UnitId == unitId;
        });
    });
    feature.On<PlayerAction>(Count);
    feature.On<VeteranPrepared>(PrepareVeteran);
}

} // namespace LocalServer
