/*
 * Checks the arithmetic of LiveModel and its neighbours without loading a live: points, combo, HP,
 * ranks, skills and assists. The fixture fills the tables so that a hundred notes are worth about
 * 1000 points each. Tests set startInfo, passive data and options, let Make build a model from
 * them, feed it judgements through Play and read it. Options and grade data are global, so the
 * destructor drops them lest they change the next test.
 */
#include "client/data/live/LiveMode.h"
#include "client/data/live/LiveStartInfo.h"
#include "client/data/live/LiveStartTowerInfo.h"
#include "client/data/live/PassiveSkillData.h"
#include "client/data/options/AssistOption.h"
#include "client/data/options/Option.h"
#include "client/data/player/Player.h"
#include "client/live/notes/Note.h"
#include "client/live/play/SoundManager.h"
#include "client/live/score/InvokeTimes.h"
#include "client/live/score/LiveModel.h"
#include "client/live/score/SugorokuEnemyLiveScoreModel.h"
#include "client/scenes/grades/GradeData.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/ChartNoteCountMaster.h"
#include "shared/masters/GradeMusicListMaster.h"
#include "shared/masters/GrowthMasters.h"
#include "shared/masters/QuestBlockMaster.h"
#include "tests/shared/TableTest.h"

using namespace Zav;
using testing::FloatEq;
using testing::Pointwise;
using enum Shared::Evaluation;

namespace {

/// A live of a hundred notes, each worth 1000 points at first.
class ScoreTest : public TableTest {
  protected:
    static constexpr int DeckPower = 33333; // a chart of level 5 multiplies it by 3

    ScoreTest() {
        Fill<MusicMaster>(R"([{"Id": 1001, "Name": "Song"}])");
        Fill<ChartMaster>(R"([{"Id": 11, "MusicPrimaryKey": 1001, "Difficulty": 4, "Level": 5}])");
        Fill<ChartNoteCountMaster>(R"([{"ChartId": 11, "Section": 0, "ManualNoteCount": 100, "SimpleNoteCount": 50}])");
        startInfo.Charts = {std::make_shared<ChartModel>(ChartMaster::Get(11), nullptr, std::nullopt)};
        clock = GameObject::Create("Clock").AddComponent<SoundManager>();
        note = GameObject::Create("Note").AddComponent<Note>();
        note->SetManagers(clock, nullptr);
        SetNote(NoteType::Tap1);
    }
    ~ScoreTest() override {
        Option::Discard();
        AssistOption::Discard();
        GradeData::Reset();
    }

    /// `early` is how many seconds the touch comes before the note's time.
    void SetNote(NoteType type, float early = 0) {
        note->Data = std::make_shared<NoteData>();
        note->Data->Type = type;
        // The clock is not moved in these tests, so the note's time alone makes the gap: 0.05 is
        // an early touch, -0.05 a late one.
        note->SetTime(early, NoteTimeManager());
    }

    // Tests that expect exact points pass 33334, since 33334 * 3 / 100 = 1000.02 lies just above
    // the round value, while the default gives 999.99.
    LiveModel Make(int deckPower = DeckPower) { return {startInfo, {}, deckPower, passive}; }
    // Returns the points of the last note alone, not the sum, so a test can run up a combo and
    // then look at one note.
    int Play(LiveModel& model, Evaluation evaluation, int count = 1) {
        int points = 0;
        for (int i = 0; i < count; ++i)
            points = model.AddScore(*note, evaluation, 1, false, 0);
        return points;
    }

    LiveStartInfo startInfo;
    std::shared_ptr<PassiveSkillData> passive = std::make_shared<PassiveSkillData>();
    Ptr<SoundManager> clock;
    Ptr<Note> note;
};

} // namespace

