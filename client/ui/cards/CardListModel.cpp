/*
 * Prepares the sort keys and filter groups for a list of cards and hands them to the base model,
 * together with the saved settings. Reading the list runs the base filters first, then the event
 * bonus filters, and sorts what is left. The selected event bonus filters are kept in the shared
 * save data as indexes into `_eventBonusFilters`, so the order in which the constructor adds those
 * filters gives the saved numbers their meaning.
 */
#include "client/ui/cards/CardListModel.h"

#include "client/data/player/CardExtension.h"
#include "client/data/player/Player.h"
#include "shared/masters/CardMaster.h"

namespace Zav {
namespace {

using Zarodor::Helpers::EnumHelper;

// The limit is tested first in effect: a card that has reached it is neither `InSugoroku` nor
// `CanSugoroku`. `NotSugoroku` looks only at the deck condition, so a card can match it together
// with `ReachMax`.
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
std::vector<FilterGroup<CardPtr>> CreateFilterGroups() {
    const auto& allRarities = RarityMaster::GetList();
    std::vector<RarityMaster::Row> rarities(allRarities.begin(), allRarities.end());
    std::ranges::stable_sort(rarities, {}, &RarityMaster::Value);
    return {
        GroupCardsByRow(
            rarities, [](const RarityMaster& row) { return std::to_string(row.Id); },
            [](const CardMaster& card) { return card.RarityId; }),
        GroupCardsByUnit(),
        GroupCardsByAttribute(),
        GroupCardsBySkill(),
        GroupCardsByPassiveSkill(),
        GroupCardsByValue(
            EnumHelper::GetValues<EpisodeStatus>(),
            [](const Card& card, EpisodeStatus status) { return card.GetEpisodeStatus(*Player::Data()) == status; }),
        GroupCardsByLimitedType(),
        GroupCardsByValue(EnumHelper::GetValues<SugorokuParameterStatus>(), HasGrowthStatus),
    };
}

} // namespace

CardListModel::CardListModel(std::vector<CardPtr> cards, RowOf<EventSpecificBonusMaster> bonusMaster) {
    auto sortItems = SortItem<CardPtr>::CreateItems<CardParameterType>([](CardParameterType type) {
        // `type` is copied, because the key function is called long after the outer lambda has
        // returned.
        return [type](const CardPtr& card) {
            return std::visit([](const auto& key) { return SortKey(key); }, card->GetParameter(type, *Player::Data()));
        };
    });
    Initialize(InBaseOrder(std::move(cards)), _saveData, std::move(sortItems), CreateFilterGroups());
    if (!bonusMaster)
        return;
    using MatchType = EventSpecificBonusMaster::MatchType;
    // `_all` gets index 0, `Character` 1 and `Attribute` 2. Changing this order would change what
    // an already saved selection means.
    _eventBonusFilters.push_back(_all);
    for (MatchType type : {MatchType::Character, MatchType::Attribute})
        _eventBonusFilters.push_back({EnumHelper::GetName(type), [=](const CardPtr& card) {
                                          const MatchType match = bonusMaster->GetMatchType(*card->Master());
                                          // A card that matches in both ways passes either filter.
                                          // With 1 and 2 selected, only such cards remain.
                                          return match == type || match == MatchType::All;
                                      }});
}

std::vector<CardPtr> CardListModel::CurrentFilteredData() const {
    std::vector<CardPtr> cards = Filter(AllData());
    // Each selected index removes further cards. Without an event the filter list is empty, so
    // indexes saved during an earlier one have no effect.
    for (int index : EventBonusMatchTypeFilter())
        if (size_t(index) < _eventBonusFilters.size())
            std::erase_if(cards, std::not_fn(_eventBonusFilters[size_t(index)].IsMatch));
    return Sort(std::move(cards));
}

// Only stores the selection; `CardListView` rebuilds its list after the call.
void CardListModel::UpdateEventBonusFilter(std::set<int> indexes) {
    _saveData->EventBonusMatchTypeFilter = std::move(indexes);
    _saveData->Save();
}

} // namespace Zav
