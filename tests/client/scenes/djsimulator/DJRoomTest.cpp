/*
 * Tests the shared DJ room from both sides: guests who enter, lose the connection or leave, a host
 * who opens a room from the menu, and the stage that reacts to the audience. Most tests enter
 * through the real screens and a local server, whose connection DisturbRoom can break. The seat
 * test speaks to the hub directly with two accounts, and the audience test needs no room, as it
 * feeds the audience manager by hand.
 */
#include "client/api/ApiClient.h"
#include "client/api/hubs/HubClient.h"
#include "client/scenes/djsimulator/room/DJSimulatorAudienceManager.h"
#include "client/scenes/djsimulator/room/DJSimulatorGuestPresenter.h"
#include "client/scenes/djsimulator/room/DJSimulatorGuestViews.h"
#include "client/scenes/djsimulator/room/DJSimulatorHostPresenter.h"
#include "client/scenes/djsimulator/room/DJSimulatorHubReceiver.h"
#include "client/scenes/home/HomePresenter.h"
#include "client/ui/stocks/StockListPresenter.h"
#include "engine/core/Scene.h"
#include "engine/scene/Template.h"
#include "engine/ui/CanvasGroup.h"
#include "framework/input/InputBlockController.h"
#include "localserver/host/Server.h"
#include "shared/services/ILoginService.h"
#include "shared/services/IMatchingService.h"
#include "tests/localserver/TestClient.h"
#include "tests/support/GameFixture.h"

