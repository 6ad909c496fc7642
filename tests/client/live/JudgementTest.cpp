/*
 * Checks how touches and keys are judged against charts that the tests build themselves. A test
 * schedules notes with AddNote, joins the latest ones with Chain and schedules fingers or keys for
 * given seconds; PlayAll then runs the song and returns the judgements. Lanes count from 0 to 6
 * with a turntable at either end, and a touch also has a height, low for the slider. Two tests run
 * the frames themselves, one to read the song's time and one to change the length of a frame.
 */
#include "tests/client/live/OwnChartTest.h"

using namespace Zav;
using testing::ElementsAre;
using testing::IsEmpty;
using enum Shared::Evaluation;
using enum Shared::NoteType;

namespace {

class JudgementTest : public OwnChartTest {};

} // namespace

TEST_F(JudgementTest, BothSidesOfEveryWindow) {
    const float borders[] = {0.034f, 0.058f, 0.083f, 0.104f, 0.125f};
    std::vector<Evaluation> expected;
    float time = 1;
    // Each pass puts a note one millisecond inside or outside a border, after the touch or before
    // it. Inside border i the grade is i, outside it i + 1: at the first border a distance of
    // 0.033 gives 0 and 0.035 gives 1. Touches are half a second apart, far more than the widest
    // window, so none reaches a neighbour's note.
    for (int i = 0; i < 5; ++i)
        for (float side : {1.f, -1.f})
            for (float beyond : {-0.001f, 0.001f}) {
                const float touch = Moment(time += 0.5f);
                AddNote(touch + side * (borders[i] + beyond), 2, Tap1);
                Tap(touch, 2);
                expected.push_back(Evaluation(beyond < 0 ? i : i + 1));
            }
    EXPECT_EQ(PlayAll(), expected);
}

// ---- the same at every frame rate

class FrameRateTest : public JudgementTest, public testing::WithParamInterface<int> {};
INSTANTIATE_TEST_SUITE_P(All, FrameRateTest, testing::Values(30, 60, 120, 240));

TEST_P(FrameRateTest, JudgesTouchesAlike) {
    Screen::SetFrameRate(GetParam());
    const float early = Moment(1), late = Moment(1.5f), chord = Moment(2), hold = Moment(2.5f), scratch = Moment(3.5f),
                slide = Moment(4), flick = Moment(4.5f);
    // This note is 0.046 after its touch, between the borders 0.034 and 0.058, hence Perfect. The
    // next is 0.07 before its touch, between 0.058 and 0.083, hence Great. The other seven are hit
    // on time.
    AddNote(early + 0.046f, 1, Tap1);
    Tap(early, 1);
    AddNote(late - 0.07f, 5, Tap2);
    Tap(late, 5);
    AddNote(chord, 2, Tap1);
    AddNote(chord, 3, Tap1);
    Down(chord, 'a', 2);
    Down(chord, 'b', 3);
    Up(chord + Frame, 'a');
    Up(chord + Frame, 'b');
    AddNote(hold, 4, LongStart);
    AddNote(hold + 0.5f, 4, LongEnd);
    Chain(2);
    Down(hold, 'a', 4);
    Up(hold + 0.8f, 'a');
    AddNote(scratch, 0, ScratchLeft);
    Down(scratch - Frame, 'a', 0);
    Move(scratch, 'a', 0, 0.8f);
    Up(scratch + Frame, 'a');
    AddNote(slide, 2, Slide);
    AddNote(flick, 3, Slide, 1);
    Chain(2);
    Down(slide - Frame, 'a', 2, 0.1f);
    Move(flick - 0.1f, 'a', 3, 0.1f);
    Move(flick, 'a', 4, 0.1f);
    Up(flick + Frame, 'a');

    EXPECT_THAT(PlayAll(), ElementsAre(Perfect, Great, JustPerfect, JustPerfect, JustPerfect, JustPerfect, JustPerfect,
                                       JustPerfect, JustPerfect));
    std::vector<uint8_t> log;
    // Packs a touch into 24 bits: the time in steps of 1/250 second takes 17, the place across the
    // lanes 6 and the tap mark 1. The bytes hold 6 + 2, 6 + 2 and 5 + 1 + 2 of them, highest bits
    // first. The small addition keeps a time that rounding left just below a step from being cut
    // down to the step before.
    auto expectTouch = [&](float time, float lane, bool isTap) {
        const auto t = uint32_t((time + 0.0001f) * 250), x = uint32_t((0.5f + (lane - 3) / 8.53242f) * 64);
        log.push_back(uint8_t((t >> 11 & 63) << 2 | x >> 4));
        log.push_back(uint8_t((t >> 5 & 63) << 2 | (x >> 2 & 3)));
        log.push_back(uint8_t((t & 31) << 3 | uint32_t(isTap) << 2 | (x & 3)));
    };
    expectTouch(early, 1, true);
    expectTouch(late, 5, true);
    expectTouch(chord, 2, true);
    expectTouch(chord, 3, true);
    expectTouch(hold, 4, true);
    // The scratch is logged without the tap mark. The finger on the slider leaves no entry at all.
    expectTouch(scratch, 0, false);
    EXPECT_EQ(input->GetLogs(), log);
    // One number for all four rates: the score must not depend on the frames either.
    EXPECT_EQ(presenter->LiveModel->Score(), 296663);
}

