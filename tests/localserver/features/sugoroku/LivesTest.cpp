/*
 * Plays the lives that the blocks of a board offer and checks results, growth and the status of
 * the run. Enter draws lives for a block and stores them in the run, StartOf turns one of them
 * into a request, StartLiveAsync answers with a play id, and Finish sends that id back with the
 * scores. The order is fixed, since a finish needs the id of a started live and the growth is
 * asked for after the finish. A won versus live leaves the run at SkillSelect and a lost one at
 * EndLive, so tests that play several lives call Enter again for each.
 */
#include "localserver/features/sugoroku/Run.h"
#include "shared/masters/ChartMaster.h"
#include "shared/masters/MusicMaster.h"
#include "shared/masters/SugorokuHandicapMaster.h"
#include "shared/services/ISugorokuService.h"
#include "tests/localserver/SampleServerTest.h"
#include "tests/support/SugorokuDeck.h"

using namespace LocalServer;
using testing::ElementsAre;

namespace {

class SugorokuLivesTest : public SampleServerTest {
  protected:
    // ShortLive and Versus are grid ids on the map, used as the place where Enter puts the pin.
    static constexpr int Map = 101, ShortLive = 7, Versus = 8;

    SugorokuLivesTest() {
        server->SetVeteran(true);
        CreateUser();
        Edit([this](Player& player) { deck = MakeSugorokuDeck(player.data); });
        Run(service.ModifyMemberDeckAsync(Map, deck));
        Run(service.SugorokuStartAsync({.MapId = Map}));
    }

    void Edit(const std::function<void(Player&)>& edit) { server->EditPlayer(1, edit); }
    /// The pin stops on a block, which offers its lives.
    std::vector<SugorokuLive> Enter(int gridId, SugorokuBlockType type) {
        std::vector<SugorokuLive> lives;
        Edit([&](Player& player) {
            SugorokuRun& run = player.State<SugorokuState>().runs.at(Map);
            run.gridId = gridId;
            run.status = SugorokuStatusFlag::BeforeStartLive;
            // The run keeps its own copy of the lives. Handicaps that a test selects in the
            // returned copy reach the server only through the start request.
            lives = run.lives = DrawLives(player, run, Map, type);
        });
        return lives;
    }
    static int ChartOf(const SugorokuLive& live) { return ChartMaster::Get(live.MusicId, ChartDifficulty::Easy)->Id; }
    // An EnemyId of 0 means that there is no opponent and is sent as an absent value. The
    // handicaps go along with the selection that they have in the given live.
    static SugorokuLiveStartRequest StartOf(const SugorokuLive& live) {
        return {.ChartIds = {ChartOf(live)},
                .MapId = Map,
                .EnemyId = live.EnemyId ? std::optional(live.EnemyId) : std::nullopt,
                .SelectHandicaps = live.Handicaps};
    }
    // The default of 1000 HP lets the live count as cleared; with 0 it fails whatever the score
    // is.
    SugorokuLiveFinishResponse Finish(int64_t playId, int score, int enemyScore, int hp = 1000) {
        SugorokuLiveFinishRequest request;
        request.PlayIdx = playId;
        request.ScoreData = {.Hp = hp, .Score = score};
        request.MapId = Map;
        request.EnemyScore = enemyScore;
        return Run(service.FinishLiveAsync(request));
    }
    SugorokuMapStatusResponse GetStatus() { return Run(service.GetMapStatusAsync(Map, false)); }

