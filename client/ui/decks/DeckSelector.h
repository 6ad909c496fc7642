#pragma once
#include "client/ui/decks/DeckPager.h"
#include "client/ui/decks/DeckView.h"
#include "client/ui/decks/PassiveSkillListPopUp.h"

namespace Zav {

/// Lets the player choose among their decks, and shows one. Its screen answers `OnSelectChanged` with `ShowDeck`.
/// The template is "ui/decks/DeckSelector".
class DeckSelector : public DeckPager {
  public:
    static constexpr std::string_view MadeFrom = "ui/decks/DeckSelector";

    /// Once; see `DeckView`. With `isNotActivePassiveSkill` the list of passive skills says that none of them works.
    Task<> InitializeAsync(float gaugeMaxValue, DeckPowerGauge::Scales gaugeScales, std::vector<int> deckIds,
                           bool showEventParameterBonus, RowOf<IParameterBonusMaster> bonusMaster = nullptr,
                           PassiveSkillCards activePassiveSkillCards = {}, bool isNotActivePassiveSkill = false);
    /// Selects it too. Without `activePassiveSkillCards`, the list of passive skills goes by the cards of the deck.
    void ShowDeck(int deckId, PassiveSkillCards activePassiveSkillCards = {});

    const Stream<DeckView::Tap>& OnTapCardIcon() const { return _deckView->OnTapCardIcon(); }
    const RowOf<IParameterBonusMaster>& SelectedParameterBonusMaster() const {
        return _deckView->SelectedParameterBonusMaster();
    }

    MORE_FIELDS(DeckPager, _deckView, _clubItemListButton, optional(_passiveSkillListButton))

  private:
    void ShowClubItems() const;
    void ShowPassiveSkills(bool isNotActivePassiveSkill) const;

    Ptr<DeckView> _deckView;
    Ptr<Button> _clubItemListButton, _passiveSkillListButton;

    PassiveSkillCards _activePassiveSkillCards;
};

} // namespace Zav
