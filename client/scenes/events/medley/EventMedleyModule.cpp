/*
 * Fills the medley event panel: two buttons that lead to multi or solo play, the ticket price and
 * the tickets the player has. The module only passes the event on to the buttons component, which
 * does the work.
 */
#include "client/scenes/events/medley/EventMedleyModule.h"

#include "client/app/EventTermFilter.h"
#include "client/app/screens/OpenScreen.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/player/Player.h"
#include "client/scenes/events/medley/EventMedleySelectPresenter.h"
#include "client/scenes/multi/rooms/MultiRoomSelectPresenter.h"
#include "client/ui/stocks/StockIcon.h"

COMPONENT(Zav::EventMedleyButtons)
COMPONENT(Zav::EventMedleyModule)
EVENT_PANEL(EventMedleyData, EventMedleyModule)

namespace Zav {

Task<> EventMedleyModule::InitializeAsync(std::shared_ptr<EventMedleyData> /*data*/, EventPanelContext context) {
    co_await EventModuleBase::InitializeAsync();
    co_await _buttons->RenderAsync(context.Event);
}

Task<> EventMedleyButtons::RenderAsync(EventMaster::Row master) {
    gameObject().SetActive(true);
    // Both buttons go through the same term filter, but only the solo screen is handed the event.
    PointAggregateTermFilter(AddSE(_multiMedleyButton->OnClick()), master).Subscribe([] {
        SceneManager::LoadSceneAsync<MultiRoomSelectPresenter>().Forget();
    });
    PointAggregateTermFilter(AddSE(_soloMedleyButton->OnClick()), master).Subscribe([master] {
        OpenScreenAsync<EventMedleySelectPresenter>(master).Forget();
    });
    // The label's own text is the template, so "x{0}" with a price of 3 becomes "x3". The
    // placeholder is then gone, and a later call would not put in a new number.
    _price->SetText(Format(_price->Text(), master->StockAmountPerUse));
    if (_currentNum)
        _currentNum->SetText(Format("{0:#,##0}", Player::GetStockNum(master->StockId)));
    // The icons are bound one after another, and the task ends after the last. Without a master
    // for the ticket they stay as they are.
    if (const auto ticket = StockMaster::GetOrDefault(master->StockId))
        for (const auto& image : _stockImages)
            co_await BindFramelessIconAsync(*ticket, *image);
}

} // namespace Zav
