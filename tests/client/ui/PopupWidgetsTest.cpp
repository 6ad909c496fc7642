/*
 * Opens popups, input fields and loading indicators on a test canvas and checks how they react to
 * the back key, to touches and to being closed in unusual ways. Asynchronous steps run in a
 * coroutine passed to Run, which returns once it has finished; further frames are then run by hand
 * to let animations and destruction complete. A Ptr kept outside the coroutine turns false when
 * its object is destroyed, which is how the tests see that a popup is gone.
 */
#include "client/app/AndroidBackKey.h"
#include "client/app/popups/PopupButtonElements.h"
#include "client/app/popups/SimplePopup.h"
#include "client/ui/controls/InSceneLoading.h"
#include "client/ui/controls/InputFieldAttention.h"
#include "client/ui/controls/ZavInputField.h"
#include "client/ui/menu/VariousNotationsPopup.h"
#include "client/ui/popups/FullScreenPopupContentBase.h"
#include "engine/input/BackKey.h"
#include "engine/ui/layout/LayoutElement.h"
#include "engine/ui/scroll/ScrollView.h"
#include "framework/popup/PopupSizeAdjuster.h"
#include "tests/client/ui/WidgetTest.h"

namespace Zav {
namespace {

class PopupWidgetsTest : public WidgetTest {
  protected:
    /// A screen's own back button, registered after whatever is open now.
    void AddScreenButton() {
        auto& button = GameObject::CreateRect("Back", &canvas.transform()).AddComponent<Button>();
        button.OnClick().Subscribe([this] { ++screenPresses; });
        // The order of registration matters: the last test with this button registers one after
        // the popup's own.
        AndroidBackKey::RegisterClickCallback(button);
    }
    void PressBack() {
        BackKey::Press();
        // Gives a popup that was closed by the key the time to disappear.
        RunFrames(30);
    }

