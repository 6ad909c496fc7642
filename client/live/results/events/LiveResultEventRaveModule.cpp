/*
 * Shows the rave club, its trends and the audience after a recording, with buttons to the
 * recordings and into a battle. InitializeAsync fills in what the event data already holds and
 * hides the module for other kinds of play. ShowAsync then looks up the current shift: it either
 * selects the club and fetches the trends or presents the event as ended. Both buttons act later,
 * when the shift may have changed.
 */
#include "client/live/results/events/LiveResultEventRaveModule.h"

#include "client/app/EndedEvent.h"
#include "client/app/extensions/NumberExtensions.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/live/LiveStartInfo.h"
#include "client/live/modes/LiveModeSelectPresenter.h"
#include "client/scenes/events/EventTopPresenter.h"
#include "client/scenes/events/rave/deck/EventRaveDeckSelectPresenter.h"
#include "client/scenes/events/rave/music/EventRaveMusicSelectPresenter.h"
#include "client/scenes/musicselect/SingleMusicSelectPresenter.h"
#include "client/ui/events/rave/EventRaveClubHelper.h"
#include "client/ui/events/rave/RaveTrendPanel.h"

COMPONENT(Zav::LiveResultEventRaveModule)

EVENT_RESULT(EventRaveData, LiveResultEventRaveModule)

namespace Zav {

using Text = DefinedGameTextType;

Task<> LiveResultEventRaveModule::InitializeAsync(std::shared_ptr<EventRaveData> eventData,
                                                  LiveResultEventContext context) {
    _master = context.Event;
    _eventData = std::move(eventData);
    // ShowAsync reads this state again and returns at once for a hidden module, without fetching
    // trends.
    gameObject().SetActive(context.Result->LiveStartInfo->PlayType == SinglePlayType::Recording);
    _audienceNum->SetText(Format(Text::EventRaveAudiencePointUnit, ToCommaString(_eventData->AudienceCount)));
    _goRaveButton->SetInteractable(_eventData->TutorialPhase == RaveTutorialPhase::Completed);
    AddSE(_recordingMusicListButton->OnClick()).Subscribe([this] {
        // From there, the way back leads to the next recording, and not to the deck of this one.
        if (SceneManager::ExistsInStack<SingleMusicSelectPresenter>())
            SceneManager::DropSceneStack(
                [](const ComponentClass& type) { return &type == &ClassOf<SingleMusicSelectPresenter>(); });
        // The club is read when the button is tapped, by which time ShowAsync has normally
        // replaced the initial 0.
        EventRaveMusicSelectPresenter::LoadAsync(_master->Id, _currentClubId, std::nullopt).Forget();
    });
    // Captures the event and not the module: the static LoadRaveSceneAsync clears scenes from the
    // stack and needs nothing from this object.
    AddSE(_goRaveButton->OnClick()).Subscribe([event = _master] { LoadRaveSceneAsync(event).Forget(); });
    return Done();
}

Task<> LiveResultEventRaveModule::ShowAsync(CancellationToken skip) {
    if (!gameObject().IsActive())
        co_return;
    const auto shift = EventRaveClubHelper::NowShiftMaster();
    if (shift) {
        _currentClubId = EventRaveClubHelper::GetSelectClubId(*_eventData);
        const auto club = EventRaveClubMaster::GetOrDefault(_currentClubId);
        _clubName->SetText(club ? club->Name : "");
        const auto trends = co_await EventRaveClubHelper::FetchTrendsAsync(_master, shift, _currentClubId);
        // The module can be destroyed while the trends are fetched, so its fields must not be
        // touched before this check.
        if (!IsAlive())
            co_return;
        _trendPanel->Show(shift, _currentClubId, trends);
    } else {
        _clubName->SetText(ToText(Text::EventEnded));
        // With no shift there is no club to open, so both buttons are locked, even if
        // InitializeAsync enabled the battle button for a completed tutorial.
        _recordingMusicListButton->SetInteractable(false);
        _goRaveButton->SetInteractable(false);
        _trendPanel->ShowClosed();
    }
    co_await LiveResultEventModuleBase::ShowAsync(std::move(skip));
}

Task<> LiveResultEventRaveModule::LoadRaveSceneAsync(EventMaster::Row master) {
    // Asked again at the tap, because the shift can end while the result screen stays open.
    if (!EventRaveClubHelper::NowShiftMaster())
        co_return co_await LeaveEndedEventAsync(master);
    if (SceneManager::ExistsInStack<EventRaveDeckSelectPresenter>())
        co_return co_await EventRaveDeckSelectPresenter::BackToAsync(master);
    // If the deck screen is not in the stack, the way back is rebuilt from the bottom up: live
    // mode selection first, then the event's top screen, with the deck opened over them.
    SceneManager::ClearBackSceneStack();
    SceneManager::PushSceneLoadStack<LiveModeSelectPresenter>();
    EventTopPresenter::PushOnBackStack(master);
    co_await EventRaveDeckSelectPresenter::LoadAsync(master);
}

} // namespace Zav
