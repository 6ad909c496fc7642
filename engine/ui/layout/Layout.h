#pragma once
#include "engine/core/Enum.h"
#include "engine/core/RectTransform.h"

namespace engine {

ENUM(Axis, Horizontal, Vertical)

/// A vector's component along an axis.
constexpr float Along(Axis axis, Vector2 v) { return axis == Axis::Horizontal ? v.x : v.y; }

/// The space that something requests along one axis.
struct Extent {
    float min = 0, preferred = 0;
    float flexible = 0; ///< its weight in sharing the remaining space

    bool operator==(const Extent&) const = default;
};

/// A component that sizes and positions its own object or its children.
///
/// `Layout` calls the steps for the horizontal axis first, because the height of a text follows from its width.
class LayoutController : public Component {
  public:
    void OnEnable() override;
    void OnDisable() override;

    /// Requests a new layout before the next draw. Call it after any change that the sizes of the object and its
    /// children do not reveal.
    void MarkChanged() { _isChanged = true; }

    RectTransform& rect() const { return static_cast<RectTransform&>(transform()); }

    void FieldsChanged() override { MarkChanged(); }

  protected:
    /// Sizes its own object to the content. Descendants run first.
    virtual void FitSelf(Axis) {}
    /// Positions the children once its own size is final. Ancestors run first.
    virtual void Arrange(Axis) {}

  private:
    friend class Layout;

    /// Changes whenever an input size changes.
    uint64_t Fingerprint() const;

    bool _isChanged = true;
    uint64_t _fingerprint = 0;
    std::array<Extent, 2> _wanted; ///< its object's requested extents at the last update
};

/// Updates the layout of groups, fitters and their contents.
class Layout {
  public:
    /// Lays out a tree now, even one that is not shown yet.
    static void Rebuild(const Transform& root);

    /// The extent that an object requests, through its `LayoutElement`, group, image or text.
    static Extent Measure(const RectTransform& rect, Axis axis);

    /// Reports that an object's preferred size has changed.
    static void MarkChanged(const Transform& object);

    /// Updates all dirty layouts. Only the frame loop calls it, before drawing.
    static void Update();

    /// The number of the present pass over an axis; 0 outside of one.
    static uint32_t Pass() { return _pass; }

  private:
    static const Transform& RootOf(const Transform& object);
    static bool HasUnchangedExtent(const Transform& object);

    static inline uint32_t _pass = 0;
};

} // namespace engine
