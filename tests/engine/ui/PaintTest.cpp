/*
 * Paints small scenes, reads the pixels back and compares them at chosen points. One canvas unit
 * is one pixel, so the bounds of an image tell which pixels it covers. Colors are rounded to
 * coarse steps, which lets a short string stand for a pixel and forgives small differences in
 * blending. Pixels come from the last picture that was read, so a change to the scene needs
 * another paint before it can be checked. The tests cover fading, order, masks, backdrops and
 * effects.
 */
#include "engine/app/Application.h"
#include "engine/core/Scene.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Screen.h"
#include "engine/ui/BackdropBlur.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/GraphicEffects.h"
#include "engine/ui/Image.h"
#include "engine/ui/Mask.h"
#include "engine/ui/RectMask.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

constexpr Color Red{1, 0, 0}, Green{0, 1, 0}, Blue{0, 0, 1};

/// A screen of 64 x 64 pixels, and a canvas whose units they are.
class PaintTest : public testing::Test {
  protected:
    // The screen and the reference size must match, or canvas units would no longer be pixels.
    PaintTest() {
        Screen::SetResolution(64, 64);
        canvas.SetReferenceSize({64, 64});
    }
    // The resolution belongs to the whole process, not to this test, so it is put back for the
    // tests that follow.
    ~PaintTest() override { Screen::SetResolution(1920, 1080); }

    /// An image by its lower left corner, which counts from that of its parent.
    static Image& AddImage(Component& parent, Rect bounds, Color color) {
        RectTransform& rect = GameObject::CreateRect("image", &parent.transform()).rect();
        rect.SetAnchors({0, 0}, {0, 0});
        rect.SetPivot({0, 0});
        rect.SetAnchoredPosition(bounds.Min());
        rect.SetSizeDelta(bounds.Size());
        auto& image = rect.gameObject().AddComponent<Image>();
        image.SetColor(color);
        return image;
    }
    /// White in its left half, and transparent in the right one.
    static std::shared_ptr<Sprite> HalfSprite() {
        // Two pixels are enough, and without mipmaps no smaller, averaged version can blur the
        // edge between them.
        Bitmap pixels(2, 1, Color32::White);
        pixels.At(1, 0) = Color32::Clear;
        return std::make_shared<Sprite>(std::make_shared<Texture>(std::move(pixels), "half", Texture::Mipmaps::No));
    }
    void Paint() {
        application.RunFrame();
        picture = Screen::Target()->Read();
    }
    /// Red, green and blue in quarters, from 0 to 4.
    std::string At(int x, int y) const {
        Color32 color = picture.At(x, y);
        std::string text;
        for (int part : {color.r, color.g, color.b})
            text += char('0' + (part + 32) / 64);
        return text;
    }

    // Declared first, so it exists before the canvas is created and is destroyed after the other
    // members.
    Application application{{.headless = true, .draw = true}};
    Canvas& canvas = GameObject::CreateRect("canvas").AddComponent<Canvas>();
    Bitmap picture;
};

TEST_F(PaintTest, GroupsFadeAndOrderDecides) {
    AddImage(canvas, {0, 0, 64, 64}, Blue);
    Image& red = AddImage(canvas, {0, 0, 32, 64}, Red);
    AddImage(red, {0, 0, 32, 32}, Green);
    auto& group = red.gameObject().AddComponent<CanvasGroup>();
    group.SetAlpha(0.5f);
    Paint();
    EXPECT_EQ(At(48, 16), "004");
    EXPECT_EQ(At(16, 48), "202");
    // Each image of the group fades by itself. Red over blue leaves half of both, then green
    // halves these to a quarter and adds a half of its own.
    EXPECT_EQ(At(16, 16), "121") << "half green over half red over blue";
    group.SetAlpha(0);
    Paint();
    EXPECT_EQ(At(16, 48), "004");
    group.SetAlpha(1);
    // The first sibling is painted first, so blue now covers the red image and its child.
    red.transform().SetAsFirstSibling();
    Paint();
    EXPECT_EQ(At(16, 48), "004");
}

