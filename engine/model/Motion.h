#pragma once
#include "engine/animation/Curve.h"

#include <memory>
#include <string>
#include <vector>

namespace engine {

/// How a figure moves: dancing, talking. It names bones and slots and counts from their places at rest, so that figures
/// of different build share it. It never changes.
struct Motion {
    /// What has no keys stays at rest. Places and angles are added to those at rest, scales are factors.
    struct BoneTrack {
        std::string bone;
        Curve x, y, angle, scaleX, scaleY;
    };
    struct SlotTrack {
        std::string slot;
        Curve red, green, blue, alpha;                          ///< each takes the place of that at rest
        std::vector<std::pair<float, std::string>> attachments; ///< what it shows from a time on; by their time
    };
    struct Event {
        float time;
        std::string name;
    };

    std::string name;
    float length = 0; ///< in seconds, always above 0
    std::vector<BoneTrack> bones;
    std::vector<SlotTrack> slots;
    std::vector<Event> events; ///< by their time
};

} // namespace engine
