#include "tests/support/FrameTest.h"

#include "engine/core/Format.h"

namespace engine {

FrameTest::FrameTest(Options options) : application(std::move(options)) {
    Time::SetScale(1); // the test before may have ended in a pause
}

void FrameTest::RunFrames(int count) {
    for (int i = 0; i < count; ++i)
        application.RunFrame();
}

void FrameTest::RunUntil(const std::function<bool()>& condition, int frames, Location location) {
    for (int i = 0; !condition(); ++i) {
        if (i == frames) // not an `Error`, which the test or the game might catch
            throw std::logic_error(Format("{0}:{1}: still waiting after {2} frames. {3}", location.file_name(),
                                          int(location.line()), frames, DescribeState()));
        application.RunFrame();
    }
}

} // namespace engine
