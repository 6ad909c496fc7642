#pragma once
#include "engine/core/Component.h"

namespace engine {

/// A value that an animation moves: found once by its name, then written at little cost. What has no change leaves its
/// component alone, and once the component is destroyed nothing happens any more.
class AnimatedProperty {
  public:
    /// The most numbers that a property has: those of a colour or a rectangle.
    static constexpr int MostNumbers = 4;

    AnimatedProperty() = default;

    /// A field of a component, without the underscore before its name, or "active" for the object itself. Without the
    /// name of a component it is the first that has such a field. One number of several is "color.a" or
    /// "anchoredPosition.y". Rotations are angles in degrees. False when there is none.
    static AnimatedProperty Find(GameObject& object, std::string_view component, std::string_view name);

    explicit operator bool() const { return bool(_component); }

    /// How many numbers it has: 0 for an asset.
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
        Place,  ///< the local position of a rectangle, which follows from its anchors
        Active,
        Number, ///< of another type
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
