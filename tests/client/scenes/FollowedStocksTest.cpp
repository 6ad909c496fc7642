/*
 * Checks that a scene which is already open takes over new item amounts. The parameterized test
 * opens a scene while the player owns 3 of each stock, runs the steps that clear the way, raises
 * the stocks to 765 and looks for the new number inside that scene. The second test begins with a
 * player who has no stock entries.
 */
#include "client/ui/stocks/StockListPresenter.h"
#include "framework/scene/SceneManager.h"
#include "localserver/game/Player.h"
#include "shared/masters/StockMaster.h"
#include "tests/support/GameFixture.h"

namespace Zav {
namespace {

struct Screen {
    std::string name;
    std::string amount = "765";
    std::vector<std::string> steps; ///< past what explains it
};

class FollowedStocksTest : public GameFixture, public testing::WithParamInterface<Screen> {
  protected:
    void SetAllStocks(int amount) {
        EditPlayer([amount](LocalServer::Player& player) {
            for (const auto& stock : StockMaster::GetList())
                player.data.Stocks()[stock->Id] = amount;
        });
    }
};

TEST_P(FollowedStocksTest, AScreenShowsWhatIsCollectedInTheMenuAboveIt) {
    SetAllStocks(3);
    Run(SceneManager::StartDirectlyAsync(GetParam().name));
    for (const std::string& step : GetParam().steps)
        Do({step});
    // The change has to come while the scene is open; with 765 from the start, a screen that reads
    // the amounts once would pass too.
    SetAllStocks(765);
    Do({"expect " + GetParam().name + "/\"" + GetParam().amount + '"'});
}

TEST_F(FollowedStocksTest, TheItemListAlsoShowsWhatThePlayerNeverHad) {
    EditPlayer([](LocalServer::Player& player) { player.data.Stocks() = {}; });
    Open<StockListPresenter>();
    SetAllStocks(765);
    Do({"expect StockList/\"765\""});
}

const std::vector<std::string> eventTips{"wait TipsPopUp",          "drag TipsPopUp left 700",
                                         "drag TipsPopUp left 700", "drag TipsPopUp left 700",
                                         "tap Popup/\"Close\"",     "dismiss \"Close\" until RankingButton"};

// The scene's name also names the test case, so it must be unique in this list and made of
// letters, digits or underscores.
INSTANTIATE_TEST_SUITE_P(
    Screens, FollowedStocksTest,
    testing::Values(Screen{"CardUpgrade"}, Screen{"SkillUpgrade"}, Screen{"LimitBreak"}, Screen{"ParameterUpgrade"},
                    Screen{"CardStack"}, Screen{"StockList"}, Screen{"ExchangeShopList"}, Screen{"ExchangeShopTop"},
                    Screen{"MusicShop", "1530"}, Screen{"BoxGacha"}, Screen{"EventTop", "765", eventTips},
                    Screen{"SugorokuMapView", "765", {"dismiss Popup/\"Close\" or Popup/\"Next\" until Hand"}}),
    [](const auto& test) { return test.param.name; });

} // namespace
} // namespace Zav
