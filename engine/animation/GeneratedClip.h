#pragma once
#include "engine/animation/Clip.h"

namespace engine {

/// Generates a clip for a component that has no clip file. It lasts a second, animates nothing and calls each of the
/// component's event operations in order, because a screen's flow may wait for them.
///
/// For an `Animation`, `Animator` or `TimelineDirector`, the operations are those of the component whose first player
/// it is, plus those of receivers on the same object.
std::shared_ptr<Clip> GenerateClip(Component& component, std::string_view name = {});

} // namespace engine
