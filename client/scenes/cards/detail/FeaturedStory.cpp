/*
 * Finds the event whose story features a card, and binds a click that opens the chapters of that
 * event. The click loads the chapter screen, and a background task then determines the player's
 * points and fills it. Callers should bind only an event that was found, because the task reads
 * its id.
 */
#include "client/scenes/cards/detail/FeaturedStory.h"

#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/app/EndedEvent.h"
#include "client/app/extensions/UIEventExtensions.h"
#include "client/scenes/story/select/ChapterSelectPresenter.h"
#include "shared/events/EventPoints.h"
#include "shared/masters/ChapterEpisodeMasters.h"
#include "shared/services/IEventService.h"

namespace Zav {
namespace {

/// Returns the player's points in a running event. `GetInfoAsync` would also grant what the event top shows.
Task<int> GetPointsAsync(EventMaster::Row event) {
    const auto data = co_await ApiClient::Create<IEventService>().GetDataForNavigationVoiceAsync(event->Id);
    co_return GetMainRank(*event, data).Point;
}

Task<> ShowChaptersAsync(Ptr<ChapterSelectPresenter> screen, EventMaster::Row event) {
    int points = INT_MAX; // the stories of past events are open to everybody
    const auto current = EventMaster::GetCurrentOrDefault(DateTimeHelper::Now());
    // The server is asked only when this is the current event. Otherwise no request is sent.
    if (current && current->Id == event->Id)
        points = co_await OrLeaveEventAsync(GetPointsAsync(event));
    // The screen may be gone by the time the points arrive.
    if (screen)
        screen->InitializeEventEpisodes(event, points);
}

} // namespace

EventMaster::Row GetFeaturedEvent(const Card& card) {
    const auto featured = CardFeaturedEpisodeMaster::GetOrDefault(card.Id);
    // Null results from either lookup: a card without a featured episode, or an episode whose
    // event has no master row.
    return featured ? EventMaster::GetOrDefault(featured->JumpEventEpisode) : nullptr;
}

void BindFeaturedStory(const Event<>& click, EventMaster::Row event) {
    SetLoadScene<ChapterSelectPresenter>(click, [event](ChapterSelectPresenter& screen) {
        ShowChaptersAsync(&screen, event).Forget();
        // Reports completion at once, so opening the screen does not wait for the points.
        return Done();
    });
}

} // namespace Zav
