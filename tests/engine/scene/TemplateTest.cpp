/*
 * Exercises the text form of scenes: how values reach fields, how words place rectangles, how
 * templates nest and how scenes load and unload. Most tests hand a text to Make, which stores it
 * as Test.scene, loads it through a new store and instantiates it. They then compare the resulting
 * objects and the list of errors, which grows over a whole test and is therefore expected to be
 * empty after good input. The last tests go through the built-in store and SceneFiles instead,
 * where loading takes frames.
 */
#include "engine/scene/Template.h"

#include "SceneTest.h"
#include "engine/core/Scene.h"
#include "engine/core/Stream.h"
#include "engine/scene/SceneFiles.h"

using namespace engine;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsSupersetOf;

namespace {

ENUM(Mood, Calm, Loud)

class Settings : public Asset {
  public:
    Vector2 size{10, 20};
    int count = 3;
    FIELDS(size, count)
};

// The order in FIELDS matters: a list such as [3, Loud, Last] fills duration, mood and settings by
// position.
struct Motion {
    float duration = 0;
    Mood mood = Mood::Calm;
    std::shared_ptr<Settings> settings;
    FIELDS(duration, mood, settings)
};

class Plate : public Component {
  public:
    Color color;
    std::string text;
    FIELDS(color, text)
};

// Holds one field for each kind of value that a text can set. The plate and the object are
// optional, so a text that doesn't mention them leaves them null.
class Everything : public Component {
  public:
    bool flag = false;
    uint8_t small = 0;
    Mood mood = Mood::Calm;
    double exact = 0;
    std::string text;
    std::vector<uint8_t> bytes;
    Vector3 place;
    Quaternion turn;
    std::vector<int> numbers;
    std::array<float, 3> three{};
    std::map<std::string, int> byName;
    std::optional<int> maybe;
    std::variant<int, std::string> oneOf;
    Motion motion;
    std::vector<Motion> motions;
    ReactiveProperty<int> value{0};
    DateTime date;
    TimeSpan wait;
    Ptr<Plate> plate;
    Ptr<GameObject> object;
    std::vector<Ptr<Plate>> plates;
    std::shared_ptr<Settings> settings;

    FIELDS(flag, small, mood, exact, text, bytes, place, turn, numbers, three, byName, maybe, oneOf, motion, motions,
           value, date, wait, optional(plate), optional(object), plates, settings)
};

/// Counts the plates that are there when it wakes.
class Seeker : public Component {
  public:
    size_t seen = 0;
    // The search covers all open scenes, so the number includes plates of scenes that were loaded
    // earlier.
    void Awake() override { seen = Scenes::FindAll<Plate>().size(); }
};

} // namespace

COMPONENT(Plate)
COMPONENT(Seeker)
COMPONENT(Everything)

