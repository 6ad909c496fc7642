/*
 * Plays solo lives through the same service calls that a client makes and checks what finishing
 * them brings: stamps, tickets for bond levels and character ranks, and suggested songs. Playing
 * adds one start-and-finish round trip to whichever server fixture it is given, so both test
 * classes share it. The ticket tests fill the reward masters, create the player and then play, and
 * the balance carries over from one play to the next within a test. Their amounts are powers of
 * ten, so a total shows which rewards were paid and how often.
 */
#include "localserver/game/Player.h"
#include "shared/masters/CharacterRankRewardMaster.h"
#include "shared/masters/HonorMaster.h"
#include "shared/masters/MusicListMasters.h"
#include "shared/masters/MusicMaster.h"
#include "shared/masters/RewardMaster.h"
#include "shared/player/CharacterRankConsts.h"
#include "shared/services/IHomeService.h"
#include "shared/services/ILiveService.h"
#include "tests/localserver/SampleServerTest.h"

using namespace LocalServer;

namespace {

template <class Base> class Playing : public Base {
  protected:
    // The default finish keeps one Hp, which clears the live. A caller that passes its own finish
    // has to set Hp again, as a plain {} loses the live. PlayIdx is always overwritten with that
    // of the live just started.
    LiveResult Play(int chartId, int voltage, LiveFinishRequest finish = {.ScoreData = {.Hp = 1}}) {
        const LiveStartRequest start{.ChartIds = {chartId}, .VoltageUseCount = voltage, .DeckId = 1};
        finish.PlayIdx = this->Run(ILiveService{this->client}.StartSoloLiveAsync(start)).PlayIdx;
        return this->Run(ILiveService{this->client}.FinishAsync(finish));
    }
};

/// Every reward here is paid in tickets, of which a new player has one.
class LiveResultTest : public Playing<ServerTest> {
  protected:
    static std::string Timeless(const std::string& columns) {
        return "{" + columns + R"(, "StartDate": 0, "EndDate": 3155378975999999999})";
    }
    int TicketsWon() { return GetUser().Stocks().at(Ticket) - 1; }
};

TEST_F(LiveResultTest, OnlyTheFirstClearedLiveOfADayIsStampedUntilTheCardIsFull) {
    // Card 2 ended at tick 1, so its stamp must not be paid beside that of card 1.
    Fill<StampCardMaster>("[" + Timeless(R"("Id": 1)") + R"(, {"Id": 2, "StartDate": 0, "EndDate": 1}])");
    Fill<StampCardItemMaster>(R"([{"StampCardId": 1, "Sequence": 1, "RewardIds": [1]},
                                  {"StampCardId": 1, "Sequence": 2, "RewardIds": [2]},
                                  {"StampCardId": 2, "Sequence": 1, "RewardIds": [2]}])");
    Fill<RewardMaster>(R"([{"Id": 1, "Category": "Stock", "RewardId": 601, "Amount": 10},
                           {"Id": 2, "Category": "Stock", "RewardId": 601, "Amount": 100}])");
    const auto progress = [&] { return Run(IHomeService{client}.GetStampCardProgressAsync()); };
    const auto sleep = [&] { server->GetClock().Advance(TimeSpan::FromDays(1)); };
    CreateUser();

    EXPECT_TRUE(Play(Chart, 0, {}).UpdatedStampCards.empty()) << "the live was lost";
    const LiveResult first = Play(Chart, 0);
    ASSERT_EQ(first.UpdatedStampCards.size(), 1u);
    EXPECT_EQ(first.Inventory->Stocks.at(Ticket), 11);
    EXPECT_TRUE(Play(Chart, 0).UpdatedStampCards.empty());
    // LeftCount tells how many stamps can still be had today, not how many places are free: the
    // second place is open here, yet the count is 0 until the next day.
    EXPECT_EQ(progress().at(0).LeftCount, 0);

    sleep();
    EXPECT_EQ(progress().at(0).LeftCount, 1);
    EXPECT_EQ(Play(Chart, 0).UpdatedStampCards.at(0).Sequence, 2);
    EXPECT_TRUE(progress().empty());

    sleep();
    EXPECT_TRUE(Play(Chart, 0).UpdatedStampCards.empty());
    EXPECT_EQ(TicketsWon(), 110);
}

TEST_F(LiveResultTest, EachBondLevelPaysOnceForEachCard) {
    Fill<CardAffectionRewardMaster>(
        R"([{"Id": 1, "Affection": 2, "Category": "Stock", "RewardId": 601, "Amount": 1},
            {"Id": 2, "Affection": 3, "Category": "Stock", "RewardId": 601, "Amount": 10},
            {"Id": 3, "Affection": 100, "Category": "Stock", "RewardId": 601, "Amount": 100}])");
    CreateUser();
    // Each play adds its voltage to the affection of both cards in the deck, which runs 1, 3, 3,
    // 4. The second play passes levels 2 and 3 at once and pays (1 + 10) * 2 = 22. Level 100 stays
    // out of reach.
    for (auto [voltage, tickets] : {std::pair{1, 0}, {2, 22}, {0, 22}, {1, 22}}) {
        Play(Chart, voltage);
        EXPECT_EQ(TicketsWon(), tickets);
    }
}

TEST_F(LiveResultTest, ACharacterRankPaysOnceThoughTwoCardsRaiseIt) {
    Fill<CharacterMaster>(R"([{"Id": 7, "IdHistories": [7], "UnitId": 4}])");
    Fill<CharacterRankRewardMaster>(
        "[" + Timeless(R"("Id": 1, "Rank": 1, "Category": "Stock", "RewardId": 601, "Amount": 10)") + "," +
        Timeless(R"("Id": 2, "Rank": 999, "Category": "Stock", "RewardId": 601, "Amount": 100)") + "]");
    CreateUser();
    server->EditPlayer(1, [](Player& player) {
        // One point below the border, so a single play with voltage 1 lifts both cards over it
        // together. A reward for each card would leave 21 tickets instead of 11.
        for (auto& [id, card] : player.data.Cards())
            card->Affection = CharacterRankConsts::AffectionBorder - 1;
    });
    EXPECT_EQ(Play(Chart, 1).Inventory->Stocks.at(Ticket), 11);
    Play(Chart, 1);
    EXPECT_EQ(TicketsWon(), 10);
}

using RecommendationTest = Playing<SampleServerTest>;

TEST_F(RecommendationTest, AnotherOwnedSongOfTheUnitIsSuggestedButNeverTheLesson) {
    CreateUser();
    const UserResponse user = GetUser();
    int suggestions = 0;
    for (const auto& played : MusicMaster::GetList()) {
        const int chartId = ChartMaster::GetAll(played->Id).front()->Id;
        for (int attempt = 0; attempt < 5; ++attempt) // the pick is random
            for (const RecommendMusicInfo& info : Play(chartId, 0).RecommendMusics) {
                const auto song = MusicMaster::Get(info.MusicId);
                EXPECT_NE(song->Id, played->Id);
                EXPECT_EQ(song->UnitId, played->UnitId);
                EXPECT_TRUE(song->IsOwnedBy(user, server->GetClock().Now()));
                EXPECT_FALSE(song->IsLesson());
                ++suggestions;
            }
        EXPECT_TRUE(Play(chartId, 0, {.ScoreData = {.Hp = 1}, .DisableMusicRecommend = true}).RecommendMusics.empty());
    }
    // The checks above run once for each suggestion, so without this the test would also pass if
    // no song were ever suggested.
    EXPECT_GT(suggestions, 0);
}

} // namespace
