#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Toggle.h"
#include "framework/savedata/SaveData.h"
#include "shared/masters/EventMaster.h"

// The popups for choosing a live mode.
namespace Zav {

/// Offers a medley of the player's own, or one at another player's club.
class LiveModeSelectMedleyPopup : public ZavPopupContentBase {
  public:
    /// Opens this popup, or first the caution if `currentEvent` is a raid in which the player has no points.
    static Task<> OpenAsync(EventMaster::Row currentEvent = nullptr);

    Task<> ShowAsync() override;

    FIELDS(_medleyLiveButton, _randomVisitButton, _friendVisitButton)

  private:
    Ptr<Button> _medleyLiveButton, _randomVisitButton, _friendVisitButton;
};

/// Remembers the event for which the player has disabled the caution.
class LiveModeCautionSkipSaveData : public Zarodor::SaveData::SaveData<LiveModeCautionSkipSaveData> {
  public:
    void SaveSkip(bool isSkip, int eventId);
    bool GetCautionSkipSetting(int eventId) const;

    FIELDS(_isCautionSkip, _eventId, _eventStartTicks)

  private:
    bool _isCautionSkip = false;
    int _eventId = 0;
    int64_t _eventStartTicks = 0; ///< see `GetRoundOf`
};

/// Suggests the running raid to a player who chooses a medley.
class LiveModeSelectCautionPopup : public ZavPopupContentBase {
  public:
    /// Shows the popup, stores whether to show it again, and opens the screen that the player has chosen.
    static Task<> ShowPopupAsync(EventMaster::Row eventMaster);

    FIELDS(_skipCautionToggle, _cautionText)

  private:
    Ptr<Toggle> _skipCautionToggle;
    Ptr<Label> _cautionText;
};

/// The choice between simple and manual play after a tutorial live.
class TutorialLiveModePopup : public ZavPopupContentBase {
  public:
    Task<> ShowAsync() override;

    FIELDS(_simpleMode, _manualMode)

  private:
    Ptr<Button> _simpleMode, _manualMode;
};

} // namespace Zav
