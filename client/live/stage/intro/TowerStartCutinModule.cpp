/*
 * Shows the cut-in for a deck of player cards. It loads their icons itself, but passes their
 * master rows to the shared introduction, which picks the speaker from them and cancels on
 * failure.
 */
#include "client/live/stage/intro/TowerStartCutinModule.h"

#include "client/app/sound/SoundPlayer.h"
#include "client/app/textures/CardTextures.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/ui/controls/InSceneLoading.h"
#include "framework/scene/SceneManager.h"

COMPONENT(Zav::TowerStartCutinModule)

namespace Zav {

Task<> TowerStartCutinModule::ShowAsync(DeckCards cards, Ptr<IModule> caller) {
    const auto block = Zarodor::Input::InputBlockController::BlockWithUsing();
    const auto module = co_await Zarodor::Scene::SceneManager::LoadModuleAsync<TowerStartCutinModule>();
    // Collected before `cards` is moved into `LoadAsync` below.
    Cards masters;
    for (const auto& card : cards)
        masters.push_back(card->Master());
    co_await module->IntroduceAsync(module->LoadAsync(std::move(cards)), std::move(caller), std::move(masters));
}

Task<> TowerStartCutinModule::LoadAsync(DeckCards cards) {
    constexpr int LoadingOrder = 100;
    const auto loading = InSceneLoading::ShowWithUsing(LoadingOrder);
    std::vector<Task<>> loads;
    for (size_t i = 0; i < _renderers.size(); ++i) {
        // With 16 renderers and 10 cards, the last 6 are hidden. Cards beyond the renderers are
        // left out.
        _renderers[i]->gameObject().SetActive(i < cards.size());
        if (i < cards.size())
            loads.push_back(
                BindAsync(LoadIconImageAsync(*cards[i], CardIconTextureSize::Big), *_renderers[i], DestroyToken()));
    }
    co_await WhenAll(std::move(loads));
    _sePlayback = SoundPlayer::SE().Play(OutgameSE::LiveStart);
}

} // namespace Zav
