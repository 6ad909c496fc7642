// The decks of a run, and what the event top shows.
#include "localserver/features/growth/GrowthRun.h"
#include "localserver/features/missions/Missions.h"
#include "localserver/game/Feature.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/GrowthMasters.h"
#include "shared/services/IEventGrowthService.h"

namespace LocalServer {
namespace {

int GetMemberCount() { return GetValue(CommonValueType::EventGrowthExactGrowthMemberCount); }
int GetActionCardCount() { return GetValue(CommonValueType::EventGrowthExactDeckCount); }

int CharacterOf(int cardId) { return CardMaster::Get(cardId)->Character()->CharacterId(); }

// An empty slot is a 0, so a deck is full when it has none.
bool IsFull(const std::vector<int>& deck) { return std::ranges::find(deck, 0) == deck.end(); }

/// No id but 0 may be repeated.
void RequireSlots(std::vector<int> ids, int count) {
    // Empty slots count towards the length, so this comes before they are removed. For four slots,
    // 7, 0, 3, 0 passes, while 5, 0, 5, 0 is refused. The ids are a copy, so sorting them leaves
    // the caller's order alone.
    Require(std::ssize(ids) == count);
    std::erase(ids, 0);
    std::ranges::sort(ids);
    Require(std::ranges::adjacent_find(ids) == ids.end());
}

// ---- members

GrowthUnlockMaster::Row GetOffer(const EventMaster& event, int cardId) {
    // A card that the event does not offer refuses the call.
    const auto offers = GetGrowthOffers(event.Id);
    const auto offer = std::ranges::find(offers, cardId, [](const auto& row) { return row->LockMemberCardId; });
    Require(offer != offers.end());
    return *offer;
}

/// A run takes a new order only.
void ReorderRun(GrowthRun& run, const std::vector<int>& cardIds) {
    // The ids have passed RequireSlots, so they are as many as the run has members and none
    // repeats. As each must also be found in the run, the result holds the same members in another
    // order, with their training and skills. The list is replaced after the last id was found.
    std::vector<GrowthMember> members;
    for (const int id : cardIds) {
        const auto member = std::ranges::find(run.members, id, &GrowthMember::CardId);
        Require(member != run.members.end());
        members.push_back(*member);
    }
    run.members = std::move(members);
}

void ModifyMembers(Player& player, int eventId, const std::vector<int>& cardIds) {
    const auto event = RequireEvent(player, eventId, EventType::Growth);
    GrowthState& state = GetGrowthState(player, *event);
    RequireSlots(cardIds, GetMemberCount());
    std::set<int> characters;
    for (const int id : cardIds)
        if (id != 0) {
            // An offer without a stock is free and needs no unlocking.
            Require(GetOffer(*event, id)->StockId == 0 || state.unlockedIds.contains(id));
            // The insertion fails for a character that is already in the deck, which refuses two
            // cards of the same one.
            Require(characters.insert(CharacterOf(id)).second);
        }
    // The run is reordered before the deck is stored, so ids that it refuses leave both as they
    // were.
    if (state.run)
        ReorderRun(*state.run, cardIds);
    state.memberIds = cardIds;
}

Inventory UnlockMember(Player& player, int eventId, int cardId) {
    const auto event = RequireEvent(player, eventId, EventType::Growth);
    const auto offer = GetOffer(*event, cardId);
    // The insertion tells whether the card is new to the set, so asking again for an unlocked
    // member costs nothing. Free members are neither stored nor paid for.
    if (offer->StockId != 0 && GetGrowthState(player, *event).unlockedIds.insert(cardId).second)
        player.Spend(offer->StockId, offer->Amount);
    return {.Stocks = player.data.Stocks()};
}

// ---- action cards

bool HasTooManyOfACharacter(const std::vector<int>& cardIds) {
    std::map<int, int> counts;
    // The count includes the card at hand, so with a limit of 2 the third card of a character is
    // the first that is too many. Empty slots are skipped.
    return std::ranges::any_of(cardIds, [&](int id) {
        return id != 0 && ++counts[CharacterOf(id)] > GetValue(CommonValueType::EventGrowthActionCardMaxSameCharacter);
    });
}

void ModifyActionCards(Player& player, int eventId, std::vector<int> cardIds) {
    const auto event = RequireEvent(player, eventId, EventType::Growth);
    GrowthState& state = GetGrowthState(player, *event);
    // The deck is fixed during a run, because Draw takes new cards for the hand from it.
    Require(!state.run);
    // A deck with gaps or too many cards of one character can still be saved. Start checks both
    // before a run begins.
    RequireSlots(cardIds, GetActionCardCount());
    for (const int id : cardIds)
        if (id != 0)
            player.GetCard(id);
    state.actionCardIds = std::move(cardIds);
}

// ---- the run

void PayForRun(Player& player, const EventMaster& event) {
    const auto ticket = StockMaster::GetOrDefault(event.StockId);
    // The tickets have to cover the whole price. A player with 2 of 3 needed keeps them and pays
    // in stamina alone.
    if (ticket && ticket->GetStockNumOnConsume(player.data.Inventory) >= event.StockAmountPerUse)
        player.Spend(event.StockId, event.StockAmountPerUse);
    else
        player.SpendStamina(StaminaCategory::Voltage, GetValue(CommonValueType::EventGrowthConsumeVoltageForPlayStart));
}

/// A run that has begun goes on, because the first answer may have been lost.
GrowthStartInfo Start(Player& player, int eventId) {
    const auto event = RequireEvent(player, eventId, EventType::Growth);
    GrowthState& state = GetGrowthState(player, *event);
    if (!state.run) {
        // The decks are checked before anything is paid, and BeginGrowthRun relies on them being
        // full.
        Require(IsFull(state.memberIds) && IsFull(state.actionCardIds) && !HasTooManyOfACharacter(state.actionCardIds));
        PayForRun(player, *event);
        state.run = BeginGrowthRun(player, *event, state);
    }
    return {player.data.Staminas, player.data.Stocks()};
}

void Reset(Player& player, int eventId) {
    // The run is dropped with its score and its training, and no SD cards are given for it. The
    // decks and the unlocked members remain.
    GetGrowthState(player, *RequireEvent(player, eventId, EventType::Growth)).run.reset();
}

/// A veteran can start at once, with the free members and the strongest cards.
void PrepareVeteran(Player& player) {
    for (const auto& event : EventMaster::GetList()) {
        if (event->Type != EventType::Growth || player.now >= event->EndDate)
            continue;
        GrowthState& state = GetGrowthState(player, *event);
        // Free offers fill the slots from the first on. Those beyond the last slot are left out,
        // and slots without an offer stay as they are.
        auto members = state.memberIds.begin();
        for (const auto& offer : GetGrowthOffers(event->Id))
            if (offer->StockId == 0 && members != state.memberIds.end())
                *members++ = offer->LockMemberCardId;
        std::vector<std::shared_ptr<Card>> cards;
        for (const auto& [id, card] : player.data.Cards())
            cards.push_back(card);
        // Rarity comes first and the level decides among equals: rarity 4 at level 10 goes before
        // rarity 3 at level 80. Cards equal in both keep their order.
        std::ranges::stable_sort(cards, std::greater(), [](const auto& card) {
            return std::pair(card->Master()->RarityId, card->Level.Value);
        });
        std::vector<int> chosen;
        // Each card is tried in turn and taken back if it puts its character over the limit, so
        // weaker cards of other characters move up.
        for (const auto& card : cards) {
            chosen.push_back(card->Id);
            if (HasTooManyOfACharacter(chosen))
                chosen.pop_back();
        }
        // This cuts off the surplus, or fills up with 0, the empty slot, if the player has too few
        // cards.
        chosen.resize(size_t(GetActionCardCount()));
        state.actionCardIds = std::move(chosen);
    }
}

} // namespace

void AddGrowthData(Player& player, const EventMaster& event, EventGrowthData& data) {
    const GrowthState& state = GetGrowthState(player, event);
    data.MemberIds = state.memberIds;
    data.ActionCardIds = state.actionCardIds;
    data.UnlockedCardIds = {state.unlockedIds.begin(), state.unlockedIds.end()};
    // A card in newSDCards must have an entry in sdCards too, or the lookup fails. The pair is the
    // one held and the one that waits.
    for (const auto& [id, parameter] : state.newSDCards)
        data.UnfixedCardOverwriteParameters[id] = {state.sdCards.at(id), parameter};
    if (const auto reached = GetReachedAchievements(player, EventType::Growth); !reached.empty())
        data.ClearedAchievementIds = {reached.back()}; // the event top has room for one
    data.IsStarted = state.run.has_value();
    data.AllSequenceTotalScore = state.run ? state.run->score : 0;
}

GrowthState& GetGrowthState(Player& player, const EventMaster& event) {
    // The growth events share one state, told apart by their start date. Asking for an event with
    // another date drops the decks, the unlocked members and the run.
    GrowthState& state = player.State<GrowthState>();
    if (state.start != event.StartDate) // SD cards wait until the cards that they are for have grown
        state = {
            .start = event.StartDate, .sdCards = std::move(state.sdCards), .newSDCards = std::move(state.newSDCards)};
    // New decks are filled up with 0, so callers can rely on the length whatever was stored.
    state.memberIds.resize(size_t(GetMemberCount()));
    state.actionCardIds.resize(size_t(GetActionCardCount()));
    return state;
}

FEATURE(Growth) {
    feature.Answer(&IEventGrowthService::ModifyMemberDeckAsync, ModifyMembers);
    feature.Answer(&IEventGrowthService::ModifyActionCardDeckAsync, ModifyActionCards);
    feature.Answer(&IEventGrowthService::UnlockMemberAsync, UnlockMember);
    feature.Answer(&IEventGrowthService::StartAsync, Start);
    feature.Answer(&IEventGrowthService::ResetGameStateAsync, Reset);
    feature.On<EventInfoAsked>([](Player& player, const EventInfoAsked& asked) {
        // Events of other types carry other data in the variant, which gives null here and is
        // passed over.
        if (auto* data = std::get_if<EventGrowthData>(&asked.info.EventData))
            AddGrowthData(player, asked.event, *data);
    });
    feature.On<VeteranPrepared>([](Player& player, auto&) { PrepareVeteran(player); });
}

} // namespace LocalServer
