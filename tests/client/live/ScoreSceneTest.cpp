/*
 * Checks score, skills, fever and their views inside a loaded live scene without playing the song.
 * The fixture loads a chart of one tap and gives the presenter a LiveModel that the tests share
 * with the scene. Tests move the clock by hand with GoTo, judge the one note as often as they need
 * and then read managers, model or views. Once the scene is loaded, frames run just where a test
 * asks for them, so what depends on the time is updated explicitly.
 */
#include "client/data/live/PassiveSkillData.h"
#include "client/live/multi/MultiConnectionHolderModule.h"
#include "client/live/score/FeverManager.h"
#include "client/live/score/LiveSkillModel.h"
#include "client/live/score/SkillManager.h"
#include "client/live/stage/views/ComboDirection.h"
#include "client/live/stage/views/EvaluationView.h"
#include "client/live/stage/views/HPView.h"
#include "client/live/stage/views/ScoreView.h"
#include "client/live/stage/views/SkillWindowView.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/ChartNoteCountMaster.h"
#include "shared/masters/SkillMaster.h"
#include "shared/masters/UnitMaster.h"
#include "tests/client/live/LiveTest.h"
#include "tests/engine/Allocations.h"

using namespace Zav;
using enum Shared::Evaluation;

namespace {

/// The parts of a live that keep the score, at times of the test's choice.
class ScoreSceneTest : public LiveTest {
  protected:
    ScoreSceneTest() {
        // The table says 100 notes though the chart holds one. The combo test relies on this, as
        // its tenth of the song comes after 10 notes.
        Fill<ChartNoteCountMaster>(R"([{"ChartId": 11, "Section": 0, "ManualNoteCount": 100, "SimpleNoteCount": 50}])");
        Fill<RarityMaster>(R"([{"Id": 3}])");
        Fill<UnitMaster>(R"([{"Id": 1}])");
        Fill<CharacterMaster>(R"([{"Id": 1, "IdHistories": [1], "UnitId": 1}])");
        Fill<SkillExpMaster>("[]");
        Fill<SkillMaster>(R"([{"Id": 1}])");
        Fill<CardMaster>(R"([{"Id": 1, "CharacterId": 1, "RarityId": 3, "SkillId": 1}])");
        auto tap = std::make_shared<NoteData>();
        tap->LaneId = 1, tap->Time = 1;
        Store({.BarLineList = {0, 2}, .NoteDataList = {tap}}, 2);
        Load();
        // This comes after Load, so that the presenter ends up with a model of known deck power
        // and without skills. AddSkill then appends to the list that the scene sees too.
        model = presenter->LiveModel = std::make_shared<LiveModel>(*startInfo, LiveSkillModel::List(), 33333,
                                                                   std::make_shared<PassiveSkillData>());
        note = notes->WaitingNotes().front();
    }

    // Card 1 is the one in the tables above. The values and seconds given here replace those in
    // the Parameter of the new skill. With five invocations the skills act in the order they were
    // added, so tests add them before Begin and pad them to five with empty ones.
    void AddSkill(SkillParameterValues values, float seconds, bool isEnemy = false) {
        auto card = std::make_shared<Card>();
        card->Id = 1;
        auto skill = std::make_shared<LiveSkillModel>(card, std::span<const int>(), std::nullopt);
        skill->Parameter.Values = values;
        skill->Parameter.Seconds = seconds;
        skill->IsEnemy = isEnemy;
        model->Skills.push_back(skill);
    }
    void GoTo(float time) { sound->SetTime(time, NoteTimeManager()); }

