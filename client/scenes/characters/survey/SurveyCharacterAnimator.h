#pragma once
#include "client/Namespace.h"
#include "engine/animation/Animator.h"
#include "engine/sound/CuePlayer.h"

namespace Zav {

class SurveyAnswerListView;

/// Controls the animations of a survey. Each step sets an animator parameter, and completes when the resulting state
/// has played once. The state for "choiceAllOver" activates the character's result.
class SurveyCharacterAnimator : public Component {
  public:
    /// Covers the screen until the intro begins.
    void Initialize() { _blackPanel->SetActive(true); }
    /// Sets the number of answers, which determines their layout.
    void SetQuestionNumber(int number);

    /// Call before the first question, or before a result to which the player returns.
    Task<> PlayIntroAsync(bool isResult);
    Task<> ShowQuestionAsync();
    Task<> HideQuestionAsync();
    /// `voiceAcb` is null for a card without a voice.
    Task<> ShowResultAsync(std::shared_ptr<const CueSheet> voiceAcb);
    /// Plays the exit of the character.
    Task<> ChangeCharacterAsync();
    Task<> RestartQuestionAsync();
    Task<> WaitFinishedAsync(float endDuration);

    // Called by animation clips:

    void ShowCells();
    void PlaySE(int se);
    void PlayVoice();

    FIELDS(_buttonListView, _blackPanel, own(_animator))

  private:
    Task<> PlayStepAsync();
    CuePlayer& VoicePlayer();

    Ptr<SurveyAnswerListView> _buttonListView;
    Ptr<GameObject> _blackPanel;
    Ptr<Animator> _animator;
    std::unique_ptr<CuePlayer> _playerCache;
    std::shared_ptr<const CueSheet> _voiceAcb;
};

} // namespace Zav
