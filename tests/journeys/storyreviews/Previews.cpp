/*
 * Opens the review screen for one episode, whose category and id serve both to look up its master
 * and to make the list of episodes, here with a single entry.
 */
#include "client/scenes/story/reviews/ContentsReviewMainPresenter.h"
#include "tests/journeys/runner/Preview.h"

namespace Zav {
namespace {

Task<> OpenReviewsAsync(EpisodeCategory category, int id) {
    // Captures by copy, because the lambda may run after this function has returned its task.
    return SceneManager::LoadSceneAsync<ContentsReviewMainPresenter>([=](ContentsReviewMainPresenter& screen) {
        return screen.InitializeAsync(EpisodeMaster::Get({category, id}), {Episode{category, id}});
    });
}

} // namespace

PREVIEW(CardReviews) { return OpenReviewsAsync(EpisodeCategory::Card, 10001); }

} // namespace Zav
