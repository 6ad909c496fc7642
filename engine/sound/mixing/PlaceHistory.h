#pragma once
#include <algorithm>
#include <array>
#include <cstdint>

namespace engine {

/// Where in its cue a voice was at which frame of the mixer: the latest changes of its speed, a pause included.
class PlaceHistory {
  public:
    /// From this frame on the place moves by `speed` a frame. False when it already did.
    bool Add(int64_t frame, double place, double speed) {
        if (_count > 0 && _marks[size_t(_count - 1) % _marks.size()].speed == speed)
            return false;
        _marks[size_t(_count++) % _marks.size()] = {frame, place, speed};
        return true;
    }

    double At(double frame) const {
        double limit = 1e300; // no place lies behind a later one
        for (int i = _count - 1; i >= 0 && i >= _count - int(_marks.size()); --i) {
            const Mark& mark = _marks[size_t(i) % _marks.size()];
            if (double(mark.frame) <= frame)
                return std::min(mark.place + (frame - double(mark.frame)) * mark.speed, limit);
            limit = mark.place;
        }
        return _count ? limit : 0;
    }

    bool IsEmpty() const { return _count == 0; }

  private:
    struct Mark {
        int64_t frame;
        double place;
        double speed;
    };

    std::array<Mark, 16> _marks{};
    int _count = 0;
};

} // namespace engine
