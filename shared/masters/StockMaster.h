#pragma once
#include "shared/masters/MasterBase.h"

namespace Shared {

ENUM(StockCategory, Diamond, Fragment, Exp, SkillExp, LimitBreak, VoltageRecovery, Boost, MusicShop, Event, GachaTicket,
     Random, ParameterLevelUp, CardStack, RavePointRecovery, RaveBoost, FreeGachaPlayValue, Sugoroku, Exchange,
     DifficultUnlock, TesselTicket, TicketBoost, Other = 99)

struct Inventory;

struct StockViewCategoryMaster : MasterBase<int, StockViewCategoryMaster> {
    int Id = 0;
    std::string Name;

    FIELDS(Id, Name)
};

struct StockMaster : MasterBase<int, StockMaster> {
    static constexpr int FreeDiamondId = 1;
    static constexpr int MasterPaidDiamondId = 2; ///< stands for all paid diamonds
    // The medals that buy songs. Those named Own cannot buy songs for others.
    static constexpr int CoverMusicMedalId = 701;
    static constexpr int CoverOwnMusicMedalId = 702;
    static constexpr int InstMusicMedalId = 703;
    static constexpr int InstOwnMusicMedalId = 704;
    static constexpr int CollaboOwnMusicMedalId = 9903;
    static constexpr int SpecialBingoCardId = 9812;
    static constexpr int CoinId = 9901;
    static constexpr int SoundShellId = 9902;
    static constexpr int BuffExpMultiplier = 25;
    static constexpr int BuffSkillExpMultiplier = 5;
    static constexpr std::array DiamondIds{1, 2, 3, 4, 5, 6, 7, 8, 9};
    static constexpr std::array PaidDiamondIds{2, 3, 4, 5, 6, 7, 8, 9};

    int Id = 0;
    std::string Name;
    std::string Summary;
    StockCategory Category{};
    int ViewCategoryId = 0;
    int Rarity = 0;          ///< the only rarity that it works for, or 0
    int BuffCharacterId = 0; ///< the only character that it works for, or 0
    int Exp = 0;
    int RecoveryAmount = 0;
    int ConsumeAmount = 0;
    int MaxAmount = 0;
    int SugorokuItemId = 0;
    DateTime StartDate;
    DateTime EndDate;

    StockViewCategoryMaster::Row ViewCategory() const { return StockViewCategoryMaster::GetOrDefault(ViewCategoryId); }

    /// How much of this stock a player can spend, including substitutes.
    int GetStockNumOnConsume(const Inventory& held) const;
    /// The name of what would be spent: the first held substitute once the stock itself is used up.
    static std::string GetNextConsumeName(int stockId, const Inventory& held);

    std::string GetTexturePath() const;
    std::string GetFramelessIconPath() const;

    FIELDS(Id, Name, Summary, Category, ViewCategoryId, Rarity, BuffCharacterId, Exp, RecoveryAmount, ConsumeAmount,
           MaxAmount, SugorokuItemId, StartDate, EndDate)
};

} // namespace Shared