namespace {

class TemplateTest : public SceneTest {
  protected:
    // Replaces Test.scene on each call. The store must be a new one, since one that had already
    // loaded "Test" could hand out the former text.
    GameObject& Make(std::string text) {
        AddFile("Test.scene", std::move(text));
        return FreshStore()->Load<Template>("Test")->Instantiate();
    }
};

TEST_F(TemplateTest, FillsFieldsOfEveryKind) {
    // Has to exist before Make, which loads the settings along with the template.
    AddFile("Small.settings", "size = [1, 2]\n");
    // A bare word such as flag sets a bool to true. References are paths from the object that
    // holds the component, or from the root if they begin with a slash. In oneOf the key is the
    // index of the alternative, so 1 chooses the string.
    auto& root = Make(R"(
Root
    # every kind of value
    @Everything  flag small=200 mood=Loud exact=0.1 text="a \"b\"\n" bytes=xyz  place=[1, 2, 3]
        turn=90  numbers=[1, -2]  three=[1, 2]  byName={a: 1, "b c": 2}  maybe=5  oneOf={1: word}
        motion = {duration: 0.5, mood: Loud}
        motions =
            - duration=1
            - duration=2
              mood=Loud
            - [3, Loud]
        date="2026-02-01 8:05"  wait=motion.toast_stay
        value=7  plate=Inner/Plate  object=Inner  plates=[Inner/Plate, /Second]  settings=Small
    Inner
        Plate
            @Plate  color=primary  text=first
    Second
        @Plate  color="#FF000080"
)");
    EXPECT_THAT(errors, ElementsAre());
    auto& all = *root.GetComponent<Everything>();
    EXPECT_TRUE(all.flag);
    EXPECT_EQ(all.small, 200);
    EXPECT_EQ(all.mood, Mood::Loud);
    // Exact equality holds only if the number is read as a double; 0.1 read as a float and widened
    // would differ.
    EXPECT_EQ(all.exact, 0.1);
    EXPECT_EQ(all.text, "a \"b\"\n");
    EXPECT_EQ(all.bytes, (std::vector<uint8_t>{'x', 'y', 'z'}));
    EXPECT_EQ(all.place, Vector3(1, 2, 3));
    // A single number for a turn is an angle in degrees about the z axis: 90 takes the x axis to
    // the y axis, up to rounding.
    EXPECT_NEAR((all.turn * Vector3(1, 0, 0)).y, 1, 1e-6);
    EXPECT_THAT(all.numbers, ElementsAre(1, -2));
    // A list shorter than the array leaves the remaining elements as they were.
    EXPECT_THAT(all.three, ElementsAre(1, 2, 0));
    EXPECT_EQ(all.byName, (std::map<std::string, int>{{"a", 1}, {"b c", 2}}));
    EXPECT_EQ(all.maybe, 5);
    EXPECT_EQ(std::get<std::string>(all.oneOf), "word");
    EXPECT_EQ(all.motion.duration, 0.5f);
    ASSERT_EQ(all.motions.size(), 3u);
    EXPECT_EQ(all.motions[1].mood, Mood::Loud);
    EXPECT_EQ(all.motions[2].duration, 3);
    EXPECT_EQ(all.value.Value(), 7);
    EXPECT_EQ(all.date, DateTime(2026, 2, 1, 8, 5));
    // The text gives a name, motion.toast_stay, instead of a number. It is defined in the real
    // assets, as is the colour primary.
    EXPECT_EQ(all.wait, TimeSpan::FromMilliseconds(2400));
    EXPECT_EQ(all.plate->text, "first");
    EXPECT_EQ(all.plate->color, Color::FromBytes(0xFF, 0xC8, 0x57));
    EXPECT_EQ(all.object->Name(), "Inner");
    ASSERT_EQ(all.plates.size(), 2u);
    // The fourth pair of digits is the opacity: 80 in hexadecimal is 128.
    EXPECT_EQ(all.plates[1]->color, Color::FromBytes(255, 0, 0, 128));
    EXPECT_EQ(all.settings->size, Vector2(1, 2));
    // Small.settings doesn't mention count, so the initial 3 remains.
    EXPECT_EQ(all.settings->count, 3);
}

TEST_F(TemplateTest, ListsTheAssetsToPreload) {
    // Assets are named at three places: in a field, by name inside a list entry and by position
    // inside another. Needs must find them all without instantiating anything.
    const std::string text = R"(
Root
    @Everything
        settings=Own
        motions =
            - duration=1 settings=First
            - [3, Loud, Last]
)";
    std::set<std::string> paths;
    for (const AssetRequest& need : Template(ParseTextTree(text, "Test.scene"), "Test.scene").Needs())
        paths.insert(need.path);
    // Only these three are required; the template may list further assets.
    EXPECT_THAT(paths, IsSupersetOf({"Own", "First", "Last"}));
}

