/*
 * Adapts the common member selection to support slots by supplying the slot, the card display and
 * the way a choice is stored.
 */
#pragma once
#include "client/scenes/sugoroku/deck/SugorokuMemberSelectSceneBase.h"

namespace Zav {

/// The choice of a member who supports a run.
class SugorokuSupportMemberSelectPresenter : public SugorokuMemberSelectSceneBase {
  protected:
    Task<> InitializeInternalAsync() override;
    // The slot must be set in the context before this is called.
    SugorokuSelectMember& Slot() override { return *_context->SupportSelectData; }
    std::vector<int> GetDeckCharacterIds() const override { return _context->DeckModel->GetCharacterIds(); }
    Task<> ShowCardAsync(CardIconAndParametersView& view, CardPtr card) override;
    Task<bool> ApplyAsync() override;
};

} // namespace Zav
