/*
 * Registers the passive skill tables and names skill types for display. The name comes from the
 * enum, except for `SupportableSkillLonger`, which takes a defined game text instead.
 */
#include "shared/masters/PassiveSkillMaster.h"

#include "framework/assetmanagement/MasterTable.h"
#include "framework/helpers/EnumHelper.h"
#include "shared/DefinedGameTextType.h"

using namespace Shared;

MASTER(PassiveSkillMaster)
MASTER(PassiveSkillDescriptionMaster)

std::string Shared::GetPassiveSkillName(PassiveSkillType type) {
    return type == PassiveSkillType::SupportableSkillLonger ? ToText(DefinedGameTextType::SkillExtensionWithSupport)
                                                            : Zarodor::Helpers::EnumHelper::GetName(type);
}
