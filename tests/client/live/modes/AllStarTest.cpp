/*
 * Tests the deck of sixteen cards with which a tower floor is played, first on the info object
 * alone and then through the deck screen, a live and its results. SetUp puts one tower object into
 * both startInfo and the member, so a test can read the deck that the screens change. The server
 * keeps its own copy, which StoredDeck reads and which is empty while the recommended deck is in
 * use. One test stands apart and checks which cards a raid shows.
 */
#include "client/api/ApiClient.h"
#include "client/api/RpcException.h"
#include "client/data/live/LiveMode.h"
#include "client/data/live/LiveStartRaidAllStarInfo.h"
#include "client/data/live/LiveStartTowerInfo.h"
#include "client/data/player/Player.h"
#include "client/live/flow/LiveMainPresenter.h"
#include "client/live/modes/LiveModeSelectPresenter.h"
#include "client/live/prelive/PreLiveModule.h"
#include "client/live/results/LiveResultScoreGaugePresenter.h"
#include "client/scenes/challenges/tower/TowerDeckCardSelectPresenter.h"
#include "client/scenes/challenges/tower/TowerDeckSelectPresenter.h"
#include "client/scenes/home/HomePresenter.h"
#include "framework/popup/PopupElements.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/ParameterBonusMaster.h"
#include "shared/masters/RewardMaster.h"
#include "shared/services/ITowerService.h"
#include "tests/support/LiveFixture.h"

namespace Zav {
namespace {

using testing::ElementsAre;

/// A tower with one floor, whose song is that of the fixture.
class AllStarTest : public LiveFixture {
  protected:
    AllStarTest() {
        // The empty list of characters excludes nobody, so the sixteen slots can be filled.
        OverrideRows<TowerMaster>(Format(R"({{"Id": 1, "AvailableCharacterIds": [], {0}}})", Always));
        OverrideRows<TowerStageMaster>(Format(
            R"({{"TowerId": 1, "Order": 1, "Name": "Door", "TargetScore": 1, "MusicIds": [{0}], "RewardIds": [1]}})",
            Song));
    }

    void SetUp() override {
        LiveFixture::SetUp();
        startInfo->IsRehearsal = false;
        startInfo->TowerInfo = tower = MakeTower();
    }
    // Tests that override tower rows later build a new info with this, as the one from SetUp was
    // made from the earlier rows. The key {1, 1} is TowerId and Order.
    static std::shared_ptr<LiveStartTowerInfo> MakeTower() {
        return std::make_shared<LiveStartTowerInfo>(TowerStageListData{TowerStageMaster::Get({1, 1})});
    }
    // Asks the server on each call. An empty list means that no deck is stored for tower 1.
    std::vector<int> StoredDeck() { return Run(ApiClient::Create<ITowerService>().GetDeckContentAsync(1)); }
    void OpenDeck() {
        Load<TowerDeckSelectPresenter>();
        WaitFor<TowerDeckSelectPresenter>();
    }
    static bool CanStart() { return Scenes::Find<PreLiveModule>()->StartButton().IsInteractable(); }
    void StartLive() { Do({"tap Start", "tap PreLiveOptionView/OkButton"}); }

