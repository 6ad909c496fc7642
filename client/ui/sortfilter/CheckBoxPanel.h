#pragma once
#include "client/data/saves/SortFilterSetting.h"
#include "client/ui/sortfilter/CheckBox.h"
#include "client/ui/sortfilter/SortFilterItems.h"

namespace Zav {

ENUM(CheckBoxSelectionMode, None, One, Multi)

/// A value of a screen's filter enumeration. Panels recognise them by name, so that they need not include the screen's
/// header.
struct FilterKind {
    template <NamedEnum TFilter>
    FilterKind(TFilter type)
        : Name(ToText(type)), FullName(std::string(NamesOf(type).Type()) + '.' + Name),
          DisplayName(Zarodor::Helpers::EnumHelper::GetName(type)) {}

    std::string Name;     ///< for example "Unit"
    std::string FullName; ///< for example "MusicFilterType.Unit"
    std::string DisplayName;
};

/// A filter group: a title, and a check box per choice.
class CheckBoxPanel : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/sortfilter/CheckBoxPanel";
    /// The filter groups in which only one choice can be selected.
    static constexpr std::string_view SelectModeOneFilters[] = {
        "CharacterAlbumCardFilterType.Lock", "CharacterAlbumCardFilterType.LimitBreak", "MusicFilterType.Favorites",
        "MusicFilterType.ChartDifficulty", "RemasterGachaCardListFilter.Filter"};

    /// Creates the boxes. Call once. With `hasAllFilter` position 0 is the "all" item, which excludes the others.
    template <class T>
    void Show(const FilterKind& type, const FilterGroup<T>& items, bool hasAllFilter, bool disableInteractable) {
        std::vector<std::string> names;
        for (const FilterItem<T>& item : items)
            names.push_back(item.Name);
        Show(type, names, hasAllFilter, disableInteractable);
    }
    void Show(const FilterKind& type, const std::vector<std::string>& names, bool hasAllFilter,
              bool disableInteractable);

    /// Publishes the changes of all boxes. Changing a single choice is published once.
    Stream<bool> OnValueChanged() const;
    void SetValue(const FilterSelection& selectIndices);
    void SetValueWithoutNotify(const FilterSelection& selectIndices);
    void SetInteractable(bool interactable);
    FilterSelection GetOnValues() const;

    /// The note below the title of a group, if there is one.
    static std::optional<std::string> GetAdditionalText(const FilterKind& type);

    FIELDS(copied(_checkBoxBase), _checkBoxArea, _headerText, optional(_alphabetsText), _additionText,
           own(_toggleGroup))

  private:
    /// `choice` starts at 0 after the "all" item.
    void Decorate(CheckBox& box, const FilterKind& type, const std::string& name, int choice);
    void ShowFavoriteDeckName(CheckBox& box, int deckId);
    void SyncWithAllItem(int position, bool isOn);

    Ptr<CheckBox> _checkBoxBase;
    Ptr<Transform> _checkBoxArea;
    Ptr<Label> _headerText, _alphabetsText, _additionText;
    Ptr<ToggleGroup> _toggleGroup;
    std::vector<Ptr<CheckBox>> _checkBoxList;
    CheckBoxSelectionMode _selectionMode = CheckBoxSelectionMode::Multi;
};

} // namespace Zav
