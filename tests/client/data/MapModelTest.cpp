/*
 * Checks which unread stories a map model marks as new, and on which map and at which place it
 * opens. The model combines the event, map and spot tables with the player's read episodes when it
 * is created, so tables and reads are set up first. Some tests use the shared instance, others a
 * model of their own, which starts from the current data.
 */
#include "client/data/map/MapModel.h"

#include "client/data/player/Player.h"
#include "shared/masters/CharacterMaster.h"
#include "shared/masters/EpisodeMaster.h"
#include "tests/shared/TableTest.h"

namespace Zav {
namespace {

/// Stories 1 and 2 can be told on a map that has a spot for two and a spot for one.
class MapModelTest : public TableTest {
  protected:
    MapModelTest() {
        Player::SetData(std::make_shared<UserResponse>());
        // Character 11 has 1 in its history, which makes both the same character for the model.
        Fill<CharacterMaster>(R"([{"Id": 1}, {"Id": 2}, {"Id": 3}, {"Id": 11, "IdHistories": [1, 11]}])");
        FillForEver<EpisodeMaster>({R"("Category": "Map", "Id": 1)", R"("Category": "Map", "Id": 2)"});
        FillForEver<MapMaster>({R"("Id": 1)"});
        FillForEver<MapSpotMaster>({R"("MapId": 1, "SpotId": 1, "Position1X": 1, "Position2X": 2)",
                                    R"("MapId": 1, "SpotId": 2, "Position1X": 3)"});
    }

    // Rows are passed without braces; this adds them, along with a date range that contains the
    // present. At least one row is needed, since the opening bracket comes with the first.
    template <class Row> static void FillForEver(std::initializer_list<std::string> rows) {
        std::string json;
        for (const std::string& row : rows)
            json += (json.empty() ? "[{" : ",{") + row + R"(, "StartDate": 0, "EndDate": 3155378975999999999})";
        Fill<Row>(json + "]");
    }
    static void Read(int id) {
        Player::Edit().Episodes.push_back({EpisodeCategory::Map, id, EpisodeStatus::ReadCompleted, ""});
    }
};

TEST_F(MapModelTest, UnreadMarksDisappearWhenTheModelIsRecreated) {
    Fill<MapEventMaster>(R"([{"Id": 1, "CharacterIds": [1, 2]}])");
    // Characters 1 and 2 share one story, so just one of them carries the mark.
    EXPECT_EQ(std::ranges::count_if(MapModel::Instance().GetAllCharacterData(), &MapCharacterData::IsNew), 1);
    Read(1);
    EXPECT_TRUE(MapModel::Instance().HasNew());
    MapModel::DeleteInstance();
    EXPECT_FALSE(MapModel::Instance().HasNew());
    EXPECT_EQ(MapModel::Instance().GetAllCharacterData().size(), 2u);
}

TEST_F(MapModelTest, AStoryWithoutASpotIsNotMarkedAsNew) {
    // Story 1 is read, so a mark can come from story 2 alone. In the first case its three
    // characters fit no spot, and in the second map 9 isn't in the table.
    Read(1);
    for (const auto& [events, hasNew] : std::initializer_list<std::pair<const char*, bool>>{
             {R"([{"Id": 2, "CharacterIds": [1, 2, 3]}])", false},
             {R"([{"Id": 2, "MapId": 9, "CharacterIds": [1]}])", false},
             // For the same character, a birthday comes before unread stories, and those before the others.
             {R"([{"Id": 1, "EventType": "Birthday", "CharacterIds": [11]}, {"Id": 2, "CharacterIds": [1]}])", false},
             {R"([{"Id": 1, "CharacterIds": [11]}, {"Id": 2, "CharacterIds": [1]}])", true}}) {
        Fill<MapEventMaster>(events);
        EXPECT_EQ(MapModel().HasNew(), hasNew) << events;
    }
}

TEST_F(MapModelTest, ReadingClearsTheMarksOfOneSpot) {
    Fill<MapEventMaster>(
        R"([{"Id": 1, "EventType": "Special", "CharacterIds": [1, 2]}, {"Id": 2, "CharacterIds": [3]}])");
    MapModel model;
    const auto symbol = model.GetSymbolData().at(0);
    EXPECT_EQ(model.NewCount(), 2);
    // Spot 1 has positions 1 and 2, and the view starts at their middle, 1.5.
    EXPECT_EQ(model.StartAxis, Vector2(1.5f, 280));

    model.SetReadInSpot(1);
    model.ChangeMapId(1);
    EXPECT_EQ(model.NewCount(), 1);
    EXPECT_EQ(model.StartAxis, Vector2(3, 280)); // the story that is still unread
    model.SetReadInSpot(2);
    EXPECT_FALSE(symbol->IsNew());
}

TEST_F(MapModelTest, ABirthdayOpensTheCafeBeforeAForcedMap) {
    FillForEver<MapMaster>({R"("Id": 1)", R"("Id": 2, "ForceDefaultMap": true, "HideMapId": 1)", R"("Id": 61)"});
    FillForEver<MapSpotMaster>({R"("MapId": 61, "SpotId": 1, "Position1X": 1)"});
    Fill<MapEventMaster>(R"([{"Id": 1, "MapId": 61, "EventType": "Birthday", "CharacterIds": [1]}])");
    // Map 2 is the forced default, yet the unread birthday on map 61 wins until it is read. Map 2
    // also hides map 1, which leaves two symbols.
    EXPECT_EQ(MapModel().CurrentMapId, 61);
    EXPECT_EQ(MapModel().GetSymbolData().size(), 2u);
    Read(1);
    EXPECT_EQ(MapModel().CurrentMapId, 2);
}

} // namespace
} // namespace Zav
