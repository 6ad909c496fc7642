#pragma once
#include "engine/core/Component.h"

namespace engine {

/// The tag of an object that was generated from a component's fields instead of written in a template.
inline constexpr const char* GeneratedTag = "Generated";

/// Tells the screen audit that this object and its children overlap others, or leave their boxes, on purpose.
class IntendedOverlap final : public Component {};

/// Tells the screen audit that this window may cover controls while it is open. Its own content is still audited.
class FloatingWindow final : public Component {};

} // namespace engine
