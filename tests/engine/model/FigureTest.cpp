/*
 * Draws figures on a canvas and in the world and compares them with kept pictures, then checks
 * fading, memory use and the handling of damaged figures. The picture tests put several figures
 * side by side, stop each at a chosen moment of a motion and render a single frame. FigureGraphic
 * and FigureRenderer are both driven through their common base Figure, whose player holds the
 * motion.
 */
#include "engine/app/Application.h"
#include "engine/core/GameObject.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/model/FigureGraphic.h"
#include "engine/model/FigureRenderer.h"
#include "engine/model/SkeletonReader.h"
#include "engine/ui/Canvas.h"
#include "tests/engine/Allocations.h"
#include "tests/engine/PictureCheck.h"
#include "tests/engine/model/FigureFixture.h"

using namespace engine;

namespace {

/// Ilka, with the motions "idle", "dance" and "jump"; 1200 high before she is scaled.
std::shared_ptr<SkeletonAsset> MakeIlka(float scale) {
    // A relative path, so the tests have to be started in the folder that contains "tests".
    const std::string folder = "tests/engine/model/figure/";
    auto read = [&](const std::string& name) {
        std::stringstream text;
        text << std::ifstream(folder + name, std::ios::binary).rdbuf();
        return text.str();
    };
    auto ilka =
        MakeFigure(read("ilka.json"), read("ilka.atlas"), Bitmap::Decode(read("ilka.png"), "ilka"), "ilka", scale);
    for (const char* name : {"dance", "jump"}) {
        // A motion file holds the bare members of an object, so the braces around them are added
        // here.
        const std::string file = "{" + read("Animations/" + std::string(name) + ".motion.txt") + "}";
        JsonReader text(file);
        // BeginObject has to run before the first NextMember, and the comma puts it into the
        // initialiser. NextMember then fills in the name of each motion until the object ends.
        for (std::string motion = (text.BeginObject(), ""); text.NextMember(motion);)
            ilka->Data()->AddMotion(ReadMotion(text, motion));
    }
    return ilka;
}

// Stops the figure at a moment of a motion. The first Advance after Play shows the first frame
// whatever its length, so a separate step of 0 is needed before the second one moves on by the
// full time. Speed 0 keeps the pose when the application runs its frame.
void PlayUntil(Figure& figure, std::string_view motion, float time) {
    figure.Player()->Play(motion);
    figure.Player()->Advance(0);
    figure.Player()->Advance(time);
    figure.SetSpeed(0);
}

constexpr std::pair<std::string_view, float> Moments[] = {
    {"idle", 1.36f}, {"dance", 0.9f}, {"dance", 2.25f}, {"jump", 0.26f}, {"jump", 0.62f}};

TEST(FigurePictureTest, MovesOnACanvas) {
    Application application{{.headless = true, .draw = true}};
    Screen::SetResolution(960, 320);
    auto& canvas = GameObject::CreateRect("Canvas").AddComponent<Canvas>();
    canvas.SetReferenceSize({960, 320});
    const auto ilka = MakeIlka(0.2f);
    // Five figures at a distance of 185 reach from -395 to 345.
    float x = -395;
    for (auto [motion, time] : Moments) {
        GameObject& object = GameObject::CreateRect("Ilka", &canvas.transform());
        object.rect().SetAnchoredPosition({x, -140});
        auto& figure = object.AddComponent<FigureGraphic>();
        figure.Show(ilka);
        PlayUntil(figure, motion, time);
        x += 185;
    }
    application.RunFrame();
    ExpectLikeKept(Screen::Target()->Read(), "model/canvas.png");
    // Leaves the screen at the size that FadesAsAWhole relies on when it walks over 1920 x 1080
    // pixels.
    Screen::SetResolution(1920, 1080);
}

TEST(FigurePictureTest, MovesInTheWorld) {
    Application application{{.headless = true, .draw = true}};
    Screen::SetResolution(960, 320);
    auto& camera = GameObject::Create("Camera").AddComponent<Camera>();
    camera.SetBackground(Color::Parse("#8aa"));
    camera.transform().SetPosition({0, 1.2f, -2.5f});
    const auto ilka = MakeIlka(0.002f);
    float x = -3.6f;
    for (auto [motion, time] : Moments) {
        GameObject& object = GameObject::Create("Ilka");
        // The figures stand in an arc: those at the ends, at x -3.6 and 3.6, are 0.54 further back
        // and turned by 28.8 degrees, so the kept picture also covers perspective and slanted
        // views.
        object.transform().SetPosition({x, 0, std::abs(x) * 0.15f});
        object.transform().SetRotation(Quaternion::FromEuler({0, x * 8, 0}));
        auto& figure = object.AddComponent<FigureRenderer>();
        figure.Show(ilka);
        PlayUntil(figure, motion, time);
        x += 1.8f;
    }
    application.RunFrame();
    ExpectLikeKept(Screen::Target()->Read(), "model/world.png");
    Screen::SetResolution(1920, 1080);
}

// Its arms would be seen through its body.
TEST(FigurePictureTest, FadesAsAWhole) {
    Application application{{.headless = true, .draw = true}};
    GameObject& object =
        GameObject::CreateRect("Arm", &GameObject::CreateRect("Canvas").AddComponent<Canvas>().transform());
    auto& figure = object.AddComponent<FigureGraphic>();
    std::string arm = Arm;
    arm.replace(arm.find("\"x\": 10}"), 8, "\"x\": 0, \"width\": 40, \"height\": 40}"); // the hand lies on the sleeve
    figure.Show(MakeFigure(arm, ArmAtlas, Bitmap(16, 16, Color32::White), "arm", 3));
    figure.SetAlpha(0.5f);
    application.RunFrame();
    const Bitmap picture = Screen::Target()->Read();
    // Red alone is enough to compare, since the picture of the arm is white.
    const auto [least, most] = std::minmax_element(picture.Pixels(), picture.Pixels() + 1920 * 1080,
                                                   [](Color32 a, Color32 b) { return a.r < b.r; });
    EXPECT_EQ(least->r, 0);
    // White at half alpha over black gives 128. If the parts were blended one after the other, a
    // place covered by two would reach 0.5 + 0.5 * 0.5 = 0.75, or 191, and the brightest pixel
    // would give it away.
    EXPECT_NEAR(most->r, 128, 1);
}

TEST(FigureTest, AllocatesNothingWhileItMoves) {
    Application application{{.headless = true}};
    auto& inWorld = GameObject::Create("Ilka").AddComponent<FigureRenderer>();
    auto& onCanvas =
        GameObject::CreateRect("Ilka", &GameObject::CreateRect("Canvas").AddComponent<Canvas>().transform())
            .AddComponent<FigureGraphic>();
    const auto ilka = MakeIlka(1);
    // A braced list needs one element type, hence the casts to the common base.
    for (Figure* figure : {static_cast<Figure*>(&inWorld), static_cast<Figure*>(&onCanvas)}) {
        figure->Show(ilka);
        figure->Player()->Play("idle", 0, true);
        // A frame with "idle" lets it really begin, so that "dance" replaces a motion that is
        // already showing.
        application.RunFrame();
        figure->Player()->Play("dance", 0, true);
    }
    // Warms up before the count, so that buffers which grow on first use have reached their size.
    // Both motions loop, so the figures are still moving while allocations are counted.
    for (int frame = 0; frame < 400; ++frame)
        application.RunFrame();
    EXPECT_EQ(CountAllocations([&] {
                  for (int frame = 0; frame < 400; ++frame)
                      application.RunFrame();
              }),
              0);
}

TEST(FigureTest, ADamagedFigureKeepsThePreviousOne) {
    Application application{{.headless = true}};
    auto& figure = GameObject::Create("Arm").AddComponent<FigureRenderer>();
    figure.Show(MakeArm());
    const auto skeleton = figure.GetSkeleton();
    // The skeleton text breaks off after its first brace, so loading fails while the earlier arm
    // is still shown.
    EXPECT_THROW(figure.Show(MakeFigure("{", ArmAtlas, Bitmap(16, 16), "arm")), Error);
    // The arm has the skins "bare" and "gloved" only. The name is accepted here and looked up by
    // the next Show, which is the call that throws.
    figure.SetFirstSkin("furred");
    EXPECT_THROW(figure.Show(MakeArm()), UnknownNameError);
    EXPECT_EQ(figure.GetSkeleton(), skeleton);
    // Each call of MakeArm builds new data, so this skeleton does not share the data of the figure
    // shown, and it is refused although the content is equal.
    EXPECT_THROW(figure.SetSkeleton(std::make_shared<Skeleton>(MakeArm()->Data())), Error);
    // After three refusals the previous figure must still be complete enough to get through a
    // frame.
    application.RunFrame();
}

} // namespace
