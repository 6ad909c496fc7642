/*
 * Builds the rave lounge on the event top and runs the popups that follow its opening.
 * InitializeAsync settles the shift and the club first, since the trends and opponents depend on
 * them, and then fills the view and connects the buttons. OpenTaskAsync relies on the event and
 * data stored there; it shows either the tutorial or the tier check, and then turns to the shift
 * change notice. Outside the opening term, TryOpenInstead loads the map in place of this screen.
 */
#include "client/scenes/events/rave/top/EventRaveModule.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/EndedEvent.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/tutorial/TutorialNavigator.h"
#include "client/data/saves/EventRaveSaveData.h"
#include "client/data/saves/RaveTierRankupSaveData.h"
#include "client/scenes/events/EventTopPresenter.h"
#include "client/scenes/events/rave/battle/RaveData.h"
#include "client/scenes/events/rave/map/EventRaveMapPresenter.h"
#include "client/scenes/events/rave/top/EventRaveTierCheckPopup.h"
#include "client/ui/events/rave/EventRaveButtons.h"
#include "client/ui/events/rave/EventRaveClubHelper.h"
#include "client/ui/events/rave/RaveDeckHelper.h"
#include "client/ui/events/rave/RaveTips.h"
#include "client/ui/events/rave/RaveTrendPanel.h"
#include "client/ui/events/rave/RaveWidgets.h"
#include "client/ui/events/rave/ShiftChange.h"
#include "client/ui/popups/TipsPopUp.h"

COMPONENT(Zav::EventRaveModule)

EVENT_PANEL(EventRaveData, EventRaveModule)

