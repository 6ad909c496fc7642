/*
 * Tests frames that take as long as on a display, as opposed to the test frames that run as fast
 * as they can and wait for background work. One test measures the time and holds up a thread; the
 * other checks that the waiting time is used for loading.
 */
#include "engine/app/RealFrames.h"

#include "engine/app/Application.h"
#include "engine/core/Background.h"
#include "engine/draw/Screen.h"

#include <future>
#include <gtest/gtest.h>

using namespace engine;

namespace {

TEST(RealFramesTest, TheyTakeRealTimeAndWaitForNoOtherThread) {
    Application application({.headless = true});
    std::promise<void> permission;
    // The future is shared because a plain one would make the lambda impossible to copy.
    const auto work = Background::Run("slow work", [given = permission.get_future().share()] { given.wait(); });
    const auto begin = std::chrono::steady_clock::now();
    RealFrames::SetOn(true);
    for (int i = 0; i < 4; ++i)
        application.RunFrame();
    // Four frames have three gaps between them; 1/60 s is rounded down to 16 ms.
    EXPECT_GE(std::chrono::steady_clock::now() - begin, std::chrono::milliseconds(3 * 16));
    EXPECT_FALSE(work.IsDone());
    // Permission comes first: the frame after SetOn(false) waits for the work, which would
    // otherwise block forever.
    permission.set_value();
    RealFrames::SetOn(false);
    application.RunFrame();
    EXPECT_TRUE(work.IsDone());
}

TEST(RealFramesTest, WhatATapHasBegunLoadsDuringTheWaitForTheDisplay) {
    Application application({.headless = true});
    Screen::SetFrameRate(5); // for a busy machine
    const auto load = Hold([](Held) -> Task<> {
        co_await NextFrame();
        Background::SetAwaited(true);
        RealFrames::SetOn(true);
        // Each step starts after the one before, so all three fit into the single frame below just
        // if they are resumed during its wait.
        for (int step = 0; step < 3; ++step)
            co_await Background::Run("step", [] {});
    });
    application.RunFrame();
    EXPECT_TRUE(load.IsDone());
    Screen::SetFrameRate(60);
}

} // namespace
