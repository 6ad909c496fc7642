#include "tests/journeys/runner/Failures.h"

#include "client/api/ApiView.h"
#include "client/api/RpcException.h"
#include "client/api/StatusCodeMessageHelper.h"
#include "client/app/links/DeepLinkManager.h"
#include "client/app/popups/PopupRoot.h"
#include "client/data/tutorial/TutorialManager.h"
#include "client/scenes/title/TitlePresenter.h"
#include "engine/core/Log.h"
#include "engine/core/Scene.h"
#include "engine/core/Text.h"
#include "engine/ui/inspect/ScreenSurvey.h"
#include "framework/popup/Popup.h"
#include "tests/journeys/runner/ExpectedErrors.h"
#include "tests/journeys/runner/Monkey.h"

#include <ctime>
#include <iostream>

namespace Zav {
namespace {

constexpr int Refusal = int(ApiStatusCode::ConditionNotSatisfied); // the answer to whatever the game should not ask
constexpr int LostAnswer = RpcResponse::DeadlineExceeded;

/// The screen that is shown, or the one that is about to be.
std::string NameOfScreen() {
    if (SceneManager::IsLoading())
        for (const auto& module : Scenes::FindAll<Zarodor::Scene::ModuleBase>(true))
            if (!module->IsInitialized()) // a screen is created before its modules
                return module->gameObject().Name();
    const auto screen = SceneManager::CurrentScene();
    return screen ? screen->gameObject().Name() : "";
}

Task<> TapInPopupAsync(std::string text) {
    const std::vector<Walkthrough::Step> tap{{"tap", "Popup/\"" + text + '"'}};
    const auto walkthrough = std::make_shared<Walkthrough>();
    co_await walkthrough->PlayAsync(tap);
}

} // namespace

void Failures::ObserveScreen() {
    _touchFrame = Time::Frame();
    if (!_hasFailed && _kind == Kind::Refused)
        _screenBefore = ScreenSurvey().Describe();
}

bool Failures::IsAsking() const {
    const bool isCovered = _question && PopupRoot::TopPopup().Get() != &_question->transform();
    return _kind == Kind::Repeated && _questions > 0 && !isCovered;
}

void Failures::NotePopup(const Ptr<Component>& popup) {
    const auto says = [&](const std::string& text) {
        return std::ranges::any_of(popup->GetComponentsInChildren<Label>(),
                                   [&](const Ptr<Label>& label) { return Contains(label->Text(), text); });
    };
    if (says(ToText(DefinedGameTextType::Retry)))
        _question = popup;
    if (_hasFailed) {
        ++_popups;
        _messages += ApiView::Current().IsMessage(popup);
        _explanations += says(StatusCodeMessageHelper::GetMessage(Refusal));
    }
}

bool Failures::TakeFailure(const ApiRequest& request) {
    // What `open` does is not the game's own flow. Quiet calls are not repeated.
    if (!_walkthrough || _walkthrough->Current().verb == "open" || _hasFailed ||
        (_kind == Kind::Repeated && request.Method.IsQuiet))
        return false;
    const std::string screen = NameOfScreen();
    if (screen.empty()) // a popup was opened by itself
        return false;
    const std::string call = request.Method.Path() + "@" + screen;
    if (_call != "all")
        return _hasFailed = call == _call;

    const auto [entry, isNew] = _calls.try_emplace(call, false);
    if (isNew)
        std::cout << "call " << call << ' ' << double(std::clock()) / CLOCKS_PER_SEC << std::endl;
    constexpr int FramesOfTouch = 3;
    if (Time::Frame() < _touchFrame + FramesOfTouch) // the question would open under the finger, and take the touch
        return false;
    return !std::exchange(entry->second, true);
}

Task<RpcResponse> Failures::SendAsync(std::shared_ptr<ApiRequest> request, Next next) {
    if (!TakeFailure(*request))
        co_return co_await next();
    _isQuiet = request->Method.IsQuiet;
    ++_count;
    ++_questions;
    const std::shared_ptr<void> question(nullptr, [this](void*) { --_questions; });
    if (_kind != Kind::Refused)
        co_await next(); // the server has carried it out
    else
        ExpectedErrors::Add(request->Method.Path() + ": status");
    if (_kind == Kind::Repeated)
        TryAgainAsync(question).Forget();
    throw RpcException(request->Method.Path(), {.code = _kind == Kind::Refused ? Refusal : LostAnswer});
}

Task<> Failures::PlayAsync(std::shared_ptr<Walkthrough> walkthrough, std::vector<Walkthrough::Step> steps) {
    _walkthrough = walkthrough;
    const Disposing popups = Zarodor::Popup::PopupObserver::Instance().OnShowPopup().Subscribe(
        [this](const Ptr<Component>& popup) { NotePopup(popup); });
    if (_kind == Kind::Repeated)
        co_return co_await PlayToTheEndAsync(std::move(steps));

    Task<> journey = walkthrough->PlayAsync(std::move(steps));
    co_await Until([&] { return _hasFailed || journey.IsDone(); });
    if (!_hasFailed)
        co_return co_await journey;
    walkthrough->Stop();
    journey.Forget();

    if (_kind == Kind::GivenUp && !_isQuiet) {
        co_await TapInPopupAsync(ToText(DefinedGameTextType::ReturnToTitle));
        co_await walkthrough->SettleAsync();
        if (!dynamic_cast<TitlePresenter*>(SceneManager::CurrentScene().Get()) || PopupRoot::AnyPopup())
            throw Error("the title is not shown, or something above it:\n" + ScreenSurvey().Describe());
    } else if (_kind == Kind::Refused)
        co_await CheckRefusalAsync();
    co_await ReturnHomeAsync(*walkthrough);
    if (_explanations > 1)
        throw Error("the player is told more than once");
    if (!DeepLinkManager::IsEnabled() && !TutorialManager::IsTutorialInProgress())
        throw Error("links are still disabled at home");
}

Task<> Failures::PlayToTheEndAsync(std::vector<Walkthrough::Step> steps) {
    std::erase_if(steps, [](const auto& step) { return step.verb == "by"; });
    for (const auto& step : steps) {
        const std::vector<Walkthrough::Step> alone{step};
        int failures = 0;
        bool needsMoreTime = false; // what a step waits for may begin only with the answer to a repeated call
        do {
            co_await While([this] { return IsAsking(); });
            failures = _count;
            needsMoreTime = step.verb == "pause";
            try {
                co_await _walkthrough->PlayAsync(alone);
            } catch (const Error&) {
                if (failures == _count)
                    throw;
                needsMoreTime = true;
            }
        } while (needsMoreTime && failures != _count);
    }
}

Task<> Failures::TryAgainAsync(std::shared_ptr<void>) {
    constexpr double Moment = 1; // after which whatever was under the button can be tapped
    co_await TapInPopupAsync(ToText(DefinedGameTextType::Retry));
    co_await RealDelay(Moment);
}

Task<> Failures::CheckRefusalAsync() {
    co_await _walkthrough->SettleAsync();
    const std::string screen = ScreenSurvey().Describe();
    Log::Info("After the refusal:\n" + screen);
    const bool isUnhandled = ExpectedErrors::Count() > 0;
    const bool goesOn = !isUnhandled && (_popups || screen != _screenBefore);
    if (!_messages && !goesOn && !_isQuiet)
        throw Error("nothing tells the player that the call was refused");
}

} // namespace Zav
