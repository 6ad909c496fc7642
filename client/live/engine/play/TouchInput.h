#pragma once
#include "client/Namespace.h"
#include "engine/input/Touches.h"

#include <array>
#include <vector>

namespace Zav {

class LiveConfig;

/// The touches of one frame, in the order in which the fingers went down.
class TouchMap {
  public:
    /// Null when the finger is not there.
    const Touch* Find(int fingerId) const;
    void Add(const Touch& touch) { _touches.push_back(touch); }
    void Remove(int fingerId);
    void Clear() { _touches.clear(); }

    auto begin() const { return _touches.begin(); }
    auto end() const { return _touches.end(); }

  private:
    std::vector<Touch> _touches; // a handful, and the memory stays
};

/// Reads the screen for a live: where fingers are on the playfield, and which of their movements are flicks.
///
/// The playfield is the largest area of 16 to 9 in the middle of what no notch covers. Places on it run from 0 to 1,
/// and sideways as wide as the lanes are drawn. `Touch::movement` is the finger's speed here, in inches a second. Only
/// a new flick has the phase `Moved`; every other movement is `Stationary`.
class TouchInput {
  public:
    void InitializeSafeArea();
    /// Takes in what happened since the frame before. False without a finger, and then nothing changes: what fingers
    /// did last stays known until the next touch.
    bool Update(float time);
    void Reset();

    const TouchMap& Current() const { return _touches; }

  private:
    struct Scratch {
        int fingerId;
        Touch touch; ///< its last flick
        float time;  ///< 0 once the finger was lifted
    };

    bool IsFlick(float time, Touch& touch);
    /// Whether the movement only continues the one of the frames before. Nothing when those leave it open.
    bool IsContinued(const Touch& touch, bool hasFlicked) const;
    std::optional<Vector2> GetAverageSpeed(int fingerId, int frameCount) const;
    bool IsFlickSpeed(Vector2 speed) const;
    bool IsSameDirection(Vector2 a, Vector2 b) const;
    Vector2 ToInches(Vector2 place) const;
    Scratch* FindScratch(int fingerId);

    TouchMap _touches;
    std::array<TouchMap, 10> _touchesCache; ///< the frames before, the latest first
    std::vector<Scratch> _prevScratches;    ///< one a finger
    Vector2 _multiplier{1, 1}, _offset;     ///< from pixels to the playfield
};

} // namespace Zav
