/*
 * Runs headless applications for a few frames to check that a quit event ends the loop and that
 * the last frame is saved.
 */
#include "engine/app/Application.h"
#include "engine/draw/Screen.h"

#include <SDL.h>
#include <filesystem>
#include <gtest/gtest.h>

using namespace engine;

namespace {

TEST(Window, ClosingItEndsTheProgramWhoeverReadsTheEvents) {
    Application application({.headless = true, .draw = true, .frames = 5});
    SDL_Event event{.type = SDL_QUIT};
    SDL_PushEvent(&event);
    // The event is gone from the queue before the loop starts, so polling alone would miss it and
    // all five frames would run instead of one.
    SDL_FlushEvent(SDL_QUIT);
    uint64_t before = Time::Frame();
    application.Run();
    EXPECT_EQ(Time::Frame(), before + 1);
}

TEST(Window, TheLastFrameCanBeSavedAsAFile) {
    Screen::SetResolution(64, 36);
    std::string path = testing::TempDir() + "/screenshot.png";
    Application({.headless = true, .draw = true, .screenshot = path, .frames = 2}).Run();
    Screen::SetResolution(1920, 1080);
    EXPECT_GT(std::filesystem::file_size(path), 60u);
    std::filesystem::remove(path);
}

} // namespace
