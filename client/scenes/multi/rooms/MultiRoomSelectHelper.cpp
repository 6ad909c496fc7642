/*
 * Decides what deck power a room demands and leads the player through the questions before joining
 * it. ConfirmJoinAsync returns early at each refusal and otherwise hands over to JoinAsync, which
 * opens the waiting room.
 */
#include "client/scenes/multi/rooms/MultiRoomSelectHelper.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/screens/OpenScreen.h"
#include "client/data/options/Option.h"
#include "client/data/player/Player.h"
#include "client/scenes/multi/rooms/EnterRoom.h"
#include "client/scenes/multi/rooms/MultiMatchingPresenter.h"
#include "client/scenes/musicselect/MusicSelectModule.h"
#include "client/ui/popups/VoltageCautionPopup.h"
#include "shared/player/StaminaManager.h"

namespace Zav {

using Text = DefinedGameTextType;

// An upper limit wins over a minimum: a room with UnderDeckPower 50000 and MinimumDeckPower 10000
// yields Under. GetConditionDeckPower must test in the same order, or the number shown would not
// fit its label.
DeckPowerCondition MultiRoomSelectHelper::GetEntryCondition(const MultiRoomMaster& room) {
    return room.UnderDeckPower > 0     ? DeckPowerCondition::Under
           : room.MinimumDeckPower > 0 ? DeckPowerCondition::More
                                       : DeckPowerCondition::None;
}

int MultiRoomSelectHelper::GetConditionDeckPower(const MultiRoomMaster& room) {
    // A negative minimum counts as no condition above, so it is shown as 0 here.
    return room.UnderDeckPower > 0 ? room.UnderDeckPower : std::max(room.MinimumDeckPower, 0);
}

Task<>
MultiRoomSelectHelper::ConfirmJoinAsync(bool isBattle, int roomId, EventMaster::Row eventMaster,
                                        std::function<Task<StaminaRecoveryChoices>()> showVoltageRecoveryPopupTask) {
    if (isBattle) {
        // Builds a new StaminaManager at each call, so the second check sees what the recovery
        // popup restored.
        const auto isEmpty = [] {
            return StaminaManager(*Player::Data(), DateTimeHelper::Now()).IsEmpty(StaminaCategory::Voltage);
        };
        if (!co_await VoltageCautionPopup::ConfirmVoltageConsumeAsync())
            co_return;
        if (isEmpty())
            co_await showVoltageRecoveryPopupTask();
        if (isEmpty())
            co_return;
    }
    if (Option::Current().IsShowOnlyFairUseMusic &&
        !co_await OneTimePopup::ShowOkCancelPopupAsync(Text::FairUseMusicWarning))
        co_return;
    // Not awaited, so the caller's task ends before the room is open.
    JoinAsync(roomId, std::move(eventMaster)).Forget();
}

Task<> MultiRoomSelectHelper::JoinAsync(int roomId, EventMaster::Row eventMaster) {
    co_await EnterRoomAsync(OpenScreenAsync<MultiMatchingPresenter>(roomId, eventMaster));
}

} // namespace Zav
