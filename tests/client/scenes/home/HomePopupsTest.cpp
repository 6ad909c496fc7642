/*
 * Drives the popups that open from home, such as the present box, the menu, invitations, check-in
 * and friend actions, and a few of the models behind them. Player data is edited on the local
 * server before a screen opens, while refusals are usually set afterwards, so that they meet the
 * popup's call and not the loading of home. Do performs taps and waits on the screen, and Answer
 * finds a popup by its text and presses one of its buttons. Some tests skip the screen and work on
 * Player, HonorModel or MissionCellModel directly.
 */
#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/app/links/DeepLinkManager.h"
#include "client/data/player/MileageHelper.h"
#include "client/data/player/Player.h"
#include "client/data/saves/NewEntrySaveData.h"
#include "client/scenes/cards/CardListPresenter.h"
#include "client/scenes/club/ClubPresenter.h"
#include "client/scenes/home/HomePresenter.h"
#include "client/scenes/home/honors/HonorModel.h"
#include "client/ui/friends/FriendButton.h"
#include "client/ui/menu/GeoLocationCheckInPopup.h"
#include "client/ui/missions/MissionCell.h"
#include "client/ui/profile/ProfileHelper.h"
#include "engine/device/ApplicationEvents.h"
#include "engine/device/DeviceStatus.h"
#include "localserver/features/friends/Friends.h"
#include "localserver/features/mileage/Mileage.h"
#include "localserver/game/Events.h"
#include "localserver/game/OtherPlayers.h"
#include "localserver/game/Player.h"
#include "shared/services/IFriendService.h"
#include "tests/support/GameFixture.h"

