/*
 * Checks CuePlayer by rendering frames by hand and comparing the samples with the wave that went
 * in, so that no audio device and no real time are involved. The fixture supplies the mixer and
 * the helpers, and a test chooses a cue, starts it and lets Render move the time on. Settings and
 * stops take effect in the frames rendered afterwards, so the order of setter, Start, Apply and
 * Render matters. Buffers hold left and right alternately, which is why frame counts are doubled
 * for sample counts. Several tests run for both a short and a long sound, as these take different
 * ways through the player.
 */
#include "tests/engine/sound/SoundFixture.h"

using namespace engine;

namespace {

constexpr int Short = SampleRate / 2; // held decoded
constexpr int Long = SampleRate * 3;  // streamed

class CuePlayerTest : public SoundFixture {
  protected:
    CuePlayer player{mixer};
};

TEST_F(CuePlayerTest, ASoundBeginsAtTheNextFrameAndIsLeftAsItIs) {
    for (int frames : {Short, Long}) {
        auto noise = Noise(frames);
        player.SetCue(Sheet(noise), 0);
        // 800 frames are 25 blocks of 32, so the sound starts on a block boundary and the
        // comparison needs no offset.
        Render(800);
        auto playback = player.Start();
        EXPECT_EQ(playback.Status(), PlaybackStatus::Prep);
        EXPECT_EQ(FirstDifference(Render(frames), noise), -1) << frames;
        EXPECT_EQ(LargestStep(Render(800)), 0) << "nothing follows";
        EXPECT_EQ(playback.Status(), PlaybackStatus::Removed);
    }
}

TEST_F(CuePlayerTest, TheTimeFollowsTheRenderedFrames) {
    player.SetCue(Sheet(Noise(Long)), 0);
    auto playback = player.Start();
    EXPECT_EQ(playback.Time(), 0);
    Render(800);
    EXPECT_EQ(playback.Time(), 16);
    // Together with the 800 frames before, this makes 48047, or 1000.98 ms, which is rounded down
    // to 1000. The single frame after it completes 1001 ms exactly.
    Render(47200 + 47);
    EXPECT_EQ(playback.Time(), 1000);
    Render(1);
    EXPECT_EQ(playback.Time(), 1001);
    playback.StopAtOnce();
    Render(480);
    EXPECT_EQ(playback.Time(), -1);
}

TEST_F(CuePlayerTest, LoopsHaveNoSeam) {
    for (int frames : {Short, Long}) {
        auto noise = Noise(frames);
        // Neither point is a multiple of the 32 frames of a block (1001 is 31 * 32 + 9), so the
        // jump back happens inside a block.
        int start = 1001, end = frames - 77;
        player.SetCue(Sheet({{.cue = {.id = 7, .loopStart = start, .loopEnd = end}, .samples = noise}}), 7);
        auto playback = player.Start();
        // The sound runs from its beginning to the loop end, then twice from loop start to loop
        // end. For the short sound that is 23923 + 2 * 22922 = 69767 frames, cut to 69760 below.
        std::vector<float> expected(noise.begin(), noise.begin() + end * 2);
        for (int i = 0; i < 2; ++i)
            expected.insert(expected.end(), noise.begin() + start * 2, noise.begin() + end * 2);
        expected.resize(expected.size() / 64 * 64); // whole blocks, so that the next sound begins at once
        EXPECT_EQ(FirstDifference(Render(int(expected.size() / 2)), expected), -1) << frames;
        EXPECT_EQ(playback.Time(), int64_t(expected.size() / 2) * 1000 / SampleRate) << "the time goes on in a loop";
        player.StopAtOnce();

        // A cue with an end of its own repeats as a whole.
        player.SetCue(Sheet(noise), 0);
        player.SetLooping(true);
        // Lets the sound stopped above fade out, as its rest would otherwise be mixed into the
        // comparison.
        Render(480);
        player.Start();
        expected = noise;
        expected.insert(expected.end(), noise.begin(), noise.end());
        EXPECT_EQ(FirstDifference(Render(frames * 2), expected), -1) << frames;
        player.SetLooping(false);
        player.StopAtOnce();
        Render(480);
    }
}

// The stream is read from the middle. Vorbis is tested as well, because a wrong position would shift all notes of a
// song.
TEST_F(CuePlayerTest, AStartTimeIsExact) {
    std::filesystem::path compressed = "tests/engine/sound/noise.ogg";
    auto sheet = Sheet({{.cue = {.id = 0}, .file = compressed}, {.cue = {.id = 1}, .samples = Noise(Long)}});
    for (int id : {0, 1}) {
        player.SetStartTime(0);
        player.SetCue(sheet, id);
        player.Start();
        // The complete cue, played from time 0, is the reference for the later starts. Comparing
        // with rendered output means that the decoded Vorbis samples need not be known beforehand.
        auto whole = Render(int(sheet->Find(id)->frames));
        for (int milliseconds : {1, 20, 250, 1999, 700, 1300, 2500, 2520, 2541, 2700}) {
            player.SetStartTime(milliseconds);
            auto playback = player.Start();
            auto heard = Render(4800);
            // A start in the middle fades in, so the first 480 frames (10 ms) differ from the
            // reference and are skipped on both sides. For 20 ms the comparison thus begins at
            // frame 20 * 48 + 480 = 1440.
            constexpr int FadeIn = 480;
            auto expected = std::span(whole).subspan(size_t(milliseconds * 48 + FadeIn) * 2, 4000 * 2);
            EXPECT_EQ(FirstDifference(std::span(heard).subspan(FadeIn * 2), expected), -1)
                << id << ", " << milliseconds;
            EXPECT_EQ(playback.Time(), milliseconds + 100);
            playback.StopAtOnce();
            // The fade after StopAtOnce has to be over before the next start time is tried, or
            // both sounds would overlap.
            Render(480);
        }
    }
    player.SetStartTime(5'000'000);
    auto playback = player.Start();
    Render(32);
    EXPECT_EQ(playback.Status(), PlaybackStatus::Removed) << "a start behind the end plays nothing";
}

TEST_F(CuePlayerTest, APausedSoundResumesAtTheSamePosition) {
    for (int frames : {Short, Long}) {
        auto sine = Sine(frames, 441);
        player.SetCue(Sheet(sine), 0);
        auto playback = player.Start();
        Render(1000);
        player.SetPaused(true);
        auto heard = Render(1600);
        int64_t time = playback.Time();
        // The position moves on for a few milliseconds while the pause fades the sound out. So the
        // time halts near 20 + 4 = 24, not at the 20 ms where the pause was requested.
        EXPECT_NEAR(time, 1000 / 48 + 4, 2);
        EXPECT_EQ(playback.Status(), PlaybackStatus::Playing);
        auto silence = Render(9600);
        EXPECT_EQ(LargestStep(silence), 0);
        EXPECT_EQ(playback.Time(), time);
        player.SetPaused(false);
        auto rest = Render(frames);
        // Joins the sound before and after the pause without the silence between them, so that a
        // jump at either edge shows up as a large step.
        heard.insert(heard.end(), rest.begin(), rest.end());
        EXPECT_LE(LargestStep(heard), LargestStep(sine) * 1.1f) << "it clicks";
        // All frames of the cue were played, those of the pause faded.
        size_t tail = rest.size() - (size_t(frames) - 4800) * 2;
        EXPECT_GT(Loudness(std::span(rest).first(tail)), 0.1f);
        EXPECT_EQ(playback.Status(), PlaybackStatus::Removed);
    }
}

TEST_F(CuePlayerTest, WhatIsStartedWhilePausedWaits) {
    player.SetCue(Sheet(Sine(Short, 441)), 0);
    player.SetPaused(true);
    auto playback = player.Start();
    EXPECT_EQ(Loudness(Render(4800)), 0);
    EXPECT_TRUE(playback.IsPaused());
    EXPECT_EQ(playback.Time(), 0);
    // The playback is released on its own while the player stays paused, and that is enough for it
    // to be heard.
    playback.SetPaused(false);
    EXPECT_GT(Loudness(Render(4800)), 0.1f);
    playback.SetPaused(true);
    Render(480);
    playback.Stop();
    Render(32);
    EXPECT_EQ(playback.Status(), PlaybackStatus::Removed) << "a sound that is not heard stops at once";
}

TEST_F(CuePlayerTest, TheNewestFadeWins) {
    player.SetCue(Sheet(Sine(Long, 440)), 0);
    // 500 ms to fade in and 1000 ms to fade out. After 250 ms the first sound is half up, so it
    // needs only half of the 1000 ms to go down, and is gone when the second has played for 750
    // ms.
    player.SetFadeTimes(500, 1000);
    player.SetCrossFading(true);
    auto first = player.Start();
    auto heard = Render(SampleRate / 4);
    float half = Loudness(std::span(heard).last(9600)); // on the way up
    auto second = player.Start();                       // turns the first round
    auto crossing = Render(SampleRate / 4);
    EXPECT_EQ(first.Status(), PlaybackStatus::Playing);
    // Puts the last frame before the change in front, since LargestStep would otherwise miss a
    // jump between the two renderings.
    crossing.insert(crossing.begin(), heard.end() - 2, heard.end());
    EXPECT_LE(LargestStep(crossing), 0.06f) << "it clicks";
    Render(SampleRate / 2);
    EXPECT_EQ(first.Status(), PlaybackStatus::Removed) << "it was half up, so it needs half the time down";
    EXPECT_GT(Loudness(Render(4800)), half * 1.2f);

    EXPECT_EQ(player.Status(), PlayerStatus::Playing);
    player.Stop();
    // 10 ms short of the full fade the player must still count as playing. The 960 frames that
    // follow pass the end by 10 ms.
    Render(SampleRate - 480);
    EXPECT_EQ(player.Status(), PlayerStatus::Playing) << "it still fades";
    Render(960);
    EXPECT_EQ(player.Status(), PlayerStatus::Stop);
    EXPECT_EQ(second.Status(), PlaybackStatus::Removed);
}

TEST_F(CuePlayerTest, ASlowerFadeDoesNotHoldUpWhatEndsAlready) {
    player.SetCue(Sheet(Sine(Long, 440)), 0);
    player.SetFadeTimes(0, 200);
    player.SetCrossFading(true);
    const auto first = player.Start();
    Render(4800);
    player.Stop();
    // The first sound is already fading out within 200 ms. The start below would give it 2000 ms,
    // but the earlier end has to hold, so it must be gone after the 250 ms rendered.
    player.SetFadeTimes(2000, 2000);
    player.Start();
    Render(SampleRate / 4);
    EXPECT_EQ(first.Status(), PlaybackStatus::Removed);
}

TEST_F(CuePlayerTest, TwoMusicsThatCrossKeepTheirLoudness) {
    player.SetCue(
        Sheet({{.cue = {.id = 0}, .samples = Sine(Long, 440)}, {.cue = {.id = 1}, .samples = Sine(Long, 700)}}), 0);
    player.SetFadeTimes(1000, 1000);
    player.SetCrossFading(true);
    player.Start();
    Render(SampleRate);
    // Sheet leaves what it wrote in test.cues, so the second cue can be taken from there through a
    // sheet object of its own.
    player.SetCue(CueSheet::Load(folder / "test.cues"), 1);
    player.Start();
    for (int i = 0; i < 10; ++i)
        EXPECT_NEAR(Loudness(Render(4800)), 0.5f * std::sqrt(0.5f * 1.25f / 2), 0.02f) << i;
}

TEST_F(CuePlayerTest, StatusSaysWhyNothingPlays) {
    EXPECT_EQ(player.Status(), PlayerStatus::Stop);
    EXPECT_EQ(player.Start().Status(), PlaybackStatus::Removed) << "no cue was chosen";
    EXPECT_EQ(player.Status(), PlayerStatus::Stop);

    for (int frames : {Short, Long}) {
        ASSERT_TRUE(player.SetCue(Sheet(Noise(frames)), 0));
        // In the second round the player comes from the state Error, so this also shows that a new
        // start leaves that state.
        player.Start();
        EXPECT_EQ(player.Status(), PlayerStatus::Prep);
        Render(800);
        EXPECT_EQ(player.Status(), PlayerStatus::Playing);
        Render(frames);
        EXPECT_EQ(player.Status(), PlayerStatus::PlayEnd);

        // The data is scrambled with a key that the sheet does not know.
        Sheet({{.cue = {.id = 0}, .samples = Noise(frames)}}, 99);
        player.SetCue(CueSheet::Load(folder / "test.cues"), 0);
        auto playback = player.Start();
        Render(800);
        EXPECT_EQ(player.Status(), PlayerStatus::Error);
        EXPECT_EQ(playback.Status(), PlaybackStatus::Removed);
    }
    // Error stays until the player is stopped or started anew.
    player.StopAtOnce();
    EXPECT_EQ(player.Status(), PlayerStatus::Stop);
    EXPECT_FALSE(player.SetCue(nullptr, 0));
    EXPECT_FALSE(player.SetCue(Sheet(Noise(10)), "nobody"));
}

TEST_F(CuePlayerTest, ASoundKeepsItsDataWhenPlayerAndSheetAreGone) {
    auto sheet = Sheet(Sine(Long, 440));
    // Watches the data without owning it. The only strong reference is moved into the player
    // below, so afterwards just the player and its sound can keep the data alive.
    std::weak_ptr data = sheet;
    {
        CuePlayer other(mixer);
        other.SetCue(std::move(sheet), 0);
        other.Start();
        Render(480);
    }
    EXPECT_FALSE(data.expired());
    EXPECT_GT(Loudness(Render(64)), 0) << "it goes out without a click";
    Render(480);
    // The fade must be over before this call, because a voice that is still heard needs its data.
    // The data is expected to be gone only after a further rendering.
    mixer.FreeVoices();
    Render(1024);
    EXPECT_TRUE(data.expired());
}

TEST_F(CuePlayerTest, ApplyUpdatesPlayingSounds) {
    player.SetCue(Sheet(Sine(Long, 1000)), 0);
    player.Start();
    float before = Loudness(Render(4800));
    player.SetVolume(0.5f);
    // A setter alone changes nothing in a sound that plays already; it waits for Apply.
    EXPECT_NEAR(Loudness(Render(4800)), before, 0.002f);
    player.Apply();
    auto change = Render(4800);
    // A sine of 1000 Hz with amplitude 0.5 has steps of up to 0.065 by itself, so the limit leaves
    // little room for a jump in volume.
    EXPECT_LE(LargestStep(change), 0.07f) << "it clicks";
    EXPECT_NEAR(Loudness(Render(4800)), before / 2, 0.002f);

    player.SetVolume(1);
    player.SetPan(45);
    player.Apply();
    Render(4800);
    auto right = Render(480);
    // Even indices are the left channel, which has to be silent when the sound is panned fully to
    // the right.
    for (size_t i = 0; i < right.size(); i += 2)
        ASSERT_NEAR(right[i], 0, 1e-6f);
    // Takes effect with the first Apply in the loop below, so the cases are measured at the
    // original volume and position.
    player.SetPan(0);

    // 1000 Hz lies a little above the middle between 20 Hz and 20 kHz.
    struct Case {
        float low, high, highPass, least, most;
    };
    // The limits run logarithmically from 0 to 1, which puts 1000 Hz at log10(1000 / 20) / 3,
    // about 0.57. A band from 0.3 to 0.8 keeps it, while one that ends at 0.3 or begins at 0.8
    // removes it, as does a high pass at 0.8. The last case opens everything again and must bring
    // back the full loudness.
    for (auto [low, high, highPass, least, most] : {Case{0, 1, 0, 0.99f, 1.01f},
                                                    {0.3f, 0.8f, 0, 0.95f, 1.02f},
                                                    {0, 0.3f, 0, 0, 0.05f},
                                                    {0.8f, 1, 0, 0, 0.1f},
                                                    {0, 1, 0.8f, 0, 0.1f},
                                                    {0, 1, 0, 0.99f, 1.01f}}) {
        player.SetBandPass(low, high);
        player.SetHighPass(highPass);
        player.Apply();
        EXPECT_LE(LargestStep(Render(4800)), 0.08f) << "it clicks";
        float loudness = Loudness(Render(4800)) / before;
        EXPECT_TRUE(loudness >= least && loudness <= most) << low << " " << high << " " << highPass << ": " << loudness;
    }
}

TEST_F(CuePlayerTest, AVolumeConcernsItsCategory) {
    auto sheet = Sheet({{.cue = {.id = 0, .category = 3}, .samples = Sine(Long, 440)}});
    player.SetCue(sheet, 0);
    mixer.SetCategoryVolume(3, 0.5f);
    player.Start();
    EXPECT_NEAR(Loudness(Render(4800)), 0.5f * 0.5f * std::sqrt(0.625f / 2), 0.002f) << "from the first frame on";
    // Unlike the settings of a player, the volume of a category reaches playing sounds without
    // Apply. Moving the sound to another category, as below, does need it.
    mixer.SetCategoryVolume(3, 0);
    EXPECT_LE(LargestStep(Render(4800)), 0.03f);
    EXPECT_LT(Loudness(Render(480)), 1e-4f);
    player.SetCategory(4);
    player.Apply();
    Render(4800);
    EXPECT_GT(Loudness(Render(480)), 0.1f);
    EXPECT_THROW(mixer.SetCategoryVolume(99, 1), Error);
}

TEST_F(CuePlayerTest, AMeterHearsAllSoundsOfItsPlayer) {
    player.SetCue(Sheet(Wave(Long, [](int i) { return 0.4 * std::sin(i * std::numbers::pi / 24); })), 0); // 1000 Hz
    player.Start();
    Render(4800);
    float one = player.Level();
    // The right channel has half the amplitude of the left, so the mean of 0.4 and 0.2 gives 0.3,
    // and a sine's effective value is its amplitude divided by the root of 2.
    EXPECT_NEAR(one, 0.3f / std::sqrt(2.f), 0.01f);
    // The noise goes through the same mixer but belongs to another player, so it must not show in
    // the level or in the spectrum.
    CuePlayer other(mixer);
    other.SetCue(Sheet(Noise(Long)), 0);
    other.Start();
    player.Start(); // in step with the first, as 4800 frames are whole waves
    Render(4800);
    // Two equal waves in step add their amplitudes, so the level doubles. Out of step it would
    // grow less.
    EXPECT_NEAR(player.Level(), 2 * one, 0.01f);

    std::array<float, SoundMeter::Bands> bands;
    player.Spectrum(bands);
    auto loudest = std::ranges::max_element(bands) - bands.begin();
    // 1000 / 46.9 is 21.3, so the tone falls into band 21, counted from 0.
    EXPECT_EQ(loudest, 21) << "each band is 46.9 Hz wide";
    EXPECT_NEAR(bands[21], 0.6f * 256, 30);
    EXPECT_LT(bands[100], 1);
    player.StopAtOnce();
    Render(4800);
    EXPECT_EQ(player.Level(), 0);
}

} // namespace
