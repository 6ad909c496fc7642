#include "tests/journeys/runner/Failures.h"

#include "client/api/ApiView.h"
#include "client/api/RpcException.h"
#include "client/api/StatusCodeMessageHelper.h"
#include "client/app/links/DeepLinkManager.h"
#include "client/app/popups/PopupRoot.h"
#include "client/data/tutorial/TutorialManager.h"
#include "client/scenes/home/HomePresenter.h"
#include "client/scenes/title/TitlePresenter.h"
#include "client/ui/events/growth/CardParameterOverwriterPopups.h"
#include "client/ui/popups/TipsPopUp.h"
#include "engine/core/Log.h"
#include "engine/core/Scene.h"
#include "engine/core/Text.h"
#include "engine/input/BackKey.h"
#include "engine/net/Http.h"
#include "engine/ui/inspect/ScreenSurvey.h"
#include "framework/assetmanagement/FileDownloader.h"
#include "framework/popup/Popup.h"
#include "tests/journeys/runner/ExpectedErrors.h"
#include "tests/journeys/runner/Monkey.h"
#include "tests/journeys/runner/Preview.h"
#include "tests/journeys/runner/ServerProcess.h"

#include <ctime>
#include <iostream>

namespace Zav {
namespace {

constexpr int Refusal = int(ApiStatusCode::ConditionNotSatisfied); // the answer to whatever the game should not ask
constexpr int LostAnswer = RpcResponse::DeadlineExceeded;
constexpr std::string_view Files = "files", OfRoom = "@room";

/// The screen that is shown, or the one that is about to be.
std::string NameOfScreen() {
    if (SceneManager::IsLoading())
        for (const auto& module : Scenes::FindAll<Zarodor::Scene::ModuleBase>(true))
            if (!module->IsInitialized()) // a screen is created before its modules
                return module->gameObject().Name();
    const auto screen = SceneManager::CurrentScene();
    return screen ? screen->gameObject().Name() : "";
}

void Print(const std::string& call) {
    std::cout << "call " << call << ' ' << double(std::clock()) / CLOCKS_PER_SEC << std::endl;
}

bool Says(const Component& popup, const std::string& text) {
    return std::ranges::any_of(popup.GetComponentsInChildren<Label>(),
                               [&](const Ptr<Label>& label) { return Contains(label->Text(), text); });
}

Task<> PlayAloneAsync(Walkthrough::Step step) {
    const std::vector<Walkthrough::Step> alone{std::move(step)};
    const auto walkthrough = std::make_shared<Walkthrough>();
    co_await walkthrough->PlayAsync(alone);
}

Task<> TapInPopupAsync(std::string text, int patience = 30) {
    return PlayAloneAsync({"tap", Format("Popup/\"{0}\" within {1}", text, patience)});
}

} // namespace

void Failures::ObserveScreen() {
    _touchFrame = Time::Frame();
    if (!_hasFailed && _kind == Kind::Refused)
        _screenBefore = ScreenSurvey().Describe();
}

bool Failures::IsCovered() const { return _question && PopupRoot::TopPopup().Get() != &_question->transform(); }

Task<> Failures::UncoverAsync() {
    constexpr double Moment = 1;   // for the popup to close
    if (Scenes::Find<TipsPopUp>()) // some stay until their last page
        co_await PlayAloneAsync({"drag", "TipsPopUp left 700"});
    if (Scenes::Find<CardParameterOverwriterSelectConfirmPopup>()) // one of two cards has to be chosen
        co_await TapInPopupAsync("OK");
    else
        BackKey::Press();
    co_await RealDelay(Moment);
}

Task<> Failures::AnswerAsync(std::string text) {
    constexpr int MostPopups = 10;
    for (int above = 0;; ++above) {
        try {
            co_return co_await TapInPopupAsync(text);
        } catch (const Error&) {
            if (!IsCovered() || above == MostPopups)
                throw;
        }
        co_await UncoverAsync();
    }
}

bool Failures::IsAsking() const { return _kind == Kind::Repeated && _questions > 0 && !IsCovered(); }

void Failures::NotePopup(const Ptr<Component>& popup) {
    if (Says(*popup, ToText(DefinedGameTextType::Retry)))
        _question = popup;
    else if (_question)
        ExpectedErrors::AddLostFiles(); // this popup may lead to another screen, which ends the question
    const bool isOfRoom = _call.ends_with(OfRoom);
    const bool explains =
        Says(*popup, StatusCodeMessageHelper::GetMessage(_losesFiles ? int(RpcResponse::Unavailable) : Refusal)) ||
        (isOfRoom && Says(*popup, ToText(DefinedGameTextType::NetworkDisconnected)));
    _hasFailed = _hasFailed || (isOfRoom && explains);
    if (_hasFailed) {
        ++_popups;
        _messages += ApiView::Current().IsMessage(popup);
        _explanations += explains;
    }
}

bool Failures::TakeFailure(const std::string& what) {
    const std::string screen = NameOfScreen();
    if (!_walkthrough || _hasFailed || screen.empty()) // without a screen, a popup was opened by itself
        return false;
    if (screen.starts_with("Preview")) // for development, without a way home
        return false;
    const std::string call = what + "@" + screen;
    if (_call != "all")
        return _hasFailed = call == _call;

    const auto [entry, isNew] = _calls.try_emplace(call, false);
    if (isNew)
        Print(call);
    if (_questions > 0) // one question at a time
        return false;
    constexpr int FramesOfTouch = 3;
    if (Time::Frame() < _touchFrame + FramesOfTouch) // the question would open under the finger, and take the touch
        return false;
    // The next step may end what the screen does on a new day. Notices would cover the question.
    if (const std::string& verb = _walkthrough->Current().verb; verb == "clock" || verb == "dismiss")
        return false;
    return !std::exchange(entry->second, true);
}

std::shared_ptr<void> Failures::BeginQuestion() {
    Log::Info("fails on purpose: " + _walkthrough->Current().Where());
    ++_count;
    ++_questions;
    _question = nullptr; // the previous one may still be closing
    return {nullptr, [this](void*) { --_questions; }};
}

void Failures::LoseFile(const std::string& url) {
    if (!_losesFiles && !TakeFailure(std::string(Files)))
        return;
    if (_kind == Kind::Repeated)
        TryAgainAsync(BeginQuestion()).Forget();
    else
        _losesFiles = true;
    throw HttpError(503, url + " is lost on purpose");
}

Task<RpcResponse> Failures::SendAsync(std::shared_ptr<ApiRequest> request, Next next) {
    // What `open` does is not the game's own flow, nor is the first screen after a popup. Quiet calls are not repeated.
    if ((_walkthrough && _walkthrough->Current().verb == "open") || !SceneManager::CurrentScene() ||
        (_kind == Kind::Repeated && request->Method.IsQuiet) || !TakeFailure(request->Method.Path()))
        co_return co_await next();
    _isQuiet = request->Method.IsQuiet;
    const std::shared_ptr<void> question = BeginQuestion();
    if (_kind == Kind::Refused)
        ExpectedErrors::Add(request->Method.Path() + ": status");
    else
        try {
            co_await next();            // the server has carried it out
        } catch (const RpcException&) { // or refused it, which the player does not learn from a lost answer
        }
    if (_kind == Kind::Repeated)
        TryAgainAsync(question).Forget();
    throw RpcException(request->Method.Path(), {.code = _kind == Kind::Refused ? Refusal : LostAnswer});
}

Task<> Failures::PlayAsync(std::shared_ptr<Walkthrough> walkthrough, std::vector<Walkthrough::Step> steps) {
    using Zarodor::AssetManagement::FileDownloader;
    _walkthrough = walkthrough;
    FileDownloader::SetBeforeDownload([this](const std::string& url) { LoseFile(url); });
    const Disposing downloads = Disposable([] { FileDownloader::SetBeforeDownload(nullptr); });
    const Disposing popups = Zarodor::Popup::PopupObserver::Instance().OnShowPopup().Subscribe(
        [this](const Ptr<Component>& popup) { NotePopup(popup); });
    if (_kind == Kind::Repeated) {
        co_await PlayToTheEndAsync(std::move(steps));
        _walkthrough = nullptr; // a room goes on by itself, and nobody would answer another question
        co_return PrintRoomMessages();
    }
    if (_server && _call.ends_with(OfRoom))
        _server->Command((_kind == Kind::Refused ? "room refuse " : "room cut ") +
                         _call.substr(0, _call.size() - OfRoom.size()));

    Task<> journey = walkthrough->PlayAsync(std::move(steps));
    co_await Until([&] { return _hasFailed || journey.IsDone(); });
    if (!_hasFailed)
        co_return co_await journey;
    walkthrough->Stop();
    journey.Forget();

    co_await CheckFailureAsync();
    co_await ReturnHomeAsync(*walkthrough);
    if (_explanations > 1)
        throw Error("the player is told more than once");
    const bool isHome = dynamic_cast<HomePresenter*>(SceneManager::CurrentScene().Get()) && !Preview::HasStage();
    if (isHome && !DeepLinkManager::IsEnabled() && !TutorialManager::IsTutorialInProgress())
        throw Error("links are still disabled at home");
}

void Failures::PrintRoomMessages() {
    for (const std::string& message : Split(_server ? _server->Command("room messages") : "", " "))
        if (!message.empty())
            Print(message + std::string(OfRoom));
}

Task<> Failures::PlayToTheEndAsync(std::vector<Walkthrough::Step> steps) {
    for (const auto& step : steps) {
        const bool isOpen = step.verb == "open"; // which is not the game's own flow
        if (isOpen)
            PrintRoomMessages();
        if (step.verb != "by")
            co_await PlayStepAsync(step);
        if (isOpen && _server)
            _server->Command("room messages");
    }
}

Task<> Failures::PlayStepAsync(Walkthrough::Step step) {
    constexpr int MostPopups = 5;
    const std::vector<Walkthrough::Step> alone{step};
    for (int popups = 0;;) {
        co_await While([this] { return IsAsking(); });
        const int failures = _count;
        std::exception_ptr error;
        try {
            co_await _walkthrough->PlayAsync(alone);
        } catch (const Error&) {
            error = std::current_exception();
        }
        // What a step waits for may begin only with the answer to a repeated call.
        const bool needsMoreTime = failures != _count && (error || step.verb == "pause");
        if (error && IsCovered() && popups++ < MostPopups)
            co_await UncoverAsync();
        else if (error && !needsMoreTime)
            std::rethrow_exception(error);
        else if (!needsMoreTime)
            co_return;
    }
}

Task<> Failures::TryAgainAsync(std::shared_ptr<void>) {
    constexpr double Moment = 1; // after which whatever was under the button can be tapped
    constexpr int Patience = 10; // the question may just be closing with its screen, and the journey waits meanwhile
    co_await Until([this] { return bool(_question); });
    while (_question) { // the tap may be lost when another popup opens
        co_await While([this] { return IsCovered(); });
        if (!_question) // what covered it has led to another screen
            co_return;
        try {
            co_await TapInPopupAsync(ToText(DefinedGameTextType::Retry), Patience);
        } catch (const Error&) {
            if (_question && !IsCovered())
                throw;
        }
        co_await RealDelay(Moment);
    }
}

Task<> Failures::CheckFailureAsync() {
    if (_losesFiles) {
        ExpectedErrors::AddLostFiles();
        co_await Until([this] { return bool(_question); });
    }
    if (_losesFiles && Says(*_question, ToText(DefinedGameTextType::Skip))) {
        co_await AnswerAsync(ToText(DefinedGameTextType::Skip));
        co_await _walkthrough->SettleAsync();
        _losesFiles = false;
    } else if (_call.ends_with(OfRoom))
        co_await _walkthrough->SettleAsync();
    else if (_kind == Kind::Refused)
        co_await CheckRefusalAsync();
    else if (!_isQuiet) {
        _losesFiles = false;
        co_await AnswerAsync(ToText(DefinedGameTextType::ReturnToTitle));
        co_await _walkthrough->SettleAsync();
        if (!dynamic_cast<TitlePresenter*>(SceneManager::CurrentScene().Get()) || PopupRoot::AnyPopup())
            throw Error("the title is not shown, or something above it:\n" + ScreenSurvey().Describe());
        if (DeepLinkManager::IsEnabled())
            throw Error("links are enabled at the title, where nobody is logged in");
    }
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
