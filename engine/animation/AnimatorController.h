#pragma once
#include "engine/animation/Clip.h"

#include <map>

namespace engine {

/// What has to hold for a way from one state to another. Flags are numbers: 1 for on, 0 for off.
ENUM(NumberTest, Is, IsNot, Above, Below)

struct AnimatorCondition {
    std::string name;
    NumberTest test = NumberTest::Is;
    float value = 1;

    bool Holds(float number) const;

    FIELDS(name, test, value)
};

/// A way to another state: taken as soon as all conditions hold, or without conditions when the state has played to its
/// end.
struct AnimatorTransition {
    std::string to;
    std::vector<AnimatorCondition> conditions;
    float duration = 0; ///< in seconds, of the smooth way from what is there
    bool waits = false; ///< the conditions count only once the state has played to its end

    FIELDS(to, conditions, duration, waits)
};

struct AnimatorState {
    std::string name;
    std::shared_ptr<Clip> clip;
    float speed = 1;
    std::string speedName; ///< a number that the speed is multiplied with
    std::vector<AnimatorTransition> transitions;

    FIELDS(name, clip, speed, speedName, transitions)
};

/// States of which one plays at a time, the first at the beginning.
struct AnimatorLayer {
    std::vector<AnimatorState> states;
    std::vector<AnimatorTransition> always; ///< from every state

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
    std::map<std::string, float, std::less<>> numbers; ///< at the beginning; what is not named is 0
    std::vector<AnimatorLayer> layers;                 ///< the higher decides what several move

    FIELDS(numbers, layers)
};

} // namespace engine
