#pragma once
#include "client/Namespace.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"

namespace Zav {

/// Covers missions that the player may not do yet, and says why.
class MissionGroupBlockerView : public Component {
  public:
    void Show(const std::string& description, const std::string& buttonLabel, std::function<void()> onButtonClick);
    /// Without a button.
    void Show(const std::string& description);
    void Dismiss();

    FIELDS(_blocker, _description, _buttonLabel, _actionButton)

  private:
    Ptr<GameObject> _blocker;
    Ptr<Label> _description, _buttonLabel;
    Ptr<Button> _actionButton;
};

} // namespace Zav
