#include "shared/masters/MusicMaster.h"
#include "shared/services/IHomeService.h"
#include "shared/services/IMusicService.h"
#include "tests/localserver/ServerTest.h"

using namespace LocalServer;

namespace {

constexpr int Cover = 21, OtherCover = 22, Special = 23, Unlisted = 24;
constexpr int GiftMedal = StockMaster::CoverMusicMedalId, OwnMedal = StockMaster::CoverOwnMusicMedalId;

class SongShopTest : public ServerTest {
  protected:
    SongShopTest() {
        Fill<MusicMaster>(R"([
            {"Id": 21, "Category": "Cover", "EndDate": 3155378975999999999},
            {"Id": 22, "Category": "Cover", "EndDate": 3155378975999999999},
            {"Id": 23, "Category": "Cover", "EndDate": 3155378975999999999, "IsLimitedUnlock": true},
            {"Id": 24, "Category": "Cover", "EndDate": 3155378975999999999, "IsLimitedUnlock": true},
            {"Id": 25, "Category": "Cover", "EndDate": 3155378975999999999},
            {"Id": 26, "Category": "Cover", "EndDate": 3155378975999999999},
            {"Id": 27, "Category": "Cover", "EndDate": 3155378975999999999}])");
        Fill<MusicCellExchangeMaster>(R"([{"MusicID": 23, "StockID": 1, "Value": 60}])");
        Fill<StockMaster>(R"([{"Id": 1}, {"Id": 701, "ConsumeAmount": 1}, {"Id": 702, "ConsumeAmount": 1}])");
        CreateUser();
    }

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
    std::vector<MusicPresent> VisitHome() {
        return Run(IHomeService{client}.GetHomeDataAsync(std::vector<int64_t>())).MusicPresents;
    }
};

TEST_F(SongShopTest, ASongIsPaidOnceAndOwnMedalsGoFirst) {
    SetMedals(1, 1, 1);
    EXPECT_EQ(Buy(Cover), 0);
    EXPECT_EQ(GetUser().Stocks()[GiftMedal], 1);
    EXPECT_EQ(GetUser().Stocks()[OwnMedal], 0);
    EXPECT_NE(Buy(Cover), 0); // owned
    EXPECT_EQ(GetUser().Stocks()[GiftMedal], 1);
    EXPECT_EQ(Buy(OtherCover), 0);
    EXPECT_EQ(GetUser().Stocks()[GiftMedal], 0);
    EXPECT_EQ(Buy(25), int(ApiStatusCode::ValueNotEnough));
    EXPECT_FALSE(GetUser().Musics().contains(25));
}

TEST_F(SongShopTest, ASongOnSpecialSaleHasAPriceOfItsOwn) {
    SetMedals(1, 5, 5);
    EXPECT_NE(Buy(Unlisted), 0);
    EXPECT_EQ(Buy(Special), 0);
    EXPECT_EQ(GetUser().Stocks()[1], 40);
    EXPECT_EQ(GetUser().Stocks()[OwnMedal], 5);
}

TEST_F(SongShopTest, AGiftWaitsForTheReceiverAtHome) {
    const auto receiver = client;
    client = Connect();
    CreateUser();
    SetMedals(2, 2, 9);
    EXPECT_EQ(Give(1, Cover), 0);
    EXPECT_EQ(Give(1, Cover), int(ApiStatusCode::PresentAlreadyExists));
    EXPECT_NE(Give(1, Special), 0);
    EXPECT_NE(Give(2, OtherCover), 0); // to oneself
    EXPECT_EQ(GetUser().Stocks()[GiftMedal], 1);
    EXPECT_EQ(GetUser().Stocks()[OwnMedal], 9);

    client = receiver;
    SetMedals(1, 1, 1);
    EXPECT_EQ(Buy(Cover), int(ApiStatusCode::PresentAlreadyExists));
    EXPECT_TRUE(Run(IMusicService{client}.GetMusicPresentInfoAsync()).empty());
    const auto gifts = VisitHome();
    ASSERT_EQ(gifts.size(), 1u);
    EXPECT_EQ(gifts[0].MusicId, Cover);
    EXPECT_EQ(gifts[0].SentUserProfile->Id, 2);
    EXPECT_TRUE(GetUser().Musics().contains(Cover));
    EXPECT_TRUE(VisitHome().empty());
    EXPECT_EQ(Run(IMusicService{client}.GetMusicPresentInfoAsync()).size(), 1u);
}

TEST_F(SongShopTest, WhoTakesNoGiftsCostsNothing) {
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
    for (const int id : {21, 22, 25, 26})
        EXPECT_EQ(wish(id, true), 0);
    EXPECT_EQ(wish(27, true), int(ApiStatusCode::LimitExceed));
    EXPECT_EQ(wish(22, false), 0);
    EXPECT_EQ(wish(27, true), 0);
    SetMedals(1, 0, 1);
    EXPECT_EQ(Buy(21), 0);
    EXPECT_THAT(Run(IMusicService{client}.GetMusicOwnedInfoAsync(1)).Wishlists, testing::ElementsAre(25, 26, 27));
}

} // namespace
