#pragma once
#include "client/ui/lists/SelectableList.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "shared/masters/FesGachaMasters.h"

namespace Zav {

/// A wheel of a festival gacha, with its state.
struct FesGachaRouletteModel {
    FesGachaBuffTriggerMaster::Row TriggerMaster;
    bool IsCurrent = false;     ///< the next draw starts it
    bool IsNextSpecial = false; ///< the next wheel that can be reached
    int remainingGaugeValue = 0;
};

struct FesGachaRouletteListContext {
    FesGachaBuffTriggerMaster::Row PresentedTrigger; ///< the trigger whose wheel is displayed
};

class FesGachaRouletteListCell
    : public SelectableListItemViewBase<FesGachaRouletteModel, std::shared_ptr<FesGachaRouletteListContext>> {
  public:
    void UpdateData(const FesGachaRouletteModel& data) override;

    FIELDS(own(_button), _nextBalloon, _nextBalloonText, _buttonImage, _buttonSprites, _rouletteName)

  private:
    Ptr<GameObject> _nextBalloon;
    Ptr<Label> _nextBalloonText;
    Ptr<Image> _buttonImage;
    // Each has an entry for normal rows, and one for the displayed row:
    std::vector<std::shared_ptr<Sprite>> _buttonSprites;
    std::vector<Ptr<Label>> _rouletteName;
};

/// Lists the wheels of a festival gacha.
class FesGachaRouletteListView
    : public SelectableVerticalGridListManager<FesGachaRouletteListCell, FesGachaRouletteModel,
                                               std::shared_ptr<FesGachaRouletteListContext>> {};

} // namespace Zav
