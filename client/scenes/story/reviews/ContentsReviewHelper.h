#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "shared/masters/EpisodeMaster.h"
#include "shared/outgame/Episodes.h"

namespace Zav {

/// Addresses review boards. All episodes of one event, one character, or one unit and season share a board.
struct ContentsReviewHelper {
    /// Throws when the episode's unit, event, card or character is in no table.
    static EpisodeCommentCommonRequest GetEpisodeCommentCommonRequestData(const EpisodeMaster::Row& episodeMaster);
    static int GetTargetId(const EpisodeMaster::Row& episodeMaster);
    static EpisodeCommentCategory CategoryToRequest(EpisodeCategory category);
};

/// One comment of the page that is shown. Its cell and the popups that act on it share it.
struct ReviewCellModel {
    EpisodeComment Comment; ///< with a profile
    EpisodeMaster::Row Master;
    /// Set by the cell that shows the comment.
    std::function<void()> OnReported = nullptr;
};

/// Loads the current page of comments again.
using ReloadComments = std::function<Task<>()>;

} // namespace Zav
