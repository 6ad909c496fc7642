/*
 * Looks up the rewards for a character's rank gain and shows them in a popup.
 */
#include "client/scenes/cards/upgrade/UpgradeAnimation.h"

#include "client/api/DateTimeHelper.h"
#include "client/data/player/Player.h"
#include "client/ui/rewards/RewardListPopup.h"
#include "shared/masters/CharacterRankRewardMaster.h"

COMPONENT(Zav::UpgradeAnimation)

namespace Zav {

Task<> ShowCharacterRankRewards(const Card& card, int prevCharacterRank) {
    const auto character = card.Master()->Character();
    // The earlier rank is passed in while the rest comes from the current player data, so the
    // upgrade must be applied to that data before this call.
    auto rewards = CharacterRankRewardMaster::GetRankUpRewards(character->IdHistories, prevCharacterRank,
                                                               *Player::Data(), DateTimeHelper::Now());
    return RewardListPopup::ShowAsync(DefinedGameTextType::CharacterRankUpRewards, "", std::move(rewards));
}

} // namespace Zav