// The first 20 notes pay 1000 and the 21st pays 1 percent more. The Great gets 0.9 of that, 909.
// The Bad ends the combo at 22, so the Good after it pays 0.8 of the plain 1000.
TEST_F(ScoreTest, JudgementsAreCountedAndScored) {
    LiveModel model = Make(33334);
    SetNote(NoteType::Tap1, 0.05f);
    EXPECT_EQ(Play(model, JustPerfect, 20), 1000);
    EXPECT_EQ(Play(model, Perfect), 1010) << "the combo raises it";
    SetNote(NoteType::ScratchLeft, -0.05f);
    EXPECT_EQ(Play(model, Great), 909);
    EXPECT_EQ(Play(model, Bad), 0);
    EXPECT_EQ(model.Combo(), 0);
    EXPECT_EQ(Play(model, Good), 800);
    EXPECT_EQ(model.Combo(), 1);
    EXPECT_EQ(model.MaxCombo(), 22);
    EXPECT_EQ(model.Score(), 20000 + 1010 + 909 + 800);
    EXPECT_EQ(model.GetEvaluationCounts(), (EvaluationCounts{20, 1, 1, 1, 1, 0}));
    EXPECT_EQ(model.FastCounts(), (EvaluationCounts{20, 1, 0, 0, 0, 0}));
    EXPECT_EQ(model.Gaps().size(), 21) << "of taps only";
    EXPECT_EQ(model.HP(), 2000 - 30);
    EXPECT_FALSE(model.IsInDecoratedComboPace());

    const ScoreData data = model.ToScoreData();
    EXPECT_EQ(data.Score, model.Score());
    EXPECT_EQ(data.GetEvaluationCounts(), model.GetEvaluationCounts());
    model.Reset();
    EXPECT_EQ(model.ToScoreData().GetEvaluationCounts(), EvaluationCounts{});
    EXPECT_EQ(model.HP(), 2000);
    EXPECT_TRUE(model.IsInDecoratedComboPace());
}

TEST_F(ScoreTest, TheClearRankIsThatOfTheWorstJudgement) {
    const std::pair<Evaluation, ClearRank> cases[] = {{JustPerfect, ClearRank::PerfectFullCombo},
                                                      {Great, ClearRank::GreatFullCombo},
                                                      {Good, ClearRank::FullCombo},
                                                      {Bad, ClearRank::Normal}};
    for (auto [worst, rank] : cases) {
        LiveModel model = Make();
        // The worst comes first, so the 99 Perfects after it show that the rank cannot recover.
        Play(model, worst);
        Play(model, Perfect, 98);
        EXPECT_EQ(model.ClearRank(), ClearRank::Normal) << "one is left";
        Play(model, Perfect);
        EXPECT_EQ(model.ClearRank(), rank);
    }
}

// A Miss costs 60, so 33 of them leave 2000 - 1980 = 20. Skills can take the HP down to 1 and
// raise them beyond 2000, but do nothing at 0. Of the 84 misses that follow, 83 would leave 5001 -
// 4980 = 21, so the last one is clamped at 0.
TEST_F(ScoreTest, WithoutHPNotesScoreATenth) {
    LiveModel model = Make(33334);
    Play(model, Miss, 33);
    EXPECT_EQ(model.HP(), 20);
    model.SubtractHP(500);
    EXPECT_EQ(model.HP(), 1) << "skills never end a live";
    model.AddHP(5000);
    EXPECT_EQ(model.HP(), 5001);
    Play(model, Miss, 84);
    EXPECT_EQ(model.HP(), 0);
    model.AddHP(100);
    EXPECT_EQ(model.HP(), 0) << "nor do they begin a new one";
    EXPECT_EQ(Play(model, Perfect), 100);
    EXPECT_FALSE(model.IsForceStop());
    EXPECT_EQ(model.ClearRank(), ClearRank::NotClear);
}

TEST_F(ScoreTest, SkillsSaveTheComboAndTheHP) {
    LiveModel model = Make();
    model.SetPartialFullComboDefault(std::array{note});
    Play(model, Perfect, 3);
    // The true saves the combo, and 0.6 takes 60 percent off the damage: 60 * 0.4 = 24. The Miss
    // is still counted, at index 5.
    model.AddScore(*note, Miss, 1, true, 0.6f);
    EXPECT_EQ(model.Combo(), 3);
    EXPECT_EQ(model.GetEvaluationCounts()[5], 1);
    EXPECT_EQ(model.HP(), 2000 - 24);
    EXPECT_EQ(model.PartialFullCombo, NoteGroup{}) << "but it was missed";
}

TEST_F(ScoreTest, AssistedNotesOnlyScore) {
    AssistOption::Current().Tap = true;
    passive->AssistMultiplier = 1.2f;
    LiveModel model = Make(33334);
    Ptr<Note> slide = GameObject::Create("Slide").AddComponent<Note>();
    slide->Data = std::make_shared<NoteData>();
    slide->Data->Type = NoteType::Slide;
    model.SetPartialFullComboDefault(std::array{note, slide});
    // An assisted tap pays 0.85 of the usual 1000, times the AssistMultiplier: 850 * 1.2 = 1020.
    // Its group is taken out of the partial full combo, which leaves that of the slide.
    EXPECT_EQ(Play(model, JustPerfect), 1020);
    Play(model, Miss);
    EXPECT_EQ(model.GetEvaluationCounts(), EvaluationCounts{});
    EXPECT_EQ(model.HP(), 2000);
    EXPECT_EQ(model.PartialFullCombo, NoteGroup::Slider);
}

