#include "client/scenes/home/HomePresenter.h"

#include "client/app/links/DeepLinkManager.h"

COMPONENT(Zav::HomePresenter)

namespace Zav {

Task<> HomePresenter::InitializeAsync() {
    _titleHeaderModule->UpdateData(DefinedGameTextType::Home);
    _backButtonModule->ToggleShowUIs(false);
    _menuButtonModule->DisableHome();
    DeepLinkManager::SetEnabled(true);
    return StandardSceneBase::InitializeAsync();
}

} // namespace Zav
