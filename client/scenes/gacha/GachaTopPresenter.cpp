#include "client/scenes/gacha/GachaTopPresenter.h"

#include "client/app/links/CustomHrefCommand.h"
#include "client/data/saves/GachaSaveData.h"

using namespace Zav;

HREF_TARGET(Scene, "GachaTop", [](const HrefValue& value) {
    if (const auto gachaId = value.Number(1))
        GachaSaveData::Load().UpdateFirstGachaId(*gachaId);
    return SceneManager::LoadSceneAsync<GachaTopPresenter>(
        [](GachaTopPresenter& screen) { return screen.InitializeAsync(GachaTopPresenter::Context()); });
})
