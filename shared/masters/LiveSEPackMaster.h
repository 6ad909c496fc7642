#pragma once
#include "shared/masters/MasterBase.h"

namespace Shared {

ENUM(LiveSEPackCategory, SoundEffect = 1 NAMED("Sound Effect"), CharacterVoice NAMED("Character Voice"), Collabo)

/// The term and the price of a pack. Keyed by pack.
struct LiveSEPackPurchaseMaster : MasterBase<int, LiveSEPackPurchaseMaster> {
    int Id = 0;
    DateTime StartDate;
    DateTime EndDate;
    int RequiredStockId = 0;
    int RequiredAmount = 0;

    FIELDS(Id, StartDate, EndDate, RequiredStockId, RequiredAmount)
};

struct LiveSEPackMaster : MasterBase<int, LiveSEPackMaster> {
    int Id = 0;
    std::string Name;
    std::string Summary;
    LiveSEPackCategory Category{};
    DateTime StartDate;
    DateTime EndDate;

    /// Every player has it.
    bool IsDefault() const { return Id == 1; }

    /// Null for a pack that is not sold.
    LiveSEPackPurchaseMaster::Row PurchaseMaster() const { return LiveSEPackPurchaseMaster::GetOrDefault(Id); }
    std::string GetTexturePath() const { return Format("ondemand/livese_icon/livese_icon_{0:D6}.jpg", Id); }

    FIELDS(Id, Name, Summary, Category, StartDate, EndDate)
};

} // namespace Shared
