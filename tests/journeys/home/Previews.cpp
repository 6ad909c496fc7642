/*
 * Opens the unlock popups for a support member, for one episode and for a list of episodes. The
 * episode popups take their rows from GetUnitEpisodes, which picks them from the master data.
 */
#include "client/scenes/home/UnlockPopups.h"
#include "tests/journeys/runner/Preview.h"

namespace Zav {
namespace {

// Returns the first rows of the Unit category in master order. It throws when there are too few,
// so a caller that asks for one or more can use front() without a check.
std::vector<EpisodeMaster::Row> GetUnitEpisodes(size_t count) {
    auto episodes = EpisodeMaster::Where([](auto& row) { return row->Category == EpisodeCategory::Unit; }).ToList();
    if (episodes.size() < count)
        throw Error("the sample game has too few band stories");
    // After the check above this can only shorten the list, so no null rows are added.
    episodes.resize(count);
    return episodes;
}

} // namespace

PREVIEW(SupportMemberUnlockPopup) {
    const auto popup = co_await PopupCreator::CreateAsync<SupportMemberUnlockPopup>();
    co_await popup->ShowAsync(2, 3);
}

PREVIEW(EpisodeUnlockPopup) {
    const auto popup = co_await PopupCreator::CreateAsync<EpisodeUnlockPopup>();
    co_await popup->ShowAsync(GetUnitEpisodes(1).front());
}

PREVIEW(EpisodeUnlockListPopup) {
    const auto popup = co_await PopupCreator::CreateAsync<EpisodeUnlockListPopup>();
    co_await popup->ShowAsync(GetUnitEpisodes(3));
}

} // namespace Zav
