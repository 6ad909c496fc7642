/*
 * Tests popups from opening to closing: which answer each way of closing gives, when input is
 * blocked, and what the backdrop shows. Most tests start a question without awaiting it, wait
 * until the popup is open, act as the player, and only then await the answer. The drawn tests
 * render real frames and compare one popup's picture with a second one made under plain
 * conditions.
 */
#include "client/app/popups/FadeBelowPopups.h"
#include "client/app/popups/Popup.h"
#include "client/app/popups/PopupRoot.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/popups/SimplePopup.h"
#include "engine/core/Scene.h"
#include "engine/draw/RenderTexture.h"
#include "engine/draw/Screen.h"
#include "engine/input/BackKey.h"
#include "engine/scene/AssetStore.h"
#include "engine/scene/Template.h"
#include "engine/ui/RawImage.h"
#include "framework/input/InputBlockController.h"
#include "framework/popup/PopupElements.h"
#include "tests/support/ShellTest.h"

namespace Zav {
namespace {

using Zarodor::Input::InputBlockController;

class PopupsTest : public ShellTest {
  protected:
    // Needs an open popup, because back() on an empty list is undefined. It clicks the area around
    // the last popup found.
    static void TapOutside() {
        Scenes::FindAll<Zarodor::Popup::Popup>()
            .back()
            ->transform()
            .Find("OutSideButton")
            ->GetComponent<Button>()
            ->Click();
    }
};

TEST_F(PopupsTest, QuestionsAreAnsweredByButtonsAndTheBackKey) {
    struct Case {
        const char* how;
        std::function<void()> answer;
        bool isOk;
    };
    // Only the right button means yes. Destroying the popup must also complete the question, or
    // its caller would wait for ever.
    for (auto& [how, answer, isOk] : std::initializer_list<Case>{
             {"the right button", [] { Buttons().at(1)->Button().Click(); }, true},
             {"the left button", [] { Buttons().at(0)->Button().Click(); }, false},
             {"the back key", [] { BackKey::Press(); }, false},
             {"destroying it", [] { PopupRoot::DestroyAllPopups(); }, false},
         }) {
        SCOPED_TRACE(how);
        Run([&](Held) -> Task<> {
            auto question = Popup().ShowOkCancelPopupAsync("Leave?");
            co_await UntilPopupIsOpen();
            TapOutside(); // says nothing when there are two answers
            EXPECT_FALSE(question.IsDone());
            answer();
            EXPECT_EQ(co_await question, isOk);
            EXPECT_FALSE(PopupRoot::AnyPopup());
        });
    }
}

TEST_F(PopupsTest, OnlyAPlayerWhoChoosesToGivesUp) {
    struct Case {
        const char* how;
        std::optional<size_t> button; ///< without one, the back key
        bool isDestroyed, retries;
    };
    // The answer tells whether to try again, and only a click on button 0 makes it false. The back
    // key or a popup that vanishes counts as trying again, so nobody is sent to the title by
    // accident.
    for (auto& [how, button, isDestroyed, retries] : {
             Case{"gives up", 0, false, false},
             Case{"tries again", 1, false, true},
             Case{"presses the back key", {}, false, true},
             Case{"the question goes with its screen", {}, true, true},
             Case{"gives up, and the popup is destroyed while it closes", 0, true, false},
         }) {
        SCOPED_TRACE(how);
        Run([&](Held) -> Task<> {
            auto question = Popup().AskToGoOnAsync("No connection.", DefinedGameTextType::ReturnToTitle);
            co_await UntilPopupIsOpen();
            if (button)
                Buttons().at(*button)->Button().Click();
            else if (!isDestroyed)
                BackKey::Press();
            // In the last case no frame passes between the click and the destruction. The choice
            // must therefore be kept at the click, not when the popup has finished closing.
            if (isDestroyed)
                PopupRoot::DestroyAllPopups();
            EXPECT_EQ(co_await question, retries);
        });
    }
}

TEST_F(PopupsTest, NothingIsTappedUntilAPopupHasItsPictures) {
    struct Case {
        const char* how;
        bool isAsking, fails;
    };
    for (const auto& [how, isAsking, fails] : {
             Case{"it opens", false, false},
             Case{"it fails", false, true},
             Case{"the pictures wait until the player has answered an open question", true, false},
         }) {
        SCOPED_TRACE(how);
        auto question = isAsking ? InputBlockController::ReleaseForQuestion() : InputBlockController::Handle();
        Completion<> pictures;
        // The coroutine goes on after this function has returned, so it keeps a Ptr to the popup
        // instead of the reference.
        auto shown = WithPopupAsync<SimplePopup>([pictures, fails](SimplePopup& created) {
            return Hold([=, popup = Ptr<SimplePopup>(created)](Held) -> Task<> {
                co_await pictures;
                if (fails)
                    throw Error("they are damaged");
                co_await popup->ShowAsync();
            });
        });
        RunFrames(10);
        // The popup is still waiting for its pictures. Input is blocked meanwhile, unless a
        // question is open that the player must be able to answer.
        EXPECT_EQ(InputBlockController::IsBlocking(), !isAsking);
        question.Dispose();
        // From here the popup opens or fails. Either way the block must end, and a failure must
        // still reach the caller.
        pictures.Set();
        if (fails)
            EXPECT_THROW(Run(std::move(shown)), Error);
        else
            Run(std::move(shown));
        RunFrames(2);
        EXPECT_FALSE(InputBlockController::IsBlocking());
    }
}

TEST_F(PopupsTest, ATapOutsidePressesTheOnlyButton) {
    Run([&](Held) -> Task<> {
        auto message = Popup().ShowOkPopupAsync("Saved.");
        co_await UntilPopupIsOpen();
        TapOutside();
        co_await message;
    });
}

TEST_F(PopupsTest, OnlyAPopupWithButtonsKeepsSpaceForThem) {
    const auto popup = Run(PopupCreator::CreateAsync<SimplePopup>());
    Run(popup->ShowAsync());
    // The row for buttons is inactive until there is a button, also when the popup is already
    // showing as the first one is added.
    const GameObject& row = Scenes::Find<Zarodor::Popup::Popup>()->BottomButtonContainer().gameObject();
    EXPECT_FALSE(row.IsActive());
    Run(popup->AddOKButtonAsync());
    EXPECT_TRUE(row.IsActive());
}

TEST_F(PopupsTest, TheBackKeyClosesTheNewestPopup) {
    Run([&](Held) -> Task<> {
        auto first = Popup("First").ShowOkPopupAsync("");
        co_await UntilPopupIsOpen();
        auto second = Popup("Second").ShowOkPopupAsync("");
        // The first popup is already open, so waiting for an open popup could end at once; the
        // frame gives the second one time to start.
        co_await NextFrame();
        co_await UntilPopupIsOpen();
        BackKey::Press(); // closes the newer one
        co_await second;
        EXPECT_FALSE(first.IsDone());
        EXPECT_TRUE(PopupRoot::AnyPopup());
        BackKey::Press();
        co_await first;
    });
}

class DrawnPopupsTest : public ShellTest {
  protected:
    DrawnPopupsTest() : ShellTest({.headless = true, .draw = true, .width = 320, .height = 180}) {}

