/*
 * Finds out which beginner mission a player should do next by combining the mission tables with
 * the states that the server reports. The public questions first call `UpdateGroupInfoAsync`,
 * which queries only when the cache is missing or out of term, and then read the cached groups
 * through `StateOf`. Callers that arrive during a query wait for that one.
 */
#include "client/data/player/BeginnersCurrentInfo.h"

#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/data/player/Player.h"
#include "framework/assetmanagement/KeyNotFoundException.h"
#include "shared/masters/MissionMasters.h"
#include "shared/masters/Term.h"
#include "shared/services/IMissionService.h"

namespace Zav {
namespace {

template <class Map> const auto& Find(const Map& map, int id, const char* what) {
    auto found = map.find(id);
    if (found == map.end())
        throw Zarodor::KeyNotFoundException(what, id);
    return found->second;
}

bool IsInForce(const MissionGroupMaster& group) { return IsValidTerm(group, DateTimeHelper::Now()); }

} // namespace

Task<> BeginnersCurrentInfo::UpdateGroupInfoAsync() {
    // Without player data or a tutorial mission in term there is nothing to ask for, and the cache
    // stays as it is.
    if (!Player::Data() || GetTrack().empty())
        co_return;
    // One cached group in term is enough to keep the whole cache.
    if (TutorialMissionGroupInfo)
        for (auto& [id, group] : *TutorialMissionGroupInfo)
            if (IsInForce(*MissionGroupMaster::Get(id)))
                co_return;
    co_await UpdateTutorialCurrentInfoAsync();
}

Task<> BeginnersCurrentInfo::UpdateTutorialCurrentInfoAsync() {
    if (_query && !_query->IsSet()) { // home and many of its buttons ask at once, and each call blocks the touch
        // A copy, because a later call may replace `_query` while this one is still waiting.
        const Completion<> query = *_query;
        co_return co_await query;
    }
    Completion<> query = _query.emplace();
    try {
        auto answer = co_await ApiClient::Create<IMissionService>().GetMissionDetailsAsync(MissionCategory::Tutorial);
        TutorialMissionGroupInfo = std::move(answer.Groups);
    } catch (...) { // also when the player returns to the title
        // Passes the failure to everyone who waits on this query; without it they would never
        // resume.
        query.SetError(std::current_exception());
        throw;
    }
    // Comes after the groups are stored, so those who waited read the new states.
    query.Set();
}

// Throws `KeyNotFoundException` when the group, panel or mission is not in the cache. Before the
// first query the empty map leads to the same exception.
AchieveState BeginnersCurrentInfo::StateOf(int missionDetailId) const {
    auto panel = MissionDetailMaster::Get(missionDetailId)->Panel();
    static const OrderedMap<int, MissionGroupState> none;
    auto& group =
        Find(TutorialMissionGroupInfo ? *TutorialMissionGroupInfo : none, panel->GroupId, "MissionGroupState");
    return Find(Find(group.Panels, panel->Id, "MissionPanelState").Values, missionDetailId, "MissionDetailState").State;
}

std::vector<MissionDetailMaster::Row> BeginnersCurrentInfo::GetTrack() {
    auto track = MissionDetailMaster::Where([](const auto& detail) {
                     const auto group = detail->Panel()->Group();
                     return group->Category == MissionCategory::Tutorial && IsInForce(*group);
                 }).ToList();
    std::ranges::sort(track, {}, &MissionDetailMaster::Id);
    return track;
}

// With the states `Completed`, `JustComplete`, `None` in track order, true returns the second
// mission and false the third. When the missions are not offered, the result is 0 and no state is
// looked up.
int BeginnersCurrentInfo::FindFirst(bool isUnrewardedEnough) const {
    if (IsOffered)
        for (const auto& mission : GetTrack())
            if (const auto state = StateOf(mission->Id);
                state == AchieveState::None || (isUnrewardedEnough && state == AchieveState::JustComplete))
                return mission->Id;
    return 0;
}

Task<int> BeginnersCurrentInfo::GetNextMissionIdAsync() {
    co_await UpdateGroupInfoAsync();
    co_return FindFirst(false);
}

Task<int> BeginnersCurrentInfo::GetNextUnrewardedMissionIdAsync() {
    co_await UpdateGroupInfoAsync();
    co_return FindFirst(true);
}

Task<bool> BeginnersCurrentInfo::IsNextMissionAsync(int missionDetailId) {
    const int next = co_await GetNextMissionIdAsync();
    // 0 means that no mission is left, so it must not match an id of 0.
    co_return next != 0 && next == missionDetailId;
}

Task<bool> BeginnersCurrentInfo::IsTutorialMissionCompleteAsync(int missionDetailId) {
    co_await UpdateGroupInfoAsync();
    auto detail = MissionDetailMaster::GetOrDefault(missionDetailId);
    // The order matters: an unknown or expired mission gives false before `StateOf` could throw
    // for it. `JustComplete` does not count as complete here.
    co_return detail&& IsInForce(*detail->Panel()->Group()) && StateOf(missionDetailId) == AchieveState::Completed;
}

} // namespace Zav
