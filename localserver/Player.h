#pragma once
#include "localserver/World.h"
#include "shared/masters/CommonValueMaster.h"
#include "shared/player/StaminaManager.h"

namespace LocalServer {

/// A player while a call is answered. What the call changes is kept when it succeeds. What the player cannot do ends it
/// with a `Refusal`.
struct Player : PlayerRecord {
    Player(PlayerRecord record, const World& world)
        : PlayerRecord(std::move(record)), world(world), now(world.clock.Now()) {}
    /// One who begins to play.
    static Player MakeNew(int64_t id, const World& world);

    const World& world;
    const DateTime now;
    /// The day of the game, which does not begin at midnight.
    DateTime Today() const;

    /// Takes so many of a stock, or of what may be spent in its place.
    void Spend(int stockId, int amount);
    /// Gives each reward so many times, and tells what has changed.
    Inventory Give(const std::vector<Reward>& rewards, int times = 1);

    int GetStamina(StaminaCategory category) const { return StaminaManager(data, now).GetCurrentValue(category); }
    /// What has already recovered of the next point stays.
    void SetStamina(StaminaCategory category, int value);
    void SpendStamina(StaminaCategory category, int amount);
    /// The same for what a live costs. Uses up items if the player wants that.
    void SpendVoltage(int amount);
    bool CanSpendVoltage(int amount) const;
    /// Never lifts it beyond what is allowed.
    void RestoreStamina(StaminaCategory category, int64_t amount);

    Deck& GetDeck(int id);
    Card& GetCard(int id);

    /// Writes a text that the player has entered, cut to the length allowed.
    static StringInputResponse Write(std::string& into, std::string_view text, CommonValueType maxLength);
};

} // namespace LocalServer
