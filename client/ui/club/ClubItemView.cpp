#include "client/ui/club/ClubItemView.h"

#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/ui/cards/CharacterFace.h"
#include "client/ui/club/ClubItemDetailPopUp.h"
#include "client/ui/controls/Marquee.h"
#include "shared/masters/CharacterMaster.h"

COMPONENT(Zav::ClubItemAbilityIconsView)
COMPONENT(Zav::ClubItemView)
COMPONENT(Zav::ClubItemElement)

namespace Zav {
namespace {

std::string GetSpotNames(const ClubItemSpotMaster& own) {
    std::string names;
    for (const auto& spot : ClubItemSpotMaster::GetList())
        if (spot->CanSet(own))
            names += (names.empty() ? "" : ToText(DefinedGameTextType::ListItemBullet)) + spot->Name;
    return names;
}

void SetText(const Ptr<Label>& label, const std::string& text) {
    if (label)
        label->SetText(text);
}

} // namespace

// ---- ability icons

Task<> ClubItemAbilityIconsView::SetDataAsync(std::shared_ptr<ClubItem> item, CancellationToken token) {
    const bool hasSpecial = item->MaxEffectIndex() > 0;
    SetActiveFromParent(*_specialIconImage, hasSpecial);
    if (hasSpecial) {
        const size_t look = item->EffectIndex > 0;
        BindSprite(look < _specialIconSprites.size() ? _specialIconSprites[look] : nullptr, *_specialIconImage);
        _specialIconText->SetText(std::to_string(item->EffectIndex));
        _specialIconText->gameObject().SetActive(item->EffectIndex >= 1 &&
                                                 ClubItem::GetMaxEffectIndex(item->Master()->MaxLevel()) > 1);
    }
    const auto detail = item->GetDetail();
    const bool hasTarget = detail && detail->TargetId > 0;
    SetActiveFromParent(*_buffIconImage, hasTarget);
    return hasTarget ? SetAbilitySpriteAsync(detail, std::move(token)) : Done();
}

Task<> ClubItemAbilityIconsView::SetAbilitySpriteAsync(RowOf<ClubItemDetailMaster> detail, CancellationToken token) {
    using enum ClubItemTargetType;
    const auto type = detail->TargetType;
    const int id = detail->TargetId;
    _unitLogoIcon->gameObject().SetActive(type == Unit);
    _characterAttributeIcon->gameObject().SetActive(type == Attribute);
    _buffIconImage->gameObject().SetActive(type == Parameter || type == Character || type == All);
    if (type == Unit)
        _unitLogoIcon->Show(id);
    else if (type == Attribute)
        _characterAttributeIcon->Show(id);
    else if (type == Parameter)
        BindSprite(size_t(id) < _characterParameterIconSprites.size() ? _characterParameterIconSprites[size_t(id)]
                                                                      : nullptr,
                   *_buffIconImage);
    else if (type == All)
        BindSprite(_allIconSprite, *_buffIconImage);
    else if (type == Character)
        return BindCharacterFaceAsync(CharacterMaster::Get(id)->CharacterId(), *_buffIconImage, std::move(token));
    return Done();
}

// ---- item view

void ClubItemView::ShowLevels(const ClubItem& item, bool showNext) {
    const auto master = item.Master();
    const int highest = master->MaxLevel();
    SetText(_levelText, Format(_levelFormat, item.Level, highest));
    SetText(_nextLevelText, Format(_levelFormat, item.Level + 1, highest));
    if (_nextLevelText)
        _nextLevelText->gameObject().SetActive(showNext);
    if (_levelTextObject)
        _levelTextObject->SetActive(master->GetDetail(2) != nullptr);

    const auto now = item.GetDetail(), next = master->GetDetail(item.Level + 1);
    SetText(_effectText, now ? now->GetEffectString() : ToText(DefinedGameTextType::None));
    if (showNext && next)
        SetText(_nextLevelEffectText, next->GetEffectString());
}

Task<> ClubItemView::SetDataAsync(std::shared_ptr<ClubItem> item, ClubItemViewOptions options,
                                  CancellationToken token) {
    const auto master = item->Master();
    ShowLevels(*item, options.ShowNextLevelData);
    if (_nameText) {
        const CancellationToken running = _nameLoopTextCanceller.Token();
        _nameText->SetText(master->Name);
        if (options.PlayAnimation)
            PlayMarquee(*_nameText, running);
    }
    if (_spotText)
        _spotText->SetText(GetSpotNames(*master->Spot()));
    SetText(_descriptionText, master->Description);
    if (_detailButton) {
        _onHoldDisposable.Dispose();
        _onHoldDisposable = _detailButton->OnHold().Subscribe([item, options] {
            ClubItemDetailPopUp::OpenAsync(item, options.ShowNextLevelData, options.OnUpdate, true).Forget();
        });
    }
    if (_abilityIconsView)
        _abilityIconsView->SetDataAsync(item, token).Forget();
    if (!_icon)
        return Done();
    const auto bind = [&](RawImage& image) {
        return BindAsync(TextureCache::Instance().GetOrLoadAsync(master->GetIconPath()), image, token);
    };
    return options.ShowNextLevelData && _nextLevelIcon ? WhenAll(bind(*_icon), bind(*_nextLevelIcon)) : bind(*_icon);
}

} // namespace Zav
