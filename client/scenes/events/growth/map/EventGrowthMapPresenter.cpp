#include "client/scenes/events/growth/map/EventGrowthMapPresenter.h"

COMPONENT(Zav::EventGrowthMapPresenter)

namespace Zav {

Task<> EventGrowthMapPresenter::InitializeAsync(EventMaster::Row) { NotBuilt("the map of a growth event"); }

} // namespace Zav
