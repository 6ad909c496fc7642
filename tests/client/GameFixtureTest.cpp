/*
 * Tests the fixture that other game tests build on, together with the behaviour of downloads and
 * logins that it makes visible. A typical test makes calls or downloads fail, starts a task,
 * answers the popup that appears, and then runs the task to its end. The order matters: the task
 * must be started before its question can be answered, and it is run to its end only after that.
 */
#include "tests/support/GameFixture.h"

#include "client/api/ApiClient.h"
#include "client/api/RpcException.h"
#include "client/app/popups/PopupRoot.h"
#include "client/app/textures/TextureCache.h"
#include "client/data/account/LoginSaveData.h"
#include "client/data/account/PerLogin.h"
#include "client/data/player/Player.h"
#include "client/live/modes/LiveModeSelectPresenter.h"
#include "framework/assetmanagement/RevisionManager.h"
#include "shared/masters/MusicMaster.h"
#include "shared/services/ISystemService.h"
#include "shared/services/IUserService.h"
#include "tests/engine/Allocations.h"

namespace Zav {
namespace {

using Zarodor::AssetManagement::RevisionManager;
using GameFixtureTest = GameFixture;

TEST_F(GameFixtureTest, OverridesChangeOnlyWhatTheyName) {
    const auto before = MusicMaster::GetDictionary();
    // Row 110001 exists and gets a new name alone, while row 7 is added, which makes the table one
    // larger. The name contains an unmatched brace, which must come through as text and not as the
    // start of a row.
    OverrideRows<MusicMaster>(R"({"Id": 110001, "Name": "{Renamed"}, {"Id": 7, "Name": "New"})");
    EXPECT_EQ(MusicMaster::Get(110001)->Name, "{Renamed");
    EXPECT_EQ(MusicMaster::Get(110001)->MusicBpm, before->at(110001)->MusicBpm);
    // Holds only if the dictionary fetched earlier stays as it was, so an override must build a
    // new one and not change the old one in place.
    EXPECT_EQ(MusicMaster::GetDictionary()->size(), before->size() + 1);
    ReplaceTable<MusicMaster>(R"({"Id": 7})");
    EXPECT_EQ(MusicMaster::GetDictionary()->size(), 1u);
}

TEST_F(GameFixtureTest, CallsFailOrAreAnsweredAsOftenAsAsked) {
    const auto ask = [&] { return Run(ApiClient::Create<IUserService>().GetAutoStaminaRecoverySettingsAsync()); };
    // The failure and the answer are each good for one call. The first call throws, the second
    // gets true, and the third reaches the fixture's normal server, which says false. Failed calls
    // are counted as well, hence 3.
    FailCall("GetAutoStaminaRecoverySettingsAsync", ApiStatusCode::ValueNotEnough, 1);
    AnswerCall("IUserService/GetAutoStaminaRecoverySettingsAsync", ToMessagePack(true), 1);
    EXPECT_THROW(ask(), RpcException);
    EXPECT_TRUE(ask());
    EXPECT_FALSE(ask());
    EXPECT_EQ(CountCalls("GetAutoStaminaRecoverySettingsAsync"), 3);
}

TEST_F(GameFixtureTest, AFailedDownloadIsRetried) {
    // Part of a path is enough to make the file fail.
    FailDownload("Master/CardMaster");
    auto download = RevisionManager::Instance().DownloadAsync("Master/CardMaster.msgpack");
    Answer("server cannot be reached", "Retry");
    // The server recovers while the first task is still open, and that same task must then succeed
    // without a second request by the caller.
    StopFailing();
    EXPECT_TRUE(Run(std::move(download)));
}

TEST_F(GameFixtureTest, TheGameGoesOnWithoutFilesThatNeverArrive) {
    Open<LiveModeSelectPresenter>();
    FailDownload("Master/");
    const auto fetch = [](const char* table) {
        return RevisionManager::Instance().DownloadAsync(Format("Master/{0}.msgpack", table));
    };
    // Both downloads fail before the question is answered, and a single "Skip" settles both.
    auto first = fetch("CardMaster"), second = fetch("MusicMaster");
    Answer("server cannot be reached", "Skip");
    EXPECT_FALSE(Run(std::move(first)));
    EXPECT_FALSE(Run(std::move(second)));
    EXPECT_FALSE(Run(fetch("StockMaster"))) << "the player is asked once on each screen";

    // Opening a screen makes the client ask again. "Retry" while the files still fail brings the
    // question back, and "Skip" then ends it.
    Open<LiveModeSelectPresenter>();
    auto third = fetch("CardMaster");
    Answer("server cannot be reached", "Retry");
    Answer("server cannot be reached", "Skip");
    EXPECT_FALSE(Run(std::move(third)));
}

TEST_F(GameFixtureTest, ANewVersionOfTheFilesDoesNotStopAScreenThatLoads) {
    // 2 << 20 is 2,097,152 bytes, enough for the player to be asked first.
    AddDownload("new.bin", std::string(2 << 20, 'x'));
    // The new version is noticed by the ping that the screen makes while it loads. The loading
    // must wait for the answer and the download, and then finish.
    auto opening = SceneManager::LoadSceneAsync<LiveModeSelectPresenter>(
        [](auto&) { return ApiClient::Create<ISystemService>().PingAsync(); });
    Answer("New data will be downloaded", "OK");
    Run(std::move(opening));
    EXPECT_TRUE(RevisionManager::Instance().NeedsUpdateBatchFiles().empty());
}

TEST_F(GameFixtureTest, ASkippedPictureIsOnTheNextScreenIfTheConnectionIsBack) {
    Open<LiveModeSelectPresenter>();
    const std::string path = "ondemand/skipped.png";
    AddPicture(path);
    FailDownload(path);
    ExpectError(path); // there is no picture to show
    auto before = TextureCache::Instance().GetOrLoadAsync(path);
    Answer("server cannot be reached", "Skip");
    EXPECT_FALSE(Run(std::move(before)));
    StopFailing();
    std::shared_ptr<Texture> after;
    // Asks for the same path again, which succeeds only if the cache has not kept the empty
    // result.
    Open<LiveModeSelectPresenter>([&](auto&) {
        return Hold([&](Held) -> Task<> { after = co_await TextureCache::Instance().GetOrLoadAsync(path); });
    });
    EXPECT_TRUE(after);
}

TEST_F(GameFixtureTest, AQuestionAboutADownloadMayStayOpenForHours) {
    FailDownload("Master/");
    auto opening = SceneManager::LoadSceneAsync<LiveModeSelectPresenter>([](auto&) {
        return Hold(
            [](Held) -> Task<> { co_await RevisionManager::Instance().DownloadAsync("Master/CardMaster.msgpack"); });
    });
    RunUntil([] { return PopupRoot::AnyPopup() && IsIdle(); });
    // Gives the popup time to settle, so that what it allocates while appearing is not measured.
    RunFrames(60);
    constexpr int Frames = 300;
    const MemoryCalls calls = CountMemoryCalls([&] { RunFrames(Frames); });
    // Memory that is freed again does not count. A single block kept in each of the 300 frames
    // would already reach the limit.
    EXPECT_LT(calls.allocations - calls.frees, Frames) << "each frame keeps something";
    StopFailing();
    Answer("server cannot be reached", "Retry");
    Run(std::move(opening));
}

TEST_F(GameFixtureTest, FilesThatAreSkippedWhileAScreenLoadsStaySkippedOnIt) {
    FailDownload("Master/");
    const auto fetch = [](const char* table) {
        return RevisionManager::Instance().DownloadAsync(Format("Master/{0}.msgpack", table));
    };
    // Here the player skips before the screen has finished loading. The choice must outlast the
    // loading, so the later fetch fails without a new question.
    auto opening = Zarodor::Scene::SceneManager::LoadSceneAsync<LiveModeSelectPresenter>(
        [=](auto&) { return Hold([=](Held) -> Task<> { co_await fetch("CardMaster"); }); });
    Answer("server cannot be reached", "Skip");
    Run(std::move(opening));
    RunFrames(5);
    EXPECT_FALSE(Run(fetch("StockMaster")));
}

TEST_F(GameFixtureTest, TheStateOfALoginEndsWhenAnotherAccountLogsIn) {
    static PerLogin<int> state;
    state = 1;
    const int64_t first = Player::Data()->Profile->Id;
    EnterGame();
    EXPECT_EQ(*state, 1) << "the same account";

    // Without its token the device cannot resume the account, so the next login gets another one
    // and the state starts again from 0.
    LoginSaveData::Instance().UpdateToken("");
    EnterGame();
    EXPECT_NE(Player::Data()->Profile->Id, first);
    EXPECT_EQ(*state, 0);
}

// Starts with neither an account nor files, so whatever is there afterwards came from the login
// that the test makes itself.
class FirstStartTest : public GameFixture {
  protected:
    FirstStartTest() : GameFixture({.account = GameSetup::Account::None, .hasDownloads = false}) {}
};

TEST_F(FirstStartTest, TheLoginBringsTheDownloads) {
    EnterGame();
    EXPECT_TRUE(RevisionManager::Instance().DownloadedItems().contains("Master/CardMaster.msgpack"));
    EXPECT_TRUE(RevisionManager::Instance().NeedsUpdateBatchFiles().empty());
}

} // namespace
} // namespace Zav
