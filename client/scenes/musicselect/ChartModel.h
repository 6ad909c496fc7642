#pragma once
#include "client/Namespace.h"
#include "shared/live/ClearInfo.h"
#include "shared/masters/ChartMaster.h"

namespace Zav {

/// A chart with what the player has reached on it.
class ChartModel {
  public:
    /// Without a record the chart was never played.
    ChartModel(ChartMaster::Row chartMaster, std::shared_ptr<Shared::ClearInfo> clearInfo,
               std::optional<DateTime> playableLimitDateTime)
        : Master(std::move(chartMaster)),
          ClearInfo(clearInfo ? std::move(clearInfo) : std::make_shared<Shared::ClearInfo>()),
          PlayableLimitDateTime(playableLimitDateTime) {}

    const ChartMaster::Row Master;
    std::shared_ptr<Shared::ClearInfo> ClearInfo;
    /// Until when a chart of the highest difficulty stays playable that was unlocked with an item.
    const std::optional<DateTime> PlayableLimitDateTime;

    std::optional<Shared::ScoreRank> ScoreRank() const { return ClearInfo->ScoreRank; }
    std::optional<Shared::ComboRank> ComboRank() const { return ClearInfo->ComboRank; }
    /// None for a chart that was never scored that way.
    std::optional<Shared::ScoreRank> GetScoreRank(ScoreViewType type) const {
        if (type == ScoreViewType::Score)
            return ScoreRank();
        return ClearInfo->TechnicalScore == 0
                   ? std::nullopt
                   : std::optional(LiveCalculator::GetTechnicalScoreRank(ClearInfo->TechnicalScore));
    }
};

} // namespace Zav
