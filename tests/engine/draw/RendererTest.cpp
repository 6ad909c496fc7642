/*
 * Draws small pictures into an off-screen target, reads the pixels back and compares them with
 * colours worked out by hand. Most cases share a fixture that starts a headless application with
 * drawing, makes a 16 x 16 render texture the active target and clears it to black, so that they
 * begin with known pixels. A case queues draws through Renderer, and reading the target yields
 * their result. The last case draws nothing: it runs frames by hand so that a task which decodes
 * images can finish.
 */
#include "engine/draw/Renderer.h"

#include "engine/app/Application.h"
#include "engine/core/Error.h"
#include "engine/core/Log.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/Window.h"

#include <gtest/gtest.h>

using namespace engine;

namespace engine {
// GoogleTest finds this by argument-dependent lookup, so it has to stand in the namespace of
// Color32. The casts make the channels print as numbers, since a stream writes a byte as a
// character.
void PrintTo(const Color32& c, std::ostream* out) {
    *out << "(" << int(c.r) << ", " << int(c.g) << ", " << int(c.b) << ", " << int(c.a) << ")";
}
} // namespace engine

namespace {

constexpr Color32 Red{255, 0, 0, 255}, Green{0, 255, 0, 255}, Blue{0, 0, 255, 255}, Black{0, 0, 0, 255};
constexpr Rect Whole{0, 0, 1, 1};

// Materials find this shader by its name. It writes its two inputs straight into red and green, so
// a pixel tells which values a draw was made with: 0.25 and 1 come out as (64, 255, 0, 255).
const Shader shared("Test/Global", {Shader::Global("_MeasurePosition"), Shader::Number("_Strength", 0.5f)},
                    "vec4 Shade() { return vec4(_MeasurePosition, _Strength, 0.0, 1.0); }");

// Compares channel by channel and lets each be off by the tolerance, because blending rounds. The
// lambda takes int, so a negative difference does not wrap around.
void ExpectNear(Color32 color, Color32 expected, int tolerance = 2) {
    auto distance = [](int a, int b) { return std::abs(a - b); };
    EXPECT_TRUE(distance(color.r, expected.r) <= tolerance && distance(color.g, expected.g) <= tolerance &&
                distance(color.b, expected.b) <= tolerance && distance(color.a, expected.a) <= tolerance)
        << testing::PrintToString(color) << " instead of " << testing::PrintToString(expected);
}

class RendererTest : public testing::Test {
  protected:
    // Runs after the members below are initialised, so the target is already the active one when
    // it is cleared.
    RendererTest() { Renderer::Clear(Color::Black); }

    /// Four pixels: red and green below, blue and white above.
    std::shared_ptr<Texture> FourColors() {
        Bitmap bitmap(2, 2);
        bitmap.At(0, 0) = Red, bitmap.At(1, 0) = Green, bitmap.At(0, 1) = Blue, bitmap.At(1, 1) = Color32::White;
        return std::make_shared<Texture>(std::move(bitmap), "four", Texture::Mipmaps::No);
    }
    // Reads the whole target for a single pixel, including what the draws queued so far put there.
    Color32 Pixel(int x, int y) { return target->Read().At(x, y); }

