/*
 * Changes which illustration a card shows and which cards stand on the profile.
 * UpdateFavoriteCards looks up and checks all cards first, then writes the profile, and at last
 * calls DressFigure, which derives the figure's costume from what was just written. DressFigure
 * needs nothing but the user data it is given.
 */
#include "localserver/features/cards/Display.h"

#include "framework/extensions/CollectionExtensions.h"
#include "localserver/game/Feature.h"
#include "shared/masters/CardMaster.h"
#include "shared/services/ICardService.h"

// How the player's cards are shown: their illustrations, and the cards on the profile.

namespace LocalServer {
namespace {

// A rarity with only upgraded illustrations offers LimitBreak from a count of 0 and never Normal.
// Other rarities offer Normal at once and LimitBreak from the first limit break. A type outside
// the three cases is refused.
bool HasIllust(const Card& card, CardIllustType type) {
    const auto rarity = card.Master()->Rarity();
    switch (type) {
    case CardIllustType::Normal:
        return !rarity->HasOnlyUpgradedIllust();
    case CardIllustType::LimitBreak:
        return rarity->HasOnlyUpgradedIllust() || card.LimitBreakCount > 0;
    case CardIllustType::MaxLimitBreak:
        return rarity->HasPremiumIllust() && !card.CanLimitBreak();
    }
    return false;
}

std::shared_ptr<Card> ChangeIllustType(Player& player, int cardId, CardIllustType type) {
    Card& card = player.GetCard(cardId);
    Require(HasIllust(card, type));
    card.IllustType = type;
    return std::make_shared<Card>(card);
}

UpdateFavoriteCardResponse UpdateFavoriteCards(Player& player, const std::vector<int>& cardIds,
                                               const FavoriteCardConfig& config, int uiCardId) {
    constexpr size_t MaxCards = 32; // far more than any screen offers
    Require(!cardIds.empty() && cardIds.size() <= MaxCards);
    std::vector<std::shared_ptr<Card>> cards;
    // An id of 0 leaves its place empty and may repeat. Other ids must be owned and occur once.
    for (int id : cardIds) {
        Require(id == 0 || std::ranges::count(cardIds, id) == 1);
        cards.push_back(Zarodor::Extensions::GetOrDefault(player.data.Cards(), id));
        Require(id == 0 || cards.back());
    }
    const auto uiCard = Zarodor::Extensions::GetOrDefault(player.data.Cards(), uiCardId);
    Require(uiCardId == 0 || (uiCard && uiCard->IsNavigationCard()));

    UserProfile& profile = *player.data.Profile;
    // The first place is the profile card and the rest are favorites: {7, 0, 9} gives profile card
    // 7, then an empty favorite and 9. front() and begin() + 1 rely on the list not being empty,
    // as checked above.
    profile.ProfileCard = cards.front();
    profile.FavoriteCards.assign(cards.begin() + 1, cards.end());
    profile.FavoriteCardConfig = config;
    profile.UiCard = uiCard;
    DressFigure(player.data);
    return {profile.ProfileCard, profile.FavoriteCards, config, uiCard};
}

} // namespace

void DressFigure(UserResponse& user) {
    UserProfile& profile = *user.Profile;
    std::shared_ptr<Card> card = profile.ProfileCard;
    if (const auto deck = user.MainDeckMainCards(); !card && !deck.empty())
        card = deck.front();
    auto& figure = profile.ProfileLive2D;
    if (!figure)
        figure = UserDisplayLive2D{.BackgroundId = UserDisplayLive2D::CafeBackgroundId};
    // Without EnableUserCloth an empty map is passed, so the player's costume choices have no
    // influence. With no card at all the costume is 0.
    const bool isChosen = profile.FavoriteCardConfig.EnableUserCloth;
    figure->ClothId =
        !card ? 0 : card->Master()->GetClothCardId(isChosen ? user.CharacterClothes : OrderedMap<int, int>());
}

FEATURE(CardDisplay) {
    feature.Answer(&ICardService::ChangeIllustTypeAsync, ChangeIllustType);
    feature.Answer(&ICardService::UpdateFavoriteCardsAsync, UpdateFavoriteCards);
}

} // namespace LocalServer
