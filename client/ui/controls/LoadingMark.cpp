/*
 * Drives the alpha of the dashes with a cosine wave in real time.
 */
#include "client/ui/controls/LoadingMark.h"

#include "engine/core/Time.h"

#include <numbers>

COMPONENT(Zav::LoadingMark)

namespace Zav {

void LoadingMark::OnEnable() {
    _enabledAt = Time::RealNow();
    Update();
}

void LoadingMark::Update() {
    const double shown = Time::RealNow() - _enabledAt - _delay;
    for (size_t i = 0; i < _dashes.size(); ++i) {
        const double phase = shown / _period - double(i) / double(_dashes.size());
        // Alpha swings between 0.25 and 1. With four dashes, each lags a quarter of a period
        // behind the one before it.
        _dashes[i]->SetAlpha(shown < 0 ? 0 : float(0.625 + 0.375 * std::cos(2 * std::numbers::pi * phase)));
    }
}

} // namespace Zav
