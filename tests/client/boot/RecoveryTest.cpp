/*
 * Damages the files a player has on the disk, restarts the game on them and checks that it repairs
 * itself or shows a popup that leads on. The main test takes one kind of file, records what a
 * healthy game reads, then goes through each sort of damage and expects the same reading after the
 * restart. The other tests cover a changed save key, repeated local errors, the lock on a home
 * folder and tasks that outlive their screen.
 */
#include "client/app/popups/PopupRoot.h"
#include "client/app/textures/ZavAssetLoader.h"
#include "client/data/account/LoginSaveData.h"
#include "client/data/player/Player.h"
#include "client/live/notes/LiveChart.h"
#include "client/scenes/title/TitlePresenter.h"
#include "engine/app/HomeLock.h"
#include "engine/input/KeyFingers.h"
#include "engine/storage/FileHandle.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "engine/storage/Preferences.h"
#include "framework/Config.h"
#include "framework/assetmanagement/DamagedFiles.h"
#include "framework/assetmanagement/MasterLoader.h"
#include "framework/assetmanagement/RevisionManager.h"
#include "shared/masters/TitleDisplayMaster.h"
#include "tests/support/GameFixture.h"

namespace Zav {
namespace {

namespace fs = std::filesystem;
using namespace Zarodor::AssetManagement;
using Zarodor::SaveData::SaveDataManager;

// The tests loop over these values and use their names, so a new value joins the runs by itself. A
// new file kind also needs its path in Files(), where the default case means Keys.
ENUM(Damage, FlippedByte, Cut, Emptied, Deleted, Folder)
ENUM(FileKind, Table, Chart, Song, Sounds, Picture, Story, DownloadList, ServerList, Preferences, BothPreferences, Keys)

void Apply(Damage damage, const fs::path& file) {
    // Read before the file is removed, as the damaged version is made from the same bytes.
    std::string bytes = ReadFile(file);
    fs::remove(file); // it may be a link to the shared content
    // at() throws for a file shorter than two bytes, so damage that changes nothing cannot pass
    // unnoticed.
    if (damage == Damage::FlippedByte)
        bytes.at(1) ^= '\xff'; // in the header: a byte that still decodes cannot be noticed without a checksum
    else
        bytes.resize(damage == Damage::Cut ? bytes.size() / 2 : 0);
    // The folder is not empty, so a plain remove() of the path fails and the game needs another
    // way to clear it.
    if (damage == Damage::Folder)
        fs::create_directories(file / "folder");
    else if (damage != Damage::Deleted)
        WriteFileSafely(file, bytes, AtomicFile::Flush::Later);
}

struct RecoveryTest : GameFixture {
    /// Logs in with nothing but what is on the disk.
    Task<> RestartAsync() {
        // Cipher, login data and tables are otherwise kept in memory, where they would hide the
        // damage. The cipher comes first because the login data is loaded with it.
        SaveDataManager::SetCipherFromConfig();
        LoginSaveData::Instance() = LoginSaveData::Load();
        MasterLoader::ClearCacheAll();
        return Hold([](Held) -> Task<> {
            co_await LoginSaveData::ConnectAsync();
            co_await TitlePresenter::EnterAsync();
        });
    }
    /// Runs the task, and agrees to the download that it may announce.
    void Finish(Task<> task) {
        // Stops at whichever comes first, the end of the task or a popup with buttons. A task that
        // finishes without a popup is fine, as not every kind of damage needs a download.
        RunUntil([&] { return task.IsDone() || (PopupRoot::AnyPopup() && !Buttons().empty()); });
        if (!task.IsDone())
            Answer("MB", "OK");
        Run(std::move(task));
    }
};

struct DamagedFileTest : RecoveryTest, testing::WithParamInterface<FileKind> {
    // The tables are read from the folder that Files() names for them.
    DamagedFileTest() { MasterLoader::SetDirectoryName("Master/"); }

    std::string ChartPath() const { return Format("ondemand/chart/chart_{0:D8}", chart->Id); }
    std::string PicturePath() const { return Format("music_jacket/music_jacket_{0:D7}.jpg", chart->Music()->Id); }
    static constexpr const char* StoryPath = "adv/ondemand/scenario/sce_9030200000.txt";
    std::string SongPath() const { return "plain/" + chart->Music()->MusicFileName() + ".acb"; }

