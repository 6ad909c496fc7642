#include "client/live/modes/LiveModeSelectPresenter.h"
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

INSTANTIATE_TEST_SUITE_P(Events, ModeSelectTest, testing::Range(1, 8));

} // namespace
} // namespace Zav
