/*
 * Checks that painting again over a render texture that kept its pixels gives what a fresh one
 * would show, while parts that did not change are left alone. One case paints random scenes into a
 * kept and a fresh target and compares them. The others switch the smoothing of edges, overwrite
 * pixels with plain OpenGL calls to see which parts are redrawn, and move a figure between still
 * ones. The random values come from one generator with a fixed seed, so a failing run can be
 * repeated.
 */
#include "engine/app/Application.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Screen.h"

#include <GLES3/gl3.h>
#include <gtest/gtest.h>
#include <random>

using namespace engine;

namespace {

constexpr Rect Whole{0, 0, 1, 1};

class RepaintTest : public testing::Test {
  protected:
    std::shared_ptr<Texture> RandomPicture() {
        Bitmap pixels(16, 16);
        for (int i = 0; i < 256; ++i)
            pixels.Pixels()[i] = Color32::From({Share(), Share(), Share(), i % 3 ? 1 : Share()});
        return std::make_shared<Texture>(std::move(pixels), "random", Texture::Mipmaps::No);
    }
    // Each call moves the shared generator on, so one more or one fewer changes all values after
    // it. Calls within braces run from left to right, which keeps the sequence fixed.
    float Share() { return std::uniform_real_distribution<float>(0, 1)(random); }

