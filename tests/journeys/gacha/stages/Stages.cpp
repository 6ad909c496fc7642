/*
 * Builds single stages of the gacha animation from their templates and starts them. Where a stage
 * shows a card, the order is the same: load the card's model with its files, build the stage, hand
 * over the model, then play. The collaboration takes a picture and a sound instead, and the last
 * preview loads a whole scene and chooses the animation there.
 */
#include "client/app/textures/TextureCache.h"
#include "client/scenes/gacha/performance/GachaAnimationModel.h"
#include "client/scenes/gacha/performance/stages/GachaAnimationAnniversarySilhouette.h"
#include "client/scenes/gacha/performance/stages/GachaAnimationNavigationClockAnimation.h"
#include "client/scenes/gacha/performance/stages/GachaAnimationUnitFlavorAnimation.h"
#include "client/scenes/gacha/performance/stages/GachaAnimationWhoAreYouAnimation.h"
#include "client/scenes/gacha/performance/stages/GachaIntroCollaborate.h"
#include "client/scenes/gacha/performance/stages/preview/PreviewGachaAnimation.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"
#include "framework/assetmanagement/RevisionManager.h"
#include "framework/assetmanagement/bundles/AssetBundleAssetLoader.h"
#include "shared/masters/GachaDrawMaster.h"
#include "tests/journeys/runner/Preview.h"

// The stages one by one. The whole screen would only continue when the player taps.

namespace Zav {
namespace {

// The model itself names the files it needs. The bundle list is updated first, then each file is
// downloaded in turn, and only then does the model load, so the callers receive it ready for a
// stage.
Task<std::shared_ptr<GachaAnimationModel>> LoadCardAsync(int cardId) {
    using namespace Zarodor::AssetManagement;
    auto model = std::make_shared<GachaAnimationModel>(cardId, true, false);
    co_await AssetBundleAssetLoader::Instance()->UpdateListAsync();
    for (const std::string& path : model->GetDownloadPaths())
        co_await RevisionManager::Instance().DownloadAsync(path);
    co_await model->LoadAsync();
    co_return model;
}

// Returns an instance of the named template, seen as T. T is the component that the caller wants
// to work with, or simply Transform when the stage has to be looked up further down.
template <class T> Task<Ptr<T>> BuildAsync(std::string name) {
    Canvas::Of(Preview::Stage())->gameObject().SetActive(false); // what the camera sees is behind it
    // A camera is made only if there is no main one yet, and its tag marks it as the main camera,
    // so repeated previews need not add another.
    if (!Camera::Main()) {
        GameObject& eye = GameObject::Create("Eye");
        eye.SetTag("MainCamera");
        eye.AddComponent<Camera>();
    }
    const auto stage = co_await Template::LoadAsync<T>("scenes/gacha/performance/stages/" + name);
    // The instance gets no parent. Under the preview stage it would belong to the canvas that was
    // switched off above and would stay hidden with it.
    co_return &stage->template Instantiate<T>();
}

} // namespace

PREVIEW(UnitFlavorStage) {
    const auto model = co_await LoadCardAsync(70001);
    const auto stage = co_await BuildAsync<GachaAnimationUnitFlavorAnimation>("UnitFlavor");
    stage->SetData(model);
    co_await stage->PlayAsync();
}

PREVIEW(GuestsStage) {
    const auto model = co_await LoadCardAsync(70001);
    // This template holds several stages, so it is built as a plain Transform and the stage is
    // found by the name of its child.
    const auto stages = co_await BuildAsync<Transform>("UnitFlavors");
    const auto stage = stages->Find("Guests")->GetComponent<GachaAnimationUnitFlavorAnimation>();
    stage->SetData(model);
    co_await stage->PlayAsync();
}

PREVIEW(NavigationClockStage) {
    const auto model = co_await LoadCardAsync(10004);
    const auto stage = co_await BuildAsync<GachaAnimationNavigationClockAnimation>("NavigationClock");
    stage->SetData(model, nullptr);
    co_await stage->PlayAsync();
}

PREVIEW(WhoAreYouStage) {
    const auto stage = co_await BuildAsync<GachaAnimationWhoAreYouAnimation>("WhoAreYou");
    // This stage is given no data, so no card is loaded; it is only prepared before it plays.
    stage->PreparePlayable();
    co_await stage->PlayAsync();
}

PREVIEW(AnniversaryStage) {
    const auto model = co_await LoadCardAsync(20002);
    const auto stage = co_await BuildAsync<GachaAnimationAnniversarySilhouette>("AnniversarySilhouette");
    stage->PreparePlayable();
    stage->SetData(model);
    co_await stage->PlayAsync();
}

PREVIEW(CollaborationStage) {
    // The effect's row gives two names without folder or ending; the formats below complete them,
    // one for the sound and one for the picture. The sound is downloaded explicitly, while the
    // picture goes through the texture cache.
    const auto [picture, sound] = GachaEffectMaster::GetEffectFileNames(1);
    co_await Zarodor::AssetManagement::RevisionManager::Instance().DownloadAsync(
        Format("plain/voice/ondemand/gacha_fx/{0}.acb", sound));
    const auto texture =
        co_await TextureCache::Instance().GetOrLoadAsync(Format("ondemand/gacha/effect/{0}.png", picture));
    const auto stage = co_await BuildAsync<GachaIntroCollaborate>("Collaboration");
    stage->SetData(texture, sound);
    // There is no call to play here: switching the object on is the last step, after the picture
    // and the sound are set.
    stage->gameObject().SetActive(true);
}

PREVIEW(PreviewNavigation) {
    co_await SceneManager::LoadSceneAsync<PreviewGachaAnimation>([](PreviewGachaAnimation& screen) {
        return screen.InitializeAsync(PreviewGachaAnimation::AnimationType::Navigation);
    });
}

} // namespace Zav
