/*
 * Sets up the song list for recording and links it to the trend hints of the club. Initialisation
 * fetches the club's trends and songs, builds the model from the selectable charts, restores the
 * search, and only then connects the filter view, tools and hints. Later, a click on a hint
 * selects its song in the list, and an update that leaves the selected chart out of the list
 * offers the filter.
 */
#include "client/scenes/musicselect/recording/RecordingMusicSelectModule.h"

#include "client/data/music/MusicNameOrder.h"
#include "client/data/options/Option.h"
#include "client/scenes/musicselect/MusicSearchWindow.h"
#include "client/scenes/musicselect/MusicSelectTagView.h"
#include "client/scenes/musicselect/recording/RecordingMusicSelectModel.h"
#include "client/ui/events/rave/EventRaveClubHelper.h"
#include "client/ui/events/rave/RaveMusicSelectHintView.h"

COMPONENT(Zav::RecordingMusicSelectModule)

namespace Zav {

Task<> RecordingMusicSelectModule::InitializeAsync(Ptr<MusicSelectWindowBase> detailWindow, InitializeParam param,
                                                   EventMaster::Row event, int clubId, std::function<void()> onReload) {
    const auto saveData = RecordingMusicSelectSaveData::LoadShared();
    BeginInitialize(detailWindow, param, saveData, MusicSelectSaveData::LoadShared());
    co_await MusicNameOrder::SortAndAssignStaticAsync();
    // Fails outside the event, before a model exists. The trends come first here, but the model
    // takes the songs first.
    const auto [trends, songs] = co_await EventRaveClubHelper::FetchSongsAsync(event, clubId);

    // The option can only add the restriction, not lift one set by the caller. It is stored in
    // `_param` because the hints read it later.
    _param.IsForceFairUseOnly |= Option::Current().IsShowOnlyFairUseMusic;
    ChartList charts = CreateSelectableCharts(_param);
    if (_param.IsForceFairUseOnly)
        KeepCharts(charts, [](const ChartMaster& chart) { return chart.Music()->CanFairUse; });
    const auto model = std::make_shared<RecordingMusicSelectModel>(saveData, std::move(charts),
                                                                   detailWindow->IsMedley(), songs, trends);
    SetModel(model);
    co_await RestoreSearchAsync();

    _sortFilterView->Show(*model);
    SetUpSortFilter(
        model, _sortFilterView, [this](const SortFilterSetting& setting) { _listModel->UpdateSetting(setting); },
        [this] { _listModel->ResetAll(); },
        [this] { return Zarodor::Helpers::EnumHelper::GetName(_listModel->SortType()); });
    SetUpTools();
    SetUpHints(event, clubId, trends, std::move(onReload));
    co_await EndInitializeAsync();
}

void RecordingMusicSelectModule::UpdateList(ListScroll scroll) {
    ChartListModule::UpdateList(scroll);
    // Checked after the base has updated the list, so that the selection is compared with the new
    // contents.
    if (!GetSelectedFilteredModel())
        OfferFilter();
}

void RecordingMusicSelectModule::SetUpHints(EventMaster::Row event, int clubId, const EventRaveShiftClub& trends,
                                            std::function<void()> onReload) {
    _hintWindow->Initialize(std::move(event), clubId, trends, std::move(onReload));
    _hintWindow->SetClickJacket(_listModel, [this](const EventRaveMusicTrend& trend, auto& details) {
        const int musicId = trend.HintMusicId;
        // Searches only the filtered charts. A song that the filter hides is not selected, and it
        // gets an explanation only if the fair use restriction excludes it.
        if (const ChartPtr chart =
                FindChart(FilteredCharts(), [=](const ChartMaster& row) { return row.MusicPrimaryKey == musicId; }))
            return ShowSelection(chart, ListScroll::ToSelection);
        const auto music = MusicMaster::GetOrDefault(musicId);
        if (music && _param.IsForceFairUseOnly && !music->CanFairUse)
            details.push_back({.Text = ToText(DefinedGameTextType::RaveMusicSelectNotFairUse)});
    });
}

} // namespace Zav
