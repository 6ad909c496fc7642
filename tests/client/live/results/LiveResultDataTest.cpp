/*
 * Finishes songs against a fake server and checks both the returned result and the player data
 * that it updates. Each test installs the server's answers, shapes the start information and calls
 * Finish, which creates the result as the client does after a song. The kind of live set in the
 * start information decides which service is told. Values from before the song must be captured
 * before the answer is merged into the player, so many tests give the two sides different numbers.
 */
#include "client/live/results/LiveResultData.h"

#include "client/data/live/LiveStartInfo.h"
#include "client/data/live/ModeInfos.h"
#include "client/data/player/Player.h"
#include "client/live/results/exp/LiveResultExpModel.h"
#include "client/live/score/LiveModel.h"
#include "shared/masters/EventRaveMasters.h"
#include "shared/masters/GradeMusicListMaster.h"
#include "shared/masters/QuestBlockMaster.h"
#include "shared/masters/QuestMapMaster.h"
#include "shared/masters/UnitMaster.h"
#include "shared/masters/UserExpMaster.h"
#include "shared/services/IEventService.h"
#include "shared/services/IGradeService.h"
#include "shared/services/ILiveService.h"
#include "shared/services/IQuestService.h"
#include "shared/services/ISugorokuService.h"
#include "tests/client/api/GameServer.h"
#include "tests/shared/TableTest.h"

namespace Zav {
namespace {

using testing::ElementsAre;
using Call = GameServer::Call;

class LiveResultDataTest : public TableTest {
  protected:
    static constexpr int Chart = 11;

    // Sets up a player with deck 1 and a score of 100 on the chart, which is the state before the
    // song in the tests. The answer for the total rating is installed here because creating a
    // result asks for it; a test can change or empty totalRating later, since the handler reads it
    // at the time of the call.
    LiveResultDataTest() {
        Fill<ChartMaster>(R"([{"Id": 11}])");
        Fill<EventAggregationBaseMaster>("[]");
        Player::SetData(std::make_shared<UserResponse>());
        Player::Edit().Profile = std::make_shared<UserProfile>();
        Player::Edit().UserDecks[1] = std::make_shared<Deck>();
        Player::Edit().ChartClearInfos[Chart] = Record(100);
        live->DeckId = 1;
        live->Charts = {ChartModel::Create(ChartMaster::Get(Chart))};
        server.answers.On(&ILiveService::GetTotalRatingAsync, [this](Call&, int64_t) {
            return totalRating ? *totalRating : throw GameServer::Refusal{int(ApiStatusCode::ConditionNotSatisfied)};
        });
        Run(ApiClient::InitializeAsync(server.Url()));
    }

    // Frames are run until the task is done, since its replies are handled by the application's
    // loop. Taking the result through the awaiter also rethrows an exception that ended the task.
    template <class T> T Run(Task<T> task) {
        while (!task.IsDone())
            application.RunFrame();
        return task.operator co_await().await_resume();
    }
    static std::shared_ptr<ClearInfo> Record(int score, ClearRank rank = ClearRank::Normal) {
        return std::make_shared<ClearInfo>(ClearInfo{.Score = score, .ClearRank = rank});
    }
    // An hp of 0 stands for a failed song. The recorded paths are cleared first, so that a test
    // counts only the requests of this one finish.
    std::shared_ptr<LiveResultData> Finish(int hp = 1) {
        const auto model = std::make_shared<LiveModel>(0);
        model->LogId = 5;
        server.paths.clear();
        return Run(LiveResultData::CreateAsync(live, model, nullptr, {.PlayIdx = 5, .ScoreData = {hp, 1000}}));
    }
    static int BestScore() { return Player::Data()->ChartClearInfos.at(Chart)->Score; }

