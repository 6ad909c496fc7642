#pragma once
#include "client/ui/controls/SlidingWindow.h"
#include "engine/ui/RawImage.h"
#include "shared/masters/GachaMaster.h"
#include "shared/outgame/Gacha.h"

namespace Zav {

class GachaBonusGaugeContainer;
class GachaTopRouletteView;

/// The window with the gauges and the wheel of a gacha.
class GachaTopSlidingWindow : public SlidingWindow {
  public:
    Task<> UpdateDataAsync(GachaMaster::Row master, std::shared_ptr<const GachaStatus> status);

    void Start() override;

    MORE_FIELDS(SlidingWindow, _fesRouletteGachaBanner, _gachaGauges, _rouletteView)

  private:
    Ptr<RawImage> _fesRouletteGachaBanner;
    Ptr<GachaBonusGaugeContainer> _gachaGauges;
    Ptr<GachaTopRouletteView> _rouletteView;
    int _requests = 0;
};

} // namespace Zav
