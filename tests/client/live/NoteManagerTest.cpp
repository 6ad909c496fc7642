/*
 * Tests the notes of a live from loading to judgement: their places on the lanes, their bands,
 * lines and effects, and what a reset, a medley, a tower or a grade run does to them. Begin stores
 * a chart with a silent song, loads the scene and starts the main loop; PlayTo then runs frames up
 * to a time of the song, and the test looks at the scene as it is there. Options, skills and start
 * info are read on the way, so tests set them before Begin. Tests of medleys call Store and Load
 * themselves, as Begin takes a single chart.
 */
#include "client/data/live/LiveStartTowerInfo.h"
#include "client/live/notes/NoteLine.h"
#include "client/live/score/SkillManager.h"
#include "client/live/stage/lane/BarLine.h"
#include "client/live/stage/lane/Disc.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/GradeMusicListMaster.h"
#include "shared/masters/MusicMixMaster.h"
#include "shared/masters/SkillMaster.h"
#include "shared/masters/UnitMaster.h"
#include "tests/client/live/LiveTest.h"

using namespace Zav;
using testing::ElementsAre;
using testing::FloatNear;
using testing::IsEmpty;
using testing::Pointwise;
using enum Shared::NoteType;

namespace {

class NoteManagerTest : public LiveTest {
  protected:
    /// Adds a silent song that lasts a second longer than its notes.
    void Begin(const ChartData& chart) {
        // The length comes from the last note in the list, so the list must not be empty and
        // should end with its latest note.
        Store(chart, chart.NoteDataList.back()->Time + 1);
        Load();
        // Sorted by id, so that all[2] is the third note of the chart. GetAllNotes itself keeps
        // the notes of a chain together.
        all = notes->GetAllNotes();
        std::ranges::sort(all, {}, [](const Ptr<Note>& note) { return note->Data->Id; });
        loop = notes->MainLoopAsync();
    }
    // Stops at the first frame at or after that time, so expectations need a little room around
    // it. A time past the end plays the live to its end.
    void PlayTo(float time) {
        while (sound->Time() < time && !loop.IsDone())
            application.RunFrame();
    }

    // In the order of GetAllNotes, which is not that of time: a chain is listed whole before the
    // next note.
    std::vector<float> WaitingTimes() const {
        std::vector<float> times;
        for (const Ptr<Note>& note : notes->GetAllNotes())
            times.push_back(note->Time());
        return times;
    }
    /// The number of active effects with that name.
    static int CountEffects(std::string_view name) {
        // An empty name counts the effects of every kind.
        return int(std::ranges::count_if(Scenes::Find<TapEffectManager>()->GetComponentsInChildren<TapEffect>(),
                                         [&](const auto& effect) { return effect->Name().starts_with(name); }));
    }

    std::vector<Ptr<Note>> all; ///< by their ids
    Task<> loop = Done();
};

// The height is 0 where a note is due, and grows with its distance.
float HeightOf(const Ptr<Note>& note) { return note->transform().LocalPosition().y; }

} // namespace

// The ends of holds and the later notes of a slide are judged on their own, so the seven entries
// of the chart make seven judgements. The chart's time is not over at 2.45, just before the last
// note at 2.5, and its end is announced once.
TEST_F(NoteManagerTest, FullAutoHitsEveryNote) {
    AssistOption::Current().IsFullAuto = true;
    Begin({.BarLineList = {0, 2, 4},
           .NoteDataList = {MakeNote(0.5f, 1, Tap1), MakeNote(0.5f, 3, Tap2), MakeNote(1, 2, LongStart, 3),
                            MakeNote(1.5f, 3, LongEnd), MakeNote(1.6f, 0, ScratchLeft), MakeNote(2, 2, Slide, 6),
                            MakeNote(2.5f, 4, Slide, 0, 1)}});
    EXPECT_EQ(CueSheets::Find("music/music_0001001"), notes->ChartDataList().front()->Acb);
    int ends = 0;
    notes->OnChartTimeEnded().Subscribe([&] { ++ends; }).AddTo(*notes);
    PlayTo(2.45f);
    EXPECT_EQ(ends, 0);
    PlayTo(10);
    EXPECT_EQ(ends, 1);
    ASSERT_EQ(recorder->judgements.size(), 7);
    for (const Judgement& judgement : recorder->judgements)
        EXPECT_EQ(judgement.evaluation, Evaluation::JustPerfect);
    EXPECT_THAT(notes->GetComponentsInChildren<NoteLine>(), IsEmpty());

    presenter->gameObject().Destroy();
    EXPECT_EQ(CueSheets::Find("music/music_0001001"), nullptr) << "its song goes with it";
}