TEST_F(ScoreTest, AssistedNotesThatAreCountedEarnNoBonusOfTheHand) {
    // With DisableJudge the assisted tap earns full points and a combo, but neither the doubling
    // nor the healing. Tap is switched off below with the same model in use, so the option has to
    // be read while playing and not just when the model is made.
    AssistOption::Current().Tap = AssistOption::Current().DisableJudge = true;
    passive->ManualMultiplier = 2;
    passive->TapCountForHeal = 1, passive->RecoveryValue = 10;
    LiveModel model = Make(33334);
    EXPECT_EQ(Play(model, Perfect), 1000);
    EXPECT_EQ(model.Combo(), 1);
    EXPECT_EQ(model.HP(), 2000);
    AssistOption::Current().Tap = false;
    EXPECT_EQ(Play(model, Perfect), 2000);
    EXPECT_EQ(model.HP(), 2010);
}

TEST_F(ScoreTest, PassiveSkillsGoByHPComboAndTaps) {
    passive->ScoreMultiplier = 1.1f;
    passive->AddScoreMultiplier = 0.2f;
    passive->AddComboBonusMultiplier = 0.5f;
    passive->ComboMinForAddComboBonus = 2;
    passive->TapCountForHeal = 3;
    passive->RecoveryValue = 40;
    passive->DamageMultiplier = 1.5f;
    LiveModel model = Make(33334);
    // The two multipliers add up: 1.1 + 0.2 = 1.3. The third note raises the combo above 2, which
    // multiplies its points by 1.5, and as the third tap it also heals 40.
    EXPECT_NEAR(Play(model, Perfect, 2), 1300, 1);
    EXPECT_EQ(model.HP(), 2000);
    EXPECT_NEAR(Play(model, Perfect), 1950, 1) << "above the combo";
    EXPECT_EQ(model.HP(), 2040);
    // Each costs 60 * 1.5 = 90, which leaves 960 HP. That is too low for the added 0.2, and the
    // combo is gone as well, so just the 1.1 remains.
    Play(model, Miss, 12);
    EXPECT_EQ(model.HP(), 2040 - 12 * 90);
    EXPECT_NEAR(Play(model, Perfect), 1100, 1) << "the HP are low";
}

TEST_F(ScoreTest, AConstantScrollSpeedIsAnAssist) {
    AssistOption::Current().DisableSoflan = true;
    LiveModel model = Make(33334);
    // The assist costs about 5 percent of the points, and even a hundred Perfects then end as
    // AssistFullCombo, not PerfectFullCombo.
    EXPECT_EQ(Play(model, Perfect), 952);
    Play(model, Perfect, 99);
    EXPECT_EQ(model.ClearRank(), ClearRank::AssistFullCombo);
}

TEST_F(ScoreTest, TheAssistsOfATourCountAsAssists) {
    AssistOption::Current().DisableSoflan = true;
    startInfo.QuestBlockMaster = std::make_shared<QuestBlockMaster>();
    LiveModel model = Make();
    Play(model, Perfect, 100);
    EXPECT_EQ(model.ClearRank(), ClearRank::AssistFullCombo);
}

/// Players are told that a song is lost only where it is.
TEST_F(ScoreTest, NotEverySongNeedsHP) {
    const auto needsHP = [this] { return startInfo.Mode().NeedsHP(startInfo); };
    EXPECT_TRUE(needsHP());
    for (const auto [condition, isNeeded] : {std::pair(QuestConditionType::Hp, true),
                                             {QuestConditionType::MaxCombo, false},
                                             {QuestConditionType::MissCount, false},
                                             {QuestConditionType::Score, false}}) {
        QuestBlockMaster block;
        block.ConditionType = condition;
        block.ConditionValue = 10;
        startInfo.QuestBlockMaster = std::make_shared<QuestBlockMaster>(block);
        EXPECT_EQ(needsHP(), isNeeded) << int(condition);
    }
    // Taken away before the tower is set, so that each kind of live is tried alone.
    startInfo.QuestBlockMaster = nullptr;
    startInfo.TowerInfo =
        std::make_shared<LiveStartTowerInfo>(TowerStageListData{std::make_shared<TowerStageMaster>()});
    EXPECT_FALSE(needsHP());
    startInfo.TowerInfo = nullptr;
    EXPECT_TRUE(needsHP());
    Player::SetData(std::make_shared<UserResponse>());
    Player::Edit().TutorialPhase = TutorialPhase::FinishGachaVersion2;
    EXPECT_FALSE(needsHP());
}

