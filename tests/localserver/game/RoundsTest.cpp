/*
 * Plays the sample game across several rounds of its calendar and checks what moves on from one to
 * the next. GoTo builds the tables for a round, stores them as the game's master data and restarts
 * the server on a chosen day, while the accounts stay. Tables keep the same ids in each round, so
 * a season or theme that was the present one is found under a past id after the next GoTo. Many
 * tests therefore do something, call GoTo, and look for the result under the other id.
 */
#include "localserver/game/Rounds.h"

#include "localserver/features/fanactivity/Contest.h"
#include "localserver/features/friends/Friends.h"
#include "localserver/features/gacha/GachaState.h"
#include "localserver/features/missions/PlayerAction.h"
#include "shared/masters/GradeMusicListMaster.h"
#include "shared/masters/MissionMasters.h"
#include "shared/masters/RatingMaster.h"
#include "shared/masters/VadozaderMasters.h"
#include "shared/services/IEventGrowthService.h"
#include "shared/services/IGachaService.h"
#include "shared/services/IGradeService.h"
#include "shared/services/IHomeService.h"
#include "shared/services/ILiveService.h"
#include "shared/services/IMissionService.h"
#include "shared/services/IPresentService.h"
#include "shared/services/IVadozaderService.h"
#include "tests/localserver/ServerTest.h"
#include "tools/pack/MasterFile.h"

using namespace LocalServer;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

/// Plays the sample game in several rounds of its calendar.
class RoundsTest : public ServerTest {
  protected:
    const DateTime firstRound{2026, 2, 23};

    // Copies the settings of the sample game into the test's own content folder before the first
    // GoTo, because the server that GoTo starts reads them from there. Tests begin at noon on the
    // third day of round 1 unless they call GoTo themselves.
    RoundsTest() {
        for (const std::filesystem::path file : Packing::FilesBelow("content/server"))
            WriteFileSafely(content / "server" / file, ReadFile("content/server" / file));
        GoTo(1, 3);
    }

    /// Publishes the tables of a round, and starts the server at noon of one of its days. Both count from 1.
    void GoTo(int round, int day) {
        // Round 1 adds nothing to the first date. With rounds of seven weeks, round 2 starts on
        // 2026-04-13.
        const DateTime start = firstRound.AddDays(DaysOfRound * (round - 1));
        std::map<std::string, Packing::MasterFile> tables;
        Packing::Problems problems;
        for (const std::filesystem::path file : Packing::FilesBelow("content/tables")) {
            const std::string name = file.stem();
            // Files with the same stem go into one table: try_emplace returns the table that is
            // already there, and Read adds to it.
            tables.try_emplace(name, Packing::MasterClass::All().at(name))
                .first->second.Read("content/tables" / file, start, problems);
        }
        // Problems from the whole set of files are gathered first, so that a mistake stops the
        // test before a half-finished set of tables is written.
        problems.ThrowIfAny();
        for (const auto& [name, table] : tables)
            WriteFileSafely(Folders::PersistentData() / "Master" / (name + ".msgpack"), table.Pack());
        // The masters are cached in this process, which also runs the test's own lookups. Without
        // this they would still show the round before.
        Zarodor::AssetManagement::MasterLoader::ClearCacheAll();
        WriteFileSafely(content / "cycle.txt", Format("{0:yyyy-MM-dd}", start));
        // Day 1 is the start itself, so GoTo(1, 3) means 2026-02-25 at 12:00. The time, the tables
        // and cycle.txt must be in place before Start, which brings up a server that uses them.
        options.now = start.AddDays(day - 1).AddHours(12);
        Start();
    }

    /// Creates another account, which gets the next id, and returns its client.
    std::shared_ptr<TestClient> AddPlayer() {
        // The fixture's own client stays logged in as the first account, so a test can let both
        // act in turn.
        auto other = Connect();
        Run(ILoginService{other}.CreateUserAndLoginAsync({}, ""));
        return other;
    }
};

