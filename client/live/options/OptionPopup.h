/*
 * Declares the live options popup, which opens on a chosen tab, follows the play mode and applies
 * presets.
 */
#pragma once
#include "client/live/options/MultiTabOptionPopup.h"

namespace Zav {

class LiveOptionPanelSwitch;
class OptionPresetPanel;

// `ShowAsync` passes the enumerator on as the tab's index, so the order here has to match the
// tabs.
ENUM(LiveOptionTab, Ingame, Skin, Sound, Assist, JudgeDisplay, Bluetooth)

/// The popup with all options for lives.
class OptionPopup : public MultiTabOptionPopup {
  public:
    Task<> ShowAsync() override { return ShowAsync(LiveOptionTab::Ingame); }
    Task<> ShowAsync(LiveOptionTab tab);

    MORE_FIELDS(MultiTabOptionPopup, _preset, _panelSwitch)

  private:
    Task<> ApplyPresetAsync(int index, std::string name);

    Ptr<OptionPresetPanel> _preset;
    Ptr<LiveOptionPanelSwitch> _panelSwitch;
};

} // namespace Zav
