/*
 * Checks how a card's present skill or parameter is set against a new one, and how a member's own
 * effects are listed. The tests give a card a skill from a small table, hand it to a view made
 * from a built-in template, and read the labels back from the canvas. Several comparisons go to
 * the same view in turn, so rows left over from the one before would show up as errors.
 */
#include "client/app/ColorPreset.h"
#include "client/ui/cards/CardOverwriteComparator.h"
#include "client/ui/cards/EventGrowthMemberParametersView.h"
#include "framework/extensions/StringExtensions.h"
#include "tests/client/ui/WidgetTest.h"

namespace Zav {
namespace {

using Zarodor::Extensions::RemoveRichTextTag;

/// Skills: 1 scores 30 % for 7.5 s, 2 scores 40 % for 7 s, 3 restores tension, 4 has three effects.
class SkillComparisonTest : public WidgetTest {
  protected:
    SkillComparisonTest() {
        Tables::Fill<SkillMaster>(R"([
            {"Id": 0}, {"Id": 1, "ScoreUpRate": 30, "MinSeconds": 7.5, "MaxSeconds": 7.5},
            {"Id": 2, "ScoreUpRate": 40, "MinSeconds": 7, "MaxSeconds": 7},
            {"Id": 3, "MinRecoveryValue": 250, "MaxRecoveryValue": 250},
            {"Id": 4, "ScoreUpRate": 30, "MinSeconds": 7, "MaxSeconds": 7, "ComboSupportCount": 3,
             "GroupBonusCharacterIds": [1], "GroupBonusRates": [5]}])");
    }
    // Puts a fresh card 2 in the player's collection and lays the skill over its own, so the skill
    // under test does not depend on the card's row.
    static std::shared_ptr<Card> WithSkill(int skillId) {
        const auto card = Give(2);
        card->OverwriteParameter = CardOverwriteParameter{.SkillId = skillId};
        return card;
    }
    template <class T> T& Show(const std::string& path) {
        return AssetStore::BuiltIn()->Load<Template>(path)->template Instantiate<T>(&canvas.transform());
    }
    /// The rows that are shown, as texts.
    std::vector<std::string> Read() const {
        // Joins the labels of a row with bars and strips the colour tags, so that these texts
        // compare wording only.
        std::vector<std::string> rows;
        for (const auto& row : canvas.GetComponentsInChildren<CardOverwriteComparatorView>()) {
            std::string& text = rows.emplace_back();
            for (const auto& label : row->GetComponentsInChildren<Label>())
                text += (text.empty() ? "" : "|") + RemoveRichTextTag(label->Text());
        }
        return rows;
    }
};

TEST_F(SkillComparisonTest, ListsTheEffectsOfBothSkills) {
    auto& comparator = Show<CardOverwriteComparator>("ui/cards/CardOverwriteComparator");
    const auto card = WithSkill(1);
    comparator.CompareOverwriteSkill(card.get(), 2, {});
    EXPECT_THAT(Read(), testing::ElementsAre("Score UP|30%(7.5sec.)|Score UP|40%(7sec.)"));
    // With the flag off, the new side keeps the name of the effect but hides its value.
    comparator.CompareOverwriteSkill(card.get(), 2, {}, false);
    EXPECT_THAT(Read(), testing::ElementsAre("Score UP|30%(7.5sec.)|Score UP|---"));
    comparator.CompareOverwriteSkill(card.get(), 3, {});
    EXPECT_THAT(Read(), testing::ElementsAre("Score UP|30%(7.5sec.)|Restore Tension|250"));
    // The present skill has one effect and the new one more, so the second row is filled up with a
    // blank on the left.
    comparator.CompareOverwriteSkill(card.get(), 4, {});
    EXPECT_THAT(Read(),
                testing::ElementsAre("Score UP|30%(7.5sec.)|Score UP|30%(7sec.)", "No Skill|---|Link UP|Maximum 5%"));
    comparator.CompareOverwriteSkill(card.get(), 3, {}, true, nullptr, false);
    EXPECT_THAT(Read(), testing::ElementsAre("No Skill|---|Restore Tension|250")) << "for an empty slot";
    // Without a card there is nothing to compare, and the rows of the last call must go.
    comparator.CompareOverwriteSkill(nullptr, 2, {});
    EXPECT_TRUE(Read().empty());
}

TEST_F(SkillComparisonTest, ColoursEachNumberByItself) {
    auto& comparator = Show<CardOverwriteComparator>("ui/cards/CardOverwriteComparator");
    comparator.CompareOverwriteSkill(WithSkill(1).get(), 2, {});
    // Read with its tags this time. The rate rises from 30 to 40 and the time falls from 7.5 to 7,
    // so the two numbers in one label need different colours.
    const auto value = canvas.GetComponentsInChildren<Label>().back()->Text();
    using Zarodor::Extensions::SetColor;
    EXPECT_EQ(value,
              SetColor("40", ColorPreset::ParameterUp) + "%(" + SetColor("7", ColorPreset::ParameterDown) + "sec.)");
}

TEST_F(SkillComparisonTest, ShowsOneParameterOnBothSides) {
    auto& view = Show<CardOverwriteComparatorView>("ui/cards/CardOverwriteComparison");
    // Values are padded to four digits, and 0 stands for no value.
    view.CompareParameter(CardParameter::Technique, 90, 0);
    EXPECT_THAT(Read(), testing::ElementsAre("Technique|0090|---"));
    view.CompareParameter(CardParameter::Technique, 90, 120);
    EXPECT_EQ(canvas.GetComponentsInChildren<Label>().back()->Color(), ColorPreset::ParameterUp);
}

TEST_F(SkillComparisonTest, AMemberShowsItsOwnEffectsOnly) {
    auto& view = Show<EventGrowthMemberParametersView>("ui/cards/EventGrowthMemberParameters");
    const auto card = WithSkill(4);
    // The skill passed in counts, not the one laid over the card. Going from two effects to one
    // also shows that the second row is hidden again. The total is 100 + 20 + 3.
    for (auto [skillId, shown] : {std::pair(4, 2), {3, 1}}) {
        const SkillParameter skill(*card, {}, skillId);
        view.SetData(std::array{100, 20, 3}, &skill);
        EXPECT_EQ(TextAt("Total/Value"), "123");
        EXPECT_EQ(IsShown("First") + IsShown("Second"), shown);
    }
    EXPECT_EQ(TextAt("First/Value"), "250");
    view.SetEmpty();
    EXPECT_EQ(TextAt("Total/Value") + TextAt("Heart/Value"), "00");
    EXPECT_FALSE(IsShown("First"));
}

} // namespace
} // namespace Zav