TEST_P(FrameRateTest, JudgesTheMiddleOfEveryWindowAlike) {
    Screen::SetFrameRate(GetParam());
    // These distances lie about halfway between the borders of BothSidesOfEveryWindow, so an error
    // of nearly a hundredth of a second would not change a grade.
    const float middles[] = {0, 0.046f, 0.07f, 0.093f, 0.114f};
    std::vector<Evaluation> expected;
    float time = 1;
    for (int i = 0; i < 5; ++i)
        for (float side : {1.f, -1.f}) {
            const float touch = Moment(time += 0.4f);
            AddNote(touch + side * middles[i], 2, Tap1);
            Tap(touch, 2);
            expected.push_back(Evaluation(i));
        }
    // Touches are seen with the next frame. One that is in time is the best wherever in a frame it falls.
    for (int i = 0; i < 16; ++i) {
        // The extra sixteenth adds up from note to note, so that sixteen notes fall on different
        // places spread over one Frame.
        AddNote(time += 0.2f + Frame / 16, 4, Tap1);
        Tap(time + Early, 4);
        expected.push_back(JustPerfect);
    }
    EXPECT_EQ(PlayAll(), expected);
}

// ---- taps and flicks

TEST_F(JudgementTest, LogsATouchInThreeBytes) {
    AddNote(1, 3, Tap1);
    Down(1, 'a', 3);
    PlayAll();
    // Time 1 is step 250 and the middle lane is place 32 of 64. The first byte is 0 << 2 | 2 =
    // 0x02, the second 7 << 2 | 0 = 0x1C, and the third 26 << 3 | 4 = 0xD4 with the tap mark.
    EXPECT_THAT(input->GetLogs(), ElementsAre(0x02, 0x1C, 0xD4));
}

TEST_F(JudgementTest, AFingerHitsOneNoteUntilItIsLifted) {
    AddNote(1, 2, Tap1);
    AddNote(1.1f, 0, ScratchLeft);
    Down(1, 'a', 2);
    Move(1.1f, 'a', 0, 0.9f);
    Up(1.2f, 'a');
    EXPECT_THAT(PlayAll(), ElementsAre(JustPerfect, Miss));
}

TEST_F(JudgementTest, ScratchesNeedAFlickAndTapsATap) {
    AddNote(1, 0, ScratchLeft);
    Tap(1, 0);
    AddNote(2, 4, Tap1);
    // The finger lands 0.2 before the note, outside the window of 0.125. When the note is due it
    // is moving, which is no tap.
    Down(1.8f, 'a', 4, 0.3f);
    Move(2, 'a', 4, 0.9f);
    Up(2.1f, 'a');
    EXPECT_THAT(PlayAll(), ElementsAre(Miss, Miss));
    // Touches that hit no note are not logged.
    EXPECT_THAT(input->GetLogs(), IsEmpty());
}

