/*
 * Runs grades, which are series of charts played in a fixed order, and reports how far the player
 * and friends have come. Start and Finish take turns on the GradeLog: Start hands out a play
 * number and marks the chart as being played, Finish accepts only that number and moves on to the
 * next chart. Finishing the last chart counts a pass, which the queries then read through
 * FindHighest. A new cycle carries the passes over to the seasons that follow, and a prepared
 * veteran receives some from the start.
 */
#include "framework/extensions/CollectionExtensions.h"
#include "localserver/features/friends/Friends.h"
#include "localserver/features/live/SoloLive.h"
#include "localserver/features/missions/Missions.h"
#include "localserver/game/Feature.h"
#include "localserver/game/OtherPlayers.h"
#include "localserver/game/Rounds.h"
#include "shared/masters/GradeMusicListMaster.h"
#include "shared/masters/Term.h"
#include "shared/services/IGradeService.h"

namespace LocalServer {
namespace {

using Zarodor::Extensions::GetOrDefault;

constexpr size_t VeteranGrades = 3, VeteranGradesBefore = 5; ///< that a veteran has passed this season and the last

// The play number only grows, also across runs, so the number of an earlier live does not match
// again.
struct GradeLog {
    static constexpr std::string_view Key = "Grades";

    int64_t playId = 0; ///< the number of the latest live
    int gradeId = 0;    ///< of the run; 0 without one
    int chartIndex = 0; ///< the chart that is played, or the next one
    bool isPlaying = false;
    OrderedMap<int, int> passes; ///< by grade: how often it was passed

