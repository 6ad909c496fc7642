/*
 * Keeps the player's progress in missions, which are arranged in groups, panels and steps, and
 * hands out the rewards of missions and panels. FindGroups is the way in: it collects the open
 * groups and lets BeginPeriod put aside progress of an earlier period, so it has to run before
 * entries are read or written. Count advances entries from PlayerAction events, GetStep and
 * GetPanelState derive from them what is open or waiting, and the Receive methods complete them.
 * The song of the day is drawn here too, and news of reached missions leaves with the next answer.
 */
#include "localserver/features/missions/Missions.h"

#include "framework/extensions/CollectionExtensions.h"
#include "localserver/features/home/Home.h"
#include "localserver/features/live/SoloLive.h"
#include "localserver/features/mileage/Mileage.h"
#include "localserver/game/Answering.h"
#include "localserver/game/Feature.h"
#include "shared/masters/ChartMaster.h"
#include "shared/masters/MusicMaster.h"
#include "shared/masters/Term.h"
#include "shared/services/IMissionService.h"

namespace LocalServer {
namespace {

using Zarodor::Extensions::GetOrDefault;

/// What a player had reached in a group when a period ended.
struct EndedPeriod {
    // Compared with the start of the current period to tell whether the clock has gone back to
    // this one.
    DateTime start;
    OrderedMap<int, MissionEntry> missions;
    std::set<int> receivedPanelIds;

    FIELDS(start, missions, receivedPanelIds)
};

struct MissionLog {
    static constexpr std::string_view Key = "Missions";

    OrderedMap<int, MissionEntry> missions;
    std::set<int> receivedPanelIds;
    OrderedMap<int, DateTime> periodStarts; ///< by group: when the period of its progress began
    OrderedMap<int, EndedPeriod> ended;     ///< by group: the period before
    // Stays 0 until a song is drawn for the first time.
    int challengeMusicId = 0;

