/*
 * Applies a change to a card and finds the rewards it has earned by comparing the character's rank
 * and the card's bond level before and after. Grow does this for both public functions, which
 * differ only in how the rewards reach the player.
 */
#include "localserver/features/cards/Growth.h"

#include "localserver/features/characters/Rank.h"
#include "localserver/game/Events.h"
#include "shared/masters/CardMaster.h"

namespace LocalServer {
namespace {

/// Returns the rewards, which are not granted yet.
std::vector<Reward> Grow(Player& player, Card& card, const std::function<void(Card&)>& grow) {
    const auto character = card.Master()->Character();
    // Rank and bond must be read before `grow` runs, as they are the baseline. One change may
    // cross several levels: from bond 3 to 5, the rewards are looked up for that whole span.
    const int oldRank = player.data.GetCharacterRank(character->CharacterId());
    const auto bondRows = card.Master()->GetAffectionRewardMasters();
    const int oldBond = GetLevelFromAffection(bondRows, card.Affection);
    grow(card);

    std::vector<Reward> rewards = GetRankRewards(player, *character, oldRank);
    for (const auto& [isRepeated, row] :
         GetLevelUpRewards(bondRows, oldBond, GetLevelFromAffection(bondRows, card.Affection)))
        if (row->Category != RewardCategory::Episode) // the bond itself unlocks stories
            rewards.push_back({row->Category, row->RewardId, row->Amount});
    return rewards;
}

std::string GetPresentMessage(const Card& card) {
    return "For your time with " + card.Master()->Character()->FirstName;
}

} // namespace

Inventory GrowCard(Player& player, Card& card, const std::function<void(Card&)>& grow) {
    return player.GiveOrSend(Grow(player, card, grow), GetPresentMessage(card));
}

void GrowCardSilently(Player& player, Card& card, const std::function<void(Card&)>& grow) {
    std::vector<Reward> stocks, others;
    // Stocks are given directly and the resulting inventory is dropped. Everything else becomes
    // one present, which is sent only if it holds something.
    for (const Reward& reward : Grow(player, card, grow))
        (reward.Category == RewardCategory::Stock ? stocks : others).push_back(reward);
    player.GiveOrSend(stocks, GetPresentMessage(card));
    if (!others.empty())
        player.Emit(PresentSent{others, GetPresentMessage(card)});
}

void AddCardExperience(Card& card, int64_t exp) {
    AddExperience(card.Level, exp, [&](int level) { return card.LevelToExp(level); });
}

} // namespace LocalServer
