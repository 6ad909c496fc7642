/*
 * Checks how songs are mixed into each other, how bars are counted and how effects follow the
 * notes. The mixing tests load generated tones into the two players of a desk, start the first
 * song with FadeInAsync, hand a transition to MixAsync and compare the playback clocks while it
 * runs. The choice of a transition, the bar positions and the effects are checked as plain tables
 * of input and expected result.
 */
#include "client/app/sound/AutoEffectManager.h"
#include "client/app/sound/SoundManagerBase.h"
#include "engine/storage/Folders.h"
#include "tests/support/ShellTest.h"

namespace Zav {

// Makes inherited members public, so that a test can start a mix, read both playbacks and set the
// restart flag itself.
class MixDesk : public SoundManagerBase {
  public:
    using SoundManagerBase::_bgmPlayer, SoundManagerBase::_mixPlayer, SoundManagerBase::_playback,
        SoundManagerBase::_mixPlayback, SoundManagerBase::isMixing, SoundManagerBase::restartMixFlag;
    using SoundManagerBase::FadeInAsync, SoundManagerBase::MixAsync, SoundManagerBase::UpdateMeasurePosition;

    // The position is worked out in UpdateMeasurePosition, so it has to run after the time is set
    // and before a test reads MeasureIndexAndPosition.
    void GoTo(float time) {
        SetTime(time, NoteTimeManager());
        UpdateMeasurePosition();
    }
};

} // namespace Zav

COMPONENT(Zav::MixDesk)

namespace Zav {
namespace {

class SoundManagerTest : public ShellTest {
  protected:
    // `desk` has its initializer at its declaration, so it already exists when this body runs.
    SoundManagerTest() { desk.Initialize(); }

    /// A steady tone of ten seconds.
    static std::shared_ptr<const CueSheet> Song(double frequency) {
        // Each value goes in twice, once for each of two channels, so 10 * SampleRate rounds make
        // ten seconds and not five.
        std::vector<float> samples;
        for (int i = 0; i < 10 * SampleRate; ++i)
            samples.insert(samples.end(), 2, float(0.5 * std::sin(2 * Pi * frequency * i / SampleRate)));
        // The whole number of the frequency names the file, so two songs of one test need
        // different frequencies: 300.acb and 1200.acb.
        const auto file = Folders::TemporaryCache() / (std::to_string(int(frequency)) + ".acb");
        WriteCueSheet(file, {{.cue = {.id = 0}, .samples = std::move(samples)}});
        return CueSheet::Load(file);
    }
    // A stretch of a song, in seconds, with one tempo and one long-mix setting for both of its
    // ends.
    static std::shared_ptr<MusicMixMaster> Part(float start, float end, float bpm, bool isLongMix = true) {
        auto row = std::make_shared<MusicMixMaster>();
        row->StartTime = start, row->EndTime = end;
        row->StartTimeBpm = row->EndTimeBpm = bpm;
        row->EnableLongMixStart = row->EnableLongMixEnd = isLongMix;
        return row;
    }

