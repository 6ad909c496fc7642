#pragma once
#include "engine/app/Application.h"
#include "engine/core/Task.h"

#include <functional>
#include <gtest/gtest.h>
#include <source_location>

namespace engine {

/// A headless application that the test runs frame by frame. A wait that times out throws, which ends the test.
class FrameTest : public testing::Test {
  protected:
    using Location = std::source_location;
    static constexpr int DefaultFrames = 3600; ///< a minute on the test clock

    explicit FrameTest(Options options = {.headless = true});

    void RunFrames(int count);
    /// Runs frames, and returns the loudest level that is heard in them.
    float ListenFor(int frames = 30);
    void RunUntil(const std::function<bool()>& condition, int frames = DefaultFrames,
                  Location location = Location::current());

    /// Runs frames until the task is done, and returns its result or throws its error.
    template <class T> T Run(Task<T> task, int frames = DefaultFrames, Location location = Location::current()) {
        RunUntil([&] { return task.IsDone(); }, frames, location);
        return task.operator co_await().await_resume();
    }
    /// The same for a lambda coroutine: `Run([&](Held) -> Task<> { ... })`.
    template <std::invocable<Held> F>
    auto Run(F work, int frames = DefaultFrames, Location location = Location::current()) {
        return Run(Hold(std::move(work)), frames, location);
    }

    /// What the message of a timeout says about the state of the application.
    virtual std::string DescribeState() const { return {}; }

    Application application;
};

} // namespace engine
