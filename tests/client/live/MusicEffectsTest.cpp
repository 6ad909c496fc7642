/*
 * Tests how slides change the music by recording the mixer's output and comparing it with the song
 * that was stored. Start builds a noise song and a chart with one slide, turns the finger's times
 * into a touch script and starts the main loop. PlayAndListen then runs the frames and returns the
 * recording, aligned to the song's first sample. ChangeIn, Remove and Loudness reduce stretches of
 * it to numbers that the tests compare with limits. Options have to be set before Start.
 */
#include "client/app/sound/SoundPlayer.h"
#include "engine/input/TouchScript.h"
#include "engine/sound/Mixer.h"
#include "engine/sound/SoundFile.h"
#include "tests/client/live/LiveTest.h"
#include "tests/client/live/RobotPlayer.h"

#include <numeric>

using namespace Zav;

namespace {

// In seconds. The song goes on for 1.5 seconds after the slide, which leaves room to check that it
// is unchanged again.
constexpr float Bar = 1, SlideStart = 1, Arrival = 1.5f, SlideEnd = 3, SongEnd = 4.5f;

// When the finger touches, reaches the other side and lets go. The defaults match the notes
// exactly; a test shifts one of them to let the player differ from the chart. The slide leads from
// the lane to 6 minus the lane, so from 1 to 5 or from 5 to 1.
struct Finger {
    float down = SlideStart, arrival = Arrival, up = SlideEnd;
    int lane = 1;
};

/// A song of noise, in which every sample tells where it comes from. One slide goes to the other side, and stays there.
class MusicEffectsTest : public LiveTest {
  protected:
    MusicEffectsTest() {
        Option::Current().SoundEffectType = SoundEffectType::On;
        SoundPlayer::SE().SetVolume(0); // the fanfare of a full combo
    }

    /// Loads the song, and lets a finger slide.
    void Start(int effectType, Finger finger = {}) {
        // A fixed seed gives the same noise in every run, and the unsigned state may wrap around.
        // The upper 16 bits over 131072 lie between 0 and 0.5, so samples lie between -0.25 and
        // 0.25. Both channels get the same value. The first is about -0.13: it must not be 0,
        // since PlayAndListen looks for it and ChangeIn divides by it.
        uint32_t state = 1;
        for (int i = 0; i < int(SongEnd * SampleRate); ++i)
            song.insert(song.end(), 2, float((state = state * 1664525 + 1013904223) >> 16) / 131072 - 0.25f);
        ChartData chart{.BarLineList = {0, Bar, 2 * Bar, 3 * Bar}};
        chart.NoteDataList = {MakeNote(SlideStart, finger.lane, NoteType::Slide, 1),
                              MakeNote(Arrival, 6 - finger.lane, NoteType::Slide, 2),
                              MakeNote(SlideEnd, 6 - finger.lane, NoteType::Slide)};
        for (const auto& note : chart.NoteDataList) {
            note->EffectType = effectType;
            // Maps the lanes 1 to 5 to 0 to 1: a slide from lane 1 goes from 0 up to 1, one from
            // lane 5 the other way.
            note->EffectParameter = float(note->LaneId - 1) / 4;
        }
        Store(chart, CueSource{.samples = song});
        Load();
        const auto script = Folders::TemporaryCache() / "touches.txt";
        // The robot gets the chart as it was loaded, with the three times replaced by the
        // finger's, in the order of the slide's notes.
        const ChartData touched{.NoteDataList = NoteDataExtensions::Copy(notes->ChartDataList().front()->NoteDataList)};
        for (size_t i = 0; const float time : {finger.down, finger.arrival, finger.up})
            touched.NoteDataList[i++]->Time = time;
        RobotPlayer(touched).Write(script);
        TouchScript::Start(script);
        loop = notes->MainLoopAsync();
    }
    // Also stops when the live is over, so a time past the end does not hang.
    void PlayTo(float time) {
        while (!loop.IsDone() && sound->Time() < time)
            application.RunFrame();
    }
    /// Plays the song to its end, and returns what was heard from its first sample on.
    std::vector<float> PlayAndListen() {
        const auto file = Folders::TemporaryCache() / "heard.wav";
        Mixer::Main().StartRecording(file);
        while (!loop.IsDone())
            application.RunFrame();
        Mixer::Main().StopRecording();
        const std::string wave = ReadFile(file);
        const auto decoder = SoundDecoder::Open({wave});
        // Starts out as zeros, so a recording shorter than the song ends in silence.
        std::vector<float> heard(2 * song.size());
        decoder->Read(heard.data(), int(heard.size() / 2));
        const auto first = std::ranges::find_if(heard, [](float sample) { return sample != 0; });
        // Cuts off the silence before the song, rounded down to a whole pair of samples so that
        // the channels do not swap: if sample 7 is the first that sounds, 6 are removed. The
        // result is shorter than the song by that much, which is why the tests stop listening 0.1
        // seconds before SongEnd.
        heard.erase(heard.begin(), first - (first - heard.begin()) % 2);
        return heard;
    }

