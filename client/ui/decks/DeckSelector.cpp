#include "client/ui/decks/DeckSelector.h"

#include "client/app/extensions/ComponentExtensions.h"
#include "client/data/player/Player.h"
#include "client/ui/decks/ClubItemListPopUp.h"

COMPONENT(Zav::DeckSelectButton)
COMPONENT(Zav::DeckSelector)

namespace Zav {

void DeckSelectButton::UpdateContent(const int& deckId, bool isSelected) {
    const std::string text = Format("{0}\n{1}", ToText(DefinedGameTextType::Unit), deckId);
    _selectedLabel->SetText(text);
    _unselectedLabel->SetText(text);
    SetActiveFromParent(*_selectedLabel, isSelected);
    for (const auto& mark : _mainIcons)
        mark->SetActive(deckId == Player::Data()->MainDeckId);
}

Task<> DeckSelector::InitializeAsync(float gaugeMaxValue, DeckPowerGauge::Scales gaugeScales, std::vector<int> deckIds,
                                     bool showEventParameterBonus, RowOf<IParameterBonusMaster> bonusMaster,
                                     PassiveSkillCards activePassiveSkillCards, bool isNotActivePassiveSkill) {
    SetData(std::move(deckIds));
    OnSelectChanged().Subscribe([this](int index) {
        _leftMoveArrow->SetInteractable(index > 0);
        _rightMoveArrow->SetInteractable(index < Count() - 1);
    });
    AddSE(_leftMoveArrow->OnClick(), OutgameSE::Select).Subscribe([this] { Select(CurrentIndex() - 1); });
    AddSE(_rightMoveArrow->OnClick(), OutgameSE::Select).Subscribe([this] { Select(CurrentIndex() + 1); });

    co_await _deckView->InitializeAsync(true, Player::Data(), showEventParameterBonus, std::move(bonusMaster));
    _deckView->InitializeGauge(gaugeMaxValue, gaugeScales);

    AddSE(_clubItemListButton->OnClick()).Subscribe([this] { ShowClubItems(); });
    _activePassiveSkillCards = std::move(activePassiveSkillCards);
    if (_passiveSkillListButton)
        AddSE(_passiveSkillListButton->OnClick()).Subscribe([this, isNotActivePassiveSkill] {
            ShowPassiveSkills(isNotActivePassiveSkill);
        });
}

void DeckSelector::ShowDeck(int deckId, PassiveSkillCards activePassiveSkillCards) {
    Select(int(std::ranges::find(Data(), deckId) - Data().begin()));
    _activePassiveSkillCards = std::move(activePassiveSkillCards);
    _deckView->ShowDeck(Player::Data()->UserDecks.at(deckId));
}

void DeckSelector::ShowClubItems() const {
    if (const auto& deck = _deckView->CurrentDecks())
        ClubItemListPopUp::ShowEffectItemsAsync(DefinedGameTextType::ClubEffectConfirm,
                                                deck->GetClubEffectItems(*Player::Data()))
            .Forget();
}

void DeckSelector::ShowPassiveSkills(bool isNotActivePassiveSkill) const {
    constexpr auto Title = DefinedGameTextType::PassiveSkillConfirm;
    if (!_activePassiveSkillCards.empty())
        PassiveSkillListPopUp::ShowAsync(Title, _activePassiveSkillCards).Forget();
    else if (const auto& deck = _deckView->CurrentDecks())
        PassiveSkillListPopUp::ShowAsync(Title, deck->CardIds, deck->MainCardIds(), isNotActivePassiveSkill).Forget();
}

} // namespace Zav
