// Plays a journey, or opens one screen, popup or template. See docs/journeys.md.
//
// Each run of the game is a child process, so that `restart` really loses everything that was not saved.

#include "client/api/ServiceCaller.h"
#include "client/boot/GlobalInitializer.h"
#include "client/data/account/LoginSaveData.h"
#include "client/data/options/Option.h"
#include "client/scenes/shops/announcements/MusicUnlockAnimationModule.h"
#include "engine/app/Application.h"
#include "engine/app/Heap.h"
#include "engine/app/HomeLock.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/core/Text.h"
#include "engine/sound/Mixer.h"
#include "engine/storage/FileHandle.h"
#include "engine/storage/Folders.h"
#include "framework/input/InputBlockController.h"
#include "tests/journeys/runner/ExpectedErrors.h"
#include "tests/journeys/runner/Failures.h"
#include "tests/journeys/runner/GameSteps.h"
#include "tests/journeys/runner/Looks.h"
#include "tests/journeys/runner/Monkey.h"
#include "tests/journeys/runner/Preview.h"
#include "tests/journeys/runner/ServerProcess.h"
#include "tests/journeys/runner/Times.h"
#include "tests/support/InstallDownloads.h"
#include "tests/support/SlowCalls.h"

#include <csignal>
#include <iostream>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

using namespace Zav;

namespace {

namespace fs = std::filesystem;
using Steps = std::vector<Walkthrough::Step>;
using namespace Zarodor::AssetManagement;

constexpr const char* Usage = R"(zav-journey FILE.do [--pictures DIR] [--times] [OPTIONS]   plays a journey
                    --only-problems                        photographs only the looks that have any
                    --sound FILE.wav                       records what is heard; after a `restart`, afresh
zav-journey FILE.do --refuse IService/MethodAsync@Screen   plays it until that screen makes that call, which is refused,
                                                           and then finds the way home
                    --give-up CALL                         the answer is lost, and the player returns to the title
                    --repeat CALL|all                      the answer is lost, and the player tries again
zav-journey FILE.do --late SECONDS                         plays it while each call takes so long
zav-journey NAME [OPTIONS]                                 opens a screen, popup or template
zav-journey --list                                         names all screens and popups
The other options are those of zav.
)";

/// The exit codes of a child process. Any other means that it crashed. After `Finished` no other is needed.
enum Outcome { Passed = 0, Finished = 69, LoggedErrors = 70, Stopped = 71 };

// Forks, runs `work` in the child and passes its outcome back as the exit code, the only thing
// that returns from there. Whatever `work` changes in memory is lost to the parent, so each run
// begins from the state the parent had before the first.
Outcome InChildProcess(const std::function<Outcome()>& work) {
    const pid_t child = fork();
    if (child < 0)
        throw SystemError("cannot start the game");
    if (child == 0) {
        // If the runner itself is killed, the game goes with it instead of staying behind as an
        // orphan.
        prctl(PR_SET_PDEATHSIG, SIGKILL);
        Outcome outcome = Stopped;
        try {
            outcome = work();
        } catch (...) {
            Log::Unhandled(std::current_exception());
        }
        // The child must end here, or it would go on in the parent's code with a copy of the
        // journey. `Stopped` outranks logged errors. Otherwise errors beyond the expected number
        // turn even a passed run into `LoggedErrors`: with two expected, the third counts.
        std::exit(outcome != Stopped && Log::ErrorCount() > ExpectedErrors::Count() ? LoggedErrors : outcome);
    }
    int status = 0;
    waitpid(child, &status, 0);
    // A child killed by a signal has no exit code and becomes -1, which matches none of the
    // outcomes. So does any unknown code, and both are reported as a crash.
    if (const int code = WIFEXITED(status) ? WEXITSTATUS(status) : -1;
        code == Passed || code == Finished || code == LoggedErrors || code == Stopped)
        return Outcome(code);
    std::cerr << "error: the game crashed or leaked. (To open a screen that needs data, give it a PREVIEW.)\n";
    return Stopped;
}

/// The first step for the game; the server's clock may be set before.
Steps::const_iterator FindStart(const Steps& steps) {
    // Returns the end if there are only clock steps or none at all, so callers must check before
    // they dereference it.
    return std::ranges::find_if(steps, [](const auto& step) { return step.verb != "clock"; });
}

/// Whether the title is left out.
bool BeginsDirectly(const Steps& steps) {
    const auto start = FindStart(steps);
    return start != steps.end() && start->verb == "open";
}

