/*
 * Fills cells that compare what the player holds with what an action requires, and hands out such
 * cells from a reusable list. A cell can switch between data and an empty, covered slot in either
 * direction.
 */
#include "client/ui/stocks/RequiredStockList.h"

#include "client/app/ColorPreset.h"
#include "client/app/extensions/TextElementExtensions.h"
#include "client/data/player/Player.h"
#include "framework/extensions/CollectionExtensions.h"

COMPONENT(Zav::RequiredStockCell)
COMPONENT(Zav::RequiredStockList)
COMPONENT(Zav::RequiredStockListElement)

namespace Zav {

void RequiredStockCell::SetData(int id, int requiredAmount, RewardCategory category, HorizontalAlignment alignment) {
    _icon->SetIconAsync(id, true, category).Forget();
    // Duplicates of a card are counted in their own collection, by card id, and not in the stock
    // inventory.
    const int held = category == RewardCategory::DuplicateCard
                         ? Zarodor::Extensions::GetOrDefault(Player::Data()->DuplicateCards(), id)
                         : Player::GetStockNum(id);
    _icon->SetNumText(held);
    SetInt(*_requiredText, requiredAmount);
    _isEnough = held >= requiredAmount;
    // The template's colour is stored before the first change. Reading it on each call would take
    // the shortage colour for the default after a shortage.
    if (!_defaultColor)
        _defaultColor = _stockText->Color();
    _stockText->SetColor(_isEnough ? *_defaultColor : ColorPreset::Shortage);
    _stockText->SetAlignment(alignment, VerticalAlignment::Middle);
    _requiredText->SetAlignment(alignment, VerticalAlignment::Middle);
    // Uncovers a cell that `ResetData` has covered.
    ToggleCover(false);
}

void RequiredStockCell::ToggleCover(bool isShow, const std::string& coverText) {
    _cover->SetActive(isShow);
    _coverText->SetText(coverText);
    _coverText->gameObject().SetActive(isShow && !coverText.empty());
}

void RequiredStockCell::ResetData() {
    _icon->ResetIcon();
    _stockText->SetText("-");
    _requiredText->SetText("-");
    // Without a stored colour, `SetData` has not run yet and the text still has its original
    // colour.
    if (_defaultColor)
        _stockText->SetColor(*_defaultColor);
    ToggleCover(true);
}

RequiredStockCell& RequiredStockList::Add() {
    // A cell from the list may be inactive, so it is activated before it is returned.
    RequiredStockCell& cell = GetCell();
    cell.gameObject().SetActive(true);
    return cell;
}

RequiredStockCell& RequiredStockList::Add(int stockId, int requiredAmount, RewardCategory category) {
    RequiredStockCell& cell = Add();
    cell.SetData(stockId, requiredAmount, category);
    return cell;
}

} // namespace Zav
