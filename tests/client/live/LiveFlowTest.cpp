#include "client/api/ApiClient.h"
#include "client/api/ApiView.h"
#include "client/app/GlobalInitializer.h"
#include "client/app/popups/PopupRoot.h"
#include "client/data/Player.h"
#include "client/live/engine/flow/LiveStartInfo.h"
#include "client/live/engine/flow/SingleLivePresenter.h"
#include "client/live/engine/play/SoundManager.h"
#include "client/live/options/AssistOption.h"
#include "client/live/options/Option.h"
#include "client/scenes/home/HomePresenter.h"
#include "client/scenes/liveresult/LiveResultScoreGaugePresenter.h"
#include "engine/core/Scene.h"
#include "engine/device/ScreenSleep.h"
#include "engine/sound/CueSheet.h"
#include "framework/Config.h"
#include "localserver/Server.h"
#include "shared/live/ChartData.h"
#include "shared/masters/ChartNoteCountMaster.h"
#include "shared/masters/JukeboxMaster.h"
#include "shared/masters/MusicMaster.h"
#include "shared/masters/SkillMaster.h"
#include "shared/masters/UnitMaster.h"
#include "shared/services/ILiveService.h"
#include "tests/localserver/GameTest.h"

namespace Zav {
namespace {

/// Somebody plays a short song against the real server, from the screen that starts it to the one after it.
class LiveFlowTest : public GameTest {
  protected:
    LiveFlowTest() {
        auto config = std::make_shared<Zarodor::Config>(Zarodor::Config::Instance());
        config->SoundFilePath = "plain";
        Zarodor::Config::SetInstance(std::move(config));
        SceneManager::ClearBackSceneStack();
        GlobalInitializer::Initialize();
        Fill<CommonValueMaster>(R"([
            {"Type": 102, "Value": 1}, {"Type": 103, "Value": 1}, {"Type": 104, "Value": 1}, {"Type": 105, "Value": 1},
            {"Type": 109, "Value": 99}, {"Type": "UnlockVanticDefaultStockId", "Value": 601}])");
        Fill<SkillMaster>(R"([{"Id": 0}])");
        Fill<UnitMaster>(R"([{"Id": 4}])");
        Fill<MusicMaster>(R"([{"Id": 110001, "Name": "Song", "MusicBpm": 120, "StartDate": 0,
                               "EndDate": 3155378975999999999}])");
        Fill<ChartMaster>(R"([{"Id": 1100014, "MusicPrimaryKey": 110001, "Difficulty": "Expert", "Level": 10}])");
        Fill<ChartNoteCountMaster>(R"([{"ChartId": 1100014, "ManualNoteCount": 6}])");
        Fill<CardMaster>(R"([{"Id": 11, "CharacterId": 7, "RarityId": 1, "MaxParameters": [900, 900, 900]},
                             {"Id": 12, "CharacterId": 7, "RarityId": 1, "MaxParameters": [900, 900, 900]}])");
        Fill<JukeboxMaster>(R"([{"Id": 1}])");
        Fill<UnitMaster>(R"([{"Id": 4}])");
        server.emplace(options);
        Run(ApiClient::InitializeAsync(server->Url()));
        Run(ApiClient::Create<ILoginService>().CreateUserAndLoginAsync(ApiClient::DeviceRequest(), ""));
        Player::SetData(std::make_shared<UserResponse>(Run(ApiClient::Create<IUserService>().GetFullUserInfoAsync())));
        StoreSong();
        startInfo = LiveStartInfo::CreateMock();
        startInfo->BackSceneType = &ClassOf<HomePresenter>();
        AssistOption::Current().IsFullAuto = true;
        Run(SceneManager::LoadSceneAsync<HomePresenter>());
    }
    ~LiveFlowTest() override {
        Option::Discard();
        AssistOption::Discard();
        ApiView::SetCurrent(nullptr);
        Zarodor::Config::SetInstance(nullptr);
    }

    void StoreSong() {
        ChartData chart{.BarLineList = {0, 2}};
        for (int i = 0; i < NoteCount; ++i) {
            chart.NoteDataList.push_back(std::make_shared<NoteData>());
            chart.NoteDataList.back()->Time = 0.5f + 0.25f * float(i);
            chart.NoteDataList.back()->LaneId = 1 + i % 5;
        }
        const auto& config = Zarodor::Config::Instance();
        const auto cipher =
            Zarodor::Crypto::CryptoManager::FromText(config.AssetCryptoKey, config.DefaultCryptoOption, "");
        const auto files = Folders::PersistentData();
        create_directories(files / "ondemand/chart");
        WriteFileSafely(files / "ondemand/chart/chart_01100014.enc", cipher.Encrypt(ToMessagePack(chart)));
        const auto song = files / "plain" / (MusicMaster::Get(110001)->MusicFileName() + ".acb");
        create_directories(song.parent_path());
        constexpr int Seconds = 3;
        WriteCueSheet(song, {{.cue = {.id = 0, .name = "song"},
                              .samples = std::vector<float>(size_t(SampleRate * 2 * Seconds))}});
    }

    void Open() {
        SceneManager::LoadSceneAsync<SingleLivePresenter>([this](SingleLivePresenter& screen) {
            return screen.InitializeAsync(startInfo);
        }).Forget();
    }
    template <class F> void RunUntil(F condition, int frames = 2000) {
        for (int i = 0; i < frames && !condition(); ++i)
            application.RunFrame();
        ASSERT_TRUE(condition());
    }
    void OpenAndPlay(float seconds) {
        Open();
        RunUntil([&] {
            auto sound = Scenes::Find<SoundManager>();
            return sound && sound->Time() > seconds;
        });
    }
    template <class T> static bool IsShown() { return bool(Scenes::Find<T>()); }

    /// What the server knows.
    std::shared_ptr<ClearInfo> GetRecord() {
        auto records = Run(ApiClient::Create<IUserService>().GetFullUserInfoAsync()).ChartClearInfos;
        const auto found = records.find(Chart);
        return found == records.end() ? nullptr : found->second;
    }

    static constexpr int NoteCount = 6;
    LocalServer::Server::Options options{.home = Folders::Home() / "server", .content = content};
    std::optional<LocalServer::Server> server;
    std::shared_ptr<LiveStartInfo> startInfo;
};

