/*
 * Applies MASTER to the tuning values and implements the accessors, each of which fetches a row by
 * type and returns one field.
 */
#include "shared/masters/CommonValueMaster.h"

#include "framework/assetmanagement/MasterTable.h"

using namespace Shared;

MASTER(CommonValueMaster)

namespace Shared {

int GetValue(CommonValueType type) { return CommonValueMaster::Get(type)->Value; }
std::vector<int> GetIntValues(CommonValueType type) { return CommonValueMaster::Get(type)->IntValues; }
std::string GetStringValue(CommonValueType type) { return CommonValueMaster::Get(type)->StringValue; }

} // namespace Shared
