#include "client/scenes/title/TitlePresenter.h"

#include "client/ApplicationVersion.h"
#include "client/app/extensions/UIEventExtensions.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/scenes/home/HomePresenter.h"

COMPONENT(Zav::TitlePresenter)

namespace Zav {

Task<> TitlePresenter::InitializeAsync() {
    SceneManager::ClearBackSceneStack(); // nothing lies behind the title
    _appVersion->SetText(Format(DefinedGameTextType::AppVersion, ApplicationVersion));
    SetLoadScene<HomePresenter>(AddSE(_startButton->OnClick(), OutgameSE::Start));
    return FadeModuleBase::InitializeAsync();
}

} // namespace Zav
