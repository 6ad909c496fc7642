/*
 * Holds just the component entry; the slider logic is inline.
 */
#include "client/ui/controls/SeekBar.h"

COMPONENT(Zav::SeekBar)
