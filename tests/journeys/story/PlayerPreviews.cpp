#include "client/data/player/Player.h"
#include "client/scenes/story/AdvPlayer.h"
#include "engine/ui/Canvas.h"
#include "tests/journeys/runner/Preview.h"

namespace Zav {
namespace {

void Read(std::initializer_list<int> mainEpisodeIds) {
    Canvas::Of(Preview::Stage())->SetSortingOrder(0); // a story lies over screens, but under the stage of previews
    std::vector<Episode> episodes;
    for (int id : mainEpisodeIds)
        episodes.push_back(Player::GetOrCreateEpisode(EpisodeCategory::Event, id));
    AdvPlayer::PlayWithConfirmPopupAsync(std::move(episodes)).Forget();
}

} // namespace

PREVIEW(MainStory) {
    Read({101, 102, 103});
    co_return;
}

PREVIEW(TwoEpisodes) {
    Read({201, 301});
    co_return;
}

/// Leaves only the main story's last episode, the one with the live, unread.
PREVIEW(ReadUpToTheLive) {
    for (int id : {101, 102, 103})
        co_await AdvPlayer::CompleteReadingEpisodesAsync(Player::GetOrCreateEpisode(EpisodeCategory::Event, id));
}

} // namespace Zav
