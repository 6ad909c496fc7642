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
    RunFrames(20);
    EXPECT_FALSE(play.IsDone());
    RunFrames(10);
    EXPECT_TRUE(play.IsDone()) << "its clip never says that it is over";
    fade.gameObject().SetActive(false);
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
    EXPECT_EQ(scaler.rawImage->rect().Size(), Vector2(400, 200));
    EXPECT_LT((Canvas::ToScreen(*scaler.Rect) - Screen::Size() / 2).Length(), 0.01f);
}

TEST_F(StagePartsTest, TextsAreTypedAgainAfterAPause) {
    auto& show = Make<TMProSimpleShow>("Text  size=[400, 100]\n    @Label  text=\"abcde\"\n"
                                       "    @TMProSimpleShow  texts=[.]  totalTime=0.5  loop  loopIntervalTime=0.2\n");
    Label& label = *show.GetComponent<Label>();
    RunFrames(15);
    EXPECT_EQ(label.VisibleCharacters(), 2);
    RunFrames(20);
    EXPECT_EQ(label.VisibleCharacters(), 5);
    RunFrames(20);
    EXPECT_LT(label.VisibleCharacters(), 3);
    show.gameObject().SetActive(false);
    const int shown = label.VisibleCharacters();
    RunFrames(60);
    EXPECT_EQ(label.VisibleCharacters(), shown);
}

TEST_F(StagePartsTest, PositionsFollowTheAspectRatio) {
    auto& adjuster = Make<GachaAnimationPositionAdjuster>(
        "Piece  at=[0, 0, 0]\n"
        "    @GachaAnimationPositionAdjuster  position2=[100, 0, 0]  maxRatio=[21, 9]\n");
    EXPECT_FLOAT_EQ(adjuster.PositionFor({1600, 900}).x, 0);
    EXPECT_FLOAT_EQ(adjuster.PositionFor({2100, 900}).x, 100);
    EXPECT_FLOAT_EQ(adjuster.PositionFor({3000, 900}).x, 100);
    EXPECT_LT(adjuster.PositionFor({1200, 900}).x, -50);
}

} // namespace
