/*
 * Fills the preset panel and runs the live options popup. The panel's apply button publishes an
 * index and a name; the popup then asks for confirmation, reads the preset's JSON over a copy of
 * the current options, stores the result and reloads its panels.
 */
#include "client/live/options/OptionPopup.h"

#include "client/app/popups/Popup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/options/AssistOption.h"
#include "client/live/options/OptionPlayPanels.h"
#include "client/live/options/OptionPresetPanel.h"
#include "engine/wire/Json.h"

COMPONENT(Zav::OptionPopup)
COMPONENT(Zav::OptionPresetPanel)

namespace Zav {

Task<> OptionPresetPanel::InitializeAsync() {
    // Indices count just the selectable rows: of A, B and C with B not selectable, index 1 means
    // C. `Option::Preset` holds such an index.
    for (const auto& preset : OptionPresetMaster::GetList())
        if (preset->IsSelectable)
            _presets.push_back(preset);
    gameObject().SetActive(!_presets.empty());
    if (_presets.empty())
        return Done();
    SetInfoButton(*_infoButton, DefinedGameTextType::OptionPresetDescription);
    _spinner->Initialize(Option::Current().Preset, int(_presets.size()));
    _spinner->OnValueChanged().Subscribe([this](int index) {
        _name->SetText(GetPreset(index).Name);
        _description->SetText(GetPreset(index).Description);
    });
    return Done();
}

Task<> OptionPopup::ShowAsync(LiveOptionTab tab) {
    SetTitle(DefinedGameTextType::LiveOption);
    AddSE(_preset->OnApply()).Subscribe([this](const std::pair<int, std::string>& preset) {
        ApplyPresetAsync(preset.first, preset.second).Forget();
    });
    EveryChange(*this, [] { return AssistOption::Current().IsSimpleMode; }).Subscribe([this] {
        _panelSwitch->SwitchPanel();
    });
    return MultiTabOptionPopup::ShowAsync(int(tab));
}

Task<> OptionPopup::ApplyPresetAsync(int index, std::string name) {
    if (!co_await Popup().ShowOkCancelPopupAsync(Format(DefinedGameTextType::ConfirmApplyPreset, name)))
        co_return;
    // Comes before the copy, so that edits still held by the panels are part of the record that
    // the preset is read over.
    Apply();
    Option option = Option::Current(); // a preset that cannot be read changes nothing
    option.Preset = index;
    ReadJson(_preset->GetPreset(index).Data, option);
    Option::Current() = option;
    // Without this reload the controls would keep the old values, and a later save would write
    // them over the preset.
    for (const auto& panel : _panels)
        panel->UpdateData(false);
}

} // namespace Zav
