/*
 * Plays scripted journeys through the game. A file is first turned into a flat list of steps, with
 * included files spliced in, and `PlayAsync` then hands the steps one by one to `DoAsync`, which
 * picks an action by verb. Most built-in steps look up a `WalkthroughTarget` again and again until
 * it is ready or their patience runs out, and then act through one simulated finger, the keyboard
 * or the back key. Failures travel as `Error` up to `PlayAsync`, which adds the place in the file.
 * `_current` has to be set before an action starts, because several actions and the observer read
 * it.
 */
#include "engine/app/Walkthrough.h"

#include "engine/app/Application.h"
#include "engine/app/WalkthroughTarget.h"
#include "engine/core/FrameCost.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/draw/Screen.h"
#include "engine/input/BackKey.h"
#include "engine/input/Keyboard.h"
#include "engine/input/Touches.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/controls/Selectable.h"
#include "engine/ui/inspect/ScreenSurvey.h"

#include <fstream>
#include <sstream>

namespace engine {
namespace {

using Target = WalkthroughTarget;

// The gestures share this one touch source, so a gesture has to lift the finger before the next
// one presses it.
constexpr Touches::Source Finger = -10;
// Seconds that a step waits unless it says "within", and also how long `SettleAsync` puts up with
// a busy game.
constexpr double UsualPatience = 30;

double ParseNumber(const std::string& text) {
    char* end = nullptr;
    const double number = std::strtod(text.c_str(), &end);
    // `strtod` accepts an empty text and stops quietly at trailing characters, so both are checked
    // here. The negated comparison also rejects NaN, which `number < 0` would let through.
    if (text.empty() || *end || !(number >= 0))
        throw Error("not a number: " + text);
    return number;
}

/// Removes "WORD NUMBER" from the end of an argument and returns the number.
std::optional<double> TakeOption(std::string& argument, const std::string& word) {
    // The blanks around the word keep it from matching inside a name. In "List within 5" the match
    // starts at 4, the number at 4 + 6 + 2 = 12, and "List" remains.
    const size_t start = argument.rfind(' ' + word + ' ');
    if (start == argument.npos)
        return std::nullopt;
    const std::string number = argument.substr(start + word.size() + 2);
    // Words that merely look like an option stay part of the argument, as in "Sit within reach".
    if (number.find_first_not_of("0123456789.") != number.npos)
        return std::nullopt;
    argument.resize(start);
    return ParseNumber(number);
}

/// Retries until the attempt no longer throws; throws its last error when that takes too long.
template <class F> Task<std::invoke_result_t<F>> Eventually(F attempt, double patience) {
    // The attempt runs at least once, even if the patience is zero or negative; `ReachAsync`
    // relies on that when its time is used up.
    const double start = Time::RealNow();
    for (;;) {
        try {
            const FrameCost::Aside aside;
            co_return attempt();
        } catch (const Error&) {
            // The delay stands after the handler because C++ does not allow `co_await` inside a
            // `catch` block.
            if (Time::RealNow() >= start + patience)
                throw;
        }
        // An attempt is expensive, so attempts become less frequent after two seconds.
        co_await RealDelay(Time::RealNow() - start < 2 ? 0.04 : 0.2);
    }
}

/// Lifts the finger after a while, and completes when the game has handled that.
Task<> LiftAsync(double seconds) {
    co_await RealDelay(seconds);
    Touches::Release(Finger);
    co_await NextFrame();
    co_await NextFrame();
}

// Moves the finger in ten equal steps, one a frame, so that the game sees a drag and not a jump.
// From x = 100 to 300 it passes 120, 140 and so on, and the last step lands exactly on `to`.
// Without the cast to float, the division would give 0 until the last step.
Task<> SlideAsync(Vector2 from, Vector2 to) {
    constexpr int Frames = 10;
    Touches::Press(Finger, from);
    for (int i = 1; i <= Frames; ++i) {
        co_await NextFrame();
        Touches::Move(Finger, Lerp(from, to, float(i) / Frames));
    }
    co_await LiftAsync(0.2); // the finger rests before it is lifted, so that nothing is flung
}

/// Removes a direction from the end of an argument and returns it.
Vector2 TakeDirection(std::string& argument) {
    static const std::map<std::string, Vector2> directions = {
        {"up", {0, 1}}, {"down", {0, -1}}, {"left", {-1, 0}}, {"right", {1, 0}}};
    // Without a blank, `blank + 1` wraps around to 0 and the whole argument is looked up. A lone
    // "up" is thus found, but still rejected below, because it leaves no target.
    const size_t blank = argument.rfind(' ');
    const auto direction = directions.find(argument.substr(blank + 1));
    if (blank == argument.npos || direction == directions.end())
        throw Error("say where to: up, down, left or right");
    argument.resize(blank);
    return direction->second;
}

/// Waits until the edited field has handled the input.
Task<> EditAsync(std::function<void()> edit, double patience) {
    // The field may open some frames after the tap that asked for it, so input sent at once could
    // arrive too early.
    co_await Eventually(
        [] {
            if (!Keyboard::IsOpen())
                throw Error("no text is being edited");
        },
        patience);
    edit();
    co_await NextFrame();
}

// `PressKeyAsync` calls this before it starts to wait, so a misspelt key fails at once and not
// after the patience has run out.
TextKey ParseKey(const std::string& name) {
    static const std::map<std::string, TextKey> keys = {{"Enter", TextKey::Enter},
                                                        {"Backspace", TextKey::Backspace},
                                                        {"SelectAll", TextKey::SelectAll},
                                                        {"Left", TextKey::Left},
                                                        {"Right", TextKey::Right}};
    if (const auto key = keys.find(name); key != keys.end())
        return key->second;
    throw Error("the keys are Enter, Backspace, SelectAll, Left and Right");
}

/// Changes whenever a text appears, changes, moves or fades.
size_t HashOfTexts() {
    const FrameCost::Aside aside;
    size_t hash = 0;
    for (const Graphic* graphic : Canvas::AllGraphics())
        if (const auto* label = dynamic_cast<const Label*>(graphic)) {
            // Positions count in whole pixels and opacity in steps of 1/50, so that tiny drifts do
            // not look like motion: 0.5 and 0.505 both give 25. The number of visible characters
            // makes a text that is still being typed out count as changing.
            const Vector2 position = Canvas::ToScreen(label->transform());
            for (const size_t value : {std::hash<std::string>()(label->Text()), size_t(label->VisibleCharacters()),
                                       size_t(std::lround(position.x)), size_t(std::lround(position.y)),
                                       size_t(std::lround(ScreenSurvey::AlphaOf(*label) * 50))})
                hash = hash * 31 + value;
        }
    return hash;
}

// Appends the steps in playing order; those of an included file take the place of the `include`
// line. The first file has depth 0, and an `include` in a file of depth 8 is refused, which also
// ends a file that includes itself.
void ReadInto(const std::filesystem::path& file, std::vector<Walkthrough::Step>& steps, int depth) {
    constexpr int DeepestInclude = 8;
    std::ifstream input(file);
    if (!input)
        throw Error("cannot read " + file.string());
    std::string line;
    for (int number = 1; std::getline(input, line); ++number) {
        // With a blank at both ends, a comment sign is also found at the start or end of a line.
        // "# note" becomes " # note " and leaves nothing, while the sign in `Cell#3` has no blanks
        // around it and stays.
        line = ' ' + line + ' ';
        const std::string text = Trim(line.substr(0, line.find(" # ")));
        if (text.empty())
            continue;
        // A verb without an argument, such as "settle", has no blank. The minimum then gives the
        // length of the text, so the verb is all of it and the argument is empty.
        const size_t blank = std::min(text.find(' '), text.size());
        Walkthrough::Step step{text.substr(0, blank), Trim(text.substr(blank)), file, number};
        // An included path is relative to the folder of the file that names it. Its steps carry
        // their own file and line, so that messages point to where they are written.
        if (step.verb != "include")
            steps.push_back(std::move(step));
        else if (depth == DeepestInclude)
            throw Error(step.Where() + ": the files include each other");
        else
            ReadInto((file.parent_path() / step.argument).lexically_normal(), steps, depth + 1);
    }
}

} // namespace

// The trimming removes the blank that a step without an argument would leave at the end.
std::string Walkthrough::Step::Where() const {
    return file.string() + ":" + std::to_string(line) + ": " + Trim(verb + ' ' + argument);
}

// Everything is read before the first step is played, so an unreadable include fails before the
// game is touched.
std::vector<Walkthrough::Step> Walkthrough::Read(const std::filesystem::path& file) {
    std::vector<Step> steps;
    ReadInto(file, steps, 0);
    return steps;
}

Task<> Walkthrough::Play(std::filesystem::path file) {
    // The temporary pointer lives until the whole expression has been awaited, which keeps the
    // walkthrough alive while it plays.
    co_await std::make_shared<Walkthrough>()->PlayAsync(Read(file));
}

Task<> Walkthrough::PlayAsync(std::vector<Step> steps) {
    for (const Step& step : steps)
        try {
            ThrowIfStopped();
            co_await DoAsync(step);
        } catch (const Error& error) {
            // If the walkthrough was stopped in the meantime, the error is dropped and the end is
            // reported as a cancellation, not as a failed step.
            ThrowIfStopped();
            Log::Info("On the screen:\n" + ScreenSurvey().Describe());
            throw Error(step.Where() + ": " + error.what());
        }
}

// `Stop` only sets the flag, so a wait that is under way goes on until the code next comes by
// here.
void Walkthrough::ThrowIfStopped() const {
    if (_isStopped)
        throw OperationCanceled();
}

Task<> Walkthrough::SettleAsync() {
    constexpr double Interval = 0.25, LongestMotion = 3;
    constexpr int QuietIntervals = 2;
    const double end = Time::RealNow() + UsualPatience;
    double idleSince = Time::RealNow();
    size_t hash = HashOfTexts();
    // Two quiet intervals in a row are needed, so this takes at least half a second. A text that
    // never rests, such as a ticker, ends the wait about three seconds after the game was last
    // busy.
    for (int quiet = 0; quiet < QuietIntervals && Time::RealNow() < idleSince + LongestMotion;) {
        co_await RealDelay(Interval);
        // `HashOfTexts` is evaluated before the exchange, so `before` receives the previous hash
        // and `hash` the new one.
        const size_t before = std::exchange(hash, HashOfTexts());
        quiet = hash == before ? quiet + 1 : 0;
        if (_isBusy && _isBusy()) {
            if (Time::RealNow() >= end)
                throw Error("the game is still loading or blocks input");
            // While the game is busy, neither the quiet intervals nor the three seconds count;
            // both start afresh once it is idle.
            quiet = 0;
            idleSince = Time::RealNow();
        }
    }
}

Task<Vector2> Walkthrough::ReachAsync(Target target, double patience) {
    constexpr float MostMovement = 4; // pixels a frame
    const double end = Time::RealNow() + patience;
    std::optional<Vector2> before;
    for (;;) {
        // Only the time that is left is passed on, so that the retries of one turn do not extend
        // the whole wait.
        const Vector2 point = co_await Eventually([target] { return target.Reach(); }, end - Time::RealNow());
        ThrowIfStopped();
        // Two looks in successive turns must lie less than four pixels apart: from 10 to 16 it
        // waits on, from 16 to 18 it accepts. When the time is up, a target that still moves is
        // taken where it is.
        if ((before && (point - *before).Length() < MostMovement) || Time::RealNow() >= end)
            co_return point;
        before = point;
        // This runs once a turn, so a moving target can cause several calls before the touch.
        if (_beforeInput)
            _beforeInput(_current);
        co_await NextFrame();
    }
}

Task<> Walkthrough::PressAsync(std::string what, double seconds, double patience) {
    if (what.starts_with("at ")) {
        Vector2 share;
        if (!(std::istringstream(what.substr(3)) >> share.x >> share.y))
            throw Error("say where, as shares of the screen from its top left corner: at 0.5 0.5");
        // Shares count from the top, but screen coordinates from the bottom. On a screen of 1000
        // by 800, "at 0.5 0.25" presses at (500, 600). No target is looked up here, so there is
        // neither a wait nor a call to the observer.
        Touches::Press(Finger, Screen::Size() * Vector2(share.x, 1 - share.y));
    } else
        Touches::Press(Finger, co_await ReachAsync(Target(what), patience));
    co_await LiftAsync(seconds);
}

Task<> Walkthrough::DragAsync(std::string what, double patience) {
    if (const size_t onto = what.find(" onto "); onto != what.npos) {
        const Target goal(what.substr(onto + 6));
        const Vector2 start = co_await ReachAsync(Target(what.substr(0, onto)), patience);
        // The goal only has to be found. Unlike the start, it need not take touches itself.
        const Vector2 end =
            co_await Eventually([goal] { return ScreenSurvey::BoundsOf(goal.Find()).Center(); }, patience);
        co_return co_await SlideAsync(start, end);
    }
    // "List up 400" is taken apart from its end: first the distance, then the direction, and what
    // remains is the target.
    const size_t blank = what.rfind(' ');
    const float distance = float(ParseNumber(what.substr(blank + 1)));
    // If there is no blank, the text keeps its length and `TakeDirection` reports the mistake.
    what.resize(std::min(blank, what.size()));
    const Vector2 direction = TakeDirection(what);
    const Target target(what);
    const Vector2 start = co_await ReachAsync(target, patience);
    // The distance is in units of the target's own space. If its x axis has length 0.5 in the
    // world, 400 becomes 200.
    const float scale = target.Find().transform().LocalToWorld().Direction({1, 0, 0}).Length();
    co_await SlideAsync(start, start + direction * (distance * scale));
}

Task<> Walkthrough::ScrollAsync(std::string what, double patience) {
    constexpr int MostDrags = 60;
    const size_t to = what.find(" to ");
    if (to == what.npos)
        throw Error("say what and how far: List down to \"Last row\"");
    const Target goal(what.substr(to + 4));
    what.resize(to);
    const Vector2 direction = TakeDirection(what);
    const Target list(what);
    // Seeing an edge is not enough: the middle must lie inside the clipping area. `IsVisible` has
    // to come first, because it turns a failed search into false, whereas `FindAll` would throw.
    const auto isThere = [goal] {
        return goal.IsVisible() && std::ranges::any_of(goal.FindAll(), [](const GameObject* object) {
                   return ScreenSurvey::ClipOf(*object).Contains(ScreenSurvey::BoundsOf(*object).Center());
               });
    };
    // The goal is checked after `ReachAsync`, when the list has slowed down, and once more after
    // the last of the 60 drags.
    for (int drags = 0;; ++drags) {
        const Vector2 start = co_await ReachAsync(list, patience);
        if (isThere())
            co_return;
        if (drags == MostDrags)
            throw Error("it did not come into view");
        // The finger moves against the wanted direction: for "down" in a list 900 high it goes up
        // by 300. The product with the direction keeps only the axis that is scrolled.
        co_await SlideAsync(start, start - direction * ScreenSurvey::BoundsOf(list.Find()).Size() / 3);
    }
}

Task<> Walkthrough::DismissAsync(std::string what, double patience) {
    constexpr int MostTaps = 20;
    if (const auto halves = Split(what, " until "); halves.size() == 2)
        co_return co_await DismissUntilAsync(Split(halves[0], " or "), halves[1], patience);
    const Target target(what);
    // A notice may still be about to open. If none is shown after this, the step succeeds without
    // a tap.
    co_await SettleAsync();
    for (int taps = 0; target.IsVisible(); ++taps) {
        if (taps == MostTaps)
            throw Error("it keeps coming back");
        co_await PressAsync(what, 0, patience);
        co_await SettleAsync();
    }
}

Task<> Walkthrough::DismissUntilAsync(std::vector<std::string> notices, std::string goal, double patience) {
    constexpr double Pause = 0.5; // else a text that fades in and out could be looked for whenever it is out
    // The limit is checked only between taps, and a tap has its own patience, so the step can last
    // longer than this.
    const double end = Time::RealNow() + 2 * patience;
    for (co_await SettleAsync(); !Target(goal).IsVisible(); co_await SettleAsync()) {
        if (Time::RealNow() >= end)
            throw Error(goal + " does not appear");
        // The goal is looked for before the notices, so nothing is tapped once it is shown. Among
        // several notices, the first in the written order is tapped.
        const auto shown = std::ranges::find_if(notices, [](auto& notice) { return Target(notice).IsVisible(); });
        if (shown != notices.end())
            co_await PressAsync(*shown, 0, patience);
        else
            co_await RealDelay(Pause);
    }
}

Task<> Walkthrough::WaitAsync(std::string what, double patience) {
    // The target is built outside the attempt, so a malformed description fails at once. An object
    // only has to be active, a text has to be readable.
    co_await Eventually([target = Target(what)] { target.Find(); }, patience);
}

Task<> Walkthrough::ExpectAsync(std::string what, double patience) {
    // Without quotes the whole argument is taken as a text: `Select a song` becomes `"Select a
    // song"`. With them it is a normal target, such as `Popup/"OK"`.
    return WaitAsync(Contains(what, "\"") ? what : '"' + what + '"', patience);
}

Task<> Walkthrough::ExpectAbsentAsync(std::string what, double patience) {
    co_await SettleAsync(); // otherwise the step could pass just before the target appears
    co_await Eventually(
        [target = Target(what)] {
            // A target that cannot be found counts as not visible, so it passes as absent.
            if (target.IsVisible())
                throw Error("it is shown");
        },
        patience);
}

Task<> Walkthrough::ExpectReactingAsync(std::string what, double patience) {
    co_await SettleAsync();
    // Serves both "enabled" and "disabled"; the verb in `_current` tells which state is wanted.
    co_await Eventually(
        [target = Target(what), wanted = _current.verb == "enabled"] {
            if (target.Control().CanReact() != wanted)
                throw Error(wanted ? "it is switched off" : "it is switched on");
        },
        patience);
}

Task<> Walkthrough::TapAsync(std::string what, double patience) {
    // "Next times 3" searches for the target anew before each of the three taps, so it may move in
    // between. A count of 0 taps nothing.
    for (int left = int(TakeOption(what, "times").value_or(1)); left > 0; --left)
        co_await PressAsync(what, 0, patience);
}

Task<> Walkthrough::HoldAsync(std::string what, double patience) {
    const double seconds = TakeOption(what, "for").value_or(0.6);
    co_await PressAsync(what, seconds, patience);
}

Task<> Walkthrough::TypeAsync(std::string, double patience) {
    // Takes the argument from `_current`, because `DoAsync` may have cut an ending such as "within
    // 5" from the one passed in.
    return EditAsync([text = _current.argument] { Keyboard::Type(text); }, patience);
}

Task<> Walkthrough::PressKeyAsync(std::string what, double patience) {
    return EditAsync([key = ParseKey(what)] { Keyboard::Press(key); }, patience);
}

Task<> Walkthrough::GoBackAsync(std::string, double) {
    // Only asks whether a busy test has been set; `SettleAsync` is what calls it.
    if (_isBusy) // the key is ignored while the game is busy
        co_await SettleAsync();
    if (_beforeInput) {
        _beforeInput(_current);
        co_await NextFrame(); // the key takes effect at once, a touch only after two frames
        co_await NextFrame();
    }
    BackKey::Press();
    co_await NextFrame();
}

Task<> Walkthrough::PauseAsync(std::string what, double) { co_await RealDelay(ParseNumber(what)); }

Task<> Walkthrough::LogTreeAsync(std::string what, double) {
    co_await SettleAsync();
    // The pointer refers to an object of the scene, not to the temporary target. The object is
    // looked up once, without retries.
    Log::Info(ScreenSurvey::DumpTree(what.empty() ? nullptr : &Target(what).Find()));
}

Task<> Walkthrough::DoAsync(Step step) {
    // The common signature lets the patience be read in one place, even for steps that ignore it.
    static const std::map<std::string, Task<> (Walkthrough::*)(std::string, double)> builtIn = {
        {"wait", &Walkthrough::WaitAsync},
        {"expect", &Walkthrough::ExpectAsync},
        {"absent", &Walkthrough::ExpectAbsentAsync},
        {"enabled", &Walkthrough::ExpectReactingAsync},
        {"disabled", &Walkthrough::ExpectReactingAsync},
        {"tap", &Walkthrough::TapAsync},
        {"hold", &Walkthrough::HoldAsync},
        {"drag", &Walkthrough::DragAsync},
        {"scroll", &Walkthrough::ScrollAsync},
        {"dismiss", &Walkthrough::DismissAsync},
        {"type", &Walkthrough::TypeAsync},
        {"key", &Walkthrough::PressKeyAsync},
        {"back", &Walkthrough::GoBackAsync},
        {"escape", &Walkthrough::GoBackAsync},
        {"pause", &Walkthrough::PauseAsync},
        {"tree", &Walkthrough::LogTreeAsync},
    };
    _current = step;
    // Defined actions come first, so they can replace a built-in verb. They receive the whole
    // argument, including a "within".
    if (const auto action = _actions.find(step.verb); action != _actions.end())
        co_return co_await action->second(step);
    if (step.verb == "settle")
        co_return co_await SettleAsync();
    if (step.verb == "screenshot")
        co_return Application::WriteScreenshot(step.argument);

    const auto action = builtIn.find(step.verb);
    if (action == builtIn.end())
        throw Error("there is no such step");
    std::string what = step.argument;
    // "within" has to be the last option: "Next times 3 within 10" leaves "Next times 3" for
    // `TapAsync`.
    const double patience = TakeOption(what, "within").value_or(UsualPatience);
    co_await (this->*action->second)(std::move(what), patience);
}

} // namespace engine
