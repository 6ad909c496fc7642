/*
 * Keeps the layouts of a player's club, which map each spot to the item that stands on it. A new
 * account gets its visual deck furnished from the items it owns; later the client sends whole
 * decks, which replace the stored ones after a check. The formation is a separate number.
 */
#include "localserver/game/Feature.h"
#include "shared/masters/ClubItemMaster.h"
#include "shared/services/IClubService.h"

namespace LocalServer {
namespace {

/// Places what new players own, so that their club is not empty.
void FurnishFirstLayout(Player& player, const AccountCreated&) {
    auto& layout = player.data.ClubDecks[player.data.ClubVisualDeckId].ItemIds;
    // The first item met for a spot keeps it; later ones for the same spot are passed over.
    for (const auto& [id, item] : player.data.ClubItems())
        if (const auto row = ClubItemMaster::GetOrDefault(id); row && !layout.contains(row->SpotId))
            layout[row->SpotId] = id;
}

// Checks the whole deck before storing it, so a single bad item or spot leaves the old layout as
// it was.
StringInputResponse ModifyDeck(Player& player, ClubDeck deck) {
    const auto stored = player.data.ClubDecks.find(deck.DeckId);
    Require(stored != player.data.ClubDecks.end());
    for (const auto& [spotId, itemId] : deck.ItemIds) {
        Require(player.data.ClubItems().contains(itemId));
        Require(ClubItemMaster::Get(itemId)->Spot()->CanSet(*ClubItemSpotMaster::Get(spotId)));
    }
    // Must come before the move, which empties deck.
    StringInputResponse name = player.Write(deck.Name, deck.Name, CommonValueType::ClubDeckNameMaxLength);
    stored->second = std::move(deck);
    return name;
}

} // namespace

FEATURE(ClubLayouts) {
    feature.On<AccountCreated>(FurnishFirstLayout);
    feature.Answer(&IClubService::ModifyDeckContentAsync, ModifyDeck);
    feature.Answer(&IClubService::ModifyFormationAsync, [](Player& player, int formationId) {
        Require(formationId >= 0 && formationId < Club::MaxFormationCount);
        player.data.ClubFormationId = formationId;
    });
}

} // namespace LocalServer
