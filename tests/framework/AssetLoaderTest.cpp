/*
 * Checks the loaders that take assets from files, a server, memory, built-in resources or a chain
 * of other loaders, all through IAssetLoader. Loads advance with the application's frames, so Load
 * runs frames until the task has ended and then returns its result or throws its error. The
 * fixture gathers the log in `log`, by which tests tell a silent miss from a reported failure. A
 * missing asset is an empty result, while a damaged encrypted file throws.
 */
#include "engine/app/Application.h"
#include "engine/core/Log.h"
#include "engine/draw/Material.h"
#include "engine/draw/Sprite.h"
#include "engine/net/HttpServer.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "engine/wire/MessagePack.h"
#include "framework/assetmanagement/RevisionManager.h"
#include "framework/assetmanagement/loaders/EncryptedFileAssetLoader.h"
#include "framework/assetmanagement/loaders/FileAssetLoader.h"
#include "framework/assetmanagement/loaders/MultiAssetLoader.h"
#include "framework/assetmanagement/loaders/RawAssetLoader.h"
#include "framework/assetmanagement/loaders/ResourcesAssetLoader.h"
#include "tests/framework/AssetEncryption.h"

#include <gmock/gmock.h>

using namespace engine;
using namespace Zarodor::AssetManagement;
using testing::HasSubstr;

namespace {

class AssetLoaderTest : public testing::Test {
  protected:
    AssetLoaderTest() {
        Log::SetListener([this](LogLevel, std::string_view line) { (log += line) += '\n'; });
    }
    // The listener holds a pointer to this fixture. It is removed before the members are
    // destroyed, so that a late message cannot reach a dead `log`.
    ~AssetLoaderTest() override { Log::SetListener({}); }

    // Takes the result as co_await would, so what the load threw is thrown here. The result is an
    // optional for a text and a pointer for a texture or sprite.
    template <class T> auto Load(std::shared_ptr<IAssetLoader> loader, std::string path) {
        auto task = loader->LoadAsync<T>(std::move(path));
        loader = nullptr; // a load keeps its loader alive
        while (!task.IsDone())
            application.RunFrame();
        return task.operator co_await().await_resume();
    }