/// Expects that each row which began before the seven weeks is another round of one that begins in them.
template <class Row, class F>
void ExpectRepetitions(const std::vector<std::shared_ptr<const Row>>& rows, DateTime start, F describe) {
    for (const auto& past : rows) {
        if (past->StartDate >= start)
            continue;
        auto present = rows;
        // Leaves the rows that begin in this round and that Repeats pairs with the past one.
        // Exactly one must remain: none would mean that results have nowhere to come from, and two
        // would make the choice ambiguous.
        std::erase_if(present, [&](auto& row) { return row->StartDate < start || !Repeats(*past, *row); });
        ASSERT_EQ(present.size(), 1u) << past->Id;
        EXPECT_EQ(describe(*past), describe(*present.front())) << past->Id;
    }
}

TEST_F(RoundsTest, PastRowsRepeatPresentOnes) {
    ExpectRepetitions(VadozaderThemeMaster::GetList().ToList(), firstRound, [](auto& theme) {
        // Ids and dates differ between the two rows by design, so the length of the voting time is
        // compared instead of its ends.
        return std::tuple(theme.Title, theme.ThemeCharacters, theme.GimmickTypes,
                          theme.ReceptionCloseDate - theme.StartDate);
    });
    ExpectRepetitions(GradeSeasonMaster::GetList().ToList(), firstRound, [](auto& season) {
        // The season's own row says little about its content, so the exams that belong to it are
        // joined to its name. A changed chart or a changed number of lives then shows up as a
        // difference.
        std::string grades = season.Name;
        for (const auto& grade : GradeMusicListMaster::GetList())
            if (grade->SeasonId == season.Id)
                grades += ToJson(std::tuple(grade->Grade, grade->GradeStep, grade->MaxHP, grade->Charts));
        return grades;
    });
    // Seasons that add up others are left out here; the single ones must match in their rules,
    // songs and rewards.
    const auto seasons = RatingMaster::Where([](auto& season) { return season->IsSingle(); }).ToList();
    ExpectRepetitions(seasons, firstRound, [](auto& season) {
        std::string rules = ToJson(std::tuple(season.MusicNumber, season.VaryByMileage));
        for (const auto& music : season.GetMusics())
            rules += ' ' + std::to_string(music->Id);
        for (const auto& reward : RatingRewardMaster::GetList())
            if (reward->RatingId == season.Id)
                rules += ToJson(std::tuple(reward->RankId, int(reward->MileageRank), reward->RequireRating,
                                           reward->RewardMasterId));
        return rules;
    });
}

using GradeRoundsTest = RoundsTest;

// Season 2 is the present one and season 1 the one before. What the veteran reached in round 1
// under id 2 must appear under id 1 in round 2, and be gone from both in round 3, since nothing
// was passed in round 2.
TEST_F(GradeRoundsTest, WhatWasPassedBelongsToTheSeasonOfThatTerm) {
    constexpr int Past = 1, Present = 2;
    server->SetVeteran(true);
    CreateUser();
    // Switched off again so that the second account starts without passed grades of its own, and
    // the friend it counts is the veteran.
    server->SetVeteran(false);
    const auto friendOfAVeteran = AddPlayer();
    server->EditPlayer(2, [](Player& player) { player.State<Friends>().byUser[1] = FriendStatus::Friend; });
    const auto getSteps = [&] { return Run(IGradeService{client}.GetAllSeasonSuccessMaxGradeAsync()); };
    const auto countFriends = [&](int season) {
        return Run(IGradeService{friendOfAVeteran}.GetSuccessGradeFriendNumAsync(season)).size();
    };
    const int reached = getSteps().at(Present);
    const size_t passed = countFriends(Present);
    EXPECT_GT(reached, 0);
    EXPECT_GT(passed, 0u);

    GoTo(2, 3);
    // The friend asks first in the new round, before the veteran's client has sent anything. The
    // count must already be right, so it cannot depend on the veteran's own visit.
    EXPECT_EQ(countFriends(Present), 0u) << "before the veteran has been there in this round";
    EXPECT_EQ(countFriends(Past), passed);
    EXPECT_EQ(getSteps(), (OrderedMap<int, int>{{Past, reached}, {Present, 0}}));
    GoTo(2, 40);
    EXPECT_EQ(getSteps().at(Past), reached);
    GoTo(3, 3);
    EXPECT_EQ(getSteps(), (OrderedMap<int, int>{{Past, 0}, {Present, 0}}));
}

