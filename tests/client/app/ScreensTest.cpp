/*
 * Tests the change from one screen to another: fading, the back key, unsaved changes, lost focus,
 * failing loads and popups left open. The header, menu and back button are modules that live on
 * from screen to screen, so a load that fails or overlaps with another must leave them as the
 * visible screen needs them. Three small presenters serve as screens, and they must be registered
 * as components before SceneManager can load them by type.
 */
#include "client/app/popups/Popup.h"
#include "client/app/popups/PopupRoot.h"
#include "client/ui/screens/DisableTransitionSceneBase.h"
#include "engine/core/Scene.h"
#include "engine/device/ApplicationEvents.h"
#include "engine/input/BackKey.h"
#include "framework/input/InputBlockController.h"
#include "tests/support/ShellTest.h"

namespace Zav {

class GardenPresenter : public StandardSceneBase {
  public:
    Task<> InitializeAsync() override {
        _titleHeaderModule->UpdateData("Outside", "Garden");
        return StandardSceneBase::InitializeAsync();
    }
};

// A screen that may hold unsaved changes. The public flag lets a test decide what IsChanged
// reports, and so whether the back key leaves at once or asks first.
class BedPresenter : public DisableTransitionSceneBase {
  public:
    bool isDug = false;

  protected:
    bool IsChanged() const override { return isDug; }
};

/// Fails after it has changed the shared modules.
class CliffPresenter : public StandardSceneBase {
  public:
    Task<> InitializeAsync() override {
        _titleHeaderModule->UpdateData("Outside", "Cliff");
        _menuButtonModule->ShowInformationButton({});
        _backButtonModule->OnClickInScene();
        // The base class finishes first, so the failure comes as late as possible, when all three
        // modules already carry this screen's settings.
        co_await StandardSceneBase::InitializeAsync();
        throw Error("there is no way down");
    }
};

} // namespace Zav

COMPONENT(Zav::GardenPresenter)
COMPONENT(Zav::BedPresenter)
COMPONENT(Zav::CliffPresenter)

