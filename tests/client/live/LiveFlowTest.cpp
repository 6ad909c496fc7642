/*
 * Runs lives from their start to whatever screen they end on, and checks what they leave behind on
 * the device, in the player's data and on the server. A test first prepares the start information,
 * options and server answers, then loads the live and lets frames pass until a screen or popup
 * appears, which it answers like a player. Errors that it provokes are announced beforehand.
 * Retries, series, videos and practices go through the same presenter and sound clock, so many
 * tests compare the clock or score before and after a step.
 */
#include "client/api/ApiClient.h"
#include "client/api/ApiView.h"
#include "client/api/DateTimeHelper.h"
#include "client/api/RpcException.h"
#include "client/app/links/DeepLinkManager.h"
#include "client/app/popups/PopupRoot.h"
#include "client/data/live/LiveStartInfo.h"
#include "client/data/live/ModeInfos.h"
#include "client/data/music/MovieModeSaveData.h"
#include "client/data/options/AssistOption.h"
#include "client/data/options/AutoLoopLiveStatus.h"
#include "client/data/options/Option.h"
#include "client/data/player/PlayerStamina.h"
#include "client/data/saves/RecommendSaveData.h"
#include "client/live/flow/LiveStart.h"
#include "client/live/flow/SingleLivePresenter.h"
#include "client/live/flow/TrainingLivePresenter.h"
#include "client/live/multi/MultiConnectionHolderModule.h"
#include "client/live/play/PauseManagerBase.h"
#include "client/live/play/SoundManager.h"
#include "client/live/play/TrainingLiveManager.h"
#include "client/live/results/LiveAutoLoopIntervalPresenter.h"
#include "client/live/results/LiveResultData.h"
#include "client/live/results/LiveResultScoreGaugePresenter.h"
#include "client/live/score/SkillManager.h"
#include "client/live/stage/intro/LiveStartCutinModule.h"
#include "client/live/stage/views/SkillWindowView.h"
#include "client/scenes/home/HomePresenter.h"
#include "client/scenes/title/TitlePresenter.h"
#include "client/ui/modules/ClubBackgroundModule.h"
#include "client/ui/notifications/RemoteNotificationManager.h"
#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "engine/device/ApplicationEvents.h"
#include "engine/device/ScreenSleep.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/input/BackKey.h"
#include "engine/input/Touches.h"
#include "engine/movie/MovieGraphic.h"
#include "engine/sound/SoundDevice.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "engine/ui/Canvas.h"
#include "framework/popup/PopupElements.h"
#include "shared/live/ChartData.h"
#include "shared/masters/CommonValueMaster.h"
#include "shared/services/IAutoLoopLiveService.h"
#include "shared/services/ILiveService.h"
#include "tests/support/LiveFixture.h"

