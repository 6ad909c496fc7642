#include "client/data/options/Option.h"
#include "client/live/modes/LiveModeSelectPopup.h"
#include "client/scenes/musicselect/SingleMusicSelectPresenter.h"
#include "client/scenes/musicselect/VanticConfirmPopup.h"
#include "tests/journeys/runner/Preview.h"

namespace Zav {

PREVIEW(SongTabs) {
    Option::Current().MusicSelectType = MusicSelectType::Tab;
    co_await SingleMusicSelectPresenter::LoadFreeLiveAsync();
}

PREVIEW(FixedSongs) {
    co_await SceneManager::LoadSceneAsync<SingleMusicSelectPresenter>([](SingleMusicSelectPresenter& screen) {
        return screen.InitializeAsync(std::vector{110002, 110003, 110005}, ChartDifficulty::Hard);
    });
}

PREVIEW(VanticLessonConfirmPopup) {
    co_await (co_await PopupCreator::CreateAsync<VanticLessonConfirmPopup>())->ConfirmAsync();
}

PREVIEW(LiveModeSelectCautionPopup) {
    co_await LiveModeSelectCautionPopup::ShowPopupAsync(std::make_shared<EventMaster>());
}

PREVIEW(TutorialLiveModePopup) { co_await (co_await PopupCreator::CreateAsync<TutorialLiveModePopup>())->ShowAsync(); }

} // namespace Zav
