/*
 * Plays one fixed chart on the lanes under three looks and compares a frame half a second into the
 * song with a kept image. Screen and options are set before the chart is stored and the live is
 * loaded. Touches written beforehand by a robot then play the notes while the main loop runs frame
 * by frame.
 */
#include "engine/input/TouchScript.h"
#include "tests/client/live/LiveTest.h"
#include "tests/client/live/RobotPlayer.h"
#include "tests/engine/PictureCheck.h"

using namespace Zav;
using enum Shared::NoteType;

namespace {

struct Look {
    std::string name;
    int width, height;
    std::function<void(Option&, LiveStartInfo&)> set;
};

/// Every kind of note at once, on the lanes alone.
class LanePictureTest : public LiveTest, public testing::WithParamInterface<Look> {
  protected:
    LanePictureTest() : LiveTest({.headless = true, .draw = true}) {}
};

const Look Looks[] = {
    {"plain", 960, 540, [](auto&, auto&) {}},
    {"covered", 720, 540,
     [](Option& option, auto&) {
         option.LaneViewRate = 0.7f;
         option.LaneSize = 0.8f;
         option.LaneLift = 5;
         option.NoteSize = 1.1f;
     }},
    {"simple", 1200, 540, [](auto&, LiveStartInfo& info) { info.IsSimpleMode = true; }},
};
INSTANTIATE_TEST_SUITE_P(All, LanePictureTest, testing::ValuesIn(Looks), [](auto& info) { return info.param.name; });

} // namespace

TEST_P(LanePictureTest, MatchesTheReferenceImage) {
    const Look& look = GetParam();
    Screen::SetResolution(look.width, look.height);
    Screen::SetFrameRate(15);
    look.set(Option::Current(), *startInfo);
    ChartData chart{
        .BarLineList = {1.5f, 3, 4.5f},
        .NoteDataList = {MakeNote(0.2f, 0, StopStart, 7), MakeNote(0.2f, 2, Slide, 5), MakeNote(0.4f, 5, LongStart, 6),
                         MakeNote(1, 6, ScratchRight), MakeNote(1.1f, 1, Tap2), MakeNote(1.2f, 3, Slide, 8),
                         MakeNote(1.6f, 5, LongMiddle, 9), MakeNote(1.6f, 0, StopEnd), MakeNote(2, 1, Slide, 0, 2),
                         MakeNote(2.5f, 4, LongEnd), MakeNote(2.5f, 2, Tap1), MakeNote(3, 0, ScratchLeft),
                         MakeNote(3.4f, 5, Slide, 0, -4), MakeNote(4, 3, LongStart, 14), MakeNote(9, 3, LongEnd)}};
    Store(chart, 10);
    Load();
    chart.OnAfterDeserialize();
    // The robot reads this local chart, so it needs the same conversion as the simple live.
    // Otherwise its touches would be meant for other lanes than those shown.
    if (startInfo->IsSimpleMode)
        chart.ToNormalChart();
    const auto script = Folders::TemporaryCache() / "touches.txt";
    RobotPlayer(chart).Write(script);
    TouchScript::Start(script);
    const Transform& floor = *presenter->transform().Find("Floor");
    // The loop walks over a copy, so the list behind it may change while things are switched on
    // and off.
    for (Visible* visible : std::vector(Visible::All())) // sparks fly at random
        visible->SetEnabled(visible->transform().IsChildOf(floor) && visible->Name() != "Sparks");
    for (const char* part : {"Views", "Overlay"})
        presenter->transform().Find(part)->gameObject().SetActive(false);
    const Task<> loop = notes->MainLoopAsync();
    // A frame lasts 1/15 s here. By 0.5 s the notes at 0.2 and 0.4 have been due, and the others
    // are still to come.
    while (sound->Time() < 0.5f)
        application.RunFrame();
    ExpectLikeKept(Screen::Target()->Read(), "../client/live/lanes_" + look.name + ".png");
}
