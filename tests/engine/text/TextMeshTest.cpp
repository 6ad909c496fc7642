/*
 * Draws a laid-out text into a small render target, reads the pixels back and judges the result by
 * counting or comparing colours. Draw clears the target to black first, so whatever is lit comes
 * from the text. The tests depend on the order of draws, because the mesh and the glyph atlas keep
 * state between them: the first draw at a new scale may differ from the second, and evicted glyphs
 * must be made again. The last test counts allocations for a whole frame.
 */
#include "engine/text/TextMesh.h"

#include "engine/app/Application.h"
#include "engine/core/GameObject.h"
#include "engine/draw/Camera.h"
#include "engine/draw/WorldRenderer.h"
#include "engine/text/GlyphAtlas.h"
#include "tests/engine/Allocations.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

class TextMeshTest : public testing::Test {
  protected:
    TextMeshTest() {
        layout.Set("Hill 夜", {.size = 30, .lineHeight = 44});
        layout.Fit({140, 44});
    }

    Bitmap Draw(const Matrix& toTarget, const TextPaint& paint = {}) {
        // Drawing goes to the target as long as this scope lives, which includes the read.
        Renderer::TargetScope into(target);
        Renderer::Clear(Color::Black);
        picture.Draw(layout, toTarget, paint);
        return target->Read();
    }
    static int Count(const Bitmap& bitmap, auto test) {
        return int(std::count_if(bitmap.Pixels(), bitmap.Pixels() + bitmap.Width() * bitmap.Height(), test));
    }
    static bool IsWhite(Color32 color) { return color.r > 250 && color.b > 250; }
    // A little above zero, so that the faintest traces do not count. Only red is looked at, so it
    // suits white text.
    static bool IsLit(Color32 color) { return color.r > 4; }

    // Declared first, so that it is there before the render target and gone after it.
    Application application{{.headless = true, .draw = true}};
    std::shared_ptr<RenderTexture> target = std::make_shared<RenderTexture>(160, 60);
    TextLayout layout;
    TextMesh picture;
};

TEST_F(TextMeshTest, IsAsSharpAtEveryPlaceAndScale) {
    const int sharp = Count(Draw(Renderer::Flat(1, {4, 4})), IsWhite);
    EXPECT_GT(sharp, 150);
    // Between pixels the edges blur, but three quarters of the fully white pixels must remain:
    // from 160, more than 120.
    for (Vector2 offset : {Vector2(4.5f, 4), Vector2(4, 4.5f), Vector2(5.27f, 4.61f)})
        EXPECT_GT(Count(Draw(Renderer::Flat(1, offset)), IsWhite), sharp * 3 / 4);
    // Shortly after a change of scale, the text has its own glyphs.
    Draw(Renderer::Flat(0.9f, {4, 4}));
    // The first draw at 0.8 follows one at 0.9 and still makes do with other glyphs, so fewer
    // pixels are fully white. The second has glyphs made for its scale.
    int moving = Count(Draw(Renderer::Flat(0.8f, {4, 4})), IsWhite);
    int resting = Count(Draw(Renderer::Flat(0.8f, {4, 4})), IsWhite);
    EXPECT_GT(resting, moving * 5 / 4);
}

TEST_F(TextMeshTest, HighlightsCanBeReadOnLightGround) {
    layout.Set("<color=#fffb98>Hill</color>", {.size = 30, .lineHeight = 44});
    // Brightness is read from green, which is 251 in the highlight. With a dark text colour the
    // same markup has to come out below 100.
    auto brightest = [&](Color ofText) {
        Bitmap drawn = Draw(Renderer::Flat(), {.color = ofText});
        return std::max_element(drawn.Pixels(), drawn.Pixels() + drawn.Width() * drawn.Height(),
                                [](Color32 a, Color32 b) { return a.g < b.g; })
            ->g;
    };
    EXPECT_GT(brightest(Color::White), 240) << "as the markup says";
    EXPECT_LT(brightest(Color::FromBytes(30, 27, 58)), 100);
}

TEST_F(TextMeshTest, ShowsTheFirstCharactersWhileATextIsTyped) {
    auto width = [&](int characters) {
        Bitmap drawn = Draw(Renderer::Flat(), {.visibleCharacters = characters});
        // Searches columns from the right, so the first lit pixel gives the right edge of the
        // text, or -1 if nothing is drawn.
        for (int x = drawn.Width(); x-- > 0;)
            for (int y = 0; y < drawn.Height(); ++y)
                if (IsLit(drawn.At(x, y)))
                    return float(x);
        return -1.f;
    };
    EXPECT_EQ(width(0), -1);
    // Five is left out because the fifth character is a blank, which lights nothing.
    for (int shown : {1, 4, 6})
        EXPECT_NEAR(width(shown),
                    layout.Characters()[size_t(shown) - 1].left + layout.Characters()[size_t(shown) - 1].width, 4);
}

