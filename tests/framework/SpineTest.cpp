/*
 * Checks how skeletal figures are loaded, animated, dressed in parts and drawn, both in the
 * interface and in the world. A loader that reads a folder of sample files, and can replace or
 * withhold each of them, feeds the controllers and counts what they ask for. Loading runs as tasks
 * that need frames to go on, so the tests pass them to a helper that runs frames until the task
 * ends and hands back its error text. The remaining checks look at the skeleton, the logged errors
 * or a kept picture.
 */
#include "engine/draw/Screen.h"
#include "engine/scene/Template.h"
#include "framework/skeletal/AttachableSpineInitializer.h"
#include "framework/skeletal/SpineController.h"
#include "framework/skeletal/SpineExtensions.h"
#include "framework/skeletal/UISpineController.h"
#include "tests/engine/PictureCheck.h"
#include "tests/engine/model/FigureFixture.h"
#include "tests/engine/ui/InterfaceTest.h"

#include <gmock/gmock.h>

using namespace engine;
using namespace Zarodor::Spine;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

/// Loads files from a folder, some of them replaced, and records the requests.
class FigureLoader : public Zarodor::AssetManagement::IAssetLoader {
  public:
    // An entry here wins over the folder, so a test can damage one file and leave the others as
    // they are.
    std::map<std::string, std::optional<std::string>> files; ///< none stands for a missing file
    std::vector<std::string> asked;

    std::optional<std::string> Read(const std::string& path) {
        // Recorded before the lookup, so requests for missing files count too.
        asked.push_back(path);
        if (auto found = files.find(path); found != files.end())
            return found->second;
        std::ifstream file("tests/engine/model/figure/" + path, std::ios::binary);
        if (!file)
            return std::nullopt;
        std::stringstream text;
        text << file.rdbuf();
        return text.str();
    }
    Task<std::shared_ptr<Asset>> LoadAssetAsync(AssetRequest request) override {
        // The wait of one frame keeps a load from finishing within the call, which lets a test
        // destroy the controller halfway.
        co_await NextFrame();
        auto file = Read(request.path);
        // A missing file is reported as a null asset and not as an exception; naming the file in
        // an error is left to the caller.
        if (!file)
            co_return nullptr;
        // Only requests for a texture are decoded; everything else, skeletons and atlases
        // included, is handed over as text.
        if (request.type == &TypeOf<std::shared_ptr<Texture>>())
            co_return std::make_shared<Texture>(Bitmap::Decode(*file, request.path));
        co_return std::make_shared<TextAsset>(*file);
    }
};

class SpineTest : public InterfaceTest {
  protected:
    explicit SpineTest(Options options = {.headless = true}) : InterfaceTest(std::move(options)) {
        // Collects the lines logged as errors, so that tests can also prove that nothing was
        // logged.
        Log::SetListener([this](LogLevel level, std::string_view line) {
            if (level == LogLevel::Error)
                errors.emplace_back(line);
        });
    }
    // The listener holds a pointer to this fixture and must be gone before the members are.
    ~SpineTest() override { Log::SetListener({}); }

    /// The text of the error that ended it, if one did.
    std::string Finish(Task<> task) {
        // Stays empty if the task succeeds, which is why the tests compare with "".
        std::string error;
        // The wrapper catches the error inside the coroutine, so a failing task ends like a
        // successful one and the loop below can wait for both in the same way.
        Task<> finished = Hold([&](Held) -> Task<> {
            try {
                co_await task;
            } catch (const Error& e) {
                error = e.what();
            }
        });
        // The limit of 100 frames turns a task that hangs into a failed expectation instead of an
        // endless test.
        for (int frame = 0; frame < 100 && !finished.IsDone(); ++frame)
            Frames(1);
        EXPECT_TRUE(finished.IsDone());
        return error;
    }
    int Asked(std::string_view path) const { return int(std::ranges::count(loader->asked, path)); }
    std::string Shown(std::string_view slot) const {
        // Looks at what the slot shows at this moment, which motions and skins both change.
        const Attachment* shown = figure.GetSkeleton()->Shown(figure.GetSkeleton()->Data()->FindSlot(slot));
        return shown ? shown->name : "nothing";
    }

    /// Creates an object with a controller, as a scene would.
    template <class T> T& Make() {
        return Template::GenerateFor(ClassOf<T>())->template Instantiate<T>(&canvas.transform());
    }

    // The order of these members matters: the figure is taken from the controller, which must have
    // been made before it.
    UISpineController& controller = Make<UISpineController>();
    FigureGraphic& figure = *controller.GetComponent<FigureGraphic>();
    std::shared_ptr<FigureLoader> loader = std::make_shared<FigureLoader>();
    std::vector<std::string> errors;
};