TEST_F(PaintTest, MasksInMasksCutAndFade) {
    AddImage(canvas, {0, 0, 64, 64}, Blue);
    // The left half of 16..48, of which the lower half fades from nothing at 16 to all at 32.
    Image& shape = AddImage(canvas, {16, 16, 32, 32}, Green);
    shape.SetSprite(HalfSprite());
    auto& mask = shape.gameObject().AddComponent<Mask>();
    Image& inner = AddImage(shape, {0, 0, 32, 32}, Green);
    inner.gameObject().AddComponent<RectMask>().SetSoftness({.bottom = 16});
    // Much larger than both masks, so only they decide where red is seen.
    AddImage(inner, {-20, -20, 100, 100}, Red);
    mask.SetShowsGraphic(false);
    // Hides the image itself while its mask goes on cutting its children, just as the line above
    // does for the shape.
    inner.SetAlpha(0);
    AddImage(canvas, {0, 0, 8, 8}, Red);
    Paint();
    EXPECT_EQ(At(20, 40), "400");
    EXPECT_EQ(At(20, 24), "202") << "in the middle of the soft edge";
    EXPECT_EQ(At(44, 40), "004") << "where the shape is transparent";
    EXPECT_EQ(At(20, 12), "004") << "outside";
    EXPECT_EQ(At(4, 4), "400") << "after the masks everything is drawn as before";

    shape.transform().SetLocalEulerAngles({0, 0, 90}); // about its corner at (16, 16)
    // A quarter turn to the left would carry the shape out of its square. With its corner at (48,
    // 16) it covers 16 to 48 both ways again.
    shape.transform().SetPosition({48, 16, 0});
    Paint();
    EXPECT_EQ(At(24, 20), "400") << "the left half lies below now";
    EXPECT_EQ(At(24, 44), "004");
    mask.SetEnabled(false);
    inner.GetComponent<RectMask>()->SetEnabled(false);
    Paint();
    EXPECT_EQ(At(24, 44), "400");
}

TEST_F(PaintTest, AMaskBeforeACameraIsCutWhereItIsSeen) {
    auto& eye = GameObject::Create("eye").AddComponent<Camera>();
    eye.SetBackground(Blue);
    eye.SetFieldOfView(90);
    canvas.SetSpace(CanvasSpace::World);
    canvas.transform().SetLocalScale({1, 1, 1});
    canvas.transform().SetPosition({0, 0, 64}); // twice as far as it would fill the picture
    // With a view of 90 degrees, 128 units are visible at a distance of 64, so the canvas fills
    // the pixels from 16 to 48. The padding of 32 units is 16 pixels wide and leaves green from 16
    // to 32 and red from there on.
    Image& frame = AddImage(canvas, {0, 0, 64, 64}, Green);
    frame.gameObject().AddComponent<RectMask>().SetPadding({.left = 32});
    AddImage(frame, {0, 0, 64, 64}, Red);
    Paint();
    EXPECT_EQ(At(12, 32), "004");
    EXPECT_EQ(At(24, 32), "040");
    EXPECT_EQ(At(40, 32), "400");
    EXPECT_EQ(At(52, 32), "004");
}

TEST_F(PaintTest, ABackdropKeepsWhatWasBehindIt) {
    Image& behind = AddImage(canvas, {0, 0, 32, 64}, Red);
    auto& backdrop = GameObject::CreateRect("backdrop", &canvas.transform()).AddComponent<BackdropBlur>();
    backdrop.rect().Stretch();
    backdrop.SetRadius(4);
    Paint();
    EXPECT_EQ(At(8, 32), "400");
    EXPECT_EQ(At(56, 32), "000");
    EXPECT_EQ(At(32, 32), "200") << "blurred";
    behind.SetColor(Green);
    Paint();
    // Still red, because a backdrop that is not live keeps the picture it took at the first paint.
    EXPECT_EQ(At(8, 32), "400");
    // Collects the batches without drawing them, so that they can be counted. They are discarded
    // afterwards, so that they do not mix with the next paint.
    Canvas::PaintAll();
    EXPECT_EQ(Renderer::Waiting().batches, 1) << "what it hides is not painted";
    Renderer::Discard();
    backdrop.SetLive(true);
    Paint();
    EXPECT_EQ(At(8, 32), "040");
}

/// Half as wide, and drawn with another material.
class Shrink : public Component, public MeshEffect, public MaterialEffect {
  public:
    // Halves x about the pivot, which is the lower left corner for images of this test: 0 to 64
    // becomes 0 to 32.
    void ChangeMesh(Mesh& mesh) override {
        for (Vertex& vertex : mesh.vertices)
            vertex.position.x /= 2;
    }
    // Ignores the material of the image and returns the same shared one at each call.
    std::shared_ptr<Material> ChangeMaterial(const std::shared_ptr<Material>&) override { return material; }
    std::shared_ptr<Material> material = std::make_shared<Material>("UI/Additive");
};

TEST_F(PaintTest, EffectsChangeTrianglesAndMaterial) {
    AddImage(canvas, {0, 0, 64, 64}, Blue);
    Image& image = AddImage(canvas, {0, 0, 64, 64}, Red);
    auto& effect = image.gameObject().AddComponent<Shrink>();
    Paint();
    // The additive material adds red to the blue below it, where the usual one would cover it.
    EXPECT_EQ(At(16, 32), "404");
    EXPECT_EQ(At(48, 32), "004");
    effect.Destroy();
    // Has the triangles built again without the effect, which brings back the full width and the
    // usual material.
    image.MarkChanged();
    Paint();
    EXPECT_EQ(At(48, 32), "400");
}

} // namespace

COMPONENT(Shrink)