/// What a player downloads at the title is 70 MB.
void SkipFirstDownload() {
    const fs::path files = Folders::BuiltInAssets().parent_path() / "build/content/files";
    InstallDownloads(ReadResourceList(files / ToEncryptedPath(ResourceListPath())), files, Folders::PersistentData());
}

// One journey from its arguments to its result. The constructor reads the steps, chooses the home
// and starts the server, all in the parent process. `Play` then cuts the steps at each `restart`
// and gives every part to `RunGame` in a new child. Home and server outlive these children, which
// is how saved data passes from one run to the next.
class Journey {
  public:
    /// `failures` is null if no call is to fail, and `slowCalls` if none is to take a while.
    Journey(Options options, fs::path pictures, Looks::Photos photos, fs::path sound, bool printsTimes,
            std::shared_ptr<Failures> failures, std::shared_ptr<SlowCalls> slowCalls)
        : _options(std::move(options)), _pictures(std::move(pictures)), _photos(photos), _sound(std::move(sound)),
          _printsTimes(printsTimes), _failures(std::move(failures)), _slowCalls(std::move(slowCalls)) {
        const bool isFile = _options.screen.ends_with(".do");
        // A plain name becomes a journey of one step, so that `./play NAME` and a file take the
        // same way from here on.
        _steps = isFile ? Walkthrough::Read(_options.screen) : Steps{{"open", _options.screen, "./play", 1}};
        // The extra steps are appended to the others, and the option is emptied because `_options`
        // is handed to the `Application` later.
        if (const fs::path more = std::exchange(_options.walkthrough, {}); !more.empty())
            std::ranges::copy(Walkthrough::Read(more), std::back_inserter(_steps));
        // Even a headless game has to draw when somebody wants pictures, be it through an option
        // or a `screenshot` step.
        _options.draw = !_options.headless || !_pictures.empty() || !_options.screenshot.empty() ||
                        std::ranges::count(_steps, "screenshot", &Walkthrough::Step::verb);
        // A journey file, or a headless run of a single name, gets a home of its own unless one is
        // given. A name opened in a window uses the ordinary home, as does `--home FOLDER`, and
        // must hold the lock so that two games do not write to the same folder.
        const bool hasOwnHome = _options.home.empty() && (isFile || _options.headless);
        if (hasOwnHome) {
            Folders::Open({}, true);
            _options.home = Folders::Home();
        } else if (_lock.emplace(_options).IsTakenByOther())
            throw Error("another game is running with the home " + Folders::Home().string() +
                        "; --home FOLDER opens this one beside it");
        // `TakeAccount` runs even if a server was named, because it also removes the `account`
        // step, which is no step for the game.
        if (const char* account = TakeAccount(); _options.server.empty()) {
            _options.server = _server.emplace(_options.home, account).Url();
            // The download is skipped only in a fresh home and when the journey never passes the
            // title. With `account new` the option is null, so nothing is installed beforehand.
            if (hasOwnHome && account && BeginsDirectly(_steps))
                SkipFirstDownload();
        }
        if (!_pictures.empty())
            create_directories(_pictures);
    }

    // Returns true if no run stopped or logged unexpected errors and the server, if it is ours,
    // ended cleanly.
    bool Play() {
        Outcome worst = Passed;
        // For `open A, restart, open B` the first run gets `open A`. Then `first` moves to the
        // `restart`, and `++first` steps over it, so that the second run gets `open B` and is the
        // last. A `restart` at the very end still leads to one more run, without steps of its own.
        for (auto first = _steps.begin(); worst != Finished && worst != Stopped; ++first) {
            const auto end = std::ranges::find(first, _steps.end(), "restart", &Walkthrough::Step::verb);
            // Every child makes a new `Looks`, so it has to be told how many looks came before it
            // in the whole journey.
            const int looksBefore = int(std::ranges::count(_steps.begin(), first, "look", &Walkthrough::Step::verb));
            // The outcomes are ordered by severity, so the maximum keeps an earlier `LoggedErrors`
            // although a later run passes. Logged errors do not end the journey; `Stopped` does.
            worst = std::max(worst,
                             InChildProcess([&] { return RunGame({first, end}, looksBefore, end == _steps.end()); }));
            if ((first = end) == _steps.end())
                break;
        }
        return (!_server || _server->Stop()) && worst <= Finished;
    }

