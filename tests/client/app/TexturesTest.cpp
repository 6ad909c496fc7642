/*
 * Checks how pictures reach the screen: binding a load to an image, the cache of loaded textures,
 * and the button images that a navigation card replaces. The binding tests use loads that they
 * complete by hand, which fixes the order of events. The other two download encrypted pictures
 * from a local HTTP server and tell them apart by path or width.
 */
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/player/Player.h"
#include "client/data/saves/BirthdayPageSaveData.h"
#include "client/ui/modules/BackButtonModule.h"
#include "engine/net/HttpServer.h"
#include "engine/scene/Template.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "engine/wire/MessagePack.h"
#include "framework/assetmanagement/RevisionManager.h"
#include "shared/masters/BirthdayMasters.h"
#include "shared/masters/NavigationCardConfigMaster.h"
#include "tests/framework/AssetEncryption.h"
#include "tests/shared/Tables.h"
#include "tests/support/ShellTest.h"

namespace Zav {
namespace {

using namespace Zarodor::AssetManagement;
using Picture = std::shared_ptr<Texture>;

class TexturesTest : public ShellTest {
  protected:
    /// A download that completes when the test decides.
    struct Load {
        Completion<Picture> completion;
        Task<Picture> Get() const {
            // The captures of a coroutine lambda live in the lambda, not in the coroutine. The
            // completion is captured as a copy, so the task does not refer to the Load itself.
            return Hold([completion = completion](Held) -> Task<Picture> { co_return co_await completion; });
        }
    };
    static Picture MakePicture(int size = 4) { return std::make_shared<Texture>(Bitmap(size, size)); }

    /// Makes square pictures available for download, by path and size.
    void Serve(const std::map<std::string, int>& pictures) {
        // Lays out a folder as the client expects a server to have it: each picture encrypted
        // under its path plus ".enc", and a list of all of them, encrypted too. Everything has to
        // be written before the revision is updated at the end, since that step reads the list.
        const auto source = Folders::TemporaryCache() / "server";
        OrderedMap<std::string, ServerItem> list;
        for (auto& [path, size] : pictures) {
            const std::string picture = EncryptAsset(Bitmap(size, size).EncodePng());
            WriteFileSafely(source / (path + ".enc"), picture);
            // The size is that of the encrypted file, which is what gets downloaded, not that of
            // the PNG.
            list[path] = {.Revision = 1, .Size = int(picture.size())};
        }
        WriteFileSafely(source / "AndroidResourceList.msgpack.enc", EncryptAsset(ToMessagePack(list)));
        RevisionManager::Instance().SetResourceUrl(server.emplace(source).Url());
        Run([](Held) { return RevisionManager::Instance().UpdateServerRevisionAsync(1); });
    }

