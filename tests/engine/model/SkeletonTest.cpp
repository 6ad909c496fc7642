/*
 * Checks how a posed and dressed figure becomes a mesh, how an atlas maps positions to its page,
 * and how damaged texts are reported. The drawing tests change the pose, the slots or the skin
 * first and then go through Drawn, whose vertices are compared with places worked out by hand. The
 * damage tests alter copies of the texts `Arm` and `ArmAtlas`, or list short atlas texts, and
 * expect an Error with the right message or a figure that can still be drawn.
 */
#include "engine/model/Skeleton.h"

#include "engine/model/SkeletonReader.h"
#include "tests/engine/model/FigureFixture.h"

using namespace engine;

namespace {

void ExpectNear(Vector2 place, Vector2 expected) {
    EXPECT_NEAR(place.x, expected.x, 1e-3f);
    EXPECT_NEAR(place.y, expected.y, 1e-3f);
}

// UpdateBones has to come first: it brings the bones up to the pose that the test has set, and
// AddTo then places the vertices by them.
Mesh Drawn(Skeleton& skeleton) {
    skeleton.UpdateBones();
    Mesh mesh;
    skeleton.AddTo(mesh, Color::White);
    return mesh;
}

TEST(SkeletonTest, ImagesAndMeshesFollowTheBones) {
    Skeleton skeleton(MakeArm(2)->Data());
    skeleton.GetPose().bones[1].angle = 90;
    const Mesh mesh = Drawn(skeleton);
    // Three vertices of the sleeve come first, then four of the hand. The indexes below rely on
    // this count, so the test stops here if it is wrong.
    ASSERT_EQ(mesh.vertices.size(), 7u);

    // The sleeve: one end stays, the elbow too, and the other end goes up.
    ExpectNear(mesh.vertices[0].position.XY(), {200, 0});
    ExpectNear(mesh.vertices[1].position.XY(), {220, 0});
    ExpectNear(mesh.vertices[2].position.XY(), {220, 20});
    ExpectNear(mesh.vertices[1].uv, {0.25f, 0.5f});
    // The hand is turned with its bone. Its lower left corner is now the lower right one.
    ExpectNear(mesh.vertices[3].position.XY(), {222, 16});
    ExpectNear(mesh.vertices[3].uv, {0, 0.875f});
    // The hand is 8 wide and 4 high here, around the centre (220, 20). Its upper right corner lies
    // (4, 2) from there, which the turn makes (-2, 4), and so it arrives at (218, 24).
    ExpectNear(mesh.vertices[5].position.XY(), {218, 24});
    ExpectNear(mesh.vertices[5].uv, {0.25f, 1});
}

// A slot's attachment is looked up in the chosen skin and then in the default one. A name that
// neither has shows nothing and is no error, whereas choosing an unknown skin throws.
TEST(SkeletonTest, ASkinTakesFromTheDefaultOneWhatItLacks) {
    Skeleton skeleton(MakeArm()->Data());
    auto shown = [&](int slot) { return skeleton.Shown(slot) ? skeleton.Shown(slot)->name : "nothing"; };
    EXPECT_EQ(shown(1), "hand");
    skeleton.SetSkin("gloved");
    EXPECT_EQ(shown(1), "glove");
    EXPECT_EQ(shown(0), "sleeve");
    skeleton.GetPose().slots[1].attachment = "foot";
    EXPECT_EQ(shown(1), "nothing");
    skeleton.ResetSlots();
    skeleton.SetSkin("default");
    EXPECT_EQ(shown(1), "hand");
    EXPECT_THROW(skeleton.SetSkin("furred"), UnknownNameError);
}

TEST(SkeletonTest, SlotsAreTintedAndMayAddLight) {
    std::string text = Arm;
    text.replace(text.find("\"hand\"}"), 7,
                 R"("hand", "color": {"r": 1, "g": 0.5, "b": 0, "a": 0.5}, "additive": true})");
    Skeleton skeleton(MakeFigure(text, ArmAtlas, Bitmap(16, 16), "arm")->Data());
    const Mesh mesh = Drawn(skeleton);
    EXPECT_TRUE(mesh.vertices[0].color == Color32::White);
    // The colour is multiplied by its alpha: 1 x 0.5 gives 128 and 0.5 x 0.5 gives 64. For a slot
    // that adds light the alpha itself becomes 0.
    EXPECT_TRUE(mesh.vertices[3].color == (Color32{128, 64, 0, 0}));
}

// Parts of one figure can be attached to others whose bones are in a different order.
TEST(SkeletonTest, ABorrowedMeshFollowsBonesByName) {
    const auto sleeve = MakeArm()->Data()->DefaultSkin()->Find(0, "sleeve");
    const std::string other = R"({"bones": [{"name": "root"}, {"name": "lower", "x": 50}, {"name": "upper", "y": 7}],
        "slots": [{"name": "coat", "bone": "root", "attachment": "coat"}], "skins": [{"name": "default"}]})";
    Skeleton skeleton(MakeFigure(other, ArmAtlas, Bitmap(16, 16), "arm")->Data());
    auto skin = std::make_shared<Skin>("lent");
    // A skin finds its parts by slot number and by the name that the slot asks for, so the sleeve
    // is entered as "coat".
    skin->Set(0, "coat", sleeve);
    skeleton.SetSkin(skin);
    const Mesh mesh = Drawn(skeleton);
    ASSERT_EQ(mesh.vertices.size(), 3u);
    ExpectNear(mesh.vertices[0].position.XY(), {0, 7});
    ExpectNear(mesh.vertices[2].position.XY(), {60, 0});
}

