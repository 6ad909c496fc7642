/*
 * Turns the point lines of a live into event points and finds the bonus percentages that go into
 * them. The percentages come from the main cards and reach `CountEventPoints` through its factors,
 * together with the time coefficient, the multiplier and the bonus time rate. Sums stay in 64 bits
 * and are clamped to an int only when they are read.
 */
#include "shared/events/EventPoints.h"

#include "framework/extensions/CollectionExtensions.h"
#include "shared/DefinedGameTextType.h"
#include "shared/events/EventPhase.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/EventAggregationBaseMaster.h"
#include "shared/masters/EventSpecificBonusMaster.h"
#include "shared/player/IParameterCalculable.h"

namespace Shared {
namespace {

constexpr size_t MainCardCount = 4;

/// Adds up what `getPercent(bonus, card)` returns for the main cards.
template <class F> int SumOfMainCards(int eventId, const std::vector<std::shared_ptr<Card>>& cards, F getPercent) {
    const auto bonus = EventSpecificBonusMaster::GetOrDefault(eventId);
    int percent = 0;
    // An empty slot adds nothing but still takes up one of the four places. Without a bonus row
    // the loop does not run and the result is 0.
    for (size_t i = 0; bonus && i < std::min(cards.size(), MainCardCount); ++i)
        if (cards[i])
            percent += getPercent(*bonus, *cards[i]);
    return percent;
}

} // namespace

bool CountsOrdinaryLives(EventType type) {
    using enum EventType;
    return type == Bingo || type == Medley || type == Poker || type == Slot;
}

EventRank GetMainRank(const EventMaster& event, const AnyEventData& data) {
    const auto aggregation = GetMainAggregation(event);
    const EventDataBase* base = BaseOf(data);
    if (!aggregation || !base)
        return {};
    // A player without an entry for this aggregation gets a default rank, with 0 points and rank
    // 0.
    return Zarodor::Extensions::GetOrDefault(base->Ranks, {aggregation->Id, EventRank::MainNumber});
}

EventPointLine KindOf(const EventPointDetail& line) {
    using enum DefinedGameTextType;
    // The name must equal the defined text exactly. Any other line is `Other`, which still earns
    // points but is not scaled by time.
    for (auto [name, kind] : {std::pair(NormalScore, EventPointLine::Score),
                              {ComboBonusPointHeader, EventPointLine::Combo},
                              {LiveMemberBonus, EventPointLine::MemberMatch}})
        if (line.Name == ToText(name))
            return kind;
    return EventPointLine::Other;
}

EventPoints& EventPoints::operator+=(const EventPoints& other) {
    Played += other.Played;
    MemberMatch += other.MemberMatch;
    BonusTime += other.BonusTime;
    return *this;
}

int GetPoints(const EventPointDetail& line, float timeCoefficient) {
    return KindOf(line) == EventPointLine::Score ? Truncate(float(line.Point) * timeCoefficient) : line.Point;
}

// For example, a score of 1000 at coefficient 1.5 and a combo of 200 give 1700. 50 percent from
// cards makes it 2550, 100 parameter points 2650, and multiplier 2 gives 5300 played. With 300 for
// member match and a rate of 1500, bonus time adds 2800 to the 5600.
EventPoints CountEventPoints(std::span<const EventPointDetail> lines, int parameterBonusPoint,
                             const EventPointFactors& factors) {
    EventPoints points;
    for (const EventPointDetail& line : lines)
        (KindOf(line) == EventPointLine::MemberMatch ? points.MemberMatch : points.Played) +=
            GetPoints(line, factors.TimeCoefficient);
    points.Played += points.Played * std::max(0, factors.CardPercent) / 100;
    // Parameter points join after the card percentage, so they are multiplied but not raised by
    // it.
    points.Played = (points.Played + std::max(0, parameterBonusPoint)) * std::max(1, factors.Multiplier);
    const int64_t sum = points.Played + points.MemberMatch;
    // Only the surplus is kept, so a rate of 1000 or less yields 0.
    points.BonusTime = sum * std::max(1000, factors.BonusTimeRate) / 1000 - sum;
    return points;
}

int GetCardBonusPercent(int eventId, const std::vector<std::shared_ptr<Card>>& cards) {
    return SumOfMainCards(eventId, cards, [](const EventSpecificBonusMaster& bonus, const Card& card) {
        return bonus.GetPointBonusPercent(*card.Master(), card.StackCount);
    });
}

int GetParameterBonusPercent(int eventId, const std::vector<std::shared_ptr<Card>>& cards,
                             const IParameterCalculable& player) {
    return SumOfMainCards(eventId, cards, [&](const EventSpecificBonusMaster& bonus, const Card& card) {
        return bonus.GetEventPointParameterBonusPercent(
            card, player.GetParameterRawLevels(card.Master()->Character()->CharacterId()));
    });
}

} // namespace Shared
