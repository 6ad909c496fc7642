/*
 * Looks up the experience of a level and formats its effect: 12.5 reads "+12.5%", as the value is
 * already in percent.
 */
#include "shared/masters/ParameterLevelMaster.h"

#include "framework/assetmanagement/MasterTable.h"

using namespace Shared;

MASTER(ParameterLevelMaster)

namespace Shared {

std::string ParameterLevelMaster::EffectValueText() const { return Format("+{0:F1}%", EffectValue); }

std::optional<int> ParameterLevelMaster::LevelToExp(int level) {
    auto row = GetOrDefault(level);
    return row ? std::optional(row->TotalExp) : std::nullopt;
}

} // namespace Shared
