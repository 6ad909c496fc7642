/*
 * Runs the song list of a rave: it fetches trends and recordings, builds the model and connects it
 * to the views, the filter, the search and the hint window. Changes to the setting come back
 * through UpdateList, which refills the current view and settles on a selection. SelectChart then
 * carries that selection to the view, the save data, the detail window, the tags and the preview.
 * Hints for trends can select a song or explain why it is not in the list.
 */
#include "client/scenes/events/rave/music/RaveMusicSelectModule.h"

#include "client/data/music/MusicNameOrder.h"
#include "client/data/options/Option.h"
#include "client/scenes/musicselect/MusicSearchWindow.h"
#include "client/scenes/musicselect/MusicSelectTagView.h"
#include "client/ui/events/rave/EventRaveClubHelper.h"
#include "client/ui/events/rave/RaveMusicSelectHintView.h"
#include "client/ui/music/MusicSelectParts.h"

COMPONENT(Zav::RaveMusicSelectModule)

namespace Zav {

// ---- opening

Task<> RaveMusicSelectModule::InitializeAsync(Ptr<RaveMusicSelectWindow> detailWindow, EventMaster::Row event,
                                              int clubId, std::function<void()> onReload, bool showLesson,
                                              bool isForceFairUseOnly) {
    _detailWindow = std::move(detailWindow);
    // Either the caller or the player's own option is enough to restrict the list.
    _isFairUseOnly = isForceFairUseOnly || Option::Current().IsShowOnlyFairUseMusic;
    _saveData = RaveMusicSelectSaveData::LoadShared();
    _shopSaveData = MusicShopSaveData::Load();
    // Has to finish before the model is built, because sorting by title reads the name indexes.
    co_await MusicNameOrder::SortAndAssignStaticAsync();
    const auto [trends, songs] = co_await EventRaveClubHelper::FetchSongsAsync(event, clubId);
    // Collects the hint songs by trend group: two trends of group 2 with songs 11 and 15 give 2 ->
    // [11, 15].
    for (const auto& trend : trends.CurrentMusicTrends)
        _nowMusicHintIds[trend.TrendGroupId].push_back(trend.HintMusicId);

    // Remembers recorded songs that the restriction removes from the model. CompleteFilter could
    // not tell them from songs never recorded otherwise.
    if (_isFairUseOnly)
        for (const auto& recording : CreateRecordings(songs, showLesson, false))
            if (!recording->Master->CanFairUse)
                _hiddenRecordings.insert(recording->Master->Id);
    _model = std::make_shared<RaveMusicSelectModel>(_saveData, CreateRecordings(songs, showLesson, _isFairUseOnly),
                                                    songs, trends);
    SetUpTools();
    _hintWindow->Initialize(event, clubId, trends, std::move(onReload));
    _hintWindow->SetClickJacket(
        _model, [this](const EventRaveMusicTrend& trend, auto& details) { CompleteFilter(trend, details); });
    ListenToViews();
    // The list needs its data before the scroll position can be restored.
    UpdateList(ListScroll::ToSelection);
    RestoreScrollPosition();
    if (const auto selected = GetSelectedFilteredModel())
        co_await _preview.PlayNowAsync(selected->Master);
}

void RaveMusicSelectModule::SetUpTools() {
    SetUpWindows();
    SetUpViewToggles(_model->DisplayMode(), [this](int index) {
        _model->ToggleDisplayMode(index);
        // ToggleDisplayMode changes only the record in memory, so it is saved here.
        _saveData->Save();
    });
    _sortFilterView->Show(*_model);
    SetUpSortFilter(
        _model, _sortFilterView, [this](const SortFilterSetting& setting) { _model->UpdateSetting(setting); },
        [this] { _model->ResetAll(); },
        [this] {
            return Zarodor::Helpers::EnumHelper::GetName(MusicRaveSortType(_model->CurrentSetting().SortType()));
        });
    SetUpSearch(*_model, _saveData);
    // The model's own listener was added in its constructor and has dropped the old list by the
    // time this one runs.
    _model->OnUpdateSetting().Subscribe([this] { UpdateList(ListScroll::ToSelection); }).AddTo(*this);
}

void RaveMusicSelectModule::ListenToViews() {
    for (View* view : Views()) {
        view->SetContext({});
        view->OnSelected().Subscribe([this](const RecordingPtr& recording) { SelectChart(recording); });
        view->OnHold().Subscribe(
            [this](const RecordingPtr& recording) { ShowDetailPopupAsync(recording->Master).Forget(); });
    }
    // A changed favourite redraws the list but leaves the scroll position alone.
    _detailWindow->OnUpdateFavorite().Subscribe([this] { UpdateList(ListScroll::Stay); }).AddTo(*this);
}

// A hint song in the current list is selected, and one without a master row is ignored. Otherwise
// the details say what stands in the way. With the restriction on, an unusable song adds the fair
// use text, plus its id if it was never recorded. A usable recording that is merely filtered out
// adds nothing.
void RaveMusicSelectModule::CompleteFilter(const EventRaveMusicTrend& trend,
                                           std::vector<RaveMusicFilterDetail>& details) {
    const RecordingList shown = _model->CurrentFilteredData();
    const auto found =
        std::ranges::find(shown, trend.HintMusicId, [](auto& recording) { return recording->Master->Id; });
    if (found != shown.end())
        return ShowSelection(*found, ListScroll::ToSelection);
    const auto music = MusicMaster::GetOrDefault(trend.HintMusicId);
    if (!music)
        return;
    if (_isFairUseOnly && !music->CanFairUse)
        details.push_back({.Text = ToText(DefinedGameTextType::RaveMusicSelectNotFairUse)});
    const bool isRecorded = // and does not match the search
        std::ranges::any_of(_model->AllData(), [&](auto& recording) { return recording->Master->Id == music->Id; });
    if (!isRecorded && !_hiddenRecordings.contains(music->Id))
        details.push_back({.HintMusicId = music->Id});
}

// ---- the list

void RaveMusicSelectModule::UpdateList(ListScroll scroll) {
    // Settled before the view is refilled, since it also decides whether the detail window is
    // visible.
    const RecordingPtr selected = GetSelectedFilteredModel();
    ActivateCurrentView();
    CurrentView().SetData(_model->CurrentFilteredData());
    _detailWindow->gameObject().SetActive(selected != nullptr);
    if (selected)
        return ShowSelection(selected, scroll);
    // Reached only with an empty list: no song can be previewed, so the default music plays.
    _preview.PlayDefaultMusic();
    OfferFilter();
}

RecordingPtr RaveMusicSelectModule::GetSelectedFilteredModel() const {
    const RecordingList shown = _model->CurrentFilteredData();
    RecordingPtr selected = _model->GetSelectedChartModel();
    // Falls back to the first entry when the stored song is hidden or gone. If song 8 is stored
    // and the filter leaves 3 and 5 in that order, 3 is selected; an empty list gives null.
    if (std::ranges::count(shown, selected) == 0)
        selected = shown.empty() ? nullptr : shown.front();
    return selected;
}

void RaveMusicSelectModule::SelectChart(RecordingPtr model, ListScroll scroll) {
    CurrentView().Select(model, scroll);
    // Stored with each selection, so the next UpdateList and the next visit start from it.
    _model->Select(model);
    _detailWindow->OnSelectMusic(model, _nowMusicHintIds);
    _tagView->UpdateMusic(model->Master->Id);
    _preview.PlayAfterRest(model->Master);
}

// A tag takes precedence over the keyword. Both strings are taken by value, so they live as long
// as the coroutine, even across its waits.
Task<> RaveMusicSelectModule::SearchAsync(std::string keyword, std::string tag) {
    if (tag.empty())
        co_await _model->SearchMusicAsync(keyword);
    else
        co_await _model->SearchMusicByTagAsync(tag);
}

} // namespace Zav
