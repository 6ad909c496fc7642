// What happens on the block that a move has reached.
#include "localserver/features/growth/GrowthRun.h"
#include "localserver/game/Feature.h"
#include "shared/masters/CardMaster.h"
#include "shared/services/IEventGrowthService.h"

namespace LocalServer {
namespace {

using Type = GrowthBlockEffectType;
using Target = GrowthEffectTargetType;
using Operator = GrowthEffectTypeOperator;

// A card id of 0 stands for an effect that is not tied to one card.
void Report(GrowthMoveResult& result, const GrowthBlockEffect& effect, int cardId = 0) {
    result.TriggeredEffects.push_back({effect, cardId});
}

// ---- effects

void ChangeMember(Player& player, GrowthRun& run, int rate, GrowthMoveResult& result) {
    // Both ends of the range can be drawn, hence the size less one. A run without members would
    // fail here.
    GrowthMember& member = run.members.at(size_t(player.world.dice.Between(0, int(run.members.size()) - 1)));
    // The rate is in ten-thousandths, and the division cuts towards zero: 1234 at a rate of 1000
    // gains 123 and becomes 1357, at -500 it loses 61 and becomes 1173. The product needs 64 bits,
    // as at a rate of 1000 a parameter above 2'147'483 would overflow an int.
    for (int& parameter : member.Parameters)
        parameter += int(int64_t(parameter) * rate / 10'000);
    Report(result, {Type::AllExp, Target::Random, 0, rate, Operator::Rate}, member.CardId);
}

/// More training for some moves. The game announces it, because it is new among the field effects.
void RaiseTraining(Player& player, GrowthRun& run) {
    const auto& settings = player.world.Settings<GrowthSettings>();
    int64_t timestamp = player.now.Ticks();
    // The new timestamp has to be later than those of the effects still running. If one of them
    // has 500 and the clock says 500 too, the new one gets 501.
    for (const GrowthFieldEffect& effect : run.effects) // it identifies the effect
        timestamp = std::max(timestamp, effect.Timestamp + 1);
    // Move has already counted the older effects down when a block acts, so this one starts with
    // its full length. With 3 moves it helps the next three and is removed at the end of the
    // third.
    run.effects.push_back({{Type::TrainingBonus, Target::All, 0, settings.TrainingRate, Operator::Rate},
                           settings.TrainingMoves,
                           timestamp});
}

// A card at either end of the range stays there, without an error.
void ChangeLevel(GrowthActionCard& card, int steps) {
    card.Level = std::clamp(card.Level + steps, 1, GetValue(CommonValueType::EventGrowthActionCardMaxLevel));
}

// Move replaces the played card before the block acts, so the newly drawn card is raised as well.
// The report names one step even if some cards were at the maximum already.
void RaiseHand(GrowthRun& run, GrowthMoveResult& result) {
    for (GrowthActionCard& card : run.hand)
        ChangeLevel(card, 1);
    Report(result, {Type::LevelChange, Target::All, 0, 1, Operator::Step});
}

/// A card loses a level, unless none has one to lose.
bool LowerACard(Player& player, GrowthRun& run, GrowthMoveResult& result) {
    // The pointers lead into the hand itself, so that the level changes there and not in a copy.
    // The hand must not grow or shrink while they are in use.
    std::vector<GrowthActionCard*> cards;
    for (GrowthActionCard& card : run.hand)
        if (card.Level > 1)
            cards.push_back(&card);
    // Nothing has been changed or reported at this point, so Act can turn to its other effect.
    if (cards.empty())
        return false;
    GrowthActionCard& card = *player.world.dice.Pick(cards);
    ChangeLevel(card, -1);
    Report(result, {Type::LevelChange, Target::Random, 0, -1, Operator::Step}, card.CardId);
    return true;
}

/// The next white blocks turn green.
void TurnGreen(Player& player, GrowthRun& run, GrowthMoveResult& result) {
    int left = player.world.Settings<GrowthSettings>().GreenBlocks;
    // Blocks of other kinds are passed over and do not use up the count. From position 4 with 3 to
    // change and white blocks at 5, 7, 8 and 10, those at 5, 7 and 8 turn green. Near the end of
    // the map there may be fewer.
    for (size_t i = size_t(run.position) + 1; i < run.blocks.size() && left > 0; ++i)
        if (run.blocks[i].Category == GrowthBlockCategory::White) {
            run.blocks[i].Category = GrowthBlockCategory::Green;
            result.AffectedBlocks[int(i)] = run.blocks[i];
            --left;
        }
    // The list was empty when this block began to act, since a Condition block never turns into a
    // Character block. If no white block lay ahead, nothing is reported.
    if (!result.AffectedBlocks.empty())
        Report(result, {.EffectType = Type::BlockChange});
}

// ---- treasures

/// A skill that players' cards have, other than this one.
int DrawOtherSkill(Player& player, int skillId) {
    // The set holds a skill once however many cards share it, so common skills are not drawn more
    // often for that reason.
    std::set<int> ids;
    for (const auto& card : CardMaster::GetList())
        if (card->SkillId != 0 && card->SkillId != skillId)
            ids.insert(card->SkillId);
    Require(!ids.empty());
    return player.world.dice.Pick(std::vector(ids.begin(), ids.end()));
}

/// An item, the member's next skill level if there is one, or another skill.
GrowthTreasureCandidate DrawTreasure(Player& player, const GrowthRun& run) {
    const GrowthMember member = player.world.dice.Pick(run.members);
    // A member whose SkillId is 0 still has the skill of its card.
    const int skillId = member.SkillId ? member.SkillId : CardMaster::Get(member.CardId)->SkillId;
    const auto& items = player.world.Settings<GrowthSettings>().TreasureItems;
    GrowthTreasureCandidate treasure{.TargetMember = member};
    if (!items.empty()) {
        const auto [stockId, amount] = player.world.dice.Pick(items);
        treasure.TreasureSelections.push_back(
            {.IsReward = true, .Reward = {.Category = RewardCategory::Stock, .Id = stockId, .Num = amount}});
    }
    // A member at skill level 4 is offered the same skill at 5 here, and another skill at 4 below.
    // At the highest level this choice drops out, but the one below is always there.
    if (member.ToCard()->SkillLevelToExp(member.SkillLevel + 1))
        treasure.TreasureSelections.push_back({.SkillId = skillId, .SkillLevel = member.SkillLevel + 1});
    treasure.TreasureSelections.push_back(
        {.SkillId = DrawOtherSkill(player, skillId), .SkillLevel = member.SkillLevel});
    return treasure;
}

TreasureSelectResult SelectTreasure(Player& player, int eventId, int index) {
    GrowthRun& run = RequireGrowthRun(player, eventId);
    Require(run.treasure && index >= 0 && index < std::ssize(run.treasure->TreasureSelections));
    // The choice is copied, because the reset below destroys the list that it is in. With the
    // treasure gone, a repeated call is refused.
    const TreasureSelection chosen = run.treasure->TreasureSelections[size_t(index)];
    const int cardId = run.treasure->TargetMember.CardId;
    run.treasure.reset();
    run.check = GrowthCheckFlag::None;
    if (chosen.IsReward)
        return {.Inventory = player.GiveOrSend({chosen.Reward}, EventMaster::Get(eventId)->Name)};
    // The member is looked up by card, because ModifyMembers may have changed the order of the run
    // since the treasure was drawn.
    const auto member = std::ranges::find(run.members, cardId, &GrowthMember::CardId);
    Require(member != run.members.end());
    member->SkillId = chosen.SkillId;
    member->SkillLevel = chosen.SkillLevel;
    return {.AffectedMember = *member};
}

// ---- the kinds of blocks

void Act(Player& player, GrowthRun& run, GrowthMoveResult& result) {
    const auto& settings = player.world.Settings<GrowthSettings>();
    Dice& dice = player.world.dice;
    // The category is read from the run again, so a Condition block already counts as what
    // ActOnBlock has made of it. Kinds without a case here have no effect.
    switch (run.blocks[size_t(run.position)].Category) {
    case GrowthBlockCategory::Green:
        switch (dice.Between(0, 2)) {
        case 0:
            return ChangeMember(player, run, settings.GreenRate, result);
        case 1:
            return RaiseTraining(player, run);
        default:
            return RaiseHand(run, result);
        }
    case GrowthBlockCategory::Red:
        // When the chance comes up, LowerACard is not called at all. When it does not, a hand with
        // all cards at level 1 makes it return false, and a member shrinks after all, so a red
        // block never goes without effect.
        if (dice.Chance(50) || !LowerACard(player, run, result))
            ChangeMember(player, run, -settings.RedRate, result);
        return;
    case GrowthBlockCategory::Character:
        return TurnGreen(player, run, result);
    case GrowthBlockCategory::Reward:
        // One draw goes to both places: the answer shows it, and the run keeps it until
        // SelectTreasure. The check makes Move refuse to go on before that.
        run.treasure = result.TreasureCandidate = DrawTreasure(player, run);
        run.check = GrowthCheckFlag::TreasureCheck;
        return Report(result, {.EffectType = Type::TreasureEffect});
    default:
        return;
    }
}

} // namespace

void ActOnBlock(Player& player, const EventMaster&, GrowthRun& run, GrowthMoveResult& result) {
    GrowthBlock& block = run.blocks.at(size_t(run.position));
    if (block.Category == GrowthBlockCategory::Condition) {
        // The drawn kind is written into the map of the run, so the block keeps it from now on.
        block.Category = player.world.dice.Pick(
            std::array{GrowthBlockCategory::Green, GrowthBlockCategory::Red, GrowthBlockCategory::Reward});
        result.AffectedBlocks[run.position] = block; // the first one is what the block acts as
    }
    Act(player, run, result);
}

FEATURE(GrowthTreasures) { feature.Answer(&IEventGrowthService::SelectTreasure, SelectTreasure); }

} // namespace LocalServer
