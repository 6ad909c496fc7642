/*
 * Checks how canvases fit the screen, turn points between screen and object, find what lies under
 * a touch, and paint without needless work. The tests build small trees with AddCanvas and
 * AddImage, change them step by step and compare what comes out. Hits are read as a string of
 * names through HitsAt, while the cost of drawing is measured by calling Canvas::PaintAll and then
 * emptying the Renderer. Resolution and notches are set through static calls rather than on a
 * canvas, so whoever changes them has to put them back.
 */
#include "engine/ui/Canvas.h"

#include "engine/app/Application.h"
#include "engine/core/Scene.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Screen.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Mask.h"
#include "engine/ui/RectMask.h"
#include "engine/ui/SafeArea.h"
#include "tests/engine/Allocations.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

class CanvasTest : public testing::Test {
  protected:
    // The resolution does not belong to one canvas, so a test that changes it would hand its
    // screen on to the next. This body runs before the members are destroyed, so the application
    // still exists here.
    ~CanvasTest() override { Screen::SetResolution(1920, 1080); }

    // With equal orders the canvas made later lies on top, which the expected hits rely on.
    static Canvas& AddCanvas(std::string name, int order = 0) {
        auto& canvas = GameObject::CreateRect(std::move(name)).AddComponent<Canvas>();
        canvas.SetSortingOrder(order);
        return canvas;
    }
    /// Adds an image at a position relative to its parent's centre.
    static Image& AddImage(std::string name, Component& parent, Vector2 center, Vector2 size) {
        GameObject& object = GameObject::CreateRect(std::move(name), &parent.transform());
        object.rect().SetAnchoredPosition(center);
        object.rect().SetSizeDelta(size);
        return object.AddComponent<Image>();
    }
    /// The names of the hit targets at a point, the topmost first.
    static std::string HitsAt(Vector2 point) {
        std::string names;
        // The hits are joined by single blanks in the order they come, so a point that hits
        // nothing gives an empty string.
        for (auto& hit : Canvas::HitsAt(point))
            names += (names.empty() ? "" : " ") + hit->Name();
        return names;
    }

    Application application{{.headless = true}};
};

// The expected scale is the smaller of width / 1920 and height / 1080, and the canvas size is the
// screen divided by it. For 1440 x 1080 that is min(0.75, 1) = 0.75, hence 1920 x 1440. Matching
// the height takes 1080 / 1080 = 1 instead, which leaves a width of 1440.
TEST_F(CanvasTest, TheReferenceScreenStaysVisibleOnEveryScreen) {
    struct {
        int width, height;
        bool matchesHeight;
        Vector2 size;
        float scale;
    } cases[] = {
        {1920, 1080, false, {1920, 1080}, 1},      //
        {1280, 720, false, {1920, 1080}, 2.f / 3}, //
        {2400, 1080, false, {2400, 1080}, 1},      // more to see at the sides
        {1440, 1080, false, {1920, 1440}, 0.75f},  // above and below
        {1440, 1080, true, {1440, 1080}, 1},       // or the sides are cut off
    };
    // One canvas goes through all the cases, so it also has to adapt from each screen to the next.
    Canvas& canvas = AddCanvas("canvas");
    for (auto& c : cases) {
        SCOPED_TRACE(std::to_string(c.width) + " x " + std::to_string(c.height));
        Screen::SetResolution(c.width, c.height);
        canvas.SetMatchesHeight(c.matchesHeight);
        application.RunFrame();
        auto& rect = canvas.gameObject().rect();
        EXPECT_FLOAT_EQ(rect.Size().x, c.size.x);
        EXPECT_FLOAT_EQ(rect.Size().y, c.size.y);
        EXPECT_FLOAT_EQ(rect.LocalScale().x, c.scale);
        // Size and scale must agree with each other: the upper right corner of the canvas has to
        // land on that of the screen, for example 1920 * 0.75 = 1440.
        Vector2 corner = Canvas::ToScreen(rect, rect.Rect().Max());
        EXPECT_NEAR(corner.x, c.width, 1e-3);
        EXPECT_NEAR(corner.y, c.height, 1e-3);
    }
}