    // The files to damage for the current kind. BothPreferences also takes the previous copy,
    // "preferences.last", from which a lost "preferences" can otherwise be restored.
    std::vector<fs::path> Files() const {
        const fs::path home = Folders::Home(), data = Folders::PersistentData();
        switch (GetParam()) {
        case FileKind::Table:
            return {data / Format("Master/{0}.msgpack.enc", std::string(TypeName<LoadingTipsMaster>()))};
        case FileKind::Chart:
            return {data / ToEncryptedPath(ChartPath())};
        case FileKind::Song:
            return {data / SongPath()};
        case FileKind::Sounds:
            return {data / "plain/OutgameSE.acb"};
        case FileKind::Picture:
            return {data / ToEncryptedPath(PicturePath())};
        case FileKind::Story:
            return {data / ToEncryptedPath(StoryPath)};
        case FileKind::DownloadList:
            return {data / ResourceListPath()};
        case FileKind::ServerList:
            return {Folders::TemporaryCache() / ToEncryptedPath(ResourceListPath())};
        case FileKind::Preferences:
            return {home / "preferences"};
        case FileKind::BothPreferences:
            return {home / "preferences", home / "preferences.last"};
        default:
            return {home / "keys.txt"};
        }
    }

    /// Uses one file of each kind, and describes what was read.
    std::string Play() {
        // A chart is fetched on demand, so it is downloaded before the song that needs it is
        // loaded.
        Run(RevisionManager::Instance().DownloadAsync(ChartPath()));
        const auto song = Run(LiveChart::LoadAsync(chart));
        const auto picture = Run(ZavAssetLoader::LoadAsync<Texture>(PicturePath()));
        const auto story = Run(ZavAssetLoader::LoadAsync<std::string>(StoryPath));
        KeyFingers::SetOn(true);
        KeyFingers::SetOn(false);
        // The text covers all the kinds at once, so a repair that spoils another file shows too.
        // The story goes in as a hash, which keeps the text short and still changes with its
        // content; a missing story counts as an empty one.
        return Format("{0} tips, {1} notes, {2} s, picture {3}, keys {4}, story {5}",
                      LoadingTipsMaster::GetList().ToList().size(), song->NoteDataList.size(), song->SongLength(),
                      int(picture != nullptr), int(!KeyFingers::All().empty()),
                      int64_t(std::hash<std::string>()(story.value_or(""))));
    }

