/*
 * Plays short scripted stories through AdvPlayer and checks what surrounds them: rewards, read
 * marks, the kept last frame, deep links, and the way to home, title or a live. A test swaps in
 * its scripts first, starts a run as a task, then taps and answers popups while the run is
 * pending, and finally awaits it to collect its result or exception. Failures are injected before
 * the call that should meet them. Story flags and the asset loader are static, so the tests also
 * look at what a run leaves behind. The last part plays the sample scripts to their end at high
 * speed.
 */
#include "client/scenes/story/AdvPlayer.h"

#include "client/api/ApiView.h"
#include "client/app/EventRenewal.h"
#include "client/app/links/CustomHrefCommand.h"
#include "client/app/links/DeepLinkManager.h"
#include "client/app/popups/Popup.h"
#include "client/app/popups/PopupRoot.h"
#include "client/app/sound/SoundPlayer.h"
#include "client/data/player/Player.h"
#include "client/scenes/home/HomePresenter.h"
#include "client/scenes/story/ADVStarterZav.h"
#include "client/scenes/story/AdvHelper.h"
#include "client/scenes/story/player/ADVCommandParameterDictionary.h"
#include "client/scenes/story/player/ImageCharacters.h"
#include "client/scenes/story/select/StoryTopPresenter.h"
#include "client/ui/characters/Live2DCharacterController.h"
#include "client/ui/characters/Live2DCharacterManager.h"
#include "client/ui/download/DownloadModule.h"
#include "engine/core/Text.h"
#include "framework/adv/ADVAssetLoader.h"
#include "framework/adv/ADVInstanceManager.h"
#include "framework/adv/choices/ADVViewSelectButton.h"
#include "framework/adv/messages/ADVMessageManager.h"
#include "framework/adv/script/ADVScenePlayer.h"
#include "framework/adv/settings/ADVPlayParams.h"
#include "framework/assetmanagement/bundles/AssetBundleAssetLoader.h"
#include "framework/assetmanagement/loaders/EncryptedFileAssetLoader.h"
#include "framework/assetmanagement/loaders/MultiAssetLoader.h"
#include "framework/assetmanagement/loaders/RawAssetLoader.h"
#include "shared/masters/EpisodeMaster.h"
#include "shared/outgame/Home.h"
#include "tests/support/GameFixture.h"

namespace Zav {
namespace {

using namespace Zarodor::AssetManagement;
using Words = ADVCommandParameterDictionary;

// Consecutive episodes of one event, which lets a test queue them as a single run.
const Episode First{EpisodeCategory::Event, 101}, Second{EpisodeCategory::Event, 102};

class AdvPlayerTest : public GameFixture {
  protected:
    // A new account has read no episode yet, so rewards are still to be claimed and read marks
    // start out false.
    AdvPlayerTest() : GameFixture({.account = GameSetup::Account::New}) {}

    /// Replaces the scripts of some episodes. Everything else is downloaded when it is asked for.
    static void UseScripts(std::initializer_list<std::pair<Episode, std::string>> scripts) {
        std::vector<std::shared_ptr<IAssetLoader>> loaders;
        for (const auto& [episode, body] : scripts)
            loaders.push_back(std::make_shared<RawAssetLoader>(
                "adv/ondemand/scenario/" + episode.ScenarioResourceName() + ".txt",
                "{ Main\n［ウインドウ作成：box］\n［再生ウインドウ：box］\n［ウインドウ非表示：box、フェード：0］\n"
                "［表示：box、フェード：1］\n" +
                    body + "\n}"));
        loaders.push_back(std::make_shared<DownloadInterceptEncryptedPersistentFileAssetLoader>(""));
        loaders.push_back(AssetBundleAssetLoader::Instance());
        ADVAssetLoader::SetLoader(std::make_shared<MultiAssetLoader>(loaders));
    }

    // Finds the image that holds the last frame of a story over the screen. It has to exist when
    // this is called, because the result of the search is used directly.
    static Ptr<RawImage> FindCover() {
        const auto images = Scenes::FindAll<RawImage>();
        return *std::ranges::find(images, "ADVKeeper", [](const auto& image) { return image->Name(); });
    }

