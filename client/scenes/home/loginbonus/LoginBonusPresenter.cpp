/*
 * Runs the login bonus screen in a fixed order: fill the view and load the character, play the
 * stamps, show the received rewards, wait for a tap, then remove the character. InitializeAsync
 * must finish before ShowAsync, which passes the loaded character module to the view.
 */
#include "client/scenes/home/loginbonus/LoginBonusPresenter.h"

#include "client/app/ZavDebugStarter.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/scenes/home/loginbonus/LoginBonusView.h"
#include "client/ui/characters/CharacterModule.h"

namespace Zav {

Task<> LoginBonusPresenter::InitializeAsync(LoginBonuses bonuses) {
    co_await _view->InitializeAsync(std::move(bonuses));
    _characterModule = co_await SceneManager::LoadModuleAsync<CharacterModule>();
}

Task<> LoginBonusPresenter::ShowAsync() {
    // One source serves both animation stages, so a single tap skips them together. The handler
    // holds a copy, which must act on the same state as the tokens.
    const CancellationSource skip;
    _skipButton->OnClick().Subscribe([skip] { skip.Cancel(); });
    co_await _view->UpdateAsync(_characterModule, skip.Token());
    co_await _view->UpdateGetRewardAsync(skip.Token());
    _skipButton->gameObject().SetActive(false);
    co_await _view->OnNextClickAsync();
    _view->HideGetReward();
    co_await UnloadCharacterAsync();
}

Task<> LoginBonusPresenter::CloseAsync() { return WhenAll(FadeModuleBase::CloseAsync(), UnloadCharacterAsync()); }

Task<> LoginBonusPresenter::UnloadCharacterAsync() {
    // Clears the member before unloading starts, so a second call, such as CloseAsync after
    // ShowAsync, finds null and does nothing.
    const auto module = std::exchange(_characterModule, nullptr);
    return module ? SceneManager::UnloadModuleAsync(module) : Done();
}

class LoginBonusDebugStarter : public ZavDebugStarter<LoginBonusPresenter> {
  protected:
    Task<> InitializeAsync(LoginBonusPresenter& screen) override {
        return Hold([screen = Ptr<LoginBonusPresenter>(screen)](Held) -> Task<> {
            const LoginBonuses bonuses{{1, {2, 1}}, {2, {1, 0}}, {4, {4, 3}}};
            co_await screen->InitializeAsync(bonuses);
            screen->ShowAsync().Forget();
        });
    }
};

} // namespace Zav

COMPONENT(Zav::LoginBonusPresenter)
COMPONENT(Zav::LoginBonusDebugStarter)
