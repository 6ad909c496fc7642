#pragma once
#include "client/Namespace.h"
#include "engine/core/Component.h"

namespace Zav {

/// The parent of all open popups, the newest on top. Each has a blurred backdrop of what was shown when it opened,
/// including other popups.
class PopupRoot : public Component {
  public:
    /// The parent for an overlay that must lie over the open popups and under later ones. Null before start-up.
    static Transform* Container();
    /// Immediately, without animation.
    static void DestroyAllPopups();
    static bool AnyPopup();

    void Awake() override;
};

} // namespace Zav
