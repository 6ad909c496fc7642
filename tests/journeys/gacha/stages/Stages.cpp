#include "client/scenes/gacha/performance/GachaAnimationModel.h"
#include "client/scenes/gacha/performance/stages/GachaAnimationAnniversarySilhouette.h"
#include "client/scenes/gacha/performance/stages/GachaAnimationNavigationClockAnimation.h"
#include "client/scenes/gacha/performance/stages/GachaAnimationUnitFlavorAnimation.h"
#include "client/scenes/gacha/performance/stages/GachaAnimationWhoAreYouAnimation.h"
#include "engine/core/Scene.h"
#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"
#include "framework/Config.h"
#include "framework/assetmanagement/RevisionManager.h"
#include "tests/journeys/runner/Preview.h"

namespace Zav {
namespace {

Task<std::shared_ptr<GachaAnimationModel>> LoadCardAsync(int cardId) {
    auto model = std::make_shared<GachaAnimationModel>(cardId, true, false);
    co_await Zarodor::AssetManagement::RevisionManager::Instance().DownloadAsync(
        Zarodor::Config::Instance().SoundFilePath + Format("/voice/ondemand/gacha/gacha_{0:000000000}.acb", cardId));
    co_await model->LoadAsync();
    co_return model;
}

template <class T> Task<Ptr<T>> BuildAsync(std::string name) {
    Canvas::Of(Preview::Stage())->gameObject().SetActive(false);
    auto bench = co_await Template::LoadAsync<Transform>("scenes/gacha/performance/stages/Bench");
    bench->template Instantiate<Transform>();
    auto stage = co_await Template::LoadAsync<T>("scenes/gacha/performance/stages/" + name);
    co_return &stage->template Instantiate<T>();
}

} // namespace

PREVIEW(UnitFlavorStage) {
    const auto model = co_await LoadCardAsync(70001);
    const auto stage = co_await BuildAsync<GachaAnimationUnitFlavorAnimation>("UnitFlavor");
    stage->SetData(model);
    co_await stage->PlayAsync({});
}

PREVIEW(NavigationClockStage) {
    const auto model = co_await LoadCardAsync(10004);
    const auto stage = co_await BuildAsync<GachaAnimationNavigationClockAnimation>("NavigationClock");
    stage->SetData(model, nullptr);
    co_await stage->PlayAsync({});
}

PREVIEW(WhoAreYouStage) {
    const auto stage = co_await BuildAsync<GachaAnimationWhoAreYouAnimation>("WhoAreYou");
    stage->PreparePlayable();
    co_await stage->PlayAsync({});
}

PREVIEW(AnniversaryStage) {
    const auto model = co_await LoadCardAsync(20002);
    const auto stage = co_await BuildAsync<GachaAnimationAnniversarySilhouette>("AnniversarySilhouette");
    stage->PreparePlayable();
    stage->SetData(model);
    co_await stage->PlayAsync({});
}

} // namespace Zav
