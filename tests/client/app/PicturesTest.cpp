/*
 * Tests how a picture that loads asynchronously gets into an image, and how long the texture cache
 * keeps what it has loaded. In the first tests a Load stands in for the source, so that the test
 * decides when a picture arrives or fails while BindAsync waits for it. The cache test goes the
 * whole way, from enciphered files on a local HTTP server through the revision list to the
 * finished texture.
 */
#include "client/app/pictures/TextureCache.h"
#include "client/app/pictures/TextureExtensions.h"
#include "engine/net/HttpServer.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "engine/wire/MessagePack.h"
#include "framework/assetmanagement/RevisionManager.h"
#include "tests/client/app/ShellTest.h"
#include "tests/framework/AssetCipher.h"

namespace Zav {
namespace {

using namespace Zarodor::AssetManagement;
using Picture = std::shared_ptr<Texture>;

class PicturesTest : public ShellTest {
  protected:
    /// A picture that arrives when the test says so.
    struct Load {
        Completion<Picture> completion;
        Task<Picture> Get() const {
            // The task holds its own copy of the completion. Copies share one state, so setting
            // the member wakes the tasks that were handed out.
            return Hold([completion = completion](Held) -> Task<Picture> { co_return co_await completion; });
        }
    };
    static Picture MakePicture(int size = 4) { return std::make_shared<Texture>(Bitmap(size, size)); }

    Image& image = GameObject::CreateRect("Image").AddComponent<Image>();
};

TEST_F(PicturesTest, AnImageWaitsInTheLoadingLook) {
    auto own = std::make_shared<Material>("UI/Additive");
    // A material and an alpha that differ from the defaults prove that the image's own look comes
    // back, and not a standard one.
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

TEST_F(PicturesTest, AFailedLoadShowsNoPictureAndStillFails) {
    image.SetSprite(std::make_shared<Sprite>(MakePicture()));
    Load load;
    bool hasFailed = false;
    Run([&](Held) -> Task<> {
        auto bound = BindAsync(load.Get(), image);
        load.completion.SetError(std::make_exception_ptr(Error("damaged")));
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

    // The failure made the image transparent. That must not be taken for its own look, or the next
    // picture would stay invisible.
    BindAsync(Done(MakePicture()), image).Forget();
    RunFrames(1);
    EXPECT_EQ(image.Alpha(), 1);
}

TEST_F(PicturesTest, TheLatestPictureCounts) {
    const Picture second = MakePicture();
    Load early, late;
    CancellationSource canceled;
    BindAsync(early.Get(), image, canceled.Token()).Forget();
    canceled.Cancel();
    // The second load begins while the image may still wear the loading look of the first. The
    // image had no material, so none may be left once the picture is there.
    BindAsync(late.Get(), image).Forget();
    late.completion.Set(second);
    RunFrames(1);
    EXPECT_EQ(image.Material(), nullptr);
    // The canceled load delivers last and must not replace the newer picture.
    early.completion.Set(MakePicture());
    RunFrames(1);
    EXPECT_EQ(image.Sprite()->GetTexture(), second);
}

TEST_F(PicturesTest, TheCacheLoadsOnceAndBeginsAnewWhenItIsFull) {
    const auto source = Folders::TemporaryCache() / "server";
    const std::string picture = Encipher(Bitmap(3000, 3000).EncodePng()); // nine million pixels
    OrderedMap<std::string, ServerItem> list;
    for (const char* name : {"a.png", "b.png", "c.png"}) {
        // The server's files carry an extra ".enc" that the list leaves out, and the listed size
        // is that of the enciphered file.
        WriteFileSafely(source / (std::string(name) + ".enc"), picture);
        list[name] = {.Revision = 1, .Size = int(picture.size())};
    }
    WriteFileSafely(source / "AndroidResourceList.msgpack.enc", Encipher(ToMessagePack(list)));
    HttpServer server(source);
    RevisionManager::Instance().SetResourceUrl(server.Url());

    Run([&](Held) -> Task<> {
        co_await RevisionManager::Instance().UpdateServerRevisionAsync(1);
        TextureCache& cache = TextureCache::Instance();
        cache.ClearAll();
        // A weak pointer keeps nothing alive, so it shows whether the cache still holds the
        // texture.
        std::weak_ptr<Texture> first = co_await cache.GetOrLoadAsync("a.png");
        EXPECT_TRUE(first.lock());
        EXPECT_EQ(co_await cache.GetOrLoadAsync("a.png"), first.lock());
        co_await cache.GetOrLoadAsync("b.png");
        EXPECT_TRUE(first.lock());
        // Two pictures, 18 million pixels, fit together. The third would make 27 million, so the
        // cache drops what it has, including the first.
        EXPECT_TRUE(co_await cache.GetOrLoadAsync("c.png"));
        EXPECT_FALSE(first.lock());
        EXPECT_FALSE(co_await cache.GetOrLoadAsync("missing.png"));
        cache.ClearAll();
    });
}

} // namespace
} // namespace Zav
