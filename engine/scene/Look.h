#pragma once
#include "engine/core/Math.h"
#include "engine/scene/TextTree.h"

namespace engine {

/// The design tokens from assets/look/tokens.yaml, by name: "space.4", "size.toggle". Colours may omit their group:
/// "primary".
class Look {
  public:
    /// Null when there is none. The elements of a list count from 1: "unit.lanterns.2".
    static const TextValue* Find(std::string_view name);

    static Color GetColor(std::string_view name);
    static float GetNumber(std::string_view name);
};

} // namespace engine
