#pragma once
#include "client/Namespace.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/controls/Button.h"
#include "shared/masters/EventAggregationBaseMaster.h"

namespace Zav {

/// Chooses how many event items the next live spends in place of voltage.
class EventStockSelectButton : public Component {
  public:
    /// Call once. The button is shown only if the player has a choice.
    void Initialize(LiveStartStockInfo stockInfo);

    /// The chosen amount, halved until the player can pay it.
    int UseAmount() const { return _useAmount; }

    FIELDS(_button, _image, _countText, _balloonText)

  private:
    void UpdateView();

    Ptr<Button> _button;
    Ptr<RawImage> _image;
    Ptr<Label> _countText, _balloonText;
    LiveStartStockInfo _stockInfo;
    int _held = 0, _useAmount = 0;
};

} // namespace Zav
