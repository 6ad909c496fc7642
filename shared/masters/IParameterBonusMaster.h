#pragma once
#include <array>

namespace Shared {

struct CardMaster;

/// A row that increases the parameters of certain cards while it is in force: a raid boss, a set list, a tower.
class IParameterBonusMaster {
  public:
    virtual ~IParameterBonusMaster() = default;
    /// The percentages by which it increases each parameter of a main card.
    virtual std::array<int, 3> GetParameterBonusPercents(const CardMaster& card, int stackCount) const = 0;
};

} // namespace Shared
