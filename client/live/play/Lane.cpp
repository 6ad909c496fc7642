/*
 * Tests whether a touch lies in a lane's area and measures how far a note still is from the
 * judgement line, both scaled by the player's options.
 */
#include "client/live/play/Lane.h"

#include "client/data/options/Option.h"
#include "client/live/play/SoundManager.h"

namespace Zav {

bool Lane::IsTarget(Vector2 pos) const {
    // The offset is divided, so a larger option widens the area: at 2, an offset of 0.2 counts as
    // 0.1.
    float distance = (pos.x - CenterX) / std::max(Option::Current().EvaluationRange, 0.5f);
    return MinX <= distance && distance <= MaxX;
}

float Lane::GetRate(const SoundManager& soundManager, const SoflanTimeContainer& note) const {
    float left = Soflanable ? note.SoflanTime() - soundManager.SoflanTime() : note.Time() - soundManager.Time();
    return (left + float(soundManager.TapTimingOffset()) * 0.001f) / Option::Current().DisplayTime();
}

} // namespace Zav
