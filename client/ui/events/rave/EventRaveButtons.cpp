#include "client/ui/events/rave/EventRaveButtons.h"

#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/app/EndedEvent.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/saves/EventRaveSaveData.h"
#include "client/scenes/events/rave/deck/EventRaveDeckSelectPresenter.h"
#include "client/scenes/musicselect/SingleMusicSelectPresenter.h"
#include "client/ui/events/rave/EventRaveClubHelper.h"
#include "client/ui/events/rave/RaveDeckHelper.h"
#include "shared/services/IEventRaveService.h"

COMPONENT(Zav::EventRaveButtons)

namespace Zav {
namespace {

bool IsOpen(const EventMaster::Row& event) {
    return event && event->IsOpeningTerm(DateTimeHelper::Now()) && EventRaveClubHelper::NowShiftMaster();
}

} // namespace

Task<> EventRaveButtons::RenderAsync(EventMaster::Row master) {
    const RaveTutorialPhase phase = co_await ApiClient::Create<IEventRaveService>().GetTutorialPhaseAsync();
    EventRaveSaveData::Load().SaveTutorialPhase(phase);
    gameObject().SetActive(phase == RaveTutorialPhase::Completed && master->IsOpeningTerm(DateTimeHelper::Now()));
    AddSE(_raveButton->OnClick()).Subscribe([master] { LoadRaveSceneAsync(master).Forget(); });
    AddSE(_recordingButton->OnClick()).Subscribe([master] { LoadRecordingSceneAsync(master).Forget(); });
}

Task<> EventRaveButtons::LoadRaveSceneAsync(EventMaster::Row master) {
    return IsOpen(master) ? EventRaveDeckSelectPresenter::LoadAsync(master) : LeaveEndedEventAsync(master);
}

Task<> EventRaveButtons::LoadRecordingSceneAsync(EventMaster::Row master) {
    if (!IsOpen(master))
        co_return co_await LeaveEndedEventAsync(master);
    const int clubId = EventRaveClubHelper::GetSelectClubId(co_await RaveDeckHelper::FetchAsync(master));
    co_await SceneManager::LoadSceneAsync<SingleMusicSelectPresenter>(
        [master, clubId](SingleMusicSelectPresenter& screen) {
            return screen.InitializeRecordingAsync(master, clubId, nullptr, false);
        });
}

} // namespace Zav
