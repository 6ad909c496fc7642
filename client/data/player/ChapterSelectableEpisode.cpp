/*
 * Works out which event episodes a player can open and which ones the list shows. Each episode
 * gets a status from the player's reading history, points and the current time; the list then
 * holds the episodes reached so far, plus one locked entry for the next.
 */
#include "client/data/player/ChapterSelectableEpisode.h"

#include "client/api/DateTimeHelper.h"
#include "client/data/player/Player.h"
#include "shared/events/EventStories.h"
#include "shared/masters/EpisodeMaster.h"

namespace Zav {

Episode ChapterSelectableEpisode::ToEpisode() const {
    auto [category, id] = Master->EpisodeKey();
    return {.Category = category, .Id = id, .Status = Status};
}

EventEpisodes GetEventEpisodes(std::vector<RowOf<IChapterSelectableEpisodeMaster>> episodes, int eventPoints,
                               EventMaster::Row event) {
    const DateTime now = DateTimeHelper::Now();
    const UserResponse& player = *Player::Data();
    if (event)
        if (auto current = EventMaster::GetCurrentOrDefault(now);
            current && current->RedirectEpisodeEventId == event->Id)
            event = current; // the current event shows this event's stories again

    auto getStatus = [&](const IChapterSelectableEpisodeMaster& episode) {
        auto [category, id] = episode.EpisodeKey();
        auto row = EpisodeMaster::GetOrDefault({category, id});
        // The order of the checks matters: an episode without a row is locked even if it was read,
        // and one that was read stays open whatever the points or the time say.
        if (!row)
            return EpisodeStatus::Locked;
        if (player.IsEpisodeRead(category, id))
            return EpisodeStatus::ReadCompleted;
        const int points = event ? CountStoryPoints(*event, *row, eventPoints) : eventPoints;
        return episode.IsAvailable(player, points, now) ? EpisodeStatus::Unlocked : EpisodeStatus::Locked;
    };

    // The loop below treats the entry at `i - 1` as the previous chapter, so the episodes must be
    // in chapter order first.
    std::ranges::stable_sort(episodes, {}, [](auto& episode) { return episode->GetChapterNumber(); });
    EventEpisodes result;
    std::optional<size_t> firstMissing;
    for (size_t i = 0; i < episodes.size(); ++i) {
        auto& episode = result.All.emplace_back(getStatus(*episodes[i]), episodes[i]);
        // An episode is shown only once the one before it has been read. Read, unlocked, unlocked,
        // locked shows the first two, and the third becomes `firstMissing`.
        const bool isReached = i == 0 || result.All[i - 1].Status == EpisodeStatus::ReadCompleted;
        if (episode.Status != EpisodeStatus::Locked && isReached)
            result.Display.push_back(episode);
        else if (!firstMissing)
            firstMissing = i;
    }
    // Shown as locked even where `All` has it as unlocked, since the previous chapter is still
    // unread.
    if (firstMissing)
        result.Display.push_back({EpisodeStatus::Locked, episodes[*firstMissing]});
    return result;
}

} // namespace Zav
