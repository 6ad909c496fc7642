/*
 * Loads small scenes, plays them with touches and compares what is drawn with kept pictures. The
 * presenters and the link target come first, as the scenes in the tour folder are built on them.
 * The fixture turns on drawing without a window and puts that folder before the built-in assets;
 * the tests then load a scene, wait for a known moment and check the picture.
 */
#include "client/app/ScreenTapEffectController.h"
#include "client/app/links/TextLinkNotifier.h"
#include "client/app/popups/Popup.h"
#include "client/app/screens/TransitionFadeModuleBase.h"
#include "client/app/sound/SoundPlayer.h"
#include "client/ui/screens/StandardSceneBase.h"
#include "engine/core/Scene.h"
#include "engine/draw/Screen.h"
#include "engine/input/Touches.h"
#include "engine/scene/AssetStore.h"
#include "engine/storage/Folders.h"
#include "engine/ui/Canvas.h"
#include "tests/engine/PictureCheck.h"
#include "tests/support/ShellTest.h"

// A screen on the game's bases, as a person uses it: headers, music, a link in a text, and the popup that it opens.

namespace Zav {

// The click handler is attached before the base class initializes the screen, so no link can be
// tapped without it.
class PierPresenter : public StandardSceneBase {
  public:
    Task<> InitializeAsync() override {
        _titleHeaderModule->UpdateData("Harbour", "Old pier");
        _news->OnClickLinkAsCustomHref().Subscribe([](const CustomHrefCommand& command) { command.Execute(); });
        return StandardSceneBase::InitializeAsync();
    }
    FIELDS(_news)

  protected:
    // The name has to match the file bgm_pier.acb that the test writes.
    std::optional<BGMAttribute> Music() const override { return BGMAttribute("bgm_pier"); }

  private:
    Ptr<TextLinkNotifier> _news;
};

class ShutterPresenter : public TransitionFadeModuleBase {};

} // namespace Zav

COMPONENT(Zav::PierPresenter)
COMPONENT(Zav::ShutterPresenter)
HREF_TARGET(Popup, "FerryTimes", [](const Zav::HrefValue& value) -> engine::Task<> {
    // The link "popup:FerryTimes,23" arrives here with "23" as Text(1), so the popup says "It
    // leaves at 23:10."
    return Zav::Popup("The last ferry").ShowOkPopupAsync("It leaves at " + value.Text(1) + ":10. Don't be late!");
})

namespace Zav {
namespace {

class TourTest : public ShellTest {
  protected:
    TourTest() : ShellTest({.headless = true, .draw = true}) {
        AssetStore::SetBuiltIn(std::make_shared<AssetStore>(std::make_shared<AssetFolder>("tests/client/app/tour"),
                                                            AssetStore::BuiltIn()));
        // The kept pictures have this size. The resolution is shared by the whole process, so the
        // destructor sets it back for the tests that follow.
        Screen::SetResolution(1280, 720);
    }
    ~TourTest() override { Screen::SetResolution(1920, 1080); }

    void Check(const std::string& name) { ExpectLikeKept(Screen::Target()->Read(), "../client/app/tour/" + name); }
};

TEST_F(TourTest, ALinkOpensAPopupOverTheBlurredScreen) {
    std::vector<float> tone;
    for (int i = 0; i < 2 * SampleRate; ++i)
        tone.insert(tone.end(), 2, float(0.5 * std::sin(2 * Pi * 440 * i / SampleRate)));
    // The sheet has to be on the disk before the scene is loaded, because the screen starts its
    // music by itself.
    const auto file = Folders::PersistentData() / "plain/bgm/bgm_pier.acb";
    std::filesystem::create_directories(file.parent_path());
    WriteCueSheet(file, {{.cue = {.id = 0}, .samples = tone}});

    Run([&](Held) -> Task<> {
        co_await SceneManager::LoadSceneAsync<PierPresenter>();
        co_await Delay(0.5);
        Check("pier.png");
        EXPECT_GT(Mixer::Main().Level(Mixer::Output), 0.1f);
        // The second line of the text begins with the link.
        auto text = Scenes::Find<TextLinkNotifier>()->GetComponent<Label>();
        EXPECT_EQ(text->LinkAt(text->rect().Rect().Min() + Vector2(40, 10)), "popup:FerryTimes,23");
        // The same point as in the check above, turned from the label's own coordinates into those
        // of the screen.
        Touches::Press(1, Canvas::ToScreen(text->transform(), {text->rect().Rect().Min() + Vector2(40, 10), 0}));
        // The touch stays down for two frames, so that the press is seen before the release.
        co_await NextFrame();
        co_await NextFrame();
        Touches::Release(1);
        co_await UntilPopupIsOpen();
        co_await Delay(0.2); // the sparks of the tap
        Check("popup.png");
    });
}

TEST_F(TourTest, AScreenIsCoveredWhileItChanges) {
    Run([&](Held) -> Task<> {
        co_await SceneManager::LoadSceneAsync<ShutterPresenter>();
        auto cover = Scenes::Find<ShutterPresenter>()->TransitAsync(true);
        // Stops partway through the movement, where a wrong speed or direction would show in the
        // picture.
        co_await Delay(0.11);
        Check("shutter.png");
        co_await cover;
        auto uncover = Scenes::Find<ShutterPresenter>()->CloseAsync();
        co_await Delay(0.11);
        Check("shutter_closing.png");
        co_await uncover;
    });
}

TEST_F(TourTest, TapsLeaveSparksExceptInALive) {
    // Counts the canvas groups below the controller, which are there while sparks are shown.
    auto shown = [] {
        return Scenes::Find<ScreenTapEffectController>()->GetComponentsInChildren<CanvasGroup>().size();
    };
    // Three frames for each tap, so the six sparks in the picture are of different ages.
    auto tap = [&](float x) {
        Touches::Press(1, {x, 360});
        RunFrames(2);
        Touches::Release(1);
        RunFrames(1);
    };
    for (int i = 1; i <= 6; ++i)
        tap(180.f * float(i));
    Check("taps.png"); // the first one has moved to the end
    // The switch is static, so it has to be set back or it would affect later tests. The count of
    // 0 also means that the sparks of the first six taps are gone by then.
    ScreenTapEffectController::Disabled = true;
    tap(100);
    ScreenTapEffectController::Disabled = false;
    RunFrames(2);
    EXPECT_EQ(shown(), 0u);
}

} // namespace
} // namespace Zav
