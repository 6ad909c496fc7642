/*
 * Shows the selected gacha's character or card behind the controls of the gacha screen.
 * `SetCharacterImageAsync` fades out the old picture, then brings in either a Live2D character or
 * a card, while `SetBehindImageAsync` changes the images behind them at the same time. The player
 * may switch gachas during any load, so the methods check their token or request number after
 * waiting. `SetFullScreen` only moves and scales the pictures and is independent of the loading.
 */
#include "client/scenes/gacha/top/GachaTopBackground.h"

#include "client/app/textures/CardTextures.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/scenes/gacha/top/GachaTopModel.h"
#include "client/ui/cards/premium/PremiumCard.h"
#include "client/ui/cards/premium/PremiumCardManager.h"
#include "client/ui/characters/Live2DCharacter.h"
#include "client/ui/controls/HoldButton.h"
#include "client/ui/navigation/NavigationGadgetData.h"
#include "engine/ui/GraphicTweens.h"
#include "shared/masters/CardMaster.h"

COMPONENT(Zav::GachaTopBackground)

namespace Zav {

void GachaTopBackground::Start() {
    _loadingImage->SetMaterial(GetLoadingMaterial(*_loadingImage));
    // `SetFullScreen` returns to this layout, so it has to be stored before the first change.
    _scaleBesideControls = _pictures->LocalScale().x;
    _placeBesideControls = _pictures->AnchoredPosition();
}

Task<> GachaTopBackground::SetCharacterImageAsync(Model model) {
    const CancellationToken token = _loadingCanceller.Token();
    const auto card = model->ShowCard.Value();
    if (card) {
        // Not awaited, so that the images behind load while the old character fades out.
        SetBehindImageAsync(model, token).Forget();
        _loadingImage->gameObject().SetActive(true);
    }
    // Runs on each way out of the method, including the early return and an exception.
    const Disposing loaded{Disposable([image = _loadingImage, token] {
        if (image && !token.IsCanceled()) // a later call still needs it
            image->gameObject().SetActive(false);
    })};
    co_await WhenAll(_live2d->RemoveAsync(FadeTime, token), FadeAsync(_pickupCharacterCard, 0, token));
    if (!card || token.IsCanceled())
        co_return;
    // A card is shown only if the gacha has no background of its own, and fades in only once its
    // picture is in place.
    if (model->IsLive2DMode.Value())
        co_await ShowCharacterAsync(card, token);
    else if (!model->HasSpecificBG() && co_await ShowCardBgAsync(card, token))
        co_await FadeAsync(_pickupCharacterCard, 1, token);
}

Task<> GachaTopBackground::ShowCharacterAsync(std::shared_ptr<Card> card, CancellationToken token) {
    co_await _live2d->ShowAsync(*card->Master(), FadeTime, token);
    // The controller is read after the await, and is null if no character was loaded.
    const auto& character = _live2d->Controller();
    if (token.IsCanceled() || !character)
        co_return;
    if (const auto button = character->GetComponentInDisplay<HoldButton>())
        button->OnClick().Subscribe([live2d = _live2d] { live2d->Talk(Live2DUIChatCategory::MenuCommon); });
}

Task<> GachaTopBackground::SetBehindImageAsync(Model model, CancellationToken token) {
    // Identifies this call. If a second call starts while the first one loads, the first finds 1
    // instead of 2 and leaves the fades to the second.
    const int request = ++_behindRequests;
    // Reads the whole state before the first await, because the model may change to another gacha
    // during the loads.
    const auto gacha = model->SelectedGachaMaster.Value();
    const auto card = model->ShowCard.Value();
    const bool hasSpecificBG = model->HasSpecificBG(), isLive2DMode = model->IsLive2DMode.Value();
    const bool hasPickupCard = model->HasPickupCard();
    if (hasSpecificBG)
        co_await BindTextureAsync(_specificBehindImage, SpecificImageUrl(gacha->Id), token);
    if (card && request == _behindRequests)
        co_await BindTextureAsync(_pickupBehindImage, Live2dBackgroundUrl(card->Id), token);
    if (request != _behindRequests)
        co_return;
    FadeAsync(_specificBehindImage, hasSpecificBG ? 1 : 0, token).Forget();
    // The card's background appears behind a Live2D character, or behind a pickup card if the
    // gacha has no image of its own. In Live2D mode both images can be visible.
    FadeAsync(_pickupBehindImage, isLive2DMode || (!hasSpecificBG && hasPickupCard) ? 1 : 0, token).Forget();
}

// Prepares the picture without fading it in. Returns false if the call was cancelled or no picture
// could be loaded.
Task<bool> GachaTopBackground::ShowCardBgAsync(std::shared_ptr<Card> card, CancellationToken token) {
    SetPremiumCard(nullptr);
    std::shared_ptr<Texture> picture;
    Ptr<PremiumCard> premium;
    if (card->IllustType == CardIllustType::MaxLimitBreak) {
        // The data of a navigation card must be up to date before the premium card loads.
        if (card->IsNavigationCard()) {
            NavigationGadgetData::Instance().SetNavigationCard(card);
            co_await NavigationGadgetData::Instance().UpdateDataAsync();
        }
        BirthdayFrameViewData::Instance().SetCard(card, false);
        premium = PremiumCardManager::Instance().GetOrCreate(*card, *this);
        picture = co_await premium->LoadAsync();
    }
    // Covers cards without a premium version as well as a premium card that gave no picture.
    if (!picture)
        picture = co_await LoadCardImageAsync(*card);
    if (token.IsCanceled() || !picture) {
        // A later call may already have made the same premium card current, in which case it must
        // stay visible.
        if (premium && premium != _currentPremiumCard)
            premium->gameObject().SetActive(false);
        co_return false;
    }
    SetPremiumCard(premium);
    CoverScreen(*_pickupCharacterCard, picture);
    AdjustCardIllustFullScreenPosition(*card, _pickupCharacterCard->rect());
    // Comes last, because it needs the final size of the picture and replaces its horizontal
    // position.
    KeepHeadBesideBanners(*card);
    co_return true;
}

void GachaTopBackground::KeepHeadBesideBanners(const Card& card) {
    RectTransform& picture = _pickupCharacterCard->rect();
    // The focus distance is in half widths from the centre: -0.2 on a picture 2000 wide puts the
    // head at -200.
    const float head = card.GetCardIllustFocusDistance(IllustFocusType::CenterX) * picture.Size().x / 2;
    const float banners = _edge->rect().Size().x - _pictures->Size().x / 2;
    const float spare = std::max(picture.SizeDelta().x / 2, 0.f); // on screens that are narrower than the picture
    // Moves the head to `banners`, but never to the left and by `spare` at most. With `banners` at
    // 100, a head at -200 asks for 300, and a `spare` of 200 limits it to that.
    picture.SetAnchoredPosition({std::clamp(banners - head, 0.f, spare), picture.AnchoredPosition().y});
}

void GachaTopBackground::SetPremiumCard(Ptr<PremiumCard> premiumCard) {
    // Passing the current card again does not switch it off, and null just hides the current one.
    if (_currentPremiumCard && _currentPremiumCard != premiumCard)
        _currentPremiumCard->gameObject().SetActive(false);
    _currentPremiumCard = premiumCard;
    if (premiumCard)
        premiumCard->gameObject().SetActive(true);
}

void GachaTopBackground::SetFullScreen(bool isFullScreen) {
    // `share` is 0 beside the controls and 1 in full screen. Halfway, a stored scale of 0.8
    // becomes 0.9 and half of the offset remains.
    Tween::Between<float>(isFullScreen ? 0 : 1, isFullScreen ? 1 : 0, FadeTime, [this](float share) {
        const float scale = std::lerp(_scaleBesideControls, 1.f, share);
        _pictures->SetLocalScale({scale, scale, 1});
        _pictures->SetAnchoredPosition(_placeBesideControls * (1 - share));
    }).TieTo(*this);
    FadeTo(*_edge, isFullScreen ? 0 : 1, FadeTime).TieTo(*this);
}

Task<> GachaTopBackground::BindTextureAsync(Ptr<RawImage> image, std::string path, CancellationToken token) {
    if (image && !path.empty() && !token.IsCanceled())
        co_await BindAsync(TextureCache::Instance().GetOrLoadAsync(path), *image, token);
}

Task<> GachaTopBackground::FadeAsync(Ptr<RawImage> image, float alpha, CancellationToken token) {
    const auto screen = GetComponentInParent<CanvasGroup>();
    // Skips the fade while the screen is invisible, so that the player does not wait for it.
    if (screen && screen->Alpha() == 0)
        image->SetAlpha(alpha);
    // A cancelled fade ends quietly, so that callers go on to their own check of the token. An
    // image that already has the right alpha needs no wait.
    try {
        if (!token.IsCanceled() && image->Alpha() != alpha)
            co_await FadeTo(*image, alpha, FadeTime).Wait(token);
    } catch (const OperationCanceled&) {
    }
}

} // namespace Zav
