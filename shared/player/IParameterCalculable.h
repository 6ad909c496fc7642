#pragma once
#include "shared/player/Card.h"

namespace Shared {

/// The levels of a character's three parameters.
using ParameterLevels = std::array<Level, 3>;

/// Whoever owns the cards of a deck: what its power is computed from besides the deck itself.
class IParameterCalculable {
  public:
    virtual ~IParameterCalculable() = default;
    virtual CardsById& Cards() = 0;
    /// By character.
    virtual OrderedMap<int, Shared::ParameterLevels>& ParameterLevels() = 0;
};

} // namespace Shared