    std::shared_ptr<LiveModel> model;
    Ptr<Note> note;
};

TEST_F(ScoreSceneTest, AJudgementHidesTheEarlierOneInItsPosition) {
    const auto view = Scenes::Find<EvaluationView>();
    // The view places a judgement by the position of its note, so moving the note stands for
    // judging in another lane.
    const auto judgeAt = [&](float x) {
        note->transform().SetPosition({x, 0, 0});
        view->OnEvaluated(*note, Evaluation::Good);
        return Scenes::FindAll<EvaluationViewItem>().size();
    };
    Option::Current().EvaluationViewType = EvaluationViewType::EachLane;
    EXPECT_EQ(judgeAt(-2), 1u);
    EXPECT_EQ(judgeAt(2), 2u);
    EXPECT_EQ(judgeAt(2), 2u);
    Option::Current().EvaluationViewType = EvaluationViewType::Center;
    // The two judgements in the lanes stay, and the centre is a third position: 2 + 1 = 3. There
    // the x of the note no longer matters, so the next judgement replaces this one and the count
    // stays 3.
    EXPECT_EQ(judgeAt(-2), 3u);
    EXPECT_EQ(judgeAt(2), 3u);
}

class ScoreSkillTest : public ScoreSceneTest {
  protected:
    // Five skills meet five times, so the skill at index i acts at 10 * (i + 1) seconds.
    void Begin() { skills->Initialize(0, 120, {10, 20, 30, 40, 50}); }
    // Hides the GoTo of the base class, because SkillManager must also look at the new time, and
    // no frame runs here that would make it do so.
    void GoTo(float time) {
        ScoreSceneTest::GoTo(time);
        skills->UpdateState();
    }

    // Initialised after the base constructor has loaded the scene, without which there would be
    // nothing to find.
    Ptr<SkillManager> skills = Scenes::Find<SkillManager>();
};

} // namespace

// The first skill acts from 10 to 25 and the second from 20 to 28, so they overlap from 20 to 25.
// Their rates are percentages and add up: a Perfect at 10 gets 1 + 0.20 + 0.05, a Great just 1 +
// 0.20.
TEST_F(ScoreSkillTest, ActTogetherWhileTheyLast) {
    AddSkill({.ScoreUpRate = 20, .PerfectScoreUpRate = 5, .DamageDownRate = 60}, 15);
    AddSkill({.RecoveryValue = 100, .ComboSupportCount = 2, .ScoreUpRate = 10, .DamageDownRate = 50}, 8);
    for (int i = 0; i < 3; ++i)
        AddSkill({}, 0);
    Begin();
    GoTo(9.9f);
    EXPECT_TRUE(skills->WillInvoke(0.2f));
    EXPECT_FLOAT_EQ(skills->GetScoreMultiplier(*note, Perfect), 1);
    GoTo(10);
    EXPECT_FLOAT_EQ(skills->GetScoreMultiplier(*note, Perfect), 1.25f);
    EXPECT_FLOAT_EQ(skills->GetScoreMultiplier(*note, Great), 1.2f);
    GoTo(20);
    EXPECT_FLOAT_EQ(skills->GetScoreMultiplier(*note, Great), 1.3f);
    // The rates of 60 and 50 make 110 percent but are capped at 100, so the result is 1. Recovery
    // has no such cap at the initial 2000 HP.
    EXPECT_FLOAT_EQ(skills->GetDamageDownRate(), 1);
    EXPECT_EQ(model->HP(), 2100);
    GoTo(25.1f);
    EXPECT_FLOAT_EQ(skills->GetDamageDownRate(), 0.5f);
    // ComboSupportCount is 2. The Good uses none of it up, so the Bad and the first Miss take both
    // and the second Miss finds none left.
    EXPECT_FALSE(skills->IsComboSupported(Good));
    EXPECT_TRUE(skills->IsComboSupported(Bad));
    EXPECT_TRUE(skills->IsComboSupported(Miss));
    EXPECT_FALSE(skills->IsComboSupported(Miss));
    GoTo(28.1f);
    EXPECT_FLOAT_EQ(skills->GetScoreMultiplier(*note, Great), 1);

    skills->Reset();
    GoTo(10);
    EXPECT_FLOAT_EQ(skills->GetScoreMultiplier(*note, Great), 1.2f) << "played again, they act again";
}

TEST_F(ScoreSkillTest, LastLongerWithAPassiveSkill) {
    // Just the fifth skill raises the score, so the others, which last longer too, cannot blur the
    // result. It starts at 50, and 10 s * 1.5 = 15 s make it end at 65.
    for (int i = 0; i < 5; ++i)
        AddSkill({.ScoreUpRate = i == 4 ? 20 : 0}, 10);
    model->Passive->SkillDurationMultiplier = 1.5f;
    Begin();
    for (float time : {10, 20, 30, 40, 50})
        GoTo(time);
    GoTo(64.9f);
    EXPECT_FLOAT_EQ(skills->GetScoreMultiplier(*note, Great), 1.2f);
    GoTo(65.1f);
    EXPECT_FLOAT_EQ(skills->GetScoreMultiplier(*note, Great), 1);
}

