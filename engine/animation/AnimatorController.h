#pragma once
#include "engine/animation/Clip.h"

#include <map>

namespace engine {

/// A comparison in a transition's condition. Flags are numbers: 1 for on, 0 for off.
ENUM(NumberTest, Is, IsNot, Above, Below)

struct AnimatorCondition {
    std::string name;
    NumberTest test = NumberTest::Is;
    float value = 1;

    bool Holds(float number) const;

    FIELDS(name, test, value)
};

/// A transition to another state, taken when all conditions hold or, without conditions, when the state ends.
struct AnimatorTransition {
    std::string to;
    std::vector<AnimatorCondition> conditions;
    float duration = 0; ///< of the cross-fade, in seconds
    bool waits = false; ///< the conditions count only once the state has played to its end

    FIELDS(to, conditions, duration, waits)
};

struct AnimatorState {
    std::string name;
    std::shared_ptr<Clip> clip;
    float speed = 1;
    std::string speedName; ///< the parameter that multiplies the speed
    std::vector<AnimatorTransition> transitions;

    FIELDS(name, clip, speed, speedName, transitions)
};

/// A set of states of which one plays at a time, starting with the first.
struct AnimatorLayer {
    std::vector<AnimatorState> states;
    std::vector<AnimatorTransition> always; ///< transitions from any state

    FIELDS(states, always)
};

/// Which clips an `Animator` plays, and when. As a file, such as Panel/States.settings:
///
///     numbers = {questionNumber: 2}
///     layers =
///         - states =
///             - name=Closed clip=Panel/Closed transitions=[{to: Open, conditions: [isOpen], duration: 0.2}]
///             - name=Open clip=Panel/Open transitions=[{to: Closed, conditions: [[isOpen, Is, 0]]}]
class AnimatorController final : public Asset {
  public:
    std::map<std::string, float, std::less<>> numbers; ///< initial values; others start at 0
    std::vector<AnimatorLayer> layers;                 ///< higher layers override lower ones

    FIELDS(numbers, layers)
};

} // namespace engine
