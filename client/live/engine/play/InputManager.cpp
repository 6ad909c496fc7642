#include "client/live/engine/play/InputManager.h"

COMPONENT(Zav::InputManager)

namespace Zav {
namespace {

/// Whether the slider plays the slide note from there: it may be a lane off, and anywhere on the way of a flick.
bool IsSlideTarget(const Note& note, float sliderPosition) {
    const float distance = sliderPosition - float(note.Data->LaneId), reach = float(note.Data->Direction);
    return std::min(reach, 0.f) - 1 <= distance && distance <= std::max(reach, 0.f) + 1;
}

} // namespace

bool InputManager::IsSlideTargetFormerFrame(const Note& note) const { return IsSlideTarget(note, _prevSliderPosition); }

} // namespace Zav
