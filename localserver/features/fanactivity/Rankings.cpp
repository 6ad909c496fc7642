/*
 * Turns the standings of the contests into what the client shows: monthly rankings, their past
 * leaders, the player's own status, news at home and the rankings of themes. Nearly everything is
 * computed anew on each call from GetStandings at the present time, so there is no cached ranking
 * to refresh. Only FanLeads is stored here, to tell a player once a date which leads they won or
 * lost. Results that are still being counted are held back, for months by GetLastCountedMonth and
 * for themes by IsBeingCounted.
 */
#include "localserver/features/fanactivity/Attempts.h"
#include "localserver/features/fanactivity/Contest.h"
#include "localserver/features/home/Home.h"
#include "localserver/game/Feature.h"
#include "localserver/game/OtherPlayers.h"
#include "shared/masters/Term.h"
#include "shared/services/IVadozaderService.h"

#include <set>

namespace LocalServer {
namespace {

// ---- the months

VadozaderSelfPointData ToPointData(const Standing& standing) { return {standing.points, standing.rank}; }

VadozaderLastMonthSupporterRankingResponse GetRanking(Player& player, DateTime day, int characterId) {
    // The present time also suits a past month: GetStandings caps the elapsed share at 1, so
    // made-up players then have their final points.
    const auto standings = GetStandings(player, GetMonthlyContest(player, day), characterId, player.now);
    VadozaderLastMonthSupporterRankingResponse ranking{.RankingData = VadozaderCharacterRankingData()};
    for (const Standing& standing : standings)
        ranking.RankingData->RankingUsers.push_back(
            {GetProfile(player, standing.userId), standing.points, standing.rank});
    ranking.RankingData->TotalPoints = GetTotal(standings);
    // A player without points is not in the standings, and SelfPointData stays unset.
    if (const Standing* own = Find(standings, player.id))
        ranking.SelfPointData = ToPointData(*own);
    return ranking;
}

// Months are represented by their first day, so they can be compared directly and stepped through
// with AddMonths.
DateTime GetMonth(DateTime day) { return {day.Year(), day.Month(), 1}; }

/// The latest month whose votes have been counted, which takes the first day of the next one.
DateTime GetLastCountedMonth(const Player& player) {
    const DateTime today = player.Today();
    // On 1 March this gives January, as February is still being counted; from 2 March on it gives
    // February.
    return GetMonth(today).AddMonths(today.Day() > 1 ? -1 : -2);
}

VadozaderLastMonthSupporterRankingResponse GetLastRanking(Player& player, int characterId) {
    const DateTime lastMonth = GetMonth(player.Today()).AddMonths(-1);
    // On the first day of a month the response is empty, because the latest counted month is then
    // the one before last.
    return GetLastCountedMonth(player) == lastMonth ? GetRanking(player, lastMonth, characterId)
                                                    : VadozaderLastMonthSupporterRankingResponse();
}

/// Newest first.
std::vector<VadozaderTopSupporterUserArchiveData> GetLeadersOfMonths(Player& player, int characterId) {
    // The earliest month that the archive looks at. On 1 March 2026 the last counted month is
    // January, so the loop doesn't run and the list is empty.
    const DateTime launch(2026, 2, 1);
    std::vector<VadozaderTopSupporterUserArchiveData> leaders;
    // Each step ranks a whole month anew, so the work grows with every month since the launch.
    // Months in which nobody has points are left out.
    for (DateTime month = GetLastCountedMonth(player); month >= launch; month = month.AddMonths(-1))
        if (const auto standings = GetStandings(player, GetMonthlyContest(player, month), characterId, player.now);
            !standings.empty())
            leaders.push_back({GetProfile(player, standings[0].userId), month, standings[0].points});
    return leaders;
}

VadozaderCurrentSupporterRankingResponse GetCurrentRanking(Player& player, int characterId) {
    VadozaderCurrentSupporterRankingResponse response{GetRanking(player, player.Today(), characterId)};
    // The standings are sorted best first, so entry 0 is the leader. On the first day of a month
    // there is no counted ranking, and LastMonthTopPlayer stays unset.
    if (const auto last = GetLastRanking(player, characterId).RankingData; last && !last->RankingUsers.empty())
        response.LastMonthTopPlayer = last->RankingUsers[0].Profile;
    return response;
}

// ---- who leads now

/// The leader of a member's ranking, if there is one.
std::optional<VadozaderCurrentTopSupporterData> GetLeader(Player& player, int characterId) {
    // Overview passes 0 for a member it did not find. That yields empty standings, and so no
    // leader, as long as 0 is not the id of a member.
    const auto standings = GetStandings(player, GetMonthlyContest(player, player.Today()), characterId, player.now);
    if (standings.empty())
        return std::nullopt;
    return VadozaderCurrentTopSupporterData{GetProfile(player, standings[0].userId), characterId};
}

// What one pass over all members' rankings of the present month yields, shared by the status call
// and the home screen.
struct Overview {
    VadozaderPlayerPointData own;
    int strongestMember = 0, ownMember = 0; ///< 0 without any points
};

Overview GetOverview(Player& player) {
    Overview overview;
    // Fetched once before the loop, as each contest carries its own copy of the month's votes.
    const Contest month = GetMonthlyContest(player, player.Today());
    int64_t most = 0, mostOwn = 0;
    for (int characterId : GetMembers()) {
        const auto standings = GetStandings(player, month, characterId, player.now);
        // The strict comparison from 0 skips members without points and lets the earlier one in
        // GetMembers win a tie: totals of 40, 70 and 70 pick the second.
        if (const int64_t total = GetTotal(standings); total > most)
            most = total, overview.strongestMember = characterId;
        // Points into this round's standings, so its values are copied before the round ends.
        const Standing* own = Find(standings, player.id);
        if (!own)
            continue;
        overview.own.CharacterPoints[characterId] = ToPointData(*own);
        // The member to whom the player gave the most points, whatever their rank there; ties
        // again go to the earlier member.
        if (own->points > mostOwn)
            mostOwn = own->points, overview.ownMember = characterId;
    }
    return overview;
}

std::optional<VadozaderSelfGlobalStatusResponse> GetStatus(Player& player) {
    // During the tutorial the client gets no status at all, as with the play count.
    if (player.data.TutorialPhase != TutorialPhase::None)
        return std::nullopt;
    Overview overview = GetOverview(player);
    return VadozaderSelfGlobalStatusResponse{.PlayCountData = GetAttempts(player),
                                             .BoostData = GetBoost(player),
                                             .PlayerPointData = std::move(overview.own),
                                             .TopSupporterData = GetLeader(player, overview.strongestMember),
                                             .MostVotedCharacterTopSupporterData =
                                                 GetLeader(player, overview.ownMember),
                                             .YesterdayTopSupporterUserIdxs = GetYesterdaysLeaders(player)};
}

/// The rankings that the player led when they were last told.
struct FanLeads {
    static constexpr std::string_view Key = "FanLeads";

