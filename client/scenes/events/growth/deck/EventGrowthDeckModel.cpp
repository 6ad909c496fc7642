/*
 * Builds the editable decks from the server's ids and the player's cards, and refreshes them when
 * either has changed.
 */
#include "client/scenes/events/growth/deck/EventGrowthDeckModel.h"

#include "client/data/player/Player.h"
#include "shared/masters/CardMaster.h"

namespace Zav {

int CharacterOf(const Card& card) { return card.Master()->Character()->CharacterId(); }

EventGrowthDeckModel::EventGrowthDeckModel(const EventGrowthData& data) {
    // An id of 0 makes an empty slot. The temporary card lives only until the push_back ends.
    for (const int id : data.MemberIds)
        _members.push_back(
            GrowthMember::FromCard(id == 0 ? nullptr : Card::CreateMinimumCard(id, CardIllustType::Normal).get()));
    for (const int id : data.ActionCardIds)
        _actionCards.push_back(GrowthActionCard::CreateGrowthActionCard(id, *Player::Data()));
}

void EventGrowthDeckModel::UpdateActionCards() {
    // The slots keep their card ids; what depends on the player's data is built anew.
    for (GrowthActionCard& card : _actionCards)
        card = GrowthActionCard::CreateGrowthActionCard(card.CardId, *Player::Data());
}

void EventGrowthDeckEditSceneContext::Update(const EventGrowthData& data) {
    DeckModel = EventGrowthDeckModel(data);
    UnlockedMemberIds = {data.UnlockedCardIds.begin(), data.UnlockedCardIds.end()};
    // The deck must be replaced first, since the selections are read from it. The indices aren't
    // checked: an index of 3 needs at least four slots.
    MemberSelectData.SelectedMember = DeckModel.Members()[size_t(MemberSelectData.Index)];
    ActionCardSelectData.SelectedCard = DeckModel.ActionCards()[size_t(ActionCardSelectData.Index)];
}

} // namespace Zav
