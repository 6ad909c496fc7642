#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "shared/masters/EpisodeMaster.h"
#include "shared/outgame/Episodes.h"

namespace Zav {

/// Determines the review board of an episode. All episodes of one event, one character, or one unit and season share a
/// board.
struct ContentsReviewHelper {
    /// Throws when the tables do not contain the episode's unit, event, card or character.
    static EpisodeCommentCommonRequest GetEpisodeCommentCommonRequestData(const EpisodeMaster::Row& episodeMaster);
    static int GetTargetId(const EpisodeMaster::Row& episodeMaster);
    static EpisodeCommentCategory CategoryToRequest(EpisodeCategory category);
};

/// A comment on the displayed page. Its cell and popups share the model.
struct ReviewCellModel {
    EpisodeComment Comment; ///< the profile is always set
    EpisodeMaster::Row Master;
    /// Set by the cell that shows the comment.
    std::function<void()> OnReported = nullptr;
};

/// Loads the current page of comments again.
using ReloadComments = std::function<Task<>()>;

} // namespace Zav
