/*
 * Shows a shop's offers in a grid and, in shops that have it, filters them by character. The list
 * keeps the unfiltered items, so a change of filter can start again from the full set. A cell
 * fills itself from its current model, which its button handlers also read, and publishes taps on
 * the price. The list passes these on, so that a listener need not know the cells.
 */
#include "client/scenes/shops/exchange/ExchangeItemListView.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/saves/LiveSEPackSaveData.h"
#include "client/live/options/se/LiveSEPresetListPopup.h"
#include "client/scenes/characters/clothes/CharacterClothSelectPresenter.h"
#include "client/ui/sortfilter/CharacterFilterPopup.h"
#include "client/ui/sortfilter/SortFilterButtonView.h"
#include "client/ui/stocks/ExchangeItemSubView.h"
#include "engine/scene/Look.h"
#include "shared/masters/ClothMaster.h"

COMPONENT(Zav::ExchangeItemView)
COMPONENT(Zav::ExchangeItemListView)

namespace Zav {
namespace {

/// True for costumes, and for cards with their own costume.
bool CanTryOn(const ExchangeItemMaster& offer) {
    return offer.RewardCategory == RewardCategory::Cloth ||
           (offer.RewardCategory == RewardCategory::Card && CardMaster::Get(offer.RewardId)->ClothCardId == 0);
}

} // namespace

// ---- an offer

void ExchangeItemView::Start() {
    // The handlers are connected once and read _model when they run, so they stay correct when the
    // cell is given another offer.
    for (const auto& stock : _requiredStocks)
        stock->OnClickCell().Subscribe([this](const auto& click) { _onClickRequiredItemView.Publish(click); });
    // A tap on the icon counts as a tap on the whole cell, but not while the button is unable to
    // react.
    _subView->OnClickIcon().Subscribe([this] {
        if (_button->CanReact())
            _button->Click();
    });
    AddSE(_tryOnButton->OnClick()).Subscribe([this] { TryOn(); });
    AddSE(_sePreviewButton->OnClick()).Subscribe([this] { PreviewSE(); });
}

void ExchangeItemView::UpdateData(const ExchangeItemPtr& model) {
    _model = model;
    const ExchangeItemMaster& offer = *model->Master;
    const auto shop = offer.Exchange();
    const int remaining = model->RemainingCount();
    const bool isLocked = model->GetConditionCard() != nullptr, isAnnounced = offer.IsPreStart(DateTimeHelper::Now());

    // Both states of each element are set, not just the visible one, because the cell may still
    // show its previous offer.
    _subView->UpdateData(model->Master);
    _tryOnButton->gameObject().SetActive(CanTryOn(offer));
    // In a secret shop the button stays visible but cannot be used.
    _tryOnButton->SetInteractable(!shop->IsSecret);
    _sePreviewButton->gameObject().SetActive(offer.RewardCategory == RewardCategory::LiveSEPack);
    ShowRemaining(*shop, remaining);
    const std::string reset = DateTimeHelper::GetResetItemDetailString(offer.ResetType, offer.ResetValue);
    _resetDate->SetText(reset);
    _resetDate->gameObject().SetActive(!reset.empty());
    ShowPrice(_requiredStocks, offer.GetRequiredStocks());

    _recommendedBadge->SetActive(offer.Recommend);
    _exchangeCoverObject->SetActive(isAnnounced);
    _exchangeableDateText->SetText(Format(DefinedGameTextType::ExchangeItemPreRelease, offer.StartDate));
    _cover->SetActive(isLocked);
    _buttonText->SetText(GameText(isLocked ? DefinedGameTextType::UnlockCondition : DefinedGameTextType::Exchange));
    // A locked offer stays clickable even if it cannot be exchanged, since its button then stands
    // for the unlock condition. An offer that is only announced is disabled in either case.
    _button->SetInteractable(!isAnnounced && (isLocked || model->CanExchange()));
}

void ExchangeItemView::ShowRemaining(const ExchangeMaster& shop, int remaining) {
    const bool isSoldOut = remaining < 1;
    // An offer whose ExchangeCount is 0 shows the number only when nothing remains. A secret shop
    // hides it even then.
    SetActiveFromParent(*_remainingNum, !shop.IsSecret && (isSoldOut || _model->Master->ExchangeCount > 0));
    _remainingNum->SetText(std::to_string(std::max(remaining, 0)));
    // The label's own colour is stored before the first change. Read later, it could be the
    // sold-out colour, which would then stick to offers that are still available.
    if (!_defaultColor)
        _defaultColor = _remainingNum->Color();
    _remainingNum->SetColor(isSoldOut ? Look::GetColor("danger_soft") : *_defaultColor);
    _soldOutBadge->SetActive(isSoldOut);
}

void ExchangeItemView::TryOn() const {
    // RewardId may belong to a costume or a card. It is looked up as a costume first, and taken as
    // a card if there is none, which matches the two cases that CanTryOn lets through.
    const int id = _model->Master->RewardId;
    const auto cloth = ClothMaster::GetOrDefault(id);
    const auto character = cloth ? cloth->Character() : CardMaster::Get(id)->Character();
    CharacterSceneBase::LoadAsync<CharacterClothSelectPresenter>(
        std::make_shared<CharacterSceneContext>(CharacterMaster::Get(character->CharacterId()), false, id))
        .Forget();
}

void ExchangeItemView::PreviewSE() const {
    auto saved = LiveSEPackSaveData::Load();
    // The pack is selected in the save data before the popup opens, as the popup is given no
    // argument.
    saved.SelectedPackId = _model->Master->RewardId;
    saved.Save();
    engine::Hold([](Held) -> Task<> { co_await ShowPopupAsync<LiveSEPresetListPopup>(); }).Forget();
}

// ---- the list

void ExchangeItemListView::Initialize() {
    // The filter needs both the shop's setting and a button, which is optional in the layout.
    // Otherwise the button, if there is one, is hidden.
    _hasCharaFilter = HasCharaFilterInMaster && _characterFilterButton;
    if (_characterFilterButton)
        _characterFilterButton->gameObject().SetActive(_hasCharaFilter);
    if (_hasCharaFilter) {
        _characterFilterButton->SetEnabeDisplay(CharacterFilterModel().IsFilterEnable());
        AddSE(_characterFilterButton->OnClickSortTypeButton()).Subscribe([this] { EditFilterAsync().Forget(); });
    }
    ExchangeItemGrid::Initialize();
}

Task<> ExchangeItemListView::EditFilterAsync() {
    co_await ShowPopupAndWaitAsync<CharacterFilterPopup>(std::make_shared<CharacterFilterModel>(), false);
    // Starts from the full list, so items removed by the previous filter can return. With
    // fromPresenter set, the filtered result would replace the full list and they would be lost.
    SetList(ApplyCharaFilter(), 0, "", false);
    _characterFilterButton->SetEnabeDisplay(CharacterFilterModel().IsFilterEnable());
}

std::vector<ExchangeItemPtr> ExchangeItemListView::ApplyCharaFilter() const {
    // A copy, because erasing from the member would lose the items for the next filter.
    auto items = _fullItemModels;
    if (!CharacterFilterModel().IsFilterEnable())
        return items;
    const std::vector<int> characterIds = CharacterFilterSaveData::LoadShared()->GetFilteredCharacterIds();
    // With characters 3 and 7 selected, an item with FilterValue 7 stays and one with 5 goes. If
    // the active filter matches no character, the list becomes empty.
    std::erase_if(items, [&](const ExchangeItemPtr& item) {
        return std::ranges::count(characterIds, item->Master->FilterValue) == 0;
    });
    return items;
}

void ExchangeItemListView::SetList(std::vector<ExchangeItemPtr> dataList, float contentPosition,
                                   const std::string& notFoundMessage, bool fromPresenter) {
    // Without a filter the full list is not stored, as EditFilterAsync, which needs it, cannot be
    // started then.
    if (fromPresenter && _hasCharaFilter) {
        _fullItemModels = std::move(dataList);
        dataList = ApplyCharaFilter();
    }
    if (_emptyMessageText && !notFoundMessage.empty())
        _emptyMessageText->SetText(notFoundMessage);
    // Calls the grid's overload with two arguments, not this method again.
    SetList(std::move(dataList), contentPosition);
}

void ExchangeItemListView::ListenTo(ExchangeItemView& cell) {
    ExchangeItemGrid::ListenTo(cell);
    cell.OnClickRequiredItemView().Subscribe([this](const auto& click) { _onClickRequiredItemView.Publish(click); });
}

void ExchangeItemListView::OnScroll(Vector2 normalizedPosition) {
    // The grid handles the scroll first, so listeners are told after it has reacted.
    ExchangeItemGrid::OnScroll(normalizedPosition);
    _onListScroll.Publish();
}

} // namespace Zav
