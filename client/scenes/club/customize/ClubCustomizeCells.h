#pragma once
#include "client/scenes/club/customize/ClubCustomizeModel.h"
#include "client/ui/lists/SelectableList.h"
#include "framework/AutoCancellationTokenSource.h"

namespace Zav {

class ClubItemView;

/// A club item in the list for the selected spot. The placed item has a frame.
class ClubCustomizeItemListCell
    : public SelectableListItemViewBase<std::shared_ptr<ClubItem>, std::shared_ptr<ClubCustomizeModel>> {
  public:
    using Base = SelectableListItemViewBase<std::shared_ptr<ClubItem>, std::shared_ptr<ClubCustomizeModel>>;

    void UpdateData(const std::shared_ptr<ClubItem>& item) override;

    MORE_FIELDS(Base, _itemView, _selectedFrame, _favoriteIcon)

  private:
    Ptr<ClubItemView> _itemView;
    Ptr<GameObject> _selectedFrame, _favoriteIcon;
    std::shared_ptr<ClubItem> _item;
    Zarodor::AutoCancellationTokenSource _loadIconCanceller{*this};
};

/// Selects a spot or a category of spots. The screen clones it.
class ClubCustomizeSpotCell : public Component {
  public:
    Ptr<ClubCustomizeSpotCell> Clone(const std::string& name, std::function<void()> onClick) const;
    void SetSelected(bool isSelected);

    FIELDS(_nameTexts, _nameColors, own(_button), _activeObject)

  private:
    std::vector<Ptr<Label>> _nameTexts; ///< all show the same name
    std::vector<Color> _nameColors;     ///< the usual one, and that of the selected cell
    Ptr<Button> _button;
    Ptr<GameObject> _activeObject;
};

} // namespace Zav
