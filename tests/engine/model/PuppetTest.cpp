/*
 * Builds a small puppet from text and checks how motions, expressions, blinking and springs change
 * its pose, then renders the sample characters in search of gaps. The components sit on one object
 * and do their work while the application runs frames; tests set values through StoredPose and
 * read the outcome through Pose or the touch areas. Motions and expressions are written as text
 * too and read by ReadInto, field by field.
 */
#include "engine/app/Application.h"
#include "engine/core/GameObject.h"
#include "engine/core/Time.h"
#include "engine/model/puppet/PuppetFace.h"
#include "engine/model/puppet/PuppetFile.h"
#include "engine/model/puppet/PuppetMotionPlayer.h"
#include "engine/model/puppet/PuppetSecondaryMotion.h"
#include "engine/scene/AssetStore.h"
#include "engine/scene/ValueReader.h"
#include "tests/engine/Allocations.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

// Works for any record that has a FieldsOf, which is how files, assets and components can all be
// filled from text.
void ReadInto(auto& record, std::string_view text) {
    ValueReader().ReadFields(ParseTextTree(text, "test").entries, FieldsOf(record));
}

/// A square of 1 x 1 units whose upper edge "Turn" shears by half a unit, and an eye that closes.
constexpr std::string_view Square = R"(
parameters = [{name: Turn, min: -1}, {name: EyesOpen, rest: 1}, {name: Calm, rest: 1}, {name: Smile}, {name: Sad}, {name: Hair, min: -1}]
warps =
    - name=shear parameter=Turn weight={-1: [-1, Linear], 1: 1} area=[0, 0, 100, 100] columns=2 offsets=[[0, 0], [0, 0], [50, 0], [50, 0]]
parts =
    - picture=skin area=[0, 0, 100, 100] columns=2 rows=[[0, 2], [0, 2]] warps=[shear] touchArea=Body
    - picture=skin area=[0, 0, 20, 20] opacity={EyesOpen: {0: 0, 1: 1}} touchArea=Eye
)";

// The atlas has the single picture "skin", so a part that asks for another one cannot be built.
std::shared_ptr<PuppetData> Build(std::string text) {
    PuppetFile file;
    ReadInto(file, text);
    return file.Build(Atlas::Parse(TextAsset("test\nskin.png\nsize: 8, 8\nskin\n  place: 0, 0, 8, 8\n")));
}

template <class T> std::shared_ptr<T> Make(std::string_view text) {
    auto asset = std::make_shared<T>();
    ReadInto(*asset, text);
    return asset;
}

class PuppetTest : public testing::Test {
  protected:
    PuppetTest() { puppet.SetData(Build(std::string(Square))); }

    // Counts on 60 frames a second. Rounding keeps a product slightly below a whole number from
    // losing a frame.
    void Wait(double seconds) {
        for (int frame = 0; frame < std::lround(seconds * 60); ++frame)
            application.RunFrame();
    }
    float Value(std::string_view parameter) const { return puppet.Pose().Get(parameter); }

    // The order matters: the application comes first, then the object, then the components that
    // are added to it.
    Application application{{.headless = true}};
    GameObject& object = GameObject::Create("Puppet");
    Puppet& puppet = object.AddComponent<Puppet>();
    PuppetMotionPlayer& player = object.AddComponent<PuppetMotionPlayer>();
};

TEST_F(PuppetTest, TouchAreasFollowThePose) {
    object.transform().SetPosition({10, 0, 0});
    // The eye comes after the body in the list and lies in front of it, so it wins where both are
    // hit.
    EXPECT_EQ(puppet.TouchAreaAt({10.1f, 0.1f}), "Eye");
    EXPECT_EQ(puppet.TouchAreaAt({10.1f, 0.9f}), "Body");
    EXPECT_EQ(puppet.TouchAreaAt({11.4f, 0.9f}), "");

    puppet.StoredPose().Set("Turn", 5); // clamped to 1
    puppet.StoredPose().Set("EyesOpen", 0);
    Wait(0.1);
    // An eye with opacity 0 cannot be touched, and the touch goes through to the body behind it.
    EXPECT_EQ(puppet.TouchAreaAt({10.1f, 0.1f}), "Body");
    // At a height of 0.9 the shear moves the body by 0.9 * 0.5 = 0.45. It then reaches from 10.45
    // to 11.45, which is why 10.1 misses, 11.4 hits and 11.5 misses.
    EXPECT_EQ(puppet.TouchAreaAt({10.1f, 0.9f}), "");
    EXPECT_EQ(puppet.TouchAreaAt({11.4f, 0.9f}), "Body");
    EXPECT_EQ(puppet.TouchAreaAt({11.5f, 0.9f}), "");
}

