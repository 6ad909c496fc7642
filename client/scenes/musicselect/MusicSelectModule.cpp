/*
 * Opens the song list, either for all songs or for a fixed few, then steers it through tabs,
 * folders and searches. Both initializations begin with `BeginInitialize`, which loads the save
 * data the model needs, and end with `EndInitializeAsync`. Later, a tap on a tab or folder or a
 * finished search updates `_openFolder` and the model, and `ArrangeViews` derives from that state
 * whether the folder list, the folder header or the songs are visible. `_fullModel` is null for a
 * fixed selection, so shared code has to test it. The score summary and the questions asked once
 * per run work independently of this.
 */
#include "client/scenes/musicselect/MusicSelectModule.h"

#include "client/api/ApiClient.h"
#include "client/app/extensions/NumberExtensions.h"
#include "client/app/popups/Popup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/music/MusicNameOrder.h"
#include "client/data/options/Option.h"
#include "client/data/player/Player.h"
#include "client/scenes/musicselect/LessonNavigator.h"
#include "client/scenes/musicselect/MusicSearchWindow.h"
#include "client/scenes/musicselect/MusicSelectFolders.h"
#include "client/scenes/musicselect/MusicSelectTabList.h"
#include "client/scenes/musicselect/MusicSelectTagView.h"
#include "client/ui/sortfilter/MusicSortFilterView.h"
#include "framework/extensions/TransformExtensions.h"
#include "shared/services/ILiveService.h"
#include "shared/services/IMusicService.h"

COMPONENT(Zav::MusicSelectRatingView)
COMPONENT(Zav::MusicSelectModule)

