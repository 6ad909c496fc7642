#pragma once
#include "client/Namespace.h"
#include "engine/ui/controls/Button.h"

namespace Shared {
struct EventMedleySetlistMaster;
}

namespace Zav {

/// A button that lists the characters and cards with a bonus on a set list.
class DeckEventCardBonusView : public Component {
  public:
    void SetData(std::shared_ptr<const EventMedleySetlistMaster> setlistMaster);

    FIELDS(_infoButton)

  private:
    Ptr<Button> _infoButton;
};

} // namespace Zav