    // The date of the last comparison; it keeps UpdateLeads from running twice on one date.
    DateTime date;
    // Has to be a sorted container, because set_difference works on sorted ranges only.
    std::set<int> leads;
    // Stored rather than just returned, so that further visits on the same date show the same
    // news.
    std::vector<int> won, lost; ///< on that date

    FIELDS(date, leads, won, lost)
};

void UpdateLeads(Player& player, FanLeads& told) {
    // The exchange stores the new date and compares the old one, so only the first visit of a date
    // goes on.
    if (std::exchange(told.date, player.now.Date()) == player.now.Date())
        return;
    std::set<int> leads;
    for (const auto& [characterId, userId] : GetYesterdaysLeaders(player))
        if (userId == player.id)
            leads.insert(characterId);
    // If the player was told of leads 1 and 4 and now has 4 and 7, won becomes 7 and lost becomes
    // 1. The old leads may be replaced only after both differences are taken.
    told.won.clear(), told.lost.clear();
    std::ranges::set_difference(leads, told.leads, std::back_inserter(told.won));
    std::ranges::set_difference(told.leads, leads, std::back_inserter(told.lost));
    told.leads = std::move(leads);
}

void ShowAtHome(Player& player, const HomeVisited& visit) {
    // Without members there is nothing to rank, so the home data stays unset and the leads are not
    // compared.
    if (player.data.TutorialPhase != TutorialPhase::None || GetMembers().empty())
        return;
    auto& leads = player.State<FanLeads>();
    // Must come before the response is built, which copies won and lost.
    UpdateLeads(player, leads);
    const Overview overview = GetOverview(player);
    visit.response.VadozaderHomeData = VadozaderHomeData{GetLeader(player, overview.strongestMember),
                                                         GetLeader(player, overview.ownMember), leads.won, leads.lost};
}

/// Gives a veteran a lead, of which they have been told.
void PrepareVeteran(Player& player, const VeteranPrepared&) {
    // Beats the 900 points that a made-up player can reach at most in a month.
    constexpr int MoreThanAnybody = 1000;
    const auto members = GetMembers();
    if (members.empty())
        return;
    AddVotes(player, player.Today(), members.front(), MoreThanAnybody);
    // Yesterday's leaders come from the ranking of yesterday's month. On the first day of a month
    // that is a different contest, so it needs votes of its own.
    if (const DateTime yesterday = player.Today().AddDays(-1); yesterday.Month() != player.Today().Month())
        AddVotes(player, yesterday, members.front(), MoreThanAnybody);
    // With the lead already noted, UpdateLeads does not announce it as won, but does report it as
    // lost once somebody else leads.
    player.State<FanLeads>().leads = {members.front()};
}

// ---- the themes

bool IsBeingCounted(const Player& player, const VadozaderThemeMaster& theme) {
    // Includes the closing time and excludes the announcement, so a theme moves from one phase to
    // the next without a gap.
    return theme.ReceptionCloseDate <= player.now && player.now < theme.ResultAnnouncementDate;
}

std::optional<VadozaderGimmickValue> GetGimmick(const VadozaderThemeMaster& theme) {
    if (theme.GimmickTypes.empty())
        return std::nullopt;
    using enum VadozaderThemeMaster::Gimmick;
    return VadozaderGimmickValue{theme.Has(DoubleUpChance) ? "double_up" : "", theme.Has(HiddenVotes)};
}

/// The members in the order of their ranks, each with their best supporters. Empty while the votes are being counted.
VadozaderThemeRankingData GetThemeRanking(Player& player, const VadozaderThemeMaster& theme, size_t supporterCount) {
    VadozaderThemeRankingData ranking{.GimmickValue = GetGimmick(theme)};
    // Leaves before any points are read, so totals and ranks cannot leak out early; the gimmick is
    // still told.
    if (IsBeingCounted(player, theme))
        return ranking;
    const Contest contest = GetContest(player, theme);
    std::vector<std::pair<int, VadozaderCharacterRankingData>> members;
    for (int characterId : theme.ThemeCharacters) {
        const auto standings = GetStandings(player, contest, characterId, player.now);
        auto& member = members.emplace_back(characterId, VadozaderCharacterRankingData()).second;
        member.TotalPoints = GetTotal(standings);
        // A supporterCount of 0 skips the profiles but keeps the member's total, which the ranks
        // need.
        for (size_t i = 0; i < std::min(supporterCount, standings.size()); ++i)
            member.RankingUsers.push_back(
                {GetProfile(player, standings[i].userId), standings[i].points, standings[i].rank});
    }
    const auto points = [](auto& member) { return member.second.TotalPoints; };
    std::ranges::stable_sort(members, std::greater(), points);
    for (auto& [characterId, member] : members) {
        // Equal totals share a rank and the next one skips ahead: 500, 300, 300 and 100 give ranks
        // 1, 2, 2 and 4.
        member.Rank =
            1 + int(std::ranges::count_if(members, [&](auto& other) { return points(other) > member.TotalPoints; }));
        // Later rounds still read the totals of members moved here. That works because a move
        // leaves a plain number as it was.
        ranking.CharacterRankings[characterId] = std::move(member);
    }
    return ranking;
}

VadozaderThemeRankingsResponse GetThemes(Player& player) {
    VadozaderThemeRankingsResponse response;
    for (const auto& theme : VadozaderThemeMaster::GetList())
        if (IsValidTerm(*theme, player.now)) {
            // For a theme that closes on the 10th and announces on the 12th, the 11th falls under
            // calculating and the 12th under fixed.
            auto& phase = player.now < theme->ReceptionCloseDate ? response.RunningThemeRankings
                          : IsBeingCounted(player, *theme)       ? response.CalculatingThemeRankings
                                                                 : response.FixedThemeRankings;
            phase[theme->Id] = GetThemeRanking(player, *theme, 0);
        }
    return response;
}

VadozaderThemeRankingData GetTheme(Player& player, int themeId) {
    const auto theme = VadozaderThemeMaster::Get(themeId);
    Require(IsValidTerm(*theme, player.now), ApiStatusCode::TermsNotValid);
    // A negative setting is raised to 0 first, since as a size_t it would become a huge count and
    // show everybody.
    return GetThemeRanking(player, *theme,
                           size_t(std::max(GetValue(CommonValueType::VadozaderThemeRankingVisibleTopPlayerCount), 0)));
}

VadozaderThemeRankingsArchiveResponse GetEndedThemes(Player& player) {
    VadozaderThemeRankingsArchiveResponse response;
    for (const auto& theme : VadozaderThemeMaster::GetList())
        if (theme->EndDate < player.now)
            for (const auto& [characterId, member] : GetThemeRanking(player, *theme, 0).CharacterRankings)
                response.ThemeTopRankings[theme->Id].CharacterTopRankings[characterId] = {member.Rank};
    return response;
}

} // namespace

FEATURE(FanRankings) {
    feature.Answer(&IVadozaderService::GetSelfGlobalStatusAsync, GetStatus);
    feature.Answer(&IVadozaderService::GetCurrentSupporterRankingAsync, GetCurrentRanking);
    feature.Answer(&IVadozaderService::GetLastMonthSupporterRankingAsync, GetLastRanking);
    feature.Answer(&IVadozaderService::GetTopSupporterArchiveAsync, [](Player& player, int characterId) {
        return VadozaderTopSupporterArchiveResponse{GetLeadersOfMonths(player, characterId)};
    });
    feature.Answer(&IVadozaderService::GetCurrentThemesTopCharactersAsync, GetThemes);
    feature.Answer(&IVadozaderService::GetCurrentThemeRankingAsync, GetTheme);
    feature.Answer(&IVadozaderService::GetThemeTopCharactersArchiveAsync, GetEndedThemes);
    feature.On<HomeVisited>(ShowAtHome);
    feature.On<VeteranPrepared>(PrepareVeteran);
}

} // namespace LocalServer