    // The root of the mean square. The samples must not be empty.
    static float Loudness(std::span<const float> samples) {
        float power = 0;
        for (float sample : samples)
            power += sample * sample;
        return std::sqrt(power / float(samples.size()));
    }
    // Times are rounded to whole pairs before doubling, so a cut always begins with the first
    // channel.
    static std::span<const float> Cut(const std::vector<float>& samples, float from, float to) {
        return std::span(samples).subspan(size_t(from * SampleRate) * 2, size_t((to - from) * SampleRate) * 2);
    }
    /// How much of what was heard in that time is not the song; 0 if the song is unchanged.
    float ChangeIn(const std::vector<float>& heard, float from, float to) const {
        // The song starts before the slide does, so its first sample differs from the stored one
        // by the playback volume alone. With that taken out, a result of 0.2 means a difference a
        // fifth as loud as the song.
        const float volume = heard.front() / song.front();
        std::vector<float> difference;
        for (size_t i = 0; const float sample : Cut(heard, from, to))
            difference.push_back(sample - volume * Cut(song, from, to)[i++]);
        return Loudness(difference) / volume / Loudness(Cut(song, from, to));
    }

    /// What remains of what was heard once the other sound is taken out.
    static std::vector<float> Remove(std::span<const float> sound, std::span<const float> heard) {
        std::vector<float> rest(heard.begin(), heard.end());
        // The share of the sound that fits best, by least squares. With sound {2, 0} and heard {1,
        // 3} it is 2 / 4 = 0.5, and {0, 3} remains. Different stretches of noise hardly resemble
        // each other, so an echo survives when the song is taken out. Both spans need the same
        // length.
        const float share = std::inner_product(sound.begin(), sound.end(), heard.begin(), 0.f) /
                            std::inner_product(sound.begin(), sound.end(), sound.begin(), 0.f);
        for (size_t i = 0; i < rest.size(); ++i)
            rest[i] -= share * sound[i];
        return rest;
    }

    std::vector<float> song;
    Task<> loop = Done();
};

struct Setting {
    int effectType;
    SoundEffectType option;
    bool isHeard;
};
class SlideEffectTest : public MusicEffectsTest, public testing::WithParamInterface<Setting> {};
constexpr auto On = SoundEffectType::On, NonRhythmic = SoundEffectType::NonRhythmicOnly, Off = SoundEffectType::Off;
// Each effect type is tried with the option on. Types 1 and 12 are tried again with
// NonRhythmicOnly, which has to silence 12 but not 1.
INSTANTIATE_TEST_SUITE_P(All, SlideEffectTest,
                         testing::Values(Setting{1, On, true}, Setting{2, On, true}, Setting{3, On, true},
                                         Setting{4, On, true}, Setting{5, On, true}, Setting{6, On, true},
                                         Setting{7, On, true}, Setting{11, On, true}, Setting{12, On, true},
                                         Setting{13, On, true}, Setting{14, On, true}, Setting{15, On, true},
                                         Setting{16, On, true}, Setting{1, NonRhythmic, true},
                                         Setting{12, NonRhythmic, false}, Setting{1, Off, false}),
                         [](const auto& info) {
                             return "Effect" + std::to_string(info.param.effectType) + ToText(info.param.option);
                         });

} // namespace

TEST_P(SlideEffectTest, TheMusicChangesWhileThePlayerSlidesAndNoLonger) {
    // The time an effect may take to fade after the slide before the song has to be unchanged
    // again.
    constexpr float Tail = 0.5f;
    const auto [effectType, option, isHeard] = GetParam();
    Option::Current().SoundEffectType = option;
    Start(effectType);
    const std::vector<float> heard = PlayAndListen();
    EXPECT_LT(ChangeIn(heard, 0, SlideStart - 0.1f), 1e-3f);
    EXPECT_LT(ChangeIn(heard, SlideEnd + Tail, SongEnd - 0.1f), 1e-3f);
    if (isHeard)
        EXPECT_GT(ChangeIn(heard, SlideStart + 0.1f, SlideEnd - 0.1f), 0.2f);
    else
        EXPECT_LT(ChangeIn(heard, SlideStart, SlideEnd), 1e-3f);
}

