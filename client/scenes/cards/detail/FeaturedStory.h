#pragma once
#include "client/Namespace.h"
#include "engine/ui/Event.h"
#include "shared/masters/EventMaster.h"
#include "shared/player/Card.h"

namespace Zav {

/// Returns the event whose story features the card, or null.
EventMaster::Row GetFeaturedEvent(const Card& card);
/// A click opens the chapters of that event.
void BindFeaturedStory(const Event<>& click, EventMaster::Row event);

} // namespace Zav