TEST_F(GradeRoundsTest, WhoWasAwayForARoundPassedNothingInIt) {
    server->SetVeteran(true);
    CreateUser();
    // Skips round 2 entirely. The results of round 1 are two rounds old by then and must not be
    // taken for those of the last one.
    GoTo(3, 3);
    for (const auto& [season, step] : Run(IGradeService{client}.GetAllSeasonSuccessMaxGradeAsync()))
        EXPECT_EQ(step, 0) << season;
}

TEST_F(GradeRoundsTest, TheRewardOfAPassedGradeWaitsForTheNextRound) {
    const auto countRewards = [&] {
        const auto presents = Run(IPresentService{client}.GetAllPresentsAsync()).Presents;
        return std::ranges::count_if(presents,
                                     [](auto& present) { return present.second.Message == "Lighthouse exams"; });
    };
    // The last day of the round, so that the exam is passed just before the season changes.
    GoTo(1, 49);
    CreateUser();
    int64_t playId = 0;
    const auto lowest = GradeMusicListMaster::First([](auto& grade) { return grade->MissionId > 0; });
    for (const int chart : lowest->Charts) {
        // The id that one start returns is handed to the next, which ties the charts into a single
        // exam; 0 opens a new one.
        playId = Run(IGradeService{client}.StartAsync({playId, lowest->Id, chart, 1}));
        Run(IGradeService{client}.FinishAsync({.PlayIdx = playId, .ScoreData = {.Hp = 300}}));
    }
    EXPECT_EQ(countRewards(), 0) << "the exams' own screen gives it";
    GoTo(2, 40);
    EXPECT_EQ(countRewards(), 1);
    Run(IHomeService{client}.GetHomeDataAsync({}));
    // Asked again after a visit to the home screen, to show that the reward is not sent twice.
    EXPECT_EQ(countRewards(), 1);
}

// Helpers for the theme votes. A theme that is present under id 2 is found under id 5 in the
// following round, three ids further on, and the votes in these tests go to the same member.
class ThemeRoundsTest : public RoundsTest {
  protected:
    static constexpr int Theme = 2, PastTheme = 5, Member = 3;

    int64_t Vote(const std::shared_ptr<TestClient>& voter, int64_t id, int count) {
        // A ticket without a character of its own gives no bonus, so the points equal the number
        // of tickets and the tests can compare plain numbers.
        const auto ticket = StockMaster::First(
            [](auto& stock) { return stock->Category == StockCategory::TesselTicket && stock->BuffCharacterId == 0; });
        // Sets the stock to exactly what the vote spends, whatever the account had before.
        server->EditPlayer(id, [&](Player& player) { player.data.Stocks()[ticket->Id] = count; });
        return StatusOf(IVadozaderService{voter}.ThemeVoteAsync({Theme, Member, {{ticket->Id, count}}}));
    }
    std::map<int64_t, int64_t> GetVotes(int theme) {
        std::map<int64_t, int64_t> votes;
        server->EditPlayer(1, [&](Player& player) {
            // The contest is shared by the players, so it can be read through player 1 whoever has
            // voted. Copying it into a map sorts the votes by user id for the comparison.
            Contest contest = GetContest(player, *VadozaderThemeMaster::Get(theme));
            for (const auto& [id, points] : contest.votes[Member])
                votes[id] = points;
        });
        return votes;
    }
    std::map<int, int> GetEndedRanks(int theme) {
        std::map<int, int> ranks;
        auto ended = Run(IVadozaderService{client}.GetThemeTopCharactersArchiveAsync()).ThemeTopRankings;
        // A theme that is missing from the archive makes at() throw, so the test fails instead of
        // comparing empty ranks by mistake.
        for (const auto& [id, member] : ended.at(theme).CharacterTopRankings)
            ranks[id] = member.Rank;
        return ranks;
    }
};

