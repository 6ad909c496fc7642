#pragma once
#include "engine/animation/Curve.h"

#include <memory>
#include <string>
#include <vector>

namespace engine {

/// An immutable skeletal animation. It refers to bones and slots by name and is relative to the rest pose, so different
/// figures can share it.
struct Motion {
    /// Channels without keys stay at rest. Positions and angles are added to the rest pose; scales multiply it.
    struct BoneTrack {
        std::string bone;
        Curve x, y, angle, scaleX, scaleY;
    };
    struct SlotTrack {
        std::string slot;
        Curve red, green, blue, alpha;                          ///< each replaces the rest value
        std::vector<std::pair<float, std::string>> attachments; ///< attachment changes, sorted by time
    };
    struct Event {
        float time;
        std::string name;
    };

    std::string name;
    float length = 0; ///< in seconds, always above 0
    std::vector<BoneTrack> bones;
    std::vector<SlotTrack> slots;
    std::vector<Event> events; ///< sorted by time
};

} // namespace engine
