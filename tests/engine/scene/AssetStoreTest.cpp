/*
 * Exercises finding, loading and unpacking assets by path and type. Texts go into the memory files
 * of the fixture through AddFile, and Load asks the built-in store for them and runs frames until
 * the answer is there. Mistakes that loading survives arrive in the inherited list of errors,
 * while damage comes out of Load as an exception. The bundle tests pack a few files in their
 * fixture's constructor and read the same bytes back from disk, from memory and in damaged form.
 */
#include "SceneTest.h"
#include "engine/scene/AssetBundle.h"
#include "engine/scene/PackedFiles.h"
#include "engine/scene/Template.h"
#include "engine/scene/TextAsset.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"

using namespace engine;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::ThrowsMessage;

namespace {

struct Step {
    int count = 0;
    std::string name;
    FIELDS(count, name)
};

class Rules : public Asset {
  public:
    int limit = 5;
    std::vector<Step> steps;
    FIELDS(limit, steps)
};

class AssetStoreTest : public SceneTest {
  protected:
    template <class T> std::shared_ptr<T> Load(std::string path) {
        return Await(AssetStore::BuiltIn()->LoadAsync<T>(std::move(path)));
    }
};

TEST_F(AssetStoreTest, FindsFilesByTypeWithAndWithoutTheirExtension) {
    AddFile("Notes/First.txt", "one");
    AddFile("Notes/First.scene", "First\n");
    // Two files share this path, so the requested type decides between them: TextAsset gets the
    // .txt and Template the .scene.
    auto text = Load<TextAsset>("Notes/First");
    EXPECT_EQ(text->Text(), "one");
    EXPECT_EQ(text->Path(), "Notes/First");
    EXPECT_EQ(Load<TextAsset>("Notes/First.txt")->Text(), "one");
    // The same pointer is expected, not merely equal text, while the first result is still held.
    EXPECT_EQ(Load<TextAsset>("Notes/First"), text);
    EXPECT_TRUE(Load<Template>("Notes/First"));
    // A path that leads to nothing of the type gives null and doesn't throw, also where a file
    // with another extension exists.
    for (const char* missing : {"Notes/Second", "Notes/First.json", "../assets/look/tokens", "/etc/passwd", "", "look"})
        EXPECT_FALSE(Load<TextAsset>(missing)) << missing;
    EXPECT_TRUE(Load<TextAsset>("look/tokens"));
}

TEST_F(AssetStoreTest, SimultaneousRequestsShareOneLoad) {
    AddFile("Same.txt", "x");
    // Both requests start before a frame runs for either of them, so the second meets the first
    // under way.
    auto first = AssetStore::BuiltIn()->LoadAsync<TextAsset>("Same");
    auto second = AssetStore::BuiltIn()->LoadAsync<TextAsset>("Same");
    auto asset = Await(std::move(first));
    EXPECT_EQ(Await(std::move(second)), asset);
}

TEST_F(AssetStoreTest, SettingsHaveDefaults) {
    // Unlike a text, settings without a file aren't null: they keep the initial values of their
    // fields.
    EXPECT_EQ(Load<Rules>("Missing")->limit, 5);
    // One step names its fields and the other, [2], gives them by position in the order of FIELDS,
    // so 2 is its count.
    AddFile("Rules.settings", "# how far\nlimit = 7\nsteps =\n    - count=1 name=walk\n    - [2]\n");
    auto rules = Load<Rules>("Rules");
    EXPECT_EQ(rules->limit, 7);
    ASSERT_EQ(rules->steps.size(), 2u);
    EXPECT_EQ(rules->steps[0].name, "walk");
    EXPECT_THAT(errors, ElementsAre());
    // An unknown field costs one logged error with its line, and the fields after it are still
    // read.
    AddFile("Wrong.settings", "limits = 7\nlimit = 8\n");
    EXPECT_EQ(Load<Rules>("Wrong")->limit, 8);
    EXPECT_THAT(errors, ElementsAre("Wrong.settings:1: limits: there is no such field"));
}

TEST_F(AssetStoreTest, DamagedFilesThrowAnErrorThatNamesThem) {
    // A comment alone describes no object, which counts as damage both in LoadAsync and in the
    // direct Load.
    AddFile("Empty.scene", "# nothing\n");
    EXPECT_THAT([&] { Load<Template>("Empty"); }, ThrowsMessage<Error>(HasSubstr("Empty.scene")));
    EXPECT_THAT([&] { AssetStore::BuiltIn()->Load<Template>("Empty"); },
                ThrowsMessage<Error>(HasSubstr("Empty.scene")));
}

class AssetBundleTest : public AssetStoreTest {
  protected:
    AssetBundleTest() {
        BundleWriter writer;
        // Parts/Holder isn't packed here, so it has to come from outside the bundle for the list
        // of errors to stay empty.
        writer.Add("Live/Stage.scene", "Stage\n    Lamp: Live/Lamp\n    Held: Parts/Holder\n");
        writer.Add("Live/Lamp.scene", "Lamp  size=[10, 20]\n");
        writer.Add("Live/Note.txt", std::string(5000, 'a') + "end");
        writer.Add("Empty.txt", "");
        packed = writer.Pack();
    }
    std::string packed;
};

TEST_F(AssetBundleTest, LoadsAssetsFromDiskAndMemory) {
    // The long note alone has 5003 characters, so this holds only if the contents are compressed.
    EXPECT_LT(packed.size(), 1000u);
    auto file = Folders::Home() / "stage.bundle";
    WriteFileSafely(file, packed);
    for (auto bundle : {Await(AssetBundle::OpenAsync(file)), Await(AssetBundle::OpenAsync(packed, "stage"))}) {
        EXPECT_EQ(Await(bundle->LoadAsync<TextAsset>("Live/Note.txt"))->Text(), std::string(5000, 'a') + "end");
        EXPECT_EQ(Await(bundle->LoadAsync<TextAsset>("Empty"))->Text(), "");
        EXPECT_FALSE(Await(bundle->LoadAsync<Template>("Live/Note")));
        auto stage = Await(bundle->LoadAsync<Template>("Live/Stage"));
        bundle = nullptr;
        // The size stands in Lamp.scene, so it shows that the nested template was found in the
        // bundle too.
        EXPECT_EQ(stage->Instantiate().transform().Child(0).gameObject().rect().Size(), Vector2(10, 20));
    }
    EXPECT_THAT(errors, ElementsAre());
    EXPECT_FALSE(Await(AssetBundle::OpenAsync(Folders::Home() / "missing.bundle")));
}

TEST_F(AssetBundleTest, DamageIsAnErrorThatNamesTheFile) {
    // Reads each listed file, so that damage to the contents shows as well as damage to the list.
    auto readAll = [](std::string content) {
        PackedFiles files(std::move(content), "broken.bundle");
        std::map<std::string, std::string> contents;
        for (const std::string& name : files.Names())
            contents[name] = files.Read(name).content;
        return contents;
    };
    const auto whole = readAll(packed);
    // Cuts the bundle at every length from 0 to one byte short of the whole; each cut must throw.
    for (size_t length = 0; length < packed.size(); ++length)
        EXPECT_THAT([&] { readAll(packed.substr(0, length)); }, ThrowsMessage<Error>(HasSubstr("broken.bundle")))
            << length;
    for (size_t position = 0; position < packed.size(); ++position) {
        std::string damaged = packed;
        // Flips one bit per byte, a different one from byte to byte: at position 10 it is bit 2,
        // as 10 % 8 is 2.
        damaged[position] = char(damaged[position] ^ (1 << position % 8));
        // Either the contents come out unchanged or an Error names the bundle. Altered contents
        // without an error fail the test.
        try {
            EXPECT_EQ(readAll(damaged), whole) << position; // some bits mean nothing
        } catch (const Error& error) {
            EXPECT_THAT(error.what(), HasSubstr("broken.bundle"));
        }
    }
}

} // namespace
