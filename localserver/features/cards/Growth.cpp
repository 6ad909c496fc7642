#include "localserver/features/cards/Growth.h"

#include "shared/masters/CardMaster.h"
#include "shared/masters/CharacterRankRewardMaster.h"

namespace LocalServer {

Inventory GrowCard(Player& player, Card& card, const std::function<void(Card&)>& grow) {
    const auto character = card.Master()->Character();
    const int oldRank = player.data.GetCharacterRank(character->CharacterId());
    const auto bondRows = card.Master()->GetAffectionRewardMasters();
    const int oldBond = GetLevelFromAffection(bondRows, card.Affection);
    grow(card);

    std::vector<Reward> rewards =
        CharacterRankRewardMaster::GetRankUpRewards(character->IdHistories, oldRank, player.data, player.now);
    for (const auto& [isRepeated, row] :
         GetLevelUpRewards(bondRows, oldBond, GetLevelFromAffection(bondRows, card.Affection)))
        rewards.push_back({row->Category, row->RewardId, row->Amount});
    // Stories are opened by the rank and the bond themselves.
    std::erase_if(rewards, [](const Reward& reward) { return reward.Category == RewardCategory::Episode; });
    return player.Give(rewards);
}

} // namespace LocalServer
