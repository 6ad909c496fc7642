/*
 * Plays a tiny stored song against a local server with a new user, moving the application frame by
 * frame through the screens around a live. The constructor fills the masters; SetUp then starts
 * the server, logs in, stores chart and sound and loads the home screen. After that a test calls
 * Open or OpenAndPlay, which hand startInfo to the screen, and waits for screens, buttons or music
 * through RunUntil. Config, options and loop status are global, so the destructor resets them for
 * the next test.
 */
#pragma once
#include "client/api/ApiClient.h"
#include "client/api/ApiView.h"
#include "client/app/popups/PopupRoot.h"
#include "client/boot/GlobalInitializer.h"
#include "client/data/live/LiveStartInfo.h"
#include "client/data/options/AssistOption.h"
#include "client/data/options/AutoLoopLiveStatus.h"
#include "client/data/options/Option.h"
#include "client/data/player/Player.h"
#include "client/live/flow/SingleLivePresenter.h"
#include "client/live/play/SoundManager.h"
#include "client/scenes/home/HomePresenter.h"
#include "client/scenes/title/TitlePresenter.h"
#include "engine/core/Scene.h"
#include "engine/sound/CueSheet.h"
#include "framework/Config.h"
#include "framework/input/InputBlockController.h"
#include "framework/popup/PopupElements.h"
#include "localserver/host/Server.h"
#include "shared/live/ChartData.h"
#include "shared/masters/ChartNoteCountMaster.h"
#include "shared/masters/JukeboxMaster.h"
#include "shared/masters/MusicMaster.h"
#include "shared/masters/SkillMaster.h"
#include "shared/masters/UnitMaster.h"
#include "tests/localserver/GameTest.h"

