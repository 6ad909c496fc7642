/*
 * Builds one cell per category and per spot from two templates, and marks the selected ones. A
 * click only changes the model's selected spot; the highlighting follows when `UpdateView` is
 * called with that spot.
 */
#include "client/scenes/club/customize/ClubCustomizeSpotSelector.h"

#include "framework/helpers/EnumHelper.h"

COMPONENT(Zav::ClubCustomizeSpotSelector)

namespace Zav {

using Zarodor::Helpers::EnumHelper;

void ClubCustomizeSpotSelector::Initialize(std::shared_ptr<ClubCustomizeModel> context) {
    // A category without spots gets no cell. The others select their first spot when clicked, so
    // the selected spot and category always match.
    for (const auto category : EnumHelper::GetValues<ClubItemSpotCategory>())
        if (const auto first =
                ClubItemSpotMaster::FirstOrDefault([=](const auto& spot) { return spot->Catgory == category; }))
            _categoryCells[category] = _categoryCellBase->Clone(
                EnumHelper::GetName(category), [context, first] { context->SelectedSpot.SetValue(first); });
    for (const auto& spot : ClubItemSpotMaster::GetList())
        _spotCells[spot] = _spotCellBase->Clone(spot->Name, [context, spot] { context->SelectedSpot.SetValue(spot); });
    _categoryCellBase->gameObject().Destroy();
    _spotCellBase->gameObject().Destroy();
}

void ClubCustomizeSpotSelector::UpdateView(ClubItemSpotMaster::Row selectedSpot) {
    for (const auto& [category, cell] : _categoryCells)
        cell->SetSelected(category == selectedSpot->Catgory);
    for (const auto& [spot, cell] : _spotCells) {
        // Only the spots of the selected category are visible.
        cell->gameObject().SetActive(spot->Catgory == selectedSpot->Catgory);
        cell->SetSelected(spot == selectedSpot);
    }
}

} // namespace Zav
