#pragma once
#include <filesystem>
#include <string>

namespace engine {

/// How the program was started.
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
    /// What the player does: see `Walkthrough` and `TouchScript`. Empty for nothing.
    std::filesystem::path walkthrough, touches;
    /// Ends the program after so many frames; 0 for never.
    int frames = 0;
    /// A link to the game that is to be opened.
    std::string link;
    /// The address of the game server; empty for the one that the game knows by itself.
    std::string server;
    /// Where everything that the program writes lies. Empty for a folder beside the program, or, when headless, for a
    /// new one that goes at the end.
    std::filesystem::path home;

    /// Raises an error that names the first argument that it does not know. "--help" prints the list and ends the
    /// program.
    static Options Parse(int count, char** arguments);
};

} // namespace engine
