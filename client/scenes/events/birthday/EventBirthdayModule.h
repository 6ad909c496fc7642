#pragma once
#include "client/scenes/events/EventModuleBase.h"
#include "engine/ui/controls/Toggle.h"
#include "shared/masters/BirthdayMasters.h"

namespace Zav {

class TutorialButton;

/// The links of a birthday page, and the switch that tries the character's navigation card.
class EventBirthdayModule : public EventModuleBase {
  public:
    using EventModuleBase::InitializeAsync;
    /// `renderMenuButton` runs when the trial begins or ends.
    Task<> InitializeAsync(BirthdayPageMaster::Row master, std::function<void()> renderMenuButton);
    void UpdateToggle(bool isOn) { _naviToggle->SetOn(isOn); }

    FIELDS(_exchangeShopButton, _gachaButton, _tourButton, _naviToggle, _naviButton, _normalToggleText,
           _disabledToggleText, _normalToggleImageGroup, _disabledToggImageGroup, _tourTutorialButton)

  private:
    void BindLinks();
    void BindTrial(std::function<void()> onChange);

    Ptr<Button> _exchangeShopButton, _gachaButton, _tourButton;
    Ptr<Toggle> _naviToggle;
    Ptr<Button> _naviButton;
    Ptr<GameObject> _normalToggleText, _disabledToggleText, _normalToggleImageGroup, _disabledToggImageGroup;
    Ptr<TutorialButton> _tourTutorialButton;

    BirthdayPageMaster::Row _master;
};

} // namespace Zav
