/*
 * Covers home from loading to leaving: the login bonuses before it, the sequence of notices after
 * it opens, its background card, banners, and the automatic training that the club button reports.
 * Home data comes from the local server unless AnswerHome replaces it, and an answer given once
 * shows what the client has to remember by itself. Deep links are off while notices are shown, so
 * many tests wait for DeepLinkManager::IsEnabled as the sign that the sequence is over. Login
 * announcements are skipped unless a test turns them on. Time is moved with SetTime, often while a
 * screen stands open, to see whether it follows.
 */
#include "client/api/ApiClient.h"
#include "client/api/ApiView.h"
#include "client/api/DateTimeHelper.h"
#include "client/api/RpcException.h"
#include "client/app/ZavDebugStarter.h"
#include "client/app/links/DeepLinkManager.h"
#include "client/app/popups/PopupRoot.h"
#include "client/app/popups/ShowPopup.h"
#include "client/data/player/AutoTraining.h"
#include "client/scenes/cards/CardTopPresenter.h"
#include "client/scenes/characters/survey/SurveyPresenter.h"
#include "client/scenes/home/HomeBackgroundView.h"
#include "client/scenes/home/HomePresenter.h"
#include "client/scenes/home/HomeViews.h"
#include "client/scenes/home/NavigationCardDisplayHistory.h"
#include "client/scenes/home/loginbonus/LoginBonusView.h"
#include "client/scenes/home/loginbonus/LoginCampaignBonusPresenter.h"
#include "client/scenes/home/loginbonus/LoginCampaignBonusView.h"
#include "client/scenes/map/MapPresenter.h"
#include "client/scenes/story/AdvPlayer.h"
#include "client/scenes/title/TitlePresenter.h"
#include "client/ui/characters/CharacterModule.h"
#include "client/ui/menu/HomeAndMenuButtons.h"
#include "client/ui/modules/StatusHeaderModule.h"
#include "client/ui/navigation/NavigationGadgetData.h"
#include "client/ui/profile/MileagePopups.h"
#include "client/ui/stocks/StockListPresenter.h"
#include "engine/input/BackKey.h"
#include "engine/ui/pointer/DragTrigger.h"
#include "framework/adv/ADVInstanceManager.h"
#include "localserver/game/Player.h"
#include "shared/masters/ChapterEpisodeMasters.h"
#include "shared/masters/EpisodeMaster.h"
#include "shared/masters/MapMasters.h"
#include "shared/masters/NavigationCardConfigMaster.h"
#include "shared/masters/RarityMaster.h"
#include "shared/masters/RewardMaster.h"
#include "shared/masters/TutorialMasters.h"
#include "shared/services/IHomeService.h"
#include "shared/services/ISurveyService.h"
#include "tests/support/GameFixture.h"
#include "tests/support/LoggedErrors.h"

namespace Zav {
namespace {

// Keys of these bonuses in the LoginBonuses map of the home data.
constexpr int DailyBonus = 1, Campaign = 12;

class HomeTest : public GameFixture {
  protected:
    static std::vector<Reward> Coins() { return {{RewardCategory::Stock, StockMaster::CoinId, 5}}; }

    // The response is taken by value because a field is filled in before it is packed. With a
    // count, the local server answers again once the count is used up.
    void AnswerHome(HomeDataResponse response, int times = EveryTime) {
        response.HomeBeginnerMissionInfo.emplace(); // without it, home points at the beginners' missions
        AnswerCall("GetHomeDataAsync", ToMessagePack(response), times);
    }
    // Makes home's request without opening the screen. On the server it still counts as a visit,
    // so the day's bonuses are handed out and a second call finds none.
    HomeDataResponse Visit() { return Run(ApiClient::Create<IHomeService>().GetHomeDataAsync(std::vector<int64_t>())); }

    /// Makes home show the best illustration of this card, and no other.
    void FavourNavigationCard(int cardId) {
        // The player must own the card, since it is looked up with at. Clearing the other
        // favourites leaves nothing else to choose.
        EditPlayer([cardId](LocalServer::Player& player) {
            player.GetCard(cardId).IllustType = CardIllustType::MaxLimitBreak;
            player.data.Profile->ProfileCard = player.data.Cards().at(cardId);
            player.data.Profile->FavoriteCards.clear();
            player.data.Profile->FavoriteCardConfig = {.EnableNavigationCard = true};
        });
        // The background mode is saved on the device and not on the server, so it needs a record
        // of its own, written before home opens.
        HomeBackgroundSaveData record;
        record.Mode = HomeBackgroundView::Mode::Card;
        record.Save();
    }

    // Noon on the day the town's episode starts, well inside its first day.
    static DateTime TeosBirthday() { return EpisodeMaster::Get({EpisodeCategory::Map, 62})->StartDate.AddHours(12); }

