#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "shared/player/Card.h"

namespace Zav {

/// Asks whether a card shall get back the skill that the board game or a growth event has replaced.
class SugorokuInitialSkillConfirmPopUp : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Creates the popup. `onInitialized` is called when the server has done it and the player has been told.
    static Task<> ShowAsync(std::shared_ptr<Card> card, std::function<void()> onInitialized);

    MORE_FIELDS(ZavPopupContentBase, _beforeSkillText, _afterSkillText)

  private:
    Ptr<Label> _beforeSkillText, _afterSkillText;
};

} // namespace Zav
