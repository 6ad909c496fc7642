/*
 * Offers a new poker hand for voltage. ShowAsync works out what would be left, and by that the OK
 * button leads either to voltage recovery or to FoldAsync. FoldAsync asks the server for the new
 * hand, takes over the stamina, stocks and cards from the response, plays the animation on the
 * card views and calls `onFold` last.
 */
#include "client/ui/events/poker/EventPokerFoldPopup.h"

#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/app/EndedEvent.h"
#include "client/app/screens/TryAsync.h"
#include "client/app/sound/SoundPlayer.h"
#include "client/data/player/Player.h"
#include "client/ui/modules/StatusHeaderModule.h"
#include "framework/input/InputBlockController.h"
#include "shared/player/StaminaManager.h"
#include "shared/services/IEventPokerService.h"

COMPONENT(Zav::EventPokerFoldPopup)

namespace Zav {

using Text = DefinedGameTextType;

Task<> EventPokerFoldPopup::ShowAsync(EventMaster::Row master, Cards cards, std::shared_ptr<EventPokerData> data,
                                      std::function<void()> onFold) {
    SetTitle(Text::EventPokerFoldConfirm);
    const int voltage =
        StaminaManager(*Player::Data(), DateTimeHelper::Now()).GetCurrentValue(StaminaCategory::Voltage);
    // Below zero means that the voltage doesn't suffice. With 0 voltage and a cost of 1 this is
    // -1: both texts get the warning colour, and the button offers recovery instead of the fold.
    const int left = voltage - EventPokerFoldResponse::FoldVoltageUseCount;
    _currentVoltageText->SetText(std::to_string(voltage));
    _afterVoltageText->SetText(std::to_string(left));
    if (left < 0) {
        _confirmationText->SetText(ToText(Text::PokerFoldVoltageNotEnoughConfirm));
        for (const auto& text : {_afterVoltageText, _confirmationText})
            text->SetColor(_voltageValueLackColor);
    }
    _pointText->SetText(Format("{0:#,##0}", data->TotalPoint));
    co_await AddCancelButtonAsync();
    const auto ok = co_await AddOKButtonAsync(true);
    ok->SetText(ToText(left < 0 ? Text::FoldVoltageRecoveryButton : Text::FoldButton));
    MarkAsCommitting(*ok);
    // Captures copies, because ShowAsync completes when the popup is open and its locals are gone
    // by the time of the tap.
    ok->Button().OnClick().Subscribe([=] {
        if (left < 0)
            StatusHeaderModule::ShowVoltageRecoveryPopupAsync().Forget();
        else
            FoldAsync(master, cards, data, onFold).Forget();
    });
    co_await ShowAsync();
}

Task<> EventPokerFoldPopup::FoldAsync(EventMaster::Row master, Cards cards, std::shared_ptr<EventPokerData> data,
                                      std::function<void()> onFold) {
    // Held to the end of the coroutine, so input stays blocked through the request, the animation
    // and `onFold`, and is freed as well when the request throws.
    const auto block = Zarodor::Input::InputBlockController::BlockWithUsing();
    const EventPokerFoldResponse response =
        co_await OrLeaveEventAsync(ApiClient::Create<IEventPokerService>().PokerFoldAsync(master->Id));
    Player::UpdateStamina(response.Staminas);
    Player::UpdateStocks(response.Stocks);
    data->DrawCards = response.DrawCards;
    // A fold gives up the coins too. `data` is shared, so its other holders see the new hand and
    // the zeros before the animation starts.
    data->TotalPoint = data->ResultGetPoint = data->CardsToFlip = 0;
    co_await Delay(EventPoker::EffectDelayDuration / 1000.0);
    co_await FoldAnimationAsync(response, cards);
    if (onFold)
        onFold();
}

Task<> EventPokerFoldPopup::FoldAnimationAsync(EventPokerFoldResponse response, Cards cards) {
    constexpr float DownSeconds = 0.05f, UpSeconds = 0.2f;
    const auto turn = [](TrumpCard& card, float duration, bool isInverse) {
        SoundPlayer::SE().Play(OutgameSE::PokerCardOpen);
        return card.PlayOpenAnimation(duration, isInverse).Wait();
    };
    // Each turn is awaited, so the cards go down one after the other. Empty slots are skipped.
    for (const auto& card : cards)
        if (card->IsExistData())
            co_await turn(*card, DownSeconds, true);
    const size_t dealt = std::min(response.DrawCards.size(), cards.size());
    for (size_t i = 0; i < cards.size(); ++i) {
        // The faces are exchanged while the cards are down. With 3 new cards for 5 slots, slots 0
        // to 2 are filled, 3 and 4 are emptied, and only slot 3 has its next frame off.
        co_await cards[i]->SetDataAsync(i < dealt ? std::optional(response.DrawCards[i]) : std::nullopt, false);
        cards[i]->ShowNextFrame(i != dealt);
    }
    co_await Delay(EventPoker::EffectDelayDuration / 1000.0);
    for (size_t i = 0; i < dealt; ++i)
        co_await turn(*cards[i], UpSeconds, false);
}

} // namespace Zav
