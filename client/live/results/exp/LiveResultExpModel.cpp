/*
 * Builds the before and after levels of the user, the cards and the units from a live result, and
 * writes the new state to `Player` along the way. Each old value has to be read before the
 * matching update overwrites it, so the order of the steps matters. Rewards for bond levels and
 * character ranks are collected while the cards are added.
 */
#include "client/live/results/exp/LiveResultExpModel.h"

#include "client/api/DateTimeHelper.h"
#include "client/data/live/LiveMode.h"
#include "client/data/player/Player.h"
#include "client/live/results/LiveResultData.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/CharacterRankRewardMaster.h"
#include "shared/masters/UnitMaster.h"
#include "shared/masters/UserExpMaster.h"

namespace Zav {

using Zarodor::Extensions::GetOrDefault;

LiveResultExpModel::LiveResultExpModel(const LiveResultData& liveResultData)
    : UserModel(Player::Data()->Profile->Level, UserExpMaster::LevelToExp) {
    const LiveResult& result = liveResultData.LiveResult;
    if (result.ModifiedUserLevel) {
        UserModel.UpdateLevel(*result.ModifiedUserLevel);
        Player::UpdateUserLevel(*result.ModifiedUserLevel);
    }
    const LiveStartInfo& live = *liveResultData.LiveStartInfo;
    // If the rules borrow cards, no card can gain, and the list consists of placeholders.
    for (const auto& card : result.Cards)
        AddCard(card, !live.Mode().GetRules(live).BorrowsCards);

    const auto& levels = Player::Data()->UnitLevels;
    for (const auto& unit : UnitMaster::GetList()) {
        if (!unit->CanTraining || (!levels.contains(unit->Id) && !result.ModifiedUnits.contains(unit->Id)))
            continue;
        // A unit that first appears in the result starts from level 1. One that the result does
        // not mention keeps its level and still gets a model, with no gain.
        const Level before = GetOrDefault(levels, unit->Id, Level{.Value = 1});
        const Level after = GetOrDefault(result.ModifiedUnits, unit->Id, before);
        UnitModels.try_emplace(unit->Id, before, after, UnitExpMaster::LevelToExp);
        Player::UpdateUnitLevel(unit->Id, after);
    }
}

void LiveResultExpModel::AddCard(const std::shared_ptr<Card>& card, bool canGain) {
    const auto table = card->Master()->GetAffectionRewardMasters();
    const LevelToExp levelToExp = [table](int level) { return GetAffectionFromLevel(table, level); };
    const auto owned = GetOrDefault(Player::Data()->Cards(), card->Id);
    if (!canGain || !owned) { // a borrowed card
        // The empty entry keeps the list aligned with the deck, because gauges are matched by
        // index.
        CardAffectionModels.emplace_back(Level(), levelToExp);
        return;
    }
    const auto levelOf = [&](const Card& of) {
        return Level{GetLevelFromAffection(table, of.Affection), of.Affection};
    };
    const auto [before, after] = CardAffectionModels.emplace_back(levelOf(*owned), levelOf(*card), levelToExp).Levels();
    // Episode rewards carry the id of the card instead of the row's reward id.
    for (const auto& [isRepeated, row] : GetLevelUpRewards(table, before, after))
        AffectionRewards.push_back({.Category = row->Category,
                                    .Id = row->Category == RewardCategory::Episode ? card->Id : row->RewardId,
                                    .Num = row->Amount,
                                    .EpisodeCategory = EpisodeCategory::Card});

    const auto character = card->Master()->Character();
    // The old rank is read before `UpdateCards` and the rewards are looked up after it. With two
    // cards of one character, the second therefore starts from what the first has already stored.
    const int beforeRank = Player::GetCharacterRank(character->CharacterId());
    Player::UpdateCards({{card->Id, card}});
    for (const Reward& reward : CharacterRankRewardMaster::GetRankUpRewards(character->IdHistories, beforeRank,
                                                                            *Player::Data(), DateTimeHelper::Now()))
        CharacterRankUpRewards.push_back(reward);
}

} // namespace Zav
