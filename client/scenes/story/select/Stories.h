#pragma once
#include "client/api/DateTimeHelper.h"
#include "client/data/player/ChapterSelectableEpisode.h"
#include "client/data/player/Player.h"
#include "shared/masters/ChapterEpisodeMasters.h"
#include "shared/masters/EpisodeMaster.h"

// Rules shared by the story selection screens: which stories are listed, and which are new.

namespace Zav::Stories {

/// The number of event points that unlocks everything.
inline constexpr int AllPoints = std::numeric_limits<int>::max();

/// Whether any of the episodes is unlocked and unread.
template <class Rows> bool HasNew(const Rows& episodes) {
    return HasNewEpisode(episodes, *Player::Data(), AllPoints, DateTimeHelper::Now());
}
// Whether a released story of that type or generation has such an episode.
bool HasNew(EventEpisodeType type);
bool HasNew(EventEpisodeGeneration generation);

/// The stories of a type, in table order. An event that repeats another event's story is only included with
/// `ForceShowBanner`.
std::vector<EventMaster::Row> GetEvents(EventEpisodeType type);
/// Whether an event's story can be read; until then it is only announced.
bool IsReleased(const EventMaster& event);
/// Whether the event has its own story, which is released or announced.
bool IsListed(const EventMaster& event);
/// The newest listed event of each type of side stories, newest first.
std::vector<EventMaster::Row> GetAnotherStories();

/// The player's points for unlocking a listed story. They only matter while the running event repeats it.
int GetPoints(const EventMaster& event);
/// The player's points for unlocking any story, as they are now.
Task<int> FetchPointsAsync(EventMaster::Row event);
/// The ids of all characters in an event's episodes, without duplicates.
std::vector<int> GetCharacters(const EventMaster& event);

/// Null for a card without an episode.
EpisodeMaster::Row GetRow(const IChapterSelectableEpisodeMaster& episode);

template <class Row> std::vector<RowOf<IChapterSelectableEpisodeMaster>> ToChapters(const std::vector<Row>& rows) {
    return {rows.begin(), rows.end()};
}

/// Opens the reviews of an episode. The player can read from there what `findReadable` returns, which is asked again
/// when the player comes back.
void OpenReviews(EpisodeMaster::Row episode, std::function<Task<std::vector<Episode>>()> findReadable);

} // namespace Zav::Stories
