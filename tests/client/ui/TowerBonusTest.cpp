/*
 * Checks the list of bonuses that a tower or a raid boss grants, by filling a master by hand and
 * reading the texts of the view made from it.
 */
#include "client/ui/decks/bonus/TowerBonusView.h"
#include "shared/masters/ParameterBonusMaster.h"
#include "shared/masters/RaidBossMaster.h"
#include "shared/masters/TowerMaster.h"
#include "tests/client/ui/WidgetTest.h"

namespace Zav {
namespace {

class TowerBonusTest : public WidgetTest {
  protected:
    TowerBonusTest() {
        // Row 3 has no value and so serves as a bonus of 0 %, whose section must be left out.
        Tables::Fill<ParameterBonusMaster>(R"([{"Id": 1, "Value": 10}, {"Id": 2, "Value": 25}, {"Id": 3}])");
    }
    template <class T> std::vector<std::string> Show(const T& master) {
        const auto view = AssetStore::BuiltIn()->Load<Template>("ui/decks/TowerBonusView");
        auto& list = view->template Instantiate<TowerBonusView>(&canvas.transform());
        // The two frames let the list settle before its labels are read. Empty labels are skipped,
        // and the view is destroyed afterwards so that the next call starts on an empty canvas.
        list.SetData(master);
        RunFrames(2);
        std::vector<std::string> texts;
        for (const auto& label : list.template GetComponentsInChildren<Label>())
            if (!label->Text().empty())
                texts.push_back(label->Text());
        list.gameObject().Destroy();
        return texts;
    }
};

TEST_F(TowerBonusTest, ListsMembersCharactersAndStyles) {
    TowerMaster tower;
    tower.SpecificBonusCharacterIds = {1};
    tower.CharacterMatchParameterBonusId = 1;
    tower.BonusAttributeIds = {2};
    tower.AttributeMatchParameterBonusId = 2;
    EXPECT_THAT(Show(tower), testing::ElementsAre("Characters", "Name 1", "+10%", "Style", "Pulse", "+25%"));

    tower.CharacterMatchParameterBonusId = 3; // of 0 %
    EXPECT_THAT(Show(tower), testing::ElementsAre("Style", "Pulse", "+25%"));
    tower.BonusAttributeIds.clear();
    EXPECT_EQ(Show(tower).size(), 1u) << "only the message that there is none";

    RaidBossMaster boss;
    boss.BonusCardIds = {2, 3};
    // Cards and bonuses are paired by position: card 2 gets +10% and card 3 gets +25%, which makes
    // the count 1 + 1.
    boss.CardMatchParameterBonusIds = {1, 2};
    const auto texts = Show(boss);
    EXPECT_EQ(texts.front(), "Member");
    EXPECT_EQ(std::ranges::count(texts, "+10%") + std::ranges::count(texts, "+25%"), 2);
}

} // namespace
} // namespace Zav
