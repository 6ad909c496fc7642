/*
 * Runs championships: the choice of a league, the daily tries at its set lists, the best scores,
 * the rankings and the entry tokens. A player's ChampionshipLog is the source for that player,
 * while ChampionshipScores holds copies of league totals for the other accounts. A live goes from
 * Start to Finish, which hands the judgements to Record, and a better score is passed on by
 * ShareScore. Rankings are not stored but put together anew for each request. Events clear the
 * tries each day and drop the log of championships that restart.
 */
#include "framework/extensions/CollectionExtensions.h"
#include "localserver/features/home/Home.h"
#include "localserver/features/live/SoloLive.h"
#include "localserver/game/Feature.h"
#include "localserver/game/OtherPlayers.h"
#include "shared/masters/ChampionshipSetlistMaster.h"
#include "shared/masters/ChartMaster.h"
#include "shared/masters/ConditionMaster.h"
#include "shared/masters/HonorMaster.h"
#include "shared/masters/Term.h"
#include "shared/services/IChampionshipService.h"

namespace LocalServer {
namespace {

using Zarodor::Extensions::GetOrDefault;

constexpr int KeeperHonor = 24001; ///< for those who have played every set list of their league

// Start creates a record as soon as a try is used, so an entry in the map does not mean that the
// set list was finished. Only filled evaluationCounts do, even if the high score is 0.
struct SetlistRecord {
    int triesToday = 0;
    int highScore = 0;
    std::vector<int> evaluationCounts; ///< of the best play; empty for none

    FIELDS(triesToday, highScore, evaluationCounts)
};

struct ChampionshipLog {
    static constexpr std::string_view Key = "Championships";

    // Finish accepts only this number, so a result from an earlier live is refused. BeginAnew
    // leaves it alone, which keeps the numbers rising across championships.
    int64_t playId = 0;           ///< the number of the latest live, from 1
    int setlistId = 0;            ///< of the live that is played; 0 without one
    OrderedMap<int, int> leagues; ///< the chosen ones, by championship
    OrderedMap<int, SetlistRecord> setlists;
    OrderedMap<int, DateTime> scoreDates; ///< when the league's score last grew
    OrderedMap<int, std::string> tokens;  ///< by championship

    FIELDS(playId, setlistId, leagues, setlists, scoreDates, tokens)
};

/// A league's score, and when it last grew.
using Entry = std::pair<int, DateTime>;

struct LeagueScores {
    DateTime start; ///< of the championship; with another start they begin anew
    OrderedMap<int64_t, Entry> byUser;

    FIELDS(start, byUser)
};

/// What the accounts of this server have reached. Shared by all players.
struct ChampionshipScores {
    static constexpr std::string_view Key = "ChampionshipScores";

    OrderedMap<int, LeagueScores> leagues;

