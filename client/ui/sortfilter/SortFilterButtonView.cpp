/*
 * Shows the sort criterion, direction and filter state on the buttons above a list.
 */
#include "client/ui/sortfilter/SortFilterButtonView.h"

#include "shared/DefinedGameTextType.h"

COMPONENT(Zav::SortFilterButtonView)

namespace Zav {

void SortFilterButtonView::SetButtonTexts(const std::string& typeName, SortDirection direction, bool isFilterEnable) {
    SetEnabeDisplay(isFilterEnable);
    _sortTypeText->SetText(typeName);
    _sortDirectionText->SetText(ToText(direction == SortDirection::Ascending ? DefinedGameTextType::AscendingOrder
                                                                             : DefinedGameTextType::DescendingOrder));
    // Without the optional second label, the first stays visible and only its color shows an
    // active filter.
    if (!_sortTypeEnableText)
        return;
    // Both labels get the name, but only one is visible at a time.
    _sortTypeEnableText->SetText(typeName);
    _sortTypeEnableText->gameObject().SetActive(isFilterEnable);
    _sortTypeText->gameObject().SetActive(!isFilterEnable);
}

void SortFilterButtonView::SetEnabeDisplay(bool isFilterEnable) {
    const Color color = isFilterEnable ? _filterEnableColor : _filterDisableColor;
    _sortTypeText->SetColor(color);
    // The icon is optional, so the text color is set before this return.
    if (!_filterIcon)
        return;
    _filterIcon->SetSprite(isFilterEnable ? _filterEnableIcon : _filterDisableIcon);
    _filterIcon->SetColor(color);
}

} // namespace Zav
