#pragma once
#include "engine/core/Math.h"
#include "engine/core/Task.h"

#include <filesystem>
#include <functional>
#include <map>
#include <vector>

namespace engine {

class WalkthroughTarget;

/// Does what a player would do, from a file with one step a line. `docs/journeys.md` lists the steps.
///
///     tap Footer/Music
///     expect Select a song
///     tap "OK"            # a comment
class Walkthrough : public Retained {
  public:
    struct Step {
        std::string verb, argument;
        std::filesystem::path file;
        int line = 0;

        /// "file:line: verb argument", for messages.
        std::string Where() const;
    };

    /// Reads the steps of a file, with those of the files that it includes.
    static std::vector<Step> Read(const std::filesystem::path& file);
    /// Plays a file with the built-in steps only.
    static Task<> Play(std::filesystem::path file);

    /// Adds a kind of step. It fails by throwing an `Error`.
    void Define(std::string verb, std::function<Task<>(Step)> action) { _actions[std::move(verb)] = std::move(action); }
    /// Sets the function that reports whether the game is still loading something.
    void SetBusyTest(std::function<bool()> isBusy) { _isBusy = std::move(isBusy); }

    /// Sets a function that is called two frames before a touch of a target or the back key takes effect, so that an
    /// observer can see where the previous steps have led.
    void SetBeforeInput(std::function<void(const Step&)> observe) { _beforeInput = std::move(observe); }

    /// Ends with the last step. A failing step logs what is visible, and throws an error that names file, line and
    /// step.
    Task<> PlayAsync(std::vector<Step> steps);

    /// Lets `PlayAsync` end with `OperationCanceled`, before its next step or touch at the latest.
    void Stop() { _isStopped = true; }
    /// The step that is being played.
    const Step& Current() const { return _current; }

    /// Waits until the game is idle and the texts on the screen have stopped moving, or gives up on the latter.
    Task<> SettleAsync();

  private:
    void ThrowIfStopped() const;
    Task<> DoAsync(Step step);
    /// Waits until a finger reaches the target and it no longer moves fast.
    Task<Vector2> ReachAsync(WalkthroughTarget target, double patience);
    Task<> PressAsync(std::string what, double seconds, double patience);
    /// Taps whichever notice is shown, until the goal is.
    Task<> DismissUntilAsync(std::vector<std::string> notices, std::string goal, double patience);

    // The built-in steps: `patience` is how many seconds they wait for what they need.

    Task<> WaitAsync(std::string what, double patience);
    Task<> ExpectAsync(std::string what, double patience);
    Task<> ExpectAbsentAsync(std::string what, double patience);
    /// Whether the control can be used, or cannot.
    Task<> ExpectReactingAsync(std::string what, double patience);
    Task<> TapAsync(std::string what, double patience);
    Task<> HoldAsync(std::string what, double patience);
    /// "List up 400" or "Card onto Slot".
    Task<> DragAsync(std::string what, double patience);
    /// "List down to Target": drags the list by a third of its size at a time, until the middle of the target is shown.
    Task<> ScrollAsync(std::string what, double patience);
    /// Taps something for as long as it is shown, or notices until a goal is: "Notice or Other until Goal".
    Task<> DismissAsync(std::string what, double patience);
    Task<> TypeAsync(std::string what, double patience);
    Task<> PressKeyAsync(std::string what, double patience);
    Task<> GoBackAsync(std::string what, double patience);
    Task<> PauseAsync(std::string what, double patience);
    Task<> LogTreeAsync(std::string what, double patience);

    std::map<std::string, std::function<Task<>(Step)>> _actions;
    std::function<bool()> _isBusy;
    std::function<void(const Step&)> _beforeInput;
    Step _current;
    bool _isStopped = false;
};

} // namespace engine