    int screenPresses = 0;
};

TEST_F(PopupWidgetsTest, TheBackKeyCancelsInsteadOfSpending) {
    // A plain button, one marked as committing, and a buy button, which needs no mark to count as
    // spending.
    enum Kind { Plain, Marked, Buy };
    for (Kind kind : {Plain, Marked, Buy}) {
        bool wasPressed = false;
        Run([&](Held) -> Task<> {
            const auto popup = co_await PopupCreator::CreateAsync<SimplePopup>();
            Ptr<ButtonElement> first;
            if (kind == Buy)
                first = co_await popup->AddBuyButtonAsync();
            else
                first = co_await popup->AddBottomButtonAsync(true);
            if (kind == Marked)
                popup->MarkAsCommitting(*first);
            // All three kinds close the popup when pressed, so its closing alone would not tell
            // whether the key pressed the button. The subscription below does.
            popup->MakeCloseButton(*first, "Go", true);
            first->Button().OnClick().Subscribe([&] { wasPressed = true; });
            co_await popup->ShowAsync();
        });
        PressBack();
        // The key presses only the plain button; with the other two the popup closes without a
        // press.
        EXPECT_EQ(wasPressed, kind == Plain) << kind;
        EXPECT_FALSE(PopupRoot::AnyPopup());
    }
}

TEST_F(PopupWidgetsTest, TheBackKeyPressesWhatCommitsToNothing) {
    std::string pressed;
    Run([&](Held) -> Task<> {
        const auto popup = co_await PopupCreator::CreateAsync<SimplePopup>();
        // The committing button comes first and is to be skipped. Two harmless ones follow, and
        // the key takes the first of them.
        for (const auto& [text, commits] : {std::pair{"End it", true}, {"Save and close", false}, {"Help", false}}) {
            const auto button = co_await popup->AddCloseButtonAsync(text);
            // The text is captured by value, as the binding ends with each turn of the loop while
            // the listener lives on.
            button->Button().OnClick().Subscribe([&pressed, text] { pressed += text; });
            if (commits)
                popup->MarkAsCommitting(*button);
        }
        co_await popup->ShowAsync();
    });
    PressBack();
    EXPECT_EQ(pressed, "Save and close");
}

TEST_F(PopupWidgetsTest, APopupWithoutTitleAndButtonsLeavesNoRoomForThem) {
    Ptr<SimplePopup> popup;
    Run([&](Held) -> Task<> { popup = co_await PopupCreator::CreateAsync<SimplePopup>(); });
    constexpr float ContentHeight = 700; // fits, but not with a title and buttons
    GameObject::CreateRect("Content", &popup->transform())
        .AddComponent<LayoutElement>()
        .SetPreferredSize({-1, ContentHeight});
    const RectTransform& sheet =
        popup->gameObject().GetComponentInParent<Zarodor::Popup::PopupSizeAdjuster>()->gameObject().rect();
    // Measures the sheet before ShowAsync, so a size that was worked out at this point must not
    // persist once the popup opens.
    Layout::Rebuild(sheet); // as a list does to measure its window
    popup->ShowAsync().Forget();
    RunFrames(30);
    // The sheet may add less than 100 units to its content of 700; room kept for a title and
    // buttons would exceed that.
    EXPECT_LT(sheet.Size().y, ContentHeight + 100);
    popup->HideAsync().Forget();
    RunFrames(30);
}

TEST_F(PopupWidgetsTest, EachDocumentBeginsAtItsTopAlsoAfterAFling) {
    using namespace Zarodor::AssetManagement;
    // This folder plays the server: the documents and the resource list are put here before
    // anything asks for them.
    const auto folder = Folders::TemporaryCache() / "server";
    OrderedMap<std::string, ServerItem> list;
    std::string text;
    // Makes the document much taller than its window, as otherwise nothing could be scrolled.
    for (int line = 0; line < 200; ++line)
        text += "A line of a long document.\n";
    const std::string document = EncryptAsset(text);
    for (const char* path : {"ondemand/documents/terms.txt", "ondemand/documents/privacy.txt"}) {
        WriteFileSafely(folder / (std::string(path) + ".enc"), document);
        // The key lacks the .enc ending of the stored file, while the size is that of the
        // encrypted bytes.
        list[path] = {.Revision = 2, .Size = int(document.size())};
    }
    WriteFileSafely(folder / "AndroidResourceList.msgpack.enc", EncryptAsset(ToMessagePack(list)));
    Ptr<VariousNotationsPopup> popup;
    Run([&](Held) -> Task<> {
        // Matches the Revision of the items above and comes before the popup, which loads its
        // documents from that list.
        co_await RevisionManager::Instance().UpdateServerRevisionAsync(2);
        popup = co_await PopupCreator::CreateAsync<VariousNotationsPopup>();
        co_await popup->ShowAsync("Documents", {{"Terms", "terms"}, {"Privacy", "privacy"}});
    });

    const auto view = popup->GetComponentInChildren<ScrollView>();
    const RectTransform& window = view->Viewport();
    // Starts in the middle of the visible window, converted from its local coordinates to those of
    // the touches.
    Vector2 finger = window.LocalToWorld().Point(window.Rect().Center()).XY();
    Touches::Press(0, finger);
    RunFrames(1);
    for (int i = 0; i < 5; ++i) {
        // Moves up by 5 * 30 = 150 units in five frames and lets go while still moving, so the
        // list goes on scrolling by itself.
        Touches::Move(0, finger += Vector2{0, 30});
        RunFrames(1);
    }
    Touches::Release(0);
    RunFrames(2);
    // The top is 1. Without this check the test would also pass if the drag had done nothing.
    ASSERT_LT(view->NormalizedPosition().y, 0.99f);
    popup->SelectContent(1);
    // Long enough for what is left of the fling to pull the new document away from its top.
    RunFrames(30);
    EXPECT_FLOAT_EQ(view->NormalizedPosition().y, 1);
    popup->HideAsync().Forget();
    RunFrames(30);
}

TEST_F(PopupWidgetsTest, TheBackKeyNeverReachesTheScreenBelowAPopup) {
    AddScreenButton();
    Ptr<SimplePopup> popup;
    Run([&](Held) -> Task<> {
        popup = co_await PopupCreator::CreateAsync<SimplePopup>();
        co_await popup->ShowAsync();
    });
    // Without a button the popup stays open, yet it still keeps the key from the screen button
    // registered earlier.
    PressBack(); // it has no button
    EXPECT_TRUE(popup);

    Run([&](Held) -> Task<> { co_await popup->AddCloseButtonAsync(); });
    // Registered later than the popup's close button, but still below the popup: the newest
    // registration does not win here.
    AddScreenButton();
    PressBack();
    EXPECT_FALSE(popup);
    EXPECT_EQ(screenPresses, 0);
    PressBack();
    // Two screen buttons exist by now, and one press of the key reaches just one of them.
    EXPECT_EQ(screenPresses, 1);
}

TEST_F(PopupWidgetsTest, AFullScreenPopupHidesOnceHoweverOftenItIsAsked) {
    int hides = 0;
    Run([&](Held) -> Task<> {
        const auto popup = co_await FullScreenPopupCreator::CreateAsync<FullScreenPopupContentBase>();
        popup->OnHide().Subscribe([&] { ++hides; });
        co_await popup->ShowAsync();
        // Starts hiding without waiting for it, so the HideAsync below arrives while the first one
        // is under way. Input stays blocked until the popup is gone, and OnHide has to fire once
        // for both.
        BackKey::Press();
        EXPECT_TRUE(Zarodor::Input::InputBlockController::IsBlocking());
        co_await popup->HideAsync();
        EXPECT_FALSE(popup);
    });
    EXPECT_EQ(hides, 1);
    EXPECT_FALSE(Zarodor::Input::InputBlockController::IsBlocking());
}

TEST_F(PopupWidgetsTest, AFullScreenPopupIsGoneEvenIfAListenerFails) {
    Ptr<FullScreenPopupContentBase> popup;
    Run([&](Held) -> Task<> {
        popup = co_await FullScreenPopupCreator::CreateAsync<FullScreenPopupContentBase>();
        popup->OnHide().Subscribe([] { throw Error("a failing listener"); });
        co_await popup->ShowAsync();
        // Whether the listener's error gets through to the caller is left open; what matters is
        // that the popup is gone afterwards.
        try {
            co_await popup->HideAsync();
        } catch (const Error&) {
        }
    });
    RunFrames(2);
    EXPECT_FALSE(popup);
    EXPECT_FALSE(PopupRoot::AnyPopup());
}

TEST_F(PopupWidgetsTest, APopupThatIsDiscardedBeforeItOpensIsNeverSeen) {
    float highestAlpha = 0;
    Run([&](Held) -> Task<> {
        const auto popup = co_await PopupCreator::CreateAsync<SimplePopup>();
        // Looked up before hiding starts, since the alpha is read from the frame around the popup
        // until that frame is destroyed.
        const auto frame = popup->GetComponentInParent<CanvasGroup>();
        popup->HideAsync().Forget();
        for (; frame; co_await NextFrame())
            highestAlpha = std::max(highestAlpha, frame->Alpha());
    });
    EXPECT_EQ(highestAlpha, 0);
}

TEST_F(PopupWidgetsTest, AnInputFieldReportsChangesAndUndoesWhatCannotBeDrawn) {
    Tables::Fill<CommonValueMaster>(R"([{"Type": "NicknameMaxLength", "Value": 10}])");
    auto& field = Make<ZavInputField>();
    field.SetCommonMaxLengthType(CommonValueType::NicknameMaxLength);
    std::vector<std::string> reported;
    field.OnEndEdit().Subscribe([&](const std::string& text) { reported.push_back(text); });
    // One complete edit: the tap opens the field and its notice with the limit of 10, and a touch
    // in the corner, outside the field, ends the edit and removes the notice.
    const auto edit = [&](const std::string& text) {
        Tap("InputField");
        EXPECT_THAT(Scenes::Find<InputFieldAttention>()->GetComponentInChildren<Label>()->Text(),
                    testing::HasSubstr("within 10 characters"));
        field.GetComponent<InputField>()->SetText(text);
        Touches::Press(0, {1, 1});
        RunFrames(1);
        Touches::Release(0);
        RunFrames(2);
        EXPECT_FALSE(Scenes::Find<InputFieldAttention>());
    };
    edit("Ilka");
    // The same text again is no change, so it is not reported.
    edit("Ilka");
    // Appends a private use character that the font cannot draw. The field returns to its last
    // text, shows a popup and reports nothing, which leaves a single report for three edits.
    edit("Ilka\U000F0000");
    EXPECT_THAT(ReadPopup(), testing::Contains("Some of the entered characters are not supported."));
    EXPECT_TRUE(field.HasCleanup);
    EXPECT_EQ(field.Text(), "Ilka");
    EXPECT_THAT(reported, testing::ElementsAre("Ilka"));
}

TEST_F(PopupWidgetsTest, AnInputFieldKeepsWhatIsBeingTyped) {
    auto& field = Make<ZavInputField>();
    field.SetText("Ilka");
    Tap("InputField");
    // The field is open but nothing has been typed yet, so a new text still replaces the old one.
    // After the typed character it no longer does.
    field.SetText("Oona"); // when a list is drawn again after a call
    EXPECT_EQ(field.Text(), "Oona");
    Keyboard::Type("!");
    RunFrames(2);
    field.SetText("Ilka");
    EXPECT_EQ(field.Text(), "Oona!");
}

TEST_F(PopupWidgetsTest, NoLoadingIndicatorIsLeftBehind) {
    {
        auto first = InSceneLoading::ShowWithUsing(1);
        const auto second = InSceneLoading::ShowWithUsing(2);
        // Ending the first indicator must neither remove the second nor make it fade, hence the
        // check for an alpha of 1 after 30 frames.
        first.Dispose();
        RunFrames(30);
        ASSERT_EQ(Scenes::FindAll<InSceneLoading>().size(), 1);
        EXPECT_EQ(Scenes::Find<InSceneLoading>()->GetComponent<CanvasGroup>()->Alpha(), 1);
    }
    RunFrames(30);
    EXPECT_FALSE(Scenes::Find<InSceneLoading>());
}

} // namespace

} // namespace Zav
