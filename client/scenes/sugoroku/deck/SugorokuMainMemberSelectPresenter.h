/*
 * Adapts the general card selection to the main half of the deck by supplying the slot, the
 * characters already taken and the rule for which cards may take part.
 */
#pragma once
#include "client/scenes/sugoroku/deck/SugorokuMemberSelectSceneBase.h"

namespace Zav {

class CardOverwriteComparator;

/// The choice of a member to train, among the fully grown cards.
class SugorokuMainMemberSelectPresenter : public SugorokuMemberSelectSceneBase {
  public:
    MORE_FIELDS(SugorokuMemberSelectSceneBase, _cardSkillView, _beforeReachLimit, _afterReachLimit)

  protected:
    Task<> InitializeInternalAsync() override;
    // Valid only while MainSelectData is set. SetMainData sets it and SetSupportData clears it, so
    // this scene must be entered by way of the former.
    SugorokuSelectMember& Slot() override { return *_context->MainSelectData; }
    std::vector<int> GetDeckCharacterIds() const override { return _context->DeckModel->GetMainCharacterIds(); }
    bool CanTakePart(const Card& card) const override { return card.CanSelectableSugorokuMainDeck(); }
    Task<> ShowCardAsync(CardIconAndParametersView& view, CardPtr card) override;
    void Select(CardPtr card) override;
    Task<bool> ApplyAsync() override;

  private:
    Ptr<CardOverwriteComparator> _cardSkillView;
    Ptr<GameObject> _beforeReachLimit, _afterReachLimit;
};

} // namespace Zav