// The notes' own time stands at 1 from second 1 to 2, runs back to 0.5 until 2.5, then goes on at
// normal speed. The tap at 4.5 is due at 2.5 of that time, so during the stop it is 1.5 of 3
// seconds away, half of the lane. The scratch and its disc follow the real time.
TEST_F(NoteManagerTest, NotesStopAndRunBackWhileTheTurntablesNotesGoOn) {
    Option::Current().NoteSpeed = 7; // they are seen for three seconds
    Option::Current().Mirror = true;
    Begin({.SoflanDataList = {{1, 0, 1}, {2, -1, 0}, {2.5f, 1, 1}},
           .NoteDataList = {MakeNote(4, 0, ScratchLeft), MakeNote(4.5f, 2, Tap1), MakeNote(6.2f, 2, Tap1)}});
    const Ptr<Note> scratch = all[0], tap = all[1], late = all[2];
    const auto left = presenter->transform().Find("Floor/Lanes/Main/Discs/LeftDisc/Plate")->GetComponent<Disc>(),
               right = presenter->transform().Find("Floor/Lanes/Main/Discs/RightDisc/Plate")->GetComponent<Disc>();
    PlayTo(1.1f);
    const float stopped = HeightOf(tap), scratchBefore = HeightOf(scratch);
    const auto leftBefore = left->transform().LocalRotation(), rightBefore = right->transform().LocalRotation();
    EXPECT_FLOAT_EQ(stopped, tap->Lane->Position.LerpUnclamped(0.5f).y);
    EXPECT_FLOAT_EQ(tap->GetColor().r, Option::DefaultPreBackColor) << "it will run back first";
    PlayTo(1.9f);
    EXPECT_EQ(HeightOf(tap), stopped);
    EXPECT_LT(HeightOf(scratch), scratchBefore);
    EXPECT_NE(left->transform().LocalRotation(), leftBefore);
    EXPECT_EQ(right->transform().LocalRotation(), rightBefore) << "in the mirror it is the left one";
    PlayTo(2.4f);
    EXPECT_GT(HeightOf(tap), stopped);
    EXPECT_EQ(tap->GetColor().r, 1);
    // The last note is due at 0.5 + (6.2 - 2.5) = 4.2 of the notes' time. It comes into view 3
    // seconds earlier, at 1.2, which is reached at second 3.2.
    PlayTo(3.15f);
    EXPECT_FALSE(late->gameObject().IsActive());
    PlayTo(3.25f);
    EXPECT_TRUE(late->gameObject().IsActive());
    PlayTo(4.5f);
    EXPECT_NEAR(HeightOf(tap), 0, 0.15f);
}

TEST_F(NoteManagerTest, EveryNoteComesFromTheFarEnd) {
    Option::Current().NoteSpeed = 12;   // they are seen for half a second
    Option::Current().TapTiming = -500; // and drawn as if it were over
    Begin({.SoflanDataList = {{0.5f, 2, 0}}, .NoteDataList = {MakeNote(3, 0, ScratchLeft), MakeNote(4, 2, Tap1)}});
    // The height is read in the first frame in which a note is active, where it has to be at the
    // far end in spite of the offset and the doubled speed.
    for (const Ptr<Note>& note : all) {
        while (!note->gameObject().IsActive())
            application.RunFrame();
        EXPECT_GT(HeightOf(note), 40) << note->Time();
    }
}