TEST(AtlasTest, MapsPositionsInTrimmedAndRotatedRegions) {
    // Of 10 x 20 pixels, 4 x 8 are left: 2 are missing to the left and 5 below.
    const std::string text =
        "\npage.png\nsize: 100, 50\npicture\n  original: 10, 20\n  offset: 2, 5\n  place: 20, 10, 4, 8\n";
    const struct {
        int degrees;
        Vector2 lowerLeft, upperLeft;
    } cases[] = {
        {0, {20, 18}, {20, 10}}, {90, {28, 14}, {20, 14}}, {180, {24, 10}, {24, 18}}, {270, {20, 10}, {28, 10}}};
    for (const auto& expected : cases) {
        SCOPED_TRACE(expected.degrees);
        Atlas atlas = Atlas::Parse(*MakeFile("a.atlas", text + "  degrees: " + std::to_string(expected.degrees)));
        atlas.FlipV();
        auto pixel = [&](Vector2 place) {
            const Vector2 uv = atlas.Find("picture")->UvAt(place);
            return Vector2(uv.x * 100, (1 - uv.y) * 50);
        };
        // Positions are fractions of the untrimmed picture. 0.2 x 10 = 2 and 0.25 x 20 = 5 are
        // just the offset, the lower left corner of what is left; 0.65 x 20 = 13 is 8 higher, its
        // upper left corner. Unrotated, these lie at the rows 10 + 8 = 18 and 10 of the page.
        ExpectNear(pixel({0.2f, 0.25f}), expected.lowerLeft);
        ExpectNear(pixel({0.2f, 0.65f}), expected.upperLeft);
    }
}

