#pragma once
#include "localserver/game/Player.h"
#include "shared/events/SugorokuPlay.h"
#include "shared/masters/SugorokuMasters.h"

// A player's runs on the maps of the board game, and the rules that its calls share. Each file beside this one answers
// the calls of one topic: the pin (Board), the deck (Deck), lives (Lives) and items (Items).

namespace LocalServer {

struct SugorokuRun {
    std::vector<int> cardIds; ///< eight, the main ones first; 0 for an empty slot
    int gridId = 0;           ///< 0 until the run begins
    bool isReverse = false;
    SugorokuStatusFlag status = SugorokuStatusFlag::None; ///< what the player has to do before the next move

    // The move that the player made last.
    int playedCardId = 0;
    int leftMoveCount = 0;                                         ///< while the player chooses a branch
    bool isSupported = false;                                      ///< the card showed a support member
    SugorokuBlockType questionBlockType = SugorokuBlockType::None; ///< what the question block turned into

    // The live that the block offers.
    std::vector<SugorokuLive> lives;
    bool isLiveWon = false;
    int handicapBonus = 0;    ///< in percent, for the handicaps that were accepted
    bool hasNewSongs = false; ///< the player does not know yet that songs were replaced
    int64_t playId = 0;       ///< of the song that was started last
    int chartId = 0;
    int assistStatus = 0;

    std::vector<SugorokuActionCard> hand; ///< their ids are 1 to 4
    OrderedMap<int, SugorokuBonus> bonuses;
    OrderedMap<int, SugorokuMapCharacter> characters; ///< those who have not told their story yet, by grid
    OrderedMap<int, SugorokuItemUseStatus> itemUseStatuses;
    std::vector<int> beatenGridIds; ///< of strong opponents

    bool HasBegun() const { return gridId != 0; }

    FIELDS(cardIds, gridId, isReverse, status, playedCardId, leftMoveCount, isSupported, questionBlockType, lives,
           isLiveWon, handicapBonus, hasNewSongs, hand, bonuses, characters, itemUseStatuses, beatenGridIds, playId,
           chartId, assistStatus)
};

struct SugorokuState {
    static constexpr std::string_view Key = "Sugoroku";

    OrderedMap<int, SugorokuRun> runs; ///< by map
    // Counted until the free trial is over.
    int lapCount = 0;
    int moveCount = 0;
    OrderedMap<int, SugorokuSkillMemoryInfo> memories; ///< the skills kept for later

    int64_t lastPlayId = 0;

    FIELDS(runs, lapCount, moveCount, memories, lastPlayId)
};

/// What is in the boxes, as ids of `RewardMaster`.
struct SugorokuRewards {
    static constexpr std::string_view Key = "Sugoroku";

    std::vector<int> treasures;
    std::vector<int> luxuryTreasures;
    std::vector<int> goalRewards; ///< all of them are given

    FIELDS(treasures, luxuryTreasures, goalRewards)
};

/// Refuses a map whose term is over.
SugorokuMapMaster::Row RequireSugorokuMap(const Player& player, int mapId);
/// Refuses a map on which no run has begun.
SugorokuRun& RequireRun(Player& player, int mapId);

/// The block under the pin, or what the question under it turned into.
SugorokuBlockType GetBlockType(int mapId, const SugorokuRun& run);

SugorokuActionCard DealCard(Player& player, const SugorokuRun& run, int cardId);
void DealHand(Player& player, SugorokuRun& run);

/// Spends an item with this effect, which cannot be used again for some moves. Refuses one that has to wait.
SugorokuItemMaster::Row UseItem(Player& player, SugorokuRun& run, int stockId, SugorokuItemEffectType effect);
/// What the answer says about items. The stock is the one that was spent.
BaseSugorokuItemUseResponse ReportItem(Player& player, const SugorokuRun& run, int stockId);

/// Draws a bonus for the run. Returns the ids that were drawn.
std::vector<int> DrawBonus(Player& player, SugorokuRun& run);
/// Removes what no longer works.
OrderedMap<int, SugorokuBonus>& GetBonuses(const Player& player, SugorokuRun& run);

/// Lets the main members grow by so many hundredths of a percent, multiplied by the run's bonuses: those for any growth
/// and those of `type`. Members who have reached a limit are not in the answer.
SugorokuMemberGrowthResponse GrowMembers(Player& player, SugorokuRun& run, int64_t amount, SugorokuBonusType type);

/// Makes what an SD card has changed about a card a part of what the board game has changed, and returns that.
SugorokuCardUpdateParameter& ConvertToSugoroku(const Player& player, Card& card);

/// The player has done everything that the last move led to.
void EndTurn(const Player& player, SugorokuRun& run);

/// The points, which are full at the player's first visit.
const Stamina& GetSugorokuPoints(Player& player);
SugorokuFreeTrialInfo GetFreeTrial(Player& player);

// ---- lives

/// The lives that a block offers. Without any, nothing happens on it.
std::vector<SugorokuLive> DrawLives(Player& player, const SugorokuRun& run, int mapId, SugorokuBlockType type);
/// Brings the lives that are offered up to date: the deck may have changed, and songs that can no longer be played are
/// drawn again. Returns whether there was such a song.
bool RenewLives(Player& player, SugorokuRun& run, int mapId);

} // namespace LocalServer
