/*
 * Moves the slider and its lane highlight to the input position each frame. Holding raises a
 * single fade value that drives size, colour and glow; releasing lowers it.
 */
#include "client/live/stage/lane/SliderView.h"

#include "client/live/play/InputManager.h"
#include "engine/core/Time.h"
#include "framework/extensions/TransformExtensions.h"

COMPONENT(Zav::SliderView)

namespace Zav {

void SliderView::Update() {
    constexpr float FadeSpeed = 5;
    const bool isHeld = _inputManager->IsHoldingSlider();
    // A full fade takes 1 / 5 = 0.2 seconds.
    _alpha = Clamp01(_alpha + (isHeld ? FadeSpeed : -FadeSpeed) * Time::Delta());

    Transform& laneTransform = lane->transform();
    for (Transform* place : {&transform(), &laneTransform})
        Zarodor::Extensions::SetLocalPositionX(*place, _inputManager->SliderObjectPositionX());
    // Enlarges the highlight briefly when the lane changes.
    Zarodor::Extensions::SetLocalScaleXY(laneTransform, 0.25f + 0.89f * _alpha, 5 + 195 * std::min(_alpha, 1 - _alpha));
    lane->SetColor(engine::Lerp(normalLaneColor, holdingLaneColor, _alpha));
    for (const Ptr<SpriteRenderer>& glow : sliderPinks)
        glow->SetColor(sliderPinks.front()->GetColor().WithAlpha(_alpha));
    if (sliderParticle)
        sliderParticle->SetEmitting(isHeld);
}

} // namespace Zav