TEST_F(LiveFlowTest, LeadsFromTheStartToTheResult) {
    Open();
    RunUntil(IsShown<LiveResultScoreGaugePresenter>);
    RunUntil([] { return !IsShown<LiveMainPresenter>(); });
    ASSERT_TRUE(GetRecord());
    EXPECT_GT(GetRecord()->Score, 0);
    EXPECT_EQ(Player::Data()->ChartClearInfos[Chart]->Score, GetRecord()->Score);
    EXPECT_TRUE(ScreenSleep::IsAllowed());
}

TEST_F(LiveFlowTest, BeginsAgain) {
    OpenAndPlay(1.3f); // four notes
    auto live = Scenes::Find<LiveMainPresenter>();
    const int score = live->LiveModel->Score();
    EXPECT_GT(score, 0);
    live->ResetAsync(0, false).Forget();
    EXPECT_EQ(live->LiveModel->Score(), 0);
    RunUntil(IsShown<LiveResultScoreGaugePresenter>);
    EXPECT_EQ(GetRecord()->Score, score / 4 * NoteCount);
}

TEST_F(LiveFlowTest, IsLeftWithoutAResult) {
    OpenAndPlay(1);
    Scenes::Find<LiveMainPresenter>()->ExitLive().Forget();
    RunUntil([] { return IsShown<HomePresenter>() && !IsShown<LiveMainPresenter>(); });
    for (int i = 0; i < 60; ++i)
        application.RunFrame();
    EXPECT_TRUE(IsShown<HomePresenter>());
    EXPECT_FALSE(GetRecord());
}

TEST_F(LiveFlowTest, IsLeftWhenItsResultIsRefused) {
    OpenAndPlay(1);
    // Somebody ends it first.
    const int64_t playId = Scenes::Find<LiveMainPresenter>()->LiveModel->LogId;
    Run(ApiClient::Create<ILiveService>().FinishAsync({.PlayIdx = playId, .ScoreData = {.Hp = 1}}));
    RunUntil([] { return IsShown<HomePresenter>() && !IsShown<LiveMainPresenter>(); });
    RunUntil(PopupRoot::AnyPopup);
}

TEST_F(LiveFlowTest, StaysWhereItWasWhenItsStartIsRefused) {
    startInfo->VoltageUseCount = 1000;
    Open();
    RunUntil(PopupRoot::AnyPopup);
    EXPECT_TRUE(IsShown<HomePresenter>());
    EXPECT_FALSE(IsShown<LiveMainPresenter>());
    EXPECT_TRUE(ScreenSleep::IsAllowed());
}

} // namespace
} // namespace Zav
