/*
 * Plays the same opening movie in two ways, through the player with a confirmation text and
 * through the popup with a title and a category of loading tips.
 */
#include "client/ui/movies/MoviePlayer.h"
#include "client/ui/movies/MoviePlayerPopup.h"
#include "tests/journeys/runner/Preview.h"

namespace Zav {
namespace {

constexpr const char* Opening = "plain/movie/ondemand/opening.usm";

} // namespace

PREVIEW(MoviePlayer) {
    co_await MoviePlayer::ShowAsync(GameText(DefinedGameTextType::PlayOpeningMovieConfirm), Opening);
}
PREVIEW(MoviePlayerPopup) {
    co_await MoviePlayerPopup::ShowAsync(Opening, LoadingTipsTimingCategory::Option, "Opening movie");
}

} // namespace Zav
