#pragma once
#include "shared/GameDay.h"
#include "shared/masters/MasterBase.h"

namespace Shared {

struct MusicMaster;

ENUM(QuestMusicFilterType, None, Category, Unit, Character)

/// A tour: a series of lives.
struct QuestMapMaster : MasterBase<int, QuestMapMaster> {
    int Id = 0;
    std::string Name;
    DateTime StartDate;
    DateTime EndDate;
    int MaxPlayableCount = 0; ///< how many more of its lives open each day
    std::string BGM;
    std::string BackgroundPrefabFileName;
    int RecoveryStockId = 0;
    int RecoveryStockAmount = 0;
    DateSelectCategory ResetType = DateSelectCategory::None;
    int ResetValue = 0; ///< see `GetResetPeriod`
    bool EnableMusicSelect = false;
    bool EnableDifficultySelect = false;
    QuestMusicFilterType MusicFilterType = QuestMusicFilterType::None;
    int MusicFilterId = 0;

    bool HasBGM() const { return !BGM.empty(); }
    bool HasReset() const { return ResetType != DateSelectCategory::None; }
    bool HasFixedChart() const { return !EnableMusicSelect && !EnableDifficultySelect; }
    bool HasDeadline() const;
    DateTime GetNextResetDate(DateTime time) const;
    /// The last of its lives that is open.
    int GetPlayableOrder(DateTime now) const;

    /// Whether the tour's filter admits the song. Without a filter, it admits none.
    bool Admits(const MusicMaster& music) const;

    static std::string QuestBannerUrl(int id);

    FIELDS(Id, Name, StartDate, EndDate, MaxPlayableCount, BGM, BackgroundPrefabFileName, RecoveryStockId,
           RecoveryStockAmount, ResetType, ResetValue, EnableMusicSelect, EnableDifficultySelect, MusicFilterType,
           MusicFilterId)
};

/// A character's line beside a category of tours.
struct QuestBubbleTextMaster : MasterBase<int, QuestBubbleTextMaster> {
    int Id = 0;
    std::string BubbleText;

    FIELDS(Id, BubbleText)
};

} // namespace Shared
