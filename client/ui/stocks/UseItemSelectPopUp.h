#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/ui/stocks/UseItemSelectView.h"

namespace Zav {

struct UseItemSelectParam {
    StockCategory Category{}; ///< the category of the available items
    std::string AttentionText;
    std::string CountText;                 ///< the name of the value that is restored
    std::shared_ptr<Texture> CountTexture; ///< the icon of that value; may be null
};

/// Lets the player select items of one category that restore a value. The caller must spend them.
class UseItemSelectPopUp : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Completes when the popup is closed. Returns the selected numbers by stock, or nothing unless the player has
    /// confirmed.
    Task<std::optional<OrderedMap<int, int>>> ShowAsync(UseItemSelectParam param, int initialValue = 0,
                                                        int maxAllowCount = std::numeric_limits<int>::max());

    MORE_FIELDS(ZavPopupContentBase, _selectView, _valuesIcon, _valueNameText, _initialValueText, _recoveryValueText,
                _attentionText)

  private:
    Task<> ConfirmAsync(std::string countText);

    Ptr<UseItemSelectView> _selectView;
    Ptr<Image> _valuesIcon;
    Ptr<Label> _valueNameText, _initialValueText, _recoveryValueText, _attentionText;
    bool _isUse = false;
};

} // namespace Zav
