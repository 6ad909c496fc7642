/*
 * Builds the filter items of a card list, each of which pairs a name with a test on a card. The
 * functions here choose the values and the test, and the templates `GroupCardsByRow` and
 * `GroupCardsByValue` turn them into items. The tests read a card's row without a check, so the
 * cards need one, as those returned by `InBaseOrder` have.
 */
#include "client/ui/cards/CardFilterGroups.h"

#include "client/data/player/Player.h"
#include "shared/masters/AttributeMaster.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/SkillMaster.h"
#include "shared/masters/UnitMaster.h"

namespace Zav {
namespace {

using Zarodor::Helpers::EnumHelper;
constexpr auto NameOf = [](const auto& row) { return row.Name; };

} // namespace

std::vector<CardPtr> InBaseOrder(std::vector<CardPtr> cards) {
    std::vector<std::pair<std::tuple<int, int, int, int>, CardPtr>> keyed;
    for (CardPtr& card : cards)
        if (const auto row = CardMaster::GetOrDefault(card->Id))
            keyed.push_back({{row->Character()->CharacterId(), row->Rarity()->Value, row->DebutOrder, row->Id}, card});
    // The row's id ends the key, so entries tie only for the same id, and the stable sort then
    // keeps their given order.
    std::ranges::stable_sort(keyed, {}, [](auto& entry) { return entry.first; });
    cards.clear();
    for (auto& entry : keyed)
        cards.push_back(std::move(entry.second));
    return cards;
}

FilterGroup<CardPtr> GroupCardsByUnit() {
    std::vector<UnitMaster::Row> units;
    for (const auto& unit : UnitMaster::GetList())
        if (unit->IsNormalUnit())
            units.push_back(unit);
    return GroupCardsByRow(units, NameOf, [](const CardMaster& card) { return card.Character()->LatestUnit()->Id; });
}

FilterGroup<CardPtr> GroupCardsByAttribute() {
    return GroupCardsByRow(AttributeMaster::GetList(), NameOf, [](const CardMaster& card) { return card.AttributeId; });
}

FilterGroup<CardPtr> GroupCardsBySkill() {
    return GroupCardsByValue(SkillMaster::FilterSkillTypes(), [](const Card& card, SkillType type) {
        // The skill depends on the player's data. A card whose skill contains two types matches
        // two items; a card without a skill matches none.
        const auto skill = card.Master()->GetSkillParameter(*Player::Data());
        return skill && skill->ContainsType(type);
    });
}

FilterGroup<CardPtr> GroupCardsByPassiveSkill() {
    auto types = EnumHelper::GetValues<PassiveSkillType>();
    std::erase(types, PassiveSkillType::None);
    return GroupCardsByValue(
        types, [](const Card& card, PassiveSkillType type) { return card.Master()->PassiveSkillType() == type; },
        GetPassiveSkillName);
}

FilterGroup<CardPtr> GroupCardsByLimitedType() {
    return GroupCardsByValue(EnumHelper::GetValues<CardLimitedType>(), [](const Card& card, CardLimitedType type) {
        // Two conditions are compared: a permanent card matches only `Permanent`, any other card
        // matches each type except `Permanent`.
        return card.Master()->IsPermanent == (type == CardLimitedType::Permanent);
    });
}

} // namespace Zav
