/*
 * Presents one upgraded card per call of ShowAsync, which completes after the player taps OK.
 * InitializeAsync comes first and prepares the button, title and background; ShowAsync then resets
 * the animation, plays it and removes the character after the tap, leaving the stage ready for
 * another card.
 */
#include "client/scenes/cards/autotraining/AutoTrainingCardUpgradeModule.h"

#include "client/app/AndroidBackKey.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/scenes/cards/autotraining/AutoTrainingCardUpgradeAnimation.h"
#include "client/scenes/cards/upgrade/UpgradeAnimation.h"
#include "client/ui/upgrades/UpgradeStageViews.h"
#include "client/ui/upgrades/UpgradingLevelView.h"

COMPONENT(Zav::AutoTrainingCardUpgradeModule)

namespace Zav {

Task<> AutoTrainingCardUpgradeModule::InitializeAsync() {
    Button& ok = _okButton->Button();
    // Drops earlier subscriptions, so that initializing again does not play the sound twice per
    // tap.
    ok.OnClick().Clear();
    AddSE(ok.OnClick());
    AndroidBackKey::RegisterClickCallback(ok);
    _titleText->SetText(ToText(DefinedGameTextType::AutoTrainingResultTitle));
    co_await BindAsync(TextureCache::Instance().GetOrLoadAsync(_backgroundTexturePath), *_backgroundRawImage);
    // The background and the hidden objects appear only once the texture is bound, so the module
    // is not seen without it.
    _backgroundRawImage->gameObject().SetActive(true);
    for (const auto& object : _hiddenObjects)
        object->SetActive(true);
    co_await FadeModuleBase::InitializeAsync();
}

Task<> AutoTrainingCardUpgradeModule::ShowAsync(AutoTrainingResultCardModel resultCardModel) {
    _upgradingLevelView->SetData(resultCardModel.ExpDiffModel);
    _okButton->SetInteractable(false);
    co_await _cardUpgradeAnimation->ResetAnimatedViewsPosition();
    co_await _cardUpgradeAnimation->PlayUpgradeAnimationsAsync(std::make_shared<Card>(resultCardModel.CardBefore),
                                                               std::make_shared<Card>(resultCardModel.CardAfter));
    // Not awaited, so the OK button becomes usable without waiting for the rewards.
    ShowCharacterRankRewards(resultCardModel.CardBefore, resultCardModel.PrevCharacterRank).Forget();
    _okButton->SetInteractable(true);
    // Listens only from here on, so a tap during the animation cannot close the card.
    co_await _okButton->Button().OnClick().First();
    co_await _cardUpgradeAnimation->RemoveCharacter();
}

} // namespace Zav
