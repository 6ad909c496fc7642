#include "client/ui/rewards/RewardSources.h"

#include "shared/DefinedGameTextType.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/EventRewardMasters.h"
#include "shared/masters/QuestBlockMaster.h"
#include "shared/masters/RewardMaster.h"
#include "shared/masters/Term.h"

namespace Zav {
namespace {

template <class Row> void AddOnce(std::vector<Row>& rows, const Row& row) {
    if (std::ranges::find(rows, row) == rows.end())
        rows.push_back(row);
}

} // namespace

RewardSources RewardSources::Find(const Reward& reward, DateTime now) {
    RewardSources sources;
    const auto gives = [&](const auto& row) { return row->Category == reward.Category && row->RewardId == reward.Id; };
    const auto addEvents = [&](const auto& rows, int EventAggregationBaseMaster::* templateId) {
        for (const auto& row : rows) {
            if (!gives(row))
                continue;
            for (const auto& aggregation : EventAggregationBaseMaster::GetList()) {
                const bool isShared = row->TemplateId != 0 && (*aggregation).*templateId == row->TemplateId;
                if (aggregation->Id != row->AggregationId && !isShared)
                    continue;
                if (const auto event = EventMaster::GetOrDefault(aggregation->EventId);
                    event && IsValidTerm(*event, now))
                    AddOnce(sources.Events, event);
            }
        }
    };
    addEvents(EventPointRewardMaster::GetList(), &EventAggregationBaseMaster::PointRewardTemplateId);
    addEvents(EventRankingRewardMaster::GetList(), &EventAggregationBaseMaster::RankingRewardTemplateId);

    for (const auto& item : ExchangeItemMaster::GetList())
        if (item->RewardCategory == reward.Category && item->RewardId == reward.Id && item->IsExchangeableTerm(now))
            AddOnce(sources.Exchanges, item->Exchange());

    if (const auto card = reward.Category == RewardCategory::Card ? CardMaster::GetOrDefault(reward.Id) : nullptr)
        for (const auto& gacha : GachaMaster::GetList())
            if (gacha->Category != GachaCategory::Tutorial && IsValidTerm(*gacha, now) && gacha->IsCardAvailable(*card))
                sources.Gachas.push_back(gacha);

    for (const auto& block : QuestBlockMaster::GetList())
        if (std::ranges::any_of(block->FirstRewards(), gives) || std::ranges::any_of(block->LoopRewards(), gives))
            if (const auto map = block->Map(); IsValidTerm(*map, now))
                AddOnce(sources.QuestMaps, map);
    return sources;
}

std::string RewardSources::Describe(DateTime now) const {
    std::string text;
    const auto add = [&](DefinedGameTextType kind, const std::string& name) {
        text += (text.empty() ? "" : "\n") + Format(DefinedGameTextType::AvailableFromListItem, ToText(kind), name);
    };
    for (const auto& event : Events)
        add(DefinedGameTextType::Event, event->GetOverwriteEventTitle(now));
    for (const auto& gacha : Gachas)
        add(DefinedGameTextType::Gacha, gacha->Name);
    for (const auto& shop : Exchanges)
        add(DefinedGameTextType::ExchangeShop, shop->Name);
    for (const auto& map : QuestMaps)
        add(DefinedGameTextType::Quest, map->Name);
    return text;
}

} // namespace Zav
