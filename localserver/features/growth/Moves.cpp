// A run over the map: the hand, the training and the way.
#include "localserver/features/growth/GrowthRun.h"
#include "localserver/game/Feature.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/ChapterEpisodeMasters.h"
#include "shared/masters/GrowthMasters.h"
#include "shared/masters/GrowthSpecificBonusMaster.h"
#include "shared/services/IEventGrowthService.h"

namespace LocalServer {
namespace {

// ---- the map

/// The opponents in their order.
std::vector<int> GetOpponents(const EventMaster& event) {
    auto opponents = GrowthBattleEnemyMaster::Where([&](const GrowthBattleEnemyMaster::Row& row) {
                         return row->Aggregation()->EventId == event.Id;
                     }).ToList();
    // The order matters, because MakeMap hands the opponents to the VS blocks from first to last.
    std::ranges::stable_sort(opponents, {}, [](const auto& row) { return row->Sequence; });
    std::vector<int> ids;
    for (const auto& row : opponents)
        ids.push_back(row->Id);
    return ids;
}

/// The characters with a story stand on their blocks in turn.
void PlaceCharacter(GrowthBlock& block, size_t order) {
    const auto stories = GrowthEpisodeMaster::Where([](const GrowthEpisodeMaster::Row& row) {
                             return row->MapBlockCatgory == GrowthBlockCategory::Character;
                         }).ToList();
    // Without stories the block stays on the map, with no episode and no card.
    if (stories.empty())
        return;
    // The stories start over when there are more blocks than stories: with three of them, the
    // fourth block gets the first one again.
    const auto& story = stories[order % stories.size()];
    block.EpisodeId = story->Id;
    // On these blocks ExtraInfo is the id of a card, the first in the master list with that
    // character, and not of an opponent as on a VS block.
    block.ExtraInfo =
        CardMaster::First([&](const CardMaster::Row& card) { return card->CharacterId == story->CharacterId; })->Id;
}

std::vector<GrowthBlock> MakeMap(Player& player, const EventMaster& event) {
    const std::vector<int> opponents = GetOpponents(event);
    std::vector<GrowthBlock> blocks;
    for (size_t opponent = 0, character = 0;
         const GrowthBlockCategory category : player.world.Settings<GrowthSettings>().Blocks) {
        GrowthBlock& block = blocks.emplace_back(GrowthBlock{.Category = category});
        // The map must not have more VS blocks than the event has opponents, or `at` throws. The
        // two counters move on separately, each with its own kind of block.
        if (category == GrowthBlockCategory::VS)
            block.ExtraInfo = opponents.at(opponent++);
        else if (category == GrowthBlockCategory::Character)
            PlaceCharacter(block, character++);
    }
    return blocks;
}

// ---- the hand

/// A card of the deck that the hand does not hold.
GrowthActionCard Draw(Player& player, const GrowthState& state, const std::vector<GrowthActionCard>& hand) {
    std::vector<int> rest = state.actionCardIds;
    // In a move the played card is still in the hand when its successor is drawn, so it cannot
    // come straight back. This takes a deck with at least one card more than the hand.
    std::erase_if(rest, [&](int id) { return std::ranges::count(hand, id, &GrowthActionCard::CardId) > 0; });
    Require(!rest.empty());
    GrowthActionCard card = GrowthActionCard::CreateGrowthActionCard(player.world.dice.Pick(rest), player.data);
    // The player's card may have a higher level than an action card can have. The number of steps
    // is drawn anew each time, so the same card can carry a different one later.
    card.Level = std::min(card.Level, GetValue(CommonValueType::EventGrowthActionCardMaxLevel));
    card.MoveCount = player.world.dice.Between(1, GetValue(CommonValueType::EventGrowthActionCardMaxMoveCount));
    return card;
}

std::vector<GrowthActionCard> DrawHand(Player& player, const GrowthState& state) {
    std::vector<GrowthActionCard> hand;
    // The cards drawn so far are passed along, so the new hand has no card twice.
    while (std::ssize(hand) < GetValue(CommonValueType::EventGrowthMaxHandCount))
        hand.push_back(Draw(player, state, hand));
    return hand;
}

GrowthResetActionCardResult ExchangeHand(Player& player, int eventId) {
    GrowthRun& run = RequireGrowthRun(player, eventId);
    Require(run.exchangesLeft > 0);
    player.SpendStamina(StaminaCategory::Voltage, GetValue(CommonValueType::EventGrowthConsumeVoltageForRedraw));
    --run.exchangesLeft;
    // The draw starts from an empty hand, so cards that were just given back can turn up again.
    run.hand = DrawHand(player, GetGrowthState(player, *EventMaster::Get(eventId)));
    return {player.data.Staminas, run.hand, run.exchangesLeft};
}

// ---- a move

void Train(Player& player, const EventMaster& event, GrowthRun& run, const GrowthActionCard& card) {
    const auto bonus = GrowthSpecificBonusMaster::GetOrDefault(event.Id);
    // The bonus is taken from the effects as they are before Move counts them down, once for all
    // members.
    const double training = GetTrainingBonus(run.effects);
    // The value is worked out per member, so one card can train the members differently. The
    // position is an index into the member's parameters, and one out of range throws.
    for (GrowthMember& member : run.members)
        for (const auto& [position, value] : card.GetMemberCardParameters(player.data))
            member.Parameters.at(size_t(position)) += card.GetEffectValue(member, bonus.get(), training);
}

// The search begins one block ahead, so the opponent that was just beaten is not found again. If
// no VS block follows, the result is the number of blocks, which is past the last index.
int FindNextOpponent(const GrowthRun& run) {
    const auto ahead = run.blocks.begin() + run.position + 1;
    return int(std::ranges::find(ahead, run.blocks.end(), GrowthBlockCategory::VS, &GrowthBlock::Category) -
               run.blocks.begin());
}

GrowthMoveResult Move(Player& player, int eventId, int actionCardId) {
    GrowthRun& run = RequireGrowthRun(player, eventId);
    const auto event = EventMaster::Get(eventId);
    // LiveCleared is let through: a battle that was won no longer holds the run up.
    Require(run.check != GrowthCheckFlag::TreasureCheck && run.check != GrowthCheckFlag::LiveBeforeCheck);
    const auto played = std::ranges::find(run.hand, actionCardId, &GrowthActionCard::CardId);
    // A run on the last block has nowhere to go, and its hand can no longer be played.
    Require(played != run.hand.end() && run.position + 1 < std::ssize(run.blocks));

    // The training comes first, while the played card is still in the hand and before the effects
    // lose a move. An effect with one move left therefore still counts.
    Train(player, *event, run, *played);
    for (GrowthFieldEffect& effect : run.effects)
        --effect.Remain;
    std::erase_if(run.effects, [](const GrowthFieldEffect& effect) { return effect.Remain <= 0; });
    // A VS block cannot be jumped over. From 4 with 5 steps and an opponent at 7, the run stops at
    // 7 and not at 9. On a map of 20 blocks with no opponent ahead, 18 and 5 steps end at 19.
    run.position = std::min({run.position + played->MoveCount, FindNextOpponent(run), int(run.blocks.size()) - 1});
    *played = Draw(player, GetGrowthState(player, *event), run.hand); // the game pairs the hands by position

    GrowthMoveResult result;
    // This clears what the last battle left, so that the check speaks of the new block alone.
    // ActOnBlock may set it again for a treasure.
    run.check = GrowthCheckFlag::None;
    if (run.blocks[size_t(run.position)].Category == GrowthBlockCategory::VS)
        run.check = GrowthCheckFlag::LiveBeforeCheck;
    else
        ActOnBlock(player, *event, run, result);
    // The lists are copied after the block has acted, so the answer contains its changes to
    // members, hand and effects.
    result.FieldEffects = run.effects;
    result.Members = run.members;
    result.Hands = run.hand;
    result.CurrentBlockIndex = run.position;
    return result;
}

GrowthMapStatus GetMap(Player& player, int eventId) {
    const GrowthRun& run = RequireGrowthRun(player, eventId);
    // The open treasure and the check go along, so the game can take up a choice or a battle that
    // is still due.
    return {run.blocks, run.effects, run.position, run.members, run.hand, run.exchangesLeft, run.treasure, run.check};
}

} // namespace

GrowthRun& RequireGrowthRun(Player& player, int eventId) {
    // The reference leads into the player's state and holds until the run ends or is reset.
    GrowthState& state = GetGrowthState(player, *RequireEvent(player, eventId, EventType::Growth));
    Require(state.run.has_value());
    return *state.run;
}

GrowthRun BeginGrowthRun(Player& player, const EventMaster& event, const GrowthState& state) {
    // The position and the score keep their defaults, so the run begins on the first block with
    // nothing won. Nothing is stored here; Start puts the run into the state.
    GrowthRun run{.blocks = MakeMap(player, event),
                  .hand = DrawHand(player, state),
                  .exchangesLeft = GetValue(CommonValueType::EventGrowthMaximumRedrawCount)};
    // The members start from minimum cards and not from the player's own, so how far those have
    // grown gives no advantage. Their order is that of the deck, and a 0 in it would be taken for
    // a card.
    for (const int id : state.memberIds)
        run.members.push_back(GrowthMember::FromCard(Card::CreateMinimumCard(id, CardIllustType::Normal).get()));
    return run;
}

FEATURE(GrowthMoves) {
    feature.Answer(&IEventGrowthService::GetMapStatusAsync, GetMap);
    feature.Answer(&IEventGrowthService::MoveToAsync, Move);
    feature.Answer(&IEventGrowthService::ResetActionCardsAsync, ExchangeHand);
}

} // namespace LocalServer
