/*
 * Walks through the club room, visits to other clubs, the sharing popup, the tutorial and the
 * guest book. OpenClub() loads a club the way the game does and waits for its screen; ShownItems()
 * then tells what stands in the room and ItemsOf() what a stored layout should put there. Refusals
 * and made-up replies are queued with FailCall or AnswerCall, and this has to happen before the
 * step that makes the call. The guest book tests share the club fixture but open their screen
 * directly.
 */
#include "client/api/DateTimeHelper.h"
#include "client/api/RpcException.h"
#include "client/app/popups/PopupRoot.h"
#include "client/app/popups/ShowPopup.h"
#include "client/data/player/Player.h"
#include "client/scenes/club/ClubPresenter.h"
#include "client/scenes/club/MyClubView.h"
#include "client/scenes/club/guestbook/GuestBookPresenter.h"
#include "client/scenes/club/share/SharePopups.h"
#include "client/ui/club/ClubItemDetailPopUp.h"
#include "client/ui/club/ClubVisitPopup.h"
#include "client/ui/modules/ClubBackgroundModule.h"
#include "engine/wire/MessagePack.h"
#include "localserver/game/Player.h"
#include "localserver/host/Server.h"
#include "shared/masters/ChartMaster.h"
#include "shared/services/IDJBoothService.h"
#include "tests/support/GameFixture.h"

