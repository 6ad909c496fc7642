#pragma once
#include "client/Namespace.h"
#include "engine/animation/Animator.h"
#include "engine/sound/CuePlayer.h"

namespace Zav {

class SurveyAnswerListView;

/// Stages the survey. Its animator has the parameters that the steps set, and each step completes when the state that
/// follows has played once. The state for "choiceAllOver" activates the character's result.
class SurveyCharacterAnimator : public Component {
  public:
    /// Covers the screen until the intro begins.
    void Initialize() { _blackPanel->SetActive(true); }
    /// The number of answers, which decides on their layout.
    void SetQuestionNumber(int number);

    /// Before the first question, or before a result to which the player comes back.
    Task<> PlayIntroAsync(bool isResult);
    Task<> ShowQuestionAsync();
    Task<> HideQuestionAsync();
    /// The voice is null for a card that has none.
    Task<> ShowResultAsync(std::shared_ptr<const CueSheet> voiceAcb);
    /// The character leaves.
    Task<> ChangeCharacterAsync();
    Task<> RestartQuestionAsync();
    Task<> WaitFinishedAsync(float endDuration);

    // For the clips.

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
    int _questionNumber = 0;
    std::shared_ptr<const CueSheet> _voiceAcb;
};

} // namespace Zav
