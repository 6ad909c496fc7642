/*
 * Checks the top screen of an event: rewards, exchange, stories, the phases from opening to end,
 * and the way back to it. The constructor publishes event 7001 with its point reward and pictures,
 * and single tests override further rows before they call LoadAsync. Changes that the screen
 * should find on loading are made on the server first, as with AddPoints. Tests of an open screen
 * instead change the clock or the tables after loading.
 */
#include "client/data/saves/EventTipsSaveData.h"
#include "client/live/results/events/EventNextEpisodeView.h"
#include "client/scenes/events/EventTopPresenter.h"
#include "client/scenes/home/HomePresenter.h"
#include "localserver/features/events/EventFeature.h"
#include "localserver/host/Server.h"
#include "shared/masters/ChapterEpisodeMasters.h"
#include "shared/masters/ConditionMaster.h"
#include "shared/masters/EpisodeMaster.h"
#include "shared/masters/EventOverwriteMaster.h"
#include "shared/masters/EventRewardMasters.h"
#include "tests/support/GameFixture.h"

namespace Zav {
namespace {

/// The event 7001 is open, pays for 3,000 points, of which a veteran has 2,400, and has no kind of its own.
class EventTopTest : public GameFixture {
  protected:
    static constexpr int Event = 7001;

    EventTopTest() {
        // The event starts yesterday at midnight, so it is open now and its first limit, five days
        // after the start, lies ahead.
        PublishEvent(Server().GetClock().Now().Date().AddDays(-1));
        OverrideRows<EventAggregationBaseMaster>(
            R"({"Id": 7001, "EventId": 7001, "AggregationType": "MainAddPoint", "PointTypeName": "Points"})");
        OverrideRows<EventPointRewardMaster>(
            R"({"Id": 7001, "AggregationId": 7001, "RequiredPoint": 3000, "Category": "Stock", "RewardId": 9901, "Amount": 7})");
        for (const char* picture : {"background.jpg", "event_logo.png"})
            AddPicture(Format("ondemand/event/event_7001/{0}", picture));
    }

    void SetUp() override {
        GameFixture::SetUp();
        // Marks the tips of this event as already seen, so that they do not come up in front of
        // what the tests look for.
        EventTipsSaveData::Load().SetDisplayed(Event);
    }

    // Sets the dates of the event by days from its start: entries close after 5, results are
    // announced after 6, and it ends after 7. The table holds them as ticks.
    static void PublishEvent(DateTime start) {
        const auto after = [=](int days) { return start.AddDays(days).Ticks(); };
        OverrideRows<EventMaster>(Format(R"({{"Id": 7001, "Name": "Trial", "Type": "Medley", "StartDate": {0},
            "ReceptionCloseDate": {1}, "ResultAnnouncementDate": {2}, "EndDate": {3}}})",
                                         after(0), after(5), after(6), after(7)));
    }
    void AddPoints(int points) {
        // Changes only the server's player, so a test has to call this before the load whose
        // result it checks.
        EditPlayer([=](LocalServer::Player& player) { LocalServer::AddEventPoints(player, Event, points); });
    }
    static Task<> LoadAsync() { return EventTopPresenter::LoadAsync(EventMaster::Get(Event)); }
};

