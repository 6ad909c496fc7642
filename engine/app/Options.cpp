/*
 * Turns the command line into an `Options` value. `Parse` walks the arguments once and looks up
 * each one that begins with a dash in a table, whose entry holds the help text and the function
 * that stores the value. The help is printed from the same table, so a new entry is both parsed
 * and listed. Unknown options, missing values and malformed numbers throw.
 */
#include "engine/app/Options.h"

#include "engine/core/Error.h"

#include <charconv>
#include <cstdio>
#include <cstdlib>
#include <functional>
#include <vector>

namespace engine {
namespace {

int ParseInt(const std::string& text) {
    int value = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    // The number must fill the whole text: for "12a", `end` stops at the "a" and this throws.
    // Empty text, negative numbers and those too large for an int are refused too.
    if (error != std::errc() || end != text.data() + text.size() || value < 0)
        throw Error("not a count: " + text);
    return value;
}

void ParseSize(Options& options, const std::string& text) {
    constexpr int Largest = 8192;
    const size_t cross = text.find('x');
    if (cross != text.npos) {
        options.width = ParseInt(text.substr(0, cross));
        options.height = ParseInt(text.substr(cross + 1));
    }
    // Without an "x" both sizes still hold their earlier values, so `cross` is tested as well. An
    // explicit 0 is refused, since 0 in `Options` stands for the default size.
    if (cross == text.npos || std::min(options.width, options.height) < 1 ||
        std::max(options.width, options.height) > Largest)
        throw Error("not a size like 1280x720: " + text);
}

struct Flag {
    const char* name;
    const char* argument; // null when it takes none
    const char* help;
    std::function<void(Options&, const std::string&)> set;
};

const std::vector<Flag> flags = {
    {"--headless", nullptr, "no window and no sound device; every frame lasts a sixtieth of a second",
     [](Options& o, const std::string&) { o.headless = o.drawsOnDemand = true; }},
    {"--size", "WxH", "the size of the screen in pixels, such as 1280x960", ParseSize},
    {"--frames", "N", "end after N frames", [](Options& o, const std::string& value) { o.frames = ParseInt(value); }},
    {"--screenshot", "FILE", "write the last frame as a PNG file",
     [](Options& o, const std::string& value) { o.screenshot = value; }},
    {"--do", "FILE", "do what the steps in FILE say: tap Footer/Music, wait MusicSelect, ...",
     [](Options& o, const std::string& value) { o.walkthrough = value; }},
    {"--touch", "FILE", "play the timed touches in FILE, for songs",
     [](Options& o, const std::string& value) { o.touches = value; }},
    {"--link", "URL", "open a link to the game, in the program that already runs if there is one",
     [](Options& o, const std::string& value) { o.link = value; }},
    {"--server", "URL", "play on this game server; ./play starts one",
     [](Options& o, const std::string& value) { o.server = value; }},
    {"--home", "DIR", "keep everything that the program writes in DIR",
     [](Options& o, const std::string& value) { o.home = value; }},
};

[[noreturn]] void PrintHelp() {
    std::puts("zav [OPTIONS]");
    for (const Flag& flag : flags)
        std::printf("  %-11s %-5s %s\n", flag.name, flag.argument ? flag.argument : "", flag.help);
    std::exit(0);
}

} // namespace

Options Options::Parse(int count, char** arguments) {
    Options options{.draw = true};
    for (int i = 1; i < count; ++i) {
        std::string name = arguments[i];
        if (name == "--help")
            PrintHelp();
        if (!name.starts_with("-")) {
            // A later bare word replaces an earlier one.
            options.screen = name;
            continue;
        }
        auto flag = std::find_if(flags.begin(), flags.end(), [&](const Flag& f) { return name == f.name; });
        if (flag == flags.end())
            throw Error("unknown option " + name + "; --help lists all");
        // Only an option with an argument moves `i` on to its value, which is taken as it stands,
        // even if it begins with a dash.
        if (flag->argument && ++i == count)
            throw Error(name + " needs a value");
        flag->set(options, flag->argument ? arguments[i] : "");
    }
    return options;
}

} // namespace engine