// With 100 manual and 50 simple notes, each simple note also pays for one that was left out. That
// share is 850 and comes even with a Miss, while a Perfect adds its own 1000. The groups stay
// empty even when they are set to full.
TEST_F(ScoreTest, SimpleModePaysForWhatItLeavesOut) {
    startInfo.IsSimpleMode = true;
    AssistOption::Current().IsSimpleMode = true;
    LiveModel model = Make(33334);
    EXPECT_EQ(Play(model, Perfect), 1850);
    EXPECT_EQ(Play(model, Miss), 850);
    model.SetPartialFullComboDefault(std::array{note});
    model.SetPartialFullComboFull();
    EXPECT_EQ(model.PartialFullCombo, NoteGroup{});
}

// The life starts at the 997 kept in GradeData, which must be set before Make, and follows the
// grade's own rates: 2 for a JustPerfect, -50 for a Bad, -100 for a Miss. So 1000 - 16 * 50 = 200,
// and two misses use that up. Unlike in an ordinary live, 0 HP force a stop.
TEST_F(ScoreTest, AGradeRunHasItsOwnLife) {
    auto grade = std::make_shared<GradeMusicListMaster>();
    grade->MaxHP = 1000;
    grade->EvaluationRate = {2, 1, 0, -50, -100};
    startInfo.GradeMaster = grade;
    GradeData::Current().Life = 997;
    passive->ScoreMultiplier = 5;
    LiveModel model = Make(33334);
    EXPECT_EQ(Play(model, JustPerfect), 1000) << "passive skills do not count";
    EXPECT_EQ(model.HP(), 999);
    Play(model, Perfect);
    EXPECT_EQ(model.HP(), 1000);
    Play(model, Bad, 16);
    EXPECT_EQ(model.HP(), 200);
    EXPECT_TRUE(model.IsDanger());
    Play(model, Miss, 2);
    EXPECT_EQ(model.HP(), 0);
    EXPECT_TRUE(model.IsForceStop());
}

// Three members are measured against three pairs of thresholds, and meeting one exactly is enough.
// The first, at 10, is weak and brings SkillLengthBuff to 0.5. The second, at 50, lies between.
// The third, at 100, adds 20 percent to a Perfect but not to a Great, which stays at 0.9 * 1000.
TEST_F(ScoreTest, AGrowthEnemyFavoursStrongMembers) {
    LiveModel model = Make(33334);
    GrowthBattleEnemyMaster enemy;
    enemy.ConditionValue = 5000;
    enemy.BuffThreshold = {100, 100, 100};
    enemy.BuffValue = {50, 0, 20};
    enemy.DebuffThreshold = {10, 10, 10};
    enemy.DebuffValue = {-50, 0, -20};
    model.SetGrowthEnemy(enemy, std::array{10, 50, 100});
    EXPECT_FLOAT_EQ(model.SkillLengthBuff, 0.5f);
    EXPECT_NEAR(Play(model, Perfect), 1200, 1);
    EXPECT_EQ(Play(model, Great), 900);
    EXPECT_EQ(model.TargetScore, 5000);
}

// The combo bonus begins at the 22nd note here, one later than in LiveModel. MultiplyScore takes
// the part to add, not the factor: 22010 * 1.1 = 24211.
TEST_F(ScoreTest, AnOpponentPlaysPerfectly) {
    SugorokuEnemyLiveScoreModel enemy(33334, ChartMaster::Get(11), false);
    for (int i = 0; i < 22; ++i)
        enemy.AddScore();
    EXPECT_EQ(enemy.Score(), 21 * 1000 + 1010);
    enemy.MultiplyScore(0.1f);
    EXPECT_EQ(enemy.Score(), 24211);
}

