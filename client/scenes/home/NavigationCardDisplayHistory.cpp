/*
 * Picks the line that a navigation card speaks. The two fetch functions store the player's event
 * standings, and `GetRandomVoice` later reads them without waiting, so until a fetch has succeeded
 * the lines that need a rank or points do not fit. Candidates are sorted by category and tested
 * against a `Situation`; the first that fits is recorded in `displayedIds` and returned. Talk
 * lines are the fallback and are not recorded, so they may repeat.
 */
#include "client/scenes/home/NavigationCardDisplayHistory.h"

#include "client/api/ApiClient.h"
#include "client/data/player/Player.h"
#include "client/data/player/PlayerStamina.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/events/EventPoints.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/CharacterMaster.h"
#include "shared/masters/EventMaster.h"
#include "shared/services/IEventService.h"

namespace Zav {
namespace {

using Category = NavigationCardVoiceCategory;
using History = NavigationCardDisplayHistory;

/// The player's points and rank in one event.
struct Standing {
    std::optional<EventRank> value;
    bool hasFailed = false;
};

PerLogin<std::set<int>> displayedIds;
PerLogin<Standing> currentStanding, fixedStanding;

// The wrapper makes the coroutine work on the stored standing and not on a copy. Both standings
// are globals, so they outlive the wait.
Task<> FetchAsync(std::reference_wrapper<PerLogin<Standing>> standing, EventMaster::Row event) {
    if (standing.get()->hasFailed)
        co_return;
    // Cleared before the request, so that the standing of an earlier event does not remain when no
    // event is found or the request fails.
    standing.get()->value.reset();
    if (!event)
        co_return;
    try {
        const auto response = co_await ApiClient::Create<IEventService>().GetDataForNavigationVoiceAsync(event->Id);
        if (BaseOf(response))
            standing.get()->value = GetMainRank(*event, response);
    } catch (const OperationCanceled&) {
        // A cancelled request passes through without setting the flag, so a later call may ask
        // again.
        throw;
    } catch (const Error&) {
        standing.get()->hasFailed = true;
    }
}

bool IsDisplayed(const History::Line& line) { return displayedIds->contains(line->Id); }

/// Whether the rank is between two bounds. Rank 0 means unranked, and bound 0 an unused line.
bool IsRankedWithin(const std::optional<EventRank>& standing, int best, int worst) {
    // Both ends count: with bounds 1 and 100, rank 100 fits and rank 101 does not.
    return standing && standing->Rank != 0 && best != 0 && worst != 0 && best <= standing->Rank &&
           standing->Rank <= worst;
}

// Holds what the conditions are tested against, so that one choice uses the same time and
// standings for all its candidates.
struct Situation {
    const Card& card;
    DateTime now;
    std::optional<EventRank> current, fixed;

