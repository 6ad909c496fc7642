#pragma once
#include "engine/draw/Bitmap.h"

#include <fstream>
#include <gtest/gtest.h>
#include <sstream>

namespace engine {

/// Compares a picture with the approved one beside the test. GPUs differ in single pixels and in the edges of letters,
/// so the comparison uses the mean of every block of 16 x 16 pixels. Tests run in the root of the checkout.
inline void ExpectLikeKept(const Bitmap& picture, const std::string& name) {
    constexpr int Block = 16, Tolerance = 6;
    std::string kept = "tests/engine/" + name, drawn = "build/" + name.substr(name.rfind('/') + 1);
    std::stringstream file;
    file << std::ifstream(kept, std::ios::binary).rdbuf();
    Bitmap expected = file.str().empty() ? Bitmap() : Bitmap::Decode(file.str(), kept);

    auto mean = [](const Bitmap& bitmap, int left, int bottom) {
        std::array<int, 3> sum{};
        for (int y = bottom; y < bottom + Block; ++y)
            for (int x = left; x < left + Block; ++x) {
                Color32 color = bitmap.At(x, y);
                sum[0] += color.r, sum[1] += color.g, sum[2] += color.b;
            }
        return sum;
    };
    int largest = 255, atX = 0, atY = 0;
    if (expected.Width() == picture.Width() && expected.Height() == picture.Height()) {
        largest = 0;
        for (int y = 0; y + Block <= picture.Height(); y += Block)
            for (int x = 0; x + Block <= picture.Width(); x += Block) {
                auto one = mean(picture, x, y), other = mean(expected, x, y);
                for (size_t i = 0; i < 3; ++i)
                    if (int difference = std::abs(one[i] - other[i]) / (Block * Block); difference > largest)
                        largest = difference, atX = x, atY = y;
            }
    }
    if (largest <= Tolerance)
        return;
    std::ofstream(drawn, std::ios::binary) << picture.EncodePng();
    ADD_FAILURE() << "differs from " << kept << " by " << largest << " around (" << atX << ", " << atY
                  << ") from the lower left corner. Look at " << drawn
                  << "; if it is right, keep it in place of the other.";
}

} // namespace engine
