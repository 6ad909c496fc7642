/*
 * Fills popup rows: a stock before and after a change, a stock with a prefix and a number, and a
 * text with an optional note. Texts are set at once, while the icons load on their own because
 * their tasks are not awaited. The held amount comes from the player's inventory unless the caller
 * overrides it.
 */
#include "client/ui/stocks/StockElements.h"

#include "client/app/extensions/NumberExtensions.h"
#include "client/data/player/Player.h"
#include "client/ui/stocks/StockIcon.h"
#include "engine/scene/Look.h"
#include "shared/DefinedGameTextType.h"

COMPONENT(Zav::ConsumeStockElement)
COMPONENT(Zav::StockNumElement)
COMPONENT(Zav::TextWithAttentionElement)

namespace Zav {

void ConsumeStockElement::Render(const StockMaster& master, int consumeNum, std::optional<int> overrideCurrentNum) {
    BindFramelessIconAsync(master, *_stockItemIcon).Forget();
    const int held = overrideCurrentNum.value_or(master.GetStockNumOnConsume(Player::Data()->Inventory));
    _currentItemNumText->SetText(ToCommaString(held));
    // The result is not clamped. With 10 held, a `consumeNum` of 3 shows 7 in the warning colour,
    // and -5 shows 15 in the success colour.
    _afterItemNumText->SetText(ToCommaString(held - consumeNum));
    _afterItemNumText->SetColor(consumeNum == 0 ? _currentItemNumText->Color()
                                                : Look::GetColor(consumeNum > 0 ? "warning_sheet" : "success_sheet"));
}

StockNumElement& StockNumElement::Render(const StockMaster& master, const std::string& prefix, int num) {
    BindFramelessIconAsync(master, *_itemIcon).Forget();
    _itemNameText->SetText(Format(DefinedGameTextType::PrefixedStockNum, prefix, master.Name));
    _itemNumText->SetText(ToCommaString(num));
    return *this;
}

void TextWithAttentionElement::Render(std::string text, std::string attention) {
    _text->SetText(std::move(text));
    // Tested before the move below, after which the content of `attention` can no longer be relied
    // on.
    _attention->gameObject().SetActive(!attention.empty());
    _attention->SetText(std::move(attention));
}

} // namespace Zav