    // Two frames let the latest changes reach the screen before it is read. Equal pixels give
    // equal PNG bytes, so pictures can be compared as strings.
    std::string Draw() {
        RunFrames(2);
        return Screen::Target()->Read().EncodePng();
    }

    // The returned Ptr does not own the popup: it turns empty when the popup is destroyed.
    Ptr<SimplePopup> Show(float width) {
        const auto popup = Run(PopupCreator::CreateAsync<SimplePopup>());
        popup->SetContentWidth(width);
        Run(popup->ShowAsync());
        return popup;
    }
};

TEST_F(DrawnPopupsTest, ABackdropDoesNotKeepAPopupThatWasClosing) {
    constexpr float Wide = 1600, Narrow = 400;
    const auto wide = Show(Wide);
    // The wide popup is left in the middle of closing when the narrow one opens. Its greater width
    // would show beside the narrow one if the backdrop had caught it.
    wide->HideAsync().Forget();
    const auto narrow = Show(Narrow);
    EXPECT_FALSE(wide);
    const std::string afterAnother = Draw();
    Run(narrow->HideAsync());
    Show(Narrow);
    // Compared with == inside EXPECT_TRUE, since EXPECT_EQ would print both PNG files on failure.
    EXPECT_TRUE(afterAnother == Draw());
}

TEST_F(DrawnPopupsTest, ABackdropDoesNotKeepAPictureThatWasFadingOut) {
    constexpr float Width = 400;
    const Ptr<RawImage> story =
        AssetStore::BuiltIn()->Load<Template>("scenes/story/parts/ADVKeeper")->Instantiate<RawImage>();
    story->SetColor(Color::White);
    // The white picture is tied to the fade of the popups and destroyed once one is open. The
    // first drawing must equal the second, which is made when the picture no longer exists.
    FollowFadeBelowPopups(story);
    const auto popup = Show(Width);
    story->gameObject().Destroy();
    const std::string afterStory = Draw();
    Run(popup->HideAsync());
    Show(Width);
    EXPECT_TRUE(afterStory == Draw());
}

} // namespace
} // namespace Zav