namespace Zav {
namespace {

class LiveFlowTest : public LiveFixture {
  protected:
    // Doubled braces are printed as single ones, so for a song 7 the row is {"Id": 7, "EndDate":
    // 1}. That end lies long in the past, and the song is over from then on.
    static void EndTheSong() { OverrideRows<MusicMaster>(Format(R"({{"Id": {0}, "EndDate": 1}})", Song)); }
    void AnswerPopup() { Do({"tap Popup/ButtonElement"}); }
    /// Expects the title to appear and to stay.
    void ExpectTheTitle() {
        WaitFor<TitlePresenter>();
        // The title has to outlast 60 more frames, so a late change to another screen is noticed
        // too.
        RunFrames(60);
        EXPECT_TRUE(IsShown<TitlePresenter>());
        EXPECT_FALSE(IsShown<LiveMainPresenter>());
    }
    // Needs a running live whose pause button reacts. The second question only appears once the
    // first popup is answered, so the order is fixed.
    void Retire() {
        Do({"tap Overlay/PauseButton"});
        Answer("Paused", "Retire");
        Answer("Are you sure", "OK");
    }
};

TEST_F(LiveFlowTest, LeadsFromTheStartToTheResult) {
    Load();
    RunUntil(IsShown<LiveResultScoreGaugePresenter>);
    // The result is already up while the live is still being closed, so the record and the
    // device's state are examined only after the live has gone.
    RunUntil([] { return !IsShown<LiveMainPresenter>(); });
    ASSERT_TRUE(GetRecord());
    EXPECT_GT(GetRecord()->Score, 0);
    EXPECT_EQ(Player::Data()->ChartClearInfos.at(Chart)->Score, GetRecord()->Score);
    EXPECT_TRUE(ScreenSleep::IsAllowed());
    EXPECT_TRUE(RemoteNotificationManager::IsStopped());

    Do({"tap Next", "wait LiveResultScore"});
    EXPECT_TRUE(RemoteNotificationManager::IsStopped());
    // Notifications stay off throughout the result screens. Only leaving them for home turns
    // notifications on again.
    SceneManager::LoadSceneAsync<HomePresenter>().Forget();
    RunUntil([] { return IsShown<HomePresenter>() && !IsShown<LiveResultCommonModule>(); });
    EXPECT_FALSE(RemoteNotificationManager::IsStopped());
}

TEST_F(LiveFlowTest, TheResultsBeginWithTheClubAsTheLiveHasLeftItAndThenShowAllOfIt) {
    constexpr float HalfWidthOfClub = 9.6f;
    const auto camera = [](auto screen) { return screen->template GetComponentInChildren<Camera>(); };
    // Restores the screen when the scope is left, even by a failed assertion, so the narrow size
    // does not reach other tests.
    const Disposing usual{Disposable([size = Screen::Size()] { Screen::SetResolution(int(size.x), int(size.y)); })};
    Screen::SetResolution(800, 600); // a narrow screen, where cameras step back
    Load();
    // The result is caught as soon as it exists, because the live's camera is needed for the
    // comparison and disappears soon after.
    RunUntil([] { return bool(Scenes::Find<LiveResultScoreGaugePresenter>()); });
    const auto shown = camera(Scenes::Find<LiveResultScoreGaugePresenter>());
    const Vector3 live = camera(Scenes::Find<LiveMainPresenter>())->transform().Position();
    EXPECT_LT((shown->transform().Position() - live).Length(), 0.001f);

    RunUntil([] { return !IsShown<LiveMainPresenter>(); });
    RunFrames(60);
    // The camera looks at the plane z = 0 from a negative z, so this is its distance from that
    // plane. The right edge of the screen must meet the plane at half the club's width, which
    // means that all of the club fits in.
    const float distance = -shown->transform().Position().z;
    EXPECT_NEAR(shown->ScreenToWorld({Screen::Size().x, 0, distance}).x, HalfWidthOfClub, 0.01f);
}

TEST_F(LiveFlowTest, HasNoResultWhenItsSongHasEndedMeanwhile) {
    LoadAndPlay(1);
    // The song expires while it is being played, so the server refuses the result at the end and
    // the popup tells the player.
    EndTheSong();
    AnswerPopup();
    RunUntil([] { return IsShown<HomePresenter>() && !IsShown<LiveMainPresenter>(); });
    EXPECT_FALSE(GetRecord());
    EXPECT_FALSE(RemoteNotificationManager::IsStopped());
}

TEST_F(LiveFlowTest, SendsTheOptionWithoutRecommendations) {
    LoadAndPlay(0);
    for (bool isSkip : {true, false}) {
        RecommendSaveData::Load().SaveSkipDate(isSkip);
        EXPECT_EQ(Scenes::Find<LiveMainPresenter>()->CreateLiveFinishRequest().DisableMusicRecommend, isSkip);
    }
}

TEST_F(LiveFlowTest, ASeriesContinuesAutomatically) {
    Repeat(2);
    Load();
    RunUntil(IsShown<LiveAutoLoopIntervalPresenter>);
    // The count names the live that is running, so it turns to 2 with the second one. The interval
    // screen closes a little later and is awaited separately.
    RunUntil([] { return IsShown<SingleLivePresenter>() && AutoLoopLiveStatus::Instance().CurrentLoopCount == 2; });
    RunUntil([] { return !IsShown<LiveAutoLoopIntervalPresenter>(); });
    EXPECT_TRUE(RemoteNotificationManager::IsStopped());
    RunUntil(IsShown<LiveResultScoreGaugePresenter>);
    EXPECT_EQ(GetRecord()->ClearCount, 2);
}

TEST_F(LiveFlowTest, ASeriesShowsTheBestScoreEvenIfItsLastLiveIsWorse) {
    Repeat(2);
    Load();
    WaitFor<LiveAutoLoopIntervalPresenter>();
    Do({"tap Next"});
    EXPECT_EQ(AutoLoopLiveStatus::Instance().CurrentLoopCount, 2) << "the next live begins before its time";
    // The second live is cut off after 0.6 s and so scores less than the complete first one. The
    // result must then show the record's score, grouped as in 12,345, and no mark for a new
    // record.
    PlayTo(0.6f);
    Scenes::Find<SoundManager>()->StopForSkip();
    WaitFor<LiveResultScoreGaugePresenter>();
    Do({"tap Next", "wait LiveResultScore", Format("expect HighScore/\"{0:#,##0}\"", GetRecord()->Score)});
    EXPECT_FALSE(Shows("NewRecord"));
}

TEST_F(LiveFlowTest, ASeriesIsEndedBetweenItsLives) {
    Repeat(3);
    Load();
    WaitFor<LiveAutoLoopIntervalPresenter>();
    // Going back during the interval ends the series on the server too. Only the finished live
    // counts, and a second attempt to break the series is refused.
    BackKey::Press();
    RunUntil(IsShown<LiveResultScoreGaugePresenter>);
    EXPECT_EQ(GetRecord()->ClearCount, 1);
    EXPECT_THROW(Run(ApiClient::Create<IAutoLoopLiveService>().BreakAsync()), RpcException) << "it is over";
}

TEST_F(LiveFlowTest, RetiringFromASeriesShowsItsRewardsOnTheRealStage) {
    Option::Current().ShowClubMotion = false; // so the stage is a picture during a song
    Option::Current().Save();
    Repeat(3);
    Load();
    WaitFor<LiveAutoLoopIntervalPresenter>();
    PlayTo(0.5f);
    // The picture is held from here on, since the same object is examined again after the live. It
    // covers for the stage during the song and must be off when the rewards are shown.
    const Ptr<Transform> picture = Scenes::Find<ClubBackgroundModule>()->transform().Find("StaticBackgroundSprite");
    EXPECT_TRUE(picture->gameObject().IsActive());
    Retire();
    WaitFor<LiveResultScoreGaugePresenter>();
    EXPECT_EQ(GetRecord()->ClearCount, 1);
    EXPECT_EQ(CountCalls("BreakAsync"), 1);
    EXPECT_EQ(AutoLoopLiveStatus::Instance().CurrentLoopCount, 1) << "what was given up is not counted";
    EXPECT_FALSE(picture->gameObject().IsActive());
}

/// The player is told so before.
TEST_F(LiveFlowTest, ALiveThatIsGivenUpInASeriesCostsNoVoltage) {
    startInfo->VoltageUseCount = 1;
    // With 0 the first live is given up and all 10 remain. With 1 the first live is completed and
    // paid for, the second is given up, and 9 remain.
    for (const int finished : {0, 1}) {
        SetVoltage(10);
        Repeat(3);
        Load();
        if (finished)
            WaitFor<LiveAutoLoopIntervalPresenter>();
        PlayTo(0.5f);
        Retire();
        RunUntil([] { return !IsShown<LiveMainPresenter>(); });
        EXPECT_EQ(GetVoltage(), 10 - finished);
        // The player's copy and the server's must agree, or the next answer of the server would
        // change the number on the screen.
        EXPECT_EQ(AskServer().Staminas.at(StaminaCategory::Voltage).LastModifiedValue, 10 - finished);
    }
}

TEST_F(LiveFlowTest, ASeriesThatFailsKeepsTheExperienceOfItsLives) {
    const int member = startInfo->GetOwnDeckCards().front()->Id;
    const auto getBond = [&] { return Player::Data()->Cards().at(member)->Affection; };
    const int before = getBond();
    startInfo->VoltageUseCount = 1;
    Repeat(3);
    Load();
    // The first live is complete at this point and has earned its experience. The song then ends
    // during the second, whose result is refused.
    WaitFor<LiveAutoLoopIntervalPresenter>();
    PlayTo(0.5f);
    EndTheSong();
    AnswerPopup();
    RunUntil([] { return IsShown<HomePresenter>() && !IsShown<LiveMainPresenter>(); });
    EXPECT_GT(getBond(), before);
    // A gain shown only on the device would vanish later, so the value is compared with the
    // server's as well.
    EXPECT_EQ(getBond(), AskServer().Cards().at(member)->Affection);
}

TEST_F(LiveFlowTest, ASecondPressOnRetireAsksNoSecondTime) {
    LoadAndPlay(0.5f);
    Do({"tap Overlay/PauseButton"});
    Run(UntilPopupIsOpen());
    Button& retire = Buttons().at(0)->Button();
    // Both clicks come without a frame between them, before the first can open the question. If
    // the second counted, another popup would still be open at the end.
    retire.Click();
    retire.Click();
    Answer("Are you sure", "OK");
    WaitFor<HomePresenter>();
    RunFrames(30);
    EXPECT_FALSE(PopupRoot::AnyPopup());
}

TEST_F(LiveFlowTest, EndsAsClearedOrAsFailedByItsHp) {
    for (const bool isHpLost : {false, true}) {
        // Without full auto nobody touches the notes, so the first one is missed and takes the
        // last HP. With full auto none is missed and the live is cleared with what is left.
        AssistOption::Current().IsFullAuto = !isHpLost;
        LoadAndPlay(0);
        const auto model = Scenes::Find<LiveMainPresenter>()->LiveModel;
        model->SubtractHP(model->HP()); // leaves one, which the first miss takes
        RunUntil([] { return Shows("Clear") || Shows("Dead"); });
        EXPECT_EQ(Shows("Dead"), isHpLost) << model->HP();
        WaitFor<LiveResultScoreGaugePresenter>();
    }
}

TEST_F(LiveFlowTest, ARetryAsksWhetherTheTopDifficultyIsStillOpen) {
    Run(ApiClient::Create<ILiveService>().UnlockVanticDifficultyAsync(VanticChart));
    Choose(VanticChart);
    LoadAndPlay(1);
    const auto live = Scenes::Find<LiveMainPresenter>();
    // The period is still open, so this retry is allowed and takes the score back to 0.
    Run(live->ResetAsync(0, false));
    EXPECT_EQ(live->LiveModel->Score(), 0);

    PlayTo(1);
    // Thirty days later the period is over. The retry is not awaited here, because it has to wait
    // for the popup to be answered.
    SetTime(DateTimeHelper::Now().AddDays(30));
    live->ResetAsync(0, false).Forget();
    Answer("period during which you can play", "OK");
    WaitFor<HomePresenter>();
}

TEST_F(LiveFlowTest, ARetryThatCannotBeCheckedLeadsBackToThePause) {
    Run(ApiClient::Create<ILiveService>().UnlockVanticDifficultyAsync(VanticChart));
    Choose(VanticChart);
    LoadAndPlay(1);
    // Armed only after the live has begun, so the check fails for the retry alone.
    FailCall("CheckUnlockedVanticDifficultyAsync", ApiStatusCode::ConditionNotSatisfied);
    ExpectError("ConditionNotSatisfied");
    Do({"tap Overlay/PauseButton"});
    Answer("Paused", "Retry");
    Answer("start the live from the beginning", "OK");
    RunFrames(120); // the first pause closes, and the song is rewound
    Answer("Paused", "Resume");
    // The refused retry must not have reset anything: the live goes on from about 1 s, with the
    // score it had.
    PlayTo(1.1f);
    EXPECT_GT(Scenes::Find<LiveMainPresenter>()->LiveModel->Score(), 0);
}

TEST_F(LiveFlowTest, GameTimeContinuesWhenAPausedLiveIsClosed) {
    LoadAndPlay(0.5f);
    Do({"tap Overlay/PauseButton"});
    Run(UntilPopupIsOpen());
    // The scale of game time is shared by the whole application. If closing the live left it at 0,
    // the title and all that follows would stand still.
    EXPECT_EQ(engine::Time::Scale(), 0);
    ApiView::Current().ReturnToTitle(); // as after an error of the server
    WaitFor<TitlePresenter>();
    EXPECT_EQ(engine::Time::Scale(), 1);
}

TEST_F(LiveFlowTest, IsLeftWhenItsVoltageCannotBeRepaid) {
    LoadAndPlay(1);
    // Set only after the start, so the live is loaded as a single one and just its failed end
    // takes the way of a room, where the voltage is paid back.
    startInfo->IsMulti = true;
    EndTheSong();
    FailCall("RepayMultiVoltageAsync", ApiStatusCode::ConditionNotSatisfied);
    ExpectError("ConditionNotSatisfied");
    AnswerPopup();
    WaitFor<HomePresenter>();
}

TEST_F(LiveFlowTest, IsLeftForHomeWhenTheScreenBeforeCannotBeLoaded) {
    // The way back leads to a screen whose loading throws. The live is closed nevertheless, and
    // home takes the place of that screen.
    SceneManager::PushSceneLoadStack<TitlePresenter>([](auto&) -> Task<> { throw Error("a broken screen"); });
    startInfo->WayBack.BackSceneType = &ClassOf<TitlePresenter>();
    ExpectError("a broken screen");
    LoadAndPlay(0.5f);
    Retire();
    WaitFor<HomePresenter>();
}

TEST_F(LiveFlowTest, IsLeftForHomeWhenTheClubOfItsSetListCannotBeLoaded) {
    startInfo->IsDirectOtherMedley = true;
    startInfo->DJBoothData = DJBoothLiveData{.UserIdx = Player::Data()->Profile->Id};
    // The club is asked for again on the way back, so its failure is met only after retiring. One
    // popup reports it, and home follows.
    FailCall("IDJBoothService/GetUserClubAsync", ApiStatusCode::ConditionNotSatisfied);
    ExpectError("IDJBoothService/GetUserClubAsync");
    LoadAndPlay(0.5f);
    Retire();
    AnswerPopup();
    WaitFor<HomePresenter>();
}

TEST_F(LiveFlowTest, ASeriesThatIsRefusedLeadsToTheTitle) {
    ExpectError("DailyLimitExceed");
    // With a daily limit of 10 this asks for 11 lives, and the server refuses the series before a
    // song begins.
    Repeat(GetValue(CommonValueType::AutoLoopLiveMaxCountNormal) + 1); // more than a day allows
    Load();
    AnswerPopup();
    ExpectTheTitle();
}

TEST_F(LiveFlowTest, ASeriesThatWasEndedElsewhereLeadsToTheTitle) {
    ExpectError("LiveAlreadyEnded");
    Repeat(2);
    LoadAndPlay(1);
    // Ends the series on the server without the screen's knowledge. The running live learns of it
    // only when it sends its result.
    Run(ApiClient::Create<IAutoLoopLiveService>().BreakAsync());
    AnswerPopup();
    ExpectTheTitle();
}

TEST_F(LiveFlowTest, InARoomItCannotBePausedAndMayHaveAFever) {
    const auto live = Run(SceneManager::LoadModuleAsync<LiveMainPresenter>());
    const auto room = Run(SceneManager::LoadModuleAsync<MultiConnectionHolderModule>());
    room->IsConnecting = startInfo->IsMulti = true;
    Canvas& others = GameObject::CreateRect("Others").AddComponent<Canvas>();
    // The room has to be known before the live is initialized with its start information, for the
    // pause button is already locked at this stage.
    live->InitializeMulti(room, others);
    EXPECT_EQ(Scenes::Find<FeverManager>()->Status(), FeverStatus::None);
    EXPECT_FALSE(live->UiCanvas()->Find("PauseButton")->gameObject().GetComponent<Button>()->IsInteractable());
    Run(live->InitializeAsync(startInfo, std::make_shared<PauseManagerBase>()));
    EXPECT_TRUE(live->CreateLiveFinishRequest().IsConnecting);
}

TEST_F(LiveFlowTest, BeginsAgain) {
    LoadAndPlay(1.3f); // four notes
    auto live = Scenes::Find<LiveMainPresenter>();
    const int score = live->LiveModel->Score();
    EXPECT_GT(score, 0);
    live->ResetAsync(0, false).Forget();
    // Checked before another frame runs: the score falls to 0 at once and not only when the song
    // has been rewound.
    EXPECT_EQ(live->LiveModel->Score(), 0);
    // Keeps the model alive beyond the live, whose presenter is gone when the result is compared.
    const auto model = live->LiveModel;
    // The clock still stands near 1.3 s here. Without this wait PlayTo would return immediately
    // and compare the score before a note was played again.
    RunUntil([] { return Scenes::Find<SoundManager>()->Time() < 0.5f; });
    PlayTo(1.3f);
    EXPECT_EQ(model->Score(), score);
    RunUntil(IsShown<LiveResultScoreGaugePresenter>);
    EXPECT_EQ(GetRecord()->Score, model->Score());
    EXPECT_GT(model->Score(), score);
}

TEST_F(LiveFlowTest, ARetryEndsTheSkillsOfTheRunBefore) {
    LoadAndPlay(0.1f);
    bool isActive = false;
    const auto skills = Scenes::Find<SkillManager>();
    const Disposing count = skills->OnInvoked().Subscribe([&](const auto&) { isActive = true; });
    RunUntil([&] { return isActive; });
    // The window may be inactive when no skill is shown, so the search includes inactive objects.
    const auto window = Scenes::Find<SkillWindowView>()->GetComponentInChildren<Animation>(true);
    EXPECT_FALSE(window->GetState("Skill_Close")->IsPlaying());
    // Not awaited, because the closing animation has to start within this very call.
    Scenes::Find<LiveMainPresenter>()->ResetAsync(0, false).Forget();
    EXPECT_TRUE(window->GetState("Skill_Close")->IsPlaying()) << "while the song still runs back";
}

TEST_F(LiveFlowTest, CanBePausedAgainAfterALateRetry) {
    LoadAndPlay(1);
    auto live = Scenes::Find<LiveMainPresenter>();
    const auto pause = live->UiCanvas()->Find("PauseButton")->gameObject().GetComponent<Button>();
    // Near the end of the song the button is locked. A retry from there must release it again.
    RunUntil([&] { return !pause->IsInteractable(); });
    Run(live->ResetAsync(0, false));
    EXPECT_TRUE(pause->IsInteractable());
}

TEST_F(LiveFlowTest, DoesNotBeginWhileThePlayerIsElsewhere) {
    Load();
    RunUntil(IsShown<LiveMainPresenter>);
    // The focus is lost before the song has really begun. The live must still open the pause
    // popup, with hardly any of the song played.
    ApplicationEvents::SetFocus(false);
    RunUntil(PopupRoot::AnyPopup);
    EXPECT_LT(Scenes::Find<SoundManager>()->Time(), 0.2f);
    ApplicationEvents::SetFocus(true);
    Answer("Paused", "Resume");
    RunUntil(IsShown<LiveResultScoreGaugePresenter>);
}

TEST_F(LiveFlowTest, AHeldNoteIsNotLostToAnotherWindow) {
    const auto start = std::make_shared<NoteData>(), end = std::make_shared<NoteData>();
    // NextId is the index of the end in the chart's list, which ties the two notes into one that
    // is held from 0.5 s to 2.5 s.
    start->Type = NoteType::LongStart, start->Time = 0.5f, start->NextId = 1;
    end->Type = NoteType::LongEnd, end->Time = 2.5f;
    start->LaneId = end->LaneId = 3;
    StoreChart({.NoteDataList = {start, end}});
    AssistOption::Current().IsFullAuto = false;
    // Stops just short of the note, so the press lands about 0.02 s early at most, within the
    // 0.034 s of the best judgement.
    LoadAndPlay(0.48f);
    const auto model = Scenes::Find<LiveMainPresenter>()->LiveModel;
    Touches::Press(1, Touches::InMiddle({0.5f, 0.5f}));
    PlayTo(1.5f);
    Touches::CancelAll(); // the window takes the fingers away with the focus
    ApplicationEvents::SetFocus(false);
    RunUntil(PopupRoot::AnyPopup);
    ApplicationEvents::SetFocus(true);
    Answer("Paused", "Resume");
    // The finger has to be down again before the end at 2.5 s is judged. Start and end then both
    // count as perfect, which makes two.
    Touches::Press(1, Touches::InMiddle({0.5f, 0.5f}));
    RunUntil(IsShown<LiveResultScoreGaugePresenter>);
    EXPECT_EQ(model->GetEvaluationCounts()[size_t(Evaluation::JustPerfect)], 2);
}

TEST_F(LiveFlowTest, StandsStillWhenTheHeadphonesAreGone) {
    Option::Current().BluetoothLatency = 400;
    SoundDevice::Output().SetValue({.isConnected = true, .isWireless = true});
    LoadAndPlay(1);
    const auto sound = Scenes::Find<SoundManager>();
    const float before = sound->Time();
    // Without the wireless device its 400 ms of latency no longer apply, and the clock would leap
    // ahead by 0.4 s. The live pauses instead, with the clock exactly where it was.
    SoundDevice::Output().SetValue({});
    RunUntil(PopupRoot::AnyPopup);
    EXPECT_EQ(sound->Time(), before) << "the notes of 0.4 s would be missed";
}

TEST_F(LiveFlowTest, IsLeftWithoutAResult) {
    LoadAndPlay(1);
    Scenes::Find<LiveMainPresenter>()->ExitLive().Forget();
    RunUntil([] { return IsShown<HomePresenter>() && !IsShown<LiveMainPresenter>(); });
    // Home must still be there some time later, and no record may arrive late.
    RunFrames(60);
    EXPECT_TRUE(IsShown<HomePresenter>());
    EXPECT_FALSE(GetRecord());
}

TEST_F(LiveFlowTest, IsLeftWhenItsResultIsRefused) {
    ExpectError("LiveAlreadyEnded");
    LoadAndPlay(1);
    // The live is ended behind the screen's back.
    const int64_t playId = Scenes::Find<LiveMainPresenter>()->LiveModel->LogId;
    // The server accepts this result for the same play, so the one that the screen sends at the
    // end comes second and is refused.
    Run(ApiClient::Create<ILiveService>().FinishAsync({.PlayIdx = playId, .ScoreData = {.Hp = 1}}));
    RunUntil([] { return IsShown<HomePresenter>() && !IsShown<LiveMainPresenter>(); });
    RunUntil(PopupRoot::AnyPopup);
}

TEST_F(LiveFlowTest, StaysWhereItWasWhenItsStartIsRefused) {
    ExpectError("ValueNotEnough");
    startInfo->VoltageUseCount = 1000;
    // The introduction is already on the screen when a start is refused, so the failure has to
    // remove it as well.
    Run(LiveStartCutinModule::ShowAsync({CardMaster::First()}, SceneManager::CurrentScene()));
    Load();
    RunUntil(PopupRoot::AnyPopup);
    EXPECT_TRUE(IsShown<HomePresenter>());
    EXPECT_FALSE(IsShown<LiveMainPresenter>());
    EXPECT_FALSE(IsShown<LiveStartCutinModule>());
    EXPECT_TRUE(ScreenSleep::IsAllowed());
    EXPECT_FALSE(RemoteNotificationManager::IsStopped());
    // The club may be inactive at this moment, so inactive objects are searched too. Its frame
    // must be back at height 0, where home expects it.
    const auto& room = Scenes::Find<ClubBackgroundModule>(true)->transform();
    EXPECT_FLOAT_EQ(room.Find("ScreenFrame")->LocalPosition().y, 0);
    AnswerPopup();
    RunUntil(&DeepLinkManager::IsEnabled); // when home has shown its notices
}

TEST_F(LiveFlowTest, ThePlayerIsToldWhyTheIntroductionFails) {
    const auto card = CardMaster::First();
    const std::string voice = Format("plain/{0}.acb", card->Character()->LiveVoiceFilePath());
    AddDownload(voice, "voice");
    // A directory takes the name of the temporary file into which the download is written first.
    // Opening that file fails, whatever rights the user has.
    create_directories(AtomicFile::PartOf(Folders::PersistentData() / voice)); // so that it cannot be written
    ExpectError("cannot write");
    LiveStart::OpenAsync(SceneManager::CurrentScene(), LiveStart::Cards{card}, [] { return Done(); }).Forget();
    Answer("An error has occurred", "Close");
    EXPECT_FALSE(IsShown<LiveStartCutinModule>());
}

TEST_F(LiveFlowTest, TheStageIsTheClubOfThisMoment) {
    // The start information looks the club up whenever it is asked, so a formation changed after
    // its creation is seen at once.
    const int formation = startInfo->Club()->FormationId;
    Player::Edit().ClubFormationId = formation + 1;
    EXPECT_EQ(startInfo->Club()->FormationId, formation + 1);
}

/// The player owns the song's video and has chosen it.
class LiveFlowMovieTest : public LiveFlowTest {
  protected:
    void SetUp() override {
        LiveFlowTest::SetUp();
        // The base has to be set up first, as it provides the player whose data is changed here.
        // Owning the video, choosing it and having its file are all needed for the movie mode.
        Player::Edit().Inventory.Movies.insert(Song);
        MovieModeSaveData::Instance().OnMusicIds.insert(Song);
        create_directories(file.parent_path());
        std::filesystem::copy_file("tests/engine/movie/count.webm", file);
    }
    static bool IsMovieMode() { return Scenes::Find<LiveMainPresenter>()->IsMovieMode(); }
    static MovieGraphic& Video() {
        // Includes inactive objects, because the tests also ask for a video that is not shown.
        return *Scenes::Find<LiveMainPresenter>()->GetComponentInChildren<MovieGraphic>(true);
    }

