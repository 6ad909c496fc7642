/*
 * Tests the small components from which the stages of the performance are put together: fades,
 * scalers, typed texts, positions, grids and echoes. Make writes a scene text to a file, loads it
 * as a template and returns the component under test from the new instance. Since nothing moves by
 * itself, a test advances time with RunFrames and compares the state between steps. The frame
 * counts assume 60 frames a second.
 */
#include "client/scenes/gacha/performance/stagecraft/StageLayouts.h"
#include "client/scenes/gacha/performance/stages/FadeOuts.h"
#include "client/scenes/gacha/performance/stages/GachaAnimationPositionAdjuster.h"
#include "client/scenes/gacha/performance/stages/GachaCollaboScaler.h"
#include "client/scenes/gacha/performance/stages/TMProSimpleShow.h"
#include "engine/draw/Screen.h"
#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"
#include "tests/engine/scene/SceneTest.h"

using namespace Zav;

namespace {

class StagePartsTest : public SceneTest {
  protected:
    template <class T> T& Make(std::string file) {
        AddFile("Piece.scene", std::move(file));
        T& made = Await(Template::LoadAsync<T>("Piece"))->template Instantiate<T>();
        // An error reported while the piece is loaded fails the test here, before its effects are
        // mistaken for wrong behaviour.
        EXPECT_EQ(errors, std::vector<std::string>());
        return made;
    }
    void RunFrames(int count) {
        for (int i = 0; i < count; ++i)
            application.RunFrame();
    }
};

TEST_F(StagePartsTest, AFadeEndsWithItsClip) {
    AddFile("Fade.clip", "length = 0.4\ntracks =\n    - property=alpha curves=[{0: 0, 0.4: 1}]\n");
    auto& fade =
        Make<GachaAnimationGraphicFadeOut>("Fade  size=[10, 10]\n    @Image\n    @GachaAnimationGraphicFadeOut  "
                                           "resetTargets=[.]\n    @Animation  clip=Fade\n");
    Task<> play = fade.PlayAsync({});
    // The clip lasts 0.4 seconds: 20 frames are 0.33 seconds and fall short of its end, 30 are 0.5
    // and lie beyond it.
    RunFrames(20);
    EXPECT_FALSE(play.IsDone());
    RunFrames(10);
    EXPECT_TRUE(play.IsDone()) << "its clip never says that it is over";
    fade.gameObject().SetActive(false);
    // Switching the object off takes the alpha of the reset targets back from the clip's final 1
    // to 0, ready for the next play.
    EXPECT_EQ(fade.GetComponent<Graphic>()->Alpha(), 0);
}

TEST_F(StagePartsTest, PicturesFitTheirRectangleInTheMiddleOfTheScreen) {
    Transform& root = Make<Transform>("Root\n"
                                      "    @Canvas\n"
                                      "    Frame  left=20  bottom=30  size=[400, 400]\n"
                                      "        Picture  center  size=[10, 10]\n"
                                      "            @RawImage\n"
                                      "            @GachaCollaboScaler_Image  rawImage=.  Rect=..\n");
    GachaCollaboScaler_Image& scaler = *root.GetComponentInChildren<GachaCollaboScaler_Image>();
    scaler.rawImage->SetTexture(std::make_shared<Texture>(Bitmap(100, 50)));
    RunFrames(1);
    // The picture of 100 x 50 grows by 4, the largest factor that fits into 400 x 400 without
    // distortion.
    EXPECT_EQ(scaler.rawImage->rect().Size(), Vector2(400, 200));
    // The frame was placed 20 from the left and 30 from the bottom, so the scaler must have moved
    // it to the middle.
    EXPECT_LT((Canvas::ToScreen(*scaler.Rect) - Screen::Size() / 2).Length(), 0.01f);
}

TEST_F(StagePartsTest, TextsAreTypedAgainAfterAPause) {
    auto& show = Make<TMProSimpleShow>("Text  size=[400, 100]\n    @Label  text=\"abcde\"\n"
                                       "    @TMProSimpleShow  texts=[.]  totalTime=0.5  loop  loopIntervalTime=0.2\n");
    Label& label = *show.GetComponent<Label>();
    // Five letters in 0.5 seconds are one every 0.1. After 15 frames, or 0.25 seconds, two are
    // visible; after 35 the text is complete. The next round starts at 0.7 seconds, so after 55
    // frames, or 0.92 seconds, it has typed about two.
    RunFrames(15);
    EXPECT_EQ(label.VisibleCharacters(), 2);
    RunFrames(20);
    EXPECT_EQ(label.VisibleCharacters(), 5);
    RunFrames(20);
    EXPECT_LT(label.VisibleCharacters(), 3);
    show.gameObject().SetActive(false);
    const int shown = label.VisibleCharacters();
    // A second is longer than a whole round of 0.7, so typing that went on while switched off
    // would show.
    RunFrames(60);
    EXPECT_EQ(label.VisibleCharacters(), shown);
}

TEST_F(StagePartsTest, PositionsFollowTheAspectRatio) {
    auto& adjuster = Make<GachaAnimationPositionAdjuster>(
        "Piece  at=[0, 0, 0]\n"
        "    @GachaAnimationPositionAdjuster  position2=[100, 0, 0]  maxRatio=[21, 9]\n");
    // The piece's own place belongs to 16:9 and position2 to 21:9. Wider screens stay at 100, but
    // narrower ones go on past 0: a straight line gives -80 for 4:3.
    EXPECT_FLOAT_EQ(adjuster.PositionFor({1600, 900}).x, 0);
    EXPECT_FLOAT_EQ(adjuster.PositionFor({2100, 900}).x, 100);
    EXPECT_FLOAT_EQ(adjuster.PositionFor({3000, 900}).x, 100);
    EXPECT_LT(adjuster.PositionFor({1200, 900}).x, -50);
}

TEST_F(StagePartsTest, AGridIsCentredAndBuiltAnewEachTime) {
    auto& grid = Make<GachaAnimationGridLayout>(
        "Grid  at=[0, 0, 0]\n    @GachaAnimationGridLayout  baseSprite=Base  count=[3, 1]  space=[2, 2]\n"
        "    Base  at=[9, 9, 0]\n        @SpriteRenderer\n");
    // The second pass would find six columns if Destroy left the first grid behind.
    for (int play = 0; play < 2; ++play) {
        grid.Destroy();
        grid.Generate();
        RunFrames(1);
        std::vector<float> columns;
        for (const Transform* child : grid.transform().Children())
            if (child->gameObject().IsActive())
                columns.push_back(child->LocalPosition().x);
        // Three columns 2 apart are centred on 0. The base at 9 does not appear, as it is not
        // active.
        EXPECT_EQ(columns, std::vector<float>({-2, 0, 2}));
    }
}

TEST_F(StagePartsTest, ANarrowScreenShowsMoreOfTheHeight) {
    const std::tuple<int, int, float> cases[] = {{1280, 720, 50.8f}, {1280, 960, 63.63f}, {2400, 1080, 38.5f}};
    for (const auto& [width, height, angle] : cases) {
        // Set before the camera is made, so that its scaler finds the new size when it starts.
        Screen::SetResolution(width, height);
        const auto& camera = Make<Camera>("Eye  at=[0, 0, 0]\n    @Camera\n    @GachaCameraScaler\n");
        RunFrames(1);
        EXPECT_NEAR(camera.FieldOfView(), angle, 0.01f) << width << " x " << height;
    }
}

TEST_F(StagePartsTest, EchoesFollowTheWordAndItsScaleKeepsItsProportions) {
    Transform& root =
        Make<Transform>("Words  size=[10, 10]  scale=[2, 3, 1]\n    @AspectKeepScaler  Scale=2\n"
                        "    @GachaOutlineTypography  texts=[Word, Near, Far]  distance=[4, -5, 0]\n"
                        "    Far  size=[10, 10]\n        @Label\n    Near  size=[10, 10]\n        @Label\n"
                        "    Word  center  x=100  size=[10, 10]\n        @Label\n");
    RunFrames(1);
    // The factor 2 multiplies the scale that the scene gives, [2, 3, 1], instead of replacing it.
    EXPECT_EQ(root.LocalScale(), Vector3(4, 6, 2));
    // The n-th echo is moved by n times the distance from the word at x = 100: 104 and -5, then
    // 108 and -10. The order comes from the texts list, not from the order of the children.
    EXPECT_EQ(root.Find("Near")->LocalPosition(), Vector3(104, -5));
    EXPECT_EQ(root.Find("Far")->LocalPosition(), Vector3(108, -10));
}

} // namespace
