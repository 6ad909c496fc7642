#pragma once
#include "client/Namespace.h"
#include "engine/input/Touches.h"

#include <array>
#include <vector>

namespace Zav {

/// The touches of one frame, ordered by the time of the first contact.
class TouchMap {
  public:
    TouchMap() { _touches.reserve(10); }

    /// Null when the finger is not down.
    const Touch* Find(int fingerId) const;
    void Add(const Touch& touch) { _touches.push_back(touch); }
    void Remove(int fingerId);
    void Clear() { _touches.clear(); }

    auto begin() const { return _touches.begin(); }
    auto end() const { return _touches.end(); }

  private:
    std::vector<Touch> _touches; // a vector, because there are few touches and its memory is reused
};

/// Reads the touches for a live: the positions of fingers on the playfield, and which of their movements are flicks.
///
/// The playfield is the largest centred 16:9 area inside the safe area. Positions on it range from 0 to 1, scaled
/// horizontally by the lane width. Here `Touch::movement` is the finger's speed in inches per second. Only a new flick
/// has the phase `Moved`; any other movement is `Stationary`. Keys pass through unchanged.
class TouchInput {
  public:
    /// Lists of fingers make room for these before a song.
    static constexpr size_t UsualFingers = 16;

    /// Whether the finger has left the screen in a new flick. Such a touch is the only one that is up and has a speed.
    static bool IsFlickedOff(const Touch& touch) {
        return !touch.key && touch.phase == TouchPhase::Ended && touch.movement != Vector2();
    }

    void InitializeSafeArea();
    /// Reads this frame's touches. Returns false and changes nothing when there are none, so the last state stays
    /// available.
    bool Update(float time);
    void Reset();

    const TouchMap& Current() const { return _touches; }

  private:
    /// The last flick of a finger.
    struct Scratch {
        Touch touch;
        float time; ///< 0 after the finger was put down again
    };

    /// Also converts the touch's movement to a speed.
    bool IsFlick(float time, Touch& touch);
    /// Whether the finger has been moving in that direction for a while, so that this is not a new flick.
    bool IsContinued(const Touch& touch, bool hasFlicked) const;
    Vector2 ToInches(Vector2 place) const;

    /// Clears a finger's history.
    void Forget(int fingerId);
    void Remember(float time, const Touch& touch);
    Scratch* FindScratch(int fingerId);

    TouchMap _touches;
    std::array<TouchMap, 10> _touchesCache; ///< the previous frames, latest first
    std::vector<Scratch> _prevScratches;    ///< one per finger
    Vector2 _multiplier{1, 1}, _offset;     ///< convert pixels to playfield positions
};

} // namespace Zav
