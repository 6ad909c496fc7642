#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/data/options/Option.h"

namespace Zav {

ENUM(LiveOptionTab, Ingame, Skin, Sound, Assist, JudgeDisplay, Bluetooth)

/// All options of lives.
class OptionPopup : public ZavPopupContentBase {
  public:
    /// Each hears the options as they are afterwards.
    std::function<void(const Option&)> OnApplyOption, OnDiscardOption;

    Task<> ShowAsync() override { return ShowAsync(LiveOptionTab::Ingame); }
    Task<> ShowAsync(LiveOptionTab tab);
};

} // namespace Zav
