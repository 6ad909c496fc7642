/*
 * Plays a written list of taps, drags and expected texts against two real screens, a popup and a
 * long list. The song screen fills its list and connects its buttons while it initializes; they
 * open the settings screen or the popup, and the shared header leads back. The test starts the
 * song screen directly, runs frames until the script ends and then checks that no error was
 * logged.
 */
#include "engine/app/Application.h"
#include "engine/app/Walkthrough.h"
#include "engine/core/Log.h"
#include "engine/storage/Folders.h"
#include "engine/ui/controls/Slider.h"
#include "engine/ui/controls/Toggle.h"
#include "framework/list/ListManager.h"
#include "framework/popup/PopupElements.h"
#include "framework/scene/SceneManager.h"
#include "framework/ui/Spinner.h"

#include <fstream>
#include <gtest/gtest.h>

using namespace engine;
using namespace Zarodor;
using namespace Zarodor::Scene;

// Two small screens with a header that they share, made from their classes and used as a person uses them.

namespace {

class BackHeaderModule : public ModuleBase {
  public:
    Task<> InitializeAsync() override {
        // A click handler cannot wait for the screen change, so the task is let go.
        _backButton->OnClick().Subscribe([] { SceneManager::BackAsync().Forget(); });
        return Done();
    }
    FIELDS(_backButton)

  private:
    Ptr<Button> _backButton;
};

class SongCell : public List::ListItemViewBase<std::string> {
  public:
    void UpdateData(const std::string& title) override { _songTitle->SetText(title); }
    FIELDS(_songTitle)

  private:
    Ptr<Label> _songTitle;
};
class SongList : public List::VerticalGridListManager<SongCell, std::string> {};

class PlayPopup : public Zarodor::Popup::PopupContentBase {
  public:
    // Public because the screen that opens the popup sets its text.
    Ptr<Label> _question;
    FIELDS(_question)
};

class SettingsPresenter : public ModuleBase {
  public:
    Ptr<BackHeaderModule> header;
    // Both screens declare the same header class, so it can be kept when one replaces the other.
    MODULES(ModuleBase, header)
    FIELDS(_count, _mirror, _volume, many(3, _tabs))

  private:
    Ptr<UI::Spinner> _count;
    Ptr<Toggle> _mirror;
    Ptr<Slider> _volume;
    std::vector<Ptr<Button>> _tabs;
};

class SongsPresenter : public ModuleBase {
  public:
    Ptr<BackHeaderModule> header;
    MODULES(ModuleBase, header)

    Task<> InitializeAsync() override {
        _settingsButton->OnClick().Subscribe([] { SceneManager::LoadSceneAsync<SettingsPresenter>().Forget(); });
        _playButton->OnClick().Subscribe([this] { AskAsync().Forget(); });
        _songs->Initialize();
        // The list gets its titles only after a layout has taken place.
        co_await AfterLayout();
        std::vector<std::string> titles;
        for (int i = 0; i < 10'000; ++i)
            titles.push_back("Song number " + std::to_string(i));
        _songs->SetList(titles);
    }
    FIELDS(_songs, _settingsButton, _playButton)

  private:
    // Text and button are added before ShowAsync, so the popup is complete when it appears.
    Task<> AskAsync() {
        auto popup = co_await Zarodor::Popup::PopupCreator::CreateAsync<PlayPopup>();
        popup->_question->SetText("Play this song?");
        co_await std::make_shared<Zarodor::Popup::ButtonElement::Builder>("Play")->BuildAsync(popup);
        co_await popup->ShowAsync();
    }

    Ptr<SongList> _songs;
    Ptr<Button> _settingsButton, _playButton;
};

} // namespace

COMPONENT(BackHeaderModule)
COMPONENT(PlayPopup)
COMPONENT(SettingsPresenter)
COMPONENT(SongCell)
COMPONENT(SongList)
COMPONENT(SongsPresenter)

namespace {

TEST(ScreensTest, CanBeNavigatedByTaps) {
    Application application({.headless = true});
    // The stack is static and may still hold screens from earlier tests.
    SceneManager::ClearBackSceneStack();
    auto steps = Folders::Home() / "steps";
    // The temporary stream is closed at the end of this statement, so the script is complete on
    // disk before it is played. Its names follow the fields above, as PlayButton does _playButton,
    // and have to change with them. The last step finds the first songs again although the list
    // was dragged, because going back loads the screen anew.
    std::ofstream(steps) << R"(
        expect Song number 1
        drag Songs up 3000
        expect Song number 25
        tap PlayButton
        expect Play this song?
        tap ButtonElement
        tap SettingsButton
        tap Mirror
        tap BackButton
        expect Song number 1
    )";
    SceneManager::StartDirectlyAsync("Songs").Forget();
    // Earlier tests may have logged errors, so only the difference counts.
    const int errors = Log::ErrorCount();
    auto walk = Walkthrough::Play(steps);
    // The limit ends the test if the script gets stuck.
    for (int i = 0; i < 3000 && !walk.IsDone(); ++i)
        application.RunFrame();
    EXPECT_TRUE(walk.IsDone());
    walk.Forget(); // reports its error
    // A failed script step counts here too, since its error has just been reported.
    EXPECT_EQ(Log::ErrorCount(), errors);
}

} // namespace
