/*
 * Runs the asset bundle loader against an HTTP server in the same process. The fixture publishes
 * encrypted bundles, the list of bundles and the resource list in a temporary folder, from which
 * the loader fetches what a test asks for. Work advances with the application's frames, so Run
 * keeps running frames until a task is done. Until a list has been loaded, GetDownloadPaths
 * throws.
 */
#include "engine/app/Application.h"
#include "engine/net/HttpServer.h"
#include "engine/scene/PackedFiles.h"
#include "engine/scene/Template.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "engine/ui/Image.h"
#include "engine/wire/Compression.h"
#include "engine/wire/MessagePack.h"
#include "framework/assetmanagement/KeyNotFoundException.h"
#include "framework/assetmanagement/RevisionManager.h"
#include "framework/assetmanagement/bundles/AssetBundleAssetLoader.h"
#include "tests/framework/AssetEncryption.h"

#include <gmock/gmock.h>

using namespace engine;
using namespace Zarodor::AssetManagement;
using testing::ElementsAre;

namespace {

const std::string Folder = "AssetBundles/Android/";

// The sprite is named without its extension and lies in another bundle, so the list below makes
// "effects" need "pictures".
const char* Effect = "Effect\n"
                     "    @Image sprite=Assets/AssetBundles/live/chara/001\n";

class AssetBundleTest : public testing::Test {
  protected:
    AssetBundleTest() {
        // The manager has to exist before Publish, which uses its instance.
        RevisionManager::Create().SetResourceUrl(server.Url());
        // Each entry has its assets and then the bundles it needs. "pictures" and "more" need each
        // other, so following the needs must not run in circles; "lost" needs a bundle that the
        // list does not have.
        Publish({{"files.msgpack", CompressMessage(ToMessagePack(AssetBundleList{
                                       {"effects", {{"effect.scene", "x1.txt"}, {"pictures"}}},
                                       {"pictures", {{"live/chara/001.png", "1.txt"}, {"more"}}},
                                       {"more", {{}, {"pictures"}}},
                                       {"lost", {{"lost.txt"}, {"unknown"}}},
                                   }))},
                 {"effects", Pack({{"effect.scene", Effect}, {"x1.txt", "x"}})},
                 {"pictures", Pack({{"live/chara/001.png", Bitmap(6, 4).EncodePng()}, {"1.txt", "one"}})},
                 {"more", "damaged"}});
    }

    // Names are given relative to the asset folder and get its prefix here.
    static std::string Pack(std::vector<std::pair<std::string, std::string>> files) {
        BundleWriter writer;
        for (auto& [name, content] : files)
            writer.Add("Assets/AssetBundles/" + name, content);
        return writer.Pack();
    }
    // Puts the files on the server and then the resource list that names them. The list leaves out
    // the ending .enc and gives the size of the plain content, not of the encrypted file.
    void Publish(std::vector<std::pair<std::string, std::string>> files) {
        OrderedMap<std::string, ServerItem> list;
        for (auto& [name, content] : files) {
            WriteFileSafely(source / (Folder + name + ".enc"), EncryptAsset(content));
            list[Folder + name] = {1, int(content.size())};
        }
        WriteFileSafely(source / "AndroidResourceList.msgpack.enc", EncryptAsset(ToMessagePack(list)));
        // The task is not awaited, so its result goes unchecked here; the frame that follows gives
        // it a turn.
        RevisionManager::Instance().UpdateServerRevisionAsync(1).Forget();
        application.RunFrame();
    }
    // Takes the result as co_await would, so an exception inside the task is thrown here. A task
    // that never finishes would keep the loop running forever.
    template <class T> T Run(Task<T> task) {
        while (!task.IsDone())
            application.RunFrame();
        return task.operator co_await().await_resume();
    }

