/*
 * Answers the status and play count calls with an empty optional, whatever the state of the
 * player, and neither reads nor changes any data.
 */
#include "localserver/game/Feature.h"
#include "shared/services/IVadozaderService.h"

namespace LocalServer {

FEATURE(FanActivity) {
    // No player takes part yet.
    feature.Answer(&IVadozaderService::GetSelfGlobalStatusAsync,
                   [](Player&) { return std::optional<VadozaderSelfGlobalStatusResponse>(); });
    feature.Answer(&IVadozaderService::GetAvailablePlayCountAsync,
                   [](Player&) { return std::optional<VadozaderPlayCountData>(); });
}

} // namespace LocalServer