TEST_F(ScoreSkillTest, OfOpponentsWeakenTheNextOne) {
    // Lasts 100 seconds so that it still softens the opponent's skill at 20: 400 * (1 - 0.25) =
    // 300 HP are lost.
    AddSkill({.DamageDownRate = 25}, 100);
    AddSkill({.TensionDownValue = 400, .SkillEffectDownRate = 10, .SkillTimeDownRate = 20}, 0, true);
    // Weakened by the opponent: the recovery falls to 90, the rate drops by ten points from 30 to
    // 20 and not to 27, and 5 s shrink to 4 s, which end at 34.
    AddSkill({.RecoveryValue = 100, .ScoreUpRate = 30}, 5);
    AddSkill({.ScoreUpRate = 30}, 5);
    AddSkill({}, 0);
    Begin();
    GoTo(10);
    GoTo(20);
    EXPECT_EQ(model->HP(), 2000 - 300);
    GoTo(30);
    EXPECT_EQ(model->HP(), 2000 - 300 + 90);
    EXPECT_FLOAT_EQ(skills->GetScoreMultiplier(*note, Great), 1.2f);
    GoTo(34.1f);
    EXPECT_FLOAT_EQ(skills->GetScoreMultiplier(*note, Great), 1) << "a fifth shorter";
    GoTo(40);
    GoTo(44.9f);
    EXPECT_FLOAT_EQ(skills->GetScoreMultiplier(*note, Great), 1.3f) << "only the next one";
}

TEST_F(ScoreSkillTest, OfOpponentsActWhereThePlayersMayNot) {
    AddSkill({.ScoreUpRate = 30}, 5);
    AddSkill({.TensionDownValue = 400}, 0, true);
    for (int i = 0; i < 3; ++i)
        AddSkill({}, 0);
    // The restriction stops the player's skill at 10 but not the opponent's at 20, whose 400 come
    // off the 2000 HP.
    model->IsRestrictSkillInvoke = true;
    Begin();
    GoTo(10);
    EXPECT_FLOAT_EQ(skills->GetScoreMultiplier(*note, Great), 1);
    GoTo(20);
    EXPECT_EQ(model->HP(), 1600);
}

// The rates 1 to 5 tell which skill acted: 1.05 is that of the one added last. The live from 0 to
// 50 has a single invocation at 24, near its middle. Its effect ends at 29, and none follows at
// 45.
TEST_F(ScoreSkillTest, InAShortLiveOnlyTheLeaders) {
    for (int rate = 1; rate <= 5; ++rate)
        AddSkill({.ScoreUpRate = rate}, 5);
    skills->Initialize(0, 50, {5, 24, 45});
    GoTo(24);
    EXPECT_FLOAT_EQ(skills->GetScoreMultiplier(*note, Great), 1.05f);
    GoTo(45);
    EXPECT_FLOAT_EQ(skills->GetScoreMultiplier(*note, Great), 1);
}

