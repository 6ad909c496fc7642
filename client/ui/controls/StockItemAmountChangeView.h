#pragma once
#include "client/Namespace.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace Shared {
struct StockMaster;
}

namespace Zav {

/// The amount of an item before and after a change. A full stock is highlighted.
class StockItemAmountChangeView : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/controls/StockItemAmountChangeView";

    void Render(const StockMaster& master, int beforeValue, int afterValue);

    FIELDS(_stockItemIcon, _before, _after)

  private:
    Ptr<Image> _stockItemIcon;
    Ptr<Label> _before, _after;
};

} // namespace Zav
