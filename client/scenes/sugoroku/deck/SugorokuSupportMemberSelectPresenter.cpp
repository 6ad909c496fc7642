/*
 * Lets the player choose the card for the support slot held in the context and writes the choice
 * to the shared deck model, without a call to the server.
 */
#include "client/scenes/sugoroku/deck/SugorokuSupportMemberSelectPresenter.h"

#include "client/scenes/sugoroku/deck/SugorokuDeckEditDebugStarter.h"
#include "client/ui/cards/CardIconAndParametersView.h"

namespace Zav {

class SugorokuSupportMemberSelectDebugStarter
    : public SugorokuDeckEditDebugStarterBase<SugorokuSupportMemberSelectPresenter> {
  protected:
    // A debug start has no deck screen before it to choose the slot, so the first slot is set
    // here, with no card.
    void SelectSlot(SugorokuMemberSelectSceneContext& context) override { context.SetSupportData(0, nullptr); }
};

} // namespace Zav

COMPONENT(Zav::SugorokuSupportMemberSelectPresenter)
COMPONENT(Zav::SugorokuSupportMemberSelectDebugStarter)

namespace Zav {

using Text = DefinedGameTextType;

Task<> SugorokuSupportMemberSelectPresenter::InitializeInternalAsync() {
    _titleHeaderModule->UpdateData(Text::Sugoroku, Text::SugorokuSupportDeckEditTitle);
    return SugorokuMemberSelectSceneBase::InitializeInternalAsync();
}

Task<> SugorokuSupportMemberSelectPresenter::ShowCardAsync(CardIconAndParametersView& view, CardPtr card) {
    return view.SetDataAsync(std::move(card), nullptr, true);
}

Task<bool> SugorokuSupportMemberSelectPresenter::ApplyAsync() {
    // Only the model changes here. The support deck screen compares and sends the whole deck
    // later, so nothing can be refused at this point.
    _context->DeckModel->SetSupportCard(Slot().Index, _selectedCard);
    co_return true;
}

} // namespace Zav
