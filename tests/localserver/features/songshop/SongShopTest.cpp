/*
 * Buys songs, gives them to other players and keeps wish lists, all against the sample content.
 * The fixture creates player 1; a test that needs a second player connects again, and the next one
 * created has id 2. Every helper builds its service from the current client, so assigning that
 * member changes who acts. Medals are set directly on the server before a purchase, then read back
 * to see which kind was spent.
 */
#include "shared/masters/MusicMaster.h"
#include "shared/services/IHomeService.h"
#include "shared/services/IMusicService.h"
#include "shared/services/IPresentService.h"
#include "tests/localserver/SampleServerTest.h"

using namespace LocalServer;

namespace {

constexpr int Cover = 220001, OtherCover = 220002, ThirdCover = 220003, Special = 660001;
// Either medal buys a cover for oneself, but a gift is paid with the first kind only.
constexpr int GiftMedal = StockMaster::CoverMusicMedalId, OwnMedal = StockMaster::CoverOwnMusicMedalId;

class SongShopTest : public SampleServerTest {
  protected:
    SongShopTest() { CreateUser(); }

    // Overwrites both counts and adds nothing, so a test knows exactly what its player can spend.
    void SetMedals(int64_t userId, int gift, int own) {
        server->EditPlayer(userId, [=](Player& player) {
            player.data.Stocks()[GiftMedal] = gift;
            player.data.Stocks()[OwnMedal] = own;
        });
    }
    int Buy(int musicId) { return StatusOf(IMusicService{client}.PurchaseMusicAsync(musicId)); }
    int Give(int64_t userId, int musicId) {
        return StatusOf(
            IMusicService{client}.PresentMusicAsync(MusicPresentRequest{.TargetUserId = userId, .MusicId = musicId}));
    }
    // Not a plain read: the visit hands over the waiting gifts, and a second visit finds none.
    std::vector<MusicPresent> VisitHome() {
        return Run(IHomeService{client}.GetHomeDataAsync(std::vector<int64_t>())).MusicPresents;
    }
};

// With one medal of each kind, the first song takes the own medal, the refused repeat takes
// nothing, and the second song takes the gift medal. Nothing is left for the third.
TEST_F(SongShopTest, ASongIsPaidOnceAndOwnMedalsGoFirst) {
    SetMedals(1, 1, 1);
    EXPECT_EQ(Buy(Cover), 0);
    EXPECT_EQ(GetUser().Stocks()[GiftMedal], 1);
    EXPECT_EQ(GetUser().Stocks()[OwnMedal], 0);
    EXPECT_NE(Buy(Cover), 0); // owned
    EXPECT_EQ(GetUser().Stocks()[GiftMedal], 1);
    EXPECT_EQ(Buy(OtherCover), 0);
    EXPECT_EQ(GetUser().Stocks()[GiftMedal], 0);
    EXPECT_EQ(Buy(ThirdCover), int(ApiStatusCode::ValueNotEnough));
    EXPECT_FALSE(GetUser().Musics().contains(ThirdCover));
}

TEST_F(SongShopTest, ABonusThatThePlayerCannotHoldGoesToThePresentBox) {
    constexpr int Tickets = 601;
    // The limit is read from the master, so the stack is exactly full and not one ticket fits.
    const int most = StockMaster::Get(Tickets)->MaxAmount;
    SetMedals(1, 1, 0);
    server->EditPlayer(1, [=](Player& player) { player.data.Stocks()[Tickets] = most; });
    EXPECT_EQ(Buy(OtherCover), 0); // with ten tickets
    EXPECT_EQ(GetUser().Stocks()[Tickets], most);
    const auto presents = Run(IPresentService{client}.GetAllPresentsAsync()).Presents;
    // The purchase goes through all the same, and the ten tickets arrive as a single present.
    EXPECT_TRUE(std::ranges::any_of(presents, [](const auto& entry) {
        return entry.second.Reward.Id == Tickets && entry.second.Reward.Num == 10;
    }));
}

TEST_F(SongShopTest, AFreeSongIsNotForSale) {
    // The song must also be missing from the player's list. Otherwise the refusal could come from
    // owning it and would say nothing about its category.
    const auto free = MusicMaster::FirstOrDefault([&](auto& music) {
        return music->Category == MusicCategory::Original && !GetUser().Musics().contains(music->Id);
    });
    // Stops here if the sample content has no such song, before the pointer is used.
    ASSERT_TRUE(free);
    EXPECT_EQ(Buy(free->Id), int(ApiStatusCode::ConditionNotSatisfied));
}

TEST_F(SongShopTest, ASongOnSpecialSaleHasAPriceOfItsOwn) {
    SetMedals(1, 5, 5);
    // The stock and the amount come from the exchange row, so the test holds whatever the sample
    // price is. The own medals stay at 5: they do not go first here.
    const auto price = MusicCellExchangeMaster::Get(Special);
    const int before = GetUser().Stocks()[price->StockID];
    EXPECT_EQ(Buy(Special), 0);
    EXPECT_EQ(GetUser().Stocks()[price->StockID], before - price->Value);
    EXPECT_EQ(GetUser().Stocks()[OwnMedal], 5);
}

TEST_F(SongShopTest, AGiftWaitsForTheReceiverAtHome) {
    // Keeps the session of player 1, to come back to once the gift is sent.
    const auto receiver = client;
    client = Connect();
    CreateUser();
    SetMedals(2, 2, 9);
    EXPECT_EQ(Give(1, Cover), 0);
    // One gift per song can wait for a player. This refusal and the next two cost nothing: of 2
    // gift medals only the first gift takes one, and the 9 own medals are not touched.
    EXPECT_EQ(Give(1, Cover), int(ApiStatusCode::PresentAlreadyExists));
    EXPECT_NE(Give(1, Special), 0);
    EXPECT_NE(Give(2, OtherCover), 0); // to oneself
    EXPECT_EQ(GetUser().Stocks()[GiftMedal], 1);
    EXPECT_EQ(GetUser().Stocks()[OwnMedal], 9);

    client = receiver;
    SetMedals(1, 1, 1);
    // A song that is waiting as a gift can still be wished for, since the receiver has not been
    // told of it.
    EXPECT_EQ(StatusOf(IMusicService{client}.SetMusicWishlistAsync(Cover, true)), 0);
    // Buying it is refused, so the gift does not arrive for a song already owned.
    EXPECT_EQ(Buy(Cover), int(ApiStatusCode::PresentAlreadyExists));
    // The history lists a gift only after it has been received.
    EXPECT_TRUE(Run(IMusicService{client}.GetMusicPresentInfoAsync()).empty());
    const auto gifts = VisitHome();
    ASSERT_EQ(gifts.size(), 1u);
    EXPECT_EQ(gifts[0].MusicId, Cover);
    EXPECT_EQ(gifts[0].SentUserProfile->Id, 2);
    EXPECT_TRUE(GetUser().Musics().contains(Cover));
    // Receiving the song has also taken it off the wish list.
    EXPECT_TRUE(Run(IMusicService{client}.GetMyMusicWishListAsync()).empty());
    EXPECT_TRUE(VisitHome().empty());

    // The history shows the giver's profile as it is now, not as it was when the gift was sent.
    server->EditPlayer(2, [](Player& giver) { giver.data.Profile->Nickname = "Renamed"; });
    const auto history = Run(IMusicService{client}.GetMusicPresentInfoAsync());
    ASSERT_EQ(history.size(), 1u);
    EXPECT_EQ(history[0].SentUserProfile->Nickname, "Renamed");
}

TEST_F(SongShopTest, WhoTakesNoGiftsCostsNothing) {
    // Sent by player 1 before the client changes. Naming the access type here closes it to others.
    Run(IUserService{client}.SetProfileConfigsAsync({ProfileAccessType::MusicPresent}));
    client = Connect();
    CreateUser();
    SetMedals(2, 1, 0);
    EXPECT_EQ(Give(1, Cover), int(ApiStatusCode::UserAccessDisabled));
    EXPECT_EQ(GetUser().Stocks()[GiftMedal], 1);
}

TEST_F(SongShopTest, AWishListHoldsFourSongs) {
    const auto wish = [&](int id, bool isWanted) {
        return StatusOf(IMusicService{client}.SetMusicWishlistAsync(id, isWanted));
    };
    for (const int id : {Cover, OtherCover, ThirdCover, 330001})
        EXPECT_EQ(wish(id, true), 0);
    // A fifth song is refused, and taking one off makes room again.
    EXPECT_EQ(wish(440001, true), int(ApiStatusCode::LimitExceed));
    EXPECT_EQ(wish(OtherCover, false), 0);
    EXPECT_EQ(wish(440001, true), 0);
    SetMedals(1, 0, 1);
    EXPECT_EQ(Buy(Cover), 0);
    // Buying Cover removed it as well. The rest keep the order in which they were added, with the
    // late one last.
    EXPECT_THAT(Run(IMusicService{client}.GetMusicOwnedInfoAsync(1)).Wishlists,
                testing::ElementsAre(ThirdCover, 330001, 440001));
}

} // namespace
