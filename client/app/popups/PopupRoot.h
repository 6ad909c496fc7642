#pragma once
#include "client/Namespace.h"
#include "engine/core/Component.h"

namespace Zav {

/// The part of a popup that answers the back key while the popup is the topmost one.
class IBackKeyTarget {
  public:
    virtual ~IBackKeyTarget() = default;
    /// Returns false when the key has no use in this popup.
    virtual bool PressBackKey() = 0;
};

/// The parent of all open popups, the newest on top. Each has a blurred backdrop of what was shown when it opened,
/// including other popups.
class PopupRoot : public Component {
  public:
    /// The parent for an overlay that must lie over the open popups and under later ones. Null before start-up.
    static Transform* Container();
    /// Destroys all popups immediately, without animation.
    static void DestroyAllPopups();
    static bool AnyPopup();
    /// The frame of the topmost visible popup; null when there is none.
    static Ptr<Transform> TopPopup();

    void Awake() override;
};

} // namespace Zav
