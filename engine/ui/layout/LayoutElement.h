#pragma once
#include "engine/ui/layout/Layout.h"

#include <optional>

namespace engine {

/// Overrides the size that its object requests in a layout. A negative value leaves it to the content.
class LayoutElement final : public Component {
  public:
    /// Groups leave the object where it is, and arrange the others as if it did not exist.
    bool IsIgnored() const { return _isIgnored; }
    void SetIgnored(bool value) { Set(_isIgnored, value); }

    void SetMinSize(Vector2 value) { Set(_min, value); }
    void SetPreferredSize(Vector2 value) { Set(_preferred, value); }
    /// Weights for sharing the remaining space.
    void SetFlexibleSize(Vector2 value) { Set(_flexible, value); }

    void Apply(Axis axis, Extent& extent) const {
        auto apply = [axis](Vector2 own, float& wanted) {
            if (Along(axis, own) >= 0)
                wanted = Along(axis, own);
        };
        apply(_min, extent.min);
        apply(_preferred, extent.preferred);
        apply(_flexible, extent.flexible);
    }

    void OnEnable() override { Layout::MarkChanged(transform()); }
    void OnDisable() override { Layout::MarkChanged(transform()); }
    void FieldsChanged() override { Layout::MarkChanged(transform()); }

    FIELDS(_isIgnored, _min, _preferred, _flexible)

  private:
    template <class T> void Set(T& field, T value) {
        field = value;
        Layout::MarkChanged(transform());
    }

    bool _isIgnored = false;
    Vector2 _min{-1, -1}, _preferred{-1, -1}, _flexible{-1, -1};
};

} // namespace engine