namespace Zav {
namespace {

// Holds the questions already shown or marked as shown. It lives in memory, so nothing here
// carries over to the next run.
PerApplication<std::set<DefinedGameTextType>> askedQuestions;

} // namespace

// ---- opening

Task<> MusicSelectModule::InitializeAsync(Ptr<MusicSelectWindowBase> detailWindow, InitializeParam param) {
    BeginInitialize(detailWindow, param);
    // Awaited before the charts are created, so that sorting by name finds its order in place.
    co_await MusicNameOrder::SortAndAssignStaticAsync();
    const LiveRecommendInfo recommendInfo =
        co_await ApiClient::Create<IMusicService>().GetLiveRecommendInfoAsync(Option::Current().IsShowOnlyFairUseMusic);
    _fullModel = std::make_shared<MusicSelectModel>(_saveData, CreateSelectableCharts(param), detailWindow->IsMedley(),
                                                    param, recommendInfo);
    // `SetUpFolders` puts `_model` into the folder context, so the model has to be set before that
    // call.
    SetModel(_fullModel);
    _tabList->Initialize(_model->AllData(), recommendInfo, *_saveData);
    SetUpFolders();
    // Needs the tab list initialized above, because it reads the current tab and folder from
    // there.
    co_await RestoreListAsync();

    const auto [scores, top] = co_await ApiClient::Create<ILiveService>().GetHighScoreData(Player::Data()->Profile->Id);
    // `top` is null when there is no best score; the summary then shows 0.
    _ratingView->SetData(scores.TotalHighScore, scores.AverageHighScore, top ? top->Score : 0);

    _sortFilterView->Show(*_fullModel);
    SetUpSortFilter(
        _fullModel, _sortFilterView,
        [this](const SortFilterSetting& setting) { _fullModel->UpdateSortFilterSetting(setting); },
        [this] { _fullModel->ResetAll(); },
        [this] { return Zarodor::Helpers::EnumHelper::GetName(_fullModel->SortType()); });
    SetUpLegacyOrders();
    SetUpSearchButton();
    SetUpTools();
    co_await EndInitializeAsync();
}

// `_fullModel` stays null here, and through `IsTabLayout` that alone switches off tabs, folders
// and their header. The body contains no `co_await`, so the setup runs at the call itself and the
// caller awaits the task of `EndInitializeAsync`.
Task<> MusicSelectModule::InitializeAsFilteredAsync(Ptr<MusicSelectWindowBase> detailWindow, std::vector<int> musicIds,
                                                    ChartDifficulty difficulty, std::shared_ptr<int> chosenChartId) {
    BeginInitialize(detailWindow, {});
    _model = std::make_shared<MusicSelectFilteredModel>(_saveData, musicIds, difficulty, std::move(chosenChartId));
    _subInfoToggles->SetForce(SubInfoViewType::UnitName);
    _ratingView->gameObject().SetActive(false);
    _viewTogglesArea->SetActive(false);
    return EndInitializeAsync();
}

void MusicSelectModule::BeginInitialize(Ptr<MusicSelectWindowBase> detailWindow, InitializeParam param) {
    _saveData = MusicSelectSaveData::LoadShared();
    // Normally the title has done this, but it can be bypassed.
    if (_saveData->Version < MusicSelectSaveData::CurrentVersion)
        _saveData->Migrate();
    // Comes after the migration, so that the base class receives save data of the current version.
    ChartListModule::BeginInitialize(std::move(detailWindow), param, _saveData, _saveData);
    // A cast to a reference throws `std::bad_cast` if the parent is no `RectTransform`, so
    // `_viewArea` has to stay below one.
    auto& songs = dynamic_cast<RectTransform&>(*_viewArea->Parent());
    Zarodor::Extensions::AddSizeDeltaY(songs, -param.FootHeight);
    // Shrinking happens around the pivot, so the area is moved up to keep its upper edge in place.
    // With a foot of 100 and a pivot of 0.5, the upper edge drops by 50 and the lower one rises by
    // 50; moving up by 50 restores the top and leaves 100 free below.
    Zarodor::Extensions::AddAnchoredPositionY(songs, param.FootHeight * (1 - songs.Pivot().y));
    if (param.Mode == Mode::Solo)
        return;
    for (const auto& object : _multiShowObjects)
        object->SetActive(true);
    for (const auto& object : _multiHideObjects)
        object->SetActive(false);
}

void MusicSelectModule::SetUpFolders() {
    // The list and the header cell share this one object. Its difficulty is only a starting value,
    // which `ArrangeViews` refreshes before it updates the cells.
    _folderContext = std::make_shared<MusicFolderContext>(
        MusicFolderContext{_model,
                           _fullModel->Difficulty(),
                           _param.IsForceFairUseOnly,
                           {_scoreToggles, _clearToggles, _comboRankToggles, _subInfoToggles}});
    _folderList->Initialize(_folderContext);
    _folderList->OnSelected().Subscribe([this](const FolderPtr& folder) {
        SoundPlayer::SE().Play(OutgameSE::OK);
        OpenFolder(folder);
    });
    _currentFolderCell->SetContext(_folderContext);
    AddSE(_currentFolderCell->OnSelected()).Subscribe([this] { ShowFolderList(); });
    _tabList->OnSelectSubTab().Subscribe([this](const SubTabPtr& tab) { OpenSubTab(*tab); });
    // The event belongs to the player's data rather than to this scene, so the subscription is
    // tied to the module's lifetime.
    Player::OnUpdateMusicFavoriteDeckName().Subscribe([this] { ArrangeViews(); }).AddTo(*this);
}

Task<> MusicSelectModule::RestoreListAsync() {
    // Looked up before anything is restored, because a search or folder can change the selection
    // while this method waits.
    const ChartPtr selected = _model->GetSelectedChartModel();
    const bool isForced = selected && selected->Master->Id == _saveData->ForceSelectChartId;
    // The search is tried first, even without a current tab. A folder is opened only if no search
    // was restored.
    if (const SubTabPtr& tab = _tabList->CurrentSubTabModel(); !co_await RestoreSearchAsync() && tab) {
        const FolderPtr& stored = _tabList->CurrentFolderModel();
        _openFolder = stored ? stored : tab->Folders.at(0);
        // `SetTab` opens the tab's first folder, the same one `_openFolder` received above, so
        // module and model agree in both cases.
        stored ? _fullModel->SetFolder(stored) : _fullModel->SetTab(*tab);
    }
    // A chart requested by another screen must not be hidden by the last search or folder.
    if (isForced && std::ranges::count(FilteredCharts(), selected) == 0) {
        // The record, the tab list, `_openFolder` and the model each hold a part of the selection,
        // so they are cleared together.
        _saveData->ResetTabAndFolderSelection();
        _tabList->Deselect();
        _openFolder = nullptr;
        _fullModel->ClearSearch();
        _fullModel->ClearFolder();
    }
}

void MusicSelectModule::SetUpSearchButton() {
    _tabList->OnClickSearch().Subscribe([this] { ToggleWindow(_searchWindow); });
    // Either value can trigger this, so the handler reads both instead of using the published one.
    // A selected tag takes precedence over a keyword.
    Merge<std::string>({_fullModel->SearchKeyword, _fullModel->SelectedTag})
        .Subscribe([this] {
            const std::string& tag = _fullModel->SelectedTag.Value();
            _tabList->ShowSearch(tag.empty() ? _fullModel->SearchKeyword.Value() : tag);
        })
        .AddTo(*this);
}

void MusicSelectModule::SetUpLegacyOrders() {
    const auto render = [this] {
        _legacyRecentButton->Render(_saveData->IsLegacyRecent);
        _legacyPopularButton->Render(_saveData->IsLegacyPopular);
    };
    // At most one of the two orders is on. If recent is on and popular is tapped, `set(false,
    // true)` swaps them; a second tap on popular gives `set(false, false)`. `render` is captured
    // by copy because the handlers outlive this method.
    const auto set = [this, render](bool isRecent, bool isPopular) {
        _saveData->IsLegacyRecent = isRecent;
        _saveData->IsLegacyPopular = isPopular;
        _fullModel->UpdateSetting(_fullModel->CurrentSetting()); // this also saves the record and redraws the list
        render();
    };
    AddSE(_legacyRecentButton->OnClick()).Subscribe([this, set] { set(!_saveData->IsLegacyRecent, false); });
    AddSE(_legacyPopularButton->OnClick()).Subscribe([this, set] { set(false, !_saveData->IsLegacyPopular); });
    render();
}

// ---- layouts

bool MusicSelectModule::IsTabLayout() const {
    // The null test comes first: a fixed selection has no tabs, whatever the option says.
    return _fullModel && Option::Current().MusicSelectType == MusicSelectType::Tab;
}

// A tab with a single folder counts as false, since it opens that folder directly and needs
// neither list nor header.
bool MusicSelectModule::HasSeveralFolders() const {
    return IsTabLayout() && _tabList->CurrentSubTabModel() && _tabList->CurrentSubTabModel()->Folders.size() > 1;
}

// Set at each opening, so that the window follows the current value of the layout option.
void MusicSelectModule::OnOpenWindow() { _sortFilterView->SetFilterActive(!IsTabLayout()); }

// In the tab layout the open folder decides, and without one the answer is false. Otherwise the
// legacy flag decides, which requires `_saveData` to be loaded.
bool MusicSelectModule::IsHistory() const {
    return IsTabLayout() ? _openFolder && _openFolder->DisableSort : _saveData->IsLegacyRecent;
}

// Recalculates the whole arrangement from the current state, so it can be called after any change
// to the tab, folder, layout or difficulty.
void MusicSelectModule::ArrangeViews() {
    for (size_t type = 0; type < _uiVersions.size(); ++type)
        _uiVersions[type]->SetViewActive(_fullModel && type == size_t(Option::Current().MusicSelectType));

    // At most one of these is true. Both are false for a single folder, outside the tab layout and
    // for a fixed selection; the songs then appear without a header.
    const bool listsFolders = HasSeveralFolders() && !_openFolder, namesFolder = HasSeveralFolders() && _openFolder;
    const float top = IsTabLayout() ? _tabListTop : _listTop;
    const float bottom = _fullModel ? _tagViewHeight : 0;
    _viewArea->SetOffsets({0, bottom}, {0, top + (namesFolder ? _folderHeight : 0)});
    // Shifts the tools by the difference between the two edges: 0 outside the tab layout, and 60
    // in it if `_listTop` is -100 and `_tabListTop` is -160.
    _tools->SetAnchoredPosition({0, _listTop - top});
    for (IMusicSelectView* view : Views())
        view->SceneObject().SetActive(!listsFolders && view == &CurrentView());
    _currentFolderCell->SetActive(namesFolder);
    _folderList->gameObject().SetActive(listsFolders);
    // The context is created only when `_fullModel` exists, so this test covers both pointers.
    if (_folderContext)
        _folderContext->CurrentDifficulty = _fullModel->Difficulty();
    if (namesFolder)
        _currentFolderCell->UpdateData(_openFolder);
    if (!listsFolders)
        return;
    // The same folders only need their cells refreshed, for example after a change of difficulty.
    // Another tab's folders replace the list.
    if (const auto& folders = _tabList->CurrentSubTabModel()->Folders; *_folderList->DataList() == folders)
        _folderList->UpdateViews();
    else
        _folderList->SetList(folders);
}

// Returns true if the switched chart has been dealt with here, by the lesson navigation or by
// opening its level folder. False leaves showing it to the caller.
Task<bool> MusicSelectModule::TryShowSwitchedAsync(ChartPtr chart) {
    if (!chart->Master->Music()->IsLesson() && co_await LessonNavigator::NavigateAsync(chart->Master->Difficulty))
        co_return true;
    FolderPtr folder =
        IsTabLayout() && _openFolder && _tabList->IsLevelTabOpen() ? _tabList->OpenLevelFolder(chart) : nullptr;
    if (!folder)
        co_return false;
    OpenFolder(std::move(folder));
    co_return true;
}

// ---- tabs, folders and searches

void MusicSelectModule::OpenSubTab(const MusicSelectSubTabModel& tab) {
    if (IsSearchOpen())
        ShowWindow(nullptr);
    // `OpenFolder` clears the search itself, while the branch for several folders has to do so
    // before it lists them. A tab without folders changes nothing.
    if (tab.Folders.size() == 1)
        OpenFolder(tab.Folders.front());
    else if (!tab.Folders.empty()) {
        _fullModel->ClearSearch();
        ShowFolderList();
    }
}

// The model keeps its folder; only the views change until the player picks another one.
void MusicSelectModule::ShowFolderList() {
    _openFolder = nullptr;
    ArrangeViews();
}

void MusicSelectModule::OpenFolder(FolderPtr folder) {
    const auto& mainTab = _tabList->CurrentMainTab();
    // The reset comes before the names are written, or it would discard them. `_openFolder` is set
    // before the model is touched, because the redraw that the model triggers reads it. A current
    // sub tab is required.
    _saveData->ResetTabAndFolderSelection();
    _saveData->SelectedMainTabName = mainTab ? mainTab->TabName() : "";
    _saveData->SelectedSubTabName = _tabList->CurrentSubTabModel()->Name;
    _saveData->SelectedFolderName = folder->Name;
    _openFolder = folder;
    _fullModel->ClearSearch();
    _fullModel->SetFolder(std::move(folder)); // this also saves the record and redraws the list
}

Task<> MusicSelectModule::SearchAsync(std::string keyword, std::string tag) {
    if (IsTabLayout())
        ShowWindow(nullptr);
    co_await ChartListModule::SearchAsync(std::move(keyword), std::move(tag));
    // Read before the tab is deselected, because the answer depends on the current tab.
    const bool wasInFolders = HasSeveralFolders();
    _tabList->Deselect();
    _openFolder = nullptr;
    if (wasInFolders) // the redraw on the model's event still had the folder's header
        OnUpdateChart();
}

// ---- the score summary

void MusicSelectRatingView::Awake() {
    // The remainder wraps around: with three objects, taps show 1, 2 and then 0 again.
    AddSE(_switchButton->OnClick()).Subscribe([this] { SwitchView((_index + 1) % _switchObjects.size()); });
}

void MusicSelectRatingView::SetData(int64_t totalScore, int64_t averageScore, int64_t highestScore) {
    _totalScoreText->SetText(ToCommaString(totalScore));
    _averageScoreText->SetText(ToCommaString(averageScore));
    _highestScoreText->SetText(ToCommaString(highestScore));
    SwitchView(0);
}

// Activates the object at `index` and hides the others.
void MusicSelectRatingView::SwitchView(size_t index) {
    _index = index;
    for (size_t i = 0; i < _switchObjects.size(); ++i)
        _switchObjects[i]->SetActive(i == index);
}

// ---- questions asked once per program run

bool OneTimePopup::IsDisplayed(DefinedGameTextType textType) { return askedQuestions->contains(textType); }
// Lets a caller suppress a question without showing it. Repeated calls have no further effect.
void OneTimePopup::SetDisplayed(DefinedGameTextType textType) { askedQuestions->insert(textType); }

// The question is marked before the player answers, so Cancel uses it up too: that call returns
// false, and the next one returns true without a popup.
Task<bool> OneTimePopup::ShowOkCancelPopupAsync(DefinedGameTextType textType) {
    if (IsDisplayed(textType))
        co_return true;
    SetDisplayed(textType);
    co_return co_await Popup().ShowOkCancelPopupAsync(textType);
}

} // namespace Zav
