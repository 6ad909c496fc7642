#pragma once
#include "shared/events/EventDataBase.h"
#include "shared/player/Stamina.h"

#include <span>

namespace Shared {

struct PokerCharacterHandMaster;
struct TrumpCharacterMaster;

struct EventTrump {
    int Number = 0; ///< 1 is the ace, 11 to 13 are jack, queen and king
    int Suit = 0;   ///< 0 to 3
    int CharacterId = 0;

    bool operator==(const EventTrump&) const = default;

    /// The card's design; null when the table has none for it.
    std::shared_ptr<const TrumpCharacterMaster> Master() const;

    FIELDS(Number, Suit, CharacterId)
};

struct EventPokerData : EventDataBase {
    static constexpr EventType UnionTag = EventType::Poker;

    std::vector<EventTrump> DrawCards;
    int TotalPoint = 0;
    int ResultGetPoint = 0; ///< what this live added
    int CardsToFlip = 0;    ///< how many at the end of `DrawCards` this live drew

    MORE_FIELDS(EventDataBase, DrawCards, TotalPoint, ResultGetPoint, CardsToFlip)
};

struct EventPokerFoldResponse {
    static constexpr int FoldVoltageUseCount = 1;

    std::vector<EventTrump> DrawCards;
    OrderedMap<int, int> Stocks;
    OrderedMap<StaminaCategory, Stamina> Staminas;

    FIELDS(DrawCards, Stocks, Staminas)
};

struct EventPokerHoldOrChangeResponse {
    std::vector<EventTrump> DrawCards; ///< the seven cards after the change
    int TotalPoint = 0;
    std::vector<EventTrump> NewCards; ///< how the next hand begins
    int NewHandCoins = 0;
    OrderedMap<int, int> Stocks;

    FIELDS(DrawCards, TotalPoint, NewCards, NewHandCoins, Stocks)
};

struct PokerEventLinkBonusData {
    int TotalLinkBonus = 0;
    OrderedMap<std::string, int> PokerLinkBonuses;

    FIELDS(TotalLinkBonus, PokerLinkBonuses)
};

namespace EventPoker {

constexpr int EffectDelayDuration = 300; ///< milliseconds
constexpr int CharacterHandAnimationDelay = 400;
constexpr int UserCardNum = 7;
constexpr int FixedCardNum = 2;

struct Hand {
    PokerHandCategory Category = PokerHandCategory::HighCard;
    std::vector<EventTrump> Cards; ///< those that make the hand
};
/// The best five-card hand; the first of equal ones. Throws when there are fewer than five cards.
Hand GetHand(std::span<const EventTrump> cards);

using CharacterHands = std::vector<std::shared_ptr<const PokerCharacterHandMaster>>;
/// The character hands that the cards contain.
CharacterHands CalculateAllCharacterHands(std::span<const EventTrump> cards);
/// The character hands that the last `flipCount` cards completed. If only the two initial cards precede them, all hands
/// count as new.
CharacterHands CalculateCharacterHands(std::span<const EventTrump> cards, int flipCount);

} // namespace EventPoker
} // namespace Shared
