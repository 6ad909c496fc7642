#pragma once
#include "client/data/saves/LocalNotificationSaveData.h"
#include "client/live/options/OptionPanelBase.h"
#include "shared/player/Enums.h"

namespace Zav {

/// Options for screens outside lives: frame rate and resolution, which apply at once, and the layout of the song list.
class SystemOptionDisplayPanel : public BoundOptionPanel {
  public:
    Task<> InitializeAsync() override;

    FIELDS(_frameRates, _resolutions, _musicSelectTypes)

  private:
    Ptr<OptionChoice> _frameRates, _resolutions, _musicSelectTypes;
};

/// Restricts the music to songs that may be streamed.
class SystemOptionStreamPanel : public OptionPanelBase {
  public:
    Task<> InitializeAsync() override;
    void Save() override;

    FIELDS(_showFairUseMusicToggle)

  private:
    Ptr<Toggle> _showFairUseMusicToggle;
};

/// Switches the server's and the device's notifications.
class SystemOptionPushNotificationPanel : public OptionPanelBase {
  public:
    Task<> InitializeAsync() override;
    /// Stores the local settings, and sends the others to the server.
    void Save() override;

    FIELDS(optional(_remoteToggles), optional(_localToggles), _autoTrainingToggle, _resetButton, _midnightToggles,
           _midnightInfoButton, _questBeforeEndToggle)

  private:
    /// Null for a type without a toggle.
    Ptr<Toggle> FindToggle(PushNotificationType type) const;
    /// Several kinds may share a toggle.
    Ptr<Toggle> FindToggle(LocalNotificationKind kind) const;
    void LabelToggles();
    void SwitchAllOn();

    Toggles _remoteToggles, _localToggles; ///< by type and by kind; entries may be null
    Ptr<Toggle> _autoTrainingToggle, _questBeforeEndToggle;
    Ptr<OptionChoice> _midnightToggles; ///< 1 allows notifications at night
    Ptr<Button> _resetButton, _midnightInfoButton;
};

} // namespace Zav
