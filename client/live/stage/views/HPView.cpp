/*
 * Shows the current HP as a number and two gauges, and switches the warnings and sprites for
 * danger. SetMaxHP supplies the divisor that UpdateView uses.
 */
#include "client/live/stage/views/HPView.h"

#include "framework/extensions/TransformExtensions.h"

COMPONENT(Zav::HPView)

namespace Zav {

using Zarodor::Extensions::SetSizeDeltaX;

void HPView::SetMaxHP(int max) {
    // At least 1, so that the division in UpdateView stays valid.
    _maxValue = std::max(max, 1);
    _max->SetValue(max);
}

void HPView::SetDecidesClear(bool value) { _deadNotice->SetActive(value); }

void HPView::UpdateView(int hp, bool isDanger) {
    if (isDanger) {
        _dangerAnimation->Play();
    } else if (_dangerAnimation->IsPlaying()) {
        _dangerAnimation->Rewind();
        _dangerAnimation->Stop();
    }
    _dangerEffect->UpdateEffect(hp, isDanger);
    _deadGray->SetActive(hp < 1);
    _base->SetSprite(_baseSprites[isDanger ? 0 : 1]);
    _gauge->SetSprite(_gaugeSprites[isDanger ? 0 : 1]);
    // With a maximum of 1000, 1250 HP gives 1.25: the main gauge is full at 310 and the overflow
    // gauge is 77.5 wide.
    const float rate = float(hp) / float(_maxValue);
    SetSizeDeltaX(_gauge->rect(), Clamp01(rate) * MaxSize);
    SetSizeDeltaX(*_overflowGauge, Clamp01(rate - 1) * MaxSize);
    _value->SetValue(hp);
}

void HPView::SetEffectsOff() {
    _dangerEffect->UpdateEffect(0, false);
    _deadGray->SetActive(false);
}

} // namespace Zav