TEST_F(TemplateTest, LogsMistakesWithTheirPositionAndBuildsTheRest) {
    auto& root = Make(R"(
Root
    @Everything  small=256  mood=Sad  nothing=1
        exact=1
        motion={duration: fast}
        plate=Inner
        object=Missing/Inner
        settings=[1]
    @Nothing
    Inner  left=wide  green
        @Plate  text=inner  color=bleu
      Crooked
        BelowCrooked
    Open: Parts/Missing
    Last = [1, 2
    Late  width=10 left right
)");
    // The order shows three passes: first the layout of the text, then the objects with their
    // words and templates, and last the fields of components. Line numbers therefore rise within a
    // pass and start again in the next. The line below the crooked one gets no message of its own.
    EXPECT_THAT(errors, ElementsAre("Test.scene:12: it stands deeper than the lines beside it",
                                    "Test.scene:15: \",\" or \"]\" is missing at the end of the line",
                                    "Test.scene:9: Root: there is no component class \"Nothing\", or several with this "
                                    "short name",
                                    "Test.scene:10: Root/Inner: left: a number is expected instead of wide",
                                    "Test.scene:10: Root/Inner: green: it says nothing about an object",
                                    "Test.scene:14: Root/Open: there is no template \"Parts/Missing\"",
                                    "Test.scene:16: Root/Late: two opposite edges and a size contradict one another",
                                    "Test.scene:3: Root: Everything.small: a number that fits 8 bits is expected "
                                    "instead of 256",
                                    "Test.scene:3: Root: Everything.mood: a value of Mood is expected instead of Sad",
                                    "Test.scene:3: Root: Everything.nothing: there is no such field",
                                    "Test.scene:5: Root: Everything.motion: duration: a number is expected instead of "
                                    "fast",
                                    "Test.scene:7: Root: Everything.object: there is no object \"Missing/Inner\"",
                                    "Test.scene:8: Root: Everything.settings: the path of an asset is expected instead "
                                    "of [1]",
                                    "Test.scene:11: Root/Inner: Plate.color: a colour is expected instead of bleu"));
    EXPECT_EQ(root.GetComponent<Everything>()->exact, 1);
    // The wrong colour of this plate doesn't keep its text from being set.
    EXPECT_EQ(root.GetComponent<Everything>()->plate->text, "inner");
    EXPECT_EQ(root.transform().ChildCount(), 3);
}

TEST_F(TemplateTest, PlacesRectangles) {
    struct Case {
        const char* words;
        Rect expected; // inside a parent of 1000 x 500, from its lower left corner
    };
    // Edges are distances from the parent's sides: left 10 and right 20 leave a width of 1000 - 10
    // - 20 = 970, top 30 and bottom 40 a height of 430. A direction without any words is filled
    // entirely, and a size without edges is centred: (1000 - 200) / 2 = 400. x and y then move the
    // result, 400 + 10 and 200 - 20, and the pivot doesn't shift it.
    const Case cases[] = {
        {"", {0, 0, 1000, 500}},
        {"stretch", {0, 0, 1000, 500}},
        {"left=10 right=20 top=30 bottom=40", {10, 40, 970, 430}},
        {"top height=100", {0, 400, 1000, 100}},
        {"top left size=[300, 100]", {0, 400, 300, 100}},
        {"bottom=space.3 right=space.6 width=320 height=size.button", {616, 24, 320, 96}},
        {"size=[200, 100]", {400, 200, 200, 100}},
        {"center size=[200, 100] x=10 y=-20 pivot=[0, 0]", {410, 180, 200, 100}},
        {"top center width=200 height=50", {400, 450, 200, 50}},
        {"left=100 width=200", {100, 0, 200, 500}},
    };
    for (const Case& test : cases) {
        auto& root = Make("Root  size=[1000, 500]\n    Inner  " + std::string(test.words));
        auto& inner = root.transform().Child(0).gameObject().rect();
        Rect rect = inner.Rect();
        // Rect is measured from the object's own pivot and LocalPosition from the parent's, so the
        // parent's corner is subtracted to get a distance from its lower left. With both pivots in
        // the middle, a centred 200 x 100 gives -100 + 0 + 500 = 400.
        Vector2 corner = rect.Min() + inner.LocalPosition().XY() - root.rect().Rect().Min();
        EXPECT_EQ((Rect{corner.x, corner.y, rect.width, rect.height}), test.expected) << test.words;
        EXPECT_THAT(errors, ElementsAre()) << test.words;
    }
    // Without a size the pivot goes to the named corner, so that the object grows to the right and
    // downwards from there.
    auto& growing = Make("Root\n    Inner  top left").transform().Child(0).gameObject().rect();
    EXPECT_EQ(growing.Pivot(), Vector2(0, 1));
}

TEST_F(TemplateTest, ComponentsThatNeedARectangleAddIt) {
    // Only the object with the image gets a rectangle; its parent and its sibling stay plain.
    auto& root = Make("Root  at=[1, 2, 3]\n    Inner\n    Picture\n        @Image\n");
    EXPECT_FALSE(root.transform().IsRect());
    EXPECT_FALSE(root.transform().Child(0).IsRect());
    EXPECT_TRUE(root.transform().Child(1).IsRect());
}

TEST_F(TemplateTest, ATemplateChangesTheOneThatItContains) {
    // Two children share the name Left, to show which of them a path or a change means.
    AddFile("Parts/Pair.scene", R"(
Pair  top height=50
    @Everything  plate=Left  exact=1  text="{name}!"
    Left
        @Plate  text=left  color=sky
    Left
        @Plate  text="second left"
)");
    // What stands below the line of the nested template changes its objects by name. Left changes
    // the first child of that name, while Right matches none and is added at the end.
    auto& root = Make(R"(
Root
    BuyNow: Parts/Pair  height=80
        @Everything  exact=2
        Left
            @Plate  text=changed
        Right
            @Plate  text=added
    Other: Parts/Pair
)");
    EXPECT_THAT(errors, ElementsAre());
    auto& pair = root.transform().Child(0).gameObject();
    EXPECT_EQ(pair.rect().Size().y, 80);
    // The new height replaced 50, but the word top from the inner file still anchors the object to
    // the upper edge.
    EXPECT_EQ(pair.rect().AnchorMin(), Vector2(0, 1));
    auto& everything = *pair.GetComponent<Everything>();
    EXPECT_EQ(everything.exact, 2);
    // {name} is the name given where the template is used, as words: BuyNow becomes "Buy now".
    EXPECT_EQ(everything.text, "Buy now!");
    EXPECT_EQ(everything.plate->text, "changed");
    // Only the text was changed, so the colour sky from the inner file remains.
    EXPECT_EQ(everything.plate->color, Color::FromBytes(0x6F, 0xB7, 0xFF));
    std::vector<std::string> texts;
    for (auto& plate : pair.GetComponentsInChildren<Plate>())
        texts.push_back(plate->text);
    EXPECT_THAT(texts, ElementsAre("changed", "second left", "added"));
    // Changes apply to one use only: the second has the template's own text.
    EXPECT_EQ(root.transform().Child(1).GetComponent<Everything>()->plate->text, "left");
}

TEST_F(TemplateTest, OneThatContainsItselfEnds) {
    // The circle goes through two files, so comparing a template with its direct parent alone
    // wouldn't find it.
    AddFile("A.scene", "A\n    Inner: B\n");
    AddFile("B.scene", "B\n    Inner: A\n");
    EXPECT_TRUE(Await(AssetStore::BuiltIn()->LoadAsync<Template>("A")));
    EXPECT_THAT(errors, testing::Each(HasSubstr("contains itself")));
    // Each also passes for an empty list, so this makes sure that something was logged.
    EXPECT_FALSE(errors.empty());
}

TEST_F(TemplateTest, ScenesLoadBesideOthersWithAllTheirObjectsBeforeAnyWakes) {
    // A scene may have several roots. The camera stands before the house, so its Awake would miss
    // the plate if objects woke as they were made.
    AddFile("Scenes/Town.scene", "Camera  at=[0, 0, -10]\n    @Seeker\nHouse\n    @Plate\n");
    Ptr<Scene> first = Await(SceneFiles::LoadAsync("Town")), second = Await(SceneFiles::LoadAsync("Town"));
    EXPECT_THAT(Scenes::All(), ElementsAre(first.Get(), second.Get()));
    ASSERT_EQ(second->Roots().size(), 2u);
    // One plate is from the first Town and one from this scene, whose house must therefore exist
    // before the camera wakes.
    EXPECT_EQ(second->Roots()[0]->GetComponent<Seeker>()->seen, 2u);
    EXPECT_EQ(second->Roots()[0]->LocalPosition(), Vector3(0, 0, -10));
    EXPECT_FALSE(second->Roots()[0]->IsRect());

    auto unloading = SceneFiles::UnloadAsync(first);
    // One frame has to be enough for unloading to end.
    application.RunFrame();
    EXPECT_TRUE(unloading.IsDone());
    EXPECT_THAT(Scenes::All(), ElementsAre(second.Get()));
    // Without a class to generate it from, a scene that has no file is an error and not null.
    EXPECT_THROW(Await(SceneFiles::LoadAsync("Nowhere")), Error);
}

} // namespace
