#pragma once
#include "localserver/game/Events.h"

namespace LocalServer {

/// Rewards that are delivered at the first visit of home after a date.
struct DeliveryOrdered {
    std::vector<Reward> rewards;
    std::string message;
    DateTime date;
};

} // namespace LocalServer
