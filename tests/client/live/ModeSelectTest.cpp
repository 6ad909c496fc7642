/*
 * Tests the screen and the medley popup for choosing a live mode by moving the game's clock and
 * answering the popups that follow. The event master supplies the dates, so the tests set times
 * relative to an event instead of fixed ones.
 */
#include "client/api/DateTimeHelper.h"
#include "client/live/modes/LiveModeSelectPopup.h"
#include "client/live/modes/LiveModeSelectPresenter.h"
#include "engine/wire/MessagePack.h"
#include "shared/live/LiveModes.h"
#include "shared/masters/EventMaster.h"
#include "tests/support/GameFixture.h"

namespace Zav {
namespace {

class ModeSelectTest : public GameFixture, public testing::WithParamInterface<int> {};

TEST_P(ModeSelectTest, OpensDuringEveryEvent) {
    SetTime(EventMaster::Get(GetParam())->StartDate.AddDays(2));
    Open<LiveModeSelectPresenter>();
    Do({"wait EventTopButton"});
}

// The screen stays open while the clock moves to the start of the next game day; the badges have
// to appear without opening it again.
TEST_F(ModeSelectTest, OffersTheToursAgainOnANewDay) {
    AnswerCall("GetUnclearedCategoriesAsync", ToMessagePack(UnclearedQuestCategoryResponse()), 1);
    Open<LiveModeSelectPresenter>();
    Do({"settle", "absent QuestCategoryBadgesView"});
    SetTime(StartOfGameDay(GameDayOf(DateTimeHelper::Now()).AddDays(1)));
    Do({"wait QuestCategoryBadgesView"});
}

// An hour before the reception closes, the raid question comes ahead of the medley popup. An hour
// after, the medley popup has to come first.
TEST_F(ModeSelectTest, AMedleyAsksAboutARaidOnlyWhileThatIsOpen) {
    const auto raid = EventMaster::FirstOrDefault([](auto& event) { return event->Type == EventType::Raid; });
    SetTime(raid->ReceptionCloseDate.AddHours(-1));
    LiveModeSelectMedleyPopup::OpenAsync(raid).Forget();
    Answer("Event Live Ongoing", "No");
    Answer("Medley", "Close");
    SetTime(raid->ReceptionCloseDate.AddHours(1));
    LiveModeSelectMedleyPopup::OpenAsync(raid).Forget();
    Answer("Medley", "Close");
}

// The end of the range is left out: these are the events 1 to 7.
INSTANTIATE_TEST_SUITE_P(Events, ModeSelectTest, testing::Range(1, 8));

} // namespace
} // namespace Zav
