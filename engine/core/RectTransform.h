#pragma once
#include "engine/core/Transform.h"

namespace engine {

/// The transform of an object on a UI canvas: a rectangle anchored to its parent's.
///
/// The anchors are two points of the parent's rectangle, as fractions of its size. The size is the distance between
/// them plus the size delta, and the pivot is offset from them by the anchored position. Values are always current when
/// read; no layout pass is needed.
class RectTransform final : public Transform {
  public:
    RectTransform() : Transform(true) {}

    Vector2 AnchorMin() const { return _anchorMin; }
    Vector2 AnchorMax() const { return _anchorMax; }
    Vector2 Pivot() const { return _pivot; }
    Vector2 AnchoredPosition() const { return _anchoredPosition; }
    Vector2 SizeDelta() const { return _sizeDelta; }
    void SetAnchorMin(Vector2 value) { Set(_anchorMin, value); }
    void SetAnchorMax(Vector2 value) { Set(_anchorMax, value); }
    void SetAnchors(Vector2 min, Vector2 max) { SetAnchorMin(min), SetAnchorMax(max); }
    void SetPivot(Vector2 value) { Set(_pivot, value); }
    void SetAnchoredPosition(Vector2 value) { Set(_anchoredPosition, value); }
    void SetSizeDelta(Vector2 value) { Set(_sizeDelta, value); }

    /// The resulting size.
    Vector2 Size() const {
        EnsureResolved();
        return _size;
    }
    /// Sets the size delta that produces this size with the current anchors.
    void SetSize(Vector2 value);

    /// The rectangle relative to its pivot, which is the origin for its children.
    engine::Rect Rect() const;

    /// Distances of the edges from the anchors: left and bottom, right and top, each positive inwards.
    void SetOffsets(Vector2 leftBottom, Vector2 rightTop);
    /// Fills the parent.
    void Stretch() { SetAnchors({0, 0}, {1, 1}), SetOffsets({}, {}); }

    MORE_FIELDS(Transform, _anchorMin, _anchorMax, _pivot, _anchoredPosition, _sizeDelta)

  private:
    friend class Transform;

    void Resolve() const override;
    void SetLocalXY(Vector2 value);

    void Set(Vector2& field, Vector2 value) {
        if (field == value)
            return;
        field = value;
        MarkChanged();
    }

    Vector2 _anchorMin{0.5f, 0.5f}, _anchorMax{0.5f, 0.5f}, _pivot{0.5f, 0.5f};
    Vector2 _anchoredPosition, _sizeDelta{100, 100};
    mutable Vector2 _size, _reference; ///< the origin of the anchored position
};

} // namespace engine
