/*
 * Loads the model of one card and then plays rounds with a pause between them. Derived classes
 * define a round in `PlayRoundAsync` and build it from the helpers here. All rounds share
 * `_model`, and `PlayNextMemberAsync` counts its `RankUpCount` down to 0, so a round must set that
 * count again before using it.
 */
#include "client/scenes/gacha/performance/stages/preview/GachaAnimationPreviewBase.h"

#include "client/scenes/gacha/performance/GachaAnimationModel.h"
#include "client/scenes/gacha/performance/GachaAnimationPostEffect.h"
#include "client/scenes/gacha/performance/openings/GachaAnimationNextMemberAnimation.h"
#include "client/ui/download/DownloadModule.h"
#include "engine/core/Scene.h"
#include "framework/assetmanagement/bundles/AssetBundleAssetLoader.h"

COMPONENT(Zav::GachaAnimationPreviewBase)

namespace Zav {

Task<> GachaAnimationPreviewBase::InitializeAsync() {
    using Zarodor::AssetManagement::RevisionManager;
    _model = std::make_shared<GachaAnimationModel>(_cardId, true, false);
    for (const Ptr<IHasPlayableDirector>& stage : Scenes::FindAll<IHasPlayableDirector>())
        stage->PreparePlayable();
    // The order matters: the list is updated before the missing files are determined, and these
    // are downloaded before the model loads.
    co_await Zarodor::AssetManagement::AssetBundleAssetLoader::Instance()->UpdateListAsync();
    co_await DownloadModule::DownloadAsync(
        RevisionManager::Instance().GetNeedsDownloadFiles(_model->GetDownloadPaths()));
    co_await _model->LoadAsync();
}

Task<> GachaAnimationPreviewBase::FinishOpenAsync() {
    co_await Delay(1, DestroyToken());
    // The loop has no exit of its own, so code after a wait for this task isn't reached in the
    // normal course.
    for (;;) {
        co_await PlayRoundAsync();
        co_await Delay(_repeatInterval, DestroyToken());
    }
}

// The effect is chosen before the applier is enabled, and the applier stays on just for the
// duration of `play`.
Task<> GachaAnimationPreviewBase::DistortAsync(Ptr<GachaAnimationPostEffect> effect, std::function<Task<>()> play) {
    _effectApplier->CurrentEffect = std::move(effect);
    _effectApplier->SetEnabled(true);
    co_await play();
    _effectApplier->SetEnabled(false);
}

Task<> GachaAnimationPreviewBase::PlayDistortedAsync(Ptr<IGachaCommonAnimation> stage,
                                                     Ptr<GachaAnimationPostEffect> effect) {
    // This function returns before the stage has played, so the lambda must hold its own copy of
    // the pointer.
    return DistortAsync(std::move(effect), [stage] { return stage->PlayAsync({}); });
}

Task<> GachaAnimationPreviewBase::PlayNextMemberAsync(int firstRarityId) {
    const bool isAnniversary = _model->RarityId() == GachaAnimationConstValues::AnniversaryRarityId;
    _nextMember->SetData(firstRarityId, _model->CharaSilhouette(), isAnniversary);
    co_await _nextMember->PlayFirstRarityAsync({});
    // The count is lowered before each step plays. For an anniversary card that starts at rarity 2
    // with a count of 5, step 3 leaves 4, then step 4 sets 0 and ends the loop.
    for (int rarityId = firstRarityId + 1; _model->RankUpCount >= 1; ++rarityId) {
        const bool isLast = isAnniversary && rarityId == 4; // the last step skips the remaining rarities
        _model->RankUpCount = isLast ? 0 : _model->RankUpCount - 1;
        // Capturing by reference works here because this coroutine waits for the step, which keeps
        // its locals alive.
        co_await DistortAsync(_nextMember->PostEffect(), [&] {
            return isLast ? _nextMember->PlayAnniversaryRarityUpAsync(_model->AnniversaryColorData(), {})
                          : _nextMember->PlayRarityUpAsync(rarityId, {});
        });
    }
    _nextMember->Hide();
}

} // namespace Zav
