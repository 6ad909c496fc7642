/*
 * Animates the title's logo, start prompt and optional card, and provides the cover for the scene
 * change that follows. ShowAsync draws the card, and ShowCardAsync later loads its picture and
 * moves the logo aside, so it does nothing if no card was drawn. Showing and hiding both follow
 * one of two layouts, chosen by UsesCardArea. HideAsync sets _isHiding, which the other two check
 * after their waits so that they do not animate a title that is leaving.
 */
#include "client/scenes/title/TitleView.h"

#include "client/api/ApiClient.h"
#include "client/app/textures/CardTextures.h"
#include "client/data/Term.h"
#include "client/ui/cards/premium/PremiumCardManager.h"
#include "client/ui/download/DownloadViews.h"
#include "engine/core/Log.h"
#include "engine/draw/RenderTexture.h"
#include "engine/ui/GraphicTweens.h"
#include "framework/assetmanagement/RevisionManager.h"
#include "framework/assetmanagement/loaders/FileAssetLoader.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/CardDisplayMaster.h"
#include "shared/services/ISystemService.h"

COMPONENT(Zav::TitleView)
COMPONENT(Zav::TitleTransitModule)

namespace Zav {

DEFINE_FIELDS(TitleView, _lightAnimations, _defaultAnimation, _startAnimation, _cardImage, _titleType,
              _defaultTitleLogo, _defaultTitleLogoContainer, _collaboLogo, _collaboX, _collaboTitleLogo,
              _collaboLogoRoot, _collaboLogoContainer, _collaboTitleLogoContainer, _collaboObiRect, _collaboImages,
              _anniversaryLogo, _collaboLogoFinishSizeRate, _collaboObiSizeRate, _logoImages)
DEFINE_FIELDS(TitleTransitModule, own(_closeAnimation), _tipsView)

namespace {

// The start and the default animation both need their exit clip at this index.
constexpr int LeaveClip = 2;
constexpr float CardFadeTime = 0.3f, AsideTime = 0.6f;

/// Null when the row has no card, or when the tables contradict each other.
std::shared_ptr<Card> DrawCard(const TitleDisplayMaster& display) {
    constexpr int WithoutCard = 1;
    try {
        auto card = CardDisplayMaster::GetRandom(display.CardDisplayGroupId).first;
        // Compares the row with the draw. A card with UseCardId 1, or no card with UseCardId 0, is
        // a contradiction and throws; no card with UseCardId 1 is valid and returns null. The
        // error is caught below, so the title goes on without a card.
        if (card ? display.UseCardId == WithoutCard : display.UseCardId == 0)
            throw Error(Format("row {0} of TitleDisplayMaster disagrees with CardDisplayMaster", display.Id));
        return card;
    } catch (const Error& error) {
        Log::Warning(error.what());
        return nullptr;
    }
}

void MoveInto(Transform& logo, Transform& container, Vector3 position, float scale, float scaleTime) {
    // The parent changes first, because the target position is local: {} then means the
    // container's origin.
    logo.SetParent(&container);
    ScaleTo(logo, scale, scaleTime).SetEase(Ease::InOutBack);
    LocalMoveTo(logo, position, AsideTime).SetEase(Ease::InOutBack);
}

} // namespace

Transform& TitleView::Logo() const {
    switch (_titleType) {
    case TitleType::Collabo:
        return _collaboLogoRoot->transform();
    case TitleType::Anniversary:
        return _anniversaryLogo->transform();
    default:
        return _defaultTitleLogo->transform();
    }
}

Task<> TitleView::ShowAsync() {
    const CancellationToken token = DestroyToken();
    // Drawn before the first wait, because ShowCardAsync may be called while the entrance is still
    // playing.
    _card = _display ? DrawCard(*_display) : nullptr;
    _defaultTitleLogo->gameObject().SetActive(_titleType == TitleType::Default);
    _collaboLogoRoot->gameObject().SetActive(_titleType == TitleType::Collabo);
    _anniversaryLogo->gameObject().SetActive(_titleType == TitleType::Anniversary);

    if (UsesCardArea()) {
        _defaultAnimation->gameObject().SetActive(false);
        // Activates the image and all its ancestors, since an inactive parent would keep it
        // hidden.
        for (Transform* part = &_cardImage->transform(); part; part = part->Parent())
            part->gameObject().SetActive(true);
        // Puts the logo beside the card image, in the branch that was just activated.
        Logo().SetParent(_cardImage->transform().Parent());
    } else {
        for (const auto& light : _lightAnimations)
            light->Play();
        // The clip and the logo's tweens run side by side, and the next animation waits for both.
        co_await WhenAll(_defaultAnimation->PlayAsync({}, token), PlayLogoEntranceAsync());
        if (token.IsCanceled() || _isHiding) // the player has already tapped
            co_return;
        _defaultAnimation->Play();
    }
    co_await _startAnimation->PlayAsync({}, token);
    if (!token.IsCanceled() && !_isHiding)
        _startAnimation->Play();
}

Task<> TitleView::PlayLogoEntranceAsync() {
    constexpr float Wait = 1, FadeTime = 1.1f;
    const bool isCollabo = _titleType == TitleType::Collabo;
    isCollabo ? _collaboLogoRoot->SetAlpha(0) : _defaultTitleLogo->SetAlpha(0);
    Logo().SetLocalScale({1.2f, 1.2f, 1});

    Sequence entrance;
    // Both tweens start after 1 s. The fade ends at 2.1 s, while the logo goes on shrinking from
    // 1.2 to 1 until 3.1 s.
    entrance.Insert(Wait, ScaleTo(Logo(), 1, 2.1f).SetEase(Ease::InOutSine))
        .Insert(Wait, isCollabo ? FadeTo(*_collaboLogoRoot, 1, FadeTime) : FadeTo(*_defaultTitleLogo, 1, FadeTime))
        .TieTo(*this);
    return entrance.Wait();
}

Task<> TitleView::ShowCardAsync(TitleLogoChangeMaster::Row titleLogoChangeMaster) {
    if (!_card)
        co_return;
    const CancellationToken token = DestroyToken();
    if (Zarodor::AssetManagement::RevisionManager::Instance().ServerRevision() == 0)
        co_await ApiClient::Create<ISystemService>().PingAsync(); // the response contains the revision of the files
    token.ThrowIfCanceled();

    AdjustCardIllustFullScreenPosition(*_card, _cardImage->gameObject().rect());
    std::shared_ptr<Texture> picture;
    if (_card->IllustType == CardIllustType::MaxLimitBreak)
        picture = co_await PremiumCardManager::Instance().GetOrCreate(*_card, *this)->LoadAsync();
    // Used for all other cards, and also when the premium manager returns no picture.
    if (!picture)
        picture = co_await LoadCardImageAsync(*_card);
    token.ThrowIfCanceled();
    _cardImage->SetTexture(picture);
    // Without a picture the logo stays in place and the image is not faded in, so no blank area
    // appears.
    if (_isHiding || !picture)
        co_return;

    const float scale = titleLogoChangeMaster ? titleLogoChangeMaster->CardLogoScale : 0.5f;
    // Other types, such as Anniversary, keep their logo in place, and only the card fades in.
    if (_titleType == TitleType::Default)
        MoveDefaultLogoAside(scale);
    else if (_titleType == TitleType::Collabo)
        MoveCollaboLogosAside(scale);
    // Starts together with the logo's move and takes 0.3 s, half of the move's 0.6 s.
    FadeTo(*_cardImage, 1, CardFadeTime).SetEase(Ease::Linear);
}

void TitleView::MoveDefaultLogoAside(float scale) {
    MoveInto(_defaultTitleLogo->transform(), *_defaultTitleLogoContainer, {}, scale, AsideTime);
}

void TitleView::MoveCollaboLogosAside(float scale) {
    const Vector2 band = _collaboObiRect->SizeDelta();
    // Scales each axis of the current size: 400 x 100 with rates 0.5 and 1 becomes 200 x 100. A
    // second call would scale the result again.
    _collaboObiRect->SetSizeDelta({band.x * _collaboObiSizeRate.x, band.y * _collaboObiSizeRate.y});
    // The two scale times differ, but both moves last 0.6 s, so the logos arrive together.
    MoveInto(_collaboTitleLogo->transform(), *_collaboTitleLogoContainer, {-19, 0, 0}, scale, 0.46f);
    MoveInto(_collaboLogo->transform(), *_collaboLogoContainer, {13, 8, 0}, _collaboLogoFinishSizeRate, 0.65f);
    ColorTo(*_collaboX, Color::White.WithAlpha(0), AsideTime);
    for (const auto& image : _collaboImages)
        ColorTo(*image, Color::White, AsideTime);
}

Task<> TitleView::ChangeLogoAsync(std::string filePath) {
    if (filePath.empty())
        co_return;
    const auto loader = std::make_shared<Zarodor::AssetManagement::StreamingAssetsAssetLoader>();
    const auto sprite = co_await loader->LoadAsync<Sprite>(std::move(filePath));
    // If the sprite could not be loaded, the existing logo stays.
    if (!sprite || !IsAlive())
        co_return;
    for (const auto& image : _logoImages) {
        image->SetSprite(sprite);
        image->SetNativeSize();
    }
}

Task<> TitleView::HideAsync() {
    // Set before the exit starts, so that a ShowAsync or ShowCardAsync that resumes later does not
    // play over it.
    _isHiding = true;
    _startAnimation->Play(LeaveClip);
    // The caller waits only for the card's fade or the default animation, not for the start
    // prompt.
    return UsesCardArea() ? FadeTo(*_cardImage, 0, CardFadeTime).Wait() : _defaultAnimation->PlayAsync(LeaveClip);
}

// ---- transition cover

Task<> TitleTransitModule::FinishOpenAsync() {
    const auto tips =
        LoadingTipsMaster::Where([](auto& tip) {
            // One matching timing is enough, so a tip that also lists other moments qualifies.
            return IsValidTerm(*tip) && std::ranges::any_of(tip->TimingTypes, [](auto timing) {
                       return timing == LoadingTipsTimingCategory::Login || timing == LoadingTipsTimingCategory::ALL;
                   });
        }).ToList();
    // Switches the parent, so that everything around the tip disappears with it when there is
    // none.
    _tipsView->transform().Parent()->gameObject().SetActive(!tips.empty());
    if (tips.empty())
        return Done();
    _tipsView->gameObject().SetActive(true);
    // The list is not empty here, so there is a row to dereference.
    _tipsView->SetData(*Zarodor::Extensions::RandomOrDefault(tips));
    // The base opening is not awaited, so it does not hold up the title's departure.
    ZavModuleBase::FinishOpenAsync().Forget();
    return Done();
}

void TitleTransitModule::HideTip() { _tipsView->gameObject().SetActive(false); }

Task<> TitleTransitModule::CloseAsync() {
    // Hidden first, so that the tip does not stay visible during the closing animation.
    HideTip();
    _closeAnimation->Play();
    return _closeAnimation->WaitUntilStopped();
}

} // namespace Zav
