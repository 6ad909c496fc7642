/*
 * Decides which stories a player can open and which count as new, and looks up the chapter rows
 * behind them. A chapter row holds no dates itself: its EpisodeKey leads to the EpisodeMaster row
 * whose term and conditions apply. Stories that the player's data already shows as open skip both
 * checks.
 */
#include "shared/masters/ChapterEpisodeMasters.h"

#include "framework/assetmanagement/MasterTable.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/CharacterMaster.h"
#include "shared/masters/ConditionMaster.h"
#include "shared/masters/EpisodeMaster.h"
#include "shared/masters/EventMaster.h"
#include "shared/masters/Term.h"
#include "shared/masters/UnitMaster.h"
#include "shared/player/UserResponse.h"

using namespace Shared;

MASTER(UnitEpisodeMaster)
MASTER(EventEpisodeMaster)
MASTER(CharacterEpisodeMaster)
MASTER(LiveResultEpisodeMaster)
MASTER(GrowthEpisodeMaster)
MASTER(SugorokuEpisodeMaster)
MASTER(CardFeaturedEpisodeMaster)

namespace Shared {

// Any status except Locked counts; a story missing from the player's list is not open.
bool IsOpenTo(const UserResponse& player, EpisodeCategory category, int id) {
    return std::ranges::any_of(player.Episodes, [&](const Episode& known) {
        return known.Category == category && known.Id == id && known.Status != EpisodeStatus::Locked;
    });
}

RowOf<UnitMaster> UnitEpisodeMaster::Unit() const { return UnitMaster::Get(UnitId); }

std::vector<UnitEpisodeMaster::Row> UnitEpisodeMaster::GetList(int season, int unitId) {
    return Where([=](auto& row) { return row->Season == season && row->UnitId == unitId; }).ToList();
}

RowOf<EventMaster> EventEpisodeMaster::Event() const { return EventMaster::Get(EventId); }

// Chapters without an episode row are dropped, so callers can look up the episode of each returned
// row.
std::vector<CharacterEpisodeMaster::Row> CharacterEpisodeMaster::GetValidList(DateTime now) {
    return Where([=](auto& row) {
               auto episode = EpisodeMaster::GetOrDefault(row->EpisodeKey());
               return episode && IsValidTerm(*episode, now);
           })
        .ToList();
}

std::vector<CharacterEpisodeMaster::Row> CharacterEpisodeMaster::GetList(std::span<const int> characterIdHistory,
                                                                         DateTime now) {
    auto rows = GetValidList(now);
    // Compares the ids as they stand, without going through the base id. An empty history
    // therefore gives an empty list.
    std::erase_if(rows, [&](const Row& row) {
        return std::ranges::find(characterIdHistory, row->CharacterId) == characterIdHistory.end();
    });
    return rows;
}

std::vector<RowOf<CharacterMaster>> LiveResultEpisodeMaster::Characters() const {
    return GetRows<CharacterMaster>(CharacterIds);
}
RowOf<CharacterMaster> GrowthEpisodeMaster::Character() const { return CharacterMaster::Get(CharacterId); }
RowOf<CharacterMaster> SugorokuEpisodeMaster::Character() const { return CharacterMaster::Get(CharacterId); }

bool IChapterSelectableEpisodeMaster::IsAvailable(const UserResponse& player, int eventPoint, DateTime now) const {
    auto [category, id] = EpisodeKey();
    auto episode = EpisodeMaster::GetOrDefault({category, id});
    // The episode row must exist even for a story that is already open. The `Shared::` is needed
    // because this method hides the free function of the same name.
    return episode && (IsOpenTo(player, category, id) ||
                       (IsValidTerm(*episode, now) && Shared::IsAvailable(*episode, player, eventPoint)));
}

// Builds on IsAvailable, so a story that can't be opened is never new.
bool IChapterSelectableEpisodeMaster::IsNew(const UserResponse& player, int eventPoint, DateTime now) const {
    if (!IsAvailable(player, eventPoint, now))
        return false;
    auto [category, id] = EpisodeKey();
    // Stories other than card stories are new until they are read.
    if (category != EpisodeCategory::Card)
        return !player.IsEpisodeRead(category, id);
    // A card's story takes its status from the player's copy; without a copy it isn't new.
    auto card = Zarodor::Extensions::GetOrDefault(player.Cards(), id);
    return card && card->GetEpisodeStatus(player) == EpisodeStatus::Unlocked;
}

} // namespace Shared
