/*
 * Decides which event stories are listed, released or new, how many points count towards unlocking
 * them, and what happens when an "adv:" link is followed. The rules build on each other:
 * `IsReleased` feeds `IsAnnounced`, which feeds `IsListed` and `GetEvents`, while the badges look
 * at released stories only. They read the event table, the player's data and the clock on each
 * call and keep no state here, so two calls can differ once time has moved on.
 */
#include "client/scenes/story/select/Stories.h"

#include "client/api/ApiClient.h"
#include "client/app/EndedEvent.h"
#include "client/app/links/CustomHrefCommand.h"
#include "client/app/popups/PopupRoot.h"
#include "client/data/saves/EventPointSaveData.h"
#include "client/scenes/story/AdvPlayer.h"
#include "client/scenes/story/reviews/ContentsReviewMainPresenter.h"
#include "engine/core/Log.h"
#include "shared/events/EventPoints.h"
#include "shared/events/EventStories.h"
#include "shared/services/IEventService.h"

namespace Zav {
namespace {

/// Hides the open popups, which are drawn above a story. They reappear unless the story has led to another screen.
Disposable HidePopups() {
    std::vector<Ptr<GameObject>> hidden;
    if (const Transform* popups = PopupRoot::Container())
        for (Transform* popup : popups->Children())
            if (popup->gameObject().IsActive()) {
                popup->gameObject().SetActive(false);
                // Only popups that were visible are remembered, so one that was already hidden
                // stays hidden afterwards.
                hidden.emplace_back(popup->gameObject());
            }
    return Disposable([hidden, screen = SceneManager::CurrentScene()] {
        for (const auto& popup : hidden)
            if (popup && SceneManager::CurrentScene() == screen)
                popup->SetActive(true);
    });
}

} // namespace
} // namespace Zav

// "adv:CATEGORY,ID" asks before playing the episode; "adv:CATEGORY,ID,1" plays it at once.
HREF_TARGET(Adv, "", [](const Zav::HrefValue& value) -> engine::Task<> {
    using namespace Zav;
    // A part without a number counts as 0, so an incomplete link also goes through the lookup
    // instead of failing here.
    const auto row =
        EpisodeMaster::GetOrDefault({EpisodeCategory(value.Number(0).value_or(0)), value.Number(1).value_or(0)});
    if (!row) {
        Log::Error("a link contains an unknown episode: " + value.Text(0) + "," + value.Text(1));
        return Done();
    }
    // The episode and the flag are worked out before the coroutine starts, so it never reads
    // `value`, a reference, after a suspension.
    return Hold([episode = Player::GetOrCreateEpisode(row->Category, row->Id),
                 isImmediate = value.Number(2) == 1](Held) -> Task<> {
        // Lives until the coroutine ends, which keeps the popups hidden during the whole story. It
        // only hides what is open now, so a confirmation opened afterwards stays visible.
        const Disposing popups = HidePopups(); // the link may be in one of them
        if (isImmediate)
            co_await AdvPlayer::PlayImmediatelyAsync(episode);
        else
            co_await AdvPlayer::PlayWithConfirmPopupAsync(std::vector(1, episode));
    });
})

