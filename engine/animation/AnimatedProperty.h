#pragma once
#include "engine/core/Component.h"

namespace engine {

/// An animated value, resolved once by name and then cheap to write. An unchanged value leaves its component alone;
/// after the component is destroyed, writes do nothing.
class AnimatedProperty {
  public:
    /// The largest number of components in a property: those of a colour or a rectangle.
    static constexpr int MostNumbers = 4;

    AnimatedProperty() = default;

    /// Finds a component's field (named without its underscore), or "active" for the object itself. Without a component
    /// name, the first component with such a field is used. A single component is addressed as "color.a" or
    /// "anchoredPosition.y". Rotations are angles in degrees. The result is false when nothing matches.
    static AnimatedProperty Find(GameObject& object, std::string_view component, std::string_view name);

    explicit operator bool() const { return bool(_component); }

    /// The number of float components; 0 for an asset.
    int Count() const { return _count; }
    bool IsAngle() const { return _way == Way::Angles; }

    /// `values` has room for `MostNumbers`.
    void Read(float* values) const;
    void Write(const float* values);
    void Write(const std::shared_ptr<Asset>& asset);

  private:
    enum class Way : uint8_t {
        Floats, ///< one or several in a row
        Angles, ///< a quaternion
        Place,  ///< a rectangle's local position, derived from its anchors
        Active,
        Number, ///< a number that is not a float
        Property,
        Asset,
    };

    bool FindIn(Component& component, std::string_view name);
    bool Describe(const Type& type);

    Ptr<Component> _component;
    void* _address = nullptr;
    const Type* _type = nullptr;
    Way _way = Way::Floats;
    uint8_t _count = 0;
};

} // namespace engine
