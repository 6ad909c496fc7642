/*
 * Checks the triangles that an image makes for its filled, sliced, tiled and plain kinds. The
 * tests call Fill directly on an empty mesh, without a canvas or a renderer, and then measure the
 * result by its area, by the points it covers and by single vertices. The order of the vertices
 * matters to some of the checks, as they pick them by index.
 */
#include "engine/ui/Image.h"

#include "engine/app/Application.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

// The using declaration makes Fill public, so the fixture can call it from outside.
struct OpenImage : Image {
    using Image::Fill;
};

class ImageTest : public testing::Test {
  protected:
    static std::shared_ptr<Sprite> MakeSprite(int width, int height, Borders borders = {}) {
        return std::make_shared<Sprite>(std::make_shared<Texture>(Bitmap(width, height)),
                                        Rect{0, 0, float(width), float(height)}, Vector2{0.5f, 0.5f}, 100.f, borders);
    }
    Mesh Filled() {
        Mesh mesh;
        image.Fill(mesh);
        return mesh;
    }
    /// Twice the area of a triangle; negative when its corners run clockwise.
    static float Turn(Vector2 a, Vector2 b, Vector2 c) { return (b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x); }
    // Calls back with the corners of each triangle as flat points, looked up through the index
    // list, three at a time.
    template <class F> static void ForTriangles(const Mesh& mesh, F&& call) {
        auto corner = [&](size_t i) { return mesh.vertices[mesh.triangles[i]].position.XY(); };
        for (size_t i = 0; i < mesh.triangles.size(); i += 3)
            call(corner(i), corner(i + 1), corner(i + 2));
    }
    // Takes the absolute value for each triangle, so overlapping triangles would add up and show
    // as too large an area.
    static float AreaOf(const Mesh& mesh) {
        float area = 0;
        ForTriangles(mesh, [&](Vector2 a, Vector2 b, Vector2 c) { area += std::abs(Turn(a, b, c)) / 2; });
        return area;
    }
    static bool Covers(const Mesh& mesh, Vector2 point) {
        bool covers = false;
        ForTriangles(mesh, [&](Vector2 a, Vector2 b, Vector2 c) {
            // Only a point on the inner side of all three edges counts, and only for clockwise
            // triangles. Points on an edge are not covered, so the test points keep clear of
            // edges.
            covers |= Turn(a, b, point) < 0 && Turn(b, c, point) < 0 && Turn(c, a, point) < 0;
        });
        return covers;
    }

    Application application{{.headless = true}};
    OpenImage& image = GameObject::CreateRect("image").AddComponent<OpenImage>();
};

TEST_F(ImageTest, AFilledImageGrowsFromItsSide) {
    using enum FillDirection;
    // The image spans -50 to 50 on both axes. Right with 0.3 therefore fills x from -50 to -20,
    // which shows -30 and hides 0. The round directions start at the top: clockwise 0.125 is 45
    // degrees, so (5, 30) is shown and (-5, 30) is not.
    struct {
        FillDirection direction;
        float amount;
        Vector2 shown, hidden;
    } cases[] = {
        {Right, 0.3f, {-30, 0}, {0, 0}},
        {Left, 0.3f, {30, 0}, {0, 0}},
        {Up, 0.3f, {0, -30}, {0, 0}},
        {Down, 0.3f, {0, 30}, {0, 0}},
        {Clockwise, 0.125f, {5, 30}, {-5, 30}},
        {Clockwise, 0.25f, {30, 5}, {30, -5}},
        {Clockwise, 0.75f, {-30, -5}, {-30, 5}},
        {CounterClockwise, 0.25f, {-30, 5}, {-30, -5}},
        {CounterClockwise, 0.75f, {30, -5}, {30, 5}},
        {Clockwise, 1, {-1, 40}, {60, 0}},
        {Clockwise, 0, {60, 60}, {1, 40}},
    };
    image.SetKind(ImageKind::Filled);
    for (auto& c : cases) {
        SCOPED_TRACE(ToText(c.direction) + " " + std::to_string(c.amount));
        image.SetFillDirection(c.direction);
        image.SetFillAmount(c.amount);
        Mesh mesh = Filled();
        EXPECT_NEAR(AreaOf(mesh), c.amount * 100 * 100, 1);
        // With an amount of 0 the point under "shown" must be hidden as well.
        EXPECT_EQ(Covers(mesh, c.shown), c.amount > 0);
        EXPECT_FALSE(Covers(mesh, c.hidden));
    }
}

TEST_F(ImageTest, BordersKeepTheirShape) {
    image.SetSprite(MakeSprite(104, 96, {49, 47, 49, 47}));
    image.SetKind(ImageKind::Sliced);
    // Borders that do not fit are shrunk on both axes by the same factor. At a height of 47 the
    // two borders need 2 * 47 = 94, so everything is halved and the left one becomes 24.5. At 1.25
    // they need 117.5 of 120 and still fit.
    struct {
        Vector2 size;
        float scale;  // that is asked for
        float corner; // width of the left border
    } cases[] = {
        {{300, 96}, 1, 49},
        {{300, 120}, 1.25f, 61.25f},
        {{300, 47}, 1, 24.5f}, // half as high, and as round as before
        {{49, 300}, 1, 24.5f},
    };
    for (auto& c : cases) {
        image.rect().SetSizeDelta(c.size);
        image.SetBorderScale(c.scale);
        Mesh mesh = Filled();
        EXPECT_NEAR(AreaOf(mesh), c.size.x * c.size.y, 1);
        // The vertices come in rows of four, so index 5 is the second one of the second row.
        const Vertex& inner = mesh.vertices[5]; // where the lower and the left border meet
        EXPECT_NEAR(inner.position.x + c.size.x / 2, c.corner, 1e-2);
        EXPECT_NEAR(inner.position.y + c.size.y / 2, c.corner * 47 / 49, 1e-2);
        // However the border is scaled, it shows the same 49 of the sprite's 104 pixels.
        EXPECT_NEAR(inner.uv.x, 49.f / 104, 1e-4);
    }
}

TEST_F(ImageTest, PicturesKeepTheirSizeAndShape) {
    image.SetSprite(MakeSprite(40, 20));
    image.SetNativeSize();
    EXPECT_EQ(image.rect().Size(), Vector2(40, 20));
    image.rect().SetSizeDelta({100, 100});
    image.SetPreservesAspect(true);
    // A 2 : 1 picture in a square of 100 uses the full width and half the height.
    EXPECT_NEAR(AreaOf(Filled()), 100 * 50, 1);
    image.SetPreservesAspect(false);

    image.SetKind(ImageKind::Tiled);
    Mesh tiles = Filled();
    // 100 / 40 = 2.5 needs three tiles in a row and 100 / 20 = 5 needs five rows, with four
    // vertices for each tile.
    EXPECT_EQ(tiles.vertices.size(), 3u * 5 * 4);
    EXPECT_NEAR(AreaOf(tiles), 100 * 100, 1);
    EXPECT_NEAR(tiles.vertices[2 * 4 + 2].uv.x, 0.5f, 1e-4) << "the third tile of a row is cut in the middle";

    image.SetSprite(nullptr);
    image.SetNativeSize();
    EXPECT_EQ(image.rect().Size(), Vector2(100, 100)) << "a plain area has no size of its own";
}

} // namespace

COMPONENT(OpenImage)
