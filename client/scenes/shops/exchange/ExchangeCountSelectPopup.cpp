/*
 * Lets the player choose a number with a slider, buttons or a text field. The spinner holds the
 * one true value: the other controls write to it, and its change event makes ShowCount update the
 * slider, the price and the stock preview. ShowAsync sets the limits and connections before it
 * opens the popup.
 */
#include "client/scenes/shops/exchange/ExchangeCountSelectPopup.h"

#include "client/app/sound/SoundExtensions.h"
#include "client/ui/controls/HoldButton.h"
#include "client/ui/controls/SpinnerInput.h"

COMPONENT(Zav::ExchangeCountSelectPopup)

namespace Zav {

Task<> ExchangeCountSelectPopup::ShowAsync(ExchangeItemMaster::Row master, int maxExchangableCount) {
    using enum DefinedGameTextType;
    const bool isVote = master->Exchange()->IsPollingPlace;
    SetTitle(isVote ? VoteNumberSelect : ExchangeNumberSelect);
    _subView->UpdateData(master);
    _message->SetText(Format(isVote ? HowManyToVote : HowManyToExchange, _subView->Name()));

    OfferCounts(maxExchangableCount);
    AddSE(_spinner->OnValueChanged(), OutgameSE::Select, 1)
        .Subscribe([this, master] { ShowCount(*master); })
        .AddTo(*this);

    co_await AddCancelButtonAsync();
    const auto decide = co_await AddCloseButtonAsync(isVote ? Vote : Exchange, true);
    // The number is read at the moment of the click, so it includes the latest change.
    decide->Button().OnClick().Subscribe([this] { _decideSubject.Publish(_spinner->IntValue()); });
    co_await ShowAsync();
}

void ExchangeCountSelectPopup::OfferCounts(int most) {
    constexpr int MostInFloat = 9'999'999; // the largest value that the spinner's float can count exactly
    // A maximum of 0 or less becomes 1, which leaves a single choice and a locked slider.
    const float max = float(std::clamp(most, 1, MostInFloat));
    _spinner->SetMax(max);
    _spinner->SetMin(1);
    _slider->SetWholeNumbers(true);
    _slider->SetBounds(1, max);
    _slider->SetInteractable(max > 1);
    // A drag goes to the spinner, not straight to the display, so ShowCount remains the single
    // place that reacts to a new number.
    _slider->OnChanged().Subscribe([this](float value) { _spinner->SetValue(value); });
    _addButton->OnHoldAccelerate().Subscribe([this] { _spinner->SetValue(_spinner->Value() + 1); });
    _subButton->OnHoldAccelerate().Subscribe([this] { _spinner->SetValue(_spinner->Value() - 1); });
    BindSpinnerInput(_spinner, _inputField, 0);
}

void ExchangeCountSelectPopup::ShowCount(const ExchangeItemMaster& offer) {
    const int count = _spinner->IntValue();
    // Set silently, since a normal change would be sent back to the spinner that caused it.
    _slider->SetValueSilently(float(count));
    ShowPrice(offer, count);
    PreviewStockCount(*_stockCount, *_beforeStockCount, *_afterStockCount, offer, count);
}

} // namespace Zav
