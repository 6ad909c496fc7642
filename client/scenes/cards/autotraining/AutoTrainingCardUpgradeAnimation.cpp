/*
 * Plays one card's upgrade as a chain of awaited stages: the panels slide out, the character comes
 * in, the gauge fills and the OK button arrives, with the parameters added only when the level
 * rises. The stages that can be cut short share one token, which the skip button cancels, so later
 * ones receive it already cancelled. ResetAnimatedViewsPosition brings the views back and belongs
 * before the next card, while RemoveCharacter takes the character away afterwards.
 */
#include "client/scenes/cards/autotraining/AutoTrainingCardUpgradeAnimation.h"

#include "client/app/AndroidBackKey.h"
#include "client/app/sound/SoundPlayer.h"
#include "client/data/player/ExpGaugeModel.h"
#include "client/scenes/cards/upgrade/CardUpgradeParameterDetailView.h"
#include "client/ui/characters/Live2DCharacter.h"
#include "client/ui/upgrades/CardUpgradeTrainingCompleteImageView.h"
#include "client/ui/upgrades/UpgradeStageViews.h"
#include "client/ui/upgrades/UpgradingLevelView.h"
#include "shared/masters/CardMaster.h"

COMPONENT(Zav::AutoTrainingCardUpgradeAnimation)

namespace Zav {

void AutoTrainingCardUpgradeAnimation::Awake() {
    _animationSkipButton->OnClick().Subscribe([this] {
        // Hidden at once, so a run can be skipped only once.
        _animationSkipButton->gameObject().SetActive(false);
        _animationCts.Cancel();
    });
}

Task<> AutoTrainingCardUpgradeAnimation::PlayUpgradeAnimationsAsync(std::shared_ptr<Card> prevCard,
                                                                    std::shared_ptr<Card> afterCard) {
    constexpr float GaugeSeconds = 0.5f;
    // A cancelled source stays cancelled, so each run needs a new one. Otherwise a skip on one
    // card would also skip the next.
    _animationCts = {};
    const CancellationToken skip = _animationCts.Token();
    // The function holds its own reference to the card, so it stays usable for as long as the diff
    // keeps it.
    const ExpDiffModel diff(prevCard->Level, afterCard->Level,
                            [afterCard](int level) { return afterCard->LevelToExp(level); });
    _cardUpgradeParameterDetailViewGroup->SetCard(*prevCard, *afterCard);
    _animationSkipButton->gameObject().SetActive(true);
    AndroidBackKey::RegisterClickCallbackWhileShown(_animationSkipButton);
    co_await WhenAll(_upgradeBackgroundView->SlideOutFromAsync(skip),
                     _upgradingLevelView->SlideOutPanelFromInitialAsync(skip),
                     _trainingCompleteImageView->PlayTrainingCompleteAnime(skip));
    _characterView->gameObject().SetActive(true);
    // Takes no token, so even after a skip the sequence waits here for the character.
    co_await _character->ShowAsync(*afterCard->Master(), 0);
    _characterView->PlayUpgradeVoice();
    SoundPlayer::SE().Play(OutgameSE::CardUpgrade);
    co_await _characterView->SlideInAsync(skip);
    co_await _upgradingLevelView->SlideInToUpgradeEffectAsync(skip);
    co_await _upgradingLevelView->PlayGaugeAnimationAsync(diff, GaugeSeconds, skip);
    if (diff.IsLevelUp())
        co_await WhenAll(_cardUpgradeParameterDetailViewGroup->SlideInParameters(skip),
                         _trainingCompleteImageView->PlayLevelUpAnime(skip));
    co_await _resultOkButton->SlideInAsync(skip);
    // Covers the run that ends without a skip. After a skip the button is already hidden.
    _animationSkipButton->gameObject().SetActive(false);
}

Task<> AutoTrainingCardUpgradeAnimation::ResetAnimatedViewsPosition() {
    // These are clip indices counted from 0, so 2 is the main sequencer's third clip. The
    // parameters' clip 0 is the one PlayParameterAnimation starts.
    constexpr int ParametersBack = 1, AllElseBack = 2;
    co_await WhenAll(_parameterAnimationSequencer->PlayAsync(ParametersBack),
                     _mainAnimationSequencer->PlayAsync(AllElseBack));
    _resultOkButton->ResetPosition();
}

Task<> AutoTrainingCardUpgradeAnimation::RemoveCharacter() { return _character->RemoveAsync(0); }

void AutoTrainingCardUpgradeAnimation::PlayParameterAnimation() { _parameterAnimationSequencer->Play(0); }

} // namespace Zav