TEST_F(ScoreSceneTest, AFeverNeedsAFullGauge) {
    const auto fever = Scenes::Find<FeverManager>();
    std::vector<float> times;
    // The notes are at 0.5, 1.5 and so on up to 99.5, so the fever from 40 to 68 holds 28 of them.
    for (int i = 0; i < 100; ++i)
        times.push_back(float(i) + 0.5f);
    const auto passive = std::make_shared<PassiveSkillData>();
    passive->HasFeverSupport = true;
    // Update comes before the judgements, so that they meet the status of the new time. The status
    // returned already includes what they added to the gauge.
    const auto play = [&](float time, Evaluation evaluation, int count = 1) {
        GoTo(time);
        fever->Update();
        for (int i = 0; i < count; ++i)
            fever->OnEvaluated(*note, evaluation);
        return fever->Status();
    };
    // The gauge fills from 20 to 37, with 17 notes. 59 % of them are needed.
    fever->SetData(times, 20, 40, 68, passive);
    EXPECT_FLOAT_EQ(fever->Multiplier(), 2) << "28 of 100 notes";
    EXPECT_EQ(play(21, Perfect), FeverStatus::Disabled) << "there is no room";

    const Ptr<MultiConnectionHolderModule> room =
        GameObject::Create("Room").AddComponent<MultiConnectionHolderModule>();
    fever->SetHolder(room);
    // These twenty come before the gauge opens at 20 and add nothing to the 0.9 read below.
    EXPECT_EQ(play(19, Perfect, 20), FeverStatus::None);
    EXPECT_TRUE(fever->WillDisplayAnimation(2));
    EXPECT_EQ(play(21, Perfect, 9), FeverStatus::Prepare);
    EXPECT_EQ(play(22, Great, 9), FeverStatus::Prepare);
    EXPECT_FLOAT_EQ(fever->Progress(), 0.9f);
    // 59 percent of 17 is about 10 notes, so one more hit fills the gauge, and at exactly 37 it
    // still counts. The later borders are just as strict: at 40 the fever waits, right after 40 it
    // starts.
    EXPECT_EQ(play(37, JustPerfect), FeverStatus::Ready);
    EXPECT_EQ(play(40, Perfect), FeverStatus::Ready);
    EXPECT_EQ(play(40.1f, Perfect), FeverStatus::Active);
    EXPECT_EQ(play(68.1f, Perfect), FeverStatus::Disabled);

    // SetData empties the gauge and brings a finished fever back to its start. This time the gauge
    // is not full by 37, and the hit at 37.1 no longer helps.
    fever->SetData(times, 20, 40, 68, passive);
    fever->SetHolder(room);
    EXPECT_EQ(play(21, Perfect, 9), FeverStatus::Prepare);
    EXPECT_EQ(play(37.1f, Perfect), FeverStatus::Disabled) << "too late";
}

TEST_F(ScoreSceneTest, ARoomSaysOnceThatTheFeverComes) {
    const auto fever = Scenes::Find<FeverManager>();
    const Ptr<MultiConnectionHolderModule> room =
        GameObject::Create("Room").AddComponent<MultiConnectionHolderModule>();
    room->Users.resize(2);
    room->Users[1].Id = 77;
    // A message names its method by the FNV1A32 hash of the name. Update follows so that the
    // manager can act on what the receiver took in.
    const auto tell = [&](std::string_view event, std::string arguments = PackArguments()) {
        room->Receiver->Receive({.MethodId = FNV1A32::GetHashCode(event), .Body = std::move(arguments)});
        fever->Update();
    };
    std::vector<int> places;
    fever->OnUserFilled().Subscribe([&](int position) { places.push_back(position); });
    // No note is judged in this test, so the gauge stays empty and the fever can start through the
    // room's message alone.
    fever->SetData({1}, 20, 40, 68, nullptr);
    fever->SetHolder(room);
    tell("OnReceiveFeverAvailable", PackArguments<int64_t>(77));
    tell("OnReceiveFeverAvailable", PackArguments<int64_t>(5)); // has left
    EXPECT_THAT(places, testing::ElementsAre(1));

    GoTo(41);
    tell("OnAllUserFeverAvailable");
    EXPECT_EQ(fever->Status(), FeverStatus::Active) << "late is enough";
    // The update at 69 ends the fever. Going back to 41 puts the clock inside its time again, yet
    // a repeated message must not start a second one.
    GoTo(69);
    fever->Update();
    GoTo(41);
    tell("OnAllUserFeverAvailable");
    EXPECT_EQ(fever->Status(), FeverStatus::Disabled);
}

