#include "client/data/map/QuestMapModel.h"

#include "engine/core/Base64.h"
#include "framework/serializers/JsonUtilitySerializer.h"
#include "tests/shared/TableTest.h"

namespace Zav {
namespace {

constexpr const char* ForEver = R"("StartDate": 0, "EndDate": 3155378975999999999)";

/// Tour 1 has four blocks and tour 2 one; tour 3 is over.
class QuestMapModelTest : public TableTest {
  protected:
    QuestMapModelTest() {
        using namespace Zarodor::SaveData;
        SaveDataManager::SetCipher(ToBase64("sixteen letters!"), {});
        SaveDataManager::SetSerializer<Zarodor::Serializers::JsonUtilitySerializer>();
        FillMaps("");
        Fill<QuestBlockMaster>(R"([{"Id": 11, "MapId": 1, "Order": 1}, {"Id": 12, "MapId": 1, "Order": 2},
            {"Id": 13, "MapId": 1, "Order": 3}, {"Id": 14, "MapId": 1, "Order": 4}, {"Id": 21, "MapId": 2, "Order": 1},
            {"Id": 31, "MapId": 3, "Order": 1}])");
        QuestMapSaveData::Delete();
    }
    static void FillMaps(const std::string& firstTerm) {
        Fill<QuestMapMaster>(R"([{"Id": 1, )" + (firstTerm.empty() ? ForEver : firstTerm) + R"(}, {"Id": 2, )" +
                             ForEver + R"(}, {"Id": 3, "StartDate": 0, "EndDate": 1}])");
    }
    static QuestMapModel::Status Cleared(int first, int second = 0) {
        return {{1, 3, first}, {2, 5, second}, {3, 9, 0}};
    }
    static void Open(QuestMapModel& model, QuestMapModel::Status status, bool returnFromResult = false) {
        model.SetQuestMapMasters();
        model.SetStatus(std::move(status), returnFromResult);
    }
};

TEST_F(QuestMapModelTest, ChoosesATour) {
    QuestMapModel fresh(nullptr);
    Open(fresh, Cleared(0));
    EXPECT_EQ(fresh.CurrentMap->Id, 2) << "with the most plays";
    EXPECT_EQ(fresh.QuestMapMasters.size(), 2u);

    QuestMapModel requested(QuestMapMaster::Get(1));
    Open(requested, Cleared(4));
    EXPECT_EQ(requested.CurrentMap->Id, 1) << "although it is completed";
    EXPECT_EQ(requested.SelectedMapIndex(), 1) << "it is listed last";

    QuestMapModel again(nullptr);
    Open(again, Cleared(0));
    EXPECT_EQ(again.CurrentMap->Id, 1) << "the last one";
}

TEST_F(QuestMapModelTest, ForgetsARequestedTourThatIsOver) {
    QuestMapModel model(QuestMapMaster::Get(3));
    Open(model, Cleared(0));
    EXPECT_EQ(model.CurrentMap->Id, 2);
    Open(model, Cleared(0), true);
    EXPECT_EQ(model.CurrentMap->Id, 2) << "also after the next live";
}

TEST_F(QuestMapModelTest, SelectsTheNextBlockOrTheLastChoice) {
    for (const auto& [cleared, saved, selected] :
         std::vector<std::tuple<int, int, int>>{{0, 2, 0}, {2, 0, 2}, {3, 1, 1}, {4, 1, 1}, {4, -1, 3}, {4, 9, 3}}) {
        QuestMapSaveData record;
        if (saved >= 0)
            record.SaveQuestMap(1, saved);
        else
            QuestMapSaveData::Delete();
        QuestMapModel model(QuestMapMaster::Get(1));
        Open(model, Cleared(cleared));
        EXPECT_EQ(model.SelectedIndex, selected) << cleared << ' ' << saved;
    }
}

TEST_F(QuestMapModelTest, NoticesWhatALiveHasChanged) {
    QuestMapModel model(QuestMapMaster::Get(1));
    Open(model, Cleared(2));
    Open(model, Cleared(3), true);
    EXPECT_TRUE(model.NeedsProceedBlock);
    EXPECT_FALSE(model.JustCompletedMap);
    EXPECT_EQ(model.CurrentBlock().Status, QuestBlockUnlockStatus::Unlocked) << "as it was before the live";
    model.UpdateCurrentData();
    model.ResetProceedBlockFlag();
    model.SelectBlock(3);

    Open(model, Cleared(4), true);
    EXPECT_FALSE(model.NeedsProceedBlock);
    EXPECT_TRUE(model.JustCompletedMap);
    EXPECT_EQ(model.SelectedMapIndex(), 0) << "it keeps its place for now";
    Open(model, Cleared(4));
    EXPECT_FALSE(model.JustCompletedMap);
    EXPECT_EQ(model.SelectedMapIndex(), 1);
}

TEST_F(QuestMapModelTest, ATourThatEndsStaysWhileItIsShown) {
    QuestMapModel model(QuestMapMaster::Get(1));
    Open(model, Cleared(1));
    FillMaps(R"("StartDate": 0, "EndDate": 1)");
    Open(model, {{2, 5, 0}}, true);
    EXPECT_EQ(model.CurrentMap->Id, 1);
    EXPECT_EQ(model.SelectedMapIndex(), 0);
    QuestMapModel next(nullptr);
    Open(next, {{2, 5, 0}});
    EXPECT_EQ(next.CurrentMap->Id, 2);
    EXPECT_FALSE(QuestMapSaveData::Load().QuestMapIds.contains(1));
}

/// A tour that begins anew while the player is elsewhere must not keep a block that is closed again.
TEST_F(QuestMapModelTest, ShowsFreshDataWithoutAResult) {
    QuestMapModel model(QuestMapMaster::Get(1));
    Open(model, Cleared(2));
    Open(model, Cleared(0));
    EXPECT_EQ(model.SelectedIndex, 0);
    EXPECT_EQ(model.BlockData[1].Status, QuestBlockUnlockStatus::Locked);
}

} // namespace
} // namespace Zav
