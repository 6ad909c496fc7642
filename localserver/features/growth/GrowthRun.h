#pragma once
#include "localserver/features/events/EventFeature.h"
#include "shared/events/EventGrowth.h"
#include "shared/events/GrowthMap.h"

// The growth event: the decks of a run (Growth.cpp), its moves (Moves.cpp), what the blocks do (Blocks.cpp), its
// battles (Battles.cpp), and what remains of it (SDCards.cpp).

namespace LocalServer {

/// The map, from `content/server/Growth.json`.
struct GrowthSettings {
    static constexpr std::string_view Key = "Growth";

    std::vector<GrowthBlockCategory> Blocks; ///< the first is where a run begins
    // Rates are in ten-thousandths.
    int GreenRate = 1000;                           ///< by which a member's parameters grow on a green block
    int RedRate = 500;                              ///< by which they shrink on a red one
    int TrainingRate = 5000;                        ///< how much more the members are trained ...
    int TrainingMoves = 3;                          ///< ... and for how long
    int GreenBlocks = 3;                            ///< how many blocks ahead a character changes
    std::vector<std::pair<int, int>> TreasureItems; ///< stocks and their amounts

    FIELDS(Blocks, GreenRate, RedRate, TrainingRate, TrainingMoves, GreenBlocks, TreasureItems)
};

struct GrowthRun {
    std::vector<GrowthBlock> blocks;
    int position = 0;
    GrowthCheckFlag check = GrowthCheckFlag::None; ///< what must happen before the next move
    std::vector<GrowthMember> members;
    std::vector<GrowthActionCard> hand;
    int exchangesLeft = 0;
    std::vector<GrowthFieldEffect> effects;
    std::optional<GrowthTreasureCandidate> treasure; ///< nothing has been chosen from it yet
    int battlesWon = 0;
    int score = 0; ///< of all battles won

    FIELDS(blocks, position, check, members, hand, exchangesLeft, effects, treasure, battlesWon, score)
};

struct GrowthState {
    static constexpr std::string_view Key = "Growth";

    DateTime start; ///< of the event
    // The decks, with 0 in empty slots.
    std::vector<int> memberIds;
    std::vector<int> actionCardIds;
    std::set<int> unlockedIds; ///< the members that were paid for
    std::optional<GrowthRun> run;
    // By card. Where the player held one already, a choice between the two is open.
    OrderedMap<int, CardOverwriteParameter> sdCards, newSDCards;

    FIELDS(start, memberIds, actionCardIds, unlockedIds, run, sdCards, newSDCards)
};

GrowthState& GetGrowthState(Player& player, const EventMaster& event);
/// The running run. Refuses the call if the event is not open, or without a run.
GrowthRun& RequireGrowthRun(Player& player, int eventId);

/// Begins a run with the decks, which must be full.
GrowthRun BeginGrowthRun(Player& player, const EventMaster& event, const GrowthState& state);

/// Fills in everything but the ranks.
void AddGrowthData(Player& player, const EventMaster& event, EventGrowthData& data);

/// Gives an SD card to each member that has grown enough, and reports those that need no choice. Returns how many were
/// earned.
int AddSDCards(GrowthState& state, const std::vector<GrowthMember>& members, EventGrowthData& data);
/// Uses up the SD card that the player holds for a card. If another one waits for a choice between the two, it takes
/// its place.
void UseSDCard(GrowthState& state, Card& card);

/// Lets the block act that a move has reached. What it changes is in `run`; `result` reports the blocks that changed,
/// the effects, and a treasure. The caller adds the rest.
void ActOnBlock(Player& player, const EventMaster& event, GrowthRun& run, GrowthMoveResult& result);

} // namespace LocalServer
