#include "tests/support/FrameTest.h"

#include "engine/core/Format.h"
#include "engine/draw/Screen.h"
#include "engine/sound/Mixer.h"

namespace engine {
namespace {

/// The screen and the clock belong to the process, and a test may end on another size or in a pause.
class DeviceReset : public testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo&) override {
        Screen::SetResolution(1920, 1080);
        Screen::SetNotches({}, {});
        Screen::SetFrameRate(60);
        Time::SetScale(1);
    }
};

const bool isInstalled = (testing::UnitTest::GetInstance()->listeners().Append(new DeviceReset), true);

} // namespace

FrameTest::FrameTest(Options options) : application(std::move(options)) {}

void FrameTest::RunFrames(int count) {
    for (int i = 0; i < count; ++i)
        application.RunFrame();
}

float FrameTest::ListenFor(int frames) {
    float loudest = 0;
    for (int i = 0; i < frames; ++i) {
        application.RunFrame();
        loudest = std::max(loudest, Mixer::Main().Level(Mixer::Output));
    }
    return loudest;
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
