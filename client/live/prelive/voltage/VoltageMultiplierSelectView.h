#pragma once
#include "client/live/prelive/voltage/AutoRecoverySwitch.h"
#include "client/ui/controls/ScaleSlider.h"

namespace Zav {

/// How a live spends voltage.
struct VoltageRules {
    bool IsLesson = false;      ///< it spends none
    bool IsBattle = false;      ///< the first multiple is free
    bool IsDJSimulator = false; ///< its choice is stored separately, and nothing is restored automatically
    bool IsRequired = false;    ///< it cannot be played without
};

/// The window in which the player chooses how much voltage a live spends. The choice is saved at once.
class VoltageMultiplierSelectView : public Component {
  public:
    void Initialize(const VoltageRules& rules);
    void UpdateView();

    /// The voltage that the player has chosen.
    int Request() const { return int(Slider().Value()); }
    engine::Slider& Slider() const { return _voltageSlider->Slider(); }
    AutoRecoverySwitch& AutoRecovery() const { return *_autoRecovery; }
    /// Fires when the player wants to restore voltage.
    const Stream<>& OnRecovery() const { return _voltageRecoveryButton->OnClick(); }

    FIELDS(_normalTitle, _battlelTitle, _voltageRecoveryButton, _autoRecovery, _voltageSlider, _multiplierCountText,
           _normalColor, _shortageColor, _multiplierNormalObject, _multiplierNormalText, _noMultiplierNormalObject,
           _multiplierWarningText, _multiplierEffectObject, _multiplierEffectmMultiplierText, _multiplierRehearsalText)

  private:
    Ptr<GameObject> _normalTitle, _battlelTitle;
    Ptr<Button> _voltageRecoveryButton;
    Ptr<AutoRecoverySwitch> _autoRecovery;
    Ptr<ScaleSlider> _voltageSlider;
    Ptr<Label> _multiplierCountText;
    Color _normalColor = Color::White, _shortageColor = Color::White;
    // Captions for the choice: with enough voltage, with or without multiplied rewards.
    Ptr<GameObject> _multiplierNormalObject, _multiplierNormalText, _noMultiplierNormalObject;
    Ptr<GameObject> _multiplierWarningText, _multiplierRehearsalText;
    Ptr<GameObject> _multiplierEffectObject;
    Ptr<Label> _multiplierEffectmMultiplierText;
    bool _isBattle = false;
};

} // namespace Zav
