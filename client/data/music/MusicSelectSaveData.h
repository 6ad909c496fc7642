#pragma once
#include "client/data/music/MusicViewTypes.h"
#include "client/data/saves/SortFilterSaveData.h"
#include "shared/live/Enums.h"

namespace Zav {

class DifficultySelectModel;

/// A record that stores whether the tag window was left open.
struct IMusicSelectSaveData {
    bool IsOpenTagWindow = false;

    virtual ~IMusicSelectSaveData() = default;
    virtual void Save() const = 0;
};

/// What a list of charts keeps of the player's choice: the chart, its difficulty, the search and the layout.
struct ChartSelectSaveData : IMusicSelectSaveData {
    std::string SelectedFolderName, SelectedMainTabName, SelectedSubTabName;
    std::string SelectedTag, SearchingWord;
    ChartDifficulty SingleDifficulty = ChartDifficulty::Easy, MedleyDifficulty = ChartDifficulty::Easy;
    int SelectedChartId = 0;
    int ForceSelectChartId = 0; ///< selected when the list opens the next time; 0 for none
    MusicSelectDisplayMode DisplayMode = MusicSelectDisplayMode::Carousel;

    ChartDifficulty GetDifficulty(bool isMedley) const {
        return isMedley ? MedleyDifficulty : std::max(SingleDifficulty, ChartDifficulty::Easy);
    }
    /// Saves the record. Ignores `None`.
    void SetDifficulty(ChartDifficulty difficulty, bool isMedley);
    /// Clears the forced chart and saves the record.
    void ResetAndSaveRecommend();
    /// Clears the tab, folder, tag and search word, without saving.
    void ResetTabAndFolderSelection();
};

/// The state of the song list when the player left it.
struct MusicSelectSaveData : SortFilterSaveData<MusicSelectSaveData>, ChartSelectSaveData {
    static constexpr int CurrentVersion = 4;

    Shared::ScoreViewType ScoreViewType = Shared::ScoreViewType::Score;
    Zav::ClearViewType ClearViewType = Zav::ClearViewType::Status;
    Zav::ComboRankViewType ComboRankViewType = Zav::ComboRankViewType::Rank;
    Zav::SubInfoViewType SubInfoViewType = Zav::SubInfoViewType::Rating;
    bool IsLegacyRecent = false, IsLegacyPopular = false; ///< never both
    int Version = 0;

    void Save() const override { SortFilterSaveData::Save(); }
    /// Brings the record to the current version and saves it.
    void Migrate();
    /// Creates one model per song. With several songs they begin at the medley difficulty.
    std::vector<DifficultySelectModel> CreateDifficultySelectModels(const std::vector<int>& musicIds) const;
    /// Overrides that switch the difficulty and ownership filters off.
    static FilterOverwrites GetDefaultOverwriteFilter();

    FIELDS(SortFilterSetting, SelectedFolderName, SelectedMainTabName, SelectedSubTabName, SelectedTag, SearchingWord,
           SingleDifficulty, MedleyDifficulty, ScoreViewType, ClearViewType, ComboRankViewType, SubInfoViewType,
           IsOpenTagWindow, IsLegacyRecent, IsLegacyPopular, Version, SelectedChartId, ForceSelectChartId, DisplayMode)
};

/// Whether the player has disabled the hint about tags.
class MusicTabSaveData : public Zarodor::SaveData::SaveData<MusicTabSaveData> {
  public:
    bool IsSkipTagTips() const { return _isSkipTagTips; }
    void SaveSkipTagTips(bool isSkipTagTips);

    FIELDS(_isSkipTagTips)

  private:
    bool _isSkipTagTips = false;
};

} // namespace Zav
