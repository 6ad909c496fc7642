/*
 * Runs the screens that raise one of a card's levels with experience items. While items are
 * chosen, the total experience is converted to a level and previewed on a copy of the card. After
 * the upgrade, the animation plays with a token that the skip button cancels, and the OK button
 * then leads to the follow-up. `GetGrowth()` supplies member pointers, so the same code serves
 * different levels.
 */
#include "client/scenes/cards/upgrade/UpgradePresenterForCardLevel.h"

#include "client/app/screens/TryAsync.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/tutorial/BeginnerMissionNavigationDisplayManager.h"
#include "client/ui/cards/CardIcon.h"
#include "client/ui/cards/CardTitleView.h"
#include "client/ui/characters/Live2DCharacter.h"
#include "client/ui/upgrades/CardUpgradeTrainingCompleteImageView.h"
#include "client/ui/upgrades/UpgradeStageViews.h"
#include "client/ui/upgrades/UpgradingLevelView.h"

namespace Zav {

// Reads the chosen level of both cards through the member pointer. The lambda holds a copy of the
// card, so the model stays usable after the caller's card changes or goes away.
ExpDiffModel UpgradePresenterForCardLevel::Compare(const Card& before, const Card& after) const {
    const Growth& growth = GetGrowth();
    return {before.*growth.level, after.*growth.level,
            [card = after, levelToExp = growth.levelToExp](int level) { return (card.*levelToExp)(level); }};
}

Task<> UpgradePresenterForCardLevel::InitializeAsync(std::shared_ptr<Card> card) {
    // Comparing the card with itself gives a model without any change. It has to exist before
    // `UpdateView` dereferences it.
    _diffModel = Compare(*card, *card);
    AddSE(_resultOkButton->Button().OnClick());
    _cardTitleView->SetData(*card);
    _cardIcon->SetDataAsync(card, CardIcon::Settings::NoDetail).Forget();
    return UpgradePresenterForCard::InitializeAsync(std::move(card));
}

int UpgradePresenterForCardLevel::GetLevelValue(int currentValue) const {
    const auto begins = [this](int level) { return ((*_card).*GetGrowth().levelToExp)(level); };
    int level = 1;
    // Climbs while the next level exists and its starting experience has been reached. If levels 2
    // and 3 begin at 100 and 300, a value of 250 gives level 2 and exactly 300 gives level 3. An
    // empty result ends the climb at the last known level.
    for (auto next = begins(level + 1); next && *next <= currentValue; next = begins(level + 1))
        ++level;
    return level;
}

void UpgradePresenterForCardLevel::UpdateView(int currentValue) {
    _confirmButton->SetInteractable(!_selectModel->GetUsedStocks().empty());
    _diffModel->UpdateLevel({GetLevelValue(currentValue), currentValue});
    _upgradingLevelView->SetData(*_diffModel);
    // The preview works on a copy, because `_card` is the player's own object and must not change
    // before the upgrade.
    Card after = *_card;
    after.*GetGrowth().level = _diffModel->After.Level;
    SetCardData(*_card, after);
}

Task<> UpgradePresenterForCardLevel::ExecuteAsync() {
    const auto outcome = co_await UpgradeAsync();
    if (!outcome)
        co_return;
    // Skipping only cancels the token. The button hides itself first, so a second click cannot
    // follow.
    _animationSkipButton->OnClick().Subscribe([this] {
        _animationSkipButton->gameObject().SetActive(false);
        _animationCts.Cancel();
    });
    // Stays disabled until the animation has ended, although the button slides in before that.
    _resultOkButton->SetInteractable(false);
    const bool isShown = co_await TryAsync(*this, [this, outcome] {
        SetCardData(*outcome->CardBefore, *_card);
        return PlayUpgradeAnimationsAsync(outcome->CardBefore, _card, _animationCts.Token());
    });
    // If the animation did not complete, the OK button is still needed to leave the screen. It
    // gets a new token rather than the one that a skip may have cancelled.
    if (!isShown)
        co_await ShowOkButtonAsync({});
    // Not awaited, so the OK button is enabled without waiting for the reward list to be closed.
    ShowCharacterRankRewards(*_card, outcome->PrevCharacterRank).Forget();
    _resultOkButton->SetInteractable(true);
    BeginnerMissionNavigationDisplayManager::ShowNaviTrial();
    // Repeats the follow-up if it fails and the player wants to retry.
    do
        co_await _resultOkButton->Button().OnClick().First(DestroyToken());
    while (!co_await TryAsync(*this, [this, outcome] { return FollowUpAsync(outcome->CardBefore); }));
}

void UpgradePresenterForCardLevel::GoBack() {
    // While the skip button is active, going back acts as a click on it. The normal way back
    // returns once that button is hidden.
    if (_animationSkipButton->IsActiveAndEnabled())
        _animationSkipButton->Click();
    else
        UpgradePresenterForCard::GoBack();
}

Task<> UpgradePresenterForCardLevel::OnExecuteAsync(std::shared_ptr<Card> cardBefore) {
    // `_card` already holds the new level here, so this asks whether yet another upgrade is
    // possible.
    return ((*_card).*GetGrowth().canLevelUp)() ? SceneManager::ReloadActiveSceneAsync()
                                                : UpgradePresenterForCard::OnExecuteAsync(std::move(cardBefore));
}

Task<> UpgradePresenterForCardLevel::PlayUpgradeAnimationsAsync(std::shared_ptr<Card> prevCard,
                                                                std::shared_ptr<Card> afterCard,
                                                                CancellationToken token) {
    // Computed from the two cards rather than taken from `_diffModel`, which holds the preview of
    // the selected items.
    const ExpDiffModel diff = Compare(*prevCard, *afterCard);
    _animationSkipButton->gameObject().SetActive(true);
    co_await WhenAll(_cardUpgradeLeftPanelView->SlideOutFromInitialAsync(token),
                     _upgradeBackgroundView->SlideOutFromAsync(token),
                     _cardUpgradeRightPanelView->SlideOutPanelFromInitialAsync(token),
                     _upgradingLevelView->SlideOutPanelFromInitialAsync(token),
                     _trainingCompleteImageView->PlayTrainingCompleteAnime(token));
    // Takes no token, so a skip does not cut this step short, and the character is shown before
    // its view slides in.
    co_await _character->ShowAsync(*afterCard->Master(), 0);
    _characterView->PlayUpgradeVoice();
    SoundPlayer::SE().Play(OutgameSE::CardUpgrade);
    co_await _characterView->SlideInAsync(token);
    co_await _upgradingLevelView->SlideInToUpgradeEffectAsync(token);
    co_await _upgradingLevelView->PlayGaugeAnimationAsync(diff, 0.5f, token);
    // Experience gained within the same level moves the gauge but brings no reveal and no level-up
    // image.
    if (diff.IsLevelUp())
        co_await WhenAll(RevealAsync(token), _trainingCompleteImageView->PlayLevelUpAnime(token));
    co_await ShowOkButtonAsync(token);
}

Task<> UpgradePresenterForCardLevel::ShowOkButtonAsync(CancellationToken token) {
    co_await _resultOkButton->SlideInAsync(std::move(token));
    _animationSkipButton->gameObject().SetActive(false);
}

} // namespace Zav
