#pragma once
#include "engine/core/Task.h"

#include <filesystem>
#include <functional>
#include <map>
#include <vector>

namespace engine {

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

    /// Sets a task that runs before each `tap` of a named target, and so sees where the previous taps have led.
    void SetBeforeTap(std::function<Task<>(Step)> check) { _beforeTap = std::move(check); }

    /// Ends with the last step. A failing step logs what is visible, and throws an error that names file, line and
    /// step.
    Task<> PlayAsync(std::vector<Step> steps);

    /// Waits until the game is idle and the texts on the screen have stopped moving, or gives up on the latter.
    Task<> SettleAsync();

  private:
    Task<> DoAsync(Step step);
    /// Taps something for as long as it is shown.
    Task<> DismissAsync(std::string what, double patience);
    /// Taps whichever notice is shown, until the goal is.
    Task<> DismissUntilAsync(std::vector<std::string> notices, std::string goal, double patience);

    std::map<std::string, std::function<Task<>(Step)>> _actions;
    std::function<bool()> _isBusy;
    std::function<Task<>(Step)> _beforeTap;
};

} // namespace engine
