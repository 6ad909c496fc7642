#pragma once
#include "engine/animation/Clip.h"

namespace engine {

/// The clip of a component that has no file for one: it lasts a second, moves nothing, and calls every operation that
/// the component offers to events, in their order, since the flow of a screen may wait for some of them.
///
/// For an `Animation`, an `Animator` or a `TimelineDirector` these are the operations of the component that it belongs
/// to: the one whose first player it is. Receivers that stand beside it count with that component.
std::shared_ptr<Clip> MakeClipFor(Component& component, std::string_view name = {});

} // namespace engine
