/*
 * Keeps the current loading indicator in `instance` and fades it in and out. Showing sends the
 * previous indicator away, creates a new one and ties it to the current screen. Hiding empties
 * `instance` before it fades, so a new indicator can appear while the old one is still leaving.
 */
#include "client/ui/controls/InSceneLoading.h"

#include "client/app/textures/TextureExtensions.h"
#include "engine/scene/Template.h"
#include "framework/scene/SceneManager.h"

COMPONENT(Zav::InSceneLoading)

namespace Zav {
namespace {

Ptr<InSceneLoading> instance;

} // namespace

Task<> InSceneLoading::ShowAsync(int sortOrder) {
    // Must come before the assignment, because it takes the old indicator out of `instance`.
    HideAsync().Forget();
    instance = AssetStore::BuiltIn()->Load<Template>("ui/controls/InSceneLoading")->Instantiate<InSceneLoading>();
    instance->_image->SetMaterial(GetLoadingMaterial(*instance->_image));
    // A popup that asks to retry a failed download must stay usable.
    constexpr int BelowPopups = 99;
    instance->_canvas->SetSortingOrder(std::min(sortOrder, BelowPopups));
    using Zarodor::Scene::SceneManager;
    if (const auto screen = SceneManager::CurrentScene(); screen && !SceneManager::IsLoading())
        Disposable([shown = instance] {
            if (shown)
                shown->gameObject().Destroy();
        }).AddTo(dynamic_cast<Component&>(*screen));
    return instance->FadeAsync(1);
}

Task<> InSceneLoading::HideAsync() {
    const Ptr<InSceneLoading> leaving = std::exchange(instance, nullptr);
    if (leaving)
        co_await leaving->FadeAsync(0);
    // The screen may have destroyed the indicator during the fade, so it is tested again.
    if (leaving)
        leaving->gameObject().Destroy();
}

InSceneLoading::Scope InSceneLoading::ShowWithUsing(int sortOrder) {
    ShowAsync(sortOrder).Forget();
    // `ShowAsync` is not a coroutine, so `instance` is already the new indicator here. The scope
    // remembers it and leaves a later one alone.
    return Scope([shown = instance] {
        if (shown && shown == instance)
            HideAsync().Forget();
    });
}

Task<> InSceneLoading::FadeAsync(float alpha) {
    _fade.Stop();
    // Starts at the current alpha: a fade-out that interrupts a fade-in at 0.4 goes from 0.4 to 0.
    _fade = Tween::Between<float>(_canvasGroup->Alpha(), alpha, Duration,
                                  [this](float value) { _canvasGroup->SetAlpha(value); })
                .SetEase(Ease::Linear)
                .SetRealTime()
                .TieTo(*this);
    return _fade.Wait();
}

} // namespace Zav
