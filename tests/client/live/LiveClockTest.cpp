#include "tests/client/live/LiveTest.h"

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

    /// Up to the first frame at which the clock is there.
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
    /// How far the notes run back.
    float Resume() {
        const Task<> rewind = sound->RewindAsync(10000);
        while (!rewind.IsDone())
            application.RunFrame();
        return sound->Time();
    }

    Task<> loop = Done();
};

} // namespace

TEST_F(LiveClockTest, FollowsWhatIsHeard) {
    for (int second = 1; second <= 5; ++second) {
        for (int frame = 0; frame < 60; ++frame)
            Step();
        EXPECT_NEAR(sound->Time(), float(second) - 0.066f, 0.002f);
        EXPECT_EQ(sound->SoflanTime(), sound->Time());
    }
    EXPECT_EQ(sound->MeasureIndex, 2);

    // Who hears the sound late wants everything later; and the clock waits for that instead of running back.
    Option::Current().Latency = 500;
    const float before = sound->Time();
    for (int frame = 0; frame < 30; ++frame)
        Step();
    EXPECT_EQ(sound->Time(), before);
    for (int frame = 0; frame < 30; ++frame)
        Step();
    EXPECT_NEAR(sound->Time(), before + 0.5f, 0.002f);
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
    EXPECT_NEAR(sound->HeardTime(), sound->Time(), 0.002f);
}

TEST_F(LiveClockTest, BeginsAgain) {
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
