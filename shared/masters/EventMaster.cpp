/*
 * Answers questions about events: which one is in a given phase, which stories and bonus cards it
 * has, what a play costs, and where its pictures are. The static lookups scan the event table with
 * a test of the phase, while the other methods start from one row and follow its ids into related
 * tables. Titles and logos first ask the override table and fall back to the event's own. Methods
 * that depend on time take the moment as a parameter, so one value of now should serve a whole
 * decision.
 */
#include "shared/masters/EventMaster.h"

#include "framework/assetmanagement/MasterTable.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/DefinedGameTextType.h"
#include "shared/masters/ChapterEpisodeMasters.h"
#include "shared/masters/EventAggregationBaseMaster.h"
#include "shared/masters/EventOverwriteMaster.h"
#include "shared/masters/EventRaveMasters.h"
#include "shared/masters/StockMaster.h"
#include "shared/masters/Term.h"
#include "shared/player/Inventory.h"

using namespace Shared;

MASTER(EventMaster)

namespace Shared {
namespace {

// Scans to the end and keeps overwriting the match, so when several events fit, the one latest in
// the table wins, whatever its dates.
template <class F> EventMaster::Row FindLast(F isSought) {
    EventMaster::Row last;
    for (auto& event : EventMaster::GetList())
        if (isSought(*event))
            last = event;
    return last;
}

} // namespace

EventMaster::Row EventMaster::GetCurrentOrDefault(DateTime now) {
    return FindLast([=](const EventMaster& event) { return IsValidTerm(event, now); });
}
EventMaster::Row EventMaster::GetWithinAggregationOrDefault(DateTime now) {
    return FindLast([=](const EventMaster& event) { return event.IsOpeningTerm(now); });
}
EventMaster::Row EventMaster::GetLastFixedOrDefault(DateTime now) {
    return FindLast([=](const EventMaster& event) { return event.IsResultTerm(now); });
}

// The comparison is strict: a story is not yet listed at the exact moment of its unlock date. The
// event's end plays no part.
std::vector<EventMaster::Row> EventMaster::GetStoryUnlocks(DateTime now) {
    return Where([=](auto& event) { return event->StoryUnlockDate < now; }).ToList();
}

RowOf<EventAggregationBaseMaster> EventMaster::GetAggregationOrDefault(EventAggregationType type) const {
    return EventAggregationBaseMaster::FirstOrDefault(
        [=, this](auto& row) { return row->EventId == Id && row->AggregationType == type; });
}

std::vector<RowOf<EventEpisodeMaster>> EventMaster::GetEpisodes() const {
    // Only one step is followed: if the other event redirects as well, its own redirect is
    // ignored.
    const int eventId = HasRedirectEpisode() ? RedirectEpisodeEventId : Id;
    return EventEpisodeMaster::Where([=](auto& episode) { return episode->EventId == eventId; }).ToList();
}

// Relies on the numeric blocks of EventEpisodeType, which start at 100 and 200. Each test checks
// only an upper bound, so their order matters: QvFes5 falls below 100, Another1 is 101 and RAVERU1
// is 201. A new type must be added inside its block.
bool EventMaster::IsEpisodeGenerationType(EventEpisodeGeneration generation) const {
    if (EpisodeType == EventEpisodeType::Normal)
        return generation == EventEpisodeGeneration::NormalEvent;
    if (EpisodeType < EventEpisodeType::Another)
        return generation == EventEpisodeGeneration::FirstGenerationMain;
    if (EpisodeType < EventEpisodeType::SecondGeneration)
        return generation == EventEpisodeGeneration::AnotherStory;
    return generation == EventEpisodeGeneration::SecondGenerationMain;
}

std::vector<RowOf<EventRaveRecordingBonusCardMaster>> EventMaster::GetSpecialScoreBonusMasters() const {
    if (Type != EventType::Rave)
        return {};
    // The bonus cards carry no event id, so every rave gets the whole table.
    return EventRaveRecordingBonusCardMaster::GetList().ToList();
}

bool EventMaster::HasResource(const Inventory& held) const {
    return Zarodor::Extensions::GetOrDefault(held.Stocks, StockId) >= StockAmountPerUse;
}

bool EventMaster::IsUnlimitedStock() const {
    constexpr int Many = 999'999'998;
    // The id is tested first because an event without a stock has no row to look up. A maximum of
    // 999,999,999 or more counts as unlimited.
    return StockId >= 1 && StockMaster::Get(StockId)->MaxAmount > Many;
}

std::string EventMaster::GetEndDateInfo(bool isFinalDay) const {
    return Format(isFinalDay ? DefinedGameTextType::EventEndFinalDayInfo : DefinedGameTextType::EventEndDateInfoShort,
                  Format("{0:MM/dd HH:mm}", ReceptionCloseDate));
}

// The first day starts with the event and the last ends at its close; days between run from
// midnight to 23:59:59. For an event from the 1st at 12:00 to the 8th at 21:00, lastDay is 7 + 1 =
// 8: day 1 begins at 12:00, day 2 covers the whole 2nd, and day 8 ends at 21:00.
std::pair<DateTime, DateTime> EventMaster::GetDailyRankingDateTime(int dayNumber) const {
    const DateTime firstDay = StartDate.Date();
    const int lastDay = (ReceptionCloseDate - StartDate).Days() + 1;
    return {dayNumber == 1 ? StartDate : firstDay.AddDays(dayNumber - 1),
            dayNumber < lastDay ? firstDay.AddDays(dayNumber).AddSeconds(-1) : ReceptionCloseDate};
}

std::string EventMaster::GetOverwriteEventTitle(DateTime now) const {
    auto other = EventOverwriteMaster::GetOverwriteMasterOrDefault(Id, EventOverwriteType::EventName, now);
    return other ? other->OverwriteData : Name;
}

// An override swaps only the file name; the picture still comes from this event's own folder.
std::string EventMaster::GetTitleLogoPath(DateTime now) const {
    auto other = EventOverwriteMaster::GetOverwriteMasterOrDefault(Id, EventOverwriteType::EventLogo, now);
    return Format("ondemand/event/event_{0}/{1}.png", Id, other ? other->OverwriteData : "event_logo");
}
std::string EventMaster::GetBannerPath() const { return Format("ondemand/event/event_{0}/banner_event.png", Id); }
std::string EventMaster::GetBackgroundPath(std::optional<int> cardId) const {
    // The card id is padded to nine digits, so card 1234 gives background_000001234.jpg.
    return cardId ? Format("ondemand/event/event_{0}/background_{1:D9}.jpg", Id, *cardId)
                  : Format("ondemand/event/event_{0}/background.jpg", Id);
}
std::vector<std::string> EventMaster::GetBonusTipsPaths() const {
    std::vector<std::string> paths;
    for (auto& name : BonusTipsImageNames)
        paths.push_back(Format("ondemand/event/event_{0}/{1}.jpg", Id, name));
    return paths;
}
// Doubled braces come out of Format as single ones: event 12 yields explanation_{0:00}.jpg, which
// the caller must format again with the page number.
std::string EventMaster::GetTipsPath() const { return Format("ondemand/event/event_{0}/explanation_{{0:00}}.jpg", Id); }
std::string EventMaster::GetMultiGroupTipsPath() const {
    return Format("ondemand/event/event_{0}/explanation_{{0:0000}}_{{1:00}}.jpg", Id);
}

} // namespace Shared
