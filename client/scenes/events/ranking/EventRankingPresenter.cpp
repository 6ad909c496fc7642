/*
 * Runs the ranking screen. Each public entry wraps its server call in a getter, which
 * InitializeAsync calls once. The full answer stays in _dataList, while _showableDataList holds
 * what the carousel shows: the pages that are not daily and those of one day at most. Choosing
 * another day filters _dataList again without a new request. ChangePage follows the carousel and
 * writes the current aggregation into the shared context, from which a screen opened with the same
 * context finds its first page.
 */
#include "client/scenes/events/ranking/EventRankingPresenter.h"

#include "client/api/ApiClient.h"
#include "client/app/EndedEvent.h"
#include "client/app/extensions/UIEventExtensions.h"
#include "client/app/screens/OpenScreen.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/scenes/events/ranking/EventDailyRankingSelectPopup.h"
#include "client/scenes/events/ranking/EventRankingViews.h"
#include "client/ui/events/rave/RaveTips.h"
#include "engine/ui/GraphicTweens.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/RaidBossMaster.h"
#include "shared/services/IEventRaidService.h"
#include "shared/services/IEventRaveService.h"
#include "shared/services/IEventService.h"

COMPONENT(Zav::EventRankingPresenter)

namespace Zav {
namespace {

using Text = DefinedGameTextType;
using Page = EventRankingInfoCarouselCellData;
using Pages = EventRankingCarouselGenerator::Pages;
using Zarodor::Extensions::FirstIndexOf;

constexpr float FadeSeconds = 0.2f;
constexpr SceneGroupTipsCategory RaveTips = SceneGroupTipsCategory::EventRave_RaveRanking_Tips;

/// The pages that are not daily, and the one of the latest day, which comes first in a rave.
Pages ChooseFirstPages(const Pages& all, EventType type) {
    Pages pages;
    std::ranges::copy_if(all, std::back_inserter(pages), [](const Page& page) { return page.DayNumber == 0; });
    // This is the end for an empty list, and a page with day 0 when nothing is daily; in both
    // cases no page is added. With days 1, 2 and 3 the page of day 3 is added.
    const auto latest = std::ranges::max_element(all, {}, &Page::DayNumber);
    if (latest != all.end() && latest->DayNumber > 0)
        pages.insert(type == EventType::Rave ? pages.begin() : pages.end(), *latest);
    // Moves the daily page to its place by aggregation. A rave is left unsorted, which keeps its
    // daily page in front and the others in the generator's order.
    if (type != EventType::Rave)
        std::ranges::stable_sort(pages, {}, &Page::AggregationId);
    return pages;
}

/// The pages that are not daily, and those of one day.
Pages ChoosePagesOf(int day, const Pages& all) {
    Pages pages;
    std::ranges::copy_if(all, std::back_inserter(pages),
                         [=](const Page& page) { return page.DayNumber == 0 || page.DayNumber == day; });
    // Sorts for raves too, so the daily page need not be first here. ShowDay therefore searches
    // for it.
    std::ranges::stable_sort(pages, {}, &Page::AggregationId);
    return pages;
}

} // namespace

// ---- the entries

void EventRankingPresenter::Load(EventMaster::Row event, std::shared_ptr<Context> context, Getter getPages) {
    // Returns at once; the screen opens in the background and nobody waits for its result.
    OpenScreenAsync<EventRankingPresenter>(event, context, getPages).Forget();
}

void EventRankingPresenter::Load(EventMaster::Row currentEvent, int aggregationId) {
    // The getter runs only once the screen initializes, so it holds its own copy of the event.
    Load(currentEvent, std::make_shared<Context>(aggregationId), [currentEvent](const Context& context) {
        return GetCommonEventCarouselCellDataListAsync(currentEvent, context);
    });
}

void EventRankingPresenter::LoadRaid(RaidBossInfo bossInfo) {
    const auto event = EventMaster::Get(RaidBossMaster::Get(bossInfo.BossId)->EventId);
    // The new context has aggregation 0, so the screen stays on the first page.
    Load(event, std::make_shared<Context>(),
         [bossInfo](const Context& context) { return GetRaidEventCarouselCellDataListAsync(bossInfo, context); });
}

void EventRankingPresenter::LoadRave(EventMaster::Row currentEvent, int aggregationId) {
    Load(currentEvent, std::make_shared<Context>(aggregationId), [currentEvent](const Context& context) {
        return GetRaveEventCarouselCellDataListAsync(currentEvent, context);
    });
}

// Takes the context by value, because the coroutine still needs it after the server call. The copy
// shares the TabIndices pointer, so the pages still write to the caller's tabs.
Task<Pages> EventRankingPresenter::GetCommonEventCarouselCellDataListAsync(EventMaster::Row event, Context context) {
    const EventRankings rankings = co_await ApiClient::Create<IEventService>().GetRankingsAsync(event->Id);
    co_return EventRankingCarouselGenerator::GetCommonEventCarouselCellDataList(context, rankings);
}

Task<Pages> EventRankingPresenter::GetRaidEventCarouselCellDataListAsync(RaidBossInfo bossInfo, Context context) {
    const RaidRankingData ranking =
        co_await ApiClient::Create<IEventRaidService>().GetRankingAsync(bossInfo.BossId, bossInfo.Number);
    co_return EventRankingCarouselGenerator::GetRaidEventCarouselCellDataList(context, ranking, bossInfo);
}

Task<Pages> EventRankingPresenter::GetRaveEventCarouselCellDataListAsync(EventMaster::Row event, Context context) {
    const EventRaveRanking rankings = co_await ApiClient::Create<IEventRaveService>().GetRankingAsync(event->Id);
    co_return EventRankingCarouselGenerator::GetRaveEventCarouselCellDataList(context, rankings, event->Id);
}

// ---- the screen

Task<> EventRankingPresenter::InitializeAsync(EventMaster::Row currentEvent, std::shared_ptr<Context> context,
                                              Getter getPages) {
    // The strip starts out transparent, so the first daily page can fade it in.
    _canvasDailyInfo->SetAlpha(0);
    // Wired up before the data has arrived. This works because the number of days and the current
    // day are read when the popup is shown, not here.
    SetShowPopup<EventDailyRankingSelectPopup>(AddSE(_buttonChangeDay->OnClick()), [this](auto& popup) {
        popup.OnSelect().Subscribe([this](int day) { ShowDay(day); }).AddTo(*this);
        return popup.ShowAsync(_master, _dailyRankingNum, _currentCellData.DayNumber);
    });
    _titleHeaderModule->UpdateData(Text::Event, Text::Ranking);
    _master = currentEvent;
    // Has to be set before the getter is called, which reads it on the next step.
    _context = std::move(context);

    _dataList = co_await OrLeaveEventAsync(getPages(*_context), currentEvent);
    for (const Page& page : _dataList)
        _dailyRankingNum = std::max(_dailyRankingNum, page.DayNumber);
    Pages pages = ChooseFirstPages(_dataList, _master->Type);
    // Must run before the pages are moved into Show. With pages of aggregations 11, 12 and 15 and
    // a context of 12 the result is 1.
    const int wanted =
        FirstIndexOf(pages, [this](const Page& page) { return page.AggregationId == _context->AggregationId; });
    Show(std::move(pages), wanted);
    _rankingInfoCarousel->OnSelectedChanged().Subscribe([this](int index) { ChangePage(index); }).AddTo(*this);
}

void EventRankingPresenter::Show(Pages pages, int start) {
    _showableDataList = std::move(pages);
    _rankingInfoCarousel->SetData(_showableDataList);
    // A negative index means that no page matched. Then, as for 0, the carousel isn't moved.
    if (start > 0)
        _rankingInfoCarousel->Jump(start);
}

void EventRankingPresenter::ChangePage(int index) {
    // Ignores an index beyond the pages now shown, such as 2 when there are two.
    if (index >= int(_showableDataList.size()))
        return;
    // A copy, so the popup can still ask for the current day after the list has been replaced.
    _currentCellData = _showableDataList[size_t(index)];
    _context->AggregationId = _currentCellData.AggregationId;
    // Stop the old fade first. A fade-out still running would otherwise switch the strip off on
    // completion, even though a daily page had just switched it on.
    _tweenerDailyInfo.Stop();
    const int day = _currentCellData.DayNumber;
    if (day == 0) {
        _tweenerDailyInfo =
            FadeTo(*_canvasDailyInfo, 0, FadeSeconds).OnComplete([this] { _objDailyInfo->SetActive(false); });
        return;
    }
    const auto [start, end] = _master->GetDailyRankingDateTime(day);
    _textDailyInfo->SetText(Format(Text::DailyRankingTopInfo, day, start, end));
    // An earlier fade-out may have left the object inactive, so it is switched on before it fades
    // in.
    _objDailyInfo->SetActive(true);
    _tweenerDailyInfo = FadeTo(*_canvasDailyInfo, 1, FadeSeconds);
}

void EventRankingPresenter::ShowDay(int day) {
    Pages pages = ChoosePagesOf(day, _dataList);
    // Jumps to the first daily page, so the player lands on the chosen day rather than on an
    // overall ranking.
    const int daily = FirstIndexOf(pages, [](const Page& page) { return page.DayNumber > 0; });
    Show(std::move(pages), daily);
}

Task<> EventRankingPresenter::FinishOpenAsync() {
    co_await EventSceneBase::FinishOpenAsync();
    if (_master->Type != EventType::Rave)
        co_return;
    // Only a rave replaces the help behind the info button. Opening then also waits for the tips,
    // which come after the base class has finished.
    _titleHeaderModule->OverrideInfoButtonTips(Text::Help, _master->GetMultiGroupTipsPath(), RaveTips);
    co_await ShowRaveTipsOnceAsync(_master, RaveTips);
}

} // namespace Zav
