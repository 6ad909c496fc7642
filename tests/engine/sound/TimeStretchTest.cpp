#include "tests/engine/sound/SoundFixture.h"

using namespace engine;

namespace {

class TimeStretchTest : public SoundFixture {
  protected:
    /// The frames on which something loud begins.
    static std::vector<int> Clicks(std::span<const float> samples) {
        std::vector<int> clicks;
        for (int i = 0; i < int(samples.size() / 2); ++i)
            if (std::abs(samples[size_t(i) * 2]) > 0.2f && (clicks.empty() || i - clicks.back() > 4800))
                clicks.push_back(i);
        return clicks;
    }
    /// A click every half second, the first after a quarter.
    static std::vector<float> ClickTrack(int seconds) {
        return Wave(seconds * SampleRate, [](int i) { return i % 24000 == 12000 ? 0.9 : 0; });
    }

    CuePlayer player{mixer};
};

// Clocks that follow a stretched song subtract 66 ms from the time that its playback reports.
TEST_F(TimeStretchTest, TheSoundIsHeard66MsBehindItsTime) {
    player.SetCue(Sheet(ClickTrack(5)), 0);
    for (int start : {0, 1000}) {
        player.SetStartTime(start);
        auto playback = player.StartStretched();
        int clicks = 0;
        for (int block = 0; block < 3000; ++block) {
            auto heard = Clicks(Render(32));
            if (heard.empty())
                continue;
            ++clicks;
            // The time is that at the end of the block.
            int64_t time = playback.Time() - (32 - heard[0]) / 48;
            EXPECT_NEAR(double((time - 66) % 500), 250, 1) << start;
        }
        EXPECT_EQ(clicks, 4) << "within 2 s";
        playback.StopAtOnce();
        Render(480);
    }
}

TEST_F(TimeStretchTest, AStartInTheMiddleOfAWaveDoesNotClick) {
    player.SetCue(Sheet(Sine(SampleRate * 3, 250)), 0);
    player.SetStartTime(1001); // a crest
    for (float tempo : {1.f, 1.1f}) {
        player.SetTempo(tempo);
        player.StartStretched();
        auto heard = Render(9600);
        EXPECT_GT(Loudness(heard), 0.1f);
        EXPECT_LE(LargestStep(heard), 0.02f) << tempo;
        player.StopAtOnce();
        Render(480);
    }
}

TEST_F(TimeStretchTest, AtTempoOneTheSoundIsLeftAsItIs) {
    auto noise = Noise(SampleRate * 3);
    player.SetCue(Sheet(noise), 0);
    auto playback = player.StartStretched();
    EXPECT_EQ(Loudness(Render(3168)), 0);
    EXPECT_EQ(FirstDifference(Render(SampleRate * 3), noise), -1);
    Render(32);
    EXPECT_EQ(playback.Status(), PlaybackStatus::Removed);
}

TEST_F(TimeStretchTest, ATempoKeepsPitchAndPosition) {
    for (float tempo : {0.5f, 0.95f, 1.05f, 2.f}) {
        auto sheet = Sheet(
            {{.cue = {.id = 0}, .samples = ClickTrack(8)}, {.cue = {.id = 1}, .samples = Sine(SampleRate * 8, 440)}});
        player.SetCue(sheet, 0);
        player.SetTempo(tempo);
        auto playback = player.StartStretched();
        int clicks = 0;
        for (int block = 0; block < 4500; ++block) {
            auto heard = Clicks(Render(32));
            if (heard.empty())
                continue;
            ++clicks;
            // A segment may be moved by 8 ms, and is itself played at the old speed.
            double error = double((playback.Time() - 66) % 500) - 250;
            EXPECT_LE(std::abs(error), 9 + 40 * std::abs(tempo - 1)) << tempo;
        }
        if (std::abs(tempo - 1) < 0.1f) // else a short click can fall between two pieces, or into both
            EXPECT_NEAR(clicks, 6, 1) << tempo;
        playback.StopAtOnce();
        Render(480);

        player.SetCue(sheet, 1);
        playback = player.StartStretched();
        Render(9600);
        auto heard = Render(SampleRate);
        EXPECT_LE(LargestStep(heard), 0.035f) << tempo << ": it clicks";
        for (int position = 0; position < SampleRate; position += 4800)
            EXPECT_NEAR(Loudness(std::span(heard).subspan(size_t(position) * 2, 9600)), 0.28f, 0.03f) << tempo;
        int waves = 0;
        for (size_t i = 2; i < heard.size(); i += 2)
            waves += heard[i - 2] < 0 && heard[i] >= 0;
        EXPECT_NEAR(waves, 440, 4) << tempo;
        playback.StopAtOnce();
        Render(480);
    }
}

TEST_F(TimeStretchTest, TempoOneReturnsToTheExactPosition) {
    auto noise = Noise(SampleRate * 10);
    player.SetCue(Sheet(noise), 0);
    auto playback = player.StartStretched();
    for (float tempo : {1.f, 1.02f, 1.04f, 1.03f, 1.f}) {
        player.SetTempo(tempo);
        player.Apply();
        Render(9600);
    }
    Render(9600);
    // 9600 frames each: the tempos add up to a whole number of frames.
    size_t position = 9600 * 6 + 96 * (2 + 4 + 3) - 3168;
    EXPECT_NEAR(double(playback.Time()), double(position + 3168) / 48, 1);
    EXPECT_EQ(FirstDifference(Render(4800), std::span(noise).subspan(position * 2, 9600)), -1);
}

} // namespace
