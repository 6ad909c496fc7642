#pragma once
#include "shared/masters/MasterBase.h"

namespace Shared {

struct UnitMaster : MasterBase<int, UnitMaster> {
    int Id = 0;
    std::string Name;
    std::string ReadName; ///< how it is read, for sorting
    std::string ShortName;
    std::string MainColorCode;
    std::string SubColorCode;
    std::vector<std::string> Summaries; ///< one per season
    bool CanTraining = false;

    /// Whether the unit belongs to this game, rather than being a guest.
    bool IsNormalUnit() const;
    /// Its index in per-unit lists. All guest units share 0.
    int ImageIndex() const { return IsNormalUnit() ? Id : 0; }

    FIELDS(Id, Name, ReadName, ShortName, MainColorCode, SubColorCode, Summaries, CanTraining)
};

/// Keyed by level.
struct UnitExpMaster : MasterBase<int, UnitExpMaster> {
    int Level = 0;
    int TotalExp = 0;

    /// The experience at which a level begins; empty beyond the highest level.
    static std::optional<int> LevelToExp(int level);

    FIELDS(Level, TotalExp)
};

} // namespace Shared
