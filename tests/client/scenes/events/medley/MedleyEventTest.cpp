/*
 * Checks the medley event's set lists: what unlocks them, what they cost, and where the player
 * ends up as the event closes. The fixture brings the points and tickets to fixed amounts just at
 * the limits, so that a single point or ticket decides the outcome.
 */
#include "client/data/saves/EventTipsSaveData.h"
#include "client/scenes/events/EventTopPresenter.h"
#include "client/scenes/events/medley/EventMedleySelectPresenter.h"
#include "client/scenes/home/HomePresenter.h"
#include "localserver/features/events/EventFeature.h"
#include "tests/support/GameFixture.h"

namespace Zav {
namespace {

/// The third day of the medley event, with 4,999 of the 5,000 points that unlock the third set list.
class MedleyEventTest : public GameFixture {
  protected:
    static constexpr int Event = 3, Points = 10, Ticket = 3101;

    void SetUp() override {
        GameFixture::SetUp();
        EventTipsSaveData::Load().SetDisplayed(Event);
        SetTime(EventMaster::Get(Event)->StartDate.AddDays(2));
        // Adds the difference to what the player already has, so the total is 4,999 in any case:
        // with 1,200 points it adds 3,799.
        AddPoints(4'999 - Count());
        SetStock(Ticket, 10);
    }
    int Count() {
        int points = 0;
        EditPlayer([&](LocalServer::Player& player) { points = LocalServer::GetEventPoints(player, Points); });
        return points;
    }
    void AddPoints(int points) {
        EditPlayer([=](LocalServer::Player& player) { LocalServer::AddEventPoints(player, Points, points); });
    }
    void OpenSetLists() {
        Open<EventMedleySelectPresenter>(
            [](EventMedleySelectPresenter& screen) { return screen.InitializeAsync(EventMaster::Get(Event)); });
    }
};

TEST_F(MedleyEventTest, PointsUnlockSetListsAndTicketsPayForThem) {
    OpenSetLists();
    Do({"enabled \"Home by the Last Boat\"", "expect Unlocked at 5000 Event Points"});
    // 4,999 + 1 is exactly 5,000, so reaching the limit is enough and it need not be passed. The
    // screen is opened again to show the new total.
    AddPoints(1);
    OpenSetLists();
    Do({"absent \"Unlocked at\""});
    SetStock(Ticket, 9);
    OpenSetLists();
    Do({"expect You need 10"});
}

TEST_F(MedleyEventTest, NoSetListBeginsAfterTheClose) {
    // After the reception has closed the set lists can still be opened, but none can be begun, and
    // the player stays on the screen. Past EndDate, as in the last test, the screen leads home.
    SetTime(EventMaster::Get(Event)->ReceptionCloseDate.AddHours(1));
    OpenSetLists();
    Do({"tap \"Home by the Last Boat\""});
    Answer("The event has ended.", "OK");
    EXPECT_TRUE(IsShown<EventMedleySelectPresenter>());
}

TEST_F(MedleyEventTest, TheEventTopStaysWhenTheEventCloses) {
    Run(EventTopPresenter::LoadAsync(EventMaster::Get(Event)));
    WaitFor<EventTopPresenter>();
    // The clock is left alone, so the client still takes the event for open and learns of the
    // close from the refused call.
    FailCall("GetSetlistRankingsAsync", ApiStatusCode::TermsNotValid);
    Answer("Point Rewards", "Close");
    Do({"tap SoloMedleyButton"});
    Answer("The event has ended.", "OK");
    EXPECT_TRUE(IsShown<EventTopPresenter>());
}

TEST_F(MedleyEventTest, OpenSetListsLeadHomeWhenTheEventIsOver) {
    OpenSetLists();
    ExpectError("TermsNotValid");
    // No tap follows: the open screen has to notice the end by itself.
    SetTime(EventMaster::Get(Event)->EndDate.AddHours(1));
    Answer("The event has ended.", "OK");
    WaitFor<HomePresenter>();
}

} // namespace
} // namespace Zav