namespace Zav {

using Text = DefinedGameTextType;

// Returns true once it has started to load the map, which tells the caller that the event top is
// not needed. It does not wait for the map.
bool EventRaveModule::TryOpenInstead(const EventMaster::Row& event) {
    if (event->IsOpeningTerm(DateTimeHelper::Now()))
        return false;
    SceneManager::LoadSceneAsync<EventRaveMapPresenter>([event](EventRaveMapPresenter& map) {
        // Going back to the event top would only lead to the map again, so the way back is home.
        if (SceneManager::ExistsInStack<EventTopPresenter>())
            SceneManager::ClearBackSceneStack();
        return map.InitializeAsync(event);
    }).Forget();
    return true;
}

Task<> EventRaveModule::InitializeAsync(std::shared_ptr<EventRaveData> data, EventPanelContext context) {
    _master = context.Event;
    _data = std::move(data);
    const auto shift = co_await EventRaveClubHelper::RequireShiftAsync(_master);
    // The choice reads _data, which must be set by now. The resulting id then decides the trends,
    // the targets, the club name and the background.
    _clubId = EventRaveClubHelper::GetSelectClubId(*_data);
    RaveDeckHelper::Initialize(*_data);
    const auto trends = co_await EventRaveClubHelper::FetchTrendsAsync(_master, shift, _clubId);
    // The targets have to be updated before ShowOpponents, which reads them from
    // EventRaveClubHelper::TargetData.
    co_await OrLeaveShiftAsync(EventRaveClubHelper::UpdateTargetAsync(_master->Id, shift->Id, _clubId), _master);
    _trendPanel->Show(shift, _clubId, trends);
    ShowClub();
    ShowOpponents(shift->Id, trends);
    BindButtons();
}

// The id is 0 until InitializeAsync has chosen a club, so the path fits the lounge only after that
// step.
std::string EventRaveModule::BackgroundTexturePath() const { return EventRaveClubHelper::GetBackgroundPath(_clubId); }

void EventRaveModule::ShowClub() {
    const auto club = EventRaveClubMaster::GetOrDefault(_clubId);
    const std::string name = club ? club->Name : "";
    _categoryName->SetText(ToText(Text::Lounge));
    _sceneNameText->SetText(name);
    _sceneNameText->gameObject().SetActive(!name.empty());
    const auto highest = FindHighestRaveClub(EventRaveClubHelper::GetTier(*_data));
    // The hint shows when the selected club differs from the highest one that the tier opens. If
    // that is club 3, selecting club 2 shows the hint and selecting club 3 hides it. No open club
    // counts as 0.
    _focusMapHint->SetActive((highest ? highest->Id : 0) != _clubId);
}

void EventRaveModule::ShowOpponents(int shiftId, const EventRaveShiftClub& trends) {
    const auto& targets = EventRaveClubHelper::TargetData();
    for (size_t i = 0; i < _sdCharacters.size(); ++i) {
        // Hiding comes first, so a character without a target stays hidden: with 2 targets and 4
        // characters, the last two are off. Targets beyond the characters are ignored.
        _sdCharacters[i]->gameObject().SetActive(false);
        if (i >= targets.size())
            continue;
        const RaveOpponentModel opponent(targets[i], _master->Id, shiftId, _clubId, trends);
        _sdCharacters[i]->SetCharacterIconData(opponent.LeaderCard, opponent.Name, Card::SDPose::Good, false);
    }
}

void EventRaveModule::BindButtons() {
    // The handlers copy the event instead of capturing the module, so the scene loads they start
    // do not depend on its lifetime.
    const auto event = _master;
    AddSE(_freeLiveButton->OnClick()).Subscribe([event] { EventRaveButtons::LoadRecordingSceneAsync(event).Forget(); });
    AddSE(_raveButton->OnClick()).Subscribe([event] { EventRaveButtons::LoadRaveSceneAsync(event).Forget(); });
    AddSE(_mapButton->OnClick()).Subscribe([event] { EventRaveMapPresenter::LoadAsync(event).Forget(); });
    AddSE(_infoButton->OnClick()).Subscribe([event] {
        TipsPopUp::ShowMultiGroupAsync(Text::HowToPlay, event->GetMultiGroupTipsPath(),
                                       SceneGroupTipsCategory::EventRaveModule_Info)
            .Forget();
    });
}

// ---- once the event top is open

Task<> EventRaveModule::OpenTaskAsync() {
    constexpr auto Completed = RaveTutorialPhase::Completed;
    // Taken before the first wait, because the module may be destroyed while a popup is open.
    // Checking the token afterwards stops the task before it opens the next popup.
    const CancellationToken destroyed = DestroyToken();
    auto record = EventRaveSaveData::Load();
    // The event data may say that the tutorial is completed when the local save does not. Updating
    // the save first sends the player to the tier check below instead of the tutorial.
    if (record.GetTutorialPhase() != Completed && _data->TutorialPhase == Completed) // on a new device
        record.SaveTutorialPhase(Completed);
    if (record.GetTutorialPhase() != Completed)
        co_await ShowTutorialAsync();
    else
        co_await EventRaveTierCheckPopup::TryShowNewTierPopupAsync(
            _master, *_data, [event = _master] { EventTopPresenter::BackToAsync(event).Forget(); });
    destroyed.ThrowIfCanceled();
    co_await TryShowShiftChangeNotifyPopupAsync(EventRaveClubHelper::NowShiftMaster());
}

Task<> EventRaveModule::ShowTutorialAsync() {
    constexpr float Margin = 10;
    const CancellationToken destroyed = DestroyToken();
    co_await ShowRaveTipsOnceAsync(_master, SceneGroupTipsCategory::EventRaveModule_Tutorial);
    destroyed.ThrowIfCanceled();
    // The tutorial takes the place of the tier check, so the current tier is recorded here, as
    // TryShowNewTierPopupAsync does after its own check.
    RaveTierRankupSaveData::Current().SaveTier(EventRaveClubHelper::GetTier(*_data), _master->Id,
                                               DateTimeHelper::Now());
    TutorialNavigator::Show(_raveButton, "", Margin, true, ToText(Text::RaveTopTutorial));
}

} // namespace Zav
