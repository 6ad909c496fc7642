#pragma once
#include "client/app/extensions/AnimationExtensions.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Toggle.h"
#include "framework/savedata/SaveData.h"
#include "shared/events/EventSlot.h"
#include "shared/masters/EventMaster.h"

namespace Zav {

class EventSlotVanticBonusGaugeView;

/// The player's choices at the slot machine.
class EventSlotMachineSaveData : public Zarodor::SaveData::SaveData<EventSlotMachineSaveData> {
  public:
    int BetIndex = 0; ///< in `EventSlotData::SelectableMultipliers`
    bool IsShortEffects = false;

    FIELDS(BetIndex, IsShortEffects)
};

/// The controls of the slot machine: the bet, the lever, automatic play, and the gauge.
class EventSlotMachineView : public Component {
  public:
    ReactiveProperty<bool> IsAuto; ///< automatic play is running, or requested
    ReactiveProperty<bool> IsShortEffects;

    /// `setBlocker` keeps the player's taps away while it is on.
    void Initialize(std::shared_ptr<EventSlotData> slotData, EventMaster::Row master,
                    std::function<Task<>(int)> setBackgroundTexture, std::function<void(bool)> setBlocker);
    /// Shows what the present bet costs, and whether the player can pay it.
    void Render(bool renderGauge);
    /// Completes when the player has seen the change that a spin has made.
    Task<> RenderGauge(bool afterPlay);

    Stream<> OnPlay() const;
    int BetIndex() const { return _betIndex; } ///< in `EventSlotData::SelectableMultipliers`
    int Multiplier() const { return EventSlotData::SelectableMultipliers.at(size_t(_betIndex)); }

    FIELDS(_stockAmountText, _prevBetButton, _nextBetButton, _multiplierText, _useAmountText, _playButton, _stockIcon,
           _playableAmountText, _autoStartButton, _autoStopButton, _shortEffectsToggle, _gauge, _betAnimation,
           _betAnimationReceiver, _titleText, _titleTextSprites, _gaugeTitleText, _gaugeTitleTextSprites)

  private:
    static constexpr const char *LeftAnimationName = "GlitchNoise_animation",
                                *RightAnimationName = "GlitchNoise_animation_2";

    void BindBets();
    void BindAuto();
    void BindShortEffects();
    Task<> SwitchBetAsync(int index, std::string animation);
    void ChangeBet(int index);

    Ptr<Label> _stockAmountText;
    Ptr<Button> _prevBetButton, _nextBetButton;
    Ptr<Label> _multiplierText, _useAmountText;
    Ptr<Button> _playButton;
    Ptr<RawImage> _stockIcon;
    Ptr<Label> _playableAmountText;
    Ptr<Button> _autoStartButton, _autoStopButton;
    Ptr<Toggle> _shortEffectsToggle;
    Ptr<EventSlotVanticBonusGaugeView> _gauge;
    Ptr<Animation> _betAnimation;
    Ptr<AnimationEventReceiver> _betAnimationReceiver; ///< says when the next bet is to appear
    Ptr<Image> _titleText, _gaugeTitleText;
    std::vector<std::shared_ptr<Sprite>> _titleTextSprites, _gaugeTitleTextSprites; ///< by bet

    std::shared_ptr<EventSlotData> _slotData;
    EventMaster::Row _master;
    std::function<Task<>(int)> _setBackgroundTexture;
    std::function<void(bool)> _setBlocker;
    int _betIndex = 0;
};

} // namespace Zav
