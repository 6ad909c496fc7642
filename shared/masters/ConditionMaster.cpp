/*
 * Evaluates unlock conditions against a player's data and phrases them for display. IsSatisfied
 * and Expression both read the target and the amount from Value and switch on Category, so the
 * meaning of each position must stay the same in both. AreSatisfied combines several conditions by
 * id.
 */
#include "shared/masters/ConditionMaster.h"

#include "framework/assetmanagement/MasterTable.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/DefinedGameTextType.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/ClubItemMaster.h"
#include "shared/masters/EpisodeMaster.h"
#include "shared/masters/UnitMaster.h"
#include "shared/player/UserResponse.h"

using namespace Shared;

MASTER(ConditionMaster)

namespace Shared {
namespace {

namespace Extensions = Zarodor::Extensions;

// Reads a missing element as 0, so rows may have a shorter Value than their category uses.
int At(const std::vector<int>& value, size_t index) { return index < value.size() ? value[index] : 0; }

// Takes a pointer to the name member so that one helper serves several row types. A null row gives
// an empty name, and the description is still built around it.
template <class Row> std::string NameOf(const std::shared_ptr<const Row>& row, std::string Row::* name) {
    return row ? (*row).*name : "";
}

} // namespace

bool ConditionMaster::IsSatisfied(const UserResponse& player, int eventPoint,
                                  std::span<const int> playMainCardIds) const {
    // For example, {3, 10} in the UnitLevel category means unit 3 at level 10 or above.
    const int target = At(Value, 0), needed = At(Value, 1);
    switch (Category) {
    case ConditionCategory::None:
        return true;
    case ConditionCategory::UserLevel:
        // Without a profile the condition fails, whatever the level.
        return player.Profile && player.Profile->Level.Value >= target;
    case ConditionCategory::UnitLevel:
        // Target 0 passes at once, without looking at the amount.
        return !target || Extensions::GetOrDefault(player.UnitLevels, target).Value >= needed;
    case ConditionCategory::ClubItem: {
        auto item = Extensions::GetOrDefault(player.Inventory.ClubItems, target);
        // An item that the player lacks fails the condition, unless the target is 0.
        return !target || (item && item->Level >= needed);
    }
    case ConditionCategory::Story:
        // Here the two numbers are the episode's category and id, not a target and an amount.
        return player.IsEpisodeRead(EpisodeCategory(target), needed);
    case ConditionCategory::EventPoint:
        // The points are in the second element: {0, 500} needs 500, while {500} alone reads as 0
        // and passes with no points.
        return eventPoint >= needed;
    case ConditionCategory::CharacterRank:
        return !target || player.GetCharacterRank(target) >= needed;
    case ConditionCategory::CardId:
        // Fails with the default empty span, so callers must pass the main cards for this category
        // to be met.
        return std::ranges::find(playMainCardIds, target) != playMainCardIds.end();
    case ConditionCategory::Unreleased:
        // Leads to the false below, so no player data can satisfy it.
        break;
    }
    return false;
}

std::string ConditionMaster::Expression() const {
    const int target = At(Value, 0), needed = At(Value, 1);
    switch (Category) {
    case ConditionCategory::UserLevel:
        return Format(DefinedGameTextType::PlayerRankAbove, target);
    case ConditionCategory::UnitLevel:
        return Format(DefinedGameTextType::UnitRankAbove, NameOf(UnitMaster::GetOrDefault(target), &UnitMaster::Name),
                      needed);
    case ConditionCategory::ClubItem:
        return Format(DefinedGameTextType::ClubItemLevelAbove,
                      NameOf(ClubItemMaster::GetOrDefault(target), &ClubItemMaster::Name), needed);
    case ConditionCategory::Story:
        return Format(DefinedGameTextType::EpisodeHasBeenRead,
                      NameOf(EpisodeMaster::GetOrDefault({EpisodeCategory(target), needed}), &EpisodeMaster::Title));
    case ConditionCategory::EventPoint:
        return Format(DefinedGameTextType::UnlockWhenEventPointAbove, needed);
    case ConditionCategory::CharacterRank:
        return Format(DefinedGameTextType::CharacterRankAbove,
                      NameOf(CharacterMaster::GetOrDefault(target), &CharacterMaster::FullName), needed);
    case ConditionCategory::CardId: {
        auto card = CardMaster::GetOrDefault(target);
        return Format(DefinedGameTextType::CardParameterOverwriteConditionOwned,
                      card ? card->GetCardAndCharacterName() : "");
    }
    case ConditionCategory::Unreleased:
        return ToText(DefinedGameTextType::EventComingSoon);
    // Has no requirement to describe, so the text is empty.
    case ConditionCategory::None:
        break;
    }
    return "";
}

bool ConditionMaster::IsUnlockConditionEpisode(const Episode& episode) const {
    return Category == ConditionCategory::Story && At(Value, 0) == int(episode.Category) && At(Value, 1) == episode.Id;
}

bool AreSatisfied(const std::vector<int>& conditionIds, const UserResponse& player, int eventPoint,
                  std::span<const int> playMainCardIds) {
    // An empty list counts as satisfied, and checking stops at the first condition that fails.
    return std::ranges::all_of(conditionIds, [&](int id) {
        return ConditionMaster::Get(id)->IsSatisfied(player, eventPoint, playMainCardIds);
    });
}

} // namespace Shared
