/*
 * Takes a popup from its creation to its removal, and a spinner through changes of its bounds. The
 * popup's events, its callbacks and the state of the input block are written to one log, so a
 * single comparison checks what happened and in which order.
 */
#include "engine/app/Application.h"
#include "framework/popup/PopupElements.h"
#include "framework/ui/Spinner.h"

#include <gtest/gtest.h>

using namespace engine;
using namespace Zarodor::Popup;
using Zarodor::Input::InputBlockController;

namespace {

class QuestionPopup : public PopupContentBase {
  public:
    // The test never assigns this; CreateAsync has filled it by the time it returns.
    Ptr<Zarodor::UI::TextBase> _question;
    FIELDS(_question)
};

} // namespace

COMPONENT(QuestionPopup)

namespace {

class PopupTest : public testing::Test {
  protected:
    // The limit on frames turns a task that never ends into a failed test instead of an endless
    // loop.
    template <class F> void Run(F work, int frames = 200) {
        auto task = Hold(work);
        for (int i = 0; i < frames && !task.IsDone(); ++i)
            application.RunFrame();
        EXPECT_TRUE(task.IsDone());
    }

    Application application{{.headless = true}};
    std::string log;
};

TEST_F(PopupTest, OpensWaitsForAButtonAndCloses) {
    auto shown = PopupObserver::Instance().OnShowPopup().Subscribe([&] { log += "shown "; });
    // The handle tells whether the frame still exists when hiding is announced; the log expects
    // that it does.
    auto hidden = PopupObserver::Instance().OnHidePopup().Subscribe(
        [&](const Ptr<Component>& frame) { log += frame ? "hidden " : "gone "; });
    Ptr<QuestionPopup> popup;
    Run([&](Held) -> Task<> {
        popup = co_await PopupCreator::CreateAsync<QuestionPopup>();
        popup->_question->SetText("Leave?");
        popup->OnHide = [&] { log += InputBlockController::IsBlocking() ? "blocked " : "free "; };
        auto builder = std::make_shared<ButtonElement::Builder>(
            "Yes", [&](PopupContentBase& content) { log += &content == popup.Get() ? "clicked " : "? "; });
        co_await builder->BuildAsync(popup);
        EXPECT_EQ(log, "");
        // The task is kept rather than awaited at once, so that the block on input can be seen
        // while the popup is opening.
        auto show = popup->ShowAsync();
        EXPECT_TRUE(InputBlockController::IsBlocking());
        co_await show;
        EXPECT_FALSE(InputBlockController::IsBlocking());
        builder->Element()->Button().Click();
        popup->HideAsync().Forget(); // a second one does nothing
        // The handle becomes empty when the popup is destroyed. Waiting for that keeps the
        // captured locals alive for its last callbacks.
        co_await Until([&] { return !popup; });
    });
    EXPECT_EQ(log, "shown clicked hidden free ");
    shown.Dispose();
    hidden.Dispose();
}

TEST_F(PopupTest, ASpinnerKeepsItsBoundsAndSteps) {
    using Zarodor::UI::Spinner;
    auto& spinner = Template::GenerateFor(ClassOf<Spinner>())->Instantiate<Spinner>();
    std::string values;
    // Subscribing reports the current value, 0, at once. Then 12 is held to 10, a second 10
    // reports nothing, and the lower maximum pulls the value to 4. SetIntValue is not held to the
    // maximum, so 99 is reported.
    spinner.OnValueChanged().Subscribe([&](float value) { values += std::to_string(int(value)) + " "; });
    spinner.SetMax(10);
    spinner.SetValue(12);
    spinner.SetValue(10);
    spinner.SetMax(4);
    spinner.SetIntValue(99);
    EXPECT_EQ(values, "0 10 4 99 ");
    // Halves go to the nearest even number: 2.5 to 2, 3.5 to 4 and -2.5 to -2. The minimum is
    // lowered first to make room for the negative value.
    for (auto [value, rounded] : {std::pair(2.5f, 2), {3.5f, 4}, {-2.5f, -2}}) {
        spinner.SetMin(-5);
        spinner.SetValue(value);
        EXPECT_EQ(spinner.IntValue(), rounded);
    }
}

} // namespace
