/*
 * Announces a bonus time unless the save data says to skip the notice, stores each change of the
 * toggle at once, and holds its caller until the popup is hidden.
 */
#include "client/scenes/events/slot/SlotBonusStartNoticePopup.h"

#include "client/app/sound/SoundExtensions.h"
#include "client/data/saves/SlotAutoSaveData.h"
#include "client/live/modes/LiveModeSelectPresenter.h"

COMPONENT(Zav::SlotBonusStartNoticePopup)

namespace Zav {

Task<> SlotBonusStartNoticePopup::ShowAsync(EventMaster::Row master) {
    if (SlotAutoSaveData::Load().IsSkipBonusTimeStartNoticeTips(*master))
        co_return;
    SetTitle(DefinedGameTextType::SlotBonusTime);
    AddSE(_toggle->OnChanged()).Subscribe([](bool isOn) {
        SlotAutoSaveData::Load().SaveSkipBonusTimeStartNoticeTips(isOn);
    });
    co_await AddCloseButtonAsync();
    const auto live = co_await AddCloseButtonAsync(DefinedGameTextType::ToLive, true);
    // Subscribed before the popup is shown. The scene change is not awaited, so the coroutine
    // still ends through WaitHideAsync.
    live->Button().OnClick().Subscribe([] { SceneManager::LoadSceneAsync<LiveModeSelectPresenter>().Forget(); });
    co_await ShowAsync();
    co_await WaitHideAsync();
}

} // namespace Zav
