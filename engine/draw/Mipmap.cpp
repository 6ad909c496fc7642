#include "engine/draw/Mipmap.h"

#include <bit>

namespace engine {
namespace {

/// The two source rows or columns that a smaller pixel blends: equally, unless the side is odd.
struct Between {
    Between(int smallIndex, int smallSide, int side) {
        const auto place = int((2 * int64_t(smallIndex) + 1) * side * 128 / smallSide - 128);
        first = place / 256, second = std::min(first + 1, side - 1), share = uint32_t(place % 256);
    }
    int first, second;
    uint32_t share; ///< of the second, in 256ths
};

/// Blends two channels at a time, with unused bits between them for the carry.
Color32 Mix(Color32 first, Color32 second, uint32_t share) {
    constexpr uint32_t Mask = 0x00FF00FF, Half = 0x00800080;
    const auto a = std::bit_cast<uint32_t>(first), b = std::bit_cast<uint32_t>(second);
    const uint32_t even = (a & Mask) * (256 - share) + (b & Mask) * share + Half;
    const uint32_t odd = (a >> 8 & Mask) * (256 - share) + (b >> 8 & Mask) * share + Half;
    return std::bit_cast<Color32>((even >> 8 & Mask) | (odd & ~Mask));
}

} // namespace

Bitmap NextMipmap(const Bitmap& picture) {
    Bitmap half(std::max(picture.Width() / 2, 1), std::max(picture.Height() / 2, 1));
    std::vector<Between> columns;
    columns.reserve(size_t(half.Width()));
    for (int x = 0; x < half.Width(); ++x)
        columns.emplace_back(x, half.Width(), picture.Width());
    for (int y = 0; y < half.Height(); ++y) {
        const Between rows(y, half.Height(), picture.Height());
        const Color32 *lower = &picture.At(0, rows.first), *upper = &picture.At(0, rows.second);
        Color32* pixel = &half.At(0, y);
        for (const auto [left, right, share] : columns)
            *pixel++ = Mix(Mix(lower[left], lower[right], share), Mix(upper[left], upper[right], share), rows.share);
    }
    return half;
}

} // namespace engine
