#pragma once
#include "engine/core/Math.h"

#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// A colour in four bytes, premultiplied by its alpha: what pictures and corners of triangles hold. Where its alpha is
/// lower than that, it adds light to what lies below.
struct Color32 {
    uint8_t r = 0, g = 0, b = 0, a = 0;

    /// `additive` goes from 0, which covers what lies below, to 1, which only adds light.
    static constexpr Color32 From(Color color, float additive = 0) {
        auto byte = [](float value) { return uint8_t(Clamp01(value) * 255 + 0.5f); };
        float alpha = Clamp01(color.a);
        return {byte(color.r * alpha), byte(color.g * alpha), byte(color.b * alpha), byte(alpha * (1 - additive))};
    }
    /// Not premultiplied, as the rest of the engine counts.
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

/// A picture in memory. Its rows go from bottom to top, as everything on the screen is measured. Any thread may work on
/// one.
class Bitmap {
  public:
    Bitmap() = default;
    Bitmap(int width, int height, Color32 fill = Color32::Clear)
        : _width(width), _height(height), _pixels(size_t(width) * size_t(height), fill) {}

    /// Reads a PNG or JPEG file. `name` says in an error which file is damaged.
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
