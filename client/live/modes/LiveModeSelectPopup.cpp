/*
 * Lets the player choose a kind of medley, or the play mode in the tutorial.
 * `LiveModeSelectMedleyPopup::OpenAsync` first checks whether to point out a running raid. If so,
 * the caution popup takes over and leads either back to the medley choice or to the event. The
 * wish not to see the caution again is kept in save data for one round of one event.
 */
#include "client/live/modes/LiveModeSelectPopup.h"

#include "client/api/ActionLog.h"
#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/app/extensions/PopupExtensions.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/options/AssistOption.h"
#include "client/data/saves/EventRound.h"
#include "client/scenes/events/EventTopPresenter.h"
#include "client/scenes/medley/MedleyMusicSelectPresenter.h"
#include "client/ui/club/ClubVisitPopup.h"
#include "shared/events/EventPoints.h"
#include "shared/services/IEventService.h"

COMPONENT(Zav::LiveModeSelectMedleyPopup)
COMPONENT(Zav::LiveModeSelectCautionPopup)
COMPONENT(Zav::TutorialLiveModePopup)
TYPE_NAME(Zav::LiveModeCautionSkipSaveData)

namespace Zav {
namespace {

using TextType = DefinedGameTextType;

Task<bool> NeedsCautionAsync(EventMaster::Row event) {
    // The local checks come first, so the server is asked only about a running raid whose caution
    // is not disabled.
    if (!event || event->Type != EventType::Raid || !event->IsOpeningTerm(DateTimeHelper::Now()) ||
        LiveModeCautionSkipSaveData::Load().GetCautionSkipSetting(event->Id))
        co_return false;
    const auto data = co_await ApiClient::Create<IEventService>().GetDataForNavigationVoiceAsync(event->Id);
    // With 0 points the caution appears; from 1 point on, the player has already taken part.
    co_return GetMainRank(*event, data).Point < 1;
}

} // namespace

Task<> LiveModeSelectMedleyPopup::OpenAsync(EventMaster::Row currentEvent) {
    if (co_await NeedsCautionAsync(currentEvent))
        co_return co_await LiveModeSelectCautionPopup::ShowPopupAsync(currentEvent);
    co_await ShowPopupAsync<LiveModeSelectMedleyPopup>();
}

Task<> LiveModeSelectMedleyPopup::ShowAsync() {
    SetTitle(TextType::Medley);
    // Shared with the click handlers, which need the model after this function has moved on.
    const auto visit = std::make_shared<ClubVisitModel>();
    SetCloseThen(AddSE(_medleyLiveButton->OnClick()), *this, MedleyMusicSelectPresenter::LoadEmptyAsync);
    SetCloseThen(AddSE(_randomVisitButton->OnClick()), *this, [visit] { return visit->VisitRandomAsync(true); });
    SetCloseThen(AddSE(_friendVisitButton->OnClick()), *this, [visit] { return visit->VisitFriendAsync(true); });
    co_await AddCloseButtonAsync("Close");
    co_await ZavPopupContentBase::ShowAsync();
}

void LiveModeCautionSkipSaveData::SaveSkip(bool isSkip, int eventId) {
    _isCautionSkip = isSkip;
    _eventId = eventId;
    // The round is stored with the id, so a setting saved in one round does not match when the
    // same event has another. There is one slot: saving for event 8 overwrites what was stored for
    // event 7.
    _eventStartTicks = GetRoundOf(eventId);
    Save();
}

bool LiveModeCautionSkipSaveData::GetCautionSkipSetting(int eventId) const {
    return _isCautionSkip && eventId == _eventId && GetRoundOf(eventId) == _eventStartTicks;
}

Task<> LiveModeSelectCautionPopup::ShowPopupAsync(EventMaster::Row eventMaster) {
    const auto popup = co_await PopupCreator::CreateAsync<LiveModeSelectCautionPopup>();
    popup->SetTitle(TextType::EventLiveSelectCautionPopupTitle);
    popup->_cautionText->SetText(ToText(TextType::EventLiveSelectCautionPopupText));
    const auto isSkipped = std::make_shared<bool>(false); // shared, because it is needed after the toggle is destroyed
    AddSE(popup->_skipCautionToggle->OnChanged()).Subscribe([isSkipped](bool isOn) { *isSkipped = isOn; });
    const auto no = co_await popup->AddCloseButtonAsync(TextType::No);
    const auto toEvent = co_await popup->AddCloseButtonAsync(TextType::ToEventTop, true);

    // The position in this list is the answer: 0 for No, 1 for the event. It is empty when the
    // popup closes without either button.
    const std::optional<int> answer = co_await popup->AskAsync({no->Button(), toEvent->Button()});
    // Saved before anything else opens, and also without an answer, so the toggle counts however
    // the popup was closed.
    LiveModeCautionSkipSaveData::Load().SaveSkip(*isSkipped, eventMaster->Id);
    // No reopens the medley choice without an event. `NeedsCautionAsync` then returns false at
    // once, so the caution cannot come up again in a circle.
    if (answer)
        co_await (*answer == 0 ? LiveModeSelectMedleyPopup::OpenAsync() : EventTopPresenter::LoadAsync(eventMaster));
}

Task<> TutorialLiveModePopup::ShowAsync() {
    SetTitle(TextType::ModeSelect);
    // Clicks change only the current option. The buttons follow through the subscription below,
    // and saving waits for the decision.
    _simpleMode->OnClick().Subscribe([] { AssistOption::Current().IsSimpleMode = true; });
    _manualMode->OnClick().Subscribe([] { AssistOption::Current().IsSimpleMode = false; });
    const auto decide = co_await AddCloseButtonAsync(TextType::Decide, true);
    // Limited to one click, so a double click does not report and save twice.
    decide->Button().OnClick().Take(1).Subscribe([] {
        const AssistOption& assist = AssistOption::Current();
        // The value is inverted: true stands for manual play.
        TutorialActionId::SendTutorialActionAsync(TutorialActionType::SelectLiveModeV2, !assist.IsSimpleMode).Forget();
        assist.SaveAndProcessMissionAsync().Forget();
    });
    // The chosen mode's button is disabled and the other enabled, so the pair shows the current
    // choice and only a real switch can be clicked.
    AddSE(EveryChange(*this, [] { return AssistOption::Current().IsSimpleMode; }), OutgameSE::OK, 1)
        .Subscribe([this](bool isSimple) {
            _simpleMode->SetInteractable(!isSimple);
            _manualMode->SetInteractable(isSimple);
        });
    co_await ZavPopupContentBase::ShowAsync();
}

} // namespace Zav
