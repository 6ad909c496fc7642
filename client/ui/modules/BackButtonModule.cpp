#include "client/ui/modules/BackButtonModule.h"

#include "client/app/AndroidBackKey.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/tutorial/TutorialManager.h"
#include "client/scenes/title/TitlePresenter.h"

COMPONENT(Zav::BackButtonModule)

namespace Zav {

Task<> BackButtonModule::InitializeAsync() {
    AndroidBackKey::RegisterClickCallback(_button);
    _button->OnClick().Subscribe([this] {
        const auto clicks = _clicksInScene; // a listener may replace it
        clicks->Publish();
    });
    return NavigationUIModule::InitializeAsync();
}

Task<> BackButtonModule::OnChangeSceneAsync() {
    SetInteractable(!TutorialManager::IsTutorialInProgress());
    AddSE(OnClickInScene(), OutgameSE::PrevButton).Subscribe([this] {
        if (BackTitle)
            ReturnToTitleAsync().Forget();
        else
            CheckAndBack();
    });
    gameObject().SetActive(true);
    return Done();
}

std::function<void()> BackButtonModule::SaveState() {
    return [this, clicks = _clicksInScene, backTitle = BackTitle, isInteractable = Interactable(),
            isActive = gameObject().IsActive()] {
        _clicksInScene = clicks;
        BackTitle = backTitle;
        SetInteractable(isInteractable);
        gameObject().SetActive(isActive);
    };
}

Task<> BackButtonModule::ReturnToTitleAsync() {
    co_await SceneManager::LoadSceneAsync<TitlePresenter>();
    SceneManager::ClearBackSceneStack();
    BackTitle = false;
}

const Event<>& BackButtonModule::OnClickInScene() {
    _clicksInScene = std::make_shared<Event<>>(*this);
    return *_clicksInScene;
}

void BackButtonModule::CheckAndBack() { SceneManager::BackAsync().Forget(); }

} // namespace Zav
