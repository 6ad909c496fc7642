/*
 * Prepares the cards of a draw and offers the shared steps of their animation. CreateModels builds
 * the models, and LoadAsync downloads their files, then starts a loading task per card and keeps
 * it in a map. AwaitCardAsync later takes a card's task out of the map, so an animation can begin
 * while later cards still load. The play methods assume that their card has been awaited. Sounds,
 * textures and large letters are prepared early to avoid delays during the animation.
 */
#include "client/scenes/gacha/performance/GachaAnimationScreen.h"

#include "client/app/textures/TextureCache.h"
#include "client/scenes/gacha/draw/GachaDrawData.h"
#include "client/scenes/gacha/performance/GachaAnimationModel.h"
#include "client/scenes/gacha/performance/GachaAnimationPostEffect.h"
#include "client/scenes/gacha/performance/reveal/CardGetAnimator.h"
#include "client/scenes/gacha/performance/stages/GachaAnimationUnitFlavorAnimation.h"
#include "client/ui/download/DownloadModule.h"
#include "engine/core/Background.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Screen.h"
#include "engine/text/GlyphAtlas.h"
#include "engine/ui/Label.h"
#include "framework/assetmanagement/bundles/AssetBundleAssetLoader.h"
#include "framework/sound/CriUtility.h"
#include "shared/masters/CardMaster.h"

#include <set>

