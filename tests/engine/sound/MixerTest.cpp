/*
 * Checks the mixer with its buses, effects, limiter and recording, and the clock that estimates
 * which frame a device is playing. The mixer tests send a known wave through a bus, render it and
 * compare samples, loudness or the largest step between samples with values worked out by hand.
 * Effects keep state from one rendering to the next, so the frames rendered before a setting are
 * part of the set-up. The clock tests need no mixer: they pass invented call times to Pull and
 * compare what Heard returns.
 */
#include "engine/sound/effects/BandPass.h"
#include "engine/sound/effects/Echo.h"
#include "engine/sound/effects/Gate.h"
#include "engine/sound/effects/Reverb.h"
#include "engine/sound/effects/Roll.h"
#include "engine/sound/mixing/SoundClock.h"
#include "tests/engine/Allocations.h"
#include "tests/engine/sound/SoundFixture.h"

#include <random>

using namespace engine;

namespace {

class MixerTest : public SoundFixture {
  protected:
    /// Plays a wave through a bus only.
    void PlayThrough(std::string_view bus, std::vector<float> wave) {
        player.SetCue(Sheet(std::move(wave)), 0);
        // Closes the direct way to the output, so that what is heard has gone through the effects
        // of the bus.
        player.SetSend(Mixer::Output, 0);
        player.SetSend(bus, 1);
        player.Start();
    }
    CuePlayer player{mixer};
};

TEST_F(MixerTest, TheOutputDoesNotDependOnTheBufferSize) {
    Sheet({{.cue = {.id = 0}, .samples = Noise(SampleRate * 3)},
           {.cue = {.id = 1, .loopEnd = 999}, .samples = Sine(1000, 480)}});
    auto sheet = CueSheet::Load(folder / "test.cues");
    // Renders the same second with the given buffer sizes, used in turn. Each run has a mixer of
    // its own, so no echo or fade is left over from the run before.
    auto render = [&](std::vector<int> pieces) {
        Mixer mixer;
        mixer.Bus("echo").Get<Echo>().Set({.seconds = 0.1f});
        CuePlayer song(mixer), effect(mixer);
        song.SetCue(sheet, 0);
        song.SetFadeTimes(300, 300);
        song.SetTempo(1.1f);
        effect.SetCue(sheet, 1);
        effect.SetSend("echo", 0.5f);
        std::vector<float> all(SampleRate * 2);
        size_t piece = 0;
        for (int frame = 0; frame < SampleRate;) {
            if (frame == 0)
                song.StartStretched();
            if (frame == 9600)
                effect.Start();
            if (frame == 19200) {
                song.SetBandPass(0.4f, 0.9f);
                song.Apply();
                effect.Stop();
            }
            // A piece never reaches past the next event, so each event falls on the same frame for
            // any buffer sizes. Even the request for a whole second is split into 9600, 9600 and
            // 28800 frames.
            int end = frame < 9600 ? 9600 : frame < 19200 ? 19200 : SampleRate;
            int count = std::min(pieces[piece++ % pieces.size()], end - frame);
            mixer.Render(&all[size_t(frame) * 2], count);
            frame += count;
        }
        return all;
    };
    auto expected = render({800});
    EXPECT_GT(Loudness(expected), 0.1f);
    // Compares bit by bit without tolerance, so effects and fades may not depend on where a buffer
    // ends.
    EXPECT_TRUE(render({64, 311, 480, 7}) == expected);
    EXPECT_TRUE(render({SampleRate}) == expected);
}

TEST_F(MixerTest, RenderingNeitherAllocatesNorFrees) {
    mixer.SetClock(std::make_shared<SoundClock>()); // decodes on a thread of its own
    auto sheet =
        Sheet({{.cue = {.id = 0}, .samples = Noise(SampleRate * 3)}, {.cue = {.id = 1}, .samples = Noise(900)}});
    mixer.Bus("effects").Get<Echo>().Set({});
    mixer.Bus("effects").Get<Roll>().Set({.seconds = 0.1f});
    player.SetSend("effects", 1);
    player.SetCue(sheet, 0);
    player.SetTempo(1.2f);
    auto stretched = player.StartStretched(), streamed = player.Start();
    // The decoding thread works in real time, so rendering alone would not bring the sounds out of
    // Prep. Waiting for both makes sure that the measured call really mixes them.
    while (stretched.Status() == PlaybackStatus::Prep || streamed.Status() == PlaybackStatus::Prep) {
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
        Render(32);
    }
    // Leaves a short sound to begin and end within the measured 9600 frames, as it is only 900
    // long.
    player.SetCue(sheet, 1);
    player.Start();
    player.Level();

    std::vector<float> samples(9600 * 2);
    MemoryCalls calls = CountMemoryCalls([&] { mixer.Render(samples.data(), 9600); });
    EXPECT_EQ(calls.allocations + calls.frees, 0);
    EXPECT_GT(Loudness(samples), 0);
    mixer.SetClock(nullptr);
}

TEST_F(MixerTest, AllBusesEndInTheOutput) {
    player.SetCue(Sheet(Sine(SampleRate * 3, 440)), 0);
    player.SetSend("voice", 0.25f);
    player.Start();
    Render(4800);
    // The sound reaches the output directly with 1 and through the voice bus with 0.25, so the
    // share of the bus is 0.25 / 1.25 = 0.2.
    EXPECT_NEAR(mixer.Level("voice") / mixer.Level(Mixer::Output), 0.2f, 0.01f);
    mixer.Bus("voice").SetVolume(0);
    auto change = Render(4800);
    EXPECT_LE(LargestStep(change), 0.04f) << "it clicks";
    EXPECT_EQ(mixer.Level("voice"), 0);
    std::array<float, SoundMeter::Bands> bands;
    mixer.Spectrum(Mixer::Output, bands);
    // 440 Hz divided by 46.9 Hz a band is 9.4, hence band 9. The direct way is still heard after
    // the bus was silenced.
    EXPECT_EQ(std::ranges::max_element(bands) - bands.begin(), 9);
}

TEST_F(MixerTest, LoudSoundsAreLimitedInsteadOfClipped) {
    player.SetCue(Sheet(Sine(SampleRate * 3, 440, 0.9)), 0);
    for (int i = 0; i < 4; ++i)
        player.Start();
    auto heard = Render(SampleRate);
    EXPECT_LE(*std::ranges::max_element(heard), 1.f);
    // SampleRate counts samples here, so this skips half a second and leaves the limiter time to
    // settle.
    auto later = std::span(heard).subspan(SampleRate);
    // Four sines of 0.9 would peak at 3.6. Turned down to a peak of 1 they keep the loudness of a
    // pure sine, with the right channel at half the left: the root of (1 + 0.25) / 2 / 2, about
    // 0.56.
    EXPECT_NEAR(Loudness(later), std::sqrt(0.625f / 2), 0.03f) << "a sine, where a cut one would be louder";
    player.StopAtOnce();
    player.Start();
    Render(SampleRate);
    EXPECT_NEAR(Loudness(Render(4800)), 0.9f * std::sqrt(0.625f / 2), 0.01f);
}

TEST_F(MixerTest, EchoRepeatsInItsInterval) {
    mixer.Bus("ECHO").Get<Echo>().Set({.seconds = 0.25f, .feedback = 0.5f, .level = 0.8f});
    Render(4800);
    PlayThrough("ECHO", Wave(480, [](int i) { return i == 0 ? 1 : 0; }));
    auto heard = Render(SampleRate);
    EXPECT_NEAR(heard[0], 1, 1e-3f);
    EXPECT_NEAR(heard[12000 * 2], 0.8f, 1e-3f);
    EXPECT_NEAR(heard[24000 * 2], 0.4f, 1e-3f);
    // The third echo is 0.8 * 0.5 * 0.5 = 0.2 on the left, and the right channel carries half of
    // that.
    EXPECT_NEAR(heard[36000 * 2 + 1], 0.1f, 1e-3f);
    // Adds the squares of the impulse and its three echoes, with 1.25 for both channels, and
    // spreads them over all samples of the second. Any further echo would raise the sum.
    EXPECT_NEAR(Loudness(heard), std::sqrt((1 + 0.64f + 0.16f + 0.04f) * 1.25f / (2 * SampleRate)), 1e-4f) << "no more";
}

TEST_F(MixerTest, GateIsOpenOnTheBeatWheneverItBegins) {
    constexpr int Beat = 9600, Attack = 480;
    PlayThrough("TRANS", Sine(SampleRate * 3, 440));
    Render(5000 / 32 * 32);
    // The beat lies at frame 28800, far ahead of the 4992 frames rendered so far, so the gate has
    // to work out its phase backwards from it.
    mixer.Bus("TRANS").Get<Gate>().Set({.seconds = 0.2f, .beat = 3 * Beat});
    auto heard = Render(SampleRate);
    for (int half = 1; half < 9; ++half) {
        // Converts from the frames of the mixer to a position in heard, which begins at frame
        // 4992. The first half beat, at 4800, lies before that and is skipped.
        const int64_t start = half * Beat / 2 - 5000 / 32 * 32;
        if (start < 0)
            continue;
        // Leaves out the last 480 frames of each half, in which the gate moves towards its next
        // state.
        float loudness = Loudness(std::span(heard).subspan(size_t(start) * 2, size_t(Beat / 2 - Attack) * 2));
        EXPECT_NEAR(loudness, half % 2 ? 0 : 0.28f, 0.01f) << half;
    }
    EXPECT_LE(LargestStep(heard), 0.035f) << "it clicks";
}

TEST_F(MixerTest, RollRepeatsThePieceFromTheBeat) {
    auto& roll = mixer.Bus("ROLL").Get<Roll>();
    auto noise = Noise(SampleRate * 3);
    PlayThrough("ROLL", noise);
    EXPECT_EQ(FirstDifference(Render(4800), std::span(noise).first(9600)), -1);
    // The piece begins at frame 3200 although 4800 frames were already played, so the roll must
    // still have input from before it was set.
    roll.Set({.seconds = 0.1f, .start = 3200}); // the game was late
    auto heard = Render(SampleRate);
    constexpr int Crossing = 192;
    for (int repeat = 1; repeat < 10; ++repeat) {
        // The first repeat begins at frame 3200 + 4800 = 8000, which is index 3200 in heard, as
        // 4800 frames came before it.
        const int start = 3200 + repeat * 4800 - 4800; // in what was heard
        // The first 192 frames of a repeat are blended with the end of the one before, so only the
        // rest equals the source.
        auto piece = std::span(heard).subspan(size_t(start + Crossing) * 2, (4800 - Crossing) * 2);
        EXPECT_EQ(FirstDifference(piece, std::span(noise).subspan((3200 + Crossing) * 2, piece.size())), -1) << repeat;
    }
    roll.Set({});
    Render(480);
    auto after = std::span(noise).subspan((4800 + SampleRate + 480) * 2, 9600);
    EXPECT_EQ(FirstDifference(Render(4800), after), -1) << "the song went on meanwhile";
}

TEST_F(MixerTest, AFilterComesAndGoesWithoutAClick) {
    // Tone is the largest step of the sine itself. With a frequency this low it is about 0.0036,
    // so even a small jump stands out.
    constexpr float Frequency = 55, Volume = 0.5f, Tone = 2 * Pi * Frequency / SampleRate * Volume;
    auto& filter = mixer.Bus("FILTER").Get<BandPass>();
    PlayThrough("FILTER", Sine(SampleRate * 3, Frequency, Volume));
    Render(480);
    for (Band band : {Band{0.1f, 1}, Band{}, Band{0.65f, 1}, Band{}, Band{0, 0.4f}, Band{}}) {
        filter.Set(band);
        EXPECT_LE(LargestStep(Render(9600)), 2 * Tone) << band.low << " to " << band.high;
    }
}

TEST_F(MixerTest, AReverbEndsWithoutAClick) {
    constexpr float Frequency = 110, Volume = 0.5f, Tone = 2 * Pi * Frequency / SampleRate * Volume;
    auto& reverb = mixer.Bus("REVERB").Get<Reverb>();
    reverb.Set({.seconds = 2.5f, .dry = 0.4f});
    PlayThrough("REVERB", Sine(SampleRate * 3, Frequency, Volume));
    // Fills the reverb first, since an empty one would have no tail that could break off.
    Render(2 * SampleRate);
    reverb.Set({.seconds = 0.5f, .level = 0, .dry = 1});
    EXPECT_LE(LargestStep(Render(9600)), 3 * Tone);
}

TEST_F(MixerTest, ReverbFadesInItsTime) {
    mixer.Bus("REVERB").Get<Reverb>().Set({.seconds = 1, .damping = 0});
    PlayThrough("REVERB", Noise(4800));
    Render(4800);
    float start = Loudness(Render(4800));
    EXPECT_GT(start, 0.01f);
    // Places the second measurement exactly half a second after the first, when 30 of the 60 dB
    // must be gone.
    Render(SampleRate / 2 - 4800);
    float half = Loudness(Render(4800));
    EXPECT_NEAR(20 * std::log10(half / start), -30, 5) << "60 dB in a second";
    Render(3 * SampleRate);
    EXPECT_LT(Loudness(Render(4800)), 1e-5f);
}

TEST_F(MixerTest, TheRecordingIsWhatWasHeard) {
    player.SetCue(Sheet(Noise(SampleRate * 3)), 0);
    player.Start();
    Render(4800);
    mixer.StartRecording(folder / "mix.wav");
    auto heard = Render(SampleRate * 2);
    mixer.StopRecording();
    // Rendering after the stop must not lengthen the file, which is why the frame count below is
    // exactly two seconds.
    Render(4800);
    auto recorded = Sheet({{.cue = {.id = 0}, .file = folder / "mix.wav"}});
    EXPECT_EQ(recorded->Find(0)->frames, SampleRate * 2);
    player.StopAtOnce();
    Render(480);
    player.SetCue(recorded, 0);
    player.Start();
    EXPECT_EQ(FirstDifference(Render(SampleRate * 2), heard), -1);
    EXPECT_THROW(mixer.StartRecording(folder / "missing" / "mix.wav"), Error);
}

// Simulates ten minutes of a device that is slightly too fast and requests its frames early, late or several times in a
// row.
TEST(SoundClockTest, StaysWithinTwoMillisecondsOfAnUnsteadyDevice) {
    struct Device {
        double speed;  // frames a second
        int frames;    // requested at once
        int burst;     // times in a row
        double jitter; // seconds
    };
    for (auto [speed, frames, burst, jitter] :
         {Device{48000, 256, 1, 0}, {48010, 256, 1, 0.004}, {47985, 480, 2, 0.003}, {48000, 256, 4, 0.001}}) {
        SoundClock clock(frames);
        // The fixed seed makes each run see the same delays.
        std::minstd_rand random(5);
        std::uniform_real_distribution<double> delay(0, jitter);
        double worst = 0, before = 0, read = 1000;
        double mean = jitter / 2; // how late the calls are on average
        for (int64_t frame = 0; frame < 600 * 48000;) {
            double call = 1000 + double(frame) / speed + delay(random);
            for (; read < call; read += 1. / 60) {
                double heard = clock.Heard(read);
                ASSERT_GE(heard, before - 48) << "a reading may correct the one before by a millisecond at most";
                before = heard;
                if (read > 1003)
                    worst = std::max(worst, std::abs(heard - ((read - 1000 - mean) * speed - frames)));
            }
            // All requests of a burst carry the same call time, so the clock must not take their
            // spacing for the speed of the device.
            for (int i = 0; i < burst; ++i, frame += frames)
                clock.Pull(frame, frames, call);
        }
        // The deviation is in frames, and 48 of them are a millisecond.
        EXPECT_LT(worst / 48, 2) << speed << " " << burst;
    }
}

TEST(SoundClockTest, NeverRunsAheadOfWhatWasMixed) {
    SoundClock clock(256);
    EXPECT_EQ(clock.Heard(5), 0);
    clock.Pull(0, 256, 10);
    EXPECT_EQ(clock.Heard(10), 0);
    // In 50 seconds far more than 256 frames would have passed, but the position stops at the last
    // frame that was mixed.
    EXPECT_EQ(clock.Heard(60), 256) << "the device stands still";
    clock.Pull(256, 256, 60);
    // The request for frame 256 at second 60 means that frame 0 is only now beginning to be heard.
    // Two milliseconds later that gives 256 - 256 + 96 = 96, so after a standstill the position
    // may go back.
    EXPECT_NEAR(clock.Heard(60.002), 96, 1) << "and goes on";
}

} // namespace
