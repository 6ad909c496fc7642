/*
 * Puts each new canvas one above the highest of the adjusters that still exist, or at the minimum
 * order. Destroyed adjusters are removed first, because the loop reads the canvases of the rest.
 */
#include "client/ui/effects/SortingOrderAdjuster.h"

COMPONENT(Zav::SortingOrderAdjuster)

namespace Zav {

void SortingOrderAdjuster::Awake() {
    static std::vector<Ptr<SortingOrderAdjuster>> adjusters;
    std::erase_if(adjusters, [](const auto& adjuster) { return !adjuster; });
    int order = MinSortOrder;
    for (const auto& other : adjusters)
        order = std::max(order, other->_canvas->SortingOrder() + 1);
    _canvas->SetSortingOrder(order);
    adjusters.emplace_back(*this);
}

} // namespace Zav
