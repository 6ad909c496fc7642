#include "client/scenes/cards/upgrade/UpgradePresenterForCardLevel.h"

#include "client/app/screens/TryAsync.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/ui/cards/CardIcon.h"
#include "client/ui/cards/CardTitleView.h"
#include "client/ui/characters/Live2DCharacter.h"
#include "client/ui/upgrades/CardUpgradeTrainingCompleteImageView.h"
#include "client/ui/upgrades/UpgradeStageViews.h"
#include "client/ui/upgrades/UpgradingLevelView.h"

namespace Zav {

Task<> UpgradePresenterForCardLevel::InitializeAsync(std::shared_ptr<Card> card) {
    AddSE(_resultOkButton->Button().OnClick());
    _cardTitleView->SetData(*card);
    _cardIcon->SetDataAsync(card, CardIcon::Settings::NoDetail).Forget();
    return UpgradePresenterForCard::InitializeAsync(std::move(card));
}

void UpgradePresenterForCardLevel::UpdateView(int currentValue) {
    _confirmButton->SetInteractable(!_selectModel->GetUsedStocks().empty());
    _diffModel->UpdateLevel({GetLevelValue(currentValue), currentValue});
    _upgradingLevelView->SetData(*_diffModel);
}

Task<> UpgradePresenterForCardLevel::ExecuteAsync() {
    const auto outcome = co_await UpgradeAsync();
    if (!outcome)
        co_return;
    _animationSkipButton->OnClick().Subscribe([this] {
        _animationSkipButton->gameObject().SetActive(false);
        _animationCts.Cancel();
    });
    _resultOkButton->SetInteractable(false);
    const bool isShown = co_await TryAsync(*this, [this, outcome] {
        SetCardData(*outcome->CardBefore, *_card);
        return PlayUpgradeAnimationsAsync(outcome->CardBefore, _card, _animationCts.Token());
    });
    if (!isShown)
        co_await FinishAsync({});
    ShowCharacterRankRewards(*_card, outcome->PrevCharacterRank);
    _resultOkButton->SetInteractable(true);
    // A follow-up that failed can be repeated.
    do
        co_await _resultOkButton->Button().OnClick().First(DestroyToken());
    while (!co_await TryAsync(*this, [this, outcome] { return FollowUpAsync(outcome->CardBefore); }));
}

Task<> UpgradePresenterForCardLevel::PlayGainAsync(std::shared_ptr<Card> afterCard, ExpDiffModel diff,
                                                   CancellationToken token) {
    _animationSkipButton->gameObject().SetActive(true);
    co_await WhenAll(_cardUpgradeLeftPanelView->SlideOutFromInitialAsync(token),
                     _upgradeBackgroundView->SlideOutFromAsync(token),
                     _cardUpgradeRightPanelView->SlideOutPanelFromInitialAsync(token),
                     _upgradingLevelView->SlideOutPanelFromInitialAsync(token),
                     _trainingCompleteImageView->PlayTrainingCompleteAnime(token));
    co_await _character->ShowAsync(*afterCard->Master(), 0);
    _characterView->PlayUpgradeVoice();
    SoundPlayer::SE().Play(OutgameSE::CardUpgrade);
    co_await _characterView->SlideInAsync(token);
    co_await _upgradingLevelView->SlideInToUpgradeEffectAsync(token);
    co_await _upgradingLevelView->PlayGaugeAnimationAsync(std::move(diff), 0.5f, token);
}

Task<> UpgradePresenterForCardLevel::FinishAsync(CancellationToken token) {
    co_await _resultOkButton->SlideInAsync(std::move(token));
    _animationSkipButton->gameObject().SetActive(false);
}

} // namespace Zav
