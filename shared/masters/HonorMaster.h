#pragma once
#include "shared/masters/MasterBase.h"

namespace Shared {

struct StampCardItemMaster;

ENUM(HonorType, Common NAMED("Normal"), Mission NAMED("DU Zova"), DigRank NAMED("Dig Rank"), Event,
     QvPass NAMED("QvPASS"), Character NAMED("Characters"))
ENUM(HonorEffectType, None, Luster = 10, WhiteSpark = 20, BlackSpark, Twinkle = 30, Bubble = 40, Snow, Rainbow = 50)

/// A title that players wear as a plate.
struct HonorMaster : MasterBase<int, HonorMaster> {
    int Id = 0;
    HonorType Type = HonorType::Common;
    std::string Name;
    std::string Description;
    HonorEffectType EffectType = HonorEffectType::None;
    int ConditionCardId = 0; ///< the card required to get it, or 0
    int DuplicateId = 0;

    static std::string GetTexturePath(int id) { return Format("ondemand/honor/honor_{0:000000}.png", id); }
    std::string GetTexturePath() const { return GetTexturePath(Id); }
    std::string GetEffectPath() const { return Format("honor_effect_{0}", int(EffectType)); }

    FIELDS(Id, Type, Name, Description, EffectType, ConditionCardId, DuplicateId)
};

ENUM(StampCategory, Common, Rare, Collabo)

/// An image that players send to one another.
struct StampMaster : MasterBase<int, StampMaster> {
    int Id = 0;
    StampCategory Category = StampCategory::Common;
    std::string Name;
    std::string Description;
    bool HasVoice = false;
    int DuplicateId = 0;
    std::vector<int> CharacterIds;

    static std::string GetTexturePath(int id) { return Format("ondemand/stamp/stamp_{0:00000}.png", id); }
    std::string GetTexturePath() const { return GetTexturePath(Id); }

    FIELDS(Id, Category, Name, Description, HasVoice, DuplicateId, CharacterIds)
};

/// A card on which players collect a stamp for each day with a live.
struct StampCardMaster : MasterBase<int, StampCardMaster> {
    int Id = 0;
    std::string Title;
    int Order = 0;
    DateTime StartDate;
    DateTime EndDate;

    std::vector<RowOf<StampCardItemMaster>> GetItems() const;
    std::string GetCardPath() const { return Format("ondemand/stamp_card/card/card_{0}.png", Id); }

    FIELDS(Id, Title, Order, StartDate, EndDate)
};

/// Keyed by card and position.
struct StampCardItemMaster : MasterBase<std::tuple<int, int>, StampCardItemMaster> {
    int StampCardId = 0;
    int Sequence = 0;
    std::vector<int> RewardIds;
    std::vector<int> Positions; ///< x and y

    StampCardMaster::Row StampCard() const { return StampCardMaster::Get(StampCardId); }

    FIELDS(StampCardId, Sequence, RewardIds, Positions)
};

} // namespace Shared
