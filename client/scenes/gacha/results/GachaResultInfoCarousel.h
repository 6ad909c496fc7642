#pragma once
#include "client/scenes/gacha/results/GachaResultInfoPanel.h"
#include "client/ui/controls/PrerenderredCarousel.h"

namespace Zav {

/// One of the results of a gacha.
struct GachaResultInfoCarouselCellData {
    GachaResponse Response;
    std::vector<GachaCard> DrawCards;
    GachaDrawMaster::Row DrawMaster;
    std::function<void()> OnShowCardAnimation; ///< called when all cards have appeared; empty to skip the reveal
    bool IsDecided = false;                    ///< whether a preliminary result was accepted or discarded
};

class GachaResultInfoCarouselCellView : public PrerenderedCarouselCellView<GachaResultInfoCarouselCellData> {
  public:
    /// Fills the panel. Completes when its images are loaded.
    Task<> InitializeAsync();
    Task<> PlayShowCardAnimationAsync(CancellationToken cancellationToken);

    FIELDS(_panel)

  protected:
    void Render() override {} // `InitializeAsync` fills the panel

  private:
    Ptr<GachaResultInfoPanel> _panel;
};

class GachaResultInfoCarouselCell
    : public PrerenderedCarouselCell<GachaResultInfoCarouselCellView, GachaResultInfoCarouselCellData> {};

/// The results of a gacha in a carousel.
class GachaResultInfoCarousel
    : public PrerenderredCarousel<GachaResultInfoCarouselCellView, GachaResultInfoCarouselCellData> {
  public:
    Task<> SetDataAsync(std::vector<GachaResultInfoCarouselCellData> dataList);
    /// Reveals the cards of each new result.
    Task<> PlayShowAnimationAsync(CancellationToken cancellationToken);

  private:
    std::vector<Ptr<GachaResultInfoCarouselCellView>> Shown() const {
        return {_cachedViews.begin(), _cachedViews.begin() + ItemCount()};
    }
};

} // namespace Zav
