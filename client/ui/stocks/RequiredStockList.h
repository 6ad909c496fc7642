#pragma once
#include "client/ui/lists/ReusableList.h"
#include "client/ui/stocks/StockIcon.h"
#include "framework/popup/PopupContentBase.h"

namespace Zav {

/// An item that an action spends: the player's amount and the required amount.
class RequiredStockCell : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/stocks/RequiredStockCell";

    /// For `DuplicateCard`, `id` is that of a card, whose duplicates are counted.
    void SetData(int id, int requiredAmount, RewardCategory category = RewardCategory::Stock,
                 HorizontalAlignment alignment = HorizontalAlignment::Right);
    void ToggleCover(bool isShow, const std::string& coverText = "");
    /// Returns to the appearance of an empty slot.
    void ResetData();

    /// Whether the player had enough at the last `SetData`.
    bool IsEnough() const { return _isEnough; }

    FIELDS(_icon, _stockText, _requiredText, _cover, _coverText)

  private:
    Ptr<StockIcon> _icon;
    Ptr<Label> _stockText; ///< the player's amount; the template links it to the icon's label
    Ptr<Label> _requiredText, _coverText;
    Ptr<GameObject> _cover;
    std::optional<Color> _defaultColor;
    bool _isEnough = false;
};

class RequiredStockList : public ReusableList<RequiredStockCell> {
  public:
    static constexpr std::string_view TemplatePath = "ui/stocks/RequiredStockList";

    /// Shows one more cell.
    RequiredStockCell& Add();
    RequiredStockCell& Add(int stockId, int requiredAmount, RewardCategory category = RewardCategory::Stock);
};

/// The same list as an element of a popup.
class RequiredStockListElement : public Zarodor::Popup::BaseElement {
  public:
    RequiredStockList& List() const { return *_list; }

    FIELDS(own(_list))

  private:
    Ptr<RequiredStockList> _list;
};

} // namespace Zav
