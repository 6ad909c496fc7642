#pragma once
#include "engine/core/Fields.h"

namespace engine {

/// How a curve goes from one key to the next.
ENUM_OF(uint8_t, CurveShape,
        Smooth,  ///< without corners, never beyond the two values, and at rest where the curve begins, ends or turns
        Linear,  ///< straight
        Stepped, ///< stays at the key's value and jumps to the next
        Free)    ///< leaves and arrives with the slopes that the two keys give

struct CurveKey {
    float time = 0, value = 0;
    CurveShape shape = CurveShape::Smooth; ///< of the way to the next key
    float slopeIn = 0, slopeOut = 0;       ///< value per second, for free shapes

    FIELDS(value, shape, slopeIn, slopeOut)
};

/// A number that changes over time and passes through its keys. Before the first and after the last key it stands
/// still.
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
    /// By their time.
    const std::vector<CurveKey>& Keys() const { return _keys; }

    float At(float time) const;
    float operator()(float time) const { return At(time); }

    float EndTime() const { return _keys.empty() ? 0 : _keys.back().time; }

  private:
    /// The way from a key to the next, as a polynomial of the time since the key.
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
