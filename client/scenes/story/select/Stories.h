#pragma once
#include "client/api/DateTimeHelper.h"
#include "client/data/player/ChapterSelectableEpisode.h"
#include "client/data/player/Player.h"
#include "shared/masters/ChapterEpisodeMasters.h"
#include "shared/masters/EpisodeMaster.h"

// The rules that the story selection screens share: what is listed, and what is new.

namespace Zav::Stories {

/// Event points that meet every condition.
inline constexpr int AllPoints = std::numeric_limits<int>::max();

/// Whether one of the episodes is open and unread.
template <class Rows> bool HasNew(const Rows& episodes) {
    return HasNewEpisode(episodes, *Player::Data(), AllPoints, DateTimeHelper::Now());
}
// Whether a released story of that kind, or of that generation, has such an episode.
bool HasNew(EventEpisodeType type);
bool HasNew(EventEpisodeGeneration generation);

/// The stories of a kind, in table order. An event that retells another's story needs `ForceShowBanner`.
std::vector<EventMaster::Row> GetEvents(EventEpisodeType type);
/// Whether the event has a story of its own, which is released or announced.
bool IsListed(const EventMaster& event);
/// The newest listed event of each kind of side story, newest first.
std::vector<EventMaster::Row> GetAnotherStories();

/// The points that unlock a listed story. They only matter while the running event retells it.
int GetPoints(const EventMaster& event);
/// Everybody who appears in an event's episodes, once each.
std::vector<int> GetCharacters(const EventMaster& event);

/// Null for a card without an episode.
EpisodeMaster::Row GetRow(const IChapterSelectableEpisodeMaster& episode);

template <class Row> std::vector<RowOf<IChapterSelectableEpisodeMaster>> ToChapters(const std::vector<Row>& rows) {
    return {rows.begin(), rows.end()};
}

/// Opens the reviews of an episode. The player can start reading `episodes` from there.
void OpenReviews(EpisodeMaster::Row episode, std::vector<Episode> episodes);

} // namespace Zav::Stories
