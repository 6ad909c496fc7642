#pragma once
#include "shared/masters/MasterBase.h"
#include "shared/player/Enums.h"

namespace Shared {

struct UserResponse;

/// A story that players find in a selection of chapters: one of a unit, an event, a character or a card.
class IChapterSelectableEpisodeMaster {
  public:
    virtual ~IChapterSelectableEpisodeMaster() = default;
    /// The key of its row in `EpisodeMaster`.
    virtual std::pair<EpisodeCategory, int> EpisodeKey() const = 0;
    virtual int GetBackgroundId() const = 0;
    virtual int GetChapterNumber() const = 0;

    bool IsFirstChapter() const { return GetChapterNumber() == 0; }
    std::string GetTextChapterNumber() const { return std::to_string(GetChapterNumber()); }

    /// Whether its conditions are met, with so many points in its event, and its term contains now.
    bool IsAvailable(const UserResponse& player, int eventPoint, DateTime now) const;
    /// Whether it is available but not read yet.
    bool IsNew(const UserResponse& player, int eventPoint, DateTime now) const;
};

template <class Rows> bool HasNewEpisode(const Rows& rows, const UserResponse& player, int eventPoint, DateTime now) {
    return std::any_of(rows.begin(), rows.end(), [&](auto& row) { return row->IsNew(player, eventPoint, now); });
}

} // namespace Shared
