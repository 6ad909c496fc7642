#pragma once
#include "engine/core/Math.h"

#include <string_view>
#include <vector>

namespace engine {

/// A bone's transform relative to its parent.
struct BoneTransform {
    float x = 0, y = 0, angle = 0, scaleX = 1, scaleY = 1;
};

/// The attachment and colour of a slot.
struct SlotState {
    std::string_view attachment; ///< the name of an entry in the skin; empty for nothing
    Color color = Color::White;
};

/// The state of all bones and slots of a skeleton, in order.
struct Pose {
    std::vector<BoneTransform> bones;
    std::vector<SlotState> slots;

    /// Interpolates toward another pose of the same skeleton. Bones rotate the shorter way.
    void MoveTo(const Pose& other, float part);
};

} // namespace engine