namespace Zav {
namespace {

class HomePopupsTest : public GameFixture {
  protected:
    // The location service belongs to the device object that all tests share, so its state is put
    // back for the next one.
    ~HomePopupsTest() override { DeviceStatus::Current().location = {}; }
};

TEST_F(HomePopupsTest, APresentOverTheLimitStaysInTheBox) {
    // Eleven are sent where ten may be held, so the present exceeds the limit even when the player
    // has none yet.
    OverrideRows<StockMaster>(R"({"Id": 901, "MaxAmount": 10})");
    EditPlayer([](LocalServer::Player& player) {
        player.Emit(LocalServer::PresentSent{{{RewardCategory::Stock, 901, 11}}, "Too many tickets"});
    });
    Open<HomePresenter>();
    Do({"tap PresentIconButton", "tap ReceiveAllButton"});
    Answer("Some presents were not received", "Close");
    // Collecting it alone is refused with another message than collecting everything, and both
    // leave it in the box.
    Do({"expect Too many tickets", "tap Collect"});
    Answer("Could not receive due to exceeding the limit.", "OK");
    EXPECT_EQ(Player::GetNotificationCount(NotificationType::Present), 1);
}

TEST_F(HomePopupsTest, AListThatOpensWhileItsCallIsRefusedSaysWhyItIsEmpty) {
    Open<HomePresenter>();
    // Set after home has opened, so the popup's own request is the one refused.
    FailCall("GetAllPresentsAsync", ApiStatusCode::ConditionNotSatisfied);
    ExpectError("GetAllPresentsAsync");
    Do({"tap PresentIconButton"});
    Answer("This is not possible at the moment.", "OK");
}

TEST_F(HomePopupsTest, APresentWithoutARowHidesNoOthers) {
    EditPlayer([](LocalServer::Player& player) {
        // No row exists for stock 424242. The second present is an ordinary one and has to appear
        // and be received regardless.
        player.Emit(LocalServer::PresentSent{{{RewardCategory::Stock, 424242, 1}}, "From a closed event"});
        player.Emit(LocalServer::PresentSent{{{RewardCategory::Stock, 101, 1}}, "From a friend"});
    });
    Open<HomePresenter>();
    Do({"tap PresentIconButton", "expect From a friend", "tap ReceiveAllButton"});
    Answer("You have received a gift!", "Close");
}

TEST_F(HomePopupsTest, APresentThatExpiresInTheOpenBoxLeavesIt) {
    Open<HomePresenter>();
    Do({"tap PresentIconButton", "expect Sorry about the fog horn."});
    // The open box still lists the present after its period, so the claim reaches the server and
    // is refused there. The list must then drop the row without being opened again.
    SetTime(DateTimeHelper::Now().AddDays(31));
    ExpectError("ClaimAsync");
    Do({"tap Collect"});
    Answer("The period may have ended.", "OK");
    Do({"expect There are no gifts to receive."});
}

TEST_F(HomePopupsTest, AClaimLeadsHomeWhenADeliveryIsDue) {
    Open<HomePresenter>();
    Do({"tap MenuButton/MenuButton", "tap PresentButton", "expect Sorry about the fog horn."});
    // Refused a single time, so that nothing after the trip home meets the same answer.
    FailCall("ClaimAsync", ApiStatusCode::NewDeliveryArrived, 1);
    const int loads = CountCalls("GetHomeDataAsync");
    Do({"tap Collect"});
    Answer("A delivery has arrived for you.", "Home");
    Do({"absent PresentListPopUp", "absent OptionMenuPopup"});
    // Exactly one more request: closing the popups is not enough, home has to load again to fetch
    // the delivery.
    EXPECT_EQ(CountCalls("GetHomeDataAsync"), loads + 1);
}

TEST_F(HomePopupsTest, TheMenuMarksNoShopsThatTheOpenScreenHasShown) {
    Open<HomePresenter>();
    Do({"tap MenuButton/MenuButton", "wait OptionMenuPopup/ExchangeShopNewBadge", "back", "absent OptionMenuPopup"});
    // The shops are marked in the save data behind the menu's back, so the badge only goes if the
    // menu reads that data at each opening.
    auto seen = ExchangeShopListSaveData::Load();
    seen.MarkAsChecked(seen.ValidIds());
    // The popup is awaited first, since the badge would also be absent while the menu is not open
    // yet.
    Do({"tap MenuButton/MenuButton", "wait OptionMenuPopup", "absent OptionMenuPopup/ExchangeShopNewBadge"});
}

TEST_F(HomePopupsTest, NoPopupCoversTheClubOfAnInvitedFriend) {
    // Everybody in the roster becomes a friend, so it does not matter which of them the list of
    // invited players shows.
    EditPlayer([](LocalServer::Player& player) {
        for (int64_t userId : LocalServer::GetRoster(player.world))
            player.State<LocalServer::Friends>().byUser[userId] = FriendStatus::Friend;
    });
    Open<HomePresenter>();
    Do({"tap InformationButton", R"(scroll View down to "Bring a friend aboard")", R"(tap "Bring a friend aboard")",
        "tap InviteeListButton", "tap InviteeListView/Club"});
    WaitFor<ClubPresenter>();
    // The club was reached from inside several popups, and all of them must be gone.
    Do({"absent Popup"});
}

TEST_F(HomePopupsTest, AnInvitationLinkLeavesTheWayBack) {
    Open<HomePresenter>();
    // A second scene on top of home gives the back button somewhere to lead, which the link must
    // not wipe out.
    Run(SceneManager::LoadSceneAsync<CardListPresenter>());
    ApplicationEvents::OpenLink("https://example.com/play?" +
                                DeepLinkManager::CreateQueryString(DeepLinkTarget::Invite, "", "HARBOUR"));
    Answer("Open the link", "OK");
    Answer("Input Completed", "OK");
    Do({"tap Popup/\"Close\"", "absent Popup"});
    EXPECT_TRUE(SceneManager::CanBack());
}

TEST_F(HomePopupsTest, SpentDiamondsAreNextMonthsRank) {
    SetStock(StockMaster::FreeDiamondId, 5000);
    EditPlayer([](LocalServer::Player& player) {
        // The status is cleared before spending, so the 2000 diamonds alone decide the next rank.
        player.State<LocalServer::MileageAccount>().status = {};
        player.Spend(StockMaster::FreeDiamondId, 2000);
    });
    // Spending does not raise the rank of the running month.
    EXPECT_EQ(Run(MileageHelper::GetMileageStatusAsync()).Rank, MileageRank::Normal);

    // Half a day past the monthly update, the spending has become the rank and the points count
    // from zero again.
    SetTime(MileageHelper::GetUpdateDay().AddHours(12));
    const MileageStatus status = Run(MileageHelper::GetMileageStatusAsync());
    EXPECT_EQ(status.Rank, MileageRank::Gold);
    EXPECT_EQ(status.Point, 0);
    Open<HomePresenter>();
    Do({"dismiss Popup/\"OK\" until \"Gold login bonus\""}); // songs were given, too
}

TEST_F(HomePopupsTest, ACancelledCheckInSendsNothingAndStopsTheService) {
    auto& location = DeviceStatus::Current().location;
    // The service stays at initializing, so the request keeps waiting until the player cancels it.
    location = {.isEnabled = true, .status = LocationService::Status::Initializing};
    Open<HomePresenter>();
    GeoLocationCheckInPopup::GetGeoLocationAsync().Forget();
    Answer("Retrieving location information", "Cancel");
    EXPECT_EQ(location.status, LocationService::Status::Stopped);
    // Twelve more seconds must bring neither a late popup nor a check-in call.
    Do({"pause 12", "absent Popup"});
    EXPECT_EQ(CountCalls("CheckinAsync"), 0);
}

TEST_F(HomePopupsTest, HonorsWithoutARowAreSkippedAndMovingAcrossEmptySlotsIsNoChange) {
    Player::Edit().Honors() = {1, 2, 424242};
    // Zero is an empty slot: honor 1 is in the first slot and honor 2 in the third.
    Player::Edit().Profile->Honors = {1, 0, 2};
    HonorModel model(false);
    EXPECT_EQ(model.List().size(), 1u);

    // With nothing chosen in the list, this only selects the slot that the next line empties.
    model.SelectEquip(2);
    model.Equip(nullptr);
    EXPECT_TRUE(model.HasChangeEquip());
    // Choosing in the list first and a slot second puts the honor there. The slots go from 1, 0, 2
    // to 1, 2, 0, and since the comparison passes over empty slots, both read as 1, 2.
    model.SelectList(HonorMaster::Get(2));
    model.SelectEquip(1);
    EXPECT_EQ(model.Equipped()[1], HonorMaster::Get(2));
    EXPECT_FALSE(model.HasChangeEquip());
}

TEST_F(HomePopupsTest, AfterHalfASaveTheFormerHonorsCanBeChosenAgain) {
    Player::Edit().Honors() = {1, 2};
    Player::Edit().Profile->Honors = {1};
    const HonorModel model(false);
    EXPECT_FALSE(model.HasChangeEquip());
    // The model still holds honor 1. It compares with the profile as it is now and not as it was
    // when the model was made, so the former choice counts as a change and can be saved again.
    Player::Edit().Profile->Honors = {2}; // the server took this set, and refused the one for multiplayer
    EXPECT_TRUE(model.HasChangeEquip());
}

TEST_F(HomePopupsTest, ARefusedFriendActionChangesTheRelationOnlyWhenTheRefusalSaysSo) {
    Open<HomePresenter>();
    using Case = std::tuple<ApiStatusCode, const char*, std::optional<FriendStatus>>;
    // An empty result means that the relation stays as it was. The two other refusals reveal what
    // the server knows, and the caller gets that status to show.
    for (const auto& [refusal, text, expected] :
         {Case{ApiStatusCode::LimitExceed, "limit has been reached", std::nullopt},
          Case{ApiStatusCode::FriendNotFound, "Not a friend", FriendStatus::None},
          Case{ApiStatusCode::FriendAlreadyAccepted, "already accepted", FriendStatus::Friend}}) {
        FailCall("IFriendService/SetFavoriteAsync", refusal, 1);
        // Started here and awaited only below, so that the popup can be answered in between.
        auto action = FriendButtonExecutor::ExecuteButtonAsync(7, FriendButtonType::SetFavorite);
        Answer(text, "OK");
        EXPECT_EQ(Run(std::move(action)), expected);
    }
}

TEST_F(HomePopupsTest, ARequestToSomebodyWhoHasSentOneAcceptsIt) {
    Open<HomePresenter>();
    const auto relations = Run(ApiClient::Create<IFriendService>().GetFriendListAsync(0));
    // The starting data must contain a pending request for this test. A request to that player
    // makes both friends at once instead of leaving two requests open.
    const auto asking = std::ranges::find(relations, FriendStatus::Pending, &FriendProfile::Status);
    auto action = FriendButtonExecutor::ExecuteButtonAsync(asking->Profile->Id, FriendButtonType::Request);
    Answer("Approved friend request", "OK");
    EXPECT_EQ(Run(std::move(action)), FriendStatus::Friend);
}

TEST_F(HomePopupsTest, AMissionOffersItsRewardOnlyWhileItWaitsInAnOpenStep) {
    const auto mission = MissionDetailMaster::Get(101);
    const MissionCellModel row(mission, 0);
    // Builds fresh progress in which the mission has reached its condition value, so only the open
    // step and the state decide.
    const auto isWaiting = [&](int openStep, AchieveState state) {
        const auto groups = std::make_shared<OrderedMap<int, MissionGroupState>>();
        (*groups)[row.GroupId].Step = openStep;
        (*groups)[row.GroupId].Panels[mission->PanelId].Values[mission->Id] = {state, row.ConditionValue};
        return row.IsRewardWaiting({.MissionGroupStateDataList = groups});
    };
    EXPECT_TRUE(isWaiting(row.Step, AchieveState::JustComplete));
    EXPECT_FALSE(isWaiting(row.Step, AchieveState::Completed));
    // The mission is complete, but its step has not been opened yet.
    EXPECT_FALSE(isWaiting(row.Step - 1, AchieveState::JustComplete));
}

TEST_F(HomePopupsTest, SavedFavouritesCreateAMissingProfileDisplay) {
    UserProfile& profile = *Player::Edit().Profile;
    // Takes the display away, so that saving has to create one.
    profile.ProfileLive2D.reset();
    const auto card = Player::GetProfileDisplayCard();
    ProfileHelper::UpdatePlayerFavoriteCardsSettings({.ProfileCard = card, .UiCard = card});
    // Asserted and not just expected, because the following lines read through this pointer.
    ASSERT_TRUE(profile.ProfileLive2D);
    EXPECT_EQ(profile.ProfileLive2D->BackgroundId, UserDisplayLive2D::CafeBackgroundId);
    EXPECT_EQ(profile.ProfileLive2D->ClothId, card->Master()->GetClothCardId());
    EXPECT_EQ(profile.UiCard, card);
}

} // namespace
} // namespace Zav
