#pragma once
#include "client/Namespace.h"
#include "engine/core/Scene.h"
#include "framework/scene/SceneManager.h"
#include "tests/support/FrameTest.h"
#include "tests/support/LoggedErrors.h"

namespace Zarodor::Popup {
class ButtonElement;
}

namespace Zav {

/// The client after its start and before its first screen, without a server or tables. Screens need `GameFixture`.
class ShellTest : public FrameTest {
  protected:
    using SceneManager = Zarodor::Scene::SceneManager;

    explicit ShellTest(Options options = {.headless = true});

    // ---- screens

    /// Loads a screen and waits until it takes input. Throws what the load throws.
    template <class T> T& Open(SceneManager::Initializer<T> initializer = nullptr, Location at = Location::current()) {
        Run(SceneManager::LoadSceneAsync<T>(std::move(initializer)), DefaultFrames, at);
        return WaitFor<T>(at);
    }
    /// Waits until `T` is the current screen and input is not blocked.
    template <class T> T& WaitFor(Location at = Location::current()) {
        const auto current = [] { return dynamic_cast<T*>(SceneManager::CurrentScene().Get()); };
        RunUntil([&] { return current() && IsIdle(); }, DefaultFrames, at);
        return *current();
    }
    static bool IsIdle();
    /// Whether an active object has this component, or this name.
    template <class T> static bool IsShown() { return bool(Scenes::Find<T>()); }
    static bool Shows(std::string_view objectName);

    /// Plays steps of a journey with a real finger: `Do({"tap StartButton", "expect Deck 2"})`. A failing step throws.
    void Do(std::initializer_list<std::string> steps, Location at = Location::current());

    // ---- popups

    /// Waits until the topmost popup takes input and shows `text`, then presses its bottom button labelled `button`
    /// and waits until input is free again.
    void Answer(const std::string& text, const std::string& button, Location at = Location::current());
    static Task<> UntilPopupIsOpen();
    /// Of the topmost popup; empty without one.
    static std::vector<std::string> PopupTexts();
    /// The bottom buttons of the topmost popup, from left to right.
    static std::vector<Ptr<Zarodor::Popup::ButtonElement>> Buttons();

    std::string DescribeState() const override;
};

} // namespace Zav
