#include "localserver/game/Feature.h"
#include "shared/services/IEventRaveService.h"

namespace LocalServer {

FEATURE(RaveTutorial) {
    // The map that teaches the rave does not exist yet, so everybody begins on the event top.
    feature.Answer(&IEventRaveService::GetTutorialPhaseAsync, [](Player&) { return RaveTutorialPhase::Completed; });
}

} // namespace LocalServer
