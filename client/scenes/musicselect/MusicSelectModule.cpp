#include "client/scenes/musicselect/MusicSelectModule.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/extensions/NumberExtensions.h"
#include "client/app/popups/Popup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/options/Option.h"
#include "client/data/player/Player.h"
#include "client/scenes/musicselect/LessonNavigator.h"
#include "client/scenes/musicselect/MusicSearchWindow.h"
#include "client/scenes/musicselect/MusicSelectFolders.h"
#include "client/scenes/musicselect/MusicSelectTabList.h"
#include "client/scenes/musicselect/MusicSelectTagView.h"
#include "client/scenes/musicselect/MusicSelectViews.h"
#include "client/ui/music/MusicDetailPopup.h"
#include "engine/core/Random.h"

#include <unordered_map>

COMPONENT(Zav::MusicSelectRatingView)
COMPONENT(Zav::MusicSelectModule)

namespace Zav {
namespace {

/// The scroll position of a grid when the player left it, with the displayed chart.
struct ScrollPosition {
    int chartId = 0, count = 0;
    MusicSelectDisplayMode displayMode{};
    float position = 0;
};
PerLogin<std::optional<ScrollPosition>> lastScrollPosition;

PerApplication<std::set<DefinedGameTextType>> askedQuestions;

/// Moves the charts of owned songs to the front, keeping their order. Returns their number.
ptrdiff_t PutOwnedFirst(ChartList& charts) {
    std::unordered_map<int, bool> isOwnedBySong;
    const auto others = std::ranges::stable_partition(charts, [&](const ChartPtr& chart) {
        const auto [entry, isNew] = isOwnedBySong.try_emplace(chart->Master->MusicPrimaryKey);
        if (isNew)
            entry->second = Player::IsOwnedMusic(*chart->Master->Music());
        return entry->second;
    });
    return others.begin() - charts.begin();
}

} // namespace

Task<> MusicSelectModule::OpenAsync() {
    Hold([this](Held) -> Task<> {
        co_await NextFrame(DestroyToken());
        _sortFilterWindow->SetLayout();
    }).Forget();
    return FadeModuleBase::OpenAsync();
}

Task<> MusicSelectModule::CloseAsync() {
    _preview.Cancel(); // the next screen plays its own music
    return FadeModuleBase::CloseAsync();
}

// ---- showing the list

bool MusicSelectModule::IsTabLayout() const {
    return _fullModel && Option::Current().MusicSelectType == MusicSelectType::Tab;
}

bool MusicSelectModule::HasSeveralFolders() const {
    return IsTabLayout() && _tabList->CurrentSubTabModel() && _tabList->CurrentSubTabModel()->Folders.size() > 1;
}

std::array<IMusicSelectView*, 3> MusicSelectModule::Views() const {
    return {_carouselView.Get(), _gridView.Get(), _oneLineGridView.Get()};
}

IMusicSelectView& MusicSelectModule::CurrentView() const {
    return *Views()[_fullModel ? std::min(size_t(_fullModel->DisplayMode()), Views().size() - 1) : 0];
}

bool MusicSelectModule::IsCarouselShown() const { return &CurrentView() == Views().front(); }

void MusicSelectModule::ArrangeViews() {
    for (size_t type = 0; type < _uiVersions.size(); ++type)
        _uiVersions[type]->SetViewActive(_fullModel && type == size_t(Option::Current().MusicSelectType));

    const bool listsFolders = HasSeveralFolders() && !_openFolder, namesFolder = HasSeveralFolders() && _openFolder;
    const float top = IsTabLayout() ? _tabListTop : _listTop;
    const float bottom = _fullModel ? _tagViewHeight : 0;
    _viewArea->SetOffsets({0, bottom}, {0, top + (namesFolder ? _folderHeight : 0)});
    _tools->SetAnchoredPosition({0, _listTop - top});
    for (IMusicSelectView* view : Views())
        view->SceneObject().SetActive(!listsFolders && view == &CurrentView());
    _currentFolderCell->SetActive(namesFolder);
    _folderList->gameObject().SetActive(listsFolders);
    if (_folderContext)
        _folderContext->CurrentDifficulty = _fullModel->Difficulty();
    if (namesFolder)
        _currentFolderCell->UpdateData(_openFolder);
    if (!listsFolders)
        return;
    if (const auto& folders = _tabList->CurrentSubTabModel()->Folders; *_folderList->DataList() == folders)
        _folderList->UpdateViews();
    else
        _folderList->SetList(folders);
}

void MusicSelectModule::OnUpdateChart(bool needsScroll, bool needsRestorePosition) {
    _model->Invalidate();
    ChartList charts = _model->CurrentFilteredData();
    const ChartPtr selected = GetSelectedFilteredModel();
    _randomSelectButton->SetInteractable(PutOwnedFirst(charts) > 1);
    ArrangeViews();
    CurrentView().SetData(std::move(charts));

    _detailWindow->gameObject().SetActive(selected != nullptr);
    if (!selected) {
        if (_param.Mode != Mode::DJSimulator)
            _preview.PlayDefaultMusic();
    } else if (needsScroll)
        ShowSelection(selected, needsRestorePosition);
    else
        _detailWindow->OnSelectChart(selected);
}

ChartPtr MusicSelectModule::GetSelectedFilteredModel() const {
    const ChartList charts = _model->CurrentFilteredData();
    const auto find = [&](auto matches) {
        const auto found = std::ranges::find_if(charts, matches);
        return found == charts.end() ? nullptr : *found;
    };
    if (const ChartPtr selected = _model->GetSelectedChartModel()) {
        if (std::ranges::count(charts, selected) > 0)
            return selected;
        const int musicId = selected->Master->MusicPrimaryKey;
        if (ChartPtr sibling = find([&](const ChartPtr& chart) { return chart->Master->MusicPrimaryKey == musicId; }))
            return sibling;
    }
    const bool isHistory = IsTabLayout() ? _openFolder && _openFolder->DisableSort : _saveData->IsLegacyRecent;
    if (isHistory)
        if (ChartPtr owned = find([](const ChartPtr& chart) { return Player::IsOwnedMusic(*chart->Master->Music()); }))
            return owned;
    return charts.empty() ? nullptr : charts.front();
}

// ---- selecting

void MusicSelectModule::ShowSelection(ChartPtr chart, bool needsRestorePosition) {
    if (IsCarouselShown())
        _carouselView->Select(chart);
    SelectChart(std::move(chart), needsRestorePosition);
}

void MusicSelectModule::SelectChart(ChartPtr model, bool needsRestorePosition) {
    CurrentView().Select(model, needsRestorePosition);
    _model->Select(model);
    _detailWindow->OnSelectChart(model);
    _tagView->UpdateMusic(model->Master->MusicPrimaryKey);
    _shopSaveData.MarkAsChecked(model->Master->MusicPrimaryKey);
    if (_param.Mode != Mode::DJSimulator)
        _preview.PlayAfterRest(model->Master->Music());
}

void MusicSelectModule::SelectRandomFilteredMusic() {
    // Takes the first playable chart of a shuffled list, because testing all charts is expensive.
    ChartList charts = FilteredCharts();
    Random::Shared().Shuffle(charts);
    const auto pick = std::ranges::find_if(charts, [](const ChartPtr& chart) {
        const MusicMaster::Row music = chart->Master->Music();
        return Player::IsOwnedMusic(*music) && !music->IsLesson() && !chart->Master->IsVanticLesson() &&
               chart->IsUnlocked();
    });
    if (pick != charts.end())
        ShowSelection(*pick, false);
}

void MusicSelectModule::StopScroll() {
    const auto* grid = dynamic_cast<MusicSelectGridView*>(&CurrentView());
    if (!grid)
        return _carouselView->StopScroll();
    lastScrollPosition = ScrollPosition{_saveData->SelectedChartId, grid->DataList().Count(), _fullModel->DisplayMode(),
                                        grid->GetContentPosition()};
}

void MusicSelectModule::RestoreScrollPosition() {
    auto* grid = dynamic_cast<MusicSelectGridView*>(&CurrentView());
    const std::optional<ScrollPosition> last = std::exchange(*lastScrollPosition, std::nullopt);
    if (grid && last && last->chartId == _saveData->SelectedChartId && last->count == grid->DataList().Count() &&
        last->displayMode == _fullModel->DisplayMode())
        grid->ScrollTo(last->position, {});
}

Task<> MusicSelectModule::SwitchDifficultyAsync(ChartDifficulty difficulty) {
    {
        _isChangingModel = true;
        const Disposing end = Disposable([this] { _isChangingModel = false; });
        if (!_model->SwitchChartDifficulty(difficulty)) {
            Popup().ShowOkPopupAsync(DefinedGameTextType::CannotSwitchDueToFilterSettings).Forget();
            co_return;
        }
    }
    const ChartPtr chart = _model->GetSelectedChartModel();
    if (!chart->Master->Music()->IsLesson() && co_await LessonNavigator::NavigateAsync(difficulty, true))
        co_return;
    if (IsTabLayout() && _openFolder && _tabList->IsLevelTabOpen())
        if (FolderPtr folder = _tabList->OpenLevelFolder(chart))
            co_return OpenFolder(std::move(folder));
    OnUpdateChart(true, !_fullModel || _fullModel->SortType() != MusicSortType::Level);
}

Task<> MusicSelectModule::ShowDetailPopupAsync(MusicMaster::Row music) {
    _shopSaveData.MarkAsChecked(music->Id);
    auto popup = co_await PopupCreator::CreateAsync<MusicDetailPopup>();
    popup->OnUpdateFavorite().Subscribe([this] { OnUpdateChart(true, true); }).AddTo(*this);
    const auto onBuy = [self = Ptr<MusicSelectModule>(this)] {
        if (self)
            self->OnUpdateChart(true, false);
    };
    MusicDetailPopup::Action onGift;
    std::pair<std::string, MusicDetailPopup::Action> unlock;
    if (_param.Mode == Mode::Solo) {
        onGift = [] {};
        if (const auto info = music->GetUnlockInfo(DateTimeHelper::Now()); info && !Player::IsOwnedMusic(*music))
            unlock = {info->Text, [place = *info] { TryLoadUnlockPlace(place); }};
    }
    co_await popup->ShowAsync(music, onBuy, Player::Data()->Profile->Id, onGift, unlock);
}

// ---- tabs, folders and searches

void MusicSelectModule::OpenSubTab(const MusicSelectSubTabModel& tab) {
    if (_openWindow.Get() == _searchWindow.Get())
        ShowWindow(nullptr);
    if (tab.Folders.size() == 1)
        OpenFolder(tab.Folders.front());
    else if (!tab.Folders.empty()) {
        _fullModel->ClearSearch();
        ShowFolderList();
    }
}

void MusicSelectModule::ShowFolderList() {
    _openFolder = nullptr;
    ArrangeViews();
}

void MusicSelectModule::OpenFolder(FolderPtr folder) {
    const auto& mainTab = _tabList->CurrentMainTab();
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
    // Change tabs and record only after the server has responded.
    const CancellationToken alive = DestroyToken();
    if (tag.empty())
        co_await _fullModel->SearchMusicAsync(keyword);
    else
        tag = co_await _fullModel->SearchMusicByTagAsync(tag);
    alive.ThrowIfCanceled();
    _saveData->ResetTabAndFolderSelection();
    _saveData->SearchingWord = keyword;
    _saveData->SelectedTag = tag;
    _saveData->Save();
    const bool wasInFolders = HasSeveralFolders();
    _tabList->Deselect();
    _openFolder = nullptr;
    if (wasInFolders) // the redraw on the model's event still had the folder's header
        OnUpdateChart(true, false);
}

// ---- the score summary

void MusicSelectRatingView::Awake() {
    AddSE(_switchButton->OnClick()).Subscribe([this] { SwitchView((_index + 1) % _switchObjects.size()); });
}

void MusicSelectRatingView::SetData(int64_t totalScore, int64_t averageScore, int64_t highestScore) {
    _totalScoreText->SetText(ToCommaString(totalScore));
    _averageScoreText->SetText(ToCommaString(averageScore));
    _highestScoreText->SetText(ToCommaString(highestScore));
    SwitchView(0);
}

void MusicSelectRatingView::SwitchView(size_t index) {
    _index = index;
    for (size_t i = 0; i < _switchObjects.size(); ++i)
        _switchObjects[i]->SetActive(i == index);
}

// ---- questions asked once per program run

bool OneTimePopup::IsDisplayed(DefinedGameTextType textType) { return askedQuestions->contains(textType); }
void OneTimePopup::SetDisplayed(DefinedGameTextType textType) { askedQuestions->insert(textType); }

Task<bool> OneTimePopup::ShowOkCancelPopupAsync(DefinedGameTextType textType) {
    if (IsDisplayed(textType))
        co_return true;
    SetDisplayed(textType);
    co_return co_await Popup().ShowOkCancelPopupAsync(textType);
}

} // namespace Zav
