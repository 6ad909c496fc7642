#pragma once
#include <algorithm>
#include <array>
#include <cstdint>

namespace engine {

/// Maps mixer frames to a voice's position in its cue, by recording its recent speed changes, including pauses.
class PositionHistory {
  public:
    /// From this frame on, the position advances by `speed` per frame. Returns false if that was already so.
    bool Add(int64_t frame, double position, double speed) {
        if (_count > 0 && _marks[size_t(_count - 1) % _marks.size()].speed == speed)
            return false;
        _marks[size_t(_count++) % _marks.size()] = {frame, position, speed};
        return true;
    }

    double At(double frame) const {
        double limit = 1e300; // no position exceeds a later one
        for (int i = _count - 1; i >= 0 && i >= _count - int(_marks.size()); --i) {
            const Mark& mark = _marks[size_t(i) % _marks.size()];
            if (double(mark.frame) <= frame)
                return std::min(mark.position + (frame - double(mark.frame)) * mark.speed, limit);
            limit = mark.position;
        }
        return _count ? limit : 0;
    }

    bool IsEmpty() const { return _count == 0; }

  private:
    struct Mark {
        int64_t frame;
        double position;
        double speed;
    };

    std::array<Mark, 16> _marks{};
    int _count = 0;
};

} // namespace engine
