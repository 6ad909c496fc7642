/*
 * Registers the component that hides its object once its animation stops.
 */
#include "client/live/stage/AnimationFinishWaiter.h"

COMPONENT(Zav::AnimationFinishWaiter)
