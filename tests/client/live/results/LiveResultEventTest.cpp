/*
 * Drives the event part of a live's result in a running game and checks the texts and buttons on
 * screen. SetUp prepares one shared result, a test changes it, and OpenResult hands it to the
 * presenter, so changes have to come before that call. From there the tests act through Do
 * scripts, which tap, wait and look for names or texts.
 */
#include "client/data/live/LiveStartInfo.h"
#include "client/data/options/AutoLoopLiveStatus.h"
#include "client/live/results/LiveResultData.h"
#include "client/live/results/events/LiveResultEventPointBaseView.h"
#include "client/live/results/events/LiveResultEventPresenter.h"
#include "shared/events/EventPoints.h"
#include "shared/masters/EventCardBonusMasters.h"
#include "shared/masters/EventMaster.h"
#include "shared/masters/EventRaveMasters.h"
#include "shared/masters/EventSpecificBonusMaster.h"
#include "shared/masters/SlotBonusTimeMaster.h"
#include "tests/support/GameFixture.h"

namespace Zav {
namespace {

/// A live has earned 1,599 points in the poker event, 999 of them for its score, and the player has 5,000 now.
class LiveResultEventTest : public GameFixture {
  protected:
    LiveResultEventTest() { ReplaceTable<EventSpecificBonusMaster>(""); }

    // The mock's first event has to hold poker data: at(0) throws on an empty list and std::get on
    // another alternative.
    void SetUp() override {
        GameFixture::SetUp();
        data = LiveResultData::CreateMock();
        data->LiveResult.BoostMultiplier = 1;
        EventResponse& event = data->LiveResult.EventData.at(0);
        event.LastRewardRequiredPoints = {{5, 5'000}};
        event.PointDetails = {{"Score", 999}, {"Combo", 500}, {"Member Match", 100}};
        std::get<EventPokerData>(event.EventData).Ranks = {{{5, 0}, {.Point = 5'000, .Rank = 3}}};
    }
    void OpenResult() { Run(LiveResultPresenterBase::LoadAsync<LiveResultEventPresenter>(data)); }

    std::shared_ptr<LiveResultData> data;
};

// 999 + 500 + 100 = 1,599. The total is the player's present sum, not the sum of the lines.
TEST_F(LiveResultEventTest, TheLinesAddUpToTheNewTotal) {
    OpenResult();
    Do({"expect All Hands on Deck", "expect Line1/\"999\"", "expect Line2/\"500\"", "expect Match/\"100\"",
        "expect Got/\"1,599\"", "expect Total/\"5,000\"", "wait Buttons/Home"});
}

TEST_F(LiveResultEventTest, NoLineAppearsWithoutItsName) {
    OpenResult();
    // Checks before running a frame, so frame 0 is the state right after loading. A line still
    // reading "Label" shows its placeholder.
    for (int frame = 0; frame < 60; ++frame) {
        for (const auto& line : Scenes::FindAll<LiveResultEventPointDetailView>())
            ASSERT_NE(line->transform().Find("Label")->GetComponent<Label>()->Text(), "Label") << frame;
        RunFrames(1);
    }
}

TEST_F(LiveResultEventTest, InASeriesOnlyTheLivesOfTheBonusTimeEarnMore) {
    ReplaceTable<SlotBonusTimeMaster>(R"([{"EventId": 5, "PointRate": 1500}])");
    EventResponse& event = data->LiveResult.EventData.at(0);
    event.EventId = 5;
    event.LastRewardRequiredPoints = {{50, 5'000}};
    // Assigning first switches the variant to slot data; std::get for that type would throw before
    // it.
    event.EventData = EventSlotData();
    std::get<EventSlotData>(event.EventData).Ranks = {{{50, 0}, {.Point = 5'000, .Rank = 3}}};
    auto& loop = AutoLoopLiveStatus::Instance();
    loop.SetLoopEnabled(true);
    loop.SlotBonusTimes = {true, false};
    loop.AutoLoopLiveResult.emplace().EventPointDatas[5] = {{0}, {event.PointDetails}};
    OpenResult();
    // One set of 1,599 points at rate 1500 gives 2,398 (2,398.5 rounded down), and the other stays
    // at 1,599, together 3,997. Raising both would give 4,796.
    Do({"expect Got/\"3,997\"", "expect Total/\"5,000\""});
}

TEST_F(LiveResultEventTest, EachEventHasAScreenAndOnlyTheLastOneLeadsAway) {
    // The copy at the back keeps the poker event, since the front one gets its new id afterwards.
    data->LiveResult.EventData.push_back(data->LiveResult.EventData.front());
    data->LiveResult.EventData.front().EventId = 1;
    OpenResult();
    Do({"expect Bingo at the Wet Dog", "absent Buttons/Home", "tap \"Next\"", "expect All Hands on Deck",
        "wait Buttons/Home"});
}

TEST_F(LiveResultEventTest, AfterTheLastShiftARaveHasNoHours) {
    ReplaceTable<EventRaveShiftMaster>("");
    data->LiveStartInfo->PlayType = SinglePlayType::Recording;
    EventResponse& event = data->LiveResult.EventData.at(0);
    event.EventId = EventMaster::FirstOrDefault([](auto& row) { return row->Type == EventType::Rave; })->Id;
    event.EventData = EventRaveData();
    OpenResult();
    Do({"expect The event has ended.", "expect ShiftOpenTime/\"---\"", "absent TrendMusicView"});
}

TEST_F(LiveResultEventTest, AnEventThatIsUnknownHereLeavesTheWaysOut) {
    data->LiveResult.EventData.push_back({.EventId = 4711});
    OpenResult();
    // Expected only now, because the unknown event is second and its turn comes with Next.
    ExpectError("4711");
    Do({"tap \"Next\"", "tap Popup/\"Close\"", "tap Buttons/Home", "wait Home"});
}

TEST_F(LiveResultEventTest, TheWayBackFromTheStoryLeadsToTheResult) {
    SetTime(
        EventMaster::Get(data->LiveResult.EventData.at(0).EventId)->StartDate.AddDays(1)); // its stories begin with it
    OpenResult();
    Do({"wait Buttons/Home", "tap NextEpisodeView", "expect Episode Selection", "tap BackButton/Button",
        "wait LiveResultEvent", "expect Total/\"5,000\"", "tap Buttons/Home", "wait Home"});
}

} // namespace
} // namespace Zav
