#pragma once
#include "engine/core/Transform.h"

namespace engine {

/// The place of an object on an interface canvas: a rectangle that hangs on that of its parent.
///
/// The anchors are two points of the parent's rectangle, in fractions of its size. The rectangle is as large as the
/// distance between them plus the size delta, and its pivot lies at the anchored position from theirs. Everything is
/// up to date whenever it is read: no layout pass is needed.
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

    /// The size that it really has.
    Vector2 Size() const {
        EnsureResolved();
        return _size;
    }
    /// Chooses the size delta so that the size is this one, with the present anchors.
    void SetSize(Vector2 value);

    /// The rectangle around its pivot, which is the origin of its children's places.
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
    mutable Vector2 _size, _reference; ///< the point that the anchored position counts from
};

} // namespace engine
