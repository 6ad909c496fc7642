/*
 * Shows the opening cut-in of a battle with the members on one side and their opponent on the
 * other. The overloads for known opponents only look up two texture paths and pass them to the
 * general one, which loads the module and hands its loading task to the shared introduction.
 * Loading fills all pictures first and then starts the sound.
 */
#include "client/live/stage/intro/GrowthStartCutinModule.h"

#include "client/app/sound/SoundPlayer.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "framework/input/InputBlockController.h"
#include "framework/scene/SceneManager.h"
#include "shared/masters/SugorokuMasters.h"

COMPONENT(Zav::GrowthStartCutinModule)

namespace Zav {

Task<> GrowthStartCutinModule::ShowAsync(Cards cards, GrowthBattleEnemyMaster::Row master, Ptr<IModule> caller) {
    return ShowAsync(std::move(cards), master->GetEnemyCutinTexturePath(), master->GetEnemyCutinBackgroundTexturePath(),
                     std::move(caller));
}

Task<> GrowthStartCutinModule::ShowAsync(Cards cards, SugorokuEnemyMaster::Row enemyMaster,
                                         SugorokuMapMaster::Row mapMaster, Ptr<IModule> caller) {
    return ShowAsync(std::move(cards), enemyMaster->GetEnemyCutinTexturePath(),
                     enemyMaster->GetEnemyCutinBackgroundTexturePath(*mapMaster), std::move(caller));
}

Task<> GrowthStartCutinModule::ShowAsync(Cards cards, std::string enemyPath, std::string backgroundPath,
                                         Ptr<IModule> caller) {
    // Lives in the coroutine until it completes, so input stays blocked during both loading and
    // introduction.
    const auto block = Zarodor::Input::InputBlockController::BlockWithUsing();
    const auto module = co_await Zarodor::Scene::SceneManager::LoadModuleAsync<GrowthStartCutinModule>();
    // The cards are copied for both calls. Moving them into one could empty them before the other
    // reads them, as the order in which arguments are evaluated is not fixed.
    co_await module->IntroduceAsync(module->LoadAsync(cards, std::move(enemyPath), std::move(backgroundPath)),
                                    std::move(caller), cards);
}

Task<> GrowthStartCutinModule::LoadAsync(Cards cards, std::string enemyPath, std::string backgroundPath) {
    const auto load = [this](std::string path, RawImage& image) {
        return BindAsync(TextureCache::Instance().GetOrLoadAsync(std::move(path)), image, DestroyToken());
    };
    std::vector<Task<>> loads;
    loads.push_back(load(std::move(enemyPath), *_enemyImage));
    loads.push_back(load(std::move(backgroundPath), *_enemyBackgroundImage));
    for (size_t i = 0; i < _charaImages.size(); ++i) {
        // Switches the parent, so that whatever surrounds the picture disappears with it. With
        // three cards and four images, the image at index 3 is hidden; cards beyond the last image
        // are not shown.
        _charaImages[i]->transform().Parent()->gameObject().SetActive(i < cards.size());
        if (i < cards.size())
            loads.push_back(BindAsync(GetMemberCutinTextureAsync(cards[i]->Character()->CharacterId()),
                                      *_charaImages[i], DestroyToken()));
    }
    co_await WhenAll(std::move(loads));
    // Has to wait for the loads, because only then is the opponent's texture bound.
    FixAspect(*_enemyImage, _enemyImage->rect().Size());
    // Started last, so that the sound does not run ahead of pictures that are still loading.
    _sePlayback = SoundPlayer::SE().Play(OutgameSE::GrowthLiveStartCutin);
}

Task<std::shared_ptr<Texture>> GrowthStartCutinModule::GetMemberCutinTextureAsync(int characterId) {
    // The id is padded to three digits: character 7 uses LiveStartChara007.png.
    return TextureCache::Instance().GetOrLoadAsync(
        Format("ondemand/event/growth_start_cutin/LiveStartChara{0:000}.png", characterId));
}

} // namespace Zav
