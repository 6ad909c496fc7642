/*
 * Draws one slot of the deck with its card, the growth limit mark and what the card contributes.
 * The cell passes its card to the parameter view, which works out the total, and publishes its own
 * index when tapped.
 */
#include "client/scenes/sugoroku/deck/SugorokuMemberEditCell.h"

#include "client/data/GameText.h"
#include "client/data/player/CardExtension.h"
#include "shared/masters/CardMaster.h"

COMPONENT(Zav::SugorokuMemberParametersView)
COMPONENT(Zav::SugorokuMemberEditCell)

namespace Zav {

void SugorokuMemberParametersView::SetData(const Card& card, bool isMain) {
    const double share = isMain ? 1 : 0.25;
    const auto parameters = card.Master()->GetBaseMaxParameterWithoutOverwrite(card.LimitBreakCount);
    int total = 0;
    // A stored board game total takes the place of the sum. Otherwise each parameter is scaled and
    // cut to an integer before adding: for support, 101, 102 and 103 give 25 + 25 + 25 = 75, not
    // the 76 that a quarter of 306 would give.
    if (card.SugorokuUpdateParameter)
        total = int(card.SugorokuUpdateParameter->TotalValue * share);
    else
        for (const int parameter : parameters)
            total += int(parameter * share);
    const SkillParameter skill(card, {}, GetOverwriteSkillId(card));
    SetData(parameters, isMain ? &skill : nullptr, total);
}

void SugorokuMemberEditCell::SetData(std::shared_ptr<Card> card, int index, bool isMain, bool isLock,
                                     bool isShowReachLimit) {
    _index = index;
    _cardIcon->SetDataAsync(card, {.ShowParameter = false, .ShowDetailOnHold = false}).Forget();
    _emptyImage->SetSprite(isLock ? _lockSprite : _emptySprite);
    _emptyImage->gameObject().SetActive(!card);
    // The test for a card must precede the dereference, since an empty slot passes null.
    _reachLimit->SetActive(isShowReachLimit && !isLock && card && IsSugorokuReachLimitParameter(*card));
    _reachLimitText->SetText(ToText(DefinedGameTextType::SugorokuReachLimitText));
    if (card)
        _paramView->SetData(*card, isMain);
    else
        _paramView->SetEmpty();
}

Stream<int> SugorokuMemberEditCell::OnClick() const {
    // Reads the index at the tap rather than at the subscription, so a later SetData is respected.
    return Merge<Unit>(_cardIcon->OnClick(), _frameButton->OnClick())
        .Select([cell = Ptr<const SugorokuMemberEditCell>(*this)](Unit) { return cell->_index; });
}

} // namespace Zav
