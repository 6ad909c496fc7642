/*
 * Runs the two popups for an exchange with a comment: the first lets the player edit the text, the
 * second shows it again and asks for the payment. Each publishes the comment through its own
 * `_decideSubject`, and the caller links the two.
 */
#include "client/scenes/shops/exchange/ExchangeWithCommentPopup.h"

#include "client/ui/controls/ZavInputField.h"

COMPONENT(Zav::ExchangeWithCommentPopup)
COMPONENT(Zav::ExchangeWithCommentConfirmPopup)

namespace Zav {

Task<> ExchangeWithCommentPopup::ShowAsync(ExchangeItemMaster::Row master, DefinedGameTextType message,
                                           CommonValueType maxCommentLength, std::string commentMaxLengthText,
                                           std::string defaultComment) {
    _subView->UpdateData(master);
    _message->SetText(GameText(message));
    _commentMaxLengthText->SetText(std::move(commentMaxLengthText));
    _inputField->SetCommonMaxLengthType(maxCommentLength);
    _inputField->SetText(defaultComment);
    // A comment belongs to a single exchange, so the price is always that of one.
    ShowPrice(*master, 1);
    co_await AddCancelButtonAsync();
    const auto decide = co_await AddCloseButtonAsync(DefinedGameTextType::Confirm, true);
    // The text is read at the tap, so the player's edits are included.
    decide->Button().OnClick().Subscribe([this] { _decideSubject.Publish(_inputField->Text()); });
    co_await ShowAsync();
}

Task<> ExchangeWithCommentConfirmPopup::ShowAsync(ExchangeItemMaster::Row master, std::string comment) {
    using enum DefinedGameTextType;
    SetTitle(ToText(Exchange) + " " + ToText(Confirm));
    _subView->UpdateData(master);
    _message->SetText(GameText(ConfirmExchangeWithComment));
    _comment->SetText(comment);
    ShowPrice(*master, 1);
    co_await AddCancelButtonAsync();
    // The comment is captured by value because this function ends before the player decides.
    co_await AddPayButtonAsync(Exchange, master, 1, [this, comment] { _decideSubject.Publish(comment); });
    co_await ShowAsync();
}

} // namespace Zav
