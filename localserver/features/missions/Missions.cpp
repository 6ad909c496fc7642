#include "localserver/game/Feature.h"
#include "shared/services/IMissionService.h"

namespace LocalServer {

FEATURE(Missions) {
    // No mission counts these reports yet.
    feature.Answer(&IMissionService::ProcessMissionAsync, [](Player&, const std::vector<MissionTarget>&) {});
    // Nor is any group completed yet.
    feature.Answer(&IMissionService::GetGroupsAllCompletedAsync,
                   [](Player&, const std::vector<int>&) { return OrderedMap<int, bool>(); });
}

} // namespace LocalServer
