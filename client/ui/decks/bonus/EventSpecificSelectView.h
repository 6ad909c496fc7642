#pragma once
#include "client/Namespace.h"
#include "engine/core/Component.h"
#include "engine/core/Stream.h"
#include "shared/masters/EventMaster.h"
#include "shared/masters/IParameterBonusMaster.h"

namespace Zav {

/// In an event with several bonuses, such as one for each boss, it lets the player choose with which a deck is shown.
class EventSpecificSelectView : public Component {
  public:
    /// Begins with `bonusMaster`, if that is one of its own.
    virtual Task<> InitializeAsync(EventMaster::Row eventMaster, RowOf<IParameterBonusMaster> bonusMaster) = 0;
    /// A deck was shown.
    virtual void UpdateDeck() = 0;

    const Stream<RowOf<IParameterBonusMaster>>& OnChangeSpecific() const { return _onChangeSpecific; }

  protected:
    Subject<RowOf<IParameterBonusMaster>> _onChangeSpecific;
};

} // namespace Zav
