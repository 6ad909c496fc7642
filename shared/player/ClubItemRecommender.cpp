/*
 * Picks club equipment for a set of cards in two passes. First the player's items are grouped by
 * spot, each with a rank from its preference and its gain for the cards, and the best of each spot
 * except the background is written to the result. The background is chosen last, because it
 * depends on the groups of the items picked before it.
 */
#include "shared/player/ClubItemRecommender.h"

#include "shared/masters/ClubItemMaster.h"
#include "shared/masters/ClubItemSpotMaster.h"
#include "shared/player/DeckMember.h"
#include "shared/player/UserResponse.h"

namespace Shared {
namespace {

struct Candidate {
    int id;
    int groupId;
    // Pairs compare their first part first, so a preferred item with a gain of 5 beats one with a
    // gain of 900 that is not preferred.
    std::pair<bool, int> rank; ///< preferred, gain
};

// The lower bound of 1 turns a preference off, so that a request of 0 cannot match a row whose
// TargetId is also 0.
bool IsPreferred(const ClubItemDetailMaster& detail, int unit, int attribute, int parameter) {
    switch (detail.TargetType) {
    case ClubItemTargetType::Unit:
        return unit >= 1 && detail.TargetId == unit;
    case ClubItemTargetType::Attribute:
        return attribute >= 1 && detail.TargetId == attribute;
    case ClubItemTargetType::Parameter:
        return parameter >= 1 && detail.TargetId == parameter;
    default:
        return false;
    }
}

} // namespace

void ClubItemRecommender::Calculate(const UserResponse& player, std::span<const std::shared_ptr<Card>> cards,
                                    OrderedMap<int, int>& result, int unit, int attribute, int parameter) {
    std::vector<DeckMember> members;
    // Null entries stand for empty slots and are skipped, so callers may pass a deck with gaps.
    for (auto& card : cards)
        if (card)
            members.push_back({card, card->GetParameters(player)});

    OrderedMap<int, std::vector<Candidate>> bySpot;
    for (auto& [id, item] : player.Inventory.ClubItems) {
        auto master = ClubItemMaster::GetOrDefault(id);
        auto detail = master ? master->GetDetail(item->Level) : nullptr;
        if (!detail) // an item that was removed from the tables must not prevent every live
            continue;
        bySpot[master->SpotId].push_back(
            {id,
             master->GroupId,
             {IsPreferred(*detail, unit, attribute, parameter), detail->GetEffectTotalDiff(members)}});
    }

    std::vector<int> groupIds;
    for (auto& [spot, candidates] : bySpot) {
        if (spot == ClubItemSpotMaster::BackgroundId)
            continue;
        // A spot exists in the map only once a candidate was added, so the range is not empty and
        // the dereference is valid. On a tie the first candidate stays.
        auto& best = *std::ranges::max_element(candidates, {}, &Candidate::rank);
        result[spot] = best.id;
        if (spot == ClubItemSpotMaster::LeftDiskId) // both turntables use the same record
            result[ClubItemSpotMaster::RightDiskId] = best.id;
        // Adds one group for each chosen spot; the left disk counts once although it fills two
        // spots.
        groupIds.push_back(best.groupId);
    }

    // Chooses the background that matches most of the other items.
    auto backgrounds = bySpot.find(ClubItemSpotMaster::BackgroundId);
    if (backgrounds == bySpot.end())
        return;
    // If the chosen items have groups 3, 3 and 7, a background of group 3 scores 2 and one of
    // group 7 scores 1. Gain and preference play no part here.
    auto matches = [&](const Candidate& candidate) { return std::ranges::count(groupIds, candidate.groupId); };
    auto& best = *std::ranges::max_element(backgrounds->second, {}, matches);
    // Without a match, the background that the caller passed in `result` stays as it was.
    if (matches(best) > 0)
        result[ClubItemSpotMaster::BackgroundId] = best.id;
}

} // namespace Shared
