#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/data/options/SoundOutputDeviceType.h"

namespace Zav {

/// The options that can be changed while a live is paused.
class InGameOptionPopup : public ZavPopupContentBase {
  public:
    /// Whose timing is edited.
    void SetSoundOutputDevice(SoundOutputDeviceType deviceType) { _deviceType = deviceType; }
    /// Completes when the options are saved.
    Task<> ShowAsync() override;

  private:
    SoundOutputDeviceType _deviceType = SoundOutputDeviceType::BuiltinSpeaker;
};

} // namespace Zav
