#pragma once
#include "client/Namespace.h"
#include "engine/draw/WorldRenderer.h"
#include "engine/input/Touches.h"

namespace Zav {

/// A debug view of a touch as the live interprets it: its position, its phase as a colour and its speed as an arrow.
class TouchView : public Component {
  public:
    /// Expects a touch from `TouchInput`.
    void Set(const Touch& touch);

    FIELDS(colors, pointer, arrow)

  private:
    std::array<Color, 5> colors; ///< by `TouchPhase`
    Ptr<SpriteRenderer> pointer;
    Ptr<Transform> arrow;
};

} // namespace Zav
