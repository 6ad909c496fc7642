/*
 * Plays through the multiplayer room screens against a local server: joining from the room list,
 * waiting, private rooms, invitations and links, and also the deadline timer and the favourite
 * stamps. A typical test opens a screen, acts on it through Do, and waits for the popup or screen
 * that has to follow. Failures are arranged before the action that should meet them, either in a
 * service call (FailCall, AnswerCall) or in the room connection (DisturbRoom).
 * MultiConnectionHolderModule is where the tests read the state that outlasts a screen: the users,
 * the room's key and the hub client. A RoomMate acts as a second player on the same server, so
 * that a room can go on without this one.
 */
#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/api/ServiceCaller.h"
#include "client/app/links/DeepLinkManager.h"
#include "client/app/screens/TipsSaveData.h"
#include "client/data/player/Player.h"
#include "client/live/multi/MultiDeadLineTimer.h"
#include "client/live/multi/MultiMatchingUserView.h"
#include "client/live/multi/StampModule.h"
#include "client/scenes/home/HomePresenter.h"
#include "client/scenes/multi/rooms/MultiMatchingPresenter.h"
#include "client/scenes/multi/rooms/MultiRoomSelectHelper.h"
#include "client/scenes/multi/rooms/MultiRoomSelectPresenter.h"
#include "client/scenes/multi/rooms/PrivateMultiMatchingPresenter.h"
#include "client/scenes/multi/songs/MultiMusicSelectPresenter.h"
#include "client/scenes/stamps/StampFavoritePresenter.h"
#include "engine/device/ApplicationEvents.h"
#include "engine/input/Keyboard.h"
#include "engine/storage/Folders.h"
#include "engine/ui/inspect/ScreenSurvey.h"
#include "localserver/features/friends/Friends.h"
#include "localserver/game/OtherPlayers.h"
#include "localserver/game/Player.h"
#include "localserver/host/Server.h"
#include "shared/services/IMatchingService.h"
#include "tests/support/FullWidth.h"
#include "tests/support/GameFixture.h"
#include "tests/support/RoomMate.h"
#include "tests/support/SlowCalls.h"

#include <gmock/gmock.h>

namespace Zav {
namespace {

using LocalServer::HubFault;
using testing::ElementsAre;

// Each row gives the two limits of a room and a deck power, then the condition, the number to show
// and whether the deck may enter. A limit of 0 or below counts as no limit, as the row with -5 and
// -5 shows.
TEST(MultiRoomSelectHelperTest, AnUpperLimitHidesTheLowerOne) {
    struct Case {
        int minimum, under, power;
        DeckPowerCondition condition;
        int shown;
        bool mayEnter;
    };
    using enum DeckPowerCondition;
    // The lower limit includes its own value: with 100, a power of 100 enters and 99 does not. The
    // upper limit excludes it: under 100, a power of 100 stays out. When both are set, as in 50
    // and 100, the upper one alone decides, so a power of 10 enters although it is below 50.
    for (const Case& c : {Case{0, 0, 0, None, 0, true},
                          {-5, -5, 0, None, 0, true},
                          {100, 0, 100, More, 100, true},
                          {100, 0, 99, More, 100, false},
                          {0, 100, 100, Under, 100, false},
                          {50, 100, 10, Under, 100, true}}) {
        const MultiRoomMaster room{.MinimumDeckPower = c.minimum, .UnderDeckPower = c.under};
        EXPECT_EQ(MultiRoomSelectHelper::GetEntryCondition(room), c.condition);
        EXPECT_EQ(MultiRoomSelectHelper::GetConditionDeckPower(room), c.shown);
        EXPECT_EQ(MultiRoomSelectHelper::IsConditionSatisfied(room, c.power), c.mayEnter);
    }
}

class RoomsTest : public GameFixture {
  protected:
    // The initialiser of calls runs before this body, so the filter that is handed over already
    // exists. It is in place before SetUp makes its first call.
    RoomsTest() { ServiceCaller::SetLastFilter(calls); }
    void SetUp() override {
        GameFixture::SetUp();
        // Marks the tips of the room list as seen before a test opens it, so that they do not
        // cover the buttons that the tests press.
        TipsSaveData seen;
        seen.SceneNames = {"MultiRoomSelect"};
        seen.Save();
    }

