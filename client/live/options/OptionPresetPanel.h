#pragma once
#include "client/live/options/OptionPanelBase.h"
#include "shared/masters/OptionPresetMaster.h"

namespace Zav {

/// Lists the selectable rows of `OptionPresetMaster`. Hidden when there are none.
class OptionPresetPanel : public OptionPanelBase {
  public:
    Task<> InitializeAsync() override;
    void Save() override {}

    /// Publishes the index and name of the preset that the player applies.
    Stream<std::pair<int, std::string>> OnApply() const {
        return _applyButton->OnClick().Select([this](Unit) { return std::pair(_spinner->Value(), _name->Text()); });
    }
    const OptionPresetMaster& GetPreset(int index) const { return *_presets.at(size_t(index)); }

    FIELDS(_infoButton, _spinner, _name, _description, _applyButton)

  private:
    Ptr<Button> _infoButton, _applyButton;
    Ptr<OptionLoopSpinnerItem> _spinner;
    Ptr<Label> _name, _description;
    std::vector<OptionPresetMaster::Row> _presets;
};

} // namespace Zav
