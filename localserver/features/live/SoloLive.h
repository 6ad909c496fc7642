#pragma once
#include "localserver/game/Player.h"
#include "shared/live/LiveFinish.h"
#include "shared/live/LiveResult.h"
#include "shared/live/LiveStart.h"

// The costs and rewards of a live for one player. Other kinds of live use these functions.

namespace LocalServer {

/// Emitted when a live was paid for. It replaces any live that was still running.
struct LiveStarted {
    const LiveStartRequest& start;
};

/// Emitted when the running live ended without a result and its voltage was returned.
struct LiveRepaid {};

/// Asks who plays in a live without a deck of the player. It may only begin if a listener answers.
struct LiveMembersAsked {
    const LiveStartRequest& start;
    std::optional<std::vector<std::shared_ptr<Card>>>& members; ///< the player's own copies, or new ones for the result
};

LiveStartResponse StartSoloLive(Player& player, const LiveStartRequest& request);
/// The same for a song in a room with these others. It earns more, but no solo score.
LiveStartResponse StartRoomLive(Player& player, const LiveStartRequest& request, std::vector<int64_t> companions);
/// A live can be finished once. A lost live grants nothing. Emits `LiveFinished`.
LiveResult FinishLive(Player& player, const LiveFinishRequest& request, bool isContinued = false);
/// Ends the running live, if any, without a result.
void AbandonLive(Player& player);
/// The same, and its voltage is returned. Emits `LiveRepaid`.
void RepayAbandonedLive(Player& player);

/// Refuses judgements that no play of these charts can have. Every kind of live asks this before it believes a result.
void CheckJudgements(const ScoreData& play, const std::vector<int>& chartIds);

// ---- the price of a song in a room

/// A battle takes one voltage as soon as the room is complete.
void StakeVoltage(Player& player);
/// The client has shown that the song has begun. From now on `RepayUnplayedRoomLive` keeps its price.
void ConfirmRoomLive(Player& player);
/// Returns the stake, or the price of a song that never began for this player.
void RepayUnplayedRoomLive(Player& player);
/// Ends a song that could not be finished, and returns what it cost, but not more than this. Emits `LiveRepaid`.
void RepayRoomLive(Player& player, int mostVoltage);

/// How many times a live was paid for, in voltage or in items.
int GetMultiplier(const LiveStartRequest& live);
/// Whether the player has hit all notes in a row. Notes that play themselves belong to no combo.
bool IsFullCombo(const LiveStartRequest& live, const LiveFinishRequest& finish);
/// Grants each reward `times` times, and adds it to the result of a live that was cleared.
void GiveLiveRewards(Player& player, const std::vector<Reward>& rewards, int times, LiveResult& result,
                     LiveDropRewardPlayType playType = LiveDropRewardPlayType::Solo);

// The steps of `FinishLive`, for what pays like a live without being one.
std::vector<std::shared_ptr<Card>> GetMembers(Player& player, int deckId);
/// Counts a clear for each chart. Returns the records as they were.
std::map<int, ClearInfo> CountClears(Player& player, const std::vector<int>& chartIds, LiveResult& result);
/// Grants the rewards for each point of voltage to the player and to the cards of the result.
void GiveGains(Player& player, int voltage, LiveResult& result);
/// Counts a cleared live, and keeps the best values of its chart; a medley does not report its songs separately.
/// Returns the records as they were.
std::map<int, ClearInfo> KeepRecords(Player& player, const LiveStartRequest& live, const LiveFinishRequest& finish,
                                     bool isSolo, LiveResult& result);
/// Grants the charts' rewards for the ranks and the number of plays that their records have just reached.
void GiveAchievements(Player& player, const std::map<int, ClearInfo>& before, LiveResult& result);

/// Whether the player may play the chart: only the highest difficulty has to be unlocked.
bool IsOpen(const Player& player, int chartId);
/// Refuses a chart that is not open, or whose song has not been released. The player need not own the song: stories and
/// suggestions lend it.
void RequirePlayable(const Player& player, int chartId);

} // namespace LocalServer
