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
    /// Draws every frame. The program always does; only tests that inspect the image need it.
    bool draw = false;
    /// With `draw`: skips every frame whose image nobody reads. The headless program runs this way.
    bool drawsOnDemand = false;
    /// The size of the screen in pixels; 0 for the size of the display, or 1920 x 1080 when headless.
    int width = 0, height = 0;
    /// Where the last frame is written as a PNG file; empty for nowhere.
    std::filesystem::path screenshot;
    /// Scripted input: see `Walkthrough` and `TouchScript`. Empty for none.
    std::filesystem::path walkthrough, touches;
    /// Ends the program after so many frames; 0 for never.
    int frames = 0;
    /// A deep link to open.
    std::string link;
    /// The game server's address; empty for the built-in default.
    std::string server;
    /// The folder for everything that the program writes. Empty for one in the user's data folder or, when headless,
    /// for a temporary one.
    std::filesystem::path home;

    /// Throws on the first unknown argument. "--help" prints the options and exits.
    static Options Parse(int count, char** arguments);
};

} // namespace engine
