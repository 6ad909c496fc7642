/*
 * Chooses the card for one main slot and compares its skill and growth limit with those of the
 * card already there. The base class builds the list and handles the decision; the overrides here
 * add the comparison to each selection and ask about growth before a card enters the deck. The
 * slot comes from the context's MainSelectData, which must be set before the scene starts.
 */
#include "client/scenes/sugoroku/deck/SugorokuMainMemberSelectPresenter.h"

#include "client/api/ApiClient.h"
#include "client/data/player/CardExtension.h"
#include "client/scenes/sugoroku/deck/SugorokuDeckEditDebugStarter.h"
#include "client/ui/cards/CardIconAndParametersView.h"
#include "client/ui/cards/CardOverwriteComparator.h"
#include "shared/services/ISugorokuService.h"

namespace Zav {

class SugorokuMainMemberSelectDebugStarter
    : public SugorokuDeckEditDebugStarterBase<SugorokuMainMemberSelectPresenter> {
  protected:
    // Slot() dereferences MainSelectData, so a debug start has to choose a slot too; it takes the
    // first one with the card it already holds.
    void SelectSlot(SugorokuMemberSelectSceneContext& context) override {
        context.SetMainData(0, context.DeckModel->MainDeck().front().SelectedCard);
    }
};

} // namespace Zav

COMPONENT(Zav::SugorokuMainMemberSelectPresenter)
COMPONENT(Zav::SugorokuMainMemberSelectDebugStarter)

namespace Zav {

using Text = DefinedGameTextType;

Task<> SugorokuMainMemberSelectPresenter::InitializeInternalAsync() {
    _titleHeaderModule->UpdateData(Text::Sugoroku, Text::SugorokuMainDeckEditTitle);
    const CardPtr before = Slot().SelectedCard;
    _beforeReachLimit->SetActive(before && IsSugorokuReachLimitParameter(*before));
    _afterReachLimit->SetActive(false);
    _cardSkillView->CompareOverwriteSkill(before.get(), {}, {}, false);
    // Comes last because the base may restore an earlier choice and call Select, which sets the
    // same views. Resetting them afterwards would wipe out that choice.
    return SugorokuMemberSelectSceneBase::InitializeInternalAsync();
}

Task<> SugorokuMainMemberSelectPresenter::ShowCardAsync(CardIconAndParametersView& view, CardPtr card) {
    return view.SetBaseDataAsync(std::move(card));
}

void SugorokuMainMemberSelectPresenter::Select(CardPtr card) {
    // The card must not be null here. An empty choice never passes through Select; it is simply
    // the state before any tap.
    _afterReachLimit->SetActive(IsSugorokuReachLimitParameter(*card));
    // Still the old card, since the slot changes only after the player has decided.
    const CardPtr before = Slot().SelectedCard;
    _cardSkillView->CompareOverwriteSkill(card.get(), GetOverwriteSkillId(*card), {}, true, before.get(),
                                          before != nullptr);
    SugorokuMemberSelectSceneBase::Select(std::move(card));
}

Task<bool> SugorokuMainMemberSelectPresenter::ApplyAsync() {
    // With nothing selected, neither the server nor the player is asked, and SetMember below
    // receives null, which empties the slot.
    if (_selectedCard) {
        const bool hasSDCard = co_await ApiClient::Create<ISugorokuService>().CheckGrowthSDCardAsync(
            _context->DeckModel->MapId(), _selectedCard->Id);
        // Either sign of growth is enough for the question: the server's answer for this map or an
        // overwrite parameter on the card. A refusal returns false, and the base then leaves the
        // slot and the saved deck alone.
        if ((hasSDCard || _selectedCard->OverwriteParameter) &&
            !co_await ConvertGrowthAsync({{Slot().Index, _selectedCard}}))
            co_return false;
    }
    _context->DeckModel->SetMember(Slot().Index, _selectedCard);
    _context->DeckModel->CheckSameCharacterInSupport();
    co_return true;
}

} // namespace Zav
