/*
 * Registers Actor and its animation events; Count comes with two values, 7 and 8.
 */
#include "tests/engine/animation/Stage.h"

#include "engine/animation/AnimationEvent.h"

COMPONENT(Actor)
ANIMATION_EVENT(Actor, Bow)
ANIMATION_EVENT(Actor, Count, 7, 8)
ANIMATION_EVENT(Actor, Say)
ANIMATION_EVENT(Actor, Strike, Good)
