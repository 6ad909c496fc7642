/*
 * Builds the controls of a sort and filter panel and turns the player's changes into settings.
 * BeginShow follows the model's setting and decides which areas appear; buttons and panels are
 * then added, and EndShow displays the setting. A changed control calls Publish, which combines
 * the state of the controls with the last known model setting and sends the result to subscribers.
 * The model itself is not changed here.
 */
#include "client/ui/sortfilter/SortFilterView.h"

#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/extensions/ToggleExtensions.h"
#include "client/app/sound/SoundExtensions.h"
#include "shared/player/Card.h"

COMPONENT(Zav::SortFilterRadioButton)

namespace Zav {

const EnumNames& NamesOf(FakeEnum) {
    // Static, because callers receive a reference.
    static const EnumNames names("FakeEnum", "");
    return names;
}

void SortFilterRadioButton::ShowParameterIcon(const std::string& parameterName) {
    const auto type = ParseEnum<CardParameterType>(parameterName);
    // The enumeration value is the index into the icons. An unknown name or a missing sprite
    // leaves the icon as it is.
    if (!type || size_t(*type) >= _parameterIcons.size() || !_parameterIcons[size_t(*type)])
        return;
    _icon->SetSprite(_parameterIcons[size_t(*type)]);
    _icon->gameObject().SetActive(true);
}

Stream<SortFilterSetting> SortFilterControls::OnUpdateSetting() const {
    return AddSE<SortFilterSetting>(_onUpdateSetting, OutgameSE::Select);
}

void SortFilterControls::Awake() { AddSE(_defaultButton->OnClick(), OutgameSE::Select); }

void SortFilterControls::BeginShow(const SortFilterModelBase& model) {
    // StartWith delivers the current setting on subscribing, so _modelSetting is filled before
    // EndShow uses it. Later updates keep it current for Publish.
    model.OnUpdateSetting()
        .StartWith(model.CurrentSetting())
        .Subscribe([this](const SortFilterSetting& setting) { _modelSetting = setting; })
        .AddTo(*this);
    // Needs both filter groups in the model and an area in the template.
    _hasFilter = model.HasFilter() && _filterArea;
    _hasSort = model.HasSort() && _sortButtonArea;
    if (_filterArea)
        _filterArea->gameObject().SetActive(_hasFilter);
    if (_sortButtonArea)
        SetActiveFromParent(*_sortButtonArea, _hasSort);
    if (_hasSort)
        _isAscendingToggle->OnChanged().Subscribe([this] { Publish(); });
}

void SortFilterControls::EndShow() {
    // The exchange empties the list first, so a second call does not destroy the placeholders
    // again.
    for (const auto& placeholder : std::exchange(_destroyObjects, {}))
        placeholder->Destroy();
    SetValue(_modelSetting);
}

SortFilterRadioButton& SortFilterControls::AddSortButton(const std::string& name, const std::string& displayName,
                                                         bool isSecond) {
    // Without a second area, all buttons go into the first one.
    Transform& area = isSecond && _secondSortButtonArea ? *_secondSortButtonArea : *_sortButtonArea;
    area.gameObject().SetActive(true);
    SortFilterRadioButton& button = Copy(*_radioButtonBase, &area);
    button.gameObject().SetName(name);
    button.gameObject().SetActive(true);
    button.SetText(displayName);
    button.Toggle().SetGroup(_sortToggleGroup);
    // Choosing another button also switches the old one off. Reacting only to the one switched on
    // publishes the change once.
    button.Toggle().OnChanged().Subscribe([this](bool isOn) {
        if (isOn)
            Publish();
    });
    // The position in this list serves as the sort type in ShowSetting and Publish, so buttons
    // must be added in the order of the model's sort items.
    _sortToggleList.emplace_back(button.Toggle());
    return button;
}

CheckBoxPanel& SortFilterControls::AddFilterPanel() {
    CheckBoxPanel& panel = *_filterPanelList.emplace_back(Copy(*_checkBoxPanelBase, _filterArea.Get()));
    // The new panel is already in the list, so the first one is named "Filter0".
    panel.gameObject().SetName(Format("Filter{0}", int(_filterPanelList.size()) - 1));
    panel.gameObject().SetActive(true);
    return panel;
}

void SortFilterControls::ListenTo(CheckBoxPanel& panel) {
    panel.OnValueChanged().Subscribe([this] { Publish(); }).AddTo(panel);
}

void SortFilterControls::ShowSetting(const SortFilterSetting& setting, bool notify) {
    // Blocks Publish until every control is updated. Otherwise the first changed control would
    // publish a mix of old and new values.
    _isReady = false;
    if (_hasSort) {
        // The cast turns a negative sort type into a huge number, so this one comparison skips
        // both negative and too large values.
        if (size_t(setting.SortType()) < _sortToggleList.size())
            Zav::SetValue(*_sortToggleList[size_t(setting.SortType())], true, notify);
        Zav::SetValue(*_isAscendingToggle, setting.SortDirection() == SortDirection::Ascending, notify);
    }
    const FilterOverwrites& overwrites = setting.OverwriteFilterValues();
    for (size_t i = 0; i < _filterPanelList.size(); ++i) {
        CheckBoxPanel& panel = *_filterPanelList[i];
        // An empty overwrite counts as none. A filled one is displayed in place of the stored
        // selection, and the player cannot change it.
        const bool isOverwritten = i < overwrites.size() && overwrites[i] && !overwrites[i]->empty();
        // If the stored setting lacks the group, its default is shown, because no selection would empty the list.
        const FilterSelection stored =
            i < setting.FilterValues().size() ? setting.FilterValues()[i] : FilterSelection{0};
        panel.SetInteractable(!isOverwritten);
        if (isOverwritten)
            panel.SetValueWithoutNotify(*overwrites[i]);
        else if (notify)
            panel.SetValue(stored);
        else
            panel.SetValueWithoutNotify(stored);
    }
    _isReady = true;
}

void SortFilterControls::Publish() {
    // Without sort buttons the model's sort type is kept. A negative index from the buttons
    // publishes nothing.
    const int sortType = _hasSort ? GetOnIndex(_sortToggleList) : _modelSetting.SortType();
    if (!_isReady || sortType < 0)
        return;
    SortDirection direction = _modelSetting.SortDirection();
    if (_hasSort)
        direction = _isAscendingToggle->IsOn() ? SortDirection::Ascending : SortDirection::Descending;
    // With filters, the list starts empty and gets one selection per panel, in panel order.
    // Without them, the model's values are carried over so that a change of sorting does not lose
    // them.
    FilterSelections values = _hasFilter ? FilterSelections() : _modelSetting.FilterValues();
    for (const auto& panel : _filterPanelList)
        values.push_back(panel->GetOnValues());
    _onUpdateSetting.Publish({sortType, direction, std::move(values), _modelSetting.OverwriteFilterValues()});
}

} // namespace Zav
