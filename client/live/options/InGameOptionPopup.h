#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/data/options/SoundOutputDeviceType.h"

namespace Zav {

class OptionInGamePanel;

/// The options that can be changed while a live is paused. The live shows each change at once, and there is no Cancel.
class InGameOptionPopup : public ZavPopupContentBase {
  public:
    /// Selects the output device whose delays are edited.
    void SetSoundOutputDevice(SoundOutputDeviceType deviceType);
    /// Completes when the options are saved.
    Task<> ShowAsync() override;
    /// Presses OK.
    bool PressBackKey() override;

    void Update() override;

    MORE_FIELDS(ZavPopupContentBase, _inGamePanels)

  private:
    OptionInGamePanel& Panel() const;
    Task<> LookBehindAsync();

    std::vector<Ptr<OptionInGamePanel>> _inGamePanels; ///< for simple mode, then for manual mode
    Ptr<Button> _okButton;
    bool _initialized = false;
};

} // namespace Zav
