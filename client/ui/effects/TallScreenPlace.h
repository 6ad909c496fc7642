#pragma once
#include "client/Namespace.h"
#include "engine/core/RectTransform.h"

namespace Zav {

/// Moves and scales its rectangle on screens that are taller than 3:2, which have room below: it takes the place of
/// another one, which is never shown itself.
class TallScreenPlace : public Component {
  public:
    void Awake() override { Update(); }
    /// The player may resize the window.
    void Update() override;

    FIELDS(_place)

  private:
    Ptr<RectTransform> _place; ///< has the usual place meanwhile
    bool _isTall = false;
};

} // namespace Zav
