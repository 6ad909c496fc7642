#include "client/ui/modules/BackButtonModule.h"

#include "client/app/AndroidBackKey.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/scenes/home/HomePresenter.h"
#include "client/scenes/title/TitlePresenter.h"

COMPONENT(Zav::BackButtonModule)

namespace Zav {

Task<> BackButtonModule::InitializeAsync() {
    AndroidBackKey::RegisterClickCallback(_button);
    return NavigationUIModule::InitializeAsync();
}

Task<> BackButtonModule::OnChangeSceneAsync() {
    SetInteractable(true);
    AddSE(OnClickInScene(), OutgameSE::PrevButton).Subscribe([this] {
        if (std::exchange(BackTitle, false))
            SceneManager::LoadSceneAsync<TitlePresenter>().Forget();
        else
            CheckAndBack();
    });
    gameObject().SetActive(true);
    return Done();
}

const Event<>& BackButtonModule::OnClickInScene() {
    _button->OnClick().Clear();
    return _button->OnClick();
}

void BackButtonModule::CheckAndBack() {
    (SceneManager::CanBack() ? SceneManager::BackAsync() : SceneManager::LoadSceneAsync<HomePresenter>()).Forget();
}

} // namespace Zav