    const std::filesystem::path file = Folders::PersistentData() / "plain/movie/ondemand/music_0990001.usm";
};

TEST_F(LiveFlowMovieTest, RestartsWithTheSong) {
    LoadAndPlay(1.3f);
    EXPECT_TRUE(IsMovieMode());
    // The player counts in microseconds: 1.3e6 is 1.3 s, and the tolerance of 0.03 s is about two
    // frames.
    EXPECT_NEAR(Video().Player().Time(), 1.3e6, 0.03e6);
    const Task<> reset = Scenes::Find<LiveMainPresenter>()->ResetAsync(0, false);
    // The clock was beyond 0.5 s before the reset too, so its completion is awaited as well.
    RunUntil([&] { return reset.IsDone() && Scenes::Find<SoundManager>()->Time() > 0.5f; });
    EXPECT_NEAR(Video().Player().Time(), 0.5e6, 0.03e6);
}

TEST_F(LiveFlowMovieTest, IsNotShownInAPractice) {
    startInfo->IsTraining = startInfo->IsRehearsal = true;
    LoadAndPlay<TrainingLivePresenter>(0);
    EXPECT_FALSE(IsMovieMode());
    EXPECT_FALSE(Video().IsActiveAndEnabled());
}

TEST_F(LiveFlowMovieTest, IsReplacedByTheStageWhenItIsDamaged) {
    ExpectError("no WebM file");
    // The file exists but holds plain text. The failure is reported while loading, and the live
    // goes on without the video.
    WriteFileSafely(file, "no movie");
    LoadAndPlay(0);
    EXPECT_FALSE(IsMovieMode());
    EXPECT_FALSE(Video().IsActiveAndEnabled());
}

TEST_F(LiveFlowTest, APracticeMovesFreelyInTheSong) {
    startInfo->IsTraining = startInfo->IsRehearsal = true;
    LoadAndPlay<TrainingLivePresenter>(1);
    auto practice = Scenes::Find<TrainingLiveManager>();
    auto sound = Scenes::Find<SoundManager>();
    auto press = [&](const char* button) {
        practice->transform().Find(button)->gameObject().GetComponent<Button>()->Click();
    };
    auto play = [&](float seconds) {
        for (int i = 0; i < seconds * 60; ++i)
            application.RunFrame();
    };
    // Marks about 1 s. Half a second after jumping back to this cue the clock therefore shows
    // about 1.5 s.
    press("CuePoints/SetCueButton");
    press("ForwardButton"); // beyond the end
    play(2);
    // The end of the song does not end a practice: the screen stays, and the cue can start the
    // music again.
    EXPECT_TRUE(sound->IsFinished());
    ASSERT_TRUE(IsShown<TrainingLivePresenter>());
    press("CuePoints/PlayCueButton");
    play(0.5f);
    EXPECT_NEAR(sound->Time(), 1.5f, 0.1f);

    press("PauseButton");
    EXPECT_TRUE(Shows("ResumeIcon") && !Shows("PauseIcon"));
    // While the song is paused, neither this button nor a reset may move it, so the clock stays at
    // about 1.5 s.
    press("BackButton");
    practice->Reset(0);
    play(0.5f);
    EXPECT_NEAR(sound->Time(), 1.5f, 0.1f);
    press("PauseButton");
    RunUntil([&] { return sound->Time() > 2; });

    press("BackButton"); // before the beginning
    play(0.5f);
    EXPECT_NEAR(sound->Time(), 0.5f, 0.1f);
    // The first press holds the song at 0.5 s, and the second lets it go on.
    press("StopButton");
    play(0.5f);
    EXPECT_NEAR(sound->Time(), 0.5f, 0.1f);
    press("StopButton");
    RunUntil([&] { return sound->Time() > 1 && !sound->IsRewinding(); });

    Scenes::Find<LiveMainPresenter>()->UiCanvas()->Find("PauseButton")->gameObject().GetComponent<Button>()->Click();
    // The popup exists before it accepts input, so a click during the block would be lost.
    RunUntil([] { return PopupRoot::AnyPopup() && !Zarodor::Input::InputBlockController::IsBlocking(); });
    Scenes::FindAll<Zarodor::Popup::ButtonElement>().at(0)->Button().Click(); // the end
    RunUntil([] { return IsShown<HomePresenter>() && !IsShown<LiveMainPresenter>(); });
}

TEST_F(LiveFlowTest, ThePracticeControlsShowNoPauseThatWasRefused) {
    startInfo->IsTraining = startInfo->IsRehearsal = true;
    LoadAndPlay<TrainingLivePresenter>(1);
    auto practice = Scenes::Find<TrainingLiveManager>();
    auto part = [&](const char* name) -> GameObject& { return practice->transform().Find(name)->gameObject(); };
    practice->Reset(0); // nothing can be paused before the music is heard
    part("PauseButton").GetComponent<Button>()->Click();
    // The pause was refused, so the controls must look and react as during play, with neither the
    // toggle nor the cover left on. The song then goes on by itself.
    EXPECT_TRUE(part("BackButton").GetComponent<Button>()->CanReact());
    part("StopButton").GetComponent<Button>()->Click();
    EXPECT_FALSE(part("StopButton/StopToggle").GetComponent<Toggle>()->IsOn());
    EXPECT_FALSE(part("UiCover").IsActive());
    RunUntil([] { return Scenes::Find<SoundManager>()->Time() > 0.5f; });
}

TEST_F(LiveFlowTest, APracticeShowsWhereTheNotesAre) {
    StoreSong(NoteType::Slide);
    startInfo->IsTraining = startInfo->IsRehearsal = true;
    LoadAndPlay<TrainingLivePresenter>(0);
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
