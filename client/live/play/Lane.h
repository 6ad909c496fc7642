#pragma once
#include "client/live/play/LerpVector3.h"
#include "engine/input/Touches.h"

namespace Zav {

class SoflanTimeContainer;
class SoundManager;

/// A lane of the playfield: the path of its notes, and its touch area.
///
/// Touch positions range from 0 at the left to 1 at the right of the playfield.
struct Lane {
    /// Five lanes in the middle for taps, and a turntable on each side.
    static constexpr int Count = 7;
    static constexpr int CenterId = 3;

    bool Soflanable = false; ///< whether notes follow changes of the scroll speed; false for turntables
    LerpVector3 Position;
    LerpVector3 Scale;
    int SoundIndex = 0;
    float MinX = 0, MaxX = 0; ///< the touch area, as offsets from the centre
    float CenterX = 0;

    bool IsTarget(Vector2 pos) const;
    bool IsTarget(const Touch& touch) const { return IsTarget(touch.position); }
    float GetHorizontalDistance(Vector2 pos) const { return std::abs(pos.x - CenterX); }
    float GetHorizontalDistance(const Touch& touch) const { return GetHorizontalDistance(touch.position); }

    /// The remaining distance: 0 at the judgement line, 1 at the far end.
    float GetRate(const SoundManager& soundManager, const SoflanTimeContainer& note) const;

    FIELDS(Soflanable, Position, Scale, SoundIndex, MinX, MaxX, CenterX)
};

} // namespace Zav
