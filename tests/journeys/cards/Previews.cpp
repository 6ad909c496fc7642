/*
 * Opens the card screens and the passive skill list, each in a chosen state. The state comes from
 * the card: FindCard picks one of the player's by a condition, or a card is created from the
 * master data, and OpenAsync loads the screen and initializes it with that card. Previews that
 * alter a player's card call PretendAccount before they look it up.
 */
#include "client/data/player/Player.h"
#include "client/scenes/cards/CardDetailPresenter.h"
#include "client/scenes/cards/stack/CardStackCommonStockConfirmPopup.h"
#include "client/scenes/cards/stack/CardStackPresenter.h"
#include "client/ui/decks/PassiveSkillListPopUp.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/ChapterEpisodeMasters.h"
#include "shared/masters/EpisodeMaster.h"
#include "tests/journeys/runner/GameSteps.h"
#include "tests/journeys/runner/Preview.h"

namespace Zav {
namespace {

// Returns the player's own card, not a copy, so a change to it changes the player's data. Throws
// when none matches, so callers need no check for a missing card.
std::shared_ptr<Card> FindCard(const std::function<bool(const Card&)>& isWanted) {
    for (const auto& [id, card] : Player::Data()->Cards())
        if (isWanted(*card))
            return card;
    throw Error("the player has no such card");
}

template <class T> Task<> OpenAsync(std::shared_ptr<Card> card) {
    // The card is captured by value: this is no coroutine, and its parameter is gone once the task
    // has been returned.
    return SceneManager::LoadSceneAsync<T>([card](T& screen) { return screen.InitializeAsync(card); });
}

} // namespace

PREVIEW(PassiveSkillListPopUp) {
    PassiveSkillCards cards; // one with every skill
    for (const auto& row : CardMaster::GetList())
        cards.push_back({Card::CreatePerfectCard(row->Id), false});
    return PassiveSkillListPopUp::ShowAsync(DefinedGameTextType::PassiveSkillConfirm, cards);
}
PREVIEW(NoPassiveSkills) {
    return PassiveSkillListPopUp::ShowAsync(DefinedGameTextType::PassiveSkillConfirm, PassiveSkillCards());
}

PREVIEW(CardStackWithCopy) {
    return OpenAsync<CardStackPresenter>(
        FindCard([](const Card& card) { return card.HasDuplicateCard(*Player::Data()) && !card.IsMaxStack(); }));
}
PREVIEW(CardStackWithStock) {
    return OpenAsync<CardStackPresenter>(FindCard(
        [](const Card& card) { return !card.HasDuplicateCard(*Player::Data()) && card.CanStack(*Player::Data()); }));
}

/// A card whose story is locked.
PREVIEW(NewCardDetail) {
    PretendAccount();
    const auto card = FindCard(
        [](const Card& each) { return EpisodeMaster::GetOrDefault({EpisodeCategory::Card, each.Id}) != nullptr; });
    card->Affection = 0;
    return OpenAsync<CardDetailPresenter>(card);
}

/// A card with a draw to replay, which an event's story features.
PREVIEW(FeaturedCardDetail) {
    return OpenAsync<CardDetailPresenter>(FindCard([](const Card& card) {
        return CardFeaturedEpisodeMaster::GetOrDefault(card.Id) && card.Master()->HasGachaAnimation();
    }));
}

/// A card whose skill the board game has replaced.
PREVIEW(ReplacedSkillCardDetail) {
    PretendAccount();
    // Cards that already have skill 6 are passed over, since replacing it with 6 would change
    // nothing.
    const auto card = FindCard([](const Card& each) { return each.Master()->SkillId != 6; });
    card->SugorokuUpdateParameter = {.SkillId = 6};
    return OpenAsync<CardDetailPresenter>(card);
}

PREVIEW(NavigationCardDetail) {
    // Created from its master row, so the player need not own such a card.
    const auto row = CardMaster::FirstOrDefault([](auto& each) { return each->Rarity()->IsNavigationCard(); });
    return OpenAsync<CardDetailPresenter>(Card::CreateMinimumCard(row->Id, CardIllustType::LimitBreak));
}

} // namespace Zav
