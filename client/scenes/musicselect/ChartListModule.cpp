/*
 * Runs a list of charts on screen and keeps the views, detail window, preview music and saved
 * record in step with one selected chart. A subclass first hands over window and record in
 * `BeginInitialize`, then the model, and `EndInitializeAsync` connects the events and draws the
 * list. From then on, events that change what is listed lead to `UpdateList`, which recalculates
 * the charts, while a tap leads to `SelectChart`, which passes one chart to all parts. The views
 * show a reordered copy of the model's charts, so the model's own order stays as it was.
 */
#include "client/scenes/musicselect/ChartListModule.h"

#include "client/api/DateTimeHelper.h"
#include "client/api/RpcException.h"
#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/extensions/UIEventExtensions.h"
#include "client/app/popups/Popup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/music/MusicSelectUtility.h"
#include "client/data/player/Player.h"
#include "client/scenes/challenges/quest/QuestMapPresenter.h"
#include "client/scenes/musicselect/FriendScoreComparisonPopup.h"
#include "client/scenes/musicselect/MusicDetailWindowView.h"
#include "client/scenes/musicselect/MusicSearchWindow.h"
#include "client/scenes/musicselect/MusicSelectTagView.h"
#include "client/scenes/story/select/ChapterSelectPresenter.h"
#include "client/ui/music/AchieveListPopUp.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"

#include <unordered_map>

