#pragma once
#include "shared/GameDay.h"
#include "shared/masters/MasterBase.h"
#include "shared/player/Enums.h"
#include "shared/player/Reward.h"

namespace Shared {

struct ExchangeMaster;
struct UserResponse;

ENUM(ExchangeFilterType, None, CharacterFilter)

struct ExchangeItemMaster : MasterBase<int, ExchangeItemMaster> {
    int Id = 0;
    int ExchangeId = 0;
    Shared::RewardCategory RewardCategory{};
    int RewardId = 0;
    int RewardAmount = 0;
    int ExchangeCount = 0; ///< how often; 0 for any number
    DateSelectCategory ResetType = DateSelectCategory::None;
    int ResetValue = 0;
    bool Recommend = false;
    int RequiredStockId1 = 0;
    int RequiredAmount1 = 0;
    int RequiredStockId2 = 0;
    int RequiredAmount2 = 0;
    int RequiredStockId3 = 0;
    int RequiredAmount3 = 0;
    int RequiredStockId4 = 0;
    int RequiredAmount4 = 0;
    std::vector<int> PrerequisiteItems;
    int FilterValue = 0;
    DateTime PreStartDate; ///< from here on it is shown, if given
    DateTime StartDate;
    DateTime EndDate;

    RowOf<ExchangeMaster> Exchange() const;
    /// Stocks and amounts.
    std::vector<std::pair<int, int>> GetRequiredStocks() const;
    /// The reward for this player. A card that the player already owns becomes a spare copy.
    Reward ToReward(const UserResponse& player) const;

    DateTime DisplayStartDate() const { return HasPreStart() ? PreStartDate : StartDate; }
    bool IsPreStart(DateTime now) const { return HasPreStart() && PreStartDate <= now && now < StartDate; }
    bool IsValidDisplayTerm(DateTime now) const { return DisplayStartDate() <= now && now <= EndDate; }
    bool IsExchangeableTerm(DateTime now) const { return StartDate <= now && now <= EndDate; }

    std::string GetPollingPlaceCandidateImagePath() const;

    FIELDS(Id, ExchangeId, RewardCategory, RewardId, RewardAmount, ExchangeCount, ResetType, ResetValue, Recommend,
           RequiredStockId1, RequiredAmount1, RequiredStockId2, RequiredAmount2, RequiredStockId3, RequiredAmount3,
           RequiredStockId4, RequiredAmount4, PrerequisiteItems, FilterValue, PreStartDate, StartDate, EndDate)

  private:
    bool HasPreStart() const { return PreStartDate != DateTime() && PreStartDate < StartDate; }
};

/// A shop in which players exchange stocks, or a place where they vote with them.
struct ExchangeMaster : MasterBase<int, ExchangeMaster> {
    int Id = 0;
    std::string Name;
    std::string CategoryName;
    int Order = 0;
    bool IsTabVisible = false;
    bool IsPollingPlace = false;
    bool IsSecret = false;
    std::string SecretName;
    int DeliveryEffectId = 0;
    DateTime DeliveryDate;
    bool ShowPollingGauge = false;
    std::vector<std::string> GaugeColorCodes;
    std::string NotFoundMessage;
    std::vector<ExchangeFilterType> FilterType;

    std::vector<ExchangeItemMaster::Row> GetItems() const;
    /// The stocks that pay for its present offers.
    std::vector<int> GetRequiredStocks(DateTime now) const;
    /// The period in which it has offers.
    std::pair<DateTime, DateTime> GetTerm() const;
    std::string GetBannerImagePath() const;

    FIELDS(Id, Name, CategoryName, Order, IsTabVisible, IsPollingPlace, IsSecret, SecretName, DeliveryEffectId,
           DeliveryDate, ShowPollingGauge, GaugeColorCodes, NotFoundMessage, FilterType)
};
bool IsValidTerm(const ExchangeMaster& shop, DateTime now);

} // namespace Shared