TEST_F(NoteManagerTest, BandsAndEffectsStayWithTheirNotes) {
    AssistOption::Current().IsFullAuto = true;
    Begin({.NoteDataList = {MakeNote(0.5f, 1, Slide, 1), MakeNote(1, 4, Slide, 2), MakeNote(1.5f, 2, Slide)}});
    const Ptr<Note> head = all[0];
    // Checks each frame until the head is destroyed, at which point the pointer turns empty and
    // ends the loop.
    for (PlayTo(0.1f); head; application.RunFrame()) {
        const auto& corners = head->Line->GetMesh().vertices;
        // The band's first two corners lie on either side of the head, the next two beside the
        // following note, so the middle of each pair has to be where its note is.
        auto middle = [&](size_t first) { return (corners[first].position + corners[first + 1].position) / 2; };
        EXPECT_LT((middle(0) - head->transform().LocalPosition()).Length(), 1e-4f);
        EXPECT_LT((middle(2) - head->Next->transform().LocalPosition()).Length(), 1e-4f);
        // From here on the slide is held: its head stays at height 0 and the hold effect has to
        // move along with it.
        if (notes->HoldingNotes().empty())
            continue;
        EXPECT_EQ(HeightOf(head), 0);
        EXPECT_TRUE(std::ranges::any_of(
            Scenes::Find<TapEffectManager>()->GetComponentsInChildren<TapEffect>(), [&](const auto& effect) {
                return effect->Name().starts_with("SlideHold") &&
                       (effect->transform().Position() - head->transform().Position()).Length() < 1e-3f;
            }));
    }
    EXPECT_EQ(CountEffects("SlideHold"), 0);
}

TEST_F(NoteManagerTest, OnlyFlicksLookLikeFlicksAndShowHowFarTheyGo) {
    Begin({.NoteDataList = {MakeNote(1, 3, Slide, 1), MakeNote(1.5f, 4, Slide, 0, -3), MakeNote(2, 1, Slide, 0, 2)}});
    PlayTo(0.1f);
    // Finds the picture furthest from the note, with its sign, so that a flick to the left is
    // negative. Dividing by the scaled width of a lane gives whole lanes.
    auto reach = [](const Ptr<Note>& note) { // in lanes
        float furthest = 0;
        for (const auto& picture : note->GetComponentsInChildren<SpriteRenderer>())
            if (const float way = picture->transform().Position().x - note->transform().Position().x;
                std::abs(way) > std::abs(furthest))
                furthest = way;
        return std::lround(furthest / 2.086f / Option::Current().LaneScale());
    };
    auto colorOf = [](const Ptr<Note>& note) { return note->GetComponentInChildren<SpriteRenderer>()->GetColor(); };
    EXPECT_THAT((std::array{reach(all[0]), reach(all[1]), reach(all[2])}), ElementsAre(0, -3, 2));
    EXPECT_NE(colorOf(all[0]), colorOf(all[1]));
}

// The three notes at 2 share one line id; the one at 2.1 has none, which is 0. At 0.2 the hold is
// visible together with its end, but the taps at 2 come into view at 1, so the line has no length
// yet.
TEST_F(NoteManagerTest, NotesOfOneTimeAreJoinedOnceAllAreThere) {
    Option::Current().NoteSpeed = 11; // a second
    Begin({.NoteDataList = {MakeNote(0.5f, 1, LongStart, 1), MakeNote(2, 1, LongEnd), MakeNote(2, 3, Tap1),
                            MakeNote(2, 5, Tap1), MakeNote(2.1f, 5, Tap1)}});
    EXPECT_GT(all[1]->DoubleLineId, 0);
    EXPECT_EQ(all[2]->DoubleLineId, all[1]->DoubleLineId);
    EXPECT_EQ(all[3]->DoubleLineId, all[1]->DoubleLineId);
    EXPECT_EQ(all[4]->DoubleLineId, 0);
    PlayTo(0.2f);
    EXPECT_EQ(all[1]->DoubleLine->transform().LocalScale().y, 0) << "the end of the hold is there alone";
    PlayTo(1.5f);
    const Transform& bar = all[3]->DoubleLine->transform();
    EXPECT_EQ(bar.LocalPosition(), all[3]->transform().LocalPosition());
    // The line at the note in lane 5 reaches to its neighbour in lane 3, hence the factor of two
    // lanes.
    EXPECT_NEAR(bar.LocalScale().y, 2 * 2.08616f * 1.57f, 1e-3f);
}

