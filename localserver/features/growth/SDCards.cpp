// What remains of a run: SD cards, which replace the parameters of the player's own cards.
#include "localserver/features/growth/GrowthRun.h"
#include "localserver/game/Feature.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/GrowthMasters.h"
#include "shared/services/IEventGrowthService.h"

namespace LocalServer {
namespace {

/// SD cards can be used for as long as the event is shown.
EventMaster::Row RequireShownEvent(Player& player, int eventId) {
    // The three listed phases are the ones in which the requests in this code accept an SD card
    // for the event.
    return RequireEvent(player, eventId, EventType::Growth,
                        {EventPhase::Open, EventPhase::Counting, EventPhase::Results});
}

// Uses the earned SD card on the player's own card. While `newSDCards` holds a second one for the
// same card, the request is refused until `ChooseSDCard` has settled which of the two stays.
std::shared_ptr<Card> OverwriteCard(Player& player, int eventId, int cardId) {
    GrowthState& state = GetGrowthState(player, *RequireShownEvent(player, eventId));
    Require(state.sdCards.contains(cardId) && !state.newSDCards.contains(cardId));
    Card& card = player.GetCard(cardId);
    Require(CanTakeSDCard(card));
    UseSDCard(state, card);
    return player.data.Cards().at(cardId);
}

// Settles the choice that `AddSDCards` leaves when a run earns an SD card for a card that already
// has one. The new one replaces the old or is dropped. Either way its entry goes, which lets
// `OverwriteCard` accept the card again.
void ChooseSDCard(Player& player, int eventId, int cardId, bool isNewOne) {
    GrowthState& state = GetGrowthState(player, *RequireShownEvent(player, eventId));
    const auto won = state.newSDCards.find(cardId);
    Require(won != state.newSDCards.end());
    if (isNewOne)
        state.sdCards[cardId] = won->second;
    // The erase comes last because `won` points to the erased entry.
    state.newSDCards.erase(cardId);
}

/// A veteran has one, and the fully grown card that it is for.
void PrepareVeteran(Player& player) {
    constexpr int Percent = 115;
    for (const auto& event : EventMaster::GetList()) {
        // Only the end date is tested, so an event that has yet to begin is prepared as well.
        if (event->Type != EventType::Growth || player.now >= event->EndDate)
            continue;
        const auto offers = GetGrowthOffers(event->Id);
        const auto owned = std::ranges::find_if(
            offers, [&](const auto& offer) { return player.data.Cards().contains(offer->LockMemberCardId); });
        if (owned == offers.end())
            continue;
        Card& card = player.GetCard((*owned)->LockMemberCardId);
        card.LimitBreakCount = card.Master()->MaxLimitBreakCount();
        card.Level = {card.MaxLevel(), card.LevelToExp(card.MaxLevel()).value_or(0)};
        CardOverwriteParameter& earned = GetGrowthState(player, *event).sdCards[card.Id];
        // The division drops the fraction: a parameter of 333 becomes 333 * 115 / 100 = 382.
        for (const int value : card.GetParameters(std::array{1, 1, 1}))
            earned.Parameters.push_back(value * Percent / 100);
    }
}

} // namespace

// Returns how many members reached their border, including those whose SD card has to wait for a
// choice.
int AddSDCards(GrowthState& state, const std::vector<GrowthMember>& members, EventGrowthData& data) {
    int count = 0;
    for (const GrowthMember& member : members) {
        if (member.TotalValue() < GetSDCardBorder(member.CardId))
            continue;
        ++count;
        CardOverwriteParameter earned{.Parameters = member.Parameters};
        // The skill is noted only if it differs from the card's own. `UseSDCard` takes an unset
        // skill to mean that the SD card brings none.
        if (member.SkillId != 0 && member.SkillId != CardMaster::Get(member.CardId)->SkillId)
            earned.SkillId = member.SkillId;
        // An SD card that is already there is not overwritten; the new one waits, replacing one
        // that waited before. Only those stored at once are also reported in `data`.
        if (state.sdCards.contains(member.CardId))
            state.newSDCards[member.CardId] = std::move(earned);
        else
            state.sdCards[member.CardId] = data.FixedCardOverwriteParameters[member.CardId] = std::move(earned);
    }
    return count;
}

// Needs an entry for the card in `sdCards`, since `at` throws without one.
void UseSDCard(GrowthState& state, Card& card) {
    CardOverwriteParameter earned = state.sdCards.at(card.Id);
    // A card has one skill that is not its own. An SD card without a skill leaves it.
    if (earned.SkillId && card.SugorokuUpdateParameter)
        card.SugorokuUpdateParameter->SkillId.reset();
    else if (!earned.SkillId && card.OverwriteParameter)
        earned.SkillId = card.OverwriteParameter->SkillId;
    // The old overwrite is replaced only now, because its skill may just have been carried over.
    card.OverwriteParameter = std::move(earned);

    state.sdCards.erase(card.Id);
    // A waiting SD card moves up into the free place. `OverwriteCard` refuses such a card
    // beforehand, so this matters to other callers only.
    if (const auto waiting = state.newSDCards.find(card.Id); waiting != state.newSDCards.end()) {
        state.sdCards[card.Id] = waiting->second;
        state.newSDCards.erase(card.Id);
    }
}

FEATURE(GrowthSDCards) {
    feature.Answer(&IEventGrowthService::GetCardOverwriteParametersAsync, [](Player& player, int eventId) {
        return GetGrowthState(player, *RequireShownEvent(player, eventId)).sdCards;
    });
    feature.Answer(&IEventGrowthService::OverwriteCardParameterAsync, OverwriteCard);
    feature.Answer(&IEventGrowthService::UpdateCardOverwriteParameterAsync, ChooseSDCard);
    feature.On<VeteranPrepared>([](Player& player, auto&) { PrepareVeteran(player); });
}

} // namespace LocalServer