TEST_F(JudgementTest, ScratchesInOneMovementNeedATurn) {
    AddNote(1, 0, ScratchLeft);
    AddNote(1.1f, 0, ScratchLeft);
    AddNote(1.2f, 0, ScratchLeft);
    Down(0.9f, 'a', 0, 0.1f);
    // The height rises steadily from 0.2 to 0.8 between 1 and 1.2, so the note at 1.1 meets a
    // movement that has already served the first one. The turn at 1.22 comes 0.02 after the third
    // note, still within 0.034.
    for (int i = 0; i < 13; ++i) // up without a rest ...
        Move(1 + float(i) / 60, 'a', 0, 0.2f + float(i) * 0.05f);
    Move(1.22f, 'a', 0, 0.2f); // ... and back
    Up(1.3f, 'a');
    EXPECT_THAT(PlayAll(), ElementsAre(JustPerfect, Miss, JustPerfect));
}

TEST_F(JudgementTest, AFlickMayEndWithTheScreen) {
    Screen::SetFrameRate(30);
    const float scratch = Moment(1), flick = Moment(3);
    AddNote(scratch, 0, ScratchLeft);
    Down(scratch - 0.3f, 'a', 0);
    Move(scratch - 0.2f, 'a', 0, 0.51f); // no finger rests quite still
    Move(scratch, 'a', 0, 0.8f);
    Up(scratch, 'a'); // within the same frame
    AddNote(flick - 1, 2, Slide);
    AddNote(flick, 3, Slide, 1);
    Chain(2);
    Down(flick - 1.1f, 'a', 2, 0.1f);
    Move(flick - 0.5f, 'a', 3, 0.1f);
    Move(flick, 'a', 4, 0.1f);
    Up(flick, 'a');
    EXPECT_THAT(PlayAll(), ElementsAre(JustPerfect, JustPerfect, JustPerfect));
}

TEST_F(JudgementTest, ScratchesSidewaysCanBeRuledOut) {
    Option::Current().RestrictionVerticalScratch = true;
    // The three movements leave from the same point. Half a lane sideways that ends at 0.51 is too
    // flat, the same with a height of 0.6 has enough rise, and straight down counts as well as up.
    for (auto [time, lane, height] : {std::tuple{1.f, -0.5f, 0.51f}, {2.f, -0.5f, 0.6f}, {3.f, 0.f, 0.3f}}) {
        AddNote(time, 0, ScratchLeft);
        Down(time - 0.1f, 'a', 0);
        Move(time, 'a', lane, height);
        Up(time + 0.1f, 'a');
    }
    EXPECT_THAT(PlayAll(), ElementsAre(Miss, JustPerfect, JustPerfect));
}

// ---- which note a touch is for

class NearestLaneTest : public JudgementTest, public testing::WithParamInterface<bool> {
  protected:
    NearestLaneTest() { Option::Current().EnableNearestLaneEvaluation = GetParam(); }
};
INSTANTIATE_TEST_SUITE_P(All, NearestLaneTest, testing::Bool());

TEST_P(NearestLaneTest, DecidesBetweenTwoNotes) {
    for (float time : {1.f, 2.f}) {
        AddNote(time, 2, Tap1);
        AddNote(time, 3, Tap1);
        // The touch at 2.4 is 0.4 from lane 2 and 0.6 from lane 3, and 2.6 is the reverse. With
        // the option the nearer lane wins each time. Without it the same side wins twice, and the
        // test leaves open which.
        Tap(time, time == 1 ? 2.4f : 2.6f); // both lanes take these
    }
    const auto judged = PlayAll();
    if (GetParam())
        EXPECT_THAT(judged, ElementsAre(JustPerfect, Miss, Miss, JustPerfect));
    else
        EXPECT_THAT(judged, testing::AnyOf(ElementsAre(JustPerfect, Miss, JustPerfect, Miss),
                                           ElementsAre(Miss, JustPerfect, Miss, JustPerfect)));
}