// Skills 3 and 4 share a type and compete. Fewer taps are better, so 15 beats 20 and brings its
// own recovery of 25, although the loser offers 30. A StackCount of 1 lies halfway through the two
// CardStackBonuses, which puts skill 2 at 0.3, between its 0.2 and 0.4.
TEST_F(ScoreTest, OfPassiveSkillsTheBestCounts) {
    Fill<CharacterMaster>(R"([{"Id": 1, "IdHistories": [1]}, {"Id": 2, "IdHistories": [2, 20]}])");
    Fill<RarityMaster>(R"([{"Id": 3, "StarCount": 3, "CardStackBonuses": [1, 1]}])");
    Fill<PassiveSkillMaster>(R"([
        {"Id": 1, "Type": 3, "MinValue": 0.1, "MaxValue": 0.1, "SubValue": 0.5},
        {"Id": 2, "Type": 3, "MinValue": 0.2, "MaxValue": 0.4, "SubValue": 0.3},
        {"Id": 3, "Type": 7, "MinValue": 20, "MaxValue": 20, "SubValue": 0.1, "SubValue2": 30},
        {"Id": 4, "Type": 7, "MinValue": 15, "MaxValue": 15, "SubValue": 0.2, "SubValue2": 25},
        {"Id": 5, "Type": 11, "MinValue": 0.3, "MaxValue": 0.3, "SubValue": 0.2, "BonusCharacterId": 20},
        {"Id": 6, "Type": 5, "MinValue": 0.7, "MaxValue": 0.7}])");
    Fill<CardMaster>(R"([
        {"Id": 1, "CharacterId": 1, "RarityId": 3, "PassiveSkillId": 1},
        {"Id": 2, "CharacterId": 1, "RarityId": 3, "PassiveSkillId": 2},
        {"Id": 3, "CharacterId": 2, "RarityId": 3, "PassiveSkillId": 3},
        {"Id": 4, "CharacterId": 1, "RarityId": 3, "PassiveSkillId": 4},
        {"Id": 5, "CharacterId": 1, "RarityId": 3, "PassiveSkillId": 5},
        {"Id": 6, "CharacterId": 1, "RarityId": 3, "PassiveSkillId": 6}])");
    PassiveSkillData::Cards cards;
    for (int id = 1; id <= 6; ++id) {
        auto card = std::make_shared<Card>();
        card->Id = id;
        card->StackCount = 1; // halfway
        // Cards 5 and 6 go into support slots, where skill 6 leaves ManualMultiplier at 1.
        cards.emplace_back(card, id > 4);
    }
    const PassiveSkillData data(cards);
    EXPECT_NEAR(data.ScoreMultiplier, 1 + 0.3f + 0.5f, 1e-5f);
    EXPECT_FLOAT_EQ(data.DamageMultiplier, 1.3f);
    EXPECT_EQ(data.TapCountForHeal, 15);
    EXPECT_FLOAT_EQ(data.RecoveryValue, 25);
    EXPECT_FLOAT_EQ(data.AddScoreMultiplier, 0.2f);
    EXPECT_FLOAT_EQ(data.ManualMultiplier, 1) << "it does not work from a support slot";
    EXPECT_EQ(std::ranges::count(data.Text, '\n'), 2);
}

// Without proposals the span is cut evenly, 120 / 6 = 20 apart. Of too many, those nearest the
// even times are chosen: 24 for the middle of 0 to 50, and 30 rather than 25. Exactly enough are
// kept even when uneven, like 80 and 90. Too few are kept and the gaps filled: after 50, the
// second time halves the rest up to 100 and gives 75.
TEST(ScoreSkillTimesTest, AreSpreadEvenly) {
    struct {
        float start, end;
        std::vector<float> proposed;
        int count;
        std::vector<float> chosen;
    } cases[] = {
        {0, 120, {}, 5, {20, 40, 60, 80, 100}},
        {0, 50, {5, 10, 24, 40, 45}, 1, {24}},
        {0, 100, {20, 40, 60, 80, 90}, 5, {20, 40, 60, 80, 90}},
        {0, 60, {10, 20, 25, 30, 40, 50}, 5, {10, 20, 30, 40, 50}},
        {0, 120, {60}, 5, {20, 40, 60, 80, 100}}, // 60 counts as one of five
        {0, 100, {50}, 2, {50, 75}},
        {0, 100, {50}, 0, {}},
    };
    for (auto& test : cases)
        EXPECT_THAT(ChooseInvokeTimes(test.start, test.end, test.proposed, test.count),
                    Pointwise(FloatEq(), test.chosen));
}
