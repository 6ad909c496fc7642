#pragma once
#include <filesystem>
#include <string>

namespace engine {

/// The command-line options.
struct Options {
    /// The screen to open; empty for the usual start.
    std::string screen;
    /// No window, no sound device, and the test clock: every frame lasts exactly as long as `Screen::FrameRate` says,
    /// at first a sixtieth of a second.
    bool headless = false;
    /// Draws every frame. The program does; of the tests only those that look at pictures, because the others are
    /// faster without.
    bool draw = false;
    /// With `draw`: skips every frame whose picture nobody reads. The headless program runs this way.
    bool drawsOnDemand = false;
    /// The size of the screen in pixels; 0 for the size of the display, or 1920 x 1080 when headless.
    int width = 0, height = 0;
    /// Where the last frame is written as a PNG file; empty for nowhere.
    std::filesystem::path screenshot;
    /// Scripted input: see `Walkthrough` and `TouchScript`. Empty for none.
    std::filesystem::path walkthrough, touches;
    /// Ends the program after so many frames; 0 for never.
    int frames = 0;
    /// A link to the game that is to be opened.
    std::string link;
    /// The game server's address; empty for the built-in default.
    std::string server;
    /// Where everything that the program writes lies. Empty for a folder beside the program, or, when headless, for a
    /// new one that goes at the end.
    std::filesystem::path home;

    /// Throws on the first unknown argument. "--help" prints the options and exits.
    static Options Parse(int count, char** arguments);
};

} // namespace engine
