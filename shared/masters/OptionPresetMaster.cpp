/*
 * Registers the option preset tables and derives the image path of an assist preset from its Id
 * alone.
 */
#include "shared/masters/OptionPresetMaster.h"

#include "framework/assetmanagement/MasterTable.h"

using namespace Shared;

MASTER(OptionPresetMaster)
MASTER(AssistOptionPresetMaster)

namespace Shared {

std::string AssistOptionPresetMaster::GetTexturePath() const {
    return Format("ondemand/assist_option_preset/assist_option_preset_{0:000}.png", Id);
}

} // namespace Shared