TEST_F(TextMeshTest, HasOutlineShadowAndItsOwnColours) {
    layout.Set("H<color=#00C000>H</color>", {.size = 30, .lineHeight = 44});
    // The text's alpha of 0.5 fades each layer. Over black the blue outline gives 128 blue; red
    // over that gives 128 red and 64 blue; the tag's green of 192 gives 96 with the same 64 blue;
    // the white shadow gives 128 of each.
    Bitmap drawn = Draw(Renderer::Flat(1, {10, 10}), {.color = {1, 0, 0, 0.5f},
                                                      .outlineWidth = 3,
                                                      .outline = {0, 0, 1, 1},
                                                      .shadowOffset = {40, 0},
                                                      .shadow = {1, 1, 1, 1}});
    auto has = [&](Color32 color) { return Count(drawn, [=](Color32 c) { return c == color; }); };
    EXPECT_GT(has({0, 0, 128, 255}), 40) << "the outline, half seen as the text is";
    EXPECT_GT(has({128, 0, 64, 255}), 40) << "its own colour over that";
    EXPECT_GT(has({0, 96, 64, 255}), 40) << "a tag's colour fades with the text";
    EXPECT_GT(has({128, 128, 128, 255}), 40) << "the shadow";
}

TEST_F(TextMeshTest, SingleCharactersMoveAndFade) {
    Mesh corners;
    // Each character has four vertices, in the order of the characters. The first is moved 100 to
    // the right and stays white, the others are clear, so the left 100 columns must remain dark.
    for (int i = 0; i < layout.CharacterCount(); ++i) {
        const Rect bounds = layout.BoundsOf(i);
        const Vector2 low = bounds.Min(), high = bounds.Max();
        const Vector3 moved(i == 0 ? 100 : 0, 0);
        const Color32 color = i == 0 ? Color32::White : Color32::Clear;
        corners.AddQuad({{moved + low, {}, color},
                         {moved + Vector2(low.x, high.y), {}, color},
                         {moved + high, {}, color},
                         {moved + Vector2(high.x, low.y), {}, color}});
    }
    Bitmap drawn = Draw(Renderer::Flat(), {.characters = corners.vertices});
    for (int y = 0; y < drawn.Height(); ++y)
        for (int x = 0; x < 100; ++x)
            ASSERT_FALSE(IsLit(drawn.At(x, y)));
    EXPECT_GT(Count(drawn, IsWhite), 20);
}

TEST_F(TextMeshTest, GlyphsAddedToAnUploadedPageAreDrawn) {
    // This draw uploads the atlas page. The glyphs added to it afterwards must reach the graphics
    // memory as well.
    Draw(Renderer::Flat());
    layout.Set("qzj", {.size = 31, .lineHeight = 44}); // not rasterized before
    EXPECT_GT(Count(Draw(Renderer::Flat()), IsWhite), 20);
}

TEST_F(TextMeshTest, OldGlyphsAreEvictedAndRasterizedAgain) {
    const Bitmap before = Draw(Renderer::Flat());
    // The version changes when glyphs are evicted, which tells a mesh that the places it remembers
    // no longer hold.
    const uint32_t version = GlyphAtlas::Version();
    const FontFace& face = FontFace::Get("M PLUS 1", 500);
    // Large glyphs fill the atlas until something has to go. Frames run in between, so that
    // earlier glyphs grow old, and the bound ends the loop if no eviction happens.
    for (uint32_t glyph = 100; GlyphAtlas::Version() == version && glyph < 3000; ++glyph) {
        GlyphAtlas::Get(face, glyph, 200);
        if (glyph % 10 == 0)
            application.RunFrame();
    }
    ASSERT_NE(GlyphAtlas::Version(), version);
    const Bitmap after = Draw(Renderer::Flat());
    // The layout did not change, so a mesh that kept its old places would show other glyphs here.
    EXPECT_TRUE(std::equal(before.Pixels(), before.Pixels() + before.Width() * before.Height(), after.Pixels()));
}

TEST_F(TextMeshTest, AFrameThatChangesNothingAllocatesNothing) {
    auto& camera = GameObject::Create("Camera").AddComponent<Camera>();
    camera.SetTarget(target);
    Material material("Zarodor/ADV/Transition");
    // Every sprite has a texture of its own and every second one a material of its own, so the
    // renderer has many different draws to sort out.
    for (int i = 0; i < 50; ++i) {
        auto& sprite = GameObject::Create("Sprite").AddComponent<SpriteRenderer>();
        sprite.SetSprite(std::make_shared<Sprite>(std::make_shared<Texture>(Bitmap(4, 4))));
        sprite.transform().SetPosition({0, 0, 5});
        if (i % 2)
            sprite.SetMaterial(std::make_shared<Material>(material));
    }
    auto frame = [&] {
        layout.Set("Hill 夜", {.size = 30, .lineHeight = 44});
        layout.Fit({140, 44});
        camera.Render();
        picture.Draw(layout, Renderer::Flat(), {});
        Renderer::Blur(target, 8);
        Renderer::Discard(); // leaves out the work of the driver
    };
    // The first frames may allocate, as buffers grow and glyphs are made. From then on the same
    // frame must reuse them.
    for (int i = 0; i < 3; ++i)
        frame();
    EXPECT_EQ(CountAllocations(frame), 0);
}

} // namespace
