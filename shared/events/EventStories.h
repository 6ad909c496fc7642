#pragma once
#include "shared/masters/EventMaster.h"

// When the stories of an event can be read, by the same rules in the game and on the server:
// - While the event runs, the stories that began with it take its points.
// - Afterwards they are released to everybody.
// - What was open to a player once stays open, also after the event has got a later date for its next round.

namespace Shared {

struct EpisodeMaster;
struct UserResponse;

/// The points that count for a story while `event` shows it: `points`, or as many as it takes if it is from another
/// time.
int CountStoryPoints(const EventMaster& event, const EpisodeMaster& episode, int points);

/// Whether the player can read the event's stories without its points.
bool IsStoryReleased(const EventMaster& event, const UserResponse& player, DateTime now);
std::vector<EventMaster::Row> GetReleasedStories(const UserResponse& player, DateTime now);

} // namespace Shared
