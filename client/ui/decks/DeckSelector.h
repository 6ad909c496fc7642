#pragma once
#include "client/ui/decks/DeckPager.h"
#include "client/ui/decks/DeckView.h"
#include "client/ui/decks/PassiveSkillListPopUp.h"

namespace Zav {

/// Lets the player select one of their decks, and shows it. The screen must call `ShowDeck` on `OnSelectChanged`. Uses
/// the template "ui/decks/DeckSelector".
class DeckSelector : public DeckPager {
  public:
    static constexpr std::string_view TemplatePath = "ui/decks/DeckSelector";

    /// Call once; see `DeckView`. With `isNotActivePassiveSkill` the list of passive skills explains that none of them
    /// is active.
    Task<> InitializeAsync(float gaugeMaxValue, DeckPowerGauge::Scales gaugeScales, std::vector<int> deckIds,
                           bool showEventParameterBonus, RowOf<IParameterBonusMaster> bonusMaster = nullptr,
                           PassiveSkillCards activePassiveSkillCards = {}, bool isNotActivePassiveSkill = false);
    /// Also selects the deck. Without `activePassiveSkillCards`, the passive skills of the deck's cards are listed.
    void ShowDeck(int deckId, PassiveSkillCards activePassiveSkillCards = {});

    const Stream<DeckView::Tap>& OnTapCardIcon() const { return _deckView->OnTapCardIcon(); }
    const RowOf<IParameterBonusMaster>& SelectedParameterBonusMaster() const {
        return _deckView->SelectedParameterBonusMaster();
    }

    MORE_FIELDS(DeckPager, _deckView, optional(_cards), _clubItemListButton, optional(_passiveSkillListButton))

  private:
    void ShowClubItems() const;
    void ShowPassiveSkills(bool isNotActivePassiveSkill) const;

    Ptr<DeckView> _deckView;
    std::vector<Ptr<CanvasGroup>> _cards; ///< they fade in when another deck is chosen
    Ptr<Button> _clubItemListButton, _passiveSkillListButton;

    PassiveSkillCards _activePassiveSkillCards;
};

} // namespace Zav
