/*
 * Checks the pages where players vote for members and themes: moving between views, voting,
 * rankings, and the renewal of open pages as time passes. Before each test the fixture clears the
 * saved data and selects Dario, so that texts and rankings refer to a known member. Votes are cast
 * through the popups where the dialogue matters, and through Vote() where only the points do.
 * Tests about time open a page, move the clock and wait for the page to follow.
 */
#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/data/saves/VadozaderSaveData.h"
#include "client/scenes/fanactivity/VadozaderCharacterTopPresenter.h"
#include "client/scenes/fanactivity/VadozaderCharacterVotePopup.h"
#include "client/scenes/fanactivity/VadozaderThemeTopPresenter.h"
#include "client/scenes/fanactivity/VadozaderThemeTopViews.h"
#include "client/scenes/fanactivity/VadozaderVotePopups.h"
#include "client/scenes/home/HomePresenter.h"
#include "client/ui/characters/CharacterCell.h"
#include "client/ui/profile/ProfileView.h"
#include "engine/ui/inspect/ScreenAudit.h"
#include "shared/services/IVadozaderService.h"
#include "tests/support/GameFixture.h"

namespace Zav {
namespace {

class FanActivityPagesTest : public GameFixture {
  protected:
    static constexpr int Ticket = 980101, Dario = 8;

