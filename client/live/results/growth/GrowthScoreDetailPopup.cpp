/*
 * Lists the cards of a growth battle in a popup, one per cell.
 */
#include "client/live/results/growth/GrowthScoreDetailPopup.h"

#include "client/data/live/ModeInfos.h"
#include "client/ui/events/growth/EventGrowthMemberDeckEditCell.h"

COMPONENT(Zav::GrowthScoreDetailPopup)

namespace Zav {

Task<> GrowthScoreDetailPopup::ShowAsync(std::shared_ptr<LiveStartGrowthInfo> info) {
    SetTitle(DefinedGameTextType::Detail);
    // Cells beyond the list receive null, so three cards still set the fourth cell.
    for (size_t i = 0; i < _cell.size(); ++i)
        _cell[i]->SetData(i < info->AllCards.size() ? info->AllCards[i] : nullptr, int(i));
    co_await AddCloseButtonAsync();
    co_await ShowAsync();
}

} // namespace Zav
