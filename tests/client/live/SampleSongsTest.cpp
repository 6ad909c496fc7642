/*
 * Plays whole songs in the live scene and expects a JustPerfect for each note, by full auto and
 * then from touches or keys that a RobotPlayer makes from the chart. The fixture's constructor
 * reads and stores the chart, a test loads and plays it, and at the end the judgements gathered by
 * recorder are compared with the chart. ReplayTest runs one chart several times in new scenes and
 * compares judgements, scores and input logs.
 */
#include "engine/input/TouchScript.h"
#include "tests/client/live/LiveTest.h"
#include "tests/client/live/RobotPlayer.h"
#include "tools/pack/ChartText.h"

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

    // The script is written before the scene is loaded and started just before playing. As this
    // overload hides the inherited Play(), the using declaration below brings that one back.
    void Play(RobotPlayer player) {
        const auto script = Folders::TemporaryCache() / "touches.txt";
        player.Write(script);
        Load();
        TouchScript::Start(script);
        Play();
    }
    using LiveTest::Play;

    void ExpectNoMistake() {
        // A fatal failure ends this method, so a run that left notes unjudged is reported once by
        // its count and not note by note.
        ASSERT_EQ(recorder->judgements.size(), chart.NoteDataList.size());
        for (const Judgement& judgement : recorder->judgements)
            EXPECT_EQ(judgement.evaluation, Evaluation::JustPerfect)
                << "note " << judgement.noteId << " at " << chart.NoteDataList[size_t(judgement.noteId)]->Time;
    }

    ChartData chart;
};

std::string NameOf(const testing::TestParamInfo<Song>& info) {
    std::string name = std::get<0>(info.param) + std::string("_") + std::get<1>(info.param);
    // GoogleTest allows no hyphens in test names, so slow-boats-home with easy becomes
    // slow_boats_home_easy.
    std::ranges::replace(name, '-', '_');
    return name;
}

INSTANTIATE_TEST_SUITE_P(All, SampleSongsTest,
                         testing::Combine(testing::Values("slow-boats-home", "saltwater-signal",
                                                          "last-ferry-first-light"),
                                          testing::Values("easy", "normal", "hard", "expert", "vantic")),
                         NameOf);
// Of the other songs only the hardest chart, which keeps the suite short.
INSTANTIATE_TEST_SUITE_P(Hardest, SampleSongsTest,
                         testing::Values(Song("one-two-testing", "expert"), Song("flour-on-the-set-list", "vantic"),
                                         Song("count-the-heads", "vantic"), Song("north-pier-says-d", "vantic"),
                                         Song("rosin-and-sparks", "vantic"), Song("meet-me-at-the-slipway", "vantic")),
                         NameOf);

} // namespace

TEST_P(SampleSongsTest, PlayThemselves) {
    // A frame lasts about 67 ms here, and full auto must still hit each note exactly.
    Screen::SetFrameRate(15);
    AssistOption::Current().IsFullAuto = true;
    Load();
    Play();
    ExpectNoMistake();
}

TEST_P(SampleSongsTest, CanBePlayed) {
    Play(RobotPlayer(chart));
    ExpectNoMistake();
}

TEST_P(SampleSongsTest, CanBePlayedWithKeys) {
    Screen::SetFrameRate(30); // what leaves the least time
    Play(RobotPlayer(chart, RobotPlayer::With::Keys));
    ExpectNoMistake();
}

// ---- the same touches, the same result

namespace {

class ReplayTest : public SampleSongsTest {
  protected:
    /// Replays the touches in a new scene.
    auto Replay(const RobotPlayer& player) {
        Play(player);
        // The tuple holds a copy of the judgements, so a later run cannot change an earlier
        // result. It is taken while the presenter still exists, before its scene is unloaded.
        std::tuple result(recorder->judgements, presenter->LiveModel->Score(), input->GetLogs());
        const Task<> unload = SceneFiles::UnloadAsync(*presenter->gameObject().GetScene());
        while (!unload.IsDone())
            application.RunFrame();
        return result;
    }
};
INSTANTIATE_TEST_SUITE_P(All, ReplayTest, testing::Values(Song("saltwater-signal", "expert")));

} // namespace

TEST_P(ReplayTest, HasTheSameResultEveryTime) {
    const RobotPlayer sloppy(chart, RobotPlayer::With::Fingers, 0.14f);
    const auto first = Replay(sloppy);
    std::set<Evaluation> kinds;
    for (const Judgement& judgement : std::get<0>(first))
        kinds.insert(judgement.evaluation);
    EXPECT_EQ(kinds.size(), 6) << "it shall come near all borders";
    for (int frame = 0; frame < 7; ++frame) // nor does it matter when it begins
        application.RunFrame();
    EXPECT_EQ(Replay(sloppy), first);
}

TEST_P(ReplayTest, HasTheSameResultAtEveryFrameRate) {
    std::set<int> scores;
    for (int rate : {30, 60, 120, 240}) {
        SCOPED_TRACE(rate);
        Screen::SetFrameRate(rate);
        scores.insert(std::get<1>(Replay(RobotPlayer(chart))));
        // The recorder is read after the scene has gone, and its count must match a single run, so
        // it has to begin anew for each rate.
        ExpectNoMistake();
    }
    EXPECT_EQ(scores.size(), 1);
}
