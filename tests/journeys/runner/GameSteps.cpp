/*
 * Gives journeys the verbs that drive the game itself: opening screens, moving the server's clock,
 * playing or finishing a song, signing in and comparing accounts. DefineGameSteps ties each verb
 * to a function that returns a task, and a step fails when its function throws. Steps that wait do
 * so frame by frame or with short delays, up to a limit in real time. The journey's own server may
 * be null: then the account is not compared, while moving the clock or disturbing a room throws.
 */
#include "tests/journeys/runner/GameSteps.h"

#include "client/api/DateTimeHelper.h"
#include "client/api/hubs/HubConnection.h"
#include "client/app/popups/PopupRoot.h"
#include "client/data/player/Player.h"
#include "client/live/flow/LiveMainPresenter.h"
#include "client/live/notes/NoteManager.h"
#include "client/live/play/SoundManager.h"
#include "client/live/results/LiveResultScoreGaugePresenter.h"
#include "client/live/results/score/LiveResultScorePresenter.h"
#include "client/scenes/title/TermsOfServiceAgreementPopup.h"
#include "engine/core/FrameCost.h"
#include "engine/core/Text.h"
#include "engine/device/ApplicationEvents.h"
#include "engine/device/OtherPrograms.h"
#include "engine/input/TouchScript.h"
#include "engine/storage/Folders.h"
#include "engine/wire/Json.h"
#include "tests/client/live/RobotPlayer.h"
#include "tests/journeys/runner/Differences.h"
#include "tests/journeys/runner/Preview.h"
#include "tests/journeys/runner/ServerProcess.h"
#include "tests/support/Browser.h"

