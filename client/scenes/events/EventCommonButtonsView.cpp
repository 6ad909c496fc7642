/*
 * Fills the bar of buttons on an event's screen and handles their taps. Initialize stores the
 * event, drops old listeners, then decides for each button whether it shows and what it opens. The
 * stored event also lets the subscription made in Awake refresh the exchange stock whenever the
 * player's data changes. The free reward is the one button that works in place: it calls the
 * server, updates the inventory and shows the result in popups.
 */
#include "client/scenes/events/EventCommonButtonsView.h"

#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/app/EndedEvent.h"
#include "client/app/screens/OpenScreen.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/Player.h"
#include "client/scenes/gacha/box/BoxGachaPresenter.h"
#include "client/scenes/missions/MissionTopPresenter.h"
#include "client/scenes/shops/ExchangeShopListPresenter.h"
#include "client/ui/rewards/ConvertedRewardsPopup.h"
#include "client/ui/rewards/RewardListPopup.h"
#include "client/ui/stocks/StockIcon.h"
#include "shared/masters/EventRewardMasters.h"
#include "shared/masters/MissionMasters.h"
#include "shared/services/IEventService.h"

COMPONENT(Zav::EventCommonButtonsView)

namespace Zav {
namespace {

using Text = DefinedGameTextType;

bool HasAchievements(EventType type) {
    // None is ruled out first, or achievements whose own EventType is None would match.
    return type != EventType::None &&
           AchievementMaster::Any([type](auto& row) { return !row->IsHidden && row->EventType == type; });
}

} // namespace

void EventCommonButtonsView::Awake() {
    Player::OnChange()
        .Subscribe([this] {
            // Player data may change before Initialize has set an event.
            if (_event)
                ShowRequiredStock(*_event);
        })
        .AddTo(*this);
}

void EventCommonButtonsView::Initialize(EventMaster::Row master, int missionRewardCount, bool showFreeReward) {
    _event = master;
    // Must come before the new subscriptions: on a second Initialize, the old listeners would
    // otherwise stay and one tap would act twice.
    ResetButtonEvent();
    _missionButton->gameObject().SetActive(master->ShowMissionButton);
    _missionNewBadge->SetActive(master->ShowMissionButton && missionRewardCount > 0);
    AddSE(_missionButton->OnClick()).Subscribe([] { MissionTopPresenter::Load(MissionCategory::Event); });

    _achievementButton->gameObject().SetActive(HasAchievements(master->Type));
    AddSE(_achievementButton->OnClick()).Subscribe([] { MissionTopPresenter::Load(MissionCategory::Achievement); });

    BindExchange(*master);

    const auto boxGacha = BoxGachaMaster::GetOrDefault(master->BoxGachaId);
    _boxGachaButton->gameObject().SetActive(boxGacha != nullptr);
    // The listener holds the row and the path by value, so it needs nothing from this view. A null
    // row does no harm, as the button is then hidden.
    AddSE(_boxGachaButton->OnClick()).Subscribe([boxGacha, background = master->GetBackgroundPath()] {
        OpenScreenAsync<BoxGachaPresenter>(boxGacha, background).Forget();
    });

    _getFreeRewardButton->gameObject().SetActive(showFreeReward);
    AddSE(_getFreeRewardButton->OnClick()).Subscribe([this, id = master->Id] { GetFreeRewardAsync(id).Forget(); });
}

void EventCommonButtonsView::BindExchange(const EventMaster& event) {
    _exchangeShopButton->gameObject().SetActive(event.ShowExchangeButton);
    // The shop is looked up when the button is bound, not when it is tapped. Without one, the tap
    // opens the list of shops.
    AddSE(_exchangeShopButton->OnClick()).Subscribe([shop = ExchangeMaster::GetOrDefault(event.ExchangeShopId)] {
        (shop ? ExchangeShopListPresenter::LoadShopAsync(shop) : ExchangeShopListPresenter::LoadAsync()).Forget();
    });
    ShowRequiredStock(event);
}

void EventCommonButtonsView::ShowRequiredStock(const EventMaster& event) {
    const auto shop = ExchangeMaster::GetOrDefault(event.ExchangeShopId);
    // What a shop requires depends on the time, so the list is fetched anew at each refresh.
    const auto stocks = shop ? shop->GetRequiredStocks(DateTimeHelper::Now()) : std::vector<int>();
    // There is room for one icon and one number: a shop that takes two kinds of stock shows
    // neither, and so does an event without a shop.
    const bool isShown = event.ShowExchangeButton && stocks.size() == 1;
    _requiredStockText->transform().Parent()->gameObject().SetActive(isShown);
    if (!isShown)
        return;
    // Groups the digits by thousands, so 1234567 reads 1,234,567.
    _requiredStockText->SetText(Format("{0:#,##0}", Player::GetStockNum(stocks.front())));
    if (const auto stock = StockMaster::GetOrDefault(stocks.front()))
        BindFramelessIconAsync(*stock, *_requiredStockIcon).Forget();
}

void EventCommonButtonsView::AddButton(Button& button) { button.transform().SetParent(&transform(), Keep::Local); }

void EventCommonButtonsView::ResetButtonEvent() {
    for (const auto& button :
         {_missionButton, _achievementButton, _exchangeShopButton, _boxGachaButton, _getFreeRewardButton})
        button->OnClick().Clear();
}

Task<> EventCommonButtonsView::GetFreeRewardAsync(int eventId) {
    // A second tap while the request or its popups are still open is dropped, so the reward is not
    // requested twice at once.
    if (std::exchange(_isReceiving, true))
        co_return;
    // Resets the flag however the coroutine ends, also when the request throws; otherwise the
    // button would stay dead.
    const Disposing end = Disposable([this] { _isReceiving = false; });
    const Inventory received =
        co_await OrLeaveEventAsync(ApiClient::Create<IEventService>().GetFreeRewardAsync(eventId));
    // The server has granted the reward by now, so the inventory and the button are brought up to
    // date before the popups, which wait for the player.
    Player::UpdateInventory(received);
    _getFreeRewardButton->gameObject().SetActive(false);
    std::vector<Reward> rewards;
    // The first popup lists the event's rewards from the master rows; the server's answer serves
    // the second one.
    for (const auto& row : EventFreeRewardMaster::GetList())
        if (row->EventId == eventId)
            rewards.push_back(ToReward(*row));
    co_await RewardListPopup::ShowAsync(Text::PresentFromStaff, Text::RewardReceived, std::move(rewards));
    co_await ConvertedRewardsPopup::ShowAsync(received);
}

} // namespace Zav
