/*
 * Leads the player through the screens after a live: score, gains, recommendations, the ranking of
 * a room, and the popups and stories between them. The fixture holds one shared result that a test
 * alters before Show opens a screen with it; some tests build a model or popup directly instead.
 * Many cases make a server call fail or leave a screen and come back, and then check that the
 * player can still go on and that nothing is counted or applied twice. The room tests add a fake
 * connection in place of a real one.
 */
#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/api/RpcException.h"
#include "client/api/hubs/MockMultiLiveHub.h"
#include "client/app/links/DeepLinkManager.h"
#include "client/app/popups/ShowPopup.h"
#include "client/data/live/LiveStartInfo.h"
#include "client/data/music/ChartModel.h"
#include "client/data/player/Player.h"
#include "client/live/modes/LiveModeSelectPresenter.h"
#include "client/live/play/LiveConfig.h"
#include "client/live/prelive/deckselect/LiveDeckSelectPresenter.h"
#include "client/live/results/LiveResultCommonModule.h"
#include "client/live/results/LiveResultData.h"
#include "client/live/results/LiveResultScoreGaugePresenter.h"
#include "client/live/results/SubmitScoreLogPopUp.h"
#include "client/live/results/exp/LiveResultExpPresenter.h"
#include "client/live/results/recommend/LiveResultRecommendPresenter.h"
#include "client/live/results/recommend/RecommendMusicSelector.h"
#include "client/live/results/score/LiveResultScorePresenter.h"
#include "client/live/results/score/LiveResultScoreView.h"
#include "client/live/results/score/ManualModeRecommendPopup.h"
#include "client/live/score/LiveModel.h"
#include "client/live/stage/views/MultiScoreData.h"
#include "client/scenes/club/ClubPresenter.h"
#include "client/scenes/grades/GradeData.h"
#include "client/scenes/grades/GradeSelectPresenter.h"
#include "client/scenes/home/HomePresenter.h"
#include "client/scenes/musicselect/SingleMusicSelectPresenter.h"
#include "client/ui/modules/ClubBackgroundModule.h"
#include "client/ui/stamps/StampCardPopup.h"
#include "client/ui/support/ReviewPopup.h"
#include "engine/device/OtherPrograms.h"
#include "engine/input/BackKey.h"
#include "localserver/game/Player.h"
#include "shared/masters/ChapterEpisodeMasters.h"
#include "shared/masters/EpisodeMaster.h"
#include "shared/masters/GradeMusicListMaster.h"
#include "shared/masters/HonorMaster.h"
#include "shared/masters/MusicListMasters.h"
#include "shared/masters/QuestBlockMaster.h"
#include "shared/masters/StockMaster.h"
#include "shared/masters/TutorialMasters.h"
#include "shared/masters/UnitMaster.h"
#include "shared/masters/UserExpMaster.h"
#include "shared/services/IDJBoothService.h"
#include "tests/support/GameFixture.h"

namespace Zav {
namespace {

using testing::ElementsAre;

// Base of nearly all tests here. The tests share data with the screen through a pointer, so what a
// screen is given is whatever the test has written there before Show.
class ResultScreensTest : public GameFixture {
  protected:
    void SetUp() override {
        GameFixture::SetUp();
        data = LiveResultData::CreateMock();
        // The level equals the player's present one, so no rank-up gets in the way. The remaining
        // fields keep their defaults, which leaves the result without events, cards or rewards
        // unless a test adds them.
        data->LiveResult = {.ModifiedUserLevel = Player::Data()->Profile->Level};
        // Marks the review question as already asked, so that it does not interrupt a test.
        // TheReviewIsRequestedOnce deletes this mark again.
        ReviewPopupSaveData asked;
        asked.HasShowedBefore = true;
        asked.Save();
    }

    template <class Screen> void Show() {
        Open<Screen>([this](Screen& screen) { return screen.InitializeAsync(data); });
    }
    /// A story that any deck with the current leader triggers.
    void AddStory(const std::string& script) {
        // The character is taken from the first card of the deck, so the story fits whichever deck
        // the mock has. Both rows use id 1, which links the trigger to its episode.
        const int member = data->LiveStartInfo->GetOwnDeckCards().front()->Master()->CharacterId;
        OverrideRows<LiveResultEpisodeMaster>(R"({"Id": 1, "CharacterIds": [)" + std::to_string(member) + "]}");
        OverrideRows<EpisodeMaster>(std::string(R"({"Category": "LiveResult", "Id": 1, "RewardIds": [], )") + Always +
                                    "}");
        AddDownload("adv/ondemand/scenario/sce_4000000001.txt", script);
        data->LiveStartInfo->IsRehearsal = false;
        // An empty result also drops the level from SetUp. The score screen then offers Home and
        // Again itself, where a result with a level has Next, which leads to the gains.
        data->LiveResult = {};
    }
    const ChartMaster& Played() const { return *data->LiveStartInfo->Charts.front()->Master; }

