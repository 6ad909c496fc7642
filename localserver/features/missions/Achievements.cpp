/*
 * Keeps the player's progress in achievements, which form chains by GroupId, and gives out their
 * rewards. PlayerAction events reach Count, which updates the matching entries and puts newly
 * reached ones into MissionNews. Receive then turns JustComplete into Completed and hands over the
 * rewards. Status, badges and claims read the same AchievementLog, so the state of an entry
 * decides what is shown and what can be collected.
 */
#include "framework/extensions/CollectionExtensions.h"
#include "localserver/features/missions/Missions.h"
#include "localserver/game/Feature.h"
#include "shared/masters/EventMaster.h"
#include "shared/masters/Term.h"
#include "shared/services/IMissionService.h"

namespace LocalServer {
namespace {

using Zarodor::Extensions::GetOrDefault;

struct AchievementLog {
    static constexpr std::string_view Key = "Achievements";

    OrderedMap<int, MissionEntry> achievements;

    FIELDS(achievements)
};

using Chain = std::vector<AchievementMaster::Row>; ///< in its order

// A chain comes into being with its first push_back, so none is empty and callers may use front()
// without a check.
std::map<int, Chain> GetChains() {
    std::map<int, Chain> chains;
    for (const auto& achievement : AchievementMaster::GetList())
        chains[achievement->GroupId].push_back(achievement);
    for (auto& [id, chain] : chains)
        std::ranges::stable_sort(chain, {}, &AchievementMaster::Sequence);
    return chains;
}

// An achievement without an entry has the state of a default MissionEntry.
AchieveState GetState(Player& player, const AchievementMaster& achievement) {
    return GetOrDefault(player.State<AchievementLog>().achievements, achievement.Id).state;
}

/// What players do only in events counts whenever they are told of it, which may be after the end.
bool IsOnlyInEvents(MissionCondition condition) {
    // This is a range over enum values, so it depends on the order of MissionCondition: a value
    // inserted between the two ends is included.
    return MissionCondition::FillBingoLines <= condition && condition <= MissionCondition::OpenRaveClubs;
}

// An achievement tied to an event type counts while some event of that type is in its term,
// whichever event that is.
bool CountsNow(const AchievementMaster& achievement, DateTime now) {
    const EventType type = achievement.EventType;
    return type == EventType::None || IsOnlyInEvents(MissionCondition(achievement.ConditionId)) ||
           EventMaster::Any([=](auto& event) { return event->Type == type && IsValidTerm(*event, now); });
}

void Count(Player& player, const PlayerAction& action) {
    auto& news = player.State<MissionNews>().achievements;
    for (const auto& achievement : AchievementMaster::GetList()) {
        if (!Matches(*achievement, action) || !CountsNow(*achievement, player.now))
            continue;
        MissionEntry& entry = player.State<AchievementLog>().achievements[achievement->Id];
        // Count returns true when this action reaches the goal. If the entry stands at None
        // instead, news of it that the player has not seen yet is withdrawn.
        if (entry.Count(action, achievement->ConditionValue()))
            news.push_back(achievement->Id);
        else if (entry.state == AchieveState::None)
            std::erase(news, achievement->Id);
    }
}

/// Chains whose last reward was received are left out.
OrderedMap<int, AchievementStatus> GetStatus(Player& player) {
    OrderedMap<int, AchievementStatus> result;
    for (const auto& [id, chain] : GetChains()) {
        AchievementStatus status;
        const auto isNext = [&](auto& row) { return GetState(player, *row) == AchieveState::None; };
        auto current = std::ranges::find_if(chain, isNext);
        if (current == chain.end()) { // shows the last one with an unclaimed reward instead
            const auto last = std::ranges::find(chain.rbegin(), chain.rend(), AchieveState::JustComplete,
                                                [&](auto& row) { return GetState(player, *row); });
            if (last == chain.rend())
                continue;
            // base() of a reverse iterator points one past its element. With the unclaimed
            // achievement at index 1 of 3, base() is index 2, and one less is index 1 again.
            current = last.base() - 1;
        }
        status.CurrentId = (*current)->Id;
        status.Value = player.State<AchievementLog>().achievements[status.CurrentId].value;
        for (const auto& achievement : chain)
            if (achievement != *current && GetState(player, *achievement) == AchieveState::JustComplete)
                status.ClearNotRewardIds.push_back(achievement->Id);
        result[id] = std::move(status);
    }
    return result;
}

// Only JustComplete passes, so neither an open nor an already collected achievement pays out. The
// state changes before the rewards are given, and the entry is not used after that.
void Receive(Player& player, const AchievementMaster& achievement, Inventory& changes) {
    auto& entry = player.State<AchievementLog>().achievements[achievement.Id];
    Require(entry.state == AchieveState::JustComplete);
    entry.state = AchieveState::Completed;
    AddChanges(changes, player.GiveOrSend(ToRewards(achievement.RewardIds), achievement.Title));
}

AchievementRewardResponse ReceiveAll(Player& player) {
    AchievementRewardResponse response;
    for (const auto& achievement : AchievementMaster::GetList())
        if (GetState(player, *achievement) == AchieveState::JustComplete) {
            Receive(player, *achievement, response.Inventory);
            response.ReceivedIds.push_back(achievement->Id);
        }
    // The request fails when no reward was waiting.
    Require(!response.ReceivedIds.empty());
    // Read after the loop, so the values are those of the achievements that are current once the
    // rewards are received.
    for (const auto& [id, status] : GetStatus(player))
        response.CurrentValues[status.CurrentId] = status.Value;
    return response;
}

void CountBadge(Player& player, const MissionBadgesCounted& counted) {
    for (const auto& achievement : AchievementMaster::GetList())
        if (GetState(player, *achievement) == AchieveState::JustComplete)
            ++counted.badges[MissionCategory::Achievement];
}

/// For veterans, the first two achievements of each chain are reached, and the second one's reward is unclaimed.
void PrepareVeteran(Player& player, const VeteranPrepared&) {
    auto& log = player.State<AchievementLog>().achievements;
    for (const auto& [id, chain] : GetChains()) {
        // With goals of 10, 50 and 100 the value is 50: the first two are reached and the third
        // stands at 50 of 100. A chain of one uses its only goal, and line by line ends up with
        // nothing unclaimed.
        const int value = chain[std::min<size_t>(1, chain.size() - 1)]->ConditionValue();
        for (const auto& achievement : chain)
            log[achievement->Id] = {.value = value,
                                    .state = achievement->ConditionValue() <= value ? AchieveState::JustComplete
                                                                                    : AchieveState::None};
        log[chain.front()->Id].state = AchieveState::Completed;
    }
}

} // namespace

// Reached means that the goal was met, whether or not the reward was collected. The ids come in
// table order.
std::vector<int> GetReachedAchievements(Player& player, EventType eventType) {
    std::vector<int> ids;
    for (const auto& achievement : AchievementMaster::GetList())
        if (achievement->EventType == eventType && GetState(player, *achievement) != AchieveState::None)
            ids.push_back(achievement->Id);
    return ids;
}

FEATURE(Achievements) {
    feature.Answer(&IMissionService::GetAchievementStatusAsync, GetStatus);
    feature.Answer(&IMissionService::ReceiveAchievementRewardAsync, [](Player& player, int achievementId) {
        Inventory changes;
        Receive(player, *AchievementMaster::Get(achievementId), changes);
        return changes;
    });
    feature.Answer(&IMissionService::ReceiveAllAchievementReward2Async, ReceiveAll);
    feature.On<PlayerAction>(Count);
    feature.On<MissionBadgesCounted>(CountBadge);
    feature.On<VeteranPrepared>(PrepareVeteran);
}

} // namespace LocalServer
