/*
 * Checks that the question before voltage is spent can be silenced by its toggle, and that it
 * returns with the next event.
 */
#include "client/ui/popups/VoltageCautionPopup.h"

#include "tests/support/GameFixture.h"

namespace Zav {
namespace {

using VoltageCautionPopupTest = GameFixture;

TEST_F(VoltageCautionPopupTest, TheQuestionCanBeStoppedForThisEvent) {
    auto first = VoltageCautionPopup::ConfirmVoltageConsumeAsync();
    Answer("spends voltage", "Yes");
    EXPECT_TRUE(Run(std::move(first)));

    auto second = VoltageCautionPopup::ConfirmVoltageConsumeAsync();
    Do({"tap SkipCautionToggle"});
    Answer("spends voltage", "No");
    EXPECT_FALSE(Run(std::move(second)));
    // No question is answered here: once the toggle is set, even together with a No, consent is
    // given at once.
    EXPECT_TRUE(Run(VoltageCautionPopup::ConfirmVoltageConsumeAsync()));

    SetTime(EventMaster::Get(2)->StartDate.AddHours(1));
    auto next = VoltageCautionPopup::ConfirmVoltageConsumeAsync();
    Answer("spends voltage", "No");
    EXPECT_FALSE(Run(std::move(next)));
}

} // namespace
} // namespace Zav
