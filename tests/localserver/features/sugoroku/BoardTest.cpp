/*
 * Plays the board game through its service and puts runs into rare states by editing them on the
 * server. A run needs a deck before it starts; from then on its status decides which request comes
 * next. A card begins a move, a branch asks for a choice, a question or a live asks for its
 * result, and a finished run must be reset. The fixture has a run on map 101 ready, and tests that
 * need map 102 add one themselves. Most tests set the pin, the hand or the status, send one
 * request and read the status again.
 */
#include "localserver/features/sugoroku/Run.h"
#include "shared/events/SugorokuMapGraph.h"
#include "shared/masters/CardMaster.h"
#include "shared/services/ISugorokuService.h"
#include "tests/localserver/SampleServerTest.h"
#include "tests/support/SugorokuDeck.h"

using namespace LocalServer;

namespace {

class SugorokuBoardTest : public SampleServerTest {
  protected:
    static constexpr int Map = 101;

    SugorokuBoardTest() {
        // Set before the player is created.
        server->SetVeteran(true);
        CreateUser();
        // The deck has to be in place before the start, here and after each reset.
        Run(service.ModifyMemberDeckAsync(Map, MakeDeck()));
        Run(service.SugorokuStartAsync({.MapId = Map}));
    }

    // Builds the deck inside an edit because it works on the player's data, and returns the card
    // ids.
    std::vector<int> MakeDeck() {
        std::vector<int> deck;
        server->EditPlayer(1, [&](Player& player) { deck = MakeSugorokuDeck(player.data); });
        return deck;
    }
    // The run must already exist, as at() does not create one. Tests on another map first assign
    // an entry with a deck.
    void EditRun(std::function<void(SugorokuRun&)> edit, int map = Map) {
        server->EditPlayer(1, [&](Player& player) { edit(player.State<SugorokuState>().runs.at(map)); });
    }
    /// Puts the pin on a block and one card with that many steps into the hand.
    void Place(int gridId, int steps) {
        // Position 0 of the hand is the card that requests call ActionCardIdx 1.
        EditRun([=](SugorokuRun& run) {
            run.gridId = gridId;
            run.hand.at(0).MoveCount = steps;
        });
    }
    SugorokuMapStatusResponse GetStatus() { return Run(service.GetMapStatusAsync(Map, false)); }