namespace Zav {
namespace {

// In seconds of real time, for a screen to load or a song to begin.
constexpr double Patience = 60;

/// "+90s", "+30m", "+5h" or "+2d".
TimeSpan ParseDuration(const std::string& text) {
    static const std::map<std::string, double> units = {{"s", 1}, {"m", 60}, {"h", 3600}, {"d", 86400}};
    char* end = nullptr;
    const double count = std::strtod(text.c_str(), &end);
    // The number ends where the unit begins, and the whole rest has to be a unit: "+5h" gives 5
    // and "h", hence 18000 seconds. "+5" leaves an empty rest, which is not in the map, and
    // throws.
    if (const auto unit = units.find(end); unit != units.end())
        return TimeSpan::FromSeconds(count * unit->second);
    throw Error("the units are s, m, h and d");
}

/// The connection to a room breaks, hangs or refuses something with its next message.
void DisturbRoom(ServerProcess* server, const std::string& how) {
    if (!server)
        throw Error("only a journey's own server can do this");
    server->Command("room " + how);
    if (how == "freeze")
        HubConnection::StopFrameWaits();
}

/// Ends early when a popup appears, because a screen that is loading may be waiting for its answer.
Task<> OpenAsync(Walkthrough::Step step) {
    const double end = Time::RealNow() + Patience;
    Task<> opening = Preview::OpenAsync(step.argument, step.file.parent_path());
    while (!opening.IsDone() && !PopupRoot::AnyPopup()) {
        if (Time::RealNow() >= end)
            throw Error("it does not finish loading");
        co_await NextFrame();
    }
    // With a popup open, waiting for the task could block the very step that is to answer the
    // popup, so the loading goes on by itself.
    if (opening.IsDone())
        co_await opening;
    else
        opening.Forget();
}

/// Judges all remaining notes alike, and ends the song.
Task<> FinishLiveAsync(Walkthrough::Step step) {
    // The keys are all that follows the verb, so "finish live great" looks up "live great".
    static const std::map<std::string, Evaluation> judgements = {{"live", Evaluation::JustPerfect},
                                                                 {"live great", Evaluation::Great},
                                                                 {"live good", Evaluation::Good},
                                                                 {"live miss", Evaluation::Miss}};
    const auto judgement = judgements.find(step.argument);
    if (judgement == judgements.end())
        throw Error("say: finish live [great|good|miss]");
    for (const double end = Time::RealNow() + Patience; !IsSongPlaying(); co_await RealDelay(0.1))
        if (Time::RealNow() >= end)
            throw Error("no song is playing");

    auto notes = Scenes::FindAll<Note>(true);
    const auto manager = Scenes::Find<NoteManager>();
    // Templates are found among the notes too, but have no data to judge.
    std::erase_if(notes, [&](const Ptr<Note>& note) {
        const bool isTemplate = !note->Data;
        return isTemplate || std::ranges::count(manager->HoldingNotes(), note) > 0; // a held one has been judged
    });
    // The notes are judged in the order of the song, and those of the same time stay in the order
    // in which they were found.
    std::ranges::stable_sort(notes, {}, [](const Ptr<Note>& note) { return note->Time(); });
    {
        const FrameCost::Aside aside; // players judge them one by one
        const auto live = Scenes::Find<LiveMainPresenter>();
        for (const Ptr<Note>& note : notes)
            live->EvaluateNote(*note, judgement->second);
    }
    Scenes::Find<SoundManager>()->StopForSkip();
    co_await NextFrame();
}

/// Somebody plays the song from now on: without a mistake, or up to an eighth of a second early or late.
Task<> PlayNotesAsync(Walkthrough::Step step) {
    const bool isBad = step.argument == "notes badly";
    if (step.argument != "notes" && !isBad)
        throw Error("say: play notes [badly]");
    // The manager can exist before its charts do, and the first chart is read below without
    // another check.
    const auto hasNotes = [] {
        const auto notes = Scenes::Find<NoteManager>();
        return notes && !notes->ChartDataList().empty();
    };
    // In a window the live appears before its notes.
    for (const double end = Time::RealNow() + Patience; !hasNotes(); co_await NextFrame())
        if (Time::RealNow() >= end)
            throw Error("no song is playing");

    const FrameCost::Aside aside;
    const auto file = Folders::TemporaryCache() / "touches.txt";
    RobotPlayer(*Scenes::Find<NoteManager>()->ChartDataList().front(), RobotPlayer::With::Fingers, isBad ? 0.125f : 0)
        .Write(file);
    // Nothing here waits for the touches to end, so a journey that needs the end of the song has
    // to wait for it in a later step.
    TouchScript::Start(file);
}

/// Only a new account is asked.
Task<> AgreeToTermsAsync(Walkthrough& walkthrough, Walkthrough::Step step) {
    // The popup may still be about to appear, so looking for it at once could miss it. An account
    // that is not asked passes this step without a tap.
    co_await walkthrough.SettleAsync();
    if (!Scenes::Find<TermsOfServiceAgreementPopup>())
        co_return;
    // The taps take over the file and line of the step that they stand for.
    const std::vector<Walkthrough::Step> taps{{"tap", "Popup/Toggle", step.file, step.line},
                                              {"tap", "Popup/\"Agree\"", step.file, step.line}};
    co_await walkthrough.PlayAsync(taps);
}

/// Players wait as long as the journey has taken, apart from what they read.
Task<> RequireSpeedAsync(Walkthrough::Step step) {
    if (const double limit = ParseSeconds(step.argument), seconds = Time::RealNow(); seconds > limit)
        throw Error(Format("{0:0} s have passed", seconds));
    return Done();
}

// Signs in at the address that the game opened last, and passes the link that results back to the
// game. The name is what follows "in as ".
Task<> SignInAsync(Walkthrough::Step step) {
    constexpr std::string_view Words = "in as ";
    if (!step.argument.starts_with(Words) || OtherPrograms::Opened().empty())
        throw Error("expected \"sign in as NAME\", after the game has opened the browser");
    ApplicationEvents::OpenLink(
        co_await SignInWithBrowserAsync(OtherPrograms::Opened().back(), step.argument.substr(Words.size())));
}

using Differences = std::vector<std::string>;

// The data that PretendAccount was called on. While the player's data is still this very object,
// it is not compared with the server's.
std::shared_ptr<const UserResponse> pretended;

// Of 15 differences, 12 are listed, followed by "and 3 more".
std::string DescribeDifferences(const Differences& differences) {
    constexpr size_t MostShown = 12;
    std::string text = "the game's copy of the account differs from the server's:";
    for (size_t i = 0; i < std::min(differences.size(), MostShown); ++i)
        text += "\n    " + differences[i];
    return differences.size() > MostShown ? text + Format("\n    and {0} more", differences.size() - MostShown) : text;
}

/// What may differ.
bool IsIntended(const std::string& difference) {
    if (difference.starts_with("Profile.LastLoginAt: ")) // each call renews it, for others to see
        return true;
    // The names are compared as beginnings, so a field also covers what lies below it, such as a
    // single card in Inventory.Cards.
    const auto isAnyOf = [&](std::initializer_list<std::string_view> fields) {
        return std::ranges::any_of(fields, [&](std::string_view field) { return difference.starts_with(field); });
    };
    // The results of a song count up levels and bonds, so the game stores these only on the page that shows them.
    if (Scenes::Find<LiveMainPresenter>() || Scenes::Find<LiveResultScoreGaugePresenter>() ||
        Scenes::Find<LiveResultScorePresenter>())
        return isAnyOf({"Profile.Level", "Profile.ProfileCard", "Profile.FavoriteCards", "Profile.UiCard",
                        "Inventory.Cards", "UnitLevels"});
    // Only the result of a recording has this score.
    return Contains(difference, ".EventRaveRecordingLivePrevScore: ");
}

/// An answer may be on its way.
Task<> RequireNoneSoonAsync(std::function<Differences()> find) {
    constexpr double LongestAnswer = 3;
    // The first look comes without a delay, and a single look without differences is enough.
    // Otherwise it looks again every quarter of a second, and throws what the last look found once
    // the time is up.
    Differences differences = find();
    for (const double end = Time::RealNow() + LongestAnswer; !differences.empty(); differences = find()) {
        if (Time::RealNow() >= end)
            throw Error(DescribeDifferences(differences));
        co_await RealDelay(0.25);
    }
}

// If the first throws, the second does not run.
Task<> ThenAsync(Task<> first, std::function<void()> second) {
    co_await first;
    second();
}

} // namespace

// The whole text has to be a number, so "90s" throws. An empty text needs its own check, because
// it also leaves nothing behind the number.
double ParseSeconds(const std::string& text) {
    char* end = nullptr;
    const double seconds = std::strtod(text.c_str(), &end);
    if (text.empty() || *end)
        throw Error("not a number of seconds: " + text);
    return seconds;
}

void MoveClock(ServerProcess* server, const std::string& argument) {
    const FrameCost::Aside aside;
    if (!server)
        throw Error("only a journey's own server has a clock that can be moved");
    // "+30m" becomes "advance 1800", in whole seconds. Anything without a plus is passed on as a
    // time for the clock to show.
    const std::string command = argument.starts_with('+')
                                    ? "advance " + std::to_string(std::llround(ParseDuration(argument).TotalSeconds()))
                                    : "clock " + argument;
    // The server answers with its new time, which the game takes over so that both clocks agree.
    DateTimeHelper::SetServerTime(DateTime::Parse(server->Command(command)).value());
}

// A song that is paused or rewinding does not count, so the steps that wait for one keep waiting.
bool IsSongPlaying() {
    const auto sound = Scenes::Find<SoundManager>();
    return sound && !sound->IsFinished() && !sound->IsPaused() && !sound->IsRewinding();
}

Task<> RequireSameAccountAsync(ServerProcess* server) {
    if (!server)
        return Done();
    // Each look asks the server again, since either side may have changed meanwhile. Without
    // player data there is nothing to compare yet.
    return RequireNoneSoonAsync([server]() -> Differences {
        const FrameCost::Aside aside;
        if (!Player::Data() || Player::Data() == pretended)
            return {};
        const std::string account = server->Command(Format("account {0}", Player::Data()->Profile->Id));
        Differences differences = FindDifferences(*Player::Data(), FromJson<UserResponse>(account));
        std::erase_if(differences, IsIntended);
        return differences;
    });
}

// Has to remember the data before it is edited, or the next comparison would report what the
// journey changed on purpose.
UserResponse& PretendAccount() {
    pretended = Player::Data();
    return Player::Edit();
}

// The steps keep the pointer to the server, so it has to outlive the playing of the walkthrough.
void DefineGameSteps(Walkthrough& walkthrough, ServerProcess* server) {
    walkthrough.Define("open", OpenAsync);
    // The accounts are compared before the clock moves, and if they differ, it stays where it is.
    walkthrough.Define("clock", [server](Walkthrough::Step step) {
        return ThenAsync(RequireSameAccountAsync(server), [=] { MoveClock(server, step.argument); });
    });
    walkthrough.Define("same", [server](Walkthrough::Step) { return RequireSameAccountAsync(server); });
    walkthrough.Define("room", [server](Walkthrough::Step step) {
        DisturbRoom(server, step.argument);
        return Done();
    });
    walkthrough.Define("finish", FinishLiveAsync);
    walkthrough.Define("play", PlayNotesAsync);
    walkthrough.Define("agree",
                       [&walkthrough](Walkthrough::Step step) { return AgreeToTermsAsync(walkthrough, step); });
    walkthrough.Define("by", RequireSpeedAsync);
    walkthrough.Define("sign", SignInAsync);
}

} // namespace Zav
