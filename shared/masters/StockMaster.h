#pragma once
#include "shared/masters/MasterBase.h"

namespace Shared {

ENUM(StockCategory, Diamond, Fragment, Exp, SkillExp, LimitBreak, VoltageRecovery, Boost, MusicShop, Event, GachaTicket,
     Random, ParameterLevelUp, CardStack, RavePointRecovery, RaveBoost, FreeGachaPlayValue, Sugoroku, Exchange,
     DifficultUnlock, TesselTicket, TicketBoost, Other = 99)

struct StockMaster : MasterBase<int, StockMaster> {
    int Id = 0;
    std::string Name;
    std::string Summary;
    StockCategory Category{};
    int ViewCategoryId = 0;
    int Rarity = 0;          ///< the only rarity that it serves, or 0
    int BuffCharacterId = 0; ///< the only character that it serves, or 0
    int Exp = 0;
    int RecoveryAmount = 0;
    int ConsumeAmount = 0;
    int MaxAmount = 0;
    int SugorokuItemId = 0;
    DateTime StartDate;
    DateTime EndDate;

    FIELDS(Id, Name, Summary, Category, ViewCategoryId, Rarity, BuffCharacterId, Exp, RecoveryAmount, ConsumeAmount,
           MaxAmount, SugorokuItemId, StartDate, EndDate)
};

} // namespace Shared
