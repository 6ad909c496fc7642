#pragma once
#include "client/Namespace.h"
#include "shared/masters/EventMaster.h"
#include "shared/masters/ExchangeMaster.h"
#include "shared/masters/GachaMaster.h"
#include "shared/masters/QuestMapMaster.h"
#include "shared/player/Reward.h"

namespace Zav {

/// The sources from which a reward can be obtained, without duplicates.
struct RewardSources {
    std::vector<EventMaster::Row> Events;
    std::vector<ExchangeMaster::Row> Exchanges;
    std::vector<GachaMaster::Row> Gachas;
    std::vector<QuestMapMaster::Row> QuestMaps;

    static RewardSources Find(const Reward& reward, DateTime now);

    bool IsEmpty() const { return Events.empty() && Exchanges.empty() && Gachas.empty() && QuestMaps.empty(); }
    /// Returns one line per source.
    std::string Describe(DateTime now) const;
};

} // namespace Zav
