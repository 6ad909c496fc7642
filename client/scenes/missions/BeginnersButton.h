#pragma once
#include "client/Namespace.h"
#include "client/ui/controls/NumberBadge.h"
#include "engine/ui/controls/Button.h"

namespace Zav {

/// Leads to the beginners' missions for as long as they are offered.
class BeginnersButton : public Component {
  public:
    /// Goes by the latest home data.
    void TryShowBeginner();
    const Ptr<Button>& BeginnersMissionButton() const { return _beginnersMissionButton; }

    FIELDS(_beginnersMissionButton, _unrewardedBadge, _newBadge)

  private:
    Ptr<Button> _beginnersMissionButton;
    Ptr<NumberBadge> _unrewardedBadge;
    Ptr<GameObject> _newBadge;
};

} // namespace Zav
