#pragma once
#include "client/data/GameText.h"
#include "engine/core/Task.h"
#include "shared/player/Card.h"

namespace Zav {

/// Cards whose passive skills work, and whether each stands in a support slot.
using PassiveSkillCards = std::vector<std::pair<std::shared_ptr<Card>, bool>>;

/// Lists the passive skills of a deck.
struct PassiveSkillListPopUp {
    static Task<> ShowAsync(GameText /*title*/, PassiveSkillCards /*cards*/) { NotBuilt("the list of passive skills"); }
    static Task<> ShowAsync(GameText /*title*/, std::vector<int> /*cardIds*/, std::vector<int> /*mainCardIds*/,
                            bool /*isNotActivePassiveSkill*/) {
        NotBuilt("the list of passive skills");
    }
};

} // namespace Zav
