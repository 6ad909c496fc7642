#include "engine/sound/Mixer.h"
#include "shared/masters/MusicMixMaster.h"
#include "tests/client/live/LiveTest.h"

#include <random>

using namespace Zav;

namespace {

/// A live with one note near its end, of which only the music matters.
class LiveClockTest : public LiveTest {
  protected:
    LiveClockTest() {
        auto note = std::make_shared<NoteData>();
        note->Time = 18;
        Store({.BarLineList = {0, 2, 4, 6}, .NoteDataList = {note}}, 20);
        Load();
        loop = notes->MainLoopAsync();
        while (sound->IsFinished()) // until it begins
            application.RunFrame();
    }

    /// Plays up to the first frame at which the clock has reached the time.
    void PlayTo(float time) {
        while (sound->Time() < time)
            Step();
    }
    void Step() {
        const float before = sound->Time();
        application.RunFrame();
        if (!sound->IsRewinding())
            EXPECT_GE(sound->Time(), before);
    }
    /// Resumes the live, and returns how far the notes ran back.
    float Resume() {
        const Task<> rewind = sound->RewindAsync(10000);
        while (!rewind.IsDone())
            application.RunFrame();
        return sound->Time();
    }

    Task<> loop = Done();
};

} // namespace

TEST_F(LiveClockTest, FollowsTheAudiblePosition) {
    for (int second = 1; second <= 5; ++second) {
        for (int frame = 0; frame < 60; ++frame)
            Step();
        EXPECT_NEAR(sound->Time(), float(second) - 0.066f, 0.002f);
        EXPECT_EQ(sound->SoflanTime(), sound->Time());
    }
    EXPECT_EQ(sound->MeasureIndex, 2);

    // A player who hears the sound late needs everything to be later. The clock waits for that instead of running back.
    Option::Current().Latency = 500;
    const float before = sound->Time();
    for (int frame = 0; frame < 30; ++frame)
        Step();
    EXPECT_EQ(sound->Time(), before);
    for (int frame = 0; frame < 30; ++frame)
        Step();
    EXPECT_NEAR(sound->Time(), before + 0.5f, 0.002f);
}

TEST_F(LiveClockTest, MovesTheNotesEvenly) {
    PlayTo(1);
    for (int frame = 0; frame < 60; ++frame) {
        const float before = sound->Time();
        Step();
        ASSERT_NEAR(sound->Time() - before, 1 / 60., 0.0001);
    }
}

TEST_F(LiveClockTest, SlowsDown) {
    PlayTo(1);
    Option::Current().Latency = -500; // the music is ahead
    const float before = sound->Time();
    sound->UpdateTime(0.5f);
    EXPECT_FLOAT_EQ(sound->Time(), before + 0.5f / 60);
    sound->UpdateTime(1);
    EXPECT_NEAR(sound->Time(), before + 0.5f, 0.002f);
}

TEST_F(LiveClockTest, ResumesASecondBefore) {
    PlayTo(5);
    sound->TogglePause();
    EXPECT_TRUE(sound->IsPaused());
    const float paused = sound->Time();
    for (int frame = 0; frame < 10; ++frame)
        Step();
    EXPECT_EQ(sound->Time(), paused);

    EXPECT_NEAR(Resume(), paused - 1, 0.01f);
    EXPECT_FALSE(sound->IsPaused());
    EXPECT_TRUE(sound->IsReplaying());
    PlayTo(4.3f);
    sound->TogglePause();
    EXPECT_NEAR(Resume(), paused - 1, 0.01f) << "never further back than the first time";
    PlayTo(paused);
    EXPECT_FALSE(sound->IsReplaying());
    EXPECT_NEAR(sound->AudibleTime(), sound->Time(), 0.002f);
}

TEST_F(LiveClockTest, CanBeRestarted) {
    PlayTo(3);
    notes->ResetAsync(0, false).Forget();
    while (sound->IsRewinding())
        application.RunFrame();
    EXPECT_LT(sound->Time(), 0.02f);
    EXPECT_EQ(notes->GetAllNotes().size(), 1);
    EXPECT_EQ(sound->MeasureTimeList.size(), 4) << "not twice";
    PlayTo(1);
    EXPECT_FALSE(sound->IsReplaying());
}

TEST_F(LiveClockTest, EndsWithTheMusic) {
    PlayTo(2);
    sound->StopForSkip();
    for (int frame = 0; frame < 10 && !loop.IsDone(); ++frame)
        application.RunFrame();
    EXPECT_TRUE(loop.IsDone());
}

// ---- from one song to the next