TEST_P(NearestLaneTest, TheNotesSayWhetherATouchIsForTheSlider) {
    AddNote(1, 2, Tap1); // a tap as low as the slider
    Tap(1, 2, 0.1f);
    AddNote(2, 2, Slide, 1); // a flick up in the lanes
    Down(1.95f, 'a', 2, 0.7f);
    Move(2, 'a', 3, 0.7f);
    Up(2.1f, 'a');
    AddNote(3, 2, Slide, 1); // both within reach: what is due first
    AddNote(3.09f, 2, Tap1);
    Down(3 - Frame, 'a', 2);
    Move(3, 'a', 3);
    Tap(3.09f, 2, 0.5f, 'b');
    Up(3.2f, 'a');
    EXPECT_THAT(PlayAll(), testing::AllOf(testing::SizeIs(4), testing::Each(JustPerfect)));
}

TEST_P(NearestLaneTest, InSimpleModeTurntablesAreTapped) {
    startInfo->IsSimpleMode = AssistOption::Current().IsSimpleMode = true;
    AddNote(1, 0, ScratchLeft);
    AddNote(1.12f, 0, ScratchLeft);
    // This is 0.025 late for the first note and 0.095 early for the second. The first takes it,
    // which leaves the second to the tap at 1.12.
    Tap(1.025f, 0); // late, but not for the next one
    Tap(1.12f, 0);
    AddNote(2, 6, ScratchRight);
    Key(2, "L");
    EXPECT_THAT(PlayAll(), ElementsAre(JustPerfect, JustPerfect, JustPerfect));
}

TEST_F(JudgementTest, SeparatedTouchesGoByTheirHeightAlone) {
    Option::Current().EvaluationType = EvaluationType::Separated;
    AddNote(1, 2, Tap1);
    // A height of 0.2 is the border: below it a touch is not for the lanes, and from it on it is
    // not for the slider, whatever notes are due. The default goes by the notes and accepts a tap
    // at 0.1.
    Tap(1, 2, 0.19f);
    AddNote(2, 2, Tap1);
    Tap(2, 2, 0.2f);
    AddNote(3, 2, Slide, 1);
    Down(2.95f, 'a', 2, 0.2f);
    Move(3, 'a', 3, 0.2f);
    EXPECT_THAT(PlayAll(), ElementsAre(Miss, JustPerfect, Miss));
}

class TouchAreaTest : public JudgementTest, public testing::WithParamInterface<float> {};
INSTANTIATE_TEST_SUITE_P(All, TouchAreaTest, testing::Values(1.f, 2.f)); // usual, and the widest

TEST_P(TouchAreaTest, ATurntableAndTheLaneBesideItAreToldApart) {
    Option::Current().EvaluationRange = GetParam();
    float time = 0;
    for (auto [disc, lane, type] : {std::tuple{0, 1, ScratchLeft}, {6, 5, ScratchRight}}) {
        const float side = float(lane - disc);
        AddNote(++time, disc, type); // both at once, the finger for the turntable first
        AddNote(time, lane, Tap1);
        // The finger lies 0.45 of a lane from the turntable's middle, towards the lane beside it.
        // If it counted for that lane, the tap note would be judged 0.05 early and get Perfect.
        Down(time - 0.05f, 'a', float(disc) + 0.45f * side);
        Tap(time, float(lane), 0.5f, 'b');
        Move(time, 'a', float(disc) + 0.45f * side, 0.8f);
        Up(time + 0.1f, 'a');
        AddNote(++time, disc, type); // a tap at the edge of its lane
        AddNote(time, lane, Tap1);
        // For the left side this is 0.55, nearer to lane 1 than to the turntable. The tap note
        // gets it, and the turntable, which needs a flick, is missed.
        Tap(time, float(lane) - 0.45f * side);
    }
    // Of each pair, the left one is first.
    EXPECT_THAT(PlayAll(),
                ElementsAre(JustPerfect, JustPerfect, Miss, JustPerfect, JustPerfect, JustPerfect, JustPerfect, Miss));
}

