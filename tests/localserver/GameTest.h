/*
 * Prepares the content folder and master tables that a test server works with, and the means to
 * call it from a test that is not a coroutine. The constructor writes the economy, fills the
 * tables and then publishes them as a release, in this order, because the release copies the table
 * files as they are at that moment. `Run` drives the application until a call has ended, and the
 * other helpers build on it. A derived class has to set `client` before it uses them.
 */
#pragma once
#include "shared/masters/CardMaster.h"
#include "shared/masters/ChartMaster.h"
#include "shared/masters/CommonValueMaster.h"
#include "shared/masters/StaminaMaster.h"
#include "shared/masters/StockMaster.h"
#include "shared/masters/UserExpMaster.h"
#include "shared/masters/VoltageRecoverMaster.h"
#include "shared/services/ILoginService.h"
#include "shared/services/IUserService.h"
#include "tests/localserver/TestClient.h"
#include "tests/shared/TableTest.h"
#include "tools/pack/Release.h"

/// Tables of a small game, and a client that plays it.
class GameTest : public TableTest {
  protected:
    static constexpr int Diamond = 1, Drink = 501, Ticket = 601;
    static constexpr int EasyChart = 1100011, Chart = 1100014, VanticChart = 1100015;

    GameTest() {
        // The last entry of `NewPlayer` has no `Num` and counts as one ticket. The 10 diamonds of
        // `Live` are for each point of voltage used, so a live with 3 brings 30.
        engine::WriteFileSafely(content / "server/Economy.json", R"({
            "NewPlayer": [{"Category": "Stock", "Id": 1, "Num": 100}, {"Category": "Stock", "Id": 501, "Num": 2},
                          {"Category": "Stock", "Id": 601}],
            "CardsWithoutTutorial": [11, 12],
            "Live": [{"Category": "Stock", "Id": 1, "Num": 10}]})");
        // Voltage refills by itself up to 10, a point a minute. Items may raise it to 30 at most.
        Fill<Shared::StaminaMaster>(R"([{"Category": 1, "Name": "Voltage", "MaxCount": 10, "RecoverySeconds": 60,
                                         "MaxAllowCount": 30}])");
        Fill<Shared::StockMaster>(R"([{"Id": 1, "Name": "Diamond", "Category": "Diamond"}, {"Id": 601},
                                      {"Id": 501, "Category": "VoltageRecovery", "RecoveryAmount": 15}])");
        // The rows go by how often the player has recovered that day: the first time is free and
        // gives 1, the second costs 30 diamonds and gives 5.
        Fill<Shared::VoltageRecoverMaster>(
            R"([{"Id": 1, "Category": 1, "MinRecoveredCount": 1, "DiamondAmount": 0, "VoltageRecoverAmount": 1},
                {"Id": 2, "Category": 1, "MinRecoveredCount": 2, "DiamondAmount": 30, "VoltageRecoverAmount": 5}])");
        Fill<Shared::UserExpMaster>(R"([{"Level": 1}, {"Level": 2, "TotalExp": 30, "RecoveryVoltage": 4}])");
        // The game's day begins at 8 o'clock, and item 501 is the one used up when voltage is
        // topped up automatically.
        Fill<Shared::CommonValueMaster>(R"([{"Type": "UnlockVanticDefaultStockId", "Value": 601},
                                            {"Type": "GameLogicHours", "Value": 8},
                                            {"Type": "AutoLoopLiveRecoveryItemIds", "IntValues": [501]}])");
        Fill<Shared::ChartMaster>(
            R"([{"Id": 1100014, "Difficulty": "Expert"}, {"Id": 1100015, "Difficulty": "Vantic"},
                {"Id": 1100011, "Difficulty": "Easy", "AchieveId": 5}])");
        // Both rows belong to the easy chart through its `AchieveId`. The first clear brings 10
        // tickets and the third brings 100.
        Fill<Shared::ChartAchieveMaster>(
            R"([{"Id": 5, "Type": "ClearCount", "Value": 1, "RewardStockId": 601, "RewardAmount": 10},
                {"Id": 5, "Type": "ClearCount", "Value": 3, "RewardStockId": 601, "RewardAmount": 100}])");
        Fill<Shared::RarityMaster>(R"([{"Id": 1, "MaxLevels": [10]}])");
        Fill<Shared::CharacterMaster>(R"([{"Id": 7, "UnitId": 4}])");
        Fill<Shared::CardMaster>(
            R"([{"Id": 11, "CharacterId": 7, "RarityId": 1}, {"Id": 12, "CharacterId": 7, "RarityId": 1}])");

        // Takes every file of the folder, so the tables have to be filled by now.
        Packing::Release release(content);
        for (auto& table : std::filesystem::directory_iterator(engine::Folders::PersistentData() / "Master"))
            release.Add("Master/" + table.path().filename().string(), Packing::CopyOf(table.path()));
        Packing::Problems problems;
        release.Publish(problems);
    }

    template <class T> T Run(engine::Task<T> task) {
        // The task advances only with the frames run here, so it must be one that they can bring
        // to its end.
        while (!task.IsDone())
            application.RunFrame();
        // Fetches the result of the finished task without a coroutine. If the task failed, its
        // exception is thrown here, which `StatusOf` relies on.
        return task.operator co_await().await_resume();
    }
    /// The status that the call fails with, 0 for none.
    template <class T> int StatusOf(engine::Task<T> task) {
        // Only an `RpcError` becomes a status. Other exceptions pass through and fail the test.
        try {
            Run(std::move(task));
            return 0;
        } catch (const engine::RpcError& error) {
            return error.Code();
        }
    }
    // Also logs `client` in, since the answer carries the session that its later calls send.
    Shared::LoginResponse CreateUser() { return Run(Shared::ILoginService{client}.CreateUserAndLoginAsync({}, "")); }
    Shared::UserResponse GetUser() { return Run(Shared::IUserService{client}.GetFullUserInfoAsync()); }

    const std::filesystem::path content = engine::Folders::Home() / "content";
    std::shared_ptr<TestClient> client;
};
