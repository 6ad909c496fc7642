#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/scenes/events/growth/map/EventGrowthMapBlockCarousel.h"
#include "engine/ui/Label.h"

namespace Zav {

/// A block in the view of the whole map. It counts the steps that lead to it, and shows the player's pin.
class EventGrowthMapBlockCarouselCellForPopup : public EventGrowthMapBlockCarouselCell {
  public:
    void UpdateContent(const EventGrowthMapBlockModel& model) override;
    bool IsBossDead() const override { return Index() <= _currentBlockIndex; }

    MORE_FIELDS(EventGrowthMapBlockCarouselCell, _myPin, _pinPlace, _textBlockIndex)

  private:
    /// Above whoever stands on the block.
    void PlacePin();

    Ptr<RectTransform> _myPin;
    Ptr<Transform> _pinPlace;   ///< where it stands
    Ptr<Label> _textBlockIndex; ///< is shown with its parent
    int _currentBlockIndex = 0;
    bool _isTweenSet = false; ///< the pin bounces
};

/// The whole map, through which the player scrolls.
class EventGrowthMapViewPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Completes when the popup is open.
    Task<> ShowAsync(std::vector<EventGrowthMapBlockModel> blocks, int currentBlockIndex);

    MORE_FIELDS(ZavPopupContentBase, _blockCarousel, _goCurrentButton)

  private:
    Ptr<EventGrowthMapBlockCarousel> _blockCarousel;
    Ptr<Button> _goCurrentButton;
};

} // namespace Zav