TEST_F(SpineTest, ShowsAModelAndPlaysItsMotions) {
    // Before a model is loaded there is nothing to animate, and the call says so by throwing.
    EXPECT_THROW(controller.SetAnimation("idle", 0, true), Error);
    EXPECT_EQ(Finish(controller.InitializeAsync(loader, "ilka", {"party"}, 0.5f)), "");
    // The factor 0.5 passed above is multiplied by the template's 0.4.
    EXPECT_FLOAT_EQ(figure.GetSkeleton()->Data()->Scale(), 0.2f) << "0.4 comes from the template";

    bool hasEnded = false;
    controller.SetAnimation("jump", 0, false);
    // The dance loops and would keep the wait below from ending if it waited for the queue; it
    // ends with the jump.
    controller.AddAnimation("dance", 0, true, 0);
    Task<> wait = Hold([&](Held) -> Task<> {
        co_await controller.WaitUntilPlayAnimationAsync();
        hasEnded = true;
    });
    // 77 frames are 1.28 seconds, just short of the jump's end; three more pass it.
    Frames(77);
    EXPECT_FALSE(hasEnded);
    Frames(3); // 1.3 seconds
    EXPECT_TRUE(hasEnded);
    Frames(30);
    EXPECT_EQ(Shown("brows"), "brows_smile") << "she dances";

    // An unknown motion or skin throws and leaves the dance running.
    EXPECT_THROW(controller.SetAnimation("fly", 0, true), UnknownNameError);
    EXPECT_THROW(controller.SetSkin("normal"), UnknownNameError);
    // Setting a skin also undoes what the motion had changed: the brows return from brows_smile
    // without another frame.
    controller.SetSkin("default");
    EXPECT_EQ(Shown("brows"), "brows") << "every slot is at rest again";
}

TEST_F(SpineTest, ShowsAModelInTheWorld) {
    auto& inWorld = Make<SpineController>();
    EXPECT_EQ(Finish(inWorld.InitializeAsync(loader, "ilka", {}, 0.01f)), "");
    inWorld.SetAnimation("idle", 0, true);
    inWorld.SetSkin("default");
    Frames(1);
    // The controller in the world refuses an unknown skin just as the one in the interface does.
    EXPECT_THROW(inWorld.SetSkin("reverse"), UnknownNameError);
    EXPECT_TRUE(inWorld.GetComponent<FigureRenderer>()->GetSkeleton());
}

TEST_F(SpineTest, AWaitEndsWithItsController) {
    EXPECT_EQ(Finish(controller.InitializeAsync(loader, "ilka", {}, 1)), "");
    Task<> wait = controller.WaitUntilPlayAnimationAsync();
    // The wait must not hang when its controller goes; it ends with the text of a cancelled
    // operation.
    controller.gameObject().Destroy();
    EXPECT_EQ(Finish(std::move(wait)), OperationCanceled().what());
}

TEST_F(SpineTest, AControllerMayBeDestroyedWhileItsModelLoads) {
    Task<> loading = controller.InitializeAsync(loader, "ilka", {}, 1);
    controller.gameObject().Destroy();
    EXPECT_EQ(Finish(std::move(loading)), DestroyedError().what());
    // Destroying the controller is no fault of the files, so the task fails but nothing is logged.
    EXPECT_THAT(errors, ElementsAre());
}

TEST_F(SpineTest, MotionFilesAreReadOnceForAllModels) {
    // A list names motions separated by commas. One motion file may hold several, written without
    // braces around the whole: nod brings shake along.
    loader->files["more.motions.txt"] = "nod,dance";
    loader->files["Animations/nod.motion.txt"] =
        R"("nod": {"bones": {"head": {"y": [[0, 8]]}}}, "shake": {"bones": {"head": {"x": [[0, 8]]}}})";
    EXPECT_EQ(Finish(controller.InitializeAsync(loader, "ilka", {"party"}, 1)), "");
    EXPECT_EQ(Finish(controller.InitializeAsync(loader, "ilka", {"more", "party"}, 0.5f)), "");
    // The two loads name dance three times, twice in the second alone, yet its file is read once.
    EXPECT_EQ(Asked("Animations/dance.motion.txt"), 1);
    std::vector<std::string> names;
    for (const auto& bound : figure.GetSkeleton()->Data()->Motions())
        names.push_back(bound->motion->name);
    // The model's own idle comes first. The dance appears twice because both lists name it; only
    // the reading is shared, not the entry.
    EXPECT_THAT(names, ElementsAre("idle", "dance", "dance", "jump", "nod", "shake"));

    // Motions are scaled to each figure, whichever figure they were first loaded for.
    const int head = figure.GetSkeleton()->Data()->FindBone("head");
    const float before = figure.GetSkeleton()->TransformOf(head).origin.y;
    controller.SetAnimation("nod", 0, true);
    Frames(1);
    // The key moves the head by 8 in the file's units. At the scale of 0.5 times 0.4 this is 1.6,
    // although dance and jump were first loaded at another scale.
    EXPECT_FLOAT_EQ(figure.GetSkeleton()->TransformOf(head).origin.y, before + 8 * 0.2f);

    SpineInitializer::ClearAnimationCache();
    EXPECT_EQ(Finish(controller.InitializeAsync(loader, "ilka", {"party"}, 1)), "");
    // With the cache cleared the file has to be read again, hence the second request.
    EXPECT_EQ(Asked("Animations/dance.motion.txt"), 2);
}

