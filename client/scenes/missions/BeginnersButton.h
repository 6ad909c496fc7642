#pragma once
#include "client/Namespace.h"
#include "client/ui/controls/NumberBadge.h"
#include "engine/ui/controls/Button.h"

namespace Zav {

/// Opens the beginners' missions. Shown while they are available.
class BeginnersButton : public Component {
  public:
    /// Shows the button if the latest home data offers the missions.
    void TryShowBeginner();
    const Ptr<Button>& BeginnersMissionButton() const { return _beginnersMissionButton; }

    FIELDS(_beginnersMissionButton, _unrewardedBadge, _newBadge)

  private:
    Ptr<Button> _beginnersMissionButton;
    Ptr<NumberBadge> _unrewardedBadge;
    Ptr<GameObject> _newBadge;
};

} // namespace Zav