TEST_F(JudgementTest, AnAssistedTurntableAwaitsNoFlick) {
    AssistOption::Current().Scratch = true;
    AddNote(1, 0, ScratchLeft);
    AddNote(1, 1, Tap1);
    // One touch serves both notes, as the assisted turntable accepts a tap. Being 0.03 early is
    // still within 0.034.
    Tap(0.97f, 0.45f); // both take this
    EXPECT_THAT(PlayAll(), ElementsAre(JustPerfect, JustPerfect));
}

// ---- keys

TEST_F(JudgementTest, AKeyHasItsLaneWhateverTheOptions) {
    Option::Current().LaneSize = 0.4f;
    Option::Current().EvaluationRange = 2;
    const char* keys[] = {"S", "D", "F", "Space", "J", "K", "L"};
    std::vector<Evaluation> expected;
    for (int lane = 0; lane < Lane::Count; ++lane) {
        const NoteType type = lane == 0 ? ScratchLeft : lane == 6 ? ScratchRight : Tap1;
        const float time = Moment(1 + float(lane) / 2);
        // The key is 0.03 late, just within 0.034; a frame of 1/60 second more would make it 0.047
        // and Perfect.
        AddNote(time - 0.03f, lane, type); // a frame later it would be worse, for scratches too
        // A neighbour's key comes first, 0.07 before the note. If it counted for this lane, the
        // grade would be Great.
        Key(time - 0.1f, keys[lane == 0 ? 1 : lane - 1]);
        Key(time, keys[lane]);
    }
    Start();
    // Runs the frames one by one to read the song's time when a judgement is added. The exchange
    // stores the new count and returns the old one, so they differ in just those frames, and
    // judged - 1 is the latest note. Scratches must not wait for a further movement either.
    const Task<> loop = notes->MainLoopAsync();
    for (size_t judged = 0; !loop.IsDone(); application.RunFrame())
        if (std::exchange(judged, recorder->judgements.size()) != recorder->judgements.size())
            EXPECT_NEAR(sound->Time(), chart.NoteDataList[judged - 1]->Time + 0.03f, 0.002f);
    EXPECT_EQ(Judgements(), std::vector(Lane::Count, JustPerfect));
}

TEST_F(JudgementTest, AKeyHoldsAcrossLanesOrHandsOver) {
    for (float time : {1.f, 3.f, 5.f}) {
        AddNote(time, 2, LongStart);
        AddNote(time + 1, 3, LongEnd);
        Chain(2);
    }
    Key(1, "F", 1);
    // F is held until 3.6 and Space goes down at 3.5, so the two overlap and the hold passes on to
    // lane 3. In the third hold J overlaps in the same way but belongs to lane 4, and the end is
    // missed.
    Key(3, "F", 0.6f);
    Key(3.5f, "Space", 0.5f);
    Key(5, "F", 0.6f);
    Key(5.5f, "J", 0.5f); // it does not lead there
    EXPECT_THAT(PlayAll(), ElementsAre(JustPerfect, JustPerfect, JustPerfect, JustPerfect, JustPerfect, Miss));
}

TEST_F(JudgementTest, TheSlidersKeysReachEquallyFarToBothSides) {
    const std::pair<int, const char*> presses[] = {{3, "V"}, {3, "N"}, {1, "V"}, {5, "N"}, {3, "C"}, {3, "M"}};
    float time = 0;
    // V reaches lanes 1 and 3, and N lanes 3 and 5. C and M lie further out and do not reach lane
    // 3. The keys are down from 0.3 before the note to 0.3 after it, so timing is not the cause of
    // the two misses.
    for (const auto& [lane, key] : presses) {
        AddNote(++time, lane, Slide);
        Key(time - 0.3f, key, 0.6f);
    }
    EXPECT_THAT(PlayAll(), ElementsAre(JustPerfect, JustPerfect, JustPerfect, JustPerfect, Miss, Miss));
}

