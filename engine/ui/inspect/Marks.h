#pragma once
#include "engine/core/Component.h"

namespace engine {

/// The tag of an object that was generated from a component's fields instead of written in a template.
inline constexpr const char* GeneratedTag = "Generated";

/// Marks an object whose overlaps with others, and whose parts outside their boxes, are intended. The screen audit
/// ignores them, also for its children.
class IntendedOverlap final : public Component {};

/// Marks a window that may cover controls while it is open. The screen audit still checks its content.
class FloatingWindow final : public Component {};

} // namespace engine
