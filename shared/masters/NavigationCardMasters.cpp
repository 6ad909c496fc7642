/*
 * Registers the tables of navigation card and character lines and of backgrounds, resolves the
 * cards and characters that rows refer to, and ranks voice categories.
 */
#include "shared/masters/NavigationCardMasters.h"

#include "framework/assetmanagement/MasterTable.h"
#include "shared/masters/CardMaster.h"

using namespace Shared;

MASTER(NavigationCardNotifyMaster)
MASTER(NavigationCardVoiceMaster)
MASTER(Live2DUIChatMaster)
MASTER(Live2DCustomBackgroundMaster)

namespace Shared {

RowOf<CardMaster> NavigationCardNotifyMaster::Card() const { return CardMaster::Get(CardId); }
RowOf<CardMaster> NavigationCardVoiceMaster::Card() const { return CardMaster::Get(CardId); }
RowOf<CharacterMaster> Live2DUIChatMaster::Character() const { return CharacterMaster::Get(CharacterId); }

// Neither the dates nor `UnlockStackCount` are checked here, so the list can include lines that
// are out of term or still locked.
std::vector<NavigationCardVoiceMaster::Row> NavigationCardVoiceMaster::GetList(const CardMaster& card) {
    return Where([&](auto& row) { return row->CardId == card.Id; }).ToList();
}

int GetOrder(NavigationCardVoiceCategory category) {
    using enum NavigationCardVoiceCategory;
    // The place in this array is the rank: `BirthdaySelf` gets 0 and `Idle` 13. A category missing
    // here would get 99 and rank behind them.
    constexpr std::array Order{
        BirthdaySelf,        EventRankingFixed, TimeSignal, Time,    Weekday, EventPoint, EventRankingAbove,
        EventRankingBetween, EventRankingBelow, Present,    Mission, Voltage, Talk,       Idle};
    constexpr int Last = 99;
    auto place = std::ranges::find(Order, category);
    return place == Order.end() ? Last : int(place - Order.begin());
}

} // namespace Shared
