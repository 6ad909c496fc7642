/*
 * Lets a player buy and set up club items, edit the club's deck, and choose the visual deck and
 * formation. Buying and deck edits return a response; the other calls return void.
 */
#pragma once
#include "shared/player/Club.h"
#include "shared/player/UserRecords.h"
#include "shared/protocol/Method.h"

namespace Shared {

struct IClubService : Interface {
    static constexpr std::string_view Name = "IClubService";

    COMMAND(BuyItemAsync, BuyClubItemResponse(int clubItemId))
    COMMAND(SetEffectTypeAsync, void(int clubItemId, int effectIndex))
    COMMAND(SetItemFavoriteAsync, void(int clubItemId, bool isFavorite))
    COMMAND(ModifyDeckContentAsync, StringInputResponse(ClubDeck deck))
    COMMAND(SetVisualDeckIdAsync, void(int deckId))
    COMMAND(ModifyFormationAsync, void(int formationId))
};

} // namespace Shared
