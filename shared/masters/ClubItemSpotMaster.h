/*
 * Defines the places where club equipment goes and which of them are interchangeable. CanSet
 * compares spots by MergedId, so two spots match when they are the same or are both discs.
 */
#pragma once
#include "shared/masters/MasterBase.h"

namespace Shared {

ENUM(ClubItemSpotCategory, Club = 1 NAMED("Your club"), DJ NAMED("DJ Equipment"), Stage NAMED("On Stage"), Ceiling,
     OutFrame NAMED("Out Frame"))

struct ClubItemSpotMaster : MasterBase<int, ClubItemSpotMaster> {
    int Id = 0;
    std::string Name;
    // The zero default matches no named category, since those start at 1.
    ClubItemSpotCategory Catgory{};

    static constexpr int BackgroundId = 11;
    static constexpr int MonitorId = 12;
    static constexpr int LeftDiskId = 22;
    static constexpr int RightDiskId = 23;
    static constexpr int SpeakersId = 32;
    static constexpr int LeftCornerId = 33;
    static constexpr int RightCornerId = 34;
    static constexpr int FrameId = 51;

    /// The discs of the DJ's desk take the same items.
    bool IsDisk() const { return Id == LeftDiskId || Id == RightDiskId; }
    // Maps 23 to 22 and leaves other ids alone, so CanSet accepts 22 with 23 in either direction.
    int MergedId() const { return Id == RightDiskId ? LeftDiskId : Id; }
    bool CanSet(const ClubItemSpotMaster& other) const { return MergedId() == other.MergedId(); }

    FIELDS(Id, Name, Catgory)
};

} // namespace Shared
