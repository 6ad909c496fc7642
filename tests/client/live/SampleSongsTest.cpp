#include "tests/client/live/LiveTest.h"
#include "tests/client/live/RobotPlayer.h"
#include "tools/pack/ChartText.h"

#include "engine/input/TouchScript.h"

using namespace Zav;

namespace {

using Song = std::tuple<const char*, const char*>;

class SampleSongsTest : public LiveTest, public testing::WithParamInterface<Song> {
  protected:
    SampleSongsTest() {
        const std::filesystem::path folder = std::string("content/songs/") + std::get<0>(GetParam());
        chart = Packing::ReadChart(folder / "charts" / (std::string(std::get<1>(GetParam())) + ".txt"),
                                   Packing::SongTime(folder / "score.txt"));
        Store(chart, {.file = folder / "song.ogg"});
    }

    void ExpectNoMistake() {
        ASSERT_EQ(recorder->judgements.size(), chart.NoteDataList.size());
        for (const Judgement& judgement : recorder->judgements)
            EXPECT_EQ(judgement.evaluation, Evaluation::JustPerfect)
                << "note " << judgement.noteId << " at " << chart.NoteDataList[size_t(judgement.noteId)]->Time;
    }

    ChartData chart;
};

INSTANTIATE_TEST_SUITE_P(All, SampleSongsTest,
                         testing::Combine(testing::Values("slow-boats-home", "saltwater-signal",
                                                          "last-ferry-first-light"),
                                          testing::Values("easy", "normal", "hard", "expert", "vantic")),
                         [](const auto& info) {
                             std::string name = std::get<0>(info.param) + std::string("_") + std::get<1>(info.param);
                             std::ranges::replace(name, '-', '_');
                             return name;
                         });

} // namespace

TEST_P(SampleSongsTest, PlayThemselves) {
    Screen::SetFrameRate(15);
    AssistOption::Current().IsFullAuto = true;
    Load();
    Play();
    ExpectNoMistake();
}

TEST_P(SampleSongsTest, CanBePlayed) {
    const auto script = Folders::TemporaryCache() / "touches.txt";
    RobotPlayer(chart).Write(script);
    Load();
    TouchScript::Start(script);
    Play();
    ExpectNoMistake();
}
