#include "client/scenes/musicselect/MusicSelectSceneBase.h"

#include "client/scenes/musicselect/MusicDetailWindowView.h"
#include "client/scenes/musicselect/MusicSelectModule.h"

namespace Zav {

std::vector<Zarodor::Scene::ModuleField> MusicSelectSceneBase::GetModuleFields() {
    using namespace Zarodor::Scene; // not MODULES, which would need the module's class in the header
    return JoinModuleFields({ForceUnload(_musicSelectModule)}, StandardSceneBase::GetModuleFields());
}

} // namespace Zav
