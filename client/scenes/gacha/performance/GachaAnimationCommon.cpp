#include "client/scenes/gacha/performance/GachaAnimationCommon.h"

#include "client/scenes/gacha/performance/GachaAnimationModel.h"
#include "engine/input/Touches.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/controls/Button.h"

COMPONENT(Zav::IGachaCommonAnimation)
COMPONENT(Zav::IHasPlayableDirector)
COMPONENT(Zav::IHasPostEffect)
COMPONENT(Zav::IGachaFlavorView)
COMPONENT(Zav::IGachaRaritySettable)
COMPONENT(Zav::IGachaRarityUpAnimation)
COMPONENT(Zav::GachaAnimationTapDetector)
COMPONENT(Zav::GachaAnimationCommonAnimation)
COMPONENT(Zav::GachaAnimationCommonPlayable)

namespace Zav {
namespace {

/// Otherwise "Skip" would first end the present step like any tap, and the card behind it would be shown after all.
bool IsOnButton(Vector2 screenPoint) {
    const auto& hits = Canvas::HitsAt(screenPoint);
    return !hits.empty() && hits.front()->GetComponentInParent<Button>();
}

/// Shows the object until its player stops, the user taps or the token is cancelled.
template <class Player>
Task<> PlayToEndAsync(Ptr<GameObject> piece, Ptr<Player> player, Ptr<GachaAnimationTapDetector> tapDetector,
                      CancellationToken token) {
    player->Play();
    if (tapDetector)
        tapDetector->Reset();
    co_await Until([&] {
        return !player || !player->IsPlaying() || token.IsCanceled() || (tapDetector && tapDetector->IsTapped());
    });
    if (piece)
        piece->SetActive(false);
}

} // namespace

void GachaAnimationTapDetector::Update() {
    const auto touches = Touches::All();
    _isTapped |=
        !touches.empty() && touches.front().phase == TouchPhase::Began && !IsOnButton(touches.front().position);
}

Task<> GachaAnimationTapDetector::WaitTapped(CancellationToken token) {
    co_await Until([this] { return _isTapped; }, token);
}

Task<> GachaAnimationCommonAnimation::PlayAsync(CancellationToken token) {
    gameObject().SetActive(true); // activates the tap detector
    return PlayToEndAsync(Ptr<GameObject>(gameObject()), _animation, _tapDetector, std::move(token));
}

void GachaAnimationCommonPlayable::PreparePlayable() {
    _director->Play();
    _director->Pause();
}

Task<> GachaAnimationCommonPlayable::PlayAsync(CancellationToken token) {
    gameObject().SetActive(true);
    return PlayToEndAsync(Ptr<GameObject>(gameObject()), _director, _tapDetector, std::move(token));
}

int GachaAnimationUtility::CalculateInitialRarityId(int rarityId, int rankUpCount) {
    if (rarityId < GachaAnimationConstValues::CpRarityId)
        return rarityId - rankUpCount;
    if (rarityId == GachaAnimationConstValues::CpRarityId && rankUpCount < 1)
        return rarityId;
    return 4 - rankUpCount; // their silhouette rises like a normal card of the highest rarity
}

} // namespace Zav
