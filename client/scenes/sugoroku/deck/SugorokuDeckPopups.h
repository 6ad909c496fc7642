#pragma once
#include "client/app/popups/Popup.h"
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/scenes/sugoroku/deck/SugorokuDeckModel.h"
#include "client/ui/cards/CardIcon.h"

// The questions and notes while the player forms a deck for a map. Each question returns true for OK.

namespace Zav {

/// Before what a growth event has given to members becomes growth of the board game.
struct SugorokuConvertConfirmPopup {
    /// Names the members. Asked twice; `isApproval` is the second time.
    static Task<bool> ShowConfirmPopupAsync(SugorokuDeckModel::Members members, bool isApproval);
};

struct SugorokuConvertResultPopup {
    static Task<> ShowResultPopupAsync();
};

struct SugorokuNotValidTermPopup {
    static Task<> ShowPopupAsync();
};

struct SugorokuSupportEmptyConfirmPopup {
    /// With `isResetActionCard`, no card in the hand will show a support member any more.
    static Task<bool> ShowConfirmPopupAsync(bool isResetActionCard);
};

/// Names the members who cannot grow any further.
class SugorokuReachLimitMemberConfirmPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    Task<bool> ShowAsync(SugorokuDeckModel::Members mainMembers);

    MORE_FIELDS(ZavPopupContentBase, _text, copied(_cardIcon))

  private:
    Ptr<Label> _text;
    Ptr<CardIcon> _cardIcon;
};

/// The last question before a run begins, or before an item is spent on another deck.
class SugorokuUseDeckConfirmPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    Task<bool> ShowAsync(std::shared_ptr<SugorokuDeckModel> model, std::optional<int> useItemId);

    MORE_FIELDS(ZavPopupContentBase, _mapName, _mainCardParent, _supportCardParent, copied(_cardIcon),
                _emptySupportText, _confirmText)

  private:
    Ptr<Label> _mapName;
    Ptr<GameObject> _mainCardParent, _supportCardParent;
    Ptr<CardIcon> _cardIcon;
    Ptr<Label> _emptySupportText, _confirmText;
};

} // namespace Zav
