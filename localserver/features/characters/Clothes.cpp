/*
 * Stores which costume a character wears, and fills a prepared veteran's wardrobe. A request goes
 * through `ChangeClothes`, which checks the id against the masters and the player's possessions
 * before it writes to `CharacterClothes`.
 */
#include "localserver/features/story/Episodes.h"
#include "localserver/game/Feature.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/ChapterEpisodeMasters.h"
#include "shared/masters/ClothMaster.h"
#include "shared/services/ICharacterService.h"

namespace LocalServer {
namespace {

/// `clothId` is the card that includes the costume, or a row of `ClothMaster`.
void ChangeClothes(Player& player, int characterId, int clothId) {
    // Going back to no chosen costume removes the entry; a 0 is not stored.
    if (clothId == 0) {
        player.data.CharacterClothes.erase(characterId);
        return;
    }
    // The card table is asked first, so an id found there counts as a card and is not looked up in
    // `ClothMaster`.
    const auto card = CardMaster::GetOrDefault(clothId);
    const auto character = card ? card->Character() : ClothMaster::Get(clothId)->Character();
    Require(character->CharacterId() == characterId);
    // A card's costume needs the card itself and a `ClothCardId` of 0; others must be among the
    // inventory's clothes.
    Require(card ? player.data.Cards().contains(clothId) && card->ClothCardId == 0
                 : player.data.Inventory.Clothes.contains(clothId));
    player.data.CharacterClothes[characterId] = clothId;
}

void PrepareVeteran(Player& player, const VeteranPrepared&) {
    // Every second costume, so that the screens show owned and missing ones.
    for (bool isOwned = true; const auto& cloth : ClothMaster::GetList()) {
        if (isOwned)
            player.data.Inventory.Clothes.insert(cloth->Id);
        isOwned = !isOwned;
    }
    for (const auto& episode : SugorokuEpisodeMaster::GetList())
        GetEpisode(player, EpisodeCategory::Sugoroku, episode->Id).Status = EpisodeStatus::ReadCompleted;
}

} // namespace

FEATURE(Clothes) {
    feature.Answer(&ICharacterService::ChangeClothesAsync, ChangeClothes);
    feature.On<VeteranPrepared>(PrepareVeteran);
}

} // namespace LocalServer