// The finger comes 0.06 seconds late, about half a period, so a rhythm counted from the touch
// would fail both limits. For the beat at 1.125 the song must be untouched until 1.175 and silent
// from 1.2 to 1.2375. The first period is left out because the finger is not down yet when it
// begins.
TEST_F(MusicEffectsTest, TheRhythmIsThatOfTheSongAndNotOfThePlayer) {
    constexpr int EightTimesPerBar = 12;
    constexpr float Period = Bar / 8;
    Option::Current().Latency = 90;
    Start(EightTimesPerBar, {.down = SlideStart + 0.06f});
    const std::vector<float> heard = PlayAndListen();
    for (float beat = SlideStart + Period; beat < SlideEnd; beat += Period) {
        EXPECT_LT(ChangeIn(heard, beat, beat + 0.4f * Period), 1e-3f) << beat;
        EXPECT_LT(Loudness(Cut(heard, beat + 0.6f * Period, beat + 0.9f * Period)), 1e-3f) << beat;
    }
}

// Listens from 1.1 to 1.25, within the first beat of the slide. An echo of a beat there repeats
// the song from 0.85 to 1, which was played before the finger came down. Taking that stretch out
// of the echo must therefore leave little of it.
TEST_F(MusicEffectsTest, AnEchoBeginsWithWhatWasJustPlayed) {
    constexpr int EchoOfABeat = 5;
    constexpr float Beat = Bar / 4, From = SlideStart + 0.1f, To = SlideStart + Beat;
    Start(EchoOfABeat);
    const std::vector<float> heard = PlayAndListen();
    const auto echo = Remove(Cut(song, From, To), Cut(heard, From, To));
    EXPECT_GT(Loudness(echo), 0.2f * Loudness(Cut(heard, From, To)));
    EXPECT_LT(Loudness(Remove(Cut(song, From - Beat, To - Beat), echo)), 0.2f * Loudness(echo));
}

// The finger reaches lane 1 at 1.25, ahead of the note at 1.5, and the test listens around 1.4. A
// roll still at its fastest would repeat itself every 1/32 second, and taking one such piece out
// of the next would leave almost nothing.
TEST_F(MusicEffectsTest, ARollGetsSlowerWhenThePlayerSlidesBack) {
    constexpr int Roll = 14, Right = 5;
    constexpr float Fastest = Bar / 32, From = Arrival - 0.1f;
    Start(Roll, {.arrival = Arrival - 0.25f, .lane = Right});
    const std::vector<float> heard = PlayAndListen();
    const auto later = Cut(heard, From, From + Fastest), earlier = Cut(heard, From - Fastest, From);
    EXPECT_GT(Loudness(Remove(earlier, later)), 0.5f * Loudness(later));
}

// The finger lets go at 2.5, half a second before the slide's end. The effect has to be heard
// until then, and the song has to be unchanged from 3.3 on.
TEST_F(MusicEffectsTest, AnEffectEndsWithASlideThatIsLetGo) {
    constexpr int LowPass = 2;
    constexpr float Missed = 0.3f;
    Start(LowPass, {.up = Arrival + 1});
    const std::vector<float> heard = PlayAndListen();
    EXPECT_GT(ChangeIn(heard, Arrival, Arrival + 1), 0.2f);
    EXPECT_LT(ChangeIn(heard, SlideEnd + Missed, SongEnd - 0.1f), 1e-3f);
}

TEST_F(MusicEffectsTest, NoEffectOutlastsTheMusic) {
    constexpr int Roll = 15;
    Start(Roll);
    // Runs ten frames first, so that the level is that of the output after the change and not
    // before it.
    auto levelAfterwards = [this] {
        for (int frame = 0; frame < 10; ++frame)
            application.RunFrame();
        return Mixer::Main().Level(Mixer::Output);
    };
    // The middle of the slide, while the roll is sounding.
    PlayTo(SlideStart + 1);
    sound->TogglePause();
    EXPECT_EQ(levelAfterwards(), 0) << "in a pause";
    sound->TogglePause();
    EXPECT_GT(levelAfterwards(), 0.01f);
    sound->StopForSkip();
    EXPECT_EQ(levelAfterwards(), 0) << "when the song is over";
}
