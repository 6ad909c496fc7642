#pragma once
#include "client/live/score/LiveSkillModel.h"
#include "engine/core/Component.h"
#include "engine/core/Stream.h"
#include "shared/live/Enums.h"

namespace Zav {

class LiveMainPresenter;
class LiveModel;
class Note;
class SkillWindowView;
class SoundManager;

/// Activates the deck's skills in turn at their times, and computes the effects of the active ones.
class SkillManager : public Component {
  public:
    /// `invokeTimes` are the times proposed by the song.
    void Initialize(float startTime, float endTime, std::vector<float> invokeTimes);
    /// Prepares the window for all skills, so that showing them allocates nothing. Call it when the live is laid out.
    void Prepare();
    /// Call once per frame, before the notes are updated.
    void UpdateState();
    /// Resets the state for a restart. Call it when the song is back at its start, or skills activate at once.
    void Reset();
    /// Ends the active skills and hides their window.
    void EndActive();

    const std::vector<float>& InvokeTimes() const { return _invokeTimes; }
    /// Whether a skill activates within that many seconds.
    bool WillInvoke(float seconds) const;
    /// Fires when a skill activates.
    const Stream<std::shared_ptr<LiveSkillModel>>& OnInvoked() const { return _onInvoked; }

    // Call these for every judgement.

    float GetScoreMultiplier(const Note& note, Evaluation evaluation) const;
    /// The fraction of the damage that is prevented, from 0 to 1.
    float GetDamageDownRate() const;
    /// Whether a skill saves the combo. Each call that returns true uses one of its limited charges.
    bool IsComboSupported(Evaluation evaluation);

    FIELDS(link(_presenter), link(_soundManager), link(_windowView))

  private:
    static constexpr float GaugeMoveBeginSeconds = 0.3f;
    static constexpr int DamageDownRateMax = 100;
    /// How long an opponent's skill with an instant effect is shown.
    static constexpr float ImmediatelyInvokeSkillSeconds = 5;

    struct ActiveSkillInfo {
        SkillParameterValues Values;
        float StartTime = 0; ///< when its gauge starts to empty
        float FinishTime = 0;
        int SkillEffectDownRate = 0; ///< subtracted from each of its rates

        int Weaken(int rate) const { return std::max(rate - SkillEffectDownRate, 0); }
    };

    LiveModel* Model() const;
    void InvokeNext(LiveModel& model);
    void Invoke(LiveModel& model, const std::shared_ptr<LiveSkillModel>& skill);
    void Suffer(LiveModel& model, const SkillParameterValues& enemySkill);
    void UpdateWindow();

    Ptr<LiveMainPresenter> _presenter;
    Ptr<SoundManager> _soundManager;
    Ptr<SkillWindowView> _windowView;

    std::vector<float> _invokeTimes;
    int _invokeCount = 0;
    std::vector<ActiveSkillInfo> _activeSkills; ///< in order of activation
    int _comboSupportCount = 0;
    // The percentage by which opponents' skills weaken the player's next skill.
    int _nextSkillEffectDownRate = 0;
    int _nextSkillTimeDownRate = 0;
    Subject<std::shared_ptr<LiveSkillModel>> _onInvoked;
};

} // namespace Zav
