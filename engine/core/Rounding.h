#pragma once

namespace engine {

// Rounding to 0 to 15 decimals. Pass the result to `Truncate` to get an integer safely.

/// A value halfway between two goes to the one whose last digit is even.
double RoundHalfToEven(double value, int decimals = 0);
/// A value halfway between two goes to the one further from zero.
double RoundHalfAwayFromZero(double value, int decimals = 0);

} // namespace engine
