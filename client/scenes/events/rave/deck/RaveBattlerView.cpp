/*
 * Shows one side of a battle, the player or an opponent, with name, tier and figure. An opponent's
 * figure comes with the name and tier, while the player's is set separately, because it depends on
 * the deck.
 */
#include "client/scenes/events/rave/deck/RaveBattlerView.h"

#include "client/data/player/Player.h"
#include "client/ui/events/rave/EventRaveClubHelper.h"
#include "client/ui/events/rave/RaveWidgets.h"
#include "framework/helpers/EnumHelper.h"

COMPONENT(Zav::RaveBattlerView)

namespace Zav {

void RaveBattlerView::Show(const std::string& name, RAVEClubTierType tier) {
    _name->SetText(name);
    _tier->SetText(Zarodor::Helpers::EnumHelper::GetName(tier));
    _tierIcon->SetData(tier);
}

void RaveBattlerView::UpdatePlayerData(const EventRaveData& eventRaveData) {
    Show(Player::Data()->Profile->Nickname, EventRaveClubHelper::GetTier(eventRaveData));
}

void RaveBattlerView::UpdateTargetData(const RaveOpponentModel& model, Card::SDPose pose) {
    Show(model.Name, model.TierType);
    _sdCharacter->SetCharacterIconData(model.LeaderCard, "", pose, false);
}

void RaveBattlerView::ShowFigure(std::shared_ptr<Card> card, Card::SDPose pose) {
    // Null stands for an empty party. The figure then stays as it is, and the new pose is not
    // applied either.
    if (card)
        _sdCharacter->SetCharacterIconData(std::move(card), "", pose, false);
}

void RaveBattlerView::ChangePose(Card::SDPose pose) { _sdCharacter->ChangePose(pose); }

void RaveBattlerView::PlaySpin(Card::SDPose pose, CancellationToken cancellation) {
    _sdCharacter->PlaySpin(pose, std::move(cancellation));
}

} // namespace Zav
