#pragma once
#include "client/scenes/gacha/roulette/FesGachaRouletteListView.h"
#include "client/scenes/gacha/roulette/RouletteBase.h"
#include "shared/masters/GachaMaster.h"

namespace Zav {

/// The wheels of a festival gacha. The gacha's screen shows which ones are coming, and the performance of a draw turns
/// the one that was reached.
class GachaFixedEffectRoulettePanel : public RouletteBase {
  public:
    static constexpr std::string_view MadeFrom = "scenes/gacha/roulette/FixedEffect";

    // To look at the wheels. The first call comes once, the second opens the panel.
    void InitializeConfirmation();
    void ShowConfirmation(GachaMaster::Row gachaMaster, int gaugeAmount);
    void UpdateView(FesGachaBuffTriggerMaster::Row triggerMaster);

    /// Opens the panel and turns a trigger's wheel to a row of `FesGachaBuffLotteryMaster`. Completes when the panel is
    /// hidden again, and at once for an unknown trigger or prize.
    Task<> SpinAsync(int triggerId, int hitId);

    MORE_FIELDS(RouletteBase, _diskImage, _rewardImage, _rouletteList, _currentRouletteName, _rouletteListOpenButton,
                _defaultButtonCover, _screenSizeButtonCover, _rouletteListOpenButtonArrow)

  private:
    void OpenList(bool isOpen);
    /// Only the confirmation lets the player choose a wheel.
    void EnableList(bool isEnabled);

    Ptr<RawImage> _diskImage, _rewardImage;
    Ptr<FesGachaRouletteListView> _rouletteList;
    Ptr<Label> _currentRouletteName;
    Ptr<Button> _rouletteListOpenButton;
    Ptr<Image> _defaultButtonCover, _screenSizeButtonCover; ///< take the taps while the list is closed, and open
    Ptr<RectTransform> _rouletteListOpenButtonArrow;
    std::shared_ptr<FesGachaRouletteListContext> _context;
};

} // namespace Zav
