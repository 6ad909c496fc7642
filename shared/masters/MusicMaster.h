#pragma once
#include "shared/live/Enums.h"
#include "shared/masters/MasterBase.h"

namespace Shared {

ENUM(MusicCategory, None, Original, Cover, Game, Instrumental, Collabo NAMED("Base Song"))

struct MusicMaster : MasterBase<int, MusicMaster> {
    int Id = 0;
    std::string Name;
    std::string ReadName; ///< how it is read, for sorting
    MusicCategory Category = MusicCategory::None;
    int UnitId = 0;
    std::string SpecialUnitName; ///< in place of the unit's name
    std::string SpecialUnitReadName;
    std::string Lyrist;
    std::string Composer;
    std::string Arranger;
    std::vector<int> Characters;
    float MusicBpm = 0;
    int DefaultOrder = 0;
    bool CanFairUse = false; ///< may be shown in streams
    bool HasMovie = false;
    bool IsHidden = false;
    bool IsLimitedUnlock = false;
    bool ExcludeChallenge = false;
    std::vector<int> PurchaseBonusIds;
    DateTime UnlockDate;
    DateTime StartDate;
    DateTime EndDate;
    std::string OpenKey; ///< "8d" or "3m"; those of neighbours on the wheel of keys sound well together

    /// Whether two songs can sound at the same time.
    bool MatchesKeyOf(const MusicMaster& other) const;

    bool IsLesson() const { return Id == 1; }
    bool IsVanticLesson() const;
    /// Whether it has charts, and can be played in this section of a medley.
    bool IsValid(ChartSectionType mixSection) const;

    FIELDS(Id, Name, ReadName, Category, UnitId, SpecialUnitName, SpecialUnitReadName, Lyrist, Composer, Arranger,
           Characters, MusicBpm, DefaultOrder, CanFairUse, HasMovie, IsHidden, IsLimitedUnlock, ExcludeChallenge,
           PurchaseBonusIds, UnlockDate, StartDate, EndDate, OpenKey)
};

} // namespace Shared
