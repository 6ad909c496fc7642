#pragma once
#include "client/Namespace.h"
#include "shared/masters/EventMaster.h"
#include "shared/masters/EventSpecificBonusMaster.h"
#include "shared/player/UserResponse.h"

namespace Zav {

/// Composes a deck from all cards of the player.
class DeckRecommender {
  public:
    /// What counts most.
    NESTED_ENUM(SortOrder, Unit, Attribute, Parameter, EventBonus)

    struct Wishes {
        SortOrder Priority = SortOrder::Unit;
        int UnitId = 0;
        int AttributeId = 0;
        CardParameterType Parameter = CardParameterType::TotalValue; ///< or one of the three
    };

    /// Knows the running event and its bonuses.
    DeckRecommender();

    bool HasCurrentEvent() const { return _hasCurrentEvent; }
    bool IsRave() const { return _event && _event->Type == EventType::Rave; }

    /// Four main cards, then those for support, each of another character. Shorter than `maxCards` when the player
    /// has cards of too few characters.
    std::vector<int> Recommend(const Wishes& wishes, int maxCards) const;

    // The event's bonus for a card, in percent.
    int GetBonus(const Card& card) const;
    int GetSpecificBonusForRaidBoss(const CardMaster& master) const;
    int GetSpecificBonusForRave(const CardMaster& master) const;

    /// What the event adds to a parameter.
    int GetParameterWithEventBonus(const Card& card, CardParameterType type) const;
    /// How well a card matches the wishes.
    int64_t GetOrderWeight(const Card& card, const Wishes& wishes) const;
    /// The wished parameter, if it is the card's highest; otherwise 0.
    int HighestMatch(const Card& card, const Wishes& wishes) const;

  private:
    std::shared_ptr<const UserResponse> _player;
    EventSpecificBonusMaster::Row _eventBonus;
    EventMaster::Row _event;
    std::vector<RowOf<EventRaveRecordingBonusCardMaster>> _recordingBonuses;
    bool _hasCurrentEvent = false;
};

} // namespace Zav
