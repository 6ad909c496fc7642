/*
 * Draws many kinds of rewards with one reusable set of layers. Each way to set the icon first
 * calls `Clear`, which hides the overlays and drops the long press action, and then turns on just
 * the layers that the new content needs. The main picture is either a texture from the cache or a
 * fixed sprite that serves as a base for an overlay. The number is separate state: `Clear` leaves
 * it alone, so it can be set before or after the picture.
 */
#include "client/ui/stocks/StockIcon.h"

#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/textures/CardTextures.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/Term.h"
#include "client/ui/stocks/RewardDetails.h"
#include "shared/masters/BirthdayMasters.h"
#include "shared/masters/ClubItemMaster.h"
#include "shared/masters/FesGachaMasters.h"
#include "shared/masters/GachaDrawMaster.h"
#include "shared/masters/HonorMaster.h"
#include "shared/masters/MusicMaster.h"

COMPONENT(Zav::StockIcon)

namespace Zav {

Task<> BindFramelessIconAsync(const StockMaster& stock, Graphic& image) {
    // The image's own token ties the load to its lifetime, so callers can forget the task.
    return BindAsync(TextureCache::Instance().GetOrLoadAsync(stock.GetFramelessIconPath()), image, image.DestroyToken(),
                     true);
}

// Subscribes once and looks up `_holdAction` at each long press. Changing the icon therefore only
// has to replace the action, and a null action makes the press do nothing.
void StockIcon::Awake() {
    _button->OnHold().Subscribe([this] {
        if (_holdAction)
            _holdAction().Forget();
    });
}

Task<> StockIcon::SetIconAsync(int id, bool holdShowDetail, RewardCategory category,
                               CancellationToken cancellationToken, RowOf<MissionDetailMaster> missionDetail) {
    // Has to come before the action is set, because it resets `_holdAction`.
    Clear();
    // The lambda holds copies of the arguments, as the press can come long after this call has
    // ended.
    if (holdShowDetail)
        _holdAction = [=] { return ShowRewardDetailAsync(category, id, missionDetail); };
    co_await ShowAsync(id, category, std::move(cancellationToken));
}

Task<> StockIcon::SetIconAsync(GachaRouletteMaster::Row master, int totalSteps, bool holdShowDetail) {
    if (master->IsStock()) {
        // The overload called next does not touch the number, so it can be set first. `totalSteps`
        // is needed only for the details of entries that are not stocks.
        SetNumText(master->EffectValue);
        return SetIconAsync(master->TargetId, holdShowDetail);
    }
    Clear();
    HideNumText();
    if (holdShowDetail)
        _holdAction = [=] { return ShowRouletteDetailAsync(master, totalSteps); };
    return ShowTextureAsync(Format("ondemand/gacha/roulette/{0}.png", master->Id), Fit::Artwork);
}

Task<> StockIcon::SetIconAsync(FesGachaBuffLotteryMaster::Row master) {
    Clear();
    const auto effects = master->Effects();
    // With several effects, or one of another type, no single amount would describe the entry. A
    // lone stock effect without amounts shows "x0".
    if (effects.size() == 1 && effects[0]->EffectType == FesGachaBuffEffectType::StockPresent)
        SetNumText(effects[0]->EffectAmounts.empty() ? 0 : effects[0]->EffectAmounts[0]);
    else
        HideNumText();
    return ShowTextureAsync(Format("ondemand/gacha/fesGachaRoulette/effectIcon/effectIcon_{0}.png", master->Id),
                            Fit::Artwork);
}

Task<> StockIcon::SetMemoryIconAsync() {
    Clear();
    HideNumText();
    return ShowTextureAsync("ondemand/sugoroku/sugoroku_item/skill_memory_icon.png", Fit::Symbol);
}

// The number stays as it was; call `HideNumText` as well if it should disappear.
void StockIcon::ResetIcon() {
    Clear();
    ShowSprite(_defaultSprite);
}

void StockIcon::SetNumText(int num, std::optional<Color> textColor) {
    // The parent is toggled so that the whole badge appears or disappears, not just its text.
    SetActiveFromParent(*_itemNum, true);
    _itemNum->SetText(Format("x{0}", num));
    if (textColor)
        _itemNum->SetColor(*textColor);
}

void StockIcon::HideNumText() { SetActiveFromParent(*_itemNum, false); }

// Returns the layers to a common state, so that nothing from an earlier category shows through. An
// overlay added to this class must be hidden here too. The main picture is not reset.
void StockIcon::Clear() {
    _holdAction = nullptr;
    for (Component* overlay :
         std::initializer_list<Component*>{_cardStackImage.Get(), _cardStackCoverImage.Get(), _cardRarityIcon.Get(),
                                           _honorImage.Get(), _clothSDImage.Get(), _cardParameterOverwriterIcon.Get()})
        overlay->gameObject().SetActive(false);
    SetActiveFromParent(*_cardParameterOverwriterBackImage, false);
    _digRankImage->SetActive(false);
}

// Chooses the layers and the picture for a category. Categories that identify a particular reward
// use `id` to find the picture, some through their master row.
Task<> StockIcon::ShowAsync(int id, RewardCategory category, CancellationToken token) {
    // For categories whose picture is the same for every id.
    const auto symbol = [&](const char* name) {
        return ShowTextureAsync(Format("ondemand/reward_icon/{0}.png", name), Fit::Symbol, token);
    };
    switch (category) {
    case RewardCategory::Stock:
        return ShowTextureAsync(StockMaster::Get(id)->GetTexturePath(), Fit::Symbol, token);
    case RewardCategory::Card:
    case RewardCategory::DuplicateCard:
    case RewardCategory::CardParameterOverwriter:
        return ShowCardAsync(id, category, token);
    case RewardCategory::ClubItem:
        return ShowTextureAsync(ClubItemMaster::Get(id)->GetIconPath(), Fit::Artwork, token);
    case RewardCategory::Music:
        return ShowTextureAsync(MusicMaster::Get(id)->GetTexturePath(DateTimeHelper::Now(), true), Fit::Artwork, token);
    case RewardCategory::Stamp:
        return ShowTextureAsync(StampMaster::GetTexturePath(id), Fit::Artwork, token);
    case RewardCategory::Honor:
        // The sprite fills the main image as a background, and the honor's own picture is loaded
        // into the overlay above it. Cloth works in the same way.
        ShowSprite(_honorBaseSprite);
        _honorImage->gameObject().SetActive(true);
        return BindAsync(TextureCache::Instance().GetOrLoadAsync(HonorMaster::GetTexturePath(id)), *_honorImage, token);
    case RewardCategory::Episode:
        return symbol("episode");
    case RewardCategory::Movie:
        return symbol("movie");
    case RewardCategory::EventPoint:
        return symbol("event_point");
    case RewardCategory::LiveSEPack:
        return ShowTextureAsync(Format("ondemand/livese_icon/livese_icon_{0:D6}.jpg", id), Fit::Artwork, token);
    case RewardCategory::Cloth:
        ShowSprite(_clothSDBaseSprite);
        _clothSDImage->gameObject().SetActive(true);
        return BindAsync(LoadSDImageAsync(Card::SDPose::Good, id), *_clothSDImage, token, true);
    case RewardCategory::BirthdayFlower:
        return ShowTextureAsync(MapBirthdayFlowerMaster::Get(id)->GetTexturePath(), Fit::Artwork, token);
    case RewardCategory::DigRankLevel:
        _digRankImage->SetActive(true);
        // This layer needs no texture, so there is nothing to wait for.
        return Done();
    case RewardCategory::Bgm:
        return symbol("bgm");
    case RewardCategory::AudioDrama:
        return symbol("audio_drama");
    }
    return Done(); // a category from a newer server
}

// Shows one of three looks, each with the rarity icon. A plain card is a single picture in the
// main image. A duplicate has a base sprite, the card's picture and a cover. A parameter
// overwriter has a back image and the card's `LimitBreak` illustration.
Task<> StockIcon::ShowCardAsync(int id, RewardCategory category, CancellationToken token) {
    Card card;
    card.Id = id;
    _cardRarityIcon->Show(card);
    if (category == RewardCategory::Card)
        return ShowTextureAsync(card.GetIconImagePath(), Fit::Artwork, std::move(token));

    const bool isStack = category == RewardCategory::DuplicateCard;
    if (isStack)
        ShowSprite(_cardStackBaseSprite);
    else
        card.IllustType = CardIllustType::LimitBreak;
    _cardStackCoverImage->gameObject().SetActive(isStack);
    SetActiveFromParent(*_cardParameterOverwriterBackImage, !isStack);
    // The two looks have separate image objects, both hidden by `Clear`, so only the chosen one is
    // activated.
    RawImage& picture = isStack ? *_cardStackImage : *_cardParameterOverwriterIcon;
    picture.gameObject().SetActive(true);
    return BindAsync(LoadIconImageAsync(card), picture, std::move(token));
}

Task<> StockIcon::ShowTextureAsync(const std::string& path, Fit fit, CancellationToken token) {
    const float scale = fit == Fit::Symbol ? _symbolScale : 1;
    // Set on every call because icons are reused: after a symbol at the default scale of 0.78,
    // artwork has to return to 1.
    _iconImage->transform().SetLocalScale({scale, scale, 1});
    return BindAsync(TextureCache::Instance().GetOrLoadAsync(path), *_iconImage, std::move(token), fit == Fit::Symbol);
}

// Base and default sprites are drawn at the symbol scale, whatever was shown before.
void StockIcon::ShowSprite(std::shared_ptr<Sprite> sprite) {
    _iconImage->transform().SetLocalScale({_symbolScale, _symbolScale, 1});
    BindSprite(std::move(sprite), *_iconImage);
}

} // namespace Zav
