#include "localserver/game/Feature.h"
#include "shared/services/IMissionService.h"

namespace LocalServer {

FEATURE(Missions) {
    // No mission counts these reports yet.
    feature.Answer(&IMissionService::ProcessMissionAsync, [](Player&, const std::vector<MissionTarget>&) {});
}

} // namespace LocalServer