    ISugorokuService service{client};
    std::vector<int> deck;
};

TEST_F(SugorokuLivesTest, AWinWithHandicapsTeachesASkillAndMore) {
    auto lives = Enter(Versus, SugorokuBlockType::Versus);
    ASSERT_EQ(lives.size(), 3u);
    SugorokuLive live = lives.back();
    float bonus = 0;
    // Selects every handicap but those of type ArrangeTotal and adds up their bonuses. The growth
    // at the end must be 200 raised by that percentage: a bonus of 30 would give 200 * 130 / 100 =
    // 260.
    for (VersusHandicap& handicap : live.Handicaps)
        if (handicap.HandicapType != SugorokuHandicapType::ArrangeTotal) {
            handicap.IsSelected = true;
            bonus += float(handicap.Master()->SuccessBonus);
        }
    auto wrongSong = StartOf(live);
    wrongSong.ChartIds = {1};
    EXPECT_EQ(RefusalOf(service.StartLiveAsync(wrongSong)), ApiStatusCode::ConditionNotSatisfied);
    // The live is started twice, as if the first answer had been lost. The second start is
    // accepted, gets an id of its own, and is the one that can be finished.
    const auto lostId = Run(service.StartLiveAsync(StartOf(live)));
    const auto playId = Run(service.StartLiveAsync(StartOf(live)));
    EXPECT_NE(playId, lostId);
    EXPECT_EQ(GetStatus().StatusFlag, SugorokuStatusFlag::Live);

    const auto result = Finish(playId, 2000, 1000);
    EXPECT_EQ(result.SugorokuLiveResult.LiveResult, SugorokuLiveResultFlag::Success);
    EXPECT_EQ(result.SugorokuLiveResult.EnemyLiveResult.Score, 1000);
    EXPECT_EQ(result.Cards.size(), 4u);
    EXPECT_FALSE(result.ModifiedUserLevel);
    EXPECT_EQ(result.ClearInfos.at(ChartOf(live))->Score, 2000);
    EXPECT_EQ(GetStatus().StatusFlag, SugorokuStatusFlag::SkillSelect);
    // The live was the last of the three drawn, so finding its opponent at the front shows that
    // the run has put the beaten one there, where the choice of the skill reads it.
    EXPECT_EQ(GetStatus().Lives.front().EnemyId, live.EnemyId);
    SugorokuLiveFinishRequest again;
    again.PlayIdx = playId;
    again.MapId = Map;
    EXPECT_EQ(RefusalOf(service.FinishLiveAsync(again)), ApiStatusCode::LiveAlreadyEnded);
    EXPECT_EQ(Run(service.AfterLiveMemberGrowthAsync(Map)).PowerGrowth, int(200 * (100 + bonus) / 100));
}

TEST_F(SugorokuLivesTest, WhoeverScoresMoreWins) {
    // One point more wins even with 1 HP left. A tie of 1000 to 1000 is cleared but not won, and
    // with 0 HP the higher score neither clears nor wins.
    struct Case {
        int score, enemyScore, hp;
        bool isCleared, isWon;
    } cases[] = {{1001, 1000, 1, true, true}, {1000, 1000, 1, true, false}, {1001, 1000, 0, false, false}};
    for (const auto& [score, enemyScore, hp, isCleared, isWon] : cases) {
        SCOPED_TRACE(Format("{0} to {1}, HP {2}", score, enemyScore, hp));
        // The round before left the run at SkillSelect or EndLive; entering the block again brings
        // it back to BeforeStartLive, from which a live can start.
        const auto live = Enter(Versus, SugorokuBlockType::Versus).front();
        const auto result = Finish(Run(service.StartLiveAsync(StartOf(live))), score, enemyScore, hp);
        using enum SugorokuLiveResultFlag;
        EXPECT_EQ(result.SugorokuLiveResult.Cleared, isCleared ? Success : Failure);
        EXPECT_EQ(result.SugorokuLiveResult.LiveResult, isWon ? Success : Failure);
        EXPECT_EQ(GetStatus().StatusFlag, isWon ? SugorokuStatusFlag::SkillSelect : SugorokuStatusFlag::EndLive);
    }
}

TEST_F(SugorokuLivesTest, TheEndOfASongIsNoRecord) {
    const auto lives = Enter(ShortLive, SugorokuBlockType::ShortLive);
    ASSERT_EQ(lives.size(), 1u);
    // A short live has no opponent, so 0 is sent as its score. It leaves no clear record, and the
    // growth is 100, half of the 200 that a won versus live starts from.
    const auto result = Finish(Run(service.StartLiveAsync(StartOf(lives[0]))), 2000, 0);
    EXPECT_TRUE(result.ClearInfos.empty());
    EXPECT_EQ(Run(service.AfterLiveMemberGrowthAsync(Map)).PowerGrowth, 100);
}

TEST_F(SugorokuLivesTest, AStrongOpponentDemandsWhatItsRowsSay) {
    constexpr int Power = 4, Band = 5, Style = 6;
    // The result of the search is dereferenced at once, so the id must be among the lives that
    // were drawn.
    const auto find = [](const std::vector<SugorokuLive>& lives, int enemyId) {
        return *std::ranges::find(lives, enemyId, &SugorokuLive::EnemyId);
    };
    // The grid is that of the ordinary opponents; the block type passed here is what makes the
    // draw offer the strong ones.
    const auto lives = Enter(Versus, SugorokuBlockType::StrongVersus);
    SugorokuLive live = find(lives, Power);
    ASSERT_EQ(live.Handicaps.size(), 1u);
    EXPECT_TRUE(live.CanChallenge);
    EXPECT_FALSE(find(lives, Band).CanChallenge) << "for members of both bands";
    EXPECT_FALSE(find(lives, Style).CanChallenge);
    // Four members with their first levels are too weak.
    Edit([this](Player& player) {
        for (int slot = 0; slot < 4; ++slot)
            player.GetCard(deck[size_t(slot)]).Level.Value = 1;
    });
    // Starting again keeps the lives but judges them anew for the members as they are now, so the
    // opponent that could be challenged before no longer can.
    Run(service.SugorokuStartAsync({.MapId = Map}));
    EXPECT_FALSE(find(GetStatus().Lives, Power).CanChallenge);
    // The local copy still says CanChallenge, and the handicap is now deselected. The server must
    // refuse all the same, because it judges the demand by itself.
    live.Handicaps[0].IsSelected = false; // it is not the player's choice
    EXPECT_EQ(RefusalOf(service.StartLiveAsync(StartOf(live))), ApiStatusCode::ConditionNotSatisfied);
}

TEST_F(SugorokuLivesTest, ASongThatHasEndedIsDrawnAgain) {
    const auto before = Enter(ShortLive, SugorokuBlockType::ShortLive);
    // Stands for a song that the masters no longer hold; the check below wants one that they do.
    Edit([](Player& player) { player.State<SugorokuState>().runs.at(Map).lives[0].MusicId = 999; });
    for (int i = 0; i < 2; ++i) // a change of members starts the run, then the board does
        Run(service.SugorokuStartAsync({.MapId = Map}));
    const auto status = GetStatus();
    EXPECT_TRUE(status.IsResetMusic);
    EXPECT_NE(MusicMaster::GetOrDefault(status.Lives[0].MusicId), nullptr);
    // The notice outlived the second start above, but it must be gone after this one, which comes
    // after the status has been read.
    Run(service.SugorokuStartAsync({.MapId = Map}));
    EXPECT_FALSE(GetStatus().IsResetMusic);
}

} // namespace
