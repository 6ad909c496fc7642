/*
 * Starts and finishes sets in the DJ simulator and checks what they cost and pay. Voltage is taken
 * at the start and given back by a later request if no song of the set was heard, so the tests
 * follow the balance from one call to the next. Clears are counted on a single chart before and
 * after a set.
 */
#include "shared/masters/ChartMaster.h"
#include "shared/masters/MissionMasters.h"
#include "shared/services/ILiveService.h"
#include "tests/localserver/SampleServerTest.h"

using namespace LocalServer;

namespace {

constexpr int Song = 110002, SongChart = 1100021;

class DJSetTest : public SampleServerTest {
  protected:
    DJSetTest() {
        server->SetVeteran(true);
        CreateUser();
        // A known balance of 10 lets the tests below name exact amounts.
        server->EditPlayer(1, [](Player& player) { player.SetStamina(StaminaCategory::Voltage, 10); });
    }
    ILiveService service() { return ILiveService{client}; }
    int64_t Start(int voltage) { return Run(service().StartDJSimulatorAsync(voltage, 1, 1)).PlayIdx; }
    int GetVoltage() {
        int voltage = 0;
        server->EditPlayer(1, [&](Player& player) { voltage = player.GetStamina(StaminaCategory::Voltage); });
        return voltage;
    }
    int CountClears() {
        // The records are copied, since the iterator found below must outlive the temporary user.
        const auto records = GetUser().ChartClearInfos;
        const auto found = records.find(SongChart);
        return found == records.end() ? 0 : found->second->ClearCount;
    }
};

TEST_F(DJSetTest, PaysLikeALiveAndOnlyOnce) {
    // Taken first because a veteran may already have clears on this chart.
    const int before = CountClears();
    const int64_t id = Start(2);
    EXPECT_EQ(GetVoltage(), 8);
    // The song is in the set twice, but its clear count may rise by one only.
    const DJSimulatorFinishRequest finish{.PlayIdx = id, .MusicIds = {Song, 110001, Song}, .IsEnded = true};
    const LiveResult result = Run(service().FinishDJSimulatorAsync(finish));
    EXPECT_FALSE(result.Rewards.empty());
    EXPECT_EQ(result.Cards.size(), 4);
    EXPECT_EQ(CountClears(), before + 1) << "although it was played twice";
    EXPECT_EQ(RefusalOf(service().FinishDJSimulatorAsync(finish)), ApiStatusCode::LiveAlreadyEnded);
}

TEST_F(DJSetTest, CostsNothingWhenNoSongBegan) {
    Start(3);
    EXPECT_EQ(GetVoltage(), 7);
    // The next start returns the 3 of the unheard set and takes its own 1: 7 + 3 - 1 = 9.
    const int64_t second = Start(1); // the first did not load
    EXPECT_EQ(GetVoltage(), 9);
    // Saving an empty list of songs also ends the set without cost, so the 1 comes back.
    Run(service().SaveDJSimulatorMusicAsync(second, {}));
    EXPECT_EQ(GetVoltage(), 10);

    const int64_t third = Start(3);
    // Once a play is logged, the voltage is spent. The next start costs 0 and returns nothing,
    // which leaves 10 - 3 = 7.
    Run(service().LogDJSimulatorPlayAsync({.PlayIdx = third}));
    Start(0);
    EXPECT_EQ(GetVoltage(), 7) << "a song of the third was heard";
}

TEST_F(DJSetTest, TakesASongWithoutAChart) {
    constexpr int WithoutChart = 990004;
    const int before = CountClears();
    const LiveResult result =
        Run(service().FinishDJSimulatorAsync({.PlayIdx = Start(1), .MusicIds = {WithoutChart, Song}}));
    // The song without a chart does not fail the set. It just gets no clear info, while the other
    // song is counted as usual.
    EXPECT_EQ(result.ClearInfos.size(), 1);
    EXPECT_EQ(CountClears(), before + 1);
}

} // namespace
