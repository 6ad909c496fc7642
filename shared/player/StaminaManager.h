#pragma once
#include "shared/player/Stamina.h"

namespace Shared {

struct StockMaster;
struct UserResponse;

/// Computes a player's stamina at a given time. Stamina recovers up to a cap, and items raise it beyond.
class StaminaManager {
  public:
    /// A short-lived view: it refers to the player's record without owning it.
    StaminaManager(const UserResponse& player, DateTime now) : _player(player), _now(now) {}

    /// 0 while the player has none of it.
    int GetCurrentValue(StaminaCategory category) const;
    bool IsEmpty(StaminaCategory category) const { return GetCurrentValue(category) == 0; }
    /// The time until it is full.
    TimeSpan GetMaxRecoveryTime(StaminaCategory category) const;

    /// The player's items that restore it, by stock.
    OrderedMap<int, int> GetRecoveryItems(StaminaCategory category) const;
    /// The voltage that a player's items can restore during an auto loop.
    int GetAutoLoopRecoveryVoltageCount() const;
    int GetAutoLoopRecoveryVoltage(int currentVoltage) const {
        return currentVoltage + GetAutoLoopRecoveryVoltageCount();
    }

    static std::string GetStaminaName(StaminaCategory category);
    /// The question whether to restore it with items or diamonds. Empty if neither restores it.
    static std::string GetRecoverStaminaConfirm(StaminaCategory category);
    /// The natural cap.
    static int MaxCount(StaminaCategory category);
    /// The most that items can lift it to.
    static int GetStaminaMaxAllowCount(StaminaCategory category);
    /// For one point.
    static int GetRecoverySeconds(StaminaCategory category);
    /// All stocks that restore it, held or not.
    static std::vector<std::shared_ptr<const StockMaster>> GetRecoveryItemMasters(StaminaCategory category);

    /// The current value of a stamina outside a player's record.
    static int GetCurrentValue(StaminaCategory category, const Stamina& stamina, DateTime now);
    static TimeSpan GetMaxRecoveryTime(StaminaCategory category, const Stamina& stamina, DateTime now);

  private:
    const UserResponse& _player;
    DateTime _now;
};

} // namespace Shared
