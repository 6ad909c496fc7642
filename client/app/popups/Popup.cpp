/*
 * Shows messages and questions in a SimplePopup with one button per text. The public methods
 * mostly just fill in a Question; AskAsync() builds the popup, waits until it has closed and
 * returns the index of the pressed button. IsSecondAsync() turns that index into a yes or no, and
 * EndAsync() drops it. In questions with two buttons the one that declines therefore has to come
 * first.
 */
#include "client/app/popups/Popup.h"

#include "client/api/StatusCodeMessageHelper.h"
#include "client/api/filters/ErrorHandlingFilter.h"
#include "client/app/popups/PopupButtonElements.h"
#include "client/app/popups/SimplePopup.h"
#include "client/data/live/LiveMode.h"
#include "client/data/live/VadozaderUtility.h"

namespace Zav {
namespace {

struct Question {
    std::string title, message;
    std::vector<std::string> buttons;
    float contentWidth = 0;
    TutorialButtonType tutorialButtonType = TutorialButtonType::None;
    // -1 matches no button, so none is made for the tutorial.
    int tutorialButtonNum = -1;
    bool isForDeletion = false;
    int answerWithout = 0; ///< the answer of the back key, and when no button was pressed
};

/// Returns the index of the pressed button.
Task<int> AskAsync(Question question) {
    auto popup = co_await PopupCreator::CreateAsync<SimplePopup>();
    popup->SetTitle(question.title);
    if (question.contentWidth > 0)
        popup->SetContentWidth(question.contentWidth);
    co_await popup->AddTextAsync(question.message);
    // Shared with the click handlers, so that the number exists as long as any of them may write
    // to it. It starts as the answer for a popup that closes without a press.
    auto pressed = std::make_shared<int>(question.answerWithout);
    const int count = int(question.buttons.size());
    for (int i = 0; i < count; ++i) {
        const bool isLast = i == count - 1, isPrimary = isLast && count > 1; // a notice only has a plain button
        Ptr<ButtonElement> button;
        // Checked first, so a tutorial button at the last place is used instead of the red one,
        // even in a question about deletion.
        if (i == question.tutorialButtonNum) {
            auto element = co_await popup->AddBottomTutorialButtonAsync(isPrimary);
            element->TutorialButton().SetButtonType(question.tutorialButtonType);
            button = element;
        } else if (isPrimary && question.isForDeletion)
            button = co_await popup->AddDangerButtonAsync();
        else
            button = co_await popup->AddBottomButtonAsync(isPrimary);
        popup->MakeCloseButton(*button, question.buttons[size_t(i)], isLast);
        button->Button().OnClick().Subscribe([pressed, i] { *pressed = i; });
        // Marks the buttons before the default answer. In AskToGoOnAsync() the default is 1, so
        // only button 0, which gives up, is marked; with a default of 0 there are none.
        if (i < question.answerWithout)
            popup->MarkAsCommitting(*button);
    }
    co_await popup->ShowAsync();
    // The popup may have been destroyed while it was opening. Then there is nothing to wait for,
    // and the default answer is returned.
    if (popup)
        co_await popup->WaitHideAsync();
    co_return *pressed;
}

Task<bool> IsSecondAsync(Task<int> answer) { co_return co_await answer == 1; }
Task<> EndAsync(Task<int> answer) { co_await answer; }

// Takes the Popup by value, because the task runs on after the call, when a temporary such as
// `Popup()` is already gone. `lifted` is held until the message has closed.
Task<> ShowWithoutInputBlockAsync(Popup popup, std::string message, GameText buttonText) {
    const auto lifted = Zarodor::Input::InputBlockController::ForceReleaseTemporary();
    co_await popup.ShowOkPopupAsync(std::move(message), std::move(buttonText));
}

} // namespace

Popup Popup::ForDeletion(GameText title) {
    Popup popup(std::move(title));
    popup._isForDeletion = true;
    return popup;
}

Task<> Popup::ShowOkPopupAsync(GameText message, GameText buttonText, float contentWidth) const {
    return EndAsync(
        AskAsync({.title = _title, .message = message, .buttons = {buttonText}, .contentWidth = contentWidth}));
}

Task<bool> Popup::ShowOkCancelPopupAsync(GameText message, GameText cancelButtonText, GameText okButtonText,
                                         TutorialButtonType tutorialButtonType, int tutorialButtonNum) const {
    return IsSecondAsync(AskAsync({.title = _title,
                                   .message = message,
                                   .buttons = {cancelButtonText, okButtonText},
                                   .tutorialButtonType = tutorialButtonType,
                                   .tutorialButtonNum = tutorialButtonNum,
                                   .isForDeletion = _isForDeletion}));
}

Task<bool> Popup::AskToGoOnAsync(GameText message, GameText giveUpButtonText, GameText goOnButtonText) const {
    // With 1 as the default, a popup that closes without a press counts as going on, and the
    // result is true.
    return IsSecondAsync(AskAsync(
        {.title = _title, .message = message, .buttons = {giveUpButtonText, goOnButtonText}, .answerWithout = 1}));
}

// Closing without a press returns 0, the same as the first button, so the first text should be the
// choice that changes nothing.
Task<int> Popup::ShowPopupAsync(GameText message, std::vector<std::string> buttonTexts) const {
    return AskAsync(
        {.title = _title, .message = message, .buttons = std::move(buttonTexts), .isForDeletion = _isForDeletion});
}

Task<bool> Popup::ConfirmLiveRetireAsync(const LiveStartInfo* startInfo) {
    constexpr auto Usual = DefinedGameTextType::LiveRetireConfirm;
    auto message = startInfo ? startInfo->Mode().GetRules(*startInfo).RetireQuestion.value_or(Usual) : Usual;
    // Only the usual question is replaced; a question that the mode brings itself stays. Without
    // `startInfo` the usual one is asked.
    if (message == Usual && startInfo && VadozaderUtility::IsVadozaderAvailableLive(*startInfo))
        message = DefinedGameTextType::VadozaderLiveRetireConfirm;
    return ForDeletion().ShowOkCancelPopupAsync(message);
}

Task<> Popup::ShowApiErrorPopupAsync(int statusCode, GameText buttonText) const {
    if (ErrorHandlingFilter::Shows(statusCode)) // the error was already shown when the call failed
        return Done();
    return ShowWithoutInputBlockAsync(*this, StatusCodeMessageHelper::GetMessage(statusCode), std::move(buttonText));
}

} // namespace Zav
