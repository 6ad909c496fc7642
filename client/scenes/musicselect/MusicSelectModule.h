#pragma once
#include "client/app/screens/FadeModuleBase.h"
#include "client/data/music/MusicShopSaveData.h"
#include "client/scenes/musicselect/MusicPreviewPlayer.h"
#include "client/scenes/musicselect/MusicSelectModel.h"
#include "client/ui/music/MusicSelectParts.h"

namespace Zav {

class IMusicSelectView;
class MusicSearchWindow;
class MusicSelectCarousel;
class MusicSelectFolderCell;
class MusicSelectFolderListView;
class MusicSelectGridView;
class MusicSelectTabList;
class MusicSelectTagView;
class MusicSelectUIVersion;
class MusicSortFilterView;
class MusicSortFilterWindow;
class SlidingWindow;
struct MusicFolderContext;

/// Shows the player's total, average and highest score in turn.
class MusicSelectRatingView : public Component {
  public:
    void SetData(int64_t totalScore, int64_t averageScore, int64_t highestScore);
    void SwitchView(size_t index);

    void Awake() override;

    FIELDS(_totalScoreText, _averageScoreText, _highestScoreText, own(_switchButton), _switchObjects)

  private:
    Ptr<Label> _totalScoreText, _averageScoreText, _highestScoreText;
    Ptr<Button> _switchButton;
    std::vector<Ptr<GameObject>> _switchObjects;
    size_t _index = 0;
};

/// The song list for every mode in which the player chooses a song. Declare it with `ForceUnload`, and await one of the
/// two initializations with the host's detail window, which receives the player's decision.
class MusicSelectModule : public FadeModuleBase {
  public:
    using Mode = MusicSelectMode;
    using InitializeParam = MusicSelectParam;

    using FadeModuleBase::InitializeAsync;
    /// For all songs, with tabs, filters and search.
    Task<> InitializeAsync(Ptr<MusicSelectWindowBase> detailWindow, InitializeParam param = {});
    /// For a fixed selection of songs.
    Task<> InitializeAsFilteredAsync(Ptr<MusicSelectWindowBase> detailWindow, std::vector<int> musicIds,
                                     ChartDifficulty difficulty);
    Task<> OpenAsync() override;
    Task<> CloseAsync() override;

    /// Recalculates and shows the list. Without `needsScroll` only the detail window is updated for the selection.
    void OnUpdateChart(bool needsScroll = true, bool needsRestorePosition = false);
    /// Reloads the player's state of a chart. Call `OnUpdateChart` to show it.
    void RefreshChartModel(int chartId) { _model->RefreshChart(chartId); }
    /// The selected chart, or its replacement in the current list. Null for an empty list.
    ChartPtr GetSelectedFilteredModel() const;
    void SelectChart(ChartPtr model, bool needsRestorePosition = false);
    /// Selects a random chart that the player can play, except lessons.
    void SelectRandomFilteredMusic();
    /// Call before covering or leaving the list. If the list later opens with the same chart, this scroll position is
    /// restored.
    void StopScroll();
    /// Clears the forced chart in the stored record.
    void ResetRecommend() { _saveData->ResetAndSaveRecommend(); }
    Task<> ShowDetailPopupAsync(MusicMaster::Row music);

    ChartList FilteredCharts() const { return _model->CurrentFilteredData(); }
    /// Publishes true when a side window starts to open, and false when it starts to close.
    const Stream<bool>& OnOpeningFilter() const { return _openingFilterSubject; }

    DECLARE_FIELDS

  private:
    /// Opens the story or tour that unlocks a song. Returns false when there is no screen for it.
    static bool TryLoadUnlockPlace(const MusicUnlockInfo& unlock);

    // Set-up, in MusicSelectModuleSetUp.cpp:
    void BeginInitialize(Ptr<MusicSelectWindowBase> detailWindow, InitializeParam param);
    Task<> EndInitializeAsync();
    Task<> RestoreSearchAsync();
    void SetUpFolders();
    void SetUpSortFilterWindow();
    void SetUpSearchWindow();
    void SetUpTagView();
    void SetUpLegacyOrders();
    void SetUpViewToggles();
    void SetUpDetailWindow();

