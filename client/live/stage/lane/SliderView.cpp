#include "client/live/stage/lane/SliderView.h"

#include "client/live/play/InputManager.h"
#include "engine/core/Time.h"

COMPONENT(Zav::SliderView)

namespace Zav {

void SliderView::Update() {
    constexpr float FadeSpeed = 5;
    const bool isHeld = _inputManager->IsHoldingSlider();
    _alpha = Clamp01(_alpha + (isHeld ? FadeSpeed : -FadeSpeed) * Time::Delta());

    Transform& laneTransform = lane->transform();
    for (Transform* place : {&transform(), &laneTransform}) {
        Vector3 position = place->LocalPosition();
        position.x = _inputManager->SliderObjectPositionX();
        place->SetLocalPosition(position);
    }
    // Enlarges the highlight briefly when the lane changes.
    laneTransform.SetLocalScale(
        {0.25f + 0.89f * _alpha, 5 + 195 * std::min(_alpha, 1 - _alpha), laneTransform.LocalScale().z});
    lane->SetColor(engine::Lerp(normalLaneColor, holdingLaneColor, _alpha));
    for (const Ptr<SpriteRenderer>& glow : sliderPinks)
        glow->SetColor(sliderPinks.front()->GetColor().WithAlpha(_alpha));
    if (sliderParticle)
        sliderParticle->SetEmitting(isHeld);
}

} // namespace Zav
