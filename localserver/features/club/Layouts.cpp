#include "localserver/game/Feature.h"
#include "shared/masters/ClubItemMaster.h"
#include "shared/services/IClubService.h"

namespace LocalServer {
namespace {

StringInputResponse ModifyDeck(Player& player, ClubDeck deck) {
    const auto stored = player.data.ClubDecks.find(deck.DeckId);
    Require(stored != player.data.ClubDecks.end());
    for (const auto& [spotId, itemId] : deck.ItemIds) {
        Require(player.data.ClubItems().contains(itemId));
        Require(ClubItemMaster::Get(itemId)->Spot()->CanSet(*ClubItemSpotMaster::Get(spotId)));
    }
    StringInputResponse name = player.Write(deck.Name, deck.Name, CommonValueType::ClubDeckNameMaxLength);
    stored->second = std::move(deck);
    return name;
}

} // namespace

FEATURE(ClubLayouts) {
    feature.Answer(&IClubService::ModifyDeckContentAsync, ModifyDeck);
    feature.Answer(&IClubService::ModifyFormationAsync, [](Player& player, int formationId) {
        Require(formationId >= 0 && formationId < Club::MaxFormationCount);
        player.data.ClubFormationId = formationId;
    });
}

} // namespace LocalServer