TEST_F(PuppetTest, MalformedFilesAreRefused) {
    // Each pair puts one mistake into a fresh copy of the square: unknown names, three offsets for
    // two columns, no columns, a corner beyond the last column, far too many columns, and a
    // minimum above the maximum.
    const std::pair<std::string_view, std::string_view> mistakes[] = {
        {"parameter=Turn", "parameter=Spin"},     {"warps=[shear]", "warps=[bend]"},
        {"picture=skin", "picture=fur"},          {"[50, 0], [50, 0]", "[50, 0]"},
        {"columns=2 off", "columns=0 off"},       {"[0, 2]]", "[0, 3]]"},
        {"columns=2 rows", "columns=99999 rows"}, {"min: -1", "min: 2"}};
    for (const auto& [right, wrong] : mistakes) {
        std::string text(Square);
        EXPECT_THROW(Build(text.replace(text.find(right), right.size(), wrong)), Error) << wrong;
    }
}

TEST_F(PuppetTest, AMotionFadesInAndOnlyTheLastOneReportsItsEnd) {
    int ends = 0;
    player.OnEnded().Subscribe([&] { ++ends; });
    // Without a fade the value is there in full at once. A curve for a parameter that the puppet
    // lacks does no harm.
    player.Play(Make<PuppetMotion>("length = 0.6\nfadeTime = 0\ncurves = {Turn: {0: 1}, Unknown: {0: 1}}"));
    Wait(0.5);
    EXPECT_EQ(Value("Turn"), 1);

    const auto other = Make<PuppetMotion>("length = 1\nfadeTime = 0.4\ncurves = {Smile: {0: 1}}");
    // The first motion still has 0.1 seconds to run, so one of normal priority is turned away and
    // only Force replaces it.
    EXPECT_FALSE(player.Play(other, MotionPriority::Normal));
    EXPECT_TRUE(player.Play(other, MotionPriority::Force));
    Wait(0.2);
    EXPECT_NEAR(Value("Turn"), 0.5, 0.01) << "what the new motion does not move returns to rest";
    EXPECT_NEAR(Value("Smile"), 0.5, 0.01);
    // The first motion would have ended by now, but it was replaced and must not report.
    EXPECT_EQ(ends, 0);
    Wait(1);
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(Value("Smile"), 1) << "the last pose is held";

    EXPECT_TRUE(player.Play(Make<PuppetMotion>("isLooping = true\ncurves = {Turn: {0: [0, Linear], 1: 1}}"),
                            MotionPriority::Idle));
    Wait(2.25);
    // A round lasts one second, so 2.25 seconds end a quarter into the third, and a looping motion
    // reports no end.
    EXPECT_NEAR(Value("Turn"), 0.25, 0.01);
    EXPECT_EQ(ends, 1);
}

TEST_F(PuppetTest, InterruptedExpressionsAlwaysAddUpToOneFace) {
    auto& faces = object.AddComponent<PuppetExpressions>();
    // Each of these faces adds up to 1, because Calm rests at 1 and the other two trade it for
    // Smile or Sad. The sum therefore stays at 1 during a fade only if the weights of the faces do
    // as well.
    faces.SetList({Make<PuppetExpression>("offsets = {}"), Make<PuppetExpression>("offsets = {Calm: -1, Smile: 1}"),
                   Make<PuppetExpression>("offsets = {Calm: -1, Sad: 1}")});
    for (int index : {0, 1, 2, 0, 2}) {
        // Changes the face every three frames, long before a fade is over, so that several faces
        // are mixed at once.
        faces.SetCurrentIndex(index);
        Wait(0.05);
        EXPECT_NEAR(Value("Calm") + Value("Smile") + Value("Sad"), 1, 1e-5);
    }
    // Proves that the changes really did interrupt each other: a rest of the smile is still fading
    // out.
    EXPECT_GT(Value("Smile"), 0);
    Wait(0.2);
    EXPECT_EQ(Value("Sad"), 1);
    EXPECT_EQ(Value("Calm"), 0);
}