namespace Zav {

/// Somebody plays a short song against the real server, from the screen that starts it to the one after it.
class LiveFlowTest : public GameTest {
  protected:
    LiveFlowTest() {
        // Changes a copy, so the shared config object stays as it was. The folder name "plain" has
        // to agree with the one StoreSong writes the sound to.
        auto config = std::make_shared<Zarodor::Config>(Zarodor::Config::Instance());
        config->SoundFilePath = "plain";
        Zarodor::Config::SetInstance(std::move(config));
        SceneManager::ClearBackSceneStack();
        GlobalInitializer::Initialize();
        Fill<CommonValueMaster>(R"([
            {"Type": 102, "Value": 1}, {"Type": 103, "Value": 1}, {"Type": 104, "Value": 1}, {"Type": 105, "Value": 1},
            {"Type": "AutoLoopLiveMaxCountNormal", "Value": 5}, {"Type": "GameLogicHours"},
            {"Type": "AvailableLatestNormalUnitId", "Value": 4},
            {"Type": 109, "Value": 99}, {"Type": "UnlockVanticDefaultStockId", "Value": 601}])");
        Fill<SkillMaster>(R"([{"Id": 0}])");
        Fill<UnitMaster>(R"([{"Id": 4}])");
        Fill<MusicMaster>(R"([{"Id": 110001, "Name": "Song", "MusicBpm": 120, "StartDate": 0,
                               "EndDate": 3155378975999999999}])");
        Fill<ChartMaster>(R"([{"Id": 1100014, "MusicPrimaryKey": 110001, "Difficulty": "Expert", "Level": 10}])");
        // The count equals NoteCount, the number of notes StoreSong puts into this chart.
        Fill<ChartNoteCountMaster>(R"([{"ChartId": 1100014, "ManualNoteCount": 6}])");
        Fill<CardMaster>(R"([{"Id": 11, "CharacterId": 7, "RarityId": 1, "MaxParameters": [900, 900, 900]},
                             {"Id": 12, "CharacterId": 7, "RarityId": 1, "MaxParameters": [900, 900, 900]}])");
        Fill<JukeboxMaster>(R"([{"Id": 1}])");
    }
    void SetUp() override {
        // The order matters: the client needs the address of the running server, and the user's
        // data can be fetched only once the login is done.
        server.emplace(options);
        Run(ApiClient::InitializeAsync(server->Url()));
        Run(ApiClient::Create<ILoginService>().CreateUserAndLoginAsync(ApiClient::DeviceRequest(), ""));
        Player::SetData(std::make_shared<UserResponse>(Run(ApiClient::Create<IUserService>().GetFullUserInfoAsync())));
        StoreSong();
        startInfo = LiveStartInfo::CreateMock();
        startInfo->BackSceneType = &ClassOf<HomePresenter>();
        // The fixture can press buttons but has no helper for hitting notes, so those are left to
        // full auto.
        AssistOption::Current().IsFullAuto = true;
        Run(SceneManager::LoadSceneAsync<HomePresenter>());
    }
    ~LiveFlowTest() override {
        AutoLoopLiveStatus::Instance() = {};
        Option::Discard();
        AssistOption::Discard();
        ApiView::SetCurrent(nullptr);
        Zarodor::Config::SetInstance(nullptr);
    }

    /// Half a second of silence, and six notes within the next one and a half.
    void StoreSong(NoteType firstHalf = NoteType::Tap1) {
        ChartData chart{.BarLineList = {0, 2}};
        for (int i = 0; i < NoteCount; ++i) {
            chart.NoteDataList.push_back(std::make_shared<NoteData>());
            // The times come out as 0.5, 0.75, 1, 1.25, 1.5 and 1.75, the lanes as 1, 2, 3, 4, 5
            // and 1. The first three notes take firstHalf; the others keep the default type of
            // NoteData.
            chart.NoteDataList.back()->Time = 0.5f + 0.25f * float(i);
            chart.NoteDataList.back()->LaneId = 1 + i % 5;
            if (i < NoteCount / 2)
                chart.NoteDataList.back()->Type = firstHalf;
        }
        const auto& config = Zarodor::Config::Instance();
        const auto cipher =
            Zarodor::Crypto::CryptoManager::FromText(config.AssetCryptoKey, config.DefaultCryptoOption, "");
        const auto files = Folders::PersistentData();
        create_directories(files / "ondemand/chart");
        // The file name is chart id 1100014 padded to eight digits, so it has to change together
        // with the id in ChartMaster.
        WriteFileSafely(files / "ondemand/chart/chart_01100014.enc", cipher.Encrypt(ToMessagePack(chart)));
        const auto song = files / "plain" / (MusicMaster::Get(110001)->MusicFileName() + ".acb");
        create_directories(song.parent_path());
        constexpr int Seconds = 3;
        // Samples made this way are zeros: three seconds of stereo silence, ending 1.25 seconds
        // after the last note.
        WriteCueSheet(song, {{.cue = {.id = 0, .name = "song"},
                              .samples = std::vector<float>(size_t(SampleRate * 2 * Seconds))}});
    }

    // Does not wait for the screen, which needs further frames to load; callers go on with
    // RunUntil or Press.
    template <class Screen = SingleLivePresenter> void Open() {
        SceneManager::LoadSceneAsync<Screen>([this](Screen& screen) {
            return screen.InitializeAsync(startInfo);
        }).Forget();
    }
    // Checks the condition before each frame and once more at the end, so it must bear repeated
    // calls. A failed ASSERT leaves only this function, not the test that called it.
    template <class F> void RunUntil(F condition, int frames = 2000) {
        for (int i = 0; i < frames && !condition(); ++i)
            application.RunFrame();
        ASSERT_TRUE(condition());
    }
    template <class Screen = SingleLivePresenter> void OpenAndPlay(float seconds) {
        Open<Screen>();
        RunUntil([&] {
            auto sound = Scenes::Find<SoundManager>();
            return sound && sound->Time() > seconds;
        });
    }
    template <class T> static bool IsShown() { return bool(Scenes::Find<T>()); }

    /// As soon as a finger could.
    void Press(std::string_view name) {
        Ptr<Button> found;
        // Searches again at each check, since the button may appear late; of several with the same
        // name the last one wins. A button that is already there still waits until input is no
        // longer blocked.
        RunUntil([&] {
            for (const auto& button : Scenes::FindAll<Button>())
                if (button->Name() == name)
                    found = button;
            return found && !Zarodor::Input::InputBlockController::IsBlocking();
        });
        found->Click();
    }
    void AnswerPopup() { Press("PrimaryButtonElement"); }
    void Repeat(int count) {
        AutoLoopLiveStatus::Instance().SetLoopEnabled(true);
        AutoLoopLiveStatus::Instance().SetLoopCount(count);
    }
    /// Nobody leads on from there.
    void ExpectTheTitle() {
        // Waits until the live is gone too, then allows 60 more frames in which a further change
        // of screen would show.
        RunUntil([] { return IsShown<TitlePresenter>() && !IsShown<LiveMainPresenter>(); });
        for (int i = 0; i < 60; ++i)
            application.RunFrame();
        EXPECT_TRUE(IsShown<TitlePresenter>());
    }

    /// What the server knows.
    std::shared_ptr<ClearInfo> GetRecord() {
        // Asks the server on each call instead of trusting the client's own Player data; null
        // means that it has no record for the chart.
        auto records = Run(ApiClient::Create<IUserService>().GetFullUserInfoAsync()).ChartClearInfos;
        const auto found = records.find(Chart);
        return found == records.end() ? nullptr : found->second;
    }

    static constexpr int NoteCount = 6;
    LocalServer::Server::Options options{.home = Folders::Home() / "server", .content = content};
    std::optional<LocalServer::Server> server;
    std::shared_ptr<LiveStartInfo> startInfo;
};

} // namespace Zav
