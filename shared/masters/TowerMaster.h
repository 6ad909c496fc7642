/*
 * Declares the towers and their stages. A tower limits which cards may enter and extends the
 * bonuses of ISpecificBonusMaster with one for matching attributes. A stage belongs to a tower
 * through TowerId and lists its songs and rewards by id.
 */
#pragma once
#include "shared/masters/ISpecificBonusMaster.h"
#include "shared/masters/MasterBase.h"

namespace Shared {

// Forward declarations are enough here, since the functions that look these rows up are defined in
// the source file.
struct MusicMaster;
struct RewardMaster;

/// A tower of lives for which only some cards may be used.
struct TowerMaster : MasterBase<int, TowerMaster>, ISpecificBonusMaster {
    int Id = 0;
    std::string Name;
    std::string Category;
    std::vector<int> AvailableCharacterIds; ///< empty for all
    std::vector<int> AvailableAttributeIds; ///< empty for all
    // Empty means that no attribute earns the bonus, unlike the two lists above.
    std::vector<int> BonusAttributeIds;
    // Applies only to cards whose attribute is in BonusAttributeIds.
    int AttributeMatchParameterBonusId = 0;
    bool IsDataInImage = false;
    std::string DateColorCode;
    DateTime StartDate;
    DateTime EndDate;

    bool IsAvailable(const CardMaster& card) const;
    /// Null if there is none.
    ParameterBonusMaster::Row AttributeMatchParameterBonus() const {
        return ParameterBonusMaster::GetOrDefault(AttributeMatchParameterBonusId);
    }
    // The base's percents, plus the attribute bonus where the card matches.
    std::array<int, 3> GetParameterBonusPercents(const CardMaster& card, int stackCount) const override;
    std::string GetBannerPath() const { return Format("ondemand/Tower/Tower_banner_{0}.png", Id); }

    // The list also names inherited fields, such as SpecificBonusCharacterIds and BonusCardIds,
    // which are not declared in this struct.
    FIELDS(Id, Name, Category, AvailableCharacterIds, AvailableAttributeIds, SpecificBonusCharacterIds,
           BonusAttributeIds, BonusCardIds, CharacterMatchParameterBonusId, AttributeMatchParameterBonusId,
           CardMatchParameterBonusIds, IsDataInImage, DateColorCode, StartDate, EndDate)
};

/// Keyed by tower and order.
struct TowerStageMaster : MasterBase<std::tuple<int, int>, TowerStageMaster> {
    int TowerId = 0;
    // Second part of the key, and the number in the name of an unnamed stage.
    int Order = 0;
    // Empty to have StageName build a name from the order.
    std::string Name;
    int TargetScore = 0;
    std::vector<int> MusicIds;
    std::vector<int> RewardIds;

    TowerMaster::Row Tower() const { return TowerMaster::Get(TowerId); }
    std::vector<RowOf<MusicMaster>> Musics() const;
    std::vector<RowOf<RewardMaster>> Rewards() const;
    std::string StageName() const;

    FIELDS(TowerId, Order, Name, TargetScore, MusicIds, RewardIds)
};

} // namespace Shared
