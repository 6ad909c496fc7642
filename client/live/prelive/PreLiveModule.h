#pragma once
#include "client/app/screens/FadeModuleBase.h"
#include "client/data/live/LiveStartInfo.h"
#include "client/live/prelive/PreLiveOptionView.h"
#include "client/live/prelive/autoloop/AutoLoopView.h"
#include "client/live/prelive/eventstock/EventStockSelectButton.h"
#include "client/live/prelive/voltage/VoltageMultiplierSelectButtonView.h"
#include "client/ui/fanactivity/VadozaderTicketView.h"

namespace Zav {

/// The live mode that the panel prepares, and its restrictions.
struct PreLiveModuleInfo {
    bool UseVoltage = true;
    std::optional<LiveStartStockInfo> StockUseInfo; ///< the cost in place of voltage
    bool ForceAssistOff = false;                    ///< disables automatic play and repeat
    bool IsLesson = false;                          ///< costs nothing
    bool IsBattle = false;                          ///< the first multiple is free
    bool IsQuest = false;
    bool IsGrowth = false;
    SinglePlayType PlayType = SinglePlayType::Normal;
};

/// The panel below every deck selection: the voltage to spend, automatic play and repeat, and the start button. It does
/// not start the live: the screen reads the choices after `ConfirmStartAsync`. Declare it with `ForceUnload`.
class PreLiveModule : public FadeModuleBase {
  public:
    // Call one of these once, before the panel opens.
    using FadeModuleBase::InitializeAsync;
    Task<> InitializeAsync(PreLiveModuleInfo info, std::shared_ptr<const LiveStartInfo> liveStartInfo);
    void InitializeAsDJSimulator();

    Task<> OpenAsync() override;
    Task<> CloseAsync() override;

    // The player's choices.
    int VoltageUseCount() const { return _isStockUse ? 0 : _voltageMultiplierSelect->UseCount().Value(); }
    int BoostUseCount() const { return _isStockUse ? _eventStockSelect->UseAmount() : 0; }
    bool IsAutoRecoveryEnabled() const { return _voltageMultiplierSelect->AutoRecovery().IsOn(); }
    SoundOutputDeviceType SelectedSoundOutputDevice() const { return _preLiveOptionView->GetSoundOutputDeviceType(); }
    const Stream<int>& OnChangeVoltageUseCount() const { return _voltageMultiplierSelect->UseCount(); }

    Button& StartButton() const { return *_startButton; }
    const Stream<>& PreLiveOptionOKButton() const { return _preLiveOptionView->OnClickOkButton(); }
    /// Returns whether the player continues.
    Task<bool> ShowPreLiveOptionAsync();
    /// Returns whether the live may start. If voltage is missing, the player may restore some, or play with less.
    Task<bool> ConfirmStartAsync();
    /// The sound of the start, unless the button of the options has just made it.
    void PlayStartSound() const;

    /// Fires when the player wants to restore voltage. The screen handles that, then calls `UpdateRecovery`.
    const Stream<>& OnRecovery() const { return _voltageMultiplierSelect->OnRecovery(); }
    Task<> UpdateRecovery();
    Task<> UpdateVadozaderPlayCountAsync(VadozaderPlayCountData playCountData) {
        return _vadozaderTicketViewMulti->UpdatePlayCountAsync(playCountData);
    }

    /// Locks the panel after the start is confirmed.
    void Disable();
    /// Unlocks it when the live does not begin after all.
    void Enable();
    void SetNotUseVoltage();
    /// Switches the series off, like the cancel button of its window.
    void DisableAutoLoop();
    void EndCheckLive() { _preLiveOptionView->EndCheckLive(); }

    FIELDS(_voltageMultiplierSelect, _eventStockSelect, _optionButton, _startButton, _autoToggle, _autoButton,
           _autoCover, _autoLoopToggle, _autoLoopButton, _preLiveOptionView, _autoLoopView, _vadozaderTicketViewMulti)

  private:
    void InitializeAutoPlay(bool isLocked);
    void LockAutoPlay(bool isLocked);
    Task<> InitializeAutoLoopAsync();
    Task<> ShowAutoLoopAsync();
    Task<> NotifyExpiredLimitAsync();
    Task<> ShowOptionPopupAsync();
    /// Returns whether the player prefers to play without voltage.
    Task<bool> RecoverAsync(bool showRehearsalButton);

    Ptr<VoltageMultiplierSelectButtonView> _voltageMultiplierSelect;
    Ptr<EventStockSelectButton> _eventStockSelect;
    Ptr<Button> _optionButton, _startButton;
    // These toggles only show the state: the buttons around them receive the taps.
    Ptr<Toggle> _autoToggle, _autoLoopToggle;
    Ptr<Button> _autoButton, _autoLoopButton;
    Ptr<GameObject> _autoCover; ///< covers the switch while automatic play is locked
    Ptr<PreLiveOptionView> _preLiveOptionView;
    Ptr<AutoLoopView> _autoLoopView;
    Ptr<VadozaderTicketView> _vadozaderTicketViewMulti;

    bool _isStockUse = false, _isRequireVoltage = false, _isAutoLoopPlayable = false;
    bool _isMulti = false, _isBattle = false;
    bool _isStartHeard = false; ///< by the options' button
};

} // namespace Zav
