/*
 * Fills the item cells of the customizing lists and creates the cells that select a spot. An item
 * cell takes its frame from the shared model, while the owner of a spot cell tells it through
 * SetSelected whether it is chosen.
 */
#include "client/scenes/club/customize/ClubCustomizeCells.h"

#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/ui/club/ClubItemView.h"
#include "client/ui/lists/CenterInRow.h"

COMPONENT(Zav::ClubCustomizeItemListCell)
COMPONENT(Zav::ClubCustomizeSpotCell)

namespace Zav {

void ClubCustomizeItemListCell::UpdateData(const std::shared_ptr<ClubItem>& item) {
    _item = item;
    // Without a context no item counts as placed.
    const bool isPlaced = Context() && Context()->SelectedSpotCurrentItemId() == item->Id;
    // The update may arrive after the cell is gone or has been given another item, so it is
    // ignored unless the cell still shows the same one.
    const auto refresh = [self = Ptr<ClubCustomizeItemListCell>(*this), item] {
        if (self && self->_item == item)
            self->UpdateData(item);
    };
    _itemView->SetDataAsync(item, {.PlayAnimation = isPlaced, .OnUpdate = refresh}, _loadIconCanceller.Token())
        .Forget();
    _selectedFrame->SetActive(isPlaced);
    _favoriteIcon->SetActive(item->IsFavorite);
}

Ptr<ClubCustomizeSpotCell> ClubCustomizeSpotCell::Clone(const std::string& name, std::function<void()> onClick) const {
    ClubCustomizeSpotCell& cell = Zav::Clone(*this);
    // The clone is activated explicitly, so the source cell can stay inactive as a template.
    cell.gameObject().SetActive(true);
    for (const auto& text : cell._nameTexts)
        text->SetText(name);
    AddSE(cell._button->OnClick(), OutgameSE::Select).Subscribe(std::move(onClick));
    return cell;
}

void ClubCustomizeSpotCell::SetSelected(bool isSelected) {
    // This must be tested before _activeObject changes below. It scrolls only on the step from
    // unselected to selected, so selecting the same cell again does not move the row.
    if (isSelected && !_activeObject->IsActive())
        CenterInRowAsync(*this).Forget();
    _activeObject->SetActive(isSelected);
    for (const auto& text : _nameTexts)
        text->SetColor(_nameColors.at(isSelected ? 1 : 0));
}

} // namespace Zav
