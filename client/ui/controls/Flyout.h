#pragma once
#include "client/Namespace.h"
#include "engine/ui/controls/Button.h"

namespace Zav {

/// A small window over a screen. Its button opens and closes it, and the back key or a tap on an empty place beside it
/// closes it. Other controls stay usable meanwhile.
class Flyout final : public Component {
  public:
    /// Makes a `window` that the template contains a flyout.
    static void Bind(GameObject& window, Button& button);

    void OnEnable() override;
    void Update() override;
};

} // namespace Zav
