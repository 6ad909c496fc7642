/*
 * Plays the growth event's map on screen and checks that it stays in step with the local server,
 * also after repeated requests, moves from another device, failed downloads and the end of the
 * event. The fixture starts a run for each test; PutBlock shapes the first step, OpenMap shows it
 * and ExpectPlayable compares the model with the server. Edits to the run belong before OpenMap,
 * since the map takes its status when it loads. Two tests act on the server afterwards on purpose,
 * to leave the open map behind.
 */
#include "client/api/ApiClient.h"
#include "client/data/player/Player.h"
#include "client/data/saves/EventGrowthSaveData.h"
#include "client/scenes/events/EventTopPresenter.h"
#include "client/scenes/events/growth/battle/EventGrowthMusicSelectPresenter.h"
#include "client/scenes/events/growth/map/EventGrowthMapPresenter.h"
#include "client/scenes/home/HomePresenter.h"
#include "engine/storage/Folders.h"
#include "engine/ui/Label.h"
#include "localserver/features/growth/GrowthRun.h"
#include "shared/services/IEventGrowthService.h"
#include "tests/support/GameFixture.h"

namespace Zav {
namespace {

using Category = GrowthBlockCategory;

/// A running run of the growth event, with its map open.
class GrowthMapTest : public GameFixture {
  protected:
    static constexpr int Event = 6;

    void SetUp() override {
        GameFixture::SetUp();
        event = EventMaster::Get(Event);
        SetTime(event->StartDate.AddDays(2));
        EventGrowthSaveData::Load().SaveSkipADV(true);
        Run(Service().StartAsync(Event));
    }
    static IEventGrowthService Service() { return ApiClient::Create<IEventGrowthService>(); }
    GrowthMapStatus Status() { return Run(Service().GetMapStatusAsync(Event)); }
    void EditRun(const std::function<void(LocalServer::GrowthRun&)>& edit) {
        EditPlayer([&](LocalServer::Player& player) { edit(LocalServer::RequireGrowthRun(player, Event)); });
    }
    /// The first card of the hand leads from the start to a block of this kind.
    void PutBlock(Category category) {
        EditRun([=](LocalServer::GrowthRun& run) {
            // From position 0 a MoveCount of 1 ends on block 1, whose kind is replaced here. For a
            // VS block ExtraInfo is the opponent's id, 1, the same one whose pictures are blocked
            // in the test about the opponent.
            run.position = 0;
            run.blocks[1] = {.Category = category, .ExtraInfo = category == Category::VS ? 1 : 0};
            run.hand[0].MoveCount = 1;
        });
    }
    void OpenMap() {
        Run(EventGrowthMapPresenter::LoadAsync(event));
        WaitFor<EventGrowthMapPresenter>();
    }
    /// A folder is where the file belongs.
    static void PreventDownload(const std::string& path) {
        // For a path a/b this creates the folder a/b.enc with another folder in it. As it is not
        // empty, it can be neither written as a file nor removed by a plain delete.
        std::filesystem::create_directories(Folders::PersistentData() / (path + ".enc") / "full");
        AllowError(path);
    }
    /// The screen shows what the server has, and the player can go on.
    void ExpectPlayable() {
        // The screen has to settle first, because the hand and the back button are locked while a
        // turn is running.
        Do({"settle", "enabled ActionCardView/A", "enabled BackButton/Button"});
        const GrowthMapStatus server = Status();
        const auto model = WaitFor<EventGrowthMapPresenter>().MapModel();
        EXPECT_EQ(model->CurrentBlockIndex(), server.CurrentBlockIndex);
        EXPECT_EQ(model->CardRemainResetCount(), server.RemainResetCount);
        // This has to be an ASSERT: with hands of different sizes the loop below could read past
        // the end of the shorter one.
        ASSERT_EQ(model->GetActionCards(false).size(), server.Hands.size());
        for (size_t i = 0; i < server.Hands.size(); ++i)
            EXPECT_EQ(model->GetActionCards(false)[i].CardId, server.Hands[i].CardId) << i;
        for (size_t i = 0; i < server.Members.size(); ++i)
            EXPECT_EQ(model->GetMembers(false)[i].TotalValue(), server.Members[i].TotalValue()) << i;
    }

