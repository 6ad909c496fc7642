#pragma once
#include "client/ui/lists/ReusableList.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"

namespace Zav {

/// The icon of an item, with the amount that the player can spend.
class StockItemOneLineViewCell : public Component {
  public:
    void Render(int stockId, bool showAmount);

    FIELDS(_icon, _amount, _showDetail)

  private:
    Ptr<RawImage> _icon;
    Ptr<Label> _amount;
    bool _showDetail = false; ///< shows free and paid diamonds separately
};

/// A short row of the player's items.
class StockItemOneLineView : public ReusableList<StockItemOneLineViewCell> {
  public:
    static constexpr std::string_view TemplatePath = "ui/lists/StockItemOneLineView";

    void Render(const std::vector<int>& stockIds, bool showAmount,
                const std::function<void(StockItemOneLineViewCell&, int stockId)>& initializeAction = nullptr);
};

} // namespace Zav