    Application application{{.headless = true, .draw = true}};
    std::mt19937 random{7};
};

struct Figure {
    Rect place;
    float slant;
    // An index into the list that Paint receives, so replacing a texture there changes each figure
    // that uses it.
    size_t picture;
    bool isClipped, showsWhatIsBehind;
};

/// What is behind some figures is copied first, as for a blurred backdrop.
void Paint(const std::vector<Figure>& figures, const std::vector<std::shared_ptr<Texture>>& pictures,
           const std::shared_ptr<RenderTexture>& target) {
    Renderer::TargetScope into(target);
    Renderer::Clear(Color::Black);
    for (const Figure& figure : figures) {
        std::shared_ptr<Texture> picture = pictures[figure.picture];
        if (figure.showsWhatIsBehind) {
            auto copy = RenderTexture::Temporary(target->Width(), target->Height());
            // Takes what was painted before this figure, as a target cannot be its own source. The
            // figure thus depends on pixels that may have changed although the figure itself did
            // not.
            Renderer::Blit(target, copy);
            picture = copy;
        }
        if (figure.isClipped)
            Renderer::SetClip(Rect{40.4f, 30.6f, 170, 90});
        // Adds slant * y to x: with a slant of 0.3, a point at height 100 moves 30 to the right.
        // The last row keeps the divisor at 1, so there is no perspective.
        const Matrix place{{{1, figure.slant, 0, 0}, {0, 1, 0, 0}, {0, 0, 0, 1}}};
        Renderer::Draw(figure.place, Whole, place, picture, nullptr, Color32::From({1, 1, 1, 0.8f}));
        // The clip would otherwise last into the next figure.
        Renderer::SetClip({});
    }
}

TEST_F(RepaintTest, PartialRepaintsMatchAFullRepaint) {
    const auto kept = std::make_shared<RenderTexture>(300, 200, "", RenderTexture::Edges::Smooth);
    std::vector<std::shared_ptr<Texture>> pictures;
    for (int i = 0; i < 4; ++i)
        pictures.push_back(RandomPicture());
    std::vector<Figure> figures;
    for (int step = 0; step < 120; ++step) {
        // A number beyond the last figure adds one, so the scene grows fast at first: with 3
        // figures, 9 of 12 numbers do. It cannot grow past 12. Otherwise the figure is moved in
        // two of three cases and erased in the third, which also shifts the order of those after
        // it.
        const size_t any = random() % 12;
        if (any >= figures.size())
            figures.push_back({{Share() * 280 - 20, Share() * 180 - 20, Share() * 90, Share() * 90},
                               Share() * 0.3f,
                               random() % pictures.size(),
                               random() % 4 == 0,
                               random() % 6 == 0});
        else if (random() % 3)
            figures[any].place.x += 5;
        else
            figures.erase(figures.begin() + long(any));
        // New content and size for a texture while the figures stay where they are: the repaint
        // has to notice this without any change of place.
        if (step % 10 == 0)
            pictures[0]->Replace(Bitmap(9, 9, Color32::From({Share(), Share(), Share()})));

        // This target still holds the step before, while the one made below has nothing to reuse.
        Paint(figures, pictures, kept);
        const Bitmap partly = kept->Read();
        const auto fresh = std::make_shared<RenderTexture>(300, 200, "", RenderTexture::Edges::Smooth);
        Paint(figures, pictures, fresh);
        const Bitmap whole = fresh->Read();
        const auto different =
            std::ranges::mismatch(std::span(partly.Pixels(), 60'000), std::span(whole.Pixels(), 60'000));
        // The index of the first pixel that differs, or 300 * 200 = 60,000 if none does. The
        // message turns it into a place: 601 would be column 1 of row 2.
        const long pixel = different.in1 - std::span(partly.Pixels(), 60'000).begin();
        ASSERT_EQ(pixel, 60'000) << "step " << step << ", at " << pixel % 300 << ", " << pixel / 300;
    }
}

TEST_F(RepaintTest, ChangedEdgesAreDrawnAnew) {
    const auto target = std::make_shared<RenderTexture>(40, 40, "", RenderTexture::Edges::Smooth);
    const auto paint = [&](RenderTexture::Edges edges) {
        target->SetEdges(edges);
        Renderer::TargetScope into(target);
        Renderer::Clear(Color::Black);
        // The left edge at 10.5 cuts pixel 10 in half: smoothed it is 128, plain it is 0 or 255,
        // and both of these leave 0 after % 255. The draw is equal each time, so only the change
        // of edges can call for a repaint.
        Renderer::Draw({10.5f, 10, 20, 20}, Whole, Renderer::Flat(), Texture::White());
        return target->Read().At(10, 20).r;
    };
    EXPECT_NEAR(paint(RenderTexture::Edges::Smooth), 128, 2) << "half of the pixel is covered";
    EXPECT_EQ(paint(RenderTexture::Edges::Plain) % 255, 0) << "a pixel is covered or not";
    EXPECT_NEAR(paint(RenderTexture::Edges::Smooth), 128, 2);
}

TEST_F(RepaintTest, UnchangedContentIsNotRedrawn) {
    const auto target = std::make_shared<RenderTexture>(256, 128);
    const auto picture = RandomPicture();
    float x = 10;
    auto paint = [&] {
        Renderer::TargetScope into(target);
        Renderer::Clear(Color::Black);
        Renderer::Draw({x, 10, 30, 30}, Whole, Renderer::Flat(), picture);
        return target->Read();
    };
    const Bitmap drawn = paint();
    // Change the pixels behind the renderer's back.
    const Rect whole{0, 0, 256, 128};
    // Directs the plain OpenGL calls below at this texture. The scissor test has to be off, or the
    // clear might not reach every pixel.
    target->BeginDrawing({&whole, 1});
    glDisable(GL_SCISSOR_TEST);
    glClearColor(1, 1, 1, 1);
    glClear(GL_COLOR_BUFFER_BIT);
    EXPECT_EQ(paint().At(12, 12), Color32::White) << "an equal frame was drawn";
    // Moving changes the old and the new place. Pixel 22 now lies 2 pixels inside of the picture,
    // as pixel 12 did before, while (200, 100) is far from both and keeps the white.
    x = 20;
    const Bitmap moved = paint();
    EXPECT_EQ(moved.At(22, 12), drawn.At(12, 12));
    EXPECT_EQ(moved.At(200, 100), Color32::White) << "an unchanged part was drawn";
}

TEST_F(RepaintTest, StillContentNeverChangesItsPixels) {
    std::shared_ptr<Texture> pictures[3];
    for (auto& picture : pictures)
        picture = std::make_shared<Texture>(Bitmap(16, 16, Color32::From({Share(), Share(), Share()})));
    Screen::SetResolution(640, 360);
    const Vector2 size = Screen::Size();
    // A figure moves between two groups that stand still, each with slanted edges.
    auto paint = [&](float place) {
        Renderer::Clear(Color::Black);
        const Matrix slanted{{{1, 0.2f, 0, 0}, {0.1f, 1, 0, 0}, {0, 0, 0, 1}}};
        for (int i = 0; i < 3; ++i)
            Renderer::Draw({-300.f + 20 * i, -300, size.x * 2, size.y * 2}, Whole, slanted, pictures[i], nullptr,
                           Color32::From({0.7f, 0.7f, 0.7f, 0.7f}));
        // The only figure that depends on the argument. Three still ones are drawn before it and
        // three after it, all partly transparent, so they mix with it where they overlap.
        Renderer::Draw({place, 100, 200, 200}, Whole, slanted, pictures[0]);
        for (int i = 0; i < 3; ++i)
            Renderer::Draw({100.f + 30 * i, 50, size.x / 2, size.y / 2}, Whole, slanted, pictures[i], nullptr,
                           Color32::From({0.4f, 0.4f, 0.4f, 0.4f}));
        return Screen::Target()->Read();
    };
    auto countDifferent = [](const Bitmap& a, const Bitmap& b) {
        int count = 0;
        for (int y = 0; y < a.Height(); ++y)
            for (int x = 0; x < a.Width(); ++x) {
                const Color32 p = a.At(x, y), q = b.At(x, y);
                constexpr int Rounding = 10; // also of the edges of layers, which are smoothed on their own
                // Adds 1 for a pixel whose most different channel is off by more than the
                // tolerance.
                count += std::max({std::abs(p.r - q.r), std::abs(p.g - q.g), std::abs(p.b - q.b)}) > Rounding;
            }
        return count;
    };
    const Bitmap early = paint(100);
    // The figure wanders from 101 to 139 and then returns to 100, where the first picture has to
    // come back without traces of the frames between.
    for (int frame = 1; frame < 40; ++frame)
        paint(100.f + float(frame));
    EXPECT_LE(countDifferent(early, paint(100)), 0);

    pictures[1]->Replace(Bitmap(9, 9, Color32::White));
    const Bitmap changed = paint(100);
    EXPECT_GT(countDifferent(early, changed), 1000);
    // With the stored hashes overwritten, the next frame no longer matches them and is drawn anew.
    // It has to equal the partial repaint before it.
    std::ranges::fill(Screen::Target()->TileHashes(), 0);
    EXPECT_EQ(countDifferent(changed, paint(100)), 0);
    // The resolution is shared by the whole program, so it is set back for the tests that follow.
    Screen::SetResolution(1920, 1080);
}

} // namespace
