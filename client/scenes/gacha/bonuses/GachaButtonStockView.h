#pragma once
#include "client/Namespace.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "shared/masters/StockMaster.h"

namespace Shared {
struct GachaDrawMaster;
}

namespace Zav {

/// The price on a draw button.
class GachaButtonStockView : public Component {
  public:
    static constexpr std::string_view TemplatePath = "scenes/gacha/bonuses/ButtonStock";

    /// With `isSelectAudition` it is the price for accepting the result of an audition.
    void SetData(const GachaDrawMaster& master, bool isSelectAudition);
    void SetTextStockAmount(const std::string& text) { _stockAmount->SetText(text); }

    /// The displayed item.
    const StockMaster::Row& Master() const { return _master; }

    FIELDS(_stockIcon, _stockAmount, _objPaid, _shortageColor, optional(_shortageMessage))

  private:
    Ptr<RawImage> _stockIcon;
    Ptr<Label> _stockAmount;
    Ptr<GameObject> _objPaid;
    Color _shortageColor;
    Ptr<GameObject> _shortageMessage;

    StockMaster::Row _master;
    std::optional<Color> _usualColor; ///< the normal colour of the amount
};

} // namespace Zav
