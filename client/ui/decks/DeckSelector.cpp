/*
 * Joins a pager, which deals in deck ids, with a view that draws one deck. `ShowDeck` brings the
 * two into line and replaces the cards for the passive skill list. The popups ask the view for its
 * current deck at the time of the tap, so they follow the selection without being told.
 */
#include "client/ui/decks/DeckSelector.h"

#include "client/data/player/Player.h"
#include "client/ui/club/ClubItemListPopUp.h"
#include "engine/ui/GraphicTweens.h"

COMPONENT(Zav::DeckSelector)

namespace Zav {

Task<> DeckSelector::InitializeAsync(float gaugeMaxValue, DeckPowerGauge::Scales gaugeScales, std::vector<int> deckIds,
                                     bool showEventParameterBonus, RowOf<IParameterBonusMaster> bonusMaster,
                                     PassiveSkillCards activePassiveSkillCards, bool isNotActivePassiveSkill) {
    DeckPager::Initialize(std::move(deckIds));
    co_await _deckView->InitializeAsync(true, Player::Data(), showEventParameterBonus, std::move(bonusMaster));
    _deckView->InitializeGauge(gaugeMaxValue, gaugeScales);

    // Bound after the wait above, so the buttons do nothing until the deck view is set up.
    AddSE(_clubItemListButton->OnClick()).Subscribe([this] { ShowClubItems(); });
    _activePassiveSkillCards = std::move(activePassiveSkillCards);
    if (_passiveSkillListButton)
        AddSE(_passiveSkillListButton->OnClick()).Subscribe([this, isNotActivePassiveSkill] {
            ShowPassiveSkills(isNotActivePassiveSkill);
        });
}

void DeckSelector::ShowDeck(int deckId, PassiveSkillCards activePassiveSkillCards) {
    constexpr float FadeSeconds = 0.2f;
    // The place in the pager's data is the page index: with the ids 2, 5 and 7, deck 5 is at index
    // 1. An id that was not passed to `InitializeAsync` would give an index one past the last.
    Select(int(std::ranges::find(Data(), deckId) - Data().begin()));
    _activePassiveSkillCards = std::move(activePassiveSkillCards);
    // Has to be taken before the view switches, or the comparison below would see the new deck.
    const auto before = _deckView->CurrentDecks();
    _deckView->ShowDeck(Player::Data()->UserDecks.at(deckId));
    // The first deck, and a redraw of the same one, appear without fading.
    if (before && before->DeckId != deckId)
        for (const Ptr<CanvasGroup>& cards : _cards) {
            cards->SetAlpha(0);
            FadeTo(*cards, 1, FadeSeconds);
        }
}

void DeckSelector::ShowClubItems() const {
    if (const auto& deck = _deckView->CurrentDecks())
        ClubItemListPopUp::ShowEffectItemsAsync(DefinedGameTextType::ClubEffectConfirm,
                                                deck->GetClubEffectItems(*Player::Data()))
            .Forget();
}

void DeckSelector::ShowPassiveSkills(bool isNotActivePassiveSkill) const {
    constexpr auto Title = DefinedGameTextType::PassiveSkillConfirm;
    // Cards given by the screen take precedence over the deck's own, and `isNotActivePassiveSkill`
    // matters only for the latter. A `ShowDeck` call without cards empties the list and so returns
    // to the deck's own.
    if (!_activePassiveSkillCards.empty())
        PassiveSkillListPopUp::ShowAsync(Title, _activePassiveSkillCards).Forget();
    else if (const auto& deck = _deckView->CurrentDecks())
        PassiveSkillListPopUp::ShowAsync(Title, deck->CardIds, deck->MainCardIds(), isNotActivePassiveSkill).Forget();
}

} // namespace Zav
