#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "engine/ui/controls/Toggle.h"

namespace Zav {

/// One section of the profile. The toggle is on while the section is hidden from others.
class ProfileConfigToggle : public Component {
  public:
    void Render(ProfileAccessType type, bool isDisabled);
    engine::Toggle& Toggle() const { return *_toggle; }

    FIELDS(_typeNameText, _toggle, _onText, _offText)

  private:
    Ptr<Label> _typeNameText;
    Ptr<engine::Toggle> _toggle;
    Ptr<Label> _onText, _offText; ///< for the two states of the toggle
};

/// Configures which parts of the player's profile others can see, and what they can do there. The settings are saved
/// when the popup closes.
class ProfileConfigPopup : public ZavPopupContentBase {
  public:
    Task<> ShowAsync() override;

    MORE_FIELDS(ZavPopupContentBase, copied(_configToggleBase))

  private:
    std::vector<ProfileAccessType> GetDisabledTypes() const;

    Ptr<ProfileConfigToggle> _configToggleBase;
    std::vector<std::pair<Ptr<ProfileConfigToggle>, ProfileAccessType>> _toggles;
};

} // namespace Zav
