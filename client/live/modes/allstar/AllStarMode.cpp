/*
 * Supplies a mode with its leader, costumes and introduction, all drawn from the live's cards in
 * the order of the deck.
 */
#include "client/live/modes/allstar/AllStarMode.h"

#include "client/live/stage/intro/TowerStartCutinModule.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/CharacterMaster.h"
#include "shared/player/Deck.h"

namespace Zav {

std::shared_ptr<Card> AllStarMode::GetLeader(const LiveStartInfo& live) const {
    const Cards cards = GetCards(live);
    return cards.empty() ? nullptr : cards.front();
}

std::vector<int> AllStarMode::GetClothIds(const LiveStartInfo& live) const {
    return ChooseClothIds(GetCards(live), false);
}

std::vector<int> AllStarMode::ChooseClothIds(Cards cards, bool isRandom) {
    std::vector<int> ids;
    // A pass takes at most one card per character, and a further pass fills the places that are
    // left. With four places and cards of characters A, A, B in deck order, the first pass gives A
    // and B, and the second gives the same two again. An empty deck gives no ids.
    while (!cards.empty() && ids.size() < Deck::MainCardInDeckCount) {
        if (isRandom)
            Zarodor::Extensions::Shuffle(cards);
        std::set<int> characterIds;
        for (const auto& card : cards)
            if (ids.size() < Deck::MainCardInDeckCount &&
                characterIds.insert(card->Master()->Character()->CharacterId()).second)
                ids.push_back(card->Master()->GetClothCardId());
    }
    return ids;
}

std::optional<Task<>> AllStarMode::IntroduceAsync(const LiveStartInfo& live,
                                                  const Ptr<Zarodor::Scene::IModule>& caller) const {
    return TowerStartCutinModule::ShowAsync(GetCards(live), caller);
}

} // namespace Zav
