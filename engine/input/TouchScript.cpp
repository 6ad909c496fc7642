/*
 * Reads a list of timed steps and feeds those that are due into `Touches` and `KeyFingers`, as if
 * they came from real fingers and keys. `Start` parses the whole file, checks the order of the
 * times and replaces the steps. `Play` then advances `next` through them against a clock, so it
 * has to be called repeatedly, and the sorted order lets it stop at the first step that is still
 * ahead.
 */
#include "engine/input/TouchScript.h"

#include "engine/core/Error.h"
#include "engine/core/Text.h"
#include "engine/core/Time.h"
#include "engine/input/KeyFingers.h"

#include <algorithm>
#include <fstream>
#include <sstream>
#include <string>
#include <vector>

namespace engine {
namespace {

// Sources count down from here: the first name is -1000 and the second -1001, apart from the
// mouse's -1 and -2.
constexpr Touches::Source FirstFinger = -1000;

struct Step {
    double time;
    enum { Down, Move, Up, Press, Release } action;
    Touches::Source finger;
    Vector2 place;
    std::string key;
};

std::vector<Step> steps; // in the order of their times
size_t next;
double start;
std::function<double()> clock;

/// The names of fingers in a file, in order of first use.
class Names {
  public:
    Touches::Source Find(const std::string& name) {
        auto found = std::find(_names.begin(), _names.end(), name);
        // Taken before `push_back`, which may invalidate `found`. For a new name it equals the old
        // size, the place where the name goes.
        auto index = found - _names.begin();
        if (found == _names.end())
            _names.push_back(name);
        return FirstFinger - index;
    }

  private:
    std::vector<std::string> _names;
};

/// Returns nothing for an empty line.
std::optional<Step> Parse(const std::string& line, Names& names) {
    std::istringstream words(line.substr(0, line.find('#')));
    std::string action, finger, rest;
    Step step{};
    if (!(words >> step.time)) {
        // A failed read blocks the stream until it is cleared. A word found then is a bad time;
        // none means an empty line or only a comment.
        if (words.clear(), words >> rest)
            throw Error("not a time: " + rest);
        return std::nullopt;
    }
    words >> action;
    if (action == "press" || action == "release") {
        step.action = action == "press" ? Step::Press : Step::Release;
        std::getline(words, rest);
        step.key = Trim(rest);
        if (step.key.empty())
            throw Error("the key is missing");
        return step;
    }
    words >> finger;
    if (action != "down" && action != "move" && action != "up")
        throw Error("down, move or up is missing");
    if (finger.empty())
        throw Error("the finger is missing");
    step.action = action == "down" ? Step::Down : action == "move" ? Step::Move : Step::Up;
    step.finger = names.Find(finger);
    // `up` takes no place, so "1.5 up left 0.2 0.6" fails below with "too much: 0.2".
    if (step.action != Step::Up && !(words >> step.place.x >> step.place.y))
        throw Error("the place is missing");
    if (words.clear(), words >> rest)
        throw Error("too much: " + rest);
    return step;
}

} // namespace

void TouchScript::Start(const std::filesystem::path& file) {
    std::ifstream input(file);
    if (!input)
        throw Error("cannot read " + file.string());
    // Read apart, so that an error leaves the steps being replayed untouched.
    std::vector<Step> read;
    Names names;
    std::string line;
    for (int number = 1; std::getline(input, line); ++number) {
        try {
            auto step = Parse(line, names);
            if (step && !read.empty() && step->time < read.back().time)
                throw Error("earlier than the line before");
            if (step)
                read.push_back(*step);
        } catch (const Error& error) {
            throw Error(file.string() + ":" + std::to_string(number) + ": " + error.what());
        }
    }
    steps = std::move(read);
    next = 0;
    start = Time::RealNow();
}

void TouchScript::SetClock(std::function<double()> value) { clock = std::move(value); }

void TouchScript::Play() {
    if (next == steps.size())
        return;
    // A late frame catches up: at 12.6, steps of 12.48 and 12.53 both run, in the file's order.
    for (double now = clock ? clock() : Time::RealNow() - start; next < steps.size() && steps[next].time <= now;
         ++next) {
        const Step& step = steps[next];
        if (step.action == Step::Down)
            Touches::Press(step.finger, Touches::InMiddle(step.place));
        else if (step.action == Step::Move)
            Touches::Move(step.finger, Touches::InMiddle(step.place));
        else if (step.action == Step::Up)
            Touches::Release(step.finger);
        else if (step.action == Step::Press)
            KeyFingers::Press(step.key);
        else
            KeyFingers::Release(step.key);
    }
}

void TouchScript::Shutdown() {
    steps.clear();
    next = 0;
    clock = nullptr;
}

} // namespace engine
