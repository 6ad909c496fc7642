/*
 * Checks which sound plays when, by giving each cue its own constant level and reading that level
 * back from the mixer. The fixture writes seven sheets of seven cues; a test then adds notes and
 * input, and Begin or PlayAndListen starts the song, so both must come after the notes. Listen
 * runs a frame and returns the level after it, which PlayAndListen turns into a list of times and
 * levels.
 */
#include "client/app/sound/SoundPlayer.h"
#include "client/live/play/NormalPauseManager.h"
#include "engine/sound/Mixer.h"
#include "shared/masters/LiveSEMaster.h"
#include "tests/client/live/OwnChartTest.h"

using namespace Zav;
using enum Shared::NoteType;
using testing::ElementsAre;
using testing::Pair;

namespace {

/// Every sound of a note is a constant with a unique level, so the recorded mix shows which one played when: 40 for cue
/// 0 of the sheet of category 4.
class LiveSoundTest : public OwnChartTest {
  protected:
    static constexpr float Unit = 1 / 256.f;
    // Ten times the category plus the cue: 76 is cue 6 of category 7, the only cue that loops, and
    // 51 is cue 1 of category 5.
    static constexpr int Loop = 76, HoldEnd = 70, TapEmpty = 51, ScratchEmpty = 61;

    LiveSoundTest() {
        constexpr int Untouched = 20, LoopCue = 6, Frames = 480; // a category of volumes that no option changes
        Fill<LiveSEPackMaster>(R"([{"Id": 1}])");
        std::string rows;
        create_directories(Folders::PersistentData() / "plain/se");
        for (int id = 1; id <= 7; ++id) {
            rows += Format(R"({0}{{"Id": {1}, "LiveSEPackId": 1, "Category": {1}}})", id == 1 ? "[" : ",", id);
            std::vector<CueSource> cues;
            for (int cue = 0; cue <= LoopCue; ++cue)
                cues.push_back({.cue = {.id = cue, .category = Untouched, .loopEnd = cue == LoopCue ? Frames : 0},
                                .samples = std::vector(Frames * 2, float(id * 10 + cue) * Unit)});
            WriteCueSheet(Folders::PersistentData() / "plain" / (LiveSEMaster::GetAcbPath(id) + ".acb"), cues);
        }
        Fill<LiveSEMaster>(rows + "]");
        SoundPlayer::SE().SetVolume(0); // the fanfare of a full combo, which is there once the content is packed
    }

    /// Adds one more note much later, because the end of a chart has sounds of its own.
    void Begin() {
        AddNote(9, 3, Tap1);
        Start();
    }
    /// Runs a frame, and returns the first samples that are mixed after it: left and right.
    Vector2 Listen() {
        application.RunFrame();
        std::array<float, SoundBlock::Frames * 2> samples;
        Mixer::Main().Render(samples.data(), SoundBlock::Frames);
        // Dividing by Unit turns samples back into levels, and levels add up when sounds overlap:
        // a start of 20 over the loop of 76 reads as 96.
        return Vector2{samples[0], samples[1]} / Unit;
    }
    /// Plays the song, and returns the sounds that started, each with its time in tenths of a second.
    std::vector<std::pair<int, int>> PlayAndListen() {
        Begin();
        // Without stereo the left channel carries the same level whatever the lane, so reading x
        // is enough.
        sound->SE().SetStereo(false);
        std::vector<std::pair<int, int>> heard;
        int before = 0;
        for (const Task<> loop = notes->MainLoopAsync(); sound->Time() < 5;) {
            const int level = int(std::lround(Listen().x));
            // Only a change of level counts as a new sound. Silence is skipped, and so is the bare
            // loop that remains once the start of a hold has faded out of the mix; both are still
            // remembered in before, so the same sound counts again after them.
            if (std::exchange(before, level) == level || level == 0 || level == Loop)
                continue;
            const int tenth = int(std::lround(sound->Time() * 10));
            EXPECT_THAT(sound->Time() - float(tenth) / 10, testing::AllOf(testing::Gt(-0.01f), testing::Lt(0.018f)));
            heard.emplace_back(tenth, level);
        }
        return heard;
    }
};

} // namespace

