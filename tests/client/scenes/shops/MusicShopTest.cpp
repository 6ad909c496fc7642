/*
 * Drives the music shop through taps and popup answers against a local server, then compares the
 * medals and songs held by server and client. The fixture first puts the account into a known
 * state: the song is missing, two medals of one kind are in stock and none of the other. Tests
 * then buy the song, decline, or send it as a gift, and some make the server call fail beforehand.
 * One test listens to the background music instead, to see which cue survives a change of screen.
 */
#include "client/app/sound/SoundPlayer.h"
#include "client/data/player/Player.h"
#include "client/scenes/home/HomePresenter.h"
#include "client/scenes/shops/MusicShopPresenter.h"
#include "client/ui/stocks/StockListPresenter.h"
#include "localserver/features/music/OwnedSongs.h"
#include "localserver/game/OtherPlayers.h"
#include "shared/masters/StockMaster.h"
#include "tests/support/GameFixture.h"

namespace Zav {
namespace {

constexpr int BoatsId = 220002;
constexpr int GiftMedal = StockMaster::CoverMusicMedalId, OwnMedal = StockMaster::CoverOwnMusicMedalId;

class MusicShopTest : public GameFixture {
  protected:
    void SetUp() override {
        GameFixture::SetUp();
        // The song has to be missing, because the shop does not open the details of a song that
        // the user owns.
        EditPlayer([](LocalServer::Player& player) { player.data.Musics().erase(BoatsId); });
        SetStock(GiftMedal, 2);
        SetStock(OwnMedal, 0);
    }

    void OpenShop(int64_t userId) {
        Open<MusicShopPresenter>([userId](MusicShopPresenter& shop) { return shop.InitializeAsync(userId); });
    }
    /// A made-up player who lacks the song.
    int64_t FindReceiver() {
        // 0 stands for "none found yet", so the first match in the roster is kept, and 0 is
        // returned if everyone there owns the song.
        int64_t receiver = 0;
        EditPlayer([&](LocalServer::Player& player) {
            for (const int64_t id : LocalServer::GetRoster(player.world))
                if (!receiver && !LocalServer::OwnsSong(player, id, BoatsId))
                    receiver = id;
        });
        return receiver;
    }
    // Asks the server, so a count that changed only in the client cannot satisfy a test.
    int Medals() { return AskServer().Stocks().at(GiftMedal); }
};

TEST_F(MusicShopTest, NoAndTheBackKeySpendNothing) {
    OpenShop(Player::Data()->Profile->Id);
    Do({R"(tap "Fast Boats Home")", R"(tap Popup/"Purchase")"});
    Answer("Are you sure?", "No");
    // The song is not tapped again, so its popup must have survived the "No".
    Do({R"(tap Popup/"Purchase")", R"(expect "Are you sure?")", "back", "settle", "back", "settle"});
    EXPECT_EQ(Medals(), 2);
    EXPECT_FALSE(Player::Data()->Musics().contains(BoatsId));
}

TEST_F(MusicShopTest, AStoredFilterHidesNoTab) {
    OpenShop(Player::Data()->Profile->Id);
    Do({R"(tap "Wish list only")"});
    OpenShop(Player::Data()->Profile->Id);
    // The filter is still on in the reopened shop, so this second tap switches it off and the
    // sale's song appears.
    Do({R"(tap "Special Sale")", R"(tap "Wish list only")", R"(expect "One, Two, Midnight")"});
}

TEST_F(MusicShopTest, CountsAgreeAfterAPurchase) {
    OpenShop(Player::Data()->Profile->Id);
    Do({R"(tap "Fast Boats Home")", R"(tap Popup/"Purchase")"});
    Answer("Are you sure?", "Yes");
    Answer("Purchase confirmed!", "Close");
    // One purchase costs one medal, so 2 - 1 = 1 has to show up in the cell, on the server and in
    // the client's own data.
    Do({R"(expect StockCell/"1")"});
    EXPECT_EQ(Medals(), 1);
    EXPECT_EQ(Player::GetStockNum(GiftMedal), 1);
    EXPECT_TRUE(Player::Data()->Musics().contains(BoatsId));
}

TEST_F(MusicShopTest, ItsPreviewEndsWithItUnlessTheNextScreenPlaysTheSong) {
    const auto heard = [] { return SoundPlayer::BGM().CurrentCue().SheetName; };
    OpenShop(Player::Data()->Profile->Id);
    Do({"settle"});
    // Remembered before the song is tapped, since the tap replaces the shop's music with the
    // preview.
    const std::string music = heard(), song = MusicMaster::Get(BoatsId)->MusicFileName();
    Do({R"(tap "Fast Boats Home")", "settle"});
    EXPECT_EQ(heard(), song);
    Open<StockListPresenter>();
    Do({"settle"});
    EXPECT_EQ(heard(), music);

    OpenShop(Player::Data()->Profile->Id);
    Do({R"(tap "Fast Boats Home")", R"(tap Popup/"Purchase")"});
    Answer("Are you sure?", "Yes");
    // Here the preview has to go on, as the live's song selection plays the same song.
    Do({R"(tap Popup/"Live")", "wait SingleMusicSelect", "settle"});
    EXPECT_EQ(heard(), song);
}

TEST_F(MusicShopTest, ASongThatWaitsAsAGiftIsNotBought) {
    OpenShop(Player::Data()->Profile->Id);
    // Set before the purchase, so that the server's refusal meets the "Yes" below and both medals
    // remain.
    FailCall("PurchaseMusicAsync", ApiStatusCode::PresentAlreadyExists);
    ExpectError("PurchaseMusicAsync");
    Do({R"(tap "Fast Boats Home")", R"(tap Popup/"Purchase")"});
    Answer("Are you sure?", "Yes");
    Answer("has been given as a gift", "Collect");
    WaitFor<HomePresenter>();
    EXPECT_EQ(Medals(), 2);
}

TEST_F(MusicShopTest, ARefusedGiftIsNotShownAsOwned) {
    OpenShop(FindReceiver());
    FailCall("PresentMusicAsync", ApiStatusCode::UserAccessDisabled);
    AllowError("PresentMusicAsync");
    Do({R"(tap "Fast Boats Home")", R"(tap Popup/"Send Gift")"});
    Answer("Is this OK?", "Yes");
    Answer("Gift purchase was canceled", "OK");
    Do({"settle", R"(tap "Fast Boats Home")", "wait MusicDetailPopup"}); // a song that the user owns cannot be opened
    EXPECT_EQ(Medals(), 2);
}

TEST_F(MusicShopTest, AGiftThatFailsOtherwiseLeavesNoPopup) {
    OpenShop(FindReceiver());
    FailCall("PresentMusicAsync", ApiStatusCode::ValueNotEnough);
    AllowError("PresentMusicAsync");
    Do({R"(tap "Fast Boats Home")", R"(tap Popup/"Send Gift")"});
    Answer("Is this OK?", "Yes");
    // Settling first gives the popup time to close before its absence is checked.
    Do({R"(tap Popup/"OK")", "settle", "absent MusicShopSendGiftPopup"});
}

} // namespace
} // namespace Zav
