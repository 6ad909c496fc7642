/*
 * Fills a carousel with a panel for each gacha result and reveals their cards. SetDataAsync has to
 * come first, because it hands the data to the views before they load. Loading and reveal run side
 * by side in the views that hold an item, and both tasks end with the slowest view.
 */
#include "client/scenes/gacha/results/GachaResultInfoCarousel.h"

COMPONENT(Zav::GachaResultInfoCarouselCellView)
COMPONENT(Zav::GachaResultInfoCarouselCell)
COMPONENT(Zav::GachaResultInfoCarousel)

namespace Zav {

Task<> GachaResultInfoCarouselCellView::InitializeAsync() {
    co_await _panel->PrepareGachaResultsAsync(_data.Response, _data.DrawCards, _data.DrawMaster,
                                              !_data.OnShowCardAnimation, true);
    // Preparing the panel may show the shells, so hiding them has to come after it.
    if (_data.IsDecided)
        _panel->HideShells();
}

Task<> GachaResultInfoCarouselCellView::PlayShowCardAnimationAsync(CancellationToken cancellationToken) {
    return _panel->PlayShowAnimationAsync(_data.OnShowCardAnimation, std::move(cancellationToken));
}

Task<> GachaResultInfoCarousel::SetDataAsync(std::vector<GachaResultInfoCarouselCellData> dataList) {
    SetData(dataList);
    std::vector<Task<>> tasks;
    for (const auto& view : Shown())
        tasks.push_back(view->InitializeAsync());
    return WhenAll(std::move(tasks));
}

Task<> GachaResultInfoCarousel::PlayShowAnimationAsync(CancellationToken cancellationToken) {
    std::vector<Task<>> tasks;
    for (const auto& view : Shown())
        tasks.push_back(view->PlayShowCardAnimationAsync(cancellationToken));
    return WhenAll(std::move(tasks));
}

} // namespace Zav
