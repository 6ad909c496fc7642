#include "client/ui/modules/ClubBackgroundModule.h"

#include "engine/core/Tween.h"
#include "framework/scene/SceneManager.h"

COMPONENT(Zav::ClubBackgroundModule)

namespace Zav {

using Zarodor::Scene::SceneManager;

Task<Ptr<ClubBackgroundModule>> ClubBackgroundModule::GetInstanceAsync() {
    static Ptr<ClubBackgroundModule> instance;
    if (!instance)
        instance = co_await SceneManager::LoadModuleAsync<ClubBackgroundModule>(nullptr, false);
    instance->gameObject().SetActive(true);
    co_return instance;
}

Task<> ClubBackgroundModule::SetAsync(std::vector<int> clothIds, std::shared_ptr<const Club> club) {
    _clothIds = std::move(clothIds);
    _club = std::move(club);
    return Done();
}

void ClubBackgroundModule::UpdateScreenFramePosition(Vector3 position, float duration) {
    if (duration > 0)
        LocalMoveTo(*_screenFrame, position, duration);
    else
        _screenFrame->SetLocalPosition(position);
}

void ClubBackgroundModule::ResetScreenFramePosition() { _screenFrame->SetLocalPosition({}); }

} // namespace Zav
