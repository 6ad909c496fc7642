/*
 * Tests drawing on demand: frames run without painting until someone reads the picture. A counting
 * image shows how often painting happens, and pixels show that nothing was lost by skipping. The
 * interface is laid out in 1920 by 1080 units but drawn to 64 by 36 pixels, so the pixel at 32, 18
 * is the middle.
 */
#include "engine/draw/Camera.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Screen.h"
#include "engine/ui/BackdropBlur.h"
#include "tests/engine/ui/InterfaceTest.h"

using namespace engine;

namespace {

constexpr Color32 Red{255, 0, 0, 255};

class CountingImage : public Image {
  public:
    int paints = 0;

  protected:
    void Paint(const Matrix& toTarget, float alpha) override {
        ++paints;
        Image::Paint(toTarget, alpha);
    }
};

class DrawOnDemandTest : public InterfaceTest {
  protected:
    DrawOnDemandTest()
        : InterfaceTest({.headless = true, .draw = true, .drawsOnDemand = true, .width = 64, .height = 36}) {}
    // The resolution belongs to Screen and not to this fixture, so it is put back for the tests
    // that follow.
    ~DrawOnDemandTest() override { Screen::SetResolution(1920, 1080); }
};

TEST_F(DrawOnDemandTest, OnlyAFrameThatIsReadIsPaintedAndTheBlurShowsWhatIsBehindIt) {
    auto& image = Add("Image", {0, 0, 1920, 1080}).gameObject().AddComponent<CountingImage>();
    image.SetColor({1, 0, 0});
    Add("Blur", {0, 0, 1920, 1080}).gameObject().AddComponent<BackdropBlur>();
    Frames(5);
    EXPECT_EQ(image.paints, 0);
    // Reading paints the skipped picture. The blur needs what lies behind it, yet the image is
    // painted once, not a second time for the blur.
    const Bitmap picture = Screen::Target()->Read();
    EXPECT_EQ(picture.Width(), 64);
    EXPECT_EQ(picture.At(32, 18), Red);
    EXPECT_EQ(image.paints, 1);
}

TEST_F(DrawOnDemandTest, ASkippedFrameCanBeCopiedOnTheGpu) {
    Add("Image", {0, 0, 1920, 1080}).gameObject().AddComponent<Image>().SetColor({1, 0, 0});
    Frames(2);
    // Nothing has been painted so far, so the copy has to bring about the drawing it copies.
    const auto copied = Screen::Copy();
    Frames(1);
    EXPECT_EQ(copied->Read().At(32, 18), Red);
}

TEST_F(DrawOnDemandTest, TexturesKeepWhatWasDrawnIntoThemInSkippedFrames) {
    const auto copied = std::make_shared<RenderTexture>(4, 4), filmed = std::make_shared<RenderTexture>(4, 4);
    // The source is given up by the test right here, so the blit has to work without the test
    // keeping it.
    Renderer::Blit(std::make_shared<Texture>(Bitmap(1, 1, Red)), copied);
    auto& camera = GameObject::Create("Camera").AddComponent<Camera>();
    camera.SetBackground(Color{1, 0, 0});
    camera.SetTarget(filmed);
    Frames(1);
    // The camera is gone before its texture is read; what it filmed in a skipped frame must still
    // be there.
    camera.gameObject().Destroy();
    Frames(2);
    EXPECT_EQ(copied->Read().At(1, 1), Red);
    EXPECT_EQ(filmed->Read().At(1, 1), Red);
}

} // namespace

COMPONENT(CountingImage)
