/*
 * Renders small scenes into a texture of 40 x 20 pixels and reads single pixels back, to check
 * what a camera shows and in which order. The application is headless but draws. The fixture puts
 * the camera at z = -10, looking along positive z, and its helper places coloured squares one unit
 * wide. Pixel coordinates count from the lower left, so (20, 10) is at the middle of the picture.
 */
#include "engine/draw/Camera.h"

#include "engine/app/Application.h"
#include "engine/core/GameObject.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/WorldRenderer.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

constexpr Color32 Red{255, 0, 0, 255}, Green{0, 255, 0, 255}, Blue{0, 0, 255, 255};

// Turns each colour into its opposite and makes it opaque: red becomes cyan, and the transparent
// background becomes white.
class Inverting : public Component, public CameraEffect {
  public:
    void Apply(const std::shared_ptr<RenderTexture>& picture, const std::shared_ptr<RenderTexture>& target) override {
        static const Shader shader("Test/Invert", {},
                                   "vec4 Shade() { return vec4(1.0 - SampleTexture(uv).rgb, 1.0); }");
        Material material(shader);
        Renderer::Blit(picture, target, &material);
    }
};

class CameraTest : public testing::Test {
  protected:
    CameraTest() {
        camera.SetTarget(target);
        camera.transform().SetPosition({0, 0, -10});
    }

    SpriteRenderer& Square(Color color, Vector3 position, int order = 0, int layer = 0) {
        auto& object = GameObject::Create("Square");
        auto& shown = object.AddComponent<SpriteRenderer>();
        // One white pixel at one pixel a unit, held by its centre, gives a square of 1 x 1 units
        // around the position. The colour set below tints it.
        shown.SetSprite(std::make_shared<Sprite>(Texture::White(), Rect(0, 0, 1, 1), Vector2(0.5f, 0.5f), 1));
        shown.SetColor(color);
        shown.SetSortingOrder(order);
        object.transform().SetPosition(position);
        object.SetLayer(layer);
        return shown;
    }
    Color32 Pixel(int x, int y) { return target->Read().At(x, y); }

    // Declared first, because the texture and the camera below need a running application, and so
    // also destroyed last.
    Application application{{.headless = true, .draw = true}};
    std::shared_ptr<RenderTexture> target = std::make_shared<RenderTexture>(40, 20);
    Camera& camera = GameObject::Create("Camera").AddComponent<Camera>();
};

TEST_F(CameraTest, ConvertsWorldPositionsToTheScreen) {
    // Turned about three axes, so that a mixed-up axis or order of rotations cannot go unnoticed.
    camera.transform().SetEulerAngles({20, -30, 5});
    for (bool orthographic : {false, true}) {
        camera.SetOrthographic(orthographic);
        Vector3 middle = camera.ScreenToWorld({20, 10, 7});
        // The middle of the picture at depth 7 must lie 7 units straight ahead of the camera, in
        // both projections.
        Vector3 ahead = camera.transform().Position() + camera.transform().Rotation() * Vector3(0, 0, 7);
        EXPECT_LT((middle - ahead).Length(), 1e-4f);
        Vector3 position = camera.ScreenToWorld({31, 4, 7}), seen = camera.WorldToScreen(position);
        EXPECT_NEAR(seen.x, 31, 1e-3);
        EXPECT_NEAR(seen.y, 4, 1e-3);
        EXPECT_NEAR(seen.z, 7, 1e-3);
    }
}

TEST_F(CameraTest, OrthographicSizeIsHalfTheHeight) {
    camera.SetOrthographic(true);
    camera.SetOrthographicSize(2.5f); // 4 pixels a unit
    // The centre is at pixel (20 - 4, 10 + 4) = (16, 14), and the square reaches 2 pixels to each
    // side: columns 14 to 17 and rows 12 to 15.
    Square({1, 0, 0}, {-1, 1, 0});
    application.RunFrame();
    Bitmap drawn = target->Read();
    EXPECT_EQ(drawn.At(14, 12), Red);
    EXPECT_EQ(drawn.At(17, 15), Red);
    EXPECT_EQ(drawn.At(13, 13), Color32::Clear);
    EXPECT_EQ(drawn.At(18, 13), Color32::Clear);
}

TEST_F(CameraTest, DrawsByOrderThenFromFarToNear) {
    Square({0, 1, 0}, {0, 0, 0});
    // Created later but farther away, so it is drawn first and the green one covers it.
    Square({1, 0, 0}, {0, 0, 1});
    camera.Render();
    EXPECT_EQ(Pixel(20, 10), Green);
    // The farthest of the three, yet its higher order puts it on top.
    Square({0, 0, 1}, {0, 0, 2}, 1);
    camera.Render();
    EXPECT_EQ(Pixel(20, 10), Blue);
}

TEST_F(CameraTest, DoesNotSeeItsOwnPicture) {
    // This square would show the very texture that the camera draws into. The red one above it
    // must still appear.
    Square({1, 1, 1}, {0, 0, 0}).SetSprite(std::make_shared<Sprite>(target));
    Square({1, 0, 0}, {0, 0, 0}, 1);
    camera.Render();
    EXPECT_EQ(Pixel(20, 10), Red);
}

TEST_F(CameraTest, SeesItsLayersWithinItsRange) {
    Square({1, 0, 0}, {0, 0, 0}, 0, 3);
    // Would cover the red square if its layer were seen, as it has the higher order.
    Square({0, 1, 0}, {0, 0, 0}, 1, 4);
    Square({0, 0, 1}, {0, 0, -20}, 2, 3); // behind it
    camera.SetLayer(3);
    camera.Render();
    EXPECT_EQ(Pixel(20, 10), Red);
    // The red square is 10 units away and so beyond the new far end of 5.
    camera.SetRange(1, 5);
    camera.Render();
    EXPECT_EQ(Pixel(20, 10), Color32::Clear);
}

TEST_F(CameraTest, EffectsChangeTheWholePicture) {
    auto& effect = camera.gameObject().AddComponent<Inverting>();
    Square({1, 0, 0}, {0, 0, 0});
    camera.Render();
    EXPECT_EQ(Pixel(20, 10), (Color32{0, 255, 255, 255}));
    EXPECT_EQ(Pixel(1, 1), Color32::White);
    // A disabled effect is passed over, and the picture reaches the target unchanged.
    effect.SetEnabled(false);
    camera.Render();
    EXPECT_EQ(Pixel(20, 10), Red);
}

} // namespace

COMPONENT(Inverting)
