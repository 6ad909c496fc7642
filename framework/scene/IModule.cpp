/*
 * Appends inherited module fields to a class's own, without the private ones.
 */
#include "framework/scene/IModule.h"

COMPONENT(Zarodor::Scene::IModule)

namespace Zarodor::Scene {

std::vector<ModuleField> ModuleBase::JoinModuleFields(std::vector<ModuleField> own,
                                                      std::vector<ModuleField> inherited) {
    // Private fields in `own` stay; they drop out once a derived class passes them in as
    // `inherited`.
    for (ModuleField& field : inherited)
        if (!field.IsPrivate)
            own.push_back(std::move(field));
    return own;
}

} // namespace Zarodor::Scene
