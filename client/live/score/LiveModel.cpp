/*
 * Turns each judgement of a note into points, combo, HP and counters, and derives ranks and result
 * data from them. The constructor fixes the rules, the note counts and the base score, then calls
 * Reset for the running state that AddScore changes. AddScore reads HP and combo while it computes
 * the points, so the order of its steps decides the score. Passive skill values scale points,
 * healing and damage, while active skills act through the arguments of AddScore and through AddHP
 * and SubtractHP.
 */
#include "client/live/score/LiveModel.h"

#include "client/data/live/LiveMode.h"
#include "client/data/live/PassiveSkillData.h"
#include "client/data/options/AssistOption.h"
#include "client/data/options/Option.h"
#include "client/data/tutorial/TutorialManager.h"
#include "client/live/notes/Note.h"
#include "client/live/play/LiveConfig.h"
#include "client/live/score/LiveSkillModel.h"
#include "client/live/score/SugorokuEnemyLiveScoreModel.h"
#include "engine/core/Random.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/events/Sugoroku.h"
#include "shared/masters/GrowthMasters.h"
#include "shared/masters/SugorokuMasters.h"

#include <numeric>

namespace Zav {
namespace {

/// Above this HP a passive skill increases the score.
constexpr int HealthyHP = 1000;
// The score factor while HP is 0, outside the tutorial: a multiplier of 1.2 drops to 0.12.
constexpr float DeadRate = 0.1f;
// The score factor of assisted notes, applied on top of the passive skills' own assist multiplier.
constexpr float AssistRate = 0.85f;
/// The score factor when the option for a constant scroll speed is on.
constexpr float DisabledSoflanRate = 0.952381f;

/// Draws four skills of the deck, each once before any is repeated, and adds the leader's at the end.
std::vector<std::shared_ptr<LiveSkillModel>>
MakeSkillSequence(const std::vector<std::shared_ptr<LiveSkillModel>>& deckSkills) {
    if (deckSkills.empty())
        return {};
    std::vector<std::shared_ptr<LiveSkillModel>> sequence, pool;
    for (int i = 0; i < 4; ++i) {
        // A deck of three skills gives three different draws, then the pool is refilled and the
        // fourth repeats one of them. With five skills the pool never runs empty here.
        if (pool.empty())
            pool = deckSkills;
        const auto drawn = pool.begin() + Random::Shared().Int(0, int(pool.size()));
        sequence.push_back(*drawn);
        pool.erase(drawn);
    }
    // The leader's skill also takes part in the draws, so it can occur twice. It must stay last,
    // because short lives skip the front of the sequence.
    sequence.push_back(deckSkills.front());
    return sequence;
}

// Returns a factor for one parameter. Both thresholds are inclusive and the upper one is tested
// first, so it wins if both are met. A value of 20 gives 1.2, and -20 gives 0.8.
float GetGrowthBuff(const GrowthBattleEnemyMaster& enemy, std::span<const int> parameters, size_t index) {
    if (parameters[index] >= enemy.BuffThreshold.at(index))
        return 1 + float(enemy.BuffValue.at(index)) * 0.01f;
    if (parameters[index] <= enemy.DebuffThreshold.at(index))
        return 1 + float(enemy.DebuffValue.at(index)) * 0.01f;
    return 1;
}

// Note groups are used as bit sets: With forms the union, and Without clears the bits of the
// second set.
constexpr NoteGroup With(NoteGroup a, NoteGroup b) { return NoteGroup(int(a) | int(b)); }
constexpr NoteGroup Without(NoteGroup a, NoteGroup b) { return NoteGroup(int(a) & ~int(b)); }

} // namespace

// ---- creation

LiveModel::LiveModel(const LiveStartInfo& startInfo, std::vector<std::shared_ptr<LiveSkillModel>> deckSkills,
                     int deckPower, std::shared_ptr<PassiveSkillData> passive)
    : Charts(startInfo.Charts), Passive(std::move(passive)), _rules(startInfo.Mode().GetRules(startInfo)),
      _deckPower(deckPower), _isAssist(AssistOption::Current().IsAnyOn()), _isSimpleMode(startInfo.IsSimpleMode),
      _isTraining(startInfo.IsTraining), _isTutorial(TutorialManager::IsTutorialInProgress()) {
    // The random draw happens only here, so a restart through Reset plays the same sequence again.
    Skills = _rules.Skills == LiveSkillUse::Some ? MakeSkillSequence(deckSkills) : std::move(deckSkills);
    _beginHp = startInfo.IsTraining ? LiveHP::Unlimited : _rules.HP.Begin;
    // An accuracy goal or a mini championship shows the technical score regardless of the player's
    // option. Otherwise both the option and the rules must allow it.
    ShowTechnicalScore = _rules.Goal == LiveGoal::Accuracy || startInfo.RecordMiniChampionship ||
                         (Option::Current().ShowTechnicalScore && _rules.HasTechnicalScore);
    _disableSoflan = AssistOption::Current().DisableSoflanViaMode();

    std::vector<ChartMaster::Row> charts;
    for (const auto& chart : Charts)
        charts.push_back(chart->Master);
    // Has to precede CountNotes, which reads these charts. The lines after it depend on the counts
    // and the base score.
    _masters = GetPlayedCharts(charts);
    CountNotes();
    // Ten combos for each started hundred of notes: 100 notes give an interval of 10, 101 give 20,
    // and 450 give 50. Without notes it is 0.
    EffectTriggerComboCount = 10 * ((_totalNoteCount + 99) / 100);
    _simpleCorrection = LiveCalculator::GetSingleSimpleCorrection(_baseScore, _manualNoteCount, _totalNoteCount);
    TargetScore = startInfo.Mode().GetTargetScore(startInfo);
    _gaps.reserve(size_t(_totalNoteCount));
    Reset();
}

// The deck power itself serves as the score, so ScoreRank compares it with a target power. There
// are no charts, so FirstChart must not be called on such a model.
LiveModel::LiveModel(int mainDeckPower)
    : TargetScore(LiveCalculator::TargetDeckPower), Passive(std::make_shared<PassiveSkillData>()),
      _score(mainDeckPower) {}

std::shared_ptr<LiveModel> LiveModel::CreateMock(const LiveStartInfo& startInfo,
                                                 std::vector<std::shared_ptr<LiveSkillModel>> deckSkills,
                                                 int deckPower) {
    auto model =
        std::make_shared<LiveModel>(startInfo, std::move(deckSkills), deckPower, std::make_shared<PassiveSkillData>());
    Random& random = Random::Shared();
    int remaining = model->_totalNoteCount;
    model->_score = random.Int(100, 1'000'000);
    model->_maxCombo = random.Int(0, remaining + 1);
    for (size_t i = 0; i < model->_evaluationCounts.size(); ++i) {
        // Each count is drawn from what the previous ones left, so together they stay within the
        // note count. The early touches are drawn from the count of the same judgement.
        const int count = model->_evaluationCounts[i] = random.Int(0, remaining + 1);
        model->_fastCounts[i] = random.Int(0, count + 1);
        remaining -= count;
    }
    for (int i = 0; i < 1000; ++i)
        model->_gaps.push_back(random.Float(-0.2f, 0.2f));
    return model;
}

// The first parameter affects how long skills last, the third the points of perfect judgements.
// Reset touches none of these values, so they survive a restart.
void LiveModel::SetGrowthEnemy(const GrowthBattleEnemyMaster& enemy, std::span<const int> parameters) {
    SkillLengthBuff = GetGrowthBuff(enemy, parameters, 0);
    _accuracyBuff = GetGrowthBuff(enemy, parameters, 2);
    TargetScore = enemy.ConditionValue;
}

// Needs at least one chart. Without an enemy, the opponent's score and the handicap still apply,
// but the player keeps all skills.
void LiveModel::SetSugorokuEnemy(const SugorokuEnemyMaster* enemy, const SugorokuLive& live) {
    _enemyLiveModel =
        std::make_shared<SugorokuEnemyLiveScoreModel>(live.EnemyTotalValue, FirstChart()->Master, _isSimpleMode);
    IsRestrictSkillInvoke = std::ranges::any_of(live.Handicaps, [](const VersusHandicap& handicap) {
        return handicap.HandicapType == SugorokuHandicapType::RestrictSkill && handicap.IsSelected;
    });
    if (!enemy)
        return;
    const auto& cardIds = enemy->CardIds;
    for (const auto& row : enemy->EnemySkill()) {
        // The order in the master data starts at 1, so order 1 replaces the first skill. Orders
        // outside the sequence are ignored, and the number of skills stays the same.
        const int index = row->UseEnemySkillOrder - 1;
        if (index < 0 || index >= int(Skills.size()))
            continue;
        const int cardId = Zarodor::Extensions::RandomOrDefault(cardIds);
        Skills[size_t(index)] = LiveSkillModel::CreateSugorokuLiveSkillModel(cardId, cardIds, *row);
    }
}

// The base score rests on the manual note count even in simple mode. The constructor passes both
// counts on to get the correction that is added per note.
void LiveModel::CountNotes() {
    _totalNoteCount = LiveCalculator::GetTotalNoteCount(_masters, _isSimpleMode);
    _manualNoteCount = LiveCalculator::GetTotalNoteCount(_masters, false);
    _baseScore = LiveCalculator::GetBaseScore(_deckPower, _masters, _manualNoteCount);
}

// An index outside the charts changes nothing. Score, combo and HP are kept, so a run's totals
// continue across charts.
void LiveModel::RefleshBaseScore(int index) {
    if (index < 0 || index >= int(Charts.size()))
        return;
    _masters = GetPlayedCharts(std::array{Charts[size_t(index)]->Master});
    CountNotes();
}

void LiveModel::Reset() {
    _evaluationCounts = _fastCounts = {};
    _gaps.clear();
    _score = _combo = _maxCombo = 0;
    _hp = _beginHp;
    _isInDecoratedComboPace = true;
    // The groups found in the chart are kept across restarts, so the notes needn't be examined
    // again.
    PartialFullCombo = _inChartNoteGroup;
    _perfectNoteCount = 0;
}

void LiveModel::SetFullScore() {
    Reset();
    // Must follow Reset, which clears the score. Combo and judgement counts remain 0.
    _score = Truncate(0.95 * LiveCalculator::GetDeckTheoryScore(_masters, _deckPower, false, 1, 0));
}

// In simple mode, or under rules without full combos, the set stays empty and removing groups from
// it has no effect.
void LiveModel::SetPartialFullComboDefault(std::span<const Ptr<Note>> notes) {
    _inChartNoteGroup = {};
    if (!_isSimpleMode && _rules.CountsFullCombo)
        for (const Ptr<Note>& note : notes)
            _inChartNoteGroup = With(_inChartNoteGroup, note->Data->GetGroup());
    PartialFullCombo = _inChartNoteGroup;
}

// Changes only the current set, so the next Reset returns to the groups of the chart.
void LiveModel::SetPartialFullComboFull() {
    if (!_isSimpleMode)
        PartialFullCombo = NoteGroup::All;
}

// ---- judgements

int LiveModel::AddScore(const Note& note, Evaluation evaluation, float multiplier, bool isComboSupported,
                        float damageDownRate) {
    // Uses the HP from before this judgement, so the note that takes the last HP still scores at
    // the normal rate.
    multiplier = GetMultiplier(multiplier, evaluation);
    // An assisted note only adds reduced points and ends the full combo of its group, even if it
    // is hit perfectly. Combo, counts, timing and HP stay as they are. With DisableJudge on, it
    // takes the normal path below, but without the manual bonus and healing.
    if (note.IsAssisted() && !AssistOption::Current().DisableJudge) {
        const int points = GetSingleTapScore(evaluation, multiplier * (Passive->AssistMultiplier * AssistRate));
        _score += points;
        RemoveFromFullCombo(note);
        return points;
    }
    if (!note.IsAssisted()) {
        multiplier *= Passive->ManualMultiplier;
        Heal(evaluation);
    }

    const float gap = note.RemainingTime();
    if (LiveConfig::Instance().IsGapTargetType(note.Data->Type))
        _gaps.push_back(gap);
    // Updated before the points are computed, so the hundredth note in a row is scored with a
    // combo of 100. A supported judgement leaves the combo as it was.
    if (!isComboSupported)
        _combo = IsComboContinuable(evaluation) ? _combo + 1 : 0;
    _maxCombo = std::max(_maxCombo, _combo);
    // The correction is added after all multipliers, so skills don't scale it.
    const int points = GetSingleTapScore(evaluation, multiplier) + _simpleCorrection;
    _score += points;

    ++_evaluationCounts[size_t(evaluation)];
    if (gap > 0)
        ++_fastCounts[size_t(evaluation)];
    // Depends on the judgement alone: a skill that saves the combo doesn't save the full combo of
    // the group.
    if (!IsComboContinuable(evaluation))
        RemoveFromFullCombo(note);
    TakeDamage(evaluation, damageDownRate);
    // Once false, this stays false until Reset. In training it is false from the first judgement
    // that gets here.
    _isInDecoratedComboPace =
        _isInDecoratedComboPace && evaluation < Option::Current().DecorateComboRevertTrigger && !_isTraining;
    return points;
}

float LiveModel::GetMultiplier(float multiplier, Evaluation evaluation) const {
    if (_hp == 0 && !_isTutorial)
        multiplier *= DeadRate;
    const AssistOption& assist = AssistOption::Current();
    if (assist.DisableSoflanViaMode() && !assist.IsSimpleMode)
        multiplier *= DisabledSoflanRate;
    // The extra bonus is added to the passive multiplier, not multiplied: 1.1 and 0.05 give 1.15
    // at 1001 HP, but 1.1 at exactly 1000.
    if (_rules.Skills != LiveSkillUse::None)
        multiplier *= Passive->ScoreMultiplier + (_hp > HealthyHP ? Passive->AddScoreMultiplier : 0);
    return evaluation <= Evaluation::Perfect ? multiplier * _accuracyBuff : multiplier;
}

int LiveModel::GetSingleTapScore(Evaluation evaluation, float multiplier) const {
    float comboBonus = Passive->ComboBonusMultiplier;
    // The limit is exclusive: with a minimum of 100, the extra bonus starts at a combo of 101.
    if (Passive->ComboMinForAddComboBonus < float(_combo))
        comboBonus += Passive->AddComboBonusMultiplier;
    return LiveCalculator::GetSingleTapScore(_baseScore, _combo, evaluation, multiplier, 1, comboBonus);
}

void LiveModel::RemoveFromFullCombo(const Note& note) {
    PartialFullCombo = Without(PartialFullCombo, note.Data->GetGroup());
}

void LiveModel::Heal(Evaluation evaluation) {
    // The first check also prevents a division by zero, and the counter advances only for perfect
    // notes. With a tap count of 10, the 10th and 20th perfect notes heal.
    if (Passive->TapCountForHeal > 0 && evaluation <= Evaluation::Perfect &&
        ++_perfectNoteCount % Passive->TapCountForHeal == 0)
        AddHP(Truncate(Passive->RecoveryValue));
}

void LiveModel::TakeDamage(Evaluation evaluation, float damageDownRate) {
    // A mode with its own table of HP changes ignores passive damage multipliers and the skills'
    // damage reduction.
    if (const auto& changes = _rules.HP.Changes; !changes.empty()) {
        // Great uses the second entry. Judgements beyond the end of the table use its last one:
        // with three entries, good, bad and miss share the third.
        const size_t index = size_t(std::max(int(evaluation) - 1, 0)); // the best two judgements share the first
        _hp = std::clamp(_hp + changes.at(std::min(index, changes.size() - 1)), 0, _rules.HP.Full);
        return;
    }
    // The small addend keeps a product such as 69.99999 from losing a point when it is truncated.
    const int damage =
        Truncate(Passive->DamageMultiplier * float(LiveConfig::Instance().GetDamage(evaluation)) + 0.0001f);
    // The prevented part is truncated on its own: of 50 damage at a rate of 0.35, 17 are prevented
    // and 33 are lost.
    _hp = std::max(_hp - damage + Truncate(damageDownRate * float(damage)), 0);
}

// There is no upper limit here, so healing can raise HP above its starting value.
void LiveModel::AddHP(int value) {
    if (_hp > 0)
        _hp += value;
}

// Leaves at least 1 HP: 30 HP minus 50 gives 1.
void LiveModel::SubtractHP(int value) {
    if (_hp > 0)
        _hp = std::max(_hp - value, 1);
}

// ---- results

int LiveModel::TechnicalScore() const {
    if (!IsGradeTotal())
        return LiveCalculator::CalculateTechnicalScore(_evaluationCounts, _manualNoteCount, _disableSoflan);
    // Each part calculates with its own note count, and charts not yet played add nothing.
    int sum = 0;
    for (const auto& model : Parts)
        sum += model ? model->TechnicalScore() : 0;
    return sum;
}

Shared::ClearRank LiveModel::ClearRank() const {
    // The total of a grade run only knows the note count of the current chart, so it uses the number of judgements. The
    // player's assists are off during the run.
    const int noteCount =
        IsGradeTotal() ? std::accumulate(_evaluationCounts.begin(), _evaluationCounts.end(), 0) : _totalNoteCount;
    return LiveCalculator::CalculateClearRank(_hp, _maxCombo, noteCount, _evaluationCounts,
                                              _isAssist && !IsGradeTotal());
}

ScoreData LiveModel::ToScoreData() const {
    // The names follow the order by which AddScore indexes the array. Another judgement needs a
    // name here too, or this no longer compiles.
    const auto& [justPerfect, perfect, great, good, bad, miss] = _evaluationCounts;
    return {.Hp = _hp,
            .Score = _score,
            .MaxCombo = _maxCombo,
            .JustPerfectCount = justPerfect,
            .PerfectCount = perfect,
            .GreatCount = great,
            .GoodCount = good,
            .BadCount = bad,
            .MissCount = miss};
}

} // namespace Zav