    int Diamonds() { return AskServer().Stocks()[StockMaster::FreeDiamondId]; }
    // Reads the server's mark, which is set by the report at the end of an episode and not by
    // having watched it.
    bool IsRead(const Episode& episode) { return AskServer().IsEpisodeRead(episode.Category, episode.Id); }
};

TEST(StoryWordsTest, PositionsAndShots) {
    // Positions are measured from the centre of a canvas 1920 wide. "数値=0.5" is half of the 960 on
    // the right side, so 480. Full-width and plain digits mean the same, and a word that cannot be
    // read gives the centre, 0.
    for (const auto& [word, x] : std::map<std::string, float>{
             {"数値=0.5", 480}, {"３", 240}, {"3", 240}, {"左", -288}, {"画面外右", 1440}, {"数値=abc", 0}, {"", 0}})
        EXPECT_FLOAT_EQ(Words::GetCanvasPosX(word, 1920), x) << word;
    // With a height of 1080 and the factor 0.4, a zoom of 2 moves the picture by -432 and one of
    // 1.5 by half of that, -216, while 1.2 has its own offset of 27. Malformed zooms count as no
    // zoom: scale 1, offset 0.
    for (const auto& [word, scale, y] : std::vector<std::tuple<std::string, float, float>>{{"ズーム=2", 2, -432},
                                                                                           {"ズーム=1.2", 1.2f, 27},
                                                                                           {"ミディアム", 1.2f, 27},
                                                                                           {"アップ", 1.5f, -216},
                                                                                           {"ロング", 1, 0},
                                                                                           {"ズーム=2=3", 1, 0},
                                                                                           {"ズーム=x", 1, 0}}) {
        EXPECT_FLOAT_EQ(Words::GetScaleValue(word), scale) << word;
        EXPECT_FLOAT_EQ(Words::GetCanvasPosY("nobody", word, 0, 1080, 0.4f), y) << word;
    }
    EXPECT_EQ(Words::GetEaseEnum("OutBack"), Ease::OutBack);
    // Names are matched by case, and an unknown one falls back to Linear.
    EXPECT_EQ(Words::GetEaseEnum("outback"), Ease::Linear);
    // Labels are optional and the surplus third number is ignored.
    EXPECT_EQ(AdvHelper::StringToVector2("x:120, y:-35.5 7"), Vector2(120, -35.5f));
    EXPECT_TRUE(AdvHelper::IsVoiceResource("plain/adv/ondemand/voice/a.acb"));
    // A voice file counts only directly in the voice folder, not in a folder below it.
    EXPECT_FALSE(AdvHelper::IsVoiceResource("plain/adv/ondemand/voice/x/a.acb"));
}

TEST_F(AdvPlayerTest, TheRewardComesOnceAndUnlockedTalksAreAnnounced) {
    UseScripts({{First, ""}, {Second, ""}});
    // Both runs are measured against this one count, so a reward granted twice would show up as
    // more than 100 above it.
    const int before = Diamonds();
    auto run = AdvPlayer::PlayAsync({First, Second});
    Answer("Claimed rewards!", "Close");
    Answer("Area chat has been unlocked.", "OK");
    Run(std::move(run));
    EXPECT_EQ(Diamonds(), before + 100);

    Run(AdvPlayer::PlayAsync({Second})); // still marked as unread
    EXPECT_EQ(Diamonds(), before + 100);
}

TEST_F(AdvPlayerTest, MusicThatFadesOutBeforeAStoryDoesNotReturnAfterIt) {
    UseScripts({{First, ""}});
    SoundPlayer::BGM().Play("bgm/bgm_0001", 0, 0, 0);
    RunFrames(60);
    // The music is still fading when the story starts. A story that simply restored what it found
    // playing would bring it back, so the status is checked again 60 frames after the end.
    SoundPlayer::BGM().Stop();
    Run(AdvPlayer::PlayAsync({First}, {.SkipCompleteReadingRequest = true}));
    RunFrames(60);
    EXPECT_EQ(SoundPlayer::BGM().GetStatus(), PlayerStatus::Stop);
}

TEST_F(AdvPlayerTest, AMalformedScriptIsNotReportedAndLeavesTheScreenUsable) {
    // The character is shown without having been created by an earlier command, which makes the
    // script fail while it plays.
    UseScripts({{First, "［Live2Dキャラ表示：Ilka］"}, {Second, ""}});
    ExpectError("Live2Dキャラ表示");
    EXPECT_THAT([&] { Run(AdvPlayer::PlayImmediatelyAsync(std::vector{First, Second})); },
                testing::ThrowsMessage<Error>(testing::ContainsRegex("sce_2000000101.*line 6")));
    EXPECT_THROW(Run(AdvPlayer::PlayAsync({First, Second})), Error);
    // Second has a valid script, so its missing mark shows that the failure stopped the whole
    // queue.
    EXPECT_FALSE(IsRead(First) || IsRead(Second));
    EXPECT_TRUE(DeepLinkManager::IsEnabled());
    Do({"absent ADVKeeper"});
}

TEST_F(AdvPlayerTest, AMessageOfFiveLinesFitsIntoTheWindow) {
    // Single line breaks keep the text in one message, whereas an empty line would end it.
    UseScripts({{First, "One.\nTwo.\nThree.\nFour.\nFive."}});
    // Not awaited, because the story stays at its message until somebody taps.
    AdvPlayer::PlayAsync({First}, {.SkipCompleteReadingRequest = true}).Forget();
    Do({"expect Five."});
    const auto labels = Scenes::FindAll<Label>();
    const auto message = std::ranges::find_if(labels, [](auto& label) { return Contains(label->Text(), "Five."); });
    EXPECT_FALSE((*message)->Overflows());
}

TEST_F(AdvPlayerTest, ALiveThatCannotBeOpenedFailsTheRunAndIsNotPassedBy) {
    // The error has to reach the caller. If the command were passed over, the script would reach
    // its end and the episode would count as read.
    UseScripts({{First, "［ライブへ移動：987654］"}});
    EXPECT_THROW(Run(AdvPlayer::PlayImmediatelyAsync(std::vector{First})), Error);
    EXPECT_FALSE(IsRead(First));
    EXPECT_TRUE(DeepLinkManager::IsEnabled());
    Do({"absent ADV", "absent ADVKeeper"});
}

TEST_F(AdvPlayerTest, TheLastFrameCoversThePreviousScreenUntilTheNextOneHasLoaded) {
    UseScripts({{First, "One."}});
    // Playing and loading belong to one flow, so nothing but the cover can fill the gap between
    // the story and home.
    auto flow = Hold([](Held) -> Task<> {
        co_await AdvPlayer::PlayAsync({First}, {.SkipCompleteReadingRequest = true}); // without rewards
        co_await SceneManager::LoadSceneAsync<HomePresenter>();
    });
    // The first tap may only complete the line, the second one moves on and ends the story.
    Do({"expect One.", "tap at 0.5 0.5", "tap at 0.5 0.5"});
    RunUntil([] { return SceneManager::IsLoading(); });
    // Looked up once and kept, so the loop follows this very image. The pointer turns false as
    // soon as the image is destroyed.
    const Ptr<RawImage> cover = FindCover();
    // Checked in every frame of the loading, since a gap of a single frame would already be seen
    // as a flicker.
    for (int frame = 0; SceneManager::IsLoading(); ++frame) {
        ASSERT_TRUE(cover) << "in frame " << frame;
        EXPECT_EQ(cover->Alpha(), 1);
        RunFrames(1);
    }
    Run(std::move(flow));
    Do({"absent ADVKeeper"});
}

TEST_F(AdvPlayerTest, TheLastFrameIsKeptBeforeTheServerAnswers) {
    UseScripts({{First, "One."}});
    FailCall("IEpisodeService/ReadEpisodeAsync", ApiStatusCode::TermsNotValid);
    auto run = AdvPlayer::PlayAsync({First});
    Do({"expect One.", "tap at 0.5 0.5", "tap at 0.5 0.5"});
    // The popup is the result of the server's refusal. The cover must be opaque by then, or the
    // previous screen would be visible behind the message.
    Run(UntilPopupIsOpen());
    EXPECT_EQ(FindCover()->Alpha(), 1);
    Answer("The event has ended.", "OK");
    Run(std::move(run));
}

TEST_F(AdvPlayerTest, TheScreenIsNotRenewedBetweenTwoEpisodes) {
    UseScripts({{First, "One."}, {Second, "Two."}});
    const Ptr<StoryTopPresenter> screen = Open<StoryTopPresenter>();
    // Shared, so that the screen's callback reads the number that the test changes later.
    const auto phase = std::make_shared<int>();
    RenewWithPhase(*screen, [phase] { return *phase; });
    auto run = AdvPlayer::PlayAsync({First, Second});
    Do({"expect One."});
    // From now on the screen is due for renewal, but First is still playing.
    ++*phase;
    Do({"tap at 0.5 0.5", "tap at 0.5 0.5", "expect Two.", "pause 1"});
    // The pause gave the renewal time to happen. The pointer would be false if the screen had been
    // replaced between the episodes.
    EXPECT_TRUE(screen);
    Do({"tap at 0.5 0.5", "tap at 0.5 0.5"});
    Answer("Claimed rewards!", "Close");
    Answer("Area chat has been unlocked.", "OK");
    Run(std::move(run));
    // The renewal is only put off: after the run the old screen has to go.
    RunUntil([&] { return !screen; });
}

TEST_F(AdvPlayerTest, DeepLinksWaitForTheEndOfASingleStory) {
    UseScripts({{First, "One."}});
    auto run = AdvPlayer::PlayImmediatelyAsync(First, {.SkipCompleteReadingRequest = true}); // without rewards
    Do({"expect One."});
    EXPECT_FALSE(DeepLinkManager::IsEnabled());
    // The number of taps is left open, and 60 frames between them give the story time to react and
    // finish.
    for (; !run.IsDone(); RunFrames(60))
        Do({"tap at 0.5 0.5"}); // the first may only complete the line
    EXPECT_TRUE(DeepLinkManager::IsEnabled());

    run = AdvPlayer::PlayImmediatelyAsync(First, {.SkipCompleteReadingRequest = true});
    Do({"expect One."});
    ApiView::Current().ReturnToTitle();
    EXPECT_THROW(Run(std::move(run)), OperationCanceled);
    Do({"wait Title"});
    // Unlike a story that ends normally, one that is left for the title does not switch deep links
    // on again.
    EXPECT_FALSE(DeepLinkManager::IsEnabled());
}

TEST_F(AdvPlayerTest, APopupWithALinkToAStoryReappearsAfterwards) {
    UseScripts({{First, "One."}});
    auto notice = Zav::Popup().ShowOkPopupAsync("A new story!");
    Run(UntilPopupIsOpen());
    // The first two numbers of the link select category and episode, here event episode 101, which
    // is First.
    CustomHrefCommand::Execute("adv:2,101,1");
    Do({"expect One."});
    // The notice is put aside while the story plays, but its task stays pending until the "OK"
    // further down.
    EXPECT_FALSE(PopupRoot::TopPopup());
    Do({"tap at 0.5 0.5", "tap at 0.5 0.5"});
    // The reward is answered first, and the notice returns only after it.
    Answer("Claimed rewards!", "Close");
    Answer("A new story!", "OK");
    Run(std::move(notice));
}

TEST_F(AdvPlayerTest, ReturningToTheTitleEndsTheStoryAsUnread) {
    UseScripts({{First, "One."}, {Second, "Two."}});
    auto run = AdvPlayer::PlayAsync({First, Second});
    Do({"expect One."});
    ApiView::Current().ReturnToTitle();
    EXPECT_THROW(Run(std::move(run)), OperationCanceled);
    // First is left in the middle, so its report has not been sent.
    EXPECT_FALSE(IsRead(First));
    Do({"absent ADV", "absent ADVKeeper"});
}

TEST_F(AdvPlayerTest, ASessionThatExpiredDuringAnEpisodeLeadsToTheTitleAndNotHome) {
    UseScripts({{First, "One."}, {Second, "Two."}});
    // The two calls fail at different moments: the report after the last line, the histories
    // before the first one. That is why only the first round expects a line and taps.
    for (const char* call : {"ReadEpisodeAsync", "GetEpisodeSelectionHistoriesAsync"}) {
        FailCall(std::string("IEpisodeService/") + call, RpcResponse::Unauthenticated);
        auto run = AdvPlayer::PlayAsync({First, Second});
        // Compared as a string, since comparing two character pointers would compare addresses.
        if (call == std::string("ReadEpisodeAsync"))
            Do({"expect One.", "tap at 0.5 0.5", "tap at 0.5 0.5"});
        Do({"tap \"Return to Title Screen\""});
        EXPECT_THROW(Run(std::move(run)), OperationCanceled) << call;
        // The title is checked again after a pause, because a run that still carried on would
        // leave it for home only later.
        Do({"wait Title", "pause 3", "wait Title", "absent Home", "absent ADV", "absent ADVKeeper"});
    }
}

TEST_F(AdvPlayerTest, AnEpisodeWhoseTermIsOverLeadsHomeWithTheRewardsOfTheEarlierOnes) {
    UseScripts({{First, ""}, {Second, "Two."}});
    auto run = AdvPlayer::PlayAsync({First, Second});
    Do({"expect Two."});
    // Set only once Second is on screen, when First has already been reported. Set any earlier,
    // the failure could hit First and there would be no reward to show.
    FailCall("IEpisodeService/ReadEpisodeAsync", ApiStatusCode::TermsNotValid);
    Do({"tap at 0.5 0.5", "tap at 0.5 0.5"});
    Answer("The event has ended.", "OK");
    Answer("Claimed rewards!", "Close");
    Run(std::move(run));
    Do({"wait Home", "absent ADVKeeper"});
}

TEST_F(AdvPlayerTest, AnAlternativeEndingSendsItsChoiceButNoReportAndEndsTheRun) {
    // The choice is recorded inside an alternative branch, and the episode then closes with its
    // alternative ending.
    const std::string script = "［オルタナティブ分岐地点：1］\n［選択肢：Leave］\n［選択記録：q1=2］\n［@End：］\n"
                               "［オルタナティブエンド：Home early］";
    UseScripts({{First, script}, {Second, "Never shown."}});
    auto run = AdvPlayer::PlayAsync({First, Second});
    Do({"tap \"Leave\"", "tap \"End story\""});
    // Nobody taps through Second, so the run can finish only if the ending stops the queue as
    // well.
    Run(std::move(run));
    EXPECT_FALSE(IsRead(First));
    // The flag must be down again, or it could cut short a later run.
    EXPECT_FALSE(*ADVStarterZav::BreakContinuousPlay);

    run = AdvPlayer::PlayAsync({First});
    Do({"expect Leave"});
    // The recorded "q1=2" comes back from the server as question 1 with the selection 2, although
    // the episode itself was not reported.
    EXPECT_EQ(ADVPlayParams::PreviousSelections.at(1), std::vector{2});
    // The story is waiting at its choice, so it is taken down by hand.
    Run(ADVInstanceManager::Current()->DestroyAsync());
}

TEST_F(AdvPlayerTest, SkippingAsksAboutTheQueuedEpisodes) {
    UseScripts({{First, "One."}, {Second, "Two."}});
    auto run = AdvPlayer::PlayAsync({First, Second});
    Do({"expect One.", "tap Menu/OpenButton", "tap SkipButton"});
    Answer("Skip episodes", "Cancel");
    // The menu is still open after "Cancel", so the skip button can be tapped without opening it
    // again.
    Do({"expect One.", "tap SkipButton"});
    Answer("Skip episodes", "OK");
    Answer("Claimed rewards!", "Close");
    Run(std::move(run));
    EXPECT_TRUE(*ADVStarterZav::IsSkipped);
    EXPECT_TRUE(IsRead(First));
    // Skipping ends the queue, yet only the episode that was on screen is reported.
    EXPECT_FALSE(IsRead(Second));
}

TEST_F(AdvPlayerTest, AChoiceThatAppearsBehindTheSkipQuestionCanBeMade) {
    UseScripts({{First, "［ノーマル分岐ルート：1=1、エピソードスキップ：true］\n［@End：］\nOne.\n\n［待：3］\n"
                        "［ノーマル分岐地点：1］\n［選択肢：Stay］\n［@End：］\nTwo."},
                {Second, ""}});
    AdvPlayer::PlayAsync({First, Second}).Forget();
    // The two taps lead into the wait of 3 and the pause of 4 outlasts it, so the choice appears
    // while the question is open.
    Do({"expect One.", "tap at 0.5 0.5", "tap at 0.5 0.5", "tap Menu/OpenButton", "tap SkipButton", "pause 4"});
    Answer("Skip episodes", "OK");
    // The late "OK" must not skip past the choice or leave it dead: it can be tapped, and the text
    // behind it follows.
    Do({"tap \"Stay\"", "expect Two."});
}

TEST_F(AdvPlayerTest, AnEpisodeDoesNotEndBehindTheSkipQuestion) {
    UseScripts({{First, "One.\n\n［待：3］"}, {Second, "Two."}});
    auto run = AdvPlayer::PlayAsync({First, Second});
    // The wait is the last command, so the script runs out while the question is still open.
    Do({"expect One.", "tap at 0.5 0.5", "tap at 0.5 0.5", "tap Menu/OpenButton", "tap SkipButton", "pause 4"});
    Answer("Skip episodes", "OK");
    Answer("Claimed rewards!", "Close");
    Run(std::move(run));
    // The answer is the same as in the test of plain skipping, but here the flag stays false, and
    // the run ends without showing Second.
    EXPECT_FALSE(*ADVStarterZav::IsSkipped);
    EXPECT_FALSE(IsRead(Second));
}

TEST_F(AdvPlayerTest, AnEpisodeDoesNotEndBehindItsLogUnlessThePlayerLeaves) {
    UseScripts({{First, "One.\n\n［待：3］"}});
    // The round that stays comes first, while the episode is unread and its reward is pending. The
    // other ends at the title and brings no reward.
    for (const bool leaves : {false, true}) {
        auto run = AdvPlayer::PlayAsync({First});
        // The pause is longer than the script's last wait, so an episode that ended behind its log
        // would have closed it before "expect Log".
        Do({"expect One.", "tap at 0.5 0.5", "tap at 0.5 0.5", "tap Menu/OpenButton", "tap BackLogButton", "pause 4",
            "expect Log"});
        if (leaves) {
            ApiView::Current().ReturnToTitle();
            EXPECT_THROW(Run(std::move(run)), OperationCanceled);
            Do({"wait Title", "absent ADV"});
        } else {
            Do({"tap Backlog/Close"});
            Answer("Claimed rewards!", "Close");
            Run(std::move(run));
        }
    }
}

TEST_F(AdvPlayerTest, AStoryStaysUntilItsLiveHasOpened) {
    const Episode withLive{EpisodeCategory::Event, 104};
    UseScripts({{withLive, "［ライブへ移動：1］"}});
    auto run = AdvPlayer::PlayAsync({withLive});
    RunUntil([] { return SceneManager::IsLoading(); });
    // A second request for the live arrives while the first is still loading it.
    const Task<> skip = AdvPlayer::MoveToLiveAsync(1); // as the menu does when the player skips at this moment
    // The second request has to wait for the loading. If it finished early, its caller would go on
    // before the live is there.
    for (; SceneManager::IsLoading(); RunFrames(1))
        ASSERT_FALSE(skip.IsDone());
    Run(std::move(run));
    Do({"wait SingleMusicSelect"});
}

TEST_F(AdvPlayerTest, HomeShowsOnceWhatAStoryGrantedBeforeALiveThatWasNotPlayed) {
    const Episode withLive{EpisodeCategory::Event, 104};
    UseScripts({{First, ""}, {withLive, "［ライブへ移動：1］"}});
    HomeDataResponse home;
    home.HomeBeginnerMissionInfo.emplace(); // without it, home points at the beginners' missions
    AnswerCall("GetHomeDataAsync", ToMessagePack(home));
    Run(AdvPlayer::PlayAsync({First, withLive}));
    // The reward of First must not appear over the song selection. It is kept until home is shown.
    Do({"wait SingleMusicSelect", "absent \"Claimed rewards!\"", "tap MenuButton/HomeButton", "wait Home"});
    Answer("Claimed rewards!", "Close");
    RunUntil(&DeepLinkManager::IsEnabled); // all notices have been shown
    Open<StoryTopPresenter>();
    Do({"tap MenuButton/HomeButton", "wait Home"});
    // Waits for either outcome, so a reward shown a second time fails the check below instead of
    // blocking the wait.
    RunUntil([] { return DeepLinkManager::IsEnabled() || PopupRoot::AnyPopup(); });
    EXPECT_FALSE(PopupRoot::AnyPopup());
}

TEST_F(AdvPlayerTest, ALiveDoesNotOpenBehindTheLog) {
    const Episode withLive{EpisodeCategory::Event, 104};
    UseScripts({{withLive, "One.\n\n［待：3］\n［ライブへ移動：1］"}});
    auto run = AdvPlayer::PlayAsync({withLive});
    // The pause of 5 outlasts the wait of 3, so the move to the live is due while the log is open.
    Do({"expect One.", "tap at 0.5 0.5", "tap at 0.5 0.5", "tap Menu/OpenButton", "tap BackLogButton", "pause 5"});
    EXPECT_FALSE(*ADVStarterZav::MovedToOtherScene);
    // Closing the log is all it takes: the move was held back, not dropped.
    Do({"tap Backlog/Close", "wait SingleMusicSelect"});
    Run(std::move(run));
}

TEST_F(AdvPlayerTest, AHiddenInterfaceStaysHiddenWhileAutoModeReadsOn) {
    // The script hides its window and shows it again by itself, and that second command must not
    // undo what the player has hidden.
    UseScripts({{First, "One.\n\n［ウインドウ非表示：box］\n［表示：box、フェード：1］\nTwo.\n\n［待：9］"}});
    AdvPlayer::PlayAsync({First}, {.SkipCompleteReadingRequest = true}).Forget();
    // The menu is opened twice, once to turn auto mode on and once to hide the interface.
    Do({"expect One.", "tap Menu/OpenButton", "tap AutoOffButton", "tap Menu/OpenButton", "tap HideUIButton"});
    const auto window = ADVInstanceManager::Current()->FunctionProvider()->Get<ADVMessageManager>()->TargetWindow();
    // Gives the window time to fade out before its alpha is checked in each frame.
    RunFrames(30);
    for (int frame = 0; frame < 600; ++frame, RunFrames(1))
        ASSERT_EQ(window->GetComponent<CanvasGroup>()->Alpha(), 0) << "in frame " << frame;
    // Without this tap the interface would stay hidden. Auto mode has reached the second message
    // in the meantime.
    Do({"tap at 0.5 0.5", "expect Two."});
}

TEST_F(AdvPlayerTest, CharactersSurviveMovingOntoThemselvesAndReturningDuringTheirFade) {
    // Two cases in one script: a character moves to the place where it already stands, and another
    // is shown again while the fade of its removal is still running.
    UseScripts(
        {{First,
          "［Live2Dキャラ作成Zav：Ilka］\n［Live2Dキャラ表示：Ilka、位置：左］\n［Live2Dキャラ移動：Ilka、位置：左］\n"
          "［画像キャラ作成：Teo、キャラ名：adv/mini/teo］\n［画像キャラ表示：Teo、位置：右］\n［待：0.3］\n"
          "［画像キャラ削除：Teo、フェード：0.5］\n［画像キャラ表示：Teo、位置：中央］\n［待：1］\nStill here."}});
    AdvPlayer::PlayAsync({First}, {.SkipCompleteReadingRequest = true}).Forget();
    Do({"expect \"Still here.\""});
    const auto story = ADVInstanceManager::Current()->FunctionProvider();
    // The position is worked out with the same function and canvas width as in the script, so both
    // arrive at the same number.
    EXPECT_TRUE(story->Get<Live2DCharacterManager>()->GetCharacterFromPosition(
        Words::GetCanvasPosX("左", story->Get<Live2DCharacterManager>()->CanvasWidth())));
    // 0 is the centre, where the character returned. The end of the old fade must not have removed
    // it.
    EXPECT_TRUE(story->Get<ImageCharacterManager>()->GetCharacterFromPosition(0));
    Run(ADVInstanceManager::Current()->DestroyAsync());
}

/// Every command of every sample script runs with the files that the script declares. Logged errors fail the test.
class SampleScriptTest : public AdvPlayerTest, public testing::WithParamInterface<int> {
  public:
    // The scripts are divided among this many test cases, which can then run separately.
    static constexpr int Shares = 4;
};

TEST_P(SampleScriptTest, PlaysToItsEndOrItsLive) {
    std::vector<std::string> scripts;
    for (const auto& file : std::filesystem::directory_iterator("content/stories"))
        scripts.push_back(file.path().stem());
    // The order of a directory listing is not defined. Sorting gives each case the same list, so
    // that no script is left out or played twice.
    std::ranges::sort(scripts);
    // Share 1 of 10 scripts takes numbers 1, 5 and 9. A share beyond the end of the list plays
    // nothing.
    for (size_t i = size_t(GetParam()); i < scripts.size(); i += Shares) {
        SCOPED_TRACE(scripts[i]);
        // The script has to be there first, because the list of files it needs is read from it.
        Run(RevisionManager::Instance().DownloadAsync("adv/ondemand/scenario/" + scripts[i] + ".txt"));
        Run(AssetBundleAssetLoader::Instance()->GetAssetBundleListAsync());
        auto paths = Run(ADVScenePlayer::GetRequiredResourceListAsync(scripts[i]));
        // The voice file is added by hand, named after the script.
        paths.insert("plain/adv/ondemand/voice/" + scripts[i] + ".acb");
        Run(DownloadModule::DownloadAsync(
            RevisionManager::Instance().GetNeedsDownloadFiles(std::vector(paths.begin(), paths.end())),
            {.ShowUI = false}));

        // An episode with a live is played from behind it, and up to it by the journey of story lives.
        const bool hasLive = scripts[i] == "sce_2000000104";
        auto story = ADVInstanceManager::PlayAdvAsync(scripts[i], nullptr, nullptr, {}, false, {},
                                                      hasLive ? AdvPlayer::MoveToLiveCommand : "");
        // Story time runs 30 times as fast, so long waits pass within few frames.
        Time::SetScale(30);
        // The limit turns a script that hangs into a failed check instead of an endless loop.
        for (int frame = 0; !story.IsDone() && frame < 5000; ++frame) {
            RunFrames(1);
            // There may be no current story in a frame, for example before it has been created.
            if (const auto current = ADVInstanceManager::Current()) {
                // Published directly, so the click reaches the story whatever lies over the
                // screen.
                current->FunctionProvider()->Get<ADVMessageManager>()->OnClickScreenButton().Publish();
                // Takes the first choice it finds, since a story with an open choice would wait
                // forever.
                if (const auto option = current->GetComponentInChildren<ADVViewSelectButton>())
                    option->GetComponentInChildren<Button>()->Click();
                if (const auto title = current->transform().Find("Messages/TitleWindow/Continue"))
                    title->GetComponent<Button>()->Click();
            }
        }
        ASSERT_TRUE(story.IsDone());
        // A story that failed also counts as done, so its exception comes out only here.
        Run(std::move(story));
    }
}
INSTANTIATE_TEST_SUITE_P(, SampleScriptTest, testing::Range(0, SampleScriptTest::Shares));

} // namespace
} // namespace Zav
