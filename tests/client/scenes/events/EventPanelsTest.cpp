/*
 * Tests how panels and result modules for events are described by a kind object and loaded through
 * it. Two small trial types stand in for real ones: TrialPanel alters the data it is given, and
 * TrialResult reports content only when there are points. The tests build a kind from each with
 * Of, load it with prepared event data, and look at the data and at what was created.
 */
#include "client/scenes/events/EventPanels.h"

#include "client/live/results/events/LiveResultEventModuleBase.h"
#include "tests/support/ShellTest.h"

namespace Zav {

// The using declaration is needed because an overload declared here would otherwise hide those of
// the base class.
class TrialPanel : public EventModuleBase {
  public:
    using EventModuleBase::InitializeAsync;
    Task<> InitializeAsync(std::shared_ptr<EventPokerData> data, EventPanelContext) {
        data->TotalPoint = 7;
        return Done();
    }
    static bool IsOpen(const EventMaster&, DateTime) { return true; }
};

class TrialResult : public LiveResultEventModuleBase {
  public:
    using LiveResultEventModuleBase::InitializeAsync;
    Task<> InitializeAsync(std::shared_ptr<EventPokerData>, LiveResultEventContext) { return Done(); }
    Task<> AnimateResultAsync(CancellationToken) override { return Done(); }
    static bool HasResult(const EventPokerData& data) { return data.TotalPoint > 0; }
};

namespace {

using EventPanelsTest = ShellTest;

TEST_F(EventPanelsTest, APanelChangesTheEventsOwnDataAndIsHiddenUntilItIsShown) {
    const auto kind = EventPanel::Of<EventPokerData, TrialPanel>();
    // TrialPanel declares IsOpen but neither of the other two functions, so those stay empty in
    // the kind.
    EXPECT_TRUE(kind.IsOpen && !kind.ShowNoticesAsync && !kind.TryOpenInstead);
    const auto info = std::make_shared<EventInfo>(EventInfo{.EventData = EventPokerData()});
    const auto panel = Run(kind.LoadAsync({.Info = info}));
    // Finding the 7 here shows that the panel worked on the data inside info and not on a copy.
    EXPECT_EQ(std::get<EventPokerData>(info->EventData).TotalPoint, 7);
    EXPECT_FALSE(panel->gameObject().IsActive());
    Run(panel->ShowAsync());
    EXPECT_TRUE(panel->gameObject().IsActive());
}

TEST_F(EventPanelsTest, AResultWithoutContentHasNoModule) {
    const auto kind = EventResultKind::Of<EventPokerData, TrialResult>();
    const auto result = std::make_shared<LiveResultData>();
    result->LiveResult.EventData = {{.EventData = EventPokerData()}};
    // HasResult is false without points, so nothing is loaded. A single point set on the same data
    // is enough to get a module.
    EXPECT_FALSE(Run(kind.LoadAsync({.Result = result}, 0)));
    std::get<EventPokerData>(result->LiveResult.EventData[0].EventData).TotalPoint = 1;
    EXPECT_TRUE(Run(kind.LoadAsync({.Result = result}, 0)));
}

} // namespace
} // namespace Zav

COMPONENT(Zav::TrialPanel)
COMPONENT(Zav::TrialResult)
