#include "client/scenes/sugoroku/deck/SugorokuDeckEditDebugStarter.h"

#include "client/data/player/Player.h"
#include "shared/masters/CardMaster.h"

namespace Zav {

std::shared_ptr<SugorokuMemberSelectSceneContext> CreateSugorokuContextForDebug() {
    const auto map = SugorokuMapMaster::First();
    const auto context = std::make_shared<SugorokuMemberSelectSceneContext>();
    context->InitializeDeckData(map->Id);
    std::set<int> characterIds;
    int slot = 0;
    for (const auto& [id, card] : Player::Data()->Cards())
        if (slot < SugorokuConsts::MainMemberMustCount && card->CanSelectableSugorokuMainDeck() &&
            map->IsAvailableCharacter(*card->Master()) &&
            characterIds.insert(card->Master()->Character()->CharacterId()).second)
            context->DeckModel->SetMember(slot++, card);
    return context;
}

} // namespace Zav
