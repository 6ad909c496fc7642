#pragma once
#include "client/Namespace.h"
#include "shared/masters/EventMaster.h"
#include "shared/masters/IChapterSelectableEpisodeMaster.h"
#include "shared/player/Episode.h"

namespace Zav {

/// A story in a selection of chapters, as the player finds it there.
struct ChapterSelectableEpisode {
    EpisodeStatus Status = EpisodeStatus::Locked;
    RowOf<IChapterSelectableEpisodeMaster> Master;

    Episode ToEpisode() const;
};

struct EventEpisodes {
    /// As far as the player has read, with the one that comes next, and a locked one in place of all others.
    std::vector<ChapterSelectableEpisode> Display;
    std::vector<ChapterSelectableEpisode> All;
};

/// Stories by chapter. Of an event, points only hold back those of its own time.
EventEpisodes GetEventEpisodes(std::vector<RowOf<IChapterSelectableEpisodeMaster>> episodes, int eventPoints,
                               EventMaster::Row event = nullptr);

} // namespace Zav