namespace Zav {
namespace {

/// The sounds of the animation itself; all others are the cards' voices.
constexpr std::string_view Sounds[] = {"GachaStart",
                                       "GachaBirthday",
                                       "GachaCountdownUpper",
                                       "GachaNextMember",
                                       "GachaNextMemberUpper",
                                       "GachaNextMemberWhiteFadeOut",
                                       "GachaShutdown",
                                       "GachaCardGet2",
                                       "GachaCardGet3",
                                       "GachaCardGet4",
                                       "GachaCharacterName",
                                       "GachaRarity",
                                       "GachaNew",
                                       "GachaMessageFadein",
                                       "GachaLogoCommon",
                                       "GachaLogoLanterns",
                                       "GachaLogoTidewire",
                                       "AnniversaryGacha1",
                                       "AnniversaryGacha2",
                                       "AnniversaryGachaNoise",
                                       "GachaNVcard_noise",
                                       "GachaNVcard_clock_L",
                                       "GachaNVcard_clock_R"};

/// Rasterizes the largest glyphs in advance, because they take longest.
void PrepareLetters(const Component& screen) {
    constexpr float LargeType = 100;
    // The smaller ratio to 1920 by 1080 decides: a screen of 2560 by 1080 gives min(1.33, 1) = 1.
    const float pixels = std::min(Screen::Size().x / 1920, Screen::Size().y / 1080);
    for (const auto& label : screen.GetComponentsInChildren<Label>(true)) {
        if (label->Size() < LargeType)
            continue;
        // A label with a scale of its own is not drawn at the screen's ratio, so its glyphs are
        // prepared at the largest size instead. Only the label's own horizontal scale is tested.
        const bool isScaled = label->transform().LocalScale().x != 1;
        GlyphAtlas::Prepare(label->Layout(), isScaled ? GlyphAtlas::LargestSize : pixels);
    }
    GlyphAtlas::ReserveSpace(); // keeps space for the cards' names and messages
}

Task<> DecodeSoundsAsync() {
    // The sheet is looked up on the calling thread, as the capture is evaluated before the work is
    // handed over. A missing sheet or an unknown name is passed over.
    return Background::Run("the sounds of the performance",
                           [sounds = Zarodor::Sound::CriUtility::GetOrAddAcb("OutgameSE", 0)] {
                               for (std::string_view name : Sounds)
                                   if (const Cue* cue = sounds ? sounds->Find(name) : nullptr)
                                       sounds->Clip(*cue);
                           });
}

/// Loads a card, and prepares its sounds and textures, so that they do not delay the frame in which they are first
/// used.
Task<> PrepareAsync(std::shared_ptr<GachaAnimationModel> model) {
    // The getters below return null until this has finished, so nothing would be prepared if it
    // came later.
    co_await model->LoadAsync();
    for (const auto& picture : {model->CharaTexture(), model->CharaSilhouette(), model->CharaTransparent(),
                                model->AnnivCharaTexture0(), model->AnnivCharaTexture1()})
        if (picture)
            Renderer::Blit(picture, RenderTexture::Temporary(8, 8)); // uploads it to the GPU
    // Cards without a voice have no sheet. The lambda holds a shared pointer, which keeps the
    // sheet alive while the background work runs.
    if (const auto voice = model->Acb())
        co_await Background::Run("the voice of a card", [voice] {
            if (const Cue* line = voice->Find(0))
                voice->Clip(*line);
        });
}

} // namespace

auto GachaAnimationScreen::CreateModels(const GachaDrawData& draw) -> Models {
    const auto gacha = draw.Master->Gacha();
    std::set<int> seen; // when earlier results of an audition were viewed
    // The last pass is the current result, so only the earlier ones count as seen. With three
    // passes, a card from the first or second is no longer shown as new. Writing pass + 1 avoids
    // subtracting from an unsigned size.
    if (const auto& passes = draw.Response.AuditionCards; gacha->IsAuditionGacha() && !passes.empty())
        for (size_t pass = 0; pass + 1 < passes.size(); ++pass)
            for (const GachaCard& card : passes[pass])
                seen.insert(card.CardId);

    Models models;
    for (const GachaCard& card : draw.Response.DrawCards) {
        const bool isNew = card.Status == GachaCardStatus::NewCard && !seen.contains(card.CardId);
        const bool isPickup = std::ranges::count(gacha->PickUpCardIds, card.CardId) > 0;
        models.push_back(std::make_shared<GachaAnimationModel>(card.CardId, isNew, isPickup));
    }
    return models;
}

Task<> GachaAnimationScreen::LoadAsync(Models models, int effectId) {
    // The list must be current before GetDownloadPaths runs, because the models look up their
    // transparent pictures in the asset bundles.
    co_await Zarodor::AssetManagement::AssetBundleAssetLoader::Instance()->UpdateListAsync();
    std::vector<std::string> paths;
    // The effect's image has to stay the first path, because it is fetched by paths.front() after
    // the download.
    if (effectId != 0) {
        const auto [image, sound] = GachaEffectMaster::GetEffectFileNames(effectId);
        paths.push_back(Format("ondemand/gacha/effect/{0}.png", image));
        paths.push_back("plain/" + Format("voice/ondemand/gacha_fx/{0}", sound) + ".acb");
    }
    for (const auto& model : models)
        for (std::string& path : model->GetDownloadPaths())
            paths.push_back(std::move(path));
    co_await DownloadModule::DownloadAsync(
        Zarodor::AssetManagement::RevisionManager::Instance().GetNeedsDownloadFiles(paths),
        {.UIType = DownloadUIType::Tips, .TipsTiming = LoadingTipsTimingCategory::Gacha});

    if (effectId != 0) // the opening shows it, so it must not wait behind the cards
        co_await TextureCache::Instance().GetOrLoadAsync(paths.front());
    // The sound task is awaited after the letters are prepared, but the card tasks are merely
    // stored. The method therefore returns without waiting for the cards, and an error in one of
    // them surfaces in AwaitCardAsync.
    Task<> sounds = DecodeSoundsAsync();
    for (const auto& model : models)
        _loadings.emplace(model, PrepareAsync(model));
    PrepareLetters(*this);
    co_await std::move(sounds);
}

Task<> GachaAnimationScreen::AwaitCardAsync(std::shared_ptr<GachaAnimationModel> model) {
    // Extracting removes the task, so it is awaited once at most. A second call for the same card,
    // or one for an unknown card, returns at once.
    if (auto loading = _loadings.extract(model))
        co_await std::move(loading.mapped());
}

Ptr<GachaAnimationUnitFlavorAnimation> GachaAnimationScreen::FlavorAnimation(const GachaAnimationModel& model) const {
    // A negative index turns into a huge unsigned number and so also falls back to the first logo.
    const auto index = size_t(GachaAnimationUnitFlavorAnimation::ImageIndexOf(model));
    // A unit from newer tables may not have its own logo yet.
    return _flavorAnimations.at(index < _flavorAnimations.size() ? index : 0);
}

Task<> GachaAnimationScreen::PlayFlavorAnimation(std::shared_ptr<GachaAnimationModel> model, CancellationToken token) {
    // The intro is chosen before the model is moved away in the next statement; the reverse order
    // would dereference a null pointer.
    const auto intro = FlavorAnimation(*model);
    intro->SetData(std::move(model));
    return intro->PlayAsync(std::move(token));
}

Task<> GachaAnimationScreen::PlayUnitLogoAsNavigation(std::shared_ptr<GachaAnimationModel> model,
                                                      CancellationToken token) {
    const auto intro = FlavorAnimation(*model);
    intro->SetData(std::move(model));
    return PlayWithPostEffect(intro, std::move(token));
}

Task<> GachaAnimationScreen::PlayCardAnimation(std::shared_ptr<GachaAnimationModel> model, CancellationToken token) {
    return _cardAnimator->PlayAsync(std::move(model), std::move(token));
}

Disposable GachaAnimationScreen::ApplyEffect(Ptr<GachaAnimationPostEffect> effect) {
    // The effect is set before the applier is enabled, so no frame is processed with the previous
    // one. There is one slot: a second call replaces the effect, and disposing either result
    // switches the applier off.
    _effectApplier->CurrentEffect = std::move(effect);
    _effectApplier->SetEnabled(true);
    return Disposable([applier = _effectApplier] {
        // The applier may have been destroyed by the time the result is disposed of, so it is
        // tested first.
        if (applier)
            applier->SetEnabled(false);
    });
}

Task<> GachaAnimationScreen::PlayDistortedAsync(Ptr<IGachaCommonAnimation> anim, Ptr<GachaAnimationPostEffect> effect,
                                                CancellationToken token) {
    // This has to be a coroutine that awaits the animation. Returning the animation's task
    // directly would destroy the guard, and with it the distortion, before the animation had
    // played. The guard also ends the effect on cancellation or an error.
    const Disposing distorted = ApplyEffect(std::move(effect));
    co_await anim->PlayAsync(std::move(token));
}

} // namespace Zav
