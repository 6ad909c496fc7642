/*
 * Checks that a song's video keeps to the music's clock at three frame rates, through a start, a
 * pause, a rewind and a restart. The fixture loads a live with one late note and the real video
 * file, and the tests compare the playback's time and speed with the sound manager after each
 * frame. The last test needs no fixture, as it tries the speed rule alone with a table of cases.
 */
#include "client/live/flow/LiveMovieManager.h"
#include "engine/movie/MovieGraphic.h"
#include "engine/ui/Image.h"
#include "engine/ui/layout/AspectRatioFitter.h"
#include "framework/assetmanagement/RevisionManager.h"
#include "tests/client/live/LiveTest.h"

namespace Zav {
namespace {

/// The sample song's video over a silent song.
class LiveMovieTest : public LiveTest, public testing::WithParamInterface<int> {
  protected:
    void SetUp() override {
        Zarodor::AssetManagement::RevisionManager::Create();
        ChartData chart{.BarLineList = {0, 2}, .NoteDataList = {std::make_shared<NoteData>()}};
        // Later than the music gets in these tests, so no note is due while the video is being
        // watched.
        chart.NoteDataList[0]->Time = 9;
        Store(chart, 10);
        const auto music = MusicMaster::Get(1001);
        const auto file = Folders::PersistentData() / music->MoviePath();
        create_directories(file.parent_path());
        std::filesystem::copy_file("content/songs/saltwater-signal/movie.webm", file);
        Load();
        Screen::SetFrameRate(GetParam());
        manager = presenter->GetComponentInChildren<LiveMovieManager>(true);
        auto shown = manager->InitializeAsync(music);
        RunFor(0.5f);
        ASSERT_TRUE(shown.IsDone());
    }

    void RunFor(float seconds) {
        // The frame count follows the rate set in SetUp: half a second is 15 frames at 30 and 60
        // at 120.
        for (int frame = 0; frame < int(seconds * float(GetParam())); ++frame)
            application.RunFrame();
    }
    MoviePlayback& Movie() { return manager->GetComponentInChildren<MovieGraphic>()->Player(); }
    /// Expects the video to be in step with the music, and to run evenly, for a second.
    void ExpectInStep() {
        for (int frame = 0; frame < GetParam(); ++frame) {
            application.RunFrame();
            // The video counts microseconds and the music seconds, hence the division; they may
            // differ by 1.5 milliseconds.
            ASSERT_NEAR(double(Movie().Time()) / 1e6, sound->Time(), 0.0015) << frame;
            ASSERT_NEAR(Movie().Speed(), 1, 0.15) << frame; // the music's clock has whole milliseconds
        }
    }

    Ptr<LiveMovieManager> manager;
};

TEST_P(LiveMovieTest, FollowsTheMusicThroughAPauseAndARewind) {
    EXPECT_EQ(Movie().Speed(), 0);
    EXPECT_LT(Movie().Time(), 50'000);
    auto loop = notes->MainLoopAsync();
    RunFor(0.5f);
    ExpectInStep();

    sound->TogglePause();
    RunFor(0.5f);
    const int64_t paused = Movie().Time();
    EXPECT_NEAR(double(paused) / 1e6, sound->Time(), 0.05);
    auto rewind = sound->RewindAsync(sound->Time());
    while (!rewind.IsDone())
        application.RunFrame();
    // The video must stand still during the whole rewind, and go on only with the music.
    EXPECT_EQ(Movie().Time(), paused);
    RunFor(1.3f);
    ExpectInStep();

    manager->Play(); // far behind the music
    RunFor(0.2f);
    EXPECT_EQ(Movie().Speed(), 3);
    // At speed 3 the video gains two seconds on the music in each second, so these two seconds of
    // frames can make up a lag of up to four.
    RunFor(1.8f);
    ExpectInStep();
}

TEST_P(LiveMovieTest, TakesItsShapeAndThePlayersBrightness) {
    EXPECT_FLOAT_EQ(manager->GetComponentInChildren<AspectRatioFitter>()->AspectRatio(), 16.f / 9);
    for (float brightness : {0.f, 0.25f, 1.f}) {
        // Nothing is called on the manager: it has to notice the option by the next frame. A
        // brightness of 0.25 leaves the image over the video with an alpha of 0.75.
        Option::Current().MvBrightness = brightness;
        application.RunFrame();
        EXPECT_EQ(manager->GetComponentInChildren<Image>()->Alpha(), 1 - brightness);
    }
}

INSTANTIATE_TEST_SUITE_P(FramesASecond, LiveMovieTest, testing::Values(30, 60, 120));

TEST(LiveMovieSpeedTest, MakesUpForTenMillisecondsInTheSameTimeOrInAFrame) {
    // At 1/60 a lag of 0.01 is 0.6 of a frame, giving 1.6; at 1/120 it is longer than a frame and
    // gives 2, not 2.2. A lead of 0.005 halves the speed, one of 0.011 stops the video, and a lag
    // of 5 seconds stays at 3.
    const struct {
        double behind, frameLength;
        float speed;
    } cases[] = {{0, 1. / 60, 1},       {0.01, 1. / 120, 2},   {-0.005, 1. / 120, 0.5f}, {-0.011, 1. / 30, 0},
                 {0.01, 1. / 30, 1.3f}, {0.01, 1. / 60, 1.6f}, {5, 1. / 60, 3}};
    for (const auto& [behind, frameLength, speed] : cases)
        EXPECT_FLOAT_EQ(LiveMovieManager::GetSpeed(behind, frameLength), speed) << behind << " " << frameLength;
}

} // namespace
} // namespace Zav
