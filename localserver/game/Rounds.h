#pragma once
#include "localserver/game/Events.h"

#include <utility>

// Some tables list what is over beside what is running. Such a past row repeats a present one: both last equally long,
// and a whole number of rounds lies between them. What was reached in a round belongs to its term and not to a row. So
// when the calendar has begun anew, the past row has the term in which the records of the present one were made, and
// takes them over.

namespace LocalServer {

constexpr int DaysOfRound = 49;

/// Whether two rows are the same thing in different rounds.
template <class Row> bool Repeats(const Row& row, const Row& other) {
    const TimeSpan distance = row.StartDate - other.StartDate;
    return distance == row.EndDate - other.EndDate && distance.Ticks() % TimeSpan::FromDays(DaysOfRound).Ticks() == 0;
}

/// The row that now has the term of `row` that began at `start`. Null when no row has it any more.
template <class Row> std::shared_ptr<const Row> FindTerm(const Row& row, DateTime start) {
    if (row.StartDate == start)
        return Row::GetOrDefault(row.Id);
    return Row::FirstOrDefault([&](auto& other) { return other->StartDate == start && Repeats(row, *other); });
}

/// The row that now has the term which `row` had at the player's latest call. It is the same row if its dates are
/// fixed.
template <class Row> std::shared_ptr<const Row> FindTerm(const Row& row, const CycleBegan& cycle) {
    const bool returns = Row::Any([&](auto& other) { return cycle.Restarts(*other) && Repeats(row, *other); });
    return FindTerm(row, returns ? row.StartDate - (cycle.start - cycle.previous) : row.StartDate);
}

/// Gives each record to the row that `findTerm(row, record)` names, and removes those without one. The keys of
/// `records` are the ids of the rows.
template <class Row, class Map, class F> void HandOn(Map& records, F findTerm) {
    for (auto& [id, record] : std::exchange(records, {}))
        if (const auto row = Row::GetOrDefault(id))
            if (const auto heir = findTerm(*row, record))
                records[heir->Id] = std::move(record);
}

} // namespace LocalServer
