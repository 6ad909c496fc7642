/*
 * Plays one round for a card with a unit logo: the optional rising rarity, logo and clock, then
 * the reveal of the card, which has no switch. Each stage gets the shared model just before it
 * plays.
 */
#include "client/scenes/gacha/performance/stages/preview/PreviewNavigationGachaAnimation.h"

#include "client/scenes/gacha/performance/GachaAnimationCommon.h"
#include "client/scenes/gacha/performance/GachaAnimationModel.h"
#include "client/scenes/gacha/performance/reveal/CardGetAnimator.h"
#include "client/scenes/gacha/performance/stages/GachaAnimationNavigationClockAnimation.h"
#include "client/scenes/gacha/performance/stages/GachaAnimationUnitFlavorAnimation.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/UnitMaster.h"

COMPONENT(Zav::PreviewNavigationGachaAnimation)

namespace Zav {

Task<> PreviewNavigationGachaAnimation::PlayRoundAsync() {
    // Set in each round, since the rising rarity uses the count up.
    _model->RankUpCount = _rankUpCount;
    if (_playNextMember) {
        const int first = GachaAnimationUtility::CalculateInitialRarityId(_model->RarityId(), _rankUpCount);
        // A card that would already start at this rarity skips the silhouette.
        if (first != GachaAnimationConstValues::NavigationRarityId)
            co_await PlayNextMemberAsync(first);
    }
    if (_playUnitLogo) {
        // `at` throws if the list has no entry for the unit's image; a negative index turns into a
        // huge one and throws too.
        const auto logo = _unitFlavorAnimations.at(size_t(GachaAnimationUnitFlavorAnimation::ImageIndexOf(*_model)));
        logo->SetData(_model);
        co_await PlayDistortedAsync(logo, logo->PostEffect());
    }
    if (_playNavigationClock) {
        _navigationClock->SetData(_model, nullptr);
        co_await _navigationClock->PlayAsync({});
    }
    co_await _cardGetAnimator->PlayAsync(_model, {});
}

} // namespace Zav
