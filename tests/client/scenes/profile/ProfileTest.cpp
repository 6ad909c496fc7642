/*
 * Tests the profile, the friend list and the block list, mostly through their real screens: a test
 * prepares what the server will say, opens the screen, then taps and checks the texts shown.
 * EditPlayer and SetFriends change the state of the local server, while AnswerCall sets the reply
 * to a single call and is used here for other players and for blocks. This has to happen before
 * the screen opens, because it asks for its data while loading. FailCall makes the server refuse a
 * call, to see that the screen falls back to what is stored.
 */
#include "client/data/player/Player.h"
#include "client/scenes/profile/BlockListPresenter.h"
#include "client/scenes/profile/FriendListPresenter.h"
#include "client/scenes/profile/UserProfilePresenter.h"
#include "client/scenes/profile/blocks/BlockList.h"
#include "client/scenes/profile/records/RatedSongs.h"
#include "client/scenes/profile/records/RecordViews.h"
#include "client/ui/controls/ZavInputField.h"
#include "client/ui/friends/FriendList.h"
#include "engine/input/Keyboard.h"
#include "localserver/features/friends/Friends.h"
#include "localserver/game/OtherPlayers.h"
#include "localserver/game/Player.h"
#include "localserver/host/Server.h"
#include "tests/support/GameFixture.h"

#include <gmock/gmock.h>

