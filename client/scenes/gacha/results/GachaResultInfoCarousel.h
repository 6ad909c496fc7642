#pragma once
#include "client/scenes/gacha/results/GachaResultInfoPanel.h"
#include "client/ui/controls/PrerenderredCarousel.h"

namespace Zav {

/// One result of a gacha.
struct GachaResultInfoCarouselCellData {
    GachaResponse Response;
    std::vector<GachaCard> DrawCards;
    GachaDrawMaster::Row DrawMaster;
    std::function<void()> OnShowCardAnimation; ///< runs when all cards have appeared; without it there is no reveal
};

class GachaResultInfoCarouselCellView : public PrerenderedCarouselCellView<GachaResultInfoCarouselCellData> {
  public:
    /// Fills the panel. Completes when its pictures are there.
    Task<> InitializeAsync();
    Task<> PlayShowCardAnimationAsync(CancellationToken cancellationToken);

    FIELDS(_panel)

  protected:
    void Render() override {} // the panel is filled with the data

  private:
    Ptr<GachaResultInfoPanel> _panel;
};

class GachaResultInfoCarouselCell
    : public PrerenderedCarouselCell<GachaResultInfoCarouselCellView, GachaResultInfoCarouselCellData> {};

/// The results of a gacha, side by side.
class GachaResultInfoCarousel
    : public PrerenderredCarousel<GachaResultInfoCarouselCellView, GachaResultInfoCarouselCellData> {
  public:
    Task<> SetDataAsync(std::vector<GachaResultInfoCarouselCellData> dataList);
    /// Reveals the cards of each result that is new.
    Task<> PlayShowAnimationAsync(CancellationToken cancellationToken);

  private:
    std::vector<Ptr<GachaResultInfoCarouselCellView>> Shown() const {
        return {_cachedViews.begin(), _cachedViews.begin() + ItemCount()};
    }
};

} // namespace Zav