    FIELDS(leagues)
};

// ---- leagues

bool HasPlayedAll(Player& player, int leagueId) {
    // A league id of 0 means that none was chosen. It is ruled out first because all_of is true
    // for an empty range, so a league without set lists would count as played.
    const auto& records = player.State<ChampionshipLog>().setlists;
    return leagueId > 0 && std::ranges::all_of(ChampionshipSetlistMaster::FindOfLeague(leagueId), [&](auto& setlist) {
               return !GetOrDefault(records, setlist->Id).evaluationCounts.empty();
           });
}

/// The special stage is open to those who have played every set list of their league.
bool CanEnterSpecialStage(Player& player, int championshipId) {
    const auto& chosen = player.State<ChampionshipLog>().leagues;
    // The link is followed backwards: the id asked for is the SubChampionshipId of some parent
    // championship, and the league chosen in that parent decides.
    return ChampionshipMaster::Any([&](auto& championship) {
        return championship->SubChampionshipId == championshipId &&
               HasPlayedAll(player, GetOrDefault(chosen, championship->Id));
    });
}

/// 0 without one.
int GetLeague(Player& player, int championshipId) {
    // An exhibition league is never stored as a choice. Membership is derived on each call from
    // the parent championship and is 0 until the stage opens.
    if (const auto exhibition = ChampionshipLeagueMaster::FindExhibition(championshipId))
        return CanEnterSpecialStage(player, championshipId) ? exhibition->Id : 0;
    return GetOrDefault(player.State<ChampionshipLog>().leagues, championshipId);
}

void SelectLeague(Player& player, int leagueId) {
    const auto league = ChampionshipLeagueMaster::Get(leagueId);
    const auto championship = league->Championship();
    Require(IsValidTerm(*championship, player.now), ApiStatusCode::TermsNotValid);
    Require(league->LeagueType == ChampionshipLeagueType::Normal && championship->CanEntry &&
            IsAvailable(*championship, player.data));
    // The brackets create an entry of 0 when there is none, which reads as no choice. A league
    // once chosen stays until BeginAnew erases it.
    int& chosen = player.State<ChampionshipLog>().leagues[championship->Id];
    Require(chosen == 0);
    chosen = leagueId;
}

// ---- rankings

using Entries = std::vector<Entry>;

int GetScore(Player& player, int leagueId) {
    int score = 0;
    // Adds up the best scores, with 0 for set lists not yet played: 990,000, 1,000,000 and an
    // unplayed one make 1,990,000.
    for (const auto& setlist : ChampionshipSetlistMaster::FindOfLeague(leagueId))
        score += GetOrDefault(player.State<ChampionshipLog>().setlists, setlist->Id).highScore;
    return score;
}

/// Lets the other accounts see the player's score.
void ShareScore(Player& player, const ChampionshipLeagueMaster& league) {
    const DateTime start = league.Championship()->StartDate;
    const Entry own(GetScore(player, league.Id), GetOrDefault(player.State<ChampionshipLog>().scoreDates, league.Id));
    if (own.first == 0)
        return;
    LeagueScores& scores = player.SharedState<ChampionshipScores>().leagues[league.Id];
    // Another start date means that the stored scores belong to an earlier run, so everyone's
    // entries are dropped before this one is added. BeginAnew does not need to touch the shared
    // scores for that reason.
    if (scores.start != start)
        scores = {start, {}};
    scores.byUser[player.id] = own;
}

/// Twenty made-up players in each league, the other accounts, and the player.
Entries GetRanking(Player& player, const ChampionshipLeagueMaster& league) {
    constexpr int64_t OthersInLeague = 20;
    constexpr int WorstScore = 880'000, BestScore = 1'003'000, FirstDay = 24 * 60;
    const auto setlists = ChampionshipSetlistMaster::FindOfLeague(league.Id);
    const auto roster = GetRoster(player.world);
    const auto championship = league.Championship();
    Entries entries;
    // Each league takes the next block of 20 from the roster, wrapping at its end: with 50 names,
    // league 3 starts at 60 and gets places 10 to 29. The smaller of 20 and the roster's size
    // keeps anyone from appearing twice, and an empty roster never reaches the modulo.
    for (int64_t i = 0; i < std::min(OthersInLeague, std::ssize(roster)); ++i) {
        // Seeded with the roster entry and the league, so a made-up player keeps the same scores
        // from one request to the next without being stored.
        Dice dice(uint64_t(roster[size_t((league.Id * OthersInLeague + i) % std::ssize(roster))]), uint64_t(league.Id));
        int score = 0;
        for (size_t played = 0; played < setlists.size(); ++played)
            score += dice.Between(WorstScore, BestScore);
        // Dates fall within the first 1440 minutes, but no later than now, so that nobody has a
        // score from the future early on the first day.
        entries.emplace_back(score,
                             std::min(championship->StartDate.AddMinutes(dice.Between(1, FirstDay)), player.now));
    }
    // Scores left from an earlier run are skipped by their start date. The player's own copy is
    // left out because the entry is added below from the log, and would otherwise appear twice.
    if (const auto scores = GetOrDefault(player.SharedState<ChampionshipScores>().leagues, league.Id);
        scores.start == championship->StartDate)
        for (const auto& [userId, entry] : scores.byUser)
            if (userId != player.id)
                entries.push_back(entry);
    // The player appears only in the ranking of their own league, and only with a score above 0.
    if (const int own = GetLeague(player, championship->Id) == league.Id ? GetScore(player, league.Id) : 0; own > 0)
        entries.emplace_back(own, player.State<ChampionshipLog>().scoreDates[league.Id]);
    // The higher score wins, and on a tie the earlier date. Entries equal in both keep the order
    // in which they were added.
    std::ranges::stable_sort(
        entries, [](auto& a, auto& b) { return a.first != b.first ? a.first > b.first : a.second < b.second; });
    // Cut only after sorting. A player who falls below the cut is not in the list, and GetStatus
    // then reports the rank as -1.
    if (std::ssize(entries) > championship->MaxRankingNumber)
        entries.resize(size_t(championship->MaxRankingNumber));
    return entries;
}

ChampionshipStatus GetStatus(Player& player, int championshipId) {
    constexpr int Unranked = -1;
    ChampionshipStatus status{.LeagueId = GetLeague(player, ChampionshipMaster::Get(championshipId)->Id),
                              .Rank = Unranked};
    if (status.LeagueId == 0)
        return status;
    status.Score = GetScore(player, status.LeagueId);
    status.UpdatedDateTime = GetOrDefault(player.State<ChampionshipLog>().scoreDates, status.LeagueId);
    const Entries ranking = GetRanking(player, *ChampionshipLeagueMaster::Get(status.LeagueId));
    // Entries carry no user id, so the player's row is found by its score and date, which must be
    // the same values that GetRanking adds. Index 0 becomes rank 1.
    const auto own = std::ranges::find(ranking, std::pair(status.Score, status.UpdatedDateTime));
    if (own != ranking.end())
        status.Rank = int(own - ranking.begin()) + 1;
    return status;
}

OrderedMap<int, Entries> GetRankings(Player& player, int championshipId) {
    OrderedMap<int, Entries> rankings;
    for (const auto& league : ChampionshipLeagueMaster::GetList())
        if (league->ChampionshipId == championshipId)
            rankings[league->Id] = GetRanking(player, *league);
    return rankings;
}

// ---- set lists

void RequireLeague(Player& player, const ChampionshipLeagueMaster& league) {
    Require(IsValidTerm(*league.Championship(), player.now), ApiStatusCode::TermsNotValid);
    // GetLeague also covers the special stage, so its set lists are closed until the parent league
    // has been played through.
    Require(GetLeague(player, league.ChampionshipId) == league.Id);
}

std::vector<ChampionshipSetlistStatus> GetSetlists(Player& player, int leagueId) {
    RequireLeague(player, *ChampionshipLeagueMaster::Get(leagueId));
    std::vector<ChampionshipSetlistStatus> statuses;
    for (const auto& setlist : ChampionshipSetlistMaster::FindOfLeague(leagueId)) {
        const SetlistRecord record = GetOrDefault(player.State<ChampionshipLog>().setlists, setlist->Id);
        statuses.push_back({setlist->Id, record.triesToday, record.highScore, record.evaluationCounts});
    }
    return statuses;
}

/// A try is used up at the start. This server lets nobody wait for others.
std::pair<int64_t, std::optional<SyncServerInfo>> Start(Player& player, int setlistId) {
    const auto setlist = ChampionshipSetlistMaster::Get(setlistId);
    RequireLeague(player, *setlist->League());
    auto& log = player.State<ChampionshipLog>();
    // Compares the count before it is raised: with a limit of 3, counts of 0, 1 and 2 pass and 3
    // is refused.
    Require(log.setlists[setlistId].triesToday++ < setlist->DayLimit, ApiStatusCode::DailyLimitExceed);
    // A new start replaces an unfinished live. The older one can no longer be finished, since its
    // number is out of date, and its try stays used.
    log.setlistId = setlistId;
    return {++log.playId, std::nullopt};
}

void Record(Player& player, const ChampionshipSetlistMaster& setlist, const EvaluationCounts& counts) {
    const int notes = LiveCalculator::GetTotalNoteCount(GetPlayedCharts(setlist.GetCharts()), false);
    const int score = LiveCalculator::CalculateTechnicalScore(counts, notes, false);
    auto& log = player.State<ChampionshipLog>();
    SetlistRecord& record = log.setlists[setlist.Id];
    // An equal score changes nothing, so the earlier date is kept and still wins ties in the
    // ranking. The first play is stored whatever its score, because its counts are still empty.
    if (!record.evaluationCounts.empty() && score <= record.highScore)
        return;
    record.highScore = score;
    record.evaluationCounts.assign(counts.begin(), counts.end());
    // Score and date must both be set before ShareScore, which reads them from the log.
    log.scoreDates[setlist.LeagueId] = player.now;
    ShareScore(player, *setlist.League());
}

/// Only the accuracy counts. The player's chart records and experience are left alone.
void Finish(Player& player, const LiveFinishRequest& request) {
    auto& log = player.State<ChampionshipLog>();
    Require(log.setlistId != 0 && request.PlayIdx == log.playId, ApiStatusCode::LiveAlreadyEnded);
    // Taking the set list out of the log ends the live, so sending the same result again is
    // refused by the check above.
    const auto setlist = ChampionshipSetlistMaster::Get(std::exchange(log.setlistId, 0));
    CheckJudgements(request.ScoreData, setlist->Charts);
    // Read before Record changes the log. The honor is sent only by the play that completes the
    // league, not by later improvements, and not to a player who already has it.
    const bool hadPlayedAll = HasPlayedAll(player, setlist->LeagueId);
    Record(player, *setlist, request.ScoreData.GetEvaluationCounts());
    if (!hadPlayedAll && HasPlayedAll(player, setlist->LeagueId) && HonorMaster::GetOrDefault(KeeperHonor) &&
        !player.data.Honors().contains(KeeperHonor))
        player.Emit(PresentSent{{{RewardCategory::Honor, KeeperHonor, 1}}, setlist->League()->Championship()->Name});
}

// ---- the finals

std::string GetToken(Player& player, int championshipId) {
    const auto championship = ChampionshipMaster::Get(championshipId);
    Require(championship->CanEntry);
    Require(IsValidTerm(*championship, player.now), ApiStatusCode::TermsNotValid);
    std::string& token = player.State<ChampionshipLog>().tokens[championshipId];
    constexpr int Length = 12, GroupLength = 4;
    constexpr std::string_view Letters = "ABCDEFGHJKLMNPQRSTUVWXYZ23456789"; // none that look alike
    // Made on the first request and then kept, so asking again returns the same token until
    // BeginAnew erases it.
    if (token.empty())
        for (int i = 0; i < Length; ++i) {
            // A dash goes before the letters with index 4 and 8, giving three groups of four and
            // 14 characters in all.
            if (i > 0 && i % GroupLength == 0)
                token += '-';
            token += player.world.dice.Pick(Letters);
        }
    return token;
}

// ---- accounts

void BeginAnew(Player& player, const CycleBegan& cycle) {
    auto& log = player.State<ChampionshipLog>();
    for (const auto& league : ChampionshipLeagueMaster::GetList()) {
        if (!cycle.Restarts(*league->Championship()))
            continue;
        // Choices and tokens are kept by championship, dates by league and records by set list, so
        // each map needs its own key. Erasing the first two again for another league of the same
        // championship does nothing.
        log.leagues.erase(league->ChampionshipId);
        log.tokens.erase(league->ChampionshipId);
        log.scoreDates.erase(league->Id);
        for (const auto& setlist : ChampionshipSetlistMaster::FindOfLeague(league->Id))
            log.setlists.erase(setlist->Id);
    }
}

/// A veteran has played the middle league once.
void PrepareVeteran(Player& player) {
    for (const auto& championship : ChampionshipMaster::GetList()) {
        if (!championship->CanEntry || !IsValidTerm(*championship, player.now))
            continue;
        const auto leagues = ChampionshipLeagueMaster::Where([&](auto& league) {
                                 return league->ChampionshipId == championship->Id;
                             }).ToList();
        if (leagues.empty())
            continue;
        // Of 3 leagues this takes the second, of 4 the third, and of 1 the only one. The list must
        // not be empty, which is checked above.
        const int leagueId = leagues[leagues.size() / 2]->Id;
        player.State<ChampionshipLog>().leagues[championship->Id] = leagueId;
        for (const auto& setlist : ChampionshipSetlistMaster::FindOfLeague(leagueId)) {
            const int notes = LiveCalculator::GetTotalNoteCount(GetPlayedCharts(setlist->GetCharts()), false);
            // With 600 notes this gives 30 great, 12 good, 6 miss and 200 perfect, and the first
            // count takes the remaining 352. As it is found by subtraction, rounding never changes
            // the total.
            const int great = notes / 20, good = notes / 50, miss = notes / 100, perfect = notes / 3;
            Record(player, *setlist, {notes - perfect - great - good - miss, perfect, great, good, 0, miss});
        }
    }
}

} // namespace

FEATURE(Championships) {
    feature.Answer(&IChampionshipService::GetStatusWithRankAsync, GetStatus);
    feature.Answer(&IChampionshipService::GetSetlistStatusesAsync, GetSetlists);
    feature.Answer(&IChampionshipService::GetRankingAsync, GetRankings);
    feature.Answer(&IChampionshipService::GetEntryTokenAsync, GetToken);
    feature.Answer(&IChampionshipService::CanEnterSpecialStage, [](Player& player, int championshipId, int64_t userId) {
        // Answers for the player's own id only. For another user it is false whatever they have
        // played.
        return userId == player.id && CanEnterSpecialStage(player, championshipId);
    });
    feature.Answer(&IChampionshipService::SelectLeagueAsync, SelectLeague);
    feature.Answer(&IChampionshipService::StartAsync, Start);
    feature.Answer(&IChampionshipService::FinishAsync, Finish);
    feature.On<DayBegan>([](Player& player, auto&) {
        // Only the tries are set back, while scores and counts last until the championship
        // restarts.
        for (auto& [id, record] : player.State<ChampionshipLog>().setlists)
            record.triesToday = 0;
    });
    feature.On<CycleBegan>(BeginAnew);
    feature.On<HomeVisited>([](Player& player, auto&) { // for scores from before the accounts shared them
        // Leagues without a score are skipped by ShareScore, so this adds no empty entries.
        for (const auto& league : ChampionshipLeagueMaster::GetList())
            ShareScore(player, *league);
    });
    feature.On<AccountDeleted>([](Player& player, auto&) {
        // The account's copies are removed from all leagues, or it would go on appearing in the
        // other players' rankings.
        for (auto& [leagueId, scores] : player.SharedState<ChampionshipScores>().leagues)
            scores.byUser.erase(player.id);
    });
    feature.On<VeteranPrepared>([](Player& player, auto&) { PrepareVeteran(player); });
}

} // namespace LocalServer
