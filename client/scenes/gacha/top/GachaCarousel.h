#pragma once
#include "client/ui/controls/SlideOpenCarousel.h"
#include "engine/ui/RawImage.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/masters/GachaMaster.h"

namespace Zav {

/// A gacha in the carousel, shown as its banner.
class GachaCarouselCell : public CarouselCell<GachaMaster::Row> {
  public:
    void UpdateContent(const GachaMaster::Row& itemData) override;

    MORE_FIELDS(CarouselCell<GachaMaster::Row>, _newBadge, _banner, optional(_selectedFrame))

  private:
    Ptr<GameObject> _newBadge, _selectedFrame;
    Ptr<RawImage> _banner;
    Zarodor::AutoCancellationTokenSource _canceller{*this};
};

class GachaCarousel : public SlideOpenCarousel<GachaMaster::Row> {
  public:
    /// The gachas that the player has seen. Their banners have no badge.
    void SetCheckedIds(std::set<int> ids) { _checkedIds = std::move(ids); }
    bool IsChecked(int gachaId) const { return _checkedIds.contains(gachaId); }

  private:
    std::set<int> _checkedIds;
};

} // namespace Zav
