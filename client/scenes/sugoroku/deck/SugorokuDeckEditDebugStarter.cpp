/*
 * Builds a deck from the player's own cards so that a deck screen can be opened directly. The
 * cards are chosen for the first map, and only the main slots of the context are filled.
 */
#include "client/scenes/sugoroku/deck/SugorokuDeckEditDebugStarter.h"

#include "client/data/player/Player.h"
#include "shared/masters/CardMaster.h"

namespace Zav {

std::vector<int> ChooseSugorokuDeckForDebug(int mapId) {
    const auto map = SugorokuMapMaster::Get(mapId);
    std::vector<int> ids;
    std::set<int> characterIds;
    // The insert has to stay last: a card refused by an earlier condition must not use up its
    // character.
    for (const auto& [id, card] : Player::Data()->Cards())
        if (ids.size() < SugorokuConsts::DeckCardMax && card->CanSelectableSugorokuMainDeck() &&
            map->IsAvailableCharacter(*card->Master()) &&
            characterIds.insert(card->Master()->Character()->CharacterId()).second)
            ids.push_back(id);
    // Fills up with 0: five cards found out of eight give three zeros at the end.
    ids.resize(SugorokuConsts::DeckCardMax);
    return ids;
}

std::shared_ptr<SugorokuMemberSelectSceneContext> CreateSugorokuContextForDebug() {
    const int mapId = SugorokuMapMaster::First()->Id;
    const auto context = std::make_shared<SugorokuMemberSelectSceneContext>();
    context->InitializeDeckData(mapId);
    const auto cards = SugorokuHelper::GetOwnCards(ChooseSugorokuDeckForDebug(mapId));
    for (int slot = 0; slot < SugorokuConsts::MainMemberMustCount; ++slot)
        context->DeckModel->SetMember(slot, cards.at(size_t(slot)));
    return context;
}

} // namespace Zav
