/*
 * Offers multiples of a price in event items and stores the one tapped. The saved record links the
 * cells: a tap writes its multiplier there, and the refresh loads it to move the highlight and
 * recompute the remainder.
 */
#include "client/live/prelive/eventstock/EventStockSelectPopup.h"

#include "client/app/extensions/TextElementExtensions.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/Player.h"
#include "client/ui/stocks/StockIcon.h"

TYPE_NAME(Zav::EventStockSelectSaveData)
COMPONENT(Zav::EventStockSelectCell)
COMPONENT(Zav::EventStockSelectPopup)

namespace Zav {

void EventStockSelectCell::Render(int price, int multiplier) {
    _multiplier = multiplier;
    _useAmount->SetText(Format(DefinedGameTextType::EventStockNum, price * multiplier));
    SetInt(*_multiplierText, multiplier);
}

Task<> EventStockSelectPopup::ShowAsync(StockMaster::Row stock, int price) {
    SetTitle(Format(DefinedGameTextType::ConsumingSetting, stock->Name));
    for (auto& image : _images)
        BindFramelessIconAsync(*stock, *image).Forget();
    const int held = Player::GetStockNum(stock->Id, true);
    SetInt(*_beforeNum, held);
    for (size_t i = 0; i < _cells.size(); ++i) {
        // The shift doubles per cell: index 3 gives 8, so a price of 10 becomes 80. The select
        // button relies on these powers of two when it halves a multiple that is too expensive.
        _cells[i]->Render(price, 1 << i);
        AddSE(_cells[i]->OnSelect()).Subscribe([=, this](int multiplier) {
            auto choice = EventStockSelectSaveData::Load();
            choice.Multiplier = multiplier;
            choice.Save();
            Refresh(held, price);
        });
    }
    Refresh(held, price);
    co_await AddOKButtonAsync(true);
    co_await ShowAsync();
}

void EventStockSelectPopup::Refresh(int held, int price) {
    const int multiplier = EventStockSelectSaveData::Load().Multiplier;
    for (auto& cell : _cells)
        cell->UpdateView(multiplier);
    // Negative for a multiple the player cannot pay yet: 15 held, a price of 10 and a multiplier
    // of 2 show -5.
    SetInt(*_afterNum, held - multiplier * price);
}

} // namespace Zav
