#include "client/data/saves/EventRound.h"

#include "client/api/DateTimeHelper.h"
#include "client/data/saves/EventCautionSkipSaveData.h"
#include "client/data/saves/EventPokerSaveData.h"
#include "client/data/saves/RaveSaveData.h"
#include "client/data/saves/SlotAutoSaveData.h"
#include "client/live/modes/LiveModeSelectPopup.h"
#include "tests/shared/Tables.h"
#include "tests/support/ShellTest.h"

using namespace Zav;
using testing::Each;

namespace {

constexpr int EventId = 7;

class EventRoundTest : public ShellTest {
  protected:
    EventRoundTest() { Tables::Begin(); }
    ~EventRoundTest() override { Tables::End(); }

    static void BeginEvent() {
        const DateTime start = DateTimeHelper::Now().AddDays(-1);
        Tables::Fill<EventMaster>(R"([{"Id": 7, "StartDate": )" + std::to_string(start.Ticks()) + R"(, "EndDate": )" +
                                  std::to_string(start.AddDays(7).Ticks()) + "}]");
    }
};

TEST_F(EventRoundTest, ChoicesAreForgottenWhenTheirEventReturns) {
    BeginEvent();
    EventCautionSkipSaveData::Load().SaveSkipEventId();
    RaveFlyerSettingSaveData::Load().SaveValue(EventId, true);
    RaveMusicSelectHintSaveData::Current().SaveValue(EventId, false);
    LiveModeCautionSkipSaveData::Load().SaveSkip(true, EventId);
    EventPokerSaveData poker;
    poker.Reset(EventId);
    poker.SetData(true);
    SlotAutoSaveData().BeginRun(EventId, 1);

    const auto areKept = [] {
        auto hand = EventPokerSaveData::Load();
        hand.Reset(EventId);
        return std::array{EventCautionSkipSaveData::Load().IsSkipCaution(),
                          RaveFlyerSettingSaveData::Load().CheckUse(EventId),
                          !RaveMusicSelectHintSaveData::Current().CheckShow(EventId),
                          LiveModeCautionSkipSaveData::Load().GetCautionSkipSetting(EventId),
                          hand.IsSkipHoldOrChange(),
                          SlotAutoSaveData::Load().IsRunOf(EventId)};
    };
    EXPECT_THAT(areKept(), Each(true));
    DateTimeHelper::SetServerTime(DateTimeHelper::Now().AddDays(49));
    BeginEvent();
    EXPECT_THAT(areKept(), Each(false));
}

} // namespace