TEST_F(JudgementTest, EachKeyOfTheSliderIsAFlick) {
    AddNote(1, 2, Slide, 1);
    AddNote(1.2f, 3, Slide, 1);
    AddNote(1.2f, 4, Tap1); // not for the slider's keys
    AddNote(2, 3, Slide, -1);
    // B stays down until 1.3, and N at 1.2 is a flick of its own nevertheless.
    Key(1, "B", 0.3f);
    Key(1.2f, "N");
    Key(2, "N"); // the wrong way
    EXPECT_THAT(PlayAll(), ElementsAre(JustPerfect, JustPerfect, Miss, Miss));
}

// ---- holds

TEST_F(JudgementTest, HoldsEndWithTheirFinger) {
    auto addHold = [this](float time) {
        AddNote(time, 2, LongStart);
        AddNote(time + 0.5f, 2, LongMiddle);
        AddNote(time + 1, 2, LongEnd);
        Chain(3);
    };
    addHold(1); // held to the end
    Down(1, 'a', 2);
    Up(2.2f, 'a');
    // The middle note is missed, and the end gets no judgement of its own. The nine notes of this
    // test therefore give eight results.
    addHold(3); // lifted in the middle: what is left is lost
    Down(3, 'a', 2);
    Up(3.3f, 'a');
    addHold(5); // lifted a little early at the end
    Down(5, 'a', 2);
    // The end is due at 6, so the finger leaves 0.07 early, which is Great as for a tap.
    Up(5.93f, 'a');
    EXPECT_THAT(PlayAll(),
                ElementsAre(JustPerfect, JustPerfect, JustPerfect, JustPerfect, Miss, JustPerfect, JustPerfect, Great));
}

// ---- the slider

TEST_F(JudgementTest, OneSwipeIsOneFlick) {
    AddNote(1, 2, Slide, 1);
    AddNote(1.1f, 3, Slide, 1);
    AddNote(2, 3, Slide, 1);
    Down(0.9f, 'a', 2, 0.1f);
    Move(1, 'a', 3, 0.1f);
    Move(1.1f, 'a', 4, 0.1f); // the same way again, without a rest or a turn
    Up(1.5f, 'a');
    Down(1.9f, 'a', 3, 0.1f);
    Move(2, 'a', 4, 0.1f);
    EXPECT_THAT(PlayAll(), ElementsAre(JustPerfect, Miss, JustPerfect));
}

TEST_F(JudgementTest, FingersTakeTurnsAtTheSlider) {
    AddNote(1, 2, Slide, 1);
    AddNote(1.15f, 2, Slide, 1);
    Down(0.9f, 'a', 2, 0.1f);
    Move(1, 'a', 3, 0.1f);
    Up(1.1f, 'a');
    // The second finger lands as the first one lifts. It has not flicked yet, so its swipe counts
    // though the last flick was just 0.15 before.
    Down(1.1f, 'b', 2, 0.1f);
    Move(1.15f, 'b', 3, 0.1f);
    EXPECT_THAT(PlayAll(), ElementsAre(JustPerfect, JustPerfect));
}

