/*
 * Checks what a card icon displays, how it is cleared for another card or none, and how it answers
 * taps, holds and shine requests. The tests share one icon and card 2, and nearly everything goes
 * through SetDataAsync. Where only labels matter, the returned task is dropped and the labels are
 * read at once; where the picture matters, Run waits for the task first.
 */
#include "client/ui/cards/CardIcon.h"

#include "engine/ui/CanvasGroup.h"
#include "tests/client/ui/WidgetTest.h"

namespace Zav {
namespace {

using enum CardParameterType;
using MatchType = EventSpecificBonusMaster::MatchType;

class CardIconTest : public WidgetTest {
  protected:
    CardIcon& icon = Make<CardIcon>();
    const std::shared_ptr<Card> card = Give(2);
};

TEST_F(CardIconTest, ShowsTheNumberThatIsAskedFor) {
    card->Affection = 42;
    card->SkillLevel.Value = 3;
    const struct {
        CardParameterType type;
        std::string label, number;
        bool isMax;
    } cases[] = {{CardLevel, "Level", "1", true},       {Affection, "", "42", false},
                 {SkillName, "Level", "1", true},       {TotalValue, "", "600", false}, // it can still be limit-broken
                 {AcquisitionDate, "Level", "1", true}, {Param1, "", "200", false}};
    // One icon goes through all cases, so each must replace what the last one wrote. SkillName and
    // AcquisitionDate fall back to the level, 1. No frame runs between the call and the checks, so
    // the labels must be set before the task first waits.
    for (auto& [type, label, number, isMax] : cases) {
        SCOPED_TRACE(ToText(type));
        icon.SetDataAsync(card, {.ParameterType = type}).Forget();
        EXPECT_EQ(TextAt("LevelLabel"), label);
        EXPECT_EQ(TextAt("Parameter"), number);
        EXPECT_EQ(At("Parameter").GetComponent<Label>()->Color() != Color::White, isMax);
    }
    icon.SetDataAsync(card, {.ParameterType = SkillLevel}).Forget();
    EXPECT_EQ(TextAt("LevelLabel") + TextAt("Parameter"), "Skill Lv.3");
    icon.SetDataAsync(card, {.ShowParameter = false}).Forget();
    EXPECT_FALSE(IsShown("Parameter"));
}

TEST_F(CardIconTest, IsUsedAgainForOtherCards) {
    card->IllustType = CardIllustType::LimitBreak;
    card->LimitBreakCount = 1;
    card->StackCount = 2;
    Run([&](Held) { return icon.SetDataAsync(card); });
    icon.ShowEventSpecialScoreBonus(EventType::Rave, "+5%");
    // Card 2 with its limit-break illustration shows picture 102, while card 5 below shows plain
    // 5. One limit break marks the first star only.
    EXPECT_EQ(PictureAt("Icon"), 102);
    EXPECT_EQ(SpriteAt("Stars/A") + " " + SpriteAt("Stars/B"), "star_marked star");
    EXPECT_TRUE(IsShown("Stars/C") && !IsShown("Stars/D"));
    EXPECT_TRUE(IsShown("Stacks/B") && !IsShown("Stacks/C"));
    EXPECT_EQ(TextAt("BonusValue"), "+5%");

    Run([&](Held) { return icon.SetDataAsync(Give(5)); });
    EXPECT_EQ(PictureAt("Icon"), 5);
    EXPECT_EQ(SpriteAt("AttributeIcon") + " " + SpriteAt("UnitLogo"), "attribute_2 unit_0");
    // The bonus text came from a separate call, so setting a new card has to clear it too.
    EXPECT_FALSE(IsShown("Stacks/A") || IsShown("BonusValue"));

    EXPECT_TRUE(icon.SetDataAsync(nullptr).IsDone());
    EXPECT_FALSE(IsShown("Icon") || IsShown("RarityFrame"));
}

TEST_F(CardIconTest, ACardWithoutARowIsShownLikeNone) {
    // A copy keeps the changed id away from the player's own card.
    const auto unknown = std::make_shared<Card>(*card);
    unknown->Id = 987654;
    EXPECT_TRUE(icon.SetDataAsync(unknown).IsDone());
    EXPECT_FALSE(IsShown("Icon"));
}

TEST_F(CardIconTest, ShinesOnceItsPictureIsThere) {
    const auto shine = At("Icon").GetComponent<ShinyEffect>();
    const auto highlight = At("Highlight").GetComponent<CanvasGroup>();
    // Requested before there is a picture, the shine has to wait; SetDataAsync then starts it
    // without a second request.
    icon.PlayShinyEffect(MatchType::All);
    RunFrames(5);
    EXPECT_FALSE(shine->IsEnabled());

    Run([&](Held) { return icon.SetDataAsync(card); });
    RunFrames(5);
    EXPECT_TRUE(shine->IsEnabled());
    for (auto [match, shines, isHighlighted] : {std::tuple(MatchType::Attribute, true, true),
                                                {MatchType::Character, true, false},
                                                {MatchType::None, false, false}}) {
        icon.PlayShinyEffect(match);
        RunFrames(30);
        EXPECT_EQ(shine->IsEnabled(), shines) << ToText(match);
        EXPECT_EQ(highlight->Alpha() > 0, isHighlighted) << ToText(match);
    }
}

TEST_F(CardIconTest, ALongPressLeadsToTheDetailsOfOwnCards) {
    int clicks = 0, announced = 0;
    icon.OnClick().Subscribe([&] { ++clicks; });
    CardIcon::Settings settings{.ShowDetailOnHold = false, .OnBeforeOpenCardDetail = [&](auto& opened) {
                                    // The id is noted first, then the exception stops the details
                                    // from opening.
                                    announced = opened->Id;
                                    throw OperationCanceled(); // the test stays here
                                }};
    icon.SetDataAsync(card, settings).Forget();
    Tap("CardIcon");
    Tap("CardIcon", 40);
    settings.ShowDetailOnHold = true;
    icon.SetDataAsync(card, settings).Forget();
    // Holding must do nothing during a tutorial phase, even with ShowDetailOnHold set.
    Player::Edit().TutorialPhase = ValuesOf<TutorialPhase>().at(1);
    Tap("CardIcon", 40);
    EXPECT_EQ(announced, 0);

    Player::Edit().TutorialPhase = TutorialPhase::None;
    Tap("CardIcon", 40);
    EXPECT_EQ(announced, 2);
    // Only the first, short tap counts as a click; none of the three holds does.
    EXPECT_EQ(clicks, 1);
}

} // namespace
} // namespace Zav
