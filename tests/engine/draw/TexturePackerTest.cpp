/*
 * Packs plain textures, each with its own shade, into one and looks for these shades in the
 * rectangles that come back. An overlap, a swapped order or missing pixels thus show up as a wrong
 * shade. One case has room for the full sizes, the other forces the pictures to shrink.
 */
#include "engine/draw/TexturePacker.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

std::shared_ptr<Texture> Plain(int width, int height, uint8_t shade) {
    return std::make_shared<Texture>(Bitmap(width, height, {shade, shade, shade, 255}));
}

/// Expects each texture to be complete, and alone, in the rectangle that was returned for it.
void ExpectPacked(const std::vector<std::shared_ptr<Texture>>& sources, Texture& packed, const std::vector<Rect>& rects,
                  float scale) {
    ASSERT_EQ(rects.size(), sources.size());
    const Bitmap page = packed.Read();
    for (size_t i = 0; i < sources.size(); ++i) {
        // The rectangles are fractions of the packed texture. Rounding to the nearest pixel
        // matters, as a product just below a whole number would otherwise lose one.
        const auto left = int(std::lround(rects[i].x * packed.Size().x)),
                   bottom = int(std::lround(rects[i].y * packed.Size().y));
        const auto width = int(std::lround(rects[i].width * packed.Size().x)),
                   height = int(std::lround(rects[i].height * packed.Size().y));
        EXPECT_NEAR(float(width), sources[i]->Size().x * scale, 1);
        EXPECT_NEAR(float(height), sources[i]->Size().y * scale, 1);
        const Color32 shade = sources[i]->Read().At(0, 0);
        for (int y = bottom; y < bottom + height; ++y)
            for (int x = left; x < left + width; ++x)
                ASSERT_EQ(page.At(x, y), shade) << "picture " << i << " at " << x << ", " << y;
    }
}

TEST(TexturePacker, TexturesDoNotOverlap) {
    const std::vector sources{Plain(60, 30, 10), Plain(30, 60, 20), Plain(64, 64, 30), Plain(1, 1, 40)};
    Texture packed(Bitmap(1, 1));
    ExpectPacked(sources, packed, PackTextures(sources, packed, 2, 2048), 1);
    EXPECT_LE(packed.Width() * packed.Height(), 128 * 128);
}

TEST(TexturePacker, TexturesThatDoNotFitAreShrunk) {
    // Together these have 12,000 pixels, and 64 x 64 offers only 4,096. Stacked, they fit up to a
    // scale of 64 / 120 = 0.53, so more than a half can be expected.
    const std::vector sources{Plain(100, 40, 10), Plain(100, 40, 20), Plain(100, 40, 30)};
    Texture packed(Bitmap(1, 1));
    const auto rects = PackTextures(sources, packed, 0, 64);
    EXPECT_EQ(packed.Size(), Vector2(64, 64));
    const float scale = rects[0].width * 64 / 100;
    EXPECT_GT(scale, 0.5f);
    ExpectPacked(sources, packed, rects, scale);
}

} // namespace
