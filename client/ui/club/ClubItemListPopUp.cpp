#include "client/ui/club/ClubItemListPopUp.h"

#include "client/app/extensions/ComponentExtensions.h"
#include "client/data/player/Player.h"
#include "client/scenes/club/ClubUpgradeItemPresenter.h"
#include "client/ui/cards/CharacterFace.h"
#include "client/ui/club/ClubItemView.h"
#include "client/ui/controls/Tab.h"
#include "framework/extensions/CollectionExtensions.h"
#include "framework/extensions/StringExtensions.h"
#include "framework/scene/SceneManager.h"
#include "shared/masters/CharacterMaster.h"
#include "shared/masters/ClubItemMaster.h"

COMPONENT(Zav::ClubItemListPopUpItemCell)
COMPONENT(Zav::ClubItemListPopUpEffectCell)
COMPONENT(Zav::ClubItemListPopUp)

namespace Zav {
namespace {

Task<Ptr<ClubItemListPopUp>> CreateAsync(GameText title) {
    const auto popup = co_await PopupCreator::CreateAsync<ClubItemListPopUp>();
    popup->SetTitle(std::move(title));
    co_await popup->AddCloseButtonAsync();
    co_return popup;
}

} // namespace

// ---- cells

Task<> ClubItemListPopUpItemCell::CloneInstanceAsync(int spotId, std::shared_ptr<ClubItem> item) const {
    const auto& cell = Clone(*this);
    cell.gameObject().SetActive(true);
    cell._spotName->SetText(ClubItemSpotMaster::Get(spotId)->Name);
    return cell._itemView->SetDataAsync(std::move(item), {.PlayAnimation = true});
}

void ClubItemListPopUpEffectCell::SetData(float effectValue) {
    gameObject().SetActive(true);
    _effectText->SetText(Format(DefinedGameTextType::ClubItemParameterUp, effectValue));
}

void ClubItemListPopUpEffectCell::SetData(int characterId, float effectValue) {
    const auto character = CharacterMaster::Get(characterId);
    BindCharacterFaceAsync(character->CharacterId(), *_characterIcon).Forget();
    _characterName->SetText(character->FullName);
    SetData(effectValue);
}

// ---- the popup

Task<> ClubItemListPopUp::ShowItemsAsync(GameText title, Items items) {
    const auto popup = co_await CreateAsync(std::move(title));
    co_await popup->ShowAsync(std::move(items));
}

Task<> ClubItemListPopUp::ShowDeckAsync(ClubDeck deck, bool hasAttention) {
    const auto popup =
        co_await CreateAsync(Format(DefinedGameTextType::ClubItemList, Zarodor::Extensions::UnableRichText(deck.Name)));
    if (hasAttention)
        popup->SetAttention();
    co_await popup->ShowAsync(std::move(deck));
}

Task<> ClubItemListPopUp::ShowEffectItemsAsync(GameText title, Items items) {
    const auto popup = co_await CreateAsync(std::move(title));
    if (MayLeaveScreen())
        co_await popup->AddUpgradeButtonAsync();
    popup->SetAttention();
    co_await popup->ShowAsync(std::move(items));
}

Task<> ClubItemListPopUp::ShowEffectItemsAsync(GameText title, const OrderedMap<int, int>& itemIds) {
    Items items;
    for (const auto& [spot, id] : itemIds)
        if (const auto item = Zarodor::Extensions::GetOrDefault(Player::Data()->Inventory.ClubItems, id))
            items[spot] = item;
    return ShowEffectItemsAsync(std::move(title), std::move(items));
}

void ClubItemListPopUp::SetAttention() {
    for (const auto& text : {_itemTabInformation, _effectTabInformation}) {
        text->SetText(ToText(DefinedGameTextType::ApplyClubItemViewInLiveDescription));
        text->gameObject().SetActive(true);
    }
}

Task<> ClubItemListPopUp::AddUpgradeButtonAsync() {
    const auto upgrade = co_await AddCloseButtonAsync(DefinedGameTextType::Upgrade, true);
    upgrade->Button().OnClick().Subscribe(
        [] { Zarodor::Scene::SceneManager::LoadSceneAsync<ClubUpgradeItemPresenter>().Forget(); });
}

Task<> ClubItemListPopUp::ShowAsync(ClubDeck deck) { return ShowAsync(Player::Data()->GetClub(deck.DeckId).Items); }

Task<> ClubItemListPopUp::ShowAsync(Items allItems) {
    Items items; // only those that still exist in the tables
    for (const auto& [spotId, item] : allItems)
        if (ClubItemMaster::GetOrDefault(item->Id))
            items[spotId] = item;
    SetTabContent(_tab->Create({ToText(DefinedGameTextType::Items), ToText(DefinedGameTextType::Effect)}), true,
                  _tabContents)
        .AddTo(*this);
    for (const auto& [spotId, item] : items)
        _itemBase->CloneInstanceAsync(spotId, item).Forget();
    _itemEmptyMessage->SetActive(items.empty());

    OrderedMap<std::pair<ClubItemTargetType, int>, float> effects;
    for (const auto& [spotId, item] : items)
        if (const auto detail = item->GetDetail())
            effects[{detail->TargetType, detail->TargetId}] += detail->EffectValue;
    bool isAnyShown = false;
    for (const auto& [target, value] : effects)
        isAnyShown |= ShowEffect(target.first, target.second, value);
    _effectEmptyMesssage->SetActive(!isAnyShown);
    return ShowAsync();
}

bool ClubItemListPopUp::ShowEffect(ClubItemTargetType type, int targetId, float value) {
    if (size_t(type) >= _effectCells.size() || !_effectCells[size_t(type)].Label)
        return false;
    const auto& [label, cells] = _effectCells[size_t(type)];
    const size_t index = type == ClubItemTargetType::Character ? 0 : size_t(targetId);
    if (index >= cells.size() || !cells[index])
        return false;
    label->SetActive(true);
    if (type == ClubItemTargetType::Character)
        Copy(*cells[index], &*_charaParamUpContainer).SetData(targetId, value);
    else
        cells[index]->SetData(value);
    return true;
}

} // namespace Zav
