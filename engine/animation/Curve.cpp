/*
 * Evaluates a number over time from sorted keys. A change of the keys rebuilds one cubic
 * polynomial per key, so a lookup has just to find its piece and evaluate it. Keys and pieces
 * match by index, and code that changes `_keys` must call `MakePieces` afterwards.
 */
#include "engine/animation/Curve.h"

#include <algorithm>

namespace engine {

Curve::Curve(std::vector<CurveKey> keys) : _keys(std::move(keys)) {
    std::stable_sort(_keys.begin(), _keys.end(), [](auto& a, auto& b) { return a.time < b.time; });
    MakePieces();
}

void Curve::Add(CurveKey key) {
    // Goes behind keys of the same time, so the key added last decides the value from that time
    // on.
    _keys.insert(std::upper_bound(_keys.begin(), _keys.end(), key.time,
                                  [](float time, const CurveKey& other) { return time < other.time; }),
                 key);
    MakePieces();
}

float Curve::At(float time) const {
    if (_pieces.empty())
        return 0;
    // Starting at 1 makes times before the first key use the first piece, where `t` is clamped to
    // 0.
    size_t next = 1;
    if (_pieces.size() <= 8)
        while (next < _pieces.size() && _pieces[next].start <= time)
            ++next;
    else
        next = size_t(std::upper_bound(_pieces.begin() + 1, _pieces.end(), time,
                                       [](float t, const Piece& piece) { return t < piece.start; }) -
                      _pieces.begin());
    const Piece& piece = _pieces[next - 1];
    float t = std::max(0.f, time - piece.start);
    return piece.value + t * (piece.slope + t * (piece.square + t * piece.cube));
}

void Curve::MakePieces() {
    _pieces.clear();
    for (size_t i = 0; i < _keys.size(); ++i) {
        const CurveKey& key = _keys[i];
        Piece piece{key.time, key.value};
        // Stays 0 for the last key and between two keys at the same time. Slope, square and cube
        // then stay 0 too, which makes the piece constant and avoids dividing by 0.
        float length = i + 1 < _keys.size() ? _keys[i + 1].time - key.time : 0;
        if (length > 0 && key.shape != CurveShape::Stepped) {
            const CurveKey& next = _keys[i + 1];
            float mean = (next.value - key.value) / length, out = mean, in = mean;
            if (key.shape == CurveShape::Smooth)
                out = RestingSlope(i), in = RestingSlope(i + 1);
            else if (key.shape == CurveShape::Free)
                out = key.slopeOut, in = next.slopeIn;
            piece.slope = out;
            // Chosen so that the piece reaches the next value with slope `in`. From 0 to 1 in one
            // second with both slopes 0, square is 3 and cube is -2, which gives 0.25 * (3 - 1) =
            // 0.5 halfway.
            piece.square = (3 * mean - 2 * out - in) / length;
            piece.cube = (out + in - 2 * mean) / (length * length);
        }
        _pieces.push_back(piece);
    }
}

/// The slope at a key that keeps the curve smooth without overshooting the neighbouring keys.
float Curve::RestingSlope(size_t key) const {
    if (key == 0 || key + 1 == _keys.size())
        return 0;
    auto slope = [&](size_t from) {
        float length = _keys[from + 1].time - _keys[from].time;
        return length > 0 ? (_keys[from + 1].value - _keys[from].value) / length : 0;
    };
    float before = slope(key - 1), after = slope(key);
    // The harmonic mean stays near the flatter side: slopes 1 and 3 give 6 / 4 = 1.5. A turn or a
    // flat side gives 0, and the test also keeps the divisor from being 0.
    return before * after > 0 ? 2 * before * after / (before + after) : 0;
}

MapType detail::Describe<Curve>::Make() {
    return {Base<Curve>(Kind::Map),
            &TypeOf<float>,
            &TypeOf<CurveKey>,
            [](const void* curve) { return As<Curve>(curve).Keys().size(); },
            [](void* curve) { As<Curve>(curve).Clear(); },
            [](void*, size_t) {},
            [](void* curve, void* context, FillElement fillTime, FillElement fillKey) {
                CurveKey key;
                fillTime(context, &key.time);
                fillKey(context, &key);
                As<Curve>(curve).Add(key);
            },
            [](const void* curve, void* context, EachEntry call) {
                for (const CurveKey& key : As<Curve>(curve).Keys())
                    call(context, &key.time, &key);
            }};
}

} // namespace engine
