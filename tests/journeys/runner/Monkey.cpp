#include "tests/journeys/runner/Monkey.h"

#include "client/app/popups/PopupRoot.h"
#include "client/data/tutorial/TutorialManager.h"
#include "client/live/multi/MultiConnectionHolderModule.h"
#include "client/live/play/SoundManager.h"
#include "client/scenes/home/HomePresenter.h"
#include "client/scenes/title/TitlePresenter.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/core/Scene.h"
#include "engine/device/ApplicationEvents.h"
#include "engine/draw/Screen.h"
#include "engine/input/BackKey.h"
#include "engine/input/Keyboard.h"
#include "engine/input/Touches.h"
#include "engine/net/Rpc.h"
#include "engine/ui/controls/Selectable.h"
#include "engine/ui/inspect/ScreenSurvey.h"
#include "framework/adv/ADVInstanceManager.h"
#include "tests/journeys/runner/ExpectedErrors.h"
#include "tests/journeys/runner/GameSteps.h"
#include "tests/journeys/runner/Preview.h"
#include "tests/journeys/runner/ServerProcess.h"

#include <sstream>

namespace Zav {
namespace {

constexpr Touches::Source Paw = -11, OtherPaw = -12;
/// What the server answers to calls that fail. It never gives this answer by itself, so when it refuses what the game
/// should not ask, that is noticed.
constexpr int Refusal = int(ApiStatusCode::CommentRightRevoked);

/// Whether a control would end the run, or lead to another account.
bool IsTaboo(const GameObject& control) {
    static constexpr std::string_view Words[] = {"Delete", "Transfer", "Exit", "Quit", "ToastArea"};
    const std::string path = control.FullPath();
    return std::ranges::any_of(Words, [&](std::string_view word) { return path.find(word) != path.npos; });
}

class Monkey : public Retained {
  public:
    using Audit = std::function<Task<>(std::string where)>;

    Monkey(Walkthrough& walkthrough, ServerProcess* server, Audit audit, uint32_t seed)
        : _walkthrough(walkthrough), _server(server), _audit(std::move(audit)), _random(seed) {}

    Task<> PlayAsync(int times) {
        for (const char* expected : {"status 4", "status 14", "CommentRightRevoked", "503", "Hub/",
                                     "RewardLimitExceed",        // who exchanges more than fits is told
                                     "ReceiveAchievementReward", // of a list whose renewal failed, and which is old
                                     "DecideUnitResultAsync",    // in a survey that was opened by itself, and twice
                                     "InitOverWriteSkillAsync",  // a preview's card only pretends to have another skill
                                     "UpdateCardOverwriteParameterAsync"}) // ... or another SD card
            ExpectedErrors::Add(expected);
        for (int i = 0; i < times; ++i) {
            LogScreens(); // some popups close by themselves
            co_await SettleAsync();
            if (IsNothingOpen()) { // a popup was opened by itself, and is closed
                HealServer();
                co_await DoAsync("open", "Home");
            }
            co_await _audit("the monkey's action " + std::to_string(i + 1));
            LogScreens();
            co_await DisturbAsync(_random.Int(0, 50));
            co_await ActAsync(_random.Int(0, 100));
        }
        HealServer();
        co_await ReturnHomeAsync();
    }