    // Members are made in this order and destroyed in reverse: the server needs `source`, and the
    // application outlives both server and loader.
    Application application{{.headless = true}};
    std::filesystem::path source = Folders::TemporaryCache() / "server";
    HttpServer server{source};
    std::shared_ptr<AssetBundleAssetLoader> loader =
        AssetBundleAssetLoader::Create(std::make_shared<EncryptedAssetBundleCache>());
};

TEST_F(AssetBundleTest, AnAssetComesWithTheBundlesThatItNeeds) {
    EXPECT_THROW(loader->GetDownloadPaths("effect"), Error) << "there is no list yet";
    auto effect = Run(loader->LoadAsync<Template>("effect"));
    ASSERT_TRUE(effect);
    auto sprite = effect->Instantiate<Image>().Sprite();
    ASSERT_TRUE(sprite);
    // 6 is the width of the bitmap in "pictures", which shows that the second bundle was opened.
    EXPECT_EQ(sprite->Region().width, 6);
    EXPECT_EQ(Run(loader->LoadAsync<Sprite>("chara/001")), sprite) << "one for everybody";
    // "x1.txt" and "1.txt" both end in "1" without their extension, and the bundle listed first
    // wins over the exact name. Names with an extension find nothing.
    EXPECT_EQ(Run(loader->LoadAsync<std::string>("1")), "x") << "the first that ends so";
    for (const char* missing : {"missing", "chara/001.png", "1.txt"})
        EXPECT_FALSE(Run(loader->LoadAsync<Texture>(missing))) << missing;
    EXPECT_FALSE(Run(loader->LoadAsync<Texture>("effect"))) << "of another type";
}

TEST_F(AssetBundleTest, TheListTellsWhatToDownload) {
    Run(loader->UpdateListAsync());
    // What a bundle needs comes before the bundle itself.
    EXPECT_THAT(loader->GetDownloadPaths("effect"),
                ElementsAre(Folder + "pictures", Folder + "more", Folder + "effects"));
    // The cycle brings in "pictures" twice: once because "more" needs it, and once as the bundle
    // that holds the asset.
    EXPECT_THAT(loader->GetDownloadPaths("chara/001"),
                ElementsAre(Folder + "more", Folder + "pictures", Folder + "pictures"));
    EXPECT_THAT(loader->GetDownloadPaths("missing"), ElementsAre());
    // An unknown asset gives an empty list, but a known one whose needs cannot be resolved throws.
    EXPECT_THROW(loader->GetDownloadPaths("lost"), Zarodor::KeyNotFoundException);
    EXPECT_EQ(loader->GetIncludedAssetBundle("chara/001")->Asset, "live/chara/001.png");
}

TEST_F(AssetBundleTest, AListThatCannotBeDecodedIsDownloadedAgain) {
    Run(loader->UpdateListAsync());
    // Encrypted correctly, so decryption succeeds and only the decoding of the list fails.
    WriteFileSafely(Folders::PersistentData() / (Folder + "files.msgpack.enc"), EncryptAsset("nonsense"));
    Run(loader->UpdateListAsync());
    EXPECT_TRUE(loader->GetIncludedAssetBundle("effect"));
}

TEST_F(AssetBundleTest, ClearingReadsEverythingAgainAndLeavesWhatIsInUse) {
    auto picture = Run(loader->LoadAsync<Texture>("chara/001"));
    loader->ClearCacheAll();
    EXPECT_THROW(loader->GetDownloadPaths("effect"), Error);
    auto again = Run(loader->LoadAsync<Texture>("chara/001"));
    // A new object is made while the old one stays usable for its holder.
    EXPECT_NE(again, picture);
    EXPECT_EQ(picture->Width(), 6);
}

TEST_F(AssetBundleTest, PlainBundlesAreReadAsTheyAre) {
    const auto folder = Folders::PersistentData() / Folder;
    auto plain = AssetBundleAssetLoader::Create(std::make_shared<AssetBundleCache>());
    EXPECT_THROW(Run(plain->LoadAsync<std::string>("note")), Error) << "there is no list";
    WriteFileSafely(folder / "files.msgpack", ToMessagePack(AssetBundleList{{"notes", {{"note.txt"}, {}}}}));
    // The list knows the asset, but the file of its bundle is absent: that is an empty result and
    // no exception, unlike an absent list.
    EXPECT_EQ(Run(plain->LoadAsync<std::string>("note")), std::nullopt);
    // Lets the next load start over, after the bundle has been written.
    plain->ClearCacheAll();
    WriteFileSafely(folder / "notes", Pack({{"note.txt", "x"}}));
    EXPECT_EQ(Run(plain->LoadAsync<std::string>("note")), "x");
}

} // namespace