namespace Zav {
namespace {

/// Moves the charts of owned songs to the front, keeping their order. Returns their number.
ptrdiff_t PutOwnedFirst(ChartList& charts) {
    // Several charts can belong to one song, so ownership is looked up once per song and
    // remembered for this call.
    std::unordered_map<int, bool> isOwnedBySong;
    const auto others = std::ranges::stable_partition(charts, [&](const ChartPtr& chart) {
        const auto [entry, isNew] = isOwnedBySong.try_emplace(chart->Master->MusicPrimaryKey);
        if (isNew)
            entry->second = Player::IsOwnedMusic(*chart->Master->Music());
        return entry->second;
    });
    // The partition returns the group that failed the test, so its start is the number of owned
    // charts. With A owned, B not and C owned, the order becomes A, C, B and the result is 2.
    return others.begin() - charts.begin();
}

} // namespace

// ---- opening

void ChartListModule::BeginInitialize(Ptr<MusicSelectWindowBase> detailWindow, InitializeParam param,
                                      std::shared_ptr<ChartSelectSaveData> selection,
                                      std::shared_ptr<MusicSelectSaveData> marks) {
    // The stored window doubles as the mark that this has already run. A second run would connect
    // the same events twice.
    if (_detailWindow)
        throw Error("a song list is initialised once; declare its module with ForceUnload");
    _detailWindow = std::move(detailWindow);
    _param = param;
    _selection = std::move(selection);
    _shopSaveData = MusicShopSaveData::Load();

    _scoreToggles->Initialize(true, marks);
    _clearToggles->Initialize(true, marks);
    _comboRankToggles->Initialize(true, marks);
    _subInfoToggles->Initialize(true, marks);
    for (View* view : Views())
        view->SetContext({param.IsRated, {_scoreToggles, _clearToggles, _comboRankToggles, _subInfoToggles}});
}

// Needs the score toggles from `BeginInitialize`. The type is passed on here because
// `EndInitializeAsync` skips the first notification of the toggles, and the model would otherwise
// start with its default type.
void ChartListModule::SetModel(std::shared_ptr<ChartListModel> model) {
    _model = _listModel = std::move(model);
    _listModel->UpdateScoreViewType(_scoreToggles->CurrentType());
}

// Call after `SetModel`, since the list model is used without a null test. The display mode is
// written through the model but saved through this module's record, so both must share one record.
void ChartListModule::SetUpTools() {
    SetUpViewToggles(_listModel->DisplayMode(), [this](int index) {
        _listModel->ToggleDisplayMode(index);
        _selection->Save();
    });
    SetUpSearch(*_listModel, _selection);
    _listModel->OnUpdateSetting()
        .Subscribe([this] {
            // A difficulty switch may change the setting on its way. `SwitchDifficultyAsync` draws
            // the result itself, with its own choice of scrolling.
            if (!_isChangingModel)
                UpdateList(ListScroll::ToSelection);
        })
        .AddTo(*this);
}

// A stored word takes precedence over a stored tag. Only a refusal by the server is caught; other
// exceptions reach the caller.
Task<bool> ChartListModule::RestoreSearchAsync() {
    try {
        if (!_selection->SearchingWord.empty())
            co_await _listModel->SearchMusicAsync(_selection->SearchingWord);
        else if (!_selection->SelectedTag.empty())
            co_await _listModel->SearchMusicByTagAsync(_selection->SelectedTag);
        else
            co_return false;
        co_return true;
    } catch (const RpcException& refusal) { // otherwise the list could never be opened again
        Log::Warning(refusal.what());
    }
    _selection->ResetTabAndFolderSelection();
    co_return false;
}

Task<> ChartListModule::EndInitializeAsync() {
    for (View* view : Views()) {
        view->OnSelected().Subscribe([this](const ChartPtr& chart) { SelectChart(chart); });
        view->OnHold().Subscribe(
            [this](const ChartPtr& chart) { ShowDetailPopupAsync(chart->Master->Music()).Forget(); });
    }
    AddSE(_randomSelectButton->OnClick()).Subscribe([this] { SelectRandomFilteredMusic(); });
    SetUpWindows();
    // The first notification is skipped because the first draw below covers the initial state.
    // Without a list model there is nothing to inform, so the list is redrawn directly.
    _scoreToggles->OnSelectChanged().Skip(1).Subscribe([this](int index) {
        _listModel ? _listModel->UpdateScoreViewType(ScoreViewType(index)) : UpdateList(ListScroll::ToSelection);
    });
    // These toggles are not reported to the model, so the scroll position can stay.
    for (const auto& changes :
         {_clearToggles->OnSelectChanged(), _comboRankToggles->OnSelectChanged(), _subInfoToggles->OnSelectChanged()})
        changes.Skip(1).Subscribe([this] { UpdateList(ListScroll::Stay); });
    SetUpDetailWindow();
    MusicSelectUtility::OnResetMusicSelectType()
        .Subscribe([this] { UpdateList(ListScroll::ToSelection); })
        .AddTo(*this);

    UpdateList(ListScroll::ToSelection);
    // Must follow the first draw, which scrolls to the selection and would otherwise override the
    // restored position.
    RestoreScrollPosition();
    if (const ChartPtr chart = GetSelectedFilteredModel(); chart && _param.Mode != Mode::DJSimulator)
        co_await _preview.PlayNowAsync(chart->Master->Music());
}

// A quest map id of 0 means that the song is tied to a story episode, and the result then tells
// whether that story could be opened. A quest map is loaded without waiting, and the result is
// true at once.
bool ChartListModule::TryLoadUnlockPlace(const MusicUnlockInfo& unlock) {
    if (unlock.QuestMapId == 0)
        return ChapterSelectPresenter::TryLoadStoryOf(unlock.Episode.first, unlock.Episode.second);
    QuestMapPresenter::LoadAsync(QuestMapMaster::Get(unlock.QuestMapId)).Forget();
    return true;
}

// Connects as much as the window's type offers: nothing for a plain window, the buy button for the
// base type, the rest for the full view. The window belongs to the host, so the subscriptions are
// tied to this module's lifetime.
void ChartListModule::SetUpDetailWindow() {
    auto* window = dynamic_cast<MusicDetailWindowBase*>(_detailWindow.Get());
    if (!window)
        return;
    const auto showDetails = [this](const ChartPtr& chart) {
        StopScroll();
        ShowDetailPopupAsync(chart->Master->Music()).Forget();
    };
    window->ScoreViewType = _scoreToggles;
    window->OnPushBuyButton()
        .Subscribe([this, showDetails](const ChartPtr& chart) {
            // Goes to the place that unlocks the song if there is one. A chart without unlock
            // information, or whose story cannot be opened, gets the detail popup instead.
            const auto unlock = chart->GetMusicUnlockInfo();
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
    view->OnUpdateFavorite().Subscribe([this] { UpdateList(ListScroll::Stay); }).AddTo(*this);
    SetShowPopup<AchieveListPopUp>(view->OnPushAchieveButton(), [this](AchieveListPopUp& popup) {
        // Looked up at the moment of the click, so it is the current chart. `UpdateList` hides the
        // window when the list is empty, so a chart is expected here.
        const ChartPtr chart = GetSelectedFilteredModel();
        return popup.ShowAsync(chart->Master, chart->Master->GetAchieves(chart->ClearInfo.get(), nullptr),
                               chart->ClearInfo);
    }).AddTo(*this);
    SetShowPopup<FriendScoreComparisonPopup>(view->OnPushRankingButton(), [this](FriendScoreComparisonPopup& popup) {
        return popup.ShowAsync(GetSelectedFilteredModel(), _scoreToggles->CurrentType());
    }).AddTo(*this);
}

// ---- showing the list

MusicSelectDisplayMode ChartListModule::DisplayMode() const {
    return _listModel ? _listModel->DisplayMode() : MusicSelectDisplayMode::Carousel;
}

void ChartListModule::UpdateList(ListScroll scroll) {
    // Comes first, because favourites or owned songs may have changed outside the model since the
    // last draw.
    _model->Invalidate();
    ChartList charts = _model->CurrentFilteredData();
    const ChartPtr selected = GetSelectedFilteredModel();
    // This call also reorders the charts, so it must come before they are moved into the view. A
    // random choice needs at least two owned charts.
    _randomSelectButton->SetInteractable(PutOwnedFirst(charts) > 1);
    ArrangeViews();
    SetActiveFromParent(*_subInfoToggles, DisplayMode() != MusicSelectDisplayMode::Grid); // its cells have no room
    CurrentView().SetData(std::move(charts));

    _detailWindow->gameObject().SetActive(selected != nullptr);
    if (selected)
        ShowSelection(selected, scroll);
    else if (_param.Mode != Mode::DJSimulator)
        _preview.PlayDefaultMusic();
}

// Falls back step by step: the selected chart itself, the same song at another difficulty, the
// first owned song in a history, then the first chart. If song 7 is selected at a difficulty that
// the filter hides, its listed chart is returned. The model's selection does not change until
// `SelectChart` stores the replacement.
ChartPtr ChartListModule::GetSelectedFilteredModel() const {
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
    // Owned songs are shown first, so this is the top row of a history.
    if (IsHistory())
        if (ChartPtr owned = find([](const ChartPtr& chart) { return Player::IsOwnedMusic(*chart->Master->Music()); }))
            return owned;
    return charts.empty() ? nullptr : charts.front();
}

// ---- selecting

void ChartListModule::SelectChart(ChartPtr model, ListScroll scroll) {
    // The chart must not be null, as its row is read below. Callers test for an empty list first.
    CurrentView().Select(model, scroll);
    _model->Select(model);
    _detailWindow->OnSelectChart(model);
    _tagView->UpdateMusic(model->Master->MusicPrimaryKey);
    _shopSaveData.MarkAsChecked(model->Master->MusicPrimaryKey);
    if (_param.Mode != Mode::DJSimulator)
        _preview.PlayAfterRest(model->Master->Music());
}

void ChartListModule::SelectRandomFilteredMusic() {
    // Takes the first playable chart of a shuffled list, because testing all charts is expensive.
    ChartList charts = FilteredCharts();
    // Only a copy is shuffled. Taking the first match of a random order gives each playable chart
    // the same chance, the current one included; if none is playable, the selection stays.
    Random::Shared().Shuffle(charts);
    const auto pick = std::ranges::find_if(charts, [](const ChartPtr& chart) {
        const MusicMaster::Row music = chart->Master->Music();
        return Player::IsOwnedMusic(*music) && !music->IsLesson() && !chart->Master->IsVanticLesson() &&
               chart->IsUnlocked();
    });
    if (pick != charts.end())
        ShowSelection(*pick, ListScroll::ToSelection);
}

Task<> ChartListModule::SwitchDifficultyAsync(ChartDifficulty difficulty) {
    {
        _isChangingModel = true;
        // Lifts the suppression on every way out of the block, including the early return. The
        // block ends before the next wait, so that redraws are not held back meanwhile.
        const Disposing end = Disposable([this] { _isChangingModel = false; });
        if (!_model->SwitchChartDifficulty(difficulty)) {
            Popup().ShowOkPopupAsync(DefinedGameTextType::CannotSwitchDueToFilterSettings).Forget();
            co_return;
        }
    }
    // Sorted by level, a song moves when its difficulty changes, say from level 8 to level 25, so
    // the list has to follow it. In other orders the position is kept.
    if (!co_await TryShowSwitchedAsync(_model->GetSelectedChartModel()))
        UpdateList(_listModel && _listModel->SortType() == MusicSortType::Level ? ListScroll::ToSelection
                                                                                : ListScroll::Stay);
}

Task<> ChartListModule::ShowDetailPopupAsync(MusicMaster::Row music) {
    DetailActions actions;
    if (_param.Mode == Mode::Solo) {
        actions.onGift = [] {};
        // The unlock action is offered only for songs not yet owned. It holds its own copy of the
        // place, because `info` is gone by the time the player presses the button.
        if (const auto info = music->GetUnlockInfo(DateTimeHelper::Now()); info && !Player::IsOwnedMusic(*music))
            actions.unlock = {info->Text, [place = *info] { TryLoadUnlockPlace(place); }};
    }
    return OpenDetailPopupAsync(std::move(music), std::move(actions));
}

Task<> ChartListModule::SearchAsync(std::string keyword, std::string tag) {
    // Change the record only after the server has responded.
    const CancellationToken alive = DestroyToken();
    if (tag.empty())
        co_await _listModel->SearchMusicAsync(keyword);
    else
        tag = co_await _listModel->SearchMusicByTagAsync(tag);
    // The screen may have been destroyed during the request. This stops before any member is
    // touched, which is why the token was fetched before the wait.
    alive.ThrowIfCanceled();
    _selection->ResetTabAndFolderSelection();
    _selection->SearchingWord = keyword;
    _selection->SelectedTag = tag;
    _selection->Save();
}

} // namespace Zav
