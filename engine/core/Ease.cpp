/*
 * Computes easing curves by picking a formula for each Ease value. Most families define only the
 * slow-starting curve, and Out and InOut build the other variants by mirroring it, so a change to
 * one base curve changes its whole family. Sine and flash curves are written out directly.
 * Progress is not clamped here, and back and elastic curves leave the range 0 to 1 on purpose.
 */
#include "engine/core/Ease.h"

#include "engine/core/Math.h"

#include <cmath>

namespace engine {
namespace {

// The curves that begin slowly. The others are derived from these by mirroring.

float InPower(float t, int power) {
    float result = t;
    while (--power > 0)
        result *= t;
    return result;
}
// The formula gives 2 to the -10 at t = 0, not 0, so the start is pinned to avoid a small jump.
float InExpo(float t) { return t <= 0 ? 0 : t >= 1 ? 1 : std::exp2(10 * (t - 1)); }
// Without the max, a t slightly above 1 would take the root of a negative number and give NaN.
float InCirc(float t) { return 1 - std::sqrt(std::max(0.f, 1 - t * t)); }
float InElastic(float t, float period) {
    if (t <= 0 || t >= 1)
        return t <= 0 ? 0 : 1;
    // A sine wave whose strength doubles with each tenth of t. The shift by a quarter period makes
    // it reach exactly 1 at the end.
    return -std::exp2(10 * (t - 1)) * std::sin((t - 1 - period / 4) * (2 * Pi) / period);
}
// Dips below 0 before rising: with an overshoot of 1.70158, t = 0.5 gives about -0.088.
float InBack(float t, float overshoot) { return t * t * ((overshoot + 1) * t - overshoot); }
// Four parabolas of equal steepness. Each branch moves t to the centre of its arc and adds that
// arc's lowest value, and neighbours meet at 1: at t = 2 / 2.75 the second arc gives 0.25 + 0.75.
float OutBounce(float t) {
    constexpr float Scale = 7.5625f;
    if (t < 1 / 2.75f)
        return Scale * t * t;
    if (t < 2 / 2.75f)
        return t -= 1.5f / 2.75f, Scale * t * t + 0.75f;
    if (t < 2.5f / 2.75f)
        return t -= 2.25f / 2.75f, Scale * t * t + 0.9375f;
    return t -= 2.625f / 2.75f, Scale * t * t + 0.984375f;
}
float InBounce(float t) { return 1 - OutBounce(1 - t); }

// Reverses both time and value. For the square, t = 0.25 gives 1 - 0.75 * 0.75 = 0.4375.
template <class F> float Out(float t, F in) { return 1 - in(1 - t); }
// Plays the curve at half size, then its mirror image. The halves join at 0.5 because the base
// curves reach 1 at their end.
template <class F> float InOut(float t, F in) { return t < 0.5f ? in(2 * t) / 2 : 1 - in(2 - 2 * t) / 2; }

} // namespace

float Eased(Ease ease, float t) {
    constexpr float Overshoot = 1.70158f;
    // The inner lambda copies n, since it outlives this call.
    auto power = [](int n) { return [n](float u) { return InPower(u, n); }; };
    auto elastic = [](float u) { return InElastic(u, 0.3f); };
    auto back = [](float u) { return InBack(u, Overshoot); };
    switch (ease) {
    case Ease::Linear:
        return t;
    case Ease::InSine:
        return 1 - std::cos(t * Pi / 2);
    case Ease::OutSine:
        return std::sin(t * Pi / 2);
    case Ease::InOutSine:
        return (1 - std::cos(t * Pi)) / 2;
    case Ease::InQuad:
        return InPower(t, 2);
    case Ease::Unset:
    case Ease::OutQuad:
        return Out(t, power(2));
    case Ease::InOutQuad:
        return InOut(t, power(2));
    case Ease::InCubic:
        return InPower(t, 3);
    case Ease::OutCubic:
        return Out(t, power(3));
    case Ease::InOutCubic:
        return InOut(t, power(3));
    case Ease::InQuart:
        return InPower(t, 4);
    case Ease::OutQuart:
        return Out(t, power(4));
    case Ease::InOutQuart:
        return InOut(t, power(4));
    case Ease::InQuint:
        return InPower(t, 5);
    case Ease::OutQuint:
        return Out(t, power(5));
    case Ease::InOutQuint:
        return InOut(t, power(5));
    case Ease::InExpo:
        return InExpo(t);
    case Ease::OutExpo:
        return Out(t, InExpo);
    case Ease::InOutExpo:
        return InOut(t, InExpo);
    case Ease::InCirc:
        return InCirc(t);
    case Ease::OutCirc:
        return Out(t, InCirc);
    case Ease::InOutCirc:
        return InOut(t, InCirc);
    case Ease::InElastic:
        return elastic(t);
    case Ease::OutElastic:
        return Out(t, elastic);
    case Ease::InOutElastic:
        return InOut(t, [](float u) { return InElastic(u, 0.45f); });
    case Ease::InBack:
        return back(t);
    case Ease::OutBack:
        return Out(t, back);
    case Ease::InOutBack:
        // InOut halves the dip, so a larger overshoot makes up for part of that.
        return InOut(t, [](float u) { return InBack(u, Overshoot * 1.525f); });
    case Ease::InBounce:
        return InBounce(t);
    case Ease::OutBounce:
        return OutBounce(t);
    case Ease::InOutBounce:
        return InOut(t, InBounce);
    // Rises and falls once within the duration, with constant, growing or shrinking strength.
    case Ease::Flash:
        // Ends at 0, not 1, so the value returns to where it started. The peak of 1 is at t = 0.5.
        return 1 - std::abs(2 * t - 1);
    case Ease::InFlash:
        return t * (1 - std::abs(2 * t - 1));
    case Ease::OutFlash:
        return (1 - t) * (1 - std::abs(2 * t - 1));
    case Ease::InOutFlash:
        return std::sin(t * Pi) * (1 - std::abs(2 * t - 1));
    }
    // Reached for a number without a case, which then acts as linear.
    return t;
}

} // namespace engine