namespace {

/// The first song ends at 6, in its echo from 5 on. The second goes on from its second 2.
class MedleyClockTest : public LiveTest, public testing::WithParamInterface<float> {
  protected:
    MedleyClockTest() {
        Fill<MusicMixMaster>(R"([
            {"MusicId": 1001, "Section": "Begin", "StartTimeBpm": 120, "EndTime": 6, "EndTimeBpm": 120},
            {"MusicId": 1002, "Section": "End", "StartTime": 2, "StartTimeBpm": 120, "EndTime": 8, "EndTimeBpm": 120}])");
        for (int position : {0, 1})
            Store({.NoteDataList = {std::make_shared<NoteData>()}}, {.samples = std::vector(8 * 96000, 0.25f)},
                  position);
        Load();
    }
    void Step() {
        const float before = sound->Time();
        application.RunFrame();
        ASSERT_THAT(sound->Time() - before, testing::AllOf(testing::Ge(0), testing::Lt(0.03f))) << "at " << before;
    }
};
INSTANTIATE_TEST_SUITE_P(All, MedleyClockTest, testing::Values(4.9f, 5.8f, 6.1f));

} // namespace

TEST_P(MedleyClockTest, GoesOnAfterAPauseAroundTheTransition) {
    std::vector<int> songs;
    sound->OnChangedMusic().Subscribe([&](int song) { songs.push_back(song); });
    const Task<> loop = notes->MainLoopAsync();
    while (sound->Time() < GetParam())
        Step();
    const float paused = sound->Time();
    const bool wasMixing = paused > 5 && paused < 6;
    for (int pause = 0; pause < 2; ++pause) { // the second follows immediately
        sound->TogglePause();
        const float before = sound->Time();
        for (int frame = 0; frame < 90; ++frame)
            Step();
        EXPECT_EQ(sound->Time(), before);

        for (const Task<> rewind = sound->RewindAsync(10000); !rewind.IsDone();)
            application.RunFrame();
        EXPECT_NEAR(sound->Time(), wasMixing ? 4.7f : paused - 1, 0.011f);
    }
    for (int frame = 0; frame < 12; ++frame)
        Step();
    EXPECT_GT(Mixer::Main().Level(Mixer::Output), 0.1f) << "the song is heard again";

    int frames = 0;
    for (const float from = sound->Time(); sound->Time() < from + 3 && frames < 300; ++frames)
        Step();
    EXPECT_NEAR(frames, 180, 2);
    EXPECT_THAT(songs, testing::ElementsAre(0, 1));
}

// ---- against the samples

namespace {

/// A sound device that is as bad as possible, or a perfect one.
struct Device {
    double speed;            ///< frames a second, by the computer's clock
    std::vector<int> blocks; ///< the sizes of its requests, in turn
    double jitter;           ///< seconds by which a call may be early or late
};

class LongSongTest : public LiveTest, public testing::WithParamInterface<Device> {
  protected:
    ~LongSongTest() override { Mixer::Main().SetClock(nullptr); }
};
INSTANTIATE_TEST_SUITE_P(All, LongSongTest,
                         testing::Values(Device{48000, {256}, 0}, Device{48012, {64, 311, 480, 7, 1024, 96}, 0.002}));

} // namespace

TEST_P(LongSongTest, TheClockStaysWithWhatIsHeardForTenMinutes) {
    // A click at every full second, in an endless loop.
    CueSource song{.cue = {.loopEnd = 60 * SampleRate}, .samples = std::vector<float>(60 * SampleRate * 2)};
    for (size_t i = 0; i < song.samples.size(); i += SampleRate * 2)
        song.samples[i] = 0.9f;
    Store({.NoteDataList = {std::make_shared<NoteData>()}}, song);
    Load();

    const Device& device = GetParam();
    constexpr int Latency = 1024;
    double now = 0;
    const auto clock = std::make_shared<SoundClock>(Latency, [&] { return now; });
    Mixer& mixer = Mixer::Main();
    mixer.SetClock(clock);
    const int64_t firstFrame = mixer.Frame();
    std::minstd_rand random(3);
    std::uniform_real_distribution<double> jitter(-device.jitter, device.jitter), frameLength(0.004, 0.03);

    std::optional<double> clickHeard; // when the newest one leaves the speaker
    int clickSecond = -1;
    double nextFrame = 5, worst = 0; // the device runs before the song does
    bool isPlaying = false;
    std::vector<float> samples;
    for (size_t call = 0; clickSecond < 600; ++call) {
        ASSERT_LT(now, 610);
        const int64_t frame = mixer.Frame();
        const double callTime = std::max(now, double(frame - firstFrame) / device.speed + jitter(random));
        for (; nextFrame < callTime; nextFrame += frameLength(random)) {
            now = nextFrame;
            if (!std::exchange(isPlaying, true))
                notes->BeginAsync().Forget();
            const float before = sound->Time();
            sound->Update();
            ASSERT_GE(sound->Time(), before);
            if (clickSecond > 0) {
                const double heard = clickSecond + (now - *clickHeard) * device.speed / SampleRate;
                worst = std::max(worst, std::abs(sound->Time() - heard));
            }
        }
        now = callTime;
        const int count = device.blocks[call % device.blocks.size()];
        samples.resize(size_t(count) * 2);
        mixer.Render(samples.data(), count);
        clock->Pull(frame, count, now);
        for (int i = 0; i < count; ++i)
            if (samples[size_t(i) * 2] > 0.1f) {
                clickHeard = double(frame + i - firstFrame + Latency) / device.speed;
                ++clickSecond;
            }
    }
    EXPECT_LT(worst, 0.002);
    RecordProperty("worst", std::to_string(worst));
}
