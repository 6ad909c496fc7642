/*
 * Drives the growth event through the client's screens against the local server and checks that
 * both agree. The fixture moves the clock into the event and marks its tips as displayed. Tests
 * prepare a situation through the service or by editing the server's player, act with Do scripts,
 * and compare the result. State() reads the server's record directly, while Status() asks for the
 * map as a client would. The helpers build on each other: OpenBattle needs OpenSongs, which needs
 * the run that GoToOpponent begins.
 */
#include "client/api/ApiClient.h"
#include "client/data/music/MusicSelectUtility.h"
#include "client/data/options/Option.h"
#include "client/data/player/Player.h"
#include "client/data/saves/EventGrowthSaveData.h"
#include "client/data/saves/EventTipsSaveData.h"
#include "client/live/results/LiveResultData.h"
#include "client/live/results/growth/LiveResultGrowthScorePresenter.h"
#include "client/scenes/cards/CardTopPresenter.h"
#include "client/scenes/events/EventTopPresenter.h"
#include "client/scenes/events/growth/EventGrowthModule.h"
#include "client/scenes/events/growth/battle/EventGrowthLiveDeckSelectPresenter.h"
#include "client/scenes/events/growth/battle/EventGrowthMusicSelectPresenter.h"
#include "client/scenes/events/growth/deck/EventGrowthActionCardDeckEditPresenter.h"
#include "client/scenes/events/growth/deck/EventGrowthDeckEditDebugStarter.h"
#include "client/scenes/events/growth/deck/EventGrowthMemberDeckEditPresenter.h"
#include "client/scenes/events/growth/map/EventGrowthMapModel.h"
#include "client/scenes/events/growth/map/EventGrowthMapPresenter.h"
#include "client/scenes/events/growth/overwrite/EventGrowthOverwriteParameterPresenter.h"
#include "client/scenes/home/HomePresenter.h"
#include "localserver/features/growth/GrowthRun.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/MissionMasters.h"
#include "shared/masters/OverrideDefinedGameTextMaster.h"
#include "shared/services/IEventGrowthService.h"
#include "shared/services/IUserService.h"
#include "tests/support/GameFixture.h"

namespace Zav {
namespace {

/// The third day of the growth event. The veteran's decks are full.
class GrowthEventTest : public GameFixture {
  protected:
    static constexpr int Event = 6, FirstOpponent = 8;

    void SetUp() override {
        GameFixture::SetUp();
        EventTipsSaveData::Load().SetDisplayed(Event);
        auto seen = EventGrowthSaveData::Load();
        seen.CheckFirstPlay();
        seen.Save();
        event = EventMaster::Get(Event);
        SetTime(event->StartDate.AddDays(2));
    }
    static IEventGrowthService Service() { return ApiClient::Create<IEventGrowthService>(); }
    GrowthMapStatus Status() { return Run(Service().GetMapStatusAsync(Event)); }
    // The state is copied out of the edit callback, so a test holds a snapshot. Changing it does
    // not reach the server, and it has to be fetched again after an action.
    LocalServer::GrowthState State() {
        LocalServer::GrowthState state;
        EditPlayer([&](LocalServer::Player& player) { state = LocalServer::GetGrowthState(player, *event); });
        return state;
    }
    // Order and duplicates are kept, so comparing two results also compares the places of the
    // cards in the hand.
    static std::vector<int> IdsOf(const std::vector<GrowthActionCard>& cards) {
        std::vector<int> ids;
        for (const GrowthActionCard& card : cards)
            ids.push_back(card.CardId);
        return ids;
    }
    // Goes straight to a deck screen with a context from the debug starter, without passing the
    // event top. The lambda holds its own copy of the context.
    template <class Screen> void OpenDeckScreen() {
        const auto context = Run(CreateGrowthContextForDebugAsync(false));
        Open<Screen>([context](Screen& screen) { return screen.InitializeAsync(context); });
    }
    // Takes the player's way through the event top. It needs a player without a run, because with
    // one the Go button asks whether to go on with it and the wait for the member decks would
    // fail.
    void OpenDecks() {
        Run(EventTopPresenter::LoadAsync(event));
        WaitFor<EventTopPresenter>();
        Do({"tap Go"});
        WaitFor<EventGrowthMemberDeckEditPresenter>();
    }
    /// Begins a run and goes to an opponent.
    void GoToOpponent(int block = FirstOpponent) {
        Run(Service().StartAsync(Event));
        EditPlayer([=](LocalServer::Player& player) {
            auto& run = LocalServer::RequireGrowthRun(player, Event);
            // The position is written straight into the run, so no card is played. The flag has to
            // be set by hand as well: it is the one the model shows after a real move onto an
            // opponent, as TheModelFollowsTheServer checks.
            run.position = block;
            run.check = GrowthCheckFlag::LiveBeforeCheck;
        });
    }
    void OpenSongs() {
        GoToOpponent();
        // The status is fetched after the edit, because the song screen takes the opponent from
        // the block's ExtraInfo and the members from the same answer.
        const auto status = Status();
        Run(EventGrowthMusicSelectPresenter::LoadAsync(event, status.Blocks.at(FirstOpponent).ExtraInfo,
                                                       status.Members));
        WaitFor<EventGrowthMusicSelectPresenter>();
    }
    // Passes the optional itself, so a test can change the run or end it with reset(). A callback
    // that writes through it needs a run that has been started, since dereferencing an empty
    // optional is undefined.
    void EditRun(std::function<void(std::optional<LocalServer::GrowthRun>&)> edit) {
        EditPlayer([&](LocalServer::Player& player) { edit(LocalServer::GetGrowthState(player, *event).run); });
    }
    void OpenBattle() {
        OpenSongs();
        Do({"tap DecideButton"});
        WaitFor<EventGrowthLiveDeckSelectPresenter>();
    }

