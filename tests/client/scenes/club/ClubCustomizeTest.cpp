/*
 * Exercises two ways of changing a club layout: the customize screen, where a tap on an item goes
 * to the server at once, and the try-out screen, which gathers changes until they are saved. The
 * fixture empties all layouts and leaves the player two items for two different spots, so expected
 * contents can be written out in full. Items() reads the client's copy and ItemsOnServer() asks
 * the server, which lets a test see whether both agree. Refusals are queued before the taps that
 * run into them.
 */
#include "client/app/popups/PopupRoot.h"
#include "client/data/player/Player.h"
#include "client/scenes/club/customize/ClubCustomizeBulkPresenter.h"
#include "client/scenes/club/customize/ClubCustomizePresenter.h"
#include "client/scenes/home/HomePresenter.h"
#include "engine/storage/Folders.h"
#include "engine/ui/pointer/Pointers.h"
#include "localserver/game/Player.h"
#include "shared/masters/ClubItemMaster.h"
#include "tests/support/GameFixture.h"

#include <gmock/gmock.h>

namespace Zav {
namespace {

using testing::IsEmpty;
using testing::Pair;
using testing::UnorderedElementsAre;

constexpr int Background = 11, Monitor = 12, TideTable = 12001, HarbourWindow = 11001;
constexpr const char* Call = "IClubService/ModifyDeckContentAsync";

/// The player has an empty club, and an item for each of two spots.
class ClubCustomizeTest : public GameFixture {
  protected:
    void SetUp() override {
        GameFixture::SetUp();
        EditPlayer([](LocalServer::Player& player) {
            player.data.ClubItems().clear();
            for (int id : {HarbourWindow, TideTable})
                player.data.ClubItems()[id] = std::make_shared<ClubItem>(ClubItem{.Id = id, .Level = 1});
            for (auto& [id, deck] : player.data.ClubDecks)
                deck.ItemIds.clear();
        });
        Open<HomePresenter>();
    }
    // Maps a spot to the item placed there, for the layout in use. The reference leads into the
    // live player data, so a call after a change sees the new state.
    static const OrderedMap<int, int>& Items() {
        return Player::Data()->ClubDecks.at(Player::Data()->ClubVisualDeckId).ItemIds;
    }
    // Returns a copy, because the response that holds the map ends with this function.
    OrderedMap<int, int> ItemsOnServer() {
        const UserResponse player = AskServer();
        return player.ClubDecks.at(player.ClubVisualDeckId).ItemIds;
    }
};

TEST_F(ClubCustomizeTest, OnlyAcceptedChangesReachTheLayout) {
    Open<ClubCustomizePresenter>();
    // Three refusals, one for the tap on the item, one for "Recommend" and one for "Reset". The
    // last two need two OKs, the first for their question and the second for the error.
    FailCall(Call, ApiStatusCode::ConditionNotSatisfied, 3);
    ExpectError("ConditionNotSatisfied");
    Do({"tap ItemList/\"Harbour Window\"", "tap Popup/\"OK\"", "tap \"Recommend\"", "tap Popup/\"OK\"",
        "tap Popup/\"OK\"", "tap \"Reset\"", "tap Popup/\"OK\"", "tap Popup/\"OK\""});
    EXPECT_THAT(Items(), IsEmpty());

    // The refusals are used up by now, so the same tap succeeds.
    Do({"tap ItemList/\"Harbour Window\"", "settle"});
    EXPECT_THAT(Items(), UnorderedElementsAre(Pair(Background, HarbourWindow)));
    EXPECT_TRUE(ItemsOnServer() == Items());
    Do({"tap ItemList/\"Harbour Window\"", "settle"});
    EXPECT_THAT(Items(), IsEmpty()) << "a second tap takes it away";
}

TEST_F(ClubCustomizeTest, TryingOutChangesNothingUntilItIsSaved) {
    Open<ClubCustomizePresenter>();
    // Leaving with an unsaved change raises a question. Cancel stays on the try-out screen and
    // keeps the window selected for the saves below.
    Do({"tap \"Try out\"", "wait ClubCustomizeBulk", "tap ItemList/\"Harbour Window\"", "tap BackButton",
        "expect Return without saving", "tap Popup/\"Cancel\""});
    EXPECT_THAT(Items(), IsEmpty());

    FailCall(Call, ApiStatusCode::ConditionNotSatisfied, 1);
    ExpectError("ConditionNotSatisfied");
    Do({"tap \"Save\"", "tap Popup/\"OK\""});
    EXPECT_THAT(Items(), IsEmpty());
    // The refused save has left both the screen and its changes in place, so saving again is
    // enough.
    Do({"tap \"Save\"", "wait ClubCustomize"});
    EXPECT_THAT(ItemsOnServer(), UnorderedElementsAre(Pair(Background, HarbourWindow)));
    EXPECT_TRUE(ItemsOnServer() == Items());
}

TEST_F(ClubCustomizeTest, ChangesThatAreTakenBackNeedNoSaving) {
    Open<ClubCustomizePresenter>();
    // The second tap undoes the first. With nothing different from the stored layout, saving
    // closes the screen without a call.
    Do({"tap \"Try out\"", "wait ClubCustomizeBulk", "tap ItemList/\"Harbour Window\"",
        "tap ItemList/\"Harbour Window\"", "tap \"Save\"", "wait ClubCustomize"});
    EXPECT_EQ(CountCalls(Call), 0);
}

TEST_F(ClubCustomizeTest, ExpiredItemsGoWithTheNextChange) {
    EditPlayer([](LocalServer::Player& player) {
        player.data.ClubDecks[player.data.ClubVisualDeckId].ItemIds = {{Monitor, TideTable}};
    });
    OverrideRows<ClubItemMaster>(R"({"Id": 12001, "EndDate": 1})");
    Open<ClubCustomizePresenter>();
    EXPECT_THAT(Items(), UnorderedElementsAre(Pair(Monitor, TideTable))) << "looking changes nothing";
    // The tap concerns another spot, yet the expired monitor item disappears with the same change.
    Do({"tap ItemList/\"Harbour Window\"", "settle"});
    EXPECT_THAT(Items(), UnorderedElementsAre(Pair(Background, HarbourWindow)));
}

TEST_F(ClubCustomizeTest, TheListOfLayoutsShowsWhatTheServerHas) {
    const auto thumbnail = Folders::PersistentData() / "deck_thumbnails/1.png";
    Open<ClubCustomizePresenter>();
    Do({"tap ItemList/\"Harbour Window\"", "settle"});
    EXPECT_TRUE(std::filesystem::exists(thumbnail));

    Do({"tap LayoutButton"});
    FailCall(Call, ApiStatusCode::StringNGWordIncluded, 1);
    ExpectError("StringNGWordIncluded");
    // The server refuses the new name, so the list has to return to the old one, "Club 1".
    Do({"tap Layout/Name", "key SelectAll", "type Other", "key Enter", "tap Popup/\"OK\"", "expect Layout/\"Club 1\""});

    Do({"tap Layout/ResetButton", "tap Popup/\"OK\"", "settle"});
    EXPECT_THAT(Items(), IsEmpty());
    EXPECT_FALSE(std::filesystem::exists(thumbnail));
}

TEST_F(ClubCustomizeTest, ANewNameIsShownEvenIfTheListHasClosed) {
    Open<ClubCustomizePresenter>();
    Do({"tap LayoutButton", "tap Layout/Name", "key SelectAll", "type Other"});
    // Ending the input submits the name, and the list is destroyed straight afterwards. The
    // selector on the screen below therefore has to learn the new name without the list's help.
    Pointers::Select(nullptr); // ends the input
    PopupRoot::DestroyAllPopups();
    Do({"expect DeckSelector/\"Other\""});
}

} // namespace
} // namespace Zav
