#include "client/scenes/gacha/bonuses/GachaButtonStockView.h"

#include "client/data/player/Player.h"
#include "client/scenes/gacha/draw/GachaDrawHelper.h"
#include "client/ui/stocks/StockIcon.h"
#include "shared/DefinedGameTextType.h"

COMPONENT(Zav::GachaButtonStockView)

namespace Zav {

void GachaButtonStockView::SetData(const GachaDrawMaster& master, bool isSelectAudition) {
    const auto [stock, amount] = GachaDrawHelper::GetStockConsumeData(master, isSelectAudition);
    _master = stock;
    BindFramelessIconAsync(*stock, *_stockIcon).Forget();
    _stockAmount->SetText(amount < 1 ? ToText(DefinedGameTextType::Free) : std::to_string(amount));

    const bool isPaid = std::ranges::count(StockMaster::PaidDiamondIds, stock->Id) > 0;
    const bool isDiamond = std::ranges::count(StockMaster::DiamondIds, stock->Id) > 0;
    _objPaid->SetActive(isPaid);
    const int held = isPaid      ? Player::GetPaidDiamondNum()
                     : isDiamond ? Player::GetDiamondNum()
                                 : stock->GetStockNumOnConsume(Player::Data()->Inventory);
    const bool isShort = held < amount;
    if (!_usualColor)
        _usualColor = _stockAmount->Color();
    _stockAmount->SetColor(isShort ? _shortageColor : *_usualColor);
    if (_shortageMessage)
        _shortageMessage->SetActive(!isDiamond && isShort);
}

} // namespace Zav
