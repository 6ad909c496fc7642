#pragma once
#include "engine/animation/Curve.h"

#include <map>

namespace engine {

/// Parameter values over time, read from NAME.motion. Parameters go by name, so all puppets can share a motion; those
/// without a curve return to rest.
struct PuppetMotion final : Asset {
    std::string name;
    float length = 1;      ///< seconds
    float fadeTime = 0.2f; ///< seconds in which it takes over from the previous pose
    bool isLooping = false;
    std::map<std::string, Curve> curves;

    FIELDS(length, fadeTime, isLooping, curves)
};

/// A face, read from NAME.expression: offsets that are added to the parameters on top of any motion.
struct PuppetExpression final : Asset {
    std::string name;
    float fadeTime = 0.15f;
    std::map<std::string, float> offsets;

    FIELDS(fadeTime, offsets)
};

} // namespace engine
