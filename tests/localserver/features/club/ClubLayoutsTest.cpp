/*
 * Checks which items a club deck accepts and in which places. The constructor leaves the player
 * with exactly two items, so a deck can be refused for an item that is not owned as well as for a
 * wrong place.
 */
#include "shared/masters/ClubItemMaster.h"
#include "shared/services/IClubService.h"
#include "tests/localserver/SampleServerTest.h"

using namespace LocalServer;

namespace {

constexpr int Background = 11, Monitor = 12, Mixer = 21, LeftDisc = 22, RightDisc = 23;
constexpr int TideTable = 12001, FerryTurntable = 22001;

class ClubLayoutsTest : public SampleServerTest {
  protected:
    ClubLayoutsTest() {
        CreateUser();
        server->EditPlayer(1, [](Player& player) {
            player.data.ClubItems().clear();
            for (int id : {TideTable, FerryTurntable})
                player.data.ClubItems()[id] = std::make_shared<ClubItem>(ClubItem{.Id = id, .Level = 1});
        });
    }
    IClubService service() { return IClubService{client}; }
};

TEST_F(ClubLayoutsTest, ANewClubShowsWhatItsOwnerHas) {
    EXPECT_TRUE(GetUser().ClubDecks.at(1).ItemIds == (OrderedMap<int, int>{{Background, 11001}, {Mixer, 21001}}));
}

TEST_F(ClubLayoutsTest, AnItemStandsWhereItFits) {
    // One turntable is owned, yet it may stand on both sides at once.
    const OrderedMap<int, int> items{{Monitor, TideTable}, {LeftDisc, FerryTurntable}, {RightDisc, FerryTurntable}};
    // A name that is too long does not fail the request. The answer sets a flag and returns the
    // text that was stored.
    const auto name = Run(service().ModifyDeckContentAsync({.DeckId = 2, .Name = "A name too long", .ItemIds = items}));
    EXPECT_TRUE(name.IsExceededLength);
    EXPECT_EQ(GetUser().ClubDecks.at(2).Name, name.Text);
    // In turn: an owned item in the wrong place, an item the player lacks, an unknown place, and a
    // background that fits but went when the constructor cleared the items.
    for (const OrderedMap<int, int>& wrong :
         {OrderedMap<int, int>{{LeftDisc, TideTable}}, OrderedMap<int, int>{{Monitor, 12345}},
          OrderedMap<int, int>{{99, TideTable}}, OrderedMap<int, int>{{11, 11001}}})
        EXPECT_NE(StatusOf(service().ModifyDeckContentAsync({.DeckId = 2, .ItemIds = wrong})), 0);
    EXPECT_NE(StatusOf(service().ModifyDeckContentAsync({.DeckId = 99})), 0);
    // The refused requests have left the deck as the first one made it.
    EXPECT_TRUE(GetUser().ClubDecks.at(2).ItemIds == items);
}

} // namespace