TEST_F(CanvasTest, ContentStaysClearOfNotches) {
    Screen::SetResolution(2400, 1080);
    auto& area = GameObject::CreateRect("area", &AddCanvas("canvas").transform());
    area.AddComponent<SafeArea>();
    // The first pair is taken off at the left and the bottom, the second at the right and the top,
    // so the area ends at 2400 - 24 = 2376. It was made before the notches were set and has to
    // follow them.
    Screen::SetNotches({96, 20}, {24, 0});
    application.RunFrame();
    EXPECT_EQ(Canvas::ToScreen(area.rect(), area.rect().Rect().Min()), Vector2(96, 20));
    EXPECT_EQ(Canvas::ToScreen(area.rect(), area.rect().Rect().Max()), Vector2(2400 - 24, 1080));
    // The fixture resets only the resolution, so the notches are cleared here.
    Screen::SetNotches({}, {});
}

/// Counts how often it is made.
class Radar : public Image {
  public:
    // Mutable because Fill is const; the paint lambda in the next test reads it and sets it back
    // to 0.
    mutable int count = 0;

  protected:
    // Makes one triangle whatever the size or colour, so a drawn count of 1 proves that the
    // graphic was painted even when this was not called.
    void Fill(Mesh& mesh) const override {
        ++count;
        mesh.vertices.resize(3);
        mesh.triangles = {0, 1, 2};
    }
};

TEST_F(CanvasTest, TrianglesAreMadeOnlyWhenTheyChange) {
    Canvas& canvas = AddCanvas("canvas");
    auto& radar = GameObject::CreateRect("radar", &canvas.transform()).AddComponent<Radar>();
    // Returns how often the triangles were made since the last call. The waiting triangles have to
    // be read before Discard drops them, and they must be 1 each time: a graphic that keeps its
    // mesh is still drawn.
    auto paint = [&] {
        Canvas::PaintAll();
        int triangles = Renderer::Waiting().triangles;
        Renderer::Discard();
        EXPECT_EQ(triangles, 1);
        return std::exchange(radar.count, 0);
    };
    EXPECT_EQ(paint(), 1);
    EXPECT_EQ(paint(), 0);
    radar.rect().SetAnchoredPosition({50, 50});
    canvas.gameObject().AddComponent<CanvasGroup>().SetAlpha(0.5f);
    EXPECT_EQ(paint(), 0) << "it only moved and faded";
    // Unlike position and alpha, size and colour go into the mesh itself, so both of these changes
    // have to make it anew.
    radar.rect().SetSizeDelta({50, 50});
    EXPECT_EQ(paint(), 1);
    radar.SetColor(Color::Black);
    EXPECT_EQ(paint(), 1);
}

TEST_F(CanvasTest, APointerPlacesObjectsOnAnyCanvas) {
    Canvas &large = AddCanvas("large"), &small = AddCanvas("small");
    // Half the usual reference size on a 1920 x 1080 screen gives this canvas a scale of 2, while
    // the large one keeps 1.
    small.SetReferenceSize({960, 540});
    Image& image = AddImage("image", small, {100, 50}, {40, 40});
    image.transform().SetLocalEulerAngles({0, 0, 90});
    image.transform().SetLocalScale({2, 2, 0}); // flattened, and still there
    // The local point (5, 10) is doubled to (10, 20), turned by 90 degrees to (-20, 10) and moved
    // by (100, 50) to (80, 60). The canvas doubles that to (160, 120) from the middle of the
    // screen, which makes (1120, 660).
    const Vector2 seen{960 + 2 * (100 - 10 * 2), 540 + 2 * (50 + 5 * 2)};
    EXPECT_EQ(Canvas::ToScreen(image.transform(), Vector2(5, 10)), seen);
    auto point = Canvas::ToLocal(seen, image.transform());
    ASSERT_TRUE(point);
    EXPECT_NEAR(point->x, 5, 1e-3);
    EXPECT_NEAR(point->y, 10, 1e-3);

    Image& other = AddImage("other", large, {}, {10, 10});
    // A position is shared between canvases while an anchored position is not: (100, 50) at scale
    // 2 is the same place as (200, 100) at scale 1.
    other.transform().SetPosition(image.transform().Position());
    EXPECT_EQ(other.rect().AnchoredPosition(), Vector2(200, 100));

    // Without any width, many local points fall on the same screen point, so there is no way back
    // and the result is empty. A z scale of 0, as above, does no such harm.
    image.transform().SetLocalScale({0, 2, 1});
    EXPECT_FALSE(Canvas::ToLocal(seen, image.transform()));
}

