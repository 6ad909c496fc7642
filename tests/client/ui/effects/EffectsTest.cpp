#include "client/app/ScreenUtility.h"
#include "client/app/textures/DistortableImage.h"
#include "client/ui/effects/CanvasHider.h"
#include "client/ui/effects/EndlessMotions.h"
#include "client/ui/effects/RectTransformScaler.h"
#include "client/ui/effects/ScreenAnimationTracks.h"
#include "client/ui/effects/SortingOrderAdjuster.h"
#include "client/ui/effects/TallScreenPlace.h"
#include "client/ui/effects/UISoftMaskImage.h"
#include "client/ui/effects/UVScroll_uGUI.h"
#include "engine/draw/Screen.h"
#include "tests/client/ui/ControlTest.h"

namespace Zav {
namespace {

using EffectsTest = ControlTest;

TEST_F(EffectsTest, TracksSwitchAndFadeByTheirClips) {
    auto& image = Build<Image>("Curtain\n    @Image\n");
    GraphicFaderTrack fader;
    fader.clips = {{1, 1, FaderFadeType::FadeOut}, {3, 2, FaderFadeType::FadeIn}};
    GraphicActivationTrack activation;
    activation.clips = {{1, 1}, {3, 1}};
    const auto fading = fader.MakePlayer(image.gameObject()), switching = activation.MakePlayer(image.gameObject());
    const std::tuple<double, float, bool> cases[] = {
        {0.5, 0, false}, {1, 0, true}, {1.5, 0.5f, true}, {2, 1, false}, {3, 1, true}, {4, 0.5f, false}, {9, 0, false}};
    for (const auto& [time, alpha, isEnabled] : cases) {
        fading->Show(time);
        switching->Show(time);
        EXPECT_EQ(std::pair(image.Alpha(), image.IsEnabled()), std::pair(alpha, isEnabled)) << time;
    }
}

TEST_F(EffectsTest, AScalerFitsAndAlignsItsRectangle) {
    RectTransformScaler::SetNormalizedMargin(0.25f, 0, 0, 0);
    const std::tuple<std::string, float, Vector2> cases[] = {
        {"scaleMode=Max", 4, {0, 0}},
        {"scaleMode=Min horizontalAnchor=Left verticalAnchor=Top", 2, {0, 500}},
        {"useMargin horizontalAnchor=Left verticalAnchor=Bottom", 1.5f, {125, -625}},
    };
    for (const auto& [fields, scale, position] : cases) {
        const auto& scaler = Build<RectTransformScaler>(
            "Parent  size=[1000, 2000]\n    Child  size=500\n        @RectTransformScaler  " + fields + "\n");
        EXPECT_EQ(scaler.transform().LocalScale().x, scale) << fields;
        EXPECT_EQ(scaler.gameObject().rect().AnchoredPosition(), position) << fields;
    }
}

TEST_F(EffectsTest, ARectangleHasAnotherPlaceWhileTheScreenIsTall) {
    const Vector2 usual = Screen::Size();
    const auto& place = Build<TallScreenPlace>("Parent  size=100\n"
                                               "    Child  y=10  size=20\n        @TallScreenPlace  place=/Large\n"
                                               "    Large  y=30  size=20  scale=[2, 2, 1]  off\n");
    const auto look = [&] {
        RunFrames(1);
        return std::pair(place.gameObject().rect().AnchoredPosition().y, place.transform().LocalScale().x);
    };
    EXPECT_EQ(look(), std::pair(10.f, 1.f));
    Screen::SetResolution(1280, 960);
    EXPECT_EQ(look(), std::pair(30.f, 2.f));
    Screen::SetResolution(int(usual.x), int(usual.y));
    EXPECT_EQ(look(), std::pair(10.f, 1.f));
}

TEST_F(EffectsTest, ADistortedImageTakesTouchesWithinItsShape) {
    const auto& image = Build<DistortableImage>(
        "Image  size=100\n    @DistortableImage  TopLeftPosition=[50, 0]  BottomRightPosition=[50, 0]\n");
    EXPECT_FALSE(image.Hits({-40, 40}));
    EXPECT_TRUE(image.Hits({80, -40}));
    EXPECT_FALSE(image.Hits({10, 50})) << "an edge is outside";
}

TEST_F(EffectsTest, AFixedMaskNeverReadsOutsideItsTexture) {
    auto& image = Build<UIFixedSoftMaskImage>("Image\n    @UIFixedSoftMaskImage\n");
    const auto texture = [](int width, int height) { return std::make_shared<Texture>(Bitmap(width, height)); };
    image.SetSprite(std::make_shared<Sprite>(texture(10, 20), Rect{0, 0, 10, 20}, Vector2(), 100.f, Borders()));
    for (const auto& [height, corner] : {std::pair(8, Vector2(0.75f, 1)), {64, Vector2(1, 0.625f)}}) {
        image.SetColorTexture(texture(8, height));
        Mesh mesh;
        mesh.vertices.push_back({.extra = {1, 1}});
        static_cast<MeshEffect&>(image).ChangeMesh(mesh);
        EXPECT_LT((mesh.vertices[0].extra.XY() - corner).Length(), 0.001f) << height;
    }
}

TEST_F(EffectsTest, ScrollingSettingsGoToACopyOfAMaterialThatScrolls) {
    auto& effect = Build<UVScroll_uGUI>("Image\n    @Image\n    @UVScroll_uGUI  XSpeed=2\n");
    const auto material = std::make_shared<Material>("UI/Scroll"), other = std::make_shared<Material>("UI/Shine");
    EXPECT_EQ(effect.ChangeMaterial(material)->GetNumber("_XSpeed"), 2);
    EXPECT_EQ(material->GetNumber("_XSpeed"), 0) << "others share it";
    EXPECT_EQ(effect.ChangeMaterial(other), other);
    effect.SetEnabled(false);
    EXPECT_EQ(effect.ChangeMaterial(material), material);
}

TEST_F(EffectsTest, AHiddenInterfaceReturnsWithTheNextTap) {
    auto& group = Build<CanvasGroup>("Hide  size=200\n    @Image\n    @Button\n    @CanvasGroup\n");
    group.GetComponent<Button>()->OnClick().Subscribe([&] { CanvasHider::HideAsync({group}).Forget(); });
    for (float alpha : {0.f, 1.f}) {
        Tap("Hide");
        RunFrames(20);
        EXPECT_EQ(group.Alpha(), alpha);
    }
}

TEST_F(EffectsTest, EndlessMotionsTurnAndPulse) {
    const Transform& star = Build<DORotator>("Star\n    @DORotator  duration=4\n"
                                             "    @DOScaler  scale=[2, 2, 1]  easeType=Linear\n")
                                .transform();
    for (float scale : {2.f, 1.f, 2.f, 1.f, 2.f}) { // one second each, so that it begins its second turn
        RunFrames(60);
        EXPECT_NEAR(star.LocalScale().x, scale, 0.1f);
    }
    EXPECT_NEAR(star.LocalEulerAngles().z, 90, 5);
}

TEST_F(EffectsTest, AdjustedCanvasesStackInTheOrderOfTheirCreation) {
    const auto make = [&]() -> Canvas& { return Build<Canvas>("Over\n    @Canvas\n    @SortingOrderAdjuster\n"); };
    Canvas &first = make(), &second = make();
    EXPECT_EQ(std::pair(first.SortingOrder(), second.SortingOrder()), std::pair(104, 105));
    first.gameObject().Destroy();
    second.gameObject().Destroy();
    EXPECT_EQ(make().SortingOrder(), 104);
}

TEST_F(EffectsTest, LoweredResolutionsLeadBackToTheFullOne) {
    Screen::SetResolution(1080, 2401);
    const float density = ScreenUtility::DPI();
    ScreenUtility::SetResolutionToFixedSize(1280);
    EXPECT_EQ(Screen::Size(), Vector2(576, 1280));
    ScreenUtility::SetResolution(0.4f);
    EXPECT_NEAR(ScreenUtility::DPI(), density * 0.4f, 0.01f) << "an inch has fewer pixels";
    ScreenUtility::SetResolution(1);
    EXPECT_EQ(Screen::Size(), Vector2(1080, 2401));
    EXPECT_NEAR(ScreenUtility::DPI(), density, 0.01f);
    Screen::SetResolution(1920, 1080);
}

} // namespace
} // namespace Zav
