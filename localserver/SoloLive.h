#pragma once
#include "localserver/Player.h"
#include "shared/live/LiveFinish.h"
#include "shared/live/LiveResult.h"

namespace LocalServer {

// A live of one player: what it costs, and what comes of it.

LiveStartResponse StartSoloLive(Player& player, const LiveStartRequest& request);
/// A live can be finished once. One that was lost brings nothing.
LiveResult FinishLive(Player& player, const LiveFinishRequest& request);

/// Whether a chart of the highest difficulty is open to the player, as all others are.
bool IsOpen(const Player& player, int chartId);
/// The best songs of the player together.
int GetTotalRating(const Player& player);

} // namespace LocalServer
