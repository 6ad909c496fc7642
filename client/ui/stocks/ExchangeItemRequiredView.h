#pragma once
#include "client/Namespace.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"

namespace Zav {

/// One currency of a price: a stock and its amount, which is highlighted when the player has too little.
class ExchangeItemRequiredView : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/stocks/ExchangeItemRequiredView";
    /// The view's transform, the stock's id and the amount.
    using Click = std::tuple<Ptr<Transform>, int, int>;

    /// `required` contains a stock's id and an amount. Also activates the view.
    void Render(std::pair<int, int> required);
    Stream<Click> OnClickCell() const;

    FIELDS(_stockIcon, _text, optional(_objPaid), optional(_button))

  private:
    Ptr<Image> _stockIcon;
    Ptr<Label> _text;
    Ptr<GameObject> _objPaid;
    Ptr<Button> _button;
    int _stockId = 0, _requireAmount = 0;
};

/// Shows each currency of a price in a view, and hides the other views.
void ShowPrice(const std::vector<Ptr<ExchangeItemRequiredView>>& views, const std::vector<std::pair<int, int>>& price);

} // namespace Zav
