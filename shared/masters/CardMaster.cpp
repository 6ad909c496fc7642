#include "shared/masters/CardMaster.h"

#include "framework/assetmanagement/MasterTable.h"
#include "shared/masters/EpisodeMaster.h"

using namespace Shared;

MASTER(CardMaster)

namespace Shared {

PassiveSkillType CardMaster::PassiveSkillType() const {
    auto skill = PassiveSkill();
    return skill ? skill->Type : PassiveSkillType::None;
}

SkillExpMaster::Row CardMaster::MaxSkillExpMaster() const {
    SkillExpMaster::Row highest;
    for (auto& row : SkillExpMaster::GetList())
        if (row->RarityId == RarityId && (!highest || row->Level > highest->Level))
            highest = row;
    return highest;
}

std::string CardMaster::GetCardAndCharacterName() const { return "[" + CardName + "]" + Character()->FullName; }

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

int CardMaster::GetClothCardId(const OrderedMap<int, int>& characterClothes) const {
    if (!characterClothes.empty())
        if (auto chosen = characterClothes.find(Character()->CharacterId()); chosen != characterClothes.end())
            return chosen->second;
    return ClothCardId ? ClothCardId : Id;
}

StockMaster::Row CardMaster::GetCommonCardStackStock() const {
    return StockMaster::FirstOrDefault(
        [this](auto& stock) { return stock->Category == StockCategory::CardStack && stock->Rarity == RarityId; });
}

std::vector<CardAffectionRewardMaster::Row> CardMaster::GetAffectionRewardMasters() const {
    auto character = Character();
    const bool hasEpisode = EpisodeMaster::GetOrDefault({EpisodeCategory::Card, Id}) != nullptr;
    auto rows = CardAffectionRewardMaster::Where([&](auto& row) {
                    return (!row->RarityId || row->RarityId == RarityId) &&
                           (!row->AttributeId || row->AttributeId == AttributeId) &&
                           (!row->CharacterId || character->IsAnyOf({&row->CharacterId, 1})) &&
                           (hasEpisode ? !row->IsNoEpisodeOnly : row->Category != RewardCategory::Episode);
                }).ToList();
    std::ranges::sort(rows, {}, [](auto& row) { return std::pair(row->Affection, row->Id); });
    return rows;
}

CardAffectionRewardMaster::Row CardMaster::GetEpisodeRewardMaster() const {
    for (auto& row : GetAffectionRewardMasters())
        if (row->Category == RewardCategory::Episode)
            return row;
    return nullptr;
}

} // namespace Shared