    FIELDS(missions, receivedPanelIds, periodStarts, ended, challengeMusicId)
};

/// A group of missions with its tables, and the player's progress in it.
struct Group {
    // A panel without missions has no key in the map below, which is why the code looks missions
    // up with find.
    MissionGroupMaster::Row master;
    std::vector<MissionPanelMaster::Row> panels;                   ///< by step
    std::map<int, std::vector<MissionDetailMaster::Row>> missions; ///< by panel
};

// A group outside its term is closed at once. For the others, handlers of the event get the result
// so far and may change it before it is returned.
bool IsOffered(Player& player, const MissionGroupMaster& group) {
    bool isOffered = IsValidTerm(group, player.now);
    if (isOffered)
        player.Emit(MissionGroupOffered{group, isOffered});
    return isOffered;
}

/// Sends the rewards of grades that were passed, when nobody can collect them any more. Other missions end with their
/// group.
void SendGradeRewards(Player& player, const MissionGroupMaster& group) {
    if (group.Category != MissionCategory::Chart)
        return;
    std::vector<Reward> rewards;
    // Walks the progress itself, so entries that were put aside are not paid. Completed is set at
    // the same time, which keeps a second call from sending the same rewards again.
    for (auto& [id, entry] : player.State<MissionLog>().missions)
        if (const auto mission = MissionDetailMaster::GetOrDefault(id);
            mission && mission->Panel()->GroupId == group.Id && entry.state == AchieveState::JustComplete) {
            entry.state = AchieveState::Completed;
            std::ranges::copy(ToRewards(mission->RewardIds), std::back_inserter(rewards));
        }
    if (!rewards.empty())
        player.Emit(PresentSent{rewards, group.Name});
}

/// Puts the progress of an earlier period aside. It comes back if the clock was only ahead. Groups open at any time of
/// the day, so this is asked at each use.
void BeginPeriod(Player& player, const Group& group) {
    auto& log = player.State<MissionLog>();
    const DateTime start = group.master->GetMissionOpenPeriod(player.now).first;
    // On the first use of a group the stored start is still the default DateTime, so that use also
    // counts as a new period and clears what was entered before.
    EndedPeriod ended{.start = std::exchange(log.periodStarts[group.master->Id], start)};
    if (ended.start == start)
        return;
    // Must come before the loop, which takes the entries out of log.missions, where the rewards
    // are looked for.
    SendGradeRewards(player, *group.master);
    for (const auto& [panelId, missions] : group.missions) {
        if (log.receivedPanelIds.erase(panelId) > 0)
            ended.receivedPanelIds.insert(panelId);
        for (const auto& mission : missions)
            if (const auto entry = log.missions.find(mission->Id); entry != log.missions.end()) {
                ended.missions[mission->Id] = entry->second;
                log.missions.erase(mission->Id);
            }
    }
    // After the swap the log holds the progress just put aside, and `ended` the one stored before.
    // If the clock goes from period A to B and back to A, A's progress is restored here and B's is
    // kept. Only one former period is stored, so an older one is lost.
    std::swap(ended, log.ended[group.master->Id]);
    if (ended.start == start) {
        log.receivedPanelIds.merge(ended.receivedPanelIds);
        for (const auto& [id, entry] : ended.missions)
            log.missions[id] = entry;
    }
}

/// The groups that are open to the player and that `isWanted` accepts, in table order.
template <class F> std::vector<Group> FindGroups(Player& player, F isWanted) {
    // Three passes over the tables join groups, panels and missions by id. The maps hold indexes
    // and not pointers, because the vector may move its elements while it grows.
    std::vector<Group> groups;
    std::map<int, size_t> byGroup, byPanel;
    for (const auto& master : MissionGroupMaster::GetList())
        if (isWanted(*master) && IsOffered(player, *master)) {
            // isWanted is asked first, so the offer event goes out only for groups that the caller
            // cares about.
            byGroup[master->Id] = groups.size();
            groups.push_back({master, {}, {}});
        }
    for (const auto& panel : MissionPanelMaster::GetList())
        if (const auto group = byGroup.find(panel->GroupId); group != byGroup.end()) {
            byPanel[panel->Id] = group->second;
            groups[group->second].panels.push_back(panel);
        }
    for (const auto& mission : MissionDetailMaster::GetList())
        if (const auto group = byPanel.find(mission->PanelId); group != byPanel.end())
            groups[group->second].missions[mission->PanelId].push_back(mission);
    for (Group& group : groups) {
        // The methods below rely on this order: they stop at the first panel beyond the open step
        // and take the last panel for the highest step.
        std::ranges::stable_sort(group.panels, {}, &MissionPanelMaster::Step);
        BeginPeriod(player, group);
    }
    return groups;
}

std::vector<Group> FindGroups(Player& player, MissionCategory category) {
    return FindGroups(player, [category](const MissionGroupMaster& group) { return group.Category == category; });
}

MissionEntry GetEntry(Player& player, int missionId) {
    return GetOrDefault(player.State<MissionLog>().missions, missionId);
}

// Relies on the order None, JustComplete, Completed of the states. An empty list gives true.
bool AreAll(Player& player, const std::vector<MissionDetailMaster::Row>& missions, AchieveState least) {
    return std::ranges::all_of(missions, [&](auto& mission) { return GetEntry(player, mission->Id).state >= least; });
}

/// The furthest open step. A step opens when the missions of the one before are reached. Beginners take their missions
/// one by one, so there the rewards must have been received, too.
int GetStep(Player& player, const Group& group) {
    const auto needed =
        group.master->Category == MissionCategory::Tutorial ? AchieveState::Completed : AchieveState::JustComplete;
    const MileageRank rank = player.State<MileageAccount>().status.Rank;
    // With steps 1 to 3, reached missions in step 1 and an open one in step 2 give 2. If all are
    // done the result is 4, one past the end, so that every panel counts as open. A panel without
    // missions does not hold the player back.
    for (const auto& panel : group.panels) {
        // The mileage rank closes this panel even if all the ones before it are done.
        if (!panel->IsPlayableMileageRank(rank))
            return panel->Step - 1;
        const auto missions = group.missions.find(panel->Id);
        if (missions != group.missions.end() && !AreAll(player, missions->second, needed))
            return panel->Step;
    }
    return group.panels.empty() ? 0 : group.panels.back()->Step + 1;
}

// None means that missions are still open, JustComplete that something can be collected, and
// Completed that nothing is left. Outside of grades, a panel's own reward waits until the rewards
// of all its missions have been received.
AchieveState GetPanelState(Player& player, const Group& group, int panelId) {
    const auto missions = group.missions.find(panelId);
    if (missions == group.missions.end())
        return AchieveState::None;
    if (!AreAll(player, missions->second, AchieveState::Completed)) // a grade is passed before its reward is received
        return group.master->Category == MissionCategory::Chart &&
                       AreAll(player, missions->second, AchieveState::JustComplete)
                   ? AchieveState::JustComplete
                   : AchieveState::None;
    const bool isReceived = player.State<MissionLog>().receivedPanelIds.contains(panelId);
    // The || binds before the ?:, so a panel counts as Completed if its reward was received or if
    // it has none.
    return isReceived || MissionPanelMaster::Get(panelId)->AllCompleteRewardIds.empty() ? AchieveState::Completed
                                                                                        : AchieveState::JustComplete;
}

MissionGroupState Describe(Player& player, const Group& group) {
    MissionGroupState state{.Step = GetStep(player, group)};
    for (const auto& panel : group.panels)
        state.Panels[panel->Id].State = GetPanelState(player, group, panel->Id);
    for (const auto& [panelId, missions] : group.missions)
        for (const auto& mission : missions) {
            const MissionEntry entry = GetEntry(player, mission->Id);
            state.Panels[panelId].Values[mission->Id] = {entry.state, entry.value};
        }
    return state;
}

// ---- counting

/// Notifies the player of missions that are reached and can be collected.
void Announce(Player& player, const Group& group) {
    // Missions of later steps may be reached early, but stay silent until their step is open; the
    // next call after that tells of them. isAnnounced is set in the same expression that tests it,
    // so a mission is not put into the news twice.
    auto& log = player.State<MissionLog>();
    const int step = GetStep(player, group);
    for (const auto& panel : group.panels)
        if (const auto missions = group.missions.find(panel->Id);
            missions != group.missions.end() &&
            (panel->Step <= step || group.master->Category == MissionCategory::Tutorial))
            for (const auto& mission : missions->second)
                if (const auto entry = log.missions.find(mission->Id);
                    entry != log.missions.end() && entry->second.state == AchieveState::JustComplete &&
                    !std::exchange(entry->second.isAnnounced, true))
                    player.State<MissionNews>().missions.push_back(mission->Id);
}

void Count(Player& player, const PlayerAction& action) {
    // Many actions concern no mission. This test spares them the search through the groups.
    if (!MissionDetailMaster::Any([&](auto& mission) { return Matches(*mission, action); }))
        return;
    for (const Group& group : FindGroups(player, [](auto&) { return true; })) {
        bool isReached = false;
        for (const auto& [panelId, missions] : group.missions)
            for (const auto& mission : missions)
                if (Matches(*mission, action)) {
                    MissionEntry& entry = player.State<MissionLog>().missions[mission->Id];
                    // |= still calls Count for each matching mission, also after one has been
                    // reached.
                    isReached |= entry.Count(action, mission->ConditionValue());
                    if (entry.state == AchieveState::None) // perhaps again, before the player was told
                        std::erase(player.State<MissionNews>().missions, mission->Id);
                }
        // Waits until the whole group is counted, because the open step depends on all of its
        // entries.
        if (isReached)
            Announce(player, group);
    }
}

// ---- the song that the server draws

std::vector<int> GetPlayableSongs(Player& player) {
    std::vector<int> ids;
    for (const auto& music : MusicMaster::GetList())
        if (IsValidTerm(*music, player.now) && !music->IsLesson() && !music->IsHidden &&
            music->IsOwnedBy(player.data, player.now))
            ids.push_back(music->Id);
    return ids;
}

/// Another one than before, if the player has several. It is the same however often it is drawn on a day.
void DrawChallengeSong(Player& player) {
    auto& drawn = player.State<MissionLog>().challengeMusicId;
    std::vector<int> songs = GetPlayableSongs(player);
    // With a single playable song it may be drawn again, and with none the former id stays.
    if (songs.size() > 1)
        std::erase(songs, drawn);
    if (!songs.empty())
        drawn = Dice(uint64_t(player.id), uint64_t(player.Today().Ticks())).Pick(songs);
}

/// Returns whether today's song has gone and had to be replaced.
bool ReplaceChallengeSong(Player& player) {
    // A song that is still playable is kept, so asking several times on a day changes nothing.
    const int before = player.State<MissionLog>().challengeMusicId;
    if (std::ranges::count(GetPlayableSongs(player), before) > 0)
        return false;
    DrawChallengeSong(player);
    // The very first draw is not reported as a replacement, and neither is a failed one that left
    // the old id in place.
    return before != 0 && player.State<MissionLog>().challengeMusicId != before;
}

bool NamesASong(const Group& group) {
    return std::ranges::any_of(group.missions, [](auto& panel) {
        return std::ranges::any_of(panel.second, [](auto& mission) { return mission->IsChallengeMusicMission(); });
    });
}

// Only a cleared live with exactly one chart can count, so the song within a medley does not.
// Count is called directly instead of emitting, which keeps these actions within this feature.
void CountChallenge(Player& player, const LiveFinished& live) {
    const int drawn = player.State<MissionLog>().challengeMusicId;
    if (!live.isCleared || live.start.ChartIds.size() != 1 ||
        ChartMaster::Get(live.start.ChartIds.front())->MusicPrimaryKey != drawn)
        return;
    const ScoreData& score = live.finish.ScoreData;
    Count(player, {MissionCondition::PlayChallengeSong});
    if (IsFullCombo(live.start, live.finish))
        Count(player, {MissionCondition::FullComboChallengeSong});
    Count(player, {.condition = MissionCondition::ReachChallengeScore, .amount = score.Score, .isRecord = true});
    Count(player, {.condition = MissionCondition::ReachChallengeCombo, .amount = score.MaxCombo, .isRecord = true});
}

// ---- collecting

MissionDetailStatusResponse GetDetails(Player& player, MissionCategory category) {
    MissionDetailStatusResponse response;
    for (const Group& group : FindGroups(player, category)) {
        response.Groups[group.master->Id] = Describe(player, group);
        if (NamesASong(group)) {
            // If several groups name the song, the first call replaces it and the next finds it
            // playable and returns false. |= keeps the flag set.
            response.MusicResetFlag |= ReplaceChallengeSong(player);
            response.ChallengeMusicId = player.State<MissionLog>().challengeMusicId;
        }
    }
    return response;
}

// Fails if the group is not open to the player. The search also begins a new period where one is
// due, so progress read afterwards belongs to the current one.
Group FindGroupOf(Player& player, const MissionPanelMaster& panel) {
    auto groups = FindGroups(player, [&](auto& group) { return group.Id == panel.GroupId; });
    Require(!groups.empty(), ApiStatusCode::TermsNotValid);
    return std::move(groups.front());
}

Inventory ReceiveMission(Player& player, int missionId) {
    const auto mission = MissionDetailMaster::Get(missionId);
    const auto panel = mission->Panel();
    // Who has passed a grade can claim its reward also when the season has just ended.
    Require(panel->Group()->Category == MissionCategory::Chart ||
            panel->Step <= GetStep(player, FindGroupOf(player, *panel)));
    // Looked up after the step check, because FindGroupOf may have put an entry of an earlier
    // period aside.
    auto& entry = player.State<MissionLog>().missions[missionId];
    Require(entry.state == AchieveState::JustComplete);
    // Checked before the state changes, so that a refused reward can still be claimed later.
    Require(player.CanHold(ToRewards(mission->RewardIds)), ApiStatusCode::RewardLimitExceed);
    entry.state = AchieveState::Completed;
    return player.GiveRewardRows(mission->RewardIds);
}

Inventory ReceivePanel(Player& player, int panelId) {
    const auto panel = MissionPanelMaster::Get(panelId);
    // FindGroupOf has to run before the state is judged, as it may reset the panel for a new
    // period.
    Require(GetPanelState(player, FindGroupOf(player, *panel), panelId) == AchieveState::JustComplete);
    Require(player.CanHold(ToRewards(panel->AllCompleteRewardIds)), ApiStatusCode::RewardLimitExceed);
    player.State<MissionLog>().receivedPanelIds.insert(panelId);
    return player.GiveRewardRows(panel->AllCompleteRewardIds);
}

/// First the missions, then the panels that they complete. Those whose rewards the player cannot hold go on waiting.
MissionCategoryReceiveResponse ReceiveCategory(Player& player, MissionCategory category) {
    std::vector<Reward> rewards;
    bool isAnyReceived = false, isAnyLeft = false;
    // Tests each reward together with those already taken. If the player has room for 10 of an
    // item, rewards of 6, 5 and 4 are taken as 6 and 4, since 11 would not fit.
    const auto take = [&](const std::vector<int>& ids) {
        std::vector<Reward> all = rewards;
        std::ranges::copy(ToRewards(ids), std::back_inserter(all));
        const bool fits = player.CanHold(all);
        if (fits)
            rewards = std::move(all);
        (fits ? isAnyReceived : isAnyLeft) = true;
        return fits;
    };
    auto& log = player.State<MissionLog>();
    const auto groups = FindGroups(player, category);
    for (const Group& group : groups) {
        // Fixed before anything is received. A step that opens through these receipts has to wait
        // for the next request.
        const int step = GetStep(player, group);
        for (const auto& panel : group.panels) {
            if (panel->Step > step)
                break;
            // take changes the collected rewards, so it must stay behind the state test in the
            // condition.
            if (const auto missions = group.missions.find(panel->Id); missions != group.missions.end())
                for (const auto& mission : missions->second)
                    if (GetEntry(player, mission->Id).state == AchieveState::JustComplete && take(mission->RewardIds))
                        log.missions[mission->Id].state = AchieveState::Completed;
            // Judged after the missions of the panel, so a panel that they complete is received in
            // the same request.
            if (GetPanelState(player, group, panel->Id) == AchieveState::JustComplete &&
                take(panel->AllCompleteRewardIds))
                log.receivedPanelIds.insert(panel->Id);
        }
    }
    // Without any, the day may have changed since the player saw them.
    Require(isAnyReceived, isAnyLeft ? ApiStatusCode::RewardLimitExceed : ApiStatusCode::ConditionNotSatisfied);
    // Everything is given at once, after the states have been set. The groups are described
    // afterwards, so the response shows the new steps.
    MissionCategoryReceiveResponse response{.Inventory = player.Give(rewards)};
    for (const Group& group : groups)
        response.Groups.push_back(Describe(player, group));
    return response;
}

// Adds up missions and panels with an unclaimed reward, up to the open step. Rewards behind it do
// not count, as they cannot be collected yet.
int CountWaiting(Player& player, const Group& group) {
    const int step = GetStep(player, group);
    int waiting = 0;
    for (const auto& panel : group.panels) {
        if (panel->Step > step)
            break;
        waiting += GetPanelState(player, group, panel->Id) == AchieveState::JustComplete;
        if (const auto missions = group.missions.find(panel->Id); missions != group.missions.end())
            waiting += int(std::ranges::count_if(missions->second, [&](auto& mission) {
                return GetEntry(player, mission->Id).state == AchieveState::JustComplete;
            }));
    }
    return waiting;
}

/// The number on the badge at home. Beginners' missions have their own badge there, and grades belong to their screen.
int CountAllWaiting(Player& player) {
    // Starts from GetMissionBadges, so waiting rewards that other features add there, such as
    // achievements, are included.
    int waiting = 0;
    for (const auto& [category, count] : GetMissionBadges(player))
        if (category != MissionCategory::Tutorial && category != MissionCategory::Chart)
            waiting += count;
    return waiting;
}

// A group that is not open to the player is not reached. It is enough that the goals were met; the
// rewards may still be waiting.
bool IsGroupReached(Player& player, int groupId) {
    const auto groups = FindGroups(player, [groupId](auto& group) { return group.Id == groupId; });
    return !groups.empty() && std::ranges::all_of(groups.front().missions, [&](auto& panel) {
        return AreAll(player, panel.second, AchieveState::JustComplete);
    });
}

// ---- home

void DescribeBeginnerMissions(Player& player, const HomeVisited& visit) {
    BeginnerMissionData& info = visit.response.HomeBeginnerMissionInfo.emplace();
    for (const Group& group : FindGroups(player, MissionCategory::Tutorial)) {
        bool isReached = true; // a reward behind an open mission cannot be collected yet
        for (const auto& panel : group.panels) {
            const auto missions = GetOrDefault(group.missions, panel->Id);
            info.BeginnerMissionAvailable |= !AreAll(player, missions, AchieveState::Completed);
            // Once one panel has an open mission, this stays false for the rest. With three
            // unclaimed missions in the first panel and one open and one unclaimed in the second,
            // the count is 3.
            isReached &= AreAll(player, missions, AchieveState::JustComplete);
            if (isReached)
                info.UnrewardedBeginnerMissionCount += int(std::ranges::count_if(missions, [&](auto& mission) {
                    return GetEntry(player, mission->Id).state == AchieveState::JustComplete;
                }));
        }
    }
}

/// Prepares a veteran's progress: the first missions are done, and a few rewards are unclaimed.
void PrepareVeteran(Player& player, const VeteranPrepared&) {
    auto& log = player.State<MissionLog>();
    const auto isPrepared = [](auto& group) { return group.Category != MissionCategory::Chart; }; // see the grades
    for (const Group& group : FindGroups(player, isPrepared))
        for (const auto& [panelId, missions] : group.missions)
            for (const auto& mission : missions) {
                MissionEntry& entry = log.missions[mission->Id];
                // Outside of the beginners' missions, a goal of 3 is done, and collected if the
                // sequence is odd. A goal of 10 stays open at a value of 3.
                const int goal = mission->ConditionValue();
                // A first song or draw must not complete a mission, so that no banner disturbs journeys.
                const bool isDone = group.master->Category == MissionCategory::Tutorial || goal <= 3;
                const bool isReceived =
                    isDone && (group.master->Category == MissionCategory::Tutorial || mission->Sequence % 2 == 1);
                entry = {.value = isDone ? goal : goal / 3,
                         .state = isReceived ? AchieveState::Completed
                                  : isDone   ? AchieveState::JustComplete
                                             : AchieveState::None,
                         .isAnnounced = isDone};
            }
    // Otherwise the finished beginners' panels would still offer their own rewards.
    for (const auto& panel : MissionPanelMaster::GetList())
        if (panel->Group()->Category == MissionCategory::Tutorial)
            log.receivedPanelIds.insert(panel->Id);
}

// Each list is emptied as it is handed over, so an answer carries only the news since the one
// before.
void TakeNews(Player& player, const Answering& answer) {
    MissionNews& news = player.State<MissionNews>();
    answer.notices.ClearedMissions = std::exchange(news.missions, {});
    answer.notices.ClearedAchievements = std::exchange(news.achievements, {});
    answer.notices.ClearedCharacterMissions = std::exchange(news.characterMissions, {});
}

} // namespace

// Categories with nothing waiting get no key from the groups. The event then passes the map on, so
// that other features can add their own counts before it is returned.
OrderedMap<MissionCategory, int> GetMissionBadges(Player& player) {
    OrderedMap<MissionCategory, int> badges;
    for (const Group& group : FindGroups(player, [](auto&) { return true; }))
        if (const int waiting = CountWaiting(player, group))
            badges[group.master->Category] += waiting;
    player.Emit(MissionBadgesCounted{badges});
    return badges;
}

OrderedMap<int, MissionGroupState> GetMissionStates(Player& player, MissionCategory category) {
    OrderedMap<int, MissionGroupState> states;
    for (const Group& group : FindGroups(player, category))
        states[group.master->Id] = Describe(player, group);
    return states;
}

// Sets the mission to its goal and marks it as collected without giving its rewards. As it counts
// as announced, no banner appears.
void CompleteMission(Player& player, int missionId) {
    FindGroups(player, [](auto&) { return true; }); // otherwise the first use of the group would forget the progress
    const int goal = MissionDetailMaster::Get(missionId)->ConditionValue();
    player.State<MissionLog>().missions[missionId] = {
        .value = goal, .state = AchieveState::Completed, .isAnnounced = true};
}

FEATURE(Missions) {
    feature.Answer(&IMissionService::GetMissionDetailsAsync, GetDetails);
    feature.Answer(&IMissionService::ReceiveDetailRewardAsync, ReceiveMission);
    feature.Answer(&IMissionService::ReceivePanelRewardAsync, ReceivePanel);
    feature.Answer(&IMissionService::ReceiveCategoryAllRewardsAsync, ReceiveCategory);
    feature.Answer(&IMissionService::GetMissionNotRewardBadgesAsync, GetMissionBadges);
    feature.Answer(&IMissionService::GetGroupsAllCompletedAsync, [](Player& player, const std::vector<int>& groupIds) {
        OrderedMap<int, bool> completed;
        for (int id : groupIds)
            completed[id] = IsGroupReached(player, id);
        return completed;
    });
    feature.Notify(NotificationType::Mission, CountAllWaiting);

    feature.On<DayBegan>([](Player& player, auto&) { DrawChallengeSong(player); });
    feature.On<PlayerAction>(Count);
    feature.On<LiveFinished>(CountChallenge);
    feature.On<Answering>(TakeNews);
    feature.On<HomeVisited>(DescribeBeginnerMissions);
    // A group past its end is no longer found by FindGroups, so BeginPeriod cannot send its
    // unclaimed grades. The visit at home does it instead.
    feature.On<HomeVisited>([](Player& player, auto&) {
        for (const auto& group : MissionGroupMaster::GetList())
            if (group->EndDate < player.now)
                SendGradeRewards(player, *group);
    });
    feature.On<LoginBonusChecked>([](Player& player, const LoginBonusChecked& check) {
        // |= keeps a bonus unlocked that another handler has already allowed.
        check.isUnlocked |=
            check.bonus.TargetMissionGroupId != 0 && IsGroupReached(player, check.bonus.TargetMissionGroupId);
    });
    feature.On<VeteranPrepared>(PrepareVeteran);
}

} // namespace LocalServer
