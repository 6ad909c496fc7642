#pragma once
#include "client/scenes/gacha/roulette/GachaRoulettePanel.h"
#include "shared/outgame/Gacha.h"

namespace Zav {

/// A part of the gacha screen: the effects won so far in a step-up gacha, and the wheel of its next step.
class GachaTopRouletteView : public Component {
  public:
    static constexpr std::string_view TemplatePath = "scenes/gacha/roulette/TopRoulette";

    /// Hides the view when no step has a wheel.
    Task<> RenderAsync(std::vector<GachaDrawMaster::Row> steps, std::vector<int> rouletteIds,
                       std::shared_ptr<const GachaStatus> gachaStatus);

    FIELDS(_itemList, _detailButton, _rouletteConfirmButton, link(_panel))

  private:
    Ptr<GachaRouletteItemListView> _itemList;
    Ptr<Button> _detailButton, _rouletteConfirmButton;
    Ptr<GachaRoulettePanel> _panel; ///< placed elsewhere in the screen, because it covers everything
};

} // namespace Zav