    Task<> ReturnHomeAsync() {
        constexpr int MostTries = 800;
        for (int i = 0; i < MostTries; ++i) {
            co_await SettleAsync();
            if (IsAtHome() || Preview::HasStage())
                co_return;
            if (!SceneManager::CurrentScene() && !PopupRoot::AnyPopup() && FindControls().empty())
                co_return; // a popup or template was opened by itself, and is closed
            const auto screen = SceneManager::CurrentScene();
            const std::string name = screen ? screen->gameObject().Name() : "";
            if (name == "PreviewGachaAnimation")
                co_return; // it is for developers, and never ends
            const bool isInSurvey = name == "Survey";
            if ((TutorialManager::IsTutorialInProgress() || isInSurvey) && !IsAtTitle() && !FindControls().empty())
                co_return; // there is no way home before its end
            // A paused song would end below the questions of its pause.
            if (const auto sound = Scenes::Find<SoundManager>(); sound && !sound->IsFinished() && !sound->IsPaused()) {
                sound->StopForSkip();
                co_await NextFrame(); // until then it can still be paused
            }
            // Where the key only leads back and forth, the menu may still be some taps away.
            if (i >= MostTries / 4 && i % 10 != 0 && co_await TapHomeOrMenuAsync())
                continue;
            // The key leads back from most screens; the others, such as results, have only buttons. A popup that
            // insists on a choice and its confirmation takes several taps in a row.
            const bool taps = i < MostTries / 4 ? i % 3 == 2 : i % 10 > 5;
            const int tap = i % 4 == 0 ? 16 : 50; // some locks must be held
            co_await ActAsync(taps ? tap : 0);
        }
        throw Error("no way leads home:\n" + ScreenSurvey().Describe());
    }

  private:
    Task<bool> TapHomeOrMenuAsync() {
        const auto controls = FindControls();
        for (const std::string_view name : {"/HomeButton", "Title/StartButton", "/MenuButton"})
            for (const auto& [point, path] : controls)
                if (path.ends_with(name)) {
                    Log::Info("monkey: " + path);
                    co_await TouchAsync(point, {}, 0);
                    co_return true;
                }
        co_return false;
    }

    Task<> SettleAsync() {
        co_await _walkthrough.SettleAsync();
        ExpectedErrors::RequireNoOther();
    }

    void HealServer() {
        if (_server)
            for (const char* all : {"fail 0 0", "fail downloads 0", "room heal"})
                _server->Command(all);
    }

    void LogScreens() {
        for (const std::string& name : Preview::OpenScreensAndPopups())
            if (_seen.insert(name).second)
                Log::Info("monkey: sees " + name);
    }

    Task<> DisturbAsync(int dice) {
        static constexpr int Statuses[] = {RpcResponse::Unavailable, RpcResponse::DeadlineExceeded, Refusal};
        static const std::vector<std::string> rooms{"cut", "refuse", "freeze"}, waits{"+10m", "+5h", "+1d", "+4d"};
        if (dice == 0) {
            Log::Info("monkey: the game is in the background");
            ApplicationEvents::SetPaused(true);
            co_await RealDelay(1);
            ApplicationEvents::SetPaused(false);
        }
        if (!_server)
            co_return;
        const bool isInRoom{SceneManager::GetModule<MultiConnectionHolderModule>()};
        if (!isInRoom && std::exchange(_isFrozen, false))
            _server->Command("room heal");
        if (dice >= 1 && dice <= 3)
            _server->Command(Format("fail 1 {0}", Statuses[dice - 1]));
        else if (dice == 4) {
            ExpectedErrors::AddLostFiles();
            _server->Command("fail downloads 1");
        } else if (dice == 5) {
            // Frames wait for the answers of a room that is joined later, so only an open one can freeze.
            const std::string& fault = Pick(rooms);
            _isFrozen |= isInRoom && fault == "freeze";
            co_await DoAsync("room", isInRoom || fault != "freeze" ? fault : "cut");
        } else if (dice == 6) {
            const std::string& wait = Pick(waits);
            Log::Info("monkey: waits " + wait);
            MoveClock(_server, wait);
            for (const char* refusal : {"TermsNotValid", "TermNotValid", "DateHasChanged"}) // the player is told
                ExpectedErrors::Add(refusal);
        }
    }

    /// A step of journeys.
    Task<> DoAsync(std::string verb, std::string argument) {
        Log::Info("monkey: " + verb + ' ' + argument);
        const std::vector<Walkthrough::Step> step{{std::move(verb), std::move(argument), "monkey"}};
        return _walkthrough.PlayAsync(step);
    }

    template <class T> const T& Pick(const std::vector<T>& all) { return all[size_t(_random.Int(0, int(all.size())))]; }

