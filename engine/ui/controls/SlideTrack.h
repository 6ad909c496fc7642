#pragma once
#include "engine/ui/pointer/PointerEvent.h"

namespace engine {

/// In which direction a value grows.
ENUM(SlideDirection, Right, Left, Up, Down)

/// The way of a handle, from 0 to 1 along a rectangle. What moves on it hangs on anchors in that rectangle.
struct SlideTrack {
    const Transform* area;
    SlideDirection direction;

    /// The way that a part shows; the whole object when it has none.
    static SlideTrack Of(const Ptr<RectTransform>& part, const Component& owner, SlideDirection direction) {
        return {part && part->Parent() ? part->Parent() : &owner.transform(), direction};
    }

    /// How far along a finger is; beyond the ends it is below 0 or above 1.
    float At(const PointerEvent& event) const;
    /// Stretches a part from one place to another.
    void Span(RectTransform& part, float from, float to) const;
};

} // namespace engine
