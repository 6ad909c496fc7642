/*
 * Holds the COMPONENT definition for Zav::NumberAnimationView, and nothing else.
 */
#include "client/ui/widgets/NumberAnimationView.h"

COMPONENT(Zav::NumberAnimationView)
