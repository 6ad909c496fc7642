#pragma once
#include "engine/core/Math.h"

#include <string_view>
#include <vector>

namespace engine {

/// Where a bone lies relative to the one that it hangs on.
struct BonePlace {
    float x = 0, y = 0, angle = 0, scaleX = 1, scaleY = 1;
};

/// What a slot shows.
struct SlotLook {
    std::string_view attachment; ///< the name of an entry in the skin; empty for nothing
    Color color = Color::White;
};

/// How a skeleton stands, for all of its bones and slots in their order.
struct Pose {
    std::vector<BonePlace> bones;
    std::vector<SlotLook> slots;

    /// Goes a part of the way to another pose of the same skeleton. Bones turn the shorter way round.
    void MoveTo(const Pose& other, float part);
};

} // namespace engine
