#include "tests/client/live/LiveFlowTest.h"

#include "client/api/RpcException.h"
#include "client/app/links/DeepLinkManager.h"
#include "client/data/music/MovieModeSaveData.h"
#include "client/data/saves/RecommendSaveData.h"
#include "client/live/flow/TrainingLivePresenter.h"
#include "client/live/play/PauseManagerBase.h"
#include "client/live/play/TrainingLiveManager.h"
#include "client/live/results/LiveAutoLoopIntervalPresenter.h"
#include "client/live/results/LiveResultScoreGaugePresenter.h"
#include "client/live/stage/intro/LiveStartCutinModule.h"
#include "client/ui/notifications/RemoteNotificationManager.h"
#include "engine/core/Log.h"
#include "engine/device/ScreenSleep.h"
#include "engine/movie/MovieGraphic.h"
#include "engine/ui/Canvas.h"
#include "shared/services/IAutoLoopLiveService.h"
#include "shared/services/ILiveService.h"

namespace Zav {
namespace {

TEST_F(LiveFlowTest, LeadsFromTheStartToTheResult) {
    Open();
    RunUntil(IsShown<LiveResultScoreGaugePresenter>);
    RunUntil([] { return !IsShown<LiveMainPresenter>(); });
    ASSERT_TRUE(GetRecord());
    EXPECT_GT(GetRecord()->Score, 0);
    EXPECT_EQ(Player::Data()->ChartClearInfos[Chart]->Score, GetRecord()->Score);
    EXPECT_TRUE(ScreenSleep::IsAllowed());
    EXPECT_TRUE(RemoteNotificationManager::IsStopped());

    Press("Next");
    RunUntil([] { return IsShown<HomePresenter>() && !IsShown<LiveResultCommonModule>(); });
    EXPECT_FALSE(RemoteNotificationManager::IsStopped());
}

TEST_F(LiveFlowTest, HasNoResultWhenItsSongHasEndedMeanwhile) {
    OpenAndPlay(1);
    Fill<MusicMaster>(R"([{"Id": 110001, "Name": "Song", "MusicBpm": 120, "StartDate": 0, "EndDate": 1}])");
    AnswerPopup();
    RunUntil([] { return IsShown<HomePresenter>() && !IsShown<LiveMainPresenter>(); });
    EXPECT_FALSE(GetRecord());
    EXPECT_FALSE(RemoteNotificationManager::IsStopped());
}

TEST_F(LiveFlowTest, TellsWhenNoRecommendationsAreWanted) {
    OpenAndPlay(0);
    for (bool isSkip : {true, false}) {
        RecommendSaveData::Load().SaveSkipDate(isSkip);
        EXPECT_EQ(Scenes::Find<LiveMainPresenter>()->CreateLiveFinishRequest().DisableMusicRecommend, isSkip);
    }
}

TEST_F(LiveFlowTest, ASeriesGoesOnByItself) {
    Repeat(2);
    Open();
    ASSERT_NO_FATAL_FAILURE(RunUntil(IsShown<LiveAutoLoopIntervalPresenter>));
    RunUntil([] { return IsShown<SingleLivePresenter>() && AutoLoopLiveStatus::Instance().CurrentLoopCount == 2; });
    RunUntil([] { return !IsShown<LiveAutoLoopIntervalPresenter>(); });
    EXPECT_TRUE(RemoteNotificationManager::IsStopped());
    RunUntil(IsShown<LiveResultScoreGaugePresenter>);
    EXPECT_EQ(GetRecord()->ClearCount, 2);
}

TEST_F(LiveFlowTest, ASeriesIsEndedBetweenItsLives) {
    Repeat(3);
    Open();
    ASSERT_NO_FATAL_FAILURE(RunUntil(IsShown<LiveAutoLoopIntervalPresenter>));
    Press("End");
    RunUntil(IsShown<LiveResultScoreGaugePresenter>);
    EXPECT_EQ(GetRecord()->ClearCount, 1);
    EXPECT_THROW(Run(ApiClient::Create<IAutoLoopLiveService>().BreakAsync()), RpcException) << "it is over";
}

TEST_F(LiveFlowTest, ASeriesThatIsRefusedLeadsToTheTitle) {
    Repeat(6); // more than a day allows
    Open();
    AnswerPopup();
    ExpectTheTitle();
}

TEST_F(LiveFlowTest, ASeriesThatWasEndedElsewhereLeadsToTheTitle) {
    Repeat(2);
    OpenAndPlay(1);
    Run(ApiClient::Create<IAutoLoopLiveService>().BreakAsync());
    AnswerPopup();
    ExpectTheTitle();
}

TEST_F(LiveFlowTest, InARoomItCannotBePausedAndMayHaveAFever) {
    const int errors = Log::ErrorCount();
    const auto live = Run(SceneManager::LoadModuleAsync<LiveMainPresenter>());
    const auto room = Run(SceneManager::LoadModuleAsync<MultiConnectionHolderModule>());
    room->IsConnecting = startInfo->IsMulti = true;
    Canvas& others = GameObject::CreateRect("Others").AddComponent<Canvas>();
    live->InitializeMulti(room, others);
    EXPECT_EQ(Scenes::Find<FeverManager>()->Status(), FeverStatus::None);
    EXPECT_FALSE(live->UiCanvas()->Find("PauseButton")->gameObject().GetComponent<Button>()->IsInteractable());
    EXPECT_EQ(Log::ErrorCount(), errors);
    Run(live->InitializeAsync(startInfo, std::make_shared<PauseManagerBase>()));
    EXPECT_TRUE(live->CreateLiveFinishRequest().IsConnecting);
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

TEST_F(LiveFlowTest, CanBePausedAgainAfterALateRetry) {
    OpenAndPlay(1);
    auto live = Scenes::Find<LiveMainPresenter>();
    const auto pause = live->UiCanvas()->Find("PauseButton")->gameObject().GetComponent<Button>();
    RunUntil([&] { return !pause->IsInteractable(); });
    Run(live->ResetAsync(0, false));
    EXPECT_TRUE(pause->IsInteractable());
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
    DeepLinkManager::SetEnabled(false);
    Run(LiveStartCutinModule::ShowAsync({CardMaster::Get(11)}, SceneManager::CurrentScene()));
    Open();
    RunUntil(PopupRoot::AnyPopup);
    EXPECT_TRUE(IsShown<HomePresenter>());
    EXPECT_FALSE(IsShown<LiveMainPresenter>());
    EXPECT_FALSE(IsShown<LiveStartCutinModule>());
    EXPECT_TRUE(ScreenSleep::IsAllowed());
    EXPECT_TRUE(DeepLinkManager::IsEnabled());
    EXPECT_FALSE(RemoteNotificationManager::IsStopped());
}

/// The player owns the song's video and has chosen it.
class LiveFlowMovieTest : public LiveFlowTest {
  protected:
    void SetUp() override {
        LiveFlowTest::SetUp();
        Player::Data()->Inventory.Movies.insert(110001);
        auto chosen = MovieModeSaveData::Load();
        chosen.OnMusicIds.insert(110001);
        chosen.Save();
        create_directories(file.parent_path());
        std::filesystem::copy_file("tests/engine/movie/count.webm", file);
    }
    static bool IsMovieMode() { return Scenes::Find<LiveMainPresenter>()->IsMovieMode(); }
    static MovieGraphic& Video() {
        return *Scenes::Find<LiveMainPresenter>()->GetComponentInChildren<MovieGraphic>(true);
    }

    const std::filesystem::path file = Folders::PersistentData() / "plain/movie/ondemand/music_0110001.usm";
};

TEST_F(LiveFlowMovieTest, BeginsAgainWithTheSong) {
    OpenAndPlay(1.3f);
    EXPECT_TRUE(IsMovieMode());
    EXPECT_NEAR(Video().Player().Time(), 1.3e6, 0.03e6);
    const Task<> reset = Scenes::Find<LiveMainPresenter>()->ResetAsync(0, false);
    RunUntil([&] { return reset.IsDone() && Scenes::Find<SoundManager>()->Time() > 0.5f; });
    EXPECT_NEAR(Video().Player().Time(), 0.5e6, 0.03e6);
}

TEST_F(LiveFlowMovieTest, IsNotShownInAPractice) {
    startInfo->IsTraining = startInfo->IsRehearsal = true;
    OpenAndPlay<TrainingLivePresenter>(0);
    EXPECT_FALSE(IsMovieMode());
    EXPECT_FALSE(Video().IsActiveAndEnabled());
}

TEST_F(LiveFlowMovieTest, GivesWayToTheStageWhenItIsDamaged) {
    WriteFileSafely(file, "no movie");
    OpenAndPlay(0);
    EXPECT_FALSE(IsMovieMode());
    EXPECT_FALSE(Video().IsActiveAndEnabled());
}

TEST_F(LiveFlowTest, APracticeMovesFreelyInTheSong) {
    startInfo->IsTraining = startInfo->IsRehearsal = true;
    OpenAndPlay<TrainingLivePresenter>(1);
    auto practice = Scenes::Find<TrainingLiveManager>();
    auto sound = Scenes::Find<SoundManager>();
    auto press = [&](const char* button) {
        practice->transform().Find(button)->gameObject().GetComponent<Button>()->Click();
    };
    auto play = [&](float seconds) {
        for (int i = 0; i < seconds * 60; ++i)
            application.RunFrame();
    };
    press("CuePoints/SetCueButton");
    press("ForwardButton"); // beyond the end
    play(2);
    EXPECT_TRUE(sound->IsFinished());
    ASSERT_TRUE(IsShown<TrainingLivePresenter>());
    press("CuePoints/PlayCueButton");
    play(0.5f);
    EXPECT_NEAR(sound->Time(), 1.5f, 0.1f);

    press("PauseButton");
    press("BackButton");
    practice->Reset(0);
    play(0.5f);
    EXPECT_NEAR(sound->Time(), 1.5f, 0.1f);
    press("PauseButton");
    RunUntil([&] { return sound->Time() > 2; });

    press("BackButton"); // before the beginning
    play(0.5f);
    EXPECT_NEAR(sound->Time(), 0.5f, 0.1f);
    press("StopButton");
    play(0.5f);
    EXPECT_NEAR(sound->Time(), 0.5f, 0.1f);
    press("StopButton");
    RunUntil([&] { return sound->Time() > 1 && !sound->IsRewinding(); });

    Scenes::Find<LiveMainPresenter>()->UiCanvas()->Find("PauseButton")->gameObject().GetComponent<Button>()->Click();
    RunUntil([] { return PopupRoot::AnyPopup() && !Zarodor::Input::InputBlockController::IsBlocking(); });
    Scenes::FindAll<Zarodor::Popup::ButtonElement>().at(0)->Button().Click(); // the end
    RunUntil([] { return IsShown<HomePresenter>() && !IsShown<LiveMainPresenter>(); });
}

TEST_F(LiveFlowTest, ThePracticeControlsShowNoPauseThatWasRefused) {
    startInfo->IsTraining = startInfo->IsRehearsal = true;
    OpenAndPlay<TrainingLivePresenter>(1);
    auto practice = Scenes::Find<TrainingLiveManager>();
    auto part = [&](const char* name) -> GameObject& { return practice->transform().Find(name)->gameObject(); };
    practice->Reset(0); // nothing can be paused before the music is heard
    part("PauseButton").GetComponent<Button>()->Click();
    EXPECT_TRUE(part("BackButton").GetComponent<Button>()->CanReact());
    part("StopButton").GetComponent<Button>()->Click();
    EXPECT_FALSE(part("StopButton/StopToggle").GetComponent<Toggle>()->IsOn());
    EXPECT_FALSE(part("UiCover").IsActive());
    RunUntil([] { return Scenes::Find<SoundManager>()->Time() > 0.5f; });
}

TEST_F(LiveFlowTest, APracticeShowsWhereTheNotesAre) {
    StoreSong(NoteType::Slide);
    startInfo->IsTraining = startInfo->IsRehearsal = true;
    OpenAndPlay<TrainingLivePresenter>(0);
    const Bitmap strip = Scenes::Find<TrainingLiveManager>()->GetComponentInChildren<RawImage>()->Texture()->Read();
    ASSERT_EQ(strip.Width(), 512);
    std::vector<std::pair<int, Color32>> columns;
    for (int i = 0; i < strip.Width(); ++i)
        if (strip.At(i, 0) != Color32::Clear)
            columns.emplace_back((i + 1) * 3 * 4 / 512, strip.At(i, 0)); // quarters of a second
    constexpr Color32 Red{255, 0, 0, 255}, Blue{0, 0, 255, 255};
    using testing::Pair;
    EXPECT_THAT(columns, testing::ElementsAre(Pair(2, Red), Pair(3, Red), Pair(4, Red), Pair(5, Blue), Pair(6, Blue),
                                              Pair(7, Blue)));
}

} // namespace
} // namespace Zav
