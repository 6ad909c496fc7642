/*
 * Fills the gaps in a sound preset from the master table.
 */
#include "shared/live/LiveSE.h"

#include "shared/masters/LiveSEMaster.h"

namespace Shared {

void LiveSE::AddDefaultSEToEmptyLiveSEs(OrderedMap<LiveSECategory, int>& liveSEIds) {
    for (auto& sound : LiveSEMaster::GetList()) {
        // An entry added below also counts as assigned, which is why the first default sound wins.
        if (sound->Category == LiveSECategory::None || liveSEIds.contains(sound->Category))
            continue;
        if (auto pack = sound->LiveSEPackMaster(); pack && pack->IsDefault())
            liveSEIds[sound->Category] = sound->Id;
    }
}

} // namespace Shared
