#pragma once
#include "engine/core/Fields.h"
#include "engine/draw/Texture.h"

namespace engine {

/// The nine-slice borders of a sprite in pixels; they keep their size when it is stretched.
struct Borders {
    float left = 0, bottom = 0, right = 0, top = 0;
    FIELDS(left, bottom, right, top)
    bool operator==(const Borders&) const = default;
};

/// A region of a texture with its pivot and borders. Sprites are immutable and shared.
class Sprite : public Asset {
  public:
    /// The whole texture.
    explicit Sprite(const std::shared_ptr<Texture>& texture)
        : Sprite(texture, {0, 0, texture->Size().x, texture->Size().y}) {}

    /// `region` is in pixels from the lower left corner, `pivot` a fraction of it.
    Sprite(std::shared_ptr<Texture> texture, Rect region, Vector2 pivot = {0.5f, 0.5f}, float pixelsPerUnit = 100,
           Borders borders = {}, const std::string& name = {})
        : _texture(std::move(texture)), _region(region), _pivot(pivot), _pixelsPerUnit(pixelsPerUnit),
          _borders(borders), _name(name.empty() ? _texture->Name() : name) {}

    const std::string& Name() const { return _name; }
    const std::shared_ptr<Texture>& GetTexture() const { return _texture; }
    Rect Region() const { return _region; }
    Vector2 Pivot() const { return _pivot; }
    float PixelsPerUnit() const { return _pixelsPerUnit; }
    Borders GetBorders() const { return _borders; }

    /// Its rectangle in world units, relative to the pivot.
    Rect Bounds() const {
        Vector2 size = _region.Size() / _pixelsPerUnit, min = -(size * _pivot);
        return {min.x, min.y, size.x, size.y};
    }
    /// Its normalized texture coordinates.
    Rect Uv() const {
        Vector2 size = _texture->Size();
        return {_region.x / size.x, _region.y / size.y, _region.width / size.x, _region.height / size.y};
    }

  private:
    std::shared_ptr<Texture> _texture;
    Rect _region;
    Vector2 _pivot;
    float _pixelsPerUnit;
    Borders _borders;
    std::string _name;
};

} // namespace engine
