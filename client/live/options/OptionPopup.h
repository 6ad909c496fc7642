#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/data/options/Option.h"

namespace Zav {

ENUM(LiveOptionTab, Ingame, Skin, Sound, Assist, JudgeDisplay, Bluetooth)

/// All options of lives.
class OptionPopup : public ZavPopupContentBase {
  public:
    /// Each is called with the resulting options.
    std::function<void(const Option&)> OnApplyOption, OnDiscardOption;

    Task<> ShowAsync() override { return ShowAsync(LiveOptionTab::Ingame); }
    Task<> ShowAsync(LiveOptionTab tab);
};

} // namespace Zav
