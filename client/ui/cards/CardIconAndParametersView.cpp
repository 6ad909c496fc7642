/*
 * Shows a card's numbers beside its icon and colours them by comparison with a second card. Both
 * public setters pass `ShowValues` a function that computes the values of one card, so the two
 * cards are measured in the same way. The numbers appear at once, and the returned task waits only
 * for the icon's image.
 */
#include "client/ui/cards/CardIconAndParametersView.h"

#include "client/app/extensions/TextElementExtensions.h"
#include "client/data/player/Player.h"
#include "client/ui/cards/CardParameterView.h"
#include "shared/masters/CardMaster.h"

#include <numeric>

COMPONENT(Zav::CardIconAndParametersView)

namespace Zav {

Task<> CardIconAndParametersView::SetDataAsync(std::shared_ptr<Card> card, std::shared_ptr<Card> compareTarget,
                                               bool ignoreParameterLevel,
                                               std::pair<EventType, std::string> specificBonus) {
    ShowValues(card.get(), compareTarget.get(), [=](const Card& each) {
        // Labels and total have separate sources, so the total need not equal the sum of the three
        // labels. When the parameter level is ignored, it is counted with 1, 1, 1 in place of the
        // player's data.
        return Values{GetShownParameters(each, ignoreParameterLevel),
                      ignoreParameterLevel ? each.GetParameters({1, 1, 1}) : each.GetParameters(*Player::Data())};
    });
    // This call hides the icon's previous bonus before it returns, so the new text must be set
    // after it.
    auto picture = _icon->SetDataAsync(card);
    if (card) // before the await, because the icon may show another card afterwards
        _icon->ShowEventSpecialScoreBonus(specificBonus.first, specificBonus.second);
    return picture;
}

Task<> CardIconAndParametersView::SetBaseDataAsync(std::shared_ptr<Card> card, std::shared_ptr<Card> compareCard) {
    ShowValues(card.get(), compareCard.get(), [](const Card& each) {
        // A card not improved by the board game has the rate 0. The rate enters only the counted
        // values, not the labels.
        const double upRate = each.SugorokuUpdateParameter ? each.SugorokuUpdateParameter->UpRateToDouble() : 0;
        return Values{each.Master()->GetBaseMaxParameterWithoutOverwrite(each.LimitBreakCount),
                      each.Master()->GetBaseMaxParameter(each.LimitBreakCount, upRate)};
    });
    return _icon->SetDataAsync(std::move(card));
}

void CardIconAndParametersView::SetNumberText(Label& text, int num, int compareNum) {
    SetInt(text, num);
    text.SetColor(GetComparisonColor(num, compareNum));
}

void CardIconAndParametersView::ShowValues(const Card* card, const Card* compareCard,
                                           const std::function<Values(const Card&)>& valuesOf) {
    if (!card) {
        // The colour is reset too, because an earlier comparison may have tinted the text.
        const auto clear = [](const Ptr<Label>& text) {
            text->SetText("---");
            text->SetColor(Color::White);
        };
        clear(_totalParameterText);
        std::ranges::for_each(_parameterTexts, clear);
        return;
    }
    // Without a second card, the card is compared with itself, so all differences are zero.
    const Values own = valuesOf(*card), other = compareCard ? valuesOf(*compareCard) : own;
    // Counted values of 100, 200 and 300 give 600, which is coloured against the other card's
    // total.
    const auto total = [](const Values& values) { return std::reduce(values.counted.begin(), values.counted.end()); };
    SetNumberText(*_totalParameterText, total(own), total(other));
    for (size_t i = 0; i < std::min(_parameterTexts.size(), own.shown.size()); ++i)
        SetNumberText(*_parameterTexts[i], own.shown[i], other.shown[i]);
}

} // namespace Zav
