#pragma once
#include "engine/core/Math.h"

#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// A premultiplied 8-bit RGBA colour, as stored in bitmaps and vertices. Colour values above the alpha blend
/// additively.
struct Color32 {
    uint8_t r = 0, g = 0, b = 0, a = 0;

    /// `additive` ranges from 0 (normal blending) to 1 (purely additive).
    static constexpr Color32 From(Color color, float additive = 0) {
        auto byte = [](float value) { return uint8_t(Clamp01(value) * 255 + 0.5f); };
        float alpha = Clamp01(color.a);
        return {byte(color.r * alpha), byte(color.g * alpha), byte(color.b * alpha), byte(alpha * (1 - additive))};
    }
    /// Returns straight alpha, as the rest of the engine uses.
    constexpr Color ToColor() const {
        return a ? Color{float(r) / a, float(g) / a, float(b) / a, float(a) / 255} : Color::Clear;
    }

    constexpr bool operator==(const Color32&) const = default;
    static const Color32 White, Clear;
};
inline constexpr Color32 Color32::White{255, 255, 255, 255};
inline constexpr Color32 Color32::Clear{0, 0, 0, 0};

/// The component-wise product, which tints.
constexpr Color32 operator*(Color32 a, Color32 b) {
    auto product = [](int x, int y) { return uint8_t((x * y + 127) / 255); };
    return {product(a.r, b.r), product(a.g, b.g), product(a.b, b.b), product(a.a, b.a)};
}

/// An image in memory, with rows from bottom to top like screen coordinates. It can be used on any thread.
class Bitmap {
  public:
    Bitmap() = default;
    Bitmap(int width, int height, Color32 fill = Color32::Clear)
        : _width(width), _height(height), _pixels(size_t(width) * size_t(height), fill) {}

    /// Decodes a PNG or JPEG file. `name` identifies the file in errors.
    static Bitmap Decode(std::string_view file, const std::string& name);
    std::string EncodePng() const;

    int Width() const { return _width; }
    int Height() const { return _height; }
    bool IsEmpty() const { return _pixels.empty(); }

    Color32& At(int x, int y) { return _pixels[size_t(y) * size_t(_width) + size_t(x)]; }
    const Color32& At(int x, int y) const { return _pixels[size_t(y) * size_t(_width) + size_t(x)]; }
    Color32* Pixels() { return _pixels.data(); }
    const Color32* Pixels() const { return _pixels.data(); }

  private:
    int _width = 0, _height = 0;
    std::vector<Color32> _pixels;
};

} // namespace engine
