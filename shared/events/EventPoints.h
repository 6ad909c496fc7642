#pragma once
#include "shared/events/EventResponse.h"

#include <span>

// The points that a live earns in an event. The server adds them up, and the results show how they came about.

namespace Shared {

struct Card;
struct EventMaster;
class IParameterCalculable;

/// Whether ordinary lives earn points. In the other events only lives of their own do.
bool CountsOrdinaryLives(EventType type);

/// The player's points and rank in an event's main ranking; 0 without any.
EventRank GetMainRank(const EventMaster& event, const AnyEventData& data);

ENUM(EventPointLine, Other, Score, Combo, MemberMatch)

/// Lines are recognised by their wording.
EventPointLine KindOf(const EventPointDetail& line);

/// What the lines of a live are multiplied with.
struct EventPointFactors {
    float TimeCoefficient = 1; ///< for the score
    int CardPercent = 0;       ///< the bonus of the main cards
    int Multiplier = 1;        ///< for the voltage spent
    int BonusTimeRate = 1000;  ///< of a slot event, in thousandths
};

/// The points of one live or of several.
struct EventPoints {
    int64_t Played = 0;      ///< everything but the following two
    int64_t MemberMatch = 0; ///< is not multiplied
    int64_t BonusTime = 0;   ///< the share of a slot event's bonus time

    int WithoutBonusTime() const { return Clamped(Played + MemberMatch); }
    int Total() const { return Clamped(Played + MemberMatch + BonusTime); }

    EventPoints& operator+=(const EventPoints& other);

  private:
    static int Clamped(int64_t points) { return int(std::clamp<int64_t>(points, 0, INT_MAX)); }
};

/// The points of a line before the bonuses.
int GetPoints(const EventPointDetail& line, float timeCoefficient);

/// The points of one live. `parameterBonusPoint` is what its cards' parameters earn.
EventPoints CountEventPoints(std::span<const EventPointDetail> lines, int parameterBonusPoint,
                             const EventPointFactors& factors);

// The percentages that the main cards of a live add. Both are 0 in an event without such bonuses.
int GetCardBonusPercent(int eventId, const std::vector<std::shared_ptr<Card>>& cards);
int GetParameterBonusPercent(int eventId, const std::vector<std::shared_ptr<Card>>& cards,
                             const IParameterCalculable& player);

} // namespace Shared
