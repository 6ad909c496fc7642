#pragma once
#include "client/ui/sortfilter/CheckBoxPanel.h"
#include "client/ui/sortfilter/SortFilterModel.h"
#include "engine/ui/controls/Button.h"

namespace Zav {

/// Used as the filter or sort enumeration of a list without filters or sorting.
enum class FakeEnum {};
const EnumNames& NamesOf(FakeEnum);

/// The radio button for a sort item.
class SortFilterRadioButton : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/sortfilter/SortFilterRadioButton";

    engine::Toggle& Toggle() const { return *_toggle; }
    void SetText(std::string value) { _text->SetText(std::move(value)); }
    /// Shows the icon of a `CardParameterType` by the name of its value, if there is one.
    void ShowParameterIcon(const std::string& parameterName);

    FIELDS(own(_toggle), _icon, _text, _parameterIcons)

  private:
    Ptr<engine::Toggle> _toggle;
    Ptr<Image> _icon;
    Ptr<Label> _text;
    std::vector<std::shared_ptr<Sprite>> _parameterIcons;
};

/// The controls of a `SortFilterViewBase` that do not depend on its types. They publish a new setting for every change
/// by the player, and never change the model themselves.
class SortFilterControls : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/sortfilter/SortFilterView";

    /// Adds a sound for each subscriber, so subscribe once.
    Stream<SortFilterSetting> OnUpdateSetting() const;
    const Event<>& OnClickDefaultButton() const { return _defaultButton->OnClick(); }
    /// Shows a setting without publishing it. The individual controls notify their listeners.
    void SetValue(const SortFilterSetting& currentSetting) { ShowSetting(currentSetting, true); }
    /// Like `SetValue`, but the individual controls do not notify their listeners either.
    void UpdateSetting(const SortFilterSetting& newSetting) { ShowSetting(newSetting, false); }

    void Awake() override;

    FIELDS(_defaultButton, optional(_filterArea), optional(_sortButtonArea), optional(_secondSortButtonArea),
           own(_sortToggleGroup), _isAscendingToggle, copied(_radioButtonBase), copied(_checkBoxPanelBase),
           optional(_destroyObjects))

  protected:
    /// Shows the areas required by the model.
    void BeginShow(const SortFilterModelBase& model);
    void EndShow();
    SortFilterRadioButton& AddSortButton(const std::string& name, const std::string& displayName, bool isSecond);
    CheckBoxPanel& AddFilterPanel();
    /// Call after the panel has created its boxes.
    void ListenTo(CheckBoxPanel& panel);

    Ptr<Transform> _filterArea;
    bool _hasFilter = false, _hasSort = false;

  private:
    void ShowSetting(const SortFilterSetting& setting, bool notify);
    void Publish();

    Ptr<Button> _defaultButton;
    Ptr<RectTransform> _sortButtonArea; ///< its parent contains everything for sorting
    Ptr<Transform> _secondSortButtonArea;
    Ptr<ToggleGroup> _sortToggleGroup;
    Ptr<Toggle> _isAscendingToggle;
    Ptr<SortFilterRadioButton> _radioButtonBase;
    Ptr<CheckBoxPanel> _checkBoxPanelBase;
    std::vector<Ptr<GameObject>> _destroyObjects;

    /// The model's latest setting, for the parts without controls. It is a copy, because the view may outlive its
    /// model.
    SortFilterSetting _modelSetting;
    std::vector<Ptr<Toggle>> _sortToggleList;
    std::vector<Ptr<CheckBoxPanel>> _filterPanelList;
    bool _isReady = false;
    Subject<SortFilterSetting> _onUpdateSetting;
};

/// The panel for sorting and filtering a list: a radio button per value of `TSort`, and a group of check boxes per
/// value of `TFilter`.
template <class TFilter, class TSort, class TModel> class SortFilterViewBase : public SortFilterControls {
  public:
    /// Creates the controls, and shows the model's setting. Call once.
    void Show(const SortFilterModel<TModel>& model) {
        BeginShow(model);
        if (_hasFilter)
            CreateFilterButtons(model.AllFilterItems(), model.HasNotAllFilterIndexes(),
                                model.CurrentSetting().OverwriteFilterValues());
        if (_hasSort)
            CreateSortButtons(model.AllSortItems());
        EndShow();
    }

  protected:
    /// Whether a sort item is in the second row.
    virtual bool IsSecondToggle(TSort) const { return false; }

    void CreateSortButtons(const std::vector<SortItem<TModel>>& sortItems) {
        const auto types = Zarodor::Helpers::EnumHelper::GetValues<TSort>();
        for (size_t i = 0; i < std::min(types.size(), sortItems.size()); ++i) {
            auto& button = AddSortButton(sortItems[i].Name, sortItems[i].DisplayName, IsSecondToggle(types[i]));
            if (NamesOf(types[i]).Type() == "CardParameterType")
                button.ShowParameterIcon(sortItems[i].Name);
        }
    }

    void CreateFilterButtons(const std::vector<FilterGroup<TModel>>& filterItems,
                             const std::vector<int>& hasNotAllFilterIndexes,
                             const FilterOverwrites& overwriteFilterValues) {
        const auto types = Zarodor::Helpers::EnumHelper::GetValues<TFilter>();
        for (size_t i = 0; i < std::min(types.size(), filterItems.size()); ++i) {
            CheckBoxPanel& panel = AddFilterPanel();
            panel.Show(types[i], filterItems[i], std::ranges::count(hasNotAllFilterIndexes, int(i)) == 0,
                       i < overwriteFilterValues.size() && overwriteFilterValues[i]);
            ListenTo(panel);
        }
    }
};

} // namespace Zav
