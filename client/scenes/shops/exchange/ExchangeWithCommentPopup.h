#pragma once
#include "client/scenes/shops/exchange/ExchangePopupBase.h"
#include "shared/masters/CommonValueMaster.h"

// The popups for flower stands, which ask for a comment instead of a count.

namespace Zav {

class ZavInputField;

class ExchangeWithCommentPopup : public ExchangePopupBase {
  public:
    using ExchangePopupBase::ShowAsync;
    /// Completes when the popup is open. The caller sets the title.
    Task<> ShowAsync(ExchangeItemMaster::Row master, DefinedGameTextType message, CommonValueType maxCommentLength,
                     std::string commentMaxLengthText, std::string defaultComment);
    /// Publishes the comment once.
    const Stream<std::string>& OnDecide() const { return _decideSubject; }

    MORE_FIELDS(ExchangePopupBase, _inputField, _commentMaxLengthText)

  private:
    Ptr<ZavInputField> _inputField;
    Ptr<Label> _commentMaxLengthText;
    Subject<std::string> _decideSubject;
};

class ExchangeWithCommentConfirmPopup : public ExchangePopupBase {
  public:
    using ExchangePopupBase::ShowAsync;
    /// Completes when the popup is open.
    Task<> ShowAsync(ExchangeItemMaster::Row master, std::string comment);
    /// Publishes the comment when the player confirms.
    const Stream<std::string>& OnDecide() const { return _decideSubject; }

    MORE_FIELDS(ExchangePopupBase, _comment)

  private:
    Ptr<Label> _comment;
    Subject<std::string> _decideSubject;
};

} // namespace Zav
