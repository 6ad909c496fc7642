/*
 * Fills a popup with one row per favoured character and card. Initialize copies a template row for
 * each entry and then destroys the template, which is why it works only once per view. The popup
 * fills its list before it opens.
 */
#include "client/ui/decks/bonus/SpecificBonusCardPopup.h"

#include "client/app/extensions/ComponentExtensions.h"

COMPONENT(Zav::SpecificBonusCardListView)
COMPONENT(Zav::SpecificBonusCardPopup)

namespace Zav {

bool SpecificBonusCardListView::Initialize(const ISpecificBonusMaster& master) {
    const auto characterBonus = master.CharacterMatchParameterBonus();
    const bool hasCharacters = characterBonus && characterBonus->Value > 0 && !master.SpecificBonusCharacterIds.empty();
    SetActiveFromParent(*_characterBonus, hasCharacters);
    if (hasCharacters) {
        SetupTitle(*_characterBonusTitle, DefinedGameTextType::Character);
        for (int id : master.SpecificBonusCharacterIds)
            AddBonusRow(*_characterBonus).SetBonusData(id, characterBonus->Value);
    }
    // Destroyed even if no row was made, so that the template itself does not remain as an extra
    // row.
    _characterBonus->gameObject().Destroy();

    const bool hasCards = !master.CardMatchParameterBonuses().empty() && !master.BonusCardIds.empty();
    SetActiveFromParent(*_cardBonus, hasCards);
    if (hasCards) {
        SetupTitle(*_cardBonusTitle, DefinedGameTextType::Members);
        for (int i = 0; int id : master.BonusCardIds) {
            // Bonuses are matched to cards by position: the third card asks for index 2. A card
            // without a bonus is still listed, with 0.
            const auto bonus = master.GetCardMatchParameterBonus(i++);
            AddBonusRow(*_cardBonus).SetBonusData(id, {.ShowParameter = false}, bonus ? bonus->Value : 0);
        }
    }
    _cardBonus->gameObject().Destroy();
    return hasCharacters || hasCards;
}

void SpecificBonusCardListView::SetupTitle(Label& text, GameText title) {
    text.SetText(std::move(title));
    SetActiveFromParent(text, true);
}

Task<> SpecificBonusCardPopup::ShowAsync(RowOf<ISpecificBonusMaster> specificBonusMaster) {
    _listView->Initialize(*specificBonusMaster);
    co_await AddCloseButtonAsync();
    // Completes without waiting for the popup to close.
    co_await ShowAsync();
}

} // namespace Zav