    Application application{{.headless = true}};
    std::filesystem::path folder = Folders::PersistentData();
    // Ends with a slash, as names are appended directly.
    std::string base = "file://" + folder.string() + "/", picture = Bitmap(6, 4, Color32::White).EncodePng();
    std::string log;
};

TEST_F(AssetLoaderTest, PlainAndEncryptedFilesAreLoadedAsTheRequestedType) {
    // Plain and encrypted files lie side by side under the same name. The encrypting loader is
    // asked for the name without .enc, so both kinds can be tested with the same requests.
    WriteFileSafely(folder / "a/picture.png", picture);
    WriteFileSafely(folder / "a/picture.png.enc", EncryptAsset(picture));
    WriteFileSafely(folder / "a/text.txt", "曲");
    WriteFileSafely(folder / "a/text.txt.enc", EncryptAsset("曲"));
    HttpServer server(folder);
    // Plain file, encrypted file and download have to behave alike, down to what they log.
    for (std::shared_ptr<IAssetLoader> loader : std::initializer_list<std::shared_ptr<IAssetLoader>>{
             std::make_shared<FileAssetLoader>(base + "a/"), std::make_shared<EncryptedFileAssetLoader>(base + "a/"),
             std::make_shared<FileAssetLoader>(server.Url() + "a/")}) {
        auto texture = Load<Texture>(loader, "picture.png");
        ASSERT_TRUE(texture);
        EXPECT_EQ(texture->Size(), Vector2(6, 4));
        EXPECT_EQ(texture->Name(), "picture");
        auto sprite = Load<Sprite>(loader, "picture.png");
        ASSERT_TRUE(sprite);
        EXPECT_EQ(sprite->Region(), Rect(0, 0, 6, 4));
        EXPECT_EQ(sprite->Pivot(), Vector2(0.5f, 0.5f));
        EXPECT_EQ(Load<std::string>(loader, "text.txt"), "曲");
        EXPECT_EQ(Load<std::string>(loader, "missing"), std::nullopt);
        EXPECT_FALSE(Load<Texture>(loader, "missing"));
        EXPECT_FALSE(Load<Material>(loader, "picture.png"));
        // A missing file and a type that cannot be made from a picture are not logged. Content
        // that fails to decode as the requested type is, together with its path.
        EXPECT_EQ(log, "");
        EXPECT_FALSE(Load<Texture>(loader, "text.txt")) << "it is no picture";
        EXPECT_THAT(log, HasSubstr("text.txt"));
        // Each loader starts with an empty log, as the check above compares all of it.
        log.clear();
    }
    // A base that is no URL, or one where no server is expected to answer, gives an empty result
    // and no exception.
    for (const char* malformed : {"", "nonsense", "http://127.0.0.1:1/"})
        EXPECT_FALSE(Load<std::string>(std::make_shared<FileAssetLoader>(malformed), "x"));
}

TEST_F(AssetLoaderTest, ADamagedEncryptedFileIsAnError) {
    // Half of the encrypted file is missing, once for a short text and once for 300000 characters.
    // Both must throw and not return the part that is left.
    for (size_t size : {100u, 300'000u}) {
        std::string file = EncryptAsset(std::string(size, 'x'));
        WriteFileSafely(folder / "text.enc", std::string_view(file).substr(0, file.size() / 2));
        EXPECT_THROW(Load<std::string>(std::make_shared<EncryptedFileAssetLoader>(base), "text"), Error);
    }
}

TEST_F(AssetLoaderTest, DownloadsComeBeforeTheyAreRead) {
    const auto source = Folders::TemporaryCache() / "server";
    WriteFileSafely(source / "spine/chara.txt.enc", EncryptAsset("new"));
    // The list names the file without .enc, and 3 is the length of the plain "new".
    WriteFileSafely(source / "AndroidResourceList.msgpack.enc",
                    EncryptAsset(ToMessagePack(OrderedMap<std::string, ServerItem>{{"spine/chara.txt", {1, 3}}})));
    // Exists on this device but neither on the server nor in its list.
    WriteFileSafely(folder / "spine/withdrawn.txt.enc", EncryptAsset("old"));
    HttpServer server(source);
    auto& manager = RevisionManager::Create();
    manager.SetResourceUrl(server.Url());
    // Not awaited; the frame below gives the update a turn before the first load.
    manager.UpdateServerRevisionAsync(1).Forget();
    application.RunFrame();

    auto loader = std::make_shared<DownloadInterceptEncryptedPersistentFileAssetLoader>("spine/");
    EXPECT_EQ(Load<std::string>(loader, "chara.txt"), "new");
    // The local file could be decrypted to "old", but a failed download counts as a missing asset,
    // so the outdated content is not returned.
    EXPECT_EQ(Load<std::string>(loader, "withdrawn.txt"), std::nullopt);
    // The whole log is compared, so the successful download before it must have logged nothing.
    EXPECT_EQ(log, "ダウンロード失敗 spine/withdrawn.txt\n");
}

TEST_F(AssetLoaderTest, TheFirstLoaderThatHasTheAssetReturnsIt) {
    // Holds only "other", so asking it for "text" is a miss that sends the search on to the next
    // loader.
    auto empty = std::make_shared<RawAssetLoader>("other", "x");
    auto first = std::make_shared<RawAssetLoader>("text", "first"),
         second = std::make_shared<RawAssetLoader>("text", "second");
    using Loaders = std::vector<std::shared_ptr<IAssetLoader>>;
    EXPECT_EQ(Load<std::string>(std::make_shared<MultiAssetLoader>(Loaders{empty, first, second}), "text"), "first");
    EXPECT_EQ(log, "");
    EXPECT_EQ(Load<std::string>(std::make_shared<MultiAssetLoader>(Loaders{empty}), "text"), std::nullopt);
    // The message appears only when no loader has the asset; the miss of `empty` in the first
    // search was not logged.
    EXPECT_EQ(log, "MultiAssetLoader:ファイルが見つからない text\n");
    EXPECT_FALSE(Load<Texture>(first, "text")) << "of another type";

    // Never encrypted, so it cannot be decrypted.
    WriteFileSafely(folder / "text.enc", "damaged");
    auto damaged = std::make_shared<EncryptedFileAssetLoader>(base);
    // An error ends the search: although `first` has the text, it must not hide the damaged file
    // in front of it.
    EXPECT_THROW(Load<std::string>(std::make_shared<MultiAssetLoader>(Loaders{damaged, first}), "text"), Error);
}

TEST_F(AssetLoaderTest, BuiltInAssetsAreFoundWithoutTheirExtension) {
    // The same asset is found with and without its extension, and an unknown name gives an empty
    // result.
    auto texture = std::make_shared<ResourcesAssetLoader>();
    EXPECT_TRUE(Load<std::string>(texture, "look/tokens.yaml"));
    EXPECT_TRUE(Load<std::string>(texture, "look/tokens"));
    EXPECT_FALSE(Load<std::string>(texture, "look/missing.png"));
}

} // namespace
