/*
 * Checks what each kind of block does to a growth run when it is reached. MoveOnto rewrites the
 * run so that the next card goes one step onto a block of the wanted kind, and keeps the map from
 * just before the move. The helpers compare that map with the answer and take out the training by
 * the card, which leaves the effect of the block. Where a block picks one of several effects, the
 * test repeats the move until it has seen each of them. The last tests choose from the treasure
 * that a reward block offers.
 */
#include "shared/masters/GrowthSpecificBonusMaster.h"
#include "tests/localserver/features/growth/GrowthServerTest.h"

using namespace LocalServer;

namespace {

using Category = GrowthBlockCategory;
using Type = GrowthBlockEffectType;

/// A run whose next move goes one step.
class GrowthBlocksTest : public GrowthServerTest {
  protected:
    GrowthBlocksTest() { Start(); }

    /// Puts the run before a block of this kind, and plays a card.
    GrowthMoveResult MoveOnto(Category category) {
        // From position 0 a card with a move count of 1 lands on block 1, whose kind is set here.
        // The check flag and the treasure are cleared because a choice left open by an earlier
        // call would make the server refuse the move. Levels and field effects are kept, so a test
        // can prepare them beforehand.
        Edit([=](Player& player) {
            GrowthRun& run = RequireGrowthRun(player, Event);
            run.position = 0;
            run.check = GrowthCheckFlag::None;
            run.treasure.reset();
            run.blocks[1].Category = category;
            run.hand[0].MoveCount = 1;
        });
        // Read after the edit and before the move, so that it describes exactly the run from which
        // the card is played.
        before = Map();
        return Run(Service().MoveToAsync(Event, before.Hands[0].CardId));
    }
    /// What the members gain by the card alone.
    int Training(const GrowthMember& member) {
        // Uses the field effects from before the move, because a bonus that this move brings does
        // not count for its own training. The value applies to each parameter that the card
        // trains, hence the product with their number.
        const GrowthActionCard& card = before.Hands[0];
        const double bonus = GetTrainingBonus(before.FieldEffects);
        return card.GetEffectValue(member, GrowthSpecificBonusMaster::Get(Event).get(), bonus) *
               int(card.GetMemberCardParameters(GetUser()).size());
    }
    /// The factor by which the block has changed a member.
    double ChangeOf(const GrowthMoveResult& after, int cardId) {
        // Divides the new total by the old total plus the training. For example, a member with
        // 1000 who gains 100 by the card and then has 1210 gives 1.1. It compares with the latest
        // MoveOnto only, and cardId must be a member of the run.
        const auto old = std::ranges::find(before.Members, cardId, &GrowthMember::CardId);
        const auto now = std::ranges::find(after.Members, cardId, &GrowthMember::CardId);
        return double(now->TotalValue()) / (old->TotalValue() + Training(*old));
    }

