/*
 * Opens the song selection in various states, and two popups about live modes. Options and account
 * changes are made before the scene is loaded, so that the screen finds them when it starts.
 * FixedSongs and StorySong instead load the scene with their own initialization, which hands over
 * a fixed list of songs.
 */
#include "client/api/DateTimeHelper.h"
#include "client/app/popups/ShowPopup.h"
#include "client/data/live/ModeInfos.h"
#include "client/data/options/Option.h"
#include "client/data/player/Player.h"
#include "client/live/modes/LiveModeSelectPopup.h"
#include "client/scenes/musicselect/SingleMusicSelectPresenter.h"
#include "shared/masters/CommonValueMaster.h"
#include "shared/masters/EventMaster.h"
#include "shared/masters/MusicMaster.h"
#include "shared/player/Episode.h"
#include "tests/journeys/runner/GameSteps.h"
#include "tests/journeys/runner/Preview.h"

namespace Zav {

PREVIEW(SongTabs) {
    // Changes the current options themselves, so the choice still holds after the screen is left.
    Option::Current().MusicSelectType = MusicSelectType::Tab;
    co_await SingleMusicSelectPresenter::LoadFreeLiveAsync();
}

PREVIEW(SongsWithoutTickets) {
    // The id of the ticket stock comes from the common values, so this follows the master data if
    // the id changes there.
    PretendAccount().Stocks()[GetValue(CommonValueType::UnlockVanticDefaultStockId)] = 0;
    co_await SingleMusicSelectPresenter::LoadFreeLiveAsync();
}

PREVIEW(FixedSongs) {
    co_await SceneManager::LoadSceneAsync<SingleMusicSelectPresenter>([](SingleMusicSelectPresenter& screen) {
        return screen.InitializeAsync(std::vector{110002, 110003, 110005}, ChartDifficulty::Hard);
    });
}

PREVIEW(StorySong) {
    auto story = std::make_shared<ADVLiveInfo>();
    // A copy of the master row, so that turning the MV on below does not change the row others
    // read.
    auto live = std::make_shared<ADVLiveMaster>(*ADVLiveMaster::Get(1));
    live->IsMVOn = true;
    story->Master = live;
    story->Episodes = {{.Category = EpisodeCategory::Event, .Id = 104, .Status = EpisodeStatus::ReadCompleted}};
    story->IsAlreadyRead = true;
    // The result is used without a check, so the master must hold at least one song with a movie.
    const int musicId = MusicMaster::FirstOrDefault([](auto& music) { return music->HasMovie; })->Id;
    co_await SceneManager::LoadSceneAsync<SingleMusicSelectPresenter>([=](SingleMusicSelectPresenter& screen) {
        return screen.InitializeAsync(std::vector{musicId}, ChartDifficulty::Easy, nullptr, story);
    });
}

PREVIEW(LiveModeSelectCautionPopup) {
    // The event is looked up by the current time, so what the popup shows depends on when the
    // preview is run.
    co_await LiveModeSelectCautionPopup::ShowPopupAsync(EventMaster::GetCurrentOrDefault(DateTimeHelper::Now()));
}

PREVIEW(TutorialLiveModePopup) { co_await ShowPopupAsync<TutorialLiveModePopup>(); }

} // namespace Zav
