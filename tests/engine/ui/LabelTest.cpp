/*
 * Checks how a label measures its text, finds links, skips tags, reveals characters one by one and
 * exposes their vertices. Sizes, links and corners are read right after a change with no frame in
 * between, so the label has to bring itself up to date when it is asked. Only the test that types
 * a text out runs frames. A mesh effect defined here shows that effects reach the triangles of
 * texts too.
 */
#include "engine/ui/Label.h"

#include "engine/app/Application.h"
#include "engine/ui/GraphicEffects.h"
#include "engine/ui/GraphicTweens.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

/// Moves the upper edge, and makes the right side transparent.
class Slant : public Component, public MeshEffect {
  public:
    // Takes the ends from the first and the last vertex before any of them moves. The color has to
    // come before the shift, because it depends on the old x: opacity falls from 1 at the left end
    // to 0 at the right one. The mesh must have vertices, and its ends must differ in x.
    void ChangeMesh(Mesh& mesh) override {
        const float left = mesh.vertices.front().position.x, right = mesh.vertices.back().position.x;
        for (Vertex& vertex : mesh.vertices) {
            vertex.color = vertex.color * Color32::From({1, 1, 1, (right - vertex.position.x) / (right - left)});
            vertex.position.x += vertex.position.y;
        }
    }
};

class LabelTest : public testing::Test {
  protected:
    Application application{{.headless = true}};
    Label& label = GameObject::CreateRect("label").AddComponent<Label>();
};

TEST_F(LabelTest, SizesAreRightAtOnce) {
    label.rect().SetSizeDelta({200, 44});
    label.SetText("Short");
    const Vector2 one = label.PreferredSize();
    EXPECT_GT(one.x, 50);
    EXPECT_FALSE(label.Overflows());
    label.SetText("A text that is much longer than its rectangle");
    EXPECT_GT(label.PreferredWidth(), 400) << "as if there were no line breaks";
    EXPECT_GE(label.PreferredHeight(), 3 * 44) << "with the line breaks of 200 units";
    EXPECT_TRUE(label.Overflows());
    label.SetWraps(false);
    EXPECT_FLOAT_EQ(label.PreferredHeight(), one.y);
}

TEST_F(LabelTest, LinksAreFoundAroundThePivot) {
    label.rect().SetPivot({1, 0});
    label.rect().SetSizeDelta({600, 100});
    label.SetText("See <link=\"scene:Shop\">the shop</link> now");
    const Rect bounds = label.Layout().Links().at(0).places.at(0);
    // Places of links count from the lower left corner of the rectangle, while `LinkAt` counts
    // from the pivot. With the pivot at the lower right, that corner is at (-600, 0).
    const Vector2 middle = bounds.Center() + label.rect().Rect().Min();
    EXPECT_EQ(label.LinkAt(middle), "scene:Shop");
    // A full width from the middle is half a width beyond the right edge of the link.
    EXPECT_EQ(label.LinkAt(middle + Vector2(bounds.width, 0)), "");
    label.SetHasTags(false);
    EXPECT_EQ(label.LinkAt(middle), "");
    EXPECT_EQ(label.CharacterCount(), int(label.Text().size()));
}

TEST_F(LabelTest, ATextIsTypedWithoutItsTags) {
    label.SetText("<color=red>ten</color> letters");
    label.SetVisibleCharacters(0);
    // "ten letters" has 11 characters without its tags, so 11 frames of 1/60 second reveal one
    // each.
    TypeOut(label, 11.f / 60);
    for (int i = 1; i <= 11; ++i) {
        application.RunFrame();
        EXPECT_EQ(label.VisibleCharacters(), i);
    }
    EXPECT_EQ(label.CharacterCount(), 11);
}

TEST_F(LabelTest, CharactersCanBeMovedOneByOneUntilTheTextChanges) {
    label.SetText("a b<color=#FF0000>c</color>");
    auto corners = label.CharacterCorners();
    // Four characters, of which the space is one, have four corners each; the first corner of "c"
    // is therefore at 3 * 4.
    ASSERT_EQ(corners.size(), 4 * 4u);
    EXPECT_EQ(corners[3 * 4].color, (Color32{255, 0, 0, 255}));
    EXPECT_LT(corners[0].position.x, corners[3].position.x);
    const float before = corners[0].position.x;
    corners[0].position.x -= 10;
    // The corners are a view of the label's own vertices, so the move is still there when they are
    // asked for again. A new text builds them anew and drops it.
    EXPECT_EQ(label.CharacterCorners()[0].position.x, before - 10);
    label.SetText("a b");
    EXPECT_EQ(label.CharacterCorners().size(), 3 * 4u);
    EXPECT_EQ(label.CharacterCorners()[0].position.x, before);
}

TEST_F(LabelTest, EffectsReachTexts) {
    label.SetText("slanted");
    auto before = label.CharacterCorners();
    // Copied, because the view would show the changed vertices once the effect has run.
    const std::vector<Vertex> plain(before.begin(), before.end());
    label.gameObject().AddComponent<Slant>();
    label.MarkChanged();
    auto after = label.CharacterCorners();
    ASSERT_EQ(after.size(), plain.size());
    EXPECT_EQ(after[0].color.a, 255);
    EXPECT_EQ(after.back().color.a, 0);
    EXPECT_FLOAT_EQ(after[1].position.x, plain[1].position.x + plain[1].position.y);
}

} // namespace

COMPONENT(Slant)
