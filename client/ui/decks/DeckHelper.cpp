/*
 * Changes decks in the order send, then store: `SaveAsync` edits a copy, sends it, and replaces
 * the deck in `Player` only after the server has accepted it. `SetInitialUnitDeck` builds on this
 * with a converter that takes its cards from `ChooseCards`, and then switches the main deck, again
 * on the server first.
 */
#include "client/ui/decks/DeckHelper.h"

#include "client/api/ApiClient.h"
#include "client/api/RpcException.h"
#include "client/app/popups/FailedCalls.h"
#include "client/data/player/OwnedCards.h"
#include "client/data/player/Player.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/UnitMaster.h"
#include "shared/services/ICardService.h"

#include <set>

namespace Zav {
namespace {

/// Chooses the strongest card of each of four characters. Members of the unit are preferred, in the order of the
/// characters.
std::vector<int> ChooseCards(int unitId) {
    const UserResponse& player = *Player::Data();
    auto characterOf = [](const std::shared_ptr<Card>& card) { return card->Master()->Character(); };

    std::vector<std::shared_ptr<Card>> cards = GetOwnedCards(), chosen;
    // Sorts downwards by a pair, so belonging to the unit outweighs power: a member with 1000
    // comes before another card with 9000. The other cards stay in the list to fill up a deck for
    // which too few members are owned.
    std::ranges::stable_sort(cards, std::greater(), [&](auto& card) {
        return std::pair(characterOf(card)->LatestUnit()->Id == unitId,
                         std::get<int>(card->GetParameter(CardParameterType::TotalValue, player)));
    });
    std::set<int> characterIds;
    // `insert` reports false for a character that is already in, so just the first and therefore
    // best card of each one is taken. Fewer ids come back if the player owns too few characters.
    for (auto& card : cards)
        if (chosen.size() < Deck::MainCardInDeckCount && characterIds.insert(characterOf(card)->CharacterId()).second)
            chosen.push_back(card);
    std::ranges::stable_sort(chosen, std::less(), [&](auto& card) { return characterOf(card)->InitOrder; });

    std::vector<int> ids;
    for (auto& card : chosen)
        ids.push_back(card->Id);
    return ids;
}

int CountMainCards(const Deck& deck) {
    return int(std::ranges::count_if(deck.MainCardIds(), [](int id) { return id > 0; }));
}

} // namespace

Task<bool> DeckHelper::SaveAsync(int deckId, std::function<void(Deck&)> converter, bool isAuto) {
    Deck deck = *Player::Data()->UserDecks.at(deckId);
    converter(deck);
    // Compares counts, not ids: swapping one main card for another passes, while going from 4 to 3
    // is refused.
    if (deckId == Player::Data()->MainDeckId &&
        CountMainCards(deck) < CountMainCards(*Player::Data()->UserDecks.at(deckId))) {
        co_await Popup().ShowOkPopupAsync(DefinedGameTextType::CannotRemoveMainUnitMember);
        throw OperationCanceled();
    }

    const auto name = co_await OrShowErrorAsync(ApiClient::Create<ICardService>().ModifyDeckContentAsync(deck, isAuto));
    if (!name)
        co_return false;
    // Must happen before the deck is stored, or `Player` would keep the name that was sent instead
    // of the one in the answer.
    if (name->IsExceededLength)
        deck.Name = name->Text;
    // Stores a new object instead of changing the old one, so a view that still holds the old
    // pointer keeps the former contents until it is given the new deck.
    Player::Edit().UserDecks[deckId] = std::make_shared<Deck>(std::move(deck));
    if (name->IsExceededLength)
        co_await Popup().ShowOkPopupAsync(DefinedGameTextType::ExcessStringRegistrationText);
    co_return true;
}

Task<> DeckHelper::SetInitialUnitDeck(int unitId) {
    const int deckId = GetDeckIdByUnit(unitId);
    auto fill = [unitId](Deck& deck) {
        deck.CardIds = ChooseCards(unitId);
        // Unit 9, for example, gets deck min(9, 7) = 7. As several units can share that deck, its
        // name has to tell which one filled it.
        if (unitId >= SharedUnitDeckId)
            deck.Name = UnitMaster::Get(unitId)->ShortName;
    };
    if (!co_await SaveAsync(deckId, fill, true))
        co_return;
    co_await ApiClient::Create<ICardService>().SetMainDeckIdAsync(deckId);
    Player::Edit().MainDeckId = deckId;
}

} // namespace Zav
