#pragma once
#include "client/Namespace.h"
#include "shared/events/EventGrowth.h"
#include "shared/events/GrowthMap.h"
#include "shared/masters/EventMaster.h"

namespace Zav {

/// The decks for a run while they are edited. A slot changes only after the server has accepted it.
class EventGrowthDeckModel {
  public:
    EventGrowthDeckModel(std::vector<GrowthMember> members, std::vector<GrowthActionCard> actionCards)
        : _members(std::move(members)), _actionCards(std::move(actionCards)) {}
    explicit EventGrowthDeckModel(const EventGrowthData& data);

    std::span<const GrowthMember> Members() const { return _members; }
    std::span<const GrowthActionCard> ActionCards() const { return _actionCards; }

    /// Null empties the slot.
    void SetMember(int index, const Card* card) { SetMember(index, GrowthMember::FromCard(card)); }
    void SetMember(int index, GrowthMember member) { _members.at(size_t(index)) = std::move(member); }
    void SetActionCard(int index, GrowthActionCard actionCard) { _actionCards.at(size_t(index)) = actionCard; }
    /// Adopts what the player's cards have become since.
    void UpdateActionCards();

  private:
    std::vector<GrowthMember> _members;
    std::vector<GrowthActionCard> _actionCards;
};

/// The character whom a card shows. A deck may limit how many cards of one it has.
int CharacterOf(const Card& card);

/// What the screens that edit the decks of a run share.
struct EventGrowthDeckEditSceneContext {
    struct SelectSceneContextBase {
        int Index = 0; ///< the slot to be filled
    };
    struct MemberSelectSceneContext : SelectSceneContextBase {
        GrowthMember SelectedMember; ///< the one that is in it
    };
    struct ActionCardSelectSceneContext : SelectSceneContextBase {
        GrowthActionCard SelectedCard;
    };

    Shared::EventMaster::Row EventMaster;
    EventGrowthDeckModel DeckModel;
    std::set<int> UnlockedMemberIds;
    // The arguments of the selection that was opened last.
    MemberSelectSceneContext MemberSelectData;
    ActionCardSelectSceneContext ActionCardSelectData;

    EventGrowthDeckEditSceneContext(Shared::EventMaster::Row event, const EventGrowthData& data)
        : EventMaster(std::move(event)), DeckModel(data),
          UnlockedMemberIds(data.UnlockedCardIds.begin(), data.UnlockedCardIds.end()) {}

    void SetMemberSelectSceneContext(int index, GrowthMember selectedMember) {
        MemberSelectData = {{index}, std::move(selectedMember)};
    }
    void SetActionCardSelectSceneContext(int index, GrowthActionCard selectedCard) {
        ActionCardSelectData = {{index}, selectedCard};
    }
    void AddUnlockedMember(int cardId) { UnlockedMemberIds.insert(cardId); }
    /// Adopts what the server has now. The slots that were selected stay.
    void Update(const EventGrowthData& data);
};

} // namespace Zav
