/*
 * Builds the list in a fixed order, save data first, then toggles and views, model, restored
 * selection and subscriptions, and draws it once at the end. From then on, changes of the sort,
 * filter, search or score type go through the full model, whose `OnUpdateSetting` event redraws
 * the list; the other toggles redraw it directly. A fixed selection has no full model and skips
 * the controls that need one. The side windows share `_openWindow`, so at most one of them is open
 * at a time.
 */
#include "client/api/ApiClient.h"
#include "client/app/AndroidBackKey.h"
#include "client/app/extensions/UIEventExtensions.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/music/MusicNameOrder.h"
#include "client/data/options/Option.h"
#include "client/data/player/Player.h"
#include "client/scenes/challenges/quest/QuestMapPresenter.h"
#include "client/scenes/musicselect/FriendScoreComparisonPopup.h"
#include "client/scenes/musicselect/MusicDetailWindowView.h"
#include "client/scenes/musicselect/MusicSearchWindow.h"
#include "client/scenes/musicselect/MusicSelectFolders.h"
#include "client/scenes/musicselect/MusicSelectModule.h"
#include "client/scenes/musicselect/MusicSelectTabList.h"
#include "client/scenes/musicselect/MusicSelectTagView.h"
#include "client/scenes/musicselect/MusicSelectViews.h"
#include "client/scenes/story/select/ChapterSelectPresenter.h"
#include "client/ui/music/AchieveListPopUp.h"
#include "client/ui/sortfilter/MusicSortFilterView.h"
#include "shared/services/ILiveService.h"
#include "shared/services/IMusicService.h"