TEST_F(EventTopTest, AReachedRewardIsAnnouncedOnce) {
    // The veteran's 2,400 points and these 1,000 make 3,400, which passes the reward at 3,000. The
    // second load finds the same points but must not announce the reward again, and the pause
    // gives a late popup time to appear.
    AddPoints(1'000);
    Run(LoadAsync());
    Answer("Point Rewards", "Close");
    Do({"expect RewardsButton/\"3,400\""});
    Run(LoadAsync());
    Do({"pause 1", "absent \"Point Rewards\""});
}

TEST_F(EventTopTest, TheFreeRewardCountsForTheExchangeAtOnce) {
    constexpr int Token = 2110101; // the sample exchange 1101 takes nothing else
    OverrideRows<EventMaster>(R"({"Id": 7001, "ShowExchangeButton": true, "ExchangeShopId": 1101})");
    OverrideRows<EventFreeRewardMaster>(
        R"({"Id": 7001, "EventId": 7001, "Category": "Stock", "RewardId": 2110101, "Amount": 10})");
    // The button shows 1,234 first and 1,234 + 10 = 1,244 after the free reward, without the
    // screen being loaded again.
    SetStock(Token, 1'234);
    Run(LoadAsync());
    Do({"expect ExchangeShopButton/\"1,234\"", "tap GetFreeRewardButton"});
    Answer("Claimed rewards!", "Close");
    Do({"expect ExchangeShopButton/\"1,244\""});
}

TEST_F(EventTopTest, AStoryThatIsCompleteShowsItsLastPicture) {
    OverrideRows<EventEpisodeMaster>(R"({"Id": 7001, "EventId": 7001, "ChapterNumber": 1})");
    OverrideRows<EpisodeMaster>(R"({"Category": "Event", "Id": 7001, "Title": "The End", "StartDate": 0,
                                    "EndDate": 3155378975999999999})");
    // The path is asked from the master row, so the row has to be in place before the picture is
    // added.
    AddPicture(EpisodeMaster::Get({EpisodeCategory::Event, 7001})->GetPreviewImagePath());
    Run(LoadAsync());
    Do({"expect The End", "expect 1/1 COMPLETE!"});
    // Every image in the view must have its texture, which would be missing if the finished story
    // had lost its preview.
    for (const auto& image : Scenes::Find<EventNextEpisodeView>()->GetComponentsInChildren<RawImage>())
        EXPECT_TRUE(image->Texture());
}

TEST_F(EventTopTest, ItsStoriesNeedTheirPointsAlsoWhenTheTablesWereRenewedMeanwhile) {
    OverrideRows<EventMaster>(R"({"Id": 7001, "EpisodeType": "QvFes3Nova"})");
    OverrideRows<EventGroupMaster>(R"({"Id": 7001, "EventId": 7001, "GroupId": 1, "Argument": "Trial"})");
    // The story asks for 9,000 points in event 7001, more than the 2,400 the player has, so it
    // stays locked and the number is shown.
    OverrideRows<ConditionMaster>(R"({"Id": 7001, "Category": "EventPoint", "Value": [7001, 9000]})");
    OverrideRows<EventEpisodeMaster>(R"({"Id": 7001, "EventId": 7001, "ChapterNumber": 1})");
    OverrideRows<EpisodeMaster>(Format(R"({{"Category": "Event", "Id": 7001, "StartDate": {0}, "ConditionIds": [7001],
                                           "EndDate": 3155378975999999999}})",
                                       EventMaster::Get(Event)->StartDate.Ticks()));
    AddPicture(EpisodeMaster::GetChapterBackgroundImagePath(0));
    AddPicture(EpisodeMaster::Get({EpisodeCategory::Event, 7001})->GetPreviewImagePath());
    Run(LoadAsync());
    // Renews the event table while the screen is open. The steps that follow must still find the
    // story's group and its condition.
    OverrideRows<EventMaster>(R"({"Id": 7001, "Name": "Renewed"})");
    Do({"tap SideEpisode/Button", "scroll SideEpisode/Window down to SideEpisode/\"Trial\"",
        "tap SideEpisode/\"Trial\"", "wait ChapterSelect", "expect 9000"});
}

TEST_F(EventTopTest, TheOpenScreenFollowsTheEventUntilItLeadsHome) {
    Run(LoadAsync());
    const DateTime start = EventMaster::Get(Event)->StartDate;
    Do({"enabled RankingButton", "absent EventFinishedMessage", "expect to go"});
    // One hour past the fifth day entries are closed but results are not out, so the ranking is
    // disabled. One hour past the sixth it can be opened again.
    SetTime(start.AddDays(5).AddHours(1));
    Do({"expect Please wait for the result announcement.", "disabled RankingButton", "absent \"to go\""});
    SetTime(start.AddDays(6).AddHours(1));
    Do({"expect Please wait for the next event.", "enabled RankingButton"});
    // Announced before the clock moves past the end, because the open screen asks the server by
    // itself and is refused.
    ExpectError("TermsNotValid");
    SetTime(start.AddDays(7).AddHours(1));
    Answer("The event has ended.", "OK");
    WaitFor<HomePresenter>();
}

TEST_F(EventTopTest, GoingBackShowsTheEventThatIsAskedFor) {
    OverrideRows<EventMaster>(Format(R"({{"Id": 7002, "Name": "Next", "Type": "Medley", {0}}})", Always));
    for (const char* picture : {"background.jpg", "event_logo.png"})
        AddPicture(Format("ondemand/event/event_7002/{0}", picture));
    Run(LoadAsync());
    Run(SceneManager::LoadSceneAsync<HomePresenter>());
    // The screen left behind shows event 7001, so going back with 7002 must load anew and not
    // bring up the old contents.
    Run(EventTopPresenter::BackToAsync(EventMaster::Get(7002)));
    // One call comes from the first load and one from going back. The zero points below belong to
    // event 7002, and 7001 has its 2,400 again afterwards.
    EXPECT_EQ(CountCalls("IEventService/GetInfoAsync"), 2);
    Do({"expect There is no event story", "expect RewardsButton/\"0\""});
    Run(SceneManager::LoadSceneAsync<HomePresenter>());
    Run(EventTopPresenter::BackToAsync(EventMaster::Get(Event)));
    Do({"expect RewardsButton/\"2,400\""});
}

} // namespace
} // namespace Zav
