/*
 * Applies the player's options to the lanes. `UpdateView` compares each option with the value
 * applied last and touches the scene only where they differ; width and height have their own steps
 * because other objects must follow them.
 */
#include "client/live/stage/lane/LiveLaneView.h"

#include "engine/core/GameObject.h"
#include "framework/extensions/TransformExtensions.h"

COMPONENT(Zav::LiveLaneView)

namespace Zav {

using namespace Zarodor::Extensions;

void LiveLaneView::UpdateView(const Option& option, bool isSimpleMode) {
    // Stores the new value and reports whether it differs. The stored values start at -1, so the
    // first call applies any other value.
    auto hasChanged = [](float& shown, float value) { return std::exchange(shown, value) != value; };

    if (isSimpleMode && _simpleLane)
        _lane->SetSprite(_simpleLane);
    if (hasChanged(_alpha, option.LaneAlpha))
        SetAlpha(*_lane, _alpha);
    if (hasChanged(_lineAlpha, option.LaneLineAlpha))
        for (const Ptr<SpriteRenderer>& line : _lines)
            SetAlpha(*line, _lineAlpha);
    // The comparison comes first, so the rate is stored even without a cover.
    if (hasChanged(_viewRate, option.LaneViewRate) && _laneCover) {
        _laneCover->gameObject().SetActive(_viewRate < 1);
        SetLocalPositionY(*_laneCover, _viewRateEase.Convert(_viewRate));
    }
    if (hasChanged(_scale, option.LaneScale()))
        SetWidth(_scale);
    if (hasChanged(_position, option.LanePosition()))
        SetHeight(_position);
}

void LiveLaneView::SetWidth(float scale) {
    SetLocalScaleX(*_main, scale);
    // Keeps the turntables beside the lanes, at a constant width and turned toward the player.
    for (float side : {-1.f, 1.f})
        if (const Ptr<Transform>& disc = side < 0 ? _leftDisc : _rightDisc) {
            // Dividing cancels the scaling of the lanes: at a scale of 1.5 this gives 0.7, and 0.7
            // * 1.5 is 1.05 again.
            SetLocalScaleX(*disc, 1.05f / scale);
            SetLocalEulerAnglesY(*disc, side * 12 * scale);
            SetLocalPositionX(*disc, side * (3.45f / scale + 5.45f));
        }
    for (const Ptr<Transform>& mark : {_tutorialJudgeLineImage, _tutorialSliderImage})
        if (mark)
            SetLocalScaleX(*mark, scale);
}

void LiveLaneView::SetHeight(float position) {
    SetLocalPositionY(transform(), position);
    // The markers copy positions, so this must follow the move above.
    if (_tutorialJudgeLineImage && _judgeLine)
        _tutorialJudgeLineImage->SetPosition(_judgeLine->Position());
    if (_tutorialSliderImage && _slider)
        _tutorialSliderImage->SetPosition(_slider->Position());
}

} // namespace Zav