// The construction of the song list, and the connections of its controls.
namespace Zav {

DEFINE_FIELDS(MusicSelectModule, _tabList, _folderList, _currentFolderCell, _viewArea, _tools, _listTop, _tabListTop,
              _folderHeight, _carouselView, _gridView, _oneLineGridView, _viewToggles, _viewTogglesArea,
              _sortFilterWindow, _sortFilterView, _searchWindow, _tagView, _tagViewContainer, _tagViewHeight,
              _displayWindow, _newOpenFilterButton, _legacyOpenFilterButton, _openSearchButton, _legacyRecentButton,
              _legacyPopularButton, _openDisplayButton, _closeFilterButton, _closeSearchButton, _closeDisplayButton,
              _randomSelectButton, _scoreToggles, _clearToggles, _comboRankToggles, _subInfoToggles,
              optional(_multiShowObjects), optional(_multiHideObjects), _uiVersions, _ratingView)

Task<> MusicSelectModule::InitializeAsync(Ptr<MusicSelectWindowBase> detailWindow, InitializeParam param) {
    BeginInitialize(detailWindow, param);
    // Finished before the model is created, so that sorting by name can rely on the order.
    co_await MusicNameOrder::SortAndAssignStaticAsync(false);
    const LiveRecommendInfo recommendInfo =
        co_await ApiClient::Create<IMusicService>().GetLiveRecommendInfoAsync(Option::Current().IsShowOnlyFairUseMusic);
    // Both pointers refer to one object. Shared code uses `_model`, while code that needs folders,
    // filters or searches uses `_fullModel`.
    _model = _fullModel = std::make_shared<MusicSelectModel>(_saveData, CreateSelectableCharts(param),
                                                             detailWindow->IsMedley(), param, recommendInfo);
    // Passed on by hand because `EndInitializeAsync` skips the toggle's first value; without this
    // the model would not learn the initial type.
    _fullModel->UpdateScoreViewType(_scoreToggles->CurrentType());
    _tabList->Initialize(_model->AllData(), recommendInfo, *_saveData);
    SetUpFolders();
    // Runs before the subscription to `OnUpdateSetting` below, so restoring a search or folder
    // does not draw the list yet.
    co_await RestoreSearchAsync();

    const auto [scores, top] = co_await ApiClient::Create<ILiveService>().GetHighScoreData(Player::Data()->Profile->Id);
    // Without a best score `top` is null, and 0 is shown.
    _ratingView->SetData(scores.TotalHighScore, scores.AverageHighScore, top ? top->Score : 0);

    SetUpViewToggles();
    SetUpSortFilterWindow();
    SetUpLegacyOrders();
    SetUpSearchWindow();
    SetUpTagView();
    _fullModel->OnUpdateSetting()
        .Subscribe([this] {
            // While `_isChangingModel` is set, the model's events do not redraw the list.
            if (!_isChangingModel)
                OnUpdateChart(true, false);
        })
        .AddTo(*this);
    co_await EndInitializeAsync();
}

// Leaves `_fullModel` null and sets up no folders, sorting or search. The score toggle therefore
// redraws the list directly, as there is no full model to notify.
Task<> MusicSelectModule::InitializeAsFilteredAsync(Ptr<MusicSelectWindowBase> detailWindow, std::vector<int> musicIds,
                                                    ChartDifficulty difficulty) {
    BeginInitialize(detailWindow, {});
    _model = std::make_shared<MusicSelectFilteredModel>(_saveData, musicIds, difficulty);
    _subInfoToggles->SetForce(SubInfoViewType::UnitName);
    _ratingView->gameObject().SetActive(false);
    _viewTogglesArea->SetActive(false);
    return EndInitializeAsync();
}

void MusicSelectModule::BeginInitialize(Ptr<MusicSelectWindowBase> detailWindow, InitializeParam param) {
    // The window doubles as the mark of a finished call. A second initialization would subscribe
    // to the same controls again, so each tap would be handled twice.
    if (_detailWindow)
        throw Error("a song list is initialised once; declare its module with ForceUnload");
    _detailWindow = std::move(detailWindow);
    _param = param;
    _saveData = MusicSelectSaveData::LoadShared();
    // Normally the title has done this, but it can be bypassed.
    if (_saveData->Version < MusicSelectSaveData::CurrentVersion)
        _saveData->Migrate();
    _shopSaveData = MusicShopSaveData::Load();

    // The toggles receive the save data after its migration, and before the views below are given
    // the same toggles.
    _scoreToggles->Initialize(true, _saveData);
    _clearToggles->Initialize(true, _saveData);
    _comboRankToggles->Initialize(true, _saveData);
    _subInfoToggles->Initialize(true, _saveData);
    for (IMusicSelectView* view : Views())
        view->SetContext({param.IsRated, {_scoreToggles, _clearToggles, _comboRankToggles, _subInfoToggles}});
    // Solo keeps these objects as the scene has them. The other modes, including the DJ simulator,
    // show the first group and hide the second.
    if (param.Mode == Mode::Solo)
        return;
    for (const auto& object : _multiShowObjects)
        object->SetActive(true);
    for (const auto& object : _multiHideObjects)
        object->SetActive(false);
}

// The last step of both initializations, so it may rely on `_model` but has to test `_fullModel`.
Task<> MusicSelectModule::EndInitializeAsync() {
    for (IMusicSelectView* view : Views()) {
        view->OnSelected().Subscribe([this](const ChartPtr& chart) { SelectChart(chart); });
        // The popup is not awaited: the handler returns at once and the popup runs on its own.
        view->OnHold().Subscribe(
            [this](const ChartPtr& chart) { ShowDetailPopupAsync(chart->Master->Music()).Forget(); });
    }
    AddSE(_randomSelectButton->OnClick()).Subscribe([this] { SelectRandomFilteredMusic(); });
    _openDisplayButton->OnClick().Subscribe([this] { ToggleWindow(_displayWindow); });
    for (const auto& button : {_closeFilterButton, _closeSearchButton, _closeDisplayButton})
        AddSE(button->OnClick(), OutgameSE::Cancel).Subscribe([this] { ShowWindow(nullptr); });

    // `Skip(1)` drops the value delivered on subscribing, since the first draw follows below. With
    // a full model, the redraw comes from its `OnUpdateSetting` event; a fixed selection has none
    // and redraws here.
    _scoreToggles->OnSelectChanged().Skip(1).Subscribe([this](int index) {
        _fullModel ? _fullModel->UpdateScoreViewType(ScoreViewType(index)) : OnUpdateChart(true, false);
    });
    // These toggles do not pass through the model, so they redraw directly in both kinds of list.
    for (const auto& changes :
         {_clearToggles->OnSelectChanged(), _comboRankToggles->OnSelectChanged(), _subInfoToggles->OnSelectChanged()})
        changes.Skip(1).Subscribe([this] { OnUpdateChart(true, true); });
    SetUpDetailWindow();

    OnUpdateChart(true, false);
    // Comes after the first draw, because a scroll position needs a filled list.
    RestoreScrollPosition();
    // The chart is null when nothing in the list is selected; then no preview starts, and neither
    // does one in the DJ simulator.
    if (const ChartPtr chart = GetSelectedFilteredModel(); chart && _param.Mode != Mode::DJSimulator)
        co_await _preview.PlayNowAsync(chart->Master->Music());
}

void MusicSelectModule::SetUpFolders() {
    // Shared by the folder list and the header cell, so a later change to the context reaches
    // both. `_model` and `_fullModel` have to exist by now.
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
    // Tapping the header of the open folder leads back to the list of folders.
    AddSE(_currentFolderCell->OnSelected()).Subscribe([this] { ShowFolderList(); });
    _tabList->OnSelectSubTab().Subscribe([this](const SubTabPtr& tab) { OpenSubTab(*tab); });
}

Task<> MusicSelectModule::RestoreSearchAsync() {
    // Noted before the search, which may change the selection; the check at the end concerns the
    // chart requested at the start.
    const ChartPtr selected = _model->GetSelectedChartModel();
    const bool isForced = selected && selected->Master->Id == _saveData->ForceSelectChartId;
    // Only one thing is restored: a stored keyword wins over a tag, and a tag over the tab and its
    // folder.
    if (!_saveData->SearchingWord.empty())
        co_await _fullModel->SearchMusicAsync(_saveData->SearchingWord);
    else if (!_saveData->SelectedTag.empty())
        co_await _fullModel->SearchMusicByTagAsync(_saveData->SelectedTag);
    else if (const SubTabPtr& tab = _tabList->CurrentSubTabModel()) {
        // Without a stored folder the tab's first one opens, so a current tab needs at least one.
        // The module and the model receive the same folder.
        _openFolder = _tabList->CurrentFolderModel() ? _tabList->CurrentFolderModel() : tab->Folders.at(0);
        _fullModel->SetFolder(_openFolder);
    }
    // A chart requested by another screen must not be hidden by the last search or folder.
    if (isForced && std::ranges::count(FilteredCharts(), selected) == 0) {
        // Clears the stored selection, the tab list and the model together, so that none of them
        // still names a folder or search that no longer applies.
        _saveData->ResetTabAndFolderSelection();
        _tabList->Deselect();
        _openFolder = nullptr;
        _fullModel->ClearSearch();
        _fullModel->ClearFolder();
    }
}

void MusicSelectModule::SetUpViewToggles() {
    // The stored mode may not match a view, so it is limited to the valid indices: with three
    // views, 5 becomes 2 and -1 becomes 0. Setting it without notification avoids a needless save
    // and redraw.
    ResetTogglesWithoutNotify(_viewToggles, std::clamp(int(_fullModel->DisplayMode()), 0, int(Views().size()) - 1));
    // The first value is the one just set above; only later ones are the player's choice.
    OnSelectChanged(_viewToggles).Skip(1).Subscribe([this](int index) {
        _fullModel->ToggleDisplayMode(index);
        _saveData->Save();
        OnUpdateChart(true, false);
    });
}

void MusicSelectModule::SetUpSortFilterWindow() {
    // Both buttons open the same window and are rendered together below, so either can be the
    // visible one.
    for (const auto& button : {_newOpenFilterButton, _legacyOpenFilterButton})
        button->OnClick().Subscribe([this] { ToggleWindow(_sortFilterWindow); });
    _sortFilterView->Show(*_fullModel);
    _sortFilterView->OnUpdateSetting().Subscribe(
        [this](const SortFilterSetting& setting) { _fullModel->UpdateSortFilterSetting(setting); });
    _sortFilterView->OnClickDefaultButton().Subscribe([this] { _fullModel->ResetAll(); });
    _fullModel->OnUpdateSetting()
        .StartWith(_fullModel->CurrentSetting())
        .Subscribe([this](const SortFilterSetting& setting) {
            // Feeds the model's setting back into the view, because validation can make it differ
            // from what the player entered.
            _sortFilterView->UpdateSetting(setting);
            for (const auto& button : {_newOpenFilterButton, _legacyOpenFilterButton})
                button->Render(_fullModel->IsFilterEnable(),
                               Zarodor::Helpers::EnumHelper::GetName(_fullModel->SortType()));
        })
        .AddTo(*this);
}

void MusicSelectModule::SetUpLegacyOrders() {
    // Reads the flags from the save data each time, so the buttons show what is stored.
    const auto render = [this] {
        _legacyRecentButton->Render(_saveData->IsLegacyRecent);
        _legacyPopularButton->Render(_saveData->IsLegacyPopular);
    };
    // Receives both flags so that one call can switch one order on and the other off. Tapping
    // popular while recent is on gives `set(false, true)`, and tapping it again gives `set(false,
    // false)`. The flags are written before the model is notified, since its list depends on them.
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

void MusicSelectModule::SetUpSearchWindow() {
    // Holds pointers so that the loop subscribes to the buttons' own events.
    for (const Event<>* click : {&_openSearchButton->OnClick(), &_tabList->OnClickSearch()})
        click->Subscribe([this] { ToggleWindow(_searchWindow); });
    _searchWindow->Initialize(_fullModel->SelectedTag);
    // Shows a restored keyword in the input field; this has to come after `RestoreSearchAsync`.
    _searchWindow->SetKeyword(_fullModel->SearchKeyword.Value());
    AddSE(_searchWindow->OnSearchKeyword()).Subscribe([this](const std::string& word) {
        SearchAsync(word, "").Forget();
    });
    AddSE(_searchWindow->OnSelectTag()).Subscribe([this](const std::string& tag) { SearchAsync("", tag).Forget(); });
    // Keyword and tag change separately, so one handler reads both and prefers the tag. The search
    // button and the tab list then show the same text.
    Merge<std::string>({_fullModel->SearchKeyword, _fullModel->SelectedTag})
        .Subscribe([this] {
            const std::string& tag = _fullModel->SelectedTag.Value();
            const std::string& value = tag.empty() ? _fullModel->SearchKeyword.Value() : tag;
            _openSearchButton->Render(!value.empty(), value);
            _tabList->ShowSearch(value);
        })
        .AddTo(*this);
}

void MusicSelectModule::SetUpTagView() {
    // Only the full list gets here, so a fixed selection does not switch the tag area on.
    _tagViewContainer->SetActive(true);
    // The search window was given the same `SelectedTag`, so a tag chosen in one place is the
    // current one in the other.
    _tagView->Initialize(_fullModel->SelectedTag, _saveData);
    _tagView->OnSelectTag().Subscribe([this](const std::string& tag) { SearchAsync("", tag).Forget(); });
    _tagView->OnHoldTag().Subscribe(
        [this](const MusicSelectTagView::HeldTag& held) { _tagView->ProcessReportAsync(held).Forget(); });
}

// Returns whether the player is being taken to the place where the song is unlocked. A
// `QuestMapId` of 0 means that the episode decides, and that attempt can fail; a quest map counts
// as success as soon as its loading starts.
bool MusicSelectModule::TryLoadUnlockPlace(const MusicUnlockInfo& unlock) {
    if (unlock.QuestMapId == 0)
        return ChapterSelectPresenter::TryLoadStoryOf(unlock.Episode.first, unlock.Episode.second);
    QuestMapPresenter::LoadAsync(QuestMapMaster::Get(unlock.QuestMapId)).Forget();
    return true;
}

// Connects as much as the host's window supports: nothing for an unrelated type, the buy button
// and score type for a `MusicDetailWindowBase`, and the remaining buttons only for a
// `MusicDetailWindowView`.
void MusicSelectModule::SetUpDetailWindow() {
    auto* window = dynamic_cast<MusicDetailWindowBase*>(_detailWindow.Get());
    if (!window)
        return;
    const auto showDetails = [this](const ChartPtr& chart) {
        StopScroll();
        ShowDetailPopupAsync(chart->Master->Music()).Forget();
    };
    // Hands over the toggle itself rather than its current value, so the window can follow later
    // changes.
    window->ScoreViewType = _scoreToggles;
    window->OnPushBuyButton()
        .Subscribe([this, showDetails](const ChartPtr& chart) {
            const auto unlock = chart->GetMusicUnlockInfo();
            // Only a successful jump ends here. Without unlock information, or if the place can't
            // be loaded, the detail popup opens instead.
            if (unlock && TryLoadUnlockPlace(*unlock))
                return StopScroll();
            showDetails(chart);
        })
        .AddTo(*this);

    const auto* view = dynamic_cast<MusicDetailWindowView*>(window);
    if (!view)
        return;
    view->OnPushInfoButton().Subscribe(showDetails).AddTo(*this);
    view->OnChangeDifficulty()
        .Subscribe([this](ChartDifficulty difficulty) { SwitchDifficultyAsync(difficulty).Forget(); })
        .AddTo(*this);
    // A favourite changes without a new setting in the model, so the redraw has to be requested
    // here.
    view->OnUpdateFavorite().Subscribe([this] { OnUpdateChart(true, true); }).AddTo(*this);
    SetShowPopup<AchieveListPopUp>(view->OnPushAchieveButton(), [this](AchieveListPopUp& popup) {
        // Looked up at each press, so the popup shows the chart selected then and not the one from
        // the setup.
        const ChartPtr chart = GetSelectedFilteredModel();
        return popup.ShowAsync(chart->Master, chart->Master->GetAchieves(chart->ClearInfo.get(), nullptr),
                               chart->ClearInfo);
    }).AddTo(*this);
    SetShowPopup<FriendScoreComparisonPopup>(view->OnPushRankingButton(), [this](FriendScoreComparisonPopup& popup) {
        return popup.ShowAsync(GetSelectedFilteredModel(), _scoreToggles->CurrentType());
    }).AddTo(*this);
}

// ---- side windows

void MusicSelectModule::ToggleWindow(Ptr<SlidingWindow> window) {
    // Compared before `ShowWindow` changes `_openWindow`. Pressing the button of the open window
    // closes it, while another window's button replaces it.
    const bool opens = window != _openWindow;
    SoundPlayer::SE().Play(opens ? OutgameSE::OK : OutgameSE::Cancel);
    ShowWindow(opens ? window : nullptr);
}

// Null closes the current window. Asking for the window that is already open does nothing, so it
// is not opened twice.
void MusicSelectModule::ShowWindow(Ptr<SlidingWindow> window) {
    if (window == _openWindow)
        return;
    // `_openWindow` already holds the new value when the previous window closes, so code that runs
    // during `Close` sees the new state.
    if (const auto previous = std::exchange(_openWindow, window))
        previous->Close();
    for (const auto& button : {_closeFilterButton, _closeSearchButton, _closeDisplayButton})
        button->gameObject().SetActive(false); // so that the back key no longer presses it
    // Also published as true when one window replaces another, with no false in between.
    _openingFilterSubject.Publish(bool(window));
    if (!window)
        return;
    // Applied before the window opens, so that the filter part matches the current layout from the
    // start.
    _sortFilterView->SetFilterActive(!IsTabLayout());
    window->Open();
    // The windows for search and display have their own buttons, and any other window falls back
    // to the filter's. A new side window therefore needs a case here.
    const Ptr<Button> close = window.Get() == _searchWindow.Get()    ? _closeSearchButton
                              : window.Get() == _displayWindow.Get() ? _closeDisplayButton
                                                                     : _closeFilterButton;
    close->gameObject().SetActive(true);
    // Registered at each opening and only after the button is active, since the registration lasts
    // as long as the button is shown.
    AndroidBackKey::RegisterClickCallbackWhileShown(close);
}

} // namespace Zav