    std::shared_ptr<LiveStartTowerInfo> tower;
};

TEST_F(AllStarTest, WithoutAStoredDeckTheStrongestCardsPlay) {
    Run(tower->LoadDeckAsync());
    const std::vector<int> strongest = tower->GetCardIds();
    EXPECT_EQ(strongest.size(), 16u);
    EXPECT_GT(tower->Parameters.Total, 0);
    const int weak = Player::Data()->Cards().begin()->first;

    // The bonus of 90000 goes to this one card and has to lift it to the front, which shows that
    // the choice of the strongest counts the tower's bonuses.
    OverrideRows<ParameterBonusMaster>(R"({"Id": 901, "TargetId": 0, "Value": 90000})");
    OverrideRows<TowerMaster>(
        Format(R"({{"Id": 1, "BonusCardIds": [{0}], "CardMatchParameterBonusIds": [901]}})", weak));
    const auto second = MakeTower();
    Run(second->LoadDeckAsync());
    EXPECT_EQ(second->GetCardIds().front(), weak);
    EXPECT_TRUE(StoredDeck().empty()) << "a recommendation is not stored";
}

TEST_F(AllStarTest, SlotsWithoutAnAcceptableCardStayEmpty) {
    OverrideRows<TowerMaster>(R"({"Id": 1, "AvailableCharacterIds": [2]})");
    const auto second = MakeTower();
    Run(second->LoadDeckAsync());
    const auto cards = second->ValidCards();
    ASSERT_FALSE(cards.empty());
    EXPECT_LT(cards.size(), 16u);
    for (const auto& card : cards)
        EXPECT_EQ(card->Master()->Character()->CharacterId(), 2);
    // The request has a place for each slot, including the empty ones, so its size stays 16
    // although fewer cards are valid.
    EXPECT_EQ(second->ToRequest(Chart).CardIds.size(), 16u);
}

TEST_F(AllStarTest, AChangeCountsOnceTheServerHasIt) {
    Run(tower->LoadDeckAsync());
    const auto before = tower->GetCardIds();
    // An id of 0 empties the slot.
    const auto clear = [](std::vector<int>& ids) { ids[3] = 0; };
    FailCall("ITowerService/ModifyDeckContentAsync", ApiStatusCode::ConditionNotSatisfied, 1);
    EXPECT_THROW(Run(tower->SetCardAsync(clear)), RpcException);
    // The local deck changes only after the server has agreed, so a refused edit leaves no trace.
    EXPECT_EQ(tower->GetCardIds(), before);

    const int power = tower->Parameters.Total;
    Run(tower->SetCardAsync(clear));
    EXPECT_EQ(StoredDeck(), tower->GetCardIds());
    EXPECT_LT(tower->Parameters.Total, power);
    // Returning to the recommendation also clears the deck stored by the edit above.
    Run(tower->SetRecommendAsync());
    EXPECT_EQ(tower->GetCardIds(), before);
    EXPECT_TRUE(StoredDeck().empty());
}

TEST_F(AllStarTest, TheClubShowsDifferentCharactersWhileThereAreAny) {
    const auto raid = std::make_shared<LiveStartRaidAllStarInfo>(std::make_shared<RaidBossMaster>());
    // Five cards compete for four places: the three different ids come first, in their order, and
    // a repeat of 10001 fills the last place.
    for (int id : {10001, 10001, 20001, 30001, 10001}) {
        raid->AllCards.push_back(std::make_shared<Card>());
        raid->AllCards.back()->Id = id;
    }
    LiveStartInfo live;
    live.RaidBossMaster = raid->Master;
    live.RaidAllStarInfo = raid;
    EXPECT_THAT(live.Mode().GetClothIds(live), ElementsAre(10001, 20001, 30001, 10001));
}

TEST_F(AllStarTest, AFloorIsPlayedAndPaysOnce) {
    OpenDeck();
    StartLive();
    WaitFor<LiveResultScoreGaugePresenter>();
    // The status of tower 1 is the Order of the floor just cleared, 1.
    EXPECT_EQ(Run(ApiClient::Create<ITowerService>().GetStatusAsync()).at(1), 1);
    Do({"tap Next", "wait LiveResultScore"});
    Answer("Door Clear Reward", "Close");
    // Leaving and coming back shows the results a second time. The reward was already announced,
    // so no popup may stand before "Next".
    Open<LiveModeSelectPresenter>();
    Run(SceneManager::BackAsync());
    Do({"wait LiveResultScore", "wait Next", "pause 1", "tap Next"}); // the reward is not shown again
    WaitFor<HomePresenter>();
}

TEST_F(AllStarTest, ARefusedStartLeavesTheDeckOpen) {
    OpenDeck();
    FailCall("ITowerService/StartAsync", ApiStatusCode::TermsNotValid, 1);
    ExpectError("ITowerService/StartAsync");
    StartLive();
    // The popup belongs to the refused call, so the test first makes sure that the call was sent.
    RunUntil([this] { return CountCalls("ITowerService/StartAsync") == 1; });
    Run(UntilPopupIsOpen());
    Buttons().at(0)->Button().Click();
    // Just one call was set to fail. Once the button is ready again, the second start goes through
    // from the same deck.
    RunUntil(CanStart);
    EXPECT_TRUE(IsShown<TowerDeckSelectPresenter>());
    StartLive();
    WaitFor<LiveResultScoreGaugePresenter>();
}

TEST_F(AllStarTest, ACardIsChosenForOneSlotOnly) {
    OpenDeck();
    const auto before = tower->GetCardIds();
    Do({"tap Slots/A/Icon", "wait TowerDeckCardSelect"});
    Do({"tap DecideButton"}); // no choice empties the slot
    WaitFor<TowerDeckSelectPresenter>();
    EXPECT_EQ(tower->GetCardIds().front(), 0);
    // The emptied slot has also reached the server, not just the object behind the screen.
    EXPECT_EQ(StoredDeck(), tower->GetCardIds());
}

TEST_F(AllStarTest, StartNeedsACard) {
    OverrideRows<TowerMaster>(R"({"Id": 1, "AvailableCharacterIds": [999]})");
    // No card fits character 999. The new object is made after the override and put into both
    // places before the screen opens, or the deck would still follow the old rows.
    startInfo->TowerInfo = tower = MakeTower();
    OpenDeck();
    EXPECT_FALSE(CanStart());
}

} // namespace
} // namespace Zav
