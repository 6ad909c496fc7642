/*
 * Answers questions about a card by joining its row with other master tables: skills, costs,
 * rewards, stories and texts. Character matches go through the base id or the id history, so they
 * still hold after a change of unit. In the stack cost and affection reward tables, 0 in a filter
 * column matches any card. The methods keep no state and read the tables anew on each call.
 */
#include "shared/masters/CardMaster.h"

#include "framework/assetmanagement/MasterTable.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/DefinedGameTextType.h"
#include "shared/masters/AttributeMaster.h"
#include "shared/masters/CardItemMasters.h"
#include "shared/masters/EpisodeMaster.h"
#include "shared/masters/SkillMaster.h"
#include "shared/masters/Term.h"
#include "shared/player/UserResponse.h"

using namespace Shared;

MASTER(CardMaster)

namespace Shared {

namespace Extensions = Zarodor::Extensions;

PassiveSkillType CardMaster::PassiveSkillType() const {
    auto skill = PassiveSkill();
    // The method hides the enum of the same name, but lookup before `::` ignores functions, so
    // this still names the enum.
    return skill ? skill->Type : PassiveSkillType::None;
}

SkillExpMaster::Row CardMaster::MaxSkillExpMaster() const {
    // Starts empty and stays so if no row has this rarity. The strict comparison keeps the first
    // of rows with equal levels.
    SkillExpMaster::Row highest;
    for (auto& row : SkillExpMaster::GetList())
        if (row->RarityId == RarityId && (!highest || row->Level > highest->Level))
            highest = row;
    return highest;
}

RowOf<AttributeMaster> CardMaster::Attribute() const { return AttributeMaster::Get(AttributeId); }
RowOf<SkillMaster> CardMaster::SkillParameter() const { return SkillMaster::Get(SkillId); }

RowOf<SkillMaster> CardMaster::GetSkillParameter(const UserResponse& player) const {
    // Stays empty until one of the copy's changes supplies a skill; without one, or if the player
    // lacks the card, the card's own SkillId is used.
    std::optional<int> other;
    if (auto card = Extensions::GetOrDefault(player.Cards(), Id)) {
        if (card->OverwriteParameter)
            other = card->OverwriteParameter->SkillId;
        // OverwriteParameter takes precedence: this source is read only if that one gave no skill.
        if (!other && card->SugorokuUpdateParameter)
            other = card->SugorokuUpdateParameter->SkillId;
    }
    return SkillMaster::Get(other.value_or(SkillId));
}

std::string CardMaster::GetCardStackItemName() const {
    return Format(DefinedGameTextType::CardStackItemName, CardName, Character()->FirstName);
}
std::string CardMaster::CardParameterOverwriterName() const {
    return Format(DefinedGameTextType::CardParameterOverwriterName, CardName, Character()->FirstName);
}

std::string CardMaster::GetCardAndCharacterName() const {
    return Format(DefinedGameTextType::PrefixedName, CardName, Character()->FullName);
}

// The limit break bonus is added before the rate applies, so the rate raises the bonus too. With a
// parameter of 1001, a bonus of 200 and a rate of 10, 1201 * 110 / 100 = 1321.1 becomes 1321.
std::array<int, 3> CardMaster::GetBaseMaxParameter(int limitBreak, double upRate) const {
    const int bonus = Rarity()->GetLimitBreakBonus(limitBreak);
    std::array<int, 3> parameters = MaxParameters;
    for (int& parameter : parameters)
        parameter = Truncate((parameter + bonus) * (100 + upRate) / 100);
    return parameters;
}

int CardMaster::GetMaxParameterIndex(const std::array<int, 3>& maxParameters) {
    return int(std::ranges::max_element(maxParameters) - maxParameters.begin());
}

// The map is keyed by the base character id, so one choice covers the character's cards from every
// unit. Without a choice the card's ClothCardId applies, and if that is 0, the card itself.
int CardMaster::GetClothCardId(const OrderedMap<int, int>& characterClothes) const {
    if (!characterClothes.empty())
        if (auto chosen = characterClothes.find(Character()->CharacterId()); chosen != characterClothes.end())
            return chosen->second;
    return ClothCardId ? ClothCardId : Id;
}

// Depends on the rarity alone; CanUseCommonCardStackStock is not read here.
StockMaster::Row CardMaster::GetCommonCardStackStock() const {
    return StockMaster::FirstOrDefault(
        [this](auto& stock) { return stock->Category == StockCategory::CardStack && stock->Rarity == RarityId; });
}

// Attribute and rarity must match exactly: unlike in GetStackItemMasters, 0 is no wildcard here.
std::vector<RowOf<LimitBreakItemMaster>> CardMaster::GetLimitBreakItemMasters(int limitBreakCount) const {
    return LimitBreakItemMaster::Where([&](auto& row) {
               return row->AttributeId == AttributeId && row->RarityId == RarityId &&
                      row->LimitBreakCount == limitBreakCount;
           })
        .ToList();
}

// Each filter that isn't 0 must match. The row's single CharacterId is passed as a span of one and
// compared with the whole id history, so a cost set for a former id still applies.
std::vector<RowOf<CardStackItemMaster>> CardMaster::GetStackItemMasters(int stackCount) const {
    auto character = Character();
    return CardStackItemMaster::Where([&](auto& row) {
               return (!row->StackCount || row->StackCount == stackCount) &&
                      (!row->AttributeId || row->AttributeId == AttributeId) &&
                      (!row->CharacterId || character->IsAnyOf({&row->CharacterId, 1})) &&
                      (!row->RarityId || row->RarityId == RarityId);
           })
        .ToList();
}

CardMaster::Row CardMaster::GetLatestUnitDefaultCard(const CharacterMaster& character, DateTime now) {
    const int unitId = character.LatestCharacter()->UnitId;
    // The first valid card of the character from any unit, returned only if the loop finds none
    // from the current unit.
    Row other;
    for (const Row& card : Where([&](auto& card) {
             return IsValidTerm(*card, now) && card->Character()->CharacterId() == character.CharacterId();
         })) {
        if (card->Character()->UnitId == unitId)
            return card;
        if (!other)
            other = card;
    }
    return other ? other : throw Error("no card shows " + character.FullName);
}

// The filter compares base ids, so the history must contain the base id for a card to be found.
std::vector<CardMaster::Row> CardMaster::GetEpisodes(std::span<const int> characterIdHistory, DateTime now) {
    auto isOneOf = [&](int id) { return std::ranges::find(characterIdHistory, id) != characterIdHistory.end(); };
    auto cards = Where([&](auto& card) {
                     return IsValidTerm(*card, now) && isOneOf(card->Character()->CharacterId()) &&
                            EpisodeMaster::GetOrDefault(card->EpisodeKey());
                 }).ToList();
    // With a history of {101, 205}, a card of 205 moves ahead of one of 309 whose base id is 101.
    // The stable partition keeps the table's order within both groups.
    std::ranges::stable_partition(cards, [&](const Row& card) { return isOneOf(card->CharacterId); });
    return cards;
}

std::vector<CardAffectionRewardMaster::Row> CardMaster::GetAffectionRewardMasters() const {
    auto character = Character();
    // A card with a story skips the rows meant for cards without one; a card without a story skips
    // the story rewards.
    const bool hasEpisode = EpisodeMaster::GetOrDefault({EpisodeCategory::Card, Id}) != nullptr;
    auto rows = CardAffectionRewardMaster::Where([&](auto& row) {
                    return (!row->RarityId || row->RarityId == RarityId) &&
                           (!row->AttributeId || row->AttributeId == AttributeId) &&
                           (!row->CharacterId || character->IsAnyOf({&row->CharacterId, 1})) &&
                           (hasEpisode ? !row->IsNoEpisodeOnly : row->Category != RewardCategory::Episode);
                }).ToList();
    // The id breaks ties in affection, which makes the order the same on each call.
    std::ranges::sort(rows, {}, [](auto& row) { return std::pair(row->Affection, row->Id); });
    return rows;
}

// Relies on the sorted list: the first match is the story reward with the lowest affection.
CardAffectionRewardMaster::Row CardMaster::GetEpisodeRewardMaster() const {
    for (auto& row : GetAffectionRewardMasters())
        if (row->Category == RewardCategory::Episode)
            return row;
    return nullptr;
}

} // namespace Shared
