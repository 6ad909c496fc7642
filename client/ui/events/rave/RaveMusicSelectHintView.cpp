/*
 * Shows the hint songs of the current and the next shift beside a song list, and turns a tap on
 * one into a filter of that list. `Initialize` fills the cells and remembers their shift; each
 * later opening or closing compares it with the clock, and reloads the screen or leaves the event
 * if it no longer holds. Taps reach `FilterByTrend` once `SetClickJacket` has connected a model.
 * It updates the model, lets the list react, and then slides in the notices.
 */
#include "client/ui/events/rave/RaveMusicSelectHintView.h"

#include "client/app/EndedEvent.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/saves/EventRaveSaveData.h"
#include "client/data/saves/RaveSaveData.h"
#include "client/ui/controls/Marquee.h"
#include "client/ui/events/rave/EventRaveClubHelper.h"

COMPONENT(Zav::RaveMusicSelectHintTrendDetailCell)
COMPONENT(Zav::RaveMusicSelectHintShiftCell)
COMPONENT(Zav::RaveMusicSelectHintView)

namespace Zav {

void RaveMusicSelectHintTrendDetailCell::SetData(const RaveTrendMusicData& data) {
    // Both names run under the same token, so they stop together.
    const CancellationToken token = _loopTextCanceller.Token();
    PlayMarquee(*_musicName, data.Music->Name, token);
    PlayMarquee(*_trendName, data.GetNameOrLock(), token);
}

void RaveMusicSelectHintShiftCell::Initialize(const std::string& openTime, TrendTurnType turnType,
                                              const std::vector<EventRaveMusicTrend>& musicHintTrends) {
    _openTime->SetText(openTime);
    for (size_t i = 0; i < _turnObjects.size(); ++i)
        _turnObjects[i]->SetActive(i == size_t(turnType));
    _trend->ShowTrendAsync(musicHintTrends, turnType).Forget();

    // `count` only rises for trends whose song exists, which leaves no gaps: if the second of
    // three trends has no song, the first and third fill cells 0 and 1. Surplus trends are
    // dropped, and unused cells are hidden below.
    size_t count = 0;
    for (const auto& trend : musicHintTrends)
        if (const auto music = MusicMaster::GetOrDefault(trend.HintMusicId); music && count < _trendDetails.size())
            _trendDetails[count++]->SetData({trend.TrendGroupId, music, trend.TrendName, trend.TrendNum});
    for (size_t i = 0; i < _trendDetails.size(); ++i)
        _trendDetails[i]->gameObject().SetActive(i < count);
}

// ---- the panel

void RaveMusicSelectHintView::Initialize(EventMaster::Row event, int clubId, const EventRaveShiftClub& trends,
                                         std::function<void()> onReload) {
    _event = std::move(event);
    _onReload = std::move(onReload);
    const auto club = EventRaveClubMaster::GetOrDefault(clubId);
    PlayMarquee(*_clubName, club ? club->Name : "", DestroyToken());
    // Must come before `OpenWindow`, which compares the shift stored by `ShowShifts`. Otherwise
    // the id would still be 0 and the panel would ask for a reload at once.
    if (const auto shift = EventRaveClubHelper::NowShiftMaster())
        ShowShifts(shift, trends);
    // Each call subscribes again, so `Initialize` may run only once per panel; a second handler
    // would toggle the window twice per click.
    for (const auto& button : {_openButton, _closeButton})
        AddSE(button->OnClick(), OutgameSE::Select).Subscribe([this] {
            const bool isOpen = !_hintView->IsActive();
            // Saved before `OpenWindow`, because that may reload the screen instead. The wish to
            // open or close then still takes effect when `CheckShow` is next read.
            RaveMusicSelectHintSaveData::Current().SaveValue(_event->Id, isOpen);
            OpenWindow(isOpen);
        });
    OpenWindow(RaveMusicSelectHintSaveData::Current().CheckShow(_event->Id));
}

void RaveMusicSelectHintView::ShowShifts(const EventRaveShiftMaster::Row& shift, const EventRaveShiftClub& trends) {
    const float cellHeight = _nowHintCell->gameObject().rect().Size().y;
    int shown = 0;
    const auto show = [&](RaveMusicSelectHintShiftCell& cell, const EventRaveShiftMaster::Row& row, TrendTurnType turn,
                          const std::vector<EventRaveMusicTrend>& music) {
        // A missing next shift or an empty trend list hides the cell, and it does not count
        // towards the content height.
        const bool isShown = row && !music.empty();
        cell.gameObject().SetActive(isShown);
        if (!isShown)
            return;
        cell.Initialize(EventRaveClubHelper::GetTermText(row), turn, music);
        ++shown;
    };
    show(*_nowHintCell, shift, TrendTurnType::Now, trends.CurrentMusicTrends);
    show(*_nextHintCell, EventRaveClubHelper::NextShiftMaster(), TrendTurnType::Next, trends.NextMusicTrends);
    // The content is as high as the visible cells: with cells of height 200, two give 400 and one
    // gives 200. The width is kept.
    _contentRectTransform->SetSizeDelta({_contentRectTransform->SizeDelta().x, cellHeight * float(shown)});
    _nowShiftMasterId = shift->Id;
}

void RaveMusicSelectHintView::OpenWindow(bool isOpen) {
    const auto shift = EventRaveClubHelper::NowShiftMaster();
    if (!shift) {
        LeaveEndedEventAsync(_event).Forget();
        return;
    }
    // The trends on display belong to another shift, so the window is left as it is and the reload
    // takes over. The new shift is recorded as checked first.
    if (_nowShiftMasterId != shift->Id) {
        EventRaveSaveData::Load().SaveLastCheckedShift(shift);
        _onReload();
        return;
    }
    _hintView->SetActive(isOpen);
    _openButton->gameObject().SetActive(!isOpen);
}

// ---- the filter

void RaveMusicSelectHintView::SetClickJacket(std::shared_ptr<SortFilterModelBase> model,
                                             Completion completedAddUpdate) {
    // The subscriptions hold the model by shared pointer, so it lives at least as long as they do.
    for (const auto& cell : {_nowHintCell, _nextHintCell})
        cell->OnClickJacket().Subscribe([this, model, completedAddUpdate](const RaveMapClubTrend::Tap& tap) {
            FilterByTrend(*model, tap, completedAddUpdate);
        });
}

void RaveMusicSelectHintView::FilterByTrend(SortFilterModelBase& model, const RaveMapClubTrend::Tap& tap,
                                            const Completion& complete) {
    const auto& [trend, turn] = tap;
    const auto groups = EventRaveMusicTrendGroupMaster::GetList().ToList();
    const auto found = std::ranges::find(groups, trend.TrendGroupId, [](auto& row) { return row->Id; });
    const SortFilterSetting old = model.CurrentSetting();
    // One selection per filter group, each with the single item 0, which stands for no
    // restriction.
    const FilterSelections everything(old.FilterValues().size(), {0});
    // Replaces only the filter values; sorting and the overwrite values are carried over from the
    // setting before the tap.
    const auto filter = [&](FilterSelections values) {
        model.UpdateSetting({old.SortType(), old.SortDirection(), std::move(values), old.OverwriteFilterValues()});
    };

    std::vector<RaveMusicFilterDetail> details;
    if (found != groups.end()) {
        FilterSelections values = everything;
        // The filter item is the group's position in the table plus one, not its id, since 0 is
        // taken. With group ids 3, 5 and 8, a tap on 5 selects item 2. Trends of the current shift
        // use `Identified`, those of the next use `Next`, and all other groups are reset. `at`
        // throws if the list has too few groups.
        values.at(turn == TrendTurnType::Next ? Next : Identified) = {int(found - groups.begin()) + 1};
        filter(std::move(values));
        details.push_back(
            {.FilterStatus = RaveMusicFilterStatus::On,
             .TrendGroupId = trend.TrendGroupId,
             .TrendName = trend.TrendName.empty() ? ToText(DefinedGameTextType::LockTrend) : trend.TrendName});
    } else if (old.FilterValues() != everything) {
        // A trend without a group in the table cannot be filtered by, so the tap lifts the present
        // filter. If there is none, neither the model nor the notices change.
        filter(everything);
        details.push_back({.FilterStatus = RaveMusicFilterStatus::Off});
    }
    // Runs after the model update, so that it sees the narrowed list, and before `ShowAsync`, so
    // that the notices it adds are shown too.
    if (complete)
        complete(trend, details);
    _filterCompletedView->ShowAsync(std::move(details)).Forget();
}

} // namespace Zav
