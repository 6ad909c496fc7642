#pragma once
#include "client/Namespace.h"
#include "shared/live/LiveFinish.h"

namespace Shared {
struct GradeMusicListMaster;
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

/// The running state of a live: score, combo and HP, and the rules by which judgements change them. It draws nothing.
class LiveModel {
  public:
    /// `deckSkills` are those of the deck, the leader's first, and `deckPower` what the live is played with.
    LiveModel(const LiveStartInfo& startInfo, std::vector<std::shared_ptr<LiveSkillModel>> deckSkills, int deckPower,
              std::shared_ptr<PassiveSkillData> passive);
    /// For the results of the DJ simulator, which go by the power of the main deck alone.
    explicit LiveModel(int mainDeckPower);
    /// With random results, to look at the screens that show them.
    static std::shared_ptr<LiveModel>
    CreateMock(const LiveStartInfo& startInfo, std::vector<std::shared_ptr<LiveSkillModel>> deckSkills, int deckPower);

    /// Against an opponent of a growth event, the parameters of the members change what the player reaches.
    void SetGrowthEnemy(const GrowthBattleEnemyMaster& enemy, std::span<const int> parameters);
    /// An opponent of the board game plays along, and its skills take the place of some of the player's.
    void SetSugorokuEnemy(const SugorokuEnemyMaster* enemy, const SugorokuLive& live);

    int64_t LogId = 0; ///< the play's number on the server
    std::vector<std::shared_ptr<ChartModel>> Charts;
    std::vector<std::shared_ptr<LiveSkillModel>> Skills; ///< in the order in which they act
    float SkillLengthBuff = 1;
    int TargetScore = 0;
    int EffectTriggerComboCount = 0; ///< every so many notes in a row are celebrated
    std::shared_ptr<PassiveSkillData> Passive;
    bool ShowJustPerfect = true;
    bool ShowTechnicalScore = false;
    bool IsRestrictSkillInvoke = false; ///< only the skills of the opponent work
    /// The kinds of notes of which none was missed so far.
    NoteGroup PartialFullCombo{};

    /// For playing again.
    void Reset();

    /// Applies a judgement and returns its points. With `isComboSupported` a skill saves the combo; `damageDownRate` is
    /// the fraction of damage that skills prevent.
    int AddScore(const Note& note, Evaluation evaluation, float multiplier, bool isComboSupported,
                 float damageDownRate);

    // Changes HP for a skill. It cannot revive a player, and only judgements can take the last HP.
    void AddHP(int value);
    void SubtractHP(int value);

    /// The kinds of notes that there are can be played without a miss, in lives that count that.
    void SetPartialFullComboDefault(std::span<const Ptr<Note>> notes);
    void SetPartialFullComboFull();
    /// Makes the total of a grade run count notes as one of its charts does.
    void RefleshBaseScore(int index);
    /// Sets a good result, for testing the screens that follow.
    void SetFullScore();

    int HP() const { return _hp; }
    int Score() const { return _score; }
    int Combo() const { return _combo; }
    int MaxCombo() const { return _maxCombo; }
    const EvaluationCounts& GetEvaluationCounts() const { return _evaluationCounts; }
    /// Of these, how many were early.
    const EvaluationCounts& FastCounts() const { return _fastCounts; }
    /// By how many seconds touches were early.
    const std::vector<float>& Gaps() const { return _gaps; }
    std::shared_ptr<ChartModel> FirstChart() const { return Charts.front(); }

    int DangerBorder() const { return _gradeMaster ? 200 : 400; }
    bool IsDanger() const { return _hp <= DangerBorder(); }
    /// The life of a grade run is spent: nothing counts any more.
    bool IsForceStop() const { return _gradeMaster && _hp < 1; }
    /// It adds up a whole grade run.
    bool IsGradeTotal() const { return _gradeMaster && Charts.size() > 1; }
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
    int _perfectNoteCount = 0; ///< until the next of them heals
    NoteGroup _inChartNoteGroup{};
    bool _isInDecoratedComboPace = true; ///< no judgement was bad enough to end it

    // What does not change during the live
    std::vector<PlayedChart> _masters;
    int _totalNoteCount = 0;  ///< that are judged
    int _manualNoteCount = 0; ///< of the whole charts, without the simple mode
    int _deckPower = 0;
    float _baseScore = 0;
    int _simpleCorrection = 0;
    float _accuracyBuff = 1;
    bool _disableSoflan = false, _isAssist = false;
    bool _isSimpleMode = false, _isQuest = false, _isTraining = false, _isADVLive = false;
    bool _isTutorial = false;
    std::shared_ptr<const GradeMusicListMaster> _gradeMaster; ///< null outside of a grade run
    std::shared_ptr<SugorokuEnemyLiveScoreModel> _enemyLiveModel;
};

} // namespace Zav
