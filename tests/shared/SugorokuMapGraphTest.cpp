/*
 * Checks movement on the board of the Sugoroku event, from the graph of blocks through single
 * walks to the set of ways a move can light up. The fixture describes three small maps as table
 * rows, and each test builds its graphs from them. A walk has a position, a direction and a number
 * of steps left, which choices, steps and warps then work on.
 */
#include "shared/events/SugorokuMapGraph.h"

#include "tests/shared/TableTest.h"

using namespace Shared;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Pair;
using testing::UnorderedElementsAre;

namespace {

/// A lap 1-2-3-4-5-1, with a warp from 3 (6 to 7) back to 5, and a dead end at 8 behind 4.
class SugorokuMapGraphTest : public TableTest {
  protected:
    SugorokuMapGraphTest() {
        Fill<SugorokuBlockMaster>(R"([{"Id": 1, "BlockType": "None"}, {"Id": 2, "BlockType": "Start"},
                                      {"Id": 3, "BlockType": "Warp"}, {"Id": 4, "BlockType": "Goal"}])");
        Fill<SugorokuMapLayoutMaster>(R"([
            {"Id": 1, "GridId": 1, "BlockId": 2, "RootGridId": [2]}, {"Id": 1, "GridId": 2, "BlockId": 1, "RootGridId": [3]},
            {"Id": 1, "GridId": 3, "BlockId": 1, "RootGridId": [6, 4]}, {"Id": 1, "GridId": 4, "BlockId": 1, "RootGridId": [5, 8]},
            {"Id": 1, "GridId": 5, "BlockId": 1, "RootGridId": [1]}, {"Id": 1, "GridId": 6, "BlockId": 3, "WarpRoot": 7},
            {"Id": 1, "GridId": 7, "BlockId": 3, "RootGridId": [5], "WarpRoot": 6}, {"Id": 1, "GridId": 8, "BlockId": 1},
            {"Id": 2, "GridId": 1, "BlockId": 2, "RootGridId": [2]}, {"Id": 2, "GridId": 2, "BlockId": 4, "RootGridId": [3]},
            {"Id": 2, "GridId": 3, "BlockId": 1}, {"Id": 3, "GridId": 1, "BlockId": 1, "RootGridId": [9]}])");
    }
};

TEST_F(SugorokuMapGraphTest, ListsNeighboursInTheOrderOfTheTable) {
    const SugorokuMapGraph graph(1);
    // Block 3 names 6 before 4, but the neighbours come in the order of the rows.
    EXPECT_THAT(graph.GetNextNode(3), ElementsAre(4, 6));
    EXPECT_THAT(graph.GetPreviousNode(5), ElementsAre(4, 7));
    // Both directions together: 2 lies ahead of block 1, and 5 leads to it.
    EXPECT_THAT(graph.GetAllNodes(1), ElementsAre(2, 5));
    EXPECT_EQ(graph.GetWarpNode(6), 7);
    EXPECT_THROW(SugorokuMapGraph(3), Error); // a way leads to a block that does not exist
}

TEST_F(SugorokuMapGraphTest, AWalkTurnsOnlyWhereItBegins) {
    const SugorokuMapGraph graph(1);
    // Begins at block 1, facing forward, with three steps.
    SugorokuWalk walk(graph, 1, false, 3);
    EXPECT_THAT(walk.Choices(), ElementsAre(2, 5));
    // Block 5 lies behind block 1, so this step turns the walk around. From here on it follows the
    // ways backwards and cannot return to 1.
    walk.StepTo(5);
    EXPECT_TRUE(walk.IsReverse());
    EXPECT_THAT(walk.Choices(), ElementsAre(4, 7));
    EXPECT_FALSE(walk.CanStepTo(1));
    walk.StepTo(7); // against its direction, the warp leads to the block before it
    EXPECT_TRUE(walk.IsAtWarp());
    // Leads from 7 to 6 without using a step: two of the three are spent, before and after.
    walk.Warp();
    EXPECT_EQ(walk.StepsLeft(), 1);
    walk.StepTo(walk.Choices().at(0));
    EXPECT_EQ(walk.GridId(), 3);
    EXPECT_TRUE(walk.IsOver());

    // From a warp the only way is back, whatever the direction was.
    EXPECT_THAT(SugorokuWalk(graph, 6, false, 1).Choices(), ElementsAre(3));
}

TEST_F(SugorokuMapGraphTest, AWalkEndsEarlyAtAGoalAndADeadEnd) {
    const SugorokuMapGraph graph(1), withGoal(2);
    SugorokuWalk walk(graph, 4, false, 5);
    // Nothing leads on from 8, so the walk is over although only one of five steps was taken.
    walk.StepTo(8);
    EXPECT_TRUE(walk.IsOver());
    SugorokuWalk toGoal(withGoal, 1, false, 5);
    toGoal.StepTo(2);
    EXPECT_TRUE(toGoal.IsOver());
    // The four steps left show that the goal ended the walk, although block 3 lies beyond it.
    EXPECT_EQ(toGoal.StepsLeft(), 4);
}

TEST_F(SugorokuMapGraphTest, LightsTheWaysThatAMoveCanTake) {
    // Forward from 3, two steps reach 4 and then 5 or 8, or else 6, the warp to 7, and 5. The way
    // between 2 and 3 stays dark, while block 1, a start block, offers both directions.
    const SugorokuMapGraph graph(1);
    EXPECT_THAT(GetSugorokuRoutes(graph, 1, false, 0), IsEmpty());
    // A pair names a way as the table has it, so going back from 1 to 5 lights 5 to 1.
    EXPECT_THAT(GetSugorokuRoutes(graph, 1, false, 1), UnorderedElementsAre(Pair(1, 2), Pair(5, 1)));
    // The warp costs no step.
    EXPECT_THAT(GetSugorokuRoutes(graph, 3, false, 2),
                UnorderedElementsAre(Pair(3, 4), Pair(3, 6), Pair(4, 5), Pair(4, 8), Pair(7, 5)));
    // The goal at 2 uses up the move, so the way from 2 to 3 is not lit.
    EXPECT_THAT(GetSugorokuRoutes(SugorokuMapGraph(2), 1, false, 5), ElementsAre(Pair(1, 2)));
}

} // namespace