    // Declared before the server, and so destroyed after it, because the server's handler reads
    // this value.
    std::optional<int> totalRating = 7;
    GameServer server;
    std::shared_ptr<LiveStartInfo> live = std::make_shared<LiveStartInfo>();
};

TEST_F(LiveResultDataTest, KeepsWhatWasBeforeAndUpdatesThePlayer) {
    Player::Edit().ChartHighScoreRatings[Chart] = 50;
    Player::Edit().Stocks()[9] = 1;
    Player::Edit().TutorialPhase = TutorialPhase::FinishGachaVersion2;
    server.answers.On(&ILiveService::FinishAsync, [](Call&, const LiveFinishRequest&) {
        // Chart 12 comes without a record, and such an entry must not be added to the player's
        // records.
        LiveResult result{.ClearInfos = {{Chart, Record(200, ClearRank::FullCombo)}, {12, nullptr}}};
        result.Inventory.emplace().Stocks[9] = 4;
        // The answered rating of 40 is below the player's 50, so the better one stays. The stock
        // works differently: 4 is the new amount and replaces the 1, it is not added to it.
        result.ChartHighScoreRating = {Chart, 40};
        return result;
    });
    live->IsTutorialLesson = true;
    const auto data = Finish();
    EXPECT_EQ(data->PrevTotalRating, 7);
    EXPECT_EQ(data->PrevMusicRating, 50);
    EXPECT_EQ(data->PrevClearRank, ClearRank::Normal);
    EXPECT_EQ(data->PrevStocks.at(9), 1);
    EXPECT_EQ(Player::GetStockNum(9), 4);
    EXPECT_EQ(BestScore(), 200);
    EXPECT_FALSE(Player::Data()->ChartClearInfos.contains(12));
    EXPECT_EQ(Player::Data()->ChartHighScoreRatings.at(Chart), 50);
    EXPECT_EQ(Player::Data()->TutorialPhase, TutorialPhase::FinishGachaVersion2);

    // The same finish moves the tutorial on only outside the lesson, so the flag is the single
    // difference between the two runs.
    live->IsTutorialLesson = false;
    Finish();
    EXPECT_EQ(Player::Data()->TutorialPhase, TutorialPhase::FinishLiveResultVersion2);
}

TEST_F(LiveResultDataTest, ARefusedRatingDoesNotLoseTheLive) {
    // With no value the server refuses the rating. The previous rating then counts as 0, but the
    // song is still reported and its record of 200 stored.
    totalRating.reset();
    server.answers.On(&ILiveService::FinishAsync,
                      [](Call&, const LiveFinishRequest&) { return LiveResult{.ClearInfos = {{Chart, Record(200)}}}; });
    EXPECT_EQ(Finish()->PrevTotalRating, 0);
    EXPECT_EQ(BestScore(), 200);
}

TEST_F(LiveResultDataTest, TheExperienceIsStoredBeforeItIsShown) {
    Fill<UserExpMaster>(R"([{"Level": 1}, {"Level": 2, "TotalExp": 100}, {"Level": 3, "TotalExp": 300}])");
    Fill<UnitMaster>("[]");
    Player::Edit().Profile->Level = {1, 50};
    server.answers.On(&ILiveService::FinishAsync,
                      [](Call&, const LiveFinishRequest&) { return LiveResult{.ModifiedUserLevel = Level{2, 150}}; });
    const auto data = Finish();
    // The player already holds the new total of 150 when the result is returned, so it does not
    // depend on the experience display being played. The display's model gives 100, not that
    // total.
    EXPECT_EQ(Player::Data()->Profile->Level.Exp, 150);
    ASSERT_TRUE(data->Experience);
    EXPECT_EQ(data->Experience->UserModel.GetExp(), 100);
}

TEST_F(LiveResultDataTest, AFailedGradeIsNotReported) {
    server.answers.On(&IGradeService::FinishAsync, [](Call&, const LiveFinishRequest&) { return *Record(300); });
    live->GradeMaster = std::make_shared<GradeMusicListMaster>();
    // The failed run returns the record the player already had, 100, and not the 300 that the
    // grade service would answer. The single request shows that nothing beyond the one call was
    // sent.
    EXPECT_EQ(Finish(0)->LiveResult.ClearInfos.at(Chart)->Score, 100);
    EXPECT_EQ(server.paths.size(), 1u);
    Finish(1);
    EXPECT_EQ(BestScore(), 300);
    // Without an earlier record there is nothing to return for a failed grade, so the list stays
    // empty instead of holding an empty record.
    Player::Edit().ChartClearInfos.clear();
    EXPECT_TRUE(Finish(0)->LiveResult.ClearInfos.empty()) << "which offers no achievements of the chart";
}

TEST_F(LiveResultDataTest, AQuestReportsOnlyThePlayersOwnChoices) {
    std::vector<int> told;
    server.answers.On(&IQuestService::FinishAsync, [&](Call&, const LiveFinishRequest&, int chartId, int deckId) {
        told.insert(told.end(), {chartId, deckId});
        return LiveResult();
    });
    // Map 1 fixes the song, so its chart is reported as 0; map 2 lets the player select, so the
    // chart's real id 11 is sent. The deck is 1 both times, which gives 0, 1, 11, 1.
    Fill<QuestMapMaster>(R"([{"Id": 1}, {"Id": 2, "EnableMusicSelect": true}])");
    Fill<QuestBlockMaster>(R"([{"Id": 1, "MapId": 1, "ChartId": 11}, {"Id": 2, "MapId": 2, "ChartId": 11}])");
    for (int id : {1, 2}) {
        live->QuestBlockMaster = QuestBlockMaster::Get(id);
        Finish();
    }
    EXPECT_THAT(told, ElementsAre(0, 1, Chart, 1));
}

TEST_F(LiveResultDataTest, TheBoardGameReceivesItsMapAndOpponent) {
    // The handler copies the request out so that it can be checked after the finish. The map id
    // comes from the master and the enemy id from the start information, while the play index
    // comes from the finish request.
    SugorokuLiveFinishRequest told;
    server.answers.On(&ISugorokuService::FinishLiveAsync, [&](Call&, const SugorokuLiveFinishRequest& request) {
        told = request;
        return SugorokuLiveFinishResponse();
    });
    Fill<SugorokuMapMaster>(R"([{"Id": 3}])");
    live->SugorokuInfo = std::make_shared<LiveStartSugorokuInfo>();
    live->SugorokuInfo->MapMaster = SugorokuMapMaster::Get(3);
    live->SugorokuInfo->BattleEnemyId = 8;
    Finish();
    EXPECT_EQ(told.PlayIdx, 5);
    EXPECT_EQ(told.MapId, 3);
    EXPECT_EQ(told.EnemyId, 8);
}

/// The members of a run have the ids of the player's cards, but other levels.
TEST_F(LiveResultDataTest, AGrowthBattleReturnsThePlayersOwnCards) {
    constexpr int Owned = 7, Lacked = 8;
    const auto card = [](int id, int level) {
        auto made = std::make_shared<Card>();
        made->Id = id;
        made->Level.Value = level;
        return made;
    };
    Player::Edit().Cards()[Owned] = card(Owned, 60);
    live->GrowthInfo = std::make_shared<LiveStartGrowthInfo>();
    live->GrowthInfo->AllCards = {card(Owned, 1), card(Lacked, 1)};
    server.answers.On(&ILiveService::FinishAsync, [](Call&, const LiveFinishRequest&) { return LiveResult(); });
    const auto cards = Finish()->LiveResult.Cards;
    ASSERT_EQ(cards.size(), 2u);
    // Pointers are compared, so the entry must be the player's own level 60 card and not a copy or
    // the level 1 card of the run. A card that the player lacks is kept as the run had it.
    EXPECT_EQ(cards[0], Player::Data()->Cards().at(Owned));
    EXPECT_EQ(cards[1]->Id, Lacked);
}

TEST_F(LiveResultDataTest, ARecordingIsNewOnlyAboveTheOneBefore) {
    int before = 0;
    server.answers.On(&ILiveService::FinishAsync, [&](Call&, const LiveFinishRequest& request) {
        // A failed song gets an answer without any record, which the last check of this test
        // relies on.
        if (request.ScoreData.Hp == 0)
            return LiveResult();
        const auto record = Record(1000);
        // The handler refers to the variable, so each finish sees the previous score set just
        // before it.
        record->EventRaveRecordingLivePrevScore = before;
        return LiveResult{.ClearInfos = {{Chart, record}}};
    });
    server.answers.On(&IEventService::GetInfoAsync, [](Call&, int) { return EventInfo{.EventData = EventRaveData()}; });
    // The wide period keeps the event running whenever the test is run.
    Fill<EventMaster>(R"([{"Id": 4, "Type": "Rave", "StartDate": 0, "EndDate": 3155378975999999999}])");
    Fill<EventRaveRecordingBonusCardMaster>("[]");
    Fill<EventRaveShiftMaster>(R"([{"Id": 1, "StartDate": 0, "EndDate": 3155378975999999999}])");
    live->PlayType = SinglePlayType::Recording;
    for (int score : {999, 1000}) {
        before = score;
        const EventResponse event = Finish()->LiveResult.EventData.at(0);
        EXPECT_EQ(event.EventId, 4);
        // The song scores 1000. Against 999 it is a new best, against 1000 it is not, because an
        // equal score does not count.
        EXPECT_EQ(std::get<EventRaveData>(event.EventData).UpdateRecordingLive, score < 1000);
    }
    before = 0;
    // With no shift in the table, even a previous score of 0 does not make the recording an
    // update.
    Fill<EventRaveShiftMaster>("[]");
    EXPECT_FALSE(std::get<EventRaveData>(Finish()->LiveResult.EventData.at(0).EventData).UpdateRecordingLive);
    EXPECT_TRUE(Finish(0)->LiveResult.EventData.empty()) << "a failed song is not recorded";
}

TEST_F(LiveResultDataTest, AFailedRaveCallKeepsTheResult) {
    server.answers.On(&ILiveService::FinishAsync, [](Call&, const LiveFinishRequest&) {
        return LiveResult{.ClearInfos = {{Chart, Record(1000)}}};
    });
    Fill<EventMaster>(R"([{"Id": 4, "Type": "Rave", "StartDate": 0, "EndDate": 3155378975999999999}])");
    // The return type is written out because a body that only throws would otherwise be deduced as
    // void.
    server.answers.On(&IEventService::GetInfoAsync, [](Call&, int) -> EventInfo {
        throw GameServer::Refusal{int(ApiStatusCode::ConditionNotSatisfied)};
    });
    live->PlayType = SinglePlayType::Recording;
    // The refusal costs only the event's part of the result. The song was already accepted, so its
    // record of 1000 must still reach the player.
    EXPECT_TRUE(Finish()->LiveResult.EventData.empty());
    EXPECT_EQ(BestScore(), 1000);
}

} // namespace
} // namespace Zav