    /// The player is told this once, and can go on from the list.
    void ExpectBackAtTheList(const std::string& message) {
        // The popup has to be answered first, since the list is waited for after it. A second
        // popup for the same loss would then still be open and fail the next check. Links are
        // looked at last, because a round switches them off and a failed one has to switch them on
        // again.
        Answer(message, "OK");
        WaitFor<MultiRoomSelectPresenter>();
        EXPECT_TRUE(PopupTexts().empty());
        EXPECT_TRUE(DeepLinkManager::IsEnabled());
    }

    // Shared with ServiceCaller as its last filter. Tests set its seconds in the middle of a scene
    // to slow down the calls that follow.
    const std::shared_ptr<SlowCalls> calls = std::make_shared<SlowCalls>();
};

// The list stays open while the event's row changes, so the label has to follow the table without
// the screen being opened again.
TEST_F(RoomsTest, TheRoomsOfAnEventCloseWithIt) {
    Open<MultiRoomSelectPresenter>();
    Do({"expect Event: Battle Live"});
    // The id is looked up for the present moment, so the test does not depend on which event the
    // tables hold today.
    const int event = EventMaster::GetWithinAggregationOrDefault(DateTimeHelper::Now())->Id;
    // Doubled braces come out of Format as single ones and {0} becomes the id, so an id of 7 gives
    // {"Id": 7, "ReceptionCloseDate": 0}. A closing date of 0 lies in the past, which ends the
    // reception at once.
    OverrideRows<EventMaster>(Format(R"({{"Id": {0}, "ReceptionCloseDate": 0}})", event));
    Do({"expect Event: Not Held"});
}

// ---- entering

TEST_F(RoomsTest, AFailedJoinLeavesThePlayerAtTheListWithAReason) {
    // One list screen serves all the attempts, so each failure also has to leave the join button
    // usable for the next one.
    Open<MultiRoomSelectPresenter>();
    for (const HubFault fault : {HubFault::Cut, HubFault::Freeze}) {
        DisturbRoom(fault, 1);
        Do({"tap JoinButton"});
        ExpectBackAtTheList("Connection has been lost");
    }
    // A refusal has its own text, apart from the two faults above, which both read as a lost
    // connection.
    DisturbRoom(HubFault::Refuse, 1);
    Do({"tap JoinButton"});
    ExpectBackAtTheList("not possible at the moment");
    // Here it is the service call that fails, not the room connection, and its status code selects
    // the message about the event.
    FailCall("PublicMatchingAsync", ApiStatusCode::TermsNotValid, 1);
    Do({"tap JoinButton"});
    ExpectBackAtTheList("The event has ended");
    // Each fault was set for one occurrence, so this attempt meets none. It shows that four
    // failures in a row leave nothing behind that would stop a normal join.
    Do({"tap JoinButton"});
    WaitFor<MultiMatchingPresenter>();
}

TEST_F(RoomsTest, ARoomThatTheDeckMayNotEnterSaysSo) {
    Open<MultiRoomSelectPresenter>();
    OverrideRows<MultiRoomMaster>(R"({"Id": 100, "MinimumDeckPower": 9000000})");
    // The call gets a default-constructed response and no error status, yet the player still has
    // to read the reason about the deck's power.
    AnswerCall("PublicMatchingAsync", ToMessagePack(MatchingResponse()));
    Do({"tap JoinButton"});
    ExpectBackAtTheList("insufficient total power");
}

TEST_F(RoomsTest, ARoomIsFoundByAnIdInFullWidthOrWithALineEnd) {
    // The key belongs to a room that the server offers to this player. With no such room, at(0)
    // throws and the test ends here, before any screen is opened.
    const std::string key = Run(ApiClient::Create<IMatchingService>().SearchFriendRoomAsync()).at(0).RoomId;
    // Both spellings have to lead to the same room as the plain key: one with full-width
    // characters, one with a line break at its end.
    for (const std::string& typed : {InFullWidth(key), key + '\n'}) {
        // The list is opened anew for each spelling, because the round before ended inside the
        // private room.
        Open<MultiRoomSelectPresenter>();
        Do({"tap FindRoomButton", "tap JoinWithRoomIdButton", "tap KeyInput"});
        Keyboard::Type(typed);
        Do({"tap \"Enter Room\""});
        Answer("Confirm", "OK");
        WaitFor<PrivateMultiMatchingPresenter>();
    }
}

// Unlike a failed join, the fault is set after the waiting screen is shown, so it strikes a room
// that the player is already in. The second round needs no new Open, since the first one ended at
// the list.
TEST_F(RoomsTest, ALostWaitingRoomLeadsBackToTheList) {
    Open<MultiRoomSelectPresenter>();
    for (const HubFault fault : {HubFault::Cut, HubFault::Freeze}) {
        Do({"tap JoinButton"});
        WaitFor<MultiMatchingPresenter>();
        DisturbRoom(fault, 1); // somebody comes
        ExpectBackAtTheList("Connection has been lost");
    }
}

// Covers two events that cross: the player presses back, and the message that starts the song
// selection arrives before the room has been left. The player has to end on the screen below the
// waiting room, not on the song selection.
TEST_F(RoomsTest, NoSongBeginsWhenTheRoomFillsWhileThePlayerLeaves) {
    for (const double seconds : {0., 4.}) { // the others are told first
        // Takes the delay away while the screens open. It is set again below, just before the back
        // button, so that it falls on the leaving.
        calls->seconds = 0;
        Open<StampFavoritePresenter>(); // leaves the links as they are
        Open<MultiMatchingPresenter>([](auto& screen) { return screen.InitializeAsync(100, nullptr); });
        const auto room = Scenes::Find<MultiConnectionHolderModule>();
        // Waits for another user, since the room has to be filling when the player goes.
        RunUntil([&] { return room->Users.size() > 1; }, 80 * 10);
        calls->seconds = seconds;
        // No frame is run between this click and the message in the next statement, so the message
        // meets a departure that has begun but not ended.
        Scenes::Find<BackButtonModule>()->GetComponentInChildren<Button>()->Click();
        room->Receiver->Receive(HubFrame::Event(&IMultiLiveHubReceiver::OnBeginMusicSelect, DateTimeHelper::Now(), {}));
        // The waiting screen has to be gone before the next check. StampFavoritePresenter lies
        // beneath it and does not touch the links, so IsEnabled tells what the waiting room did
        // with them.
        RunUntil([] { return !IsShown<MultiMatchingPresenter>(); });
        WaitFor<StampFavoritePresenter>();
        EXPECT_TRUE(DeepLinkManager::IsEnabled());
    }
}

// The message carries the present moment as the time limit, and calls take 2 seconds, so the limit
// is over before the song screen has loaded. The screen still has to appear.
TEST_F(RoomsTest, TheTimeToChooseASongMayEndBeforeTheSongsAreShown) {
    Open<MultiMatchingPresenter>([](auto& screen) { return screen.InitializeAsync(100, nullptr); });
    calls->seconds = 2;
    Scenes::Find<MultiConnectionHolderModule>()->Receiver->Receive(
        HubFrame::Event(&IMultiLiveHubReceiver::OnBeginMusicSelect, DateTimeHelper::Now(), {}));
    WaitFor<MultiMusicSelectPresenter>();
}

// ---- private rooms

TEST_F(RoomsTest, TheNextPlayerBecomesTheHostAndNoInvitedFriend) {
    // The host leaves and comes back as a guest; then the new host leaves too. Of the two who
    // remain, this player and an invited friend, the player has to become the host.
    Open<HomePresenter>();
    const auto mate = std::make_shared<RoomMate>(Server().Url());
    Open<PrivateMultiMatchingPresenter>(
        [](auto& screen) { return screen.InitializeAsync(PrivateRoomRequest{.RoomId = 100, .Comment = "Hi"}); });
    const auto room = Scenes::Find<MultiConnectionHolderModule>();
    Do({"disabled InviteBotButton", "enabled RoomOpenButton"});
    const std::string key = room->PrivateRoomInfo->Key;
    Run(mate->JoinAsync(key));
    Do({"enabled InviteBotButton", "tap InviteFriendButton", "tap CheckBox#1", "tap Popup/\"OK\"", "tap Popup/\"OK\""});
    // Three users are the host, the mate and the friend who was just invited.
    RunUntil([&] { return room->Users.size() == 3; }, 80 * 10);

    Do({"back"});
    WaitFor<HomePresenter>();
    RunFrames(60);
    // Loading stops at the popup with the room's details, which is answered in the next statement.
    // Waiting for the load here would therefore not end, so it is started and left to run.
    SceneManager::LoadSceneAsync<PrivateMultiMatchingPresenter>([key](auto& screen) {
        return screen.InitializeAsync(key);
    }).Forget();
    Answer("All songs", "OK");
    WaitFor<PrivateMultiMatchingPresenter>();
    // All three buttons belong to the host, so their being disabled shows that the role passed to
    // the mate.
    Do({"disabled InviteBotButton", "disabled RoomOpenButton", "disabled ShareButton"});
    mate->Leave();
    // The tap needs an enabled button, so it succeeds only if the role came back to this player
    // and did not go to the friend.
    Do({"tap InviteBotButton"});
    WaitFor<MultiMusicSelectPresenter>();
}

TEST_F(RoomsTest, WhoEntersAnOpenedRoomSeesThatItIsOpen) {
    Open<HomePresenter>();
    Run(SceneManager::LoadSceneAsync<PrivateMultiMatchingPresenter>(
        [](auto& screen) { return screen.InitializeAsync(PrivateRoomRequest{.RoomId = 100, .Comment = "Hi"}); }));
    const std::string key = Scenes::Find<MultiConnectionHolderModule>()->PrivateRoomInfo->Key;
    const auto mate = std::make_shared<RoomMate>(Server().Url());
    // The mate stays when this player goes back, so the room still exists for the second entry and
    // somebody in it can open it.
    Run(mate->JoinAsync(key));
    Do({"expect Private Room", "back"});
    WaitFor<HomePresenter>();

    // Entering halts at the popup with the details as they were read. The room is opened during
    // that pause, so the waiting screen has to show the state at the time of joining, not the one
    // that the popup was made from.
    PrivateMultiMatchingPresenter::EnterAsync(key).Forget();
    Do({"expect All songs"});
    Run(mate->hub->OpenPrivateRoomToPublicAsync()); // while this player reads about the room
    Answer("All songs", "OK");
    WaitFor<PrivateMultiMatchingPresenter>();
    Do({"expect Room Opened"});
}

// The connection of this player stays intact; it is the mate who goes during the song selection.
// The message therefore has to name the departure and not a lost connection.
TEST_F(RoomsTest, WhoStaysReadsWhyTheSongDoesNotBegin) {
    Open<MultiRoomSelectPresenter>();
    Open<PrivateMultiMatchingPresenter>(
        [](auto& screen) { return screen.InitializeAsync(PrivateRoomRequest{.RoomId = 100, .Comment = "Hi"}); });
    const auto mate = std::make_shared<RoomMate>(Server().Url());
    Run(mate->JoinAsync(Scenes::Find<MultiConnectionHolderModule>()->PrivateRoomInfo->Key));
    Do({"tap InviteBotButton"});
    WaitFor<MultiMusicSelectPresenter>();
    mate->Leave();
    ExpectBackAtTheList("Another player has left");
}

TEST_F(RoomsTest, AStampLeavesTheNameOfItsSenderInView) {
    Open<PrivateMultiMatchingPresenter>(
        [](auto& screen) { return screen.InitializeAsync(PrivateRoomRequest{.RoomId = 100, .Comment = "Hi"}); });
    const Label& name = *Scenes::Find<MultiMatchingUserView>()->transform().Find("Name")->GetComponent<Label>();
    // An empty name has no text that a stamp could cover, and the overlap check below would then
    // prove nothing.
    ASSERT_FALSE(name.Text().empty());
    Do({"wait StampSelect"});
    // The places are random, so one stamp could miss the name by luck. Six rounds of eight give 48
    // tries.
    constexpr int AtOnce = 8, Rounds = 6; // they stand at random places
    for (int i = 0; i < Rounds; ++i) {
        for (int j = 0; j < AtOnce; ++j)
            Run(Scenes::Find<MultiConnectionHolderModule>()->Client->SendStampAsync(1));
        // Gives the stamps time to appear before their bounds are measured.
        RunFrames(40);
        int shown = 0;
        for (const Transform* stamp : Scenes::Find<StampModule>()->transform().Children()) {
            // Adds 1 for each active stamp. Inactive children are not counted, though their bounds
            // are checked too.
            shown += stamp->gameObject().IsActive();
            EXPECT_FALSE(ScreenSurvey::BoundsOf(stamp->gameObject()).Overlaps(ScreenSurvey::TextBoundsOf(name)));
        }
        // Exactly eight means that the new stamps are all there and those of the round before have
        // gone. It also keeps the overlap check from passing because nothing was shown.
        EXPECT_EQ(shown, AtOnce);
    }
}

TEST_F(RoomsTest, AFriendsCardKeepsTheHostInTheRoom) {
    EditPlayer([](LocalServer::Player& player) {
        // Copies the friends' profile cards into the player's own collection and skips friends
        // without one. Owning the card removes the one obstacle to its screen, so the test can
        // tell whether holding the icon would open it.
        for (const auto& [userId, status] : player.State<LocalServer::Friends>().byUser)
            if (const auto card = LocalServer::GetProfile(player, userId)->ProfileCard)
                player.data.Cards()[card->Id] = card; // the screen of a card is for one's own
    });
    Open<PrivateMultiMatchingPresenter>(
        [](auto& screen) { return screen.InitializeAsync(PrivateRoomRequest{.RoomId = 100, .Comment = "Hi"}); });
    // The pause after the hold gives a wrongly opened screen time to appear. The invitation popup
    // has to be still there after it.
    Do({"tap InviteFriendButton", "hold Popup/MainCardIcon#1", "settle", "expect Invite friends"});
    EXPECT_TRUE(IsShown<PrivateMultiMatchingPresenter>());
}

TEST_F(RoomsTest, ARoomWithoutItsBannerIsSharedWithAScreenshot) {
    Open<PrivateMultiMatchingPresenter>(
        [](auto& screen) { return screen.InitializeAsync(PrivateRoomRequest{.RoomId = 100, .Comment = "Hi"}); });
    // The banner is deleted after the room has opened, so it is missing at the moment of sharing.
    remove(Folders::PersistentData() / Scenes::Find<MultiConnectionHolderModule>()->Master->GetTexturePath());
    // The expected text is the last part of the home folder plus the file: a home of /tmp/play
    // gives play/shared/1. A path there shows that a file was written for sharing.
    Do({"tap ShareButton", "expect " + (Folders::Home().filename() / "shared/1").string()});
}

TEST_F(RoomsTest, ACommentThatIsTooLongIsCutAndARefusedOneCanBeChanged) {
    Open<MultiRoomSelectPresenter>();
    // Empties the field and confirms it. An empty comment is not kept; the field falls back to
    // "Have fun!".
    Do({"tap CreateRoomButton", "tap CommentInput", "key SelectAll", "key Backspace", "key Enter"});
    Do({"expect Have fun!"});
    // Refuses the first request for its wording. The dialog has to stay open behind the message,
    // because the second press of Create Room goes to the same popup.
    FailCall("CreatePrivateRoomAsync", ApiStatusCode::StringNGWordIncluded, 1);
    Do({"tap Popup/\"Create Room\""});
    Answer("not supported", "OK");
    Do({"tap Popup/\"Create Room\""});
    WaitFor<PrivateMultiMatchingPresenter>();
}

TEST_F(RoomsTest, ARoomCanBeCreatedAfterAnErrorOfTheGame) {
    // The error is announced before it occurs, so that the fixture takes it as part of the test.
    ExpectError("MultiRoomMaster");
    Open<MultiRoomSelectPresenter>();
    // The answer is replaced for one call and names a room that no row describes, which raises the
    // error on the client. The second press reaches the real server and gets a room that exists.
    AnswerCall("CreatePrivateRoomAsync", ToMessagePack(PrivateRoomResponse()), 1); // no row has that room
    Do({"tap CreateRoomButton", "tap Popup/\"Create Room\""});
    Answer("error", "Close");
    Do({"tap Popup/\"Create Room\""});
    WaitFor<PrivateMultiMatchingPresenter>();
}

TEST_F(RoomsTest, ALinkLeadsIntoTheRoomOfAFriend) {
    Open<HomePresenter>();
    const auto invitations = Run(ApiClient::Create<IMatchingService>().SearchFriendRoomAsync());
    ASSERT_EQ(invitations.size(), 2u);
    // The query comes from the same function that the game uses to make links, so the test checks
    // that what is written can also be read back.
    ApplicationEvents::OpenLink("https://example.com/play?" +
                                DeepLinkManager::CreateQueryString(DeepLinkTarget::PrivateRoom, invitations[0].RoomId));
    // Two questions follow each other: whether to open the link at all, then whether to enter the
    // room whose details are shown.
    Answer("Open the link", "OK");
    Answer("All songs", "OK");
    WaitFor<PrivateMultiMatchingPresenter>();
    // The two users are the friend who invited and this player.
    EXPECT_EQ(Scenes::Find<MultiConnectionHolderModule>()->Users.size(), 2u);
    Do({"back"});
    WaitFor<HomePresenter>();
    RunUntil(&DeepLinkManager::IsEnabled); // when home has shown its notices
}

TEST_F(RoomsTest, OthersFindAnOpenedRoomAlsoDuringAnEvent) {
    Open<MultiRoomSelectPresenter>();
    // The room is made through the dialog here, not from a prepared request as elsewhere, and the
    // check below makes sure that it belongs to the running event.
    Do({"tap CreateRoomButton", "tap Popup/\"Create Room\""});
    WaitFor<PrivateMultiMatchingPresenter>();
    const auto room = Scenes::Find<MultiConnectionHolderModule>();
    ASSERT_TRUE(room->EventMaster);
    Run(room->Client->OpenPrivateRoomToPublicAsync());
    const auto mate = std::make_shared<RoomMate>(Server().Url());
    // Joining goes by the room's id and not by its key, which is the way of a player who was never
    // invited.
    Run(mate->JoinPublicAsync(room->PrivateRoomInfo->RoomId));
    RunUntil([&] { return room->GetUser(mate->id) != nullptr; });
}

TEST_F(RoomsTest, AFriendStaysInTheRoomWhenARoundIsBrokenOff) {
    Open<HomePresenter>();
    // Asks the server anew on each call, so the numbers before and after the round can be
    // compared.
    const auto invite = [this] { return Run(ApiClient::Create<IMatchingService>().SearchFriendRoomAsync()); };
    const auto invitations = invite();
    PrivateMultiMatchingPresenter::EnterAsync(invitations.at(0).RoomId).Forget();
    Answer("All songs", "OK");
    RunUntil([] { return IsShown<MultiMusicSelectPresenter>(); }, 80 * 60); // others come
    // Breaks the connection after the song selection has begun. If the friend had been dropped
    // with the round, their room would be missing from the invitations counted below.
    Scenes::Find<MultiConnectionHolderModule>()->Client->Disconnect();
    ExpectBackAtTheList("Connection has been lost");
    EXPECT_EQ(invite().size(), invitations.size());
}

// Opening the private room again with the same request has to return to the room that is still
// held, not create another. If the return fails, the list is the way out.
TEST_F(RoomsTest, TheWayBackToAPrivateRoomLeadsToTheSameOneOrToTheList) {
    const auto open = [] {
        return SceneManager::LoadSceneAsync<PrivateMultiMatchingPresenter>(
            [](auto& screen) { return screen.InitializeAsync(PrivateRoomRequest{.RoomId = 100, .Comment = "Hi"}); });
    };
    Open<HomePresenter>();
    Run(open());
    const auto room = Scenes::Find<MultiConnectionHolderModule>();
    const std::string key = room->PrivateRoomInfo->Key;
    Run(open()); // as after a live
    EXPECT_EQ(room->PrivateRoomInfo->Key, key);
    // The key alone could not show a needless request; the count shows that the second opening
    // sent none.
    EXPECT_EQ(CountCalls("CreatePrivateRoomAsync"), 1);
    for (const HubFault fault : {HubFault::Cut, HubFault::Refuse}) {
        // The fault meets the return to the held room, which is why the load is not awaited: it
        // ends in a popup. The last line of the loop opens a room again, so that the second fault
        // has one to return to.
        DisturbRoom(fault, 1);
        open().Forget();
        ExpectBackAtTheList(fault == HubFault::Cut ? "Connection has been lost" : "not possible at the moment");
        Run(open());
    }
}

TEST_F(RoomsTest, ALinkAfterALiveLeadsFromOneRoomIntoAnother) {
    Open<HomePresenter>();
    Run(SceneManager::LoadSceneAsync<PrivateMultiMatchingPresenter>(
        [](auto& screen) { return screen.InitializeAsync(PrivateRoomRequest{.RoomId = 100, .Comment = "Hi"}); }));
    const auto invitations = Run(ApiClient::Create<IMatchingService>().SearchFriendRoomAsync());
    const std::string key = invitations.at(0).RoomId;
    const auto entering = PrivateMultiMatchingPresenter::EnterAsync(key);
    Answer("All songs", "OK");
    // The task is kept so that the test can wait for the whole change of rooms, including the end
    // of the first connection.
    RunUntil([&] { return entering.IsDone(); });
    // A late message about the first room would appear within these frames, so the popups are
    // checked after them.
    RunFrames(60); // the end of the first room is no loss
    EXPECT_TRUE(PopupTexts().empty());
    const auto room = Scenes::Find<MultiConnectionHolderModule>();
    EXPECT_EQ(room->PrivateRoomInfo->Key, key);
    EXPECT_TRUE(room->IsConnecting);
    EXPECT_EQ(room->Users.size(), 2u);
}

// Once the change has begun, the first room is given up. A fault on the way therefore ends at the
// list and not back in that room.
TEST_F(RoomsTest, AFailedWayFromOneRoomIntoAnotherLeadsToTheList) {
    for (const HubFault fault : {HubFault::Cut, HubFault::Refuse}) {
        Open<HomePresenter>();
        Run(SceneManager::LoadSceneAsync<PrivateMultiMatchingPresenter>(
            [](auto& screen) { return screen.InitializeAsync(PrivateRoomRequest{.RoomId = 100, .Comment = "Hi"}); }));
        const auto invitations = Run(ApiClient::Create<IMatchingService>().SearchFriendRoomAsync());
        // Set after the invitations are read and the first room is entered, so that the fault
        // falls on the way into the second one.
        DisturbRoom(fault, 1);
        PrivateMultiMatchingPresenter::EnterAsync(invitations.at(0).RoomId).Forget();
        Answer("All songs", "OK");
        ExpectBackAtTheList(fault == HubFault::Cut ? "Connection has been lost" : "not possible at the moment");
    }
}

TEST_F(RoomsTest, ARoomThatRefusesTheDeckLeavesThePlayerInTheFirstOne) {
    Open<HomePresenter>();
    Run(SceneManager::LoadSceneAsync<PrivateMultiMatchingPresenter>(
        [](auto& screen) { return screen.InitializeAsync(PrivateRoomRequest{.RoomId = 100, .Comment = "Hi"}); }));
    const auto room = Scenes::Find<MultiConnectionHolderModule>();
    const std::string key = room->PrivateRoomInfo->Key;
    const auto invitations = Run(ApiClient::Create<IMatchingService>().SearchFriendRoomAsync());
    // The row is changed after the player's own room has opened, because that room has the id 100
    // too.
    OverrideRows<MultiRoomMaster>(R"({"Id": 100, "MinimumDeckPower": 9000000})");
    PrivateMultiMatchingPresenter::EnterAsync(invitations.at(0).RoomId).Forget();
    Answer("All songs", "OK");
    Answer("insufficient total power", "OK");
    // A refused deck, unlike a broken connection, has to leave the first room untouched: the same
    // key, still connected.
    EXPECT_EQ(room->PrivateRoomInfo->Key, key);
    EXPECT_TRUE(room->IsConnecting);
}

// ---- the deadline

TEST_F(RoomsTest, TheDeadlineIsReportedOnceAlsoWhenItHasPassed) {
    Open<HomePresenter>();
    auto& timer = Template::GenerateFor(ClassOf<MultiDeadLineTimer>())->Instantiate<MultiDeadLineTimer>();
    int reports = 0;
    // The deadline is already 3 seconds old and nobody listens yet. The report still has to reach
    // the subscriber who comes one line later.
    timer.Initialize(DateTimeHelper::Now().AddSeconds(-3));
    timer.OnTimerComplete().Subscribe([&] { ++reports; });
    // Enough frames for a timer that reports on each update to be caught by the count of 1.
    RunFrames(120);
    EXPECT_EQ(reports, 1);
    EXPECT_TRUE(timer.IsComplete());
}

// ---- favourite stamps

TEST_F(RoomsTest, TapsExchangeStamps) {
    // Three values are stored while the model has eight slots. It fills up the rest with 0, and
    // this filling must not count as a change by the player.
    EditPlayer([](LocalServer::Player& player) { player.data.FavoriteStamps = {1, 0, 2}; });
    StampFavoriteModel model;
    const auto slot = [&](size_t i) { return model.FavoriteStamps[i]; };
    ASSERT_EQ(model.FavoriteStamps.size(), size_t(StampFavoriteModel::FavoriteStampMaxCount()));
    EXPECT_FALSE(model.HasChangeFavoriteStamp()) << "missing slots are empty ones";

    // A selection and an exchange take two taps, and either may be a slot or a stamp from the
    // list.
    const auto tap = [&](const StampMaster::Row& first, const StampMaster::Row& second) {
        model.OnSelectStampIcon(StampMaster::Row(first));
        model.OnSelectStampIcon(StampMaster::Row(second));
    };
    // Turns 1, 0, 2 into 5, 0, 2. Nothing stays selected after an exchange.
    tap(slot(0), StampMaster::Get(5)); // a new one into the first slot
    EXPECT_EQ(model.Ids()[0], 5);
    EXPECT_FALSE(model.SelectedStamp);
    // Stamp 2 is already in the third slot, so it trades places with the 5 in the first instead of
    // appearing twice.
    tap(StampMaster::Get(2), slot(0)); // one that is already a favourite moves
    EXPECT_THAT(model.Ids(), ElementsAre(2, 0, 5, 0, 0, 0, 0, 0));
    tap(slot(1), slot(3)); // of two empty slots the second is selected
    EXPECT_EQ(model.SelectedStamp, slot(3));
    model.OnSelectStampIcon(slot(3));
    EXPECT_FALSE(model.SelectedStamp) << "a second tap deselects";
}

TEST_F(RoomsTest, AStampOfAnotherPageIsNotSelectedAnyMore) {
    Open<StampFavoritePresenter>();
    // Turning the page has to drop the stamp chosen on it. The tap on a favourite then only
    // selects that slot; had the stamp still been selected, the two would be exchanged and the
    // reset button enabled.
    Do({"tap StampCarousel/CellBase#1", "tap StampCarousel/RightArrow", "settle", "tap FavoriteStamps/CellBase#1",
        "disabled ResetButton"});
}

} // namespace
} // namespace Zav
