/*
 * Checks curves by their values at chosen times: the shape of each stretch, the limits beyond the
 * keys, the order of added keys, and the use as a tween's easing. Expected numbers are worked out
 * from the keys, not from the engine's own code.
 */
#include "engine/animation/Curve.h"

#include "engine/app/Application.h"
#include "engine/core/Tween.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

TEST(CurveTest, PassesThroughItsKeysInTheirShapes) {
    // A key's shape rules the stretch up to the next key. At 5 the Free stretch has left 40 with
    // slope 0 and will arrive with slope 2, over 2 s: 40 - 2 * 2 / 8 = 39.5.
    Curve curve{{1, 10, CurveShape::Linear},
                {3, 20, CurveShape::Stepped},
                {4, 40, CurveShape::Free, 0, 0},
                {6, 40, CurveShape::Smooth, 2, 0}};
    for (auto [time, value] : std::vector<std::pair<float, float>>{
             {-5, 10}, {1, 10}, {2, 15}, {3, 20}, {3.99f, 20}, {4, 40}, {5, 39.5f}, {6, 40}, {9, 40}})
        EXPECT_NEAR(curve.At(time), value, 1e-4) << "at " << time;
    EXPECT_EQ(Curve().At(1), 0);
}

TEST(CurveTest, ASmoothCurveNeverLeavesTheRangeOfItsKeys) {
    Curve curve({CurveKey{0, 0}, {0.1f, 9}, {0.5f, 10}, {0.6f, 10}, {1, -3}, {1, 5}, {2, 6}});
    // Ends short of 1, where the value jumps from -3 to 5.
    for (float t = 0; t < 0.999f; t += 0.001f) {
        EXPECT_LE(curve.At(t), 10.0001f) << t;
        EXPECT_GE(curve.At(t), -3.0001f) << t;
        EXPECT_LT(std::abs(curve.At(t + 0.0005f) - curve.At(t)), 0.2f) << "jumps at " << t;
    }
    EXPECT_EQ(curve.At(1), 5) << "two keys at one time are a jump";
}

TEST(CurveTest, LongCurvesAreEvaluatedLikeShortOnes) {
    Curve curve;
    // Added from last to first, so Add has to sort them.
    for (int i = 99; i >= 0; --i)
        curve.Add({float(i), float(i * i), CurveShape::Linear});
    for (float t : {0.f, 0.5f, 42.f, 42.25f, 98.999f, 99.f, 200.f}) {
        float at = std::min(t, 99.f), whole = std::floor(at);
        // From one square to the next the line rises by 2 * whole + 1: at 42.25 it is 1764 + 0.25
        // * 85 = 1785.25.
        EXPECT_NEAR(curve.At(t), whole * whole + (at - whole) * (2 * whole + 1), 0.01) << t;
    }
}

TEST(CurveTest, ATweenTakesACurveAsItsEasing) {
    Application application{{.headless = true}};
    float value = 0;
    Tween::Between<float>(0, 10, 0.1f, [&](float v) { value = v; }).SetEase(Curve{{0, 0}, {0.5f, 1}, {1, 0.2f}});
    // Half way the easing is at 1, which gives 10; it ends at 0.2, so the tween ends at 2.
    for (auto [frames, expected] : {std::pair(3, 10), {4, 2}}) {
        for (int i = 0; i < frames; ++i)
            application.RunFrame();
        EXPECT_NEAR(value, expected, 1e-4);
    }
}

} // namespace