// Turns the one note into twelve cases by rewriting its data in place. Simple mode lifts a Bad to
// Good but leaves a Miss. For scratches and slides the timing matters less, so a Good or Great
// becomes JustPerfect, while a Bad scratch stays Bad. Ends of longs and stops lift a Perfect,
// though a Great at a LongEnd stays.
TEST_F(ScoreSceneTest, JudgementsAreCorrectedForTheirNotes) {
    using enum NoteType;
    struct Case {
        NoteType type;
        int direction;
        bool isSimpleMode;
        Evaluation found, counted;
    };
    for (const Case& test : std::initializer_list<Case>{{Tap1, 0, false, Perfect, Perfect},
                                                        {Tap1, 0, false, Bad, Bad},
                                                        {Tap1, 0, true, Bad, Good},
                                                        {Tap1, 0, true, Miss, Miss},
                                                        {ScratchLeft, 0, false, Good, JustPerfect},
                                                        {ScratchRight, 0, false, Bad, Bad},
                                                        {ScratchRight, 0, true, Bad, Good},
                                                        {Slide, -2, false, Great, JustPerfect},
                                                        {LongStart, 0, false, Perfect, Perfect},
                                                        {LongEnd, 0, false, Perfect, JustPerfect},
                                                        {LongEnd, 0, false, Great, Great},
                                                        {StopEnd, 0, false, Perfect, JustPerfect}}) {
        SCOPED_TRACE(ToText(test.type) + " " + ToText(test.found));
        note->Data->Type = test.type, note->Data->Direction = test.direction;
        startInfo->IsSimpleMode = test.isSimpleMode;
        // Clears the counts, so that the expected evaluation must stand at exactly 1 in each case.
        model->Reset();
        presenter->EvaluateNote(*note, test.found);
        EXPECT_EQ(recorder->judgements.back().evaluation, test.counted);
        EXPECT_EQ(model->GetEvaluationCounts().at(size_t(test.counted)), 1);
    }
}

TEST_F(ScoreSceneTest, TheLastNoteOfAFullComboIsAnnounced) {
    const auto isShown = [&](const std::string& name) {
        return presenter->transform().Find("Views/Screen/FullCombos/" + name)->gameObject().IsActive();
    };
    EXPECT_TRUE(presenter->PlayPartialFullComboAnimations(NoteGroup::Disc));
    EXPECT_TRUE(isShown("discs") && !isShown("taps"));
    EXPECT_FALSE(presenter->PlayPartialFullComboAnimations({}));

    presenter->EvaluateNote(*note, Miss); // its only note
    EXPECT_FALSE(isShown("Good") || isShown("Great") || isShown("Perfect"));
    // Forgets the Miss, so that the same note can complete a full combo.
    model->Reset();
    presenter->EvaluateNote(*note, Great);
    EXPECT_TRUE(isShown("Great") && !isShown("Perfect"));
    EXPECT_EQ(model->PartialFullCombo, NoteGroup::All);
    for (int frame = 0; frame < 150; ++frame)
        application.RunFrame();
    EXPECT_FALSE(isShown("Great") || isShown("taps")) << "they are over";
}

TEST_F(ScoreSceneTest, EachTenthOfTheSongIsCelebratedInTheCombo) {
    // Stops the animation first, since one still running from the last celebration would be taken
    // for a new one.
    const auto isCelebrated = [&, animation = Scenes::Find<ComboDirection>()->GetComponent<Animation>()](int notes) {
        animation->Stop();
        for (int i = 0; i < notes; ++i)
            presenter->EvaluateNote(*note, Great);
        return animation->IsPlaying();
    };
    EXPECT_FALSE(isCelebrated(9));
    EXPECT_TRUE(isCelebrated(1));
    // The combo stays at 10 here, yet the same tenth is not celebrated twice. The next note makes
    // 11, and nine more reach 20, where the hidden combo keeps the celebration away.
    AssistOption::Current().Tap = true;
    EXPECT_FALSE(isCelebrated(1)) << "an assisted note does not raise the combo";
    AssistOption::Current().Tap = false;
    EXPECT_FALSE(isCelebrated(1));
    Option::Current().ComboViewType = ComboViewType::None;
    EXPECT_FALSE(isCelebrated(9)) << "the player wants to see no combo";
}

TEST_F(ScoreSceneTest, NamesOfOtherPlayersAreNoMarkup) {
    auto card = std::make_shared<Card>();
    card->Id = 1;
    const auto window = Scenes::Find<SkillWindowView>();
    const auto label = window->transform().Find("Head/InvokeText")->gameObject().GetComponent<Label>();
    const auto width = [&](const char* name) {
        window->ShowWindow(LiveSkillModel(card, {}, std::optional<std::string>(name)));
        return label->PreferredSize().x;
    };
    // If the tags were obeyed, both names would show just an A and be equally wide.
    EXPECT_GT(width("<color=red>A</color>"), width("A") + 100);
}

