#pragma once

namespace engine {

// Rounding to a number of decimals, 0 to 15. Behind `Truncate` the result is an integer, whatever the value was.

/// A value halfway between two goes to the one whose last digit is even.
double RoundHalfToEven(double value, int decimals = 0);
/// A value halfway between two goes to the one further from zero.
double RoundHalfAwayFromZero(double value, int decimals = 0);

} // namespace engine