    EventMaster::Row event;
};

TEST_F(GrowthMapTest, ARunGoesOnWhereverTheMapIsOpenedAgain) {
    SetVoltage(10);
    Run(Service().StartAsync(Event)); // the first answer was lost
    OpenMap();
    ExpectPlayable();

    Run(Service().ResetActionCardsAsync(Event));
    OpenMap();
    ExpectPlayable();
    // Of 10 Voltage exactly one is gone, for the exchange of the hand. The repeated start and the
    // two openings of the map must cost nothing.
    EXPECT_EQ(AskServer().Staminas.at(StaminaCategory::Voltage).LastModifiedValue, 9);

    PutBlock(Category::Reward);
    // The move is made without the map, so the run is left with a treasure still to be chosen and
    // the map has to ask for it when it opens. Selection 0 is the item tapped as ListView/0 below.
    const auto moved = Run(Service().MoveToAsync(Event, Status().Hands[0].CardId));
    const Reward item = moved.TreasureCandidate->TreasureSelections.at(0).Reward;
    const int held = AskServer().Stocks()[item.Id];
    OpenMap();
    Do({"expect A treasure", "disabled DecideButton", "tap ListView/0", "tap DecideButton", "tap Popup/\"Close\""});
    ExpectPlayable();
    EXPECT_EQ(Player::Data()->Stocks().at(item.Id), held + item.Num);
    // Opening the map once more must not hand out the treasure again. With 3 held and 2 won, the
    // stock is 5 after the choice and still 5 here.
    OpenMap();
    ExpectPlayable();
    EXPECT_EQ(AskServer().Stocks()[item.Id], held + item.Num);

    PutBlock(Category::VS);
    Run(Service().MoveToAsync(Event, Status().Hands[0].CardId));
    OpenMap();
    Do({"expect Score to beat", "tap Popup/\"Song Selection\""});
    WaitFor<EventGrowthMusicSelectPresenter>();
    Do({"absent DifficultySelector/Vantic"});
}

TEST_F(GrowthMapTest, ASecondTapPlaysACard) {
    PutBlock(Category::White);
    // Both cards now lead to block 1, so the position cannot tell which was played. The hand can:
    // the first card must stay and the second must be replaced.
    EditRun([](LocalServer::GrowthRun& run) { run.hand[1].MoveCount = 1; });
    const auto hand = Status().Hands;
    OpenMap();
    // The tap on B only moves the selection from A, so the position is still 0 until B is tapped
    // again.
    Do({"tap ActionCardView/A", "tap ActionCardView/B"});
    EXPECT_EQ(Status().CurrentBlockIndex, 0);
    Do({"tap ActionCardView/B"});
    ExpectPlayable();
    EXPECT_EQ(Status().CurrentBlockIndex, 1);
    EXPECT_EQ(Status().Hands[0].CardId, hand[0].CardId);
    EXPECT_NE(Status().Hands[1].CardId, hand[1].CardId);
}

TEST_F(GrowthMapTest, AFailedDownloadIsRepeatedWhileTheMapOpens) {
    FailDownload("card_bigIcon");
    // The load is not awaited here, because it cannot finish before the Retry popup has been
    // answered.
    EventGrowthMapPresenter::LoadAsync(event).Forget();
    Do({"expect Retry"});
    // Downloads have to work again before Retry is tapped, or the same popup would return.
    StopFailing();
    Do({"tap \"Retry\""});
    WaitFor<EventGrowthMapPresenter>();
    ExpectPlayable();
}

TEST_F(GrowthMapTest, PicturesThatCannotBeStoredKeepNeitherTheMapNorNewCardsHidden) {
    // The icons of all cards the player owns are blocked, since any of them may be in the hand or
    // be dealt after the move.
    for (const auto& [id, card] : Player::Data()->Cards())
        PreventDownload(card->GetIconImagePath(CardIconTextureSize::Big));
    PutBlock(Category::White);
    OpenMap();
    Do({"dismiss Popup/\"Close\"", "tap ActionCardView/A", "tap ActionCardView/A"});
    ExpectPlayable();
    Do({"dismiss Popup/\"Close\"", "expect ActionCardView/A/\"Lv\""});
}

TEST_F(GrowthMapTest, TheWayToABattleIsOpenWithoutThePictureOfTheOpponent) {
    constexpr int Opponent = 1;
    // The opponent's picture is one of several, so each candidate is blocked.
    for (const int picture : EventGrowthSaveData::RandomUnitIds)
        PreventDownload(GrowthBattleEnemyMaster::Get(Opponent)->GetEnemyTexturePath(
            picture, GrowthBattleEnemyMaster::EnemyClearStatus::BeforeClear));
    PutBlock(Category::VS);
    Run(Service().MoveToAsync(Event, Status().Hands[0].CardId));
    OpenMap();
    Do({"dismiss Popup/\"Close\"", "tap Popup/\"Song Selection\""});
    WaitFor<EventGrowthMusicSelectPresenter>();
}

TEST_F(GrowthMapTest, ATurnLocksTheHandUntilTheNewCardIsDealt) {
    PutBlock(Category::White);
    OpenMap();
    // The checks follow the second tap without a settle, so they see the turn while it runs.
    // ExpectPlayable then waits and checks that the locks are gone.
    Do({"tap ActionCardView/A", "tap ActionCardView/A", "disabled ActionCardView/B", "disabled ResetHandsButton",
        "disabled BackButton/Button"});
    ExpectPlayable();
}

TEST_F(GrowthMapTest, AMapThatIsBehindTheServerIsLoadedAgain) {
    PutBlock(Category::White);
    OpenMap();
    // The server is now on block 1 with a new first card, while the open map still shows block 0
    // and the old hand. The card tapped below is therefore refused, and the map must reload.
    Run(Service().MoveToAsync(Event, Status().Hands[0].CardId)); // on another device
    ExpectError("MoveToAsync");
    Do({"tap ActionCardView/A", "tap ActionCardView/A", "dismiss Popup/\"OK\""});
    ExpectPlayable();
}

TEST_F(GrowthMapTest, ARefusedChoiceOfATreasureLeadsBackToTheMap) {
    PutBlock(Category::Reward);
    Run(Service().MoveToAsync(Event, Status().Hands[0].CardId));
    OpenMap();
    // The treasure is taken while its popup stays open, so the choice made there comes too late
    // and is refused.
    Run(Service().SelectTreasure(Event, 0)); // on another device
    ExpectError("SelectTreasure");
    Do({"tap ListView/0", "tap DecideButton", "dismiss Popup/\"OK\""});
    ExpectPlayable();
}

TEST_F(GrowthMapTest, AnEndedEventLeadsHomeInTheMiddleOfAMove) {
    OpenMap();
    FailCall("MoveToAsync", ApiStatusCode::TermsNotValid);
    ExpectError("MoveToAsync");
    Do({"tap ActionCardView/A", "tap ActionCardView/A"});
    Answer("event has ended", "OK");
    WaitFor<HomePresenter>();
}

TEST_F(GrowthMapTest, AnExchangeWithoutVoltageOffersToRestoreSome) {
    SetVoltage(0);
    OpenMap();
    // Without Voltage the popup offers to restore some and shows no count of the exchanges left.
    // Once Voltage is there, the open popup must change to the count without sending an exchange.
    Do({"tap ResetHandsButton", "expect You do not have enough Voltage", "absent LeftCount"});
    Do({"tap \"Restore Voltage\"", "tap Popup/\"Close\"", "expect \"Restore Voltage\"", "settle"});
    SetVoltage(5); // the button must not spend it under its old name
    Do({"absent \"Restore Voltage\"", "wait LeftCount"});
    EXPECT_EQ(CountCalls("ResetActionCardsAsync"), 0);
}

} // namespace
} // namespace Zav