namespace Zav::Stories {
namespace {

template <class Predicate> bool HasNewIn(Predicate isCounted) {
    const auto events = GetReleasedStories(*Player::Data(), DateTimeHelper::Now());
    return std::ranges::any_of(events, [&](const EventMaster::Row& event) {
        // Same rule as in `GetEvents`, so that a badge doesn't announce a repeated story that the
        // list leaves out.
        const bool isListed = !event->HasRedirectEpisode() || event->ForceShowBanner;
        return isListed && isCounted(*event) && HasNew(event->GetEpisodes());
    });
}

// Takes its arguments by value because they must outlive the wait for the readable episodes.
Task<> InitializeReviewsAsync(Ptr<ContentsReviewMainPresenter> screen, EpisodeMaster::Row episode,
                              Task<std::vector<Episode>> readable) {
    auto episodes = co_await std::move(readable);
    co_await screen->InitializeAsync(std::move(episode), std::move(episodes));
}

// An ended event counts even if its story is not released yet. With an `EndDate` of 12:00 and no
// release, this is false at 12:00 and true just after it. An event without episodes never counts.
bool IsAnnounced(const EventMaster& event) {
    return (DateTimeHelper::Now() > event.EndDate || IsReleased(event)) && event.HasEpisode();
}

} // namespace

bool HasNew(EventEpisodeType type) {
    return HasNewIn([type](const EventMaster& event) { return event.EpisodeType == type; });
}

bool HasNew(EventEpisodeGeneration generation) {
    return HasNewIn([generation](const EventMaster& event) { return event.IsEpisodeGenerationType(generation); });
}

std::vector<EventMaster::Row> GetEvents(EventEpisodeType type) {
    return EventMaster::Where([type](const EventMaster::Row& event) {
               return event->EpisodeType == type && IsAnnounced(*event) &&
                      (!event->HasRedirectEpisode() || event->ForceShowBanner);
           })
        .ToList();
}

bool IsReleased(const EventMaster& event) { return IsStoryReleased(event, *Player::Data(), DateTimeHelper::Now()); }

// Stricter than `GetEvents`: a repeated story is left out even with `ForceShowBanner`.
bool IsListed(const EventMaster& event) { return IsAnnounced(event) && !event.HasRedirectEpisode(); }

std::vector<EventMaster::Row> GetAnotherStories() {
    auto events = EventMaster::Where([](const EventMaster::Row& event) {
                      return event->IsEpisodeGenerationType(EventEpisodeGeneration::AnotherStory) && IsListed(*event);
                  }).ToList();
    // The sort must come before the removal, which keeps the first event of each type. Ids 10
    // (type A), 20 (B) and 30 (A) become 30, 20, 10, and then 30, 20.
    std::ranges::stable_sort(events, std::greater(), [](const EventMaster::Row& event) { return event->Id; });
    std::set<EventEpisodeType> kinds;
    std::erase_if(events, [&](const EventMaster::Row& event) { return !kinds.insert(event->EpisodeType).second; });
    return events;
}

int GetPoints(const EventMaster& event) {
    const auto current = EventMaster::GetCurrentOrDefault(DateTimeHelper::Now());
    return current && current->RedirectEpisodeEventId == event.Id ? EventPointSaveData::Load().Point() : AllPoints;
}

Task<int> FetchPointsAsync(EventMaster::Row event) {
    const auto running = EventMaster::GetCurrentOrDefault(DateTimeHelper::Now());
    if (!running || (running->Id != event->Id && running->RedirectEpisodeEventId != event->Id))
        co_return AllPoints; // the stories of past events are open to everybody
    // Asks for the running event's id, not that of `event`, because a repeated story is unlocked
    // with the points of the event that repeats it.
    const auto data =
        co_await OrLeaveEventAsync(ApiClient::Create<IEventService>().GetDataForNavigationVoiceAsync(running->Id));
    co_return GetMainRank(*running, data).Point;
}

std::vector<int> GetCharacters(const EventMaster& event) {
    // The set drops duplicates and returns the ids in ascending order.
    std::set<int> ids;
    for (const auto& episode : event.GetEpisodes())
        if (const auto row = GetRow(*episode))
            ids.insert(row->EpisodeCharacters.begin(), row->EpisodeCharacters.end());
    return {ids.begin(), ids.end()};
}

EpisodeMaster::Row GetRow(const IChapterSelectableEpisodeMaster& episode) {
    return EpisodeMaster::GetOrDefault(episode.EpisodeKey());
}

void OpenReviews(EpisodeMaster::Row episode, std::function<Task<std::vector<Episode>>()> findReadable) {
    // Everything is captured by value, since the screen is initialized after this function may
    // have returned. The captures are copied, not moved, so that the initializer can run again.
    SceneManager::LoadSceneAsync<ContentsReviewMainPresenter>([=](ContentsReviewMainPresenter& screen) {
        return InitializeReviewsAsync(screen, episode, findReadable());
    }).Forget();
}

} // namespace Zav::Stories
