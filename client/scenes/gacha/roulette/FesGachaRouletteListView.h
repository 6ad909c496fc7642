#pragma once
#include "client/ui/lists/SelectableList.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "shared/masters/FesGachaMasters.h"

namespace Zav {

/// A wheel of a festival gacha, and whether the next draws reach it.
struct FesGachaRouletteModel {
    FesGachaBuffTriggerMaster::Row TriggerMaster;
    bool IsCurrent = false;     ///< the next draw sets it off
    bool IsNextSpecial = false; ///< the first one that lies ahead
    int remainingGaugeValue = 0;
};

struct FesGachaRouletteListContext {
    FesGachaBuffTriggerMaster::Row PresentedTrigger; ///< whose wheel is on show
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
    // Each for a row that is not on show, and for the one that is.
    std::vector<std::shared_ptr<Sprite>> _buttonSprites;
    std::vector<Ptr<Label>> _rouletteName;
};

/// The wheels of a festival gacha.
class FesGachaRouletteListView
    : public SelectableVerticalGridListManager<FesGachaRouletteListCell, FesGachaRouletteModel,
                                               std::shared_ptr<FesGachaRouletteListContext>> {};

} // namespace Zav