TEST_F(SpineTest, TheSkeletonMayHaveItsOtherName) {
    // The content must be fetched before the next line withholds the file under its usual name.
    loader->files["ilka.skel.bytes"] = *loader->Read("ilka.json");
    loader->files["ilka.json"] = std::nullopt;
    EXPECT_EQ(Finish(controller.InitializeAsync(loader, "ilka", {}, 1)), "");
    EXPECT_EQ(Shown("eyes"), "eyes_open");

    // An empty file is damaged, not missing.
    loader->files["ilka.json"] = "";
    EXPECT_THAT(Finish(controller.InitializeAsync(loader, "ilka", {}, 1)), HasSubstr("ilka.json: at line 1"));
    // The replacement under the other name is still there but is not used. The one line in the log
    // also shows that the first load, without ilka.json, logged nothing.
    EXPECT_THAT(errors, ElementsAre("cannot build the skeletal model ilka"));
}

TEST_F(SpineTest, ErrorsNameTheFile) {
    const struct {
        std::string file;
        std::optional<std::string> content;
        std::string error;
    } cases[] = {
        {"ilka.atlas", std::nullopt, "ilka.atlas is missing"},
        {"ilka.atlas", "one line", "ilka.atlas names no picture"},
        {"ilka.atlas", "\nilka.png\nlarge", "ilka.atlas at line 3: expected the size"},
        {"ilka.png", std::nullopt, "ilka.png is missing"},
        {"ilka.json", "{\"bones\": 7}", "ilka.json: engine.SkeletonFile.bones at line 1, column 11"},
        {"Animations/jump.motion.txt", "\"jump\": {\"length\": \"long\"}",
         "Error reading animation: jump (Animations/jump"},
        {"Animations/jump.motion.txt", "{\"jump\": {}}", "Animations/jump.motion.txt at line 1, column 2"},
    };
    for (const auto& damage : cases) {
        SCOPED_TRACE(damage.error);
        // Replaces the whole map, so each case has exactly one damaged file.
        loader->files = {{damage.file, damage.content}};
        EXPECT_THAT(Finish(controller.InitializeAsync(loader, "ilka", {"party"}, 1)), HasSubstr(damage.error));
        // After a failure the figure has no skeleton, not even a half-built one.
        EXPECT_FALSE(figure.GetSkeleton());
    }
    // If a motion is missing, the others still work.
    loader->files = {{"party.motions.txt", "dance,"}};
    // The cases above have logged their own errors.
    errors.clear();
    EXPECT_EQ(Finish(controller.InitializeAsync(loader, "ilka", {"party"}, 1)), "");
    EXPECT_THAT(errors, ElementsAre("Animations/.motion.txt is missing"));
    controller.SetAnimation("dance", 0, true);
}

// ---- Models put together from parts

TEST(SpineExtensionsTest, RegionsMoveWithTheirPage) {
    const struct {
        const char* what;
        Rect rect;
        AtlasRegion expected;
    } cases[] = {
        {"of the same size", {0.5f, 0.25f, 0.25f, 0.5f}, {.x = 138, .y = 84, .width = 20, .height = 30}},
        {"half as large", {0.5f, 0.5f, 0.125f, 0.25f}, {.x = 133, .y = 74, .width = 10, .height = 15}},
    };
    for (const auto& test : cases) {
        SCOPED_TRACE(test.what);
        AtlasRegion region{.page = std::make_shared<AtlasPage>(), .x = 10, .y = 20, .width = 20, .height = 30};
        // The rectangle counts from the bottom of the page, the region from the top. In the second
        // case the old page of 64 by 128 shrinks to 32 by 64, half its size. Its left edge is 0.5
        // * 256 = 128 and its top (1 - 0.5 - 0.25) * 256 = 64, so x becomes 128 + 10 / 2 = 133 and
        // y 64 + 20 / 2 = 74.
        SpineExtensions::ShiftData(region, test.rect, 256, 256, {64, 128});
        EXPECT_EQ(region.x, test.expected.x);
        EXPECT_EQ(region.y, test.expected.y);
        EXPECT_EQ(region.width, test.expected.width);
        EXPECT_EQ(region.height, test.expected.height);
        // The texture coordinates must follow the new place, as fractions of the new page's 256
        // pixels.
        EXPECT_FLOAT_EQ(region.u, float(region.x) / 256);
        EXPECT_FLOAT_EQ(region.v2, float(region.y + region.height) / 256);
    }
}

