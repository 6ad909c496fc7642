/*
 * Fills the popup's toggle from the save data and writes it back only when OK is clicked, so
 * closing the popup in another way leaves the saved toggle as it was.
 */
#include "client/scenes/djsimulator/DJSimulatorOptionPopup.h"

#include "client/app/sound/SoundExtensions.h"
#include "client/data/saves/DJSimulatorSaveData.h"

COMPONENT(Zav::DJSimulatorOptionPopup)

namespace Zav {

Task<> DJSimulatorOptionPopup::ShowAsync() {
    SetTitle(DefinedGameTextType::Option);
    // Set silently, so that showing the saved value does not count as a change and plays no sound.
    _isShowCutinTopMost->SetOnSilently(DJSimulatorSaveData::Current().IsShowCutinTopMost);
    AddSE(_isShowCutinTopMost->OnChanged(), OutgameSE::Select);
    const auto ok = co_await AddOKButtonAsync();
    ok->Button().OnClick().Subscribe([this] {
        auto& saved = DJSimulatorSaveData::Current();
        saved.IsShowCutinTopMost = _isShowCutinTopMost->IsOn();
        saved.Save(); // with the volumes, which the sliders have changed
    });
    co_await ZavPopupContentBase::ShowAsync();
    co_await WaitHideAsync();
}

} // namespace Zav
