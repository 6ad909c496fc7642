/*
 * Checks which reward pages an event has and what they show. The first tests call the extractor
 * directly and compare page types and standings, without a screen. The others open the rewards
 * screen, with points added on the local server or with totals given in a prepared answer. Master
 * rows and answers have to be in place before the screen opens, as it is built from them.
 */
#include "client/data/player/Player.h"
#include "client/scenes/events/rewards/EventRewardInfoExtractor.h"
#include "client/scenes/events/rewards/EventRewardsPresenter.h"
#include "client/scenes/events/rewards/EventRewardsViews.h"
#include "client/scenes/story/select/StoryTopPresenter.h"
#include "engine/wire/MessagePack.h"
#include "localserver/features/events/EventFeature.h"
#include "localserver/game/Player.h"
#include "localserver/host/Server.h"
#include "shared/masters/EventMedleySetlistMaster.h"
#include "tests/support/GameFixture.h"

#include <gmock/gmock.h>

namespace Zav {
namespace {

using Extractor = EventRewardInfoExtractor;
using testing::ElementsAre, testing::Pair;

class EventRewardsTest : public GameFixture {
  protected:
    void OpenRewards() {
        const auto event = EventMaster::Get(1);
        Open<EventRewardsPresenter>([event](EventRewardsPresenter& screen) { return screen.InitializeAsync(event); });
    }
    // Reduces a page to its type and standing, so that a whole list can be compared in order.
    static std::vector<std::pair<EventRewardsType, int>> Describe(const Extractor::Infos& infos) {
        std::vector<std::pair<EventRewardsType, int>> pages;
        for (const auto& info : infos)
            pages.emplace_back(info.Type, info.CurrentRank);
        return pages;
    }
};

TEST_F(EventRewardsTest, AnAggregationHasAPageForEachKindOfReward) {
    using enum EventRewardsType;
    // Only aggregation 1 has a standing, so the page of aggregation 2 shows rank 0. CurrentRank
    // holds points on a Point page, hence 1200 there and 8 on the Ranking page.
    const EventRanks ranks{{{1, 0}, {.Point = 1200, .Rank = 8}}};
    const auto main = EventAggregationBaseMaster::Get(1), daily = EventAggregationBaseMaster::Get(2);
    EXPECT_THAT(Describe(Extractor::GetInfoList(main, ranks)), ElementsAre(Pair(Point, 1200), Pair(Ranking, 8)));
    EXPECT_THAT(Describe(Extractor::GetInfoList(daily, ranks)), ElementsAre(Pair(Ranking, 0)));
    // A raid boss in the event replaces the Ranking page of the main aggregation, and rank 8 is
    // not carried over to the new page.
    OverrideRows<RaidBossMaster>(R"({"Id": 1, "EventId": 1})");
    EXPECT_THAT(Describe(Extractor::GetInfoList(main, ranks)), ElementsAre(Pair(Point, 1200), Pair(RaidBoss, 0)));
}

TEST_F(EventRewardsTest, ASetListThatHasNotBegunHasNoRewardsYet) {
    const auto count = [] { return Extractor::GetCurrentEventAggregations(*EventMaster::Get(1)).size(); };
    const size_t before = count();
    // The start lies a day ahead on the server's clock, so aggregation 2 drops out and the count
    // falls by one.
    OverrideRows<EventMedleySetlistMaster>(
        Format(R"({{"AggregationId": 2, "StartDate": {0}}})", Server().GetClock().Now().AddDays(1).Ticks()));
    EXPECT_EQ(count(), before - 1);
}

TEST_F(EventRewardsTest, ReceivedRewardsAreMarkedAndTheLastOneIsAtTheTop) {
    OpenRewards();
    Do({"expect \"2400\"", "expect \"2000Pt\""});
    // Leaves the screen so that coming back loads it with the new points: 2,400 + 1,800 = 4,200.
    // The last reward reached is then 4000Pt and the next 7500Pt, while 3000Pt lies above the
    // visible part.
    Run(SceneManager::LoadSceneAsync<StoryTopPresenter>());
    Server().EditPlayer(Player::Data()->Profile->Id,
                        [](LocalServer::Player& player) { AddEventPoints(player, 1, 1'800); });
    Run(SceneManager::BackAsync());
    Answer("Point Rewards", "Close"); // the server has just granted them
    Do({"expect \"4200\"", "expect \"4000Pt\"", "expect \"7500Pt\"", "absent \"3000Pt\""});
    Do({"expect Received"});
}

struct AllPlayersCase {
    int64_t total;
    // Null stands for a total at which no repeated reward has been reached yet.
    const char* achieved;
};

class RepeatedRewardTest : public EventRewardsTest, public testing::WithParamInterface<AllPlayersCase> {};

TEST_P(RepeatedRewardTest, CountsFromTheLastFixedReward) {
    // The fixed reward is due at 1,000,000 points, and the repeated one at each further 100,000.
    OverrideRows<EventAllPlayerRewardMaster>(R"([{"Id": 110302, "RequiredPoints": 1000000},
                                                 {"Id": 110303, "RequiredPoints": 100000}])");
    AnswerCall("IEventService/GetInfoAsync", ToMessagePack(EventInfo{.EventData = EventBingoData(),
                                                                     .TotalPlayersScoreData = {GetParam().total, ""}}));
    OpenRewards();
    // The page for the points of all players is the fourth, three taps to the right.
    Do({"tap RightArrow", "pause 1", "tap RightArrow", "pause 1", "tap RightArrow", "pause 1",
        "expect Every 100,000Pt thereafter."});
    Do({Format("{0} Achieved", GetParam().achieved ? "expect" : "absent")});
}

// 1,250,000 is 250,000 past the fixed reward, which makes two full steps of 100,000. 1,050,000 is
// only half a step past it, so nothing has been repeated.
INSTANTIATE_TEST_SUITE_P(, RepeatedRewardTest,
                         testing::Values(AllPlayersCase{1'250'000, "Achieved 2 times."},
                                         AllPlayersCase{1'050'000, nullptr}));

} // namespace
} // namespace Zav
