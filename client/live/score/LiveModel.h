#pragma once
#include "client/data/live/LiveRules.h"
#include "shared/live/LiveFinish.h"

namespace Shared {
struct GrowthBattleEnemyMaster;
struct SugorokuEnemyMaster;
struct SugorokuLive;
} // namespace Shared

namespace Zav {

class ChartModel;
class LiveSkillModel;
class Note;
struct LiveStartInfo;
class PassiveSkillData;
class SugorokuEnemyLiveScoreModel;

/// The running state of a live: score, combo and HP, and the rules by which judgements change them. It has no visual
/// part.
class LiveModel {
  public:
    /// `deckSkills` are the skills of the deck, the leader's first. `deckPower` is the effective power of the deck.
    LiveModel(const LiveStartInfo& startInfo, std::vector<std::shared_ptr<LiveSkillModel>> deckSkills, int deckPower,
              std::shared_ptr<PassiveSkillData> passive);
    /// For results of the DJ simulator, whose score only depends on the power of the main deck.
    explicit LiveModel(int mainDeckPower);
    /// Random results, for developing the result screens.
    static std::shared_ptr<LiveModel>
    CreateMock(const LiveStartInfo& startInfo, std::vector<std::shared_ptr<LiveSkillModel>> deckSkills, int deckPower);

    /// Adds the opponent of a growth event: the members' `parameters` change the score.
    void SetGrowthEnemy(const GrowthBattleEnemyMaster& enemy, std::span<const int> parameters);
    /// Adds an opponent of the board game, whose skills replace some of the player's.
    void SetSugorokuEnemy(const SugorokuEnemyMaster* enemy, const SugorokuLive& live);

    int64_t LogId = 0; ///< the play's id on the server
    std::vector<std::shared_ptr<ChartModel>> Charts;
    std::vector<std::shared_ptr<LiveModel>> Parts;       ///< of a grade run's total, by chart; null until it is played
    std::vector<std::shared_ptr<LiveSkillModel>> Skills; ///< in order of activation
    float SkillLengthBuff = 1;
    int TargetScore = 0;
    int EffectTriggerComboCount = 0; ///< the combo interval at which an effect is shown
    std::shared_ptr<PassiveSkillData> Passive;
    bool ShowJustPerfect = true;
    bool ShowTechnicalScore = false;
    bool IsRestrictSkillInvoke = false; ///< whether only the opponent's skills work
    /// The note groups without a miss so far.
    NoteGroup PartialFullCombo{};

    /// Resets the state for a restart.
    void Reset();

    /// Applies a judgement and returns its points. With `isComboSupported` a skill saves the combo; `damageDownRate` is
    /// the fraction of damage that skills prevent.
    int AddScore(const Note& note, Evaluation evaluation, float multiplier, bool isComboSupported,
                 float damageDownRate);

    // Changes HP for a skill. It cannot revive a player, and only judgements can take the last HP.
    void AddHP(int value);
    void SubtractHP(int value);

    /// Enables the bonus for note groups without a miss, for the groups that these notes contain.
    void SetPartialFullComboDefault(std::span<const Ptr<Note>> notes);
    void SetPartialFullComboFull();
    /// Makes the total of a grade run use the note score of the chart at this index.
    void RefleshBaseScore(int index);
    /// Sets a full score, to test the screens that follow.
    void SetFullScore();

    int HP() const { return _hp; }
    int Score() const { return _score; }
    int Combo() const { return _combo; }
    int MaxCombo() const { return _maxCombo; }
    const EvaluationCounts& GetEvaluationCounts() const { return _evaluationCounts; }
    /// The number of early touches per judgement.
    const EvaluationCounts& FastCounts() const { return _fastCounts; }
    /// The timing of each touch in seconds, positive for early ones.
    const std::vector<float>& Gaps() const { return _gaps; }
    std::shared_ptr<ChartModel> FirstChart() const { return Charts.front(); }

    int DangerBorder() const { return _rules.HP.Danger; }
    bool IsDanger() const { return _hp <= DangerBorder(); }
    /// Whether the live has stopped without HP. Further judgements do not count.
    bool IsForceStop() const { return _rules.HP.IsFatal && _hp < 1; }
    /// Whether the model contains the totals of a whole grade run.
    bool IsGradeTotal() const { return !Parts.empty(); }
    bool IsInDecoratedComboPace() const { return _isInDecoratedComboPace; }
    int TechnicalScore() const;
    Shared::ScoreRank ScoreRank() const { return LiveCalculator::GetScoreRank(_score, TargetScore); }
    Shared::ClearRank ClearRank() const;
    ScoreData ToScoreData() const;
    const std::shared_ptr<SugorokuEnemyLiveScoreModel>& EnemyLiveModel() const { return _enemyLiveModel; }

  private:
    void CountNotes();
    float GetMultiplier(float multiplier, Evaluation evaluation) const;
    int GetSingleTapScore(Evaluation evaluation, float multiplier) const;
    void RemoveFromFullCombo(const Note& note);
    void Heal(Evaluation evaluation);
    void TakeDamage(Evaluation evaluation, float damageDownRate);

    int _score = 0;
    int _combo = 0;
    int _maxCombo = 0;
    int _hp = 1000;
    int _beginHp = 1000;
    EvaluationCounts _evaluationCounts{};
    EvaluationCounts _fastCounts{};
    std::vector<float> _gaps;
    int _perfectNoteCount = 0; ///< perfect notes so far, for the passive skill that heals
    NoteGroup _inChartNoteGroup{};
    bool _isInDecoratedComboPace = true; ///< false after a judgement that ends the combo effects

    // Constant during the live:
    LiveRules _rules;
    std::vector<PlayedChart> _masters;
    int _totalNoteCount = 0;  ///< the notes that are judged
    int _manualNoteCount = 0; ///< the notes of the whole charts in manual mode
    int _deckPower = 0;
    float _baseScore = 0;
    int _simpleCorrection = 0;
    float _accuracyBuff = 1;
    bool _disableSoflan = false, _isAssist = false;
    bool _isSimpleMode = false, _isTraining = false, _isTutorial = false;
    std::shared_ptr<SugorokuEnemyLiveScoreModel> _enemyLiveModel;
};

} // namespace Zav
