#pragma once
#include "client/Namespace.h"
#include "engine/ui/Label.h"
#include "framework/popup/PopupElements.h"
#include "shared/masters/StockMaster.h"

// Popup elements for stocks.

namespace Zav {

/// Shows the current and the future amount of a stock.
class ConsumeStockElement : public Zarodor::Popup::BaseElement {
  public:
    /// A negative `consumeNum` is a gain.
    void Render(const StockMaster& master, int consumeNum, std::optional<int> overrideCurrentNum = {});

    FIELDS(_stockItemIcon, _currentItemNumText, _afterItemNumText)

  private:
    Ptr<Image> _stockItemIcon;
    Ptr<Label> _currentItemNumText, _afterItemNumText;
};

/// Shows an amount of a stock with a description.
class StockNumElement : public Zarodor::Popup::BaseElement {
  public:
    StockNumElement& Render(const StockMaster& master, const std::string& prefix, int num);
    void SetNumTextColor(Color color) { _itemNumText->SetColor(color); }

    FIELDS(_itemIcon, _itemNameText, _itemNumText)

  private:
    Ptr<Image> _itemIcon;
    Ptr<Label> _itemNameText, _itemNumText;
};

class TextWithAttentionElement : public Zarodor::Popup::BaseElement {
  public:
    /// `attention` may be empty.
    void Render(std::string text, std::string attention);

    FIELDS(_text, _attention)

  private:
    Ptr<Label> _text, _attention;
};

} // namespace Zav
