#include "engine/input/TouchScript.h"
#include "tests/client/live/LiveTest.h"

using namespace Zav;
using testing::ElementsAre;
using testing::IsEmpty;
using enum Shared::Evaluation;
using enum Shared::NoteType;

namespace {

/// Notes and touches of a test's own. Times are those of the live's clock, so that a touch is as early as it says.
class JudgementTest : public LiveTest {
  protected:
    /// The next moment that the clock shows at every frame rate. It starts as late as a stretched sound is heard.
    static float Moment(float time) { return std::ceil(time * 30) / 30 - 0.066f; }
    static constexpr float Frame = 1 / 30.f;
    /// Touches come a little before their frame, wherever in it the song began.
    static constexpr float Early = 0.002f;

    void AddNote(float time, int lane, NoteType type, int direction = 0) {
        auto note = std::make_shared<NoteData>();
        note->Time = time;
        note->LaneId = lane;
        note->Type = type;
        note->Direction = direction;
        chart.NoteDataList.push_back(note);
    }
    /// Joins the last notes.
    void Chain(size_t count) {
        auto& notes = chart.NoteDataList;
        for (size_t i = notes.size() - count; i + 1 < notes.size(); ++i)
            notes[i]->NextId = int(i) + 1;
    }

    // What fingers do, in the order of their times. A place is a lane, and a height from 0 to 1.
    void Down(float time, char finger, float lane, float height = 0.5f) { Step(time, "down", finger, lane, height); }
    void Move(float time, char finger, float lane, float height = 0.5f) { Step(time, "move", finger, lane, height); }
    void Up(float time, char finger) { script += std::to_string(time - Early) + " up " + finger + "\n"; }
    void Tap(float time, float lane, float height = 0.5f, char finger = 'a') {
        Down(time, finger, lane, height);
        Up(time + Frame, finger);
    }

    void Start() {
        Store(chart, chart.NoteDataList.back()->Time + 1);
        Load();
        const auto file = Folders::TemporaryCache() / "touches.txt";
        WriteFileSafely(file, script);
        TouchScript::Start(file);
    }
    /// By the order of the notes; those that were never judged are left out.
    std::vector<Evaluation> Judgements() const {
        auto judgements = recorder->judgements;
        std::ranges::sort(judgements, {}, &Judgement::noteId);
        std::vector<Evaluation> evaluations;
        for (const Judgement& judgement : judgements)
            evaluations.push_back(judgement.evaluation);
        return evaluations;
    }
    std::vector<Evaluation> PlayAll() {
        Start();
        Play();
        return Judgements();
    }

    ChartData chart;
    std::string script;

  private:
    void Step(float time, const std::string& what, char finger, float lane, float height) {
        const float x = 0.5f + (lane - Lane::CenterId) / 8.53242f * Option::Current().TapScale();
        script += std::to_string(time - Early) + " " + what + " " + finger + " " + std::to_string(x) + " " +
                  std::to_string(height) + "\n";
    }
};

} // namespace

TEST_F(JudgementTest, BothSidesOfEveryWindow) {
    const float borders[] = {0.034f, 0.058f, 0.083f, 0.104f, 0.125f};
    std::vector<Evaluation> expected;
    float time = 1;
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
    expectTouch(scratch, 0, false);
    EXPECT_EQ(input->GetLogs(), log);
    EXPECT_EQ(presenter->LiveModel->Score(), 296663);
}

// ---- taps and flicks

TEST_F(JudgementTest, LogsATouchInThreeBytes) {
    AddNote(1, 3, Tap1);
    Down(1, 'a', 3);
    PlayAll();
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

TEST_F(JudgementTest, ScratchesWantAFlickAndTapsATap) {
    AddNote(1, 0, ScratchLeft);
    Tap(1, 0);
    AddNote(2, 4, Tap1);
    Down(1.8f, 'a', 4, 0.3f);
    Move(2, 'a', 4, 0.9f);
    Up(2.1f, 'a');
    EXPECT_THAT(PlayAll(), ElementsAre(Miss, Miss));
    EXPECT_THAT(input->GetLogs(), IsEmpty());
}

TEST_F(JudgementTest, ScratchesInOneMovementNeedATurn) {
    AddNote(1, 0, ScratchLeft);
    AddNote(1.1f, 0, ScratchLeft);
    AddNote(1.2f, 0, ScratchLeft);
    Down(0.9f, 'a', 0, 0.1f);
    for (int i = 0; i < 13; ++i) // up without a rest ...
        Move(1 + float(i) / 60, 'a', 0, 0.2f + float(i) * 0.05f);
    Move(1.22f, 'a', 0, 0.2f); // ... and back
    Up(1.3f, 'a');
    EXPECT_THAT(PlayAll(), ElementsAre(JustPerfect, Miss, JustPerfect));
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
    addHold(3); // lifted in the middle: what is left is lost
    Down(3, 'a', 2);
    Up(3.3f, 'a');
    addHold(5); // lifted a little early at the end
    Down(5, 'a', 2);
    Up(5.93f, 'a');
    EXPECT_THAT(PlayAll(), ElementsAre(JustPerfect, JustPerfect, JustPerfect, JustPerfect, Miss, JustPerfect,
                                       JustPerfect, Great));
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

TEST_F(JudgementTest, ABrokenSlideCanBeCaughtAgain) {
    for (int i = 0; i < 8; ++i)
        AddNote(1 + float(i) * 0.15f, i < 3 ? 1 : 5, Slide);
    Chain(8);
    Down(0.9f, 'a', 1, 0.1f);
    Move(1.8f, 'a', 5, 0.1f); // the fourth is lost, and what comes right after it
    PlayAll();
    EXPECT_THAT(recorder->judgements,
                ElementsAre(Judgement{0, JustPerfect}, Judgement{1, JustPerfect}, Judgement{2, JustPerfect},
                            Judgement{3, Miss}, Judgement{6, JustPerfect}, Judgement{7, JustPerfect}));
}
