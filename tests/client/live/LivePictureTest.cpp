#include "engine/app/Application.h"
#include "tests/client/live/LiveTest.h"
#include "tools/pack/ChartText.h"

using namespace Zav;

namespace {

class LivePictureTest : public LiveTest {
  protected:
    LivePictureTest() : LiveTest({.headless = true, .draw = true}) {}
};

} // namespace

TEST_F(LivePictureTest, InTheMiddleOfASong) {
    const std::filesystem::path folder = "content/songs/saltwater-signal";
    const Packing::SongTime time(folder / "score.txt");
    Store(Packing::ReadChart(folder / "charts/expert.txt", time), 60);
    Screen::SetResolution(1280, 720);
    AssistOption::Current().IsFullAuto = getenv("MANUAL") == nullptr;
    Load();
    auto loop = notes->MainLoopAsync();
    const int frames = atoi(getenv("FRAMES") ?: "30");
    application.RunFrame();
    application.RunFrame();
    notes->ResetAsync(float(atof(getenv("AT") ?: "10")), true).Forget();
    for (int frame = 0; frame < frames; ++frame)
        application.RunFrame();
    for (int shot = 0; shot < atoi(getenv("SHOTS") ?: "1"); ++shot) {
        Application::WriteScreenshot("/tmp/lp/live" + std::to_string(shot) + ".png");
        for (int frame = 0; frame < 4; ++frame)
            application.RunFrame();
    }
}
