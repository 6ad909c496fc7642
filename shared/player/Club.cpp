/*
 * Resolves the item ids of a club layout against the item tables for a given time, leaving the
 * stored layout unchanged.
 */
#include "shared/player/Club.h"

#include "engine/core/Format.h"
#include "shared/masters/ClubItemMaster.h"
#include "shared/masters/Term.h"

namespace Shared {

DEFINE_FIELDS(Club, Items, FormationId)

DEFINE_FIELDS(ClubDeck, DeckId, Name, ItemIds)

OrderedMap<int, int> ClubDeck::ValidItemIds(DateTime now) const {
    OrderedMap<int, int> valid;
    // An id is dropped if it has no table row or if its term does not include `now`; its spot is
    // then absent from the result.
    for (auto& [spot, id] : ItemIds)
        if (auto master = ClubItemMaster::GetOrDefault(id); master && IsValidTerm(*master, now))
            valid[spot] = id;
    return valid;
}

std::vector<ClubItemMaster::Row> ClubDeck::ValidItems(DateTime now) const {
    std::vector<ClubItemMaster::Row> items;
    // Get can rely on a row for each id, since ValidItemIds has already looked them up. The spots
    // themselves are lost here.
    for (auto& [spot, id] : ValidItemIds(now))
        items.push_back(ClubItemMaster::Get(id));
    return items;
}

std::string ClubDeck::ThumbnailFilePath() const { return Format("deck_thumbnails/{0}.png", DeckId); }

} // namespace Shared