  private:
    /// Returns the server's option for new accounts, if they need one.
    const char* TakeAccount() {
        static const std::map<std::string, const char*> options{{"new", nullptr}, {"veteran", "--veteran"}};
        // Only the very first step can choose the account. Without one the server is told to skip
        // the tutorial; `account veteran` gives `--veteran`, and `account new` gives null, thus no
        // option.
        if (_steps.empty() || _steps.front().verb != "account")
            return "--skip-tutorial";
        const Walkthrough::Step step = _steps.front();
        const auto option = options.find(step.argument);
        if (option == options.end())
            throw Error(step.Where() + ": the accounts are new and veteran");
        _steps.erase(_steps.begin());
        return option->second;
    }

    // Runs in the child process. It defines the verbs first, then sets up the game, and starts the
    // steps as a coroutine that advances while `application.Run()` is running. The locals that the
    // lambdas capture by reference live until that call has returned.
    Outcome RunGame(Steps steps, int looksBefore, bool isLast) {
        // The title goes behind any leading clock steps: `clock, tap` becomes `clock, open Title,
        // tap`. An empty part, as after a final `restart`, simply opens the title.
        if (!BeginsDirectly(steps))
            steps.insert(FindStart(steps), {"open", "Title", _options.screen, 1});
        if (_failures && isLast) // a call that has just begun may fail, too
            steps.push_back({"settle", "", _options.screen, 0});

        const auto walkthrough = std::make_shared<Walkthrough>();
        const auto looks = std::make_shared<Looks>(_pictures, looksBefore, _photos);
        DefineGameSteps(*walkthrough, _server ? &*_server : nullptr);
        // Captures its switches by value and turns into a finished task when audits are off, so
        // callers need not ask. They are off in a window, while times are measured, and while
        // calls fail.
        const auto audit = [looks, isOn = _options.headless && !_printsTimes && !_failures](std::string where) {
            return isOn ? looks->AuditAsync(std::move(where)) : Done();
        };
        DefineMonkey(*walkthrough, _server ? &*_server : nullptr, audit);
        walkthrough->SetBeforeInput([audit, failures = _failures](const Walkthrough::Step& step) {
            audit("before " + step.Where()).Forget();
            if (failures)
                failures->ObserveScreen();
        });
        // Steps wait while this is true. An open question about a failed call counts as busy, too,
        // or the next step would tap into it.
        walkthrough->SetBusyTest([failures = _failures] {
            const bool takesAnyTouch{Scenes::Find<MusicUnlockAnimationModule>()}; // though no control can be reached
            return (Zarodor::Input::InputBlockController::IsBlocking() && !takesAnyTouch) ||
                   (failures && failures->IsAsking());
        });
        walkthrough->Define("memory", [](const Walkthrough::Step&) {
            PrintMemory();
            return Done();
        });
        walkthrough->Define("look", [&](Walkthrough::Step step) {
            // When nothing is to be photographed, a look still waits for the game to settle, so
            // that the following steps find the same state. With " now" it does not wait.
            if (!_printsTimes && !_failures)
                return looks->TakeAsync(walkthrough, step);
            // An audit and a picture take longer than any frame of the game, and a question may be open.
            return Contains(step.argument, " now") ? Done() : walkthrough->SettleAsync();
        });

        if (_printsTimes)
            PrepareHeap(); // as for a player
        Application application(_options);
        if (_options.headless)
            Random::Shared() = Random(1); // the same pictures in every run
        GlobalInitializer::Initialize();
        Scheduler::Call([] { Option::Current().ApplyVolumes(); });
        LoginSaveData::InitUrl = _options.server;
        if (_server)
            MoveClock(&*_server, "+0s"); // a device's clock is right before the first answer, too
        // There is room for one filter. Failures come before slow calls, and with neither the
        // pointer is null.
        ServiceCaller::SetLastFilter(_failures ? std::shared_ptr<IClientFilter>(_failures) : _slowCalls);
        if (_failures && _server)
            _failures->SetServer(&*_server);

        if (_printsTimes)
            PrintTimesAsync().Forget();
        // Stays like this if the game ends before the steps do, for example because its window is
        // closed.
        Outcome outcome = Stopped;
        // After the last run a window stays open for the player to go on, and a headless game with
        // a number of frames runs on as well. Earlier runs must quit, or the next one would never
        // start.
        const bool staysOpen = isLast && (!_options.headless || _options.frames > 0);
        Hold([&](Held) -> Task<> {
            try {
                co_await (_failures ? _failures->PlayAsync(walkthrough, steps) : walkthrough->PlayAsync(steps));
                if (isLast) {
                    co_await walkthrough->SettleAsync();
                    co_await audit("at the end");
                }
                // Has to come before the outcome is set: if it throws, the run still counts as
                // `Stopped`.
                co_await RequireSameAccountAsync(_server ? &*_server : nullptr);
                // `Finished` makes `Play` leave out the remaining runs, since the failing call has
                // been dealt with.
                outcome = _failures && _failures->IsDone() ? Finished : Passed;
                if (staysOpen)
                    co_return;
                if (!_options.screenshot.empty())
                    co_await walkthrough->SettleAsync();
            } catch (const std::exception& error) {
                Log::Error(error.what());
                Application::Quit(); // first, as the picture may fail, too: perhaps the disk is full
                if (!_pictures.empty())
                    Application::WriteScreenshot(_pictures / "failed.png");
            }
            Application::Quit();
        }).Forget();
        if (!_sound.empty())
            Mixer::Main().StartRecording(_sound);
        application.Run();
        Mixer::Main().StopRecording();
        // The sheets are made once, by the last run or the one that stops the journey, when the
        // folder holds the pictures of all runs.
        if (!_pictures.empty() && _photos == Looks::Photos::All && (isLast || outcome == Stopped))
            Looks::WriteContactSheets(_pictures);
        return outcome;
    }