TEST_F(CanvasTest, ACameraCarriesItsCanvas) {
    auto& eye = GameObject::Create("eye").AddComponent<Camera>();
    eye.transform().SetPosition({5, 6, 7});
    eye.transform().SetEulerAngles({0, 90, 0});
    eye.SetFieldOfView(90);
    Canvas& canvas = AddCanvas("canvas");
    canvas.SetCamera(eye, 10);
    canvas.SetSpace(CanvasSpace::Camera);
    Image& image = AddImage("image", canvas, {480, 270}, {100, 100});
    for (bool isFlat : {false, true}) {
        eye.SetOrthographic(isFlat);
        // At a distance of 10, a 90 degree view reaches 10 * tan(45) = 10 units up. An
        // orthographic size of 10 shows the same height, so both kinds of camera share the numbers
        // below.
        eye.SetOrthographicSize(10);
        application.RunFrame();
        // 90 degrees see as far up as ahead: 10 units for the upper half of the screen.
        Vector3 position = image.transform().Position();
        // Turned by 90 degrees, the camera looks along x and has its right side towards negative
        // z. The image is 270 of 540 up, which is 5 units, and 480 / 540 * 10 = 8.9 units to the
        // right.
        EXPECT_NEAR(position.x, 5 + 10, 1e-3);
        EXPECT_NEAR(position.y, 6 + 5, 1e-3);
        EXPECT_NEAR(position.z, 7 - 10 * 480 / 540.f, 1e-3);
        Vector2 seen = Canvas::ToScreen(image.transform(), Vector2(20, 10));
        EXPECT_NEAR(seen.x, 960 + 500, 1e-2);
        EXPECT_NEAR(seen.y, 540 + 280, 1e-2);
        auto point = Canvas::ToLocal(seen, image.transform());
        ASSERT_TRUE(point);
        EXPECT_NEAR(point->x, 20, 1e-2);
        EXPECT_NEAR(point->y, 10, 1e-2);
        EXPECT_EQ(HitsAt(seen), "image");

        // A second frame with a resting camera must not write to the transform, or everything that
        // watches its version would be worked out again.
        const uint32_t version = image.transform().Version();
        application.RunFrame();
        EXPECT_EQ(image.transform().Version(), version) << "it stays where it is while the camera does";
    }
    auto& other = GameObject::Create("other").AddComponent<Camera>();
    EXPECT_TRUE(canvas.IsSeenBy(eye));
    EXPECT_FALSE(canvas.IsSeenBy(other));

    // The order of -5 is lower than that of the camera's canvas and still wins, because the
    // sorting order does not lift a canvas in the world above one on the screen.
    AddImage("above", AddCanvas("screen", -5), {480, 270}, {100, 100});
    EXPECT_EQ(HitsAt({960 + 500, 540 + 280}), "above image") << "the screen lies before the world";
}