    // These members are built in this order and destroyed in reverse: the texture needs the
    // running application, and the scope has to end while both still exist.
    Application application{{.headless = true, .draw = true}};
    std::shared_ptr<RenderTexture> target = std::make_shared<RenderTexture>(16, 16);
    Renderer::TargetScope into{target};
};

TEST_F(RendererTest, TexturesAreDrawnUprightAtTheirPosition) {
    // The rectangle covers x 4 to 7 and y 8 to 11. Its corner pixels show the four texels unmixed,
    // and (3, 8) and (4, 12) lie just outside of it.
    Renderer::Draw({4, 8, 4, 4}, Whole, Renderer::Flat(), FourColors());
    Bitmap drawn = target->Read();
    EXPECT_EQ(drawn.At(4, 8), Red);
    EXPECT_EQ(drawn.At(7, 8), Green);
    EXPECT_EQ(drawn.At(4, 11), Blue);
    EXPECT_EQ(drawn.At(7, 11), Color32::White);
    EXPECT_EQ(drawn.At(3, 8), Black);
    EXPECT_EQ(drawn.At(4, 12), Black);
}

TEST_F(RendererTest, BlendsOpaqueTransparentAndAdditiveColours) {
    // The results are those over blue. Half red normally dims what is behind to a half, which
    // gives (128, 0, 128). With 1 as the second argument of From the blue stays whole and red is
    // added, in proportion to alpha: (255, 0, 255) and (128, 0, 255).
    struct {
        Color32 tint, result;
    } cases[] = {{Color32::From({1, 0, 0, 0.5f}), {128, 0, 128, 255}},
                 {Color32::From({1, 0, 0, 1}, 1), {255, 0, 255, 255}},
                 {Color32::From({1, 0, 0, 0.5f}, 1), {128, 0, 255, 255}}};
    for (auto& c : cases) {
        Renderer::Clear({0, 0, 1, 1});
        Renderer::Draw({0, 0, 16, 16}, Whole, Renderer::Flat(), nullptr, nullptr, c.tint);
        ExpectNear(Pixel(8, 8), c.result);
    }
}

TEST_F(RendererTest, TexturesArePerspectiveCorrect) {
    // The right edge is three times as far away: the middle of the texture lies a quarter of the way, not half.
    Mesh mesh;
    // The third coordinate divides the other two, so on the target the quad spans 0 to 16 both
    // ways. The middle of the texture is at x 24 and depth 2, thus at pixel 12: pixel 11 is still
    // red and 13 already green. Interpolation that ignored the depth would change colour at 8.
    mesh.AddQuad({{{0, 0, 1}, {0, 0}}, {{0, 16, 1}, {0, 1}}, {{48, 48, 3}, {1, 1}}, {{48, 0, 3}, {1, 0}}});
    Bitmap bitmap(64, 1, Red);
    std::fill_n(&bitmap.At(32, 0), 32, Green);
    Renderer::Draw(mesh, Matrix(), std::make_shared<Texture>(std::move(bitmap), "", Texture::Mipmaps::No));
    EXPECT_EQ(Pixel(11, 4), Red);
    EXPECT_EQ(Pixel(13, 4), Green);
}

TEST_F(RendererTest, NeighboursWithTheSameLookAreOneBatch) {
    auto texture = FourColors(), other = FourColors();
    Material material("Zarodor/ADV/Transition"), copy = material;
    int before = Renderer::Waiting().batches;
    // Counts the batches that a draw adds: the new total minus the old one. The exchange stores
    // the new total at the same time, so the next call counts from there.
    auto batches = [&](auto draw) {
        draw();
        return Renderer::Waiting().batches - std::exchange(before, Renderer::Waiting().batches);
    };
    auto draw = [&](auto& t, const Material* m = nullptr) {
        Renderer::Draw({0, 0, 4, 4}, Whole, Renderer::Flat(), t, m);
    };
    EXPECT_EQ(batches([&] { draw(texture), draw(texture), draw(texture); }), 1);
    // Only neighbours can join, since draws keep their order: the other texture starts a batch,
    // and going back to the first one starts another.
    EXPECT_EQ(batches([&] { draw(other), draw(texture); }), 2);
    // The one new batch comes from having a material at all. The two materials are different
    // objects with equal settings, and that is enough to share it.
    EXPECT_EQ(batches([&] { draw(texture, &material), draw(texture, &copy); }), 1);
    copy.SetNumber("_Val", 1);
    // A changed number parts this draw from the waiting one, and in the next line a new clip does
    // the same.
    EXPECT_EQ(batches([&] { draw(texture, &copy); }), 1);
    EXPECT_EQ(batches([&] { Renderer::SetClip(Rect{0, 0, 2, 2}), draw(texture, &copy); }), 1);
}

TEST_F(RendererTest, MaterialsKeepTheSettingsOfTheTimeOfDrawing) {
    Material material("Test/Global");
    Material::SetGlobal("_MeasurePosition", 0.25f);
    for (int i = 0; i < 2; ++i) {
        // Both draws use one material that is changed after each of them, and nothing is read in
        // between. If a draw only referred to the material, both halves would show the last value,
        // 0.5, instead of 0 on the left and 1 on the right.
        material.SetNumber("_Strength", float(i));
        Renderer::Draw({float(i) * 8, 0, 8, 16}, Whole, Renderer::Flat(), nullptr, &material);
    }
    material.SetNumber("_Strength", 0.5f);
    ExpectNear(Pixel(2, 2), {64, 0, 0, 255});
    ExpectNear(Pixel(12, 2), {64, 255, 0, 255});

    material.SetColor("_Nothing", Color::White); // a name that the shader lacks
    EXPECT_FALSE(material.Has("_Nothing"));
    // A missing number reads as 0, while an unknown shader name is an error.
    EXPECT_EQ(material.GetNumber("_Nothing"), 0);
    EXPECT_THROW(Material("No/Such"), Error);
}

TEST_F(RendererTest, BlitFillsTheTargetAndLeavesTheActiveOne) {
    auto other = std::make_shared<RenderTexture>(8, 8);
    // The clip belongs to the active target. The blit has to fill the other texture up to (7, 7)
    // in spite of it, and the draw after the blit must still be cut to 4 x 4.
    Renderer::SetClip(Rect{0, 0, 4, 4});
    Renderer::Blit(FourColors(), other);
    Renderer::Draw({0, 0, 16, 16}, Whole, Renderer::Flat(), nullptr, nullptr, Blue);
    EXPECT_EQ(other->Read().At(0, 0), Red);
    EXPECT_EQ(other->Read().At(7, 7), Color32::White);
    EXPECT_EQ(Pixel(3, 3), Blue);
    EXPECT_EQ(Pixel(4, 4), Black) << "the clip stays as well";
    // A texture cannot be source and target of the same blit.
    EXPECT_THROW(Renderer::Blit(other, other), Error);
}

TEST_F(RendererTest, RuleTransitionRevealsTheDarkPartsFirst) {
    Bitmap rule(16, 1);
    for (int x = 0; x < 16; ++x)
        rule.At(x, 0) = Color32::From({float(x) / 15, float(x) / 15, float(x) / 15});
    Material material("Zarodor/ADV/Transition");
    material.SetTexture("_RuleMap", std::make_shared<Texture>(std::move(rule), "", Texture::Mipmaps::No));
    // Column x of the rule is x / 15 bright, so pixel 1 has 0.07 and pixel 14 has 0.93. At
    // progress 0 neither has appeared, at 0.5 only the dark one, at 1 both.
    for (auto [progress, left, right] : {std::tuple(0.f, Black, Black), {0.5f, Green, Black}, {1.f, Green, Green}}) {
        Renderer::Clear(Color::Black);
        material.SetNumber("_Val", progress);
        Renderer::Draw({0, 0, 16, 16}, Whole, Renderer::Flat(), nullptr, &material, Green);
        ExpectNear(Pixel(1, 8), left);
        ExpectNear(Pixel(14, 8), right);
    }
}

TEST_F(RendererTest, SoftMaskShowsAPictureThroughTheDrawnShape) {
    Bitmap shape(16, 16);
    // The first 16 * 8 pixels are rows 0 to 7. With an alpha of 128 they let half of the picture
    // through, so red over black becomes (128, 0, 0); the upper rows show nothing of it.
    std::fill_n(shape.Pixels(), 16 * 8, Color32{128, 128, 128, 128}); // half covers the lower half
    Material material("Hidden/UI/SoftMask");
    material.SetTexture("_ColorTex", FourColors());
    Renderer::Draw({0, 0, 16, 16}, Whole, Renderer::Flat(), std::make_shared<Texture>(std::move(shape)), &material);
    ExpectNear(Pixel(1, 1), {128, 0, 0, 255});
    ExpectNear(Pixel(14, 1), {0, 128, 0, 255});
    ExpectNear(Pixel(1, 14), Black);
}

TEST_F(RendererTest, HueTurnsAndSaturationAndBrightnessScale) {
    // The shift travels with each vertex: a turn in degrees, then saturation and brightness in
    // percent. Turning red by -120 gives green. Without saturation, red leaves a grey of 76, about
    // 0.3 of 255, which is its share in perceived brightness.
    struct {
        Vector3 shift;
        Color32 result;
    } cases[] = {{{0, 100, 100}, Red},
                 {{-120, 100, 100}, Green},
                 {{0, 0, 100}, {76, 76, 76, 255}},
                 {{0, 100, 50}, {128, 0, 0, 255}}};
    Material material("UI/ShiftHSB");
    for (auto& c : cases) {
        Mesh mesh;
        mesh.AddQuad({{{0, 0}, {}, Color32::White, c.shift},
                      {{0, 16}, {}, Color32::White, c.shift},
                      {{16, 16}, {}, Color32::White, c.shift},
                      {{16, 0}, {}, Color32::White, c.shift}});
        Renderer::Draw(mesh, Renderer::Flat(), std::make_shared<Texture>(Bitmap(1, 1, Red)), &material);
        ExpectNear(Pixel(8, 8), c.result);
    }
}

TEST_F(RendererTest, BlurSpreadsLightWithoutLosingIt) {
    for (float radius : {1.f, 4.f, 12.f}) {
        // A white square of 16 x 16 is centred at 63.5, which leaves 56 black pixels on each side
        // for the blur to spread into. Its light adds up to 256.
        Bitmap bitmap(128, 128, Black);
        for (int y = 56; y < 72; ++y)
            std::fill_n(&bitmap.At(56, y), 16, Color32::White);
        auto sharp = std::make_shared<Texture>(std::move(bitmap), "", Texture::Mipmaps::No);
        auto blurred = std::make_shared<RenderTexture>(128, 128);
        Renderer::Blit(Renderer::Blur(sharp, radius), blurred);
        Bitmap result = blurred->Read();
        double light = 0, spread = 0;
        for (int y = 0; y < 128; ++y)
            for (int x = 0; x < 128; ++x) {
                light += result.At(x, y).r / 255.0;
                // Adds up the squared distances from the middle column, weighted by light. Divided
                // by the light, this is the variance along x.
                spread += result.At(x, y).r / 255.0 * (x - 63.5) * (x - 63.5);
            }
        // The sum may drift by 13, about 5 percent. For the width below, radius 4 expects
        // sqrt(21.3 + 16) = 6.1, with a tolerance of 0.78.
        EXPECT_NEAR(light, 256, 13) << radius;
        // The variances of the square and of the blur add up.
        EXPECT_NEAR(std::sqrt(spread / light), std::sqrt(16 * 16 / 12.0 + radius * radius), 0.12 * radius + 0.3)
            << radius;
    }
}

TEST_F(RendererTest, TexturesCanBeReadAndReplaced) {
    auto texture = FourColors();
    EXPECT_EQ(texture->Read().At(1, 0), Green);
    Renderer::Draw({0, 0, 16, 16}, Whole, Renderer::Flat(), texture);
    // The read before this comes before any draw with the texture, the one after it follows a draw
    // that was carried out. Both must find green at the same place.
    Renderer::Flush();
    EXPECT_EQ(texture->Read().At(1, 0), Green) << "from the graphics card";
    // The new picture has another size, 4 x 1 instead of 2 x 2, and the same texture object takes
    // it over.
    texture->Replace(Bitmap(4, 1, Red));
    Renderer::Draw({0, 0, 16, 16}, Whole, Renderer::Flat(), texture);
    EXPECT_EQ(Pixel(15, 15), Red);
    EXPECT_EQ(texture->Read().Width(), 4);
}

TEST_F(RendererTest, EveryShaderCompiles) {
    // Only errors logged from here on count. Each shader is used in a draw, and the flush carries
    // the draws out before the count is compared.
    int errors = Log::ErrorCount();
    for (const Shader* shader : Shader::All()) {
        Material material(*shader);
        Renderer::Draw({0, 0, 16, 16}, Whole, Renderer::Flat(), nullptr, &material);
    }
    Renderer::Flush();
    EXPECT_EQ(Log::ErrorCount(), errors);
}

TEST(TextureTest, IsDecodedOnAnotherThread) {
    Application application({.headless = true});
    std::shared_ptr<Texture> loaded;
    std::string error;
    Hold([&](Held) -> Task<> {
        loaded = co_await Texture::Decode(Bitmap(5, 3, Red).EncodePng(), "card/1.png");
        // The failure of the decoding comes out of co_await, so the task can catch it like any
        // other exception. Its message has to name the file.
        try {
            co_await Texture::Decode("nonsense", "card/2.png");
        } catch (const Error& e) {
            error = e.what();
        }
    }).Forget();
    // The task awaits two decodings, one after the other, and these frames let it go on after
    // each.
    for (int i = 0; i < 4; ++i)
        application.RunFrame();
    ASSERT_TRUE(loaded);
    EXPECT_EQ(loaded->Name(), "card/1.png");
    EXPECT_EQ(loaded->Width(), 5);
    EXPECT_NE(error.find("card/2.png"), std::string::npos);
}

} // namespace
