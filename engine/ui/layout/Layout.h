#pragma once
#include "engine/core/Enum.h"
#include "engine/core/RectTransform.h"

namespace engine {

ENUM(Axis, Horizontal, Vertical)

/// The part of a vector along an axis.
constexpr float Along(Axis axis, Vector2 v) { return axis == Axis::Horizontal ? v.x : v.y; }

/// How much room something wants along one axis.
struct Extent {
    float min = 0, preferred = 0;
    float flexible = 0; ///< its share of what is left over

    bool operator==(const Extent&) const = default;
};

/// A component that gives sizes and places to its own object or to the children.
///
/// `Layout` calls the steps for the horizontal axis first, because the height of a text follows from its width.
class LayoutController : public Component {
  public:
    void OnEnable() override;
    void OnDisable() override;

    /// Asks for a new layout before the next picture. To be called after every change that nobody can see from the
    /// sizes of the object and its children.
    void MarkChanged() { _isChanged = true; }

    RectTransform& rect() const { return static_cast<RectTransform&>(transform()); }

    void FieldsChanged() override { MarkChanged(); }

  protected:
    /// Gives its own object a size that follows from the content. Objects below come first.
    virtual void FitSelf(Axis) {}
    /// Places the children once its own size is final. Objects above come first.
    virtual void Arrange(Axis) {}

  private:
    friend class Layout;

    /// A number that differs after changes of the sizes that it works with.
    uint64_t Fingerprint() const;

    bool _isChanged = true;
    uint64_t _fingerprint = 0;
    std::array<Extent, 2> _wanted; ///< by its object, when it was brought up to date
};

/// Keeps the places that follow from other sizes up to date: those of groups, fitters and everything in them.
class Layout {
  public:
    /// Brings a tree up to date now, also one that is not shown yet.
    static void Rebuild(const Transform& root);

    /// What an object wants: by its `LayoutElement`, its group, its picture or text.
    static Extent Measure(const RectTransform& rect, Axis axis);

    /// The object wants another size than before, although its own has not changed.
    static void MarkChanged(const Transform& object);

    /// Brings everything up to date that has changed. Only the frame loop calls it, before the picture is drawn.
    static void Update();

    /// The number of the present pass over an axis; 0 outside of one.
    static uint32_t Pass() { return _pass; }

  private:
    static const Transform& RootOf(const Transform& object);
    static bool WantsWhatItWanted(const Transform& object);

    static inline uint32_t _pass = 0;
};

} // namespace engine
