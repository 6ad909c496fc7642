#pragma once
#include "shared/outgame/Enums.h"
#include "shared/player/Inventory.h"

namespace Shared {

struct GachaCard {
    int CardId = 0;
    GachaCardStatus Status = GachaCardStatus::NewCard;

    FIELDS(CardId, Status)
};

struct GachaSelectBonusStatus {
    int DrawCount = 0; ///< towards the next bonus
    int CurrentMaxValue = 0;

    FIELDS(DrawCount, CurrentMaxValue)
};

struct GachaAuditionCount {
    int LimitCount = 0;
    int AuditionCount = 0;

    FIELDS(LimitCount, AuditionCount)
};

/// The player's progress in all gachas. Maps are keyed by gacha unless noted otherwise.
struct GachaStatus {
    OrderedMap<int, int> BonusCounts;
    OrderedMap<int, int> LimitCounts; ///< draws made, by row of the draw table
    OrderedMap<int, DateTime> OverrideEndDate;
    OrderedMap<int, GachaSelectBonusStatus> SelectBonusCounts;
    OrderedMap<int, std::vector<int>> RouletteIds; ///< won so far
    OrderedMap<int, GachaAuditionCount> AuditionCounts;
    OrderedMap<int, int> RandomBonusCounts;
    OrderedMap<int, int> FesGachaGaugeAmounts;
    OrderedMap<int, std::vector<int>> RemasterGachaStatus; ///< the picked cards; 0 in an empty slot
    OrderedMap<int, int> SelectGachaBonusCounts;
    GachaSelectMaxValueUpdateReason SelectMaxValueUpdateReason = GachaSelectMaxValueUpdateReason::None;
    OrderedMap<int, int> ExtraBonusCounts; ///< by group of extra bonuses

    // The protocol does not prescribe the field order.
    FIELDS(BonusCounts, LimitCounts, OverrideEndDate, SelectBonusCounts, RouletteIds, AuditionCounts, RandomBonusCounts,
           FesGachaGaugeAmounts, RemasterGachaStatus, SelectGachaBonusCounts, SelectMaxValueUpdateReason,
           ExtraBonusCounts)
};

/// The result of a draw.
struct GachaResponse {
    std::vector<GachaCard> DrawCards;
    std::vector<std::shared_ptr<Card>> Cards;
    OrderedMap<int, int> Stocks;
    OrderedMap<int, int> DuplicateCards;
    Shared::Inventory Inventory;
    int LimitCount = 0;
    int BonusCount = 0;
    std::optional<GachaSelectBonusStatus> SelectBonusCount;
    int SelectGachaBonusCounts = 0;
    std::vector<Reward> PickupMemberDuplicateBonuses;
    int RouletteId = 0;
    std::vector<std::vector<GachaCard>> AuditionCards; ///< one for each pass, the current one last
    int64_t LogId = 0;
    int RandomBonusCount = 0;
    int RandomBonusId = 0;
    int FesGachaGaugeAmount = 0;
    int FesTriggerId = 0;
    int FesLotteryId = 0;
    int EffectId = 0;
    bool IsHitPickupMember = false;
    std::vector<std::pair<Reward, std::vector<Reward>>> ConvertedRewards;
    std::vector<int> RemasterGachaStatus;
    std::vector<int> ReceivedExtraBonusDetailIds;

    // The protocol does not prescribe the field order.
    FIELDS(DrawCards, Cards, Stocks, DuplicateCards, Inventory, LimitCount, BonusCount, SelectBonusCount,
           SelectGachaBonusCounts, PickupMemberDuplicateBonuses, RouletteId, AuditionCards, LogId, RandomBonusCount,
           RandomBonusId, FesGachaGaugeAmount, FesTriggerId, FesLotteryId, EffectId, IsHitPickupMember,
           ConvertedRewards, RemasterGachaStatus, ReceivedExtraBonusDetailIds)
};

struct GachaSelectBonusResponse {
    GachaSelectBonusStatus SelectBonusCount;
    Shared::Inventory Inventory;
    int SelectGachaBonusCounts = 0;

    FIELDS(SelectBonusCount, Inventory, SelectGachaBonusCounts)
};

struct CashBackResponse {
    bool IsSuccess = false;
    int CashBackAmount = 0;

    FIELDS(IsSuccess, CashBackAmount)
};

// The draw rates, as texts without their percent signs.

struct GachaRarityRateDetail {
    std::string RarityName;
    std::string Rate;

    FIELDS(RarityName, Rate)
};

struct GachaSingleCardRate {
    int CardMasterId = 0;
    std::string AltCardName;
    std::string RateNumber;

    FIELDS(CardMasterId, AltCardName, RateNumber)
};

struct GachaSingleCardRatesSection {
    std::string RarityName;
    std::vector<GachaSingleCardRate> CardRates;

    FIELDS(RarityName, CardRates)
};

struct GachaRateTab {
    std::string TabName;
    std::string Description;
    std::vector<GachaRarityRateDetail> RarityRates;
    std::vector<GachaSingleCardRatesSection> LotteryCardSections;
    bool IsAppliedRouletteEffects = false;

    FIELDS(TabName, Description, RarityRates, LotteryCardSections, IsAppliedRouletteEffects)
};

struct GachaRateDetailResponse {
    std::vector<GachaRateTab> RateTabs;

    FIELDS(RateTabs)
};

// The gacha that draws from a box until it is empty.

struct BoxGachaStatus {
    int StepNumber = 0;               ///< which box, from 1
    OrderedMap<int, int> LeftRewards; ///< by row of the box's table
    int SelectedJackpotId = 0;        ///< 0 or less for none

    bool GotJackpot() const;
    bool IsEmpty() const { return LeftCount() == 0; }
    bool CanDraw(int drawCount) const { return LeftCount() >= drawCount; }
    int64_t LeftCount() const;

    FIELDS(StepNumber, LeftRewards, SelectedJackpotId)
};

struct BoxGachaResponse {
    Shared::Inventory Inventory;
    std::vector<int> GotRewardIds;

    FIELDS(Inventory, GotRewardIds)
};

} // namespace Shared