    void SetUp() override {
        GameFixture::SetUp();
        // Deleting comes first, or the selection saved next would be lost with the rest.
        VadozaderSaveData::Delete();
        VadozaderSaveData::Load().SaveSelectedCharacterId(Dario);
    }
    void Vote(int characterId, int count) {
        // Gives exactly as many tickets as are spent, so a later vote needs its stock set again.
        SetStock(Ticket, count);
        Run(ApiClient::Create<IVadozaderService>().SupporterVoteAsync({characterId, {{Ticket, count}}}));
    }
};

TEST_F(FanActivityPagesTest, BackReturnsThroughTheViewsAndAFailedOneStaysClosed) {
    Open<HomePresenter>();
    Run(VadozaderCharacterTopPresenter::LoadVadozaderCharacterTopAsync());
    WaitFor<VadozaderCharacterTopPresenter>();
    // Only the first request fails. The view must then stay closed with the Vote button still
    // there, and the second tap opens it.
    FailCall("GetTopSupporterArchiveAsync", ApiStatusCode::ConditionNotSatisfied, 1);
    ExpectError("GetTopSupporterArchiveAsync");
    Do({"tap RankingHistoryButton"});
    Answer("not possible at the moment", "OK");
    // Each step back leaves one view: from the top supporters to the months, from there to the
    // ranking, and only then to Home.
    Do({"expect Vote", "tap RankingHistoryButton", "tap ArchiveTopUserListButton", "absent ArchiveTopUserListButton",
        "back", "expect All months", "back", "expect Vote", "back"});
    WaitFor<HomePresenter>();
}

TEST_F(FanActivityPagesTest, AVoteRaisesThePlayerAtOnceAndARefusedOneCostsNothing) {
    SetStock(Ticket, 3);
    Open<VadozaderCharacterTopPresenter>();
    const auto vote = [this] {
        Do({"tap UseItemSelectView/Plus", "tap \"Voting\""});
        Answer("Check votes", "OK");
    };
    Do({"expect You are not in this ranking", "tap VoteButton", "tap SelectionGridList/ThemeBanner#3", "tap \"Next\""});
    FailCall("SupporterVoteAsync", ApiStatusCode::TermsNotValid, 1);
    ExpectError("SupporterVoteAsync");
    vote();
    Answer("The period may have ended", "OK");
    // Asks the server itself, as the client's own stock could hide a ticket that was taken after
    // all.
    EXPECT_EQ(AskServer().Stocks().at(Ticket), 3);
    // The popup keeps its count after the refusal, so this second tap on Plus makes it two
    // tickets. Hence the 2 points, and 3 - 2 = 1 ticket left.
    vote();
    Answer("Voting Complete", "OK");
    Do({"expect with 2 points"});
    EXPECT_EQ(AskServer().Stocks().at(Ticket), 1);
}

TEST_F(FanActivityPagesTest, AFrameAboveTheCellsMarksWhatIsChosen) {
    SetStock(Ticket, 1);
    Open<VadozaderCharacterTopPresenter>();
    Do({"tap VoteButton", "tap SelectionGridList/ThemeBanner#2", "wait SelectedFrameObject"});
    const auto list = Scenes::Find<VadozaderVoteThemeSelectionGridList>();
    // The last child of the parent that holds the cells, which puts the frame above them.
    const Transform& frame = *list->Views().front()->transform().Parent()->Children().back();
    EXPECT_EQ(frame.gameObject().Name(), "SelectedFrameObject");
    // Banner names count from 1 and Views() from 0, so ThemeBanner#2 is Views()[1].
    EXPECT_EQ(frame.gameObject().rect().AnchoredPosition(), list->Views()[1]->gameObject().rect().AnchoredPosition());
}

TEST_F(FanActivityPagesTest, TheQuestionSaysWhatAVoteIsWorthInTheTheme) {
    constexpr int DoubleUpChance = 1, Theme = 1;
    // The theme is given the doubling gimmick. One ticket then adds 2 to one total and 1 to the
    // other, and both the question and the answer have to tell them apart.
    OverrideRows<VadozaderThemeMaster>(Format(R"({{"Id": {0}, "GimmickTypes": [{1}]}})", Theme, DoubleUpChance));
    SetStock(Ticket, 1);
    Open<VadozaderCharacterTopPresenter>();
    Do({"tap VoteButton", "tap SelectionGridList/ThemeBanner#1", "tap \"Next\"", "tap UseItemSelectView/Plus",
        "tap \"Voting\"", "expect Add 2 to your total", "expect Add 1 to your total"});
    Answer("Check votes", "OK");
    Do({"expect Added 2.", "expect Added 1."});
}

TEST_F(FanActivityPagesTest, OnlyTicketsThatCountForTheMemberAreOffered) {
    constexpr int Ilka = 1, IlkasTicket = 980102, ExpiredTicket = 980103;
    // Stocked in the reverse of the expected order, so the list cannot simply follow the order in
    // which tickets were received.
    for (int ticket : {ExpiredTicket, IlkasTicket, Ticket})
        SetStock(ticket, 2);
    const auto listTickets = [](int characterId) {
        const VadozaderCharacterVotePopupModel model(characterId);
        std::vector<int> ids;
        for (const auto& ticket : model.ItemModels())
            ids.push_back(ticket->Master->Id);
        return ids;
    };
    // Ilka's ticket is missing for Dario, while the common one is offered to both and the expired
    // one to neither.
    EXPECT_THAT(listTickets(Dario), testing::ElementsAre(Ticket));
    EXPECT_THAT(listTickets(Ilka), testing::ElementsAre(Ticket, IlkasTicket));
}

TEST_F(FanActivityPagesTest, AMemberWhoseRankingFailsToLoadIsNotChosen) {
    Open<VadozaderCharacterTopPresenter>();
    FailCall("GetCurrentSupporterRankingAsync", ApiStatusCode::ConditionNotSatisfied, 1);
    ExpectError("GetCurrentSupporterRankingAsync");
    Do({"tap CharacterChangeButton", "tap \"Oona\""});
    Answer("not possible at the moment", "OK");
    Do({"expect Standing by Dario"});
    // The saved choice has to agree with the page. If Oona were saved here, the next visit would
    // open with the member whose ranking failed.
    EXPECT_EQ(VadozaderSaveData::Load().SelectedCharacterId(), Dario);
}

TEST_F(FanActivityPagesTest, EachPopupShowsItsOwnPictureOfTheMember) {
    const auto expectFace = [this](const char* name) {
        // The picture may arrive after the popup, so its name is read only when the screen has
        // settled.
        Do({"settle"});
        EXPECT_EQ(Scenes::Find<CharacterCell>()->GetComponentInChildren<RawImage>()->Texture()->Name(), name);
    };
    Open<VadozaderCharacterTopPresenter>();
    Do({"tap CharacterChangeButton", "expect Ilka"});
    // The popup for changing the member uses the face icon and the one for voting the other icon.
    // Their names also write the id differently: 1 for Ilka, but 008 for Dario.
    expectFace("character_faceicon_1");
    Do({"back", "tap VoteButton", "tap SelectionGridList/ThemeBanner#3", "tap \"Next\"", "expect Dario"});
    expectFace("character_icon_008");
}

TEST_F(FanActivityPagesTest, SupportersWearTheirHonorsForRooms) {
    auto& row = Run(Template::LoadAsync<ProfileView>("scenes/fanactivity/SupporterRow"))->Instantiate<ProfileView>();
    const auto countHonors = [&](const UserProfile& supporter) {
        row.SetData(supporter);
        return row.GetComponentsInChildren<HonorIcon>().size();
    };
    // Honors alone show no icon here; only MultiHonors count. The same row is filled twice, as a
    // list does when it reuses its rows.
    EXPECT_EQ(countHonors({.Id = 2, .Honors = {1, 2}}), 0);
    EXPECT_EQ(countHonors({.Id = 2, .Honors = {1, 2}, .MultiHonors = {3}}), 1);
}

TEST_F(FanActivityPagesTest, ThePointsOfManyBusySupportersFitTheirRows) {
    // One such vote still fits in an int, which ends at 2,147,483,647, but the two cast below add
    // up to 3,777,777,776, which does not.
    constexpr int Votes = 1'888'888'888;
    const auto expectPoints = [this](const std::string& place) {
        Do({"expect " + place + "/\"37777\"", "settle"});
        // Audits the whole screen, once the long numbers have been laid out, and accepts no
        // finding.
        EXPECT_THAT(ScreenAudit().Run(), testing::IsEmpty());
    };
    Vote(Dario, Votes);
    // The vote before has used up the stock.
    SetStock(Ticket, Votes);
    Run(ApiClient::Create<IVadozaderService>().ThemeVoteAsync({1, Dario, {{Ticket, Votes}}}));
    Open<VadozaderThemeTopPresenter>([](auto& screen) { return screen.InitializeAsync(std::optional<int>(1)); });
    expectPoints("RankingList");
    Open<VadozaderCharacterTopPresenter>();
    expectPoints("UserRankingList");
    // Moves into the next month, which turns the ranking voted in above into history and gives the
    // archive views something to show.
    SetTime(DateTimeHelper::Now().AddMonths(1).AddDays(1));
    Open<VadozaderCharacterTopPresenter>();
    Do({"tap RankingHistoryButton"});
    expectPoints("ArchiveUserRankingList");
    Do({"tap ArchiveTopUserListButton"});
    expectPoints("ArchiveTopUserCaroucel");
}

TEST_F(FanActivityPagesTest, TheThemeListIsRenewedWithItsTab) {
    Open<VadozaderCharacterTopPresenter>();
    // Leaves the running themes for the ended ones, so that the tap on "Now" below is a real
    // change of tab and has to renew the list.
    Do({"tap ThemeButton", "expect Last day!", "tap \"Ended\""});
    SetTime(DateTimeHelper::Now().AddHours(11)); // after the votes have closed
    Do({"tap \"Now\"", "expect Calculating", "absent \"Last day! Until 22:00 today\""});
}

TEST_F(FanActivityPagesTest, ANewDayRenewsAnOpenPage) {
    const auto expectRenewal = [this](Ptr<Component> yesterdays) {
        SetTime(DateTimeHelper::Now().AddDays(1));
        // The handle turns false when yesterday's page is destroyed. Waiting for the load to end
        // as well keeps the next step from starting in the middle of a scene change.
        RunUntil([&] { return !yesterdays && !SceneManager::IsLoading(); });
    };
    Open<VadozaderCharacterTopPresenter>();
    expectRenewal(Scenes::Find<VadozaderCharacterTopPresenter>());
    Run(VadozaderThemeTopPresenter::LoadAsync(std::nullopt));
    expectRenewal(Scenes::Find<VadozaderThemeTopPresenter>());
}

TEST_F(FanActivityPagesTest, APageThatIsLoadedAgainShowsTheSameTheme) {
    const auto getTheme = [] {
        const auto themes = Scenes::Find<VadozaderThemeTopCarousel>();
        return themes->Items()[size_t(themes->SelectedIndex())].ThemeMaster->Id;
    };
    Run(VadozaderThemeTopPresenter::LoadAsync(1));
    Do({"drag ThemeCarousel left 600", "settle"});
    const int chosen = getTheme();
    // Makes sure the drag has changed the theme. If it were still 1, the reload could show the
    // theme asked for at first and pass without having kept anything.
    EXPECT_NE(chosen, 1);
    Run(SceneManager::ReloadActiveSceneAsync());
    EXPECT_EQ(getTheme(), chosen);
}

TEST_F(FanActivityPagesTest, TheOpenPageTakesNoVotesOnceAThemeHasClosed) {
    Run(VadozaderThemeTopPresenter::LoadAsync(1));
    Do({"expect Last day!", "enabled VoteButton"});
    SetTime(DateTimeHelper::Now().AddHours(11));
    // Nothing is tapped after the clock has moved: the open page has to notice the closing time by
    // itself.
    Do({"expect Calculating", "disabled VoteButton"});
}

TEST_F(FanActivityPagesTest, TheOpenPageIsRenewedWhenResultsAreAnnounced) {
    SetTime(DateTimeHelper::Now().AddHours(35)); // an hour before midnight, at which no new day of the game begins
    Run(VadozaderThemeTopPresenter::LoadAsync(1));
    Do({"expect Calculating"});
    const auto page = Scenes::Find<VadozaderThemeTopPresenter>();
    // From an hour before midnight to an hour after it. The page has to be replaced although no
    // new day has begun in the game.
    SetTime(DateTimeHelper::Now().AddHours(2));
    RunUntil([&] { return !page && !SceneManager::IsLoading(); });
}

TEST_F(FanActivityPagesTest, OnlyTheThemeWhereTheBannersStopIsLoaded) {
    Open<VadozaderThemeTopPresenter>([](auto& screen) { return screen.InitializeAsync(std::optional<int>(-5)); });
    // Opening the page may already have loaded rankings, so only the difference counts.
    const int before = CountCalls("GetCurrentThemeRankingAsync");
    // A drag of 600 is enough to change the theme in other tests, so this one passes banners on
    // its way. Those must cause no request; only the one where it stops may.
    Do({"drag ThemeCarousel left 1500", "settle"});
    EXPECT_EQ(CountCalls("GetCurrentThemeRankingAsync"), before + 1);
}

TEST_F(FanActivityPagesTest, AThemeWhoseRankingFailedToLoadCanBeTriedAgain) {
    Open<VadozaderThemeTopPresenter>([](auto& screen) { return screen.InitializeAsync(std::optional<int>(-5)); });
    FailCall("GetCurrentThemeRankingAsync", ApiStatusCode::ConditionNotSatisfied, 1);
    ExpectError("GetCurrentThemeRankingAsync");
    Do({"drag ThemeCarousel left 600"});
    Answer("not possible at the moment", "OK");
    // Counted after the failed request, so the one call added below is the retry alone.
    const int before = CountCalls("GetCurrentThemeRankingAsync");
    Do({"tap \"Try again\"", "settle", "absent \"Try again\""});
    EXPECT_EQ(CountCalls("GetCurrentThemeRankingAsync"), before + 1);
}

TEST_F(FanActivityPagesTest, HomeSaysOnceADayWhoseLeadWasWon) {
    Open<HomePresenter>();
    // Dario is the selected member, and this vote has to put the player in the lead before the day
    // ends.
    Vote(Dario, 5000);
    SetTime(DateTimeHelper::Now().AddDays(1));
    Open<HomePresenter>();
    Do({"expect You placed 1st yesterday!"});
    Open<HomePresenter>();
    // The pause gives the message time to appear. Without it, its absence would prove nothing
    // about the second visit on the same day.
    Do({"pause 3", "absent \"You placed 1st yesterday!\""});
}

} // namespace
} // namespace Zav
