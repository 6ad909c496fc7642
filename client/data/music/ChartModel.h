#pragma once
#include "client/Namespace.h"
#include "shared/live/ClearInfo.h"
#include "shared/masters/ChartMaster.h"

namespace Zav {

/// A chart with what the player has reached on it.
class ChartModel {
  public:
    /// Creates a model from the player's record.
    static std::shared_ptr<ChartModel> Create(ChartMaster::Row chartMaster);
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

    /// What good play on other charts opens. Only expert charts need it.
    bool IsUnlocked() const;
    /// Whether it can be played now; the highest difficulty takes an item for a time.
    bool IsUnlockedChart() const;
    /// The unlock condition, for charts that can be locked.
    std::string ChartUnlockConditionText() const;

    /// The music video plays behind it.
    bool IsMovieMode() const;
    bool IsMusicOwned() const;
    /// How the song is unlocked; empty when nothing is required.
    std::optional<MusicUnlockInfo> GetMusicUnlockInfo() const;
    bool IsAvailableMusic() const;

    // Diamonds that can still be won on it.
    std::vector<AchieveInfo> GetClearCountObtainableDiamondAchieveInfos() const;
    std::vector<AchieveInfo> GetScoreRankObtainableDiamondAchieveInfos(Shared::ScoreRank scoreRank) const;
    std::vector<AchieveInfo> GetComboRankObtainableDiamondAchieveInfos(Shared::ComboRank comboRank) const;
    /// Whether an achievement is that of one of these ranks.
    static bool IsRankRewardInfo(const AchieveInfo& data, std::optional<Shared::ScoreRank> scoreRank,
                                 std::optional<Shared::ComboRank> comboRank);
};

} // namespace Zav
