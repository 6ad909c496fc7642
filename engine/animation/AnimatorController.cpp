/*
 * Compares a parameter exactly with a condition's value; a flag that is on counts as 1, the
 * default value.
 */
#include "engine/animation/AnimatorController.h"

namespace engine {

bool AnimatorCondition::Holds(float number) const {
    switch (test) {
    case NumberTest::Is:
        return number == value;
    case NumberTest::IsNot:
        return number != value;
    case NumberTest::Above:
        return number > value;
    case NumberTest::Below:
        return number < value;
    }
    return false;
}

} // namespace engine
