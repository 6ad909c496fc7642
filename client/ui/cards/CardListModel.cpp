#include "client/ui/cards/CardListModel.h"

#include "client/data/player/CardExtension.h"
#include "client/data/player/Player.h"
#include "shared/masters/AttributeMaster.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/SkillMaster.h"
#include "shared/masters/UnitMaster.h"

namespace Zav {
namespace {

using Zarodor::Helpers::EnumHelper;
using Group = FilterGroup<CardPtr>;

std::vector<CardPtr> InBaseOrder(std::vector<CardPtr> cards) {
    std::vector<std::pair<std::tuple<int, int, int, int>, CardPtr>> keyed;
    for (CardPtr& card : cards)
        if (const auto row = CardMaster::GetOrDefault(card->Id))
            keyed.push_back({{row->Character()->CharacterId(), row->Rarity()->Value, row->DebutOrder, row->Id}, card});
    std::ranges::stable_sort(keyed, {}, [](auto& entry) { return entry.first; });
    cards.clear();
    for (auto& entry : keyed)
        cards.push_back(std::move(entry.second));
    return cards;
}

/// One item per row, which matches the cards for which `idOf` returns the row's id.
template <class Rows, class Name> Group GroupByRow(const Rows& rows, Name nameOf, int (*idOf)(const CardMaster&)) {
    Group group;
    for (const auto& row : rows)
        group.push_back({nameOf(*row), [=, id = row->Id](const CardPtr& card) { return idOf(*card->Master()) == id; }});
    return group;
}

template <class T>
Group GroupByValue(const std::vector<T>& values, std::type_identity_t<bool (*)(const Card&, T)> has) {
    Group group;
    for (T value : values)
        group.push_back({EnumHelper::GetName(value), [=](const CardPtr& card) { return has(*card, value); }});
    return group;
}

bool HasGrowthStatus(const Card& card, SugorokuParameterStatus status) {
    switch (status) {
    case SugorokuParameterStatus::ReachMax:
        return IsSugorokuReachLimitParameter(card);
    case SugorokuParameterStatus::InSugoroku:
        return card.SugorokuUpdateParameter && !IsSugorokuReachLimitParameter(card);
    case SugorokuParameterStatus::CanSugoroku:
        return !card.SugorokuUpdateParameter && card.CanSelectableSugorokuMainDeck() &&
               !IsSugorokuReachLimitParameter(card);
    case SugorokuParameterStatus::NotSugoroku:
        return !card.CanSelectableSugorokuMainDeck();
    }
    return false;
}

/// In the order of `CardFilterType`.
std::vector<Group> CreateFilterGroups() {
    const auto& allRarities = RarityMaster::GetList();
    std::vector<RarityMaster::Row> rarities(allRarities.begin(), allRarities.end());
    std::ranges::stable_sort(rarities, {}, &RarityMaster::Value);
    std::vector<UnitMaster::Row> units;
    for (const auto& unit : UnitMaster::GetList())
        if (unit->IsNormalUnit())
            units.push_back(unit);
    auto passiveSkills = EnumHelper::GetValues<PassiveSkillType>();
    std::erase(passiveSkills, PassiveSkillType::None);
    const auto name = [](const auto& row) { return row.Name; };

    return {
        GroupByRow(
            rarities, [](const RarityMaster& row) { return std::to_string(row.Id); },
            [](const CardMaster& card) { return card.RarityId; }),
        GroupByRow(units, name, [](const CardMaster& card) { return card.Character()->LatestUnit()->Id; }),
        GroupByRow(AttributeMaster::GetList(), name, [](const CardMaster& card) { return card.AttributeId; }),
        GroupByValue(SkillMaster::FilterSkillTypes(),
                     [](const Card& card, SkillType type) {
                         return card.Master()->GetSkillParameter(*Player::Data())->ContainsType(type);
                     }),
        GroupByValue(passiveSkills,
                     [](const Card& card, PassiveSkillType type) { return card.Master()->PassiveSkillType() == type; }),
        GroupByValue(
            EnumHelper::GetValues<EpisodeStatus>(),
            [](const Card& card, EpisodeStatus status) { return card.GetEpisodeStatus(*Player::Data()) == status; }),
        GroupByValue(EnumHelper::GetValues<CardLimitedType>(),
                     [](const Card& card, CardLimitedType type) {
                         return card.Master()->IsPermanent == (type == CardLimitedType::Permanent);
                     }),
        GroupByValue(EnumHelper::GetValues<SugorokuParameterStatus>(), HasGrowthStatus),
    };
}

} // namespace

CardListModel::CardListModel(std::vector<CardPtr> cards, RowOf<EventSpecificBonusMaster> bonusMaster) {
    auto sortItems = SortItem<CardPtr>::CreateItems<CardParameterType>([](CardParameterType type) {
        return [type](const CardPtr& card) {
            return std::visit([](const auto& key) { return SortKey(key); }, card->GetParameter(type, *Player::Data()));
        };
    });
    Initialize(InBaseOrder(std::move(cards)), _saveData, std::move(sortItems), CreateFilterGroups());
    if (!bonusMaster)
        return;
    using MatchType = EventSpecificBonusMaster::MatchType;
    _eventBonusFilters.push_back(_all);
    for (MatchType type : {MatchType::Character, MatchType::Attribute})
        _eventBonusFilters.push_back({EnumHelper::GetName(type), [=](const CardPtr& card) {
                                          const MatchType match = bonusMaster->GetMatchType(*card->Master());
                                          return match == type || match == MatchType::All;
                                      }});
}

std::vector<CardPtr> CardListModel::CurrentFilteredData() const {
    std::vector<CardPtr> cards = Filter(AllData());
    for (int index : EventBonusMatchTypeFilter())
        if (size_t(index) < _eventBonusFilters.size())
            std::erase_if(cards, std::not_fn(_eventBonusFilters[size_t(index)].IsMatch));
    return Sort(std::move(cards));
}

void CardListModel::UpdateEventBonusFilter(std::set<int> indexes) {
    _saveData->EventBonusMatchTypeFilter = std::move(indexes);
    _saveData->Save();
}

} // namespace Zav