    std::shared_ptr<LiveResultData> data;
};

// The booth belongs to another user, so the score screen asks the server about that profile. The
// refusal is reported as an error, but Next has to work afterwards.
TEST_F(ResultScreensTest, AFailedStepOfTheScoreScreenStillEndsWithNext) {
    data->LiveStartInfo->DJBoothData = DJBoothLiveData{.UserIdx = 5};
    FailCall("IsDisabledProfileAccessAsync", ApiStatusCode::ConditionNotSatisfied);
    ExpectError("IsDisabledProfileAccessAsync");
    Show<LiveResultScorePresenter>();
    Do({"pause 5", R"(dismiss "OK")", "tap Buttons/Next"});
    WaitFor<LiveResultExpPresenter>();
}

TEST_F(ResultScreensTest, NobodyIsAskedToWriteInTheirOwnGuestBook) {
    // The same booth data as above, but with the player's own id: Next leads on with no popup to
    // answer.
    data->LiveStartInfo->DJBoothData = DJBoothLiveData{.UserIdx = Player::Data()->Profile->Id};
    Show<LiveResultScorePresenter>();
    Do({"tap Buttons/Next"});
    WaitFor<LiveResultExpPresenter>();
}

TEST_F(ResultScreensTest, AnEntryOfAGuestBookShowsTheTimeThatTheServerWillStore) {
    Run(ShowPopupAsync<SubmitScoreLogPopUp>(data));
    EXPECT_THAT(PopupTexts(), testing::Contains(Format("{0:yyyy/MM/dd HH:mm}", DateTimeHelper::Now())))
        << "the device's clock is wrong";
}

TEST_F(ResultScreensTest, TheBackKeyDoesNotPressNextBelowTheRank) {
    Show<LiveResultScoreGaugePresenter>();
    // Before Next can react, a back key would have no effect in any case and the test would prove
    // nothing.
    RunUntil([] { return Scenes::Find<LiveResultCommonModule>()->NextButton().CanReact(); });
    BackKey::Press();
    // Gives a wrongly started change of screen time to happen before the check.
    RunFrames(60);
    EXPECT_TRUE(IsShown<LiveResultScoreGaugePresenter>());
}

TEST_F(ResultScreensTest, AnEventScreenThatCannotOpenLeavesTheWaysOut) {
    data->LiveResult.EventData = {{.EventId = 2}};
    data->LiveResult.UnitExp = 10; // with a boost multiplier of 0
    Show<LiveResultExpPresenter>();
    // Next has to remain usable after the event screen failed, and Home must not be offered yet.
    // The second Next reaches the end of the results, where the back key leaves them.
    Do({"tap Buttons/Next", "pause 3", "absent Buttons/Home", "tap Buttons/Next", "wait Buttons/Back", "back"});
    WaitFor<HomePresenter>(); // the screen before the live is not on the stack
}

TEST_F(ResultScreensTest, PlayingAgainNeedsNoSongListOnTheStackAndRestoresLinks) {
    data->LiveResult = {};
    // Names the song list as the way back without ever opening it, so a step back through the
    // stack could not find it.
    data->LiveStartInfo->WayBack.BackSceneType = &ClassOf<SingleMusicSelectPresenter>();
    Show<LiveResultScorePresenter>();
    Do({"tap Buttons/Again"});
    WaitFor<LiveDeckSelectPresenter>();
    EXPECT_TRUE(DeepLinkManager::IsEnabled());
}

TEST_F(ResultScreensTest, AFingerThatGoesOnTappingNextBeginsNoOtherLive) {
    data->LiveResult = {};
    data->LiveStartInfo->WayBack.BackSceneType = &ClassOf<SingleMusicSelectPresenter>();
    Show<LiveResultScorePresenter>();
    Do({"wait Buttons/Again"});
    // Taps four times at each of three spots along the bottom, 0.6 seconds apart, as a player does
    // who has not noticed that the buttons changed. None of the twelve taps may start a live.
    for (const char* next : {"tap at 0.8 0.91", "tap at 0.88 0.91", "tap at 0.96 0.91"})
        for (int tap = 0; tap < 4; ++tap)
            Do({next, "pause 0.6"});
    EXPECT_TRUE(IsShown<LiveResultScorePresenter>());
}

TEST_F(ResultScreensTest, AStoryOfTheDecksCharactersPlaysOnTheWayHome) {
    AddStory("{ Initialize\n［ウインドウ作成：box］\n［再生ウインドウ：box］\n"
             "［ウインドウ非表示：box、フェード：0］\n}\n"
             "{ Main\n［表示：box、フェード：1］\n［話：］\nWell played.\n\n}");
    Show<LiveResultScorePresenter>();
    Do({"tap Buttons/Home", "wait FinishIcon", "tap at 0.5 0.9"});
    // Stops at the first frame without the story, so the next check would catch the score screen
    // flashing up between story and home. Running more frames first would hide that.
    RunUntil([] { return !Shows("ADVKeeper"); }); // the story's last frame
    EXPECT_FALSE(IsShown<LiveResultScorePresenter>());
    WaitFor<HomePresenter>();
    EXPECT_TRUE(Player::IsEpisodeRead(EpisodeCategory::LiveResult, 1));
    EXPECT_EQ(CountCalls("GetEpisodeSelectionHistoriesAsync"), 1);
}

TEST_F(ResultScreensTest, ARefusedStoryIsExplainedAndLeadsHome) {
    AddStory("{ Main\n}");
    // The server refuses when the story is to be marked as read. The player gets this as a popup,
    // not as a logged error, so there is no ExpectError here.
    FailCall("ReadEpisodeAsync", ApiStatusCode::TermsNotValid);
    Show<LiveResultScorePresenter>();
    Do({"tap Buttons/Home"});
    Answer("event has ended", "OK");
    WaitFor<HomePresenter>();
}

TEST_F(ResultScreensTest, AStoryThatCannotPlayStillLeadsHome) {
    AddStory("{ Main\n［no such command］\n}");
    ExpectError("no such command");
    ExpectError("sce_4000000001:Main, line 2");
    Show<LiveResultScorePresenter>();
    Do({"tap Buttons/Home"});
    WaitFor<HomePresenter>();
}

// Each failed start has to take the run back to where it was, so that the player can try again or
// leave.
TEST_F(ResultScreensTest, AGradeRunContinuesAfterAFailedStart) {
    const auto live = data->LiveStartInfo;
    live->GradeMaster = GradeMusicListMaster::First();
    live->WayBack.ReopenAsync = [] { return SceneManager::LoadSceneAsync<GradeSelectPresenter>(); };
    GradeData& run = GradeData::Current();
    run.gradeMaster = live->GradeMaster;
    // Two lives, so that one is still to come after this result and Next has something to start.
    // GradeData::Current is shared state that the screen reads, so it is filled before Show.
    run.StartInfos = {live, live};
    run.LiveModels.resize(2);
    run.LiveModel = data->LiveModel;
    FailCall("IGradeService/StartAsync", ApiStatusCode::ConditionNotSatisfied);
    ExpectError("IGradeService/StartAsync");
    Show<LiveResultScorePresenter>();
    for (int attempt = 1; attempt <= 2; ++attempt) {
        // The first attempt uses the button and the second the back key; both have to ask the
        // server once. The error popup is closed before the next round.
        Do({"settle", attempt == 1 ? "tap Buttons/Next" : "back", R"(tap Popup/"OK")", "wait Buttons/Back"});
        EXPECT_EQ(CountCalls("IGradeService/StartAsync"), attempt);
        // The count has to return to 0 after the failure, or the next attempt would begin with the
        // wrong song.
        RunUntil([&] { return run.MusicCount == 0; });
    }
    // Two fingers: only the first button counts.
    const auto module = Scenes::Find<LiveResultCommonModule>();
    for (const auto& button : module->GetComponentsInChildren<Button>())
        if (button->Name() == "Back")
            button->Click();
    // No frame runs between the two clicks. If Next still counted, StartAsync would be called a
    // third time; the count of 2 below rules that out.
    module->NextButton().Click();
    WaitFor<GradeSelectPresenter>();
    EXPECT_EQ(CountCalls("IGradeService/StartAsync"), 2);
}

TEST_F(ResultScreensTest, ARankUpListsOnlyTheFeaturesOfTheNewRanks) {
    const int rank = Player::Data()->Profile->Level.Value;
    // The lambda's own rank hides the outer one, so each row gets the rank passed to it.
    const auto row = [](int id, int rank, const std::string& text) {
        return Format(R"({{"Id": {0}, "BlockType": "Rank", "Value": {1}, "CutinText": "{2}"}})", id, rank, text);
    };
    // With a player of rank 10, "Kites" belongs to rank 10 and "Ferries" to rank 11. A rise to 11
    // may list only the second, so the old rank itself is excluded.
    ReplaceTable<TutorialButtonMaster>(row(901, rank, "Kites") + "," + row(902, rank + 1, "Ferries"));
    // LevelToExp is dereferenced, so the table needs a row for the rank above the player's.
    data->LiveResult.ModifiedUserLevel = Level{rank + 1, *UserExpMaster::LevelToExp(rank + 1)};
    Show<LiveResultExpPresenter>();
    Do({"expect Ferries", "absent Kites", R"(tap "OK")", "tap Buttons/Next"});
}

TEST_F(ResultScreensTest, AGainAppearsTogetherWithItsPlus) {
    data->LiveResult.UserExp = 40;
    data->LiveResult.BoostMultiplier = 2;
    Show<LiveResultExpPresenter>();
    // The 40 points already contain the boost: at a multiplier of 2 the screen shows 40 / 2 = 20
    // beside the full 40.
    Do({"expect +20", "expect +40", "wait Buttons/Next"});
}

TEST_F(ResultScreensTest, ARewardThatThePlayerOwnedIsShownWithWhatCameInstead) {
    const Reward shells{RewardCategory::Stock, StockMaster::SoundShellId, 20};
    // The pair holds the reward that the player had already, here an honor, and the list of what
    // was given for it, 20 shells.
    data->LiveResult.Inventory.emplace().ConvertedRewards = {{{RewardCategory::Honor, 1, 1}, {shells}}};
    Show<LiveResultExpPresenter>();
    Do({"tap Buttons/Next", "expect Item Conversion", R"(tap "Close")", "wait Buttons/Back"});
}

TEST_F(ResultScreensTest, ManualModeIsSuggestedAfterTheSecondSimpleLiveOnly) {
    // A call that is done at once has opened no dialogue. The first merely counts, the second
    // asks, and the third is silent again.
    EXPECT_TRUE(ManualModeRecommendPopup::OpenAsync().IsDone());
    auto suggestion = ManualModeRecommendPopup::OpenAsync();
    Answer("Manual Mode", "Yes");
    Do({"wait AssistOptionPopup", R"(tap "Cancel")"});
    // Waits for the whole dialogue, including the options popup that "Yes" opened, before the
    // third call.
    Run(std::move(suggestion));
    EXPECT_TRUE(ManualModeRecommendPopup::OpenAsync().IsDone());
}

TEST_F(ResultScreensTest, AReturnToTheScoreDoesNotCountASimpleLiveAgain) {
    data->LiveStartInfo->IsSimpleMode = true;
    Show<LiveResultScorePresenter>();
    // Waits until the first showing has finished its steps, so that the live has been counted once
    // before the screen is left.
    Do({"wait Buttons/Next"});
    Open<LiveModeSelectPresenter>();
    Run(SceneManager::BackAsync());
    WaitFor<LiveResultScorePresenter>();
    Do({"wait Buttons/Next"});
    EXPECT_EQ(ManualModeRecommendSaveData::Load().NormalPlayCount, 1);
}

TEST_F(ResultScreensTest, UnitsMayHaveGapsInTheirIds) {
    // Unit 10 cannot be trained, so it gets no model although the player has a level for it.
    OverrideRows<UnitMaster>(R"({"Id": 9, "CanTraining": true}, {"Id": 10, "CanTraining": false})");
    Player::Edit().UnitLevels[9] = Player::Edit().UnitLevels[10] = {1, 0};
    data->LiveResult.ModifiedUnits[9] = {2, 50};
    // Building the model also writes the new levels into the player's data, which the last check
    // reads. Unit 9 goes from level 1 to level 2 with 50 points.
    const LiveResultExpModel model(*data);
    EXPECT_TRUE(model.UnitModels.at(9).IsLevelUp());
    EXPECT_FALSE(model.UnitModels.contains(10));
    EXPECT_EQ(Player::Data()->UnitLevels.at(9).Exp, 50);
}

TEST_F(ResultScreensTest, ABorrowedCardGainsNothing) {
    // Copied before the card is erased from the player. The result then reports 1,000 more
    // affection for a card that the player does not own, which must neither count as a gain nor
    // add the card.
    const auto card = std::make_shared<Card>(*Player::Data()->MainDeckMainCards().front());
    card->Affection += 1000;
    data->LiveResult.Cards = {card};
    Player::Edit().Cards().erase(card->Id);
    const LiveResultExpModel model(*data);
    EXPECT_EQ(model.CardAffectionModels.at(0).GetExp(), 0);
    EXPECT_TRUE(model.AffectionRewards.empty());
    EXPECT_FALSE(Player::Data()->Cards().contains(card->Id));
}

TEST_F(ResultScreensTest, AReturnToTheGainsKeepsWhatHasChangedSince) {
    const auto played = std::make_shared<Card>(*Player::Data()->MainDeckMainCards().front());
    data->LiveResult.Cards = {played};
    Show<LiveResultExpPresenter>();
    Do({"wait Buttons/Next"});
    Open<LiveModeSelectPresenter>();
    // A new object, because played is also the card in the result. Raising that one in place would
    // change both sides, and an overwritten card would go unnoticed.
    const auto trained = std::make_shared<Card>(*played);
    trained->Affection += 7;
    Player::UpdateCards({{played->Id, trained}});
    Run(SceneManager::BackAsync());
    WaitFor<LiveResultExpPresenter>();
    // If the result were applied again on the return, the card would fall back by the 7 points
    // gained in between.
    EXPECT_EQ(Player::Data()->Cards().at(played->Id)->Affection, trained->Affection);
}

TEST_F(ResultScreensTest, ANewBestScoreIsStillOneAfterAReturn) {
    const int score = data->LiveModel->Score();
    // The result reports this live's score as the best. After the first showing the record may
    // already equal the score, so the return cannot rely on beating it again.
    data->LiveResult.ClearInfos = {{Played().Id, std::make_shared<ClearInfo>(ClearInfo{.SoloScore = score})}};
    Show<LiveResultScorePresenter>();
    Do({"wait Buttons/Next", "expect New best"});
    Open<LiveModeSelectPresenter>();
    Run(SceneManager::BackAsync());
    WaitFor<LiveResultScorePresenter>();
    Do({"wait Buttons/Next", "expect New best"});
}

TEST_F(ResultScreensTest, TheClubOfAnotherPlayerDoesNotLeadBackIntoTheResults) {
    Show<LiveResultExpPresenter>();
    data->LiveStartInfo->IsDirectOtherMedley = true;
    data->LiveStartInfo->DJBoothData =
        DJBoothLiveData{.UserIdx = Run(ApiClient::Create<IDJBoothService>().GetRandomUserIdAsync())};
    // True means that the visit took place. Afterwards the stack has to be empty, or a step back
    // from the club would reopen the results.
    EXPECT_TRUE(Run(data->LiveStartInfo->GoToOthersDjBoothOndemand()));
    WaitFor<ClubPresenter>();
    EXPECT_FALSE(SceneManager::CanBack());
}

TEST_F(ResultScreensTest, RecommendationsEndWhenNoRuleFindsASong) {
    // A single rule is left, so asking for 100 songs has to end when it finds no more, here after
    // one song for each of two units.
    ReplaceTable<MusicRecommendMaster>(R"({"Id": 10, "Description": "{0}", "IsInsurance": true})");
    const auto list = RecommendMusicSelector::Fill(Played(), {}, 100);
    // An assertion, since the next line indexes both entries.
    ASSERT_EQ(list.size(), 2u); // one song of each unit
    EXPECT_NE(MusicMaster::Get(list[0].MusicId)->UnitId, MusicMaster::Get(list[1].MusicId)->UnitId);
    EXPECT_EQ(RecommendMusicSelector::Fill(Played(), {list[0]}, 100).size(), 2u); // the server's song uses up its unit
    // The limit also applies to songs that were passed in: two given and one wanted leave one.
    EXPECT_EQ(RecommendMusicSelector::Fill(Played(), list, 1).size(), 1u);
}

TEST_F(ResultScreensTest, ABoughtSongIsNowhereForSale) {
    constexpr int Song = 220002;
    // Erased on the server's side, so that the song counts as not owned and can be bought. One
    // medal is set for the purchase.
    EditPlayer([=](LocalServer::Player& player) { player.data.Musics().erase(Song); });
    SetStock(StockMaster::CoverMusicMedalId, 1);
    data->LiveResult.RecommendMusics = {{Song, "One reason"}, {Song, "Another reason"}};
    Show<LiveResultRecommendPresenter>();
    Do({R"(tap Tab/"Recommended")", "tap Recommended/BuyButton", R"(tap Popup/"Purchase")"});
    Answer("Are you sure?", "Yes");
    Answer("Purchase confirmed!", "Close");
    // The song is recommended twice. Buying it through the first entry has to remove the button
    // from the second too, whose reason shows that it is on screen.
    Do({"expect Another reason", "absent Recommended/BuyButton"});
}

TEST_F(ResultScreensTest, StampCardsOfEqualOrderAreAllReached) {
    // Both cards have order 1. Looking for the next card by a greater order would skip the second
    // one.
    OverrideRows<StampCardMaster>(
        R"({"Id": 1, "Order": 1, "Title": "First"}, {"Id": 2, "Order": 1, "Title": "Second"})");
    const auto popup = Run(FullScreenPopupCreator::CreateAsync<StampCardPopup>());
    // Id 999 has no row here, so it is passed over without a page of its own, and "Next"
    // disappears on "Second".
    Run(popup->ShowAsync(StampCardPopup::Progress{{.Id = 1}, {.Id = 999}, {.Id = 2}}));
    Do({"expect First", R"(tap "Next")", "expect Second", R"(absent "Next")"});
}

TEST_F(ResultScreensTest, TheReviewIsRequestedOnce) {
    for (const auto& [answer, pages] : {std::pair("No", 0u), std::pair("Evaluate", 1u)}) {
        // Removes the mark from SetUp, and in the second round the one left by the first;
        // otherwise no question would appear.
        ReviewPopupSaveData::Delete();
        // The list of opened programs carries over between rounds, so the check counts from here:
        // "No" adds none and "Evaluate" adds one.
        const size_t opened = OtherPrograms::Opened().size();
        auto dialogue = ReviewPopup::OpenAsync();
        Answer("enjoying", "Yes");
        Answer("review", answer);
        Run(std::move(dialogue));
        EXPECT_EQ(OtherPrograms::Opened().size(), opened + pages) << answer;
        EXPECT_TRUE(ReviewPopup::OpenAsync().IsDone());
    }
}

// A connection that is already gone: waiting for its end returns at once. CallAsync is no
// coroutine, so it throws directly at the caller and not when the task is awaited.
class LostRoom final : public IHubConnection {
    Task<> CallAsync(MethodInfo, std::string, std::function<void(std::string_view)>) override {
        throw RpcException(RpcResponse::Unavailable);
    }
    Task<> WaitForDisconnect() override { return Done(); }
    void Disconnect() override {}
};

class RoomResultTest : public ResultScreensTest {
  protected:
    // Opens the ranking screen as if the player had come from a room. join runs inside the
    // opening, when the connection holder can be found and before InitializeAsync reads the room,
    // so users, scores and client have to be set there.
    void ShowInRoom(const std::function<void(MultiConnectionHolderModule&)>& join) {
        Open<HomePresenter>();
        Run(Run(ClubBackgroundModule::GetInstanceAsync())->SetAsync({}, nullptr)); // as a live leaves it
        Open<LiveResultScoreGaugePresenter>([&](LiveResultScoreGaugePresenter& screen) {
            join(*Scenes::Find<MultiConnectionHolderModule>());
            return screen.InitializeAsync(data);
        });
    }
};

TEST_F(RoomResultTest, ShowsTheOwnResultWhenTheRoomIsLost) {
    const int64_t me = Player::Data()->Profile->Id;
    ShowInRoom([&](auto& room) {
        room.Client = std::make_shared<HubClient<IMultiLiveHub>>(std::make_shared<LostRoom>());
        room.Users = {{.Id = me, .Name = "Me"}, {.Id = 7, .Name = "Ann"}};
        room.PlayData[7].ScoreData.Score = 4321;
    });
    const auto room = Scenes::Find<MultiConnectionHolderModule>();
    // No server answers in a lost room, so the player's own score has to come from the finish
    // request. Ann's 4321 arrived earlier and stays.
    EXPECT_EQ(room->PlayData[me].ScoreData.Score, data->LiveFinishRequest.ScoreData.Score);
    Do({"absent WaitingMessage", "expect 4321", "tap Buttons/Next"});
    WaitFor<LiveResultScorePresenter>();
}

TEST_F(RoomResultTest, CountsWhatTheOthersScoredAfterThePlayersSong) {
    // Accepts calls without sending a reply, so nothing but the event below changes the scores.
    class QuietRoom final : public IHubConnection {
        Task<> CallAsync(MethodInfo, std::string, std::function<void(std::string_view)>) override { return Done(); }
        Task<> WaitForDisconnect() override { return Done(); }
        void Disconnect() override {}
    };
    data->MultiScore = std::make_shared<MultiScoreData>(10000);
    // The scores stand in the order of the users: 5,000 for the player and 1,000 for Ann, 6,000 in
    // all.
    data->MultiScore->Scores = {5000, 1000};
    ShowInRoom([&](auto& room) {
        room.Client = std::make_shared<HubClient<IMultiLiveHub>>(std::make_shared<QuietRoom>());
        room.Users = {{.Id = Player::Data()->Profile->Id, .Name = "Me"}, {.Id = 7, .Name = "Ann"}};
    });
    Do({"expect 6,000"});
    const auto room = Scenes::Find<MultiConnectionHolderModule>();
    // Set before the event, because the event makes the screen count again. Ann's 4,321 replaces
    // her earlier 1,000: 5,000 + 4,321 = 9,321.
    room->PlayData[7].ScoreData.Score = 4321;
    room->Receiver->Receive(HubFrame::Event(&IMultiLiveHubReceiver::OnAllUserLiveEnded));
    Do({"expect 9,321"});
}

TEST_F(RoomResultTest, ShowsEachPlayerLiterallyAndOffersOneLike) {
    // User 8 has been liked today. With the player in row A, Ann in B and Bo in C, the one like
    // button left is in B; with three users there is no row D.
    AnswerCall("GetTodayLikedUsersAsync", ToMessagePack(std::vector<int64_t>{8}));
    FailCall("SendLikeAsync", ApiStatusCode::LimitExceed);
    const int64_t me = Player::Data()->Profile->Id;
    ShowInRoom([&](auto& room) {
        room.Client = MockMultiLiveHub::Create(me, room.Receiver);
        room.Users = {{.Id = me, .Name = "Me"}, {.Id = 7, .Name = "<b>Ann"}, {.Id = 8, .Name = "Bo"}};
        room.PlayData[7].ScoreData.Score = 4321;
    });
    Do({"expect <b>Ann", "expect 4321", "absent A/LikeButton", "absent C/LikeButton", "absent Room/D",
        "tap B/LikeButton"});
    // The server's limit means that the like exists already, so the row ends with the liked icon,
    // as after a success, and not with the button.
    Answer("already sent", "OK");
    Do({"absent B/LikeButton", "wait B/LikedIcon"});
}

TEST_F(ResultScreensTest, AMissIsLate) {
    const auto chart = Run(Template::LoadAsync<LiveResultTapTimingView>("live/results/Timing"));
    auto& view = chart->Instantiate<LiveResultTapTimingView>();
    // One hit exactly on time and one offset just beyond the miss time. The second is negative but
    // has to count as late, so both shares are 50%.
    Run(view.AnimateAsync({0, -LiveConfig::Instance().MissTime() - 0.01f}, {}));
    const auto percentOf = [&](const char* name) { return view.transform().Find(name)->GetComponent<Label>()->Text(); };
    EXPECT_EQ(percentOf("Late"), "50%");
    EXPECT_EQ(percentOf("OnTime"), "50%");
}

TEST(TapTimingTest, AnOffsetOnABorderCountsInTheLowerBin) {
    // Three borders make two bins, each without its lower border and with its upper one. 0 falls
    // into the first, 0.5 and 1 into the second; -1 lies on the lowest border and drops out, as do
    // -2 and 2.
    EXPECT_THAT(LiveResultTapTimingView::CountBins({-2, -1, 0, 0.5f, 1, 2}, {-1, 0, 1}), ElementsAre(1, 2));
}

} // namespace
} // namespace Zav
