/*
 * Blends a pose in place toward another, which must have as many bones and slots, since they are
 * paired by index.
 */
#include "engine/model/Pose.h"

namespace engine {

void Pose::MoveTo(const Pose& other, float part) {
    for (size_t i = 0; i < bones.size(); ++i) {
        BoneTransform& place = bones[i];
        const BoneTransform& goal = other.bones[i];
        place.x = Lerp(place.x, goal.x, part);
        place.y = Lerp(place.y, goal.y, part);
        // From 350 to 10 the remainder is 20, not -340, so half way gives 360.
        place.angle += std::remainder(goal.angle - place.angle, 360.f) * part;
        place.scaleX = Lerp(place.scaleX, goal.scaleX, part);
        place.scaleY = Lerp(place.scaleY, goal.scaleY, part);
    }
    for (size_t i = 0; i < slots.size(); ++i) {
        slots[i].color = Lerp(slots[i].color, other.slots[i].color, part);
        // Names cannot be blended, so they switch half way.
        if (part >= 0.5f)
            slots[i].attachment = other.slots[i].attachment;
    }
}

} // namespace engine