    Options _options;
    fs::path _pictures;
    Looks::Photos _photos;
    fs::path _sound;
    bool _printsTimes;
    std::shared_ptr<Failures> _failures;
    std::shared_ptr<SlowCalls> _slowCalls;
    Steps _steps;
    // Members are destroyed in reverse order: first the server, then the folders are closed, and
    // the lock is given up after both.
    std::optional<HomeLock> _lock;
    const Disposing _closing = Disposable(Folders::Close); ///< deletes a temporary home, once the server has ended
    std::optional<ServerProcess> _server;
};

/// Removes an option with its value from the arguments, and returns the value; empty if it is not there.
std::string TakeOption(std::vector<char*>& arguments, std::string_view name) {
    // The distance to the end is 0 if the option is missing and 1 if its value is. In the latter
    // case it stays in the arguments for `Options::Parse` to deal with.
    const auto flag = std::ranges::find(arguments, name);
    if (arguments.end() - flag < 2)
        return {};
    std::string value = flag[1];
    arguments.erase(flag, flag + 2);
    return value;
}

std::shared_ptr<Failures> TakeFailures(std::vector<char*>& arguments) {
    using enum Failures::Kind;
    // The first of the three that has a value wins, in this order. Any other stays among the
    // arguments.
    for (const auto& [name, kind] : {std::pair("--repeat", Repeated), {"--give-up", GivenUp}, {"--refuse", Refused}})
        if (std::string call = TakeOption(arguments, name); !call.empty())
            return std::make_shared<Failures>(kind, std::move(call));
    return nullptr;
}

// Null without `--late`, which leaves calls at their own speed.
std::shared_ptr<SlowCalls> TakeSlowCalls(std::vector<char*>& arguments) {
    const std::string seconds = TakeOption(arguments, "--late");
    if (seconds.empty())
        return nullptr;
    const auto calls = std::make_shared<SlowCalls>();
    calls->seconds = ParseSeconds(seconds);
    return calls;
}

void ListScreensAndPopups() {
    const Application application({.headless = true});
    for (const std::string& name : Preview::AllScreensAndPopups())
        std::cout << name << '\n';
}

} // namespace

int main(int count, char** texts) try {
    std::vector<char*> arguments(texts, texts + count);
    if (std::ranges::count(arguments, std::string_view("--help"))) {
        std::cout << Usage;
        return 0;
    }
    if (count == 2 && arguments[1] == std::string_view("--list")) {
        ListScreensAndPopups();
        return 0;
    }
    // The runner's own options must be taken out before `Options::Parse`, which gets what is left,
    // including the program's name in front.
    const fs::path pictures = TakeOption(arguments, "--pictures");
    const fs::path sound = TakeOption(arguments, "--sound");
    const auto failures = TakeFailures(arguments);
    const auto slowCalls = TakeSlowCalls(arguments);
    const bool printsTimes = std::erase(arguments, std::string_view("--times")) > 0;
    const auto photos =
        std::erase(arguments, std::string_view("--only-problems")) ? Looks::Photos::Problems : Looks::Photos::All;
    const Options options = Options::Parse(int(arguments.size()), arguments.data());
    if (options.screen.empty())
        throw Error("name a journey, screen, popup or template; --help lists all options");
    // Only the parent gets here, as each child exits inside `InChildProcess`. The temporary
    // journey is destroyed before `main` returns, which also stops the server and cleans up the
    // home.
    return Journey(options, pictures, photos, sound, printsTimes, failures, slowCalls).Play() ? 0 : 1;
} catch (...) {
    Log::Unhandled(std::current_exception());
    return 1;
}