    EventMaster::Row event;
};

// ---- the way back

TEST_F(GrowthEventTest, TheWayBackPassesABattleThatWasWonMeanwhile) {
    // The same way back is taken twice. While the battle is open it returns to the deck selection;
    // once the server's check is LiveCleared it passes that screen and ends at the event top.
    OpenBattle();
    Open<CardTopPresenter>();
    Do({"back", "wait EventGrowthLiveDeckSelect"});
    Open<CardTopPresenter>();
    EditRun([](auto& run) { run->check = GrowthCheckFlag::LiveCleared; });
    Do({"back", "wait EventTop"});
}

TEST_F(GrowthEventTest, TheWayBackPassesTheMapOfARunThatIsOver) {
    Run(Service().StartAsync(Event));
    Run(EventGrowthMapPresenter::LoadAsync(event));
    Open<CardTopPresenter>();
    // The run ends on the server alone, while the client's way back still leads to the map.
    EditRun([](auto& run) { run.reset(); });
    Do({"back", "wait EventTop"});
}

TEST_F(GrowthEventTest, TheWayBackShowsTheDecksAsTheyAreNow) {
    OpenDecks();
    Do({"enabled \"On to the action cards\""});
    Open<CardTopPresenter>();
    // A 0 is an empty slot. The button that was enabled before must be disabled after the way
    // back, which shows that the screen did not reuse the deck it had when it was left.
    EditPlayer(
        [this](LocalServer::Player& player) { LocalServer::GetGrowthState(player, *event).memberIds.back() = 0; });
    Do({"back", "wait EventGrowthMemberDeckEdit", "disabled \"On to the action cards\""});
}

TEST_F(GrowthEventTest, TheWayBackPassesTheDecksOfARunThatHasBegun) {
    OpenDecks();
    Open<CardTopPresenter>();
    Run(Service().StartAsync(Event));
    Do({"back", "wait EventTop"});
}

TEST_F(GrowthEventTest, TheWayBackFromASecondEventTopLeadsToTheFirst) {
    // Opens a second event top over the current screen, changes the server's state there and goes
    // back. Both the start and the destination are an event top, so waiting for that screen alone
    // could be met by the second one; hence the wait until loading is over and nothing is left to
    // go back to.
    const auto visitSecondTop = [this](const std::function<void()>& change) {
        Run(EventTopPresenter::LoadAsync(event)); // as a link in the news does
        WaitFor<EventTopPresenter>();
        change();
        Do({"back"});
        RunUntil([] { return !SceneManager::IsLoading() && !SceneManager::CanBack(); });
        WaitFor<EventTopPresenter>();
    };
    OpenDecks();
    // The three visits make a different screen behind the second top outdated: the decks by a run
    // that has begun, the map by a run that is gone, and the songs by a battle that is won.
    visitSecondTop([this] { Run(Service().StartAsync(Event)); });
    // This opens the map of the run begun during the first visit. The second visit ends that run,
    // and OpenSongs then starts a new one.
    Run(EventGrowthMapPresenter::LoadAsync(event));
    visitSecondTop([this] { EditRun([](auto& run) { run.reset(); }); });
    OpenSongs();
    visitSecondTop([this] { EditRun([](auto& run) { run->check = GrowthCheckFlag::LiveCleared; }); });
}

// ---- the top

TEST_F(GrowthEventTest, TheTopNamesAnAchievementByWhatItsTitleHasInBrackets) {
    ReplaceTable<AchievementMaster>(
        R"({"Id": 1, "Title": "[Halfway] Beat two"}, {"Id": 2, "Title": "【Souvenir】Earn a card"})");
    Run(EventTopPresenter::LoadAsync(event));
    WaitFor<EventTopPresenter>();
    const auto view = Scenes::Find<EventGrowthInfoView>();
    // Both ids are passed in both calls, so the wording table alone decides. With its rows in
    // place the title in square brackets is named; with the table empty it is the other one.
    view->SetAchievement(std::array{1, 2});
    Do({"expect Latest/\"Halfway\"", "absent Latest/\"Souvenir\""});
    ReplaceTable<OverrideDefinedGameTextMaster>(""); // the client's own wording has other brackets
    view->SetAchievement(std::array{1, 2});
    Do({"expect Latest/\"Souvenir\"", "absent Latest/\"Halfway\""});
}

// ---- the decks

TEST_F(GrowthEventTest, ARecommendationFromTooFewCardsEmptiesTheOtherSlots) {
    EditPlayer([](LocalServer::Player& player) {
        std::map<int, int> counts;
        // The loop walks over this separate collection because it erases from Cards() on the way.
        // The count is raised before either limit is tested: a character's fourth card goes, and
        // as soon as a third character has been counted, so does each card from there on.
        const auto all = player.data.Cards();
        for (const auto& [id, card] : all)
            if (++counts[card->Master()->CharacterId] > 3 || counts.size() > 2)
                player.data.Cards().erase(id);
    });
    OpenDeckScreen<EventGrowthActionCardDeckEditPresenter>();
    Do({"tap \"Recommend\"", "settle", "disabled \"To the map\""});
    // Two characters with at most two cards each fill no more than four slots, and the others must
    // hold 0. That id is kept out of the count by character because it stands for no card.
    std::map<int, int> cards, characters;
    for (const int id : State().actionCardIds) {
        ++cards[id];
        if (id != 0)
            ++characters[CardMaster::Get(id)->CharacterId];
    }
    EXPECT_GE(cards[0], 4);
    EXPECT_EQ(characters.size(), 2u);
    for (const auto& [character, count] : characters)
        EXPECT_LE(count, 2) << character;
}

TEST_F(GrowthEventTest, ARefusedDeckStaysAsItWas) {
    const auto before = State().actionCardIds;
    OpenDeckScreen<EventGrowthActionCardDeckEditPresenter>();
    // The failure is limited to one call. The veteran's full deck stays on the server, so the way
    // to the map has to be enabled again once the error is dismissed.
    FailCall("ModifyActionCardDeckAsync", ApiStatusCode::ConditionNotSatisfied, 1);
    ExpectError("ModifyActionCardDeckAsync");
    Do({"tap \"Recommend\"", "dismiss Popup/\"OK\"", "enabled \"To the map\""});
    EXPECT_EQ(State().actionCardIds, before);
}

TEST_F(GrowthEventTest, AnEndedEventLeadsHomeFromEveryScreen) {
    // Without a count the failure lasts until expectHome calls StopFailing, so each part below has
    // to end with expectHome before the next one begins.
    const auto fail = [this](const std::string& method) {
        FailCall(method, ApiStatusCode::TermsNotValid);
        ExpectError(method);
    };
    const auto expectHome = [this] {
        Answer("event has ended", "OK");
        WaitFor<HomePresenter>();
        StopFailing();
        Do({"settle", "dismiss Popup/\"OK\""}); // a song as a gift
    };
    OpenDeckScreen<EventGrowthActionCardDeckEditPresenter>();
    fail("ModifyActionCardDeckAsync");
    Do({"tap \"Recommend\""});
    expectHome();

    OpenDeckScreen<EventGrowthActionCardDeckEditPresenter>();
    fail("IEventGrowthService/StartAsync");
    Do({"tap \"To the map\"", "tap Popup/\"OK\""});
    expectHome();

    // OpenBattle starts a run through the same StartAsync that was failing above, so it works only
    // after StopFailing.
    OpenBattle();
    fail("StartSoloLiveAsync");
    Do({"tap PreLive/Start"});
    expectHome();
}

// ---- a run

TEST_F(GrowthEventTest, ARunThatWasGivenUpIsForgottenEvenIfTheNextScreenFails) {
    Run(Service().StartAsync(Event));
    Run(EventTopPresenter::LoadAsync(event));
    WaitFor<EventTopPresenter>();
    // Cancel must bring the question back with the run still there, and only the second round,
    // answered with OK, ends it.
    Do({"tap Go", "tap \"Give this run up\"", "tap Popup/\"Cancel\"", "expect Go on with this run?",
        "tap \"Give this run up\"", "tap Popup/\"OK\""});
    WaitFor<EventGrowthMemberDeckEditPresenter>();
    EXPECT_FALSE(State().run);
}

TEST_F(GrowthEventTest, TheModelFollowsTheServer) {
    Run(Service().StartAsync(Event));
    const auto model = std::make_shared<EventGrowthMapModel>(event, Status());
    int cellsAhead = 0;
    // The subscriber is called at once with the current value: cellsAhead goes from 0 to 8 before
    // the model has changed.
    const auto watching = model->OnUpdateNextVsBlock().Subscribe([&](const auto& next) { cellsAhead = next.second; });
    EXPECT_EQ(cellsAhead, FirstOpponent);

    const auto hand = Run(model->ResetActionCardsAsync());
    EXPECT_EQ(IdsOf(model->GetActionCards(false)), IdsOf(hand));
    EXPECT_EQ(IdsOf(Status().Hands), IdsOf(hand));

    const GrowthActionCard played = hand[1];
    // The destination is predicted before the move, then compared with the block the model reports
    // after it.
    const int destination = model->GetDestination(played);
    Run(model->RequestMoveBlockAsync(played.CardId));
    EXPECT_EQ(model->CurrentBlockIndex(), destination);
    // The distance is published by this call. If the card led to block 3, the subscriber must now
    // hold 8 - 3 = 5.
    model->SetNextVsBlockInformation(destination);
    EXPECT_EQ(cellsAhead, FirstOpponent - destination);
    EXPECT_EQ(IdsOf(model->GetActionCards(false)), IdsOf(Status().Hands));

    // Block 7 is the last one before the opponent at 8, so the next move has to end at the battle.
    // The first model does not know of this edit, which is why a new one is built from a fresh
    // status.
    EditPlayer([](LocalServer::Player& player) { LocalServer::RequireGrowthRun(player, Event).position = 7; });
    const auto reopened = std::make_shared<EventGrowthMapModel>(event, Status());
    EXPECT_EQ(reopened->PendingFlag(), GrowthCheckFlag::None);
    Run(reopened->RequestMoveBlockAsync(Status().Hands[0].CardId));
    EXPECT_EQ(reopened->PendingFlag(), GrowthCheckFlag::LiveBeforeCheck);
    EXPECT_FALSE(reopened->IsClearedCurrentVS());
}

// ---- its battles

TEST_F(GrowthEventTest, TheSongListFollowsAChangeOfItsLayout) {
    OpenSongs();
    Do({"wait LegacyOpenFilterButton"});
    // The option is set first and the reset then makes the open list follow it. The tabs must
    // appear without the screen being opened again.
    Option::Current().MusicSelectType = MusicSelectType::Tab;
    MusicSelectUtility::ResetMusicSelectType();
    Do({"wait TabList"});
}

TEST_F(GrowthEventTest, TheOrderForABattleIsKeptAndNoSeriesIsOffered) {
    const auto before = State().memberIds;
    OpenBattle();
    // Tapping two members exchanges them. A and D are the two ends of the deck, so the expected
    // order is the old one with its first and last ids swapped.
    Do({"absent LoopLive", "tap \"Change the order\"", "tap Members/A", "tap Members/D", "pause 0.5", "tap \"Done\""});
    auto swapped = before;
    std::swap(swapped.front(), swapped.back());
    EXPECT_EQ(State().memberIds, swapped);
    EXPECT_EQ(Status().Members.front().CardId, swapped.front());
}

TEST_F(GrowthEventTest, ABattleMayUseUpRecoveryItems) {
    OpenBattle();
    Do({"tap VoltageButton", "tap VoltageWindow/AutoRecoveryToggle", "tap Popup/\"Close\"", "tap PreLive/Start"});
    // The server is asked only after the client's own request has been counted; an earlier
    // question could still get the old setting.
    RunUntil([this] { return CountCalls("ProcessAutoStaminaRecoverySettingsAsync") > 0; });
    EXPECT_TRUE(Run(ApiClient::Create<IUserService>().GetAutoStaminaRecoverySettingsAsync()));
}

TEST_F(GrowthEventTest, ABattleWhoseSongHasEndedCostsNothing) {
    OpenBattle();
    // Builds one row for each song, with a comma before all but the first, such as {"Id": 1,
    // "EndDate": 1}, {"Id": 2, "EndDate": 1}. The songs end while the deck screen is already open,
    // so the check has to happen on Start, before the live is requested.
    std::string ended;
    for (const auto& song : MusicMaster::GetList())
        ended += Format(R"({0}{{"Id": {1}, "EndDate": 1}})", ended.empty() ? "" : ", ", song->Id);
    OverrideRows<MusicMaster>(ended);
    Do({"tap PreLive/Start"});
    Answer("has become unavailable", "OK");
    EXPECT_EQ(CountCalls("StartSoloLiveAsync"), 0);
}

TEST_F(GrowthEventTest, AResultAfterTheEventsEndStillHasExits) {
    const auto data = LiveResultData::CreateMock(true);
    // The screen gets a result without content and must still finish its set-up and offer the
    // button that leads home.
    data->LiveResult = {};
    Open<LiveResultGrowthScorePresenter>(
        [=](LiveResultGrowthScorePresenter& screen) { return screen.InitializeAsync(data, 0); });
    Do({"tap Buttons/Home"});
    WaitFor<HomePresenter>();
}

// ---- SD cards

TEST_F(GrowthEventTest, ARefusedChoiceBetweenSDCardsIsLeft) {
    // With the same cards in both lists, each SD card has an older one to compete with, which
    // makes the event top ask which to keep.
    EditPlayer([this](LocalServer::Player& player) {
        auto& state = LocalServer::GetGrowthState(player, *event);
        state.newSDCards = state.sdCards;
    });
    Run(EventTopPresenter::LoadAsync(event));
    WaitFor<EventTopPresenter>();
    FailCall("UpdateCardOverwriteParameterAsync", ApiStatusCode::ConditionNotSatisfied, 1);
    ExpectError("UpdateCardOverwriteParameterAsync");
    Do({"tap Popup/\"Keep this one\"", "tap Popup/\"OK\"", "dismiss Popup/\"OK\"", "absent \"Keep this one\"",
        "enabled Go"});
}

TEST_F(GrowthEventTest, AnSDCardReplacesTheParametersOfAGrownCard) {
    // State() returns a temporary, and the binding copies the pair out of it. It has to be read
    // before the card is used, because the list is empty afterwards.
    const auto [cardId, earned] = *State().sdCards.begin();
    Open<EventGrowthOverwriteParameterPresenter>(
        [this](EventGrowthOverwriteParameterPresenter& screen) { return screen.InitializeAsync(event); });
    Do({"tap ListView/1", "tap \"Use the SD card\"", "tap Popup/\"Update\"", "tap Popup/\"OK\"",
        "disabled \"Use the SD card\""});
    EXPECT_EQ(Player::Data()->Cards().at(cardId)->OverwriteParameter->Parameters, earned.Parameters);
    EXPECT_TRUE(State().sdCards.empty());
}

} // namespace
} // namespace Zav
