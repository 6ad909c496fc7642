/*
 * Plays the outcome of a raid attack against an invented boss and checks which bonus popups come
 * up and which HP remains. The constructor supplies the boss's rows and pictures, and Attack
 * starts the module and returns while it is still running, so that the test can answer its popups.
 */
#include "client/live/results/events/LiveResultEventRaidModule.h"
#include "shared/masters/RaidBossMaster.h"
#include "shared/masters/RaidRewardMasters.h"
#include "tests/support/GameFixture.h"

namespace Zav {
namespace {

/// A boss with 100,000 HP, which gives a bonus at 80,000, 5,000 and 0.
class RaidResultTest : public GameFixture {
  protected:
    // The rows and picture names below repeat this id as text, so they have to change with it.
    static constexpr int Boss = 7001;

    RaidResultTest() {
        // Event 4 is also the one that Attack puts into the context. Doubled braces are literal
        // ones for Format.
        OverrideRows<RaidBossMaster>(
            Format(R"({{"Id": 7001, "EventId": 4, "Name": "Boss", "Hp": 100000, {0}}})", Always));
        OverrideRows<RaidBossHpBonusMaster>(R"([{"Id": 1, "AggregationId": 7001, "Hp": 80000, "Name": "first"},
                                                {"Id": 2, "AggregationId": 7001, "Hp": 5000, "Name": "second"},
                                                {"Id": 3, "AggregationId": 7001, "Hp": 0, "Name": "last"}])");
        OverrideRows<RaidBossHpBonusDetailMaster>(
            R"([{"Id": 1, "BonusId": 1, "Category": "Stock", "RewardId": 601, "Amount": 1},
                {"Id": 2, "BonusId": 2, "Category": "Stock", "RewardId": 601, "Amount": 2},
                {"Id": 3, "BonusId": 3, "Category": "Stock", "RewardId": 601, "Amount": 3}])");
        AddPicture("ondemand/event/raid_boss/Event_Raid_Result_BossName_7001.png");
        AddPicture("ondemand/event/raid_boss/raid_boss_result_7001.png");
    }

    /// Without a duration the player has returned to the screen.
    void Attack(RaidBossInfo boss, int damage, float duration = 0.3f) {
        const auto raid = std::make_shared<EventRaidData>();
        raid->TargetBossInfo = boss;
        raid->Damage = damage;
        const LiveResultEventContext context{EventMaster::Get(4), std::make_shared<LiveResultData>(), duration};
        // The captures are copies because the task outlives this call. Waiting for it here would
        // block on popups that the test has yet to answer.
        Hold([raid, context](Held) -> Task<> {
            const auto module = co_await SceneManager::LoadModuleAsync<LiveResultEventRaidModule>(
                [=](LiveResultEventRaidModule& loaded) { return loaded.InitializeAsync(raid, context); });
            co_await module->ShowAsync({});
            co_await module->AnimateResultAsync({});
        }).Forget();
    }
};

// The HP fell from 10,000 to 0, which passes 5,000 and 0. Adding the damage of 90,000 back to 0
// would wrongly pass 80,000 as well and bring up a third popup.
TEST_F(RaidResultTest, DamageBeyondTheLastHpPaysNoEarlierBonus) {
    Attack({.BossId = Boss, .Number = 3, .Hp = 0, .BeforeHp = 10'000}, 90'000);
    Answer("the bonus \"second\"", "Close");
    Answer("the bonus \"last\"", "Close");
    Do({"pause 1", "absent RewardListPopup", "expect \"0 / 100,000\""});
}

TEST_F(RaidResultTest, APlayerWhoReturnsSeesTheOutcomeWithoutItsPopups) {
    Attack({.BossId = Boss, .Number = 3, .Hp = 0, .BeforeHp = 10'000}, 90'000, 0);
    Do({"pause 3", "absent RewardListPopup", "expect \"0 / 100,000\""});
}

} // namespace
} // namespace Zav
