/*
 * Shows a card as it is now beside the same card one stack step later. The parameter to compare is
 * chosen once from the current card and used for both sides, so that they show the same one. The
 * later state comes from a temporary copy, and the real card stays unchanged.
 */
#include "client/scenes/cards/stack/CardStackView.h"

#include "client/app/extensions/TextElementExtensions.h"
#include "client/ui/cards/CardParameterView.h"
#include "shared/masters/CardMaster.h"

COMPONENT(Zav::CardStackCardView)
COMPONENT(Zav::CardStackView)

namespace Zav {
namespace {

/// The parameter that stacking increases.
int GetGrowingParameter(const Card& card) {
    std::array<int, 3> parameters = card.Master()->MaxParameters;
    if (card.OverwriteParameter) {
        // Overwritten parameters replace the maximum values completely. The length is limited on
        // both sides: a list of 500 and 900 becomes 500, 900 and 0, and surplus entries are
        // dropped.
        parameters = {};
        std::copy_n(card.OverwriteParameter->Parameters.begin(),
                    std::min(card.OverwriteParameter->Parameters.size(), parameters.size()), parameters.begin());
    }
    return CardMaster::GetMaxParameterIndex(parameters);
}

} // namespace

void CardStackCardView::Render(const Card& card, int index) {
    _stackCount->Render(card);
    // `at` throws for an index out of range.
    SetInt(*_parameter, GetShownParameters(card).at(size_t(index)));
    SetInt(*_passiveLevel, card.PassiveSkillLevel());
    _passiveDescription->SetData(&card);
}

void CardStackView::Render(const std::shared_ptr<Card>& card) {
    _cardIcon->SetDataAsync(card, CardIcon::Settings::NoDetail).Forget();
    _cardName->SetText(card->Master()->CardName);
    _characterName->SetText(card->Master()->Character()->FullName);

    const int index = GetGrowingParameter(*card);
    for (int i = 0; i < std::ssize(_parameterLabels); ++i)
        _parameterLabels[size_t(i)]->SetActive(i == index);
    _beforeView->Render(*card, index);
    Card next = *card;
    // Raising the count is enough, because the second view works out its level and parameter from
    // the copy.
    ++next.StackCount;
    _afterView->Render(next, index);
}

} // namespace Zav
