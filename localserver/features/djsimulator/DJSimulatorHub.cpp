/*
 * Answers the DJ simulator hub's ping with an empty handler.
 */
#include "shared/live/DJSimulatorHub.h"

#include "localserver/game/Feature.h"

namespace LocalServer {

FEATURE(DJSimulatorHub) {
    feature.AnswerGuest(&IDJSimulatorHub::PingAsync, [](Guest&) {});
}

} // namespace LocalServer
