/*
 * Loads a drawn card into a reusable cell, reveals it, and lets a duplicate alternate with what it
 * was converted to. PrepareAsync has to run first: it resets the cell and stores the status and
 * the new and pickup flags that the later animations read. After that, either PlayShowAnimation
 * and, for a duplicate, PlayStockChangeAnimation run in turn, or RenderImmediately sets the
 * visible state at once. The alternating fade starts from an animation event or from
 * RenderImmediately and runs until the next reset.
 */
#include "client/scenes/gacha/results/GachaResultIcon.h"

#include "client/app/extensions/AnimationExtensions.h"
#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/extensions/UIEventExtensions.h"
#include "client/app/popups/PopupRoot.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/screens/OpenScreen.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/player/Player.h"
#include "client/data/tutorial/TutorialManager.h"
#include "client/scenes/cards/CardDetailPresenter.h"
#include "client/ui/cards/CardDetailPopup.h"
#include "engine/ui/GraphicTweens.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/RarityMaster.h"

COMPONENT(Zav::GachaResultSoundShellIcon)
COMPONENT(Zav::GachaResultIcon)

ANIMATION_EVENT(Zav::GachaResultIcon, PlayCrossFadeLoopAnimation)

namespace Zav {

Task<> GachaResultSoundShellIcon::PrepareAsync(std::shared_ptr<Card> card, CancellationToken cancellationToken) {
    // The count depends on the card's rarity alone, so the text can be set before the image has
    // loaded.
    _numText->SetText(Format("×{0}", CardMaster::Get(card->Id)->Rarity()->SealAmount));
    gameObject().SetActive(true);
    const auto path = StockMaster::Get(StockMaster::SoundShellId)->GetTexturePath();
    return BindAsync(TextureCache::Instance().GetOrLoadAsync(path), *_icon, std::move(cancellationToken));
}

// The cross-fade and OnDisable both get the layer here, so a cut-off switch ends on the same layer
// that the fade would use.
CanvasGroup& GachaResultIcon::DuplicateCanvas() const {
    return CardStatus == GachaCardStatus::DuplicateNone ? *_soundShellIconCanvas : *_multiStockCanvas;
}

void GachaResultIcon::Reset() {
    // A ShowMarksAsync still waiting for the previous card compares this number and leaves the
    // marks alone.
    ++_preparations;
    _disposeHoldButton.Dispose();
    _appearance.Stop();
    // The animations are stopped before the alphas below are set, so that a fade of the previous
    // card can't overwrite them. The exchange also leaves the list empty for the next pair.
    for (Tween& fade : std::exchange(_crossFade, {}))
        fade.Stop();
    _stockSwitchAnimation->Stop();
    for (const auto& effect : _rarityAnimations)
        if (effect)
            RewindAndStop(*effect);
    _cardIconCanvas->SetAlpha(1);
    _soundShellIconCanvas->SetAlpha(0);
    _multiStockCanvas->SetAlpha(0);
    _shine->SetActive(false);
    _newIcon->SetActive(false);
    _pickupImage->gameObject().SetActive(false);
    SetActiveFromParent(*_stockIcon, false);
    // If _isLooping stayed set, PlayCrossFadeLoopAnimation would return at once for the next card.
    _isLooping = _isSwitching = false;
}

Task<> GachaResultIcon::PrepareAsync(std::shared_ptr<Card> card, CardIcon::Settings settings,
                                     GachaCardStatus cardStatus, bool isGrowth, bool canHold, bool isPickup,
                                     CancellationToken cancellToken) {
    Reset();
    _isPickup = isPickup;
    _isNew = cardStatus == GachaCardStatus::NewCard;
    CardStatus = cardStatus;
    const auto master = CardMaster::Get(card->Id);
    _pickupImage->SetSprite(_pickupSprites.at(master->IsPermanent ? 1 : 0));
    // The sparkles follow the size of the card icon: at a scale of 0.5 and the default of 16 they
    // get 8 in x and y.
    const Vector3 scale = _cardIcon->transform().LocalScale();
    for (const auto& sparkle : _sparkleTransforms)
        sparkle->SetLocalScale({scale.x * SparkleDefaultScale, scale.y * SparkleDefaultScale, 1});

    cancellToken.ThrowIfCanceled();
    co_await _cardIcon->SetDataAsync(card, settings, cancellToken);
    _cardIcon->ShowGrowthIcon(*card, isGrowth);
    // A new card was not converted to anything, so the stock and shell icons are not loaded. The
    // hold subscription is kept for Reset to dispose, or a reused cell would also open the
    // previous card.
    if (_isNew) {
        if (canHold)
            _disposeHoldButton =
                AddSE(_overrideHoldButton->OnHold()).Subscribe([this, id = card->Id] { OpenDetailAsync(id).Forget(); });
        co_return;
    }
    // The comparison serves as the amount: 1 for AddDuplicate, otherwise 0. RoyalStock replaces
    // the reward with one stock item if the master has one. DuplicateNone stays at 0, and the
    // stock icon stays hidden.
    Reward became{RewardCategory::DuplicateCard, card->Id, CardStatus == GachaCardStatus::AddDuplicate};
    if (CardStatus == GachaCardStatus::RoyalStock)
        if (const auto stock = master->GetCommonCardStackStock())
            became = {RewardCategory::Stock, stock->Id, 1};
    if (became.Num > 0) {
        cancellToken.ThrowIfCanceled();
        SetActiveFromParent(*_stockIcon, true);
        co_await _stockIcon->SetIconAsync(became.Id, false, became.Category, cancellToken);
        _stockIcon->SetNumText(became.Num);
    }
    cancellToken.ThrowIfCanceled();
    // The shell icons load side by side, and this method ends when the slowest is done.
    std::vector<Task<>> shells;
    for (const auto& shell : _soundShellIcons)
        shells.push_back(shell->PrepareAsync(card, cancellToken));
    co_await WhenAll(std::move(shells));
}

// The card's own screen opens for an owned card outside the tutorial when popups permit leaving.
// Otherwise a popup shows a perfect copy made from the id, which needs no owned card.
Task<> GachaResultIcon::OpenDetailAsync(int cardId) {
    const auto& owned = Player::Data()->Cards();
    const auto card = owned.find(cardId);
    if (card == owned.end() || TutorialManager::IsTutorialInProgress() || !ZavPopupContentBase::MayLeaveScreen()) {
        co_return co_await ShowPopupAsync<CardDetailPopup>(Card::CreatePerfectCard(cardId));
    }
    PopupRoot::DestroyAllPopups();
    OpenScreenAsync<CardDetailPresenter>(card->second).Forget();
}

// The marks are hidden again here and return after 0.5 seconds, when the 0.3 seconds of growth are
// over. A card that is neither new nor a pickup gets no marks and no rarity effect.
void GachaResultIcon::PlayShowAnimation() {
    constexpr float Seconds = 0.3f;
    _appearance = ScaleTo(transform(), 1, Seconds).SetEase(Ease::OutBack);
    _newIcon->SetActive(false);
    _pickupImage->gameObject().SetActive(false);
    if (!_isNew && !_isPickup)
        return;
    ShowMarksAsync().Forget();
    ShowRarityEffect();
}

Task<> GachaResultIcon::ShowMarksAsync() {
    const int preparation = _preparations;
    co_await Delay(0.5, DestroyToken());
    // The cell was prepared again during the wait, so the flags now belong to another card.
    if (preparation != _preparations)
        co_return;
    _newIcon->SetActive(_isNew);
    _pickupImage->gameObject().SetActive(_isPickup);
}

void GachaResultIcon::ShowRarityEffect() {
    const int rarity = _cardIcon->Card()->Master()->RarityId;
    // The cast turns a negative id into a huge number, so one comparison covers both ends of the
    // list.
    if (size_t(rarity) < _rarityAnimations.size() && _rarityAnimations[size_t(rarity)])
        _rarityAnimations[size_t(rarity)]->Play();
    constexpr int WithoutShine = 5;
    // Rarity 4 and those from 6 up shine; 3 and below and 5 do not.
    if (rarity > 3 && rarity != WithoutShine)
        _shine->SetActive(true);
}

void GachaResultIcon::PlayStockChangeAnimation(bool getCardStack) {
    _isSwitching = true;
    SetClipIndex(*_stockSwitchAnimation, getCardStack ? 1 : 0);
    _stockSwitchAnimation->Play();
}

void GachaResultIcon::PlayCrossFadeLoopAnimation() {
    // The animation event and RenderImmediately can both lead here. A second pair of fades would
    // fight over the same alphas.
    if (std::exchange(_isLooping, true))
        return;
    constexpr float Seconds = 2;
    // Each layer fades to the opposite of its current alpha: a card at 1 goes to 0 while the items
    // at 0 go to 1, and back. This also works after the switch, when the items are the visible
    // layer.
    for (CanvasGroup* layer : {_cardIconCanvas.Get(), &DuplicateCanvas()})
        _crossFade.push_back(
            FadeTo(*layer, 1 - layer->Alpha(), Seconds).SetLoops(-1, Loop::Yoyo).SetEase(Ease::InOutExpo));
}

void GachaResultIcon::RenderImmediately() {
    _pickupImage->gameObject().SetActive(_isPickup);
    _newIcon->SetActive(_isNew);
    if (_isNew) {
        FastForwardAndStop(*_newIconAnimation);
        ShowRarityEffect();
    } else
        PlayCrossFadeLoopAnimation();
    transform().SetLocalScale({1, 1, 1});
}

void GachaResultIcon::OnDisable() {
    // When the icon is disabled during the switch, its end state is set by hand: card hidden,
    // items visible. Once the loop runs, the fades own the alphas and nothing is touched.
    if (!_isSwitching || _isLooping)
        return;
    FastForwardAndStop(*_stockSwitchAnimation);
    _cardIconCanvas->SetAlpha(0);
    DuplicateCanvas().SetAlpha(1);
}

} // namespace Zav