TEST_F(PuppetTest, BlinksNowAndThenWithoutLeavingATrace) {
    auto& blink = object.AddComponent<PuppetEyeBlink>();
    int closedFrames = 0;
    // Blinks come at irregular times, so 20 seconds are watched and the bounds on the number of
    // closed frames are wide.
    for (int frame = 0; frame < 20 * 60; ++frame) {
        application.RunFrame();
        closedFrames += Value("EyesOpen") < 0.1f;
    }
    EXPECT_GT(closedFrames, 6);
    EXPECT_LT(closedFrames, 80);
    // Waits for the next blink, so that the component is switched off while the eyes are closed,
    // when a value left behind would show.
    while (Value("EyesOpen") > 0.1f)
        application.RunFrame();
    blink.SetEnabled(false);
    application.RunFrame();
    EXPECT_EQ(Value("EyesOpen"), 1);
}

TEST_F(PuppetTest, HairLagsAndSettlesEvenInLongFrames) {
    auto& spring = object.AddComponent<PuppetSpring>();
    ReadInto(spring, "inputs = {Turn: 1}\noutput = Hair");
    Wait(0.1);
    puppet.StoredPose().Set("Turn", 0.5f);
    Wait(0.05);
    // The hair swings against the turn at first, which is what lagging behind means here.
    EXPECT_LT(Value("Hair"), -0.3f);
    // Stretches the 60th of a second of a frame to half a second. A spring calculated in one plain
    // step of that length would swing ever wider instead of settling.
    Time::SetScale(30);
    Wait(0.2);
    // The scale is shared state and would speed up the tests that follow.
    Time::SetScale(1);
    EXPECT_NEAR(Value("Hair"), 0, 0.001);
}

TEST_F(PuppetTest, AFrameAllocatesNothing) {
    player.Play(Make<PuppetMotion>("isLooping = true\ncurves = {Turn: {0: 0, 1: 1}}"));
    Wait(0.1);
    // Called directly, so that only the work of the puppet is counted and not that of the whole
    // application.
    EXPECT_EQ(CountAllocations([&] { puppet.LateUpdate(); }), 0);
}

/// Every sample character in the most extreme poses.
TEST(PuppetPictureTest, NoGapOpensBetweenForeheadAndLegs) {
    constexpr int Side = 400;
    Application application{{.headless = true, .draw = true}};
    const std::string folder = "content/bundles/models/puppets";
    const auto store = std::make_shared<AssetStore>(std::make_shared<AssetFolder>(folder));
    auto& puppet = GameObject::Create("Puppet").AddComponent<Puppet>();
    auto& camera = GameObject::Create("Camera").AddComponent<Camera>();
    camera.transform().SetPosition({0, 0, -10});
    camera.SetOrthographic(true);
    camera.SetOrthographicSize(0.5f);
    camera.SetTarget(std::make_shared<RenderTexture>(Side, Side));

    int count = 0;
    // The folder is searched, so a new character whose file name ends in "_stage.puppet" is tested
    // without a change here.
    for (const auto& file : std::filesystem::directory_iterator(folder)) {
        if (!file.path().string().ends_with("_stage.puppet"))
            continue;
        ++count;
        puppet.SetData(store->Load<PuppetData>(file.path().stem()));
        // Goes through the four combinations of the extremes, as a gap may open only when a turn
        // and a nod come together.
        for (const float turn : {-1.f, 1.f})
            for (const float nod : {-1.f, 1.f}) {
                for (const char* parameter : {"HeadTurn", "HeadTilt", "BodyTurn", "HairSwing"})
                    puppet.StoredPose().Set(parameter, turn);
                for (const char* parameter : {"HeadNod", "Lean", "Arms"})
                    puppet.StoredPose().Set(parameter, nod);
                // No frame of the application runs here, so the stored pose has to be brought into
                // the picture by hand before the camera renders.
                puppet.LateUpdate();
                camera.Render();
                const Bitmap picture = camera.Target()->Read();
                int gaps = 0;
                // Looks down the middle column through the middle half of the picture, rows 100 to
                // 299. An alpha slightly below 255 is tolerated, so smoothed edges do not count as
                // gaps.
                for (int y = Side / 4; y < Side * 3 / 4; ++y)
                    gaps += picture.At(Side / 2, y).a < 250;
                EXPECT_EQ(gaps, 0) << file.path() << ", turn " << turn << ", nod " << nod;
                // A point near the left edge must be empty. Otherwise an opaque background would
                // hide every gap and the check above would prove nothing.
                EXPECT_EQ(picture.At(Side / 10, Side / 2).a, 0);
            }
    }
    // Without this the test would also pass if no character had been found.
    EXPECT_GT(count, 0);
}

} // namespace
