#pragma once
#include "client/Namespace.h"
#include "engine/core/Component.h"
#include "shared/player/Card.h"

namespace Zav {

/// Base of the animations after an upgrade of a card.
class UpgradeAnimation : public Component {
  public:
    /// `prevCharacterRank` is the rank of the card's character before the upgrade.
    virtual Task<> AnimateAsync(std::shared_ptr<Card> cardBefore, std::shared_ptr<Card> cardAfter,
                                int prevCharacterRank) = 0;
};

/// Lists the rewards for the ranks that the card's character has gained since `prevCharacterRank`, if there are any.
/// Completes when the player has closed the list.
Task<> ShowCharacterRankRewards(const Card& card, int prevCharacterRank);

} // namespace Zav