// Chains are given by index: the stop from 0.5 to 1.5, and the slide over 0.6, 1.4 and 1.6.
TEST_F(NoteManagerTest, AResetMakesEveryNoteOnceAndNoneWithoutItsStart) {
    Option::Current().NoteSpeed = 11;
    AssistOption::Current().IsFullAuto = true;
    Begin({.BarLineList = {0.2f, 2, 4},
           .NoteDataList = {MakeNote(0.5f, 0, StopStart, 4), MakeNote(0.6f, 2, Slide, 3), MakeNote(1.2f, 5, Tap1),
                            MakeNote(1.4f, 3, Slide, 5), MakeNote(1.5f, 0, StopEnd), MakeNote(1.6f, 4, Slide),
                            MakeNote(4, 1, Tap1)}});
    const Transform& held = *presenter->transform().Find("Floor/Lanes/Main/Discs/LeftDisc/Plate/Held");
    PlayTo(1);
    EXPECT_TRUE(held.gameObject().IsActive());
    EXPECT_EQ(CountEffects("DiscHold"), 1);

    Scenes::Find<TapEffectManager>()->Reset();
    notes->ResetAsync(1, true).Forget();
    // After a jump to 1 the end of the stop at 1.5 is gone, since its start has passed, while the
    // slide goes on from 1.4. No frame runs in between, so the reset has to rebuild the notes
    // before it first waits. The disc's picture and effect are checked one frame later.
    EXPECT_THAT(WaitingTimes(), ElementsAre(1.2f, 1.4f, 1.6f, 4));
    application.RunFrame();
    EXPECT_FALSE(held.gameObject().IsActive());
    EXPECT_EQ(CountEffects("DiscHold"), 0);

    notes->ResetAsync(0, true).Forget();
    // Back at 0 all seven notes are there once, chain by chain in the order of their starts. The
    // bar lines must not pile up either: still three after two resets.
    EXPECT_THAT(WaitingTimes(), ElementsAre(0.5f, 1.5f, 0.6f, 1.4f, 1.6f, 1.2f, 4));
    EXPECT_THAT(sound->MeasureTimeList, ElementsAre(0.2f, 2, 4));
    EXPECT_EQ(notes->GetComponentsInChildren<BarLine>().size(), 3);
}

// The jump to 2 drops the slide's first note. Going back has to join all three again: one waiting
// note, the head, from which the other two are reached.
TEST_F(NoteManagerTest, ASlideIsWholeAgainAfterAJumpIntoItsMiddle) {
    Option::Current().NoteSpeed = 11;
    Begin({.NoteDataList = {MakeNote(1, 2, Slide, 1), MakeNote(4, 3, Slide, 2), MakeNote(7, 2, Slide)}});
    notes->ResetAsync(2, true).Forget();
    EXPECT_THAT(WaitingTimes(), ElementsAre(4, 7));
    notes->ResetAsync(0, true).Forget();
    EXPECT_EQ(notes->WaitingNotes().size(), 1);
    EXPECT_THAT(WaitingTimes(), ElementsAre(1, 4, 7));
}

// The first song plays from 0 to 4, the second joins at 4 with its second 2, so its note at 3
// comes at 4 + 1 = 5. Its note at 1.9 lies 0.1 before the section and lands only 0.05 before the
// join, half as far, as 60 is half of 120 beats. The hold from 3 to 4 and the second song's note
// at 1 do not appear.
TEST_F(NoteManagerTest, AMedleyHasOneTimeline) {
    Fill<MusicMixMaster>(R"([
        {"MusicId": 1001, "Section": "Begin", "StartTime": 0, "StartTimeBpm": 120, "EndTime": 4, "EndTimeBpm": 120},
        {"MusicId": 1002, "Section": "End", "StartTime": 2, "StartTimeBpm": 60, "EndTime": 5, "EndTimeBpm": 60}])");
    Store({.SoflanDataList = {{1, 2, 0}, {2, 1, 0}, {3, 0, 0}},
           .NoteDataList = {MakeNote(1.9f, 1, Tap1), MakeNote(3, 2, LongStart, 2), MakeNote(4, 2, LongEnd)}},
          6);
    Store({.NoteDataList = {MakeNote(1, 1, Tap1), MakeNote(1.9f, 3, Tap1), MakeNote(3, 1, Tap1)}},
          {.samples = std::vector<float>(6 * 96000)}, 1);
    Load();
    EXPECT_THAT(WaitingTimes(), Pointwise(FloatNear(1e-4f), {1.9f, 3.95f, 5.f}));
    EXPECT_EQ(notes->WaitingNotes().front()->DoubleLineId, 0) << "each is at 1.9 of its own song";
    // The first song contributes 1 second at normal speed, 1 at double and 2 at normal again,
    // which makes 5; the last note is a second later. The stop at 3 would have made it less.
    EXPECT_FLOAT_EQ(notes->WaitingNotes().back()->SoflanTime(), 6) << "the first song's last stop is left out";
}

