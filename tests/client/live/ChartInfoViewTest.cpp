#include "client/live/prelive/deckselect/ChartInfoView.h"

#include "client/scenes/grades/GradeData.h"
#include "client/scenes/grades/GradeSaveData.h"
#include "shared/live/LiveModes.h"
#include "shared/masters/EventMedleySetlistMaster.h"
#include "shared/masters/GradeMusicListMaster.h"
#include "tests/client/ui/WidgetTest.h"

namespace Zav {
namespace {

using testing::ElementsAre;

/// Chart n is of song n, has the level n and a jacket that is n wide.
class ChartInfoViewTest : public WidgetTest {
  protected:
    ChartInfoViewTest() {
        std::string songs, charts;
        for (int id = 2; id <= 5; ++id) {
            songs += Format(R"(, {{"Id": {0}, "Name": "Song {0}", "UnitId": 1, {1}}})", id, Running());
            charts += Format(R"(, {{"Id": {0}, "MusicPrimaryKey": {0}, "Difficulty": "Hard", "Level": {0}}})", id);
        }
        Tables::Fill<MusicMaster>("[" + songs.substr(2) + "]");
        Tables::Fill<ChartMaster>("[" + charts.substr(2) + "]");
        Tables::Fill<GradeMusicListMaster>(
            R"([{"Id": 1, "Name": "First Grade", "Charts": [2, 3, 4, 5], "IsHidden": [1, 1, 1, 1]}])");
    }

    void Show(const std::vector<int>& chartIds) {
        live->Charts.clear();
        for (int id : chartIds)
            live->Charts.push_back(ChartModel::Create(ChartMaster::Get(id)));
        view.SetData(live);
        view.UpdateEventMedleySpecificView();
        RunFrames(10);
    }
    std::vector<int> Jackets() const {
        return {PictureAt("Jackets/A"), PictureAt("Jackets/B"), PictureAt("Jackets/C"), PictureAt("Jackets/D")};
    }

    ChartInfoView& view = Make<ChartInfoView>();
    const std::shared_ptr<LiveStartInfo> live = std::make_shared<LiveStartInfo>();
};

TEST_F(ChartInfoViewTest, OneChart) {
    Tables::Fill<MusicOverwriteMaster>(R"([{"Id": 1, "MusicId": 3, "Name": "???", )" + Running() + "}]");
    Show({3});
    EXPECT_EQ(TextAt("Title"), "Song 3");
    EXPECT_EQ(TextAt("DifficultyName") + TextAt("Level") + SpriteAt("Difficulty"), "HARD3hard");
    EXPECT_EQ(PictureAt("Jacket"), 3);
    EXPECT_FALSE(IsShown("MedleyInfo"));

    live->ChampionshipInfo = std::make_shared<ChampionshipSetlistStatus>();
    Show({3});
    EXPECT_EQ(TextAt("Title"), "???");
}

TEST_F(ChartInfoViewTest, AMedleyInItsOrder) {
    Show({5, 2, 4});
    EXPECT_EQ(TextAt("MedleyTitle"), "Medley Live");
    EXPECT_EQ(TextAt("MedleyLevels"), "5→2→4");
    EXPECT_THAT(Jackets(), ElementsAre(5, 2, 4, 0));
    EXPECT_FALSE(IsShown("NormalInfo") || IsShown("SetlistBonus"));
}

TEST_F(ChartInfoViewTest, TheLongNameOfAMedleyRuns) {
    Tables::Fill<EventMedleySetlistMaster>(
        R"([{"AggregationId": 1, "Name": "From the last ferry to the first light"}])");
    live->SetlistMaster = EventMedleySetlistMaster::Get(1);
    Show({2, 3});
    RunFrames(90);
    EXPECT_LT(At("MedleyTitle/Text").rect().AnchoredPosition().x, 0);
    EXPECT_FALSE(IsShown("SetlistBonus"));
}

TEST_F(ChartInfoViewTest, ASetListShowsItsBonus) {
    Tables::Fill<ParameterBonusMaster>(R"([{"Id": 1, "Value": 10}, {"Id": 2, "Value": 25}])");
    Tables::Fill<EventMedleySetlistMaster>(R"([{"AggregationId": 1, "Name": "Night set",
        "SpecificBonusCharacterIds": [3], "CharacterMatchParameterBonusId": 1,
        "BonusCardIds": [7, 8], "CardMatchParameterBonusIds": [2, 1]}])");
    live->SetlistMaster = EventMedleySetlistMaster::Get(1);
    Show({2, 3});
    view.UpdateEventMedleySpecificView(); // after each change of the deck
    Tap("SetlistBonus/InfoButton");
    EXPECT_THAT(ReadPopup(),
                ElementsAre("Night set", "Characters", "Name 3", "+10%", "Member", "+25%", "+10%", "Close"));
}

TEST_F(ChartInfoViewTest, AGradeIsSummedUpWhenItsRunIsOver) {
    live->GradeMaster = GradeMusicListMaster::Get(1);
    GradeData::Current().StartInfos.resize(4);
    for (auto [index, life, isOver] :
         {std::tuple(0, 100, false), {0, 0, false}, {1, 1, false}, {1, 0, true}, {3, 9, true}}) {
        GradeData::Current().MusicCount = index;
        GradeData::Current().Life = life;
        Show({2 + index});
        EXPECT_EQ(IsShown("NormalInfo"), !isOver) << index << " " << life;
        EXPECT_EQ(TextAt("MedleyTitle") + TextAt("MedleyLevels"), isOver ? "First Grade2→3→4→5" : "");
    }
    EXPECT_EQ(SpriteAt("Mode"), "medal");
}

TEST_F(ChartInfoViewTest, AGradeKeepsTheSecretOfChartsThatWereNeverReached) {
    auto reached = GradeSaveData::Load();
    reached.Discover(1, 2);
    reached.Save();
    live->GradeMaster = GradeMusicListMaster::Get(1);
    Show({2, 3, 4, 5});
    EXPECT_THAT(Jackets(), ElementsAre(2, 3, 4, HiddenJacket));
}

} // namespace
} // namespace Zav
