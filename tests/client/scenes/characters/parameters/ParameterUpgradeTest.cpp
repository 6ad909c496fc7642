/*
 * Drives the parameter upgrade screen with scripted taps and compares what it shows with the
 * client's player data and, in the first test, with the server's answer. Before a test the fixture
 * swaps in a four-row level table, makes a tuning fork worth 10 experience, opens the home screen
 * as the place to return to, and stocks 50 forks. A later SetStock stands for a gift that arrives
 * while the screen is open.
 */
#include "client/data/player/Player.h"
#include "client/scenes/characters/parameters/ParameterUpgradePresenter.h"
#include "client/scenes/home/HomePresenter.h"
#include "localserver/game/Player.h"
#include "shared/masters/ParameterLevelMaster.h"
#include "tests/support/GameFixture.h"

#include <gmock/gmock.h>

namespace Zav {
namespace {

constexpr int TrainedCharacter = 1, TuningFork = 751;

class ParameterUpgradeTest : public GameFixture {
  protected:
    void SetUp() override {
        GameFixture::SetUp();
        // TotalExp counts from level 1, so level 3 takes 30 experience, or 3 forks of 10. Level 4
        // asks for a rank out of reach, which makes level 3 the limit.
        ReplaceTable<ParameterLevelMaster>(R"({"Level": 1, "NeedsCharacterRank": 1, "EffectValue": 0, "TotalExp": 0},
            {"Level": 2, "NeedsCharacterRank": 1, "EffectValue": 1, "TotalExp": 10},
            {"Level": 3, "NeedsCharacterRank": 1, "EffectValue": 2, "TotalExp": 30},
            {"Level": 4, "NeedsCharacterRank": 99999, "EffectValue": 3, "TotalExp": 60})");
        OverrideRows<StockMaster>(R"({"Id": 751, "Exp": 10})");
        Open<HomePresenter>();
        SetStock(TuningFork, 50);
    }
    ParameterUpgradePresenter& OpenScreen() {
        return Open<ParameterUpgradePresenter>([](ParameterUpgradePresenter& screen) {
            return screen.InitializeAsync(
                std::make_shared<CharacterSceneContext>(CharacterMaster::Get(TrainedCharacter)), 0);
        });
    }
    static Level LevelOf(int index) { return Player::Data()->GetParameterLevels(TrainedCharacter)[size_t(index)]; }
};

TEST_F(ParameterUpgradeTest, TheRankLimitsTheLevelAndBackLeavesAtOnce) {
    OpenScreen();
    Do({"tap \"Physical\"", "tap RecommendButton", "expect +2.0%", "expect it can be upgraded up to +3.0%",
        "tap ConfirmButton"});
    Answer("Use the selected item for Level Up", "OK");
    // Index 2 is the parameter behind "Physical". Three forks are spent, so the stock falls from
    // 50 to 47, and index 0 has to stay at level 1.
    RunUntil([] { return LevelOf(2).Value == 3; });
    WaitFor<ParameterUpgradePresenter>();
    EXPECT_EQ(LevelOf(0).Value, 1);
    EXPECT_EQ(Player::GetStockNum(TuningFork), 47);
    EXPECT_EQ(AskServer().GetParameterLevels(TrainedCharacter)[2].Exp, 30);
    Do({"disabled ConfirmButton", "back"});
    WaitFor<HomePresenter>();
}

TEST_F(ParameterUpgradeTest, GiftsChangeNothingThatWasChosen) {
    OpenScreen();
    Do({"tap \"Physical\"", "tap Item/Plus"});
    SetStock(TuningFork, 60); // from the menu
    // One fork was chosen before the stock changed. Ending with 60 - 1 = 59 proves that the choice
    // outlived the refresh.
    Do({"expect \"60\"", "tap ConfirmButton"});
    Answer("Use the selected item for Level Up", "OK");
    RunUntil([] { return LevelOf(2).Value == 2; });
    EXPECT_EQ(Player::GetStockNum(TuningFork), 59);
}

TEST_F(ParameterUpgradeTest, GiftsAreOfferedAfterAQuestionThatWasOpenMeanwhile) {
    OpenScreen();
    Do({"tap Item/Plus", "tap ConfirmButton", "expect Use the selected item"});
    SetStock(TuningFork, 60);
    // The new stock shows up once the question is gone, and the enabled button proves that the
    // chosen fork is still selected.
    Do({"tap Popup/\"Cancel\"", "expect \"60\"", "enabled ConfirmButton"});
}

TEST_F(ParameterUpgradeTest, ARankBelowEveryRowHasNoLimitYet) {
    // Even level 1 is out of reach here, so the screen has no limit to name and shows a dash.
    ReplaceTable<ParameterLevelMaster>(R"({"Level": 1, "NeedsCharacterRank": 99999, "EffectValue": 0, "TotalExp": 0})");
    OpenScreen();
    Do({"expect -", "disabled ConfirmButton"});
}

} // namespace
} // namespace Zav
