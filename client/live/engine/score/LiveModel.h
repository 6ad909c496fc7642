#pragma once
#include "client/Namespace.h"
#include "shared/live/LiveFinish.h"

namespace Zav {

class ChartModel;
class LiveConfig;
class LiveSkillModel;
class PassiveSkillData;
class SugorokuEnemyLiveScoreModel;

/// The running state of a live: what was reached, and what every judgement still changes. It draws nothing.
class LiveModel {
  public:
    int64_t LogId = 0; ///< the play's number on the server
    std::vector<std::shared_ptr<ChartModel>> Charts;
    std::vector<std::shared_ptr<LiveSkillModel>> Skills; ///< in the order in which they act
    float SkillLengthBuff = 1;
    int TargetScore = 0;
    int EffectTriggerComboCount = 0; ///< every so many notes in a row are celebrated
    std::shared_ptr<PassiveSkillData> Passive;
    bool ShowJustPerfect = true;
    bool ShowTechnicalScore = false;
    bool IsRestrictSkillInvoke = false;
    /// The kinds of notes of which none was missed so far.
    NoteGroup PartialFullCombo{};

    int HP() const { return _hp; }
    int Score() const { return _score; }
    int Combo() const { return _combo; }
    int MaxCombo() const { return _maxCombo; }
    const EvaluationCounts& GetEvaluationCounts() const { return _evaluationCounts; }
    /// Of these, how many were early.
    const EvaluationCounts& FastCounts() const { return _fastCounts; }
    /// By how many seconds touches were early.
    const std::vector<float>& Gaps() const { return _gaps; }
    /// The life of a grade run is spent: nothing counts any more.
    bool IsForceStop() const { return _isGrade && _hp < 1; }
    bool IsInDecoratedComboPace() const { return _isInDecoratedComboPace; }
    const std::shared_ptr<SugorokuEnemyLiveScoreModel>& EnemyLiveModel() const { return _enemyLiveModel; }

  private:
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
    bool _isSimpleMode = false, _isQuest = false, _isGrade = false, _isGrowth = false, _isTraining = false,
         _isADVLive = false;
    std::shared_ptr<SugorokuEnemyLiveScoreModel> _enemyLiveModel;
};

} // namespace Zav
