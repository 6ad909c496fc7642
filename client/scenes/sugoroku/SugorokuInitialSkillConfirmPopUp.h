#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "shared/player/Card.h"

namespace Zav {

/// Asks whether to restore a card's own skill, which the board game or a growth event has replaced.
class SugorokuInitialSkillConfirmPopUp : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Opens the popup. `onInitialized` is called after the server has restored the skill and the player has been told.
    static Task<> ShowAsync(std::shared_ptr<Card> card, std::function<void()> onInitialized);

    MORE_FIELDS(ZavPopupContentBase, _beforeSkillText, _afterSkillText)

  private:
    Ptr<Label> _beforeSkillText, _afterSkillText;
};

} // namespace Zav