namespace Zav {
namespace {

class ScreensTest : public ShellTest {
  protected:
    // Dereferences the result of the search, so the screen must be loaded.
    static BedPresenter& Bed() { return *Scenes::Find<BedPresenter>(); }
};

TEST_F(ScreensTest, FadeWhileTheirModulesStay) {
    Run([&](Held) -> Task<> {
        co_await SceneManager::LoadSceneAsync<GardenPresenter>();
        auto garden = Scenes::Find<GardenPresenter>();
        EXPECT_EQ(CanvasGroup::On(garden->gameObject()).alpha, 1);
        auto header = garden->titleHeaderModule();
        EXPECT_TRUE(header);

        auto load = SceneManager::LoadSceneAsync<BedPresenter>();
        // The load is not awaited yet, so this looks into the middle of the fade, where the old
        // screen is partly transparent.
        co_await Delay(0.1);
        EXPECT_GT(CanvasGroup::On(garden->gameObject()).alpha, 0);
        EXPECT_LT(CanvasGroup::On(garden->gameObject()).alpha, 1);
        co_await load;
        // The old screen has been destroyed and its Ptr is empty, but the new screen uses the very
        // same header, which did not fade with it.
        EXPECT_FALSE(garden);
        EXPECT_EQ(Bed().titleHeaderModule(), header);
        EXPECT_EQ(CanvasGroup::On(header->gameObject()).alpha, 1);
    });
}

TEST_F(ScreensTest, OpenBeforeTheGameRestsInTheBackground) {
    Run(SceneManager::LoadSceneAsync<GardenPresenter>());
    auto load = SceneManager::LoadSceneAsync<BedPresenter>();
    RunFrames(6);
    // Focus is lost six frames into the load. The load must still finish, for which time has to go
    // on; only afterwards does the time scale drop to 0.
    ApplicationEvents::SetFocus(false);
    Run(std::move(load));
    RunFrames(2);
    EXPECT_EQ(Time::Scale(), 0);
    ApplicationEvents::SetFocus(true);
    EXPECT_EQ(Time::Scale(), 1);
}

TEST_F(ScreensTest, AskBeforeChangesAreLost) {
    Run([&](Held) -> Task<> {
        co_await SceneManager::LoadSceneAsync<GardenPresenter>();
        co_await SceneManager::LoadSceneAsync<BedPresenter>();
        co_await NextFrame();
        Bed().isDug = true;
        BackKey::Press(); // asks
        co_await UntilPopupIsOpen();
        // The back key now answers the popup with no, so the screen and its changes stay.
        BackKey::Press(); // no
        co_await While(PopupRoot::AnyPopup);
        EXPECT_TRUE(Scenes::Find<BedPresenter>());

        Bed().isDug = false;
        BackKey::Press();
        co_await Until([] { return !Scenes::Find<BedPresenter>(); });
        // Input stays blocked until the change is over, so the state of the back button is read
        // only after that.
        co_await While(Zarodor::Input::InputBlockController::IsBlocking);
        // The next screen has the usual way back again.
        EXPECT_TRUE(Scenes::Find<GardenPresenter>()->backButtonModule()->Interactable());
    });
}

TEST_F(ScreensTest, IgnoreTheBackKeyBetweenTheTapThatLeadsAwayAndTheChange) {
    Open<GardenPresenter>();
    Open<BedPresenter>();
    auto load = SceneManager::LoadSceneAsync<GardenPresenter>();
    // The change has been requested, so this press must be ignored. The sixty frames below leave
    // time for a wrong second change to show itself.
    BackKey::Press();
    Run(std::move(load));
    RunFrames(60);
    EXPECT_FALSE(IsShown<BedPresenter>());

    for (int presses = 0; presses < 2; ++presses) // only the first one leads away
        BackKey::Press();
    WaitFor<BedPresenter>();
    RunFrames(60);
    EXPECT_TRUE(IsShown<BedPresenter>());

    // Two loads are queued and the back key is pressed in every frame of both. None of the presses
    // may count, so the last screen requested is the one that stays.
    SceneManager::LoadSceneAsync<BedPresenter>().Forget();
    load = SceneManager::LoadSceneAsync<GardenPresenter>(); // waits for the other one
    while (!load.IsDone()) {
        BackKey::Press();
        RunFrames(1);
    }
    RunFrames(60);
    EXPECT_TRUE(IsShown<GardenPresenter>());
}

TEST_F(ScreensTest, KeepTheirHeadersWhenTheNextScreenFailsToLoad) {
    Open<GardenPresenter>();
    EXPECT_THROW(Open<CliffPresenter>(), Error);
    // The failed screen had already changed the title and shown an information button; both must
    // be undone.
    Do({"expect \"Garden\"", "absent InformationButton", "enabled MenuButton/HomeButton"});

    Open<BedPresenter>().isDug = true;
    EXPECT_THROW(Open<CliffPresenter>(), Error);
    // This screen keeps the home button disabled, so restoring a general default would be wrong
    // here. The back key must also ask again, as it did before the failed load.
    Do({"disabled MenuButton/HomeButton"});
    BackKey::Press();
    Answer("without saving", "Cancel");
    EXPECT_TRUE(IsShown<BedPresenter>());
}

TEST_F(ScreensTest, CloseThePopupsThatAreLeftOpen) {
    Open<GardenPresenter>();
    auto gate = Popup().ShowOkPopupAsync("The gate is open.");
    Run([](Held) { return UntilPopupIsOpen(); });
    EXPECT_THROW(Open<CliffPresenter>(), Error);
    RunFrames(30);
    EXPECT_THAT(PopupTexts(), testing::Contains("The gate is open.")) << "the screen has not changed";

    auto load = SceneManager::LoadSceneAsync<BedPresenter>();
    // One frame lets the load begin, so that the next popup belongs to the coming screen.
    RunFrames(1);
    auto rain = Popup().ShowOkPopupAsync("It is raining."); // by the next screen, before it is shown
    Run(std::move(load));
    // The change closes the older popup and completes its task without an answer, while the popup
    // opened during the load remains.
    RunUntil([&] { return gate.IsDone(); });
    RunFrames(30);
    EXPECT_THAT(PopupTexts(), testing::Contains("It is raining."));
    Answer("It is raining.", "OK");
    EXPECT_FALSE(PopupRoot::AnyPopup());
}

} // namespace
} // namespace Zav