TEST_F(CanvasTest, TouchesHitTheTopmostGraphic) {
    // Only "front" has a higher order. "back" and "later" share order 0, so the later one lies
    // above.
    Canvas &back = AddCanvas("back"), &front = AddCanvas("front", 1), &later = AddCanvas("later");
    Image& a = AddImage("a", back, {}, {100, 100});
    Image& child = AddImage("child", a, {}, {100, 100});
    Image& b = AddImage("b", back, {}, {100, 100});
    AddImage("c", front, {}, {100, 100});
    AddImage("d", later, {}, {100, 100});
    const Vector2 middle{960, 540};
    // Within a canvas, children lie above their parent and later siblings above earlier ones with
    // all their children. That is why "b" comes before "child", and "child" before "a".
    EXPECT_EQ(HitsAt(middle), "c d b child a");

    // Moving "a" to the end takes its child along, so both now lie above "b".
    a.transform().SetAsLastSibling();
    EXPECT_EQ(HitsAt(middle), "c d child a b");
    child.SetHitTarget(false);
    EXPECT_EQ(HitsAt(middle), "c d a b");
    // "b" becomes the last child of "later" and therefore lies above "d" too.
    b.transform().SetParent(&later.transform());
    EXPECT_EQ(HitsAt(middle), "c b d a");
    later.gameObject().SetActive(false);
    EXPECT_EQ(HitsAt(middle), "c a");

    // A canvas below another one is painted in its place, until it gets an order of its own.
    auto& inner = GameObject::CreateRect("inner", &back.transform()).AddComponent<Canvas>();
    AddImage("e", inner, {}, {100, 100});
    // As the first child of "back", the inner canvas is painted before "a", so its image lies
    // below although it was made last.
    inner.transform().SetAsFirstSibling();
    EXPECT_EQ(HitsAt(middle), "c a e");
    inner.SetSortingOrder(2);
    EXPECT_EQ(HitsAt(middle), "e c a");
    // The hits are asked for without a frame in between, so a destroyed graphic has to be gone
    // from the list at once.
    inner.GetComponentInChildren<Image>()->Destroy();
    EXPECT_EQ(HitsAt(middle), "c a");
}

TEST_F(CanvasTest, MasksAndGroupsLimitHits) {
    Canvas& canvas = AddCanvas("canvas");
    // The list spans x from 860 to 1060 and the padding moves the left edge of the mask to 910.
    // The row reaches from 760 to 1160, well beyond both sides.
    Image& list = AddImage("list", canvas, {}, {200, 200});
    auto& mask = list.gameObject().AddComponent<RectMask>();
    mask.SetPadding({.left = 50});
    AddImage("row", list, {}, {400, 40});
    EXPECT_EQ(HitsAt({960, 540}), "row list");
    // At x = 890 the row is cut off, but the list is still hit: a mask limits what lies below its
    // object, not the graphic on the object itself.
    EXPECT_EQ(HitsAt({960 - 70, 540}), "list") << "in the padding";
    EXPECT_EQ(HitsAt({960 + 150, 540}), "") << "cut off";
    mask.SetEnabled(false);
    EXPECT_EQ(HitsAt({960 + 150, 540}), "row");

    auto& group = list.gameObject().AddComponent<CanvasGroup>();
    group.SetAlpha(0);
    EXPECT_EQ(HitsAt({960, 540}), "row list") << "what is transparent is still there";
    group.SetBlocksHits(false);
    EXPECT_EQ(HitsAt({960, 540}), "");
    auto& own = list.transform().Find("row")->gameObject().AddComponent<CanvasGroup>();
    // The row no longer inherits the setting of the list's group and takes its own, which blocks
    // hits by default.
    own.SetIgnoresParents(true);
    EXPECT_EQ(HitsAt({960, 540}), "row");
}

TEST_F(CanvasTest, GroupsWorkTogether) {
    Canvas& canvas = AddCanvas("canvas");
    auto& outer = canvas.gameObject().AddComponent<CanvasGroup>();
    Image& image = AddImage("image", canvas, {}, {10, 10});
    auto& inner = image.gameObject().AddComponent<CanvasGroup>();
    outer.SetAlpha(0.5f);
    inner.SetAlpha(0.5f);
    outer.SetInteractable(false);
    // Alphas multiply along the parents, 0.5 * 0.5 = 0.25, and one group that is not interactable
    // is enough to switch off what lies below it. Ignoring the parents leaves the inner group's
    // own values.
    EXPECT_EQ(CanvasGroup::On(image.gameObject()).alpha, 0.25f);
    EXPECT_FALSE(CanvasGroup::On(image.gameObject()).isInteractable);
    inner.SetIgnoresParents(true);
    EXPECT_EQ(CanvasGroup::On(image.gameObject()).alpha, 0.5f);
    EXPECT_TRUE(CanvasGroup::On(image.gameObject()).isInteractable);
}

