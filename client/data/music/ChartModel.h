#pragma once
#include "client/Namespace.h"
#include "shared/live/ClearInfo.h"
#include "shared/masters/ChartMaster.h"

namespace Zav {

/// A chart with the player's progress on it.
class ChartModel {
  public:
    /// Creates a model from the player's record.
    static std::shared_ptr<ChartModel> Create(ChartMaster::Row chartMaster);
    /// A null record means that the chart was never played.
    ChartModel(ChartMaster::Row chartMaster, std::shared_ptr<Shared::ClearInfo> clearInfo,
               std::optional<DateTime> playableLimitDateTime)
        : Master(std::move(chartMaster)),
          ClearInfo(clearInfo ? std::move(clearInfo) : std::make_shared<Shared::ClearInfo>()),
          PlayableLimitDateTime(playableLimitDateTime) {}

    const ChartMaster::Row Master;
    std::shared_ptr<Shared::ClearInfo> ClearInfo;
    /// The end of the access that an item unlocked, for charts of the highest difficulty.
    const std::optional<DateTime> PlayableLimitDateTime;

    /// Takes over the player's record as it is now.
    void RenewRecord();

    std::optional<Shared::ScoreRank> ScoreRank() const { return ClearInfo->ScoreRank; }
    std::optional<Shared::ComboRank> ComboRank() const { return ClearInfo->ComboRank; }
    /// Empty if the chart was never scored that way.
    std::optional<Shared::ScoreRank> GetScoreRank(ScoreViewType type) const {
        if (type == ScoreViewType::Score)
            return ScoreRank();
        return ClearInfo->TechnicalScore == 0
                   ? std::nullopt
                   : std::optional(LiveCalculator::GetTechnicalScoreRank(ClearInfo->TechnicalScore));
    }

    /// Whether results on other charts have unlocked it. Only expert charts require that, and no lesson.
    bool IsUnlocked() const;
    /// Whether it can be played now. The highest difficulty requires an item, which gives access for a limited time.
    bool IsUnlockedChart() const;
    /// The unlock condition, for charts that can be locked.
    std::string ChartUnlockConditionText() const;

    /// Whether the music video plays in the background.
    bool IsMovieMode() const;
    bool IsMusicOwned() const;
    /// The song's unlock condition; empty when nothing is required.
    std::optional<MusicUnlockInfo> GetMusicUnlockInfo() const;
    bool IsAvailableMusic() const;

    // The diamonds that can still be earned by clearing it.
    std::vector<AchieveInfo> GetClearCountObtainableDiamondAchieveInfos() const;
    std::vector<AchieveInfo> GetScoreRankObtainableDiamondAchieveInfos(Shared::ScoreRank scoreRank) const;
    std::vector<AchieveInfo> GetComboRankObtainableDiamondAchieveInfos(Shared::ComboRank comboRank) const;
    /// Whether the achievement rewards one of these ranks.
    static bool IsRankRewardInfo(const AchieveInfo& data, std::optional<Shared::ScoreRank> scoreRank,
                                 std::optional<Shared::ComboRank> comboRank);
};

} // namespace Zav