namespace Zav {
namespace {

class ProfileTest : public GameFixture {
  protected:
    // An id of 0 opens the player's own profile, where the name can be edited. Other ids are
    // visits to another player.
    UserProfilePresenter& OpenProfile(int64_t userId) {
        return Open<UserProfilePresenter>(
            [userId](UserProfilePresenter& screen) { return screen.InitializeAsync(userId); });
    }
    /// The last made-up players of the roster, in these relations.
    void SetFriends(std::vector<FriendStatus> statuses) {
        // Status i goes to entry i of the roster: {Pending, Pending, Friend} gives two open
        // requests and one friend. Call it before the friend list is loaded.
        EditPlayer([&](LocalServer::Player& player) {
            auto& friends = player.State<LocalServer::Friends>();
            // Clears earlier relations, so that the counts on the screen come from `statuses`
            // alone.
            friends = {};
            for (size_t i = 0; i < statuses.size(); ++i)
                friends.byUser[LocalServer::GetRoster(player.world).at(i)] = statuses[i];
        });
    }
};

// ---- the profile screen

TEST_F(ProfileTest, ARefusedNameIsResetToTheStoredOne) {
    OpenProfile(0);
    // The name is refused once. "Rude" already stands in the field at that point, so the screen
    // has to put the stored name back there, and the title must not have changed either.
    FailCall("EditNicknameAsync", ApiStatusCode::StringNGWordIncluded, 1);
    Do({"tap NameInput", "key SelectAll", "type Rude", "key Enter"});
    Answer("Some of the entered characters are not supported.", "OK");
    Do({"expect NameInput/\"Old Salt\"", "expect Old Salt's Profile"});
    EXPECT_EQ(Player::Data()->Profile->Nickname, "Old Salt");
}

TEST_F(ProfileTest, ALongWordInACommentStaysInItsField) {
    // The 38 letters have no space between them, so there is no word boundary to break at. The
    // text fits only if the field also breaks lines inside a word.
    Player::Edit().Profile->Comment = "😀" + std::string(38, 'W');
    OpenProfile(0);
    // Found by its text, as a field can hold several labels. It stays null if none matches, and
    // the assertion catches that before the label is used.
    const Label* comment = nullptr;
    for (const auto& field : Scenes::FindAll<ZavInputField>())
        for (const auto& label : field->GetComponentsInChildren<Label>())
            if (label->Text() == Player::Data()->Profile->Comment)
                comment = label.Get();
    ASSERT_TRUE(comment);
    EXPECT_FALSE(comment->Overflows()) << comment->Layout().Lines().size();
}

TEST_F(ProfileTest, APlayerWithoutAProfileCardOrAKnownSongCanBeVisited) {
    auto detail = Player::Data()->ToUserDetailProfile();
    // Copied before it is changed, so that the new id and name cannot reach the client's own
    // profile through the shared pointer.
    detail.Profile = std::make_shared<UserProfile>(*detail.Profile);
    detail.Profile->Id = 100'000'001;
    // The tag has to appear in the title as plain text. Read as markup, it would change the size
    // of the title and vanish from it.
    detail.Profile->Nickname = "<size=99>Nobody";
    detail.Profile->ProfileCard = nullptr;
    AnswerCall("GetUserDetailProfileAsync", ToMessagePack(detail));
    // No song has this id, so the screen must cope with a favourite it cannot look up.
    AnswerCall("GetJukeboxIdAsync", ToMessagePack(987654));
    OpenProfile(100'000'001);
    Do({"expect <size=99>Nobody's Profile"});
}

TEST_F(ProfileTest, WhatAPlayerHidesIsNotShown) {
    auto detail = Player::Data()->ToUserDetailProfile();
    // A copy again, since the id is about to change.
    detail.Profile = std::make_shared<UserProfile>(*detail.Profile);
    detail.Profile->Id = 100'000'001;
    detail.ProfileDisables = {
        ProfileAccessType::MainUnitPower,   ProfileAccessType::ClearMusicCount, ProfileAccessType::FullComboMusicCount,
        ProfileAccessType::HighscoreRating, ProfileAccessType::PlayerId,        ProfileAccessType::MusicPresent};
    AnswerCall("GetUserDetailProfileAsync", ToMessagePack(detail));
    OpenProfile(100'000'001);
    // On the first page the buttons for hidden things stay but are disabled. On the two pages
    // after it the hidden parts are gone altogether.
    Do({"disabled IdCopyButton", "disabled MusicShopButton", "tap NextArrow", "absent ShowFullComboDetailButton",
        "absent RatingInfoButton", "absent TotalHighScoreText", "tap NextArrow", "absent TotalParamText"});
}

TEST_F(ProfileTest, SlotsThatHaveOpenedSinceTheDeckWasSavedAreNotLocked) {
    // Cuts the deck down to its main cards, as if it had been saved before the support slots
    // opened. The missing entries must count as empty slots, so a tap on one brings up no popup.
    EditPlayer([](LocalServer::Player& player) { player.data.MainDeck()->CardIds.resize(Deck::MainCardInDeckCount); });
    OpenProfile(0);
    Do({"tap NextArrow", "tap NextArrow", "tap Support/E", "absent Popup"});
}

TEST_F(ProfileTest, ARatingOfAnUnknownChartIsSkipped) {
    const int chartId = ChartMaster::GetList().ToList().front()->Id;
    // One of three entries gives a row: 987654 is no known chart, and the last has a rating of 0.
    const auto rows = GetRatedSongs({{chartId, 5}, {987654, 9}, {chartId + 1, 0}});
    ASSERT_EQ(rows.size(), 1u);
    EXPECT_EQ(rows[0].Rating, 5);
}

TEST_F(ProfileTest, ASimpleFullComboCountsAsAClearOnly) {
    const int chartId = ChartMaster::GetList().ToList().front()->Id;
    // Makes `info` the player's one result, opens the profile again and adds up the numbers in the
    // detail cells, with the full combo cells told apart by their object name.
    const auto count = [&](ClearInfo info) {
        EditPlayer([&](LocalServer::Player& player) {
            player.data.ChartClearInfos = {{chartId, std::make_shared<ClearInfo>(info)}};
        });
        OpenProfile(0);
        Do({"tap NextArrow"});
        int clears = 0, fullCombos = 0;
        // atoi gives 0 for text that does not begin with a number, so captions add nothing to the
        // sums.
        for (const auto& cell : Scenes::FindAll<ClearCountDetailCell>())
            for (const auto& label : cell->GetComponentsInChildren<Label>())
                (cell->gameObject().Name() == "FullComboCell" ? fullCombos : clears) +=
                    std::atoi(label->Text().c_str());
        return std::pair(clears, fullCombos);
    };
    // The pairs are clears first, then full combos. An assisted full combo counts in both like a
    // real one, but SimpleFullCombo takes the second count away and leaves the clear.
    EXPECT_EQ(count({.ClearRank = ClearRank::FullCombo}), std::pair(1, 1));
    EXPECT_EQ(count({.ClearRank = ClearRank::AssistFullCombo}), std::pair(1, 1));
    EXPECT_EQ(count({.ClearRank = ClearRank::FullCombo, .SimpleFullCombo = true}), std::pair(1, 0));
}

TEST_F(ProfileTest, TheDetailsCountWhatTheRecordsCount) {
    const int chartId = ChartMaster::GetList().ToList().front()->Id;
    EditPlayer([&](LocalServer::Player& player) {
        // Replaces all results with one chart at the best rank, so a cell that counts it reads
        // exactly "1".
        player.data.ChartClearInfos = {
            {chartId, std::make_shared<ClearInfo>(ClearInfo{.ClearRank = ClearRank::PerfectFullCombo})}};
    });
    OpenProfile(0);
    Do({"tap NextArrow", "tap ShowFullComboDetailButton", "wait ClearCountDetailPopUp"});
    int counted = 0;
    for (const auto& label : Scenes::Find<ClearCountDetailPopUp>()->GetComponentsInChildren<Label>())
        counted += label->Text() == "1";
    EXPECT_EQ(counted, 4) << "a clear, and a full combo of every kind";
}

// ---- friends

TEST_F(ProfileTest, AnAnsweredRequestMovesToItsTab) {
    using enum FriendStatus;
    SetFriends({Pending, Pending, Friend});
    Run(FriendListPresenter::LoadAsync());
    WaitFor<FriendListPresenter>();
    Do({"expect FriendRequestBadge/\"2\"", "tap \"Pending Requests\"", "tap Approve"});
    // Cancelled first, and both requests must still be there. After the OK the requests go from 2
    // to 1 and the friends from 1 to 2.
    Answer("Approve this friend request", "Cancel");
    Do({"expect FriendCountText/\"2/50\"", "tap Approve"});
    Answer("Approve this friend request", "OK");
    Answer("Approved", "OK");
    // The new number has to reach the tab, the badge and the menu button alike, and the friend
    // list must have gained the player without being loaded again.
    Do({"expect FriendCountText/\"1/50\"", "expect FriendRequestBadge/\"1\"", "expect MenuButton/\"1\"",
        "tap \"Friend List\"", "expect FriendCountText/\"2/\""});
}

TEST_F(ProfileTest, ARequestThatWasWithdrawnMeanwhileIsCountedNowhere) {
    SetFriends({FriendStatus::Pending});
    Run(FriendListPresenter::LoadAsync());
    WaitFor<FriendListPresenter>();
    Do({"tap \"Pending Requests\"", "expect MenuButton/\"1\""});
    // Edits the player on the server directly and not through the fixture, so the client still
    // shows a request that no longer exists when Approve is tapped.
    Server().EditPlayer(Player::Data()->Profile->Id,
                        [](LocalServer::Player& player) { player.State<LocalServer::Friends>() = {}; });
    Do({"tap Approve"});
    Answer("Approve this friend request", "OK");
    Answer("has been canceled", "OK");
    // The request is neither pending nor a friend now, so the count falls to 0 and the number on
    // the menu button disappears.
    Do({"expect FriendCountText/\"0/50\"", "absent MenuButton/\"1\""});
}

TEST_F(ProfileTest, APlayerIsFoundByAnIdInFullWidthOrWithALineEnd) {
    // The same id twice, once in full-width digits and once with a space before it and a line end
    // after it, as pasted text may have. Both must be turned into plain digits before the search.
    for (const char* id : {"１０００００００７", " 100000007\r\n"}) {
        Run(FriendListPresenter::LoadAsync());
        WaitFor<FriendListPresenter>();
        Do({"tap IdSearchButton", "tap FriendIdSearchPopup/Id"});
        Keyboard::Type(id);
        Do({"tap \"Search\""});
        // This wait is the check itself: the profile opens only if the player was found.
        WaitFor<UserProfilePresenter>();
    }
}

TEST_F(ProfileTest, AResetOfTheOrderKeepsTheTab) {
    using enum FriendStatus;
    // One sent request but two friends, so "1/50" can only belong to the tab of sent requests. A
    // jump back to the friend list would show 2.
    SetFriends({Sent, Friend, Friend});
    Run(FriendListPresenter::LoadAsync());
    WaitFor<FriendListPresenter>();
    Do({"tap \"Pending Requests Sent\"", "tap SortTypeButton", "tap Popup/\"Rank\""});
    Answer("Sort Friends", "Close");
    // Picks another order first, since a reset from the default would show no difference. The
    // reset must bring back the entry date and leave the tab alone.
    Do({"expect FriendCountText/\"1/50\"", "expect SortTypeButton/\"Rank\"", "tap SortTypeButton",
        "tap Popup/\"Reset\""});
    Answer("Sort Friends", "Close");
    Do({"expect FriendCountText/\"1/50\"", "expect SortTypeButton/\"By Entry Date\""});
}

TEST_F(ProfileTest, ARefusedActionLeavesAFriendAFriend) {
    SetFriends({FriendStatus::Friend});
    Run(FriendListPresenter::LoadAsync());
    WaitFor<FriendListPresenter>();
    FailCall("SetFavoriteAsync", ApiStatusCode::ConditionNotSatisfied, 1);
    Do({"tap SetFavorite"});
    Answer("not possible", "OK");
    // The button is still the one that sets the mark, so the refused favourite was not kept on the
    // client.
    Do({"expect FriendCountText/\"1/\"", "wait SetFavorite"});
}

TEST_F(ProfileTest, LiftingOneOfTwoBlocksKeepsTheOther) {
    std::vector<BlockedPlayerProfile> blocked(1);
    blocked[0].Profile = std::make_shared<UserProfile>(UserProfile{.Id = 7, .Nickname = "Gull"});
    // Complete covers two blocks at once, from matching and from communication. Lifting the first
    // empties the tab shown at the start, while the same player must still stand under
    // "Communication".
    blocked[0].Status = BlockStatus::Complete;
    AnswerCall("GetBlockedUsersArrayAsync", ToMessagePack(blocked));
    AnswerCall("UnblockUserAsync", ToMessagePack(std::vector<int64_t>()));
    Run(BlockListPresenter::LoadAsync());
    WaitFor<BlockListPresenter>();
    Do({"tap UnBlockButton"});
    Answer("Do you want to unblock this user?", "OK");
    Do({"expect No users are blocked from matching.", "tap \"Communication\"", "expect Gull"});
}

} // namespace
} // namespace Zav