namespace Zav {
namespace {

constexpr int64_t SomebodyElse = 100'000'003;

class ClubTest : public GameFixture {
  protected:
    // The default of 0 stands for the player's own club.
    ClubPresenter& OpenClub(int64_t ownerId = 0) {
        Run(ClubPresenter::LoadAsync(ownerId));
        return WaitFor<ClubPresenter>();
    }
    // The club items on the screen, without those that are only decoration.
    static std::set<int> ShownItems() {
        std::set<int> ids;
        for (const auto& object : Scenes::Find<ClubBackgroundModule>()->Objects())
            ids.insert(object->Item->Id);
        return ids;
    }
    // Leaves out the booth and the two discs, so that the result can be compared directly with
    // ShownItems(). Sets make the order of the spots irrelevant.
    static std::set<int> ItemsOf(int deckId) {
        constexpr std::array Pictures{ClubBackgroundModule::DjBoothId, ClubBackgroundModule::LeftDiscId,
                                      ClubBackgroundModule::RightDiscId};
        std::set<int> ids;
        for (const auto& [spot, id] : Player::Data()->ClubDecks.at(deckId).ItemIds)
            if (std::ranges::find(Pictures, spot) == Pictures.end())
                ids.insert(id);
        return ids;
    }
};

TEST_F(ClubTest, AnIdBelowOneOpensThePlayersOwnClub) {
    const int64_t own = Player::Data()->Profile->Id;
    // Zero, a negative number and the player's real id must all lead to the same owner.
    for (int64_t id : {int64_t(0), int64_t(-5), own})
        EXPECT_EQ(ClubPresenter::Context(id).OwnerId, own);
    EXPECT_TRUE(OpenClub().IsMineClub());
    EXPECT_FALSE(OpenClub(SomebodyElse).IsMineClub());
}

TEST_F(ClubTest, TheLatestLayoutStaysInTheRoom) {
    OpenClub();
    // No settling between the taps, so the second change can overtake the first. Starting at
    // layout 1, two steps must end at 3 on the client, on the server and in the room.
    Do({"tap DeckSelector/NextArrow", "tap DeckSelector/NextArrow", "settle"});
    EXPECT_EQ(Player::Data()->ClubVisualDeckId, 3);
    EXPECT_EQ(AskServer().ClubVisualDeckId, 3);
    EXPECT_EQ(ShownItems(), ItemsOf(3));
}

TEST_F(ClubTest, ALayoutAppearsAtOnce) {
    OpenClub();
    auto loading =
        Scenes::Find<ClubBackgroundModule>()->SetAsync({}, std::make_shared<Club>(Player::Data()->GetClub(3)));
    int changes = 0;
    // Compares the room before and after each frame while layout 3 loads. A count of exactly 1
    // means that the items were swapped together in a single frame; items that trickled in one by
    // one would raise the count.
    for (auto before = ShownItems(); !loading.IsDone(); before = ShownItems()) {
        RunFrames(1);
        changes += ShownItems() != before;
    }
    EXPECT_EQ(changes, 1);
    EXPECT_EQ(ShownItems(), ItemsOf(3));
}

TEST_F(ClubTest, TheRoomKeepsItsLayoutAfterSharing) {
    OpenClub();
    // Moves on to layout 2 first, so that a room which fell back to the first layout after sharing
    // would be noticed.
    Do({"tap DeckSelector/NextArrow", "settle"});
    Run(ShowPopupAsync<ClubSharePopup>());
    Do({"settle", "tap ClubSharePopup/CloseButton", "settle"});
    EXPECT_FALSE(Scenes::Find<ClubSharePopup>());
    EXPECT_EQ(ShownItems(), ItemsOf(2));
}

TEST_F(ClubTest, TheItemsOfOthersAreNotForSale) {
    OpenClub(SomebodyElse);
    Do({"tap Features/ItemListButton", "settle", "hold Popup/List/Item", "settle"});
    EXPECT_TRUE(IsShown<ClubItemDetailPopUp>());
    EXPECT_FALSE(Shows("FavoriteOnButton"));
    Do({"absent \"Upgrade\""});
}

TEST_F(ClubTest, ARefusedLayoutIsNotShown) {
    OpenClub();
    FailCall("SetVisualDeckIdAsync", ApiStatusCode::ConditionNotSatisfied, 1);
    ExpectError("SetVisualDeckIdAsync");
    Do({"tap DeckSelector/NextArrow"});
    RunUntil([] { return PopupRoot::AnyPopup(); });
    // The client keeps layout 1 after the refusal. The disabled left arrow below shows that the
    // selector has gone back to the first layout as well.
    EXPECT_EQ(Player::Data()->ClubVisualDeckId, 1);
    Do({"tap \"OK\"", "settle", "disabled DeckSelector/PrevArrow"});
    EXPECT_EQ(ShownItems(), ItemsOf(1));
}

TEST_F(ClubTest, ASecondLikeOnTheSameDayIsExplained) {
    OpenClub(SomebodyElse);
    // This refusal is an expected answer with a message of its own, so no ExpectError is needed.
    // The like button must survive it, because the second tap, which is not refused, has to find
    // it.
    FailCall("SendLikeAsync", ApiStatusCode::LimitExceed, 1);
    Do({"tap Owner/LikeButton"});
    Answer("already sent today", "OK");
    EXPECT_TRUE(Shows("LikeButton"));
    Do({"tap Owner/LikeButton", "settle"});
    EXPECT_FALSE(Shows("LikeButton"));
    EXPECT_TRUE(Shows("LikeDoneImage"));
}

TEST_F(ClubTest, AFailedWayOutOfAVisitUncoversTheClub) {
    OpenClub();
    auto& visited = OpenClub(SomebodyElse);
    // Going back from a visit loads the player's own club, and that request is refused once.
    FailCall("GetUserClubAsync", ApiStatusCode::ConditionNotSatisfied, 1);
    ExpectError("GetUserClubAsync");
    Do({"tap BackButton/Button"});
    RunUntil([] { return PopupRoot::AnyPopup(); });
    Do({"tap \"OK\"", "settle"});
    // Comparing addresses proves that this is the same visited screen and not a reloaded one. The
    // transition must also be gone, or it would cover the club and the next tap on the back
    // button.
    EXPECT_EQ(SceneManager::CurrentScene().Get(), &visited);
    EXPECT_FALSE(Shows("Transition"));
    Do({"tap BackButton/Button", "settle"});
    EXPECT_TRUE(WaitFor<ClubPresenter>().IsMineClub());
}

TEST_F(ClubTest, AFailedVisitLeavesThePlayersOwnRoom) {
    OpenClub();
    FailCall("GetJukeboxIdAsync", ApiStatusCode::ConditionNotSatisfied, 1);
    // Here the error reaches the caller as an exception, and the room must still show the player's
    // first layout.
    EXPECT_THROW(Run(ClubPresenter::LoadAsync(SomebodyElse)), RpcException);
    EXPECT_EQ(ShownItems(), ItemsOf(1));
}

TEST_F(ClubTest, TheTutorialLeadsThroughTheClub) {
    // Sets the phase on the server and in the client's copy, so that both agree without a new
    // login.
    const auto setPhase = [this](TutorialPhase phase) { // a login would end this version of the tutorial
        Server().EditPlayer(Player::Data()->Profile->Id,
                            [phase](LocalServer::Player& player) { player.data.TutorialPhase = phase; });
        Player::Edit().TutorialPhase = phase;
    };
    const auto skipStory = [this] { Do({"tap Menu/OpenButton", "tap SkipButton", "wait TutorialNavigator"}); };
    setPhase(TutorialPhase::FinishBeginning);
    Run(ClubPresenter::LoadAsync());
    skipStory();
    // The phase moves on with the steps: skipping the first story leads from FinishBeginning to
    // StartClub, leaving the customize screen to FinishCustomize, and the end of the medley step
    // to None.
    EXPECT_EQ(AskServer().TutorialPhase, TutorialPhase::StartClub);

    Do({"tap ClubCustomizeButton", "wait ClubCustomize"});
    skipStory();
    Do({"tap ItemList/1", "tap BackButton/Button"});
    EXPECT_EQ(Player::Data()->TutorialPhase, TutorialPhase::FinishCustomize);
    skipStory();
    Do({"tap MedleyEditButton", "wait DJBoothMedleyEdit", "tap DecideButton", "tap Menu/OpenButton", "tap SkipButton"});
    RunUntil([] { return Player::Data()->TutorialPhase == TutorialPhase::None; });
}

TEST_F(ClubTest, APictureOfTheClubNeedsAPublicSetList) {
    OpenClub();
    // The empty response describes a club without a public set list. The popup's task is left
    // running, because the following line has to answer the message that it brings up.
    AnswerCall("GetUserClubAsync", ToMessagePack(UserClubResponse()), 1);
    ShowPopupAsync<ClubSharePopup>().Forget();
    Answer("First make a set list public", "OK");
    Do({"settle"});
    EXPECT_FALSE(IsShown<ClubSharePopup>());

    // Second case: the request itself fails. After the error is dismissed, no popup may stay
    // behind.
    FailCall("GetUserClubAsync", ApiStatusCode::ConditionNotSatisfied, 1);
    ExpectError("GetUserClubAsync");
    ShowPopupAsync<ClubSharePopup>().Forget();
    RunUntil([] { return PopupRoot::AnyPopup(); });
    Do({"tap \"OK\"", "settle"});
    EXPECT_FALSE(Scenes::Find<ClubSharePopup>(true));
}

TEST_F(ClubTest, TheBalloonCountsDownToTheEndOfTheTraining) {
    OpenClub();
    auto& view = *Scenes::Find<MyClubView>();
    const auto text = [&](const char* path) { return view.transform().Find(path)->GetComponent<Label>()->Text(); };
    // The countdown drops fractions: 7509.9 seconds read as 02:05:09. The extra 0.9 seconds let a
    // little time pass before the text is checked without changing the result.
    view.SetBalloonAutoTrainingStatus(false, true,
                                      DateTimeHelper::Now() + TimeSpan::FromSeconds(2 * 3600 + 5 * 60 + 9.9));
    EXPECT_EQ(text("Balloon/BalloonTimeCountRoot/BalloonTimeCountText"), "Until Break 02:05:09");
    // Three hours are more than the time left, so the balloon has to switch from the countdown to
    // its finished text by itself.
    SetTime(DateTimeHelper::Now() + TimeSpan::FromSeconds(3 * 3600));
    RunUntil([&] { return text("Balloon/BalloonStatusRoot/BalloonStatusText") == "Practice Completed!"; });
    EXPECT_FALSE(Shows("BalloonTimeCountRoot"));
}

TEST_F(ClubTest, AClubWithoutAPublicSetListCannotBePlayed) {
    // A club with a profile, a main deck and one medley that nothing here marks as public. The
    // visit has to end in a message.
    UserClubResponse club;
    club.Profile = std::make_shared<UserProfile>();
    club.MainDeck = std::make_shared<Deck>();
    club.Medleys = {{.Title = "Hidden"}};
    AnswerCall("GetUserClubAsync", ToMessagePack(club), 1);
    std::make_shared<ClubVisitModel>()->VisitRandomAsync(true).Forget();
    Answer("No setlist.", "OK");
}

// ---- the guest book

class GuestBookTest : public ClubTest {
  protected:
    void OpenBook(int64_t ownerId) {
        Open<GuestBookPresenter>([ownerId](GuestBookPresenter& screen) { return screen.InitializeAsync(ownerId); });
    }
    /// Answers with somebody else's guest book, which has a single entry.
    void AnswerLog(bool isReportable) {
        // The reply serves a single call, so it must be queued before OpenBook() makes the screen
        // ask for the log. The comment contains markup on purpose: a test below expects the tags
        // to appear as plain text.
        ScoreLogResponse response;
        auto& log = response.Logs.emplace_back();
        log.Id = 77;
        log.Profile = std::make_shared<UserProfile>();
        log.Profile->Id = SomebodyElse;
        log.ClearInfo = std::make_shared<ClearInfo>();
        log.ChartIds = {ChartMaster::First()->Id};
        log.IsReportable = isReportable;
        log.Comment = "<b>Buy</b> gold";
        AnswerCall("GetScoreLogAsync", ToMessagePack(response), 1);
    }
    int64_t Own() const { return Player::Data()->Profile->Id; }
};

TEST_F(GuestBookTest, ARefusedReportKeepsTheEntry) {
    AnswerLog(true);
    OpenBook(Own());
    FailCall("ReportScoreLogAsync", ApiStatusCode::LimitExceed, 1);
    ExpectError("ReportScoreLogAsync");
    Do({"tap DeleteButton"});
    Answer("The comment will be deleted", "Report and Delete");
    Do({"tap \"Violent content\""});
    // The report is refused after it was sent. Deleting depends on an accepted report, so the
    // entry stays and no delete call may be counted.
    Answer("Report Comment", "Send");
    Answer("already been reported", "OK");
    Do({"settle", "expect <b>Buy</b> gold"});
    EXPECT_EQ(CountCalls("DeleteScoreLogAsync"), 0);
}

TEST_F(GuestBookTest, TheBackKeyNeverSendsAReport) {
    AnswerLog(true);
    OpenBook(SomebodyElse);
    // "Send" becomes available once a reason is chosen. Pressing back at that very moment must
    // close the popup without sending.
    Do({"tap ReportButton", "disabled \"Send\"", "tap \"Violent content\"", "enabled \"Send\"", "back", "settle"});
    EXPECT_FALSE(PopupRoot::AnyPopup());
    EXPECT_EQ(CountCalls("ReportScoreLogAsync"), 0);
}

TEST_F(GuestBookTest, AReportedEntryIsNotReportedAgain) {
    AnswerLog(false);
    OpenBook(SomebodyElse);
    Do({"disabled ReportButton", "expect Reported"});
}

TEST_F(GuestBookTest, AnEmptyBookOpens) {
    // Without entries there is no page in either direction, so both arrows are disabled and a hint
    // takes the place of the list.
    AnswerCall("GetScoreLogAsync", ToMessagePack(ScoreLogResponse()), 1);
    OpenBook(Own());
    Do({"disabled Head/PrevArrow", "disabled Head/NextArrow", "expect can write here", "absent SetListName"});
}

} // namespace
} // namespace Zav