TEST_F(ThemeRoundsTest, VotesMoveOnceToThePastTheme) {
    CreateUser();
    const auto second = AddPlayer();
    EXPECT_EQ(Vote(client, 1, 4000), 0);
    EXPECT_EQ(Vote(second, 2, 30), 0);

    GoTo(2, 1);
    const auto newcomer = AddPlayer();
    // The first vote of round 2 comes from somebody without a past. It must trigger the move of
    // the old votes, and its own 5 points must stay out of theme 5.
    EXPECT_EQ(Vote(newcomer, 3, 5), 0) << "before anybody who has played the last round";
    EXPECT_THAT(GetVotes(PastTheme), ElementsAre(std::pair(1, 4000), std::pair(2, 30)));
    // After a restart within the same round, the move must not happen again. Otherwise the votes 7
    // and 5, which belong to theme 2, would replace or join the old 4000 and 30.
    Start();
    EXPECT_EQ(Vote(second, 2, 7), 0);
    EXPECT_THAT(GetVotes(PastTheme), ElementsAre(std::pair(1, 4000), std::pair(2, 30)));
    EXPECT_THAT(GetVotes(Theme), ElementsAre(std::pair(2, 7), std::pair(3, 5)));

    GoTo(2, 9);
    EXPECT_EQ(GetEndedRanks(PastTheme).at(Member), 1);

    // Round 3 is skipped, so the votes of round 2 are too old to appear as the last ones.
    GoTo(4, 1);
    EXPECT_THAT(GetVotes(PastTheme), IsEmpty()) << "nobody has played the third round";
    EXPECT_THAT(GetVotes(Theme), IsEmpty());
}

TEST_F(ThemeRoundsTest, ItsResultStaysWhenItHasEnded) {
    constexpr int Short = 1, PastShort = 4;
    CreateUser();
    GoTo(1, 40);
    const auto ranks = GetEndedRanks(Short);
    GoTo(2, 3);
    EXPECT_EQ(GetEndedRanks(PastShort), ranks);
}

// Helpers for the rating seasons. When a round passes, a score under Present is found under Last,
// and one round later under Before.
class RatingRoundsTest : public RoundsTest {
  protected:
    static constexpr int Before = 11, Last = 12, Present = 13;

    void Play(int score) {
        const auto started = Run(ILiveService{client}.StartSoloLiveAsync({.ChartIds = {EasyChart}, .DeckId = 1}));
        Run(ILiveService{client}.FinishAsync(
            {.PlayIdx = started.PlayIdx, .ScoreData = {.Hp = 1, .Score = score, .PerfectCount = 1}}));
    }
    int GetScore(int season) {
        const auto scores = Run(ILiveService{client}.GetRatingAsync({season})).at(season);
        // A chart without a score is missing from the season's answer, and this counts as 0.
        return scores.contains(EasyChart) ? scores.at(EasyChart) : 0;
    }
    int64_t CountGifts(const std::string& season = "Long Evenings") {
        const auto presents = Run(IPresentService{client}.GetAllPresentsAsync()).Presents;
        // Gifts are told apart by the season's name in their message, so the default counts those
        // of the single season and another name those of the season that adds up several.
        return std::ranges::count_if(
            presents, [&](auto& present) { return present.second.Message == "For your rating in " + season; });
    }
};

