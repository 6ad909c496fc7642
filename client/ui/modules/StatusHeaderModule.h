#pragma once
#include "client/ui/controls/VoltageGauge.h"
#include "client/ui/modules/NavigationUIModule.h"
#include "client/ui/stocks/recovery/StaminaRecoveryUseCase.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"

namespace Zav {

/// Shows what the player has, and keeps it current.
class StatusHeaderModule : public NavigationUIModule {
  public:
    /// Lets the player restore voltage, and tells the way that was chosen.
    static Task<StaminaRecoveryChoices> ShowVoltageRecoveryPopupAsync(bool showRehearsalButton, bool isMultiLiveNow);
    /// Voltage was restored that way.
    const Stream<>& OnRecoverVoltageByDiamond() const { return _onRecoverVoltageByDiamond; }

    // Each until the next screen.
    void DisableButtons() { SetInteractable(false); }
    void SetInteractable(bool value) { _voltagePurchaseButton->SetInteractable(value); }

    void UpdateCoinText();

    Task<> InitializeAsync() override;
    Task<> OnChangeSceneAsync() override;

    MORE_FIELDS(NavigationUIModule, _stocks, _diamondText, _voltageText, _voltageMaxText, _voltageTimeText,
                _voltageGauge, _voltagePurchaseButton, _coinText)

  private:
    void UpdateInterval();

    Ptr<GameObject> _stocks; ///< holds all the others
    Ptr<Label> _diamondText, _voltageText, _voltageMaxText, _voltageTimeText, _coinText;
    Ptr<VoltageGauge> _voltageGauge;
    Ptr<Button> _voltagePurchaseButton;
    Subject<> _onRecoverVoltageByDiamond;
};

} // namespace Zav
