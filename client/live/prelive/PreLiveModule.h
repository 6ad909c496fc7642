#pragma once
#include "client/app/screens/FadeModuleBase.h"
#include "client/data/live/LiveStartInfo.h"
#include "client/live/prelive/PreLiveOptionView.h"
#include "client/live/prelive/autoloop/AutoLoopView.h"
#include "client/live/prelive/eventstock/EventStockSelectButton.h"
#include "client/live/prelive/voltage/VoltageMultiplierSelectButtonView.h"
#include "client/ui/stocks/VadozaderTicketView.h"

namespace Zav {

/// What kind of live the panel prepares.
struct PreLiveModuleInfo {
    bool UseVoltage = true;
    std::optional<LiveStartStockInfo> StockUseInfo; ///< what it costs in place of voltage
    bool ForceAssistOff = false;                    ///< neither automatic play nor repeat
    bool IsLesson = false;                          ///< costs nothing
    bool IsBattle = false;                          ///< the first multiple costs nothing
    bool IsQuest = false;
    bool IsGrowth = false;
    SinglePlayType PlayType = SinglePlayType::Normal;
};

/// The panel below every deck selection: the voltage to spend, automatic play and repeat, and the start button. It
/// starts nothing itself: its screen reads it after `ConfirmStartAsync`, and declares it with `ForceUnload`.
class PreLiveModule : public FadeModuleBase {
  public:
    // Call one of these once, before it opens.
    using FadeModuleBase::InitializeAsync;
    Task<> InitializeAsync(PreLiveModuleInfo info, std::shared_ptr<const LiveStartInfo> liveStartInfo);
    void InitializeAsDJSimulator();

    Task<> OpenAsync() override;
    Task<> CloseAsync() override;

    // What the player has chosen.
    int VoltageUseCount() const { return _isStockUse ? 0 : _voltageMultiplierSelect->UseCount().Value(); }
    int BoostUseCount() const { return _isStockUse ? _eventStockSelect->UseAmount() : 0; }
    bool IsAutoRecoveryEnabled() const { return _voltageMultiplierSelect->AutoRecovery().IsOn(); }
    SoundOutputDeviceType SelectedSoundOutputDevice() const { return _preLiveOptionView->GetSoundOutputDeviceType(); }
    const Stream<int>& OnChangeVoltageUseCount() const { return _voltageMultiplierSelect->UseCount(); }

    Button& StartButton() const { return *_startButton; }
    const Stream<>& PreLiveOptionOKButton() const { return _preLiveOptionView->OnClickOkButton(); }
    /// Whether the player goes on.
    Task<bool> ShowPreLiveOptionAsync();
    /// Whether the live may start. Where voltage is short, the player may restore some, or play with what there is.
    Task<bool> ConfirmStartAsync(bool isMultiLiveNow = false, bool isDJSimulator = false, bool isBattle = false);

    /// Fires when the player wants to restore voltage. The screen handles that, then calls `UpdateRecovery`.
    const Stream<>& OnRecovery() const { return _voltageMultiplierSelect->OnRecovery(); }
    Task<> UpdateRecovery();
    Task<> UpdateVadozaderPlayCountAsync(VadozaderPlayCountData playCountData) {
        return _vadozaderTicketViewMulti->UpdatePlayCountAsync(playCountData);
    }

    /// The choice is made.
    void Disable();
    void SetNotUseVoltage();
    /// Switches a series off, as its window's cancel button does.
    void DisableAutoLoop();
    void EndCheckLive() { _preLiveOptionView->EndCheckLive(); }

    FIELDS(_voltageMultiplierSelect, _eventStockSelect, _optionButton, _startButton, _autoToggle, _autoButton,
           _autoCover, _autoLoopToggle, _autoLoopButton, _preLiveOptionView, _autoLoopView, _vadozaderTicketViewMulti)

  private:
    void InitializeAutoPlay(bool isLocked);
    void LockAutoPlay(bool isLocked);
    Task<> InitializeAutoLoopAsync();
    Task<> ShowAutoLoopAsync();
    Task<> TellOfExpiredLimitAsync();
    Task<> ShowOptionPopupAsync();
    /// Whether the player would rather play without voltage.
    Task<bool> RecoverAsync(bool showRehearsalButton, bool isMultiLiveNow);

    Ptr<VoltageMultiplierSelectButtonView> _voltageMultiplierSelect;
    Ptr<EventStockSelectButton> _eventStockSelect;
    Ptr<Button> _optionButton, _startButton;
    // Of the two switches, the toggle only shows the state: the button around it takes the taps.
    Ptr<Toggle> _autoToggle, _autoLoopToggle;
    Ptr<Button> _autoButton, _autoLoopButton;
    Ptr<GameObject> _autoCover; ///< the lock of the automatic play
    Ptr<PreLiveOptionView> _preLiveOptionView;
    Ptr<AutoLoopView> _autoLoopView;
    Ptr<VadozaderTicketView> _vadozaderTicketViewMulti;

    bool _isStockUse = false, _isRequireVoltage = false, _isAutoLoopPlayable = false;
};

} // namespace Zav
