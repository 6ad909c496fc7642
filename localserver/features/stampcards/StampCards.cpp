// The first cleared live of a day earns a stamp on every card in term.
#include "localserver/features/home/Home.h"
#include "localserver/game/Feature.h"
#include "shared/live/LiveResult.h"
#include "shared/masters/HonorMaster.h"
#include "shared/masters/Term.h"
#include "shared/services/IHomeService.h"

namespace LocalServer {
namespace {

struct StampCards {
    static constexpr std::string_view Key = "StampCards";

    OrderedMap<int, int> sequences; ///< the last stamped slot, by card
    bool isStampedToday = false;

    FIELDS(sequences, isStampedToday)
};

/// The first empty slot of each card in term. A newcomer fills one card after the other.
std::vector<StampCardItemMaster::Row> GetNextSlots(Player& player) {
    std::vector<StampCardItemMaster::Row> slots;
    for (const auto& card : StampCardMaster::GetList()) {
        if (!IsValidTerm(*card, player.now))
            continue;
        const int stamped = player.State<StampCards>().sequences[card->Id];
        const auto items = card->GetItems();
        if (const auto next = std::ranges::find_if(items, [&](auto& item) { return item->Sequence > stamped; });
            next != items.end())
            slots.push_back(*next);
    }
    if (slots.size() > 1 && player.State<Attendance>().IsNewcomer())
        slots.resize(1);
    return slots;
}

/// A card is in progress from its first stamp until it is full.
std::vector<StampCardProgressData> GetProgress(Player& player) {
    auto& cards = player.State<StampCards>();
    std::vector<StampCardProgressData> progress;
    for (const auto& slot : GetNextSlots(player))
        if (const int stamped = cards.sequences[slot->StampCardId]; stamped > 0)
            progress.push_back({slot->StampCardId, stamped, cards.isStampedToday ? 0 : 1});
    return progress;
}

void Stamp(Player& player, const LiveFinished& live) {
    auto& cards = player.State<StampCards>();
    if (!live.isCleared || !live.result.Inventory || player.data.TutorialPhase != TutorialPhase::None ||
        std::exchange(cards.isStampedToday, true))
        return;
    for (const auto& slot : GetNextSlots(player)) {
        cards.sequences[slot->StampCardId] = slot->Sequence;
        live.result.UpdatedStampCards.push_back({slot->StampCardId, slot->Sequence});
        AddChanges(*live.result.Inventory,
                   player.GiveOrSend(ToRewards(slot->RewardIds), StampCardMaster::Get(slot->StampCardId)->Title));
    }
}

} // namespace

FEATURE(StampCardRally) {
    feature.Answer(&IHomeService::GetStampCardProgressAsync, GetProgress);
    feature.On<LiveFinished>(Stamp);
    feature.On<DayBegan>([](Player& player, auto&) { player.State<StampCards>().isStampedToday = false; });
    feature.On<CycleBegan>([](Player& player, const CycleBegan& cycle) {
        cycle.Forget<StampCardMaster>(player.State<StampCards>().sequences);
    });
}

} // namespace LocalServer
