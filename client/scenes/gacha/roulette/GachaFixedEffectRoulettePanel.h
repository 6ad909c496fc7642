#pragma once
#include "client/scenes/gacha/roulette/FesGachaRouletteListView.h"
#include "client/scenes/gacha/roulette/RouletteBase.h"
#include "shared/masters/GachaMaster.h"

namespace Zav {

/// The wheels of a festival gacha. The gacha screen uses it to list the wheels, and the draw animation spins the one
/// that was reached.
class GachaFixedEffectRoulettePanel : public RouletteBase {
  public:
    static constexpr std::string_view TemplatePath = "scenes/gacha/roulette/FixedEffect";

    // For viewing the wheels: call the first function once, and the second to open the panel.
    void InitializeConfirmation();
    void ShowConfirmation(GachaMaster::Row gachaMaster, int gaugeAmount);
    void UpdateView(FesGachaBuffTriggerMaster::Row triggerMaster);

    /// Opens the panel and spins a trigger's wheel to a row of `FesGachaBuffLotteryMaster`. Completes when the panel is
    /// hidden again, or at once for an unknown trigger or prize.
    Task<> SpinAsync(int triggerId, int hitId);

    MORE_FIELDS(RouletteBase, _diskImage, _rewardImage, _rouletteList, _currentRouletteName, _rouletteListOpenButton,
                _defaultButtonCover, _screenSizeButtonCover, _rouletteListOpenButtonArrow)

  private:
    void OpenList(bool isOpen);
    /// Enables the selection of a wheel, which is only possible when viewing them.
    void EnableList(bool isEnabled);

    Ptr<RawImage> _diskImage, _rewardImage;
    Ptr<FesGachaRouletteListView> _rouletteList;
    Ptr<Label> _currentRouletteName;
    Ptr<Button> _rouletteListOpenButton;
    /// Receive taps while the list is closed, and while it is open.
    Ptr<Image> _defaultButtonCover, _screenSizeButtonCover;
    Ptr<RectTransform> _rouletteListOpenButtonArrow;
    std::shared_ptr<FesGachaRouletteListContext> _context;
};

} // namespace Zav
