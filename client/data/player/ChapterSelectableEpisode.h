#pragma once
#include "client/Namespace.h"
#include "shared/masters/EventMaster.h"
#include "shared/masters/IChapterSelectableEpisodeMaster.h"
#include "shared/player/Episode.h"

namespace Zav {

/// A story in a chapter list, with the player's progress.
struct ChapterSelectableEpisode {
    EpisodeStatus Status = EpisodeStatus::Locked;
    RowOf<IChapterSelectableEpisodeMaster> Master;

    Episode ToEpisode() const;
};

struct EventEpisodes {
    /// The stories that are read or unlocked, the next one, and one locked entry in place of all others.
    std::vector<ChapterSelectableEpisode> Display;
    std::vector<ChapterSelectableEpisode> All;
};

/// Returns the stories by chapter. With an event, only stories of that event's period require points.
EventEpisodes GetEventEpisodes(std::vector<RowOf<IChapterSelectableEpisodeMaster>> episodes, int eventPoints,
                               EventMaster::Row event = nullptr);

} // namespace Zav