// In round 2 a poor song brings the old best of 900,000 into the new season, but pays nothing, as
// that score was paid in round 1. Only the better score of 1,600,000 earns another gift.
TEST_F(RatingRoundsTest, ASeasonThatEndsBecomesAPastOneAndOldScoresPayOnce) {
    CreateUser();
    Play(900'000);
    EXPECT_EQ(GetScore(Present), 900'000);
    EXPECT_EQ(CountGifts(), 1);

    GoTo(2, 3);
    EXPECT_EQ(GetScore(Last), 900'000);
    Play(1000);
    EXPECT_EQ(GetScore(Present), 900'000) << "old scores count";
    EXPECT_EQ(CountGifts(), 0) << "that of the last round has expired";
    EXPECT_EQ(CountGifts("Harbour Year"), 1) << "it adds up both seasons";
    Play(1'600'000);
    EXPECT_EQ(CountGifts(), 1);
    EXPECT_EQ(CountGifts("Harbour Year"), 1);

    GoTo(3, 3);
    EXPECT_EQ(GetScore(Last), 1'600'000);
    EXPECT_EQ(GetScore(Before), 900'000);
    GoTo(5, 3);
    EXPECT_EQ(GetScore(Last), 0) << "it was not played";
    // Before now means round 3, where the player asked for ratings but played no song. The best
    // score from round 2 counted there as an old one.
    EXPECT_EQ(GetScore(Before), 1'600'000);
}

TEST_F(RatingRoundsTest, SongsBetweenTwoRoundsArePaidInTheNext) {
    CreateUser();
    // Moves the clock alone, an hour into what will be round 2, while the tables are still those
    // of round 1. The song falls into a gap in which no season is open.
    server->GetClock().Set(firstRound.AddDays(DaysOfRound).AddHours(1));
    Play(900'000);
    EXPECT_EQ(CountGifts(), 0) << "no season is open";
    GoTo(2, 1);
    // A poor song is enough to have the 900,000 from the gap paid, because no earlier season has
    // paid for it.
    Play(1000);
    EXPECT_EQ(CountGifts(), 1);
}

TEST_F(RoundsTest, ABonusOfDrawsThatWasEarnedCanStillBeChosen) {
    constexpr int Bottle = 9, Full = 50;
    const auto countDraws = [&] {
        return Run(IGachaService{client}.GetStatusAsync()).SelectBonusCounts.at(Bottle).DrawCount;
    };
    CreateUser();
    int round = 1;
    // A full bonus takes 50 draws. Integer division keeps full ones and drops the rest: 70 becomes
    // 50 in the next round, and 49 becomes 0.
    for (const int draws : {Full + 20, Full - 1}) {
        server->EditPlayer(1, [=](Player& player) { player.State<Gachas>().selectCounts[Bottle] = draws; });
        GoTo(++round, 3);
        EXPECT_EQ(countDraws(), draws / Full * Full);
    }
}

TEST_F(RoundsTest, GrownPlayersCanReachTheMissionsThatReturn) {
    using enum MissionCondition;
    // Conditions on progress that a grown player may have used up, such as cards that are already
    // trained to the end. A mission that comes back with one of them could not be fulfilled.
    const std::set runOut{TrainCards, TrainSkills, BreakLimits,    ReachCardLevel,
                          OwnCards,   ReadStories, LevelClubItems, WatchTownMovies};
    for (const auto& mission : MissionDetailMaster::GetList()) {
        const auto group = mission->Panel()->Group();
        // A mission comes back if its group resets by date or if it starts within the present
        // round. Groups that began earlier and do not reset may use these conditions freely.
        const bool returns = group->ResetType != DateSelectCategory::None || group->StartDate >= firstRound;
        EXPECT_FALSE(returns && runOut.contains(MissionCondition(mission->ConditionId)))
            << mission->Id << ": " << mission->Title;
    }
}

TEST_F(RoundsTest, AVoteCountsThoughSomebodyOfTheLastRoundComesLater) {
    constexpr int Flier = 11, Ballot = 1;
    CreateUser();
    GetUser();
    GoTo(2, 3);
    // The new account votes before the one from round 1 has been seen in round 2. That later visit
    // must not clear the ballot as if the round had just begun.
    const int votes = Run(IUserService{AddPlayer()}.VoteForSharedFlierAsync(Flier, Ballot)).FlierVote.at(Flier);
    EXPECT_EQ(Run(IUserService{client}.GetSharedFlierAndVoteInfoAsync(Ballot)).FlierVote.at(Flier), votes);
}

using NewsRoundsTest = RoundsTest;

TEST_F(NewsRoundsTest, OnlyNewsThatReturnsIsNewAgain) {
    CreateUser();
    const auto getNews = [&] {
        // Keyed by title, since the id is the very thing that may change between rounds.
        std::map<std::string, Information> news;
        for (const Information& notice : Run(IHomeService{client}.GetAllInformationAsync()))
            news[notice.Title] = notice;
        return news;
    };
    const std::string event = "Bingo at the Wet Dog", campaign = "Bring a friend aboard", rest = "About the fog horn";
    auto first = getNews();
    GoTo(1, 6);
    auto later = getNews();
    for (const std::string& title : {event, campaign, rest}) {
        // Within a round a notice must keep both its id and its start, or it would look new on
        // each visit.
        EXPECT_EQ(later.at(title).Id, first.at(title).Id);
        EXPECT_EQ(later[title].StartDate, first[title].StartDate) << title;
    }
    GoTo(2, 3);
    auto second = getNews();
    EXPECT_NE(second.at(event).Id, first[event].Id);
    EXPECT_NE(second.at(campaign).Id, first[campaign].Id);
    EXPECT_EQ(second.at(rest).Id, first[rest].Id);
    // The new id must also work for opening the notice itself, not just in the list.
    EXPECT_EQ(Run(IHomeService{client}.GetInformationAsync(second[event].Id)).Title, event);
}

TEST_F(RoundsTest, AnSDCardThatWasNotUsedIsStillThereWhenTheEventReturns) {
    constexpr int Growth = 6, DayOfTheEvent = 38;
    server->SetVeteran(true);
    CreateUser();
    const auto getCards = [&] { return Run(IEventGrowthService{client}.GetCardOverwriteParametersAsync(Growth)); };
    GoTo(1, DayOfTheEvent);
    const auto earned = getCards();
    ASSERT_FALSE(earned.empty());
    GoTo(2, DayOfTheEvent);
    // Compares the number of cards on the same day of both rounds. Nothing was spent in between,
    // so none may be lost.
    EXPECT_EQ(getCards().size(), earned.size());
}

using InvitationRoundsTest = RoundsTest;

TEST_F(InvitationRoundsTest, AnInvitationCountsForTheMissionsOfItsRound) {
    const auto getGuests = [&] { return Run(IMissionService{client}.GetInvitedUsersListAsync(1)).size(); };
    const auto getInvited = [&] {
        // The progress is brought up to date by a request of its own, which must come before the
        // details are read.
        Run(IMissionService{client}.CheckAndUpdateInviterMissionProgressAsync());
        return Run(IMissionService{client}.GetMissionDetailsAsync(MissionCategory::Inviter))
            .Groups.at(20112)
            .Panels[20112]
            .Values[201121]
            .Value;
    };
    CreateUser();
    const std::string code = Run(IUserService{client}.GetUserInviteCodeAsync(1));
    const auto guest = AddPlayer();
    EXPECT_TRUE(Run(IUserService{guest}.ActivateInviteCodeAsync(code)));
    const auto countMissions = [&] {
        return Run(IMissionService{guest}.GetMissionDetailsAsync(MissionCategory::Invitee)).Groups.size();
    };
    const auto getStatus = [&] { return Run(IUserService{guest}.GetInviteCodeStatusAsync(2)); };
    GoTo(1, 35);
    EXPECT_EQ(countMissions(), 1u) << "the missions outlast the campaign";
    EXPECT_EQ(getStatus(), InviteCodeInputStatus::InputFinished);
    EXPECT_EQ(getGuests(), 1u);
    EXPECT_EQ(getInvited(), 1);

    GoTo(2, 3);
    // Both sides of the invitation start afresh in the new round. The inviter's mission group is
    // still listed, as getInvited would otherwise throw, but its value is back at 0.
    EXPECT_EQ(countMissions(), 0u);
    EXPECT_EQ(getStatus(), InviteCodeInputStatus::InputUnavailable) << "the game would show missions that cannot open";
    EXPECT_EQ(getGuests(), 0u);
    EXPECT_EQ(getInvited(), 0);
}

} // namespace
