/*
 * Drives the game's screens as a player would, by polling the scene between frames. Popups are
 * read from the topmost one, and input blocking tells whether the game is ready for the next
 * action. Do plays scripted steps, while Answer waits for a popup, presses its button and waits
 * for input to be free again.
 */
#include "tests/support/ShellTest.h"

#include "client/app/popups/PopupRoot.h"
#include "client/boot/GlobalInitializer.h"
#include "engine/app/Walkthrough.h"
#include "engine/core/Text.h"
#include "framework/Config.h"
#include "framework/input/InputBlockController.h"
#include "framework/popup/PopupElements.h"

namespace Zav {
namespace {

using Zarodor::Popup::ButtonElement;

// The last popup found counts as the topmost; null when none is open.
Ptr<Zarodor::Popup::Popup> TopmostPopup() {
    const auto popups = Scenes::FindAll<Zarodor::Popup::Popup>();
    return popups.empty() ? nullptr : popups.back();
}

} // namespace

ShellTest::ShellTest(Options options) : FrameTest(std::move(options)) {
    GlobalInitializer::Initialize();
    Zarodor::Config::Instance().Network.Timeout = 300; // seconds of a busy machine, while the test clock stands still
    WatchLoggedErrors();
}

bool ShellTest::IsIdle() { return !Zarodor::Input::InputBlockController::IsBlocking(); }

bool ShellTest::Shows(std::string_view objectName) {
    return std::ranges::any_of(Scenes::FindAll<RectTransform>(),
                               [&](const auto& rect) { return rect->Name() == objectName; });
}

void ShellTest::Do(std::initializer_list<std::string> steps, Location at) {
    std::vector<Walkthrough::Step> parsed;
    for (const std::string& step : steps) {
        // Splits at the first blank: "a b c" gives "a" and "b c". A step without a blank finds
        // npos, which min lowers to the size, so the rest is empty; substr would throw for npos.
        const size_t blank = std::min(step.find(' '), step.size());
        parsed.push_back({step.substr(0, blank), Trim(step.substr(blank)), at.file_name(), int(at.line())});
    }
    Run(std::make_shared<Walkthrough>()->PlayAsync(std::move(parsed)),
        std::numeric_limits<int>::max()); // each step has its own timeout
}

// The text may be any part of a popup's label, but the button's label must match exactly. The
// caller's location is handed on to both waits.
void ShellTest::Answer(const std::string& text, const std::string& button, Location at) {
    Ptr<ButtonElement> found;
    RunUntil(
        [&] {
            // Also guards the search below: without a popup there are no texts, so this returns
            // before Buttons would use a null popup.
            if (!IsIdle() || std::ranges::none_of(PopupTexts(), [&](auto& shown) { return Contains(shown, text); }))
                return false;
            // A button that cannot react yet is passed over, and the next poll looks again. If
            // several match, the last one is taken.
            for (const auto& element : Buttons())
                if (element->GetComponentInChildren<Label>()->Text() == button && element->Button().CanReact())
                    found = element;
            return bool(found);
        },
        DefaultFrames, at);
    found->Button().Click();
    // Lets whatever the click set off release the input, so that the test's next step does not
    // meet a blocked screen.
    RunUntil(IsIdle, DefaultFrames, at);
}

Task<> ShellTest::UntilPopupIsOpen() {
    // Waiting for idle input alone could end before the popup appears, so its presence comes
    // first.
    co_await Until(PopupRoot::AnyPopup);
    co_await Until(IsIdle);
}

std::vector<std::string> ShellTest::PopupTexts() {
    std::vector<std::string> texts;
    if (const auto popup = TopmostPopup())
        for (const Ptr<Label>& label : popup->GetComponentsInChildren<Label>())
            if (!label->Text().empty())
                texts.push_back(label->Text());
    return texts;
}

// A popup must be open, as the topmost one is used unchecked.
std::vector<Ptr<ButtonElement>> ShellTest::Buttons() {
    return TopmostPopup()->BottomButtonContainer().GetComponentsInChildren<ButtonElement>();
}

// Copes with a missing screen or popup, so it can be called at any point of a test.
std::string ShellTest::DescribeState() const {
    const auto screen = SceneManager::CurrentScene();
    std::string state = "Screen: " + (screen ? screen->gameObject().Name() : "none") + '.';
    if (!IsIdle())
        state += " Input is blocked.";
    if (TopmostPopup())
        state += " Popup: " + testing::PrintToString(PopupTexts());
    return state;
}

} // namespace Zav
