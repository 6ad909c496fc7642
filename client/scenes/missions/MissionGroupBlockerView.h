#pragma once
#include "client/Namespace.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"

namespace Zav {

/// Covers missions that are not available yet, and explains why.
class MissionGroupBlockerView : public Component {
  public:
    void Show(const std::string& description, const std::string& buttonLabel, std::function<void()> onButtonClick);
    /// Shows no button.
    void Show(const std::string& description);
    void Dismiss();

    FIELDS(_blocker, _description, _buttonLabel, _actionButton)

  private:
    Ptr<GameObject> _blocker;
    Ptr<Label> _description, _buttonLabel;
    Ptr<Button> _actionButton;
};

} // namespace Zav
