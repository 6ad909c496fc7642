/*
 * Shows an honor's image with its effect, or an empty slot, and opens the details on a long press.
 * Setup first clears what the previous honor left behind, then starts loading the image and the
 * effect independently, so neither waits for the other.
 */
#include "client/ui/profile/HonorIcon.h"

#include "client/app/OrGoWithout.h"
#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/ui/profile/HonorPopup.h"
#include "engine/scene/Template.h"
#include "framework/assetmanagement/bundles/AssetBundleAssetLoader.h"

COMPONENT(Zav::HonorIcon)

namespace Zav {

void HonorIcon::Awake() {
    _button->OnHold().Subscribe([this] {
        if (_honor)
            HonorPopup::ShowAsync(_honor).Forget();
    });
}

void HonorIcon::Setup(HonorMaster::Row honor) {
    _honor = std::move(honor);
    // Both loads of this setup carry the token. The effect is added only if the token is still
    // valid after loading, so a canceled load leaves nothing on the icon.
    const CancellationToken token = _canceller.Token();
    // Done before the return for an empty slot, which would otherwise keep the old effect. The
    // shiny effect is switched off here because the code below only ever switches it on.
    DestroyChildren(*_honorEffectHolder);
    _shinyEffect->SetEnabled(false);
    _honorIconImage->SetEnabled(_honor != nullptr);
    _honorNotSet->SetActive(!_honor);
    if (!_honor)
        return;
    BindAsync(TextureCache::Instance().GetOrLoadAsync(_honor->GetTexturePath()), *_honorIconImage, token).Forget();
    SetupHonorEffectAsync(_honor, token).Forget();
}

Task<> HonorIcon::SetupHonorEffectAsync(HonorMaster::Row honor, CancellationToken token) {
    if (honor->EffectType == HonorEffectType::None || token.IsCanceled())
        co_return;
    // This effect is already a component of the icon, so nothing is loaded. Other types load a
    // template.
    if (honor->EffectType == HonorEffectType::Luster) {
        // The effect is paused during the loading state by itself. Enabling it now keeps the effects of several honors
        // synchronized.
        _shinyEffect->SetEnabled(true);
        co_return;
    }
    const auto effect = co_await OrGoWithoutAsync(
        Zarodor::AssetManagement::AssetBundleAssetLoader::Instance()->LoadAsync<Template>(honor->GetEffectPath()),
        "the effect of a title");
    // The effect is null when loading failed, and the icon then simply stays without one.
    if (effect && !token.IsCanceled())
        effect->Instantiate(_honorEffectHolder.Get()).transform().SetLocalScale({1, 1, 1});
}

} // namespace Zav
