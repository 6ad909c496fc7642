#pragma once
#include "client/app/screens/FadeModuleBase.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/controls/Button.h"
#include "shared/events/EventSlot.h"
#include "shared/masters/EventMaster.h"
#include "shared/masters/SlotMasters.h"

namespace Zav {

class EventSlotBonusTimeView;
class EventSlotMachineView;
class SlotAutoView;
class SlotChanceTimeView;
class SlotCommonView;
class SlotReelView;

/// The slot machine of an event. The server draws each spin; the screen shows it.
class EventSlotMachinePresenter : public FadeModuleBase {
  public:
    using FadeModuleBase::InitializeAsync;
    /// Spins update `slotData`.
    Task<> InitializeAsync(std::shared_ptr<EventSlotData> slotData, EventMaster::Row master);
    Task<> FinishOpenAsync() override;
    Task<> CloseAsync() override;

    /// While it is on, only the stop button takes taps.
    void SetBlocker(bool enabled);

    FIELDS(_backButton, _blocker, _commonView, _view, _reelView, _chanceTimeView, _autoView, _bonusTimeView,
           _rewardInfoButton, _background, _panelBase, _panelReelBack, _panelAuto, _effectSquares, _effectSquaresBold)

  protected:
    std::optional<BGMAttribute> Music() const override { return BGMAttribute("bgm_gachatop"); }

  private:
    void BindButtons();
    bool PressBackKey();
    Task<> LoadPicturesAsync();

    Task<> PlayAsync();
    Task<> PlayAutomaticallyAsync();
    Task<> SpinRepeatedlyAsync();
    Task<> SpinAsync(bool isAuto);
    /// Records what the server has drawn, and renews the controls.
    void Apply(const SlotResult& result, int multiplier, bool isAuto);
    Task<> ShowPrizeAsync(SlotRewardMaster::Row reward, int multiplier);
    Task<> NotifyBonusTimeAsync();

    Ptr<Button> _backButton;
    Ptr<GameObject> _blocker;
    Ptr<SlotCommonView> _commonView;
    Ptr<EventSlotMachineView> _view;
    Ptr<SlotReelView> _reelView;
    Ptr<SlotChanceTimeView> _chanceTimeView;
    Ptr<SlotAutoView> _autoView;
    Ptr<EventSlotBonusTimeView> _bonusTimeView;
    Ptr<Button> _rewardInfoButton;
    Ptr<RawImage> _background, _panelBase, _panelReelBack, _panelAuto;
    std::vector<Ptr<RawImage>> _effectSquares, _effectSquaresBold;

    std::shared_ptr<EventSlotData> _slotData;
    EventMaster::Row _master;
    bool _isBonusTimeNew = false; ///< a spin has begun or prolonged it, and the player has not been told
};

} // namespace Zav
