/*
 * Shows the player's hand and coins in a popup, with a button that opens a picture of the poker
 * hands. CreatePopupAsync opens the popup and waits for its end, while ShowAsync fills it and
 * completes once it is open. OpenWith keeps no state, so other popups can give their own button
 * the same list.
 */
#include "client/ui/events/poker/EventPokerCardCheckPopup.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/popups/SimplePopup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"

COMPONENT(Zav::EventPokerCardCheckPopup)

namespace Zav {

Task<> EventPokerCardCheckPopup::CreatePopupAsync(EventMaster::Row currentEvent,
                                                  std::shared_ptr<const EventPokerData> data) {
    return ShowPopupAndWaitAsync<EventPokerCardCheckPopup>(std::move(currentEvent), std::move(data));
}

Task<> EventPokerCardCheckPopup::ShowAsync(EventMaster::Row currentEvent, std::shared_ptr<const EventPokerData> data) {
    SetTitle(DefinedGameTextType::CardCheck);
    _point->SetText(Format("{0:#,##0}", data->TotalPoint));
    // Loads in the background, so the popup doesn't wait for the logo. The token ties the load to
    // the life of the popup.
    BindAsync(TextureCache::Instance().GetOrLoadAsync(currentEvent->GetTitleLogoPath(DateTimeHelper::Now())), *_logo,
              DestroyToken())
        .Forget();
    EventPokerHandTipsPopup::OpenWith(*_tableButton);
    for (size_t i = 0; i < std::min(_cards.size(), data->DrawCards.size()); ++i)
        _cards[i]->SetDataAsync(data->DrawCards[i], true).Forget();
    // Only the first free slot loses its frame: with 3 cards for 5 slots, that is slot 3. A full
    // hand has no such slot, and the index would be out of range.
    if (data->DrawCards.size() < _cards.size())
        _cards[data->DrawCards.size()]->ShowNextFrame(false);
    co_await AddCloseButtonAsync();
    co_await ShowAsync();
}

Task<> EventPokerHandTipsPopup::ShowPopupAsync() {
    const auto popup = co_await PopupCreator::CreateAsync<SimplePopup>();
    popup->SetTitle(DefinedGameTextType::PokerRoleList);
    co_await popup->AddScrollImageAsync("ondemand/event/poker_role_List_00.jpg");
    co_await popup->AddCloseButtonAsync();
    co_await popup->ShowAsync();
}

void EventPokerHandTipsPopup::OpenWith(const Button& button) {
    AddSE(button.OnClick()).Subscribe([] { ShowPopupAsync().Forget(); });
}

} // namespace Zav
