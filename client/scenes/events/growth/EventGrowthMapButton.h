#pragma once
#include "client/Namespace.h"
#include "client/ui/effects/UISoftMaskImage.h"
#include "engine/ui/controls/Button.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/events/EventGrowth.h"
#include "shared/masters/EventMaster.h"
#include "shared/player/Card.h"

namespace Zav {

/// The face of a member, or an empty slot.
class EventGrowthMemberIcon : public Component {
  public:
    /// Completes when the picture is loaded. Null shows an empty slot.
    Task<> SetDataAsync(std::shared_ptr<Card> card);

    FIELDS(_cardIcon, _emptyIcon)

  private:
    Ptr<UISoftMaskImage> _cardIcon;
    Ptr<Image> _emptyIcon;
    Zarodor::AutoCancellationTokenSource _canceller{*this};
};

/// The members of the last run, and the button that leads to the map: to the running run, or through the decks to a new
/// one.
class EventGrowthMapButton : public Component {
  public:
    void Initialize(std::shared_ptr<EventGrowthData> data, EventMaster::Row master);
    const Ptr<Button>& MapButton() const { return _mapButton; }

    /// Opens the decks for a new run.
    static Task<> StartNewGrowth(std::shared_ptr<EventGrowthData> data, EventMaster::Row master);

    FIELDS(many(4, _memberIcons), _mapButton, _mapButtonImage, _mapButtonSprites)

  private:
    Task<> OpenMapAsync();

    std::vector<Ptr<EventGrowthMemberIcon>> _memberIcons; ///< by slot; their parent is shown once all are filled
    Ptr<Button> _mapButton;
    Ptr<Image> _mapButtonImage;
    std::vector<std::shared_ptr<Sprite>> _mapButtonSprites; ///< the second one is for the last day

    std::shared_ptr<EventGrowthData> _data;
    EventMaster::Row _master;
    bool _isBusy = false;
};

} // namespace Zav
