#pragma once
#include "engine/core/Fields.h"
#include "shared/player/Enums.h"

namespace Shared {

struct EpisodeMaster;

struct Episode {
    EpisodeCategory Category{};
    int Id = 0;
    EpisodeStatus Status = EpisodeStatus::Locked;
    /// The story command behind which the episode goes on when it was left for a live; empty from its start.
    std::string GoToAfterCommandType;

    /// None when the story is in no table.
    std::shared_ptr<const EpisodeMaster> Master() const;
    std::string ScenarioResourceName() const;

    FIELDS(Category, Id, Status)
};

} // namespace Shared
