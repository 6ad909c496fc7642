#pragma once
#include "client/Namespace.h"
#include "engine/ui/Event.h"
#include "shared/masters/EventMaster.h"
#include "shared/player/Card.h"

namespace Zav {

/// The event whose story features the card; none when there is none.
EventMaster::Row GetFeaturedEvent(const Card& card);
/// The click opens the chapters of that event.
void BindFeaturedStory(const Event<>& click, EventMaster::Row event);

} // namespace Zav