TEST_F(CanvasTest, AGraphicGetsAMaterialOfItsOwn) {
    Canvas& canvas = AddCanvas("canvas");
    auto shared = std::make_shared<Material>("UI/Shine");
    Image &a = AddImage("a", canvas, {}, {10, 10}), &b = AddImage("b", canvas, {}, {10, 10});
    a.SetMaterial(shared);
    b.SetMaterial(shared);
    a.OwnMaterial().SetNumber("_Location", 0.5f);
    // Asking again has to return the same copy and not a fresh one, or the number just set would
    // be lost. The shared material, still used by "b", stays untouched.
    EXPECT_EQ(a.OwnMaterial().GetNumber("_Location"), 0.5f);
    EXPECT_EQ(b.Material()->GetNumber("_Location"), 0);
}

TEST_F(CanvasTest, AnUnchangedFrameAllocatesNothing) {
    Canvas& canvas = AddCanvas("canvas");
    for (int i = 0; i < 20; ++i) {
        Image& image = AddImage("image", canvas, {float(i) * 10, 0}, {100, 100});
        image.gameObject().AddComponent<RectMask>();
        image.gameObject().AddComponent<CanvasGroup>();
        AddImage("inner", image, {}, {50, 50});
        AddImage("text", image, {}, {50, 50}).gameObject().AddComponent<Label>().SetText("Text");
    }
    AddImage("image", AddCanvas("second"), {}, {100, 100});
    GameObject::CreateRect("inner", &canvas.transform()).AddComponent<Canvas>();
    auto paint = [] {
        Canvas::PaintAll();
        Renderer::Discard();
    };
    // The first rounds make the meshes and let the buffers grow; only what follows counts as an
    // unchanged frame.
    paint();
    paint();
    EXPECT_EQ(CountAllocations(paint), 0);
    // Proves that the counter works, since a count of 0 above would otherwise mean little.
    AddImage("new", canvas, {}, {50, 50});
    EXPECT_GT(CountAllocations(paint), 0) << "nothing was counted";
}

TEST_F(CanvasTest, PreparedGraphicsAllocateNothingWhenTheyAppear) {
    Canvas& canvas = AddCanvas("canvas");
    const auto addEffect = [&](float place) -> GameObject& {
        Image& image = AddImage("effect", canvas, {place, 0}, {0, 20}); // it has no area yet
        auto& label = AddImage("text", image, {}, {200, 50}).gameObject().AddComponent<Label>();
        label.SetText("Seen only at " + std::to_string(int(place)));
        return image.gameObject();
    };
    GameObject &first = addEffect(100), &second = addEffect(300);
    const auto countWhenShown = [&](GameObject& effect) {
        effect.SetActive(true);
        effect.rect().SetSizeDelta({100, 20});
        // Done before counting starts, so that the cost of listing the graphics is kept apart from
        // that of painting.
        Canvas::HitsAt({}); // lists the graphics
        return CountAllocations([] {
            Canvas::PaintAll();
            Renderer::Discard();
        });
    };
    EXPECT_GT(countWhenShown(first), 0); // also makes room for what is drawn
    first.SetActive(false);
    second.SetActive(false);
    // The effect is inactive at this point, so true is passed to find its inactive graphics as
    // well. Prepare has to do the work in advance that painting would otherwise do on first sight.
    for (const Ptr<Graphic>& graphic : second.GetComponentsInChildren<Graphic>(true))
        graphic->Prepare();
    Renderer::Discard();
    EXPECT_EQ(countWhenShown(second), 0);
}

} // namespace

COMPONENT(Radar)