    FIELDS(playId, gradeId, chartIndex, isPlaying, passes)
};

// Null while no season is running.
GradeSeasonMaster::Row FindSeason(DateTime now) {
    return GradeSeasonMaster::FirstOrDefault([now](auto& season) { return IsValidTerm(*season, now); });
}

/// From the lowest to the highest.
std::vector<GradeMusicListMaster::Row> GetGrades(int seasonId) {
    std::vector<GradeMusicListMaster::Row> grades;
    for (const auto& grade : GradeMusicListMaster::GetList())
        if (grade->SeasonId == seasonId)
            grades.push_back(grade);
    std::ranges::stable_sort(grades, {}, &GradeMusicListMaster::Grade);
    return grades;
}

/// Null when nothing was passed in the season.
GradeMusicListMaster::Row FindHighest(Player& player, int seasonId) {
    // The grades come in ascending order, so the last match is the highest. Gaps below it do not
    // matter.
    GradeMusicListMaster::Row highest;
    for (const auto& grade : GetGrades(seasonId))
        if (player.State<GradeLog>().passes.contains(grade->Id))
            highest = grade;
    return highest;
}

// Looks for the mission's panel among the chart missions. A panel that is not found counts as not
// reached, and a state other than None is enough.
bool IsMissionReached(Player& player, const MissionDetailMaster& mission) {
    for (const auto& [id, group] : GetMissionStates(player, MissionCategory::Chart))
        if (const auto panel = group.Panels.find(mission.PanelId); panel != group.Panels.end())
            return panel->second.State != AchieveState::None;
    return false;
}

/// Whether the grade below was passed and the grade's own conditions are met.
bool IsOpen(Player& player, const GradeMusicListMaster& grade) {
    // The lowest grade has none below it. For the others the mission of the grade below decides,
    // not the passes in the log.
    const auto grades = GetGrades(grade.SeasonId);
    const auto place = std::ranges::find(grades, grade.Id, &GradeMusicListMaster::Id);
    return (place == grades.begin() || IsMissionReached(player, *(*(place - 1))->Mission())) &&
           std::ranges::all_of(grade.OpenConditionMissionDetails(),
                               [&](auto& mission) { return IsMissionReached(player, *mission); });
}

// ---- the run

int64_t Start(Player& player, const GradeStartRequest& request) {
    const auto grade = GradeMusicListMaster::Get(request.GradeId);
    player.GetDeck(request.DeckId);
    auto& log = player.State<GradeLog>();
    if (request.PlayId == 0) { // a new run replaces the previous one
        Require(IsValidTerm(*grade->Season(), player.now), ApiStatusCode::TermsNotValid);
        Require(IsOpen(player, *grade));
        log.gradeId = grade->Id;
        log.chartIndex = 0;
    } else
        Require(request.PlayId == log.playId && request.GradeId == log.gradeId && !log.isPlaying);
    // Charts are accepted only in order: after the first is finished, only the second fits. The
    // size is compared first so that the index stays in range.
    Require(size_t(log.chartIndex) < grade->Charts.size() && grade->Charts[size_t(log.chartIndex)] == request.ChartId);
    log.isPlaying = true;
    // If this returns 8, Finish expects 8, and the Start for the next chart must send 8 and gets
    // 9.
    return ++log.playId;
}

/// Finishes a chart, which the player must have survived. Grades do not change the player's chart records.
ClearInfo Finish(Player& player, const LiveFinishRequest& request) {
    auto& log = player.State<GradeLog>();
    Require(log.isPlaying && request.PlayIdx == log.playId, ApiStatusCode::LiveAlreadyEnded);
    const auto grade = GradeMusicListMaster::Get(log.gradeId);
    Require(request.ScoreData.Hp > 0 && request.ScoreData.Hp <= grade->MaxHP);
    const int chartId = grade->Charts.at(size_t(log.chartIndex));
    CheckJudgements(request.ScoreData, {chartId});
    // The log changes only after all checks. Clearing the flag makes a second Finish with the same
    // number fail.
    log.isPlaying = false;
    // The index now names the next chart; with three charts it goes from 2 to 3 after the last,
    // which ends the run.
    if (size_t(++log.chartIndex) == grade->Charts.size()) {
        log.gradeId = 0;
        // A missing entry starts at 0, so the first pass gives 1. This limits the late present
        // below to one for each grade.
        const bool isFirst = ++log.passes[grade->Id] == 1;
        player.Emit(PlayerAction{.condition = MissionCondition::PassGrade, .subject = grade->Id});
        const auto mission = grade->Mission();
        const auto group = mission->Panel()->Group();
        if (isFirst && !IsValidTerm(*group, player.now)) // the season has ended during the run
            player.Emit(PresentSent{ToRewards(mission->RewardIds), group->Name});
    }
    // The record is returned as it stands, or blank if the chart has none.
    const auto record = GetOrDefault(player.data.ChartClearInfos, chartId);
    return record ? *record : ClearInfo();
}

// ---- what was passed

std::optional<GetSuccessMaxGradeResponse> GetHighest(Player& player) {
    // Empty without a running season or a pass in it. The lookup of the count cannot fail, because
    // FindHighest returns only grades that are in the passes.
    const auto season = FindSeason(player.now);
    const auto highest = season ? FindHighest(player, season->Id) : nullptr;
    if (!highest)
        return {};
    return GetSuccessMaxGradeResponse{highest->GradeStep, player.State<GradeLog>().passes.at(highest->Id)};
}

OrderedMap<int, int> GetHighestOfAllSeasons(Player& player) {
    OrderedMap<int, int> steps;
    // Seasons that have ended are included, with 0 where nothing was passed; those yet to start
    // are left out.
    for (const auto& season : GradeSeasonMaster::GetList())
        if (season->StartDate <= player.now) {
            const auto highest = FindHighest(player, season->Id);
            steps[season->Id] = highest ? highest->GradeStep : 0;
        }
    return steps;
}

/// How many grades of a season a friend has passed, from the lowest.
int CountPassed(Player& player, int64_t userId, int seasonId) {
    const auto grades = GetGrades(seasonId);
    // The seed consists of the user and the season, so CountFriends and GetFriends see the same
    // result for the same friend.
    if (IsMadeUp(userId))
        return Dice(uint64_t(userId), uint64_t(seasonId)).Between(0, int(grades.size()));
    Player other(userId, player.world); // not saved
    other.CatchUp();
    const auto highest = FindHighest(other, seasonId);
    // The place of the highest grade plus one, so the third grade gives 3 even if the lower ones
    // have no pass of their own.
    return highest ? int(std::ranges::find(grades, highest) - grades.begin()) + 1 : 0;
}

// A friend who passed three grades adds one to each of the three lowest steps. A step's count thus
// includes friends who went beyond it, and steps that nobody reached are missing.
OrderedMap<int, int> CountFriends(Player& player, int seasonId) {
    OrderedMap<int, int> counts;
    const auto grades = GetGrades(seasonId);
    for (const auto& [userId, status] : player.State<Friends>().byUser)
        if (status == FriendStatus::Friend || status == FriendStatus::FavoriteFriend)
            for (int i = 0, passed = CountPassed(player, userId, seasonId); i < passed; ++i)
                ++counts[grades[size_t(i)]->GradeStep];
    return counts;
}

std::vector<std::shared_ptr<UserProfile>> GetFriends(Player& player, int seasonId, int gradeStep) {
    const auto grades = GetGrades(seasonId);
    // The third grade has place 2, so a friend needs a count of at least 3. An unknown step gets
    // the place past the end, which no count exceeds, and the list stays empty.
    const int place = int(std::ranges::find(grades, gradeStep, &GradeMusicListMaster::GradeStep) - grades.begin());
    std::vector<std::shared_ptr<UserProfile>> profiles;
    for (const auto& [userId, status] : player.State<Friends>().byUser)
        if ((status == FriendStatus::Friend || status == FriendStatus::FavoriteFriend) &&
            CountPassed(player, userId, seasonId) > place)
            profiles.push_back(GetProfile(player, userId));
    return profiles;
}

/// The grade that now stands for what was passed as `grade`. Null when its season is no longer listed.
GradeMusicListMaster::Row FindHeir(const GradeMusicListMaster& grade, const CycleBegan& cycle) {
    const auto season = FindTerm(*grade.Season(), cycle);
    return season ? GradeMusicListMaster::FirstOrDefault(
                        [&](auto& other) { return other->SeasonId == season->Id && other->Grade == grade.Grade; })
                  : nullptr;
}

void BeginSeasonsAnew(Player& player, const CycleBegan& cycle) {
    auto& log = player.State<GradeLog>();
    HandOn<GradeMusicListMaster>(log.passes, [&](auto& grade, int) { return FindHeir(grade, cycle); });
    // Only a run whose season restarts is dropped, and Finish then refuses its open chart. The
    // play number is kept so that numbering goes on.
    if (const auto grade = GradeMusicListMaster::GetOrDefault(log.gradeId); grade && cycle.Restarts(*grade->Season())) {
        log.gradeId = 0;
        log.isPlaying = false;
    }
}

void PrepareVeteran(Player& player, const VeteranPrepared&) {
    for (const auto& season : GradeSeasonMaster::GetList()) {
        const auto grades = GetGrades(season->Id);
        const bool isRunning = IsValidTerm(*season, player.now);
        // Takes the lowest grades, up to three in a running season and five in others, or fewer if
        // the season has fewer. Their pass counts alternate between 1 and 2.
        for (size_t i = 0; i < std::min(grades.size(), isRunning ? VeteranGrades : VeteranGradesBefore); ++i) {
            player.State<GradeLog>().passes[grades[i]->Id] = 1 + int(i % 2);
            // IsOpen looks at missions, so without this the passes alone would not open the next
            // grade.
            if (isRunning)
                CompleteMission(player, grades[i]->MissionId);
        }
    }
}

} // namespace

FEATURE(Grades) {
    feature.Answer(&IGradeService::StartAsync, Start);
    feature.Answer(&IGradeService::FinishAsync, Finish);
    feature.Answer(&IGradeService::GetSuccessMaxGradeAsync, GetHighest);
    feature.Answer(&IGradeService::GetAllSeasonSuccessMaxGradeAsync, GetHighestOfAllSeasons);
    feature.Answer(&IGradeService::GetSuccessGradeFriendNumAsync, CountFriends);
    feature.Answer(&IGradeService::GetSuccessGradeFriendProfilesAsync, GetFriends);
    feature.On<CycleBegan>(BeginSeasonsAnew);
    feature.On<VeteranPrepared>(PrepareVeteran);
}

} // namespace LocalServer
