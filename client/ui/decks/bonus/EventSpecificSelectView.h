#pragma once
#include "client/Namespace.h"
#include "engine/core/Component.h"
#include "engine/core/Stream.h"
#include "shared/masters/EventMaster.h"
#include "shared/masters/IParameterBonusMaster.h"

namespace Zav {

/// Lets the player select one of several bonuses in an event, for example one per boss, for displaying a deck.
class EventSpecificSelectView : public Component {
  public:
    /// `bonusMaster` is selected at first, if it belongs to the event.
    virtual Task<> InitializeAsync(EventMaster::Row eventMaster, RowOf<IParameterBonusMaster> bonusMaster) = 0;
    /// Called when a deck was shown.
    virtual void UpdateDeck() = 0;

    const Stream<RowOf<IParameterBonusMaster>>& OnChangeSpecific() const { return _onChangeSpecific; }

  protected:
    Subject<RowOf<IParameterBonusMaster>> _onChangeSpecific;
};

} // namespace Zav