    Task<> ActAsync(int dice) {
        if (Keyboard::IsOpen()) {
            Keyboard::Type("Ilka & <b>Teo</b>");
            Keyboard::Press(TextKey::Enter);
            co_return;
        }
        if (dice < 8 && !IsAtTitle()) { // there it ends the game
            Log::Info("monkey: back");
            BackKey::Press();
            co_return;
        }
        if (dice >= 90 && IsSongPlaying())
            co_return co_await DoAsync("finish", dice < 95 ? "live good" : "live");
        const auto controls = FindControls();
        if (controls.empty()) { // a screen that only waits for a touch, or a song
            co_await TouchAsync(Screen::Size() * Vector2(0.5f, 0.4f), {}, 0);
            co_return;
        }
        const auto& [point, path] = Pick(controls);
        Log::Info("monkey: " + path);
        const Vector2 drag =
            dice < 16 ? Vector2(float(_random.Int(-300, 300)), float(_random.Int(-300, 300))) : Vector2();
        const bool hasTwoPaws = dice >= 35 && dice < 40;
        Task<> other = hasTwoPaws ? TouchAsync(Pick(controls).first, {}, 0, OtherPaw) : Done();
        co_await TouchAsync(point, drag, dice < 20 ? 0.7 : 0);
        co_await other;
        for (int more = dice >= 20 && dice < 35 ? _random.Int(1, 5) : 0; more > 0; --more) { // it is impatient
            co_await RealDelay(_random.Float() * 0.4);
            co_await TouchAsync(point, {}, 0);
        }
    }

    std::vector<std::pair<Vector2, std::string>> FindControls() const {
        std::vector<std::pair<Vector2, std::string>> found;
        for (const auto& control : Scenes::FindAll<Selectable>())
            if (control->CanReact() && !IsTaboo(control->gameObject()))
                if (const auto point = ScreenSurvey::FindTouchPoint(control->gameObject()))
                    found.emplace_back(*point, control->gameObject().FullPath());
        return found;
    }

    Task<> TouchAsync(Vector2 point, Vector2 drag, double seconds, Touches::Source paw = Paw) {
        Touches::Press(paw, point);
        for (int i = 1; i <= 5 && drag != Vector2(); ++i) {
            co_await NextFrame();
            Touches::Move(paw, point + drag * (float(i) / 5));
        }
        co_await RealDelay(seconds);
        Touches::Release(paw);
        co_await NextFrame();
        co_await NextFrame();
    }

    /// Whether only a control was opened, or a popup or story that has ended.
    static bool IsNothingOpen() {
        return !SceneManager::CurrentScene() && !PopupRoot::AnyPopup() && !Zarodor::ADV::ADVInstanceManager::Current();
    }
    static bool IsAtTitle() { return dynamic_cast<TitlePresenter*>(SceneManager::CurrentScene().Get()); }
    static bool IsAtHome() {
        return dynamic_cast<HomePresenter*>(SceneManager::CurrentScene().Get()) && !SceneManager::IsLoading() &&
               !PopupRoot::AnyPopup();
    }

    Walkthrough& _walkthrough;
    ServerProcess* _server;
    bool _isFrozen = false;      ///< the room that the player is in
    std::set<std::string> _seen; ///< screens and popups
    Audit _audit;
    Random _random;
};

} // namespace

Task<> ReturnHomeAsync(Walkthrough& walkthrough) {
    const auto monkey = std::make_shared<Monkey>(walkthrough, nullptr, nullptr, 1);
    return monkey->ReturnHomeAsync();
}

void DefineMonkey(Walkthrough& walkthrough, ServerProcess* server, std::function<Task<>(std::string where)> audit) {
    walkthrough.Define("monkey", [&walkthrough, server, audit](Walkthrough::Step step) {
        int times = 0;
        uint32_t seed = 0;
        std::string word;
        if (!(std::istringstream(step.argument) >> times >> word >> seed) || word != "seed")
            throw Error("say: monkey TIMES seed NUMBER");
        return std::make_shared<Monkey>(walkthrough, server, audit, seed)->PlayAsync(times);
    });
}

} // namespace Zav
