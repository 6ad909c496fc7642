/*
 * Activates the live's skills at chosen times and tracks which are in effect, so that judgements
 * can ask for the score multiplier, damage reduction and combo support. Initialize sets the times
 * and the window's visibility, which Prepare then relies on. UpdateState starts a skill when its
 * time has come and drops those that have ended. An opponent's skill costs HP at once and can
 * weaken the player's next own skill.
 */
#include "client/live/score/SkillManager.h"

#include "client/data/live/LiveMode.h"
#include "client/data/live/PassiveSkillData.h"
#include "client/data/options/Option.h"
#include "client/live/flow/LiveMainPresenter.h"
#include "client/live/notes/Note.h"
#include "client/live/play/SoundManager.h"
#include "client/live/score/InvokeTimes.h"
#include "client/live/score/SugorokuEnemyLiveScoreModel.h"
#include "client/live/stage/views/SkillWindowView.h"

COMPONENT(Zav::SkillManager)

namespace Zav {
namespace {

/// Shorter lives have only one skill activation.
constexpr float ShortLiveSeconds = 60;

} // namespace

LiveModel* SkillManager::Model() const { return _presenter->LiveModel.get(); }

void SkillManager::Initialize(float startTime, float endTime, std::vector<float> invokeTimes) {
    // Cleared before the early return, so a live without skills has no activations left over.
    _invokeTimes.clear();
    const auto& startInfo = _presenter->StartInfo();
    const LiveSkillUse use = startInfo->Mode().GetRules(*startInfo).Skills;
    if (!Model() || Model()->Skills.empty() || startInfo->IsLesson() || use == LiveSkillUse::None)
        return;
    if (_windowView)
        _windowView->gameObject().SetActive(Option::Current().ShowSkillWindow);
    // Five activations match the four drawn skills plus the leader's that the model prepares for
    // this mode.
    const int count = use == LiveSkillUse::All                 ? int(Model()->Skills.size())
                      : endTime - startTime < ShortLiveSeconds ? 1
                                                               : 5;
    _invokeTimes = ChooseInvokeTimes(startTime, endTime, std::move(invokeTimes), count);
}

void SkillManager::Prepare() {
    _activeSkills.reserve(Model()->Skills.size());
    if (_windowView && _windowView->gameObject().IsActive())
        for (const auto& skill : Model()->Skills)
            _windowView->Prepare(*skill);
}

// The activation times are kept, so a restart uses them again from the first.
void SkillManager::Reset() {
    _invokeCount = _comboSupportCount = 0;
    _nextSkillEffectDownRate = _nextSkillTimeDownRate = 0;
    EndActive();
}

void SkillManager::EndActive() {
    if (!_activeSkills.empty() && _windowView)
        _windowView->CloseWindow();
    _activeSkills.clear();
}

// Looks at all times, and one that has just been reached no longer counts.
bool SkillManager::WillInvoke(float seconds) const {
    return std::ranges::any_of(_invokeTimes, [&](float time) {
        const float remaining = time - _soundManager->Time();
        return remaining > 0 && remaining < seconds;
    });
}

// ---- each frame

void SkillManager::UpdateState() {
    // Starts at most one skill per call, so a second one that is due waits for the next call. Only
    // the next time is checked, so the times must be ascending.
    if (_invokeCount < int(_invokeTimes.size()) && _invokeTimes[size_t(_invokeCount)] <= _soundManager->Time())
        InvokeNext(*Model());
    UpdateWindow();
}

void SkillManager::UpdateWindow() {
    const float now = _soundManager->Time();
    // Expired skills must be removed even without a window, since judgements read this list.
    const bool hasEnded =
        std::erase_if(_activeSkills, [&](const ActiveSkillInfo& skill) { return skill.FinishTime < now; }) > 0;
    if (!_windowView)
        return;
    if (!_activeSkills.empty()) {
        // The window follows the latest activation, even if an earlier skill lasts longer.
        const ActiveSkillInfo& last = _activeSkills.back();
        const float length = last.FinishTime - last.StartTime;
        // The gauge's start lies after the activation, so the ratio first exceeds 1 and the gauge
        // stays full. With a start of 11 and a finish of 16, time 10 gives 1.2, clamped to 1, and
        // time 13.5 gives 0.5.
        _windowView->UpdateGauge(length == 0 ? 0 : Clamp01((last.FinishTime - now) / length));
    } else if (hasEnded) {
        _windowView->CloseWindow();
    }
}

void SkillManager::InvokeNext(LiveModel& model) {
    // With fewer activations than skills, the first skills are skipped, so that the leader's always activates.
    const size_t index = size_t(_invokeCount++) + model.Skills.size() - _invokeTimes.size();
    // Five skills with one activation give index 0 + 5 - 1 = 4, the last skill. A skill blocked by
    // the restriction still uses up its activation.
    const auto skill = model.Skills.at(index);
    if (skill->IsEnemy || !model.IsRestrictSkillInvoke)
        Invoke(model, skill);
}

void SkillManager::Invoke(LiveModel& model, const std::shared_ptr<LiveSkillModel>& skill) {
    const SkillParameterValues& values = skill->Parameter.Values;
    float seconds = skill->Parameter.Seconds;
    int effectDownRate = 0;
    if (skill->IsEnemy) {
        if (seconds <= 0)
            seconds = ImmediatelyInvokeSkillSeconds;
    } else {
        // Taking the pending reductions also clears them, so they affect just one of the player's
        // skills. For example, 5 seconds with a buff of 1.2, a passive multiplier of 1 and a
        // reduction of 20 become 4.8.
        effectDownRate = std::exchange(_nextSkillEffectDownRate, 0);
        seconds *= model.SkillLengthBuff *
                   (model.Passive->SkillDurationMultiplier - 0.01f * float(std::exchange(_nextSkillTimeDownRate, 0)));
    }
    const float now = _soundManager->Time();
    // Added before Suffer runs, so the skill's own damage reduction already counts there.
    _activeSkills.push_back({values, now + GaugeMoveBeginSeconds, now + seconds, effectDownRate});
    if (skill->IsEnemy)
        Suffer(model, values);

    const float effectRate = 1 - 0.01f * float(effectDownRate);
    model.AddHP(Truncate(effectRate * float(values.RecoveryValue)));
    // Support adds up across skills and isn't tied to their duration: what is left stays usable
    // until Reset.
    _comboSupportCount += Truncate(effectRate * float(values.ComboSupportCount));
    _presenter->UpdateHPView();
    if (_windowView)
        _windowView->ShowWindow(*skill);
    // Published last, so listeners find HP and the active skills already updated.
    _onInvoked.Publish(skill);
}

void SkillManager::Suffer(LiveModel& model, const SkillParameterValues& enemySkill) {
    const float downRate = GetDamageDownRate();
    // A passive multiplier of 1 and a reduction of 0.25 turn 200 into 150. Full reduction prevents
    // the loss even if the passive multiplier is above 1.
    const float damageRate = downRate >= 1 ? 0 : std::max(model.Passive->DamageMultiplier - downRate, 0.0f);
    model.SubtractHP(Truncate(damageRate * float(enemySkill.TensionDownValue)));
    // A new reduction replaces a pending one instead of adding to it, and 0 leaves it pending.
    if (enemySkill.SkillEffectDownRate > 0)
        _nextSkillEffectDownRate = enemySkill.SkillEffectDownRate;
    if (enemySkill.SkillTimeDownRate > 0)
        _nextSkillTimeDownRate = enemySkill.SkillTimeDownRate;
    if (const auto& enemy = model.EnemyLiveModel()) {
        enemy->MultiplyScore(float(enemySkill.EnemyScoreUpRate) * 0.01f);
        _presenter->UpdateEnemyScore();
    }
}

// ---- judgements

float SkillManager::GetScoreMultiplier(const Note& note, Evaluation evaluation) const {
    const bool isPerfect = evaluation <= Evaluation::Perfect && !note.IsAssisted();
    int percent = 0;
    // Percentages of all active skills are added, not multiplied: 30 and 20 give 1.5. Each skill
    // is first weakened by its own reduction.
    for (const ActiveSkillInfo& skill : _activeSkills)
        percent +=
            skill.Weaken(skill.Values.ScoreUpRate) + (isPerfect ? skill.Weaken(skill.Values.PerfectScoreUpRate) : 0);
    return 1 + float(percent) * 0.01f;
}

float SkillManager::GetDamageDownRate() const {
    int percent = 0;
    for (const ActiveSkillInfo& skill : _activeSkills)
        percent += skill.Weaken(skill.Values.DamageDownRate);
    return float(std::min(percent, DamageDownRateMax)) / 100;
}

// Uses up one support when it returns true, so call it once per judgement. Judgements that
// continue the combo cost nothing and return false, which lets AddScore count them.
bool SkillManager::IsComboSupported(Evaluation evaluation) {
    if (IsComboContinuable(evaluation) || _comboSupportCount <= 0)
        return false;
    --_comboSupportCount;
    return true;
}

} // namespace Zav
