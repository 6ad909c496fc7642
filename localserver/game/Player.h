#pragma once
#include "localserver/game/World.h"
#include "shared/masters/CommonValueMaster.h"
#include "shared/player/StaminaManager.h"

#include <typeindex>

namespace LocalServer {

/// The player's choice to use up recovery items when a live needs more voltage.
struct AutoRecovery {
    static constexpr std::string_view Key = "AutoRecovery";

    bool isEnabled = false;

    FIELDS(isEnabled)
};

/// A player during one call. Changes are saved when the call succeeds. Operations that the player cannot afford or may
/// not do throw a `Refusal`.
class Player : public PlayerRecord {
  public:
    Player(int64_t id, PlayerRecord record, World& world);
    /// Loads a stored player.
    Player(int64_t id, World& world) : Player(id, world.players.Load(id), world) {}
    void Save();

    const int64_t id;
    World& world;
    const DateTime now; ///< constant during the call
    /// Numbers that the answer carries in its trailers, by name.
    std::map<std::string, int> trailers;
    /// The game day, which begins some hours after midnight.
    DateTime Today() const;

    /// A feature's own stored state for this player, found by `T::Key`.
    template <Keyed T> T& State() { return _states.Get<T>(); }
    /// A feature's stored state that all players share.
    template <Keyed T> T& SharedState() { return _sharedStates.Get<T>(); }
    /// Calls the event's listeners now.
    template <class Event> void Emit(const Event& event) { Emit(typeid(Event), &event); }
    /// Emits `CycleBegan` if the calendar has begun anew since the player's latest call, or undoes it if the clock was
    /// wrong. Whoever reads the progress of another player calls this first.
    void CatchUp();

    /// Spends an amount of a stock, then of its substitutes.
    void Spend(int stockId, int amount);
    /// Grants each reward `times` times, and returns the changes in the form that responses contain.
    Inventory Give(const std::vector<Reward>& rewards, int times = 1);
    /// Grants rows of `RewardMaster`.
    Inventory GiveRewardRows(const std::vector<int>& rewardIds);
    /// Whether the player can hold all of the rewards. `Give` drops what exceeds the limit of a stock.
    bool CanHold(const std::vector<Reward>& rewards) const;
    /// Grants each reward, or sends it to the present box if the player cannot hold it.
    Inventory GiveOrSend(const std::vector<Reward>& rewards, const std::string& message);

    int GetStamina(StaminaCategory category) const { return StaminaManager(data, now).GetCurrentValue(category); }
    /// Keeps the progress towards the next point.
    void SetStamina(StaminaCategory category, int value);
    void SpendStamina(StaminaCategory category, int amount);
    /// Pays for a live, using up recovery items if `AutoRecovery` is enabled.
    void SpendVoltage(int amount);
    bool CanSpendVoltage(int amount);
    /// For a live that is not played after all. Missions no longer count it.
    void ReturnVoltage(int amount);
    /// Stops at the most that items may lift the stamina to.
    void RestoreStamina(StaminaCategory category, int64_t amount);

    // Both refuse the call when the player does not have it.
    Deck& GetDeck(int deckId);
    Card& GetCard(int cardId);

    /// Stores a text that the player entered, cut to the allowed length.
    static StringInputResponse Write(std::string& into, std::string_view text, CommonValueType maxLength);

  private:
    void Emit(std::type_index type, const void* event);
    void GiveOne(const Reward& reward, Inventory& changes);
    /// Gives something else for a reward that the player already owns.
    void Convert(const Reward& owned, Inventory& changes);

    States _states, _sharedStates;
};

/// The rewards of these rows of `RewardMaster`.
std::vector<Reward> ToRewards(const std::vector<int>& rewardIds);

/// Adds what a further grant has changed, with the replacements that `Inventory::Merge` leaves out.
void AddChanges(Inventory& changes, const Inventory& further);

/// Adds experience and increases the level accordingly. `levelToExp(level)` returns the experience at which a level
/// begins, or nothing beyond the highest.
template <class F> void AddExperience(Level& level, int64_t exp, F levelToExp) {
    level.Value = std::max(level.Value, 1);
    level.Exp = int(std::min<int64_t>(level.Exp + exp, INT_MAX));
    for (auto next = levelToExp(level.Value + 1); next && *next <= level.Exp; next = levelToExp(level.Value + 1))
        ++level.Value;
}

} // namespace LocalServer