    bool Fits(const NavigationCardVoiceMaster& line, Category category) const {
        switch (category) {
        case Category::BirthdaySelf: {
            const auto character = card.Master()->Character();
            return now.Month() == character->BirthdayMonth() && now.Day() == character->BirthdayDay();
        }
        case Category::Time:
            return History::ValidateTimeVoiceMaster(line, now);
        case Category::Weekday:
            return int(now.DayOfWeek()) == line.Value1;
        case Category::Present:
            return Player::HasNotification(NotificationType::Present);
        case Category::Mission:
            return Player::HasNotification(NotificationType::Mission);
        case Category::Voltage:
            // `Value2` selects the direction. With `Value1` 10, a `Value2` of 1 fits a voltage up
            // to 10, and 0 fits 10 or more; other values never fit.
            return (line.Value2 == 1 && GetVoltage() <= line.Value1) ||
                   (line.Value2 == 0 && GetVoltage() >= line.Value1);
        case Category::EventPoint:
            // An upper limit on the points. The rank is not tested, so an unranked player can fit
            // too.
            return current && current->Point <= line.Value1;
        case Category::EventRankingAbove:
            return IsRankedWithin(current, 1, line.Value1);
        case Category::EventRankingBetween:
            return IsRankedWithin(current, line.Value1, line.Value2);
        case Category::EventRankingBelow:
            // Open towards the worse ranks, but a bound of 0 still rejects the line.
            return IsRankedWithin(current, line.Value1, INT_MAX);
        case Category::EventRankingFixed:
            return !current && IsRankedWithin(fixed, 1, line.Value1);
        default:
            // Talk and time signal lines end here, because they have their own functions.
            return false;
        }
    }
};

// Must list each category for which `Fits` needs a value in `current`; one that is left out could
// find the standing empty.
bool IsAboutCurrentEvent(Category category) {
    return category == Category::EventPoint || category == Category::EventRankingAbove ||
           category == Category::EventRankingBetween || category == Category::EventRankingBelow;
}

} // namespace

Task<> History::GetCurrentEventDataAsync() {
    return FetchAsync(currentStanding, EventMaster::GetWithinAggregationOrDefault(DateTimeHelper::Now()));
}

Task<> History::GetFixedEventDataAsync() {
    return FetchAsync(fixedStanding, EventMaster::GetLastFixedOrDefault(DateTimeHelper::Now()));
}

void History::SetDisplayedOnce(const NavigationCardVoiceMaster& master) { displayedIds->insert(master.Id); }

bool History::ValidateTimeVoiceMaster(const NavigationCardVoiceMaster& master, DateTime now) {
    // The time becomes a number such as 2330 for 23:30. For a period from 2200 to 500 the end is
    // smaller, so one matching side is enough: 2330 fits by the start, 430 by the end, and 1200 by
    // neither. Equal bounds match that single minute.
    const int time = now.Hour() * 100 + now.Minute(), start = master.Value1, end = master.Value2;
    return end < start ? time >= start || time <= end : start <= time && time <= end;
}

std::vector<History::Line> History::GetLines(const Card& card, Category category) {
    auto lines = NavigationCardVoiceMaster::GetList(*card.Master());
    // A line may belong to several categories, and one match is enough to keep it.
    std::erase_if(lines, [&](auto& line) {
        return card.StackCount < line->UnlockStackCount || std::ranges::count(line->Categories, category) == 0;
    });
    return lines;
}

History::Line History::TryGetTimeSignalVoice(const Card& card) {
    for (const auto& line : GetLines(card, Category::TimeSignal))
        if (!IsDisplayed(line) && ValidateTimeVoiceMaster(*line, NowTime())) {
            // Recorded at once, so another call in the same period moves on to the next line or
            // returns null.
            SetDisplayedOnce(*line);
            return line;
        }
    return nullptr;
}

History::Line History::GetRandomTalkVoice(const Card& card) {
    return Zarodor::Extensions::RandomOrDefault(GetLines(card, Category::Talk));
}

// Chance plays a part only in the fallback. A line enters the candidates once for each of its
// categories and can be chosen through any of them.
History::Line History::GetRandomVoice(const Card& card) {
    std::vector<std::pair<Category, Line>> candidates;
    for (const auto& line : NavigationCardVoiceMaster::GetList(*card.Master()))
        if (card.StackCount >= line->UnlockStackCount && !IsDisplayed(line))
            for (Category category : line->Categories)
                candidates.emplace_back(category, line);
    // Lower orders come first, and the stable sort keeps the table order among candidates of equal
    // order.
    std::ranges::stable_sort(candidates, {}, [](auto& candidate) { return GetOrder(candidate.first); });

    Situation situation{card, NowTime(), {}, fixedStanding->value};
    // The running event's standing is handed over only if a candidate asks for it. Otherwise
    // `current` stays empty, which is also what `EventRankingFixed` requires.
    if (std::ranges::any_of(candidates, [](auto& candidate) { return IsAboutCurrentEvent(candidate.first); }))
        situation.current = currentStanding->value;
    for (const auto& [category, line] : candidates)
        if (situation.Fits(*line, category)) {
            SetDisplayedOnce(*line);
            return line;
        }
    return GetRandomTalkVoice(card);
}

} // namespace Zav