TEST_F(SpineTest, PartsTakeThePlaceOfWhatTheModelWears) {
    EXPECT_EQ(Finish(controller.InitializeWithPartsAsync(loader, "ilka", "default", {}, 1, {"ilka_coat", "oona_hair"})),
              "");
    const auto& skeleton = *figure.GetSkeleton();
    EXPECT_EQ(skeleton.GetSkin()->Name(), "CustomSkin");
    // An equal number of entries shows that parts replace what the default skin has and add
    // nothing beside it.
    EXPECT_EQ(skeleton.GetSkin()->Entries().size(), skeleton.Data()->DefaultSkin()->Entries().size());
    const int hair = skeleton.Data()->FindSlot("hair_front"), head = skeleton.Data()->FindSlot("head");
    EXPECT_NE(skeleton.GetSkin()->Find(hair, "hair_front"), skeleton.Data()->DefaultSkin()->Find(hair, "hair_front"));
    // What no part covers is shared with the default skin: it is the same attachment, not a copy.
    EXPECT_EQ(skeleton.GetSkin()->Find(head, "head"), skeleton.Data()->DefaultSkin()->Find(head, "head"));

    // Once more with the same initializer: she keeps what she wears already.
    auto initializer = std::make_shared<AttachableSpineInitializer>(loader, Ptr<FigureGraphic>(figure), "", 1);
    for (const char* part : {"oona_hair", "ilka_coat"})
        EXPECT_EQ(Finish(Hold([&](Held) -> Task<> {
                      auto dressed = co_await initializer->InitializeWithPartsAsync("ilka", "default", {}, {part});
                      // The second round brings only the coat, so the hair it finds must come from
                      // the round before.
                      EXPECT_NE(dressed->GetSkin()->Find(hair, "hair_front"),
                                dressed->Data()->DefaultSkin()->Find(hair, "hair_front"));
                  })),
                  "");
}

TEST_F(SpineTest, APartWithoutAPlaceIsAnError) {
    auto initialize = [&](std::string skin) {
        return Finish(controller.InitializeWithPartsAsync(loader, "ilka", std::move(skin), {}, 1, {"oona_hair"}));
    };
    EXPECT_THAT(initialize("summer"), HasSubstr("no skin \"summer\""));
    loader->files["oona_hair.json"] = "{\"bones\": [{\"name\": \"b\"}]}";
    EXPECT_THAT(initialize("default"), HasSubstr("oona_hair.json has no skins"));
    loader->files["oona_hair.json"] = R"({"bones": [{"name": "b"}], "slots": [{"name": "s", "bone": "b"}],
        "skins": [{"name": "default", "slots": {"s": {"hat": {"name": "hair_front"}}}}]})";
    // The part's skin asks for a picture that its atlas lacks. The message gives the attachment's
    // key, "hat", and not its name, hair_front.
    EXPECT_THAT(initialize("default"), HasSubstr("no picture \"hat\""));
}

class SpinePictureTest : public SpineTest {
  protected:
    SpinePictureTest() : SpineTest({.headless = true, .draw = true}) {
        // The resolution is shared by all tests of the program, so the destructor sets it to 1920
        // by 1080 again.
        Screen::SetResolution(640, 320);
        canvas.SetReferenceSize({640, 320});
    }
    ~SpinePictureTest() override { Screen::SetResolution(1920, 1080); }
};

TEST_F(SpinePictureTest, FiguresMadeOfParts) {
    // Four figures stand 160 apart, at -240, -80, 80 and 240.
    float x = -240;
    for (const std::vector<std::string>& parts :
         std::vector<std::vector<std::string>>{{}, {"ilka_coat"}, {"oona_hair"}, {"oona_hair", "ilka_coat"}}) {
        auto& controller = Make<UISpineController>();
        controller.gameObject().rect().SetAnchoredPosition({x, -140});
        // An assertion, since the lines below need the loaded figure.
        ASSERT_EQ(Finish(controller.InitializeWithPartsAsync(loader, "ilka", "default", {"party"}, 0.5f, parts)), "");
        controller.SetAnimation("dance", 0, true);
        auto figure = controller.GetComponent<FigureGraphic>();
        figure->Player()->Advance(0);
        figure->Player()->Advance(2.25f);
        // Loading the next figures runs frames as well; at speed 0 this one keeps the pose of 2.25
        // seconds, so the picture does not depend on their number.
        figure->SetSpeed(0);
        x += 160;
    }
    Frames(1);
    ExpectLikeKept(Screen::Target()->Read(), "model/parts.png");
}

} // namespace
