#pragma once
#include "engine/core/Component.h"

namespace engine {

/// Masks its descendants with the alpha of the graphic on its own object. It does nothing while disabled.
class Mask final : public Component {
  public:
    /// Whether the mask's graphic is also drawn, behind the masked content.
    bool ShowsGraphic() const { return _showsGraphic; }
    void SetShowsGraphic(bool value) { _showsGraphic = value; }

    FIELDS(_showsGraphic)

  private:
    bool _showsGraphic = true;
};

} // namespace engine
