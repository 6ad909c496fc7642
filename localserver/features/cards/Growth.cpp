#include "localserver/features/cards/Growth.h"

#include "localserver/features/characters/Rank.h"
#include "shared/masters/CardMaster.h"

namespace LocalServer {

Inventory GrowCard(Player& player, Card& card, const std::function<void(Card&)>& grow) {
    const auto character = card.Master()->Character();
    const int oldRank = player.data.GetCharacterRank(character->CharacterId());
    const auto bondRows = card.Master()->GetAffectionRewardMasters();
    const int oldBond = GetLevelFromAffection(bondRows, card.Affection);
    grow(card);

    std::vector<Reward> rewards = GetRankRewards(player, *character, oldRank);
    for (const auto& [isRepeated, row] :
         GetLevelUpRewards(bondRows, oldBond, GetLevelFromAffection(bondRows, card.Affection)))
        if (row->Category != RewardCategory::Episode) // the bond itself unlocks stories
            rewards.push_back({row->Category, row->RewardId, row->Amount});
    return player.Give(rewards);
}

} // namespace LocalServer
