/*
 * Collects the cards whose characters may appear on screens, and ties the cards in the profile to
 * the objects in the player's inventory. Both work by card id, because the profile's objects may
 * differ from the owned ones.
 */
#include "client/data/player/FavoriteCardHelper.h"

#include "shared/masters/CardMaster.h"

namespace Zav {

int FavoriteCardHelper::Candidate::ClothCardId() const {
    return UseUserCloth ? Card->Master()->GetClothCardId(Player::Data()->CharacterClothes)
                        : Card->Master()->GetClothCardId();
}

std::vector<FavoriteCardHelper::Candidate> FavoriteCardHelper::GetCandidateCards(bool isPreferredNavigationCard) {
    const UserResponse& player = *Player::Data();
    const FavoriteCardConfig& config = player.Profile->FavoriteCardConfig;

    std::vector<Candidate> candidates;
    // The profile holds copies of the cards, which may be outdated, so the player's own card is looked up.
    const auto add = [&](const std::shared_ptr<Card>& card, bool useUserCloth) {
        // A null card and one that the player does not own both end up as `end()` and are skipped.
        // A card that is already listed keeps its first costume setting.
        const auto owned = card ? player.Cards().find(card->Id) : player.Cards().end();
        if (owned != player.Cards().end() && std::ranges::count(candidates, owned->second, &Candidate::Card) == 0)
            candidates.push_back({owned->second, useUserCloth});
    };
    add(player.Profile->ProfileCard, config.EnableUserCloth);
    for (const auto& card : player.Profile->FavoriteCards)
        add(card, config.EnableUserCloth);
    // The list is tested again for each card, so without `IsIncludeMainDeck` the deck adds at most
    // one card, and only if nothing came before it.
    for (const auto& card : player.MainDeckMainCards())
        if (config.IsIncludeMainDeck || candidates.empty())
            add(card, true);

    const auto isNavigationCard = [](const Candidate& candidate) { return candidate.Card->IsNavigationCard(); };
    // Filtering only when a match exists keeps the list from becoming empty here.
    if (isPreferredNavigationCard && std::ranges::any_of(candidates, isNavigationCard))
        std::erase_if(candidates, std::not_fn(isNavigationCard));
    return candidates;
}

void FavoriteCardHelper::LinkProfileCards(UserResponse& player) {
    const auto link = [&](std::shared_ptr<Card>& card) {
        // A card that is not owned keeps the profile's copy.
        if (const auto own = card ? player.Cards().find(card->Id) : player.Cards().end(); own != player.Cards().end())
            card = own->second;
    };
    link(player.Profile->ProfileCard);
    link(player.Profile->UiCard);
    std::ranges::for_each(player.Profile->FavoriteCards, link);
}

} // namespace Zav
