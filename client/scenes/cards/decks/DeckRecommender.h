#pragma once
#include "client/Namespace.h"
#include "shared/masters/EventMaster.h"
#include "shared/masters/EventSpecificBonusMaster.h"
#include "shared/player/UserResponse.h"

namespace Zav {

/// Composes a deck from all cards of the player.
class DeckRecommender {
  public:
    /// The most important criterion.
    NESTED_ENUM(SortOrder, Unit, Attribute, Parameter, EventBonus)

    struct Wishes {
        SortOrder Priority = SortOrder::Unit;
        int UnitId = 0;
        int AttributeId = 0;
        CardParameterType Parameter = CardParameterType::TotalValue; ///< or one of the three single parameters
    };

    /// Reads the running event and its bonuses.
    DeckRecommender();

    bool HasCurrentEvent() const { return _hasCurrentEvent; }
    bool IsRave() const { return _event && _event->Type == EventType::Rave; }

    /// Returns four main cards, then support cards, each of another character. Shorter than `maxCards` when the
    /// player's cards cover too few characters.
    std::vector<int> Recommend(const Wishes& wishes, int maxCards) const;

    // The event's bonus for a card, in percent.
    int GetBonus(const Card& card) const;
    int GetSpecificBonusForRaidBoss(const CardMaster& master) const;
    int GetSpecificBonusForRave(const CardMaster& master) const;

    /// The card's parameter including the event bonus.
    int GetParameterWithEventBonus(const Card& card, CardParameterType type) const;
    /// Rates how well a card matches the wishes.
    int64_t GetOrderWeight(const Card& card, const Wishes& wishes) const;
    /// The requested parameter if it is the card's highest one; otherwise 0.
    int HighestMatch(const Card& card, const Wishes& wishes) const;

  private:
    std::shared_ptr<const UserResponse> _player;
    EventSpecificBonusMaster::Row _eventBonus;
    EventMaster::Row _event;
    std::vector<RowOf<EventRaveRecordingBonusCardMaster>> _recordingBonuses;
    bool _hasCurrentEvent = false;
};

} // namespace Zav