    // Kept in the fixture, so that it still answers when a test asks for pictures after Serve has
    // returned.
    std::optional<HttpServer> server;
    Image& image = GameObject::CreateRect("Image").AddComponent<Image>();
};

TEST_F(TexturesTest, AnImageWaitsInTheLoadingLook) {
    // A material and an alpha other than the defaults show that the image gets its own look back,
    // and not just a standard one.
    auto own = std::make_shared<Material>("UI/Additive");
    image.SetMaterial(own);
    image.SetAlpha(0.5f);
    const Picture picture = MakePicture();
    Load load;
    auto bound = BindAsync(load.Get(), image);
    EXPECT_NE(image.Material(), own);
    load.completion.Set(picture);
    RunFrames(1);
    EXPECT_TRUE(bound.IsDone());
    EXPECT_EQ(image.Material(), own);
    EXPECT_EQ(image.Alpha(), 0.5f);
    EXPECT_EQ(image.Sprite()->GetTexture(), picture);
}

TEST_F(TexturesTest, AFailedLoadShowsNoPictureAndStillFails) {
    // The image starts with a picture, so the test can tell that a failure removes the old one.
    image.SetSprite(std::make_shared<Sprite>(MakePicture()));
    Load load;
    bool hasFailed = false;
    Run([&](Held) -> Task<> {
        auto bound = BindAsync(load.Get(), image);
        load.completion.SetError(std::make_exception_ptr(Error("damaged")));
        // The error has to reach whoever awaits the binding, in addition to what it does to the
        // image.
        try {
            co_await bound;
        } catch (const Error&) {
            hasFailed = true;
        }
    });
    EXPECT_TRUE(hasFailed);
    EXPECT_EQ(image.Material(), nullptr);
    EXPECT_EQ(image.Sprite(), nullptr);
    EXPECT_EQ(image.Alpha(), 0) << "a plain area would be seen";

    // The alpha of 0 comes from the failure, not from the image's owner, so the next successful
    // load has to undo it.
    BindAsync(Done(MakePicture()), image).Forget();
    RunFrames(1);
    EXPECT_EQ(image.Alpha(), 1);
}

TEST_F(TexturesTest, TheLatestRequestWins) {
    const Picture second = MakePicture();
    Load early, late;
    CancellationSource canceled;
    // Cancels the binding but not the load behind it, which still completes further down, after
    // the later one.
    BindAsync(early.Get(), image, canceled.Token()).Forget();
    canceled.Cancel();
    BindAsync(late.Get(), image).Forget();
    late.completion.Set(second);
    RunFrames(1);
    EXPECT_EQ(image.Material(), nullptr);
    // The outdated picture arrives last and must neither replace the second one nor touch the
    // image.
    early.completion.Set(MakePicture());
    RunFrames(1);
    EXPECT_EQ(image.Sprite()->GetTexture(), second);
}

TEST_F(TexturesTest, TheCacheLoadsOnceAndIsClearedWhenFull) {
    ExpectError("missing.png");
    // The cache keeps two of these, 18 million pixels. The third would make 27 million, so the
    // earlier ones are dropped.
    Serve({{"a.png", 3000}, {"b.png", 3000}, {"c.png", 3000}}); // nine million pixels each
    Run([&](Held) -> Task<> {
        TextureCache& cache = TextureCache::Instance();
        cache.ClearAll();
        // A weak pointer does not keep the texture alive, so lock() tells whether the cache still
        // holds it.
        std::weak_ptr<Texture> first = co_await cache.GetOrLoadAsync("a.png");
        EXPECT_TRUE(first.lock());
        EXPECT_EQ(co_await cache.GetOrLoadAsync("a.png"), first.lock());
        co_await cache.GetOrLoadAsync("b.png");
        EXPECT_TRUE(first.lock());
        EXPECT_TRUE(co_await cache.GetOrLoadAsync("c.png"));
        EXPECT_FALSE(first.lock());
        // The server's list lacks this path. The result is an empty pointer and a logged error,
        // not an exception that would end the test.
        EXPECT_FALSE(co_await cache.GetOrLoadAsync("missing.png"));
        cache.ClearAll();
    });
}

TEST_F(TexturesTest, ANavigationCardReplacesButtonImages) {
    ExpectError("ui/4/30/back.png");
    Tables::Begin();
    // Cards of this rarity end at level 10, so the cases with 10 are fully raised cards and the
    // one with 9 is just short of it.
    Tables::Fill<RarityMaster>(R"([{"Id": 1, "Value": 6000, "MaxLevels": [10]}])");
    Tables::Fill<CharacterMaster>(R"([{"Id": 7, "UnitId": 4}])");
    Tables::Fill<CardMaster>(R"([{"Id": 1, "CharacterId": 7, "RarityId": 1}, {"Id": 2, "CharacterId": 7, "RarityId": 1},
                                 {"Id": 3, "CharacterId": 7, "RarityId": 1}])");
    // Path parts come from here: character 7 belongs to unit 4, so card 1 leads to
    // ui/4/10/back.png. Picture 30 is not served below, which makes card 3 the case of a failed
    // download.
    Tables::Fill<NavigationCardConfigMaster>(R"([{"CardId": 1, "UnlockFunctionsByStackCount": [1], "UIImageId": 10},
                                                 {"CardId": 2, "UnlockFunctionsByStackCount": [1], "UIImageId": 20},
                                                 {"CardId": 3, "UnlockFunctionsByStackCount": [1], "UIImageId": 30}])");
    // A trial on birthday page 5 lends the images of card 2.
    Tables::Fill<BirthdayPageMaster>(R"([{"Id": 5, "NVCardId": 2, "NVTrialEndDate": 3155378975999999999}])");
    Serve({{"ondemand/navigation_card/ui/4/10/back.png", 10}, {"ondemand/navigation_card/ui/4/20/back.png", 20}});
    Player::SetData(std::make_shared<UserResponse>());
    Player::Edit().Profile = std::make_shared<UserProfile>();
    auto module =
        AssetStore::BuiltIn()->Load<Template>("Scenes/BackButton")->Instantiate().GetComponent<BackButtonModule>();
    auto icon = module->transform().Find("Button/Icon")->GetComponent<Image>();
    // Read before any card is applied; it is the width to expect whenever the usual icon has to
    // stay or return.
    const int usual = icon->Sprite()->GetTexture()->Width();

    struct Case {
        int cardId, level;
        bool isEnabled;
        int trialPageId, width;
    };
    // In order: a card at its highest level, one below it, a trial that goes before the player's
    // own card, the setting switched off, and a picture that cannot be loaded. One module serves
    // all cases, so each also has to undo what the one before has shown.
    for (Case test : {Case{1, 10, true, 0, 10},
                      {1, 9, true, 0, usual},
                      {1, 10, true, 5, 20},
                      {1, 10, false, 0, usual},
                      {3, 10, true, 0, usual}}) {
        // The setting and the saved trial have to be in place before RenderNavigationUI, which
        // gets nothing but the card.
        Player::Edit().Profile->FavoriteCardConfig.EnableNavigationCard = test.isEnabled;
        BirthdayPageSaveData trial;
        trial.NavigationTrialBirthdayPageId = test.trialPageId;
        trial.Save();
        const Card card{.Id = test.cardId, .Level = {.Value = test.level}};
        module->RenderNavigationUI(&card);
        // Leaves time for the download and the binding, which go on after the call has returned.
        RunFrames(30);
        EXPECT_EQ(icon->Sprite()->GetTexture()->Width(), test.width);
    }
    Tables::End();
}

} // namespace
} // namespace Zav
