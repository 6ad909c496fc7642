/*
 * Decides which event stories a player may read, by the event's unlock date or else by what is
 * already open to that player.
 */
#include "shared/events/EventStories.h"

#include "framework/assetmanagement/MasterTable.h"
#include "shared/masters/ChapterEpisodeMasters.h"
#include "shared/masters/EpisodeMaster.h"
#include "shared/player/UserResponse.h"

namespace Shared {

// A story that started outside the event, whose first and last moments both count as inside, gets
// `INT_MAX`, which no requirement can exceed.
int CountStoryPoints(const EventMaster& event, const EpisodeMaster& episode, int points) {
    const bool hasBegunWithIt = event.StartDate <= episode.StartDate && episode.StartDate <= event.EndDate;
    return hasBegunWithIt ? points : INT_MAX;
}

bool IsStoryReleased(const EventMaster& event, const UserResponse& player, DateTime now) {
    if (event.StoryUnlockDate <= now)
        return true;
    const auto episodes = event.GetEpisodes();
    // `all_of` holds for an empty list, so an event without episodes is ruled out first.
    return !episodes.empty() &&
           std::ranges::all_of(episodes, [&](auto& it) { return IsOpenTo(player, EpisodeCategory::Event, it->Id); });
}

std::vector<EventMaster::Row> GetReleasedStories(const UserResponse& player, DateTime now) {
    return EventMaster::Where([&](auto& event) { return IsStoryReleased(*event, player, now); }).ToList();
}

} // namespace Shared