TEST_F(JudgementTest, TheWayToAFlickIsNoFlick) {
    // Moves the finger evenly in 21 events, so that it passes through the lanes between instead of
    // jumping.
    auto glide = [this](float from, float to, float start, float end) {
        constexpr int Steps = 20;
        for (int i = 0; i <= Steps; ++i)
            Move(std::lerp(from, to, float(i) / Steps), 'a', std::lerp(start, end, float(i) / Steps), 0.1f);
    };
    AddNote(1, 1, Slide);
    AddNote(1.5f, 3, Slide); // passed in a fast movement
    AddNote(2, 4, Slide, 1);
    Chain(3);
    Down(0.9f, 'a', 1, 0.1f);
    glide(1.4f, 1.6f, 1, 4);
    glide(2, 2.05f, 4, 5);
    Up(2.2f, 'a');
    AddNote(3, 2, Slide);
    AddNote(3.5f, 3, Slide, 1); // reached a little before it is due
    Chain(2);
    Down(2.9f, 'a', 2, 0.1f);
    // The finger arrives at 3.39, 0.11 before the flick is due and so inside the window of 0.125.
    // If this approach counted as the flick, the grade would be one of the worst instead of
    // JustPerfect.
    glide(3.33f, 3.39f, 2, 3);
    glide(3.5f, 3.55f, 3, 4);
    Up(3.7f, 'a');
    EXPECT_THAT(PlayAll(), testing::AllOf(testing::SizeIs(5), testing::Each(JustPerfect)));
}

TEST_F(JudgementTest, WhereNobodyPlaysSlidesAreMissedToo) {
    AssistOption::Current().IsFullAuto = AssistOption::Current().DisableJudge = true;
    AddNote(1, 2, Tap1);
    AddNote(2, 3, Slide); // where the slider waits
    // Once its start is missed, the second note of this slide gets no judgement, so four notes
    // give three results.
    AddNote(3, 3, Slide);
    AddNote(3.3f, 4, Slide);
    Chain(2);
    EXPECT_THAT(PlayAll(), ElementsAre(Miss, Miss, Miss));
}

TEST_F(JudgementTest, ALongFrameIsNoMistake) {
    for (float time : {1.f, 1.5f, 2.f})
        AddNote(time, 2, Slide);
    Chain(3);
    Down(0.9f, 'a', 2, 0.1f);
    Up(2.2f, 'a');
    AddNote(3, 4, LongStart);
    AddNote(3.5f, 4, LongMiddle);
    AddNote(4.5f, 4, LongEnd);
    Chain(3);
    Down(3, 'a', 4);
    Up(4.52f, 'a');
    AddNote(5.5f, 1, Tap1);
    Tap(5.5f, 1);
    Start();
    const Task<> loop = notes->MainLoopAsync();
    while (!loop.IsDone()) {
        // A frame that begins 0.05 to 0.02 before one of these notes lasts a quarter of a second
        // and ends at least 0.2 after it, beyond any window. The stretch of 0.03 is longer than a
        // normal frame of 1/60, so one frame begins in it. The notes must be judged by the times
        // of the touches and not by that of the frame.
        const bool isLong = std::ranges::any_of(std::array{1.5f, 3.5f, 4.5f, 5.5f}, [&](float time) {
            return sound->Time() > time - 0.05f && sound->Time() < time - 0.02f;
        });
        Screen::SetFrameRate(isLong ? 4 : 60);
        application.RunFrame();
    }
    EXPECT_THAT(Judgements(), testing::AllOf(testing::SizeIs(7), testing::Each(JustPerfect)));
}

TEST_F(JudgementTest, ABrokenSlideCanBeCaughtAgain) {
    // The first three notes are in lane 1 and the rest in lane 5, due at 1.45, 1.6, 1.75, 1.9 and
    // 2.05. The finger gets there at 1.8, in time for the last two.
    for (int i = 0; i < 8; ++i)
        AddNote(1 + float(i) * 0.15f, i < 3 ? 1 : 5, Slide);
    Chain(8);
    Down(0.9f, 'a', 1, 0.1f);
    Move(1.8f, 'a', 5, 0.1f); // the fourth is lost, and what comes right after it
    PlayAll();
    // Notes 4 and 5 are lost without a judgement. The numbers show that it is 6 and 7 that are
    // hit, which the grades alone would not tell.
    EXPECT_THAT(recorder->judgements,
                ElementsAre(Judgement{0, JustPerfect}, Judgement{1, JustPerfect}, Judgement{2, JustPerfect},
                            Judgement{3, Miss}, Judgement{6, JustPerfect}, Judgement{7, JustPerfect}));
}
