#pragma once
#include "client/Namespace.h"
#include "engine/core/Component.h"

namespace Zav {

/// Where all popups lie that are shown, the newest on top. Each stands before a blurred picture of what was there when
/// it came, other popups included.
class PopupRoot : public Component {
  public:
    /// At once, without a motion.
    static void DestroyAllPopups();
    static bool AnyPopup();

    void Awake() override;
};

} // namespace Zav