TEST(DamagedFigureTest, ErrorsNameFileAndPosition) {
    const struct {
        std::string from, to, error;
    } cases[] = {
        {"\"x\": 100", "\"x\": \"wide\"",
         "arm.json: engine.SkeletonFile.Bone.x at line 3, column 28: expected a number"},
        {"\"parent\": \"upper\"", "\"parent\": \"lower\"", "arm.json: the bone \"lower\" refers to the bone \"lower\""},
        {"\"bone\": \"lower\"", "\"bone\": \"leg\"", "arm.json: the slot \"hand\" refers to the bone \"leg\""},
        {"{\"name\": \"glove\", \"x\": 10}}}},", "{\"name\": \"ring\"}}}},",
         "arm.json: \"fist\" in the skin \"bare\" shows the picture \"ring\", which the atlas lacks"},
        {"[[0, 1, 2]]", "[[0, 1, 3]]", "arm.json: \"sleeve\" in the skin \"bare\" has a triangle with the point 3"},
        {"[1, 1], ", "", "\"sleeve\" in the skin \"bare\" has not as many weights as points"},
        {"[1, 1], ", "[0, 0], ", "has a point that follows no bone"},
        {"{\"lower\": {\"angle\"", "{\"tail\": {\"angle\"",
         "arm.json: the animation \"bend\" moves a bone or slot that is not there"},
        {"\"Linear\"", "\"Wild\"", "arm.json: engine.SkeletonFile.BoneTrack.angle has no value \"Wild\""},
    };
    for (const auto& damage : cases) {
        std::string text = Arm;
        // If `from` does not occur in `Arm`, find returns npos and replace throws, so no case can
        // go on with an undamaged text.
        text.replace(text.find(damage.from), damage.from.size(), damage.to);
        auto figure = MakeFigure(text, ArmAtlas, Bitmap(16, 16), "arm");
        try {
            figure->Data();
            ADD_FAILURE() << damage.to << " went unnoticed";
        } catch (const Error& error) {
            EXPECT_PRED2([](const std::string& text, const std::string& part) { return text.find(part) != text.npos; },
                         std::string(error.what()), damage.error);
        }
    }
}

TEST(DamagedFigureTest, ErrorsInAnAtlasNameTheLine) {
    const struct {
        std::string text, error;
    } cases[] = {
        {"", "a.atlas at line 1: the name and the size of the page are missing"},
        {"\na.png\n16, 16", "a.atlas at line 3: expected a setting"},
        {"\na.png\nsize: 0, 16", "a.atlas at line 3: a page without a size"},
        {"\na.png\nsize: 16, 16\n  place: 0, 0, 1, 1", "a.atlas at line 4: a setting before the first picture"},
        {"\na.png\nsize: 16, 16\nhand\n  place: 0, 0, 1", "a.atlas at line 5: expected 4 numbers"},
        {"\na.png\nsize: 16, 16\nhand\n  place: 0, 0, 1, 1e9", "a.atlas at line 5: \"1e9\" is no whole number"},
        {"\na.png\nsize: 16, 16\nhand\n  place: 8, 8, 9, 1\nfoot",
         "a.atlas at line 6: the picture \"hand\" does not lie"},
    };
    for (const auto& damage : cases)
        try {
            Atlas::Parse(*MakeFile("a.atlas", damage.text));
            ADD_FAILURE() << damage.text << " went unnoticed";
        } catch (const Error& error) {
            EXPECT_TRUE(std::string_view(error.what()).starts_with(damage.error)) << error.what();
        }
}

// A damaged file either results in a figure that can be drawn, or throws an error.
TEST(DamagedFigureTest, AnyDamageIsSurvived) {
    uint32_t seed = 1;
    auto next = [&](size_t limit) { return (seed = seed * 1664525 + 1013904223) / 7 % limit; };
    int readable = 0;
    for (int round = 0; round < 1500; ++round) {
        std::string text = Arm, atlas = ArmAtlas;
        for (std::string* file : {&text, &atlas})
            for (size_t damages = next(3); damages > 0; --damages) {
                const size_t start =
                    file == &atlas ? ArmAtlas.find("size") : 0; // another picture would only be missing
                // Puts up to five characters in the place of up to five others, so a round can
                // insert, delete or overwrite. Lengths that reach past the end are cut by replace
                // and substr.
                const size_t place = start + next(file->size() - start), length = next(6);
                file->replace(place, length, file->substr(next(file->size()), next(6)));
            }
        try {
            auto figure = MakeFigure(text, atlas, Bitmap(16, 16), "arm");
            Skeleton skeleton(figure->Data());
            Drawn(skeleton);
            ++readable;
        } catch (const Error&) {
        }
    }
    // Without this the test would also pass if every round threw and nothing was ever drawn.
    EXPECT_GT(readable, 100);
}

} // namespace
