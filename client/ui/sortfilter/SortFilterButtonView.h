#pragma once
#include "client/Namespace.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"
#include "framework/helpers/EnumHelper.h"
#include "shared/player/Enums.h"

namespace Zav {

/// The two buttons above a sortable list: one shows the sort criterion and whether a filter is active, the other the
/// direction.
class SortFilterButtonView : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/sortfilter/SortFilterButtonView";

    const Event<>& OnClickSortTypeButton() const { return _sortTypeButton->OnClick(); }
    const Event<>& OnClickSortDirectionButton() const { return _sortDirectionButton->OnClick(); }

    void SetButtonTexts(const std::string& typeName, SortDirection direction, bool isFilterEnable);
    template <NamedEnum T> void SetButtonTexts(T type, SortDirection direction, bool isFilterEnable) {
        SetButtonTexts(Zarodor::Helpers::EnumHelper::GetName(type), direction, isFilterEnable);
    }
    void SetEnabeDisplay(bool isFilterEnable);

    FIELDS(optional(_filterIcon), _filterEnableIcon, _filterDisableIcon, _sortTypeButton, _sortTypeText,
           _sortDirectionButton, _sortDirectionText, _filterEnableColor, _filterDisableColor,
           optional(_sortTypeEnableText))

  private:
    Ptr<Image> _filterIcon;
    std::shared_ptr<Sprite> _filterEnableIcon, _filterDisableIcon;
    Ptr<Button> _sortTypeButton, _sortDirectionButton;
    Ptr<Label> _sortTypeText, _sortDirectionText;
    Ptr<Label> _sortTypeEnableText; ///< replaces `_sortTypeText` while a filter is active
    Color _filterEnableColor = Color::White, _filterDisableColor = Color::White;
};

} // namespace Zav
