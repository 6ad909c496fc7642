/*
 * Fills a slot with a card, its parameters and its skill, and reports taps by the slot's index.
 * Both SetData overloads go through InitView, the one for a member by way of a card made from it.
 */
#include "client/ui/events/growth/EventGrowthMemberDeckEditCell.h"

#include "client/data/player/CardExtension.h"
#include "shared/events/GrowthMap.h"

COMPONENT(Zav::EventGrowthMemberDeckEditCell)

namespace Zav {

void EventGrowthMemberDeckEditCell::InitView(std::shared_ptr<Card> card, int index) {
    auto settings = CardIcon::Settings::NoDetail;
    settings.ShowParameter = false;
    _cardIcon->SetDataAsync(std::move(card), settings).Forget();
    _index = index;
    _paramView->SetEmpty();
}

void EventGrowthMemberDeckEditCell::SetData(std::shared_ptr<Card> card, int index) {
    // Copied and not moved, as the card is still needed below. A null one leaves the parameters
    // empty.
    InitView(card, index);
    if (!card)
        return;
    const SkillParameter skill(*card, {}, GetOverwriteSkillId(*card));
    _paramView->SetData(GrowthMember::FromCard(card.get()).Parameters, &skill);
}

void EventGrowthMemberDeckEditCell::SetData(const GrowthMember& member, int index) { SetData(member.ToCard(), index); }

Stream<int> EventGrowthMemberDeckEditCell::OnClick() const {
    // The index is read at the tap, so a subscription made once follows later calls of SetData.
    return Merge<Unit>(_cardIcon->OnClick(), _frameButton->OnClick()).Select([this](const Unit&) { return _index; });
}

} // namespace Zav