    // The list:
    bool IsTabLayout() const;
    bool HasSeveralFolders() const;
    std::array<IMusicSelectView*, 3> Views() const;
    IMusicSelectView& CurrentView() const;
    bool IsCarouselShown() const;
    void ArrangeViews();
    void ShowSelection(ChartPtr chart, bool needsRestorePosition);
    void RestoreScrollPosition();
    Task<> SwitchDifficultyAsync(ChartDifficulty difficulty);

    // Navigation:
    void OpenSubTab(const MusicSelectSubTabModel& tab);
    void OpenFolder(FolderPtr folder);
    void ShowFolderList();
    Task<> SearchAsync(std::string keyword, std::string tag);
    /// Opens a side window and closes the other one; null closes both.
    void ShowWindow(Ptr<SlidingWindow> window);
    void ToggleWindow(Ptr<SlidingWindow> window);

    Ptr<MusicSelectTabList> _tabList;
    Ptr<MusicSelectFolderListView> _folderList;
    Ptr<MusicSelectFolderCell> _currentFolderCell;
    Ptr<RectTransform> _viewArea, _tools;
    float _listTop = 0, _tabListTop = 0, _folderHeight = 0; ///< the upper edge of `_viewArea` in each layout
    Ptr<MusicSelectCarousel> _carouselView;
    Ptr<MusicSelectGridView> _gridView, _oneLineGridView;
    Toggles _viewToggles;
    Ptr<GameObject> _viewTogglesArea;
    Ptr<MusicSortFilterWindow> _sortFilterWindow;
    Ptr<MusicSortFilterView> _sortFilterView;
    Ptr<MusicSearchWindow> _searchWindow;
    Ptr<MusicSelectTagView> _tagView;
    Ptr<GameObject> _tagViewContainer;
    float _tagViewHeight = 0; ///< the height reserved below the list
    Ptr<SlidingWindow> _displayWindow;
    Ptr<MusicSelectToggleButton> _newOpenFilterButton, _legacyOpenFilterButton, _openSearchButton;
    Ptr<MusicSelectToggleButton> _legacyRecentButton, _legacyPopularButton;
    Ptr<Button> _openDisplayButton, _closeFilterButton, _closeSearchButton, _closeDisplayButton, _randomSelectButton;
    Ptr<ScoreToggles> _scoreToggles;
    Ptr<ClearToggles> _clearToggles;
    Ptr<ComboRankToggles> _comboRankToggles;
    Ptr<SubInfoToggles> _subInfoToggles;
    std::vector<Ptr<GameObject>> _multiShowObjects, _multiHideObjects;
    std::vector<Ptr<MusicSelectUIVersion>> _uiVersions; ///< by `MusicSelectType`
    Ptr<MusicSelectRatingView> _ratingView;

    InitializeParam _param;
    Ptr<MusicSelectWindowBase> _detailWindow;
    std::shared_ptr<MusicSelectSaveData> _saveData;
    MusicShopSaveData _shopSaveData;
    std::shared_ptr<IMusicSelectModel> _model;
    std::shared_ptr<MusicSelectModel> _fullModel; ///< the same object as `_model`; null for a fixed selection
    std::shared_ptr<MusicFolderContext> _folderContext;
    FolderPtr _openFolder; ///< null while the folders are listed and during a search
    Ptr<SlidingWindow> _openWindow;
    bool _isChangingModel = false; ///< suppresses redraws until the change is complete
    MusicPreviewPlayer _preview{*this};
    Subject<bool> _openingFilterSubject;
};

/// A question that is asked only once per program run.
struct OneTimePopup {
    static bool IsDisplayed(DefinedGameTextType textType);
    static void SetDisplayed(DefinedGameTextType textType);
    /// Returns true for OK. Returns true without asking if the question was asked before.
    static Task<bool> ShowOkCancelPopupAsync(DefinedGameTextType textType);
};

} // namespace Zav
