#pragma once
#include "engine/core/Fields.h"
#include "shared/player/Enums.h"

namespace Shared {

struct Reward {
    RewardCategory Category{};
    int Id = 0;
    int Num = 0;
    bool NeedsPrefixFreeDiamond = false;
    Shared::EpisodeCategory EpisodeCategory{}; ///< of an episode, whose `Id` is only unique among its kind

    std::string Name() const;
    /// The name, with the amount if that is more than one.
    std::string NameAndNum() const;

    FIELDS(Category, Id, Num, NeedsPrefixFreeDiamond, EpisodeCategory)
};

/// Puts what follows a prefix in brackets, such as a card's name, on a line of its own.
std::string BreakBehindPrefix(std::string_view name);

} // namespace Shared
