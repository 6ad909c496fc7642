#pragma once
#include "client/scenes/musicselect/ChartListModule.h"

namespace Zav {

class MusicSelectFolderCell;
class MusicSelectFolderListView;
class MusicSelectTabList;
class MusicSelectUIVersion;
class MusicSortFilterView;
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
class MusicSelectModule : public ChartListModule {
  public:
    using ChartListModule::InitializeAsync;
    /// For all songs, with tabs, filters and search.
    Task<> InitializeAsync(Ptr<MusicSelectWindowBase> detailWindow, InitializeParam param = {});
    /// For a fixed selection of songs. `chosenChartId` is 0 at first. A host that keeps it among its arguments on the
    /// back stack shows the same chart when the player comes back.
    Task<> InitializeAsFilteredAsync(Ptr<MusicSelectWindowBase> detailWindow, std::vector<int> musicIds,
                                     ChartDifficulty difficulty, std::shared_ptr<int> chosenChartId);

    MORE_FIELDS(ChartListModule, _tabList, _folderList, _currentFolderCell, _viewArea, _tools, _listTop, _tabListTop,
                _folderHeight, _viewTogglesArea, _sortFilterView, _tagViewHeight, _legacyRecentButton,
                _legacyPopularButton, optional(_multiShowObjects), optional(_multiHideObjects), _uiVersions,
                _ratingView)

  protected:
    Task<> SearchAsync(std::string keyword, std::string tag) override;
    void OnOpenWindow() override;
    void ArrangeViews() override;
    bool IsHistory() const override;
    Task<bool> TryShowSwitchedAsync(ChartPtr chart) override;

  private:
    void BeginInitialize(Ptr<MusicSelectWindowBase> detailWindow, InitializeParam param);
    Task<> RestoreListAsync();
    void SetUpFolders();
    void SetUpSearchButton();
    void SetUpLegacyOrders();

    bool IsTabLayout() const;
    bool HasSeveralFolders() const;
    void OpenSubTab(const MusicSelectSubTabModel& tab);
    void OpenFolder(FolderPtr folder);
    void ShowFolderList();

    Ptr<MusicSelectTabList> _tabList;
    Ptr<MusicSelectFolderListView> _folderList;
    Ptr<MusicSelectFolderCell> _currentFolderCell;
    Ptr<RectTransform> _viewArea, _tools;
    float _listTop = 0, _tabListTop = 0, _folderHeight = 0; ///< the upper edge of `_viewArea` in each layout
    float _tagViewHeight = 0;                               ///< the height reserved below the list
    Ptr<GameObject> _viewTogglesArea;
    Ptr<MusicSortFilterView> _sortFilterView;
    Ptr<MusicSelectToggleButton> _legacyRecentButton, _legacyPopularButton;
    std::vector<Ptr<GameObject>> _multiShowObjects, _multiHideObjects;
    std::vector<Ptr<MusicSelectUIVersion>> _uiVersions; ///< by `MusicSelectType`
    Ptr<MusicSelectRatingView> _ratingView;

    std::shared_ptr<MusicSelectSaveData> _saveData;
    std::shared_ptr<MusicSelectModel> _fullModel; ///< the same object as `_model`; null for a fixed selection
    std::shared_ptr<MusicFolderContext> _folderContext;
    FolderPtr _openFolder; ///< null while the folders are listed and during a search
};

/// A question that is asked only once per program run.
struct OneTimePopup {
    static bool IsDisplayed(DefinedGameTextType textType);
    static void SetDisplayed(DefinedGameTextType textType);
    /// Returns true for OK. Returns true without asking if the question was asked before.
    static Task<bool> ShowOkCancelPopupAsync(DefinedGameTextType textType);
};

} // namespace Zav