TEST_F(LiveSoundTest, NotesSoundAtOnceByTheirKindAndJudgement) {
    AddNote(1, 2, Tap1);
    Key(1, "F");
    AddNote(1.58f, 2, Tap2);
    Key(1.5f, "F");
    AddNote(2, 0, ScratchLeft);
    Key(2, "S");
    AddNote(2.5f, 2, Slide, 1);
    Key(2.5f, "B");
    AddNote(3, 2, Slide);
    AddNote(3.5f, 2, Tap1); // missed
    AddNote(4, 2, LongStart);
    AddNote(4.5f, 2, LongEnd);
    Chain(2);
    Key(4, "F", 0.6f);
    const auto heard = PlayAndListen();
    ASSERT_GE(heard.size(), 7);
    // The key at 1.5 is 80 milliseconds early for the note at 1.58, so it plays cue 2 of category
    // 2, while exact hits play cue 0. The missed note at 3.5 leaves no entry.
    EXPECT_THAT(std::span(heard).first(6),
                ElementsAre(Pair(10, 10), Pair(15, 22), Pair(20, 40), Pair(25, 30), Pair(30, 20), Pair(40, 20 + Loop)));
    // The end of the hold is mixed with what is left of the loop, so the level lies above 70 and
    // at most at 146. As the loop fades, further levels may follow, which is why the list is not
    // compared as a whole.
    EXPECT_THAT(heard[6], Pair(45, testing::AllOf(testing::Gt(HoldEnd), testing::Le(HoldEnd + Loop)))) << "it fades";
}

TEST_F(LiveSoundTest, EmptyTouchesSoundWhereTheyWouldBeRight) {
    Option::Current().JustPerfectViewType = JustPerfectViewType::SEOff;
    Tap(1, 2);
    Tap(1.5f, 0);
    for (auto [time, lane] : {std::pair{2.f, 2.f}, {3.f, 0.f}}) {
        Down(time, 'a', lane, 0.3f);
        Move(time + 0.3f, 'a', lane, 0.8f);
        Up(time + 0.4f, 'a');
    }
    Key(4, "L");
    AddNote(4.5f, 3, Tap1);
    Tap(4.5f, 3);
    // A tap in lane 0 is silent, and so is the start of the touch there at 3; only its move at 3.3
    // sounds, as a scratch. The touch from lane 2 sounds when it lands and not when it moves. The
    // last hit is exact, yet plays cue 1 instead of 0, because of the option set above.
    EXPECT_THAT(PlayAndListen(), ElementsAre(Pair(10, TapEmpty), Pair(20, TapEmpty), Pair(33, ScratchEmpty),
                                             Pair(40, ScratchEmpty), Pair(45, 11)));
}

TEST_F(LiveSoundTest, ANoteSoundsWhereItsLaneIs) {
    Begin();
    sound->SE().Play(0, LiveSECategory::Tap1, Evaluation::Perfect);
    std::array<float, SoundBlock::Frames * 2> first;
    Mixer::Main().Render(first.data(), SoundBlock::Frames);
    // Lane 0 is heard on the left alone, and louder there than the plain level of 11.
    EXPECT_GT(first[0], 11 * Unit);
    EXPECT_NEAR(first[1], 0, 0.001f);
}

TEST_F(LiveSoundTest, HoldsShareOneLoopThatRestsInAPause) {
    for (auto [time, lane] : {std::pair{1.f, 2}, {2.f, 4}}) {
        AddNote(time, lane, LongStart);
        AddNote(time + 2, lane, LongEnd);
        Chain(2);
    }
    Key(1, "F", 2);
    Key(2, "J", 2);
    Begin();
    const Task<> loop = notes->MainLoopAsync();
    auto levelAt = [&](float time) {
        while (sound->Time() < time)
            application.RunFrame();
        return std::lround(Listen().x);
    };
    // Both holds are down at 2.5, yet the level is 76 and not 152.
    EXPECT_EQ(levelAt(2.5f), Loop);

    const auto pause = std::make_shared<NormalPauseManager>(startInfo, true);
    pause->SoundManager = sound;
    ASSERT_TRUE(pause->TryPause(false));
    application.RunFrame();
    // Each frame until the music really runs again has to be silent, although a key is still held.
    for (pause->Resume(); sound->IsPaused();)
        EXPECT_EQ(Listen().x, 0);

    EXPECT_EQ(levelAt(3.5f), Loop) << "keys that stayed down go on holding";
    EXPECT_EQ(levelAt(4.2f), 0);
    // Two starts and two ends make four judgements, so the pause cost none of them.
    EXPECT_EQ(Judgements(), std::vector(4, Evaluation::JustPerfect));
}

TEST_F(LiveSoundTest, ANoteThatIsHeldWhenTheSongEndsFallsSilent) {
    AddNote(1, 2, LongStart);
    AddNote(5, 2, LongEnd);
    Chain(2);
    Key(1, "F", 4);
    Begin();
    const Task<> loop = notes->MainLoopAsync();
    while (sound->Time() < 2)
        application.RunFrame();
    EXPECT_EQ(std::lround(Listen().x), Loop);
    // Stops the song at 2, three seconds before the hold would end, so the loop has to be silenced
    // by the end of the song and not by a note.
    sound->StopForSkip();
    while (!loop.IsDone())
        application.RunFrame();
    application.RunFrame();
    EXPECT_NEAR(Listen().x, 0, 1e-6f);
}
