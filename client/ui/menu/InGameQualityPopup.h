#pragma once
#include "client/app/extensions/ToggleExtensions.h"
#include "client/app/popups/ZavPopupContentBase.h"
#include "shared/player/Enums.h"

namespace Zav {

/// Lets a new player choose one of three presets for the graphics of lives.
class InGameQualityPopup : public ZavPopupContentBase {
  public:
    struct OptionEffectPreset {
        int ResolutionIndex;
        Shared::CharacterDisplayMode CharacterDisplayMode;
        bool ShowSkillCutin, ShowComboCutin, ShowFeverEffect, ShowClubMotion;
    };

    /// Unlike for other popups, this completes when the popup has closed.
    Task<> ShowAsync() override;

    MORE_FIELDS(ZavPopupContentBase, _toggles)

  private:
    void Apply();

    Toggles _toggles; ///< by preset
};

} // namespace Zav
