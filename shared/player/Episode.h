#pragma once
#include "engine/core/Fields.h"
#include "shared/player/Enums.h"

namespace Shared {

struct EpisodeMaster;

struct Episode {
    EpisodeCategory Category{};
    int Id = 0;
    EpisodeStatus Status = EpisodeStatus::Locked;
    /// The class of the story command after which the episode resumes, if it was interrupted by a live; otherwise
    /// empty.
    std::string GoToAfterCommandType;

    /// Null when the story is in no table.
    std::shared_ptr<const EpisodeMaster> Master() const;
    std::string ScenarioResourceName() const;

    FIELDS(Category, Id, Status)
};

} // namespace Shared