namespace Zav {
namespace {

/// A new account, which is a guest.
class DJRoomTest : public GameFixture {
  protected:
    DJRoomTest() : GameFixture({.account = GameSetup::Account::New}) {}
};

TEST_F(DJRoomTest, ALostConnectionIsToldOnceAndLeadsHome) {
    // Cut and Freeze are two ways to lose the room, and both must lead to the same message and
    // back to home. Each pass opens home again, so the second fault starts from a fresh entry.
    for (const auto fault : {LocalServer::HubFault::Cut, LocalServer::HubFault::Freeze}) {
        SCOPED_TRACE(int(fault));
        Open<HomePresenter>();
        Run(DJSimulatorGuestPresenter::EnterAsync());
        WaitFor<DJSimulatorGuestPresenter>();
        // The fault is set only after the guest screen is there, so it hits the stamp that is sent
        // next and not the entry itself.
        DisturbRoom(fault, 1);
        Do({"tap StampListButton", "tap StampSelectView/CellBase"}); // input is blocked until the room answers
        Answer("Connection has been lost.", "OK");
        WaitFor<HomePresenter>();
    }
}

TEST_F(DJRoomTest, WhoCannotEnterReadsWhyAndStays) {
    Open<StockListPresenter>();
    DisturbRoom(LocalServer::HubFault::Cut, 1);
    // The task is kept and not run to its end at once, because it can only finish after the
    // message has been answered.
    const Task<> entering = DJSimulatorGuestPresenter::EnterAsync();
    Answer("Connection has been lost.", "OK");
    RunUntil([&] { return entering.IsDone(); });
    WaitFor<StockListPresenter>();
    // The second attempt shows that a failed entry leaves nothing behind that would keep the
    // player out of the room.
    Run(DJSimulatorGuestPresenter::EnterAsync());
    WaitFor<DJSimulatorGuestPresenter>();
}

TEST_F(DJRoomTest, TheBackKeyClosesAPanelBeforeItLeaves) {
    Open<HomePresenter>();
    Run(DJSimulatorGuestPresenter::EnterAsync());
    WaitFor<DJSimulatorGuestPresenter>();
    // The first back closes the open panel and frees the stamp button again. Only the second one,
    // below, leaves the room.
    Do({"tap StampListButton", "tap StampSelectView/LightConfigButton", "settle", "back", "absent LightConfigView",
        "enabled StampListButton"});
    EXPECT_TRUE(IsShown<DJSimulatorGuestPresenter>());
    Do({"back"});
    WaitFor<HomePresenter>();
}

using DJMenuTest = GameFixture;

TEST_F(DJMenuTest, TheMenuStaysOpenUntilTheRoomHasAPlace) {
    Open<HomePresenter>();
    // One call is refused, so the first tap fails and the second tap, on the menu that is still
    // open, gets a room.
    FailCall("JoinDJSimulatorAsync", ApiStatusCode::TermsNotValid, 1);
    Do({"tap MenuButton/MenuButton", "tap DjSimulatorMultiButton"});
    Answer("The event has ended.", "OK");
    Do({"tap OptionMenuPopup/DjSimulatorMultiButton"});
    WaitFor<DJSimulatorHostPresenter>();
    Do({"absent OptionMenuPopup"});
}

TEST_F(DJMenuTest, WhoTakesTheSeatOfAnotherHasALightStickOfTheirOwn) {
    using Hub = HubClient<IDJSimulatorHub>;
    // Connects with the ticket's own address and token and joins the room. The hub is returned so
    // that the caller can send through it and end the connection.
    const auto enter = [this](const MatchingResponse& ticket, std::shared_ptr<DJSimulatorHubReceiver> receiver) {
        const auto hub = Run(Hub::ConnectAsync(ApiClient::CreateChannel(ticket.RoomServerUrl, false),
                                               std::move(receiver), ticket.Token));
        Run(hub->JoinRoomAsync(ticket.Token, false));
        return hub;
    };
    std::map<int64_t, int> seats; // by guest
    std::map<int, int> colors;    // by seat, as the DJ sees them
    const auto seen = std::make_shared<DJSimulatorHubReceiver>();
    // A join must be recorded before light stick data of that guest arrives, because the handler
    // for the data looks the seat up with at(), which throws for an unknown id.
    seen->OnJoin().Subscribe([&](const DJSimulatorUser& user) { seats[user.Id] = user.Sequence; });
    seen->OnLeave().Subscribe([&](int64_t userId) { seats.erase(userId); });
    seen->OnReceiveLightStickData().Subscribe(
        [&](const auto& stick) { colors[seats.at(std::get<0>(stick))] = std::get<1>(stick); });
    const auto dj = enter(Run(ApiClient::Create<IMatchingService>().JoinDJSimulatorAsync()), seen);
    // Counted after the DJ has joined, so the waits below hold whether or not the DJ is among the
    // seats.
    const size_t before = seats.size();

    constexpr int FirstSeat = 0, Color = 1;
    // The guest needs an account and a client of its own, because ApiClient is already in use for
    // the DJ.
    const auto player = std::make_shared<TestClient>(Server().Url());
    Run(ILoginService{player}.CreateUserAndLoginAsync({}, ""));
    // The second pass takes the seat that the first one left. At that point the DJ still has Color
    // 1 noted for seat 0, so the wait for 0 ends only if the new guest's own colour is announced.
    // In the first pass it can end at once, as operator[] creates a missing entry with 0.
    for (int time = 0; time < 2; ++time) {
        const auto guest =
            enter(Run(IMatchingService{player}.JoinDJSimulatorAsync()), std::make_shared<DJSimulatorHubReceiver>());
        RunUntil([&] { return seats.size() > before; });
        RunUntil([&] { return colors[FirstSeat] == 0; });
        Run(guest->SendLightStickDataAsync(Color, 0));
        RunUntil([&] { return colors[FirstSeat] == Color; });
        guest->Disconnect();
        // The seat has to be free again before the next pass joins, or the guest might be given
        // another one.
        RunUntil([&] { return seats.size() == before; });
    }
}

/// Calls what the room calls.
struct Guest : DJSimulatorGuestPresenter {
    static void Ask(DJSimulatorGuestPresenter& screen, int stampId) {
        (screen.*&Guest::OnReceiveStampChargeData)(stampId, 10);
    }
    static void Answer(DJSimulatorGuestPresenter& screen) { (screen.*&Guest::OnReceiveStartSpecialAnimation)(1); }
};

TEST_F(DJRoomTest, EveryStampThatIsAskedForCanBeSeen) {
    Open<HomePresenter>();
    Run(DJSimulatorGuestPresenter::EnterAsync());
    auto& screen = WaitFor<DJSimulatorGuestPresenter>();
    // The same stamp is asked for twice, since a view that was faded out by the first answer must
    // be fully visible again for the second request.
    for (int time = 0; time < 2; ++time) {
        Guest::Ask(screen, StampMaster::First()->Id);
        RunFrames(60);
        const auto target = Scenes::Find<DJSimulatorTargetStampView>();
        // An assertion, because the next line reads through the pointer.
        ASSERT_TRUE(target) << time;
        EXPECT_EQ(target->GetComponent<CanvasGroup>()->Alpha(), 1);
        Guest::Answer(screen);
        RunFrames(30);
        EXPECT_FALSE(Scenes::Find<DJSimulatorTargetStampView>());
    }
}

using DJAudienceTest = GameFixture;

TEST_F(DJAudienceTest, TheClubFollowsTheColourOfTheGuests) {
    const auto guests = Run(Template::LoadAsync<DJSimulatorAudienceManager>("scenes/djsimulator/room/parts/Guests"));
    auto& audience = guests->Instantiate<DJSimulatorAudienceManager>(nullptr);
    Run(audience.InitializeAsync());
    const auto club = Scenes::Find<ClubBackgroundModule>();
    // The pose of the first character stands for the whole club here.
    const auto hasFever = [&] { return club->Characters().front()->CurrentPose() == Card::SDPose::Good; };
    // Collects the ids in a set, so two states count as equal whatever the order of the objects or
    // the number of copies of an item.
    const auto items = [&] {
        std::set<int> ids;
        for (const auto& object : club->Objects())
            ids.insert(object->Item->Id);
        return ids;
    };
    // Runs 60 frames after the data is set, so the checks see the club after it has had time to
    // react.
    const auto show = [&](int seat, DJSimulatorAudienceManager::Data data) {
        audience.SetData(seat, data);
        RunFrames(60);
    };
    EXPECT_TRUE(items().empty());
    audience.AddUser(0);
    audience.AddUser(1);

    // Guest 0 alone already fills the club with items, but the characters change their pose only
    // once guest 1 shows the same colour.
    show(0, {.ColorIndex = 2});
    const auto first = items();
    EXPECT_FALSE(first.empty());
    EXPECT_FALSE(hasFever()) << "one of two is not enough";
    show(1, {.ColorIndex = 2});
    EXPECT_TRUE(hasFever());

    // Seat -1 is neither of the two guests added above. Of the three choices of a club that
    // follow, only the last may change the items on display.
    show(-1, {.ClubData = std::pair(1, 1)});
    EXPECT_EQ(items(), first) << "another unit's club is chosen, but not shown";
    show(-1, {.ClubData = std::pair(audience.UnitNum(), 0)});
    EXPECT_EQ(items(), first);
    show(-1, {.ClubData = std::pair(2, 1)});
    EXPECT_NE(items(), first);
}

} // namespace
} // namespace Zav