    GrowthMapStatus before;
};

TEST_F(GrowthBlocksTest, GreenBlocksHelpInThreeWays) {
    std::set<Type> seen;
    // The effect is drawn anew on each move, so up to 60 moves are made to meet all three. The
    // loop ends early once they have been seen.
    for (int i = 0; i < 60 && seen.size() < 3; ++i) {
        const GrowthMoveResult after = MoveOnto(Category::Green);
        // More training is a field effect that lasts, so it appears at the end of FieldEffects and
        // not among the triggered ones. The other two kinds act at once.
        if (after.TriggeredEffects.empty()) {
            EXPECT_EQ(after.FieldEffects.back().Detail.ToTrainingBonusValue(), 1.5);
            EXPECT_EQ(after.FieldEffects.back().Remain, 3);
            seen.insert(Type::TrainingBonus);
            continue;
        }
        const auto& [effect, cardId] = after.TriggeredEffects.at(0);
        seen.insert(effect.EffectType);
        // The small tolerance leaves room for rounding to whole parameters. In the other case a
        // card gains one level, and one that stands at level 10 stays there.
        if (effect.EffectType == Type::AllExp)
            EXPECT_NEAR(ChangeOf(after, cardId), 1.1, 0.005);
        else
            EXPECT_EQ(after.Hands[1].Level, std::min(before.Hands[1].Level + 1, 10));
    }
    EXPECT_EQ(seen.size(), 3u);
}

TEST_F(GrowthBlocksTest, RedBlocksCostAMemberOrACardAFew) {
    std::set<Type> seen;
    for (int i = 0; i < 60 && seen.size() < 2; ++i) {
        // Level 5 is restored before each move, so that the card always has levels to lose however
        // often the loop has hit it.
        Edit([](Player& player) { RequireGrowthRun(player, Event).hand[1].Level = 5; });
        const GrowthMoveResult after = MoveOnto(Category::Red);
        const auto& [effect, cardId] = after.TriggeredEffects.at(0);
        seen.insert(effect.EffectType);
        EXPECT_FALSE(effect.IsBuff());
        if (effect.EffectType == Type::AllExp)
            EXPECT_NEAR(ChangeOf(after, cardId), 0.95, 0.005);
    }
    EXPECT_EQ(seen.size(), 2u);

    // With the whole hand at level 1 there is nothing left to lose, and no card may fall below
    // that.
    Edit([](Player& player) {
        for (GrowthActionCard& card : RequireGrowthRun(player, Event).hand)
            card.Level = 1;
    });
    for (const GrowthActionCard& card : MoveOnto(Category::Red).Hands)
        EXPECT_GE(card.Level, 1);
}

TEST_F(GrowthBlocksTest, MoreTrainingLastsForThreeMoves) {
    Edit([](Player& player) {
        RequireGrowthRun(player, Event).effects = {
            {{Type::TrainingBonus, GrowthEffectTargetType::All, 0, 5000, GrowthEffectTypeOperator::Rate}, 3, 1}};
    });
    // The bonus is set once and MoveOnto leaves it alone, so it runs out over the three moves. A
    // change of about 1 means that the training with the bonus explains the whole gain. This holds
    // for the third move too: the effect is still there before it and gone after it.
    for (const int left : {2, 1, 0}) {
        const GrowthMoveResult after = MoveOnto(Category::White);
        EXPECT_EQ(before.FieldEffects.size(), 1u);
        EXPECT_NEAR(ChangeOf(after, before.Members[0].CardId), 1, 0.001);
        EXPECT_EQ(after.FieldEffects.size(), left > 0 ? 1u : 0u);
    }
}

TEST_F(GrowthBlocksTest, SomebodyOnTheWayTurnsTheNextWhiteBlocksGreen) {
    const GrowthMoveResult after = MoveOnto(Category::Character);
    std::vector<int> changed;
    // The answer lists the changed blocks by their index. Each must have been white before and be
    // green on the stored map, so the change is kept and not only shown.
    for (const auto& [index, block] : after.AffectedBlocks) {
        changed.push_back(index);
        EXPECT_EQ(before.Blocks[size_t(index)].Category, Category::White);
        EXPECT_EQ(Map().Blocks[size_t(index)].Category, Category::Green);
    }
    EXPECT_EQ(changed, (std::vector{3, 5, 7}));
    EXPECT_EQ(after.TriggeredEffects.at(0).Detail.EffectType, Type::BlockChange);
}

TEST_F(GrowthBlocksTest, AChangingBlockActsAsWhatItBecomes) {
    std::set<Category> seen;
    for (int i = 0; i < 60 && seen.size() < 3; ++i) {
        // The block is set back to Condition on each call, so one run is enough to see it become
        // red, green and reward.
        const GrowthMoveResult after = MoveOnto(Category::Condition);
        const auto& [index, block] = *after.AffectedBlocks.begin();
        EXPECT_EQ(index, 1);
        seen.insert(block.Category);
        // Only when the block turns into a reward may there be a treasure, and then the run must
        // wait for the choice.
        EXPECT_EQ(after.TreasureCandidate.has_value(), block.Category == Category::Reward);
        EXPECT_EQ(Map().CheckFlag == GrowthCheckFlag::TreasureCheck, block.Category == Category::Reward);
        EXPECT_FALSE(after.TriggeredEffects.empty() && after.FieldEffects.empty());
    }
    EXPECT_EQ(seen, (std::set{Category::Red, Category::Green, Category::Reward}));
}

// ---- treasures

TEST_F(GrowthBlocksTest, ATreasureIsChosenOnceBeforeTheRunGoesOn) {
    const GrowthTreasureCandidate treasure = *MoveOnto(Category::Reward).TreasureCandidate;
    const Reward& item = treasure.TreasureSelections.at(0).Reward;
    const int held = Held(item.Id);
    // Reads the map on each call, so the card it plays is one that is in the hand at that time.
    const auto move = [this] { return Service().MoveToAsync(Event, Map().Hands[0].CardId); };
    EXPECT_NE(StatusOf(move()), 0);
    // The size of the list is the first index past its end and -1 the last one before its start,
    // so both borders are covered.
    EXPECT_NE(StatusOf(Service().SelectTreasure(Event, int(treasure.TreasureSelections.size()))), 0);
    EXPECT_NE(StatusOf(Service().SelectTreasure(Event, -1)), 0);

    // The inventory in the answer holds the new total. The second choice must be refused, and the
    // stock is read again to show that the refusal granted nothing.
    EXPECT_EQ(Run(Service().SelectTreasure(Event, 0)).Inventory.Stocks.at(item.Id), held + item.Num);
    EXPECT_NE(StatusOf(Service().SelectTreasure(Event, 0)), 0);
    EXPECT_EQ(Held(item.Id), held + item.Num);
    EXPECT_FALSE(Map().UnselectedTreasureCandidate);
    EXPECT_EQ(StatusOf(move()), 0);
}

TEST_F(GrowthBlocksTest, AChosenSkillStaysWithItsMember) {
    // The last selection is the skill, while the first is an item. The parameters of the target
    // member already include the training of this move, so the stored ones must be equal to them:
    // choosing a skill changes nothing else.
    const GrowthTreasureCandidate treasure = *MoveOnto(Category::Reward).TreasureCandidate;
    const int last = int(treasure.TreasureSelections.size()) - 1;
    const TreasureSelection& skill = treasure.TreasureSelections.back();
    EXPECT_NE(skill.SkillId, treasure.TargetMember.SkillId);
    const GrowthMember changed = *Run(Service().SelectTreasure(Event, last)).AffectedMember;
    EXPECT_EQ(changed.CardId, treasure.TargetMember.CardId);
    const auto members = Map().Members;
    const auto stored = std::ranges::find(members, changed.CardId, &GrowthMember::CardId);
    EXPECT_EQ(stored->SkillId, skill.SkillId);
    EXPECT_EQ(stored->Parameters, treasure.TargetMember.Parameters);
}

} // namespace