    // Initialised after the base class, which provides the client, and before the constructor's
    // body, which already uses it.
    ISugorokuService service{client};
};

TEST_F(SugorokuBoardTest, EveryLayoutOfTheSampleContentCanBePlayed) {
    for (const auto& map : SugorokuMapMaster::GetList()) {
        EXPECT_EQ(map->MapLayoutId, map->Id);
        const SugorokuMapGraph graph(map->Id);
        for (const auto& block : graph.Blocks()) {
            // Names the block in each failure, since one test covers every map.
            const std::string where = Format("block {0} of map {1}", block->GridId, map->Id);
            const auto type = graph.GetBlockType(block->GridId);
            EXPECT_GE(std::min(block->CoordinateX, block->CoordinateY), 1) << where;
            EXPECT_NE(SugorokuBlockInfoMaster::GetOrDefault(type), nullptr) << where;
            if (type == SugorokuBlockType::Warp) {
                // Warps come in pairs: following one twice must lead back to where it began.
                EXPECT_EQ(graph.GetWarpNode(graph.GetWarpNode(block->GridId)), block->GridId) << where;
                EXPECT_EQ(graph.GetAllNodes(block->GridId).size(), 1u) << where;
            } else if (type != SugorokuBlockType::Goal) {
                // Only a goal may have no way on. Any other block without one would leave the pin
                // stranded.
                EXPECT_FALSE(graph.GetNextNode(block->GridId).empty()) << where;
            }
        }
    }
}

TEST_F(SugorokuBoardTest, AMoveWaitsAtABranchAndGoesOnWhereThePlayerChooses) {
    Place(3, 3);
    // The first of the three steps leads from 3 to 4, where the way divides, so the move stops
    // with two steps left. The card has already gone from the hand, which holds three.
    const auto first = Run(service.MoveToAsync({.MapId = Map, .ActionCardIdx = 1}));
    auto status = GetStatus();
    EXPECT_EQ(status.StatusFlag, SugorokuStatusFlag::Move);
    EXPECT_EQ(status.CurrentGridId, 4);
    EXPECT_EQ(status.LeftMoveCount, 2);
    EXPECT_EQ(status.HandActionCards.size(), 3u);
    // Until the move is finished no other card can be played, and block 7 is not one of the ways
    // on from here.
    EXPECT_EQ(RefusalOf(service.MoveToAsync({.MapId = Map, .ActionCardIdx = 2})), ApiStatusCode::ConditionNotSatisfied);
    EXPECT_EQ(RefusalOf(service.MoveToAsync({.MapId = Map, .BranchGridId = 7})), ApiStatusCode::ConditionNotSatisfied);

    // The two remaining steps go to 15 and 16. Only then is the hand filled up to four again.
    const auto last = Run(service.MoveToAsync({.MapId = Map, .BranchGridId = 15}));
    EXPECT_EQ(last.HandActionCard.MoveCount, first.HandActionCard.MoveCount); // the client keeps only the last answer
    EXPECT_EQ(last.RewardIds.size(), 1u);                                     // a treasure
    status = GetStatus();
    EXPECT_EQ(status.StatusFlag, SugorokuStatusFlag::None);
    EXPECT_EQ(status.CurrentGridId, 16);
    EXPECT_EQ(status.HandActionCards.size(), 4u);
}

TEST_F(SugorokuBoardTest, AMoveThatEndsOnAWarpGoesToItsOtherEnd) {
    // Block 6 is itself a branch, so the card takes no step until a way is chosen. The one step
    // ends on 23, and the warp carries the pin to 24.
    Place(6, 1);
    Run(service.MoveToAsync({.MapId = Map, .ActionCardIdx = 1}));
    Run(service.MoveToAsync({.MapId = Map, .BranchGridId = 23}));
    EXPECT_EQ(GetStatus().CurrentGridId, 24);
}

TEST_F(SugorokuBoardTest, AStoryIsToldOnceInEachRun) {
    // Sends the pin from 9 to 10 as often as needed. Status and cards are put back because the
    // move before has changed them, and every card gets one step, whichever is first in the hand.
    const auto visit = [this] {
        EditRun([](SugorokuRun& run) {
            run.gridId = 9;
            run.status = SugorokuStatusFlag::None;
            for (auto& card : run.hand)
                card.MoveCount = 1;
        });
        return Run(service.MoveToAsync({.MapId = Map, .ActionCardIdx = 1}));
    };
    for (int run = 0; run < 2; ++run) {
        // Leaves a single character on the map, right where the pin will land.
        EditRun([](SugorokuRun& state) { state.characters = {{10, {.CharacterId = 1, .ClothId = 10001}}}; });
        const auto answer = visit();
        EXPECT_NE(answer.AdvId, 0) << "run " << run;
        EXPECT_TRUE(answer.MapCharacters.empty()) << "whoever has told their story leaves";
        EXPECT_EQ(visit().AdvId, 0);
        Run(service.ResetSugorokuPlayAsync(Map));
        Run(service.ModifyMemberDeckAsync(Map, MakeDeck()));
        Run(service.SugorokuStartAsync({.MapId = Map}));
        // The edit above had cut the characters to one, so the two found here come from the new
        // start.
        EXPECT_EQ(GetStatus().MapCharacters.size(), 2u) << "all are back in the next run";
    }
}

TEST_F(SugorokuBoardTest, MembersGrowUpToTheLimits) {
    Place(1, 1);
    Run(service.MoveToAsync({.MapId = Map, .ActionCardIdx = 1}));
    const auto answer = Run(service.MoveToAsync({.MapId = Map, .BranchGridId = 2}));
    ASSERT_EQ(answer.PowerGrowthCards.size(), 4u);
    const auto& card = *answer.PowerGrowthCards.begin()->second;
    // The cards began this run without growth, so the total on a card equals what the move has
    // just added.
    EXPECT_EQ(card.SugorokuUpdateParameter->TotalValueUpRate, answer.PowerGrowth);

    const int most = GetValue(CommonValueType::SugorokuUpRateMax);
    server->EditPlayer(1, [&](Player& player) {
        auto& run = player.State<SugorokuState>().runs.at(Map);
        // The first card is one short of the limit and the other three are at it. Of the 100
        // offered, one card can take 1, and the answer must report that 1 and leave out the full
        // cards.
        for (int slot = 0; slot < 4; ++slot)
            player.GetCard(run.cardIds[size_t(slot)]).SugorokuUpdateParameter->TotalValueUpRate = most - (slot == 0);
        const auto growth = GrowMembers(player, run, 100, SugorokuBonusType::TrainingGrowthTimesBonus);
        ASSERT_EQ(growth.PowerGrowthCards.size(), 1u);
        EXPECT_EQ(growth.PowerGrowth, 1); // what the player sees is what the card has grown
        EXPECT_EQ(growth.PowerGrowthCards.begin()->second->SugorokuUpdateParameter->TotalValueUpRate, most);
    });
}

TEST_F(SugorokuBoardTest, MovesCostPointsAfterTheFreeTrial) {
    // One point is enough for a single move, and 100 laps put the player past the trial.
    server->EditPlayer(1, [](Player& player) {
        player.SetStamina(StaminaCategory::SugorokuPoint, 1);
        player.State<SugorokuState>().lapCount = 100;
    });
    Place(1, 1);
    // The point is taken when the card is played, although the pin still waits at the branch.
    const auto answer = Run(service.MoveToAsync({.MapId = Map, .ActionCardIdx = 1}));
    EXPECT_EQ(answer.Staminas.at(StaminaCategory::SugorokuPoint).LastModifiedValue, 0);
    Run(service.MoveToAsync({.MapId = Map, .BranchGridId = 2})); // the rest of a move is paid for
    // With no points left a new card is refused, while the choice above was accepted.
    EXPECT_EQ(RefusalOf(service.MoveToAsync({.MapId = Map, .ActionCardIdx = 1})), ApiStatusCode::ValueNotEnough);
}

TEST_F(SugorokuBoardTest, ABonusCountsForTheMovesAfterItsOwn) {
    // The end dates lie far ahead, so only the remaining uses can remove a bonus. The move takes
    // one from each: 2 becomes 1, and 1 becomes 0, which drops the entry.
    EditRun([](SugorokuRun& run) {
        run.bonuses[1] = {.BonusDataId = 1, .BonusRemainValue = 2, .BonusEndDate = DateTime(2100, 1, 1)};
        run.bonuses[3] = {.BonusDataId = 3, .BonusRemainValue = 1, .BonusEndDate = DateTime(2100, 1, 1)};
    });
    Place(9, 3); // to a training block
    const auto answer = Run(service.MoveToAsync({.MapId = Map, .ActionCardIdx = 1}));
    EXPECT_TRUE(answer.IsAppliedGrowthBonus);
    EXPECT_FALSE(answer.Bonuses.contains(3)); // works once
    EXPECT_EQ(answer.Bonuses.at(1).BonusRemainValue, 1);
}

TEST_F(SugorokuBoardTest, ALiveThatIsLostStillTeachesAQuarter) {
    // Puts the run back to the end of a live before each call, since a successful call closes that
    // state.
    const auto finish = [this](bool isWon, int handicapBonus) {
        EditRun([=](SugorokuRun& run) {
            run.gridId = 8; // an opponent
            run.status = SugorokuStatusFlag::EndLive;
            run.lives = {{.EnemyId = 1}};
            run.isLiveWon = isWon;
            run.handicapBonus = handicapBonus;
        });
        return Run(service.AfterLiveMemberGrowthAsync(Map)).PowerGrowth;
    };
    // A won live gives 200. A lost one gives a quarter of that, and the handicap of 50 percent is
    // not added, or the result would be 75. After a win it does count: 200 * 1.5 = 300.
    EXPECT_EQ(finish(false, 50), 50);
    EXPECT_EQ(finish(true, 0), 200);
    EXPECT_EQ(finish(true, 50), 300);
    EXPECT_EQ(GetStatus().StatusFlag, SugorokuStatusFlag::None);
    // The growth can be collected only once for each live.
    EXPECT_EQ(RefusalOf(service.AfterLiveMemberGrowthAsync(Map)), ApiStatusCode::ConditionNotSatisfied);
}

TEST_F(SugorokuBoardTest, AStrongOpponentSendsThePinBackUntilItIsBeaten) {
    constexpr int Far = 102, Strong = 19;
    // The capture calls MakeDeck, which edits the player too. It is evaluated before this edit
    // begins, so the two do not nest.
    server->EditPlayer(
        1, [=, deck = MakeDeck()](Player& player) { player.State<SugorokuState>().runs[Far] = {.cardIds = deck}; });
    Run(service.SugorokuStartAsync({.MapId = Far}));
    const auto fight = [this](bool isWon) {
        EditRun(
            [=](SugorokuRun& run) {
                run.gridId = Strong;
                run.status = SugorokuStatusFlag::EndLive;
                run.lives = {{.EnemyId = 4}};
                run.isLiveWon = isWon;
            },
            Far);
        return Run(service.StrongVersusResultAsync(Far)).ReturnGridId;
    };
    // After a defeat the answer names the block to return to, and the pin already stands there.
    // After a win it is 0 and the pin stays on 19, which is then listed as beaten.
    EXPECT_EQ(fight(false), 1);
    EXPECT_EQ(Run(service.GetMapStatusAsync(Far, false)).CurrentGridId, 1);
    EXPECT_EQ(fight(true), 0);
    const auto status = Run(service.GetMapStatusAsync(Far, false));
    EXPECT_EQ(status.CurrentGridId, Strong);
    EXPECT_THAT(status.SuccessStrongVersusGridIds, testing::ElementsAre(int(Strong)));
}

/// Gives up every live. Whatever a move leads to, the run goes on or ends.
TEST_F(SugorokuBoardTest, ARunNeverGetsStuck) {
    std::vector<int> deck;
    server->EditPlayer(1, [&](Player& player) {
        deck = MakeSugorokuDeck(player.data, {4, 8}); // they may not come along to the second map
        auto& state = player.State<SugorokuState>();
        // Both counters are set so low that the trial cannot end within the 120 steps.
        state.lapCount = state.moveCount = -10'000; // no points are needed
        state.runs[102] = {.cardIds = deck};
    });
    Run(service.SugorokuStartAsync({.MapId = 102}));
    std::set<std::pair<int, int>> visited;
    for (const int map : {101, 102})
        for (int step = 0; step < 60; ++step) {
            const auto status = Run(service.GetMapStatusAsync(map, false));
            visited.emplace(map, status.CurrentGridId);
            const SugorokuMapGraph graph(map);
            switch (status.StatusFlag) {
            case SugorokuStatusFlag::None:
                // Takes the cards in turn, 1 to 4, so moves of different lengths come up.
                Run(service.MoveToAsync({.MapId = map, .ActionCardIdx = step % 4 + 1}));
                break;
            case SugorokuStatusFlag::Move: { // the client offers the same ways
                // The ways are worked out from the status alone, with the same walk that the
                // client uses. Fewer than two choices would mean that the move had stopped for no
                // reason.
                const SugorokuWalk walk(graph, status.CurrentGridId, status.IsReverseDirection, status.LeftMoveCount);
                const auto& choices = walk.Choices();
                ASSERT_GT(choices.size(), 1u);
                Run(service.MoveToAsync({.MapId = map, .BranchGridId = choices[size_t(step) % choices.size()]}));
                break;
            }
            case SugorokuStatusFlag::BeforeQuestionLots:
                Run(service.SugorokuQuestionLotsAsync(map));
                break;
            case SugorokuStatusFlag::PlayDone:
                Run(service.ResetSugorokuPlayAsync(map));
                Run(service.ModifyMemberDeckAsync(map, deck));
                Run(service.SugorokuStartAsync({.MapId = map}));
                break;
            // What remains are the states around a live. The block decides which request settles
            // it, and no live is played before either.
            default:
                if (graph.GetBlockType(status.CurrentGridId) == SugorokuBlockType::StrongVersus)
                    Run(service.StrongVersusResultAsync(map));
                else
                    Run(service.AfterLiveMemberGrowthAsync(map));
            }
        }
    // Keeps the test from passing when the pin only moves between a few blocks.
    EXPECT_GT(visited.size(), 15u);
}

TEST_F(SugorokuBoardTest, AGoalPaysOnceAndEndsTheRun) {
    constexpr int WithGoal = 102;
    auto deck = MakeDeck();
    server->EditPlayer(1, [&](Player& player) { player.State<SugorokuState>().runs[WithGoal] = {.cardIds = deck}; });
    Run(service.SugorokuStartAsync({.MapId = WithGoal}));
    // From block 22 six steps bring the pin to the goal.
    EditRun(
        [](SugorokuRun& run) {
            run.gridId = 22;
            run.hand.at(0).MoveCount = 6;
        },
        WithGoal);
    EXPECT_FALSE(Run(service.MoveToAsync({.MapId = WithGoal, .ActionCardIdx = 1})).RewardIds.empty());
    EXPECT_EQ(Run(service.GetMapStatusAsync(WithGoal, false)).StatusFlag, SugorokuStatusFlag::PlayDone);
    // A finished run accepts no further card, so the goal cannot be reached and paid twice.
    EXPECT_EQ(RefusalOf(service.MoveToAsync({.MapId = WithGoal, .ActionCardIdx = 1})),
              ApiStatusCode::ConditionNotSatisfied);
    Run(service.ResetSugorokuPlayAsync(WithGoal));
    // The reset removes this run only. The one the fixture started on map 101 is still being
    // played.
    EXPECT_THAT(Run(service.CheckSugorokuPlayAsync()).PlayingMapIds, testing::ElementsAre(int(Map)));
}

} // namespace