    // Returns only when the links are on again, so no notice is left that could get in the way of
    // the test's own steps.
    void OpenQuietHome() {
        Open<HomePresenter>();
        RunUntil(&DeepLinkManager::IsEnabled);
    }
};

// ---- loading

TEST_F(HomeTest, AFailedRequestRestoresLinksAndTheGadget) {
    // Home opens normally first, so that links are on before the failure and the checks below show
    // that they came back.
    OpenQuietHome();
    FailCall("GetHomeDataAsync", ApiStatusCode::ConditionNotSatisfied);
    EXPECT_THROW(Run(SceneManager::LoadSceneAsync<HomePresenter>()), Error);
    EXPECT_TRUE(DeepLinkManager::IsEnabled());
    EXPECT_FALSE(NavigationGadgetData::Instance().IsTransitioning());
}

TEST_F(HomeTest, AFailedCampaignLeavesTheDailyBonusAndHome) {
    // Only the request for the campaign board fails. The daily bonus must still appear and its
    // button must lead on to home.
    SkipsLoginAnnouncements = false;
    FailCall("GetLoginBonusProgressesAsync", ApiStatusCode::ConditionNotSatisfied);
    AllowError("GetLoginBonusProgressesAsync");
    SceneManager::LoadSceneAsync<HomePresenter>().Forget();
    Do({R"(dismiss Popup/"OK" until LoginBonus/NextButton)"});
    EXPECT_FALSE(IsShown<LoginCampaignBonusPresenter>());
    Do({"tap LoginBonus/NextButton", "tap AnimationSkipButton"});
    WaitFor<HomePresenter>();
    EXPECT_FALSE(IsShown<LoginBonusPresenter>());
}

TEST_F(HomeTest, ADayThatBeginsDuringTheLoginBonusBringsItsOwn) {
    SkipsLoginAnnouncements = false;
    SceneManager::LoadSceneAsync<HomePresenter>().Forget();
    // A single step that closes whatever is in the way, in any order, until the daily bonus shows
    // its button. It is used once for each of the two days.
    const std::string wait =
        R"(dismiss Popup/"Close" or "Tap to continue" or AnimationSkipButton until LoginBonus/NextButton)";
    Do({wait});
    // The first second of the next game day arrives while the bonus of the old day is on the
    // screen. After the button, a second bonus has to follow before home.
    SetTime(StartOfGameDay(GameDayOf(DateTimeHelper::Now()).AddDays(1)));
    Do({"tap LoginBonus/NextButton", wait, "tap LoginBonus/NextButton"});
    WaitFor<HomePresenter>();
}

TEST_F(HomeTest, TheBackKeyLeadsThroughAllThatIsAnnouncedBeforeIt) {
    // Gives home a scene to go back to, so that one key press too many would be noticed.
    Open<StockListPresenter>();
    SkipsLoginAnnouncements = false;
    SceneManager::LoadSceneAsync<HomePresenter>().Forget();
    // Null while anything else is the current scene, which makes the pointer usable as a
    // condition.
    const auto isOpen = [] { return dynamic_cast<HomePresenter*>(SceneManager::CurrentScene().Get()); };
    RunUntil(
        [&] {
            // The key is pressed only while home is not there yet, since on home it would lead
            // back to the stock list.
            if (!isOpen())
                BackKey::Press();
            return isOpen();
        },
        10'000);
    // A second more shows that none of the earlier presses takes effect late and leaves home.
    RunFrames(60);
    EXPECT_TRUE(isOpen());
}

TEST_F(HomeTest, AReturnToTheTitlePutsTheLoginBonusesOff) {
    SkipsLoginAnnouncements = false;
    // An unreachable server, unlike a refusal, offers the way back to the title.
    FailCall("GetLoginBonusProgressesAsync", RpcResponse::Unavailable);
    SceneManager::LoadSceneAsync<HomePresenter>().Forget();
    Answer("The server cannot be reached", "Return to Title Screen");
    WaitFor<TitlePresenter>();
    EXPECT_FALSE(IsShown<LoginCampaignBonusPresenter>());
    // The bonuses were put off and not lost, so the next entry to home has to announce them.
    StopFailing();
    SceneManager::LoadSceneAsync<HomePresenter>().Forget();
    Answer("You have received a gift!", "Close");
}

TEST_F(HomeTest, AReturnToTheTitleDoesNotWaitForTheRestOfHome) {
    // The voice data is requested only for a navigation card, so home must have one as its
    // background.
    FavourNavigationCard(NavigationCardConfigMaster::GetList().ToList().front()->CardId);
    FailCall("GetDataForNavigationVoiceAsync", RpcResponse::Unavailable);
    SceneManager::LoadSceneAsync<HomePresenter>().Forget();
    Answer("The server cannot be reached", "Return to Title Screen");
    WaitFor<TitlePresenter>();
    // Zero calls show that the return took effect before home went on to its main request.
    EXPECT_EQ(CountCalls("GetHomeDataAsync"), 0);
}

/// An unrelated error offers this at any time.
TEST_F(HomeTest, TheLoginBonusesDoNotHoldUpAReturnToTheTitle) {
    SkipsLoginAnnouncements = false;
    SceneManager::LoadSceneAsync<HomePresenter>().Forget();
    // Stops with the campaign board open and waiting for the player, the place where a return
    // could get stuck.
    Do({R"(dismiss Popup/"Close" until AgainButton)"});
    ApiView::Current().ReturnToTitle();
    WaitFor<TitlePresenter>();
    EXPECT_FALSE(IsShown<LoginCampaignBonusPresenter>());
}

TEST_F(HomeTest, ASwipeStepsThroughTheFavouritesEvenWhenAPictureIsDamaged) {
    // Cards of the main deck count as favourites too, which gives the swipe more than one card.
    EditPlayer([](LocalServer::Player& player) { player.data.Profile->FavoriteCardConfig.IsIncludeMainDeck = true; });
    // Each candidate's picture is replaced with plain text, so whichever card comes next cannot be
    // decoded.
    for (const auto& candidate : FavoriteCardHelper::GetCandidateCards(false))
        AddDownload(candidate.Card->GetCardImagePath(), "no picture");
    ExpectError("card_chara");
    OpenQuietHome();
    const auto view = Scenes::Find<HomeBackgroundView>();
    const int first = view->CurrentCard().Card->Id;
    // Waiting for the toggle button after each drag lets the change finish before the next begins.
    // A failed picture must not leave it disabled.
    Do({"tap ToggleButton", "enabled ToggleButton", "drag Home/Background right 400", "enabled ToggleButton"});
    EXPECT_NE(view->CurrentCard().Card->Id, first);
    // The opposite swipe returns to the same card, so damaged ones are stepped through and not
    // dropped.
    Do({"drag Home/Background left 400", "enabled ToggleButton"});
    EXPECT_EQ(view->CurrentCard().Card->Id, first);
}

TEST_F(HomeTest, ASwipeMayBeginOnTheCharacter) {
    EditPlayer([](LocalServer::Player& player) { player.data.Profile->FavoriteCardConfig.IsIncludeMainDeck = true; });
    OpenQuietHome();
    const auto view = Scenes::Find<HomeBackgroundView>();
    const int first = view->CurrentCard().Card->Id;
    // The drag begins on the figure itself, which lies above the background and must pass the
    // swipe on.
    Do({"drag Figure right 400", "enabled ToggleButton"});
    EXPECT_NE(view->CurrentCard().Card->Id, first);
    Open<CardTopPresenter>();
    EXPECT_FALSE(Scenes::Find<CharacterModule>()->GetComponent<DragTrigger>()) << "there the character keeps the touch";
}

TEST_F(HomeTest, TheInterfaceHidesByItselfAndComesBack) {
    EditPlayer([](LocalServer::Player& player) { player.data.Profile->HomeScreenDisplayConfig = {true, 5, 0}; });
    OpenQuietHome();
    // Six seconds are one more than the configured five. A tap on an empty place brings the
    // interface back.
    Do({"expect Cards", "pause 6", "absent UnitButton", "tap at 0.5 0.5", "expect Cards"});
}

TEST_F(HomeTest, TheInterfaceDoesNotHideBehindAStory) {
    EditPlayer([](LocalServer::Player& player) { player.data.Profile->HomeScreenDisplayConfig = {true, 5, 0}; });
    OpenQuietHome();
    // The story plays on top of home, which stays loaded, so its timer for hiding could go on.
    AdvPlayer::PlayImmediatelyAsync(Episode{EpisodeCategory::Event, 101}, {.SkipCompleteReadingRequest = true})
        .Forget();
    // The pause may only begin once the story exists, or part of it would be spent on plain home.
    RunUntil([] { return bool(Zarodor::ADV::ADVInstanceManager::Current()); });
    Do({"pause 6"});
    EXPECT_EQ(SceneManager::GetModule<StatusHeaderModule>()->GetComponent<CanvasGroup>()->Alpha(), 1);
    // The story does not end by itself within the test, so it is taken down here.
    Run(Zarodor::ADV::ADVInstanceManager::Current()->DestroyAsync());
}

// ---- notices

TEST_F(HomeTest, GiftsAreShownWithOrWithoutTheirEffect) {
    // The first gift names an effect that does not exist and has to show its text all the same.
    // The second has one, called Parcel on the screen.
    AnswerHome({.DeliveryPresents = {{"No such effect", 999, Coins()}, {"A parcel", 1, Coins()}}});
    Open<HomePresenter>();
    Answer("No such effect", "Close");
    Do({"expect A parcel", "wait Parcel"});
    // Links stay off until the last gift is closed, so that none can interrupt the sequence.
    EXPECT_FALSE(DeepLinkManager::IsEnabled());
    Answer("A parcel", "Close");
    RunUntil(&DeepLinkManager::IsEnabled);
    EXPECT_FALSE(Shows("Parcel"));
}

TEST_F(HomeTest, AGiftThatArrivesWithTheBadgesIsOwnedAtOnceAndShownAtTheNextVisit) {
    constexpr int Song = 901;
    OpenQuietHome();
    // Given once and only after home has opened, so the refresh below receives it and the next
    // visit does not.
    AnswerHome({.MusicPresents = {{.MusicId = Song}}, .DeliveryPresents = {{"A parcel", 999, Coins()}}}, 1);
    Run(Scenes::Find<HomePresenter>()->RefreshAfterFlierAsync());
    // Music is added to the player's data straight away, without waiting for a notice.
    EXPECT_TRUE(Player::Data()->Musics().contains(Song));
    // The server no longer sends the parcel here, so it can only appear if the client has kept it.
    SceneManager::LoadSceneAsync<HomePresenter>().Forget();
    Answer("A parcel", "Close");
}

/// On a new day, home loads again by itself.
TEST_F(HomeTest, AGiftOutlivesAHomeScreenThatIsReplacedBeforeItShowsIt) {
    // Given once, to the first home. The second load follows before the gift was shown, so the
    // gift has to be kept outside the screen.
    AnswerHome({.DeliveryPresents = {{"A parcel", 999, Coins()}}}, 1);
    Open<HomePresenter>();
    SceneManager::LoadSceneAsync<HomePresenter>().Forget();
    Answer("A parcel", "Close");
}

TEST_F(HomeTest, ANoticeShownOnArrivalCountsAsRead) {
    // Notices 76 and 77 are unread and 77 is forced open, so the button must count one and not
    // two.
    AnswerHome({.ForceShowInformation = {{.Id = 77, .Title = "Storm warning"}}, .InformationIds = {76, 77}});
    Open<HomePresenter>();
    Answer("Storm warning", "Close");
    Do({R"(expect InformationButton/"1")"});
}

TEST_F(HomeTest, AFailedNoticeDoesNotEndTheSequence) {
    Open<HomePresenter>([](HomePresenter&) {
        // The first task fails and the second does nothing. The error gets its popup, and the
        // links coming back show that the rest of the sequence still ran.
        HomePresenter::AddOpenTask([]() -> Task<> { throw Error("a broken notice"); });
        HomePresenter::AddOpenTask([] { return Done(); });
        return Done();
    });
    ExpectError("a broken notice");
    Answer("An error has occurred.", "Close");
    Do({"wait Message"});
    RunUntil(&DeepLinkManager::IsEnabled);
}

/// Until then home's header and menu are locked.
TEST_F(HomeTest, IfTheTutorialCannotEndTheTitleRepeatsTheStep) {
    EditPlayer(
        [](LocalServer::Player& player) { player.data.TutorialPhase = TutorialPhase::FinishLiveResultVersion2; });
    // Refused once, so that the step can succeed when the title repeats it.
    FailCall("ProcessTutorialPhaseAsync", ApiStatusCode::ConditionNotSatisfied, 1);
    ExpectError("ProcessTutorialPhaseAsync");
    Open<HomePresenter>();
    Answer("not possible", "OK");
    WaitFor<TitlePresenter>();
}

TEST_F(HomeTest, TheTownWaitsForASurvey) {
    SetTime(TeosBirthday());
    // The real survey is packed into the answer for the first visit only. It takes precedence, and
    // the town has to keep for a later visit.
    AnswerHome({.DisplaySurvey = Run(ApiClient::Create<ISurveyService>().GetUnitSurveyDataAsync())}, 1);
    Open<HomePresenter>();
    WaitFor<SurveyPresenter>();
    // The same day without a survey: now the town opens by itself.
    AnswerHome({});
    Open<HomePresenter>();
    WaitFor<MapPresenter>();
    OpenQuietHome();
    // It has been shown once, so three more seconds of home must not bring it again.
    Do({"pause 3", "absent Map"});
}

TEST_F(HomeTest, ATownThatCannotBeLoadedLeavesThePlayerAtHome) {
    SetTime(TeosBirthday());
    AnswerHome({});
    // Only the town's files fail to download, so home itself loads normally.
    FailDownload("Android/town");
    ExpectError("map61");
    Open<HomePresenter>();
    Answer("server cannot be reached", "Skip");
    Answer("An error has occurred", "Close");
    RunUntil(&DeepLinkManager::IsEnabled);
    // The interface must react again, and not only the links.
    Do({"tap UnitButton", "wait CardTop"});
}

TEST_F(HomeTest, RewardsBehindANoticeThatLeadsAwayAreShownAtTheNextVisit) {
    // Survey and rewards come in the same answer, and the survey leads to another scene before the
    // rewards get their turn. The answer is given once, so at the second visit the rewards can
    // only come from what the client has kept.
    AnswerHome({.DisplaySurvey = Run(ApiClient::Create<ISurveyService>().GetUnitSurveyDataAsync()),
                .AutoLoopLiveHomeData = AutoLoopLiveHomeData{true, {.Rewards = Coins()}}},
               1);
    Open<HomePresenter>();
    WaitFor<SurveyPresenter>();
    Open<HomePresenter>();
    Answer(ToText(DefinedGameTextType::AutoLoopLiveRewards), "Close");
}

TEST_F(HomeTest, NoticesWaitForAStoryThatOneOfThemHasOpened) {
    const auto isStoryTold = [] { return bool(Zarodor::ADV::ADVInstanceManager::Current()); };
    bool wasShown = false;
    Open<HomePresenter>([&](HomePresenter&) {
        // This notice ends as soon as the story exists, while the story itself plays on. The
        // sequence therefore has to look at the story and not just at the notice's task.
        HomePresenter::AddOpenTask([isStoryTold] {
            AdvPlayer::PlayImmediatelyAsync(Episode{EpisodeCategory::Event, 101}, {.SkipCompleteReadingRequest = true})
                .Forget();
            return Hold([isStoryTold](Held) -> Task<> { co_await Until(isStoryTold); });
        });
        // The comma sets the flag and then hands back a finished task, so the flag tells that this
        // notice had its turn.
        HomePresenter::AddOpenTask([&] { return wasShown = true, Done(); });
        return Done();
    });
    RunUntil(isStoryTold);
    RunFrames(60);
    EXPECT_FALSE(wasShown);
    // Removing the story is what releases the second notice.
    Run(Zarodor::ADV::ADVInstanceManager::Current()->DestroyAsync());
    RunUntil([&] { return wasShown; });
    RunUntil(&DeepLinkManager::IsEnabled);
}

TEST_F(HomeTest, NoticesWaitForAPopupThatOneOfThemHasOpened) {
    bool wasShown = false;
    Open<HomePresenter>([&](HomePresenter&) {
        // The popup is opened without being awaited and the task counts as done at once, so the
        // sequence must check for open popups before it goes on.
        HomePresenter::AddOpenTask([] { return ShowPopupAsync<MileageTopPopup>().Forget(), Done(); });
        HomePresenter::AddOpenTask([&] { return wasShown = true, Done(); });
        return Done();
    });
    // The popup is given a second, in which the next notice could wrongly start.
    Do({"wait MileageTopPopup", "pause 1"});
    EXPECT_FALSE(wasShown);
    Do({R"(tap Popup/"Close")"});
    RunUntil([&] { return wasShown; });
    RunUntil(&DeepLinkManager::IsEnabled);
}

TEST_F(HomeTest, NoticesStopWhenThePlayerLeaves) {
    bool wasShown = false;
    // Loaded without waiting for home to settle, because its first notice already leads on to the
    // stock list.
    SceneManager::LoadSceneAsync<HomePresenter>([&](HomePresenter&) {
        HomePresenter::AddOpenTask([] {
            SceneManager::LoadSceneAsync<StockListPresenter>().Forget();
            return Done();
        });
        HomePresenter::AddOpenTask([&] { return wasShown = true, Done(); });
    }).Forget();
    WaitFor<StockListPresenter>();
    // Abandoning the sequence must still turn the links on, just as finishing it does.
    RunUntil(&DeepLinkManager::IsEnabled);
    EXPECT_FALSE(wasShown);
}

TEST_F(HomeTest, OnlyEpisodesUnlockedSinceTheLastVisitAreAnnounced) {
    // An episode needs two rows, the episode itself and its entry for the unit. The doubled braces
    // are literal ones inside Format.
    const auto addEpisode = [](int id) {
        OverrideRows<EpisodeMaster>(
            Format(R"({{"Category": "Unit", "Id": {0}, "Title": "Tale {0}", {1}}})", id, Always));
        OverrideRows<UnitEpisodeMaster>(Format(R"({{"Id": {0}, "Season": 1, "UnitId": 1}})", id));
    };
    // There before the first visit, so 901 belongs to what the player already knows and is never
    // announced.
    addEpisode(901);
    OpenQuietHome();
    EXPECT_FALSE(PopupRoot::AnyPopup());
    // Added between two visits. The next one announces 902 alone, and the one after that nothing.
    addEpisode(902);
    AddPicture(EpisodeMaster::Get({EpisodeCategory::Unit, 902})->GetPreviewImagePath());
    Open<HomePresenter>();
    Do({"expect Tale 902", R"(absent "Tale 901")"});
    Answer("Story Release", "Close");
    OpenQuietHome();
    EXPECT_FALSE(PopupRoot::AnyPopup());
}

// ---- banners and buttons

TEST_F(HomeTest, AnEventBannerFollowsItsPhases) {
    // All dates are midnights in the same month, so a phase can be named by its day.
    const auto day = [](int number) { return DateTime(2026, 3, number); };
    OverrideRows<EventMaster>(Format(
        R"({{"Id": 900, "StartDate": {0}, "ReceptionCloseDate": {1}, "ResultAnnouncementDate": {2}, "EndDate": {3}}})",
        day(2).Ticks(), day(4).Ticks(), day(6).Ticks(), day(8).Ticks()));
    // A boundary belongs to the phase it begins: at midnight on day 4 reception is closed and the
    // text is already "Calculating!".
    for (const auto& [number, text] : {std::pair(1, "03/02 00:00 Start!"),
                                       {2, "Until 03/04 00:00"},
                                       {4, "Calculating!"},
                                       {6, "Result announcement!"},
                                       {8, "Event ended!"}})
        EXPECT_TRUE((HomeEventItem{900, InformationCategory::Event}.GetStatusText(day(number)).starts_with(text)))
            << text;
    // No row exists for event 901, which reads as an event still to come.
    EXPECT_EQ((HomeEventItem{901, InformationCategory::Event}.GetStatusText(day(1))), "Coming soon!");
}

TEST_F(HomeTest, TheNewestCampaignsOfALocationAreShownOldestFirst) {
    std::vector<std::string> rows;
    // Each entry holds id, start and location. Row 4 is the newest but belongs to location 2 only,
    // while row 3 with location 3 is shown at home as well. Of the four left, the limit of three
    // drops row 2, which started first, and the others are listed by their start: 30, 40, 50.
    for (const auto& [id, start, location] : {std::tuple(1, 50, 1), {2, 10, 1}, {3, 40, 3}, {4, 90, 2}, {5, 30, 1}})
        rows.push_back(Format(R"({{"Id": {0}, "StartDate": {1}, "EndDate": {2}, "DisplayLocation": {3}}})", id, start,
                              DateTime::Max().Ticks(), location));
    ReplaceTable<CampaignButtonMaster>(Join(rows, ","));
    std::vector<int> ids;
    for (const auto& row : CampaignButton::GetRows(CampaignButtonDisplayLocation::Home, 3))
        ids.push_back(row->Id);
    EXPECT_EQ(ids, (std::vector{5, 3, 1}));
}

// ---- navigation cards

TEST_F(HomeTest, ATimeWindowMayCrossMidnight) {
    NavigationCardVoiceMaster line;
    // Hours and minutes are written as one number, so this window runs from 22:00 to 1:00. The
    // start being greater than the end is what marks the crossing.
    line.Value1 = 2200, line.Value2 = 100;
    // The clock is set 30 seconds into each minute. 1:00:30 is still inside and 1:01:30 is not, so
    // the last minute counts in full.
    for (const auto& [hour, minute, isInside] :
         {std::tuple(21, 59, false), {22, 0, true}, {0, 0, true}, {1, 0, true}, {1, 1, false}})
        EXPECT_EQ(NavigationCardDisplayHistory::ValidateTimeVoiceMaster(line, DateTime(2026, 3, 1, hour, minute, 30)),
                  isInside)
            << hour << ':' << minute;
}

TEST_F(HomeTest, SituationalLinesAreSaidOnceByPriority) {
    ReplaceTable<NavigationCardVoiceMaster>(R"(
        {"Id": 1, "CardId": 10001, "Categories": ["Talk"]},
        {"Id": 2, "CardId": 10001, "Categories": ["Voltage"], "Value1": 0, "Value2": 0},
        {"Id": 3, "CardId": 10001, "Categories": ["Time"], "Value1": 0, "Value2": 2359},
        {"Id": 4, "CardId": 10001, "Categories": ["Time"], "Value1": 0, "Value2": 2359, "UnlockStackCount": 1},
        {"Id": 5, "CardId": 10001, "Categories": ["EventPoint"], "Value1": 100})");
    for (int id : {3, 2, 1, 1})
        EXPECT_EQ(NavigationCardDisplayHistory::GetRandomVoice(Card{.Id = 10001})->Id, id);
}

TEST_F(HomeTest, ANavigationCardGivesTheTimeSignalWhenHomeOpens) {
    OverrideRows<RarityMaster>(R"({"Id": 5, "Value": 6000})");
    ReplaceTable<NavigationCardVoiceMaster>(
        R"({"Id": 1, "CardId": 10002, "Categories": ["TimeSignal"], "Value1": 0, "Value2": 2359},
           {"Id": 2, "CardId": 10002, "Categories": ["TimeSignal"], "Value1": 0, "Value2": 2359})");
    FavourNavigationCard(10002);
    OpenQuietHome();
    Do({"pause 3", "tap at 0.5 0.5", "tap ToggleButton", "wait Figure"});
    EXPECT_EQ(NavigationCardDisplayHistory::TryGetTimeSignalVoice(Card{.Id = 10002})->Id, 2);
}

TEST_F(HomeTest, ANavigationCardIsShownWithoutItsData) {
    FavourNavigationCard(NavigationCardConfigMaster::GetList().ToList().front()->CardId);
    // The card's extra data is refused, but the picture in front must still be fully visible.
    FailCall("GetSugorokuPointAsync", ApiStatusCode::ConditionNotSatisfied);
    OpenQuietHome();
    const auto picture = Scenes::Find<HomeBackgroundView>()->transform().Find("CardImageFront");
    EXPECT_EQ(picture->GetComponent<RawImage>()->Alpha(), 1);
}

// ---- login bonuses

TEST_F(HomeTest, TheDailyBonusStartsOverAndTheCampaignEnds) {
    // Read from the server and not from the client, so the last check proves that the bonuses were
    // really paid.
    const int diamonds = AskServer().Stocks().at(StockMaster::FreeDiamondId);
    for (int day = 1; day <= 8; ++day) {
        const auto bonuses = Visit().LoginBonuses;
        // The daily bonus has seven steps: day 7 gives 7 and day 8 gives (8 - 1) % 7 + 1 = 1
        // again.
        EXPECT_EQ(bonuses.at(DailyBonus).TodaySequence, (day - 1) % 7 + 1);
        EXPECT_EQ(bonuses.contains(Campaign), day <= 7);
        // The second visit on the same day has to come before the clock moves on, or it would
        // collect the next day's bonus.
        EXPECT_TRUE(Visit().LoginBonuses.empty()) << "given twice";
        SetTime(DateTimeHelper::Now().AddDays(1));
    }
    EXPECT_GT(AskServer().Stocks().at(StockMaster::FreeDiamondId), diamonds);
}

TEST_F(HomeTest, AStripWrapsAroundShortBonusesAndSkipsGaps) {
    OverrideRows<LoginBonusMaster>(R"({"Id": 900})");
    // Three days long with nothing on the second. The length is the highest sequence and not the
    // number of rows.
    OverrideRows<LoginBonusItemMaster>(R"({"LoginBonusId": 900, "Sequence": 1, "RewardIds": [1]},
                                          {"LoginBonusId": 900, "Sequence": 3, "RewardIds": [11]})");
    const auto items = LoginBonusMaster::Get(900)->GetItems();
    EXPECT_FALSE(LoginBonusCell::GetReward(items, 2));
    // Past the end the days wrap around: 7 becomes (7 - 1) % 3 + 1 = 1, and 9 becomes 3.
    EXPECT_EQ(LoginBonusCell::GetReward(items, 7)->Id, RewardMaster::Get(1)->RewardId);
    EXPECT_EQ(LoginBonusCell::GetReward(items, 9)->Id, RewardMaster::Get(11)->RewardId);
    // Without any items there is no length to wrap by, and the result is empty.
    EXPECT_FALSE(LoginBonusCell::GetReward({}, 1));
}

TEST_F(HomeTest, ARefillBonusFollowsItsCampaign) {
    OverrideRows<LoginBonusMaster>(R"({"Id": 905, "AgainLoginBonusId": 920}, {"Id": 909}, {"Id": 920})");
    std::vector<int> ids;
    // Bonus 999 has no row and is left out. 905 goes before 909 although it was passed last, and
    // 920 is pulled from the front to directly behind 905, which names it as its refill.
    for (const auto& data : LoginCampaignBonusPresenter::Arrange({{920, 1}, {909, 1}, {999, 1}, {905, 1}}))
        ids.push_back(data.BonusMaster->Id);
    EXPECT_EQ(ids, (std::vector{905, 920, 909}));
}

TEST_F(HomeTest, BackFromARefillBonusKeepsTheEventRewards) {
    ReplaceTable<EventMaster>(Format(R"({{"Id": 900, "Type": "Bingo", {0}}})", Always));
    // Bonus 12 becomes an event bonus that has 920 as its refill, and 920 in turn depends on
    // mission group 1.
    OverrideRows<LoginBonusMaster>(Format(
        R"({{"Id": 12, "Type": "EventBingo", "AgainLoginBonusId": 920, "AgainButtonPosition": [700, -400]}},
           {{"Id": 920, "Type": "Campaign", "TargetMissionGroupId": 1, "BackgroundImage": "board_0012.jpg", {0}}})",
        Always));
    // The unusual amount serves as a marker: where 777 can be read, the event's rewards are on the
    // screen.
    OverrideRows<RewardMaster>(R"({"Id": 900, "Category": "Stock", "RewardId": 1, "Amount": 777})");
    OverrideRows<EventLoginBonusItemMaster>(
        R"({"LoginBonusId": 12, "EventId": 900, "Sequence": 2, "RewardIds": [900]})");
    // Reports group 1 as completed, the condition under which the refill board may be opened.
    AnswerCall("GetGroupsAllCompletedAsync", ToMessagePack(OrderedMap<int, bool>{{1, true}}));
    Visit();
    LoginCampaignBonusPresenter::ShowLoginCampaignAsync().Forget();
    // The refill board shows neither the event's rewards nor another refill button. The first back
    // returns to the event board with its rewards intact, and the second one closes it.
    Do({"expect 777", "tap AgainButton", R"(absent "777")", "absent AgainButton", "back", "expect 777",
        "absent BackButton", "back"});
    RunUntil([] { return !IsShown<LoginCampaignBonusPresenter>(); });
}

TEST_F(HomeTest, TheBoardFromTheMenuStaysWhenANewDayBegins) {
    Open<HomePresenter>();
    // Kept and not forgotten, since the end of this task is what the last line waits for.
    auto shown = LoginCampaignBonusPresenter::ShowLoginCampaignAsync();
    Do({"expect Tap to continue"});
    // During the login sequence a new day brings a new bonus. A board opened from the menu is only
    // being looked at and has to stay until it is tapped.
    SetTime(DateTimeHelper::Now().AddDays(1));
    Do({"pause 1", "expect Tap to continue", "tap NextButton"});
    Run(std::move(shown));
}

TEST_F(HomeTest, AFailedRequestFromTheMenuRemovesTheBoard) {
    Visit();
    FailCall("GetLoginBonusProgressesAsync", ApiStatusCode::ConditionNotSatisfied);
    // From the menu the error reaches the caller instead of being passed over as in the login
    // sequence, but the board must not stay behind.
    EXPECT_THROW(Run(LoginCampaignBonusPresenter::ShowLoginCampaignAsync()), Error);
    EXPECT_FALSE(IsShown<LoginCampaignBonusPresenter>());
}

TEST_F(HomeTest, ThePeriodOmitsEndlessEnds) {
    using View = LoginCampaignBonusView;
    // An end just before midnight is written as the midnight that follows, so 23:59:59.9 on the
    // 7th becomes 00:00 on the 8th.
    EXPECT_EQ(View::GetPeriodText({2026, 3, 1}, {2026, 3, 7, 23, 59, 59, 900}), "03/01 00:00 – 03/08 00:00");
    // The year 2100 means no end, and the start then gets its year. With a start in 2000 as well,
    // nothing is left to say.
    EXPECT_EQ(View::GetPeriodText({2026, 3, 1}, {2100, 1, 1}), "26/03/01 00:00 – ");
    EXPECT_EQ(View::GetPeriodText({2000, 1, 1}, {2100, 1, 1}), "");
}

TEST_F(HomeTest, AnEventThatClosesIsShownAtOnce) {
    const DateTime close = EventMaster::GetCurrentOrDefault(DateTimeHelper::Now())->ReceptionCloseDate;
    // One minute before the close, so that home opens while the event still takes part.
    SetTime(close.AddMinutes(-1));
    Visit(); // takes the gifts of the new days
    OpenQuietHome();
    // Exactly the closing time, which already belongs to the next phase. Home is not opened again,
    // so the banner has to update by itself.
    SetTime(close);
    Do({"expect EventView/\"Calculating!\""});
}

// ---- automatic training

TEST_F(HomeTest, TheEndOfATrainingShowsOnTheClubButtonOnce) {
    int count = 0;
    // Declared after the counter and so destroyed before it, which ends the subscription while the
    // counter it refers to still exists.
    const Disposing counting{AutoTrainingCompletionTimer::OnAutoTrainingComplete().Subscribe([&] { ++count; })};
    OpenQuietHome();
    AutoTrainingCompletionTimer::SetTimer(DateTimeHelper::Now().AddSeconds(1));
    // The second call replaces the first timer. After two seconds the old one would have fired,
    // but the badge must still be missing, and in the end the event is counted once.
    AutoTrainingCompletionTimer::SetTimer(DateTimeHelper::Now().AddSeconds(8));
    Do({"pause 2", "absent ClubDoneBadge", "wait ClubDoneBadge"});
    EXPECT_EQ(count, 1);
}

TEST_F(HomeTest, TheEndOfATrainingShowsAfterTheDeviceHasSlept) {
    OpenQuietHome();
    AutoTrainingCompletionTimer::SetTimer(DateTimeHelper::Now().AddHours(8));
    Do({"absent ClubDoneBadge"});
    // The clock jumps without frames having run in between, as after a sleep. The timer must
    // compare with the time and not add up what has passed.
    SetTime(DateTimeHelper::Now().AddHours(8));
    Do({"wait ClubDoneBadge"});
}

TEST_F(HomeTest, ATrainingEarnsForADayAtMostAndPatchesTheCardInPlace) {
    // The same card object is held through the whole test, so the changes below show whether it is
    // updated or replaced.
    const auto card = Player::Data()->MainDeckMainCards().front();
    const int affection = card->Affection;
    EXPECT_TRUE(Run(AutoTrainingRepository::RequestStartAutoTraining({card->Id}))->IsAutoTrainingRunning());
    // One hour more than the day for which a training earns, so it counts as completed.
    SetTime(DateTimeHelper::Now().AddHours(25));
    const auto status = Run(AutoTrainingRepository::RequestAutoTrainingStatusAsync(false));
    EXPECT_TRUE(status->IsAutoTrainingCompleted());
    // Another 25 hours earn nothing, which the equal amounts in the status and the result confirm.
    SetTime(DateTimeHelper::Now().AddHours(25));

    const auto result = Run(AutoTrainingRepository::RequestFinishAutoTraining());
    ASSERT_TRUE(result);
    // Only one card was sent to train, so the second place of the result is empty.
    EXPECT_FALSE(result->ResultCardModels[1]);
    EXPECT_EQ(result->ResultCardModels[0]->AffectionDiffModel.GetExp(), status->CurrentEarnAffection);
    EXPECT_EQ(card->Affection, affection + status->CurrentEarnAffection);
    // Without this, a training that earned nothing would satisfy the equalities above.
    EXPECT_GT(card->Affection, affection);
    // Finishing must also renew the cached status, or the training would still be reported as
    // over.
    EXPECT_FALSE(AutoTrainingRepository::GetAutoTrainingStatusCache()->IsOver());
}

} // namespace
} // namespace Zav
