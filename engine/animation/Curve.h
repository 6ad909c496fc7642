#pragma once
#include "engine/core/Fields.h"

namespace engine {

/// How a curve interpolates from one key to the next.
ENUM_OF(uint8_t, CurveShape,
        Smooth,  ///< monotonic and smooth; flat where the curve starts, ends or turns
        Linear,  ///< straight
        Stepped, ///< stays at the key's value and jumps to the next
        Free)    ///< uses the slopes of the two keys

struct CurveKey {
    float time = 0, value = 0;
    CurveShape shape = CurveShape::Smooth; ///< of the segment to the next key
    float slopeIn = 0, slopeOut = 0;       ///< value per second, for free shapes

    FIELDS(value, shape, slopeIn, slopeOut)
};

/// A number interpolated over time through its keys. It is constant before the first and after the last key.
///
/// As a field it is written `{0: 0, 0.3: 1}`, or with shapes `{0: [0, Linear], 0.3: 1}`. A tween takes it as its
/// easing.
class Curve {
  public:
    Curve() = default;
    Curve(std::initializer_list<CurveKey> keys) : Curve(std::vector<CurveKey>(keys)) {}
    explicit Curve(std::vector<CurveKey> keys);

    void Add(CurveKey key);
    void Clear() { *this = {}; }
    /// Sorted by time.
    const std::vector<CurveKey>& Keys() const { return _keys; }

    float At(float time) const;
    float operator()(float time) const { return At(time); }

    float EndTime() const { return _keys.empty() ? 0 : _keys.back().time; }

  private:
    /// The segment from a key to the next, as a polynomial of the time since the key.
    struct Piece {
        float start, value, slope, square, cube;
    };

    void MakePieces();
    float RestingSlope(size_t key) const;

    std::vector<CurveKey> _keys;
    std::vector<Piece> _pieces;
};

namespace detail {
template <> struct Describe<Curve> {
    static MapType Make();
};
} // namespace detail

} // namespace engine