    MixDesk& desk = GameObject::Create("MixDesk").AddComponent<MixDesk>();
};

// The previous song ends at 60 s with 120 beats a minute, so a beat takes half a second: four
// beats start the transition at 58, two at 59. Double, half or nearly the same tempo gives a long
// mix, a somewhat larger difference a cut, and a still larger one an echo. Without long mixes even
// an equal tempo gives an echo.
TEST_F(SoundManagerTest, ATransitionSuitsTheTwoSongs) {
    struct Case {
        float bpm;
        bool isLongMix;
        const char* kind;
        float beats;
    };
    const auto previous = Part(0, 60, 120);
    for (auto [bpm, isLongMix, kind, beats] : std::initializer_list<Case>{
             {240, true, "long", 4},
             {60, true, "long", 4},
             {150, true, "echo", 2},
             {100, true, "echo", 2},
             {135, true, "cut", 4},
             {110, true, "cut", 4},
             {128, true, "long", 4},
             {120, false, "echo", 2},
         }) {
        SCOPED_TRACE(bpm);
        auto transition = DJTransitionBuilder::Create(*previous, *Part(20, 40, bpm, isLongMix));
        // Whatever is neither a long mix nor a cut counts as an echo here.
        const std::string found = dynamic_cast<const LongMixTransition*>(transition.get()) ? "long"
                                  : dynamic_cast<const CutInTransition*>(transition.get()) ? "cut"
                                                                                           : "echo";
        EXPECT_EQ(found, kind);
        EXPECT_FLOAT_EQ(transition->TransitionStartTime(), 60 - beats / 2);
        EXPECT_FLOAT_EQ(transition->NextSongEndTime(), 20);
        // In a long mix the next song has as many beats in that time, or twice or half as many.
        const float nextBeats = (20 - transition->NextSongCuePoint()) * bpm / 60;
        // The transition takes two seconds, or 4 beats of the previous song. At 240 beats a minute
        // the next song fits 8 into that time and at 60 it fits 2. At 128 it plays 4 beats of its
        // own, which take 1.875 s, so its cue point is 18.125.
        if (found == "long")
            EXPECT_NEAR(nextBeats, bpm == 240 ? 8 : bpm == 60 ? 2 : 4, 1e-3);
    }
}

TEST_F(SoundManagerTest, SongsCrossFadeOnTheBeat) {
    // The tempos differ on purpose: with equal ones the check below would pass even if the next
    // song were not stretched.
    const auto first = Part(0, 6, 120), second = Part(5, 9, 110);
    desk._bgmPlayer->SetCue(Song(300), 0);
    desk._mixPlayer->SetCue(Song(1200), 0);
    std::string log;
    desk.OnChangingMusic().Subscribe([&](int index) { log += "leaves " + std::to_string(index) + ";"; });
    desk.OnChangedMusic().Subscribe([&](int index) { log += "plays " + std::to_string(index) + ";"; });
    // The transition matches the tempos. Otherwise the beats would drift apart.
    const auto transition = std::make_shared<LongMixTransition>(*first, *second, 4, 1);
    Run([&](Held) -> Task<> {
        co_await desk.FadeInAsync(first);
        auto mix = desk.MixAsync(transition, {});
        // The mix begins only when the first song reaches the transition. The half second after
        // that keeps the start itself out of the comparison.
        co_await Until([&] { return desk.isMixing; });
        co_await Delay(0.5);
        for (int i = 0; i < 60; ++i) {
            co_await NextFrame();
            // Playback times are in milliseconds. The first song has to reach 6 s at the moment
            // the second reaches 5 s, where its part starts. The second song's remainder is in its
            // own seconds, so it is divided by its tempo: at 120/110, one second before the end it
            // stands at 3.909, and 1.091 / 1.091 is 1 again.
            const float left = 6 - float(desk._playback.Time()) / 1000;
            const float nextLeft = (5 - float(desk._mixPlayback.Time()) / 1000) / transition->NextSongTempo();
            // The next song starts within half a frame, and pauses up to one sound buffer after what was heard.
            EXPECT_NEAR(left, nextLeft, 0.02) << "seconds to the end of the transition";
        }
        co_await mix;
        EXPECT_EQ(log, "leaves 0;plays 1;");
        EXPECT_FALSE(desk.isMixing);
        // `_playback` now belongs to the second song: it reads 5, the start of that part, where
        // the first song would read 6.
        EXPECT_NEAR(float(desk._playback.Time()) / 1000, 5, 0.05);
        co_await Delay(0.5);
        EXPECT_EQ(desk._mixPlayback.Status(), PlaybackStatus::Removed);
        EXPECT_GT(desk._bgmPlayer->Level(), 0.3f);
    });
}

TEST_F(SoundManagerTest, ARewindDuringATransitionRepeatsIt) {
    const auto first = Part(0, 5, 120), second = Part(5, 9, 120);
    desk._bgmPlayer->SetCue(Song(300), 0);
    desk._mixPlayer->SetCue(Song(1200), 0);
    Run([&](Held) -> Task<> {
        co_await desk.FadeInAsync(first);
        auto mix = desk.MixAsync(std::make_shared<CutInTransition>(*first, *second, 1, 4), {});
        co_await Until([&] { return desk.isMixing; });
        co_await Delay(1);
        // Imitates a rewind to 2 s in the middle of the mix. The new playback has to be in place
        // before the flag is set, as the mix then goes by the time of `_playback`.
        desk._bgmPlayer->StopAtOnce();
        desk._bgmPlayer->SetStartTime(2000);
        desk._playback = desk._bgmPlayer->StartStretched();
        desk.restartMixFlag = true;
        co_await Delay(0.5);
        EXPECT_FALSE(desk.isMixing);
        const double start = Time::Now();
        co_await mix;
        // The song restarted at 2 s and has played for half a second, so 2.5 s remain until the
        // first part ends at 5. The same MixAsync call has to wait for that end again.
        EXPECT_NEAR(Time::Now() - start, 2.5, 0.1);
    });
}

TEST_F(SoundManagerTest, CountsTheBars) {
    // The whole part of the result is the index of the bar, the fraction the way through it: 3
    // lies halfway from 2 to 4 and gives 1.5. The bar from 4 to 4 has no length and is passed
    // over, so 4.5 gives 3.5. A time after the last entry still gives a value, 4.5 for 9.
    desk.MeasureTimeList = {0, 2, 4, 4, 5};
    for (auto [time, expected] : {std::pair(0.f, 0.f), {1, 0.5f}, {2, 1}, {3, 1.5f}, {4.5f, 3.5f}, {9, 4.5f}}) {
        desk.GoTo(time);
        EXPECT_FLOAT_EQ(desk.MeasureIndexAndPosition(), expected) << time;
    }
}

TEST_F(SoundManagerTest, SlidesThroughEffectsByItself) {
    auto note = [](float time, int effect, float parameter, int next) {
        auto record = std::make_shared<NoteData>();
        record->Time = time, record->EffectType = effect, record->EffectParameter = parameter, record->NextId = next;
        return record;
    };
    AutoEffectManager effects;
    // The parameter slides in a straight line from one note to the next: from 0 to 1 between 1 s
    // and 2 s, then back to 0 at 4 s. The type of the first note, 3, holds along the whole chain
    // although the later notes have 0.
    effects.AddNoteData(std::vector{note(1, 3, 0, 1), note(2, 0, 1, 2), note(4, 0, 0, 0)});
    struct Case {
        float time;
        bool isChanged;
        int type;
        float parameter;
    };
    // A change is reported when another note takes over, not when just the parameter moves: 1.75
    // reports none, 3 does although the type stays 3. The last row goes back in time and has to
    // find the first slide again.
    for (auto [time, isChanged, type, parameter] : std::initializer_list<Case>{{0.5f, false, 0, 0},
                                                                               {1.5f, true, 3, 0.5f},
                                                                               {1.75f, false, 3, 0.75f},
                                                                               {3, true, 3, 0.5f},
                                                                               {4, true, 0, 0.5f},
                                                                               {1.5f, true, 3, 0.5f}}) {
        SCOPED_TRACE(time);
        effects.Update(time);
        EXPECT_EQ(effects.IsChanged(), isChanged);
        EXPECT_EQ(effects.EffectType(), type);
        EXPECT_FLOAT_EQ(effects.EffectParameter(), parameter);
    }
}

} // namespace
} // namespace Zav
