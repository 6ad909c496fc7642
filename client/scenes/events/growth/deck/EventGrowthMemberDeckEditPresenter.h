#pragma once
#include "client/scenes/events/growth/deck/EventGrowthDeckEditSceneBase.h"

namespace Zav {

class EventGrowthMemberDeckEditCell;

/// The members for a run. The next screen opens once there is one in each slot.
class EventGrowthMemberDeckEditPresenter : public EventGrowthDeckEditSceneBase {
  public:
    MORE_FIELDS(EventGrowthDeckEditSceneBase, many(4, _cells), _nextSceneButton)

  protected:
    Task<> InitializeInternalAsync() override;

  private:
    std::vector<Ptr<EventGrowthMemberDeckEditCell>> _cells; ///< by slot
    Ptr<Button> _nextSceneButton;
};

} // namespace Zav
