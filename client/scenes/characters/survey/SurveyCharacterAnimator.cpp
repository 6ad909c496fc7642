#include "client/scenes/characters/survey/SurveyCharacterAnimator.h"

#include "client/app/sound/SoundPlayer.h"
#include "client/scenes/characters/survey/SurveyAnswerList.h"

COMPONENT(Zav::SurveyCharacterAnimator)
ANIMATION_EVENT(Zav::SurveyCharacterAnimator, ShowCells)
ANIMATION_EVENT(Zav::SurveyCharacterAnimator, PlaySE)
ANIMATION_EVENT(Zav::SurveyCharacterAnimator, PlayVoice)

namespace Zav {

void SurveyCharacterAnimator::SetQuestionNumber(int number) { _animator->SetNumber("questionNumber", float(number)); }

Task<> SurveyCharacterAnimator::WaitFinishedAsync(float endDuration) {
    co_await While([&] { return _animator->NormalizedTime() < endDuration; }, DestroyToken());
}

/// The animator enters the next state one frame after a parameter change.
Task<> SurveyCharacterAnimator::PlayStepAsync() {
    co_await NextFrame(DestroyToken());
    co_await WaitFinishedAsync(1);
}

Task<> SurveyCharacterAnimator::PlayIntroAsync(bool isResult) {
    _animator->SetFlag("choiceAllOver", isResult);
    _animator->SetFlag("isInitialized", true);
    co_await NextFrame(DestroyToken());
    _blackPanel->SetActive(false);
    co_await WaitFinishedAsync(1);
}

Task<> SurveyCharacterAnimator::ShowQuestionAsync() {
    _animator->SetFlag("choosedOne", false);
    return PlayStepAsync();
}

Task<> SurveyCharacterAnimator::HideQuestionAsync() {
    _animator->SetFlag("choosedOne", true);
    return PlayStepAsync();
}

Task<> SurveyCharacterAnimator::ShowResultAsync(std::shared_ptr<const CueSheet> voiceAcb) {
    _voiceAcb = std::move(voiceAcb);
    _animator->SetFlag("choiceAllOver", true);
    _animator->SetFlag("charaChange", false);
    return PlayStepAsync();
}

Task<> SurveyCharacterAnimator::ChangeCharacterAsync() {
    _animator->SetFlag("charaChange", true);
    return PlayStepAsync();
}

Task<> SurveyCharacterAnimator::RestartQuestionAsync() {
    _animator->SetFlag("choiceAllOver", false);
    _animator->SetFlag("charaChange", false);
    return PlayStepAsync();
}

void SurveyCharacterAnimator::ShowCells() { _buttonListView->ShowCells(); }

void SurveyCharacterAnimator::PlaySE(int se) { SoundPlayer::SE().Play(OutgameSE(se)); }

CuePlayer& SurveyCharacterAnimator::VoicePlayer() {
    if (!_playerCache)
        _playerCache = std::make_unique<CuePlayer>();
    return *_playerCache;
}

void SurveyCharacterAnimator::PlayVoice() {
    if (!_voiceAcb)
        return;
    VoicePlayer().Stop();
    if (VoicePlayer().SetCue(_voiceAcb, 0))
        VoicePlayer().Start();
}

} // namespace Zav
