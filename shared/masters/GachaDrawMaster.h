#pragma once
#include "shared/masters/GachaMaster.h"
#include "shared/masters/MasterBase.h"
#include "shared/masters/StockMaster.h"
#include "shared/player/Reward.h"

namespace Shared {

ENUM(GachaRouletteType, PickUpUp = 1, RarityUp, StockPresent)

/// A result of a gacha's roulette, which affects its next steps.
struct GachaRouletteMaster : MasterBase<int, GachaRouletteMaster> {
    int Id = 0;
    GachaRouletteType Type{};
    int TargetId = 0;
    int EffectValue = 0;
    int DrawLimit = 0;

    bool IsStock() const { return Type == GachaRouletteType::StockPresent; }
    std::string GetName() const;
    std::string GetDescription(int totalSteps) const;

    FIELDS(Id, Type, TargetId, EffectValue, DrawLimit)
};

/// One of the buttons of a gacha.
struct GachaDrawMaster : MasterBase<int, GachaDrawMaster> {
    int Id = 0;
    int GachaId = 0;
    int StockId = 0;
    int StockAmount = 0;
    std::vector<int> DrawAmounts; ///< how many cards come from each of its tables
    int DrawLimit = 0;
    bool IsResetLimitEveryday = false;
    bool IsResetLimitEveryMonth = false;
    std::vector<int> RouletteTargetIds;
    std::vector<int> BonusStockIds;
    std::vector<int> BonusStockAmounts;
    // The refund for sharing the result.
    int ShareCashBackStockId = 0;
    int ShareCashBackPerStockCount = 0;
    std::string ShareCashBackText;

    GachaMaster::Row Gacha() const { return GachaMaster::Get(GachaId); }
    StockMaster::Row Stock() const { return StockMaster::Get(StockId); }
    std::vector<GachaRouletteMaster::Row> RouletteTargets() const {
        return GetRows<GachaRouletteMaster>(RouletteTargetIds);
    }

    FIELDS(Id, GachaId, StockId, StockAmount, DrawAmounts, DrawLimit, IsResetLimitEveryday, IsResetLimitEveryMonth,
           RouletteTargetIds, BonusStockIds, BonusStockAmounts, ShareCashBackStockId, ShareCashBackPerStockCount,
           ShareCashBackText)
};

/// The price of restarting an audition. Keyed by draw.
struct AuditionGachaResetMaster : MasterBase<int, AuditionGachaResetMaster> {
    int Id = 0;
    int StockId = 0;
    int StockAmount = 0;

    StockMaster::Row Stock() const { return StockMaster::Get(StockId); }

    FIELDS(Id, StockId, StockAmount)
};

/// Rewards for draws in any of several gachas.
struct GachaExtraBonusGroupMaster : MasterBase<int, GachaExtraBonusGroupMaster> {
    int Id = 0;
    std::vector<int> GachaIds;

    FIELDS(Id, GachaIds)
};
struct GachaExtraBonusDetailMaster : MasterBase<int, GachaExtraBonusDetailMaster> {
    int Id = 0;
    int GroupId = 0;
    int NeededCount = 0;
    std::vector<int> RewardIds;
    bool IsHot = false;

    FIELDS(Id, GroupId, NeededCount, RewardIds, IsHot)
};

/// How players choose a gacha's featured cards. Keyed by gacha.
struct RemasterGachaPickupMaster : MasterBase<int, RemasterGachaPickupMaster> {
    int GachaId = 0;
    int ConfirmedExplanationWordId = 0;
    int Amount = 0;
    int SelectedCardsRate = 0;
    int OtherCardsRate = 0;

    GachaMaster::Row Gacha() const { return GachaMaster::Get(GachaId); }
    /// Null if there is no text.
    GachaExplanationWordMaster::Row ConfirmedExplanationWord() const;
    /// Whether every slot has a card.
    bool IsMaxSelected(std::span<const int> selectedCards) const;

    FIELDS(GachaId, ConfirmedExplanationWordId, Amount, SelectedCardsRate, OtherCardsRate)
};

/// Keyed by gacha and card.
struct RemasterGachaMemberMaster : MasterBase<std::tuple<int, int>, RemasterGachaMemberMaster> {
    int GachaId = 0;
    int CardId = 0;
    bool Selectable = false;

    GachaMaster::Row Gacha() const { return GachaMaster::Get(GachaId); }
    RowOf<CardMaster> Card() const;

    FIELDS(GachaId, CardId, Selectable)
};

/// An effect that announces a gacha's result.
struct GachaEffectMaster : MasterBase<int, GachaEffectMaster> {
    int Id = 0;
    std::string ImageEffectFileName;
    std::string SoundEffectFileName;

    /// The image and the sound; both empty for 0.
    static std::pair<std::string, std::string> GetEffectFileNames(int effectId);

    FIELDS(Id, ImageEffectFileName, SoundEffectFileName)
};

/// One possible outcome of a random stock.
struct RandomStockMaster : MasterBase<int, RandomStockMaster> {
    int Id = 0;
    int OriginalStockId = 0;
    int StockId = 0;
    int Amount = 0;
    int Rate = 0;
    Shared::RewardCategory RewardCategory{};

    Reward ToReward() const { return {RewardCategory, StockId, Amount}; }

    FIELDS(Id, OriginalStockId, StockId, Amount, Rate, RewardCategory)
};

} // namespace Shared
