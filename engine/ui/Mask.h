#pragma once
#include "engine/core/Component.h"

namespace engine {

/// Shows everything below it through the shape of the graphic on its own object, soft edges included. Switched off, it
/// does nothing.
class Mask final : public Component {
  public:
    /// Whether the graphic itself is seen too, behind what it masks.
    bool ShowsGraphic() const { return _showsGraphic; }
    void SetShowsGraphic(bool value) { _showsGraphic = value; }

    FIELDS(_showsGraphic)

  private:
    bool _showsGraphic = true;
};

} // namespace engine
