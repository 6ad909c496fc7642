#pragma once
#include "client/Namespace.h"
#include "engine/ui/Label.h"

namespace Zav {

/// Shows the server's time on its labels, updated every frame. Inactive labels are skipped.
class GachaAnimationDigitalClock : public Component {
  public:
    void LateUpdate() override;

    FIELDS(_texts, _format, _animationOffset)

  private:
    std::vector<Ptr<Label>> _texts;
    /// The arguments are year, month, day, hour, minute and second.
    std::string _format = "{0:0000}:{1:00}:{2:00}:{3:00}:{4:00}:{5:00}";
    int _animationOffset = 0; ///< seconds
};

} // namespace Zav
