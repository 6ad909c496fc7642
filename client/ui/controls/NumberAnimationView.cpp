/*
 * Holds just the component entry; playback is inline, digits are inherited.
 */
#include "client/ui/controls/NumberAnimationView.h"

COMPONENT(Zav::NumberAnimationView)
