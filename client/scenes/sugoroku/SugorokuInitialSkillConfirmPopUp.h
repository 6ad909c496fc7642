#pragma once
#include "client/scenes/sugoroku/hand/SugorokuSkillConfirmPopups.h"

namespace Zav {

/// Asks whether to restore a card's own skill, which the board game or a growth event has replaced.
class SugorokuInitialSkillConfirmPopUp : public SugorokuSkillChangePopupBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Completes when the player has declined, or when the server has restored the skill and the player has been told.
    /// `onInitialized` is called only then.
    static Task<> ShowAsync(std::shared_ptr<Card> card, std::function<void()> onInitialized);
};

} // namespace Zav
