/*
 * Plays a real chart with scripted touches for six seconds and compares the drawn frame with a
 * stored picture. Resolution and frame rate are fixed before loading, so that each run draws the
 * same moment at the same size.
 */
#include "client/live/stage/views/HPView.h"
#include "engine/input/TouchScript.h"
#include "tests/client/live/LiveTest.h"
#include "tests/client/live/RobotPlayer.h"
#include "tests/engine/PictureCheck.h"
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
    const ChartData chart = Packing::ReadChart(folder / "charts/expert.txt", Packing::SongTime(folder / "score.txt"));
    Store(chart, 60);
    Screen::SetResolution(1280, 720);
    Screen::SetFrameRate(30);
    Load();
    Scenes::Find<HPView>()->SetMaxHP(1000);
    presenter->UpdateHPView();
    const auto script = Folders::TemporaryCache() / "touches.txt";
    RobotPlayer(chart).Write(script);
    // The robot's touches must be written and started before the main loop, or the first notes
    // would pass without them.
    TouchScript::Start(script);
    auto loop = notes->MainLoopAsync();
    while (sound->Time() < 6)
        application.RunFrame();
    ExpectLikeKept(Screen::Target()->Read(), "../client/live/song.png");
}
