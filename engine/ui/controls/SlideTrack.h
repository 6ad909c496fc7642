#pragma once
#include "engine/ui/pointer/PointerEvent.h"

namespace engine {

/// In which direction a value grows.
ENUM(SlideDirection, Right, Left, Up, Down)

constexpr Axis AxisOf(SlideDirection direction) {
    return direction == SlideDirection::Right || direction == SlideDirection::Left ? Axis::Horizontal : Axis::Vertical;
}

/// The track of a handle, from 0 to 1 along a rectangle. The moving parts are anchored in that rectangle.
struct SlideTrack {
    const Transform* area;
    SlideDirection direction;

    /// The track defined by a part; the whole object when there is none.
    static SlideTrack Of(const Ptr<RectTransform>& part, const Component& owner, SlideDirection direction) {
        return {part && part->Parent() ? part->Parent() : &owner.transform(), direction};
    }

    /// The pointer's position along the track, unclamped.
    float At(const PointerEvent& event) const;
    /// Stretches a part between two positions on the track.
    void Span(RectTransform& part, float from, float to) const;
};

} // namespace engine