    const ChartMaster::Row chart = ChartMaster::First();
};

TEST_P(DamagedFileTest, TheGameWorksOrShowsAWayOn) {
    // The reference for every round. The rounds share one home, so each one starts from the files
    // that the round before has repaired.
    const std::string healthy = Play();
    if (GetParam() == FileKind::DownloadList)
        AllowError("is damaged");
    for (Damage damage : ValuesOf<Damage>()) {
        SCOPED_TRACE(ToText(damage));
        const std::string account = LoginSaveData::Instance().PlayerId();
        // Closed before the files are touched, so that the restart reads them again and nothing
        // held open is written over the damage.
        Preferences::Close();
        for (const fs::path& file : Files())
            Apply(damage, file);

        auto login = RestartAsync();
        // With one of the two preference files left the account survives; with both gone it
        // cannot.
        const bool losesAccount = GetParam() == FileKind::BothPreferences;
        if (losesAccount && damage != Damage::Deleted) { // without the files it is a new device
            // Canceling must not decide anything: the login ends, and the next start asks the same
            // question again. Only OK goes on with a new account.
            Answer("the play data has been damaged", "Cancel");
            EXPECT_THROW(Run(std::move(login)), OperationCanceled);
            Preferences::Close();
            login = RestartAsync();
            Answer("the play data has been damaged", "OK");
        }
        Finish(std::move(login));
        // Holds in both directions: a new ID if both files were hit, the old one in all other
        // cases.
        EXPECT_EQ(LoginSaveData::Instance().PlayerId() != account, losesAccount);

        if (GetParam() == FileKind::Table && damage == Damage::FlippedByte) { // its reader cannot wait for a download
            ExpectError("LoadingTipsMaster.msgpack.enc is damaged");
            // The read happens outside any task that could wait, so the first use fails with a
            // popup and the download follows. After that Play() finds the table whole.
            Scheduler::Call([] { LoadingTipsMaster::Any(); });
            Answer("will be downloaded again", "Close");
            Do({"settle"});
        }
        EXPECT_EQ(Play(), healthy);
    }
}

// Eleven kinds of file with five sorts of damage each make 55 rounds. Each kind is a test of its
// own, named after it.
INSTANTIATE_TEST_SUITE_P(Recovery, DamagedFileTest, testing::ValuesIn(ValuesOf<FileKind>()),
                         [](const auto& info) { return ToText(info.param); });

TEST_F(RecoveryTest, TheAccountOutlivesTheKeyFile) {
    std::string& key = Zarodor::Config::Instance().SaveDataCryptoKey;
    // The configuration is shared by the process, so the old key returns at the end of the test,
    // even if a check throws.
    const Disposing restore = Disposable([&key, before = key] { key = before; });
    // RestartAsync sets the cipher from this value, so the login data has to be found although the
    // key is not the one it was saved with.
    key = ToBase64(std::string(16, 'k'));
    Preferences::Close();
    Finish(RestartAsync());
    EXPECT_EQ(LoginSaveData::Instance().PlayerId(), "000000001");
}

TEST_F(RecoveryTest, ALocalErrorShowsOnePopupEvenIfItRepeats) {
    ExpectError("cannot write");
    // errno is set first because the comma fixes the order: SystemError is built after it and can
    // pick up the full disk, which leads to the text about free storage.
    auto fail = [] { Scheduler::Call([] { throw(errno = ENOSPC, SystemError("cannot write")); }); };
    fail();
    RunFrames(5);
    // The popup of the first error is still open, so this one must not add a second.
    fail();
    Answer("not enough free storage", "Close");
    // Nothing has been touched since the popup was closed, so the same error stays silent. The tap
    // below counts as a new attempt, and after it the error is shown again.
    fail();
    RunFrames(60);
    EXPECT_FALSE(PopupRoot::AnyPopup());
    Do({"tap at 0.5 0.01"});
    RunFrames(30);
    fail(); // the player has tried again
    Answer("not enough free storage", "Close");

    Player::SetData(std::make_shared<UserResponse>(AskServer()));
    FailCall("ISystemService/PingAsync", ApiStatusCode::ConditionNotSatisfied); // which fetches a damaged file
    ExpectError("picture is damaged");
    ExpectError("PingAsync");
    Do({"tap at 0.5 0.01"});
    // An error of another kind has its own popup. Once that is closed and the player has tapped
    // again, the storage error must still be able to show.
    Scheduler::Call([] { throw Zarodor::AssetManagement::DamagedFileError("picture", "cut off"); });
    Answer("file is damaged", "Close");
    Answer("", "OK");
    Do({"tap at 0.5 0.01"});
    RunFrames(30);
    fail();
    Answer("not enough free storage", "Close");
}

TEST_F(RecoveryTest, AHomeHoldsOneGame) {
    const auto temporary = Folders::Home();
    const Options options{.home = temporary / "player"};
    // Optional, so that the lock can be released in the middle of the test. While it is held, a
    // second lock on the same home sees it as taken, even within one process.
    std::optional<HomeLock> first(options);
    EXPECT_FALSE(first->IsTakenByOther());
    EXPECT_TRUE(HomeLock(options).IsTakenByOther());
    first.reset();
    EXPECT_FALSE(HomeLock(options).IsTakenByOther());
    // The options named a folder inside the fixture's home, so the fixture's own folders are
    // opened again for what runs afterwards.
    Folders::Open(temporary, true);
}

TEST_F(RecoveryTest, WorkThatOutlivesItsScreenEndsWithoutAnError) {
    const Ptr<GameObject> screen = GameObject::Create("Screen");
    // The task waits for a frame, and Destroy() runs before that frame comes. It therefore resumes
    // with a screen that is gone, and has to end there without a popup.
    Hold([screen](Held) -> Task<> {
        co_await NextFrame();
        screen->SetActive(true);
    }).Forget();
    screen->Destroy();
    RunFrames(5);
    EXPECT_FALSE(PopupRoot::AnyPopup());
}

} // namespace
} // namespace Zav
