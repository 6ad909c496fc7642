#include "client/ui/modules/MenuButtonModule.h"

#include "client/app/sound/SoundExtensions.h"
#include "client/scenes/home/HomePresenter.h"

COMPONENT(Zav::MenuButtonModule)

namespace Zav {

Task<> MenuButtonModule::InitializeAsync() {
    AddSE(_homeButton->OnClick()).Subscribe([] { SceneManager::LoadSceneAsync<HomePresenter>().Forget(); });
    AddSE(_menuButton->OnClick()).Subscribe([] { NotBuilt("the option menu"); });
    return NavigationUIModule::InitializeAsync();
}

Task<> MenuButtonModule::OnChangeSceneAsync() {
    SetInteractable(true);
    return Done();
}

} // namespace Zav
