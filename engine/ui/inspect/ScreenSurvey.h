#pragma once
#include "engine/ui/Label.h"

#include <optional>

namespace engine {

/// What a player can see and touch at this moment. It needs no drawing, and is valid until the scene changes.
///
/// All rectangles are in screen pixels, from the lower left corner.
class ScreenSurvey {
  public:
    ScreenSurvey();

    /// The active graphics, from back to front.
    const std::vector<Graphic*>& Graphics() const { return _graphics; }
    /// The labels of which some text can be read, from back to front.
    std::vector<Label*> ReadableLabels() const;

    /// Whether some of the graphic is on the screen, inside its masks, not transparent and not covered.
    bool IsVisible(const Graphic& graphic) const;
    /// Why a player cannot read the label; empty if they can.
    std::string WhyUnreadable(const Label& label) const;
    /// An opaque graphic in front of `graphic` that covers the whole area; null if there is none.
    const Graphic* CoverOf(const Graphic& graphic, Rect area) const;

    /// Whether an opaque graphic fills the screen, so that nothing of the world is seen.
    bool HidesWorld() const;

    /// One line for each readable text and each control that can be tapped.
    std::string Describe() const;

    /// The active objects below `root`, or in all scenes, with their rectangles in canvas units from the top left.
    static std::string DumpTree(const GameObject* root = nullptr);

    /// The screen bounds of an area given relative to the object's pivot.
    static Rect BoundsOf(const Transform& object, Rect area);
    static Rect BoundsOf(const Graphic& graphic) { return BoundsOf(graphic.transform(), graphic.rect().Rect()); }
    static Rect BoundsOf(const GameObject& object) { return BoundsOf(object.transform(), object.rect().Rect()); }
    /// The part of the screen that the masks above the object leave.
    static Rect ClipOf(const GameObject& object);
    /// The graphic's alpha, with its tint and the groups above it.
    static float AlphaOf(const Graphic& graphic);

    /// The text as shown: without tags, and with blanks for line breaks.
    static std::string TextOf(const Label& label);
    /// The area that the glyphs of each line cover, relative to the label's pivot. Blank lines are left out.
    static std::vector<Rect> LinesOf(const Label& label);
    /// The screen bounds of all lines.
    static Rect TextBoundsOf(const Label& label);

    /// A point where a finger reaches the object, a child of it, or the control that it is part of; the centre if
    /// possible.
    static std::optional<Vector2> FindTouchPoint(const GameObject& object);

  private:
    std::vector<Graphic*> _graphics;
};

} // namespace engine