// A skill of 3 seconds that ends with the last note at 11 starts at 8. From the first note at 2
// until then are 6 seconds, which the two skills at 4 and 6 divide into thirds.
TEST_F(NoteManagerTest, TheSkillsOfATowerLieBetweenItsNotes) {
    // The default card and its skill look up rows with the id 0, so these have to exist before the
    // skill models are made.
    Fill<RarityMaster>(R"([{"Id": 0}])");
    Fill<CharacterMaster>(R"([{"Id": 0}])");
    Fill<UnitMaster>(R"([{"Id": 0}])");
    Fill<SkillExpMaster>("[]");
    Fill<SkillMaster>(R"([{"Id": 0}])");
    Fill<CardMaster>(R"([{"Id": 0}])");
    startInfo->TowerInfo =
        std::make_shared<LiveStartTowerInfo>(TowerStageListData{std::make_shared<TowerStageMaster>()});
    for (int i = 0; i < 2; ++i) {
        skills.push_back(
            std::make_shared<LiveSkillModel>(std::make_shared<Card>(), std::span<const int>(), std::nullopt));
        skills.back()->Parameter.Seconds = 3;
    }
    Begin({.NoteDataList = {MakeNote(2, 1, Tap1), MakeNote(6, 2, LongStart, 2), MakeNote(11, 2, LongEnd)}});
    EXPECT_THAT(Scenes::Find<SkillManager>()->InvokeTimes(), ElementsAre(4, 6));
}

// Nobody plays, so the note at 0.5 is missed, which costs far more than the 10 points of life.
// Slowing down evenly for two seconds moves the song by about one, from 0.62 to 1.63. The note at
// 5 is never reached and stays darkened.
TEST_F(NoteManagerTest, AGradeRunWithoutLifeComesToAHalt) {
    auto grade = std::make_shared<GradeMusicListMaster>();
    grade->MaxHP = 10;
    grade->EvaluationRate = {0, 0, 0, 0, -10000};
    startInfo->GradeMaster = grade;
    Begin({.NoteDataList = {MakeNote(0.5f, 1, Tap1), MakeNote(5, 2, Tap1)}});
    PlayTo(0.62f);
    int frames = 0;
    for (; !loop.IsDone(); ++frames)
        application.RunFrame();
    EXPECT_NEAR(frames, 150, 3);
    EXPECT_NEAR(sound->Time(), 1.63f, 0.05f) << "it slows down for two seconds";
    EXPECT_EQ(all[1]->GetColor().r, 0.5f);
}

// The options name designs that do not exist, one of them with a negative number. The live must
// still load, and the flick by 2 lanes must show its effect.
TEST_F(NoteManagerTest, MissingDesignsFallBackToTheFirst) {
    Fill<CommonValueMaster>(R"([{"Type": 102, "Value": 9}, {"Type": 103, "Value": 9}, {"Type": 104, "Value": 9},
                                {"Type": 105, "Value": 9}, {"Type": 109, "Value": 99}])");
    Option& option = Option::Current();
    option.NotesDesignType = option.SliderLineType = option.TapEffectType = 8;
    option.SliderArrowType = -1;
    AssistOption::Current().IsFullAuto = true;
    Begin({.NoteDataList = {MakeNote(0.2f, 1, Slide, 1), MakeNote(0.5f, 2, Slide, 0, 2)}});
    PlayTo(0.55f);
    EXPECT_EQ(CountEffects("Flick2"), 1);
}

// The floor stands still after the slide's start at 0.2, is off its place just after the flick at
// 0.5, and is back at exactly 0 by 0.8.
TEST_F(NoteManagerTest, WithoutEffectsAFlickStillShakesTheLanes) {
    Option::Current().ShowTapEffect = false;
    AssistOption::Current().IsFullAuto = true;
    Begin({.NoteDataList = {MakeNote(0.2f, 1, Slide, 1), MakeNote(0.5f, 2, Slide, 0, 2)}});
    const Transform& floor = *presenter->transform().Find("Floor");
    PlayTo(0.25f);
    EXPECT_EQ(floor.LocalPosition().x, 0);
    PlayTo(0.53f);
    EXPECT_NE(floor.LocalPosition().x, 0);
    EXPECT_EQ(CountEffects(""), 0);
    PlayTo(0.8f);
    EXPECT_EQ(floor.LocalPosition().x, 0);
}
