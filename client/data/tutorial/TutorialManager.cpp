/*
 * Moves the player's tutorial phase forward and sends tracking events at registration and
 * completion. UpdateServerPhaseAsync passes the phase from the server's response to UpdatePhase,
 * so nothing is recorded here until the server has answered.
 */
#include "client/data/tutorial/TutorialManager.h"

#include "client/api/ApiClient.h"
#include "client/data/reports/EventTracker.h"
#include "shared/services/IUserService.h"

namespace Zav {

void TutorialManager::UpdatePhase(TutorialPhase newPhase) {
    using enum TutorialPhase;
    // Read before the edit, which changes what Phase returns. A repeated None then sends no second
    // completion event.
    const bool wasFinished = Phase() == None;
    Player::Edit().TutorialPhase = Update(Phase(), newPhase);
    FirstTutorialPlayedOnCurrentSession = newPhase != None && newPhase != FinishBeginningVersion2;
    if (newPhase == None && !wasFinished)
        EventTracker::SendEvent("T3_TUTORIAL_COMPLETE");
    else if (newPhase == FinishNameInput || newPhase == FinishNameInputVersion2)
        EventTracker::SendEvent("T2_REGISTER");
}

Task<> TutorialManager::UpdateServerPhaseAsync(TutorialPhase newPhase) {
    UpdatePhase(co_await ApiClient::Create<IUserService>().ProcessTutorialPhaseAsync(newPhase));
}

} // namespace Zav
