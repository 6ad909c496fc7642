#pragma once
#include "shared/player/Card.h"

namespace Shared {

/// The levels of a character's three parameters.
using ParameterLevels = std::array<Level, 3>;

/// The owner of a deck's cards, from which the deck's power is computed.
class IParameterCalculable {
  public:
    virtual ~IParameterCalculable() = default;
    virtual const CardsById& Cards() const = 0;
    /// Keyed by character.
    virtual const OrderedMap<int, Shared::ParameterLevels>& ParameterLevels() const = 0;

    /// The bare levels of a character; all 1 while it has none.
    std::array<int, 3> GetParameterRawLevels(int characterId) const {
        auto found = ParameterLevels().find(characterId);
        if (found == ParameterLevels().end())
            return {1, 1, 1};
        auto& [heart, technique, physical] = found->second;
        return {heart.Value, technique.Value, physical.Value};
    }
};

} // namespace Shared
