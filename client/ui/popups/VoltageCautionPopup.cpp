/*
 * Asks whether voltage may be spent during an event, unless the save data says to skip the
 * question, and stores the player's wish not to be asked again.
 */
#include "client/ui/popups/VoltageCautionPopup.h"

#include "client/app/sound/SoundExtensions.h"
#include "client/data/saves/EventCautionSkipSaveData.h"

COMPONENT(Zav::VoltageCautionPopup)

namespace Zav {

Task<bool> VoltageCautionPopup::ConfirmVoltageConsumeAsync() {
    if (EventCautionSkipSaveData::Load().IsSkipCaution())
        co_return true;
    const auto popup = co_await PopupCreator::CreateAsync<VoltageCautionPopup>();
    const auto no = co_await popup->AddCloseButtonAsync(DefinedGameTextType::No);
    const auto yes = co_await popup->AddCloseButtonAsync(DefinedGameTextType::Yes, true);
    const auto isSkipped = std::make_shared<bool>(false); // the popup is gone when the question is answered
    popup->_skipCautionToggle->OnChanged().Subscribe([isSkipped](bool isOn) { *isSkipped = isOn; });
    // The result is an index into this list, 0 for no and 1 for yes, so everything except 1 counts
    // as a refusal.
    const auto pressed = co_await popup->AskAsync({no->Button(), yes->Button()});
    // Stored whichever answer was given, so a player who refuses can also switch off the question.
    if (*isSkipped)
        EventCautionSkipSaveData::Load().SaveSkipEventId();
    co_return pressed == 1;
}

Task<> VoltageCautionPopup::ShowAsync() {
    SetTitle(DefinedGameTextType::VoltageConsumingConfirm);
    AddSE(_skipCautionToggle->OnChanged());
    return ZavPopupContentBase::ShowAsync();
}

} // namespace Zav