TEST_F(ScoreSceneTest, PreparedSkillsAreShownWithoutAllocations) {
    for (size_t length : {10, 80}) {
        AddSkill({}, 5);
        // The second text is eight times as long as the first and too long for the small buffer
        // inside a std::string, so copying it or growing a label for it would be counted.
        LiveSkillModel& skill = *model->Skills.back();
        skill.InvokeText = skill.NameAndLevel = skill.Description = std::string(length, 'a');
    }
    Scenes::Find<SkillManager>()->Prepare();
    const auto window = Scenes::Find<SkillWindowView>();
    window->ShowWindow(*model->Skills[0]);
    EXPECT_EQ(CountAllocations([&] { window->ShowWindow(*model->Skills[1]); }), 0);
}

TEST_F(ScoreSceneTest, GaugesShowWhatWasReached) {
    const auto hp = Scenes::Find<HPView>();
    const auto width = [&](const char* name) {
        return static_cast<RectTransform&>(*hp->transform().Find(name)).Size().x;
    };
    hp->SetMaxHP(1000);
    // The 500 above the maximum of 1000 fill half of the overflow bar.
    hp->UpdateView(1500, false);
    EXPECT_FLOAT_EQ(width("Panel/Base/Gauge"), HPView::MaxSize);
    EXPECT_FLOAT_EQ(width("Panel/Base/Overflow"), HPView::MaxSize / 2);
    const auto danger = hp->transform().Find("DangerEffect/Whole"), gray = hp->transform().Find("DeadGray");
    hp->UpdateView(200, true);
    EXPECT_FLOAT_EQ(danger->Find("Frame")->LocalScale().x, 0.9f);
    EXPECT_TRUE(danger->gameObject().IsActive());
    hp->UpdateView(0, true);
    EXPECT_FALSE(danger->gameObject().IsActive());
    EXPECT_TRUE(gray->gameObject().IsActive());
    EXPECT_TRUE(gray->Find("Notice")->gameObject().IsActive());
    // Hides the notice at once, without another UpdateView.
    hp->SetDecidesClear(false);
    EXPECT_FALSE(gray->Find("Notice")->gameObject().IsActive());

    const auto score = Scenes::Find<ScoreView>();
    score->Initialize(*startInfo, false);
    const auto mark = score->transform().Find("SS");
    const auto fill = [&](const char* name) {
        const auto& rect = static_cast<RectTransform&>(*score->transform().Find(name));
        return std::pair(rect.AnchorMin().x, rect.AnchorMax().x);
    };
    model->AddScore(*note, Perfect, 1, false, 0);
    // Reaching the target exactly fills 5/7 of the gauge and does not light the mark. Twice the
    // target, as set below, fills it and does.
    model->TargetScore = model->Score();
    score->UpdateView(*model, 0);
    EXPECT_NEAR(fill("Gauge/Fill").second, 5 / 7.f, 1e-5f);
    EXPECT_FALSE(mark->gameObject().IsActive());
    model->TargetScore = model->Score() / 2;
    score->UpdateView(*model, 0);
    EXPECT_FLOAT_EQ(fill("Gauge/Fill").second, 1);
    EXPECT_TRUE(mark->gameObject().IsActive());

    // 490 of 1400 is 0.35 of the target, and 0.35 * 5/7 = 0.25 of the gauge. The part of C begins
    // where that of A ends, as position 1 has no score, and reaches 0.5.
    score->MultiData = std::make_shared<MultiScoreData>(1400);
    score->UpdateForMulti(0, 490);
    score->UpdateForMulti(2, 490);
    const auto own = fill("Gauge/Players/A"), other = fill("Gauge/Players/C");
    EXPECT_NEAR(own.second, 0.25f, 1e-4f);
    EXPECT_EQ(other.first, own.second);
    EXPECT_NEAR(other.second, 0.5f, 1e-4f);
    EXPECT_FALSE(mark->gameObject().IsActive());
}
